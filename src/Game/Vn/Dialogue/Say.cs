using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>A line that somebody says. The story goes on when the player does, or when the reading mode says so.</summary>
[KRVExtensionParseCall("say", 6)]
public sealed class Say : Command
{
    Character? character;
    string nicknameText = "", storyText = "", voiceOverFileName = "";
    bool showAlways = true, waitForClick = true;
    int executionCount;
    Routine? autoMode;
    VNManager? vnManager;

    public override void SetConfig(CommandVariableBase row)
    {
        character = row.Character(1);
        (nicknameText, storyText, voiceOverFileName) = (row.Text(2), row.Words(3, id: 5), row.Text(5));
        if (row.Config.Names?.Fits?.Invoke(storyText) == false) row.Config.Report("column 3 is longer than the box: make two lines of it");
        (showAlways, waitForClick) = (row.Bool(6), row.Bool(8));
    }

    public override void OnEnter()
    {
        if (!showAlways && executionCount > 0 || SayDialog.GetSayDialog() is not { } box)
        {
            Continue();
            return;
        }
        executionCount++;
        VNManager.LightUp();
        Follow(VNManager.Instance);
        bool isSkipping = vnManager is { IsSkipping: true };
        Show(box, isSkipping ? float.PositiveInfinity : null, waitForClick || isSkipping);
        AddBacklogData(box.charaSubbedName, Text, voiceOverFileName, character?.Name);
        if (isSkipping) autoMode = StartRoutine(Pass());
        else if (vnManager is { IsAutoMode: true }) ToggleAuto(true);
    }

    public override void DoOnInstaSkip()
    {
        AddBacklogData(SayDialog.NameOf(character, nicknameText), Text, voiceOverFileName, character?.Name);
        Continue();
    }

    public override void OnExit() => Follow(null);

    public override void OnStopExecuting()
    {
        Follow(null);
        SayDialog.GetSayDialog()?.Stop();
    }

    /// <summary>In the player's language, with the player's name.</summary>
    string Text => StringSubstituter.Substitute(Translated(storyText, voiceOverFileName));

    /// <summary>The translation of a text of the script, or the text itself, which is English. There only mods have other words.</summary>
    public static string Translated(string text, string key)
    {
        if (key == "") return text;
        if (SqlText.isGameDefaultLanguage) return SqlText.TextOfMods(key) ?? text;
        string translated = LocalizationService.GetLocalizedVNText(key);
        return translated == key ? text : translated;   // so the service answers when it has none
    }

    void Show(SayDialog box, float? speed, bool wait)
    {
        box.SetNickname(nicknameText);
        box.SetCharacter(character);
        box.Say(Text, waitForInput: wait, voiceFileName: voiceOverFileName, speed: speed, done: Continue);
    }

    // ---- What may happen meanwhile ----

    void Follow(VNManager? manager)
    {
        if (vnManager is not null)
        {
            vnManager.OnSkipToggle.Remove(ToggleSkip);
            vnManager.OnInstaSkipToggle.Remove(ToggleSkip);
            vnManager.OnAutoToggle.Remove(ToggleAuto);
            SqlText.OnLanguageChanged.Remove(SayAgain);
            TransitionHandler.Instance?.OnFadeInStart.Remove(ComeBack);
            autoMode?.Stop();
            SoundService.Instance?.StopVoice();
        }
        vnManager = manager;
        if (vnManager is null) return;
        vnManager.OnSkipToggle.Add(ToggleSkip);
        vnManager.OnInstaSkipToggle.Add(ToggleSkip);
        vnManager.OnAutoToggle.Add(ToggleAuto);
        SqlText.OnLanguageChanged.Add(SayAgain);
        TransitionHandler.Instance?.OnFadeInStart.Add(ComeBack);
    }

    /// <summary>Switched off, the line that is there waits for the player.</summary>
    void ToggleSkip(bool on)
    {
        autoMode?.Stop();
        if (on) Continue();
    }

    void ToggleAuto(bool on)
    {
        autoMode?.Stop();
        if (on) autoMode = StartRoutine(ReadOn());
    }

    void SayAgain()
    {
        if (SayDialog.GetSayDialog() is { } box) Show(box, float.PositiveInfinity, waitForClick);
    }

    /// <summary>A fade has emptied the box, and nobody has read on: it was dark for a moment only, as for a sign-out that came to nothing.</summary>
    void ComeBack()
    {
        if (SayDialog.GetSayDialog()?.GetWriter() is { IsWriting: false }) SayAgain();
    }

    /// <summary>Each line is seen for a frame: enough to see where the story is.</summary>
    IEnumerator<Wait> Pass()
    {
        yield return Wait.EndOfFrame;
        Continue();
    }

    /// <summary>By itself, up to the next wait in the line or to its end, but not before that has been written and spoken.</summary>
    IEnumerator<Wait> ReadOn()
    {
        while (true)
        {
            var writer = SayDialog.GetSayDialog()?.GetWriter();
            yield return Wait.Seconds(ReadingSettings.AutoTime(writer?.targetTextObject?.Text ?? ""));
            while (SoundService.Instance?.isVoicePlaying() == true || writer is { IsTyping: true }) yield return Wait.Frame;
            if (writer is not { IsWaitingForInput: true }) break;
            writer.OnNextLineEvent();
            yield return Wait.Frame;
        }
        Continue();
    }

    // ---- For whoever writes scenes ----

    /// <summary>The row for a generated scene.</summary>
    public static string BuildCommand(string character, string nickname, string line, string voice) =>
        string.Join('\t', "say", character, nickname, line, "", voice);

    public static void AddBacklogData(string name, string line, string voice, string? speaker = null)
    {
        if (line == "") return;
        if (BacklogManager.Instance is { } backlog) backlog.AddData(new(name, line, voice, speaker ?? ""));
        else RuntimeConsole.Warning("No Backlog manager exists- Floating~");
    }

    public override string GetSummary() => storyText;
}
