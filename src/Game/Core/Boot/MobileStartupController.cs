using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// A step of the start-up between loading and title, such as signing in: a component beside the
/// <see cref="MobileStartupController"/>. The steps run one after the other, in the order of the scene file.
/// </summary>
public interface IStartupStep
{
    IEnumerator<Wait> Run();
}

/// <summary>A service that can begin only once tables and records have been read.</summary>
public interface INeedsGameData
{
    void Init();
}

/// <summary>Takes the game from the first picture to its title.</summary>
public sealed class MobileStartupController : Component
{
    const double LastLook = .5;

    /// <summary>On a plate that appears when the game cannot start.</summary>
    public Label? problem;

    protected override void OnStarted()
    {
        TransitionHandler.Needed.FadeInScene(false);
        TransitionHandler.Needed.OnceClear(() => StartRoutine(StartupSequence()));
    }

    IEnumerator<Wait> StartupSequence()
    {
        InitSQL();
        yield return Wait.Frame;
        if (!InitGameData()) yield break;
        SoundService.Instance?.PlayBGM("BGMMainMenu");
        foreach (var step in Object.Components.OfType<IStartupStep>().ToArray()) yield return Wait.For(step.Run());
        yield return Wait.Seconds(LastLook);
        DoneStartUp();
    }

    static void InitSQL()
    {
        SqlText.Init();
        LocalizationService.RefreshLanguage();
    }

    bool InitGameData()
    {
        try
        {
            GameLoader.Instance.LoadDataInstances();
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "reading the game's data");
            if (problem is null) return false;
            problem.Text = LocalizationService.GetLocalizedText("damagedGameText");
            problem.Object.Parent?.SetActive(true);
            return false;
        }
        foreach (var service in GameLoop.Current.Scenes.FindAll<INeedsGameData>()) service.Init();
        return true;
    }

    static void DoneStartUp() => SceneService.Instance?.LoadScene(GameConstants.SCENE_MAIN_MENU, fadeOut: false, fadeIn: false, isSkipFadeIn: true);
}
