using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>Takes the game from the first picture to its title. The player signs in while the rest is being read.</summary>
public sealed class MobileStartupController : Component
{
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
        var player = Get<SignIn>();
        player?.AskTime();
        var light = StartRoutine(TransitionHandler.Needed.Light());
        yield return Wait.Frame;   // in which the first picture is drawn
        bool isReadable = Try(ReadRecord);
        var signingIn = isReadable && player is not null ? StartRoutine(player.Run(SetUIStatus)) : null;
        yield return Wait.For(light);
        double earliest = Time.Now + LastLook;
        if (!isReadable || !Try(GameLoader.Instance.LoadDataInstances)) yield break;
        SoundService.Instance?.PlayBGM("BGMMainMenu");
        yield return Wait.Frame;
        GameLoop.Current.Scenes.Prepare(GameConstants.SCENE_MAIN_MENU);
        if (signingIn is not null) yield return Wait.For(signingIn);
        if (Get<ContentUpdates>() is { } updates) yield return Wait.For(updates.Run());
        SetUIStatus("completedText", 1);
        yield return Wait.Until(() => Time.Now >= earliest);
        SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU, fadeOut: false, fadeIn: false, isSkipFadeIn: true, afterLoadAction: SignIn.Greet);
    }

    void SetUIStatus(string text, float share)
    {
        progress?.Object.SetActive(true);
        progress?.SetLoadingText(LocalizationService.GetLocalizedText(text));
        progress?.SetProgress(share);
    }

    /// <summary>Also for developers who begin elsewhere.</summary>
    internal static void ReadRecord()
    {
        SqlText.Init();
        LocalizationService.RefreshLanguage();
        StateFolder.Finish();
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
            problem.Text = LocalizationService.GetLocalizedText("damagedGameText");
            problem.Object.Parent?.SetActive(true);
            return false;
        }
    }
}
