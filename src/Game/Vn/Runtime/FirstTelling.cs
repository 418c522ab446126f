using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Plotwick;

namespace Fallowmere.Vn;

using Table = Dictionary<string, object?>;

/// <summary>
/// What a story found when it was told for the first time: the hour, the place, what was heard there, and all that its script asks for. Seen
/// again, it finds the same, in whatever life and from the title. The account's record keeps it.
/// </summary>
public static class FirstTelling
{
    const string Place = "Place", Music = "Music", Surroundings = "Surroundings", Variables = "Variables";

    /// <param name="script">It begins now.</param>
    public static Table Note(Flowchart script)
    {
        var now = TimeDataContainer.Needed.StoryTime;
        var variables = new Table { [VNDataManager.AllAsWritten] = "1" };
        foreach (string name in script.Blocks.SelectMany(block => block.CommandList).SelectMany(command => EventSceneCheck.VariablesOf(command.Needs)).Distinct())
            if (VNDataManager.ConditionValue(name) is not VNDataDict.Unset and var value) variables[name] = value;
        return new()
        {
            ["Month"] = now.Month, ["Day"] = now.Day, ["Hour"] = now.Hour, ["Minute"] = now.Mins,
            [Place] = (int)PlayerDataContainer.Needed.LastPlayerSpecificLocation,
            [Music] = SoundService.Instance?.WantedMusic, [Surroundings] = SoundService.Instance?.WantedSurroundings,
            [Variables] = variables,
        };
    }

    /// <summary>
    /// It was told before anybody noted how: as in a new life, when and where its table begins it, or else where its heroine is at ten.
    /// </summary>
    public static Table Guess(string story)
    {
        const int FirstHour = 6, Usual = 10, LastHour = 23;
        var row = EventScenesManager.Instance?.GetEventSceneByPath(story);
        var heroine = GirlsDataContainer.Needed.GirlsList.Find(girl => story.StartsWith(HeroineFiles.Of(girl.GirlID).Stories + "/", StringComparison.Ordinal));
        var place = row is { locationCondition: { IsConditionActive: true, TargetLocation: var known } } ? known : heroine?.WeeklySchedule?.GetSched(Days.MONDAY, Usual, 0)?._Location;
        int hour = Math.Clamp(row?.eventDayCondition.StartHour ?? Usual, FirstHour, LastHour);
        bool isEvening = new MedivalDateTime(0, 0, hour, 0).DayStatus == DayStatuses.EVENING;
        return new() { ["Month"] = 0, ["Day"] = 0, ["Hour"] = hour, [Place] = (int?)place, [Music] = isEvening ? NewTownPlaceController.Night : "BGMTownDay" };
    }

    /// <summary>Puts the game into that state. Nobody in town hears of it, or the day would begin anew there.</summary>
    public static void Restore(Table found)
    {
        VNDataManager.Needed.VNData?.FromDict(found.GetValueOrDefault(Variables) as Table);
        TimeDataContainer.Needed.Load(found);
        if (found.GetValueOrDefault(Place) is int place) PlayerDataContainer.Needed.SetPlayerLocation((SpecificLocations)place);
        if (found.GetValueOrDefault(Music) is not string music || SoundService.Instance is not { } sound) return;
        if (music == "") sound.StopBGM(true);
        else sound.PlayBGM(music);
        sound.PlaySurroundings(found.GetValueOrDefault(Surroundings) as string ?? "");
    }
}
