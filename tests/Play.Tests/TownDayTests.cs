namespace Fallowmere.Play.Tests;

/// <summary>Two days in town: the first with the mouse, the second with the keys, and the third after the game was closed.</summary>
public sealed class TownDayTests : PlayTest
{
    const string Place = "NewTownPlacesController.CurrentSpecificLocation", Day = "TimeDataContainer.CurrentDateTime.Day", Things = "InventoryDataContainer.m_Items.Count";

    [Fact]
    public void Days_pass_in_town()
    {
        string[] left;
        HavePlayedBefore();
        using (var game = Open())
        {
            BeginAs(game, "Wat");
            ReadToTheEnd(game);

            // With the mouse: home, a word with Rozera, to bed
            GoTo(game, "FarmHouse", "FARM_HOUSE_EXTERIOR");
            game.Click("Doors/LivingRoom");
            Arrive(game, "FARM_HOUSE_LIVINGROOM");
            game.Picture("30 living room");
            game.Click("Heroines/Rozera");
            game.WaitUntil("where The geese", Found);
            game.Picture("31 talk");
            game.Click("The geese");
            game.WaitFor("SceneService.CurrentScene", Story);
            ReadToTheEnd(game);
            game.Click("Doors/Room");
            Arrive(game, "FARM_HOUSE_ROOM");
            Sleep(game, () => game.Click("Desk/Bed"), () => game.Click("RestSave"));

            // With the keys: down into the yard, the cow, back to bed
            Choose(game, "Doors/Back");
            Arrive(game, "FARM_HOUSE_LIVINGROOM");
            Choose(game, "Doors/Back");
            Arrive(game, "FARM_HOUSE_EXTERIOR");
            game.Picture("32 yard");
            Choose(game, "Things/Vuvad");   // she gives him nothing on his first two days
            Choose(game, "Doors/Back");
            game.WaitFor(Place, "NONE");
            TakeGift(game);
            Assert.Equal("1", game.Value(Things));   // he has come with it
            game.Press("Control_L");
            game.WaitUntil("where Confirm", Found);
            for (int hour = 0; hour < 10; hour++) game.Press("Right");
            game.Press("Return");
            game.WaitUntil("value TimeDataContainer.CurrentDateTime.Hour", hour => hour is "17" or "18");   // a busy machine may miss a key
            game.WaitUntil("where Land/FarmHouse", Found);
            game.Picture("34 map");
            Choose(game, "Land/FarmHouse");
            Arrive(game, "FARM_HOUSE_EXTERIOR");
            Choose(game, "Doors/LivingRoom");
            Arrive(game, "FARM_HOUSE_LIVINGROOM");
            Choose(game, "Doors/Room");
            Arrive(game, "FARM_HOUSE_ROOM");
            Sleep(game, () => Choose(game, "Desk/Bed"), () => Choose(game, "RestSave"));
            game.Picture("35 third morning");
            Assert.Equal("2", game.Value(Day));

            // With the mouse again: milk, what it earns, and to the market
            game.Click("Doors/Back");
            Arrive(game, "FARM_HOUSE_LIVINGROOM");
            game.Click("Doors/Back");
            Arrive(game, "FARM_HOUSE_EXTERIOR");
            game.Click("Things/Vuvad");
            game.WaitFor(Things, "2");
            game.WaitUntil("read TownDialogue", text => text.Contains("Milk"));
            game.Picture("35 milk");
            while (game.Ask("read TownDialogue") is var box && !box.StartsWith('!')) game.Press("space");
            game.Click("Doors/Back");
            game.WaitFor(Place, "NONE");
            TakeMission(game, "A Full Bucket", "30", "35 notice board");
            game.WaitUntil("where Land/FarmHouse", Found);
            GoTo(game, "Plaza", "PLAZA");
            game.Click("Doors/Market");
            Arrive(game, "MARKET");
            Trade(game);
            left = Note(game);
            game.Close();
            Assert.Empty(game.Errors);
        }
        HearNews(0);
        using (var game = new GameWindow(screen, home))   // Open would wait for Options, and the news may lie in front of them
        {
            game.WaitUntil("where Sheet/Buttons/Close", Found);
            game.Picture("39 news");
            game.Click("Sheet/Buttons/Close");
            GoOn(game);
            Assert.Equal(left, Note(game));
            game.Close();
            Assert.Empty(game.Errors);
        }
    }

    /// <summary>It waits on the map.</summary>
    static void TakeGift(GameWindow game)
    {
        game.WaitUntil("where Card/Take", Found);
        game.Picture("33 gift of the day");
        game.Press("Return");
        game.Click("Buttons/Both");
        Collect(game, "100");
        game.WaitUntil("where Land/FarmHouse", Found);
    }

    /// <summary>On the notice board waits what he has earned. Where the table has several missions of a kind, another one may hang there today.</summary>
    static void TakeMission(GameWindow game, string mission, string reward, string picture)
    {
        game.Click("Menu/Open");
        game.Click("missionsText");
        game.WaitUntil("where Board/Close", Found);
        game.WaitUntil("read Board/Sheets", Found);
        game.Picture(picture);
        if (game.Ask("read Board/Sheets").Contains(mission))
        {
            game.Click(mission);   // a word with Rozera may be there too
            Collect(game, reward);
        }
        game.Click("Board/Close");
    }

