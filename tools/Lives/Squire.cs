using Fallowmere.Battles;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Game.Tests;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Lives;

/// <summary>
/// Plays the real game without a screen: goes about the town, reads each story to its end and answers what he is asked. What comes of a
/// thing that he does is waited for, so afterwards he is free again; what he meets goes into his <see cref="Diary"/>.
/// </summary>
public sealed class Squire : IDisposable
{
    const string Town = "gameSceneV2";
    const double LongestWait = 40;   // of play, for whatever may pass between two things that he does

    readonly GameRun run;
    readonly Random chance;
    readonly HashSet<string> read = [];
    BacklogManager? backlog;
    MedivalDateTime begun = new(0, 0, 0, 0);
    int heard;
    string story = "", doing = "";

    public Squire(GameRun run, int seed = 1)
    {
        this.run = run;
        chance = new(seed);
        RuntimeConsole.MessagePrinted += Listen;
    }

    public void Dispose() => RuntimeConsole.MessagePrinted -= Listen;

    /// <summary>What went wrong on the way, with day and hour.</summary>
    public List<string> Errors { get; } = [];
    public HashSet<string> Told { get; } = [];
    public Diary Diary { get; } = new();

    /// <summary>Says yes where a story leads to its end, and otherwise not yet.</summary>
    public bool WantsToStay { get; set; }

    public static MedivalDateTime Now => TimeDataContainer.Instance?.CurrentDateTime ?? new(0, 0, 0, 0);
    public static SpecificLocations Place => NewTownPlacesController.Instance?.CurrentSpecificLocation ?? SpecificLocations.NONE;

    void Listen(MessageKind kind, string text, string stack)
    {
        if (kind is MessageKind.Error or MessageKind.Exception) Errors.Add($"{Now.GetAnalyticsDateTime()}, {doing}: {text}");
    }

    // ---- What he can do ----

    public void BeginGame()
    {
        run.OpenTitle();
        Do("begin", () => QLDataContainerManager.Needed.StartNewGame());
    }

    public void Enter(SpecificLocations place) => Do($"enter {place}", () => NewTownPlacesController.Needed.TransitionsToSpecificPlace(place));

    public void Sleep(bool keepsDay = true) => Do("sleep", () => TownController.Needed.ProcessEndDay(keepsDay));

    /// <summary>Those who are where he is.</summary>
    public static List<GirlController> People => GirlsDataContainer.Needed.GetGirlsInArea(Place).FindAll(girl => girl.WillShow);

    /// <summary>A story, or else small talk or a present: by turns, as by turns he points at her or finds her with the keys.</summary>
    public void Meet(GirlController girl)
    {
        string name = girl.girlData.CharacterName;
        Do($"talk to {name}", () =>
        {
            if (Now.Day % 2 == 0) run.Host.Click($"Heroines/{name}");
            else ChooseByKeys(name);
        });
        if (TopicsController.Instance is null) return;
        if (Now.Day % 3 == 0 && !girl.alreadyGiftedToday && InventoryDataContainer.Needed.m_Items.Count > 0)
        {
            Do("open the satchel", () => run.Host.Press(Key.Backspace));
            Do("give something", () => run.Host.Click(run.Host.Reachable().First(control => control.Name == "Gift")));
        }
        else if (run.Host.Reachable().Where(control => control.Name == "Topic").ToList() is { Count: > 0 } topics)
            Do("ask something", () => run.Host.Click(topics.Find(topic => topic.Get<TopicButton>() is { askedSign.ActiveSelf: false }) ?? topics[Now.Day % topics.Count]));
        else Do("say goodbye", () => run.Host.Press(Key.Escape));
    }

    /// <summary>Here and there, until she is chosen.</summary>
    void ChooseByKeys(string name)
    {
        Key[] ways = [Key.Up, Key.Right, Key.Down, Key.Left];
        for (int step = 0; EventSystem.Current.Selected?.Name != name; step++)
        {
            if (step == 3000) throw new InvalidOperationException($"{Now.GetAnalyticsDateTime()}: no key leads to {name} in {Place}, but to {string.Join(", ", run.Host.Reachable().Select(control => control.Name))}");
            run.Host.Press(chance.GetItems(ways, 1)[0]);
        }
        run.Host.Press(Key.Enter);
    }

    /// <summary>Whatever lies about where he is.</summary>
    public void PickUp()
    {
        foreach (var thing in run.Loop.Scenes.FindAll<FarmableItemsHandler>().Where(thing => thing.picture is { IsActive: true }).ToList())
            Do("pick up " + thing.clickItemID, thing.OnClickItem);
    }

