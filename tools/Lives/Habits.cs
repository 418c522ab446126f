using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Lives;

/// <summary>How somebody plays who has a life beside: he follows the marks of the map, walks there, and looks in on his friends.</summary>
/// <param name="Friends">He talks to them each day, and finds out where they are when nobody tells him.</param>
/// <param name="Visits">How often he goes somewhere before he is tired.</param>
/// <param name="Sociable">How likely he has a word with anybody else.</param>
public sealed record Habits(string Name, IReadOnlyList<Girls> Friends, int Visits = 9, double Sociable = .25)
{
    const int Bedtime = 21 * 60 + 30, Patience = 90;

    public static readonly Habits[] Usual =
    [
        new("one friend: Giselle", [Girls.NURSE]),
        new("two friends: Rozera and Vel", [Girls.FARMER, Girls.WARRIOR]),
        new("two friends: Beatrice and Ruzaru", [Girls.PRINCESS, Girls.HANDMAIDEN]),
        new("nobody in particular", [], Visits: 6, Sociable: .1),
        new("everybody", [Girls.FARMER, Girls.PRINCESS, Girls.NURSE, Girls.WARRIOR, Girls.HANDMAIDEN]),
    ];

    static EventScenesManager Stories => EventScenesManager.Needed;
    static int Minute => Squire.Now.ConvTimeToInt();

    /// <summary>From waking until he goes to bed.</summary>
    public void Live(Squire squire, Random chance)
    {
        var today = squire.Diary.On(Squire.Now);
        HashSet<string> tried = [];
        if (Squire.Now.Hour < 12)   // otherwise the day has had other plans
        {
            foreach (var place in (SpecificLocations[])[SpecificLocations.FARM_HOUSE_LIVINGROOM, SpecificLocations.FARM_HOUSE_EXTERIOR]) LookAround(squire, chance, place);
            Pass(squire, 60);   // he trains, or milks the cow
        }
        for (int visits = 0; visits < Visits && Minute < Bedtime && (Squire.Now.Month, Squire.Now.Day) == (today.Month, today.Date);)
        {
            if (Goal(tried) is not var (place, start, story))
            {
                Pass(squire, 60);
                if (chance.Next(2) == 0) continue;
                (place, start, story) = ((SpecificLocations)chance.Next(1, 14), 0, "");
            }
            tried.Add(story);
            visits++;
            int arrival = Math.Max(Minute + Way(place), start);
            if (arrival > Minute) Pass(squire, arrival - Minute);
            LookAround(squire, chance, place);
        }
        squire.Sleep();
    }

    static void Pass(Squire squire, int minutes) => squire.Do("pass the time", () =>
    {
        TimeDataContainer.Needed.AddTime(minutes);
        NewTownPlacesController.Needed.FollowClock();
    });

    static int Way(SpecificLocations place) => TownController.Instance is { mapPathsHandler: { } ways } town
        ? ways.FindPath(town.FindNode(PlayerTownController.Needed.CurrentPlayerLocation), town.FindNode(place.Node()))?.Cost ?? 0 : 0;

    /// <summary>Where something waits that he can get to in time, friends first; else where a friend is.</summary>
    (SpecificLocations Place, int Start, string Story)? Goal(HashSet<string> tried)
    {
        var marks =
            from scene in Stories.DailyScenePool
            where scene.EventTiming is EventTimings.ENTER_PLACE or EventTimings.TALK_GIRL && scene.locationCondition.IsConditionActive && !tried.Contains(scene.Path)
                && scene.hasAlreadyPlayedCondition.Pass && scene.eventVariablesCondition.Pass && scene.affectionLevelCondition.Pass
            let girl = scene.targetGirlCondition
            let isFriend = girl.IsConditionActive && Friends.Contains(girl.TargetGirl)
            where isFriend || !girl.isSecret
            where !girl.IsConditionActive || scene.EventTiming == EventTimings.TALK_GIRL || GirlsDataContainer.Needed.GetGirl(girl.TargetGirl) is { alreadyEnterPlaceToday: false }
            where scene.EventTiming != EventTimings.TALK_GIRL || girl.overridePosition
            let place = scene.locationCondition.TargetLocation
            let start = scene.eventDayCondition.StartHour * 60
            let arrival = Minute + Way(place)
            where arrival / 60 <= scene.eventDayCondition.EndHr && start - arrival < Patience
            orderby isFriend descending, Math.Max(arrival, start)
            select ((SpecificLocations, int, string)?)(place, start, scene.Path);
        return marks.FirstOrDefault() ?? Friends.Select(GirlsDataContainer.Needed.GetGirl)
            .Where(girl => girl is { WillShow: true, alreadySpokeToday: false, CurrentLocation: not SpecificLocations.NONE } && !tried.Contains("" + girl.GirlID))
            .OrderBy(girl => Way(girl!.CurrentLocation)).Select(girl => ((SpecificLocations, int, string)?)(girl!.CurrentLocation, 0, "" + girl.GirlID)).FirstOrDefault();
    }

    void LookAround(Squire squire, Random chance, SpecificLocations place)
    {
        squire.Enter(place);
        squire.PickUp();
        foreach (var girl in Squire.People)
        {
            if (girl.CurrentLocation != Squire.Place) continue;   // a story has taken one of them along
            bool isFriend = Friends.Contains(girl.GirlID), hasStory = Stories.GetNearestSceneForGirl(girl.GirlID) is { EventTiming: EventTimings.TALK_GIRL } story && story.locationCondition.Pass;
            if (hasStory && (isFriend || chance.NextDouble() < .6) || !girl.alreadySpokeToday && (isFriend || chance.NextDouble() < Sociable)) squire.Meet(girl);
        }
    }
}
