/*
 * Walks through the lessons of the town with a Pupil and checks their order, that they can be
 * followed on different window sizes, and that they end and resume properly. Begin is the common
 * start: it places the squire, sets clock and phase, and loads the town, which then takes up that
 * phase. The pupil acts until a condition holds and notes the phases in Seen. Phases that tests
 * set by hand go straight into the current game, so the order of setting, loading and saving
 * matters.
 */
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;
using static Fallowmere.Tutorial.TUTORIAL_PHASES;

namespace Fallowmere.Game.Tests.Tutorial;

public sealed class LessonTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();
    /// <summary>
    /// Replaced by the one test that needs to choose between keys and clicks.
    /// </summary>
    Pupil pupil;

    public LessonTests()
    {
        run.SignIn();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        Game.ManualLoad();
        pupil = new(run);
    }

    public void Dispose() => run.Dispose();

    static QLDataContainerManager Game => QLDataContainerManager.Instance!;

    /// <summary>
    /// Time and phase are set before the scene is loaded, since the town reads them as it starts.
    /// One second is played afterwards, in which the phase may already move on; the clock starts at
    /// a quarter to the next hour.
    /// </summary>
    void Begin(TUTORIAL_PHASES phase, SpecificLocations place, int day, int hour)
    {
        PlayerDataContainer.Instance!.SetPlayerLocation(place);
        // The place and its node on the town map are set separately, so that both agree.
        PlayerDataContainer.Instance.SetPlayerLocation(place.Node());
        TimeDataContainer.Instance!.SetDateTime(new(0, day, hour, 45));
        Game.currentTutorialPhase = phase;
        SceneService.Instance!.LoadScene("gameSceneV2");
        run.Play(1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_two_days_teach_themselves(bool byKeys)
    {
        var withoutCounters = new HashSet<TUTORIAL_PHASES>();
        // The callback runs on the phases the pupil meets, so the window check is made in the
        // middle of the lesson, while its light and words are showing.
        pupil = new(run, byKeys) { OnPhase = phase =>
        {
            if (TownOverlayDataPanel.Instance is { counters.Alpha: 0 }) withoutCounters.Add(phase);
            SeeThatItCanBeFollowed(phase);
        } };
        Begin(FIRST, SpecificLocations.FARM_HOUSE_ROOM, 0, 18);
        // ZERO alone would not do: it also comes after TWENTYSECOND, between the two days. The
        // last present has to have been seen as well.
        pupil.FollowUntil(() => pupil.Seen.Contains(GIFT_RECIEVE_GIFT_VN_SCENE) && Game.currentTutorialPhase == ZERO);
        // The order is exact. SEVENTH to NINTH are not among them; they belong to the supper
        // story, which has its own row in the test below.
        Assert.Equal([FIRST, SECOND, SECONDFIRST, THRID, FORTH, FIFTH, SIXTH, TENTH, ELEVENTH, TWELFTH, FORTEENTH, FIFTEENTH, SIXTEENTH,
            SEVENTEENTH, EIGHTEENTH, NINTEENTH, TWENTYTH, TWENTYFIRST, TWENTYFIRSTHALF, TWENTYSECOND, ZERO,
            DAY_2_START_SCENE, GIFT_GO_TO_FARM, GIFT_FARM_VN_SCENE, GIFT_CLICK_VUVAD, GIFT_VUVAD_FEEDBACK, GIFT_NARRATE_FEEDBACK,
            GIFT_HIGHLIGHT_ROZY, GIFT_SELECT_GIFT_BUTTON, GIFT_SELECT_MILK_GIFT, GIFT_RECIEVE_GIFT_VN_SCENE, ZERO], pupil.Seen);
        Assert.Equal([TWELFTH], withoutCounters);
    }

    /// <summary>What is lit can be clicked, and what is said never lies on it, in narrow windows and wide ones.</summary>
    void SeeThatItCanBeFollowed(TUTORIAL_PHASES phase)
    {
        // Phases without a light, or without words on the screen, have nothing that could overlap.
        if (CircleMaskHandler.Instance is not { Mask: true } || TownController.Instance?.townSayDialogue is not { Object.ActiveSelf: true, storyTextPanel: { } words }) return;
        var usual = run.Loop.Renderer.Surface;
        foreach (var size in new Vector2[] { new(1280, 720), new(1024, 768), new(960, 1080), new(720, 1280), new(1920, 1080), new(2560, 1080) })
        {
            run.Loop.Renderer.Surface = size;
            // A few frames let the layout follow the new size before anything is measured.
            run.Host.Frames(3);
            var light = run.Find("Spotlight/Hole");
            Assert.True(run.Host.Reachable().Contains(light), $"{phase} at {size}: it cannot be clicked");
            var (box, hole) = (Corners(words), Corners(light));
            // Two boxes are apart if they are separated along one axis. Words that end at height
            // 200 clear a light that begins at 210; at exactly 200 they would count as touching
            // and fail.
            Assert.True(box.High.Y < hole.Low.Y || box.Low.Y > hole.High.Y || box.High.X < hole.Low.X || box.Low.X > hole.High.X, $"{phase} at {size}: the words lie on it");
        }
        // The lesson goes on after this check, so it gets its former window back.
        run.Loop.Renderer.Surface = usual;
        run.Host.Frames(3);

        static (Vector2 Low, Vector2 High) Corners(SceneObject at) => (at.ToWorld(at.Rect!.Min), at.ToWorld(at.Rect.Max));
    }

    [Theory]
    [InlineData("Town/pie", SpecificLocations.TAVERN, new[] { SKIP_OUT_OF_TAVERN, SKIP_SHOW_SKIP_DIALOG, SKIP_SKIP_TIME, SKIP_BACK_TO_TAVERN, SKIP_TAVERN_SCENE, ZERO })]
    [InlineData("Town/are_you_awake", SpecificLocations.FARM_HOUSE_ROOM, new[] { TWENTYTHIRD, TWENTYFORTH, TWENTYSIXTH, TWENTYSEVENTH, TWENTYEIGHT, ZERO })]
    [InlineData("Prologue11/supper", SpecificLocations.FARM_HOUSE_LIVINGROOM, new[] { SEVENTH, EIGHTH, NINTH, TENTH, ELEVENTH, TWELFTH })]
    public void A_story_begins_a_lesson(string story, SpecificLocations place, TUTORIAL_PHASES[] lesson)
    {
        Begin(ZERO, place, 2, 11);
        pupil.TakesLastAnswer = true;
        pupil.OnPhase = SeeThatItCanBeFollowed;
        string[] path = story.Split('/');
        VNDataManager.Instance!.LoadVNScene(path[0], path[1], loadScene: true);
        run.Play(1);
        // Two of the rows end with ZERO, which is also the phase they start from. Without the
        // count the wait would be over before the story had begun.
        pupil.FollowUntil(() => pupil.Seen.LastOrDefault() == lesson[^1] && pupil.Seen.Count > 1);
        Assert.Equal([ZERO, .. lesson], pupil.Seen);
    }

    /// <summary>Whoever stops on his way to read something reads all of it, and then hears again where to go.</summary>
    [Fact]
    public void A_lesson_waits_while_he_reads_the_board()
    {
        Begin(EIGHTEENTH, SpecificLocations.TAVERN, 0, 20);
        run.Host.Click("Life/Board");
        run.Play(1);
        Assert.NotNull(FocusObjectCanvasScript.Instance);
        pupil.FollowUntil(() => Game.currentTutorialPhase == NINTEENTH);
    }

    [Fact]
    public void Who_reads_on_by_keys_gets_the_whole_line_before_he_goes()
    {
        Begin(FIFTH, SpecificLocations.FARM_HOUSE_LIVINGROOM, 0, 19);
        // The light is already there while the line is still being typed, which is the moment this
        // test needs.
        run.Host.Until(() => CircleMaskHandler.Instance!.Mask);
        var line = TownController.Instance!.townSayDialogue!.GetWriter();
        Assert.True(line.IsTyping);
        run.Host.Press(Key.Enter);
        run.Host.Frames(3);
        // The first press completes the line and leaves phase and light alone; the second one
        // moves the lesson on.
        Assert.Equal((FIFTH, false, true), (Game.currentTutorialPhase, line.IsTyping, CircleMaskHandler.Instance!.Mask));
        run.Host.Press(Key.Enter);
        run.Host.Frames(3);
        Assert.Equal(SIXTH, Game.currentTutorialPhase);
    }

    [Fact]
    public void A_later_play_through_tells_what_is_new_and_then_asks_first()
    {
        ((GamePlayer)GameUtility.GetGamePlayer()).NewGamePlusCount = 1;
        Begin(ZERO, SpecificLocations.FARM_HOUSE_ROOM, 4, 6);
        Assert.Equal(ZERO, Game.currentTutorialPhase);   // the story of that morning comes first
        // Marks that morning's story as told, in the variables and in the calendar, so that the
        // next start reaches the lesson.
        VNDataManager.Instance!.SetData("told_again", true);
        CalendarDataContainer.Needed.UnlockCalendarDesc("told_again");
        Begin(ZERO, SpecificLocations.FARM_HOUSE_ROOM, 4, 6);
        // This phase runs although IsTutorial is false, so code that asks IsTutorial does not
        // treat it as one of the first lessons.
        Assert.Equal((NG_PLUS_TUTORIAL, false), (Game.currentTutorialPhase, TutorialManager.IsTutorial));
        pupil.FollowUntil(() => Game.currentTutorialPhase == ZERO);
        // With the flag cleared, the two starts below differ just in their phase: resumed in the
        // lesson he is not asked, from ZERO he is, and No ends it for good by setting the flag.
        VNDataManager.Instance.SetData("hasPlayedNGTut", false);   // the next one has begun
        Begin(NG_PLUS_TUTORIAL, SpecificLocations.FARM_HOUSE_ROOM, 4, 6);
        Assert.False(PopupService.Instance!.CheckIfHasPopup());   // he has said yes, and closed the window
        Begin(ZERO, SpecificLocations.FARM_HOUSE_ROOM, 4, 6);
        run.Host.Click("Buttons/No");
        run.Play(.5);
        Assert.Equal((ZERO, true), (Game.currentTutorialPhase, VNDataManager.Instance.GetBool("hasPlayedNGTut")));
    }

    [Fact]
    public void The_squire_is_seen_at_his_first_training()
    {
        Begin(TWELFTH, SpecificLocations.TAVERN, 0, 19);
        pupil.FollowUntil(() => run.Loop.Scenes.FindShown("TrainingCanvas/Hurry") is not null);
        run.Play(1);
        // A mask would cover the training, so it must be off one second after the canvas has
        // appeared.
        Assert.False(CircleMaskHandler.Instance!.Mask);
        pupil.FollowUntil(() => pupil.Seen.Contains(FIFTEENTH));
    }

    [Fact]
    public void The_pointer_of_a_gamepad_is_taught_step_by_step()
    {
        Preferences.Current.SetInt("v11" + GameConstants.HINT_ASSET_TYPE, 3);
        run.Host.Press(PadButton.Up);
        Begin(GIFT_CLICK_VUVAD, SpecificLocations.FARM_HOUSE_EXTERIOR, 1, 7);
        run.Host.Until(() => run.Loop.Scenes.Find<SwitchVuvadTutorial>() is not null, 3);
        run.Play(1);
        var help = run.Loop.Scenes.Find<SwitchVuvadTutorial>()!;
        // Reads the label again at each call, because the step changes while the inputs do.
        string Step() => help.stepNoText!.Text;
        Assert.Equal("Step 1", Step());
        var shaken = new ShakenPad();
        run.Loop.Input.Attach(shaken);
        // The inputs are held, not tapped: the trigger leads to step 2 with a single shake, the
        // stick to step 3, and letting go of the trigger leads back to step 1.
        run.Host.Pad[PadAxis.RightTrigger] = 1;
        run.Host.Frames(3);
        Assert.Equal("Step 2", Step());
        Assert.Equal(1, shaken.Times);
        run.Host.Pad[PadAxis.LeftX] = 1;
        run.Host.Until(() => Step() == "Step 3", 1);   // over the cow
        run.Host.Pad[PadAxis.RightTrigger] = 0;
        run.Host.Frames(3);
        Assert.Equal("Step 1", Step());
        Assert.False(CircleMaskHandler.Instance!.Mask);
        // Closes the help, and only then does the light for the cow come on.
        run.Host.Press(PadButton.B);
        run.Host.Until(() => CircleMaskHandler.Instance.Mask, 2);   // now the cow itself
    }

    /// <summary>
    /// Stands in for a real pad and counts the calls to Vibrate.
    /// </summary>
    sealed class ShakenPad() : Gamepad("Shaken")
    {
        public int Times { get; private set; }

        public override void Vibrate(float low, float high, float seconds) => Times++;
    }

    /// <summary>
    /// Taken from the enum, so a phase added there is tested without a change here.
    /// </summary>
    public static TheoryData<TUTORIAL_PHASES> All => [.. Enum.GetValues<TUTORIAL_PHASES>().Where(phase => phase != ZERO)];

    /// <summary>He has left the game in the middle of it, late in the evening, and goes on to its end from wherever the save has put him. Rozera has had a present today.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void A_lesson_goes_on_after_a_start(TUTORIAL_PHASES phase)
    {
        Begin(phase, SpecificLocations.TAVERN, 1, 23);
        GirlsDataContainer.Needed.GetGirl(Girls.FARMER)!.alreadyGiftedToday = true;
        VNDataManager.Needed.SetData("second_morning", true);   // or that story would lead him away
        InventoryDataContainer.Needed.AddItem(92, 1);   // the milk
        // Set once more, because the second played in Begin may have moved the lesson on, and the
        // save has to hold exactly this phase.
        Game.currentTutorialPhase = phase;
        SaveGame.Instance!.SaveGameOnMove();
        run.Play(.2);
        // Cleared in memory after saving, so that the phase found below can only have come from
        // the save.
        Game.currentTutorialPhase = ZERO;
        Game.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, () => Game.SetUpGame());
        Assert.Equal(phase, Game.currentTutorialPhase);
        run.Play(1);
        pupil.FollowUntil(() => Game.currentTutorialPhase == ZERO);
    }

    [Fact]
    public void A_lesson_that_is_over_does_not_come_again()
    {
        Begin(TUTORIAL_PHASES.TWENTYEIGHT, SpecificLocations.FARM_HOUSE_ROOM, 5, 10);
        SaveGame.Instance!.SaveGameOnMove();
        // The save made just before still holds the old phase. The test saves no more itself, so
        // ending the lesson must bring ZERO into the slot.
        TutorialManager.Instance!.RunTutorialPhase(ZERO);
        run.Play(.2);
        Assert.Equal((int)ZERO, GamePlayerHandler.GetPlayer(GameConstants.GAME_AUTOSAVE_SAVE_SLOT).TutorialPhase);
    }

    /// <summary>What a lesson has taken over does its own work again.</summary>
    [Fact]
    public void Every_control_works_when_the_lessons_are_over()
    {
        Begin(ZERO, SpecificLocations.FARM_HOUSE_ROOM, 5, 10);
        // Copied into a list first, because Begin loads the town again inside the loop while these
        // are being walked through.
        foreach (var lesson in TutorialManager.Instance!.phases.OfType<HelperPhase>().Where(lesson => lesson.mainTarget.StartsWith("Places/")).ToList())
        {
            if (run.Loop.Scenes.Find(lesson.mainTarget) is not { } control) continue;   // somebody who is elsewhere
            // The lesson has to begin at the place that holds its control, or the control would
            // not be on the screen.
            var place = control.GetInParents<NewTownPlaceController>()!.SpecificLocation;
            Begin(lesson.phase, place, 5, 10);
            if (run.Loop.Scenes.FindShown(lesson.mainTarget) is null) continue;   // its screen is still to come
            Assert.True(CircleMaskHandler.Instance!.Mask, $"{lesson.phase} is dark");
            TutorialManager.Instance.RunTutorialPhase(ZERO);
            run.Play(.5);
            run.Host.Click(lesson.mainTarget);
            run.Play(3);   // milking takes its time
            // Any one of three effects will do: a window opens, somebody speaks, or he has gone to
            // another place.
            Assert.True(PopupService.Instance!.CheckIfHasPopup() || TownController.Instance?.townSayDialogue is { Object.ActiveSelf: true } || NewTownPlacesController.Instance?.CurrentSpecificLocation != place,
                $"{lesson.mainTarget} does nothing");
            // Starts the town afresh without a lesson, so that the next control is not looked for
            // in what this click has opened.
            Begin(ZERO, place, 5, 10);
        }
    }
}
