/*
 * Checks the stories whose conditions mention a "jealousy_" variable: which of them a day offers
 * for a leading and a second heroine, and how their text follows an earlier answer. Today sets up
 * the date and the two heroines, lets EventScenesManager work out its scenes and returns the
 * matching paths. The last test leaves the calendar aside and reads stored scripts through
 * StoryReading.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Game.Tests.Vn;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Town;

/// <summary>Whom the squire likes best notices that there is a second one.</summary>
public sealed class TwoHeartsTests
{
    static GameRun Game() => GameRun.Begun(files: ("scenes/gameSceneV2.xml", GameRun.EmptyScene));

    /// <summary>Of those that only one heroine has.</summary>
    static string[] Today(int month, int day, Girls leads, Girls second)
    {
        // The day has to be set up first and the scenes worked out next, so that the pool read
        // below answers for this date and this pair.
        LaterDay.Begin(month, day, leads, second);
        EventScenesManager.Needed.GetPossibleEventScenes();
        return [.. EventScenesManager.Needed.DailyScenePool.Where(IsOfTwoHearts).Select(scene => scene.Path)];
    }

    internal static bool IsOfTwoHearts(EventScene scene) => scene.eventVariablesCondition.conditionToParse.Contains("jealousy_");

    [Theory]
    [InlineData(Girls.FARMER)]
    [InlineData(Girls.PRINCESS)]
    [InlineData(Girls.NURSE)]
    [InlineData(Girls.WARRIOR)]
    [InlineData(Girls.HANDMAIDEN)]
    public void Who_leads_has_her_stories_whoever_comes_second(Girls leads)
    {
        using var run = Game();
        foreach (var second in Enum.GetValues<Girls>().Except([leads, Girls.NOTGIRL]))
        {
            string first = Assert.Single(Today(0, 26, leads, second)), morning = Assert.Single(Today(0, 27, leads, second));
            // The flag takes the second piece of canSubGrillVar, so a value such as "x_vel" gives
            // "seen_with_vel". It is looked up after both days of the first month have been begun.
            Assert.True(VNDataManager.Needed.GetBool("seen_with_" + GirlsDataContainer.Needed.GetGirl(second)!.canSubGrillVar.Split('_')[1]), $"{first} knows nothing of {second}");
            string later = Assert.Single(Today(1, 25, leads, second));
            Assert.All([first, morning, later], story => Assert.StartsWith(HeroineFiles.Of(leads).Stories + "/", story));
            // A set drops duplicates, so a story that came twice would leave 2 here.
            Assert.Equal(3, new HashSet<string> { first, morning, later }.Count);
        }
    }

    [Fact]
    public void Another_life_can_have_another_ones()
    {
        using var run = Game();
        Today(0, 27, Girls.WARRIOR, Girls.NURSE);
        Assert.True(VNDataManager.Needed.GetBool("jealousy_vel_scene1"));
        // The flag of the first life is set by now; in the new one the farmer's scene must still
        // become playable.
        QLDataContainerManager.Needed.CreateNewGamePlusSave();
        GirlsDataContainer.Needed.ModifyAffection(Girls.FARMER, 500);
        VNDataManager.Needed.SetData("will_play_jealousy_rozy_scene1", true);
        Assert.True(VNDataManager.Needed.GetBool("can_play_jealousy_rozy_scene1"));
    }

    [Theory]
    [InlineData("Farmer/button_morning", "good_shirt_at_breakfast", "old_shirt_for_visits")]
    [InlineData("Princess/sigh_morning", "told_about_the_pigeon", "kept_the_pigeon")]
    [InlineData("Nurse/bandage_morning", "came_for_nothing", "came_to_tell_her")]
    [InlineData("Warrior/watch_morning", "took_the_watch", "signed_for_himself")]
    [InlineData("Handmaiden/hour_morning", "hour_of_his_own", "hour_for_two")]
    [InlineData("Handmaiden/accident_morning", "slipped_himself", "knocked_at_the_door")]
    public void The_next_morning_knows_his_answer(string story, params string[] answers)
    {
        string script;
        using (new StoryState()) script = VNManager.StoredScript(story)!;
        var mornings = answers.Select(answer =>
        {
            // The answer is set as the first thing in the Start block, before any line that could
            // ask for it.
            using var reading = new StoryReading(script.Replace("createBlock\tStart", $"createBlock\tStart\nsetVariable\t{answer}\t\t1"), isSkipping: true);
            return string.Join('\n', reading.Transcript());
        });
        // Select is lazy, so the readings run here, one after the other, and each is disposed
        // before the next begins. Two answers must give two different transcripts.
        Assert.Equal(answers.Length, mornings.Distinct().Count());
    }
}
