using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>
/// A box in which somebody speaks. It appears with its first line and goes when <see cref="Clear"/> has emptied it. Its picture is
/// below one group; what takes clicks for it lies outside, so that a click can bring a hidden box back.
/// </summary>
public class SayDialog : Component
{
    /// <summary>A box that is emptied and filled again at once does not blink.</summary>
    const float StaysWhenEmpty = .1f;

    static readonly List<SayDialog> activeSayDialogs = [];

    public float fadeDuration = .25f;
    public CanvasGroup? canvasGroup;
    public Writer? writer;

    /// <summary>Seen while the box waits for the player.</summary>
    public SceneObject? continueButton;

    /// <summary>Callers may do without it.</summary>
    public bool contIndicator = true;

    SplitCharacter? speakingStageCharacter;
    float emptyFor;
    bool isEmpty;

    static SayDialog() => RunState.OnReset(() =>
    {
        activeSayDialogs.Clear();
        speakingCharacter = null;
    });

    /// <summary>The box opened last, for whoever has something to say.</summary>
    public static SayDialog? GetSayDialog() => activeSayDialogs.LastOrDefault();

    /// <summary>Who speaks now, or was the last to do so.</summary>
    public static Character? speakingCharacter { get; private set; }

    /// <summary>The player has put the box away to see the picture.</summary>
    public bool isUIHidden { get; private set; }

    /// <summary>Replaces the speaker's name; its tokens are filled in.</summary>
    public string Nickname { get; private set; } = "";

    /// <summary>As shown.</summary>
    public string charaSubbedName { get; private set; } = "";

    public Writer GetWriter() => writer ??= Object.GetInChildren<Writer>(includeInactive: true) ?? throw new InvalidOperationException($"'{Object.Path}' has no writer");

    protected override void OnActivated()
    {
        activeSayDialogs.Add(this);
        (isEmpty, emptyFor) = (true, StaysWhenEmpty);
        if (canvasGroup is not null) canvasGroup.Alpha = 0;
    }

    protected override void OnDeactivated()
    {
        activeSayDialogs.Remove(this);
        Clear();
    }

    public void SetActive(bool active) => Object.SetActive(active);

    // ---- Who speaks ----

    public void SetNickname(string name) => Nickname = name;

    public virtual void SetCharacter(Character? speaker)
    {
        speakingCharacter = speaker;
        if (speakingStageCharacter.Live() is { } former) former.SetSpeaking(false);
        var stage = SplitCharacterController.Instance;
        speakingStageCharacter = stage?.GetCharacterOnStage(speaker);
        foreach (var character in stage?.Characters ?? []) character.SetDimmed(character != speakingStageCharacter);
        SetCharacterName(NameOf(speaker, Nickname));
    }

    public virtual void SetCharacterName(string name) => charaSubbedName = name;

    /// <summary>What is written above a line, in the player's language. The narrator has no name.</summary>
    public static string NameOf(Character? speaker, string nickname)
    {
        if (nickname != "") return nickname.Contains('$') ? StringSubstituter.Substitute(nickname) : Translated(nickname);
        return speaker?.NameText switch
        {
            null or "" => "",
            "Rozera" => Translated("Rozy"),   // as everybody calls her
            "Squire" => PlayerDataContainer.Instance?.SquireName is { Length: > 0 } own ? own : Translated("squireText"),
            { } name => Translated(name),
        };
    }

    static string Translated(string name) => LocalizationService.GetLocalizedText(name);

    // ---- What is said ----

    /// <summary>Says a line. One that is still being said ends, and never completes.</summary>
    /// <param name="voiceFileName">The id of the line, by which its voice is found.</param>
    /// <param name="speed">Characters a second; null as the player has set it.</param>
    /// <param name="done">When all is written and, if it waits, the player goes on.</param>
    public void Say(string text, bool clearPrevious = true, bool waitForInput = true, string voiceFileName = "", float? speed = null, Action? done = null)
    {
        if (isEmpty) GetWriter().Clear();
        isEmpty = false;
        SoundService.Instance?.StopVoice();
        if (VoiceLines.Find(voiceFileName) is { } voice) SoundService.Instance?.PlayVoice(voice, speaker: speakingCharacter?.Name ?? "");
        GetWriter().Write(text, clearPrevious, waitForInput, speed, done);
    }

    public void Stop() => GetWriter().Stop();

    /// <summary>The box goes, and its words with it, also those that are still heard.</summary>
    public void Clear()
    {
        GetWriter().Stop();
        if (isEmpty) return;
        SoundService.Instance?.StopVoice();
        isEmpty = true;
        emptyFor = 0;
    }

    // ---- Being seen ----

    public virtual void HideUI() => isUIHidden = true;
    public virtual void ShowUI() => isUIHidden = false;

    protected override void Tick()
    {
        if (speakingStageCharacter.Live() is not { } speaker) return;
        var voice = SoundService.Instance?.VoiceSource is { IsPlaying: true } source ? source : null;
        speaker.SetSpeaking(speaker.IsShown && (voice is not null || GetWriter().IsTyping), voice?.Clip?.LoudnessAt(voice.Time));
    }

    protected override void LateTick()
    {
        continueButton?.SetActive(contIndicator && GetWriter().IsWaitingForInput && MenuDialog.GetMenuDialog() is not { IsAsking: true });
        if (canvasGroup is null) return;
        if (isEmpty) emptyFor += Time.Delta;
        bool isSeen = !isUIHidden && (!isEmpty || emptyFor < StaysWhenEmpty);
        float step = fadeDuration > 0 ? Time.Delta / fadeDuration : 1;
        canvasGroup.Alpha += isSeen ? step : -step;
        canvasGroup.interactable = canvasGroup.blocksPointer = isSeen;
    }
}
