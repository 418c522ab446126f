/*
 * Keeps the list of controls that the keys can reach, and stacks numbered sections on top of the
 * screen's own list, which is section 0. Init builds the list, AddSection appends a group under
 * the next number, and SectionUp, SectionDown and GotoSection move the keys between groups. Such a
 * move does not select a control: it swaps navProfile and clears the selection, so that the next
 * arrow begins where the profile says. DeInit releases the controls and brings back the list as it
 * was when the component was created.
 */
namespace Fallowmere.Shell;

// The listed controls, and sections: groups that a screen puts on top of its first list to lead the keys into a panel and back.
public sealed partial class InputManager
{
    /// <summary>
    /// Copy of navButtons taken in OnCreated, from which ReleaseNavButtons restores the list.
    /// </summary>
    List<NavigatableButton> origNavButtons = [];
    /// <summary>
    /// The part of navButtons that was added while running. Removal goes by this list, so the
    /// screen's own records survive RemoveSections.
    /// </summary>
    readonly List<NavigatableButton> addedButtons = [];

    /// <summary>Where the keys are; 0 is the screen's own list.</summary>
    public int currentSection { get; private set; }

    /// <summary>The section added last.</summary>
    public int LatestSection { get; private set; }

    void BuildNavButtons(IEnumerable<SceneObject> buttonsToAdd)
    {
        currentSection = 0;
        // Entering a section replaces navProfile; BeginAnew and DeInit need this copy to return to
        // the screen's own beginnings.
        origNavProfile = (navProfile ??= new()).Copy();
        // Dead controls go first, so that the ids given next match the positions in the list
        // without gaps.
        navButtons.RemoveAll(button => button.buttonObj.Live() is null);
        for (int id = 0; id < navButtons.Count; id++)
        {
            navButtons[id].buttonId = id;
            navButtons[id].inpManager = this;
        }
        // Needed even with nothing to add, since AddButtons also gives the listed controls their
        // handlers.
        AddButtons(buttonsToAdd, 0);
    }

    /// <summary>Controls that cannot be used now are left out.</summary>
    void AddButtons(IEnumerable<SceneObject> buttons, int section)
    {
        foreach (var button in buttons)
        {
            // A control that is already listed keeps its record and its section, so a new section
            // made only of known controls stays empty.
            if (NavigatableButton.UsableControl(button) is not { } control || navButtons.Exists(known => known.buttonObj == button)) continue;
            var record = CreateNavButton(section, navButtons.Count, control);
            navButtons.Add(record);
            addedButtons.Add(record);
        }
        // Runs over the whole list, not just the new records, because the screen's own ones come
        // without a handler prepared here.
        foreach (var button in navButtons)
        {
            if (button.buttonObj.Live() is not { } target) continue;
            if (target.Get<SelectionHandler>() is not { } handler) target.Add(handler = new SelectionHandler { isAdded = true });
            // A handler that already has a record is left to its owner; Release makes the matching
            // check.
            if (handler.naviButton is null) handler.Init(button);
        }
    }

    /// <summary>A record of a control, with the neighbours that it has itself.</summary>
    public NavigatableButton CreateNavButton(int section, int id, Selectable button)
    {
        var record = new NavigatableButton { sectionId = section, buttonId = id, inpManager = this, buttonObj = button.Object };
        // Only explicit navigation carries neighbours worth copying; otherwise the record's own
        // stay unset.
        if (button.navigation != NavigationMode.Explicit) return record;
        (record.objSelectUp.obj, record.objSelectDown.obj, record.objSelectLeft.obj, record.objSelectRight.obj) = (button.up, button.down, button.left, button.right);
        return record;
    }

    /// <summary>Lists these controls in place of all others.</summary>
    public void ReconfigureNavButtons(IEnumerable<SceneObject>? buttons)
    {
        // Must come before the clearing, as the records are what leads to the handlers. With null
        // or no usable controls the list ends empty, and arrows then search below the object if
        // findsControls is on.
        foreach (var button in navButtons) Release(button);
        navButtons.Clear();
        addedButtons.Clear();
        AddButtons(buttons ?? [], 0);
    }

    void ReleaseNavButtons()
    {
        foreach (var button in navButtons) Release(button);
        addedButtons.Clear();
        // A fresh copy, so that later additions do not leak into origNavButtons.
        navButtons = [.. origNavButtons];
        currentSection = LatestSection = 0;
    }

