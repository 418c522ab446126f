using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>What there is to tell of a day. Who has seen an ending can let the time pass until then.</summary>
public sealed class CalendarEventDescScript : Popup
{
    const int TravelCost = 2, FirstDays = 4;

    public Label? dateText;
    public RowList? events;

    /// <summary>Seen when there is nothing to tell.</summary>
    public SceneObject? noEntryText;
    public Button? skipButton;

    /// <summary>The last Saturday of the harvest. Until the squire has been there, nobody can let it pass.</summary>
    public static readonly MedivalDateTime Fair = new(1, 29, 6, 0);

    /// <summary>Everybody is dressed for it.</summary>
    public static bool IsFairEvening => TimeDataContainer.Instance?.CurrentDateTime is { DayStatus: DayStatuses.EVENING } now && now.IsSameDay(Fair);

    bool isFairFirst;

    MedivalDateTime calendarDate = new(0, 0, 6, 0);

    public void Init(IReadOnlyList<CalendarNote> notes, MedivalDateTime day)
    {
        var now = TimeDataContainer.Instance?.CurrentDateTime ?? day;
        calendarDate = AsFarAsTheFair(day, now, VNDataManager.Instance?.GetBool("fair_done") == true);
        isFairFirst = calendarDate != day;
        if (dateText is not null) dateText.Text = day.GetDateString();
        var told = notes.Where(note => note.Text != "").ToList();
        noEntryText?.SetActive(told.Count == 0);
        events?.Fill(told, (CalendarEventCellScript row, CalendarNote note) => row.Show(note));
        skipButton?.Object.SetActive(CanTravel(calendarDate, now, QLDataContainerManager.Instance?.HasSaveClearData == true));
        Open();
    }

    /// <summary>Only forwards, and not out of the days that explain the town.</summary>
    public static bool CanTravel(MedivalDateTime to, MedivalDateTime now, bool hasSeenEnding) =>
        hasSeenEnding && (now.Month > 0 || now.Day >= FirstDays) && to.ToMins() > now.ToMins() && !to.IsSameDay(now);

    public static MedivalDateTime AsFarAsTheFair(MedivalDateTime to, MedivalDateTime now, bool hasBeenThere) =>
        !hasBeenThere && to.ToMins() > Fair.ToMins() && (now.ToMins() < Fair.ToMins() || now.IsSameDay(Fair)) ? Fair : to;

    /// <summary>Games that are older than the fair may have run past it. It has waited for them, as no ending comes before it.</summary>
    public static bool HasRunPastTheFair(MedivalDateTime now, bool hasBegun) => !hasBegun && now.ToMins() > Fair.ToMins() && !now.IsSameDay(Fair);

    public void SkipTimeToThisDate() => PopupService.Needed.ShowTimeTravelConfirmationPopup(calendarDate, calendarDate.GetDateString(), TravelCost,
        isFairFirst ? "fairFirstText" : "travelToText");
}

public sealed class CalendarEventCellScript : Component
{
    public Image? eventChibi;
    public Label? eventName;

    public void Show(CalendarNote note)
    {
        if (eventChibi is not null) eventChibi.Sprite = CalendarNote.Picture(note.Icon);
        if (eventName is not null) eventName.Text = note.Text;
    }
}
