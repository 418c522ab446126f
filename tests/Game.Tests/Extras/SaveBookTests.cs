/*
 * Plays the game without a window, from the title, to check the book in which saves are loaded,
 * begun and kept. xUnit makes a new instance for each test, so each has a GameRun of its own,
 * which the constructor brings to the title. A typical test begins a game with BeginIn, gives it
 * recognisable contents with PlayTo, goes back with ToTitle and then opens the book by a click or
 * through PopupService. The game's state lies in static instances, so what is read after a load is
 * what the load has put there. The helpers play some frames after each input, because the next
 * step needs what that input has opened or closed.
 */
using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>The book of saves, from the title, with empty scenes for story and town.</summary>
public sealed class SaveBookTests : IDisposable
{
    readonly GameRun run = new(("scenes/vnScene.xml", GameRun.EmptyScene), ("scenes/gameSceneV2.xml", GameRun.EmptyScene));

    public SaveBookTests()
    {
        run.OpenTitle();
        run.Play(1);
    }

    public void Dispose() => run.Dispose();

    static QLDataContainerManager Manager => QLDataContainerManager.Instance!;
    static PlayerDataContainer Squire => PlayerDataContainer.Instance!;
    static string Scene => SceneService.Instance!.CurrentScene;
    LoadGame? Book => run.Loop.Scenes.Find<LoadGame>();

    void Click(string control)
    {
        run.Host.Click(control);
        run.Play(.8);
    }

    void Press(Key key)
    {
        run.Host.Press(key);
        run.Play(.8);
    }

    void ToTitle()
    {
        SceneService.Instance!.LoadScene(GameConstants.SCENE_MAIN_MENU);
        run.Play(2);
    }

    /// <summary>
    /// Pages count from one and hold six slots each. Slot 7 gives page (7 + 5) / 6 = 2 and place (7
    /// - 1) % 6 = 0, while slot 6 gives page 1 and place 5. Single throws unless exactly one such
    /// page exists at this moment, so the book has to be open at that page or beside it.
    /// </summary>
    SlotComponentsHolder Slot(int slot) => run.Loop.Scenes.FindAll<LoadGamePage>().Single(page => page.pageId == (slot + 5) / 6).SlotObjects[(slot - 1) % 6];

    void Pick(int slot)
    {
        run.Host.Click(Slot(slot).Object);
        run.Play(.8);
    }

    /// <summary>
    /// Has to be called at the title, and returns once the story scene is current. The first game
    /// of a run goes straight through the manager, later ones through name, two confirmations and
    /// the book, so a test that is about the menu needs an earlier game.
    /// </summary>
    void BeginIn(int slot, string name)
    {
        if (!run.Find("Title/Menu/Buttons/NewGame").ActiveSelf)   // whoever has no game yet is not asked where to begin
        {
            Squire.SquireName = name;
            Manager.StartNewGame(slot);
            run.Host.Until(() => Scene == VNDataManager.VNScene);
            return;
        }
        Click("Buttons/NewGame");
        run.Host.Type(name);
        run.Play(.1);
        Click("Buttons/OK");
        Click("Buttons/Yes");
        // The book may open at the first page, and slots 7 to 12 lie on the second. No further
        // page is turned to here, so a greater slot needs another way in.
        if (slot > 6) Click("Marks/II");
        Pick(slot);
        run.Host.Until(() => Scene == VNDataManager.VNScene);
    }

    /// <summary>
    /// Day and gold each serve twice, for the item and for the affection too, so two games told
    /// apart by these numbers differ in several kinds of data at once. The gold is added to the
    /// 1000 of a new game. The save comes last, since a test may leave for the title right
    /// afterwards.
    /// </summary>
    static void PlayTo(int day, int gold, string met)
    {
        TimeDataContainer.Instance!.SetDateTime(new(0, day, 14, 0));
        Squire.AddGold(gold);
        Squire.SetPlayerLocation(SpecificLocations.TAVERN);
        InventoryDataContainer.Instance!.AddItem(92, day);
        VNDataManager.Instance!.SetData(met, true);
        VNDataManager.Instance.SetData(TownController.ReachedTown, true);
        VNDataManager.Instance.SetData(NewTownPlaceController.KnowsMarket, true);   // as all have heard on their first evening
        GirlsDataContainer.Instance!.ModifyAffection(Girls.NURSE, gold);
        SaveGame.Instance!.SaveGameOnMove();
    }

