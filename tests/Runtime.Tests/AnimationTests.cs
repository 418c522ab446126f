/*
 * Checks curves, state machines, puppets and films by expected numbers and by the order of what is
 * heard. Curves are read from text and asked directly. The others sit on scene objects and move
 * only while the host runs frames, so time here is frames times step. Machines and puppets come
 * from XML handed to a TestRun under a file name, the film from the StreamingAssets folder. Calls
 * and events are gathered in lists and compared whole, so one too many fails just as one missing
 * does.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class AnimationTests
{
    /// <summary>
    /// Outside the keys the nearest key's value holds. Plain keys give a smooth curve, flat at both
    /// ends: in the last row the middle key is passed with a slope of 10, so half way to it the
    /// value is 5 - 10 / 8 = 3.75. With 'linear', 1.25 gives 10 - .25 * 10 = 7.5; with 'steps', a
    /// key holds until the next.
    /// </summary>
    [Theory]
    [InlineData("0:1", 5, 1)]
    [InlineData("0:0 1:10", -1, 0)]
    [InlineData("0:0 1:10", .5, 5)]
    [InlineData("0:0 1:10", 2, 10)]
    [InlineData("linear 0:0 1:10 2:0", 1.25, 7.5)]
    [InlineData("steps 0:0 1:10", .99, 0)]
    [InlineData("0:0 1:10 2:20", .5, 3.75)]   // already on its way up when it passes the middle key
    public void A_curve_passes_through_its_keys(string text, float time, float value) => Assert.Equal(value, Curve.Parse(text).At(time), 3);

    /// <summary>
    /// No keys, keys whose times run backwards, and a key without its colon.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("1:0 0:1")]
    [InlineData("0=1")]
    public void A_broken_curve_is_refused(string text) => Assert.Throws<FormatException>(() => Curve.Parse(text));

    /// <summary>
    /// ATTACK puts NextState back to 1, or IDLE would send the machine straight into it again after
    /// the return. KO has no way out of its own, so only the Any row leaves it, and IDLE clears
    /// Reset so that this row does not fire again.
    /// </summary>
    const string Fighter = """
        <Machine parameters="NextState=1 CurrentState">
          <Any><To state="IDLE" when="Reset" /></Any>
          <State name="IDLE" length="1" end="loop" set="CurrentState=1 Reset=0">
            <To state="ATTACK" when="NextState=2" />
            <Curve of="Body Object.Y" keys="linear 0:0 .5:4 1:0" />
          </State>
          <State name="ATTACK" length=".4" end="return" set="CurrentState=2 NextState=1">
            <Mark at=".2" call="Recorder.Write" text="hit" />
            <Mark at=".4" call="Recorder.Write" text="end" />
          </State>
          <State name="KO" length=".1" end="hold" />
        </Machine>
        """;

    [Fact]
    public void A_machine_follows_its_table_and_calls_its_marks_once()
    {
        using var run = new TestRun(("machines/Fighter.xml", Fighter));
        var unit = new SceneObject("unit");
        var body = new SceneObject("Body", unit);
        unit.Add<Recorder>();
        var machine = new StateMachine { machine = Machine.Find("Fighter") };
        unit.Add(machine);
        // Five steps of .1 s reach the curve's key .5:4, hence the height of 4 below.
        run.Host.Frames(5, .1f);
        Assert.Equal(4, body.LocalPosition.Y, 3);
        Assert.Equal(("IDLE", 1), (machine.StateName, machine.Get("CurrentState")));

        machine.Set("NextState", 2);
        // Empties the recorder, so that only calls made from here on are compared.
        Recorder.Take();
        run.Host.Frames(4, .1f);
        Assert.Equal("ATTACK", machine.StateName);
        run.Host.Frames(8, .1f);
        Assert.Equal("IDLE", machine.StateName);
        // The second mark lies at .4, exactly where the state ends, and must still be called,
        // once. Other calls of the recorder are filtered out.
        Assert.Equal("unit hit, unit end", string.Join(", ", Recorder.Take().Split(", ").Where(call => call.EndsWith("hit") || call.EndsWith("end"))));

        machine.Play("KO");
        // Two seconds are far more than KO's length of .1, yet 'hold' keeps the machine there.
        run.Host.Frames(20, .1f);
        Assert.Equal("KO", machine.StateName);
        machine.Set("Reset", true);
        run.Host.Frames();
        Assert.Equal(("IDLE", 0), (machine.StateName, machine.Get("Reset")));
    }

    [Fact]
    public void A_machine_tells_what_happened_in_its_order_and_may_be_sent_elsewhere_meanwhile()
    {
        using var run = new TestRun(("machines/Fighter.xml", Fighter));
        var unit = new SceneObject("unit");
        new SceneObject("Body", unit);
        unit.Add<Recorder>();
        var machine = new StateMachine { machine = Machine.Find("Fighter") };
        // The handlers are attached before the machine joins its object, otherwise the first
        // "entered IDLE" would be missed.
        machine.StateLeft += name =>
        {
            Recorder.Calls.Add("left " + name);
            // This Play comes in the middle of the return to IDLE. The expected list therefore has
            // "left IDLE" without an "entered IDLE" before it.
            if (name == "ATTACK") machine.Play("KO");
        };
        machine.StateEntered += name => Recorder.Calls.Add("entered " + name);
        unit.Add(machine);
        run.Host.Frames();
        machine.Play("ATTACK");
        run.Host.Frames(10, .1f);
        // The 'or' belongs to the pattern after 'is': of the recorder's calls only the two marks
        // pass.
        Assert.Equal("entered IDLE, left IDLE, entered ATTACK, unit hit, unit end, left ATTACK, left IDLE, entered KO",
            string.Join(", ", Recorder.Take().Split(", ").Where(call => !call.StartsWith("unit ") || call is "unit hit" or "unit end")));
    }

    [Fact]
    public void A_broken_machine_says_where()
    {
        using var run = new TestRun(("machines/Bad.xml",
            "<Machine>\n<State name='A'>\n<To state='B' /><Curve of='X' keys='0:1' /></State>\n<State name='C' end='dance' /></Machine>"));
        Machine.Find("Bad");
        // The missing state is reported last although it stands before 'dance': a target may be
        // declared further down, so it is looked up after the states are read. The curve's mistake
        // carries the line on which its State opens.
        Assert.Equal(["machines/Bad.xml:2: 'of' is written as \"path Component.Property\"", "machines/Bad.xml:4: Requested value 'dance' was not found.", "machines/Bad.xml:3: no state 'B'"],
            run.Errors.Select(error => error.ToString()));
    }

    /// <summary>
    /// A length of 108 here is 1 in the scene. At rotation 0 the hand is at x = 1; turned by 90
    /// degrees it stands above the body, at y = 1 + 1 = 2.
    /// </summary>
    const string Figure = """
        <Puppet mix=".2">
          <Bone name="body" at="0,108"> <Bone name="hand" at="108,0" /> </Bone>
          <Animation name="idle" length="1"> <Move bone="body" rotation="0:0" /> <Event at=".5" name="breath" /> </Animation>
          <Animation name="wave" length=".5"> <Move bone="body" rotation="0:90" /> </Animation>
        </Puppet>
        """;

    [Fact]
    public void A_puppet_plays_queues_and_mixes()
    {
        using var run = new TestRun(("puppets/Figure.xml", Figure));
        var puppet = new Puppet { data = PuppetData.Find("Figure"), playAtStart = "idle" };
        var heard = new List<string>();
        puppet.Completed += name => heard.Add(name + " done");
        puppet.EventRaised += heard.Add;
        new SceneObject("figure").Add(puppet);
        // 2.1 s: breath at .5 and 1.5, the ends of the loop at 1 and 2, and one frame beyond.
        run.Host.Frames(21, .1f);
        Assert.Equal(["breath", "idle done", "breath", "idle done"], heard);
        Assert.Equal(1, puppet.BonePosition("hand")!.Value.X, 3);

        heard.Clear();
        puppet.Play(0, "wave", loop: false);
        puppet.Queue(0, "idle", loop: true);
        // .1 s of a mix that takes .2 s.
        run.Host.Frames(1, .1f);
        Assert.InRange(puppet.BonePosition("hand")!.Value.X, .1, .9);   // half way from one to the other
        run.Host.Frames(2, .1f);
        Assert.Equal(2, puppet.BonePosition("hand")!.Value.Y, 3);
        // Now .6 s since Play: wave, .5 s long, is over and the queued idle has begun, but not yet
        // reached its breath at .5. The idle that was broken off does not count as completed.
        run.Host.Frames(3, .1f);
        Assert.Equal(["wave done"], heard);
        Assert.Equal("idle", puppet.Current(0)!.Name);
        Assert.Null(puppet.Play(0, "dance", loop: false));
    }

    [Fact]
    public void A_film_tells_how_far_it_is()
    {
        using var host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
        var film = new SceneObject("film").Add<Film>();
        var heard = new List<string>();
        // Load only asks for the film. Handlers attached after it still hear Ready, which comes
        // with a later frame.
        film.Load("prologue");
        film.Ready += () => heard.Add("ready");
        film.FirstFrameShown += () => heard.Add("first frame");
        film.Ended += () => heard.Add("ended");
        film.Failed += why => heard.Add("failed: " + why);
        host.Frames(5);
        Assert.Equal(["ready"], heard);

        film.Play();
        // 61 steps of 1/60 s would be 1.017 and miss the tolerance of .01, so one of these frames
        // does not advance the film.
        host.Frames(61);
        Assert.Equal(1, film.Position, .01f);
        Assert.Equal(10, film.Length, .01f);
        Assert.True(film.Object.GetInChildren<AudioSource>()!.IsPlaying);
        film.Pause();
        host.Frames(60);
        Assert.Equal(1, film.Position, .01f);
        film.Play();
        // Ten seconds for the nine that are left. The second Play must not announce a first frame
        // again.
        host.Frames(60 * 10);
        Assert.Equal(["ready", "first frame", "ended"], heard);
        Assert.False(film.IsPlaying);

        film.Load("epilogue");
        film.Play();
        host.Frames(2);
        Assert.Equal("failed: no clips/epilogue.json", heard[^1]);
    }
}
