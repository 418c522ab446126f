/*
 * Starts a throwaway game and lists the samples on top of it. The game must exist before a row can
 * be pressed, since samples read the shared data containers, so BeginTrial runs before the list is
 * filled. Each row takes its texts and its click action from one Sample, and Leave or
 * BackToSamples moves between the scenes.
 */
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Extras;

/// <summary>The list of samples, over a game that begins with them and is kept nowhere.</summary>
public sealed class SamplesController : Component
{
    public const string SceneName = "samplesScene";

    public RowList? list;

    protected override void OnStarted()
    {
        BeginTrial();
        list?.Fill(Samples.All, (SampleRow row, Sample sample) => row.Show(sample));
        Get<InputManager>()?.Open(Leave, "toTitleText");
        if (TransitionHandler.Instance is { StaysBlack: true } light) light.FadeInScene(false);   // opened directly
    }

    void BeginTrial()
    {
        // Read only when no game data is there yet, as when this scene is opened directly.
        if (GameUtility.GetGameData() is null) MobileStartupController.ReadRecord();
        GameLoader.Instance.LoadDataInstances();
        var trial = GamePlayer.RunDefaultStateScript();
        // Marked as a trial before the state manager receives it, so nobody sees it there
        // unmarked.
        trial.IsTrial = true;
        GameStateManager.Needed.GamePlayer = trial;
        // Loads from the current GamePlayer, so the trial must be in place by now; the name is set
        // afterwards so that loading cannot overwrite it.
        QLDataContainerManager.Needed.ManualLoad();
        PlayerDataContainer.Needed.SquireName = LocalizationService.GetLocalizedText("squireText");
        if (!PlayerAccount.IsSignedIn) StartRoutine(SignIn.AsGuest());
    }

    public void Leave() => SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
}

public sealed class SampleRow : Component
{
    public Label? title, about;

    public void Show(Sample sample)
    {
        title!.Text = sample.Name;
        about!.Text = sample.About;
        // Set, where the toggles elsewhere use Add: a row filled again carries one action, its
        // latest.
        Object.Need<Button>().Clicked.Set(sample.Open);
    }
}

/// <summary>Leads from another scene back to the list.</summary>
public sealed class BackToSamples : Component
{
    public void Leave() => SceneService.Needed.LoadScene(SamplesController.SceneName);
}
