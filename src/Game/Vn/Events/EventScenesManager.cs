using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Town;

namespace Fallowmere.Vn;

using Table = Dictionary<string, object?>;

/// <summary>
/// The stories that begin by themselves. Once a day it gathers those that can come today, and the save keeps them; the town, the battles,
/// the shops and the training then ask at their moments which of them may begin, and play the first.
/// <code>
/// stories.GetPossibleTalkScenes(Girls.NURSE);
/// if (stories.PlayTopMostEvent(didFade: false, willSlowFade: false)) return;
/// </code>
/// </summary>
public sealed class EventScenesManager : DataContainerBase<EventScenesManager>
{
    public const string Folder = "SceneConditions", Remark = "//";

    /// <summary>So many stories that wait in a place follow each other. Then he is free, and the next ones come when he comes in again.</summary>
    const int MostInARow = 2;

    /// <summary>The tables, in this order: of two stories that are in each other's way, the first one plays.</summary>
    public List<string> eventScenesConfigs = [];

    readonly List<EventScene> eventScenes = [], dailyScenePool = [], possibleEventScenes = [];

    /// <summary>Of those that wait in a place, since he came in. Whoever has closed the window on the way to another one still knows those of the former.</summary>
    readonly HashSet<EventScene> toldHere = [];

    /// <summary>The day of the pool.</summary>
    MedivalDateTime? pooledOn;

    public IReadOnlyList<EventScene> EventScenes => eventScenes;
    public IReadOnlyList<EventScene> DailyScenePool => dailyScenePool;
    public IReadOnlyList<EventScene> PossibleEventScenes => possibleEventScenes;

    /// <summary>Whom the player talks to.</summary>
    public Girls SelectedGirl { get; private set; } = Girls.NOTGIRL;

    public override void OverrideInstance() => Instance = this;

    public override void Init(IDataContainerManager manager)
    {
        base.Init(manager);
        ParseSceneConfigs();
    }

    // ---- The section "todayData" ----

    public override string? SaveSection => "todayData";

    /// <summary>A save that does not tell them gathers the stories of its day anew.</summary>
    public override void Load(Table? section)
    {
        dailyScenePool.Clear();
        possibleEventScenes.Clear();
        toldHere.Clear();
        pooledOn = null;
        if (section is not { Count: > 0 }) return;
        pooledOn = new((int)section["Month"]!, (int)section["Day"]!, 0, 0);
        dailyScenePool.AddRange(Named(section["Stories"]));
        toldHere.UnionWith(Named(section["ToldHere"]));
    }

    public override Table ToDict() => pooledOn is null ? [] : new()
    {
        ["Month"] = pooledOn.Month,
        ["Day"] = pooledOn.Day,
        ["Stories"] = Names(dailyScenePool),
        ["ToldHere"] = Names(toldHere),
    };

    /// <summary>With its label, as a story may have two rows.</summary>
    static string KeyOf(EventScene scene) => $"{scene.Path} {scene.sceneName}".Replace(",", "");   // which stands between them
    static string Names(IEnumerable<EventScene> scenes) => string.Join(',', scenes.Select(KeyOf));

    IEnumerable<EventScene> Named(object? names)
    {
        var known = ((string)names!).Split(',').ToHashSet();
        return eventScenes.Where(scene => known.Contains(KeyOf(scene)));
    }

    // ---- Tables ----

    public void ParseSceneConfigs()
    {
        ClearCurrentEventScenes();
        foreach (var (table, text) in Tables()) Read(table, text);
        if (ModService.Instance is { SceneConditions.Count: > 0 }) eventScenes.RemoveAll(IsWithoutStory);
    }

    /// <summary>Those of mods come first, unless they take the place of one of the game's.</summary>
    public IEnumerable<(string Name, string Text)> Tables()
    {
        var fromMods = ModService.Instance?.SceneConditions ?? new Dictionary<string, string>();
        foreach (string table in fromMods.Keys.Except(eventScenesConfigs, StringComparer.OrdinalIgnoreCase).Concat(eventScenesConfigs))
            if ((fromMods.GetValueOrDefault(table) ?? AssetService.Instance?.GetEncryptedFileData(Folder, table)) is { } text) yield return (table, text);
            else RuntimeConsole.Error("Event Text asset is null");
    }

    /// <summary>It would begin at every turn, as it never gets so far as to note that it was played.</summary>
    static bool IsWithoutStory(EventScene scene)
    {
        if (VNManager.HasStory(scene.Path)) return false;
        RuntimeConsole.Error($"{Folder}: '{scene.sceneName}' is left out, as there is no story '{scene.Path}'");
        return true;
    }

    public void Read(string table, string text) =>
        eventScenes.AddRange(Parse(text, (row, problem) => RuntimeConsole.Error($"{Folder}/{table}, row {row}: {problem}")).Select(found => found.Scene));

    /// <summary>Without the names of the columns and the remarks.</summary>
    public static IEnumerable<(int Row, string[] Cells)> Rows(string text, Action<int, string>? report = null) =>
        CsvReader.Read(text, report: report).Where(row => row.Line > 1 && row.Cells[0].Trim() != "" && !row.Cells[0].StartsWith(Remark));

