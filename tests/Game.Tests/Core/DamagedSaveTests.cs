/*
 * Damages the files of a saved game in chosen ways and checks what the next start makes of them.
 * The constructor plays two days and saves after each, which leaves the second day in the current
 * files and the first in their .bak copies. A test then changes, moves or deletes files in home,
 * calls Start for a new run over the same folder, and goes on from the title. One run has to be
 * disposed before the next is started. Told reads and closes the popup, and Text gives the wording
 * expected in it.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Core;

/// <summary>
/// A game is played in slot 3, left, and something happens to its files. Whatever that is: the title comes, the player is told, and as
/// much as possible goes on.
/// </summary>
public sealed class DamagedSaveTests : IDisposable
{
    /// <summary>Gold in the last save and in the one before.</summary>
    const int Last = 1200, Before = 1100;

    /// <summary>
    /// Belongs to the test and not to a run, so the files outlast each GameRun and are deleted
    /// last.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    GameRun run;

    public DamagedSaveTests()
    {
        run = Start();
        PlayerDataContainer.Instance!.SquireName = "Anna";
        QLDataContainerManager.Instance!.StartNewGame(slot: 3);
        run.Play(3);
        // Gold goes from 1000 to 1100 and then 1200, with one picture unlocked each day. The
        // backups therefore hold 1100 and one picture, the current files 1200 and two.
        for (int i = 0; i < 2; i++)
        {
            PlayerDataContainer.Instance!.AddGold(100);
            GameUtility.GetGameData()!.setGalleryUnlocked("picture" + i);
            QLDataContainerManager.Instance.UpdateSaveDataOnNewDay();
            run.Play(.1);
        }
        run.Dispose();
    }

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    /// <summary>
    /// The story scene is replaced by an empty one, so Continue can reach it without any story
    /// being played. The caller has to keep the result in run, which Dispose lets go.
    /// </summary>
    GameRun Start()
    {
        var next = new GameRun(home, ("scenes/vnScene.xml", GameRun.EmptyScene));
        next.OpenTitle();
        next.Play(1);
        return next;
    }

    string PathOf(string file) => Path.Combine(home, "State/v11/gameState" + file);

    /// <param name="value">"key=JSON".</param>
    void Change(string files, string value)
    {
        // Replaces one top-level key and packs the file again in its own format, so the file
        // itself stays readable and only that value is wrong. Names that start with Saves are
        // plain, the others sealed.
        foreach (string file in files.Split(' '))
        {
            var format = file.StartsWith("Saves") ? SaveFormat.Plain : SaveFormat.Sealed;
            var table = Json.Read(format.Unpack(File.ReadAllText(PathOf(file))));
            // Only the first two parts are used, so the JSON must not contain an equals sign.
            string[] parts = value.Split('=');
            // Wrapped in a table because the value may be a bare number or string as well as an
            // object.
            table[parts[0]] = Json.Read($$"""{"v":{{parts[1]}}}""")["v"];
            File.WriteAllText(PathOf(file), format.Pack(Json.Write(table)));
        }
    }

    /// <summary>The text of the popup that is open, which this closes; empty when there is none.</summary>
    string Told()
    {
        if (run.Loop.Scenes.Find<ConfirmationCanvasScript>() is not { } notice) return "";
        string text = notice.textComponent!.Text;
        run.Host.Click("ConfirmationCanvas/Panel/Buttons/Yes");
        run.Play(1);
        return text;
    }

    /// <summary>
    /// An empty key stands for no popup and matches the empty text that Told returns.
    /// </summary>
    static string Text(string key) => key == "" ? "" : LocalizationService.GetLocalizedText(key);

    /// <summary>
    /// A new day is written to both slot 3 and the autosave 1001, so a case has to damage both
    /// before the backups are needed, and all four files before a part is really lost.
    /// </summary>
    const string Slots = "1001 3", AllSlots = "1001 1001.bak 3 3.bak", Record = "gameDataV2", AllRecords = "gameDataV2 gameDataV2.bak";

    /// <summary>
    /// While a good copy is left, the whole game comes from it: 1200 from the other current file,
    /// 1100 from a backup. With all four damaged, only the bad part falls back: a wrong date keeps
    /// 1200 gold, but wrong gold returns to the starting 1000.
    /// </summary>
    [Theory]
    [InlineData("1001", "difficulty=\"1\"", "", Last)]   // the slot holds the same
    [InlineData(Slots, "difficulty=\"1\"", "olderSaveText", Before)]
    [InlineData(AllSlots, "difficulty=\"1\"", "lostPartsText", Last)]
    [InlineData(Slots, "mcData=5", "olderSaveText", Before)]
    [InlineData(AllSlots, "mcData={\"GOLD\":\"much\"}", "lostPartsText", 1000)]
    [InlineData(Slots, "mcData={\"GOLD\":\"much\"}", "olderSaveText", Before)]
    [InlineData(AllSlots, "inventoryData={\"0\":7}", "lostPartsText", Last)]
    [InlineData(AllSlots, "dateData={\"Month\":\"May\"}", "lostPartsText", Last)]
    public void A_wrong_value_costs_no_more_than_its_part(string files, string value, string told, int gold)
    {
        Change(files, value);
        run = Start();
        // Nothing is said at the title; damage in a slot is told only when that game is opened.
        Assert.Equal("", Told());
        run.Host.Click("Buttons/Continue");
        run.Play(1);
        Assert.Equal(Text(told), Told());
        run.Host.Until(() => SceneService.Instance!.CurrentScene == VNDataManager.VNScene, 5);
        Assert.Equal((gold, 3), (PlayerDataContainer.Instance!.Gold, QLDataContainerManager.Instance!.SaveSlot));
        Assert.Equal(DIFFICULTIES.NORMAL, QLDataContainerManager.Instance.CurrentDifficulty);
        // Each of the cases above expects a damaged copy to be kept, even the first, where the
        // player is told nothing.
        Assert.Equal(told != "" || files == "1001", Directory.GetFiles(Path.GetDirectoryName(PathOf("3"))!, "*damaged*").Length > 0);
    }

    /// <summary>
    /// A bad login date or version in both copies is passed over silently and both pictures stay.
    /// Only a bad gallery, or a record that is really a slot, loses them. With a good backup, that
    /// is used and has one picture.
    /// </summary>
    [Theory]
    [InlineData(Record, "lastLoginDate=\"x\"", "olderRecordText", 1)]
    [InlineData(AllRecords, "lastLoginDate=\"x\"", "", 2)]
    [InlineData(AllRecords, "saveVersion=3", "", 2)]
    [InlineData(AllRecords, "dlcVersionsData={\"version\":3}", "", 2)]
    [InlineData(AllRecords, "galleryData=5", "lostRecordText", 0)]
    [InlineData(Record, "mcData={}", "olderRecordText", 1)]   // somebody has copied a slot over it
    [InlineData(AllRecords, "mcData={}", "lostRecordText", 0)]
    [InlineData("Saves Saves.bak", "saveData=5", "", 2)]
    [InlineData("Saves", "saveData={\"3\":{\"mcName\":\"Anna\",\"month\":\"q\"},\"1001\":7}", "", 2)]
    public void A_wrong_value_in_the_common_records_stops_nothing(string files, string value, string told, int pictures)
    {
        Change(files, value);
        run = Start();
        // Unlike damage in a slot, this is told at the title, before Continue is pressed.
        Assert.Equal(Text(told), Told());
        Assert.Equal(pictures, new[] { "picture0", "picture1" }.Count(GameUtility.GetGameData()!.isGalleryUnlocked));
        // Holds even when the list in Saves and its backup are both unusable, so the slot's entry
        // must be obtained without them.
        Assert.Equal("Anna", GameUtility.GetGameData()!.GetSaveData(3)!["mcName"]);
        run.Host.Click("Buttons/Continue");
        run.Host.Until(() => SceneService.Instance!.CurrentScene == VNDataManager.VNScene, 5);
        Assert.Equal((Last, 3), (PlayerDataContainer.Instance!.Gold, QLDataContainerManager.Instance!.SaveSlot));
    }

    [Fact]
    public void A_game_that_is_gone_is_told_and_does_not_begin_anew()
    {
        foreach (string file in (string[])["1001", "1001.bak", "3", "3.bak"]) File.Delete(PathOf(file));
        run = Start();
        run.Host.Click("Buttons/Continue");
        run.Play(1);
        Assert.Equal(Text("goneSaveText"), Told());
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, SceneService.Instance!.CurrentScene);
        Assert.True(run.Find("Title/Menu/Buttons/Start").ActiveSelf);   // once is enough
        run.Dispose();
        run = Start();
        // The missing game was also dropped from the list for good, so a second start no longer
        // offers it.
        Assert.Empty(GameUtility.GetGameData()!.SavedSlots);
    }

    /// <summary>The game was stopped between the two writes of a new day.</summary>
    [Theory]
    [InlineData("3")]
    [InlineData("1001")]
    public void The_newer_of_slot_and_autosave_wins(string notWritten)
    {
        // Puts the first day's file in place of the second's, so this one holds 1100 and the other
        // 1200. The newer must win whichever of the two is behind.
        File.Move(PathOf(notWritten + ".bak"), PathOf(notWritten), overwrite: true);
        run = Start();
        run.Host.Click("Buttons/Continue");
        run.Host.Until(() => SceneService.Instance!.CurrentScene == VNDataManager.VNScene, 5);
        Assert.Equal(Last, PlayerDataContainer.Instance!.Gold);
    }

    [Fact]
    public void A_damaged_game_is_kept_when_another_one_begins()
    {
        Change(AllSlots, "mcData=5");
        run = Start();
        QLDataContainerManager.Instance!.StartNewGame(slot: 4);
        run.Play(.1);
        QLDataContainerManager.Instance.OpenGame(3, () => { });
        // Opening slot 3 must still find its damaged files after a game was begun in slot 4.
        // Popups are counted by their text, so others that may be open do not matter.
        Assert.Equal(1, run.Loop.Scenes.FindAll<ConfirmationCanvasScript>().Count(notice => notice.textComponent!.Text == Text("lostPartsText")));
    }

    [Fact]
    public void Going_on_with_start_makes_no_copies()
    {
        for (int i = 0; i < 3; i++)
        {
            // The constructor has already disposed its own run, so the first pass has none to end.
            if (i > 0) run.Dispose();
            run = Start();
            run.Host.Click("Buttons/Continue");
            run.Host.Until(() => SceneService.Instance!.CurrentScene == VNDataManager.VNScene, 5);
            PlayerDataContainer.Instance!.AddGold(1);
            SaveGame.Instance!.SaveGameOnMove();
            QLDataContainerManager.Instance!.StartNewGame(slot: 4);   // which has the other one kept
            run.Play(.1);
            QLDataContainerManager.Instance.OpenGame(3, () => QLDataContainerManager.Instance.SetUpGame());
            run.Play(.1);
            // However often this is repeated, the slots stay the same three; a further number
            // would be a copy of the game.
            Assert.Equal([3, 4, 1001], GameUtility.GetGameData()!.SavedSlots.Order());
            // Each pass adds one gold to what the last one saved: 1201, 1202, 1203. A pass that
            // went back to an older save would fall behind.
            Assert.Equal(Last + i + 1, PlayerDataContainer.Instance.Gold);
        }
    }
}
