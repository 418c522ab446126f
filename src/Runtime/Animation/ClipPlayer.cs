/*
 * Loads named clips from XML and plays one at a time on the object that holds the player. Begin
 * binds a clip through ClipRun once per name and poses its start; Animate then moves ClipTime,
 * collects the marks passed, poses, and only then runs the marks and Finished.
 */
using System.Xml;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>A file of named clips (content/machines): &lt;Clips&gt; with one &lt;Clip name length end&gt; each, written like machine states.</summary>
public sealed record ClipSet(string Name, MotionClip[] Clips)
{
    static ClipSet() => ValueReader.Register(Find);

    public static ClipSet? Find(string name)
    {
        string file = $"machines/{name}.xml";
        if (GameLoop.Current.Templates.Document(file) is not { } document) return null;
        var clips = new List<MotionClip>();
        foreach (XElement element in document.Elements("Clip"))
        {
            // One faulty clip is reported with its line and left out; the others still load.
            try
            {
                clips.Add(Machine.ReadClip(element));
            }
            catch (Exception error) when (ValueReader.IsMistake(error))
            {
                GameLoop.Current.Templates.Report(new ContentError(file, ((IXmlLineInfo)element).LineNumber, error.Message));
            }
        }
        return new ClipSet(name, [.. clips]);
    }
}

/// <summary>Plays single clips by name, at any speed, also backwards.</summary>
public sealed class ClipPlayer : Component
{
    public ClipSet? clips;

    /// <summary>Starts with this one, when set.</summary>
    public string playAtStart = "";

    readonly Dictionary<string, ClipRun> runs = [];
    readonly List<Action> due = [];
    ClipRun? run;
    bool isLooping;

    [Authored]
    public float Speed { get; set; } = 1;

    public float ClipTime { get; set; }
    public bool IsPlaying { get; private set; }
    public string ClipName => run?.Clip.Name ?? "";
    public event Action<string>? Finished;

    public MotionClip? Find(string name) => Array.Find(clips?.Clips ?? [], clip => clip.Name == name);

    public bool Play(string name) => Begin(name, loops: false);

    /// <summary>Whatever the clip says of its end.</summary>
    public bool PlayLooping(string name) => Begin(name, loops: true);

    bool Begin(string name, bool loops)
    {
        // An unknown name leaves the current clip running.
        if (Find(name) is not { } clip) return false;
        isLooping = loops || clip.End == ClipEnd.Loop;
        if (!runs.TryGetValue(name, out run)) runs[name] = run = new ClipRun(clip, Object);
        ClipTime = Speed < 0 ? clip.Length : 0;
        IsPlaying = true;
        run.Pose(ClipTime);
        // Marks at 0 are queued now and called by the next Animate, whose own range begins after
        // 0.
        run.CollectMarks(-1, 0, due);
        return true;
    }

    public void Stop() => IsPlaying = false;

    protected internal override void OnActivated()
    {
        // With a run already set, a later activation does not start over.
        if (playAtStart != "" && run is null) Play(playAtStart);
    }

    protected internal override void Animate()
    {
        if (!IsPlaying || run is not { } now) return;
        float before = ClipTime, length = now.Clip.Length;
        ClipTime += Time.Delta * Speed;
        if (Speed >= 0) now.CollectMarks(before, ClipTime, due);
        bool ends = Speed < 0 ? ClipTime <= 0 : ClipTime >= length;
        if (ends && isLooping && length > 0)
        {
            // The second step lifts negative times: with length 2, 2.5 becomes 0.5 and -0.5
            // becomes 1.5. A length of 0 is kept out above, as it has no remainder.
            ClipTime = (ClipTime % length + length) % length;
            if (Speed >= 0) now.CollectMarks(-1, ClipTime, due);
            ends = false;
        }
        now.Pose(Math.Clamp(ClipTime, 0, length));
        if (ends) IsPlaying = false;
        if (due.Count > 0)
        {
            // The calls may Play another clip, which adds to due, so they run from a copy after
            // the list is cleared. For the same reason IsPlaying is set before them, and Finished
            // names the clip held in now.
            var calls = due.ToArray();
            due.Clear();
            foreach (var call in calls) call();
        }
        if (ends) Finished?.Invoke(now.Clip.Name);
    }
}
