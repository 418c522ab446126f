using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.Shell;

/// <summary>The options. Changes hold at once.</summary>
public sealed class MobileOptionsController : Popup
{
    /// <summary>Seconds without another change until it is saved, so that a slider under the hand does not wait for the disk.</summary>
    const float Rest = .2f;

    public SettingsSpawner? m_SpawnerScript;

    Routine? saving;

    /// <summary>In which they opened. The player may choose the same one by another name: that of his device.</summary>
    readonly string spoken = SqlText.GetLangAbbr();

    /// <summary>What would begin the game anew is offered there only.</summary>
    internal static bool IsOnTitle => GameLoop.Current.Scenes.Find<ActionSelectionScript>() is not null;

    protected override void OnStarted()
    {
        if (Open(Back) is not { } keys) return;
        if (Get<SettingsLogin>() is { } account) account.bound = Back;   // its rows are others now
        keys.AssignFunctions(KBKeyTypes.OnBackspacePressed, SetDefault, "hintDefault");
        keys.AssignFunctions(KBKeyTypes.OnLTriggerPressed, () => m_SpawnerScript?.PrevPage(), "hintPrevPage");
        keys.AssignFunctions(KBKeyTypes.OnRTriggerPressed, () => m_SpawnerScript?.NextPage(), "hintNextPage");
    }

    protected override void OnActivated() => Listen(SettingEffects.OnSettingsSaved, () =>
    {
        saving?.Stop();
        saving = StartRoutine(Save());
    });

    static IEnumerator<Wait> Save()
    {
        yield return Wait.RealSeconds(Rest);
        Preferences.Current.Save();
    }

    protected override void OnDeactivated() => Preferences.Current.Save();

    // ---- Named by the template as listeners ----

    /// <summary>A story under way keeps the words it has: after another language the game goes back to its title, if the player agrees.</summary>
    public void Back()
    {
        if (IsOnTitle || SqlText.GetLangAbbr() == spoken || m_SpawnerScript?.langSettings is not { DidSettingChanged: true } language)
        {
            Finish();
            return;
        }
        PopupService.Instance?.ShowConfirmationPopup(GoToMainMenu, () =>
        {
            language.ResetSettings();
            Finish();
        }, LocalizationService.GetLocalizedText("langChangedText"), SaveGame.SaveAndTell(), closeOnBGTap: false);
    }

    public void SetDefault() => m_SpawnerScript?.SetDefault();

    void GoToMainMenu()
    {
        PopupService.Needed.CloseAllPopups();
        SaveGame.SaveTown();
        SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
    }
}
