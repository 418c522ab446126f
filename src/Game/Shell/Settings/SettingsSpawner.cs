/*
 * Turns the settings table into rows, grouped into pages, and shows one page at a time. Rows join
 * the page begun last, so a header must be spawned before the rows that belong to it, and the
 * order of ids decides where a row lands. Pages change through their tabs: whoever wants another
 * page switches its toggle on, and the toggle's listener calls Show, which swaps the rows and
 * links the key navigation anew.
 */
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Shell;

/// <summary>
/// Builds the rows of the options from the table <see cref="SettingsData"/>. Each header there begins a page with a tab of its own.
/// </summary>
public sealed class SettingsSpawner : Component
{
    sealed class Page(Toggle tab)
    {
        public readonly Toggle Tab = tab;
        public readonly List<SceneObject> Rows = [];
        /// <summary>
        /// Rows without a setting or without a button give null and drop out here, so a subheading
        /// is never a stop for the keys.
        /// </summary>
        public IEnumerable<Selectable> Controls => Rows.Select(row => row.Get<SettingBase>()?.GetButton).OfType<Selectable>();
    }

    public ScrollView? m_ScrollRect;
    public InputManager? m_InputManager;

    /// <summary>Where the tabs go, and their group.</summary>
    public ToggleGroup? tabs;

    /// <summary>Below the rows, from left to right.</summary>
    public List<Selectable> bottomButtons = [];

    /// <summary>Templates.</summary>
    public SceneObject? m_SettingHeader, m_SettingSubheader, m_SettingSlider, m_SettingChoicer, m_SettingAction;

    /// <summary>Has the last page.</summary>
    public SettingsLogin? account;

    readonly List<Page> pages = [];
    /// <summary>
    /// Choicers and sliders of all pages, for SetDefault. The rows for mods and account are not
    /// entered.
    /// </summary>
    readonly List<SettingBase> m_SettingList = [];
    /// <summary>
    /// Index into pages; -1 until the first page is shown, when there is nothing to hide yet.
    /// </summary>
    int shown = -1;

    public SettingChoicer? langSettings { get; private set; }

    protected override void OnStarted()
    {
        var data = GameLoader.Instance.SettingsData;
        // Sorting keeps the order of the concatenation among equal ids and the first one stays: if
        // a header and a slider both have id 5, the slider is dropped.
        var rows = data.Headers.Concat<SettingRowData>(data.Subheaders).Concat(data.Choicers).Concat(data.Sliders).OrderBy(row => row.id).DistinctBy(row => row.id);
        foreach (var row in rows.SkipLast(1)) Spawn(row);   // the last one only ends the table
        // Must come before SpawnAccount, or this row would land on the account page.
        if (MobileOptionsController.IsOnTitle && AddRow(m_SettingAction)?.Get<SettingAction>() is { } mods) mods.Init("modsNoteText", "modsText", () => PopupService.Needed.ShowMods());
        SpawnAccount();
        KRVBaseUtilities.SetupListNavLeftRight([.. pages.Select(page => page.Tab.Object)]);
        if (pages.Count > 0) pages[0].Tab.IsOn = true;
    }

    // ---- Rows ----

    void Spawn(SettingRowData row)
    {
        switch (row)
        {
            case SettingHeaderData header:
                if (m_SettingHeader?.Copy(tabs!.Object, active: false) is not { } tab) return;   // the template has both
                tab.GetInChildren<LocalizeText>(includeInactive: true)!.Key = header.title;   // as every tab has
                var page = new Page(tab.Need<Toggle>());
                page.Tab.group = tabs;
                tab.SetActive(true);
                // Taken before the page is added, so it is the page's own index (2 for the third
                // header). The listener needs this copy, as pages.Count goes on growing.
                int index = pages.Count;
                page.Tab.Changed.Add(isOn => { if (isOn) Show(index); });
                pages.Add(page);
                break;
            case SettingSubHeaderData subheader:
                if (AddRow(m_SettingSubheader)?.GetInChildren<LocalizeText>(includeInactive: true) is { } title) title.Key = subheader.title;
                break;
            case SettingChoiceData choice:
                SpawnSettingChoicer(choice);
                break;
            case SettingSliderData slider:
                if (AddRow(m_SettingSlider)?.Get<SettingSlider>() is not { } value) return;
                value.Init(slider);
                m_SettingList.Add(value);
                break;
        }
    }

