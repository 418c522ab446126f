/*
 * Uses the scene "controls" as a player would and compares what its controls report. The
 * constructor loads the scene and lets buttons and toggles write to one list, which Heard returns
 * and empties, so an assertion covers what happened since the last one. Input goes through the
 * host, which finds controls by name and runs frames, and reactions are read from that list, from
 * the selection or from the controls' values. Changes made directly to the scene need a frame
 * before their layout can be relied on. The last tests look at pixels instead.
 */
using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime.Tests;

/// <summary>One screen with every control and every kind of motion, used by pointer, keys and gamepad.</summary>
public sealed class ControlTests : IDisposable
{
    static readonly string Content = Borrow();   // once: Windows keeps fonts that are in use

    readonly HeadlessHost host = new(Content);
    readonly List<string> heard = [];
    readonly SceneObject screen;

    public ControlTests()
    {
        var errors = new List<ContentError>();
        // Set before the scene is loaded, or mistakes in its templates would not reach the list.
        host.Loop.Templates.Report = errors.Add;
        host.Loop.Scenes.Load("controls");
        host.Frames();
        Assert.Empty(errors);
        screen = host.Loop.Scenes.Find("Screen")!;
        // Inactive ones are included because Close sits in a popup that is still switched off.
        foreach (var button in screen.GetAllInChildren<Button>(includeInactive: true)) button.Clicked.Add(() => heard.Add(button.Name));
        foreach (var toggle in screen.GetAllInChildren<Toggle>()) toggle.Changed.Add(on => heard.Add($"{toggle.Name} {on}"));
    }