    /// <summary>A row that is wrong is reported and left out.</summary>
    public static IEnumerable<(int Row, EventScene Scene)> Parse(string text, Action<int, string> report)
    {
        foreach (var (row, cells) in Rows(text, report))
        {
            EventScene scene;
            try
            {
                scene = new(cells);
            }
            catch (FormatException error)
            {
                report(row, error.Message);
                continue;
            }
            yield return (row, scene);
        }
    }

    public void ClearCurrentEventScenes()
    {
        eventScenes.Clear();
        Load(null);
    }

    public EventScene? GetEventSceneByPath(string path) => eventScenes.Find(scene => scene.Path == path);

    // ---- The day's stories ----

    public void GetPossibleEventScenes()
    {
        toldHere.Clear();
        dailyScenePool.Clear();
        dailyScenePool.AddRange(eventScenes.Where(scene => scene.EvaluateForNewDayPooling()));
        RemoveOverlappingEventsForGirls();
        pooledOn = TimeDataContainer.Instance?.CurrentDateTime;
        RuntimeConsole.Log($"Found {dailyScenePool.Count} event scenes can play today");
    }

    public void RemoveOverlappingEventsForGirls()
    {
        for (var girl = Girls.FARMER; girl < Girls.NOTGIRL; girl++) RemoveOverlappingEventsForGirl(girl);
    }

    /// <summary>A heroine has time for one story at a time: each keeps off the later ones whose hours touch its own.</summary>
    void RemoveOverlappingEventsForGirl(Girls girl)
    {
        for (int i = 0; i < dailyScenePool.Count; i++)
        {
            var first = dailyScenePool[i];
            if (!first.targetGirlCondition.IsAbout(girl)) continue;
            for (int j = dailyScenePool.Count - 1; j > i; j--)
                if (dailyScenePool[j] is var other && other.targetGirlCondition.IsAbout(girl) && first.eventDayCondition.Overlaps(other.eventDayCondition))
                    dailyScenePool.RemoveAt(j);
        }
    }

    /// <summary>Whoever looks first on a new day gathers its stories.</summary>
    List<EventScene> TodaysPool()
    {
        if (pooledOn is null || TimeDataContainer.Instance?.CurrentDateTime.IsSameDay(pooledOn) == false) GetPossibleEventScenes();
        return dailyScenePool;
    }

    // ---- Which may begin now ----

    public bool HasPossibleScenes => possibleEventScenes.Count > 0;

    public bool AllGenericCampaignScenes => possibleEventScenes.TrueForAll(scene =>
        scene.campaignSceneCondition.campaignID == CampaignSceneCondition.AnyCampaign && !scene.hasAlreadyPlayedCondition.IsConditionActive);

    public void GetEventStartOfDayScenes() => Choose(IsOfThisMorning);

    /// <summary>The pool has tested the rest. But who goes on with a game in the afternoon has had his morning.</summary>
    static bool IsOfThisMorning(EventScene scene) => scene.EventTiming == EventTimings.START_DAY && scene.eventDayCondition.Pass && scene.hasAlreadyPlayedCondition.Pass;

    /// <summary>This one still has its story.</summary>
    public bool AwaitsMorning => !HadToday(EventTimings.START_DAY) && TodaysPool().Exists(IsOfThisMorning);

    /// <summary>One story a morning: who leaves after it and comes back does not get the next one. And one a day after his trainings.</summary>
    public bool HadToday(EventTimings timing) => TimeDataContainer.Instance is { CurrentDateTime: var today } && eventScenes.Exists(scene =>
        scene.EventTiming == timing && CalendarDataContainer.Instance?.IsUnlocked(scene.hasAlreadyPlayedCondition.HasPlayerVariable, today) == true);

    public void GetPossibleTalkScenes(Girls girl)
    {
        SelectedGirl = girl;
        ChooseFor(EventTimings.TALK_GIRL);
    }

    /// <summary>He enters a place anew, and all that waits there may begin.</summary>
    public void ComeIn() => toldHere.Clear();

    /// <summary>But for what he has been told since he came in: a story that has not noted so would begin for ever.</summary>
    public void GetPossibleSpecificLocationScenes()
    {
        SelectedGirl = Girls.NOTGIRL;
        if (IsFertilityDay) possibleEventScenes.Clear();
        else ChooseFor(EventTimings.ENTER_PLACE, scene => !toldHere.Contains(scene) && !HasHadHers(scene)
            && (toldHere.Count(told => told.locationCondition.Pass) < MostInARow || scene.eventDayCondition.IsOneDay));   // tomorrow would be too late
    }

    /// <summary>One heroine surprises the squire once a day at most.</summary>
    static bool HasHadHers(EventScene scene) => scene is { EventTiming: EventTimings.ENTER_PLACE, targetGirlCondition: { IsConditionActive: true, TargetGirl: var girl } }
        && GirlsDataContainer.Instance?.GetGirl(girl) is { alreadyEnterPlaceToday: true };

