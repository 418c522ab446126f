/*
 * Plays small stories through a ReadingStage and checks what the reader sees, how the story's mode
 * changes and what the backlog holds. Each test writes its rows as tab-separated text, lets stage
 * time pass with Seconds, acts through the host and then reads Line, Options or a service. Time
 * counts in frames, 60 to a second, so the limits here hold for stage time and not for the clock
 * of the machine. An action meant to read on needs a line that is already complete, which is why
 * many tests wait first. The preferences and services are reached through static instances, so the
 * stage must exist before a test touches them.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>Small stories in the real scene, read with the hands of a player.</summary>
public sealed class ReadingTests
{
    /// <summary>
    /// First has 49 characters, enough to be caught half written after a fifth of a second. The two
    /// lines begin differently, so a check on the first words tells which one is on the screen.
    /// </summary>
    const string First = "say\tRozera\t\tThe first line, quite long, about nothing at all.\t\t", Second = "say\t\t\tThe second line.\t\t";

    /// <summary>
    /// A question with two answers, each leading to a block with one line of its own: Farm to
    /// "Mud." and Lake to "Water.". The line on the screen therefore proves which answer was taken.
    /// Tests spread these rows after their own, and the stage puts a createBlock row before them
    /// all.
    /// </summary>
    static string[] Choice(string tag = "") =>
    [
        "question\t\t\tWhere to?\t\t", $"choice\tFarm\t\tTo the farm\t\t{tag}", "choice\tLake\t\tTo the lake\t\t",
        "createBlock\tFarm", "say\t\t\tMud.\t\t", "endScene", "createBlock\tLake", "say\t\t\tWater.\t\t", "endScene",
    ];

    /// <summary>
    /// The string names the case and serves as the message when an assertion fails; the action does
    /// the work. A new way to read on that is added here is tried by every theory that takes this
    /// member.
    /// </summary>
    public static TheoryData<string, Action<ReadingStage>> WaysToReadOn => new()
    {
        { "click", stage => stage.Host.Click("Dialogue/Area") },
        { "space", stage => stage.Host.Press(Key.Space) },
        { "enter", stage => stage.Host.Press(Key.Enter) },
        { "gamepad", stage => stage.Host.Press(InputActionSet.Confirm) },
    };

    [Theory]
    [MemberData(nameof(WaysToReadOn))]
    public void The_first_press_completes_the_line_and_the_second_goes_on(string way, Action<ReadingStage> press)
    {
        // Twelve frames after the opening ones the line has begun but not ended, which the range
        // of 1 to 20 characters makes sure of. Without that the first press would already go on to
        // the second line.
        using var stage = new ReadingStage(First, Second, "endScene");
        stage.Seconds(.2);
        Assert.InRange(stage.Line.Length, 1, 20);
        press(stage);
        Assert.Equal("The first line, quite long, about nothing at all.", stage.Line);
        Assert.True(stage.Writer.IsWaitingForInput, way);
        press(stage);
        stage.Seconds(1);
        Assert.Equal("The second line.", stage.Line);
        // The backlog keeps the name as shown to the reader, so the speaker Rozera appears as
        // "Rozy", and a line without a speaker has an empty name.
        Assert.Equal(["Rozy", ""], BacklogManager.Instance!.backlogData.Select(entry => entry.NameText));
    }

    [Theory]
    [InlineData(.6f, 28)]   // 60 characters a second
    [InlineData(.2f, 10)]
    public void Words_appear_as_fast_as_the_options_say_also_in_the_line_on_the_screen(float setting, int expected)
    {
        // The setting changes only after the line has begun, so the writer has to take it up in
        // the middle of a line. Half a second at 60 characters a second gives about 30, within the
        // allowed 27 to 31. The 200 letters keep the line from ending first, and the count starts
        // from what the opening frames have written.
        using var stage = new ReadingStage("say\t\t\t" + new string('a', 200) + "\t\t", "endScene");
        int before = stage.Line.Length;
        Preferences.Current.SetFloat("v11" + GameConstants.TEXT_SPEED, setting);
        stage.Seconds(.5);
        Assert.InRange(stage.Line.Length - before, expected - 1, expected + 3);
    }

    [Fact]
    public void Tags_style_pause_and_clear_the_text()
    {
        using var stage = new ReadingStage("say\t\t\tOne {b}two{/b}{w=1} three{wc}  Four, {$mcName}.\t\t", "endScene");
        stage.Seconds(.5);
        // Seven is the length of "One two": the tags do not count as visible characters, and the
        // pause of {w=1} is still holding back the rest after half a second.
        Assert.Equal(7, stage.Writer.targetTextObject!.VisibleCharacters);   // the pause
        stage.Host.Press(Key.Space);
        // The press ends the pause and completes the text, but only as far as {wc}. The next press
        // clears it and writes the second page, without the blanks that stood before "Four" and
        // with the name the stage has set in place of {$mcName}.
        Assert.Equal("One <b>two</b> three", stage.Writer.targetTextObject.Text);
        stage.Host.Press(Key.Space);
        stage.Seconds(1);
        // An empty pair of bold tags may be left in the label after the clearing; it shows
        // nothing, so it is taken out before the comparison.
        Assert.Equal("Four, Robin.", stage.Writer.targetTextObject.Text.Replace("<b></b>", ""));
    }

    /// <summary>A label would write it out, and have no room for the last words.</summary>
    [Theory]
    [InlineData("Two {color=crimson}fat{/color} geese.")]
    [InlineData("Two {size=big}fat{/size} geese.")]
    [InlineData("Two fat{/b} geese.")]
    public void A_tag_that_means_nothing_takes_no_words_with_it(string line)
    {
        // Line cuts the label's text at the count of visible characters. A tag left in the text
        // would therefore appear in Line and push the last words out of it, and either makes the
        // comparison fail.
        using var stage = new ReadingStage($"say\t\t\t{line}\t\t", "endScene");
        stage.Seconds(2);
        Assert.Equal("Two fat geese.", stage.Line);
    }

    [Theory]
    [MemberData(nameof(WaysToReadOn))]
    public void A_hidden_box_comes_back_before_the_story_goes_on(string way, Action<ReadingStage> press)
    {
        using var stage = new ReadingStage(First, Second, "endScene");
        // The line has to be complete before the box is hidden. Then the first press only brings
        // the box and the menu back, with the same line, and the second goes on instead of
        // completing the text.
        stage.Seconds(2);
        stage.Host.Click("Controls/Hide");
        stage.Seconds(.5);
        Assert.Equal(0, stage.Box.canvasGroup!.Alpha);
        Assert.Equal(0, GameMenuUI.Instance!.Object.Need<CanvasGroup>().Alpha);
        press(stage);
        stage.Seconds(.5);
        Assert.Equal(1, stage.Box.canvasGroup.Alpha);
        Assert.Equal(1, GameMenuUI.Instance.Object.Need<CanvasGroup>().Alpha);
        Assert.True(stage.Line.StartsWith("The first"), way);
        press(stage);
        stage.Seconds(1);
        Assert.StartsWith("The second", stage.Line);
    }

    [Fact]
    public void A_press_on_a_popup_does_not_reach_the_line_below()
    {
        using var stage = new ReadingStage(First, Second, "endScene");
        stage.Seconds(2);
        // Scrolling up opens the backlog over the line. The key and the click that follow belong
        // to it, and Escape closes it, so none of the three may move the story.
        stage.Host.Loop.Input.Scroll(1);
        stage.Seconds(.5);
        var backlog = stage.Host.Loop.Scenes.Find<BacklogUIScript>();
        Assert.NotNull(backlog);
        stage.Host.Press(Key.Space);
        stage.Host.ClickAt(new(960, 900));
        stage.Host.Press(Key.Escape);
        stage.Seconds(1);
        Assert.True(backlog.IsDestroyed);
        Assert.StartsWith("The first", stage.Line);
        stage.Host.Press(Key.Space);   // the box has its keys again
        stage.Seconds(.5);
        Assert.StartsWith("The second", stage.Line);
    }

    /// <summary>The mouse has touched a button before, which no key must press now.</summary>
    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    public void After_the_menu_every_key_reads_on(Key key)
    {
        using var stage = new ReadingStage(First, Second, "endScene");
        stage.Seconds(2);
        stage.Host.PointAt("Controls/Hide");
        // Opens the menu, moves the choice inside it and closes it again. If the Hide button under
        // the pointer still had the keys afterwards, the last press would hide the box instead of
        // bringing up the second line.
        foreach (var way in (Key[])[Key.Escape, Key.Down, Key.Escape])
        {
            stage.Host.Press(way);
            stage.Seconds(.5);
        }
        stage.Host.Press(key);
        stage.Seconds(1);
        Assert.Equal("The second line.", stage.Line);
    }

    /// <summary>As for a sign-out that comes to nothing.</summary>
    [Fact]
    public void A_line_outlasts_a_moment_of_darkness()
    {
        using var stage = new ReadingStage(First, Second, "endScene");
        stage.Seconds(2);
        TransitionHandler.Instance!.FadeOutScene(fadeIn: true);
        stage.Seconds(2);
        Assert.StartsWith("The first", stage.Line);
        Assert.Equal(1, stage.Box.canvasGroup!.Alpha);
        stage.Host.Press(Key.Space);
        stage.Seconds(1);
        Assert.Equal("The second line.", stage.Line);
    }

    [Fact]
    public void By_itself_the_story_goes_on_after_a_while_until_the_player_takes_over()
    {
        // The third line keeps the story running while the test presses Space. After 2.5 seconds
        // the first line must still stand and after 3.2 the second must be there, so the time for
        // writing and waiting together lies between the two.
        using var stage = new ReadingStage(First, Second, Second, "endScene");
        Preferences.Current.SetFloat("v11" + GameConstants.AUTO_PLAY_SPEED, .67f);
        stage.Host.Press(Key.A);
        stage.Seconds(2.5);
        Assert.StartsWith("The first", stage.Line);
        stage.Seconds(.7);
        Assert.StartsWith("The second", stage.Line);
        stage.Host.Press(Key.Space);
        Assert.True(VNManager.Instance!.IsNormalMode);
    }

    [Fact]
    public void By_itself_every_page_of_a_line_is_read()
    {
        using var stage = new ReadingStage("say\t\t\tOne.{wc}Two.\t\t", Second, "endScene");
        stage.Host.Press(Key.A);
        var read = new List<string>();
        stage.Host.Until(() =>
        {
            // Looks at the stage again and again, but notes a page only when it is complete and
            // differs from the last one noted. Each page is thus listed once, however long it
            // stays, and a page that was skipped would be missing from the list.
            if (stage.Writer.IsWaitingForInput && read.LastOrDefault() != stage.Line) read.Add(stage.Line);
            return read.Count == 3;
        }, seconds: 12);
        Assert.Equal(["One.", "Two.", "The second line."], read);
    }

    [Theory]
    [InlineData("Go.", 2.7)]
    [InlineData("Sir Dizi says that the roof held very well for nineteen years, and that one ought to remember the good times with a roof as well.", 5.8)]
    public void By_itself_a_long_line_stays_longer(string line, double seconds)
    {
        // The short line before gives a clear start: time counts from the moment "..." is gone
        // until the next line begins with "The", so it covers both the writing and the waiting. A
        // new case must not begin with "The" itself, or the second wait would end at once.
        using var stage = new ReadingStage("say\t\t\t...\t\t", $"say\t\t\t{line}\t\t", Second, "endScene");
        stage.Host.Press(Key.A);
        stage.Host.Until(() => stage.Line != "...");
        double start = Time.Now;
        stage.Host.Until(() => stage.Line.StartsWith("The"));
        Assert.InRange(Time.Now - start, seconds - .2, seconds + .3);
    }

    [Theory]
    [InlineData("pointer")]
    [InlineData("keys")]
    [InlineData("gamepad")]
    public void A_choice_waits_for_an_answer_and_leads_there(string device)
    {
        using var stage = new ReadingStage(Choice());
        stage.Seconds(1);
        stage.Host.Press(Key.Space);
        // Elsewhere these two keys read on and start skipping. At a question neither may do
        // anything, so the question is still there and the mode is still normal.
        stage.Host.Press(Key.LeftControl);
        stage.Seconds(.5);
        Assert.Equal("Where to?", stage.Line);
        Assert.True(VNManager.Instance!.IsNormalMode);
        if (device == "pointer") stage.Host.Click(stage.Options[1]);
        else if (device == "keys")
        {
            stage.Host.Press(Key.Down);
            stage.Host.Press(Key.Down);
            stage.Host.Press(Key.Enter);
        }
        else
        {
            stage.Host.Press(PadButton.Down);
            stage.Host.Press(PadButton.Down);
            stage.Host.Press(InputActionSet.Confirm);
        }
        stage.Seconds(.5);
        Assert.Equal("Water.", stage.Line);
        Assert.True(stage.Writer.IsWaitingForInput);   // the answer has not read it too
        Assert.Equal(VN_STATUSES.RUNNING, VNManager.Instance.VN_Status);
    }

    /// <summary>The answers come up under the pointer of whoever clicks to read on.</summary>
    [Fact]
    public void A_double_click_reads_on_and_answers_nothing()
    {
        using var stage = new ReadingStage([Second, .. Choice()]);
        stage.Seconds(1);
        // The first click reads on to the question and the second, a tenth of a second later,
        // falls on the answer that has just come up, and must not count. After the half second at
        // the end of LineAfter, a single click on the same spot does give the answer.
        Assert.Equal("Where to?", LineAfter(2));
        Assert.Equal("Water.", LineAfter(1));

        string LineAfter(int clicks)
        {
            for (int i = 0; i < clicks; i++)
            {
                stage.Host.ClickAt(new(960, 660));
                stage.Seconds(.1);
            }
            stage.Seconds(.5);
            return stage.Line;
        }
    }

    /// <summary>And finds the answer still chosen that he was about to give.</summary>
    [Theory]
    [InlineData("pointer")]
    [InlineData("keys")]
    [InlineData("gamepad")]
    public void Before_he_answers_a_reader_can_look_back_and_at_the_picture(string device)
    {
        using var stage = new ReadingStage([Second, .. Choice()]);
        stage.Seconds(1);
        stage.Host.Press(Key.Space);
        stage.Seconds(1);
        bool byPointer = device == "pointer";
        // Taken while the answers can be seen, because the same group is asked for its alpha
        // later, when the box and the answers are hidden together.
        var options = stage.Options[1].GetInParents<CanvasGroup>()!;
        Use(Key.Down, PadButton.Down, "");
        Use(Key.Down, PadButton.Down, "");

        Use(Key.Backspace, PadButton.West, "Controls/Backlog");
        Assert.NotNull(stage.Host.Loop.Scenes.Find<BacklogUIScript>());
        Use(Key.Escape, PadButton.B, "Panel/Close");
        Use(Key.H, PadButton.RightShoulder, "Controls/Hide");
        Assert.Equal((0, 0), (options.Alpha, stage.Box.canvasGroup!.Alpha));
        // This press only brings the picture's cover back: the question stays, although the second
        // answer is chosen and the same key would give it. The next press then answers with Lake,
        // without a new choice being made.
        Use(Key.Enter, InputActionSet.Confirm, "Dialogue/Area");
        Assert.Equal((1, "Where to?"), (options.Alpha, stage.Line));
        if (byPointer) stage.Host.Click(stage.Options[1]);
        else Use(Key.Enter, InputActionSet.Confirm, "");
        stage.Seconds(.5);
        Assert.Equal("Water.", stage.Line);

        // One step on whichever device the case names. For the pointer an empty control means that
        // there is nothing to click, and only the half second passes.
        void Use(Key key, PadButton button, string control)
        {
            if (device == "keys") stage.Host.Press(key);
            else if (device == "gamepad") stage.Host.Press(button);
            else if (control != "") stage.Host.Click(control);
            stage.Seconds(.5);
        }
    }

    [Fact]
    public void An_option_is_there_only_while_its_condition_holds()
    {
        // Nothing sets knows_farm, so the condition of Farm fails and its negation, on Mill,
        // holds. Lake has no condition and is there in either case.
        using var stage = new ReadingStage("question\t\t\tWhere to?\t\t", "choice\tFarm\tknows_farm\tTo the farm\t\t", "choice\tLake\t\tTo the lake\t\t", "choice\tMill\t!knows_farm\tTo the mill\t\t",
            "createBlock\tFarm", "endScene", "createBlock\tLake", "endScene", "createBlock\tMill", "endScene");
        stage.Seconds(1);
        Assert.Equal(["To the lake", "To the mill"], stage.Options.Select(option => option.GetInChildren<Label>()!.Text));
    }

    [Fact]
    public void Six_long_options_are_all_within_reach()
    {
        string words = string.Concat(Enumerable.Repeat("a long way round by the mill and the lake, ", 3));
        using var stage = new ReadingStage(["question\t\t\tWhere to?\t\t", .. Enumerable.Range(1, 6).Select(way => $"choice\tWay{way}\t\t{way}: {words}"),
            "createBlock\tWay1", "say\t\t\tThe first.\t\t", "createBlock\tWay6", "say\t\t\tThe last.\t\t"]);
        stage.Seconds(1);
        // At first the sixth option cannot be clicked at all, which the host reports by throwing.
        // Six presses of Down bring it into reach, and then the same click works.
        Assert.Throws<InvalidOperationException>(() => stage.Host.Click(stage.Options[5]));   // it does not lie over the question
        for (int i = 0; i < 6; i++) stage.Host.Press(Key.Down);
        stage.Host.Click(stage.Options[5]);
        stage.Seconds(.5);
        Assert.Equal("The last.", stage.Line);
    }

    [Fact]
    public void Skipping_a_thousand_lines_takes_less_than_a_second_and_stops_at_the_choice()
    {
        using var stage = new ReadingStage([.. Enumerable.Repeat(Second, 1000), .. Choice()]);
        VNManager.Instance!.ToggleInstaSkip();
        stage.Seconds(1);
        // The 1000 lines and the question make 1001 entries. All have to be there after 60 frames,
        // so this way of skipping passes many lines in one frame; the second wait gives the
        // darkness time to lift.
        Assert.Equal(1001, BacklogManager.Instance!.backlogData.Count);
        stage.Seconds(1);
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
        Assert.Equal("Where to?", stage.Line);
        Assert.Equal(2, stage.Options.Count);
    }

    [Fact]
    public void Skip_ends_at_a_choice_and_the_answer_waits()
    {
        using var stage = new ReadingStage([Second, .. Choice()]);
        stage.Host.Press(Key.LeftControl);
        stage.Seconds(1);
        stage.Host.Click(stage.Options[1]);
        stage.Seconds(1);
        // Answering must not start the skipping again: the line behind the answer is still there a
        // second later, in normal mode.
        Assert.Equal(("Water.", true), (stage.Line, VNManager.Instance!.IsNormalMode));
    }

    [Fact]
    public void Skip_passes_lines_until_the_player_stops_it()
    {
        using var stage = new ReadingStage([.. Enumerable.Repeat(Second, 500), "endScene"]);
        stage.Host.Press(Key.LeftControl);
        stage.Seconds(1);
        stage.Host.Press(Key.Space);
        int passed = BacklogManager.Instance!.backlogData.Count;
        Assert.InRange(passed, 55, 66);   // one a frame
        stage.Seconds(1);
        // Another 60 frames of skipping would add about 60 entries, so at most one more proves
        // that Space has stopped it. The story has 500 lines, so it cannot simply have run out.
        Assert.InRange(BacklogManager.Instance.backlogData.Count, passed, passed + 1);
    }

    [Fact]
    public void Reading_a_waiting_line_costs_no_memory()
    {
        using var stage = new ReadingStage(First, "endScene");
        // Five seconds let the writer finish, so that only the waiting is measured. The limit
        // allows 64 for each of the 120 frames, 7680 in all.
        stage.Seconds(5);
        Assert.InRange(Runtime.Tests.Garbage.Of(() => stage.Host.Frames(120)), 0, 120 * 64);
    }

    [Fact]
    public void Who_speaks_after_the_closing_darkness_is_seen()
    {
        using var stage = new ReadingStage("bgchange\tendscenetimechange\t\t\t\t1\t1\t0.1\tFade", First, "endScene");
        stage.Seconds(2);
        Assert.False(TransitionHandler.Instance!.IsScreenBlack() || TransitionHandler.Instance.HasInputBlock());
    }

    [Theory]
    [InlineData("Left", 0)]
    [InlineData("Middle", .5)]
    [InlineData("Right", 1)]
    public void The_name_stands_where_the_speaker_does(string place, float side)
    {
        using var stage = new ReadingStage($"portrait\tVel\tsmile\t\t\tShow\t{place}\t0\t\t\t1", "say\tVel\t\tHere.\t\t", "endScene");
        // Checked right after the opening frames: the ribbon must stand at its place at once. Its
        // left anchor is a share of the width, from 0 at the left edge to 1 at the right.
        Assert.Equal(("Vel", side), (stage.Box.nameText!.Text, stage.Box.ribbon!.Rect.AnchorMin.X));
        Assert.Equal("RibbonVel", stage.Box.ribbon.Sprite?.Name);
    }

    [Theory]
    [InlineData(.5)]
    [InlineData(0, "Middle")]
    [InlineData(1, "Left", "Middle")]
    [InlineData(.73, "FarLeft", "Middle", "FarRight")]
    public void The_name_of_a_voice_from_elsewhere_stands_under_nobody(float side, params string[] taken)
    {
        // Vel speaks without being on the stage. The cases give the middle when it is free, the
        // left edge when only the middle is taken, the right edge when left and middle are, and a
        // place between Middle and FarRight when both far ends and the middle are. A case with
        // more than three places needs more names in the array.
        using var stage = new ReadingStage([.. taken.Select((place, i) => $"portrait\t{new[] { "Squire", "Dizi", "Rozera" }[i]}\tsmile\t\t\tShow\t{place}\t0\t\t\t1"), "say\tVel\t\tHere.\t\t", "endScene"]);
        Assert.Equal(side, stage.Box.ribbon!.Rect.AnchorMin.X);
    }

    [Fact]
    public void The_backlog_opens_at_its_end_and_arrows_go_back()
    {
        using var stage = new ReadingStage([.. Enumerable.Range(0, 900).Select(i => $"say\t\t\tLine {i}.\t\t"), "say\t\t\tNow.\t\t", .. Choice()]);
        VNManager.Instance!.ToggleInstaSkip();
        stage.Seconds(2);
        BacklogManager.Instance!.OpenBacklog();
        stage.Seconds(.5);
        // Lists the row objects that exist at this moment. There are 902 entries, but only 5 to 14
        // rows may exist, so the backlog has to fill a few rows anew as it scrolls.
        List<string> Shown() => stage.Host.Loop.Scenes.FindAll<BacklogPartScript>().ConvertAll(line => line.backlogText!.Text);
        Assert.Contains("Where to?", Shown());
        Assert.InRange(Shown().Count, 5, 14);
        stage.Host.Press(Key.Up, frames: 60);
        Assert.DoesNotContain("Where to?", Shown());

        var heard = stage.Host.Loop.Scenes.FindAll<BacklogPartScript>()[3].playSoundButton!;   // a line with a voice, as if it were the only one
        heard.Object.SetActive(true);
        // With a button inside a row selected, Up must still scroll the list and not stay with the
        // button, so the first row shown before has to be gone afterwards.
        heard.Select();
        string before = Shown()[0];
        stage.Host.Press(Key.Up, frames: 60);
        Assert.DoesNotContain(before, Shown());
    }
}
