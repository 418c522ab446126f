/*
 * Checks what the game record, the slot summaries and the single slots hold after a trip through
 * their files, and what is found when files are missing or damaged. Load and Save here join the
 * two halves of a GameData, which lie in separate files: the record and the summaries. Slots are
 * read through GamePlayerHandler instead. Several tests compare the whole JSON text, so a renamed,
 * added or reordered key makes them fail.
 */
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class SaveRecordTests : IDisposable
{
    readonly SaveFolder folder = new();

    /// <summary>
    /// Fills one object from two sources, each with its own fallback, so a broken summary file does
    /// not spoil the record.
    /// </summary>
    static GameData Load()
    {
        var data = new GameData();
        data.FromDictGameData(GameDataV2Handler.GetDataGame());
        data.FromDictSaves(GameDataV2Handler.GetDataSaves());
        return data;
    }

    static void Save(GameData data)
    {
        SaveFile.Record.Write(Json.Write(data.ToDict()));
        SaveFile.Summaries.Write(Json.Write(data.ToDictSaves()));
    }

    static GameData WithVariable(string value)
    {
        var data = new GameData();
        data.SetGlobalVariable("ending", value);
        return data;
    }

    [Fact]
    public void First_start_gives_an_empty_record_that_is_to_be_written()
    {
        GameData data = Load();
        // Dirty although nothing was changed, so that a first start gets its record written.
        Assert.True(data.IsDirty);
        Assert.Equal(LOGIN_TYPES.NAN, data.LoginType);
        // A variable that was never set reads as "0", which is also how the fallback test below
        // recognises that no record was found.
        Assert.Equal("0", data.GetGlobalVariable("ending"));
        Assert.Equal(
            """
            {"achievementsData":{},"achievementsClaimedData":{},"endingsData":{},"galleryData":{},"playedScenesData":{},"global_vars":{},
            "unlockedChoicesData":{},"statsData":{},"dailyMissionsData":{},"saveVersion":"1.5.1_MOBILE","lastLoginDate":0,"nextLoginRewardIndex":0,
            "playerKey":null,"salt":null,"iv":null,"rTok":null,"fb_tok":"","fb_id":"","email":"","server_time":"",
            "dlcVersionsData":{"version":"0","dlcPackageData":{},"metadataString":null},"gem_transactions":{},"squire_present_data":{},
            "isNewResourcePendingDownload":"true","loginType":1000,"notifsData":{},"firebaseToken":""}
            """.ReplaceLineEndings(""), Json.Write(data.ToDict()));
    }

    [Fact]
    public void Record_comes_back_whole()
    {
        GameData data = WithVariable("love");
        // The summary of slot 3 travels in the summaries file, the other values in the record, so
        // both must be written for this test to pass.
        data.SetSaveData(3, new SaveDataContainer("Ann", "1", "2", "Vel", "99").ToDict());
        data.SetStatsData(new Dictionary<string, int> { ["steps"] = 5 });
        data.SetCurrentMissions([3, 5]);
        data.playerKey = "key";
        data.LoginType = LOGIN_TYPES.EMAIL;
        Save(data);

        GameData read = Load();
        Assert.Equal("love", read.GetGlobalVariable("ending"));
        Assert.Equal("Ann", read.GetSaveData(3)!["mcName"]);
        Assert.Equal(5, read.GetStatsData()["steps"]);
        Assert.Equal([3, 5], read.GetCurrentMissions());
        Assert.Equal("key", read.playerKey);
        Assert.Equal(LOGIN_TYPES.EMAIL, read.LoginType);
    }

    /// <summary>What each file holds: + is whole, - damaged, space missing; in the order record, copy, older record.</summary>
    [Theory]
    [InlineData("+++", "record")]
    [InlineData("-++", "copy")]
    [InlineData(" ++", "copy")]
    [InlineData("- +", "older")]
    [InlineData("  +", "older")]
    [InlineData("--+", "0")]
    [InlineData("-  ", "0")]
    [InlineData("  -", "0")]
    public void Record_falls_back(string files, string found)
    {
        // Each file gets a value that names it, so the variable tells which one was read. The
        // older record steps in only when the copy is missing: "- +" finds it, whereas "--+" gives
        // "0", because a damaged copy ends the search.
        string[] names = ["gameDataV2", "gameDataV2.bak", "gameData"], values = ["record", "copy", "older"];
        for (int i = 0; i < names.Length; i++)
        {
            if (files[i] == ' ') continue;
            // Each path is written once as a main file of its own, the .bak included, so no write
            // here makes a further copy that would upset the pattern.
            new SaveFile(folder[names[i]], SaveFormat.Sealed).Write(Json.Write(WithVariable(values[i]).ToDict()));
            if (files[i] == '-') folder.Damage(names[i]);
        }
        Assert.Equal(found, Load().GetGlobalVariable("ending"));
    }

    [Fact]
    public void Unreadable_summaries_come_from_the_older_record()
    {
        SaveFile.OlderRecord.Write("""{"saveData":{"7":{"mcName":"Old"}}}""");
        Directory.CreateDirectory(LocalPath.GameStatePath);
        // A question mark is not base64, so the summaries cannot be read and those inside the
        // older record are used. Its slot keys are text there, and "7" is found as slot 7.
        File.WriteAllText(folder["Saves"], "?");
        Assert.Equal("Old", Load().GetSaveData(7)!["mcName"]);
    }

    [Fact]
    public void Section_of_a_missing_service_is_kept()
    {
        // The section must pass through reading and writing untouched, or the next save would wipe
        // it from the player's record.
        SaveFile.Record.Write("""{"saveVersion":"2.0.0_MOBILE","gem_transactions":{"a":"b"}}""");
        Assert.Equal("""{"a":"b"}""", Json.Write(Load().ToDict()["gem_transactions"]));
    }

    [Fact]
    public void Slot_never_saved_is_a_fresh_squire()
    {
        // No file exists for this slot, and the result is a playable squire and not null. The slot
        // number is then set by hand, as it appears in the text as origSaveSlot.
        GamePlayer player = GamePlayerHandler.GetPlayer(99999);
        player.Slot = 1;
        Assert.Equal(
            """
            {"origSaveSlot":"1","saveVersion":"1.5.1_MOBILE","dateData":{"Month":0,"Day":0},"calendarData":{},"shopsData":{},"activeStatusEffectsData":{},
            "mcData":{"playerName":"Squire","STRENGTH":1,"INTELIGENCE":1,"CHARISMA":1,"STRENGTH_EXP":0,"INTELIGENCE_EXP":0,"CHARISMA_EXP":0,"overSleep":0,"GOLD":1000},
            "inventoryData":{},"relationshipData":{},"vnVariableData":{},"otherData":{},"energyData":{},"adCountData":{},
            "campaignClearedStages":-1,"tutorialPhase":0,"newGamePlusCounter":0,"difficulty":1,"firstSaveVer":""}
            """.ReplaceLineEndings(""), Json.Write(player.ToDict()));
    }

    [Fact]
    public void Slot_comes_back_whole()
    {
        // The ë shows that letters beyond ASCII survive the packing.
        var player = new GamePlayer { TutorialPhase = 4, FirstSaveVer = "Save v11", PlayerName = "Zoë", VNVariableData = new() { ["town_reached"] = "1", ["serena-1"] = "1" } };
        player.SetData("seen", true);
        // An empty key is kept like any other.
        player.SetData("", 1);
        player.SetShop("0", new() { ["stock"] = 2 });
        SaveFile.Slot(3).Write(Json.Write(player.ToDict()));

        GamePlayer read = GamePlayerHandler.GetPlayer(3);
        Assert.Equal(Json.Write(player.ToDict()), Json.Write(read.ToDict()));
        Assert.Equal("Zoë", read.PlayerName);
        // Equal text would not show a changed type, so these lines check that true comes back as a
        // bool and 2 as a number.
        Assert.Equal(true, read.GetData("seen"));
        Assert.Equal(2, read.GetShop("0")!["stock"]);
        // The month was never set and reads as -1, which keeps it apart from month 0.
        Assert.Equal(-1, read.GetDateMonth);
    }

    [Fact]
    public void Achievements_of_a_group_count_as_one()
    {
        var data = new GameData();
        data.SetAchievementUnlocked("18");
        data.SetAchievementUnlocked("118");
        // 116 was never set itself and counts as unlocked through its group, while 18 reads as
        // locked although it was set.
        Assert.True(data.IsAchievementUnlocked("116"));
        Assert.False(data.IsAchievementUnlocked("18"));
        Assert.True(data.IsAchievementUnlocked("118"));
    }

    [Fact]
    public void Only_current_missions_can_be_open()
    {
        var data = new GameData();
        data.SetCurrentMissions([3, 5, 3]);
        data.SetMissionClaimed(5);
        // The doubled 3 becomes one entry. True means still open and false claimed, the opposite
        // sense of IsMissionClaimed, for which 9 counts as claimed because it is not current.
        Assert.Equal(new Dictionary<int, bool> { [3] = true, [5] = false }, data.GetCurrentMissionsRaw());
        Assert.Equal([false, true, true], new[] { 3, 5, 9 }.Select(data.IsMissionClaimed));
    }

    /// <summary>
    /// Parts are compared as numbers: as text, "2.0.0" would come after "10.0.0". An empty version
    /// is lower than a real one, and letters after a number do not make the comparison fail.
    /// </summary>
    [Theory]
    [InlineData("1.5.1", true)]
    [InlineData("", true)]
    [InlineData("2.0.0", false)]
    [InlineData("10.0.0", false)]
    [InlineData("2.0.1rc", false)]
    public void Version_two_is_higher_than(string other, bool isHigher) => Assert.Equal(isHigher, GameData.isVersionHigher("2.0.0", other));

    [Fact]
    public void Refresh_token_is_enciphered_and_can_be_removed()
    {
        var data = new GameData { RefreshToken = "secret" };
        Assert.DoesNotContain("secret", Preferences.Current.GetText("rtok"));
        // A new object finds the token because it lies in the preferences and not in the GameData,
        // so all instances share it.
        Assert.Equal("secret", new GameData().RefreshToken);
        data.RefreshToken = "";
        Assert.Null(new GameData().RefreshToken);
        // Text stored without the cipher is returned as it stands, so a token kept in plain form
        // still works.
        Preferences.Current.SetText("rtok", "plain");
        Assert.Equal("plain", data.RefreshToken);
    }

    public void Dispose() => folder.Dispose();
}
