/*
 * Plays scene loads and screen fades against each other, frame by frame, and checks what is left
 * at the end: which scene arrived, how dark the screen is and whether input is blocked. The
 * constructor opens a small scene with the services, clears the screen and begins to note arrivals
 * in a shared list of events. Each test then gives orders to TransitionHandler and SceneService,
 * lets time pass with Play and compares the list or the state of the screen. An order by itself
 * takes no time, so a test that skips Play sees only what happened within the call.
 */
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Core;

public sealed class SceneChangeTests : IDisposable
{
    /// <summary>
    /// InputService stands under the ServicesRoot, and A and B bring none of their own. Tests that
    /// ask for it after a load therefore count on it outliving this scene.
    /// </summary>
    const string Services = """
        <Scene>
          <Object name="Scenes"><SceneService /></Object>
          <Object name="Keep"><ServicesRoot /><Object name="Input"><InputService /></Object><Object name="Assets"><AssetService /></Object></Object>
          <Object name="Camera"><Camera /><TransitionHandler /></Object>
        </Scene>
        """;
    const string Place = """<Scene><Object name="Camera"><Camera /><TransitionHandler /></Object></Scene>""";

    readonly GameRun run = new(("scenes/first.xml", Services), ("scenes/A.xml", Place), ("scenes/B.xml", Place));
    readonly List<string> events = [];

    public SceneChangeTests()
    {
        // The listener comes after the scene has opened, so that the list starts empty and holds
        // only the loads a test asks for.
        run.Open("first");
        TransitionHandler.Instance!.SetSceneToWhite();
        SceneService.Instance!.OnSceneLoaded.Add(scene => events.Add("loaded " + scene.Name));
    }

    /// <summary>
    /// Asked for anew at each use, since A and B have a TransitionHandler of their own and a kept
    /// reference could belong to a scene that has gone.
    /// </summary>
    static TransitionHandler Transition => TransitionHandler.Instance!;
    static SceneService Service => SceneService.Instance!;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Counts 60 frames to the second, so .1 gives 6 frames and .05 gives 3.
    /// </summary>
    void Play(double seconds) => run.Host.Frames((int)Math.Round(seconds * 60));

    /// <summary>
    /// A full fade is black at 0.2 seconds, begins to clear at 0.7 and is clear at 0.9, so the
    /// three moments fall into its three phases.
    /// </summary>
    [Theory]
    [InlineData(.1)]   // while it gets dark
    [InlineData(.4)]   // in the dark
    [InlineData(.8)]   // while it gets light
    public void Fades_that_overlap_end_with_a_clear_screen_and_free_hands(double later)
    {
        int black = 0;
        Transition.OnFadeOutDone.Add(() => black++);
        Transition.FadeOutScene(true);
        Play(later);
        Transition.FadeOutScene(true);
        Play(2);
        Assert.False(Transition.Transitioning || Transition.IsScreenBlack() || Transition.HasInputBlock());
        Assert.True(black > 0);
    }

    /// <summary>A popup that fades out while its scene goes, for one.</summary>
    [Fact]
    public void A_scene_that_shows_at_once_can_be_clicked_whatever_held_the_one_before()
    {
        // The test does not take this block back itself. Loading A with isSkipFadeIn has to do it
        // and give keyboard navigation back as well.
        Transition.CreateInputBlock();
        Service.LoadScene("A", fadeOut: false, fadeIn: false, isSkipFadeIn: true);
        Play(.1);
        Assert.Null(InputService.Instance!.blockObject.Live());
        Assert.True(InputService.Instance.isKBNavActive);
    }

    [Fact]
    public void Who_waits_for_the_dark_is_not_forgotten_when_it_gets_light_before()
    {
        // The light is ordered at .1, before the screen is black at 0.2. The listener must still
        // be called, and once, or code that waits for the dark would hang.
        int black = 0;
        Transition.OnFadeOutDone.Add(() => black++);
        Transition.FadeOutScene(false);
        Play(.1);
        Transition.FadeInScene(false);
        Play(1);
        Assert.Equal(1, black);
        Assert.False(Transition.IsScreenBlack() || Transition.HasInputBlock());
    }

