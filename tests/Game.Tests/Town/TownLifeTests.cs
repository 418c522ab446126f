using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Town;

/// <summary>A squire who looks everywhere, talks to everybody and goes to bed at night.</summary>
public sealed class TownLifeTests : IDisposable
{
    const string Town = "gameSceneV2";
    const double LongestWait = 40;   // of play, for whatever may pass between two things that he does

    static readonly int[] Hours = [7, 10, 14, 18, 21];

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    readonly List<string> errors = [];
    readonly HashSet<SpecificLocations> entered = [];
    readonly HashSet<string> told = [];
    readonly GameRun run;
    string doing = "";

    public TownLifeTests()
    {
        RuntimeConsole.MessagePrinted += Listen;
        run = new(home);
    }

    public void Dispose()
    {
        RuntimeConsole.MessagePrinted -= Listen;
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    void Listen(MessageKind kind, string text, string stack)
    {
        if (kind is MessageKind.Error or MessageKind.Exception) errors.Add($"{Now.GetAnalyticsDateTime()}, {doing}: {text}");
    }

    static MedivalDateTime Now => TimeDataContainer.Instance?.CurrentDateTime ?? new(0, 0, 0, 0);
    static EventScenesManager Stories => EventScenesManager.Instance!;   // lives as long as the game

    [Fact]
    public void Sixty_days_bring_everybody_and_every_story()
    {
        run.OpenTitle();
        QLDataContainerManager.Instance!.StartNewGame();
        Settle();
        for (int day = 1; day < 60; day++)
        {
            foreach (int hour in Hours) SpendHour(hour, day);
            Sleep();
        }

        Assert.Empty(errors);
        Assert.All(GirlsDataContainer.Instance!.GirlsList, girl => Assert.True(girl.WillShow, $"{girl.GirlID} was never met"));
        Assert.Empty(Enum.GetValues<SpecificLocations>().Where(place => place != SpecificLocations.NONE).Except(entered));
        if (told.Contains("Town/five_sentences")) told.Add("Town/soup");   // tells the same to whoever has not found it out
        Assert.Empty(Stories.EventScenes.Where(IsDueInTwoMonths).Select(scene => scene.Path).Except(told).Distinct());
    }

    /// <summary>Battles and training have their own stories.</summary>
    static bool IsDueInTwoMonths(EventScene scene) => scene.EventTiming is EventTimings.START_DAY or EventTimings.TALK_GIRL or EventTimings.ENTER_PLACE
        && scene.eventDayCondition.TargetMonth < 2;

    // ---- His day ----

    void SpendHour(int hour, int day)
    {
        if (Now.Hour < hour) TimeDataContainer.Instance!.SetDateTime(hour, 0);
        var place = PlaceWithStory() ?? (SpecificLocations)(1 + (day * Hours.Length + hour) % 13);
        Do($"enter {place}", () => NewTownPlacesController.Instance!.TransitionsToSpecificPlace(place));
        entered.Add(place);
        bool hasTalked = false;
        foreach (var girl in GirlsDataContainer.Instance!.GetGirlsInArea(place).Where(girl => girl.WillShow).ToList())
        {
            if (hasTalked && Stories.GetNearestSceneForGirl(girl.GirlID) is not { EventTiming: EventTimings.TALK_GIRL }) continue;
            Meet(girl, day);
            hasTalked = true;
        }
    }

    static SpecificLocations? PlaceWithStory()
    {
        foreach (var scene in Stories.DailyScenePool)
            if (scene.EventTiming is EventTimings.ENTER_PLACE or EventTimings.TALK_GIRL && scene.eventDayCondition.Pass && scene.hasAlreadyPlayedCondition.Pass
                && scene.eventVariablesCondition.Pass && scene.locationCondition.IsConditionActive) return scene.locationCondition.TargetLocation;
        return null;
    }

    /// <summary>A story, or small talk, or a present.</summary>
    void Meet(GirlController girl, int day)
    {
        string name = girl.girlData.CharacterName;
        Do($"talk to {name}", () =>
        {
            if (day % 2 == 0) run.Host.Click($"Heroines/{name}");
            else ChooseByKeys(name);
        });
        if (TopicsController.Instance is null) return;
        if (day % 3 == 0 && !girl.alreadyGiftedToday && InventoryDataContainer.Instance!.m_Items.Count > 0)
        {
            Do("open the satchel", () => run.Host.Press(Key.Backspace));
            Do("give something", () => run.Host.Click(run.Host.Reachable().First(control => control.Name == "Gift")));
        }
        else if (run.Host.Reachable().Where(control => control.Name == "Topic").ToList() is { Count: > 0 } topics)
            Do("ask something", () => run.Host.Click(topics[day % topics.Count]));
        else Do("say goodbye", () => run.Host.Press(Key.Escape));
    }

    /// <summary>Here and there, until she is chosen.</summary>
    void ChooseByKeys(string name)
    {
        Key[] ways = [Key.Up, Key.Right, Key.Down, Key.Left];
        var random = new Random(1);
        for (int step = 0; step < 300 && EventSystem.Current.Selected?.Name != name; step++) run.Host.Press(random.GetItems(ways, 1)[0]);
        Assert.Equal(name, EventSystem.Current.Selected?.Name);
        run.Host.Press(Key.Enter);
    }

    void Sleep() => Do("sleep", () => TownController.Instance!.ProcessEndDay(saveGame: true));

    // ---- Playing on until he can do something again ----

    void Do(string what, Action action)
    {
        doing = what;
        action();
        Settle();
    }

    void Settle()
    {
        run.Host.Frames(2);
        for (double left = LongestWait; !IsFree; left -= 1 / 30.0)
        {
            Assert.True(left > 0, $"Nothing goes on after: {Now.GetAnalyticsDateTime()}, {doing}, in {SceneService.Instance?.CurrentScene}, story {VNDataManager.Instance?.SceneToLoad}, popup {PopupService.Instance?.PopupStack.FirstOrDefault()?.popup.Name}");
            ReadOn();
            run.Host.Frames(1, 1 / 30f);
        }
    }

    static bool IsFree => SceneService.Instance?.CurrentScene == Town
        && TransitionHandler.Instance is { Transitioning: false } transition && !transition.HasInputBlock() && !transition.IsScreenBlack()
        && (TopicsController.Instance is not null || PopupService.Instance?.CheckIfHasPopup() == false && TownController.Instance?.townSayDialogue is not { IsActive: true });

    void ReadOn()
    {
        if (TutorialManager.IsTutorial && TutorialManager.Instance is { } lessons) lessons.RunTutorialPhase(TUTORIAL_PHASES.ZERO);   // he has no time for that
        else if (run.Host.Reachable().FindLast(control => control.Path.StartsWith("ConfirmationCanvas/Panel", StringComparison.Ordinal)) is { } answer) run.Host.Click(answer);
        else if (VNManager.Instance is { } story)
        {
            if (story.VN_Status != VN_STATUSES.ENDIING) told.Add(VNDataManager.Instance!.SceneToLoad);
            if (MenuDialog.GetMenuDialog() is { IsAsking: true })
            {
                if (run.Host.Reachable().FindLast(control => control.Get<MenuDialogChoice>() is not null) is { } choice) run.Host.Click(choice);
            }
            else if (story is { IsNormalMode: true, VN_Status: VN_STATUSES.RUNNING }) story.ToggleInstaSkip();
            else run.Host.Press(Key.Space);
        }
        else if (TownController.Instance?.townSayDialogue is { IsActive: true } && TopicsController.Instance is null) run.Host.Press(Key.Space);
    }
}
