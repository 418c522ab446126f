/*
 * Fills in the popups for the squire's name and for a fault report with keyboard, pointer or
 * gamepad, and checks what is stored, sent or asked. Each test has its own GameRun, opens a popup
 * through Popups and lets .4 seconds pass after a step before it goes on. Question reads the
 * topmost popup, so an empty string means that no question is open. The report tests steer the
 * server's answers through run.Wire: Holds keeps them back, Release lets them go and LosesAnswers
 * drops them.
 */
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>Popups to write in: the name of the squire and the report of a fault.</summary>
public sealed class FormTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose()
    {
        run.Dispose();
    }

    static PopupService Popups => PopupService.Instance!;
    static string Name => PlayerDataContainer.Instance!.SquireName;

    /// <summary>
    /// Lets time pass after each key, so that a popup opened or closed by one key is ready for the
    /// next.
    /// </summary>
    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            run.Host.Press(key);
            run.Play(.4);
        }
    }

    /// <summary>
    /// Gives an empty string both when no popup is open and when the top one has no Panel/Question,
    /// as the forms themselves have none.
    /// </summary>
    string Question => Popups.PopupStack.TryPeek(out var top) ? top.popup.Find("Panel/Question")?.Get<Label>()?.Text ?? "" : "";

    [Fact]
    public void A_name_counts_once_it_is_confirmed()
    {
        int begun = 0;
        Popups.ShowEditCharacterNamePopup(() => begun++);
        run.Play(.4);
        run.Host.Type("  ");
        Press(Key.Enter);
        // Two blanks are no name: Enter raises no question and OK stays off.
        Assert.Equal("", Question);
        Assert.False(run.Find("EditCharacterNameCanvas/Panel/Buttons/OK").Need<Button>().IsInteractable);

        run.Host.Click("Panel/Name");
        run.Host.Type("Ann<size=99>");   // too large for any screen
        Press(Key.Enter);
        // The angle brackets come out as parentheses, so a name cannot act as markup where it is
        // shown. The two blanks typed earlier are still in front of it.
        Assert.Contains("  Ann(size=99).", Question);
        Press(Key.Escape);   // no
        // No returns to the form with the name already stored, but the callback has not run; only
        // Yes runs it.
        Assert.Equal((0, "  Ann(size=99)", ""), (begun, Name, Question));

        run.Host.Click("OK");
        run.Play(.4);
        run.Host.Click("Yes");
        run.Play(.4);
        Assert.Equal(1, begun);
    }

    [Theory]
    [InlineData("")]
    [InlineData(" ")]
    public void Who_presses_Enter_too_often_can_write_all_the_same(string before)
    {
        Popups.ShowEditCharacterNamePopup(null);
        // Comes before any time has passed since the popup was opened, so Enter is tried during
        // its appearance too.
        run.Host.Press(Key.Enter);
        run.Play(.4);
        run.Host.Type(before);
        // Enter on an empty or blank name must not take the cursor out of the field, or the
        // letters typed next would be lost.
        Press(Key.Enter, Key.Enter);
        run.Host.Type("Ann");
        Assert.Equal(before + "Ann", run.Find("EditCharacterNameCanvas/Panel/Name").Need<TextEntry>().Text);
    }

    [Fact]
    public void A_name_has_only_letters_that_can_be_drawn()
    {
        Popups.ShowEditCharacterNamePopup(null);
        run.Play(.4);
        foreach (string text in new[] { "Zoë", "🐄❤️", "Яна", "שלום", "小王" }) run.Host.Type(text);
        // Latin with diacritics, Cyrillic and Chinese letters stay; the emoji and the Hebrew word
        // are dropped as they are typed.
        Assert.Equal("ZoëЯна小王", run.Find("EditCharacterNameCanvas/Panel/Name").Need<TextEntry>().Text);
    }

    [Fact]
    public void A_gamepad_alone_can_name_the_squire()
    {
        int begun = 0;
        // A press before the popup opens makes the gamepad the device in use, so the form opens
        // ready for it.
        run.Host.Press(PadButton.Down);
        Popups.ShowEditCharacterNamePopup(() => begun++);
        run.Play(.4);
        string first = run.Find("EditCharacterNameCanvas/Panel/Name").Need<TextEntry>().Text;
        run.Host.Click("Panel/Suggest");
        // Leads from the suggestion button to OK; the first Confirm presses it and the second
        // answers the question.
        foreach (var button in new[] { PadButton.Down, PadButton.Down, PadButton.Left, InputActionSet.Confirm, InputActionSet.Confirm })
        {
            run.Host.Press(button);
            run.Play(.4);
        }
        Assert.Equal(1, begun);
        // The name must differ from the first one offered, so Suggest has really put in another.
        Assert.NotEqual(first, Name);

        Popups.ShowEditCharacterNamePopup(() => begun++);   // who is content with the first one needs no way to the button
        run.Play(.4);
        for (int i = 0; i < 2; i++)
        {
            run.Host.Press(InputActionSet.Confirm);
            run.Play(.4);
        }
        Assert.Equal(2, begun);
    }

    [Fact]
    public void Escape_ends_the_writing_first_and_keeps_the_text()
    {
        Popups.ShowEditCharacterNamePopup(null);
        run.Play(.4);
        run.Host.Type("Ann");
        // The first Escape only leaves the field and the second closes the popup, so one press too
        // many does not cost the text.
        Press(Key.Escape);
        Assert.Equal("Ann", run.Find("EditCharacterNameCanvas/Panel/Name").Need<TextEntry>().Text);
        Press(Key.Escape);
        Assert.False(Popups.CheckIfHasPopup());
    }

    [Fact]
    public void The_difficulty_is_chosen_along_with_the_name()
    {
        Popups.ShowEditCharacterNamePopup(null);
        run.Play(.4);
        run.Host.Click("Easy");
        Assert.Equal(DIFFICULTIES.EASY, QLDataContainerManager.Instance!.CurrentDifficulty);
        // Goes back to Normal after Easy, so that neither choice can pass merely by having been
        // set at the start.
        run.Host.Click("Normal");
        Assert.Equal(DIFFICULTIES.NORMAL, QLDataContainerManager.Instance.CurrentDifficulty);
    }

    // ---- Reports ----

    /// <summary>And not inside the program, though the same one answers.</summary>
    static void ServerIsElsewhere() => ServerAddresses.Current = new(ServerAddresses.Inside, "", "");

    /// <summary>
    /// Empties the field after clicking into it, so that a second call replaces the earlier text
    /// and does not add to it.
    /// </summary>
    void Write(string field, string text)
    {
        run.Host.Click("Panel/" + field);
        run.Find("BugReportCanvas/Panel/" + field).Need<TextEntry>().Text = "";
        run.Host.Type(text);
    }

    void Send()
    {
        run.Host.Click("Send");
        run.Play(.4);
    }

    [Fact]
    public void A_report_needs_all_its_fields_and_goes_out_once()
    {
        ServerIsElsewhere();
        run.SignIn();
        // Requests are recorded in Asked but get no answer until Release, which keeps the first
        // report under way while Send is tried again.
        run.Wire.Holds = true;
        run.Wire.Asked.Clear();
        Popups.ShowBugReportCanvas();
        run.Play(.4);
        // Strokes alone do not count as a name, so the form is treated as not filled in.
        Write("Name", "||");
        Write("Email", "ann@farm");
        Write("Message", "The cow flies.");
        Send();
        Assert.Equal(LocalizationService.GetLocalizedText("bugReportFillOutText"), Question);
        Press(Key.Escape);
        Write("Name", "Ann");
        Send();
        Assert.Equal(LocalizationService.GetLocalizedText("bugReportValidEmailText"), Question);
        Press(Key.Escape);
        // Neither refusal may have sent anything: the fields are checked before the server is
        // asked.
        Assert.Empty(run.Wire.Asked);

        Write("Email", "ann@farm.example");
        Send();
        // Send cannot be clicked while a report is under way, so the click throws and a single
        // request remains.
        Assert.Throws<InvalidOperationException>(Send);
        Assert.Single(run.Wire.Asked);

        // Set before Release, so that the request held back loses its answer and the player hears
        // of a failure.
        run.Wire.LosesAnswers = true;
        run.Wire.Release();
        run.Play(.8);
        Assert.Equal(LocalizationService.GetLocalizedText("bugReportFailedText"), Question);
        Press(Key.Escape);
        run.Wire.Holds = run.Wire.LosesAnswers = false;
        // The form has kept its fields after the failure, so the same report can go out again
        // without being rewritten.
        Send();
        run.Play(2);
        Assert.Equal(LocalizationService.GetLocalizedText("bugReportSentText"), Question);
        Press(Key.Escape);
        Assert.False(Popups.CheckIfHasPopup());
    }

    /// <summary>
    /// The server is left inside the program here, so the report goes to a file and neither name
    /// nor address is required.
    /// </summary>
    [Fact]
    public void A_report_that_nobody_gets_asks_for_no_address_and_shows_where_it_lies()
    {
        run.SignIn();
        Popups.ShowBugReportCanvas();
        run.Play(.4);
        // Typed without a click, so the cursor has to stand in the message from the start.
        run.Host.Type("The cow flies.");
        Send();
        run.Play(2);
        Assert.Equal(LocalizationService.GetLocalizedText("bugReportHereText"), Question);
        // Exactly one folder is opened for the player, and it holds exactly one file with his
        // words; the popup names the same folder.
        string folder = new Uri(Assert.Single(run.Host.OpenedUrls)).LocalPath;
        Assert.Contains("The cow flies.", File.ReadAllText(Assert.Single(Directory.GetFiles(folder))));
        Assert.Contains(folder, run.Find("ConfirmationCanvas/Panel/Detail").Need<Label>().Text);
    }

    /// <summary>
    /// Plus signs, several dots and numeric hosts pass. A host without a dot, an ending of one
    /// letter, two dots in a row and anything after a blank do not.
    /// </summary>
    [Theory]
    [InlineData("li@163.com", true)]
    [InlineData("ann.b+cow@post.farm.example", true)]
    [InlineData("ann@10.0.0.1", true)]
    [InlineData("ann@farm", false)]
    [InlineData("ann@farm.e", false)]
    [InlineData("ann..b@farm.org", false)]
    [InlineData("ann@farm.org now", false)]
    public void Reports_take_any_address_that_can_be_answered(string address, bool isValid) => Assert.Equal(isValid, BugReportController.IsValidEmail(address));

    [Fact]
    public void Tab_goes_from_field_to_field()
    {
        ServerIsElsewhere();
        // Makes the keyboard the device in use before the form opens, so that its first field
        // takes the words without a click.
        Press(Key.Up);   // with keys alone
        Popups.ShowBugReportCanvas();
        run.Play(.4);
        foreach (string words in new[] { "Ann", "ann@farm.example", "The goose is stuck" })
        {
            run.Host.Type(words);
            Press(Key.Tab);
        }
        var fields = run.Find("BugReportCanvas").GetAllInChildren<TextEntry>();
        Assert.Equal(["Ann", "ann@farm.example", "The goose is stuck"], fields.Select(field => field.Text));
        Assert.Equal("Send", EventSystem.Current.Selected?.Name);
        // Shift stays held while Tab is pressed, which turns the direction round: from Send back
        // to Message.
        run.Loop.Input.Keys.Set(Key.LeftShift, true);
        Press(Key.Tab);
        Assert.Equal("Message", EventSystem.Current.Selected?.Name);
    }

    [Fact]
    public void An_answer_that_comes_after_the_player_has_left_disturbs_nothing()
    {
        ServerIsElsewhere();
        run.SignIn();
        run.Wire.Holds = true;
        run.Wire.Asked.Clear();
        Popups.ShowBugReportCanvas();
        run.Play(.4);
        Write("Name", "Ann");
        Write("Email", "ann@farm.example");
        Write("Message", "The cow flies.");
        Send();
        // Closes the form while its request is still held back, so the answer finds another popup
        // in its place.
        Press(Key.Escape);
        Popups.ShowEditCharacterNamePopup(null);
        run.Play(.4);
        run.Wire.LosesAnswers = true;
        run.Wire.Release();
        run.Play(.8);
        // The lost answer would normally raise a question. Here the name popup must stay on top,
        // with nothing laid over it.
        Assert.Equal("EditCharacterNameCanvas", Popups.PopupStack.Peek().popup.Name);
    }
}
