using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>
/// A game that has come as far as some day, for whoever writes what happens then. Each story that could have come before has been told, and
/// the first answer given to every question.
/// </summary>
public static class LaterDay
{
    /// <summary>What the squire likes a heroine by: the first, the second, and everybody else, whom he has at least got to know.</summary>
    const int First = 200, Second = 150, Other = 20;

    const int Noon = 12, Morning = 6, MinutesOfDay = 24 * 60;

    /// <summary>In place of the last game, as a new one.</summary>
    /// <param name="leads">Whom he likes best; NOTGIRL for nobody in particular.</param>
    public static void Begin(int month, int day, Girls leads, Girls second)
    {
        var player = PlayerDataContainer.Needed;
        if (player.SquireName == "") player.SquireName = LocalizationService.GetLocalizedText("squireText");
        QLDataContainerManager.Needed.StartNewGame(before: () =>
        {
            foreach (var girl in GirlsDataContainer.Needed.GirlsList)
                girl.girlData.Affection = girl.GirlID == leads ? First : girl.GirlID == second ? Second : Other;
            Tell(GameStories.Prologue);
            foreach (string known in (string[])[TutorialManager.KnowsTheWay, "campafter", "campOpen"]) VNDataManager.Needed.SetData(known, true);
            var clock = TimeDataContainer.Needed;
            var until = new MedivalDateTime(month, day, Morning, 0);
            for (var date = new MedivalDateTime(0, 0, Noon, 0); date.ToMins() < until.ToMins(); date += MinutesOfDay)
            {
                clock.SetDateTime(date);
                TellAllOfToday();
            }
            clock.SetDateTime(until);
            VNDataManager.Needed.unlockedTopics.Clear();   // or the next story would announce them all
            player.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);
        });
    }

    static void TellAllOfToday()
    {
        var stories = EventScenesManager.Needed;
        stories.GetPossibleEventScenes();
        foreach (var story in stories.DailyScenePool)
            if (story.EventTiming < EventTimings.END_DAY && !story.campaignSceneCondition.IsConditionActive
                && story.eventDayCondition.EvaluateForNewDayPooling()   // what comes before a battle is there on any day
                && story.hasAlreadyPlayedCondition is { IsConditionActive: true, Pass: true } && story.eventVariablesCondition.Pass) Tell(story.Path);
    }

    /// <summary>Remembers what it would.</summary>
    static void Tell(string story)
    {
        var rows = CsvReader.Read(VNManager.StoredScript(story) ?? "", '\t').Select(row => row.Cells).ToList();
        for (int at = 0; at < rows.Count; at++)
        {
            string? next = null;
            switch (rows[at])
            {
                case ["setVariable", var name, _, var value, ..] when !name.StartsWith("GLOBAL"): VNDataManager.Needed.SetData(name, value == "" ? "1" : value); break;
                case ["if" or "elseIf", var condition, _, var block, ..] when MyParser.Parse(condition): next = block; break;
                case ["else", _, _, var block, ..]: next = block; break;
                case ["call", var block, ..]: next = block; break;
                case ["choice", var block, var condition, _, .. var rest] when condition == "" || MyParser.Parse(condition):
                    if (rest.Length > 1) VNDataManager.Needed.SetData(block, true);
                    next = block;
                    break;
                case ["endScene" or "loadScene" or "toEpilogue", ..]: return;
            }
            if (next is not null && (at = rows.FindIndex(row => row is ["createBlock", var name, ..] && name == next)) < 0) return;
        }
    }
}
