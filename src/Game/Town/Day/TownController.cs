using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>
/// The day of the town: who may go to bed, what happens in the night, and how the next morning begins. <see cref="EndDay"/> asks,
/// <see cref="ProcessEndDay"/> puts out the light, <see cref="ProcessNewDay"/> moves the clock behind the card on which the night passes.
/// </summary>
public sealed class TownController : LastEnabled<TownController>
{
    /// <summary>Set once the story has led here.</summary>
    public const string ReachedTown = "town_reached";

    /// <summary>On which a later play-through begins.</summary>
    const int FirstDayAgain = 4;

    public const int WakeUpHour = 6;
    const int LateWakeUpHour = 12;

    /// <summary>The first hour at which the squire is tired.</summary>
    public int sleepHourLock = 14;
    public TownSayDialogue? townSayDialogue;

    List<MapNodeController>? nodes;
    MapPathsHandler? paths;
    bool saveOnRest, isFallingAsleep;

    /// <summary>The night begins.</summary>
    public readonly GameEvent OnProcessEndDay = new();

    /// <summary>The clock shows the new day. Told whether the squire has saved before he slept.</summary>
    public readonly GameEvent<bool> OnProcessNewDay = new();

    /// <summary>The next day begins with a loaded game: its clock stays.</summary>
    public bool fromLoad { get; set; }

    /// <summary>This day has begun so.</summary>
    public bool FromNewLoadgame { get; private set; }

    public MedivalDateTime CurrentDateTime => Clock?.CurrentDateTime ?? new(0, 0, WakeUpHour, 0);
    public MapPathsHandler? mapPathsHandler => paths ??= GameLoop.Current.Scenes.Find<MapPathsHandler>();

    /// <summary>In the order of their locations.</summary>
    public IReadOnlyList<MapNodeController> MapLocations =>
        nodes ??= [.. GameLoop.Current.Scenes.FindAll<MapNodeController>(includeInactive: true).OrderBy(node => node.location)];

    static TimeDataContainer? Clock => TimeDataContainer.Instance;
    static PlayerDataContainer? Player => PlayerDataContainer.Instance;
    static VNDataManager? Story => VNDataManager.Instance;

    public MapNodeController? FindNode(TownLocations location) => MapLocations.ElementAtOrDefault((int)location);

    protected override void OnStarted()
    {
        Story?.SetData(ReachedTown, true);
        SaveGame.Instance?.SaveGameOnMove();   // or who leaves now would find the story from its beginning
        GemTransationService.Instance?.ValidateTransations();
        TransitionHandler.Instance?.OnceClear(TellWhatIsNew);
    }

    /// <summary>Who has paid for his night and closes the window while the light goes out has slept.</summary>
    protected override void OnQuit()
    {
        if (isFallingAsleep) ProcessNewDay();
        SaveGame.SaveTown();
    }

    /// <summary>The first morning of a later play-through: what is different from now on. Who has heard it in an earlier one is asked.</summary>
    void TellWhatIsNew()
    {
        if (CurrentDateTime is not { Month: 0, Day: FirstDayAgain, Hour: WakeUpHour } || Story is not { } story || story.GetBool("hasPlayedNGTut")) return;
        if (GameUtility.GetGameStateManager()?.GamePlayer is not GamePlayer { NewGamePlusCount: > 0 } || TutorialManager.Instance is not { ActivePhase: null } tutorial) return;   // it may be told already, after a start
        if (EventScenesManager.Instance is { AwaitsMorning: true }) return;   // that story comes first, and may ask for its voices before
        if (!story.GetBool("ngPlusTut")) tutorial.RunTutorialPhase(TUTORIAL_PHASES.NG_PLUS_TUTORIAL);
        else PopupService.Needed.ShowConfirmationPopup(() => tutorial.RunTutorialPhase(TUTORIAL_PHASES.NG_PLUS_TUTORIAL), () => story.SetData("hasPlayedNGTut", true),
            LocalizationService.GetLocalizedText("ngPlusTutConf"), "", LocalizationService.GetLocalizedText("yesText"), LocalizationService.GetLocalizedText("nahTxt"), closeOnBGTap: false);
    }

    // ---- Going to bed ----

    /// <summary>The hours in which the squire is ready for bed.</summary>
    public static bool IsTired(int hour, int from, bool isDayEnded) => isDayEnded || hour >= from || hour < WakeUpHour;

    /// <param name="closeCallback">When the player has decided, or has been told that it is too early.</param>
    public void EndDay(Action? closeCallback)
    {
        bool isFree = GameData.isBuildType(BUILD_TYPE_ENUM.DEBUG) || GameUtility.GetGameStateManager()?.GamePlayer is GamePlayer { NewGamePlusCount: > 0 };
        if (isFree || IsTired(CurrentDateTime.Hour, sleepHourLock, Clock is { IsDayEnded: true }))
            PopupService.Needed.ShowRestSelectionPopup(true, true, true, closeCallback, closeCallback, closeCallback);
        else Narrate("tooEarlySleepText", closeCallback);
    }

