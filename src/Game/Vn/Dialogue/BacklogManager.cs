using Fallowmere.Core;
using Fallowmere.Shell;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>A line that has been said: the name as it was shown, the text with its tags, and the id of its voice.</summary>
public sealed record BacklogData(string NameText, string StoryText, string StoryAudio, string Speaker = "");

/// <summary>What has been said in the scene so far, also what was skipped.</summary>
public sealed class BacklogManager : KRVSingletonBase<BacklogManager>
{
    public List<BacklogData> backlogData { get; } = [];

    public void AddData(BacklogData entry) => backlogData.Add(entry);
    public void OpenBacklog() => PopupService.Needed.ShowVNBacklogPopup();
}

/// <summary>The popup that lists it, the newest line at the bottom.</summary>
public sealed class BacklogUIScript : Popup
{
    public RowList? list;

    public void Init()
    {
        Open();
        if (list?.Get<ScrollView>() is not { } view || BacklogManager.Instance is not { } backlog) return;
        GameLoop.Current.Layout.Rebuild(Object);
        list.Fill(backlog.backlogData, (BacklogPartScript row, BacklogData line) => row.Show(line));
        view.VerticalPosition = 0;
    }

    public override void Close() => Finish(() => SoundService.Instance?.StopVoice());
}

/// <summary>One line of the backlog. A recorded one can be heard again.</summary>
public sealed class BacklogPartScript : Component
{
    public Label? nameText, backlogText;
    public Button? playSoundButton;

    /// <summary>Moves while the line is heard.</summary>
    public SceneObject? wave;

    AudioClip? voice;
    string speaker = "";

    public void Show(BacklogData line)
    {
        (voice, speaker) = (line.NameText == "" ? null : VoiceLines.Find(line.StoryAudio), line.Speaker);
        if (nameText is not null) nameText.Text = line.NameText;
        if (backlogText is not null) backlogText.Text = TextTagParser.ToMarkup(line.StoryText);
        playSoundButton?.Object.SetActive(voice is not null);
    }

    protected override void Tick()
    {
        const float Beats = 2.5f, Swing = .16f;
        if (wave is null) return;
        bool isHeard = voice is not null && SoundService.Instance?.IsHeardAgain(voice) == true;
        float size = isHeard ? 1 + Swing * MathF.Sin((float)Time.RealNow * Beats * MathF.Tau) : 1;
        if (wave.LocalScale.X != size) wave.LocalScale = new(size);
    }

    public void PlayAudio()
    {
        SoundService.Instance?.StopVoice();
        SoundService.Instance?.PlayVoice(voice, fromBacklog: true, speaker: speaker);
    }
}
