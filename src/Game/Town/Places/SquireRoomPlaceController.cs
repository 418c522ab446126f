using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Town;

/// <summary>Bed, calendar, mirror and journal of the squire, one at a time. Who comes home in the small hours stays in until he has slept.</summary>
public sealed class SquireRoomPlaceController : Component
{
    bool hasPopup;

    static PopupService? Popups => PopupService.Instance;

    protected override void OnActivated()
    {
        Listen(TownController.Instance?.OnProcessEndDay, Follow);
        Listen(TownController.Instance?.OnProcessNewDay, _ => Follow());
        Follow();
    }

    public void Lockplayer(bool isLocked) => Get<NewTownPlaceController>()?.LockPlayerInPlace(isLocked);

    void Follow()
    {
        hasPopup = false;
        Lockplayer(PlayerDataContainer.Instance is { IsOversleep: true } || TownController.Instance is { CurrentDateTime.Hour: < TownController.WakeUpHour });
    }

    // ---- Named by the template as listeners ----

    public void Rest() => Open(done => TownController.Needed.EndDay(done));
    public void OpenCalendar() => Open(done => Popups?.ShowCalendarPopup(done));
    public void OpenCharacterStats() => Open(done => Popups?.ShowStatsPopup(done));
    public void OpenJournal() => Open(done => Popups?.ShowJournalPopup(done));

    void Open(Action<Action> show)
    {
        if (hasPopup) return;
        hasPopup = true;
        show(() => hasPopup = false);
    }
}
