/*
 * Runs the popup service inside a running game and answers popups with simulated keys, pad,
 * pointer and played time. A test opens a question through Ask, which logs the answer under the
 * popup's name, then presses or clicks, plays on while the popup fades, and reads the log through
 * Answers. The played times are part of what is tested, since a popup ignores some presses just
 * after it opens and blocks the keys while it closes. The test framework builds a new instance for
 * each test case, so the run and the log are not shared between them.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>The real popups over an empty scene.</summary>
public sealed class PopupTests : IDisposable
{
    /// <summary>
    /// The empty scene "next" is there for tests that change scenes; Dispose ends the run after the
    /// test.
    /// </summary>
    readonly GameRun run = GameRun.Begun(files: ("scenes/next.xml", GameRun.EmptyScene));
    /// <summary>
    /// Filled by the popup callbacks in the order they fire, and emptied by Answers.
    /// </summary>
    readonly List<string> answers = [];

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Looked up at every use, so it follows the service of the current run. It can be used once
    /// the run has begun.
    /// </summary>
    static PopupService Popups => PopupService.Instance!;

    /// <summary>
    /// Opens a question whose two answers log the name with "yes" or "no". The name also goes to
    /// the object, so a path such as "click/Panel/Buttons/Yes" finds this popup among several. The
    /// .4 s played take it past its fade and past the moment in which it ignores Enter.
    /// </summary>
    SceneObject Ask(string name)
    {
        var popup = Popups.ShowConfirmationPopup(() => answers.Add($"{name} yes"), () => answers.Add($"{name} no"), name);
        popup.Name = name;
        run.Play(.4);
        return popup;
    }

    /// <summary>
    /// Reading clears the log, so each check sees just what came since the last one. An answer
    /// given twice would show up as "escape no, escape no".
    /// </summary>
    string Answers()
    {
        string all = string.Join(", ", answers);
        answers.Clear();
        return all;
    }

    /// <summary>
    /// Throws if the popup has no canvas of its own, rather than reporting some order.
    /// </summary>
    static int OrderOf(SceneObject popup) => popup.Need<Canvas>().SortingOrder;

    // ---- Order ----

    [Fact]
    public void A_later_popup_always_lies_above_an_earlier_one()
    {
        // The second argument picks the band: ordinary layers get small orders here, and those
        // asked to lie above get orders over 2000.
        SceneObject Layer(bool above) => Popups.CreateUiLayer("Popup/ConfirmationCanvas", above, 0, false);
        var first = Layer(false);
        var second = Layer(false);
        Assert.Equal((2, 4), (OrderOf(first), OrderOf(second)));
        Popups.CloseTopestPopup(false, false);
        // The closed layer had 4, and the next one gets 5: it lies above what was just closed
        // instead of taking its number again.
        Assert.Equal(5, OrderOf(Layer(false)));
        Assert.Equal(2003, OrderOf(Layer(true)));
        Popups.CloseTopestPopup(false, false);
        Assert.Equal(2005, OrderOf(Layer(true)));
        Assert.Throws<ArgumentException>(() => Popups.CreateUiLayer("Popup/Nothing", true, 0, false));
        // Two opened, one closed, one opened, then 2003 opened and closed and 2005 opened: 2 - 1 +
        // 1 + 1 - 1 + 1 = 3. The failed call for an unknown template must leave no entry.
        Assert.Equal(3, Popups.PopupStack.Count);
    }

    // ---- Answers ----

    [Fact]
    public void Every_way_to_answer_gives_its_answer_once()
    {
        Ask("click");
        run.Host.Click("click/Panel/Buttons/Yes");
        // The answer has to be there .1 s after the click, before the longer wait that clears the
        // popup away for the next question.
        run.Play(.1);
        Assert.Equal("click yes", Answers());
        run.Play(.4);

        Ask("escape");
        run.Host.Press(Key.Escape);
        // The second Escape meets a popup that has already been answered, and must not log a
        // second "no".
        run.Host.Press(Key.Escape);
        run.Play(.4);
        Assert.Equal("escape no", Answers());

        Ask("ground");
        // This point lies beside the panel, and a click there counts as no.
        run.Host.ClickAt(new(20, 20));
        run.Play(.4);
        Assert.Equal("ground no", Answers());

        Ask("keys");
        // The click before was made with the mouse, so the question opens without a selection.
        // Down has to bring one up before Right can move it to No.
        run.Host.Press(Key.Down);
        run.Host.Press(Key.Right);
        run.Host.Press(Key.Enter);
        run.Play(.4);
        Assert.Equal("keys no", Answers());

        Ask("pad");
        // Down leaves the selection on Yes, so Confirm answers yes.
        run.Host.Press(PadButton.Down);
        run.Host.Press(InputActionSet.Confirm);
        run.Play(.4);
        Assert.Equal("pad yes", Answers());
        Assert.False(Popups.CheckIfHasPopup());
    }

    [Fact]
    public void Opened_by_keys_a_question_is_ready_for_Enter()
    {
        // Pressed with no popup open, just to tell the game that the player uses keys. The
        // question then opens with a selection, and one Enter answers it.
        run.Host.Press(Key.Enter);
        Ask("keys");
        run.Host.Press(Key.Enter);
        run.Play(.4);
        Assert.Equal("keys yes", Answers());

        run.Host.ClickAt(new(20, 20));   // who uses the mouse sees no selection
        Ask("mouse");
        Assert.Null(EventSystem.Current.Selected);
        run.Host.Press(Key.Enter);   // but Enter means the same
        run.Play(.4);
        Assert.Equal("mouse yes", Answers());
    }

    [Fact]
    public void Enter_gives_no_answer_that_the_mouse_has_pointed_away_from()
    {
        run.Host.ClickAt(new(20, 20));
        Ask("mouse");
        // Enter without a selection would mean yes. Once the pointer is on No, the first Enter
        // merely moves the selection there, and the second one gives the answer.
        run.Host.PointAt("No");
        run.Host.Frames();
        run.Host.Press(Key.Enter);
        Assert.Equal(("", "No"), (Answers(), EventSystem.Current.Selected?.Name));
        run.Host.Press(Key.Enter);
        run.Play(.4);
        Assert.Equal("mouse no", Answers());
    }

    /// <summary>The second press of a hasty hand was meant for what was there before. A way out is open at any time.</summary>
    [Theory]
    [InlineData(Key.Enter, false)]
    [InlineData(Key.Space, false)]
    [InlineData(PadButton.A, false)]
    [InlineData(PointerButton.Left, false)]
    [InlineData(Key.Escape, true)]
    [InlineData(PadButton.B, true)]
    public void Nobody_answers_what_nobody_has_read(Enum press, bool counts)
    {
        // The first popup is closed by the same kind of press that then hits the second one too
        // early. It has no action, so it adds nothing to the log.
        Popups.ShowConfirmationPopup(null, "first");
        run.Play(.4);
        // Puts the pointer where the second popup will have its Yes as well, so a mouse click
        // needs no further move.
        run.Host.PointAt("Yes");
        Press();
        run.Play(.4);
        Popups.ShowConfirmationPopup(() => answers.Add("read"), "second");
        run.Play(.1);
        Press();
        // The second popup has been open for .1 s: Escape and B already run its action, while the
        // confirming presses are dropped.
        Assert.Equal(counts ? "read" : "", Answers());
        if (counts) return;
        // Now .1 + .15 = .25 s have passed, and the same press counts.
        run.Play(.15);
        Press();
        Assert.Equal("read", Answers());

        void Press()
        {
            // The parameter is a plain Enum so that one theory can mix pads, keys and mouse
            // buttons; the type of the value picks the device. A mouse button clicks where the
            // pointer already is.
            if (press is PadButton button) run.Host.Press(button);
            else if (press is Key key) run.Host.Press(key);
            else run.Host.ClickAt(run.Loop.Input.PointerPosition);
        }
    }

    /// <summary>
    /// Holds how to open a popup, the end of the path of its plus button, the end of the path of
    /// its amount, and the text expected after two presses. The popups are opened inside lambdas
    /// because no game runs yet when the rows are collected.
    /// </summary>
    public static TheoryData<Action, string, string, string> Counters => new()
    {
        { () => Popups.ShowNotEnoughCoins(isBuy: true), "Trade/Plus", "Trade/Gems/Text", "15" },
        { () => Popups.ShowSkipTimePopup(), "Panel/Later", "Panel/Hours", "3 hrs" },
        { () => Popups.ShowSellItemPopup(null!, new(110, 5)), "Many/Next", "Many/Count/Text", "3" },
    };

    [Theory, MemberData(nameof(Counters))]
    public void Each_Enter_on_a_plus_counts_on(Action show, string plus, string amount, string expected)
    {
        QLDataContainerManager.Instance!.Server_SquireData.Gems = 200;
        // Switches the game to keys before the popup opens, as the two presses of Enter below rely
        // on a selection.
        run.Host.Press(Key.Down);
        show();
        run.Play(.4);
        // Kept for the last check: the same popup must still be on top, so neither Enter may close
        // it or open another over it.
        var popup = Popups.PopupStack.Peek().popup;
        // Takes the first graphic whose path ends with the given text, so the name of the popup
        // need not be known. A path that fits nothing makes the test fail here.
        SceneObject Part(string path) => popup.GetAllInChildren<Graphic>().Find(part => part.Object.Path.EndsWith(path, StringComparison.Ordinal))!.Object;
        Part(plus).Need<Button>().Select();
        run.Host.Press(Key.Enter);
        run.Host.Press(Key.Enter);
        Assert.Equal((expected, popup), (Part(amount).Need<Label>().Text, Popups.PopupStack.Peek().popup));
    }

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        // Ask plays .4 s itself, inside the callback of the first popup. Closing the first must
        // therefore not take away the second, which opened in the meantime.
        Popups.ShowConfirmationPopup(() => Ask("second"), null, "first");
        run.Play(.4);
        run.Host.Click("Yes");
        run.Play(.4);
        run.Host.Press(Key.Escape);
        run.Play(.4);
        Assert.Equal("second no", Answers());
    }

    // ---- Closing ----

    [Fact]
    public void Closing_one_in_the_middle_leaves_the_keys_to_the_top_one()
    {
        Ask("A");
        var middle = Ask("B");
        Ask("C");
        // Closing B by hand gives no answer, so B is missing from the log. Escape comes .1 s later
        // and has to reach C, then A.
        Popups.CloseSpecificPopup(middle);
        run.Play(.1);
        run.Host.Press(Key.Escape);
        run.Play(.4);
        run.Host.Press(Key.Escape);
        run.Play(.4);
        Assert.Equal("C no, A no", Answers());
    }

    [Fact]
    public void While_a_popup_fades_nothing_can_be_used()
    {
        var popup = Ask("A");
        Popups.CloseTopestPopup(true, true);
        // At .15 s the popup is faint but still there; at .15 + .3 = .45 s it is destroyed. The
        // keys are off in between and must be given back at the end.
        run.Play(.15);
        Assert.Equal(.0625, popup.Need<CanvasGroup>().Alpha, .02);
        Assert.True(Popups.isFading);
        Assert.False(InputService.Instance!.isKBNavActive);
        run.Play(.3);
        Assert.True(popup.IsDestroyed);
        Assert.False(Popups.isFading);
        Assert.True(InputService.Instance.isKBNavActive);
    }

    [Fact]
    public void A_scene_that_loads_during_a_fade_leaves_nothing_behind()
    {
        Ask("A");
        Ask("B");
        Popups.CloseTopestPopup(true, true);
        // The change of scene interrupts the fade of B, which then can't end in the usual way. The
        // fading flag and the blocked keys have to be reset all the same, or the next scene would
        // not react to keys.
        SceneService.Instance!.LoadScene("next");
        // Asked while the old scene is being left, so it must not turn up in the next one.
        Popups.ShowConfirmationPopup(null, "Too late");
        run.Play(2);
        Assert.False(Popups.isFading);
        Assert.False(Popups.CheckIfHasPopup());
        Assert.True(InputService.Instance!.isKBNavActive);
        Ask("C");
        run.Host.Press(Key.Escape);
        run.Play(.4);
        Assert.Equal("C no", Answers());
    }

    [Fact]
    public void A_popup_that_is_gone_already_closes_without_a_trace()
    {
        // The object goes without the service being told, so its entry is still on the stack.
        // Closing it must not start a fade that has nothing to fade and would keep the keys
        // blocked.
        Ask("A").DestroyNow();
        Popups.CloseTopestPopup(true, true);
        Assert.False(Popups.isFading);
        Assert.True(InputService.Instance!.isKBNavActive);
    }

    // ---- Waiting ----

    [Fact]
    public void A_wait_can_be_left_only_when_it_is_over()
    {
        Popups.ShowLoadingMessagePopup(() => answers.Add("closed"), "wait");
        var message = LoadingMessageCanvasScript.Instance!;
        run.Play(.4);
        // Until SetLoaded(true) is called, neither the way out nor Enter closes the message.
        run.Host.Press(Key.Escape);
        run.Host.Press(Key.Enter);
        Assert.Equal("", Answers());

        message.SetLoaded(true);
        // Lies over the message, so the message is closed from below the top of the stack. The
        // question above must stay and still take Escape.
        Ask("above");
        message.Close();   // only itself
        run.Play(.4);
        Assert.Equal("closed", Answers());
        Assert.Null(LoadingMessageCanvasScript.Instance);
        run.Host.Press(Key.Escape);
        Assert.Equal("above no", Answers());
    }

    [Fact]
    public void The_loading_screen_bridges_the_change_of_scenes()
    {
        SceneService.Instance!.LoadSceneAsync("next");
        // The new scene is already current here, and the loading screen has to be still in place;
        // it goes within the next second.
        run.Host.Until(() => SceneService.Instance.CurrentScene == "next");
        Assert.NotNull(run.Loop.Scenes.Find("LoadingScreenCanvas"));
        run.Play(1);
        Assert.Null(run.Loop.Scenes.Find("LoadingScreenCanvas"));
        Assert.False(Popups.CheckIfHasPopup());
    }

    [Fact]
    public void Received_things_are_listed_with_gold_first()
    {
        // Covers three ways to write a row: gold as the bare amount "250", several of an item as
        // "Barley Roll x 3", and an item without a given quantity by its name alone.
        Popups.ShowRewards([new(REWARD_TYPES.GOLD, Quantity: 250), new(REWARD_TYPES.ITEM, 110, 3), new(REWARD_TYPES.ITEM, 111)], () => answers.Add("seen"));
        run.Play(.4);
        var rows = run.Find("ItemCollectedPopup").GetAllInChildren<ItemCollectedRow>();
        Assert.Equal(["250", "Barley Roll x 3", "Market Loaf"], rows.Select(row => row.text!.Text));
        Assert.All(rows, row => Assert.NotNull(row.icon!.Sprite));
        run.Host.Press(Key.Escape);
        Assert.Equal("seen", Answers());
    }

    [Fact]
    public void Words_in_passing_share_one_banner_and_leave_the_player_alone()
    {
        // Both notices are sent at once and shown one after the other: the first at 1.5 s, the
        // second at 5.5 s, and at 9.5 s the banner is gone. A picture that can't be found hides
        // the icon holder.
        Popups.ShowNotifPanelPopup("Gold received", "", "ui/IconGold");
        Popups.ShowNotifPanelPopup("A trophy", "Ten cows fed", "no such picture");
        run.Play(1.5);
        var banner = run.Loop.Scenes.Find<NotifUIController>()!;
        Assert.Equal(("Gold received", true), (banner.titleText!.Text, banner.achievementIconHolder!.IsActive));
        // The banner is not on the popup stack, so it does not count as a popup that holds up the
        // player.
        Assert.False(Popups.CheckIfHasPopup());
        run.Play(4);
        Assert.Equal(("A trophy", false), (banner.titleText.Text, banner.achievementIconHolder.IsActive));
        run.Play(4);
        Assert.True(banner.IsDestroyed);
    }

    [Fact]
    public void A_popup_can_be_used_while_the_game_stands_still()
    {
        // With the scale at zero, game time stands still. Fading in, the click and fading out must
        // then run on time that is not scaled.
        Time.Scale = 0;
        var popup = Ask("still");
        Assert.Equal(1, popup.Need<CanvasGroup>().Alpha);
        run.Host.Click("still/Panel/Buttons/Yes");
        run.Play(1);
        Assert.Equal("still yes", Answers());
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void Every_screen_can_be_asked_for_and_left()
    {
        // Makes an argument for any parameter of a Show method. The order of the cases matters:
        // "shopID" is picked by name before the type is looked at, or it would get "text". Value
        // types without a case get their default and other types null, so a new Show method that
        // can't take null needs a case here.
        object? Some(Type type, string name) =>
            name == "shopID" ? "MarketGifts"
            : type == typeof(Action) ? () => { }
            : type == typeof(KRVAction) ? (KRVAction)(_ => { })
            : type == typeof(string) ? "text"
            : type == typeof(Download) ? new Download(0)
            : type == typeof(GalleryItem) ? new GalleryItem { assetName = "FarmMorning", thumbnailName = "sprites2/FarmMorning" }
            : type == typeof(SceneObject) ? run.Find("Camera")
            : type == typeof(IReadOnlyList<InteractionData>) ? new[] { new InteractionData("Stay", true, null) }
            : type == typeof(IReadOnlyList<CalendarNote>) ? Array.Empty<CalendarNote>()
            : type == typeof(RewardObject) ? new RewardObject(REWARD_TYPES.GOLD)
            : type == typeof(IReadOnlyList<RewardObject>) ? new[] { new RewardObject(REWARD_TYPES.GOLD), new(REWARD_TYPES.GEM) }
            : type == typeof(IReadOnlyList<Item>) ? new[] { new Item() }
            : type == typeof(ItemObject) ? new ItemObject(110, 1)
            : type == typeof(NewsData) ? new NewsData(1, "", "", "")
            : type == typeof(MedivalDateTime) ? new MedivalDateTime(0, 4, 6, 0)
            : type == typeof(bool) ? true   // whoever asks for no keys closes it himself
            : type.IsValueType ? Activator.CreateInstance(type) : null;

        string[] passing = ["ShowMobileLoginCanvas", "ShowDebugInfo", "ShowLoadingScreen", "ShowTimeTransitionPopup", "ShowEpilogueTransitionPopup", "ShowFocusObjectPopup", "ShowSplashScreenPopup", "ShowVideoPopup", "ShowNotifPanelPopup", "ShowCampaignPreLevel3Skill"];   // nobody closes them by hand
        // Finds the methods by reflection, so a new public Show method is tested without being
        // listed. One that can't be left with Escape has to be added to the names above.
        foreach (var show in typeof(PopupService).GetMethods().Where(method => method.Name.StartsWith("Show", StringComparison.Ordinal) && !passing.Contains(method.Name)))
        {
            show.Invoke(Popups, [.. show.GetParameters().Select(parameter => Some(parameter.ParameterType, parameter.Name!))]);
            run.Play(.4);
            Assert.True(Popups.CheckIfHasPopup(), show.Name);
            // A waiting message refuses Escape until it is loaded.
            LoadingMessageCanvasScript.Instance?.SetLoaded(true);
            for (int i = 0; i < 3 && Popups.CheckIfHasPopup(); i++)   // one for the field that is written in
            {
                run.Host.Press(Key.Escape);
                run.Play(.4);
            }
            Assert.False(Popups.CheckIfHasPopup(), show.Name);
        }
    }

    // ---- The end of the demo ----

    [Fact]
    public void After_the_demo_every_no_leads_closer_to_the_title()
    {
        run.Open("endDemoScene");
        run.Play(1);
        // Gives the text of the top question, or empty text if no popup is open, so one comparison
        // covers both.
        string Question() => Popups.PopupStack.TryPeek(out var top) ? top.popup.Find("Panel/Question")!.Need<Label>().Text : "";
        run.Host.Click("Again");
        run.Play(.4);
        Assert.Equal(LocalizationService.GetLocalizedText("ngPlus_Popup1"), Question());
        run.Host.Click("No");
        run.Play(.4);
        Assert.Equal(LocalizationService.GetLocalizedText("returnToMainText"), Question());
        // This No declines the way to the title as well, so the player stays in the scene with no
        // popup open.
        run.Host.Click("No");
        run.Play(.4);
        Assert.Equal(("", "endDemoScene"), (Question(), run.Loop.Scenes.Active.Name));
    }
}
