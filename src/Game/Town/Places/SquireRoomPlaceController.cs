using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Town;

/// <summary>Bed, calendar, mirror and journal of the squire, one at a time. Who has come home too late stays in until he has slept.</summary>
public sealed class SquireRoomPlaceController : Component
{
    bool hasPopup;

    static PopupService? Popups => PopupService.Instance;

    protected override void OnActivated()
    {
        if (TownController.Instance is { } town)
        {
            town.OnProcessEndDay += Unlock;
            town.OnProcessNewDay += Unlock;
        }
        hasPopup = false;
        Lockplayer(PlayerDataContainer.Instance is { IsOversleep: true });
    }

    protected override void OnDeactivated()
    {
        if (TownController.Instance is not { } town) return;
        town.OnProcessEndDay -= Unlock;
        town.OnProcessNewDay -= Unlock;
    }

    public void Lockplayer(bool isLocked) => Get<NewTownPlaceController>()?.LockPlayerInPlace(isLocked);

    void Unlock() => Unlock([]);

    void Unlock(params object?[] savedOnRest)
    {
        Lockplayer(false);
        hasPopup = false;
    }

    // ---- Named by the template as listeners ----

    public void Rest() => Open(done => TownController.Instance?.EndDay(done));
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
