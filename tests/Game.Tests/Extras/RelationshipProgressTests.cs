/*
 * Checks the share of a relationship bar, from 0 to 1, first on two made-up arcs with plain
 * numbers and then on the tracks of the real stats panel. The share comes from the arc's number,
 * the affection and a lookup that says which scenes have been played. In the running game that
 * lookup is the story data, which the second test fills arc by arc.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Extras;

public sealed class RelationshipProgressTests
{
    /// <summary>
    /// Builds one arc with a single scene per requirement; the variables count from one, so "a"
    /// with four needs gives a1 to a4.
    /// </summary>
    static ArcTracker Arc(string name, params float[] needs) => new()
    {
        trackedScenes = [.. needs.Select((need, i) => new TrackedScene { SceneData = [new() { arcVariable = $"{name}{i + 1}", relationshipReq = need }] })],
    };

    [Theory]
    [InlineData(0, 0, "", 0)]
    [InlineData(0, 5, "", .125f)]
    [InlineData(0, 25, "a1 a2", .625f)]            // half way from the second to the third
    [InlineData(0, 99, "a1 a2", .75f)]             // friendship can run ahead of the stories, but not the bar
    [InlineData(0, 60, "a1 a2 a3 a4", .125f)]      // that of the next arc, half way to its first scene
    [InlineData(1, 90, "a1 a2 a3 a4 b1 b2 b3 b4", 1)]
    [InlineData(3, 60, "a1 a2 a3 a4", .125f)]      // her heart has celebrated more arcs than there are, and the last one is open
    public void A_bar_shows_how_much_of_an_arc_has_been_lived(int arc, float affection, string played, float share)
    {
        // With four scenes a played one is worth a quarter, and affection fills the next quarter
        // between two requirements. At 25 with a1 and a2 played that is 2/4 plus half of the way
        // from 20 to 30, so .5 + .125 = .625. At 60 with the first arc done, the way runs from its
        // last need, 40, to the next arc's first, 80: half of a quarter, .125.
        var track = new RelationshipProgTrack { arcTrackers = [Arc("a", 10, 20, 30, 40), Arc("b", 80, 90, 100, 110)] };
        Assert.Equal(share, track.Share(arc, affection, name => played.Split(' ').Contains(name)), .001f);
    }

    [Fact]
    public void Each_heroine_has_three_arcs_of_scenes_that_exist_and_whoever_begins_again_begins_with_an_empty_bar()
    {
        using var run = GameRun.Begun();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        var story = VNDataManager.Instance!;
        PopupService.Instance!.ShowStatsPopup(null);
        run.Play(1);
        var panel = Popup.Find<StatsUIScript>()!;
        string[] played = [.. EventScenesManager.Instance!.EventScenes.Select(scene => scene.hasAlreadyPlayedCondition.HasPlayerVariable)];
        foreach (var track in panel.ProgressTrackers)
        {
            var girl = GirlsDataContainer.Instance!.GetGirl(track.trackedGirl)!;
            Assert.Equal(3, track.arcTrackers.Count);
            for (int arc = 0; arc < 3; arc++)
            {
                string[] scenes = [.. track.arcTrackers[arc].trackedScenes.Select(step => step.SceneData[0].arcVariable)];
                // Subset takes the larger set first: a tracked variable that no event scene sets
                // could never fill the bar.
                Assert.Subset(played.ToHashSet(), scenes.ToHashSet());
                // Must come before the arc's scenes are marked as played in the next step; the
                // marks stay for the arcs that follow.
                Assert.True(track.Share(arc, 0, story.GetBool) < 1);
                foreach (string scene in scenes) story.SetData(scene, true);
            }
            Assert.Equal(1, track.Share(2, 200, story.GetBool));
            girl.ModifyAffection(200);
            girl.ResetRelationship();
            story.SetData("five_sentences", false);
            // Arc and affection are asked of the girl herself, so that the bar is measured on what
            // the reset has left.
            Assert.Equal(0, track.Share(girl.girlData.GetHighestAnimatedArc(), girl.Affection, story.GetBool));
        }
        panel.ResetGrill((int)Girls.FARMER);
        run.Play(.5);
        Assert.Contains("Rozy", run.Find("ConfirmationCanvas/Panel/Question").Need<Label>().Text);
    }
}
