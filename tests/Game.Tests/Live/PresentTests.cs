/*
 * Checks that letters from the server give their contents exactly once, even when answers are
 * lost, clocks go wrong or another device was faster. The constructor signs in, which brings the
 * letters, and then loads a new game for their gold and items to go into. Tests claim through
 * Letters and wait on the host until the answer has arrived. Gems, gold and items are checked
 * together because a claim passes through the account, the journal and the loaded game.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

public sealed class PresentTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public PresentTests()
    {
        run.SignIn();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
    }

    public void Dispose() => run.Dispose();

    static SquirePresentService Letters => SquirePresentService.Instance!;

    [Fact]
    public void The_first_letter_is_opened_in_the_mailbox_and_gives_what_lies_in_it_once()
    {
        Assert.True(Letters.HasUnclaimed);
        PopupService.Instance!.ShowMailboxPopup();
        run.Play(.5);
        run.Host.Click(run.Find("Mailbox/Panel/Letter/Take"));
        run.Play(2);
        // The first letter holds 20 gems, 50 gold and two of item 110, on top of 200 and 1000.
        // Tests that claim the whole mailbox expect 225 gems, as 5 more lie in the other letters.
        Assert.Equal((220, 1050, 2), (QLDataContainerManager.Instance!.Gems, PlayerDataContainer.Instance!.Gold, InventoryDataContainer.Instance!.GetItem(110)?.Quantity));
        Assert.False(run.Find("Mailbox/Panel/Letter/Take").ActiveSelf);

        run.SignIn();   // and the same letters come again
        Assert.False(Letters.GetAllPresentsList()[0].IsClaimable);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // its missions come with the gift too
    public void Who_plays_on_gets_the_letters_of_the_next_day_with_its_missions(bool takesGiftFirst)
    {
        int before = Letters.GetAllPresentsList().Count;
        // 95,000 seconds are more than the 86,400 of a day, so the date changes in a single frame.
        run.Host.Frames(1, seconds: 95_000);
        if (takesGiftFirst) DailyRewardService.Needed.GetDailyLogin(1);
        run.Play(2);
        // The letters come with the missions, so the refresh has to finish before they are
        // counted.
        var board = DailyMissionService.Needed.StartRoutine(DailyMissionService.Needed.RefreshWhenDue());
        run.Host.Until(() => board.IsDone);
        Assert.Equal(before + 1, Letters.GetAllPresentsList().Count);
        Assert.Equal("letterMillTitle", Letters.GetAllPresentsList().First(letter => letter.ID == 2).PresentTitle);
    }

    /// <summary>One that has run on does not know, and other servers do not tell.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_another_device_has_taken_out_of_a_letter_is_gone_and_the_player_hears_it(bool signsInAgain)
    {
        // Asked of the server directly under another key, so the running game learns nothing of
        // it.
        var others = ServerService.Ask("/get_all_user_presents?", ("local_presents", new[] { 1 }), ("global_presents", new[] { 1 }), ("key", "another"));
        run.Host.Until(() => others.Response is not null);
        if (signsInAgain) run.SignIn();
        // Only a new sign-in brings the news; without it the letters still look full.
        Assert.Equal((!signsInAgain, !signsInAgain), (Letters.GetAllPresentsList().Any(letter => letter.IsClaimable), Letters.HasUnclaimed));
        Letters.ClaimAllPresents(() => { });
        run.Play(2);
        // The gold stays at 1000 in both cases. The message comes only to the player whose list
        // was out of date, since the other had nothing left to ask for.
        Assert.Equal((1000, signsInAgain ? null : "Nothing is left in there."), (PlayerDataContainer.Instance!.Gold, Popup.Find<ConfirmationCanvasScript>()?.Object.Find("Panel/Question")?.Get<Label>()?.Text));
        Assert.False(Letters.HasUnclaimed);
    }

    [Theory]
    [InlineData(-9000)]   // a computer that has lost its time
    [InlineData(300)]
    public void A_letter_still_holds_its_present_after_the_clock_was_wrong_for_a_while(int days)
    {
        // The lambda below captures this variable, so changing it moves the server's clock while
        // the host's own stays as it is.
        var now = run.Host.Now;
        HttpService.Transport = new LocalTransport(run.Host, new(Path.Combine(run.Host.PersistentFolder, "Clocks"), ServerAddresses.Inside, () => now) { Content = run.Host.StreamingAssetsFolder });
        // The steps add up to two days, whatever the error: with 300 they are 0, 300 and -298. The
        // server thus ends at a right time after having seen a wrong one.
        foreach (int step in new[] { 0, days, 2 - days })
        {
            now = now.AddDays(step);
            run.SignIn();
        }
        Letters.ClaimPresent(Letters.GetAllPresentsList().Single(letter => letter is { ID: 2, Present_Type: SquirePresentData.PRESENT_TYPES.LOCAL }), () => { });
        run.Host.Until(() => InventoryDataContainer.Instance!.GetItem(111) is not null);
    }

    /// <summary>The game ends after the letters were marked as taken, and before the game with their gold was written.</summary>
    [Fact]
    public void What_a_letter_gave_is_not_lost_when_the_game_ends_before_it_was_saved()
    {
        var journal = GemTransationService.Instance!;
        Letters.ClaimAllPresents(() => { });
        run.Host.Until(() => PlayerDataContainer.Instance!.Gold == 1050);
        // Must be caught between the arrival of the gold and the moment the journal drops the
        // entry, hence the two separate waits.
        var entry = Assert.Single(journal.CurrentTransations);
        run.Host.Until(() => journal.CurrentTransations.Count == 0);
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);   // as it was before
        QLDataContainerManager.Instance!.ManualLoad();
        // Together with the reload this is the state after a crash: the game lacks the gold, but
        // the journal still knows of it.
        journal.CurrentTransations.Add(entry);
        // The first start has to pay what is missing and the second nothing more, so the gold ends
        // at 1050 and not at 1100.
        for (int start = 0; start < 2; start++)
        {
            bool isDone = false;
            journal.ValidateTransations(() => isDone = true);
            run.Host.Until(() => isDone);
        }
        Assert.Equal((225, 1050, 2), (QLDataContainerManager.Instance.Gems, PlayerDataContainer.Instance!.Gold, InventoryDataContainer.Instance!.GetItem(110)?.Quantity));
    }

    [Fact]
    public void A_letter_without_contents_arrives_and_a_withdrawn_one_holds_up_no_other()
    {
        // This local function hides the Letters property, which is why the property is written
        // with its class name below.
        static Fields Letters(string text) => new(Json.Read($$"""{"local_presents":[{{text}}]}"""));
        SquirePresentService.Instance!.ParseFromResponse(Letters("""{"id":98,"created_at":"2026-05-01 12:00:00","message_subject":"hello"},{"id":99,"created_at":"2026-05-01 12:00:00","present_contents":"%7B%22gold%22%3A5%7D"}"""));
        Assert.Contains(PresentTests.Letters.GetAllPresentsList(), letter => letter is { ID: 98, HasReward: false });
        bool isDone = false;
        PresentTests.Letters.ClaimAllPresents(() => isDone = true);   // the server has never heard of 99
        run.Host.Until(() => isDone);
        // 50 from the first letter only: the 5 gold of letter 99 are not paid, since the server
        // does not know it, yet it must not stop the others.
        Assert.Equal(1050, PlayerDataContainer.Instance!.Gold);
        Assert.DoesNotContain(PresentTests.Letters.GetAllPresentsList(), letter => letter.IsClaimable);
    }

    [Theory]
    [InlineData(3 * 86400 + 7200, "Days left: 3")]
    [InlineData(5 * 3600 + 90, "Time left: 5 h 1 min")]
    [InlineData(-60, "Too late")]
    public void A_letter_tells_how_long_it_will_wait(int seconds, string told)
    {
        // Set back by the seven days of expiry_time, so that exactly the given seconds remain. 5 *
        // 3600 + 90 leaves five hours and a minute and a half, told as "5 h 1 min"; -60 is a
        // minute past the end.
        string created = run.Host.Now.UtcDateTime.AddDays(-7).AddSeconds(seconds).ToString("yyyy-MM-dd HH:mm:ss");
        Letters.ParseFromResponse(new(Json.Read($$"""{"local_presents":[{"id":97,"created_at":"{{created}}","expiry_time":7,"present_contents":"%7B%22gold%22%3A5%7D"}]}""")));
        Assert.Equal(told, MobileMailboxScript.Remark(Letters.GetAllPresentsList().Single(letter => letter.ID == 97)));
    }

    /// <summary>A server tells what lay in the letters, and not which they were.</summary>
    [Theory]
    [InlineData(""","presents":{"gold":50,"gems":3,"items":[{"id":110,"quantity":1}]}""", 1050, false)]
    [InlineData("", 1000, true)]
    public void Letters_are_taken_when_the_server_has_opened_them(string presents, int gold, bool isOpenStill)
    {
        // The text is joined from pieces, so each row must close its own braces. The 203 gems of
        // squire_data already are the total; adding the 3 from presents would give 206.
        run.Wire.Answers["/get_all_user_presents"] = """{"squire_data":{"gems":203,"consecutive_login":0,"last_login":{"date":"2026-05-01 12:00:00"}}""" + presents + "}";
        bool isDone = false;
        Letters.ClaimAllPresents(() => isDone = true);
        run.Host.Until(() => isDone);
        // Without presents in the answer nothing is paid and the letters stay closed, so that they
        // can be tried again; the player is told so.
        Assert.Equal((gold, 203, isOpenStill), (PlayerDataContainer.Instance!.Gold, QLDataContainerManager.Instance!.Gems, Letters.GetAllPresentsList().Any(letter => letter.IsClaimable)));
        Assert.Equal(isOpenStill, Popup.Find<ConfirmationCanvasScript>() is not null);
    }

    /// <summary>Accounts are carried between machines.</summary>
    [Fact]
    public void A_letter_lies_in_the_account_in_the_agreed_form()
    {
        // Compared character by character at the end, so the order of the keys, the spelling of
        // "recieved" and the truth values written as text all belong to the form. present_date
        // counts ticks, and expiryTime adds seven days to it.
        const string Kept = """{"5-G":{"id":5,"present_type":1,"message_subject":"Mill","message":"Closed","presentRaw":"%7B%22gold%22%3A7%7D","present_date":638448912000000000,"expiryTime":7,"recieved":"False","read":"True"}}""";
        Letters.FromDict(Json.Read(Kept));
        var letter = Assert.Single(Letters.GetAllPresentsList());
        Assert.Equal((7, new DateTime(2024, 3, 8, 12, 0, 0), true), (letter.Contents[0].Quantity, letter.PresentExpireDateTime, letter.Read));
        Assert.Equal(Kept, Json.Write(Letters.ToDict()));
    }

    [Fact]
    public void A_lost_answer_leaves_the_letter_to_be_opened_again_without_more_gems()
    {
        // On the first attempt the server opens the letters but its answer is lost; the second one
        // runs normally.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            run.Wire.LosesAnswers = attempt == 0;
            bool isDone = false;
            Letters.ClaimAllPresents(() => isDone = true);
            run.Play(1);
            // The message about the lost connection stands in the way until it is closed, and only
            // then can the claim report that it is done.
            LoadingMessageCanvasScript.Instance?.Close();
            run.Host.Until(() => isDone);
            run.Wire.LosesAnswers = false;
            run.SignIn();   // the server lists them as opened
        }
        // The same sums as after a single claim, so neither gems nor gold were paid twice.
        Assert.Equal((225, 1050), (QLDataContainerManager.Instance!.Gems, PlayerDataContainer.Instance!.Gold));
        Assert.DoesNotContain(Letters.GetAllPresentsList(), letter => letter.IsClaimable);
    }
}
