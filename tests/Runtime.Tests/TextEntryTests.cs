/*
 * Plays a user at a text field: keys, letters, clicks and the clipboard go through the headless
 * host, and the tests compare text, selection and events. The constructor builds a canvas with the
 * field in the middle and a button 200 below, and lets the field's events write into one list.
 * Told hands over that list and empties it, so each check sees only what came since the last.
 */
using System.Numerics;

namespace Fallowmere.Runtime.Tests;

public sealed class TextEntryTests : IDisposable
{
    readonly TestRun run = new();
    readonly TextEntry entry;
    readonly Button other;
    readonly List<string> told = [];

    public TextEntryTests()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Mode = CanvasMode.Overlay;
        entry = Control<TextEntry>("Name", 0);
        entry.label = new SceneObject("Text", entry.Object).Add<Label>();
        entry.label.Rect.Stretch(10, 5, 10, 5);
        entry.label.Align = Alignment.Left;
        other = Control<Button>("Other", -200);
        entry.Changed.Add(text => told.Add("changed " + text));
        entry.EndEdit.Add(text => told.Add((entry.WasCancelled ? "cancelled " : "ended ") + text));
        entry.Submitted.Add(text => told.Add("submitted " + text));
        entry.Selected.Add(_ => told.Add("selected"));

