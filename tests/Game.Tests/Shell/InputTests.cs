/*
 * Stacks small screens in a HeadlessHost and checks which of them hears a key, where the selection
 * goes and which hints appear. Open builds a screen with its InputManager, and AddButton gives it
 * buttons that write their name into the list heard when clicked. Heard returns that list as one
 * text and empties it, so each check covers only what has happened since the last. The managers
 * share the InputService made in the constructor, which must exist before the first screen is
 * opened.
 */
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>Small screens on top of each other, used by one device at a time.</summary>
public sealed class InputTests : IDisposable
{
    readonly HeadlessHost host = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
    /// <summary>
    /// Collects names in the order in which callbacks run, so a test can check sequence and number
    /// at once.
    /// </summary>
    readonly List<string> heard = [];
    readonly InputService service;

    public InputTests()
    {
        service = new SceneObject("InputService").Add<InputService>();
        host.Frames();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Reading empties the list, so a second call straight after gives an empty string.
    /// </summary>
    string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    string? Selected => host.Loop.Events.Selected?.Name;

    /// <summary>A screen whose buttons stand below each other, with Escape bound to its closing.</summary>
    InputManager Open(string name, params string[] buttons)
    {
        var screen = new SceneObject(name);
        screen.Add<Canvas>();
        // Each button stands 150 below the one before: three of them lie at 200, 50 and -100,
        // which is the order the arrow keys follow.
        for (int i = 0; i < buttons.Length; i++) AddButton(screen, buttons[i], new(0, 200 - 150 * i));
        var manager = screen.Add<InputManager>();
        manager.Init(null, true);
        manager.AssignFunctions(KBKeyTypes.OnEscapePressed, () =>
        {
            // Written before the screen goes, so the note "close A" shows who has heard Escape,
            // however the screen is taken down.
            heard.Add($"close {name}");
            manager.DeInit(true);
            screen.Destroy();
        }, "closeText");
        host.Frames();
        return manager;
    }

    /// <summary>
    /// Places a button on a screen and lets it write its own name when clicked, whichever device
    /// clicks it.
    /// </summary>
    Button AddButton(SceneObject screen, string name, Vector2 place)
    {
        var button = new SceneObject(name, screen);
        button.EnsureRect().Position = place;
        button.Add<Image>();
        button.Add<Button>().Clicked.Add(() => heard.Add(name));
        return button.Need<Button>();
    }

    // ---- Where the arrows lead ----

    [Fact]
    public void What_lies_beside_a_screen_is_reached_from_it_but_not_from_a_popup()
    {
        var counters = new SceneObject("Counters");
        counters.Add<Canvas>();
        AddButton(counters, "Gold", new(0, 400));
        var town = Open("Town", "Tavern");
        // Joins the counters to the town's navigation, although they stand on a canvas of their
        // own. Gold at 400 lies above Tavern at 200, so Down and then Up lead from Tavern to Gold.
        town.Reach(counters);
        host.Press(Key.Down);
        host.Press(Key.Up);
        Assert.Equal("Gold", Selected);

        Open("Popup", "Yes");
        host.Press(Key.Down);
        host.Press(Key.Up);
        // The popup has not been told to reach the counters, so Up stays on Yes, even though Gold
        // lies higher on the picture.
        Assert.Equal("Yes", Selected);
        host.Press(Key.Escape);
        host.Frames();
        // Closing the popup gives the town back the selection it had before.
        Assert.Equal("Gold", Selected);
        host.Press(Key.Down);
        Assert.Equal("Tavern", Selected);
    }

    [Theory]
    [InlineData(Key.Down)]
    [InlineData(Key.Up)]
    [InlineData(Key.Enter)]
    public void Where_a_screen_has_nothing_left_to_use_the_keys_begin_beside_it(Key key)
    {
        var buttons = new SceneObject("Buttons");
        buttons.Add<Canvas>();
        AddButton(buttons, "Gifts", new(0, 400));
        var talk = Open("Talk", "Topic");
        talk.Reach(buttons);
        // With its only button off, the talk offers nothing to select, so the first key goes to
        // what it reaches.
        talk.Object.GetInChildren<Button>()!.interactable = false;
        host.Press(key);
        Assert.Equal("Gifts", Selected);
    }

    // ---- Who hears the keys ----

    [Fact]
    public void Closing_a_screen_in_the_middle_leaves_the_keys_where_they_are()
    {
        Open("A");
        var middle = Open("B");
        Open("C");
        // B leaves from between the two others. C must go on hearing Escape, then A, and the third
        // press finds nobody.
        middle.DeInit(true);
        host.Frames();
        host.Press(Key.Escape);
        host.Press(Key.Escape);
        host.Press(Key.Escape);
        Assert.Equal("close C, close A", Heard());
    }

    [Fact]
    public void One_press_closes_one_screen()
    {
        Open("A");
        Open("B");
        // Holding Escape for 30 frames still counts as one press, so A stays open after B has
        // closed.
        host.Press(Key.Escape, frames: 30);
        Assert.Equal("close B", Heard());
    }

    [Fact]
    public void A_screen_that_is_destroyed_or_initialised_twice_leaves_no_dead_keys()
    {
        var first = Open("A");
        // Destroyed without DeInit: the service itself has to notice that B is gone and return to
        // A.
        Open("B").Object.Destroy();
        host.Frames(2);
        Assert.Equal(first, service.activeManager);
        first.Init(null, true);
        var top = Open("C");
        top.Init(null, true);
        // A single DeInit has to undo both calls of Init, or C would still take the Escape meant
        // for A.
        top.DeInit(true);
        host.Frames(2);
        host.Press(Key.Escape);
        Assert.Equal("close A", Heard());
    }

    [Fact]
    public void What_a_press_has_opened_does_not_read_it()
    {
        Open("A").AssignFunctions(KBKeyTypes.OnAKeyPressed, () =>
        {
            var opened = Open("B");
            opened.AssignFunctions(KBKeyTypes.OnAKeyPressed, () => heard.Add("B hears A"), "");
        }, "");
        var question = Open("C", "Ask");
        question.AssignFunctions(KBKeyTypes.OnEnterPressed, () => heard.Add("answered"), "confirmText");
        // The key goes down without a frame passing, so the callback is exchanged before anyone
        // has read it. Only the new one may run.
        host.Loop.Input.Keys.Set(Key.Enter, true);
        question.AssignFunctions(KBKeyTypes.OnEnterPressed, () => heard.Add("answered anew"), "confirmText");
        host.Frames();
        Assert.Equal("answered anew", Heard());
        question.DeInit(true);
        host.Frames();
        // Opens B from within A's callback. The same press must not reach B as well, and only the
        // next one does.
        host.Press(Key.A);
        Assert.Equal("", Heard());
        host.Press(Key.A);
        Assert.Equal("B hears A", Heard());
    }

    [Fact]
    public void Keys_rest_while_they_are_switched_off()
    {
        Open("A", "Yes").AssignFunctions(KBKeyTypes.OnMouseButtonPressed, () => heard.Add("click"), "");
        host.Press(Key.Down);
        // Switches off the keys but not the mouse: Enter and Escape go unheard, while
        // MouseButtonPressed still runs its callback. The selection outlasts the pause, so Enter
        // clicks Yes afterwards.
        service.isKBNavActive = false;
        host.Press(Key.Enter);
        host.Press(Key.Escape);
        service.MouseButtonPressed();
        Assert.Equal("click", Heard());
        service.isKBNavActive = true;
        host.Press(Key.Enter);
        Assert.Equal("Yes", Heard());
    }

    // ---- Screens by one device alone ----

    public static TheoryData<Enum, Enum, Enum, Enum> Hands => new()
    {
        { Key.Down, Key.Up, Key.Enter, Key.Escape },
        { PadButton.Down, PadButton.Up, PadButton.A, PadButton.B },
    };

    /// <summary>
    /// Lets one theory serve both devices, since a key and a pad button share only the type Enum.
    /// Anything that is not a PadButton must be a Key, or the cast throws.
    /// </summary>
    void Press(Enum key)
    {
        if (key is PadButton button) host.Press(button);
        else host.Press((Key)key);
    }

    /// <summary>
    /// The first arrow selects One and the second Two, which then hears two confirms. The upper
    /// screen begins without a selection and keeps the arrows to itself; closing it returns to Two,
    /// from where Down leads to Three.
    /// </summary>
    [Theory, MemberData(nameof(Hands))]
    public void Keys_or_gamepad_alone_go_through_a_screen_and_back(Enum down, Enum up, Enum confirm, Enum back)
    {
        Open("Below", "One", "Two", "Three");
        Press(down);
        Press(down);
        Press(confirm);
        Press(confirm);   // a list is gone through by many Enters
        Assert.Equal(("Two", "Two, Two"), (Selected, Heard()));

        Open("Above", "Yes", "No");
        Assert.Null(Selected);
        Press(up);
        Press(down);   // there is more below, but not on this screen
        Press(confirm);
        Press(back);
        host.Frames();
        Assert.Equal(("Two", "No, close Above"), (Selected, Heard()));
        Press(down);
        Assert.Equal("Three", Selected);
    }

    [Fact]
    public void The_pointer_alone_leaves_no_selection_behind()
    {
        var listed = Open("A", "One", "Two");
        // Initialises the screen a second time with a list of its controls, so that a click is
        // also tested on listed ones.
        listed.Init(listed.Object.Children, true);
        host.Click("Two");
        Assert.Equal((null, "Two"), (Selected, Heard()));
        Open("B", "Yes");
        host.Click("Yes");
        // Nothing is selected after a click, so the first arrow begins at the button under the
        // pointer.
        host.Press(Key.Up);   // takes over where the pointer was
        Assert.Equal("Yes", Selected);
    }

    /// <summary>
    /// Enter on a selected control clicks it and normally goes no further. With CallEnterCallback
    /// the screen's own callback runs too, after the click.
    /// </summary>
    [Theory]
    [InlineData(false, "Yes")]
    [InlineData(true, "Yes, enter")]
    public void An_enter_that_clicks_a_control_is_spent(bool callBoth, string expected)
    {
        var screen = Open("A", "Yes");
        screen.AssignFunctions(KBKeyTypes.OnEnterPressed, () => heard.Add("enter"), "");
        screen.CallEnterCallback = callBoth;
        host.Press(Key.Down);
        host.Press(Key.Enter);
        Assert.Equal(expected, Heard());
    }

    [Fact]
    public void The_confirm_button_goes_on_with_a_story_only_while_nothing_is_selected()
    {
        var story = Open("Story", "Auto");
        story.AssignFunctions(KBKeyTypes.OnSpacePressed, () => heard.Add("next"), "");
        // With nothing selected the button counts as Space and the story goes on. Once Down has
        // selected Auto, the same button clicks it and the story stays where it is.
        host.Press(PadButton.A);
        host.Press(PadButton.Down);
        host.Press(PadButton.A);
        Assert.Equal("next, Auto", Heard());
    }

    /// <summary>
    /// Both callbacks do the same thing, so a confirm button that reached both would write "on"
    /// twice for one press. Two presses must give exactly two.
    /// </summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    [InlineData(PadButton.A)]
    public void One_press_goes_on_once_where_enter_and_space_do_the_same(Enum confirm)
    {
        var film = Open("Film", "Subtitles");
        film.AssignFunctions(KBKeyTypes.OnEnterPressed, () => heard.Add("on"), "");
        film.AssignFunctions(KBKeyTypes.OnSpacePressed, () => heard.Add("on"), "");
        film.Object.Find("Subtitles")!.Add<SelectionHandler>();
        host.Frames();
        Press(confirm);
        Press(confirm);
        Assert.Equal("on, on", Heard());
        if (confirm is Key.Space) return;   // it clicks nothing
        // Down selects the control, and from then on confirming clicks it and leaves both
        // callbacks alone.
        Press(PadButton.Down);
        Press(confirm);
        Assert.Equal("Subtitles", Heard());
    }

    [Fact]
    public void Holding_a_trigger_moves_a_pointer_that_clicks()
    {
        host.Loop.Templates.Find("Common/PadCursor")!.Copy();
        Open("A", "One", "Two");
        // While the trigger is held, the stick moves a pointer and the confirm button clicks what
        // lies under it. Releasing the trigger gives the pad back to the selection.
        host.Pad[PadAxis.RightTrigger] = 1;
        host.Pad[PadAxis.LeftY] = 1;
        host.Frames(3);
        host.Until(() => host.Loop.Events.Hovered?.Name == "One", 1);
        host.Pad[PadAxis.LeftY] = 0;
        host.Press(PadButton.A);
        host.Frames();
        Assert.Equal("One", Heard());
        host.Pad[PadAxis.RightTrigger] = 0;
        host.Frames(2);
        Assert.True(host.Loop.Events.PadNavigation);
    }

    // ---- Lists and sections ----

    [Fact]
    public void Listed_controls_follow_their_neighbours_and_step_over_what_is_off()
    {
        var screen = new SceneObject("A");
        screen.Add<Canvas>();
        Button low = AddButton(screen, "Low", new(0, -200)), off = AddButton(screen, "Off", new(0, 0)), high = AddButton(screen, "High", new(0, 200));
        off.interactable = false;
        var manager = screen.Add<InputManager>();
        // Low leads up to Off and High leads down to Low; High has no entry for up. Off cannot be
        // used, so Up from Low has to pass on to High.
        foreach (var button in new[] { low, off, high })
            manager.navButtons.Add(new NavigatableButton
            {
                buttonObj = button.Object,
                objSelectUp = { isAuto = true, obj = button == low ? off : null },
                objSelectDown = { obj = button == high ? low : null },
            });
        // Says where a key begins when nothing is selected. Down takes the second value, Low,
        // while Right has none in either profile and selects nothing. Left has none here and falls
        // back on the third value of backupNavProfile, High.
        manager.navProfile = new(low, low, null, null);
        manager.backupNavProfile = new(null, null, high, null);
        manager.Init(null, true);
        host.Press(Key.Right);
        Assert.Null(Selected);
        host.Press(Key.Down);
        host.Press(Key.Up);
        Assert.Equal("High", Selected);
        host.Press(Key.Up);   // no way round
        Assert.Equal("High", Selected);
        host.Press(Key.Down);
        Assert.Equal("Low", Selected);
        EventSystem.Current.Select(null);
        // The remembered button is cleared along with the selection, so that Left starts from
        // nothing and has to use the backup profile.
        manager.currentButton = null;
        host.Press(Key.Left);
        Assert.Equal("High", Selected);
    }

    [Fact]
    public void Sections_lead_into_a_panel_and_back()
    {
        var screen = Open("A", "Tab");
        var tab = screen.Object.Find("Tab")!;
        Button first = AddButton(screen.Object, "First", new(300, 0)), last = AddButton(screen.Object, "Last", new(300, -150));
        screen.navProfile = new(null, tab.Need<Button>(), null, null);
        screen.Init([tab], true);
        // Only adds the section; the keys stay with the tab until SectionUp moves on to it.
        screen.AddSection([first.Object, last.Object]);
        screen.SectionUp();
        screen.SectionUp();   // there is no further one
        // The second SectionUp has no section to go to and changes nothing, so the number stays at
        // 1.
        Assert.Equal((1, false), (screen.currentSection, screen.IsInRootSection(0)));
        host.Press(Key.Right);
        Assert.Equal("First", Selected);
        screen.SectionDown();
        host.Press(Key.Down);
        Assert.Equal("Tab", Selected);
        screen.RemoveToppestSection();
        // One call more than there are added sections: the root section with the tab has to
        // survive it. The handler that the section had put on First is taken away again.
        screen.RemoveToppestSection();
        Assert.Equal([tab], screen.navButtons.Select(button => button.buttonObj));
        Assert.Null(first.Get<SelectionHandler>());
    }

    // ---- Hints ----

    [Fact]
    public void Hints_show_the_device_in_use()
    {
        var screen = Open("A");
        screen.AssignFunctions(KBKeyTypes.OnEscapePressed, () => { }, "another");
        // Assigning Escape a second time adds no second entry, and the tag given first is the one
        // that stays.
        Assert.Equal("closeText", Assert.Single(screen.RegisteredEvents).localizationTag);
        Image escape = new SceneObject("Escape", screen.Object).Add<Image>(), enter = new SceneObject("Enter", screen.Object).Add<Image>();
        screen.Object.Add(new ConsoleHintPlacer
        {
            places = [new() { keyType = KBKeyTypes.OnEscapePressed, hintImg = escape }, new() { keyType = KBKeyTypes.OnEnterPressed, hintImg = enter }],
        });
        host.Frames();
        // Enter has no function yet, so its hint is hidden; it appears as soon as one is assigned.
        Assert.Equal(("HINT_Keyboard_OnEscapePressed", false), (escape.Sprite?.Name, enter.Object.ActiveSelf));
        screen.AssignFunctions(KBKeyTypes.OnEnterPressed, () => { }, "");
        host.Press(PadButton.Up);
        Assert.Equal(("HINT_XBOX_OnEscapePressed", "HINT_XBOX_OnEnterPressed"), (escape.Sprite?.Name, enter.Sprite?.Name));
        // The chosen picture set shows only while the gamepad is in use. The next key press brings
        // the keyboard pictures back in spite of it.
        Preferences.Current.SetInt("v11" + GameConstants.HINT_ASSET_TYPE, 2);   // the player has chosen others
        host.Frames();
        Assert.Equal("HINT_PS4_OnEscapePressed", escape.Sprite?.Name);
        host.Press(Key.Up);
        screen.RemoveFunction(KBKeyTypes.OnEnterPressed);
        host.Frames();
        Assert.Equal(("HINT_Keyboard_OnEscapePressed", false), (escape.Sprite?.Name, enter.Object.ActiveSelf));
    }

    [Fact]
    public void The_hint_bar_says_what_the_keys_do()
    {
        SqlText.Init();
        var screen = Open("A");
        screen.AssignFunctions(KBKeyTypes.OnEnterPressed, () => { }, "hintSelect");
        screen.AssignFunctions(KBKeyTypes.OnSpacePressed, () => { }, "");
        var bar = host.Loop.Templates.Find("Common/HintBar")!.Copy(screen.Object);
        host.Frames();
        // Space has a function but an empty tag, so it gets no row. The others stand in the order
        // in which they were assigned.
        Assert.Equal(["Close", "Select"], bar.GetAllInChildren<ConsoleHintScript>().Select(row => row.hintDescription!.Get<Label>()!.Text));
        host.SavePicture(PictureFile("hints.png"));
        screen.RemoveFunction(KBKeyTypes.OnEscapePressed);
        host.Frames();
        Assert.Single(bar.GetAllInChildren<ConsoleHintScript>());

        // A selected button tells by itself how it is clicked.
        screen.RemoveFunction(KBKeyTypes.OnEnterPressed);
        screen.AssignFunctions(KBKeyTypes.OnEscapePressed, () => { }, "closeText");
        // Enter has no function of its own any more, so the Select row comes from the selected
        // button alone, and it stands before Close.
        new SceneObject("Button", screen.Object).Add<Button>().Select();
        host.Frames(2);
        Assert.Equal(["Select", "Close"], bar.GetAllInChildren<ConsoleHintScript>().Select(row => row.hintDescription!.Get<Label>()!.Text));
    }

    /// <summary>
    /// Creates the folder if it is not there yet and does nothing to an existing one, so each
    /// picture can ask for its path by itself.
    /// </summary>
    static string PictureFile(string name) => Path.Combine(Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Pictures")).FullName, name);

    // ---- Spotlight ----

    [Fact]
    public void The_spotlight_leaves_one_way()
    {
        Open("A", "One", "Two", "Three");
        var mask = host.Loop.Templates.Find("Common/Spotlight")!.Copy().Need<CircleMaskHandler>();
        // Notes the state of the mask at the moment of the click: False shows that the mask is
        // already down when the listeners run, so a listener can show the next one.
        mask.OnMaskCircleClick.Add(() => heard.Add($"hole, mask {mask.Mask}"));
        var target = host.Loop.Scenes.Active.Find("A/One")!;
        mask.ShowMask(target, 1, 1);
        host.Frames();
        // The mask lies over everything but its hole, so a click on Three is refused and the
        // message says why.
        Assert.Contains("lies in front", Assert.Throws<InvalidOperationException>(() => host.Click("Three")).Message);
        host.Press(Key.Escape);
        host.Press(Key.Down);
        host.Press(Key.Tab);
        // Escape, the arrow and Tab are all swallowed while the mask is up; Enter alone acts, as a
        // click into the hole.
        Assert.Equal("", Heard());
        host.Press(Key.Enter);
        Assert.Equal("hole, mask False", Heard());

        mask.ShowMask(target, 1, 1);
        host.Frames();
        host.SavePicture(PictureFile("spotlight.png"));
        host.Click("Hole");
        Assert.Equal("hole, mask False", Heard());
        // With the mask gone, clicks and keys reach the screen below again.
        host.Click("Three");
        host.Press(Key.Escape);
        Assert.Equal("Three, close A", Heard());
    }
}
