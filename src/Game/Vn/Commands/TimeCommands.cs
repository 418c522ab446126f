using Fallowmere.Core;
using Fallowmere.Shell;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// Moves the game's clock: before the player's eyes on the time card, at once, or held until the scene closes in the dark. Who
/// skips sees no card; else all is the same, so that the story goes the same way.
/// </summary>
public abstract class TimeCommand : Command
{
    protected bool isAnimateFullScreen, isAnimateImidiate;

    protected abstract MedivalDateTime Target(MedivalDateTime now);

    protected virtual bool ActsInReplay => false;

    public override void OnEnter() => Change(showsCard: isAnimateFullScreen);
    public override void DoOnSkip() => Change(showsCard: false);
    public override void DoOnInstaSkip() => Change(showsCard: false);

    void Change(bool showsCard)
    {
        if (TimeDataContainer.Instance is not { } clock || !ActsInReplay && VNDataManager.Instance is { HasTargetSceneData: true })
        {
            Continue();
            return;
        }
        var now = clock.StoryTime;
        var target = Target(now);
        var card = showsCard ? PopupService.Instance?.ShowTimeTransitionPopup(now, target, playShimmer: HasMorningSound(target)) : null;
        clock.SetDateTimeHeld(target, isAnimateImidiate || isAnimateFullScreen);
        if (card is null) Continue();
        else card.OnTimeTweenEnd.Add(Continue);
    }

    protected virtual bool HasMorningSound(MedivalDateTime target) => target.DayStatus == DayStatuses.MORNING;
}

/// <summary>A time of this day, as hours and minutes in one number: 1330.</summary>
[KRVExtensionParseCall("settime", 3)]
public sealed class SetTimeCommand : TimeCommand
{
    const int Unset = -1;

    int timeToSet = Unset;

    public override void SetConfig(CommandVariableBase row)
    {
        if (row.Text(2) != "") timeToSet = row.Integer(2, Unset);
        if (timeToSet / 100 is < 0 or > 23 || timeToSet % 100 > 59) timeToSet = row.Wrong(2, "a time such as 1330", Unset);
        isAnimateFullScreen = row.Text(3) != "" && row.Bool(3);
        isAnimateImidiate = row.Text(4) != "" && row.Bool(4);
    }

    protected override MedivalDateTime Target(MedivalDateTime now) =>
        timeToSet == Unset ? now : new(now.Month, now.Day, timeToSet / 100, timeToSet % 100);
}

/// <summary>Some minutes later, or a part of the day, which may also lie behind.</summary>
[KRVExtensionParseCall("timeskip", 3)]
public sealed class TimeSkipCommand : TimeCommand
{
    static readonly Dictionary<string, (int Days, int Hour)> Destinations = new()
    {
        ["morning"] = (1, 9), ["afternoon"] = (0, 13), ["night"] = (0, 18),
    };

    int minsToSkip;
    (int Days, int Hour)? destination;

    public override void SetConfig(CommandVariableBase row)
    {
        if (int.TryParse(row.Text(2), out minsToSkip)) return;
        if (Destinations.TryGetValue(row.Text(2), out var known)) destination = known;
        else row.Wrong(2, "minutes, 'morning', 'afternoon' or 'night'", 0);
    }

    protected override MedivalDateTime Target(MedivalDateTime now) =>
        destination is var (days, hour) ? new(now.Month, now.Day + days, hour, 0) : now + minsToSkip;
}

/// <summary>Six in the morning of the next day.</summary>
[KRVExtensionParseCall("nextDay")]
public sealed class NewDayCommand : TimeCommand
{
    public NewDayCommand() => isAnimateFullScreen = true;

    protected override bool ActsInReplay => true;
    protected override bool HasMorningSound(MedivalDateTime target) => true;
    protected override MedivalDateTime Target(MedivalDateTime now) => new(now.Month, now.Day + 1, 6, 0);
}