    [Fact]
    public void A_full_fade_tells_its_four_moments_and_blocks_input_meanwhile()
    {
        // Times count from here, rounded to a tenth and written with a point whatever the culture
        // of the machine. The screen takes 0.2 seconds to darken, stays black for 0.5 and clears
        // in 0.2, which gives 0.2, 0.7 and 0.9. The checks inside the listeners demand that the
        // state is already right when they are called.
        double start = Time.Now;
        void Note(string what) => events.Add(FormattableString.Invariant($"{what} {Time.Now - start:0.0}"));
        Transition.OnFadeOutStart.Add(() => Note("out"));
        Transition.OnFadeOutDone.Add(() => { Note("black"); Assert.True(Transition.IsScreenBlack()); });
        Transition.OnFadeInStart.Add(() => Note("in"));
        Transition.OnFadeInDone.Add(() => { Note("clear"); Assert.False(Transition.Transitioning); });

        Transition.FadeOutScene(true);
        // The start is told within the call itself, before a frame has run, and keyboard
        // navigation is off from then on.
        Assert.Equal(["out 0.0"], events);
        Assert.False(InputService.Instance!.isKBNavActive);
        Play(2);
        Assert.Equal(["out 0.0", "black 0.2", "in 0.7", "clear 0.9"], events);
        Assert.False(Transition.HasInputBlock());
        Assert.True(InputService.Instance!.isKBNavActive);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(.05)]
    [InlineData(.1)]
    public void A_fade_out_takes_over_from_a_fade_in(double when)
    {
        Transition.SetSceneToBlack(false);
        Transition.FadeInScene(false);
        Play(when);
        // The darkness reached so far is where the new fade has to start. Beginning again from a
        // clear screen would drop the value below it and show as a flash.
        float darkness = GameLoop.Current.Scenes.Find<ScreenPass>()!.Fade;
        Transition.FadeOutScene(true);
        Assert.InRange(GameLoop.Current.Scenes.Find<ScreenPass>()!.Fade, darkness - .01f, 1);   // no flash
        Play(2);
        Assert.False(Transition.IsScreenBlack());
        Assert.False(Transition.Transitioning || Transition.HasInputBlock());
    }

    [Fact]
    public void A_fade_waits_for_short_frames_but_not_for_ever()
    {
        // A frame of .3 seconds is longer than the whole darkening of 0.2, which would then be
        // over in one step. So the fade has not begun after three such frames, but it must be
        // finished after twenty more.
        run.Host.Frames(1, .3f);
        Transition.FadeOutScene(false);
        run.Host.Frames(3, .3f);
        Assert.False(Transition.Transitioning);
        run.Host.Frames(20, .3f);
        Assert.True(Transition.IsScreenBlack());
    }

    [Fact]
    public void Blocks_are_counted()
    {
        // Two blocks need two calls to go: after the first call one still holds the input, after
        // the second the object itself is gone.
        Transition.CreateInputBlock();
        Transition.CreateInputBlock();
        Transition.DestroyInputBlock(false);
        Assert.True(Transition.HasInputBlock());
        Transition.DestroyInputBlock(false);
        Assert.Null(InputService.Instance!.blockObject);
    }

    [Fact]
    public void Actions_wait_for_their_scene_and_run_before_it_is_told()
    {
        // A has to be the current scene first, since the return action given with the load of B
        // belongs to the scene that is left. Clearing the list drops the arrival of A.
        Service.LoadScene("A");
        Play(2);
        events.Clear();

        Service.LoadScene("B", () => events.Add("after B"), () => events.Add("back in A"));
        Service.AddReturnAction("A", () => events.Add("newest"));
        // The load waits for the dark, so the old scene is still current right after the request.
        Assert.Equal("A", Service.CurrentScene);
        Play(2);
        Assert.Equal(["after B", "loaded B"], events);
        Assert.False(Transition.IsScreenBlack());

        // Return actions run with the latest first: "newest" was added after "back in A" and comes
        // before it. Both come before the listeners hear of the scene.
        Service.LoadScene("A", fadeOut: false, fadeIn: false);
        Play(.1);
        Assert.Equal(["after B", "loaded B", "newest", "back in A", "loaded A"], events);
        Assert.True(Transition.IsScreenBlack());   // until something fades it in
    }