    static void Collect(GameWindow game, string gold)
    {
        game.WaitUntil("read AdRewardPopup", text => text.Contains("x " + gold));
        game.Click("AdRewardPopup/Panel/Take");
        game.WaitUntil("where AdRewardPopup", text => !Found(text));
    }

    /// <summary>Flowers for milk and money, and a look into the chest, which the notice board rewards.</summary>
    static void Trade(GameWindow game)
    {
        game.Click("Life/Gifts");
        game.WaitFor("SceneService.CurrentScene", Story);   // she introduces herself
        Arrive(game, "MARKET");
        int gold = int.Parse(game.Value(Gold)), things = int.Parse(game.Value(Things));
        game.Click("Life/Gifts");
        game.Click("15");
        game.Picture("36 stall");
        game.Click("15");
        game.Click("Yes");
        game.WaitFor(Gold, $"{gold - 15}");
        game.Click("Tabs/Sell");
        game.Click("x 1");
        game.Picture("36 opinion");
        game.Click("x 1");
        game.Click("Buttons/Sell");
        game.Click("Yes");
        game.WaitUntil("value " + Gold, now => int.Parse(now) > gold - 15);
        game.WaitFor(Things, $"{things}");
        game.Press("Escape");

        game.Click("Life/Chest");
        game.Picture("37 chest");
        game.Click("Free/One");
        game.Picture("37 question");
        game.Click("Yes");
        game.WaitUntil("where Skip", Found);
        game.Press("Escape");
        game.WaitUntil("where Buttons/Ok", Found);
        game.Picture("37 from the chest");
        game.Click("Buttons/Ok");
        game.Click("Panel/Close");

        TakeMission(game, "It Might Be Cheese", "1", "38 board");
        game.WaitUntil("where Menu/Open", Found);
    }

    static bool Found(string answer) => !answer.StartsWith('!');

    /// <summary>A story, if one is told now. The last answer is always free.</summary>
    static void ReadToTheEnd(GameWindow game)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (game.Value("SceneService.CurrentScene") == Story || !Found(game.Ask("where Menu/Open")))
        {
            Assert.True(watch.Elapsed < TimeSpan.FromMinutes(2), "The story does not end");
            if (game.Value("MenuDialog.IsAsking") == "True") Answer(game, "Up");
            else if (game.Value(Mode) == "NORMAL" && game.Value("VNManager.VN_Status") == "RUNNING") game.Press("Control_L");
            else if (game.Value(IsWritten) == "True") game.Press("space");
            Thread.Sleep(100);
        }
    }

    /// <summary>A story may wait there.</summary>
    static void Arrive(GameWindow game, string place)
    {
        game.WaitUntil("value " + Place, now =>
        {
            if (now == place) return true;
            ReadToTheEnd(game);
            return false;
        });
        Thread.Sleep(400);   // it begins in the dark
        ReadToTheEnd(game);
    }

    static void GoTo(GameWindow game, string node, string place)
    {
        while (game.Value(Place) != "NONE")
        {
            if (game.Value(Place) == place) return;
            game.Click("Doors/Back");
            Thread.Sleep(900);   // the way back may lead through other rooms
        }
        game.Click("Land/" + node);
        if (game.Value(Place) == "NONE" && game.Value("PopupService.PopupStack.Count") != "0") game.Click("Yes");
        Arrive(game, place);
    }

    static void Sleep(GameWindow game, Action goToBed, Action confirm)
    {
        string day = game.Value(Day);
        goToBed();
        confirm();
        game.WaitUntil("value " + Day, now => now != day);
        game.WaitUntil("where Menu/Open", Found);
        ReadToTheEnd(game);
        game.WaitUntil("where Desk/Bed", Found);
    }

    /// <summary>With the arrows towards it; each third step goes around what lies between.</summary>
    static void Choose(GameWindow game, string control)
    {
        game.WaitUntil("where " + control, Found);
        for (int step = 1; game.Ask("chosen") is var chosen && !chosen.EndsWith(control, StringComparison.Ordinal); step++)
        {
            Assert.True(step < 60, $"The keys do not reach '{control}'");
            string from = game.Ask("where " + chosen), to = game.Ask("where " + control);
            if (!Found(from) || !Found(to)) game.Press("Down");   // nothing is chosen yet
            else game.Press(Way(Pixel(from), Pixel(to), goesAround: step % 3 == 0));
        }
        game.Press("Return");

        static int[] Pixel(string answer) => [.. answer.Split(' ').Select(int.Parse)];
    }

    static string Way(int[] from, int[] to, bool goesAround)
    {
        int right = to[0] - from[0], down = to[1] - from[1];
        return Math.Abs(right) > Math.Abs(down) != goesAround ? right > 0 ? "Right" : "Left" : down > 0 ? "Down" : "Up";
    }
}
