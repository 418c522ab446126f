using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>The real popups over an empty scene.</summary>
public sealed class PopupTests : IDisposable
{
    const string Services = """
        <Scene>
          <Use template="Services" />
          <Object name="Camera" tag="MainCamera"><Camera /><TransitionHandler /></Object>
        </Scene>
        """;

    readonly GameRun run = new(("scenes/first.xml", Services), ("scenes/next.xml", """<Scene><Object name="Camera" tag="MainCamera"><Camera /><TransitionHandler /></Object></Scene>"""));
    readonly List<string> answers = [];

    public PopupTests()
    {
        run.Open("first");
        TransitionHandler.Instance!.SetSceneToWhite();
        GameLoader.Instance.LoadDataInstances();
        SqlText.Init();
        SqlText.LoadLanguageSetting();
    }

    public void Dispose() => run.Dispose();

    static PopupService Popups => PopupService.Instance!;

    void Play(double seconds) => run.Host.Frames((int)Math.Round(seconds * 60));

    SceneObject Ask(string name)
    {
        var popup = Popups.ShowConfirmationPopup(() => answers.Add($"{name} yes"), () => answers.Add($"{name} no"), name);
        popup.Name = name;
        Play(.4);
        return popup;
    }

    string Answers()
    {
        string all = string.Join(", ", answers);
        answers.Clear();
        return all;
    }

    static int OrderOf(SceneObject popup) => popup.Need<Canvas>().SortingOrder;

    // ---- Order ----

    [Fact]
    public void A_later_popup_always_lies_above_an_earlier_one()
    {
        SceneObject Layer(bool above) => Popups.CreateUiLayer("Popup/ConfirmationCanvas", above, 0, false);
        var first = Layer(false);
        var second = Layer(false);
        Assert.Equal((2, 4), (OrderOf(first), OrderOf(second)));
        Popups.CloseTopestPopup(false, false);
        Assert.Equal(5, OrderOf(Layer(false)));
        Assert.Equal(2003, OrderOf(Layer(true)));
        Popups.CloseTopestPopup(false, false);
        Assert.Equal(2005, OrderOf(Layer(true)));
        Assert.Throws<ArgumentException>(() => Popups.CreateUiLayer("Popup/Nothing", true, 0, false));
        Assert.Equal(3, Popups.PopupStack.Count);
    }

    // ---- Answers ----

    [Fact]
    public void Every_way_to_answer_gives_its_answer_once()
    {
        Ask("click");
        run.Host.Click("click/Panel/Buttons/Yes");
        Play(.1);
        Assert.Equal("click yes", Answers());
        Play(.4);

        Ask("escape");
        run.Host.Press(Key.Escape);
        run.Host.Press(Key.Escape);
        Play(.4);
        Assert.Equal("escape no", Answers());

        Ask("ground");
        run.Host.ClickAt(new(20, 20));
        Play(.4);
        Assert.Equal("ground no", Answers());

        Ask("keys");
        run.Host.Press(Key.Down);
        run.Host.Press(Key.Right);
        run.Host.Press(Key.Enter);
        Play(.4);
        Assert.Equal("keys no", Answers());

        Ask("pad");
        run.Host.Press(PadButton.Down);
        run.Host.Press(InputActionSet.Confirm);
        Play(.4);
        Assert.Equal("pad yes", Answers());
        Assert.False(Popups.CheckIfHasPopup());
    }

