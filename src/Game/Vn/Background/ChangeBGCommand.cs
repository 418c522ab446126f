using Fallowmere.Core;
using Fallowmere.Town;
using Plotwick;

namespace Fallowmere.Vn;

public enum BGChangeFadeTypes { FADE, CROSS, BLACK }

/// <summary>
/// Changes the place, through black or by crossfading. A time change that the script has left waiting happens while the screen is
/// black, and the clock shows it. The name "endscenetimechange" does only that and leaves the screen black for the scene's end.
/// </summary>
[KRVExtensionParseCall("bgchange", 9)]
public class ChangeBGCommand : Command
{
    const string EndSceneTimeChange = "endscenetimechange";
    const float UsualFadeTime = .5f;

    /// <summary>In which a scene that opens has begun to fade in.</summary>
    const int OpeningFrames = 20;

    string name = "";
    bool waitTillDone, fade, crosses, timeChangeOnly;
    float fadeTime;

    /// <summary>The screen stays black after it.</summary>
    public bool EndsInDark => IsTimeChange(name);

    /// <summary>Asked each time the command runs.</summary>
    protected virtual string BackgroundName => name;

    protected virtual bool IsHereAndNow => false;

    public override void SetConfig(CommandVariableBase row)
    {
        ReadFade(row);
        name = row.Text(1);
        if (row.Config.Names?.Backgrounds is { } known && !IsTimeChange(name)) row.Known(1, "a background", known);
    }

    protected void ReadFade(CommandVariableBase row)
    {
        (waitTillDone, fade) = (row.Bool(5), row.Bool(6));
        fadeTime = row.Text(7) == "" ? UsualFadeTime : row.Number(7, UsualFadeTime);
        var type = BGChangeFadeTypes.FADE;
        if (row.Trimmed(8) != "" && !Enum.TryParse(row.Trimmed(8), ignoreCase: true, out type)) row.Wrong(8, "'Fade', 'Black' or 'Cross'", 0);
        crosses = type == BGChangeFadeTypes.CROSS;
    }

    public override void CacheAssets()
    {
        if (!IsTimeChange(BackgroundName)) BackgroundManager.Instance?.Prepare(BackgroundName);
    }

    public override void OnEnter()
    {
        string background = Begin();
        if (!fade || TransitionHandler.Instance is not { } transition) ChangeAtOnce(background);
        else if (BackgroundManager.Instance is { CurrentBGName: "" } manager && TimeDataContainer.Instance is not { HasScheduledVNChangeTime: true } && !timeChangeOnly)
            RunThen(Open(manager, background, transition), Continue);
        else if (crosses && !timeChangeOnly) CrossFade(background);
        else RunThen(FadeThroughBlack(background, transition), Continue);
    }

    public override void DoOnSkip() => ChangeAtOnce(Begin());
    public override void DoOnInstaSkip() => ChangeAtOnce(Begin());

    string Begin()
    {
        string background = BackgroundName;
        timeChangeOnly = false;
        if (!IsTimeChange(background))
        {
            if (BackgroundManager.Instance is { } manager) manager.IsHereAndNow = IsHereAndNow;
            return background;
        }
        timeChangeOnly = true;
        if (TimeDataContainer.Instance is { } clock) clock.JustDidEndSceneTimeChange = true;
        return BackgroundManager.Black;
    }

    void ChangeAtOnce(string background)
    {
        if (timeChangeOnly || fade && waitTillDone && !crosses) TimeDataContainer.Needed.ApplyVNScheduledChangeTime();   // as it would in the dark
        BackgroundManager.Instance?.SwapBackground(background);
        Continue();
    }

    /// <summary>The first place of a scene is there when the scene comes out of the dark.</summary>
    IEnumerator<Wait> Open(BackgroundManager manager, string background, TransitionHandler transition)
    {
        manager.SwapBackground(background);
        if (!waitTillDone) Continue();
        for (int i = 0; i < OpeningFrames && transition.IsScreenBlack(); i++) yield return Wait.Frame;
        if (transition.IsScreenBlack()) transition.FadeInScene(false);   // nobody else does
        while (waitTillDone && transition.Transitioning) yield return Wait.Frame;
    }

    void CrossFade(string background)
    {
        if (BackgroundManager.Instance is not { } manager) Continue();
        else
        {
            if (waitTillDone) manager.OnCrossfadeDone.Add(Done);
            manager.CrossFadeBackground(background, fadeTime);
            if (!waitTillDone) Continue();
        }

        void Done()
        {
            manager.OnCrossfadeDone.Remove(Done);
            Continue();
        }
    }

    IEnumerator<Wait> FadeThroughBlack(string background, TransitionHandler transition)
    {
        var clock = TimeDataContainer.Instance;
        bool showsClock = waitTillDone && clock is { HasScheduledVNChangeTime: true }, isClear = false;
        BackgroundManager.Instance?.Prepare(background);
        transition.inBlackTime = fadeTime;
        yield return Wait.For(transition.Dark(fadeIn: !timeChangeOnly && !showsClock));
        if (showsClock) yield return Wait.For(StoryClock.ShowChange(clock!));   // it has a change waiting, so it is there
        if (!timeChangeOnly)
        {
            BackgroundManager.Instance?.SwapBackground(background);   // by the new hour
            if (showsClock) transition.FadeInScene(false);
            transition.OnceClear(() => isClear = true);
        }
        while (waitTillDone && !timeChangeOnly && !isClear && VNManager.Instance is not { IsInstantSkip: true }) yield return Wait.Frame;   // which stays in the dark
    }

    static bool IsTimeChange(string name) => name.Equals(EndSceneTimeChange, StringComparison.OrdinalIgnoreCase);

    public override string GetSummary() => BackgroundName;

    /// <summary>The row for a generated scene.</summary>
    public static string BuildChangeBGCommand(string bgTarget, string waitTillDone, string willFade, string fadeTime, string fadeType) =>
        string.Join('\t', "bgchange", bgTarget, "", "", "", waitTillDone, willFade, fadeTime, fadeType);
}

/// <summary>The background of the place in which the player is, at the present time.</summary>
[KRVExtensionParseCall("getCurrentBG", 9)]
public sealed class ChangeToCurrentLocationBGCommand : ChangeBGCommand
{
    protected override string BackgroundName => KRVBackgroundManager.Instance?.GetBG(
        PlayerDataContainer.Instance?.LastPlayerSpecificLocation ?? SpecificLocations.FARM_HOUSE_ROOM, BackgroundManager.CurrentTimeOfDay) ?? BackgroundManager.Black;

    protected override bool IsHereAndNow => true;

    public override void SetConfig(CommandVariableBase row) => ReadFade(row);

    /// <summary>The row for a generated scene.</summary>
    public static string BuildChangeToCurrentLocationBGCommand(string waitTillDone, string willFade, string fadeTime, string fadeType) =>
        string.Join('\t', "getCurrentBG", "", "", "", "", waitTillDone, willFade, fadeTime, fadeType);
}