    /// <summary>Everything that a save holds, but for the moments at which it was written.</summary>
    static string AllOfIt()
    {
        SaveGame.Instance!.SetupSaveData();
        // Each cut takes the key with its value but leaves the comma, so the text is no longer
        // JSON and serves for comparison alone. A new moment that is written into saves has to be
        // added here, or equal games will look different.
        return Regex.Replace(Json.Write(GameUtility.GetGamePlayer().ToDict()), "\"savedAt\":[0-9]+|\"keptDays\":\"[0-9 ]*\"|\"isWaiting\":(true|false)", "");
    }

    [Fact]
    public void Two_games_side_by_side_stay_as_they_were()
    {
        BeginIn(7, "Anna");
        PlayTo(day: 9, gold: 300, "met_the_goose");
        string left = AllOfIt();
        Assert.Equal(nameof(Girls.NURSE), Manager.GetSaveDataContainer().highestGirl);
        ToTitle();
        BeginIn(8, "Berta");
        // The second game was begun in the same run, so gold above 1000 or an item here would have
        // come over from the first.
        Assert.Equal((1000, 0), (Squire.Gold, InventoryDataContainer.Instance!.m_Items.Count));
        PlayTo(day: 3, gold: 5, "met_the_cow");
        ToTitle();

        Click("Buttons/LoadGame");
        Assert.Equal(("Anna", "Berta"), (Slot(7).charaName.Text, Slot(8).charaName.Text));   // the book opens where it was closed
        Assert.EndsWith("02:00 PM", Slot(7).date.Text);   // two days of one game may differ in nothing else
        Pick(7);
        Click("Buttons/Yes");
        run.Host.Until(() => Scene == "gameSceneV2");
        Assert.Equal(left, AllOfIt());
        // Later saves go by this number, so it has to follow the loaded game and not stay at 8.
        Assert.Equal(7, Manager.SaveSlot);
    }

    /// <summary>Earlier versions kept the first game in the autosave alone, and so does the title's first start.</summary>
    [Fact]
    public void A_game_without_a_slot_gets_one_and_not_that_of_a_new_one()
    {
        Manager.StartNewGame();
        run.Play(2);
        PlayTo(day: 2, gold: 77, "met_the_goose");
        Squire.SquireName = "Wat";
        // PlayTo has saved already, but before the name was set.
        SaveGame.Instance!.SaveGameOnMove();
        ToTitle();
        BeginIn(2, "Anna");
        ToTitle();
        Click("Buttons/LoadGame");
        Assert.Equal(("Wat", "Anna"), (Slot(1).charaName.Text, Slot(2).charaName.Text));
        Pick(1);
        Click("Buttons/Yes");
        run.Host.Until(() => Scene == "gameSceneV2");
        Assert.Equal((1077, "Wat"), (Squire.Gold, Squire.SquireName));
    }

    [Fact]
    public void Who_has_not_seen_the_opening_film_sees_it_before_a_new_game_too()
    {
        BeginIn(1, "Anna");
        ToTitle();
        // OpenTitle has marked the film as seen. Without the mark the next new game has to show
        // it, and that the mark is back afterwards is the sign that it did.
        Preferences.Current.Delete(GameRun.FilmWasSeen);
        BeginIn(2, "Berta");
        Assert.True(Preferences.Current.Has(GameRun.FilmWasSeen));
        Assert.Equal("Berta", Squire.SquireName);
    }