    /// <summary>This project's own screens with the pictures and fonts of the game.</summary>
    static string Borrow()
    {
        string own = Path.Combine(AppContext.BaseDirectory, "Content"), game = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
        string[] borrowed = ["Bundles/ui", "Bundles/cow", "puppets/Vuvad.xml", "clips/prologue.json", "clips/prologue.ogg"];
        foreach (var file in Directory.GetFiles(Path.Combine(game, "fonts")).Concat(borrowed.Select(name => Path.Combine(game, name))))
        {
            // Keeps the path below the game's folder, so names in the scene lead to the copies as
            // they would to the originals.
            string copy = Path.Combine(own, Path.GetRelativePath(game, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);   // it lies in a folder
            File.Copy(file, copy, overwrite: true);
        }
        return own;
    }

    public void Dispose() => host.Dispose();

    SceneObject? Selected => host.Loop.Events.Selected;

    string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    /// <summary>
    /// Row 0 shows "1. A letter...": names count from zero, texts from one. The frame at the end
    /// lays the rows out, without which their positions and the height of the list would not be
    /// valid.
    /// </summary>
    SceneObject FillList(int count)
    {
        var rows = screen.Find("Side/List/Window/Rows")!;
        for (int i = 0; i < count; i++)
        {
            var row = host.Loop.Templates.Find("Row")!.Copy(rows);
            row.Name = $"Row {i}";
            row.Need<Button>().Clicked.Add(() => heard.Add(row.Name));
            row.Find("Text")!.Need<Label>().Text = $"{i + 1}. A letter from the castle";
        }
        host.Frames();
        return rows;
    }

    [Fact]
    public void A_control_is_taken_over_and_given_back()
    {
        var start = screen.Find("Panel/Buttons/Start")!.Need<Button>();
        object lesson = new(), other = new();
        // Overrides lie on top of each other, each under the object that owns it. Click stands in
        // for the button's own listeners and Then runs after it.
        start.Override(new(lesson) { Click = () => heard.Add("lesson"), Then = () => heard.Add("then") });
        start.Override(new(other) { Interactable = false });
        Assert.Throws<InvalidOperationException>(() => host.Click("Start"));
        // Writes the button's own setting beneath the overrides, so the button stays refused until
        // 'other' is released.
        start.interactable = true;   // whoever fills it anew does not know
        // Set replaces the listeners, including the one from the constructor, so "Start" is not
        // heard again in this test.
        start.Clicked.Set(() => heard.Add("refilled"));
        Assert.False(start.IsInteractable);
        start.Release(other);
        host.Click("Start");
        start.Release(lesson);
        // Releasing twice changes nothing.
        start.Release(lesson);
        host.Click("Start");
        Assert.Equal("lesson, then, refilled", Heard());
    }

    [Fact]
    public void The_pointer_uses_every_control()
    {
        host.Click("Start");
        // The right button must not click.
        host.Click("Start", PointerButton.Right);
        host.Click("Picture");
        // Picture and Sound exclude each other. The first click switches both; the second finds
        // Picture on already and reports nothing, since one of them stays on.
        host.Click("Picture");
        host.Click("Check");
        Assert.Equal("Start, Sound False, Picture True, Check False", Heard());
        Assert.Equal(screen.Find("Panel/Check"), Selected);
        host.Click("Name");
        host.Type("Ännchen");
        Assert.Equal("Ännchen", screen.Find("Panel/Name")!.Need<TextEntry>().Text);

        var volume = screen.Find("Panel/Volume")!.Need<Slider>();
        // The distance is meant for a screen 1920 wide and scaled to the real surface: at a width
        // of 960 it would be 250 pixels.
        host.Drag("Knob", new Vector2(500, 0) * host.Loop.Renderer.Surface.X / 1920);
        Assert.Equal(100, volume.Value);
        // A click by name lands in the middle of the control, hence 50.
        host.Click("Volume");
        Assert.Equal(50, volume.Value);
        // Clicking where there is no control clears the selection.
        host.Click("Panel");
        Assert.Null(Selected);
    }

    [Fact]
    public void Keys_alone_use_every_control()
    {
        screen.Find("Panel/Buttons/Start")!.Need<Selectable>().Select();
        host.Press(Key.Enter);
        host.Press(Key.Right);   // that one is switched off
        Assert.Equal("Start", Selected!.Name);
        host.Press(Key.Down);
        host.Press(Key.Right);
        host.Press(Key.Enter);
        Assert.Equal("Start, Sound False, Picture True", Heard());
        host.Press(Key.Down);
        Assert.Equal("Volume", Selected.Name);
        // 45 frames are .75 s, with steps at 0, .4, .52 and .64; the next would come at .76. Four
        // steps of 10 on top of 40 make 80.
        host.Press(Key.Right, frames: 45);   // held: at once, after 0.4 s, then every 0.12 s
        Assert.Equal(40 + 10 * 4, Selected.Need<Slider>().Value);
        host.Press(Key.Down);
        host.Type("Anna");
        host.Press(Key.Enter);   // the field gives the keys back
        host.Press(Key.Down);
        host.Press(Key.Enter);
        Assert.Equal(("Anna", "Check False"), (screen.Find("Panel/Name")!.Need<TextEntry>().Text, Heard()));

        // From here on the arrows move nothing and Enter presses nothing, though the selection
        // stays.
        host.Loop.Events.KeyNavigation = false;
        host.Press(Key.Up);
        host.Press(Key.Enter);
        Assert.Equal(("Check", ""), (Selected.Name, Heard()));
    }

    [Fact]
    public void A_gamepad_moves_by_cross_and_stick()
    {
        screen.Find("Panel/Buttons/Start")!.Need<Selectable>().Select();
        host.Press(PadButton.Down);
        host.Pad[PadAxis.LeftX] = .9f;
        // Five frames are shorter than the wait before a held direction repeats, so the stick
        // moves one step only.
        host.Frames(5);
        host.Pad[PadAxis.LeftX] = 0;
        host.Press(PadButton.A);
        Assert.Equal(("Picture", "Sound False, Picture True"), (Selected!.Name, Heard()));
    }

    [Fact]
    public void What_is_covered_blocked_or_switched_off_cannot_be_clicked()
    {
        // The host refuses a click that could not reach its control, and the message names the
        // reason.
        string Refusal(string control) => Assert.Throws<InvalidOperationException>(() => host.Click(control)).Message;
        Assert.Contains("switched off", Refusal("Again"));
        // Close exists, but its popup is inactive, and the host looks only among what is shown.
        Assert.Contains("nothing of this name", Refusal("Close"));

        screen.Find("Popup")!.SetActive(true);
        Assert.Contains("'Screen/Popup' lies in front", Refusal("Start"));
        host.Click("Close");
        Assert.Equal("Close", Heard());

        var group = screen.Find("Popup")!.Add<CanvasGroup>();
        // The popup is still drawn in front but lets the pointer through to Start.
        group.blocksPointer = false;
        host.Click("Start");
        Assert.Equal("Start", Heard());
    }

    [Fact]
    public void A_press_is_not_read_by_what_it_opened()
    {
        var popup = screen.Find("Popup")!;
        var start = screen.Find("Panel/Buttons/Start")!.Need<Button>();
        start.Clicked.Add(() =>
        {
            popup.SetActive(true);
            popup.Find("Close")!.Need<Selectable>().Select();
        });
        start.Select();
        // Enter stays down for two more frames after Close was selected. That same press must not
        // go on to click Close.
        host.Press(Key.Enter, frames: 3);
        Assert.Equal(("Start", "Close"), (Heard(), Selected!.Name));
    }

    [Fact]
    public void A_long_list_scrolls_by_wheel_drag_bar_and_keys()
    {
        var rows = FillList(500);
        var view = screen.Find("Side/List")!.Need<ScrollView>();
        int moves = 0;
        view.Moved.Add(_ => moves++);
        // Each row takes 78 including a gap of 6, and there is no gap after the last: 500 * 78 - 6
        // = 38994.
        Assert.Equal(500 * 78 - 6, rows.Rect!.Height);
        // 1 is the top of the list and 0 its end, while Offset counts downwards from the top.
        Assert.Equal(1, view.VerticalPosition);
        Assert.Throws<InvalidOperationException>(() => host.Click("Row 499"));   // far below the window

        // Two notches move the list by 240, spread over many frames. Moved is heard along the way,
        // but not more than once a frame.
        host.Scroll("Row 3", -2);
        host.Frames(90);
        Assert.Equal(240, view.Offset.Y, 1f);
        Assert.InRange(moves, 10, 90);

        host.Drag("Row 6", new Vector2(0, -200));   // a drag that begins on a button scrolls and does not click
        Assert.Equal("", Heard());
        host.Frames(60);   // it runs on
        Assert.True(view.Offset.Y > 500);

        view.VerticalPosition = 0;
        // The rows must be moved to their new places before one of them can be clicked.
        host.Frames();
        host.Click("Row 499");
        // Held for 3.3 s, the key makes about 26 steps, more than the window shows, so the list
        // has to follow the selection upwards. Moving must not click.
        host.Press(Key.Up, frames: 200);
        Assert.Equal("Row 499", Heard());
        Assert.True(view.Offset.Y < view.Overflow.Y);
        Assert.True(view.Object.Find("Window")!.Rect!.Contains(Selected!.Position));

        // Far more than the bar is long; the position has to stop at exactly 1.
        host.Drag("Grip", new Vector2(0, -3000));
        Assert.Equal(1, view.VerticalPosition);
    }

    [Fact]
    public void A_scrolled_list_leaves_no_garbage()
    {
        FillList(500);
        var view = screen.Find("Side/List")!.Need<ScrollView>();
        void Play()
        {
            for (int frame = 0; frame < 300; frame++)
            {
                // Runs from 0 to 29900 in steps larger than a row, so new rows come into view in
                // each frame.
                view.Offset = new Vector2(0, frame * 100 % 30000);
                host.Loop.RunFrame(1 / 60f);
            }
        }
        // A first run outside the measurement, so that what is created once is not counted.
        Play();
        // The limit is for the whole 300 frames, less than 14 bytes for each.
        Assert.InRange(Garbage.Of(Play), 0, 4096);
    }

    [Fact]
    public void Rows_changed_while_scrolling_are_in_place_in_the_same_frame()
    {
        var rows = FillList(50);
        var view = screen.Find("Side/List")!.Need<ScrollView>();
        // The handler changes the list during the frame, and the height is checked after that one
        // frame: 49 * 78 - 6 = 3816. The layout must therefore be brought up to date after Moved,
        // not in the next frame.
        view.Moved.Add(_ => rows.Children[0].SetActive(false));
        view.Offset = new Vector2(0, 300);
        host.Frames();
        Assert.Equal(49 * 78 - 6, rows.Rect!.Height);
    }

    [Fact]
    public void A_scrolled_list_may_close_its_window_with_other_lists_in_it()
    {
        FillList(50);
        var side = screen.Find("Side")!;
        for (int i = 0; i < 2; i++) new SceneObject("Other", side).Add<ScrollView>();
        var view = new SceneObject("Last", side).Add<ScrollView>();
        host.Frames();
        var sheet = new SceneObject("Sheet", view.Object);
        // Higher than the view, so that there is something to scroll.
        sheet.EnsureRect().Size = new Vector2(100, 900);
        view.content = sheet;
        // Switches off List, both Others and Last while one of them is reporting its move. The
        // frame has to finish even though the views it is working through go away.
        view.Moved.Add(_ => side.SetActive(false));
        view.Offset = new Vector2(0, 50);
        host.Frames();
        Assert.False(side.ActiveInHierarchy);
    }

    [Fact]
    public void A_selection_asked_for_during_another_one_follows_it()
    {
        SceneObject start = screen.Find("Panel/Buttons/Start")!, check = screen.Find("Panel/Check")!;
        start.Add<EventTrigger>().Add(UiEventType.Select, _ =>
        {
            heard.Add($"start, changing: {EventSystem.Current.IsChangingSelection}");
            // Asked for while Start is still being selected, so it has to wait. Check is told
            // afterwards and is what stays selected.
            EventSystem.Current.Select(check);
        });
        check.Add<EventTrigger>().Add(UiEventType.Select, _ => heard.Add("check"));
        EventSystem.Current.Select(start);
        Assert.Equal((check, "start, changing: True, check"), (Selected, Heard()));
        Assert.False(EventSystem.Current.IsChangingSelection);

        check.SetActive(false);
        // Switching the object off clears the selection at once, without a frame.
        Assert.Null(Selected);
        host.Frames();
        check.SetActive(true);
        Assert.Null(Selected);   // coming back is no selection
    }

    [Fact]
    public void A_button_that_closes_its_window_is_heard_by_all_its_components()
    {
        var popup = screen.Find("Popup")!;
        popup.SetActive(true);
        var close = popup.Find("Close")!;
        close.Need<Button>().Clicked.Add(() => popup.SetActive(false));
        // Added after the button, so it gets the click when its object is already inactive, and
        // must hear it all the same.
        close.Add<EventTrigger>().Add(UiEventType.PointerClick, _ => heard.Add("sound"));
        host.Click("Close");
        Assert.Equal("Close, sound", Heard());
    }

    [Fact]
    public void Event_triggers_hear_by_number_and_can_be_taken_out()
    {
        var start = screen.Find("Panel/Buttons/Start")!;
        var trigger = start.Add<EventTrigger>();
        // Event types can be given as plain numbers. Enter reaches this entry without a pointer,
        // so IsPointer is False.
        trigger.Add((UiEventType)15, data => heard.Add($"submitted by pointer: {data?.IsPointer}"));
        var entry = trigger.Add((UiEventType)4, _ => heard.Add("clicked"));
        host.Click("Start");
        host.Press(Key.Enter);
        trigger.Remove(entry);
        // With the entry taken out only the button still answers, which gives the last "Start".
        EventSystem.Send(start, UiEventType.PointerClick);
        Assert.Equal("Start, clicked, Start, submitted by pointer: False, Start", Heard());
    }

    [Theory]
    [InlineData("Film")]
    [InlineData("Cow")]
    [InlineData("Hearts")]
    [InlineData("Sun")]
    public void Everything_on_the_stage_moves(string name)
    {
        // The others are switched off, so the pixels that change belong to the one under test.
        foreach (var other in screen.Find("Stage")!.Children) other.SetActive(other.Name == name);
        host.Frames(80);
        using var before = host.Picture();
        host.Frames(40);
        using var after = host.Picture();
        using SKBitmap one = SKBitmap.FromImage(before), two = SKBitmap.FromImage(after);
        // At least 200 changed pixels show that it moves; at most a quarter of the picture shows
        // that the rest stands still.
        Assert.InRange(one.Pixels.Zip(two.Pixels).Count(pair => pair.First != pair.Second), 200, one.Pixels.Length / 4);
    }

    [Fact]
    public void The_screen_looks_as_designed()
    {
        FillList(40);
        host.PointAt("Row 2");
        screen.Find("Panel/Buttons/Start")!.Need<Selectable>().Select();
        // Gives the hovered row and the selected button time to take on their looks before the
        // picture is saved.
        host.Frames(20);
        string file = Path.Combine(AppContext.BaseDirectory, "controls.png");
        host.SavePicture(file, 1920, 1080);
        using var pixels = SKBitmap.Decode(file);
        Assert.Equal(new SKColor(0x4b, 0x3a, 0x52), pixels.GetPixel(5, 5));
        // The first point shows the bare background; the second, at x = 500 and half the height,
        // must show something drawn over it.
        Assert.NotEqual(pixels.GetPixel(5, 5), pixels.GetPixel(960 - 460, 540));
    }
}
