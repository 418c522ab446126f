/*
 * Holds the table of samples and the small factories that make their actions. Each row pairs a
 * name and a line of text with an action, which SampleRow puts on a button, so nothing of a sample
 * runs until it is pressed. Popup lays a template over the current scene, Scene changes to another
 * one, and InTown loads the town first and then lays the template over it. Battle and MadeScene
 * prepare shared campaign or story data before they load the scene that reads it, and they rely on
 * the game that SamplesController has begun.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <param name="About">What it does, in a line.</param>
/// <param name="Open">A popup, or another scene.</param>
public sealed record Sample(string Name, string About, Action Open);

/// <summary>
/// What the game has and no player meets: <c>./play --scene samplesScene</c> lists it. A new row is all that such a thing needs; a test
/// opens each and presses what it finds there.
/// </summary>
public static class Samples
{
    /// <summary>
    /// Built once, when the class is first used. Calls such as Popup("...") in the rows only make a
    /// delegate at that moment; the services behind them are looked up at the press, so the table
    /// can be read before any service exists. SampleRow shows the rows through the list in this
    /// order.
    /// </summary>
    public static readonly Sample[] All =
    [
        new("Sounds", "Music, effects, loops and voices through the sound service", Popup("Samples/SoundTestCanvas")),
        new("Time for an activity", "Buttons that are free while the day has room for them", Popup("Samples/TimeSelectionCanvas")),
        new("A menu in the game", "Three buttons: settings, back, to the title", Popup("Samples/MenuOptionsCanvas")),
        new("Qualities of a picture", "One slime in three qualities, and always as large", Popup("Samples/QualityCanvas")),
        new("Pictures of a button", "One for each of its states, out of a bundle", Popup("Samples/ButtonPicturesCanvas")),
        new("Keeping a game", "Writes the running one into a slot", () => Popups.ShowLoadGamePopup(SaveLoadType.Save, null, null)),
        new("Older options page", "Sign-in through a social network, the game's copy on the server, letters", Popup("Samples/OptionsCanvas")),
        new("Hearts in the journal", "The five, how close they are, and hearts that grow", Popup("Samples/JournalCanvas")),
        new("Older training window", "Hours to choose from, as far as the day has room", Popup("Samples/OldTrainingCanvas")),
        new("Who stands where", "Five people, two spots that are too close, and somebody who will not sit", Popup("Samples/PeopleCanvas")),
        new("A place through the year", "Pictures and buttons that change with the hour and the month, and a lamp", Popup("Samples/OlderPlaceCanvas")),
        new("Stories of a place", "In town: one for the first visit, one that a variable brings, and a view that moves by the hour", InTown("Samples/PlaceStoriesCanvas")),
        new("Ways to spend time", "In town: rest, talk, give, train, and find something", InTown("Samples/ActivitiesCanvas")),
        new("A lesson about the book", "Its story begins where the squire is, without the way down to it", () =>
        {
            // Set before the town loads, because the lesson's story begins where the squire is.
            // Afterwards would be too late for a town that places him while loading.
            PlayerDataContainer.Needed.SetPlayerLocation(SpecificLocations.FARM_HOUSE_LIVINGROOM);
            // The phase is passed as an after-load action, since it needs the town to be there;
            // TutorialManager is looked up only when that action runs.
            SceneService.Needed.LoadScene(QLDataContainerManager.TownScene, afterLoadAction: () => TutorialManager.Needed.RunTutorialPhase(TUTORIAL_PHASES.TWENTYFIFTH));
        }),
        new("Results of a battle", "Who gets what of the gold", () => Popups.ShowResultPopup()),
        new("Draws from the chest", "What ten of them leave of the gold", () => Popups.ShowGachaConfirmationPopup(null, 10, GameConstants.DEF_T1_ROLL_COST)),
        new("Gems for a tap", "An offer that the server grants as often as it likes", () => Popups.ShowWatchAdForGemsPopup(Live.AdsService.OfferGems, null, GameConstants.GEM_AD_GEMS, "Something for nothing?", "", "", "")),
        new("Word from the war", "A notice with a button of its own", () => Popups.ShowCampaignNotificationPopup("Sir Dizi has found his left boot.", "At last", null)),
        new("Conditions of units", "What each of them does; in a battle, only those that somebody has", () => Popups.ShowCampaignBuffsPopup()),
        new("Slots for things", "One for what is worn, one for boots of one kind", Popup("Samples/EquipmentCanvas")),
        new("Ciphers", "A text as saves and scripts hide it, and in RC4", Popup("Samples/CipherCanvas")),
        new("Conditions", "Whether one holds now, and what is wrong with it", Popup("Samples/ConditionCanvas")),
        new("A scene made on the spot", "Three rows that no writer has written", MadeScene),
        new("Menu beside a thing", "Two actions, one of them not free", () => Popups.ShowInteractionMenuPopup(
            [new("Say hello", true, () => Popups.ShowNotifPanelPopup("Hello", "", "")), new("Say nothing", false, null)], EventSystem.Current.Selected ?? Camera.Main!.Object)),
        new("End of the demo", "Thanks, and the way on into a new game with all that was learnt", Scene("endDemoScene")),
        new("The game server", "Asks it one thing at a time and shows the answer", Scene("mobileTestScene")),
        new("Timing bar", "Stop the needle in the green part, twice", Popup("Samples/QTEBarCanvas")),
        new("Timing ring", "Stop the needle where it is worth most", Popup("Samples/QTERingCanvas")),
        new("Runners", "Catch three of them between the posts", Popup("Samples/QTERunnersCanvas")),
        new("After a wave", "Asks whether to go on or home", Popup("Samples/WaveCompleteCanvas")),
        new("Doubled cut", "Offers the squire twice his gold", Popup("Samples/DoubledCutCanvas")),
        new("Heal all", "A battle against a wolf who heals her whole pack in the second turn", Battle(12, 8, 8, 0)),
        new("Timing in a battle", "Each moment that is met charges the squire for his limit break", () =>
        {
            // Battle returns an action, and the second pair of brackets runs it at once, which
            // prepares the wave and asks for the battle scene. The panel is copied when the scene
            // has loaded, and Once keeps later scene changes from adding another.
            Battle(3, 3, 0, 0)();
            SceneService.Needed.OnSceneLoaded.Once(_ => Resources.Find<SceneObject>("Samples/BattlePanel")!.Copy(active: true));   // it ships with the game
        }),
        new("Two pictures of a unit", "In the field and on a canvas, doing the same things", Scene("unitVisualsScene")),
        new("An older battle", "All choose, and the fastest acts first", Scene("rpgPrototypeScene")),
    ];

    /// <summary>
    /// A property and not a field, so each press asks for the service that exists then. A field
    /// would be filled together with the table, perhaps before there is one.
    /// </summary>
    static PopupService Popups => PopupService.Needed;

    /// <summary>A template whose controller opens by itself.</summary>
    static Action Popup(string template) => () => Popups.CreateUiLayer(template, aboveEverything: true, fadeTime: .3f, dontDestroyOnLoad: false);

    /// <summary>
    /// PlaceStoriesSample passes this to PlayEvent for both of its stories, the one for a first
    /// visit and the armed one. It makes a new action at each read and opens the popup only when
    /// that action is called.
    /// </summary>
    internal static Action PlaceStories => Popup("Samples/PlaceStoriesCanvas");

    /// <summary>Above a town that has begun.</summary>
    static Action InTown(string template) => () => SceneService.Needed.LoadScene(QLDataContainerManager.TownScene, afterLoadAction: Popup(template));

    /// <summary>
    /// Each number becomes the mobID of one unit, in the order given, and all of them stand in a
    /// single wave. Battle(12, 8, 8, 0) therefore makes one wave of four units, with 8 in it twice.
    /// The body runs at the press, not when the table is built.
    /// </summary>
    static Action Battle(params int[] mobs) => () =>
    {
        var data = CampaignDataContainer.Instance!;   // SamplesController has begun a game
        // Comes first, because the next step takes its place from the selected stage and fails if
        // there is none.
        data.Choose(1);
        // The right side is worked out before the assignment, so the place is still read from the
        // stage just chosen, while the new stage replaces its waves with the one built here. What
        // is not named in the initializer keeps the default of a new stage.
        data.SelectedCampaignStage = new() { place = data.SelectedCampaignStage!.place, waves = [new() { units = [.. mobs.Select(mob => new Unit { mobID = mob })] }] };
        // Both dialogues are emptied before the scene loads, so that no talk of another stage is
        // left in the shared data for this made-up battle.
        data.campaignStageDialogue = data.specialDialogues = null;
        SceneService.Needed.LoadScene(CampaignDataContainer.BattleScene, fadeIn: false);
    };

    /// <summary>
    /// The order matters: the scene data goes in first, with no path and no rows, then the test
    /// scene is built, and only then does the scene that plays it load. The return scene is the
    /// list of samples, so the story ends where it was started.
    /// </summary>
    static void MadeScene()
    {
        var story = VNDataManager.Needed;
        story.SetSceneData(new("", SceneDataHolder.Story, [], ""), returnTo: SamplesController.SceneName);
        story.TestBuildDynamicScene();
        SceneService.Needed.LoadScene(VNDataManager.VNScene);
    }

    static Action Scene(string name) => () => SceneService.Needed.LoadScene(name);
}
