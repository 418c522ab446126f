/*
 * Checks the life of scene objects, components, scenes and events. Recorder components write their
 * calls to a log shared by all of them, and Recorder.Take hands it over as one text, so most tests
 * build a small tree, run frames and compare that text. Small components at the tests' side
 * misbehave on purpose: they throw, switch others off or make objects while the scene ends.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class ObjectTests : IDisposable
{
    /// <summary>
    /// The scene file is there for the test that loads "next".
    /// </summary>
    readonly TestRun run = new(("scenes/next.xml", "<Scene />"));

    /// <summary>
    /// Throws away what an earlier test may have left in the shared log.
    /// </summary>
    public ObjectTests() => Recorder.Take();

    public void Dispose() => run.Dispose();

    [Fact]
    public void A_component_lives_its_calls_in_order()
    {
        var a = new SceneObject("a");
        a.Add<Recorder>();
        run.Host.Frames(2);
        // Switching off and on again gives deactivated and activated but no second started, and
        // the frame in between gives no tick.
        a.SetActive(false);
        run.Host.Frames();
        a.SetActive(true);
        run.Host.Frames();
        // Destroying only marks the object: Live gives null at once, yet the next frame still
        // brings a tick and a late before deactivated and removed. The second call adds nothing to
        // the log.
        a.Destroy();
        a.Destroy();
        Assert.Null(a.Get<Recorder>().Live());
        run.Host.Frames();
        Assert.Equal("a created, a activated, a started, a tick, a late, a tick, a late, a deactivated, a activated, a tick, a late, "
            + "a tick, a late, a deactivated, a removed", Recorder.Take());
    }

    [Fact]
    public void A_tree_is_activated_by_order_number_then_depth_first()
    {
        var root = new SceneObject("root");
        // Below an inactive root no hook runs, so the whole tree can be built first and woken in
        // one go.
        root.SetActive(false);
        var first = new SceneObject("first", root);
        first.Add<Recorder>();
        new SceneObject("inner", first).Add<Recorder>();
        new SceneObject("last", root).Add<EarlyRecorder>();
        Assert.Equal("", Recorder.Take());
        root.SetActive(true);
        // The EarlyRecorder comes first although its object is last in the tree. Each component is
        // created and activated before the next one's turn.
        Assert.Equal("last created, last activated, first created, first activated, inner created, inner activated", Recorder.Take());
    }

    [Fact]
    public void What_is_switched_off_before_its_turn_gets_no_call()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        // Its OnCreated runs before the child's turn and switches the child off. A component that
        // was never created must not hear of its removal either, so the log stays empty.
        root.Add<Switch>();
        new SceneObject("child", root).Add<Recorder>();
        root.SetActive(true);
        root.Children[0].Need<Recorder>().Remove();
        Assert.Equal("", Recorder.Take());
    }

    sealed class Switch : Component
    {
        protected override void OnCreated() => Object.Children[0].SetActive(false);
    }

    [Fact]
    public void A_failing_hook_ends_alone_and_is_reported_once()
    {
        new SceneObject("bad").Add<Failing>();
        new SceneObject("good").Add<Recorder>();
        run.Host.Frames(3);
        // Three frames, but one message; the other component still ticks in all three. Splitting
        // at "tick" gives one piece more than there are ticks.
        Assert.Contains("Failing.Tick of 'bad'", Assert.Single(run.Printed));
        Assert.Equal(3, Recorder.Take().Split("tick").Length - 1);
    }

    sealed class Failing : Component
    {
        protected override void Tick() => throw new InvalidOperationException("no");
    }

    [Fact]
    public void Moving_below_another_object_keeps_the_place_in_the_world()
    {
        var parent = new SceneObject("parent") { LocalPosition = new(10, 0), LocalRotation = 90, LocalScale = new(2) };
        var child = new SceneObject("child") { LocalPosition = new(3, 4) };
        // The parent is moved, turned and doubled in size, so the child's local values have to
        // change for its world position to stay (3, 4). Moving the parent by 1 afterwards takes
        // the child along, from 4 to 5.
        child.SetParent(parent);
        Assert.Equal(3, child.Position.X, 3);
        Assert.Equal(4, child.Position.Y, 3);
        Assert.Equal(0, child.Rotation, 3);
        parent.LocalPosition += new System.Numerics.Vector2(1, 1);
        Assert.Equal(5, child.Position.Y, 3);
    }

    [Fact]
    public void A_quiet_frame_allocates_nothing()
    {
        for (int i = 0; i < 200; i++) new SceneObject("o").Add<Quiet>();
        // The first frames may allocate while lists grow and code is compiled; only the 600 after
        // them are measured.
        run.Host.Frames(10);
        Assert.InRange(Garbage.Of(() => run.Host.Frames(600)), 0, 1024);
    }

    sealed class Quiet : Component
    {
        protected override void Tick() => Object.LocalRotation += 1;
    }

    [Fact]
    public void What_is_made_below_a_destroyed_object_goes_with_it()
    {
        var parent = new SceneObject("parent");
        parent.Destroy();
        // The parent is marked but still takes a child. The mark has to reach that child as well,
        // though it came later.
        var late = new SceneObject("late", parent);
        late.Add<Recorder>();
        run.Host.Frames();
        Assert.Null(late.Live());
    }

    [Fact]
    public void What_the_last_hooks_make_goes_with_the_scene()
    {
        // Two late arrivals: one made by a hook while the old scene is being taken down, one by
        // the Unloaded listener after that. Both live through all their calls and are gone before
        // "next" is active, and the listener's exception does not stop the change.
        new SceneObject("leaver").Add<Leaver>();
        run.Loop.Scenes.Unloaded.Add(_ =>
        {
            new SceneObject("echo").Add<Recorder>();
            throw new InvalidOperationException("no");
        });
        run.Loop.Scenes.Load("next");
        run.Host.Frames();
        Assert.Equal("farewell created, farewell activated, farewell deactivated, farewell removed, "
            + "echo created, echo activated, echo deactivated, echo removed", Recorder.Take());
        Assert.Equal("next", run.Loop.Scenes.Active.Name);
    }

    [Fact]
    public void Who_listens_once_may_ask_again_or_take_it_back()
    {
        var rung = new GameEvent();
        int heard = 0;
        void Again()
        {
            // Asks again after the first and second call but not after the third, so five
            // invocations leave heard at 3.
            if (++heard < 3) rung.Once(Again);
        }
        void Never() => heard = 100;
        rung.Once(Again);
        rung.Once(Never);
        // Had it stayed, heard would have jumped to 100.
        rung.Remove(Never);
        for (int i = 0; i < 5; i++) rung.Invoke();
        Assert.Equal(3, heard);
        Assert.False(rung.HasListeners);
    }

    [Fact]
    public void Listening_ends_with_the_listener()
    {
        var spoken = new GameEvent<string>();
        var listener = new SceneObject("listener").Add<Listener>();
        listener.Hear(spoken);
        // Heard.Add makes a new delegate each time, but delegates with the same target and method
        // are equal, so listening twice must still give one "once".
        listener.Hear(spoken);
        spoken.Invoke("once");
        listener.Enabled = false;
        spoken.Invoke("switched off");
        listener.Enabled = true;
        // Listens again before it is destroyed, so that the end of the object has a live
        // connection to cut.
        listener.Hear(spoken);
        listener.Object.Destroy();
        run.Host.Frames();
        spoken.Invoke("gone");
        Assert.Equal(["once"], listener.Heard);
        Assert.False(spoken.HasListeners);
    }

    sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];
        public void Hear(GameEvent<string> spoken) => Listen(spoken, Heard.Add);
    }

    sealed class Leaver : Component
    {
        /// <summary>
        /// Makes an object at the moment when the scene is already going down.
        /// </summary>
        protected override void OnDeactivated() => new SceneObject("farewell").Add<Recorder>();
    }
}
