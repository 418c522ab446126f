/*
 * Plays whole sittings in the real window and judges them by the values and texts it answers; an
 * answer that starts with '!' means that nothing was found. The windows of a test share one
 * folder, home, so a later one finds what an earlier one has saved, and each test gets a folder of
 * its own. Open leads to the title, and the helpers below lead on through prologue, town and
 * options. They wait for a state before the next input, so they must be called in the order in
 * which the screens follow each other.
 */
namespace Fallowmere.Play.Tests;

/// <summary>The way that every player goes, in the real window. The pictures in artifacts/play show it.</summary>
public sealed class MainRoadTests : PlayTest
{
    [Fact]
    public void A_second_window_leaves_the_saves_to_the_first()
    {
        using var first = Open();
        // Open would wait for the title, which this one does not reach: it ends by itself with
        // code 1 while the first still runs.
        using var second = new GameWindow(screen, home);
        Assert.Equal(1, second.WaitForEnd());
        Assert.Equal(Title, first.Value("SceneService.CurrentScene"));
    }

    [Fact]
    public void Where_no_folder_can_be_made_the_player_is_warned_and_plays()
    {
        // The constructor has written preferences.json as a file, so no folder can lie below it.
        // TMPDIR points to home, so Dispose deletes the temporary folder too.
        using var game = new GameWindow(screen, Path.Combine(home, "preferences.json", "below"), "", ["--guest"], ("TMPDIR", home));
        game.WaitUntil("read ConfirmationCanvas", text => text.Contains("temporary"));
        game.Picture("01 a folder for once");
        game.Click("OK");
        game.Click("Start");
        game.WaitUntil("where Panel/Name", place => !place.StartsWith('!'));
        game.Close();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void At_a_logout_the_game_ends_as_if_it_was_closed()
    {
        using var game = Open();
        game.LogOut();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_first_evening_is_found_as_it_was_left()
    {
        string[] left;
        // Must come first: SkipPrologue waits for a third question, which is put only to one who
        // has played before.
        HavePlayedBefore();
        using (var game = Open())
        {
            game.Picture("01 title");
            BeginAs(game, "Wat");
            ReadPrologue(game);
            WalkThroughTown(game);
            LookIntoOptions(game);
            left = Note(game);
            GoToTitle(game);
            game.Close();
            Assert.Empty(game.Errors);
        }
        Assert.Equal("Wat", left[0]);
        // Without this, two values that cannot be read would count as equal in the comparison
        // after the next start.
        Assert.DoesNotContain(left, value => value.StartsWith('!'));
        Assert.Equal(["1", "1"], left[6..8]);   // both answers of the story

        using (var game = Open())
        {
            GoOn(game);
            Assert.Equal(left, Note(game));
            game.Picture("20 found again");
            string save = Path.Combine(home, "State", "v11", "gameState1001");
            // Taken before the walk, so that a later time can only come from a save made since.
            var written = File.GetLastWriteTimeUtc(save);
            game.Click("Doors/Back");
            game.WaitUntil("value PlayerDataContainer.LastPlayerSpecificLocation", place => place != left[2]);
            // Noted anew, because the walk has changed the place, which is left[2].
            left = Note(game);
            // Kill gives no chance to save at the end, so the file must be written before it; five
            // seconds are allowed.
            Assert.True(SpinWait.SpinUntil(() => File.GetLastWriteTimeUtc(save) > written, 5000), "The walk is not saved");
            game.Kill();
        }
        using (var game = Open())
        {
            GoOn(game);
            Assert.Equal(left, Note(game));
            BuyGoldAndDie(game);
        }
        using (var game = Open())
        {
            GoOn(game);
            // The note in left is older than the purchase. With 50 gold noted, 60 must appear: the
            // 10 that the killed game did not live to show.
            game.WaitFor(Gold, $"{int.Parse(left[1]) + 10}");   // paid at last
            // BuyGoldAndDie began at 200, so the gold has cost 5, and has cost it once.
            game.WaitFor(Gems, "195");
            game.Picture("21 gold that was paid for");
            game.Close();
            Assert.Empty(game.Errors);
        }
    }

    [Fact]
    public void Two_games_lie_side_by_side_in_the_book()
    {
        HavePlayedBefore();
        using var game = Open();
        BeginAs(game, "Anna");   // the first game is not asked for its slot, and gets one when another one begins
        EnterTown();
        game.Click("Doors/Back");
        game.WaitFor("PlayerDataContainer.LastPlayerSpecificLocation", "FARM_HOUSE_LIVINGROOM");
        // Noted away from where the prologue ends, so that Anna's game differs from Berta's in
        // place as well as in name.
        string[] left = Note(game);
        GoToTitle(game);
        BeginIn(8, "Berta");
        GoToTitle(game);

        game.Click("LoadGame");
        game.Click("Marks/I");
        game.Picture("31 both games");
        game.Click("Anna");
        game.Click("Yes");
        game.WaitFor("SceneService.CurrentScene", Town);
        // The scene is named before its doors can be used; the values are compared once the town
        // stands.
        game.WaitUntil("where Doors/Back", place => !place.StartsWith('!'));
        Assert.Equal(left, Note(game));
        Assert.Empty(game.Errors);

        // Unlike BeginAs it starts from NewGame, where a slot is chosen after the name is
        // confirmed. The slot must be one on the second page, as 8 is.
        void BeginIn(int slot, string name)
        {
            game.Click("NewGame");
            game.Click("Panel/Name");
            game.Type(name);
            game.Press("Return");
            game.Click("Yes");
            game.Click("Marks/II");
            game.Picture($"30 a slot for {name}");
            game.Click($"Slot {slot}");
            AwaitFirstLine(game);
            EnterTown();
        }

        void EnterTown()
        {
            SkipPrologue(game);
            game.WaitUntil("where Doors/Back", place => !place.StartsWith('!'));
        }
    }

    /// <summary>After the server has booked it, and before the game has heard.</summary>
    void BuyGoldAndDie(GameWindow game)
    {
        string state = Path.Combine(home, "LocalServer", "state");
        // Fixes the sum from which the caller's 195 is reckoned.
        game.WaitFor(Gems, "200");
        game.Click("Row/Gold");
        game.WaitUntil("where Buttons/Buy", place => !place.StartsWith('!'));
        // Read before the click: a fast server could otherwise book first, and the wait would see
        // no change.
        var booked = File.GetLastWriteTimeUtc(state);
        game.Click("Buttons/Buy");
        Assert.True(SpinWait.SpinUntil(() => File.GetLastWriteTimeUtc(state) > booked, 20_000), "The server has not heard of it");
        game.Kill();
    }

    [Fact]
    public void A_story_that_is_left_half_way_begins_again()
    {
        string first;
        using (var game = Open())
        {
            BeginAs(game, "Ann");
            first = game.Ask(Line);
            // Three lines on, a story that went on from where it was left would show another line
            // than the first.
            for (int i = 0; i < 3; i++) ReadOn(game);
            game.Close();
            Assert.Empty(game.Errors);
        }
        using (var game = Open())
        {
            game.Click("Continue");
            // GoOn would not do here, as it waits for the town; an unfinished prologue leads back
            // into the story.
            AwaitFirstLine(game);
            Assert.Equal(first, game.Ask(Line));
            Assert.Equal("Ann", game.Value("PlayerDataContainer.SquireName"));
            game.Close();
            Assert.Empty(game.Errors);
        }
    }

    // ---- Parts of the road ----

    /// <summary>One press shows the whole line, the next one goes on.</summary>
    static void ReadOn(GameWindow game)
    {
        // Once the line is written whole, a single press goes on; an earlier one would merely
        // complete it.
        game.WaitFor(IsWritten, "True");
        string line = game.Ask(Line);
        game.Press("space");
        // The box may be empty between two lines, so an empty text does not count as the next one.
        game.WaitUntil(Line, text => text != line && text != "");
    }

    /// <summary>
    /// Starts at the first line, tries the hidden box, the backlog and the automatic mode in turn,
    /// and ends in town by way of SkipPrologue.
    /// </summary>
    static void ReadPrologue(GameWindow game)
    {
        game.Picture("03 first line");
        for (int i = 0; i < 3; i++) ReadOn(game);

        game.Press("h");
        game.WaitFor("QuillaneSayDialogue.canvasGroup.Alpha", "0");
        game.Picture("04 hidden box");
        game.Press("h");
        game.WaitFor("QuillaneSayDialogue.canvasGroup.Alpha", "1");

        game.Press("BackSpace");
        game.WaitUntil("read VNBacklogCanvas", text => text.Contains("Sir Dizi"));
        game.Picture("05 backlog");
        game.Press("Escape");
        game.WaitUntil("read VNBacklogCanvas", text => text.StartsWith('!'));

        // No key goes on from here, so a new line can only come from the automatic mode.
        string line = game.Ask(Line);
        game.Press("a");
        game.WaitFor(Mode, "AUTO");
        game.WaitUntil(Line, text => text != line && text != "");
        game.Press("a");
        // Back to normal first, so that the story does not move by itself while SkipPrologue
        // presses its keys.
        game.WaitFor(Mode, "NORMAL");

        SkipPrologue(game);
    }

    static void WalkThroughTown(GameWindow game)
    {
        game.WaitUntil("where Doors/Back", place => !place.StartsWith('!'));
        game.Picture("09 town");
        // Read before the click, since the walk is recognised by the change alone, wherever the
        // door leads.
        string place = game.Value("PlayerDataContainer.LastPlayerSpecificLocation");
        game.Click("Doors/Back");
        game.WaitUntil("value PlayerDataContainer.LastPlayerSpecificLocation", now => now != place);
        game.Picture("10 next place");
    }

    static void LookIntoOptions(GameWindow game)
    {
        game.Press("Escape");
        game.Picture("11 menu");
        game.Click("optionsText");
        game.WaitUntil("read MobileOptionsCanvas", text => !text.StartsWith('!'));
        game.Picture("12 options");
        game.Press("Escape");
        // The second Escape must have closed the options before the caller notes values and opens
        // the menu again.
        game.WaitUntil("read MobileOptionsCanvas", text => text.StartsWith('!'));
    }
}
