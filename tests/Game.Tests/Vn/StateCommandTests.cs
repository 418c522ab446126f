/*
 * Plays single rows without the story scene and checks the clock, the variables, affection and the
 * player's place afterwards. Play writes the rows into a block on a new Flowchart and starts it by
 * message; no frames are run, so the rows tested here must finish at once. Time changes are the
 * exception to an immediate effect: they wait in the clock until ApplyVNScheduledChangeTime. Every
 * test has its own StoryState, disposed after it.
 */
using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>What single rows do to the game.</summary>
public sealed class StateCommandTests : IDisposable
{
    readonly StoryState game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Rows separated by ";", columns by "|".</summary>
    void Play(string rows)
    {
        // "settime||1330" becomes settime, an empty column and 1330. The separators are replaced
        // everywhere, so no value can contain ";" or "|". The rows need a block before them, which
        // the added createBlock gives.
        var flowchart = new SceneObject("Scene").Add<Flowchart>();
        KRVCommandConverter.Convert(new(flowchart), "createBlock\tA\n" + rows.Replace(';', '\n').Replace('|', '\t'));
        flowchart.SendPlotwickMessage(VNManager.SceneStartMessage);
    }

    /// <summary>
    /// The start is 15:00. Two skips of 60 add up to 17:00, as the second counts from the time
    /// already waiting. "morning" means 9:00 on the next day, "afternoon" 13:00 on the same one.
    /// Unknown words change nothing, and "Morning" is unknown because of its capital.
    /// </summary>
    [Theory]
    [InlineData("settime||1330", "0/1 13:30")]
    [InlineData("settime||930", "0/1 9:30")]
    [InlineData("settime||soon", "0/1 15:00")]
    [InlineData("timeskip||90", "0/1 16:30")]
    [InlineData("timeskip||60;timeskip||60", "0/1 17:00")]
    [InlineData("timeskip||morning", "0/2 9:00")]
    [InlineData("timeskip||afternoon", "0/1 13:00")]   // back
    [InlineData("timeskip||Morning", "0/1 15:00")]
    public void Time_is_held_until_the_scene_closes(string rows, string time)
    {
        game.With("day=0/1 hour=15");
        Play(rows);
        // The clock the player sees must not move before the scene closes.
        Assert.Equal(15, game.Clock.CurrentDateTime.Hour);
        game.Clock.ApplyVNScheduledChangeTime();
        Assert.Equal(time, Text(game.Clock.CurrentDateTime));
    }

    [Fact]
    public void What_a_scene_has_left_waiting_does_not_reach_another_game()
    {
        Play("timeskip||90;unlockBirthday|Vel;unlockBirthday|Vel");
        Assert.Single(UnlockBirthdayCommand.GirlsToPrompt);
        // Each is loaded with its own saved state, so only what was waiting can change.
        // GirlsToPrompt is static and would otherwise outlive the game; the repeated unlock has
        // entered Vel only once.
        game.Clock.Load(game.Clock.ToDict());
        game.Story.Load(game.Story.ToDict());
        Assert.False(game.Clock.HasScheduledVNChangeTime);
        Assert.Empty(UnlockBirthdayCommand.GirlsToPrompt);
    }

    [Fact]
    public void The_next_day_begins_at_six()
    {
        // Days count from 0, so 29 is the last of a month and the next day is 1/0. Unlike a time
        // skip, this takes effect without being applied.
        game.With("day=0/29 hour=15");
        Play("nextDay");
        Assert.Equal("1/0 6:00", Text(game.Clock.CurrentDateTime));
        Assert.True(game.Clock.IsDayEnded);
    }

    [Fact]
    public void Variables_and_counters_are_written()
    {
        // An empty value is written as "1". The counters start from nothing and rise by one for
        // each row.
        Play("setVariable|a||;setVariable|b||7;ArcUp|Beatrice;ArcUp|Beatrice;SpecUp|Vel");
        Assert.Equal(["1", "7", "2", "1"], new[] { "a", "b", "Arc_Scenes_Beatrice", "Spec_Scenes_Vel" }.Select(game.Story.GetData));
    }

    [Fact]
    public void A_generated_scene_is_whole()
    {
        // The single row gets five lines around it, which make it a script that can be played.
        game.Story.GenerateDynamicScene("setVariable\ta\t\t");
        Assert.Equal(6, game.Story.DynamicSceneRaw.Split('\n').Length);
        // The game ignores the first and the last line, of which a writer would be told.
        Assert.Equal([1, 6], ScriptCheck.Check(game.Story.DynamicSceneRaw, keys: ScriptKeys.All.With(StoryReading.ReadersCommands)).Select(mistake => mistake.Row));
    }

    [Theory]
    [InlineData("5", 5)]
    [InlineData("-4", -4)]
    [InlineData("present", 9)]
    public void Affection_changes(string change, float affection)
    {
        // "present" stands for the worth noted on the heroine, here 9. From a start of 0, -4 gives
        // -4: affection is not held at zero.
        game.Girls.GetGirl(Girls.FARMER)!.presentWorth = 9;
        Play($"modifyRelationship|Rozera|{change}");
        Assert.Equal(affection, game.Girls.GetGirl(Girls.FARMER)!.Affection);
    }

    [Fact]
    public void The_gate_leads_into_the_castle()
    {
        // The script names the gate, but the player is put in the hall behind it.
        Play("setLocation|castle_gate");
        Assert.Equal((TownLocations.CASTLE, SpecificLocations.CASTLE_HALL), (game.Player.LastPlayerTownLocation, game.Player.LastPlayerSpecificLocation));
    }

    [Fact]
    public void A_replay_rewards_nothing_and_leaves_everything_as_it_was()
    {
        game.With("day=0/3 hour=15").Clock.AddTime(20);
        // The state to return to is taken here: the clock moves only on the next line and must
        // still come back to 15:20.
        game.Story.SetSceneData(new("Farmer/meeting", "", ["Start"], "Start"));
        game.Clock.SetDateTime(new(0, 0, 6, 0));
        Play("modifyRelationship|Rozera|5;setVariable|seen||;setVariable|GLOBAL_tried||;settime||1200;setLocation|tavern");
        Assert.False(game.Clock.HasScheduledVNChangeTime);
        Assert.Equal(("1", "1"), (game.Story.GetData("seen"), game.Story.GetData("GLOBAL_tried")));   // here, and not for the account
        // Ending the replay puts back the clock, the variable, affection and place. Until then the
        // scene sees its own writes, so that its conditions work.
        game.Story.ClearSceneData();
        Assert.Equal("0/3 15:20", Text(game.Clock.CurrentDateTime));
        Assert.Equal("0", game.Story.GetData("seen"));
        Assert.Equal(0, game.Girls.GetGirl(Girls.FARMER)!.Affection);
        Assert.Equal(SpecificLocations.NONE, game.Player.LastPlayerSpecificLocation);
    }

    static string Text(MedivalDateTime time) => $"{time.Month}/{time.Day} {time.Hour}:{time.Mins:00}";
}
