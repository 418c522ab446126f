/*
 * Turns a script into a list of lines, as a player would read them, by replacing the commands that
 * need a screen. Line, Option and End take the place of say, choice and endScene; the other
 * commands run as in the game. They write into the transcript and leave a note of what they wait
 * for, and Transcript runs frames and answers: it continues a line or makes the next pick. The
 * nested commands find their reader through a static field, so only one reading can be in use at a
 * time.
 */
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>Plays a script on the real runtime, with a reader who writes everything down in place of the screen.</summary>
public sealed class StoryReading : IDisposable
{
    /// <summary>
    /// Also handed to the script check in other tests, so that it knows these three keys.
    /// </summary>
    public static readonly Type[] ReadersCommands = [typeof(Line), typeof(Option), typeof(End)];
    static StoryReading? current;

    readonly StoryState state = new();
    readonly List<string> transcript = [];
    readonly Queue<string> picks;
    /// <summary>
    /// Text of an open choice to its block. Of two with the same text, the later one counts.
    /// </summary>
    readonly Dictionary<string, Block> options = [];
    Command? waiting;
    bool hasEnded;

    /// <summary>
    /// The order matters: the reader, the keys and the script have to be in place before the
    /// manager is added, since it is what plays them.
    /// </summary>
    public StoryReading(string script, bool isSkipping, params IEnumerable<string> picks)
    {
        current = this;
        this.picks = new(picks);
        ScriptKeys.All = ScriptKeys.All.With(ReadersCommands);
        state.Story.DynamicSceneRaw = script;
        var scene = new SceneObject("Story");
        var manager = scene.Add<VNManager>();
        if (isSkipping) manager.ToggleInstaSkip();
    }

    public HeadlessHost Host => state.Host;

    /// <summary>All that happens until the scene ends, or until the player has no more to pick.</summary>
    public List<string> Transcript(double seconds = 20)
    {
        for (double left = seconds; !hasEnded && left > 0; left -= 1 / 60.0)
        {
            Host.Frames();
            // The last frame may have ended the scene, and nothing may be answered after that.
            if (hasEnded) break;
            if (waiting is { } line)
            {
                // With choices open, the waiting line is answered by a pick, which jumps to
                // another block instead of going on in this one.
                if (options.Count > 0) Pick();
                else Read(line);
            }
            else if (options.Count > 0 && VNManager.Instance!.CurrentVNScene!.CurrentBlock!.State == ExecutionState.Idle) Pick();
        }
        return transcript;
    }

    void Read(Command line)
    {
        // Cleared first, because Continue may enter the next line at once, and that line sets it
        // again.
        waiting = null;
        line.Continue();
    }

    void Pick()
    {
        waiting = null;
        // Running out of picks is an error that names the last line reached, not an end of the
        // story.
        string pick = picks.TryDequeue(out var text) ? text : throw new InvalidOperationException("Nothing left to pick after: " + transcript[^1]);
        transcript.Add(pick);
        // Picks are written as they appear in the transcript: "- Yes" looks up "Yes". A choice
        // that was not offered is not in the table and throws.
        var target = options[pick[2..]];
        // Emptied before the block starts, as that block may offer choices of its own.
        options.Clear();
        VNManager.Instance!.VN_Status = VN_STATUSES.RUNNING;
        target.StartExecution();
    }

    public void Dispose()
    {
        state.Dispose();
        current = null;
    }

    [KRVExtensionParseCall("say", 6)]
    sealed class Line : Command
    {
        string text = "";

        public override void SetConfig(CommandVariableBase row) =>
            text = $"{(row.Text(1) == "" ? "Narrator" : row.Text(1))}: {row.Text(3)}";

        /// <summary>
        /// Does not continue by itself: the story stands still until Read is called.
        /// </summary>
        public override void OnEnter()
        {
            current!.transcript.Add(text);
            current.waiting = this;
        }

        /// <summary>
        /// While skipping, a line is still written down, but never waits.
        /// </summary>
        public override void DoOnInstaSkip()
        {
            current!.transcript.Add(text);
            Continue();
        }
    }

    [KRVExtensionParseCall("choice", 4)]
    sealed class Option : Command
    {
        string condition = "", text = "";
        Block target = null!;

        public override void SetConfig(CommandVariableBase row) => (target, condition, text) = (row.Block(1), row.Condition(2), row.Text(3));
        public override IEnumerable<Block> GetConnectedBlocks() => [target];

        public override void OnEnter()
        {
            VNManager.Instance!.SetNormalFlow();
            VNManager.Instance.VN_Status = VN_STATUSES.WAITING_INPUT;
            // A choice whose condition fails is neither written down nor open to a pick. Either
            // way the command continues, so that the choices after it are gathered too.
            if (KRVIfCommand.Holds(condition, target))
            {
                current!.transcript.Add("- " + text);
                current.options[text] = target;
            }
            Continue();
        }
    }

    [KRVExtensionParseCall("endScene")]
    sealed class End : Command
    {
        public override bool LeavesScene => true;

        /// <summary>
        /// Does not continue; the flag ends the loop in Transcript.
        /// </summary>
        public override void OnEnter()
        {
            current!.transcript.Add("(end)");
            current.hasEnded = true;
        }
    }
}
