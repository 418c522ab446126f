using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>Takes the game from the first picture to its title. The player signs in while the rest is being read.</summary>
public sealed class MobileStartupController : Component
{
    /// <summary>With which the game begins, also when it begins anew.</summary>
    public const string Scene = "startScene";

    const double LastLook = .5;

    /// <summary>On a plate that appears when the game cannot start.</summary>
    public Label? problem;

    /// <summary>Tells how far the start has come.</summary>
    public AndroidLoadingBarHandler? progress;

    protected override void OnStarted()
    {
        StartRoutine(StartupSequence());
    }

    IEnumerator<Wait> StartupSequence()
    {
        TransitionHandler.Needed.SetSceneToWhite();
        yield return Wait.Frame;   // in which the first picture is drawn
        ServicesRoot.Bring();
        var player = Get<SignIn>();
        player?.AskTime();
        if (!Try(ReadRecord)) yield break;
        var entering = StartRoutine(Enter(player));
        double earliest = Time.Now + LastLook;
        if (!Try(GameLoader.Instance.LoadDataInstances)) yield break;
        SoundService.Instance?.PlayBGM("BGMMainMenu");
        yield return Wait.Frame;
        GameLoop.Current.Scenes.Prepare(GameConstants.SCENE_MAIN_MENU);
        yield return Wait.Until(() => entering.IsDone || player is { IsNew: true } && ServerAddresses.Current.IsInside);
        SetUIStatus("completedText", 1);
        yield return Wait.Until(() => Time.Now >= earliest);
        Object.KeepAcrossScenes();
        SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU, fadeOut: false, fadeIn: false, isSkipFadeIn: true, afterLoadAction: SignIn.Greet);
        yield return Wait.For(entering);
        Object.Destroy();
    }

    /// <summary>Who is new has nothing on the server yet, so that his last answers may come when the title is there.</summary>
    IEnumerator<Wait> Enter(SignIn? player)
    {
        if (player is not null) yield return Wait.For(player.Run(SetUIStatus));
        if (Get<ContentUpdates>() is { } updates) yield return Wait.For(updates.Run());
    }

    void SetUIStatus(string text, float share)
    {
        if (progress.Live() is not { } bar) return;   // it goes with its scene
        bar.Object.SetActive(true);
        bar.SetLoadingText(LocalizationService.GetLocalizedText(text));
        bar.SetProgress(share);
    }

    /// <summary>Also for developers who begin elsewhere.</summary>
    internal static void ReadRecord()
    {
        SqlText.Init();
        LocalizationService.RefreshLanguage();
        if (!StateFolder.Finish()) GameStateManager.Instance?.TellPlayer("savesStayText");
        GameLoader.Instance.LoadGameData();
    }

    /// <summary>False, and the player knows it, when files are missing or damaged.</summary>
    bool Try(Action reading)
    {
        try
        {
            reading();
            return true;
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "reading the game's data");
            progress?.Object.SetActive(false);
            if (problem is null) return false;
            problem.Text = LocalizationService.GetLocalizedText(error is HeldSaveException ? "heldSaveText" : "damagedGameText");
            problem.Object.Parent?.SetActive(true);
            return false;
        }
    }
}