        T Control<T>(string name, float y) where T : Component, new()
        {
            var control = new SceneObject(name, canvas.Object);
            control.EnsureRect().Size = new Vector2(400, 60);
            control.Rect!.Position = new Vector2(0, y);   // just made
            control.Add<Image>();
            return control.Add<T>();
        }
    }

    public void Dispose() => run.Dispose();

    string Told()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    /// <summary>
    /// The modifiers go down before the key and up after it; the last frame lets the game see them
    /// released before the next shortcut.
    /// </summary>
    void Hold(Key key, params Key[] held)
    {
        foreach (var one in held) run.Loop.Input.Keys.Set(one, true);
        run.Host.Press(key);
        foreach (var one in held) run.Loop.Input.Keys.Set(one, false);
        run.Host.Frames();
    }

    [Fact]
    public void Writing_submitting_and_cancelling_tell_their_events()
    {
        run.Host.Click("Name");
        run.Host.Type("An");
        run.Host.Type("n");
        Assert.Equal("selected, changed An, changed Ann", Told());
        Assert.True(run.Loop.Events.IsTyping);
        Assert.NotNull(run.Loop.Input.TextArea);
        run.Host.Press(Key.Enter);
        Assert.Equal("submitted Ann, ended Ann", Told());
        Assert.False(entry.IsEditing || run.Loop.Events.IsTyping);
        Assert.Null(run.Loop.Input.TextArea);

        run.Host.Press(Key.Enter);   // still selected: writes again
        run.Host.Type("Bea");        // all was selected
        // Escape puts back the text from before this edit, which is itself a change and is told
        // before the cancelling.
        run.Host.Press(Key.Escape);
        Assert.Equal("changed Bea, changed Ann, cancelled Ann", Told());

        // Leaving for another control ends the edit and keeps the text, without a submit or a
        // cancel.
        entry.BeginEdit();
        run.Host.Click("Other");
        Assert.Equal("ended Ann", Told());
    }

    [Fact]
    public void In_a_long_frame_no_letter_before_the_Enter_is_lost()
    {
        run.Host.Click("Name");
        // Goes straight into the input without a frame, so that letters and Enter meet in one
        // frame; the letters must be taken first.
        run.Loop.Input.Type("Ann");
        run.Host.Press(Key.Enter);
        Assert.Equal("selected, changed Ann, submitted Ann, ended Ann", Told());
    }

    [Fact]
    public void Keys_of_a_field_do_nothing_else()
    {
        other.Clicked.Add(() => told.Add("clicked"));
        entry.Select();
        run.Host.Frames(2);
        // Left belongs to the caret and leaves the field selected, while Down goes on to the
        // button below and ends the edit. The text is empty, hence the bare space after "ended".
        run.Host.Press(Key.Left);
        Assert.Equal(entry.Object, run.Loop.Events.Selected);
        run.Host.Press(Key.Down);
        Assert.Equal(other.Object, run.Loop.Events.Selected);
        Assert.Equal("selected, ended ", Told());
    }

    /// <summary>
    /// A letter can be more than one char: the cow is a surrogate pair, and the accented e is an e
    /// with a combining mark, so one Backspace takes two chars. With control held it takes the word
    /// but leaves the space before it. With nothing to erase, the text stays as it is.
    /// </summary>
    [Theory]
    [InlineData("two words", Key.Backspace, false, "two word")]
    [InlineData("two words", Key.Backspace, true, "two ")]
    [InlineData("cow 🐄", Key.Backspace, false, "cow ")]
    [InlineData("e\u0301e\u0301", Key.Backspace, false, "e\u0301")]
    [InlineData("", Key.Backspace, false, "")]
    [InlineData("end", Key.Delete, false, "end")]
    public void Erasing_takes_whole_letters_or_words(string text, Key key, bool control, string left)
    {
        entry.Text = text;
        entry.Select();
        entry.MoveToEnd();
        run.Host.Frames(2);
        if (control) Hold(key, Key.LeftControl);
        else Hold(key);
        Assert.Equal(left, entry.Text);
    }

    [Fact]
    public void Selected_text_is_copied_cut_and_replaced()
    {
        entry.Text = "brave squire";
        entry.Select();
        entry.MoveToEnd();
        run.Host.Frames(2);
        Hold(Key.Left, Key.LeftShift, Key.LeftControl);
        Assert.Equal("squire", entry.Selection);
        Hold(Key.X, Key.LeftControl);
        Assert.Equal(("brave ", "squire"), (entry.Text, run.Host.ClipboardText));
        // The first paste leaves the caret behind what it put in, so the second adds to it: 6 + 6
        // + 6 = 18 letters, each a dot once the field is a password.
        Hold(Key.V, Key.LeftControl);
        Hold(Key.V, Key.LeftControl);
        Assert.Equal("brave squiresquire", entry.Text);

        entry.isPassword = true;
        Hold(Key.A, Key.LeftControl);
        // Copying from a password takes nothing, so the clipboard still holds the word cut before.
        Hold(Key.C, Key.LeftControl);
        Assert.Equal("squire", run.Host.ClipboardText);
        Assert.Equal(new string('•', 18), entry.label!.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_slow_frame_swallows_no_shortcut(bool isHeldBefore)
    {
        var keys = run.Loop.Input.Keys;
        run.Host.ClipboardText = "squire";
        entry.Select();
        run.Host.Frames(2);
        keys.Set(Key.LeftControl, true);
        if (isHeldBefore) run.Host.Frames(2);
        // All these changes come before one frame. V must be judged with control as it was when V
        // went down, not as it is at the frame's end.
        foreach (var (key, isDown) in new[] { (Key.V, true), (Key.V, false), (Key.LeftControl, false) }) keys.Set(key, isDown);
        run.Host.Frames();
        Assert.Equal("squire", entry.Text);
    }

    [Fact]
    public void A_paste_keeps_to_the_line_and_the_limit()
    {
        run.Host.ClipboardText = "one\r\ntwo\tthree\u0007 " + new string('x', 100_000);
        entry.Select();
        run.Host.Frames(2);
        Hold(Key.V, Key.LeftControl);
        Assert.StartsWith("one two three xxx", entry.Text);
        // The line break becomes one space, the tab another, and the control character vanishes:
        // 14 characters before the x's and 100,000 of those.
        Assert.Equal(100_014, entry.Text.Length);

        // The limit counts chars, not letters: abc and one cow make 3 + 2 = 5, so the second cow
        // falls away.
        entry.CharacterLimit = 5;
        entry.Text = "abc🐄🐄";
        Assert.Equal("abc🐄", entry.Text);
    }

    [Fact]
    public void Unfinished_text_of_an_input_method_is_shown_but_not_taken()
    {
        entry.Text = "你";
        entry.Select();
        entry.MoveToEnd();
        run.Host.Frames(2);
        told.Clear();
        run.Loop.Input.Composition = "hao";
        // While a composition is open, Enter must not submit or end the edit.
        run.Host.Press(Key.Enter);
        Assert.Equal(("你", "你hao", ""), (entry.Text, entry.label!.Text, Told()));
        run.Loop.Input.Composition = "";
        run.Host.Type("好");
        Assert.Equal(("你好", "你好"), (entry.Text, entry.label.Text));
    }

    [Fact]
    public void The_pointer_sets_the_caret_and_selects()
    {
        entry.Text = "iiiiiWWWWW";
        run.Host.Frames();
        // On this surface the field is 400 wide around 960, so its label starts at 760 + 10 = 770.
        // A click at 772 is just inside that edge, and 1140 lies beyond the last letter.
        run.Loop.Renderer.Surface = new Vector2(1920, 1080);
        run.Host.ClickAt(new Vector2(960 - 188, 540));
        Assert.Equal(0, entry.Caret);
        run.Host.Drag("Name", new Vector2(-188, 0));
        Assert.Equal("iiiiiWWWWW", entry.Selection);
        // The pause sets the next click apart from the drag. The two clicks after it follow
        // closely, and the second one selects.
        run.Host.Frames(60);
        run.Host.ClickAt(new Vector2(1140, 540));
        Assert.Equal((10, ""), (entry.Caret, entry.Selection));
        run.Host.ClickAt(new Vector2(1140, 540));
        Assert.Equal("iiiiiWWWWW", entry.Selection);
    }
}