    void SpawnSettingChoicer(SettingChoiceData row)
    {
        // Languages and resolutions come from the program, whatever the table lists; other rows
        // split their text, so "a, b" gives "a" and "b".
        string[] choices = row.prefKey switch
        {
            GameConstants.LANG_SELECTED => Array.ConvertAll(Enum.GetValues<SqlText.Language>(), LocalizationService.GetLangAbbr),
            GameConstants.SCREEN_RESOLUTION => DisplaySettings.SizeNames,
            _ => row.choices.Split(',', StringSplitOptions.TrimEntries),
        };
        // Checked before AddRow, so that a refused setting leaves no empty row behind.
        if (choices.Length < 2)
        {
            RuntimeConsole.Error(row.title + " setting have no or only 1 choice.");
            return;
        }
        if (AddRow(m_SettingChoicer)?.Get<SettingChoicer>() is not { } choicer) return;
        choicer.Init(row, choices);
        m_SettingList.Add(choicer);
        // MobileOptionsController.Back asks this row whether the language changed and can reset
        // it; while it is null, Back closes without asking.
        if (row.prefKey == GameConstants.LANG_SELECTED) langSettings = choicer;
    }

    void SpawnAccount()
    {
        if (account is null) return;
        Spawn(new SettingHeaderData { title = "accountText" });
        foreach (var (title, buttonText, press) in account.Rows)
            if (AddRow(m_SettingAction)?.Get<SettingAction>() is { } row) row.Init(title, buttonText, press);
    }

    SceneObject? AddRow(SceneObject? template)
    {
        // A row ahead of the first header has no page and is not built; callers skip null.
        if (pages.Count == 0 || m_ScrollRect?.content is not { } list || template?.Copy(list, active: true) is not { } row) return null;
        row.SetActive(false);
        pages[^1].Rows.Add(row);
        return row;
    }

    // ---- Pages ----

    public void NextPage() => Turn(1);
    public void PrevPage() => Turn(-1);

    void Turn(int way)
    {
        if (pages.Count == 0) return;
        SoundService.Instance?.PlaySFX(InputService.buttonClick);
        // Adding the count keeps the index from going negative: from page 0 of 4, one step back
        // gives (0 - 1 + 4) % 4 = 3.
        pages[(shown + way + pages.Count) % pages.Count].Tab.IsOn = true;
        // The toggle's listener has already moved shown to the new page.
        if (InputService.Instance is { Device: not DeviceInUse.Pointer }) pages[shown].Controls.FirstOrDefault()?.Select();
    }

    /// <summary>Keys go from the tab through the rows to the buttons.</summary>
    void Show(int index)
    {
        if (shown >= 0)
            foreach (var row in pages[shown].Rows) row.SetActive(false);
        shown = index;
        foreach (var row in pages[shown].Rows)
        {
            row.SetActive(true);
            foreach (var text in row.GetAllInChildren<LocalizeText>()) text.Localize();   // the language may be another one since
        }
        if (m_ScrollRect is not null) m_ScrollRect.VerticalPosition = 1;

        var controls = pages[shown].Controls.ToArray();
        KRVBaseUtilities.SetupListNavUpDown([.. controls.Select(control => control.Object)]);
        KRVBaseUtilities.SetupListNavLeftRight([.. bottomButtons.Select(button => button.Object)]);
        // The links below need a first and a last control.
        if (controls.Length == 0) return;
        // Every tab leads into the visible page, since the rows of the others are inactive; hence
        // this is redone at each change of page.
        foreach (var page in pages) page.Tab.down = controls[0];
        controls[0].up = pages[shown].Tab;
        controls[^1].down = bottomButtons.FirstOrDefault();
        foreach (var button in bottomButtons) button.up = controls[^1];
        if (m_InputManager is not null) m_InputManager.navProfile = new(bottomButtons.FirstOrDefault(), controls[0], controls[0], controls[0]);
    }

    protected override void Tick()
    {
        // Moving the selection onto a tab with the keys is enough to open its page.
        foreach (var page in pages)
            if (!page.Tab.IsOn && EventSystem.Current.Selected == page.Tab.Object) page.Tab.IsOn = true;
    }

    // ---- All of them ----

    /// <summary>Asks first.</summary>
    public void SetDefault() => PopupService.Instance?.ShowConfirmationPopup(() =>
    {
        // Covers the rows of every page, not just the visible one.
        foreach (var row in m_SettingList) row.SetDefault();
    }, null, LocalizationService.GetLocalizedText("setDefaultText"));
}