    [Fact]
    public void Opened_by_keys_a_question_is_ready_for_Enter()
    {
        run.Host.Press(Key.Enter);
        Ask("keys");
        run.Host.Press(Key.Enter);
        Play(.4);
        Assert.Equal("keys yes", Answers());

        run.Host.ClickAt(new(20, 20));   // who uses the mouse sees no selection
        Ask("mouse");
        Assert.Null(EventSystem.Current.Selected);
    }

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        Popups.ShowConfirmationPopup(() => Ask("second"), null, "first");
        Play(.4);
        run.Host.Click("Yes");
        Play(.4);
        run.Host.Press(Key.Escape);
        Play(.4);
        Assert.Equal("second no", Answers());
    }

    // ---- Closing ----

    [Fact]
    public void Closing_one_in_the_middle_leaves_the_keys_to_the_top_one()
    {
        Ask("A");
        var middle = Ask("B");
        Ask("C");
        Popups.CloseSpecificPopup(middle);
        Play(.1);
        run.Host.Press(Key.Escape);
        Play(.4);
        run.Host.Press(Key.Escape);
        Play(.4);
        Assert.Equal("C no, A no", Answers());
    }

    [Fact]
    public void While_a_popup_fades_nothing_can_be_used()
    {
        var popup = Ask("A");
        Popups.CloseTopestPopup(true, true);
        Play(.15);
        Assert.Equal(.0625, popup.Need<CanvasGroup>().Alpha, .02);
        Assert.True(Popups.isFading);
        Assert.False(InputService.Instance!.isKBNavActive);
        Play(.3);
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
        SceneService.Instance!.LoadScene("next");
        Play(2);
        Assert.False(Popups.isFading);
        Assert.False(Popups.CheckIfHasPopup());
        Assert.True(InputService.Instance!.isKBNavActive);
        Ask("C");
        run.Host.Press(Key.Escape);
        Play(.4);
        Assert.Equal("C no", Answers());
    }

    [Fact]
    public void A_popup_that_is_gone_already_closes_without_a_trace()
    {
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
        Play(.4);
        run.Host.Press(Key.Escape);
        run.Host.Press(Key.Enter);
        Assert.Equal("", Answers());

        message.SetLoaded(true);
        Ask("above");
        message.Close();   // only itself
        Play(.4);
        Assert.Equal("closed", Answers());
        Assert.Null(LoadingMessageCanvasScript.Instance);
        run.Host.Press(Key.Escape);
        Assert.Equal("above no", Answers());
    }

    [Fact]
    public void The_loading_screen_bridges_the_change_of_scenes()
    {
        SceneService.Instance!.LoadSceneAsync("next");
        run.Host.Until(() => SceneService.Instance.CurrentScene == "next");
        Assert.NotNull(run.Loop.Scenes.Find("LoadingScreenCanvas"));
        Play(1);
        Assert.Null(run.Loop.Scenes.Find("LoadingScreenCanvas"));
        Assert.False(Popups.CheckIfHasPopup());
    }

    [Fact]
    public void Received_things_are_listed_with_gold_first()
    {
        Popups.ShowItemCollectedPopup("", 250, [new ItemObject(110, 3), new ItemObject(111, 1)], () => answers.Add("seen"));
        Play(.4);
        var rows = run.Find("ItemCollectedPopup").GetAllInChildren<ItemCollectedRow>();
        Assert.Equal(["250", "Barley Roll x 3", "Market Loaf"], rows.Select(row => row.text!.Text));
        Assert.All(rows, row => Assert.NotNull(row.icon!.Sprite));
        run.Host.Press(Key.Escape);
        Assert.Equal("seen", Answers());
    }

    [Fact]
    public void Every_screen_can_be_asked_for_and_left_also_those_still_to_come()
    {
        object? Some(Type type) =>
            type == typeof(Action) ? () => { }
            : type == typeof(KRVAction) ? (KRVAction)(_ => { })
            : type == typeof(string) ? "text"
            : type == typeof(SceneObject) ? run.Find("Camera")
            : type == typeof(IReadOnlyList<InteractionData>) ? new[] { new InteractionData("Stay", true, null) }
            : type.IsValueType ? Activator.CreateInstance(type) : null;

        string[] passing = ["ShowDebugInfo", "ShowLoadingScreen", "ShowTimeTransitionPopup", "ShowEpilogueTransitionPopup", "ShowFocusObjectPopup", "ShowSplashScreenPopup"];   // nobody closes them by hand
        foreach (var show in typeof(PopupService).GetMethods().Where(method => method.Name.StartsWith("Show", StringComparison.Ordinal) && !passing.Contains(method.Name)))
        {
            show.Invoke(Popups, [.. show.GetParameters().Select(parameter => Some(parameter.ParameterType))]);
            Play(.4);
            Assert.True(Popups.CheckIfHasPopup(), show.Name);
            LoadingMessageCanvasScript.Instance?.SetLoaded(true);
            for (int i = 0; i < 3 && Popups.CheckIfHasPopup(); i++)   // one for the field that is written in
            {
                run.Host.Press(Key.Escape);
                Play(.4);
            }
            Assert.False(Popups.CheckIfHasPopup(), show.Name);
        }
    }

    // ---- The end of the demo ----

    [Fact]
    public void After_the_demo_every_no_leads_closer_to_the_title()
    {
        run.Open("endDemoScene");
        Play(1);
        string Question() => Popups.PopupStack.TryPeek(out var top) ? top.popup.Find("Panel/Question")!.Need<Label>().Text : "";
        run.Host.Click("Again");
        Play(.4);
        Assert.Equal(LocalizationService.GetLocalizedText("ngPlus_Popup1"), Question());
        run.Host.Click("No");
        Play(.4);
        Assert.Equal(LocalizationService.GetLocalizedText("returnToMainText"), Question());
        run.Host.Click("No");
        Play(.4);
        Assert.Equal(("", "endDemoScene"), (Question(), run.Loop.Scenes.Active.Name));
    }
}
