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

    void Seconds(float seconds) => run.Host.Frames((int)(seconds * 60));

    [Fact]
    public void A_routine_waits_until_the_clip_is_over()
    {
        new SceneObject("Tasks").Add<KRVBase.TaskManager>();
        var wait = player.PlaySpeedUpAnimationToEnd("Shut", startNow: true, speed: 2, player);
        Seconds(.9f);
        Assert.False(wait.IsDone);
        Seconds(.2f);
        Assert.True(wait.IsDone);
        Assert.Equal(0, door.LocalPosition.X, 3);

        door.SetActive(false);
        var other = new SceneObject("Other").Add<ClipPlayer>();
        var none = player.PlayAnimationToEnd("", startNow: true, other);
        Seconds(.1f);
        Assert.True(none.IsDone);
    }

    [Fact]
    public void Clips_run_backwards_loop_and_jump()
    {
        player.Reverse("");
        Assert.Equal(10, door.LocalPosition.X, 3);
        Seconds(1.1f);
        Assert.Equal((0f, false), (door.LocalPosition.X, player.IsPlaying));

        player.Reset();
        player.Loop("Open");
        Seconds(2.5f);
        Assert.Equal(5, door.LocalPosition.X, 0);
        player.TryPlayClip("Missing");
        player.PlayWithSpeedup(.5f, "Shut");
        Assert.Equal(("Open", .5f), (player.ClipName, player.Speed));

        player.TryPlayClip("Open");
        player.JumpToEnd();
        Seconds(.1f);
        Assert.False(player.IsPlaying);
        ((ClipPlayer?)null).Loop("Open");
    }

    [Fact]
    public void Puppets_are_made_from_text()
    {
        var puppet = ManualSkeletonLoader.CreateSkeletonDataAsset("Cow", """<Puppet> <Bone name="hip" /> <Animation name="idle" length="1" /> </Puppet>""",
            [new() { fromAnimation = "idle", toAnimation = "run", mixDuration = 1 }]);
        Assert.Equal((.3f, 1f), (puppet.MixSeconds("run", "idle"), puppet.MixSeconds("idle", "run")));
        Assert.True(puppet.Animations.ContainsKey("idle"));
    }

    [Fact]
    public void Shared_curves_are_found_by_key()
    {
        var curve = AnimationCurveManager.GetAnimationCurve(AnimationCurveManager.CHARACTER_BREATHING_YSCALE_ANIMATION_CURVE);
        Assert.Equal(0, curve!.At(1));
        Assert.Same(curve, AnimationCurveManager.GetAnimationCurve(AnimationCurveManager.CHARACTER_BREATHING_YSCALE_ANIMATION_CURVE));
        Assert.Null(AnimationCurveManager.GetAnimationCurve("Missing"));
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