    public void GetPossibleStartCampaignScenes(int campaign = CampaignSceneCondition.AnyCampaign) =>
        ChooseFor(EventTimings.CAMPAIGN_START, scene => scene.campaignSceneCondition.campaignID is var id && (id == campaign || id == CampaignSceneCondition.AnyCampaign));

    public void GetPossibleEndCampaignScenes() => ChooseFor(EventTimings.CAMPAIGN_END);
    public void GetPossibleShopScenes() => ChooseFor(EventTimings.SHOP_START);
    public void GetPossibleTrainginEndEventScenes() => ChooseFor(EventTimings.TRAINING_END, _ => !HadToday(EventTimings.TRAINING_END));

    void ChooseFor(EventTimings timing, Func<EventScene, bool>? test = null) =>
        Choose(scene => scene.EventTiming == timing && scene.Evaluate() && test?.Invoke(scene) != false);

    void Choose(Func<EventScene, bool> test)
    {
        possibleEventScenes.Clear();
        possibleEventScenes.AddRange(TodaysPool().Where(test));
    }

    // ---- Playing ----

    /// <param name="didFade">The screen is dark already.</param>
    /// <returns>False when there is none.</returns>
    public bool PlayTopMostEvent(bool didFade, bool willSlowFade)
    {
        if (!HasPossibleScenes) return false;
        Play(possibleEventScenes[0], !didFade, willSlowFade);
        return true;
    }

    /// <summary>Any of them.</summary>
    public void PlayRandomScenes(bool fade, bool willSlowFade)
    {
        if (HasPossibleScenes) Play(Chance.Rules.Pick(possibleEventScenes), fade, willSlowFade);
    }

    void Play(EventScene scene, bool fade, bool willSlowFade)
    {
        possibleEventScenes.Remove(scene);
        if (scene.EventTiming == EventTimings.CAMPAIGN_END && CampaignDataContainer.Instance is { campaignResult: { } battle }) battle.story = scene.Path;
        scene.PlayScene(fade, willSlowFade, begins: () =>
        {
            if (scene.EventTiming != EventTimings.ENTER_PLACE) return;
            toldHere.Add(scene);
            if (scene.targetGirlCondition is { IsConditionActive: true, TargetGirl: var girl }) GirlsDataContainer.Needed.SetEnterPlaceEventToday(girl, true);
        });
    }

    // ---- What the map and the timetables want to know beforehand ----

    static bool IsFertilityDay => VNDataManager.Instance?.GetBool("Is_FertilityDay") == true;

    /// <summary>Something will happen to whoever arrives at that time, whoever is there.</summary>
    public bool HasProjectedLocationEvent(SpecificLocations place, MedivalDateTime time) =>
        IsProjected(place, time, scene => scene.EventTiming == EventTimings.ENTER_PLACE && !scene.targetGirlCondition.IsConditionActive);

    public bool HasProjectedLocationEvent(SpecificLocations place, MedivalDateTime time, Girls girl) =>
        IsProjected(place, time, scene => scene.targetGirlCondition.IsAbout(girl)
            && (scene.EventTiming == EventTimings.ENTER_PLACE || scene.EventTiming == EventTimings.TALK_GIRL && scene.targetGirlCondition.overridePosition));

    /// <summary>The hour at which the next story of that day comes to the place, for whoever is too early; null when none will.</summary>
    public int? GetNextHour(SpecificLocations place, MedivalDateTime time) => Marked(place)
        .Where(scene => (scene.EventTiming == EventTimings.ENTER_PLACE || scene.EventTiming == EventTimings.TALK_GIRL && scene.targetGirlCondition.overridePosition)
            && scene.eventDayCondition.StartHour > time.Hour)
        .Min(scene => (int?)scene.eventDayCondition.StartHour);

    bool IsProjected(SpecificLocations place, MedivalDateTime time, Func<EventScene, bool> test) =>
        Marked(place).Any(scene => test(scene) && scene.eventDayCondition.EvaluateTime(time));

    /// <summary>What the day still has for that place, but for secrets.</summary>
    IEnumerable<EventScene> Marked(SpecificLocations place) => IsFertilityDay ? [] : TodaysPool().Where(scene => !scene.targetGirlCondition.isSecret
        && scene.locationCondition.EvaluateLocation(place) && scene.IsOpen && !HasHadHers(scene));

    public EventScene? GetNearestSceneForGirl(Girls girl) => Nearest(girl, scene => scene.eventDayCondition.Pass);
    public EventScene? GetNearestSceneForGirl(Girls girl, MedivalDateTime time) => Nearest(girl, scene => scene.eventDayCondition.EvaluateTime(time));

    EventScene? Nearest(Girls girl, Predicate<EventScene> isTime) =>
        TodaysPool().Find(scene => scene.targetGirlCondition.IsAbout(girl) && isTime(scene) && scene.IsOpen && scene.targetGirlCondition.EvaluteGirl(girl));
}
