/*
 * Drives the dialogue box of the town by keys and clicks and checks what gets through to the
 * controls around it. The constructor lays a map button beside the box and notes each press of it
 * in "heard", where the tests also note their own buttons and answers. Most tests open the box
 * through Say, which runs a second of frames before anything is pressed. What "heard" holds at the
 * end, and in which order, tells who received the input.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>The box of the town over a scene with a button of its own.</summary>
public sealed class TownDialogueTests : IDisposable
{
    const string Town = """
        <Object name="Hud"><Canvas /><InputManager /><Use template="Common/Button" name="Map" position="0,200" /></Object>
        <Use template="Vn/TownDialogue" />
        """;

    readonly GameRun run = GameRun.Begun(Town);
    readonly TownSayDialogue box;
    readonly List<string> heard = [];

    public TownDialogueTests()
    {
        run.Find("Hud/Map").Need<Button>().Clicked.Add(() => heard.Add("map"));
        run.Find("Hud").Need<InputManager>().Init(null, true);
        // Inactive objects are searched too, so the box is found even while it is switched off;
        // Say switches it on.
        box = run.Loop.Scenes.Find<TownSayDialogue>(includeInactive: true)!;
    }

    public void Dispose() => run.Dispose();

    /// <summary>
    /// One flag sets both the mask and the waiting for input: with it the text must be pressed
    /// away, without it the controls around the box stay within reach.
    /// </summary>
    void Say(string text, bool mask, Action? done = null)
    {
        box.SetActive(true);
        box.SetNullCharacter();
        box.SetNextMaskActive(mask);
        box.TownShowUI();
        box.Say(text, waitForInput: mask, done: done);
        run.Host.Frames(60);
    }

    [Fact]
    public void Narration_takes_every_press_until_it_is_read()
    {
        // While the mask is up, Down does not reach the map button and a click on it throws. Enter
        // ends the text, which runs TownHideUI; only then do Down and Enter press the map, so
        // "map" is heard once.
        Say("Night falls.", mask: true, done: box.TownHideUI);
        run.Host.Press(Key.Down);
        Assert.Throws<InvalidOperationException>(() => run.Host.Click("Hud/Map"));
        run.Host.Press(Key.Enter);
        Assert.False(box.Object.ActiveSelf);
        run.Host.Press(Key.Down);
        run.Host.Press(Key.Enter);
        Assert.Equal(["map"], heard);
    }

    [Fact]
    public void Who_explains_lets_the_player_act()
    {
        TransitionHandler.Instance!.FadeInScene(false);
        // Hidden again before a single frame has run, this text must not bring the box back later.
        box.Explain("This one is never seen.");
        box.TownHideUI();
        run.Host.Frames(60);
        Assert.False(box.Object.ActiveSelf);
        box.Explain("Try the map.", HelperSide.TOP);
        run.Host.Frames(60);
        Assert.Equal("Try the map.", box.GetWriter().targetTextObject!.Text);
        // One "map" comes from the pointer and one from the keys, and the box is still open
        // afterwards.
        run.Host.Click("Hud/Map");
        run.Host.Press(Key.Down);
        run.Host.Press(Key.Enter);
        Assert.Equal(["map", "map"], heard);
        Assert.True(box.Object.ActiveSelf);
    }

    [Fact]
    public void A_talk_offers_something_to_do_and_a_way_out()
    {
        Say("Hm?", mask: false);
        box.SetSpeakingCharacter(Girls.NURSE);
        box.SetDialogueAction(Girls.NURSE, true, "Talk", () => heard.Add("talk"));
        // A later action replaces the earlier one, and a call without an action keeps the last:
        // one click gives "leave" and not "wrong".
        box.SetLeaveButton(true, () => heard.Add("wrong"));
        box.SetLeaveButton(true, () => heard.Add("leave"));
        box.SetLeaveButton(true);
        run.Host.Frames(2);
        Assert.Equal("Giselle", box.nameText!.Text);
        run.Host.Click("Buttons/Action");
        run.Host.Click("Buttons/Leave");
        run.Host.Click("Hud/Map");
        Assert.Equal(["talk", "leave", "map"], heard);
    }

    [Fact]
    public void A_question_is_answered_by_keys()
    {
        Say("March?", mask: false);
        foreach (string answer in new[] { "yes", "no" }) box.AddNewChoice(answer, () => heard.Add(answer));
        box.SetChoicesPanelActive(true);
        run.Host.Frames(2);
        // Two presses of Down must land on the second answer.
        run.Host.Press(Key.Down);
        run.Host.Press(Key.Down);
        run.Host.Press(Key.Enter);
        Assert.Equal(["no"], heard);
        box.ClearChoices();
        run.Host.Frames(2);
        Assert.DoesNotContain(run.Loop.Scenes.FindAll<Button>(), button => button.Object.IsBelow(box.m_ChoicesPanel!));
    }

    [Fact]
    public void A_fade_ends_what_is_said_and_frees_the_keys()
    {
        Say("A long story.", mask: true);
        // The text still waits for a press here, so the fade itself has to hide the box and give
        // key navigation back.
        TransitionHandler.Instance!.FadeOutScene(true);
        run.Host.Frames(120);
        Assert.Equal(0, box.canvasGroup!.Alpha);
        Assert.True(InputService.Instance!.isKBNavActive);
    }

    [Fact]
    public void It_speaks_above_open_popups_and_at_either_edge()
    {
        // The popup opens first, so that the box has a depth to rise above.
        PopupService.Instance!.ShowConfirmationPopup(null, "Well?");
        Say("Look here.", mask: true);
        Assert.True(box.Object.Need<Canvas>().SortingOrder > PopupService.Instance.CurrentDepth);
        float low = box.storyTextPanel!.Position.Y;
        box.SetPosition(HelperSide.TOP);
        Assert.True(box.storyTextPanel.Position.Y > low + 3);
        box.SetPosition(HelperSide.BOTTOM);
        // Equal to the height at the start, so BOTTOM is also where the box stands when no side
        // was set.
        Assert.Equal(low, box.storyTextPanel.Position.Y);
    }
}