    static void Release(NavigatableButton button)
    {
        if (button.buttonObj.Live()?.Get<SelectionHandler>() is { } handler && handler.naviButton == button) handler.Release();   // else another screen has it
    }

    /// <summary>The keys pass these controls by, until <see cref="EnableButtons"/>.</summary>
    public void DisableButtons() => ChangeNavMode(NavigationMode.None);
    public void EnableButtons() => ChangeNavMode(null);

    /// <summary>
    /// Reaches the listed controls of all sections, not only the current one.
    /// </summary>
    void ChangeNavMode(NavigationMode? mode)
    {
        foreach (var button in navButtons) button.buttonObj.Live()?.Get<SelectionHandler>()?.ChangeNavMode(mode);
    }

    // ---- Sections ----

    public void AddSection(IReadOnlyCollection<SceneObject>? section)
    {
        // An empty group opens no level, so a RemoveToppestSection meant for it would take the
        // section before it.
        if (section is null || section.Count == 0) return;
        // The first added section is 1. The keys stay where they are until SectionUp or
        // GotoSection.
        LatestSection++;
        AddButtons(section, LatestSection);
    }

    public void RemoveToppestSection()
    {
        if (LatestSection == 0)
        {
            RuntimeConsole.Log("Can't remove base section.");
            return;
        }
        // LatestSection may only be lowered after this, since the condition reads it. With both
        // numbers at 2, both end at 1; with the keys in section 1, only LatestSection changes.
        RemoveAdded(button => button.sectionId == LatestSection);
        if (currentSection == LatestSection) currentSection--;
        LatestSection--;
    }

    /// <summary>All that was added, also to the first list.</summary>
    public void RemoveSections()
    {
        RemoveAdded(_ => true);
        currentSection = LatestSection = 0;
    }

    /// <summary>
    /// The condition is asked twice, for the loop and for the final RemoveAll, and must answer the
    /// same both times. FindAll returns a list of its own, so the loop is not disturbed.
    /// </summary>
    void RemoveAdded(Predicate<NavigatableButton> which)
    {
        foreach (var button in addedButtons.FindAll(which))
        {
            Release(button);
            navButtons.Remove(button);
        }
        addedButtons.RemoveAll(which);
    }

    /// <summary>
    /// A negative val accepts every section. With the keys in section 1, val 0 gives false and val
    /// 1 true.
    /// </summary>
    public bool IsInRootSection(int val) => val < 0 || currentSection <= val;
    public bool IsInLeafSection() => currentSection == LatestSection;

    public void SectionUp()
    {
        // Checked before anything changes, so a failed step leaves the keys where they were.
        if (FirstOf(currentSection + 1) is not { } first)
        {
            RuntimeConsole.Error($"Nav Section {currentSection + 1} is empty.");
            return;
        }
        currentSection++;
        BeginAt(first, first, first, first);
        // Otherwise the next arrow would try the neighbour of the button used last before it asks
        // the profile.
        currentButton = null;
    }

    /// <summary>
    /// Expects the keys to be above section 0, as the number is lowered without a check.
    /// </summary>
    public void SectionDown()
    {
        currentSection--;
        if (currentSection == 0) BeginAnew();
        else if (FirstOf(currentSection) is { } first) BeginAt(first, first, first, first);
        currentButton = null;
        // The beginnings above already do this; here it also covers a section below that has no
        // control.
        EventSystem.Current.Select(null);
    }

    /// <summary>
    /// Jumps to any section that has a control. For one with A, B and C, Up begins at A and Down at
    /// C, while Left and Right are left to backupNavProfile. currentButton stays, so its neighbour
    /// is still tried first.
    /// </summary>
    public void GotoSection(int section)
    {
        if (FirstOf(section) is not { } first)
        {
            RuntimeConsole.Log($"Section {section} is empty!");
            return;
        }
        currentSection = section;
        if (section == 0) BeginAnew();
        else BeginAt(first, navButtons.FindLast(button => button.sectionId == section)!.Control, null, null);   // there is a first one
    }

    Selectable? FirstOf(int section) => navButtons.Find(button => button.sectionId == section)?.Control;

    void BeginAnew()
    {
        // Copied again, so that changes to the profile in use do not reach the stored one.
        navProfile = origNavProfile?.Copy();
        EventSystem.Current.Select(null);
    }

    void BeginAt(Selectable? up, Selectable? down, Selectable? left, Selectable? right)
    {
        navProfile = new(up, down, left, right);
        // While a control of this screen is selected, Begin returns early and the new profile
        // would not be asked.
        EventSystem.Current.Select(null);
    }
}
