using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Town;

/// <summary>Something that the calendar tells of a day.</summary>
/// <param name="Icon">A picture in "spritesnv"; a day shows each once.</param>
/// <param name="Text">Empty for a mark without words.</param>
public sealed record CalendarNote(string Icon, string Text)
{
    /// <summary>What has happened on a day, and what will, as far as the squire knows.</summary>
    /// <param name="translate">From the key of a text to its words.</param>
    public static List<CalendarNote> Of(MedivalDateTime day, DSCalendarData table, CalendarDataContainer calendar, Func<string, string> translate)
    {
        var happened = calendar.GetEventsForDate(day).ToHashSet();
        string date = $"{day.Month + 1}|{day.Day + 1}";
        return
        [
            .. table.DSEvents.Where(entry => happened.Contains(entry.vnVariable)).Select(entry => new CalendarNote(IconOf(entry.eventIcon), translate(entry.vnVariable))),
            .. table.DSUnlockedEvents.Where(entry => entry.date == date && calendar.IsUnlocked(entry.variableUnlock))
                .Select(entry => new CalendarNote(IconOf(entry.eventIcon), calendar.IsChanged(entry.variableChange) ? "" : translate(date))),
        ];
    }

    /// <summary>"event_rozy" is the picture "CalendarRozy".</summary>
    public static string IconOf(string name)
    {
        string who = name.ToLowerInvariant().Replace("event_", "").Replace("_ng", "");
        return "Calendar" + char.ToUpperInvariant(who[0]) + who[1..];
    }

    public static Sprite? Picture(string icon) => AssetService.Instance?.LoadObjectFromBundle<Sprite>(AssetBundleConstants.SPRITENV_ASSETS, icon);
}

/// <summary>A month on a sheet, with what has happened and what will.</summary>
public sealed class CalendarUIScript : Popup
{
    const int Months = 4, Days = 30, DaysAWeek = 6, TutorialDay = 17;

    public Label? monthText;
    public RowList? cells;
    public Image? backerImg, backerNameTag;
    public Button? prevMonthButton, nextMonthButton;

    Action? closeAction, clickAction;
    int currentMonth;

    public static CalendarUIScript? Instance => Find<CalendarUIScript>();

    /// <summary>The cell of the day that the tutorial tells of.</summary>
    public SceneObject? tutorialHoverTarget => cells?.Rows.ElementAtOrDefault(TutorialDay);

    static MedivalDateTime Today => TimeDataContainer.Instance?.CurrentDateTime ?? new(0, 0, 6, 0);

    /// <param name="clicked">Only the tutorial's day can be chosen, and does this.</param>
    public void Init(Action? closed, Action? clicked, bool initInputManager)
    {
        (closeAction, clickAction) = (closed, clicked);
        currentMonth = Math.Min(Today.Month, Months - 1);
        ShowMonth();
        if (!initInputManager || Open() is not { } keys) return;
        keys.AssignFunctions(KBKeyTypes.OnLTriggerPressed, PrevMonth, "hintPrevPage");
        keys.AssignFunctions(KBKeyTypes.OnRTriggerPressed, NextMonth, "hintNextPage");
    }

    public void PrevMonth() => Turn(-1);
    public void NextMonth() => Turn(1);

    void Turn(int way)
    {
        if (currentMonth + way is < 0 or >= Months) return;
        currentMonth += way;
        SoundService.Instance?.PlaySFX("PageTurnSFX", playConcurrently: false);
        ShowMonth();
    }

    void ShowMonth()
    {
        if (monthText is not null) monthText.Text = MedivalDateTime.GetMonthTitle(currentMonth);
        if (backerImg is not null) backerImg.Sprite = CalendarNote.Picture($"Month{currentMonth + 1}");
        if (backerNameTag is not null) backerNameTag.Sprite = CalendarNote.Picture($"Month{currentMonth + 1}Tag");
        if (prevMonthButton is not null) prevMonthButton.interactable = currentMonth > 0;
        if (nextMonthButton is not null) nextMonthButton.interactable = currentMonth < Months - 1;
        cells?.Fill([.. Enumerable.Range(0, Days).Select(day => new MedivalDateTime(currentMonth, day, 6, 0))], (CalendarCellUI cell, MedivalDateTime day) =>
        {
            bool isTutorial = clickAction is not null;
            cell.Show(day, NotesOf(day), day.IsSameDay(Today), isRestDay: (day.Day + 1) % DaysAWeek == 0, () => Choose(day));
            cell.Get<Button>()!.interactable = !isTutorial || day.Day == TutorialDay;   // a cell is a button
        });
    }

    static List<CalendarNote> NotesOf(MedivalDateTime day) => CalendarDataContainer.Instance is { } calendar
        ? CalendarNote.Of(day, GameLoader.Instance.CalendarData, calendar, LocalizationService.GetXMLLocalizedText) : [];

    void Choose(MedivalDateTime day)
    {
        clickAction?.Invoke();
        PopupService.Needed.ShowCalendarEventDescription(NotesOf(day), day);
    }

    public override void Close() => Finish(closeAction);
}

/// <summary>A day of the month.</summary>
public sealed class CalendarCellUI : Component
{
    public Label? date;
    public List<Image> icons = [];

    /// <summary>Seen on the present day.</summary>
    public SceneObject? today;

    public void Show(MedivalDateTime day, List<CalendarNote> notes, bool isToday, bool isRestDay, Action click)
    {
        if (date is not null)
        {
            date.Text = $"{day.Day + 1}";
            date.Color = isRestDay ? new Color(.78f, .2f, .2f) : new Color(.23f, .13f, .2f);
        }
        today?.SetActive(isToday);
        var pictures = notes.Select(note => note.Icon).Distinct().ToList();
        for (int i = 0; i < icons.Count; i++)
        {
            icons[i].Object.SetActive(i < pictures.Count);
            if (i < pictures.Count) icons[i].Sprite = CalendarNote.Picture(pictures[i]);
        }
        Get<Button>()?.Clicked.Set(click);
    }
}