    [Fact]
    public void The_last_of_several_requests_wins_and_loads_once()
    {
        // A is still waiting for the dark when B is asked for, so it is dropped together with its
        // action. The second request for B replaces the first, and the action runs once.
        Service.LoadScene("A", () => events.Add("after A"));
        Play(.1);
        Service.LoadScene("B", () => events.Add("after B"));
        Service.LoadScene("B", () => events.Add("after B"));
        Play(3);
        Assert.Equal(["after B", "loaded B"], events);
    }

    /// <summary>In any order and at any moment: dark (and it stays so), blink (dark and back), light, load.</summary>
    [Theory]
    [InlineData("load")]
    [InlineData("dark load")]
    [InlineData("dark .1 load")]
    [InlineData("dark .4 load")]
    [InlineData("dark 2 load")]
    [InlineData("blink .1 load")]
    [InlineData("blink .4 load")]
    [InlineData("blink .8 load")]
    [InlineData("dark .4 light load")]
    [InlineData("dark .4 light .1 load")]
    [InlineData("dark .1 light .1 load")]
    [InlineData("dark 2 light .1 dark .1 load")]
    [InlineData("blink .4 light load")]
    [InlineData("dark 2 light .1 load .05 dark")]
    [InlineData("dark 2 light .1 load load")]
    [InlineData("load dark")]
    [InlineData("load .1 dark")]
    [InlineData("load .1 light")]
    [InlineData("load .1 blink")]
    [InlineData("load .1 light .1 blink")]
    public void A_scene_arrives_once_whatever_fades(string orders)
    {
        // A word is an order and a number is seconds to play. "dark 2 light .1 load" waits until
        // it is fully dark, starts the light and asks for the scene 6 frames later.
        foreach (string order in orders.Split(' '))
        {
            if (order == "dark") Transition.FadeOutScene(false);
            else if (order == "blink") Transition.FadeOutScene(true);
            else if (order == "light") Transition.FadeInScene(false);
            else if (order == "load") Service.LoadScene("A");
            else Play(double.Parse(order));
        }
        Play(3);
        Assert.Equal(["loaded A"], events);
        Assert.False(Transition.IsScreenBlack() || Transition.Transitioning || Transition.HasInputBlock());
        Assert.True(InputService.Instance!.isKBNavActive);

        // One more full fade brings out a request that was left behind: it would load at the next
        // dark and add a second "loaded A".
        Transition.FadeOutScene(true);   // and nothing comes later
        Play(2);
        Assert.Equal(["loaded A"], events);
    }

    [Fact]
    public void A_scene_asked_for_while_it_gets_light_waits_for_the_light()
    {
        // Unlike a plain fade out, which takes over from a fade in, a load lets the light finish
        // first. Hence "clear" comes before "black".
        Transition.SetSceneToBlack(false);
        Transition.OnFadeInDone.Add(() => events.Add("clear"));
        Transition.OnFadeOutDone.Add(() => events.Add("black"));
        Transition.FadeInScene(false);
        Play(.1);
        Service.LoadScene("A");
        Play(2);
        Assert.Equal(["clear", "black", "loaded A"], events);
    }

    [Fact]
    public void What_needs_the_dark_or_the_light_finds_it_also_while_the_game_stands_still()
    {
        // With game time at a standstill the fades have to run on another clock. The screen is
        // clear at first, yet OnceClear does not run at once, because OnceDark has already asked
        // for the dark.
        Time.Scale = 0;
        Transition.OnceDark(() => events.Add($"dark {Transition.IsScreenBlack()}"));
        Transition.OnceClear(() => events.Add($"clear {!Transition.IsScreenBlack()}"));
        Assert.Empty(events);
        Play(2);
        Assert.Equal(["dark True", "clear True"], events);
        // With no fade under way and a clear screen, the action runs within the call.
        Transition.OnceClear(() => events.Add("at once"));
        Assert.Equal(3, events.Count);
    }

    [Fact]
    public void An_unknown_scene_is_refused_before_the_screen_goes_dark()
    {
        Assert.Throws<ArgumentException>(() => Service.LoadScene("nowhere"));
        Assert.False(Transition.Transitioning);
    }
}