    [Fact]
    public void What_is_there_is_asked_about_and_what_is_not_is_told()
    {
        BeginIn(1, "Anna");
        ToTitle();
        Click("Buttons/LoadGame");
        // Slot 2 is empty, so the popup only tells of it and the book stays open behind it. Slot 1
        // is filled and brings a question with its number; after a No the book must still be
        // there.
        Pick(2);
        Assert.Equal(LocalizationService.GetLocalizedText("slotNoDataText"), run.Loop.Scenes.Find<ConfirmationCanvasScript>()!.textComponent!.Text);
        Click("Buttons/Yes");
        Pick(1);
        Assert.EndsWith(" 1?", run.Loop.Scenes.Find<ConfirmationCanvasScript>()!.textComponent!.Text);
        Click("Buttons/No");
        Assert.NotNull(Book);
        Press(Key.Escape);
        Assert.Null(Book);
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, Scene);
    }

    /// <summary>Whoever presses Enter too often loses no game.</summary>
    [Fact]
    public void Keys_begin_a_new_game_where_there_is_none()
    {
        BeginIn(1, "Anna");
        ToTitle();
        PopupService.Instance!.ShowLoadGamePopup(SaveLoadType.New, null, null);
        run.Play(1);
        // Slot 1 holds Anna's game, so the selection starts at the first empty one.
        Assert.Equal(Slot(2).Object, EventSystem.Current.Selected);
    }

    [Fact]
    public void Arrows_lead_from_page_to_page_and_back()
    {
        PopupService.Instance!.ShowLoadGamePopup(SaveLoadType.Load, null, null);   // who comes without the pointer finds the first slot selected
        run.Play(1);
        Assert.Equal(12, run.Loop.Scenes.FindAll<SlotComponentsHolder>().Count);   // the open page and the next
        Assert.Equal(Slot(1).Object, EventSystem.Current.Selected);
        // Three steps lead from slot 1 to slot 10, which is on the second page. The first page
        // still exists then, so Slot(1) is found, but its slots can no longer be reached.
        for (int i = 0; i < 3; i++) Press(Key.Right);
        Assert.Equal(Slot(10).Object, EventSystem.Current.Selected);
        Assert.Contains(Slot(10).Object, run.Host.Reachable());
        Assert.DoesNotContain(Slot(1).Object, run.Host.Reachable());
        Press(Key.PageUp);
        // One step would do from the second page; the other shows that the book stops at the
        // first. In the same way twelve steps down end at page (54 + 5) / 6 = 9.
        Press(Key.PageUp);
        Assert.Contains(Slot(1).Object, run.Host.Reachable());
        for (int i = 0; i < 12; i++) Press(Key.PageDown);
        Assert.Contains(Slot(54).Object, run.Host.Reachable());
    }

    [Fact]
    public void Games_beyond_the_ninth_page_are_found()
    {
        Manager.StartNewGame(slot: 60);
        run.Play(2);
        ToTitle();
        Click("Buttons/LoadGame");
        // Slot 60 is the last on page (60 + 5) / 6 = 10, nine steps from the first. Without a game
        // there the book would end at the ninth.
        for (int i = 0; i < 9; i++) Press(Key.PageDown);
        Assert.Equal("Squire", Slot(60).charaName.Text);
        Pick(60);
        Click("Buttons/Yes");
        run.Host.Until(() => Scene != GameConstants.SCENE_MAIN_MENU);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    public void A_new_game_plus_begins_when_its_slot_is_chosen(int slot)
    {
        BeginIn(3, "Anna");
        PlayTo(day: 20, gold: 500, "town_pie");
        run.Open("endDemoScene");
        run.Play(1);
        for (int i = 0; i < 3; i++)   // twice he thinks better of it
        {
            Click("Buttons/Again");
            Click("Buttons/Yes");
            Click("Buttons/Yes");
            if (i < 2) Press(Key.Escape);
        }
        // The book has been opened three times and closed twice, and the finished game is still
        // untouched: the new one may begin only when a slot is picked.
        Assert.Equal((20, 0), (TimeDataContainer.Instance!.CurrentDateTime.Day, GameUtility.GetGamePlayer().NewGamePlusCount));
        Pick(slot);
        if (slot == 3) Click("Buttons/Yes");
        run.Host.Until(() => Scene == "gameSceneV2");
        // Gold is carried over, 1000 + 500, while the day and the story's notes start anew.
        Assert.Equal((4, 1, 1500, slot), (TimeDataContainer.Instance.CurrentDateTime.Day, GameUtility.GetGamePlayer().NewGamePlusCount, Squire.Gold, Manager.SaveSlot));
        Assert.False(VNDataManager.Instance!.GetBool("town_pie"));
        run.Play(1);
        var finished = GamePlayerHandler.GetPlayer(3);
        // Slot 3 holds the finished game. Chosen again it is overwritten, after one more question;
        // with slot 5 chosen it stays at day 20.
        Assert.Equal(slot == 3 ? (4, 1) : (20, 0), (finished.GetDateDay, finished.NewGamePlusCount));
        Assert.Equal("1", new SaveDataContainer(GameUtility.GetGameData()!.GetSaveData(slot)!).hasClearData);   // so the book marks it
    }

    /// <summary>No screen asks for it; the town may.</summary>
    [Fact]
    public void A_running_game_can_be_kept_in_another_slot()
    {
        BeginIn(3, "Anna");
        PlayTo(day: 2, gold: 40, "met_the_goose");
        PopupService.Instance!.ShowLoadGamePopup(SaveLoadType.Save, null, null);
        run.Play(1);
        Pick(4);
        // The one coin tells the slots apart: the next save has to go to slot 4 with 1041, and
        // slot 3 keeps the 1040 it had.
        Squire.AddGold(1);
        Manager.UpdateSaveDataOnNewDay();
        run.Play(.1);
        Assert.Equal([1040, 1041], new[] { 3, 4 }.Select(kept => GamePlayerHandler.GetPlayer(kept).MCData!["GOLD"]));
    }
}
