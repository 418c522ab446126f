using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>
/// The mods that lie in their folder, in the order in which they are laid over each other: the last one that is switched on has the last word.
/// What is changed here holds from the next start on, which the player can have at once.
/// </summary>
public sealed class ModPopupScript : Popup
{
    public RowList modItems = null!;   // the template names all of these
    public Label detailsText = null!;
    public SceneObject emptyHint = null!;
    public Selectable applyButton = null!, allButton = null!;

    static ModService Mods => ModService.Needed;

    public void Init()
    {
        Mods.LookThrough();
        SpawnItems();
        if (Mods.modObjects is [.., var first]) ShowZipDetails(first);
        Open();
    }

    void SpawnItems()
    {
        var shown = Mods.modObjects.AsEnumerable().Reverse().ToList();
        modItems.Fill(shown, (ModItemHandler row, ModObject mod) => row.Init(this, mod));
        emptyHint.SetActive(shown.Count == 0);
        detailsText.Object.GetInParents<ScrollView>()!.Object.Parent!.SetActive(shown.Count > 0);   // its plate
        applyButton.interactable = allButton.interactable = shown.Count > 0;
    }

    public void ShowZipDetails(ModObject mod)
    {
        string about = string.Join('\n', new[] { mod.ModName + " " + mod.Version, mod.Author, mod.Description }.Where(line => line.Trim() != ""));
        detailsText.Text = string.Join("\n\n", [about, .. mod.Problem.Split('\n')]).Trim();
        detailsText.Object.GetInParents<ScrollView>()!.VerticalPosition = 1;   // its template has one
    }

    /// <summary>Somebody has been switched, or has changed places.</summary>
    public void RefreshModList(ModObject touched)
    {
        Mods.CleanZippedMods();
        SpawnItems();
        ShowZipDetails(touched);
    }

    // ---- Named by the template as listeners ----

    /// <summary>To the side on which there are more; in doubt all are switched on.</summary>
    public void ToggleAll()
    {
        bool on = Mods.modObjects.Count(mod => !mod.ToInstall) >= Mods.modObjects.Count(mod => mod.ToInstall);
        foreach (var mod in Mods.modObjects) mod.SetPriority(on ? Math.Max(1, mod.InstallPriority) : 0);
        if (Mods.modObjects is [.., var last]) RefreshModList(last);
    }

    public void OpenFolder() => GameLoop.Current.Host.OpenFolder(ModService.LocalModPath);

    public void Apply() => PopupService.Needed.ShowConfirmationPopup(() => StartRoutine(InstallAndStartAgain()), null, LocalizationService.GetLocalizedText("modConfirmText"));

    IEnumerator<Wait> InstallAndStartAgain()
    {
        const float Shown = .4f;
        const int Most = 3, Longest = 200;
        PopupService.Needed.ShowLoadingMessagePopup(() => SettingsLogin.StartAgain(() => { }, "modsWaitText"), LocalizationService.GetLocalizedText("loadingModsText"));
        yield return Wait.RealSeconds(Shown);
        Mods.InstallMods();
        Mods.LookThrough();
        if (LoadingMessageCanvasScript.Instance is not { } message) yield break;
        var problems = Mods.modObjects.Where(mod => mod is { ToInstall: true, Problem: not "" }).Select(mod => $"{mod.ModName}: {mod.Problem.Split('\n')[0]}")
            .Select(problem => problem.Length > Longest ? problem[..Longest] + "..." : problem).ToList();
        message.ChangeLoadingText(LocalizationService.GetLocalizedText("doneLoadModsText"), string.Join('\n', problems.Count > Most ? [.. problems.Take(Most), "..."] : problems));   // the list tells all
        message.SetLoaded(true);
    }
}

public sealed class ModItemHandler : Component
{
    public Toggle toggleBox = null!;   // the template names all of these
    public Button upPrioButton = null!, downPrioButton = null!, row = null!;
    public Label priorityText = null!, modNameText = null!;
    public SceneObject problemMark = null!;

    public void Init(ModPopupScript list, ModObject mod)
    {
        modNameText.Text = mod.ModName;
        priorityText.Text = mod.ToInstall ? mod.InstallPriority.ToString() : "";
        problemMark.SetActive(mod.Problem != "");
        toggleBox.SetSilently(mod.ToInstall);
        toggleBox.Changed.Set(on =>
        {
            mod.SetPriority(on ? ModService.Needed.modObjects.Count + 1 : 0);
            list.RefreshModList(mod);
        });
        upPrioButton.interactable = downPrioButton.interactable = mod.ToInstall;
        upPrioButton.Clicked.Set(() => Move(list, mod, 1));
        downPrioButton.Clicked.Set(() => Move(list, mod, -1));
        row.Clicked.Set(() => list.ShowZipDetails(mod));
    }

    /// <summary>Changes places with the next one, if that is switched on.</summary>
    static void Move(ModPopupScript list, ModObject mod, int step)
    {
        var all = ModService.Needed.modObjects;
        if (all.ElementAtOrDefault(all.IndexOf(mod) + step) is { ToInstall: true } other)
        {
            int own = mod.InstallPriority;
            mod.SetPriority(other.InstallPriority);
            other.SetPriority(own);
        }
        list.RefreshModList(mod);
    }
}