    public void ProcessEndDay(bool saveGame)
    {
        if (Player is { } player) AnalyticsService.Instance?.TrackEndDay(player.StrValue, player.IntValue, player.ChaValue, player.Gold, saveGame);
        SoundService.Instance?.StopBGM(true);
        PassOn("campcooldown", "campOpen");
        PassOn("campafter", "campcooldown");
        SoundService.Instance?.PlaySFX("VA_Squire_SnoreNormalFast");
        OnProcessEndDay.Invoke();
        saveOnRest = saveGame;
        isFallingAsleep = true;
        Player?.animPrefsList.Clear();
        if (TransitionHandler.Instance is { } transition) transition.OnceDark(ProcessNewDay);
        else ProcessNewDay();
    }

    /// <summary>After a campaign the knight rests for a day.</summary>
    static void PassOn(string variable, string next)
    {
        if (Story?.GetBool(variable) == true) Story.SetData(next, true);
    }

    // ---- The night ----

    /// <summary>When somebody wakes who falls asleep now. After midnight the date has changed already.</summary>
    public static MedivalDateTime WakeUpTime(MedivalDateTime now, bool isOversleep) =>
        isOversleep ? new(now.Month, now.Day, LateWakeUpHour, 0)
        : new(now.Month, now.Hour < WakeUpHour ? now.Day : now.Day + 1, WakeUpHour, 0);

    public void ProcessNewDay()
    {
        isFallingAsleep = false;
        GirlsDataContainer.Needed.UpdateCurrentHighestArcEnum();
        FromNewLoadgame = fromLoad;
        fromLoad = false;
        if (FromNewLoadgame) PassNight(CurrentDateTime, 1, 1);
        else
        {
            PlayerTownController.Needed.ResetLocation();
            PassNight(WakeUpTime(CurrentDateTime, Player is { IsOversleep: true }), 4, 2.5f, isKept: saveOnRest);
            if (saveOnRest)
            {
                KeepDay();
                KRV_CloudSaveService.Instance?.StoreQuietly();
            }
            else SaveGame.Instance?.SaveGameOnMove();   // the night is slept, whoever leaves now
        }
        ReportStartDay();
        OnProcessNewDay.Invoke(saveOnRest);
    }

    static void KeepDay()
    {
        SaveGame.Saves.GiveSlot();
        QLDataContainerManager.Instance?.UpdateSaveDataOnNewDay();
    }

    /// <summary>To a day that was chosen in the calendar, and is kept. Nobody sleeps meanwhile, so what a night brings does not happen.</summary>
    public void ProcessSkipToDay(MedivalDateTime toDate)
    {
        FromNewLoadgame = false;
        SoundService.Instance?.StopBGM(true);
        PlayerTownController.Needed.ResetLocation();
        PassNight(toDate, 4, 2.5f, isKept: true);
        KeepDay();
        ReportStartDay();
        OnProcessNewDay.Invoke(saveOnRest);
    }

    /// <param name="isKept">The day that begins now, with what its morning tells.</param>
    void PassNight(MedivalDateTime target, float counting, float fadeIn, bool isKept = false)
    {
        var card = PopupService.Instance?.ShowTimeTransitionPopup(CurrentDateTime, target, counting, fadeIn, 1, playShimmer: !FromNewLoadgame);
        card?.OnTimeTweenEnd.Add(() => LoadEventsOnNewDay(isKept));
        if (Clock is not { } clock) return;
        clock.SetDateTime(target);
        clock.IsDayEnded = false;
        if (FromNewLoadgame) return;   // he has not slept
        if (Player is { } player) player.IsOversleep = false;
        FarmableItemDataContainer.Instance?.RefreshItemCheck(target.CurrentDayOfWeek);
        EventScenesManager.Instance?.GetPossibleEventScenes();   // before the day is kept
    }

    void ReportStartDay()
    {
        if (Player is { } player)
            AnalyticsService.Instance?.TrackStartDay(player.StrValue, player.IntValue, player.ChaValue, player.Gold, FromNewLoadgame);
    }

    // ---- The morning ----

    void LoadEventsOnNewDay(bool isDayKept)
    {
        if (EventScenesManager.Instance is { } stories)
        {
            if (!FromNewLoadgame || CurrentDateTime.Hour >= WakeUpHour && !stories.HadToday(EventTimings.START_DAY)) stories.GetEventStartOfDayScenes();
            if (stories.HasPossibleScenes)
            {
                if (isDayKept) SaveGame.Instance?.AwaitMorning();
                TransitionHandler.Instance?.SetSceneToBlack(false);
                stories.PlayTopMostEvent(didFade: true, willSlowFade: false);
                return;
            }
        }
        if (FromNewLoadgame && NewTownPlacesController.Instance?.TellStory() == true) return;
        if (TutorialManager.Instance is { HasEvent: true } tutorial)
        {
            tutorial.PlayEvent();
            return;
        }
        TransitionHandler.Instance?.SetSceneToBlack(false);
        TransitionHandler.Instance?.FadeInScene(false);
        if (!FromNewLoadgame) SoundService.Instance?.PlaySFX("VA_Squire_Yawn");
        NewTownPlacesController.Instance?.PlayMusic();
    }

    /// <summary>Without a speaker; "/" parts the lines of the text.</summary>
    public void Narrate(string key, Action? then = null) => townSayDialogue?.Narrate(LocalizationService.GetLocalizedText(key).Split('/'), then);
}