    /// <summary>Marches with the knight, and comes home however it ends.</summary>
    public void Fight(int stage) => Do($"fight in stage {stage}", () => CampaignMap.Begin(stage));

    // ---- Playing on until he can do something again ----

    public void Do(string what, Action action)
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
            if (left < 0) throw new InvalidOperationException($"Nothing goes on after: {Now.GetAnalyticsDateTime()}, {doing}, in {SceneService.Instance?.CurrentScene}, story {VNDataManager.Instance?.SceneToLoad}, popup {PopupService.Instance?.PopupStack.FirstOrDefault()?.popup.Name}");
            if (ReadOn()) left = LongestWait;
            run.Host.Frames(1, 1 / 30f);
        }
        Hear();
    }

    static bool IsFree => (SceneService.Instance?.CurrentScene == Town || SceneService.Instance?.CurrentScene == GameConstants.SCENE_MAIN_MENU)
        && TransitionHandler.Instance is { Transitioning: false } transition && !transition.HasInputBlock() && !transition.IsScreenBlack() && !EventSystem.Current.HoldsClicks
        && (TopicsController.Instance is not null || PopupService.Instance?.CheckIfHasPopup() == false && TownController.Instance?.townSayDialogue is not { IsActive: true });

    /// <returns>Whether something new was to be read.</returns>
    bool ReadOn()
    {
        if (TutorialManager.IsTutorial && TutorialManager.Instance is { } lessons) lessons.RunTutorialPhase(TUTORIAL_PHASES.ZERO);   // he has no time for that
        else if (TrainingWindow2Handler.Instance is { } training) training.CloseTraining();
        else if (CampaignController.Instance is { } battle)
        {
            if (battle.sayDialogue is { IsPlaying: true }) run.Host.Press(Key.Space);
            if (battle.CampaignState != CampaignStates.SELECTING_ACTION) return false;
            battle.SelectAction(Players.Sensible(battle));
            return true;
        }
        else if (Popup.Find<CreditsPoolData>() is not null || Popup.Find<NewsPage>() is not null || SceneService.Instance?.CurrentScene == ToTitleCommand.Letter) run.Host.Press(Key.Escape);
        else if (run.Host.Reachable().FindLast(control => control.Path.StartsWith("ConfirmationCanvas/Panel", StringComparison.Ordinal)) is { } answer) run.Host.Click(answer);
        else if (VNManager.Instance is { } story)
        {
            if (story.VN_Status != VN_STATUSES.ENDIING) Told.Add(VNDataManager.Needed.SceneToLoad);
            bool isNew = Hear();
            if (MenuDialog.GetMenuDialog() is { IsAsking: true }) Answer(story);
            else if (story is { IsNormalMode: true, VN_Status: VN_STATUSES.RUNNING }) story.ToggleInstaSkip();
            else run.Host.Press(Key.Space);
            return isNew;
        }
        else if (TownController.Instance?.townSayDialogue is { IsActive: true } && TopicsController.Instance is null) run.Host.Press(Key.Space);
        return false;
    }

    /// <summary>Writes down the lines that he has never read before, also those of a story that is over by now.</summary>
    bool Hear()
    {
        bool isNew = HearOut();
        if (BacklogManager.Instance is not { } said || said == backlog) return isNew;
        (backlog, heard, story, begun) = (said, 0, VNDataManager.Needed.SceneToLoad, Now);
        return HearOut() || isNew;
    }

    bool HearOut()
    {
        if (backlog is null) return false;
        int lines = backlog.backlogData.Skip(heard).Count(line => line.StoryAudio != "" && read.Add(line.StoryAudio));
        heard = backlog.backlogData.Count;
        if (lines > 0) Diary.Write(begun, story, lines);
        return lines > 0;
    }

    void Answer(VNManager story)
    {
        var options = run.Host.Reachable().FindAll(control => control.Get<MenuDialogChoice>() is not null);
        var menus = story.CurrentVNScene?.Blocks.SelectMany(block => block.CommandList).OfType<Menu>().ToList() ?? [];
        var wanted = options.FindAll(option => menus.Find(menu => menu.Text == option.Get<MenuDialogChoice>()!.choiceText?.Text) is { } menu && LeadsToEpilogue(menu.TargetBlock) == WantsToStay);
        if (options.Count > 0) run.Host.Click(chance.GetItems((wanted.Count > 0 ? wanted : options).ToArray(), 1)[0]);
    }

    static bool LeadsToEpilogue(Block block, int most = 20) => block.CommandList.Any(command => command is PlayEpilogueScene)
        || most > 0 && block.CommandList.OfType<Call>().Any(call => LeadsToEpilogue(call.TargetBlock, most - 1));
}
