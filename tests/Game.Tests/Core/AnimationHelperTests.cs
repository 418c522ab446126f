/*
 * Plays clips from a small XML file on a scene object and reads the object's position after a
 * number of frames. The constructor builds the door and its player on top of a running game, and
 * Seconds moves that game forward. Two further tests need no clip: one reads a puppet from text,
 * the other turns layer numbers into masks.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class AnimationHelperTests : IDisposable
{
    const string Clips = """
        <Clips>
          <Clip name="Open" length="1" end="hold"> <Curve of="Object.X" keys="linear 0:0 1:10" /> </Clip>
          <Clip name="Shut" length="2" end="hold"> <Curve of="Object.X" keys="linear 0:10 2:0" /> </Clip>
        </Clips>
        """;

    readonly GameRun run = new(("machines/Door.xml", Clips));
    readonly SceneObject door = new("Door");
    readonly ClipPlayer player;

    public AnimationHelperTests()
    {
        player = new() { clips = ClipSet.Find("Door"), playAtStart = "Open" };
        door.Add(player);
    }

    /// <summary>
    /// Counts 60 frames to a second and drops any fraction.
    /// </summary>
    void Seconds(float seconds) => run.Host.Frames((int)(seconds * 60));

    [Fact]
    public void Clips_run_backwards_and_loop()
    {
        player.Speed = -1;
        player.Play("Open");
        // At negative speed the clip starts from its end, so X is 10 before any frame has run.
        Assert.Equal(10, door.LocalPosition.X, 3);
        Seconds(1.1f);
        Assert.Equal((0f, false), (door.LocalPosition.X, player.IsPlaying));

        player.Speed = 2;
        player.Play("Shut");
        Seconds(.5f);
        // Half a second at speed 2 is one second of a two-second clip, halfway from 10 to 0.
        Assert.Equal(5, door.LocalPosition.X, 0);
        player.Speed = 1;
        player.PlayLooping("Open");
        Seconds(2.5f);
        // After 2.5 seconds a looping one-second clip is in the middle of its third round.
        Assert.Equal((5f, true), (MathF.Round(door.LocalPosition.X), player.IsPlaying));
        player.Play("Missing");
        // An unknown name leaves the current clip in place.
        Assert.Equal("Open", player.ClipName);
    }

    [Fact]
    public void Puppets_are_made_from_text()
    {
        var puppet = ManualSkeletonLoader.CreateSkeletonDataAsset("Cow", """<Puppet> <Bone name="hip" /> <Animation name="idle" length="1" /> </Puppet>""",
            [new() { fromAnimation = "idle", toAnimation = "run", mixDuration = 1 }]);
        // A mix time holds in one direction; the pair that is not listed gets .3 seconds.
        Assert.Equal((.3f, 1f), (puppet.MixSeconds("run", "idle"), puppet.MixSeconds("idle", "run")));
        Assert.True(puppet.Animations.ContainsKey("idle"));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(5, 32)]
    [InlineData(32, 1)]
    public void Layers_have_31_places(int index, int mask)
    {
        var layer = new SingleLayer();
        layer.Set(index);
        Assert.Equal(mask, layer.Mask);
    }

    public void Dispose() => run.Dispose();
}
