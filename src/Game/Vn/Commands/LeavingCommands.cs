using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Plotwick;

/// <summary>Leaves the story for another place of the game, without the notices of its end. A replayed scene stays.</summary>
public abstract class LeavingCommand : Command
{
    public override bool LeavesScene => true;

    /// <summary>The story that comes in place of this one, if any: folder "/" scene.</summary>
    public virtual string NextScene => "";

    protected abstract void Leave(bool fadeOut);

    /// <summary>What comes next is shown in this scene: who has skipped until here sits in the dark.</summary>
    protected static void LightUp(bool isDark)
    {
        if (isDark) TransitionHandler.Instance?.FadeInScene(false);
    }

    public override void OnEnter() => LeaveOrStay(fadeOut: true);
    public override void DoOnInstaSkip() => LeaveOrStay(fadeOut: false);   // it is dark there

    void LeaveOrStay(bool fadeOut)
    {
        if (VNDataManager.Instance is { HasTargetSceneData: true })
        {
            if (this == ParentBlock.CommandList[^1]) ParentBlock.GoTo(VNManager.AddEnd(GetFlowchart()));
            else Continue();
            return;
        }
        VNManager.Instance?.BeginEnd();
        Leave(fadeOut);
    }
}

/// <summary>The title card, and then the epilogue. Its voices are fetched before, so that nothing comes between the two.</summary>
[KRVExtensionParseCall("toEpilogue", 2)]
public sealed class PlayEpilogueScene : LeavingCommand
{
    const int SoonEnough = 103;
    const int LastMonth = 2;

    string epilogueToLoad = "";

    public override string NextScene => epilogueToLoad;

    public override void SetConfig(CommandVariableBase row) => epilogueToLoad = row.Text(1);

    protected override void Leave(bool fadeOut)
    {
        LightUp(isDark: !fadeOut);
        SceneDownloaderHelper.LoadScene(epilogueToLoad, ShowCard);
    }

    void ShowCard()
    {
        if (TimeDataContainer.Instance is { CurrentDateTime.Month: <= LastMonth }) Achievements.Unlock(SoonEnough);
        if (PopupService.Instance?.ShowEpilogueTransitionPopup() is { } card) card.OnEpilogueTweenEnd.Add(Begin);
        else Begin();
    }

    void Begin()
    {
        VNDataManager.Needed.GoOnWith(epilogueToLoad);
        SceneService.Needed.LoadScene(VNDataManager.VNScene, afterLoadAction: HideMenu, fadeOut: false);
    }

    /// <summary>Nothing stands between the player and the end.</summary>
    static void HideMenu()
    {
        if (GameMenuUI.Instance?.Get<CanvasGroup>() is { } menu) (menu.Alpha, menu.interactable, menu.blocksPointer) = (0, false, false);
    }
}

/// <summary>Another story goes on in place of this one, without a way through the town. What this one has brought is told at the end of that.</summary>
[KRVExtensionParseCall("loadScene", 2)]
public sealed class LoadVNSceneCommand : LeavingCommand
{
    string newSceneName = "";
    bool Fade = true;
    float FadeTime;

    public override string NextScene => newSceneName;

    public override void SetConfig(CommandVariableBase row) =>
        (newSceneName, Fade, FadeTime) = (row.Text(1), row.Bool(2), row.Text(3) == "" ? .5f : row.Number(3, .5f));

    protected override void Leave(bool fadeOut)
    {
        if (fadeOut && Fade && TransitionHandler.Instance is { } transition) transition.OnceDark(Begin, fadeIn: true, FadeTime / 2, FadeTime / 2);
        else
        {
            LightUp(isDark: !fadeOut);
            Begin();
        }
    }

    void Begin() => SceneDownloaderHelper.LoadScene(newSceneName, () =>
    {
        SplitCharacterController.Instance?.RemoveAllCharacters(0);
        VNDataManager.Needed.GoOnWith(newSceneName);
        VNManager.Needed.LoadVNScene(newSceneName);
    });
}

/// <summary>
/// The credits, and after them the next life of the squire, in a slot of its own: the evening on which he chose can be gone back to. Who
/// has now seen all five endings is first asked to supper; his next life waits meanwhile.
/// </summary>
[KRVExtensionParseCall("loadCredits")]
public sealed class PlayCreditsCommand : LeavingCommand
{
    /// <summary>Not for a writer who looks at one story.</summary>
    static bool HasGame => GameStateManager.Instance?.GamePlayer is not null;

    protected override void Leave(bool fadeOut)
    {
        if (HasGame) PrepareNextLife();
        LightUp(isDark: !fadeOut);
        PopupService.Needed.ShowCredits(_ => BeginAgain(), fromExtras: false);
    }

    /// <summary>Credits are long, and who closes the game meanwhile has had his ending all the same.</summary>
    static void PrepareNextLife()
    {
        var game = QLDataContainerManager.Needed;
        game.GoOnIn(SaveGame.Saves.FreeSlot() ?? SaveFolder.Autosave);
        game.CreateNewGamePlusSave();
        game.UpdateSaveDataOnNewDay();
    }

    /// <summary>Before the supper there may be something to ask: nobody of the story stands behind that.</summary>
    static void BeginAgain()
    {
        BackgroundManager.Instance?.SwapBackground(BackgroundManager.Black);
        SplitCharacterController.Instance?.RemoveAllCharacters(0);
        SayDialog.GetSayDialog()?.Clear();
        if (!HasGame) SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
        else if (EventScenesManager.Instance?.GetEventSceneByPath(GameStories.Supper) is { CanPlay: true }) SceneDownloaderHelper.LoadScene(GameStories.Supper);
        else QLDataContainerManager.Needed.SetUpGame();
    }
}

/// <summary>The letter that the squire finds at the very end.</summary>
[KRVExtensionParseCall("toTitle")]
public sealed class ToTitleCommand : LeavingCommand
{
    public const string Letter = "TYLetterScene";

    protected override void Leave(bool fadeOut) => SceneService.Needed.LoadScene(Letter, fadeOut: fadeOut);
}

[KRVExtensionParseCall("loadEndDemoScene")]
public sealed class LoadEndDemoScene : LeavingCommand
{
    protected override void Leave(bool fadeOut) => SceneService.Needed.LoadScene("endDemoScene", fadeOut: fadeOut);
}
