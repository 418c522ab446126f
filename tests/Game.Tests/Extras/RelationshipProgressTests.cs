using Fallowmere.Extras;

namespace Fallowmere.Game.Tests.Extras;

public sealed class RelationshipProgressTests
{
    static ArcTracker Arc(string name, params float[] needs) => new()
    {
        trackedScenes = [.. needs.Select((need, i) => new TrackedScene { SceneData = [new() { arcVariable = $"{name}{i + 1}", relationshipReq = need }] })],
    };

    [Theory]
    [InlineData(0, 0, "", 0)]
    [InlineData(0, 5, "", .125f)]
    [InlineData(0, 25, "a1 a2", .625f)]            // half way from the second to the third
    [InlineData(0, 99, "a1 a2", 1)]                // friendship can run ahead of the stories
    [InlineData(0, 60, "a1 a2 a3 a4", .125f)]      // that of the next arc, half way to its first scene
    [InlineData(1, 90, "a1 a2 a3 a4 b1 b2 b3 b4", 1)]
    public void A_bar_shows_how_much_of_an_arc_has_been_lived(int arc, float affection, string played, float share)
    {
        var track = new RelationshipProgTrack { arcTrackers = [Arc("a", 10, 20, 30, 40), Arc("b", 80, 90, 100, 110)] };
        Assert.Equal(share, track.Share(arc, affection, name => played.Split(' ').Contains(name)), .001f);
    }
}
