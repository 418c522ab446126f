using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>
/// What the title has to show beside the game: panels that take turns on one leaf, the film of the beginning, and the credits. A panel is a
/// template of its own with an <see cref="IExtrasPanel"/>.
/// </summary>
public sealed class ExtrasController : Popup
{
    /// <summary>In this order: those without a panel do something at once.</summary>
    static readonly string[] Panels = ["Extras/AchievementsPanel", "Extras/ChaptersPanel", "", "", "Extras/MusicRoomPanel"];

    public List<Selectable> buttonsList = [];

    /// <summary>Where the panels are seen.</summary>
    public SceneObject leaf = null!;   // the template names it

    readonly Dictionary<int, SceneObject> panels = [];
    int currentPanel;
    bool extrasHasPopup;

    public void Init()
    {
        var keys = Open();
        keys?.AssignFunctions(KBKeyTypes.OnLTriggerPressed, PrevPage, "hintPrevPage");
        keys?.AssignFunctions(KBKeyTypes.OnRTriggerPressed, NextPage, "hintNextPage");
        OpenPanel(0);
    }

    /// <summary>Told at each change of a button, also when it goes off because another one is on.</summary>
    public void OpenPanel(int panel)
    {
        if (buttonsList[panel] is Toggle { IsOn: false }) return;
        currentPanel = panel;
        if (!panels.ContainsKey(panel)) panels[panel] = AssetService.Needed.GetRegularAsset<SceneObject>(Panels[panel])!.Copy(leaf, active: true);
        foreach (var (id, other) in panels) other.SetActive(id == panel);
        panels[panel].GetInChildren<IExtrasPanel>()?.Init();
    }

    public void NextPage() => Turn(1);
    public void PrevPage() => Turn(-1);

    /// <summary>What opens a screen of its own is only selected, and waits for a press.</summary>
    void Turn(int way)
    {
        int to = currentPanel + way;
        if (to < 0 || to >= buttonsList.Count) return;
        currentPanel = to;
        EventSystem.Current.Select(buttonsList[to].Object);
        if (buttonsList[to] is Toggle panel) panel.IsOn = true;
    }

    public void PlayPrologueVid() => Show(ended => JournalControllerMobile.ShowFilm("prologue", () =>
    {
        SoundService.Instance?.PlayBGM("BGMMainMenu");
        ended();
    }));

    public void PlayCredits() => Show(ended => PopupService.Needed.ShowCredits(_ => ended(), fromExtras: true));

    /// <summary>One at a time, however quickly somebody clicks.</summary>
    void Show(Action<Action> open)
    {
        if (extrasHasPopup) return;
        extrasHasPopup = true;
        open(() => extrasHasPopup = false);
    }
}
