using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// The account gives each present once, but a day that was kept before knows nothing of it. So the account's record remembers what a game has
/// ever been given, present by present, as two devices may each have given some. Each day of the game knows which of them it has had: the rest
/// comes when the day is opened. Other games have presents of their own. Gems are no part of this, as they never lie in a game.
/// </summary>
static class KeptDayRewards
{
    /// <summary>In the record of a play-through: under which name the account remembers its presents, and the keys of those that this day has had.</summary>
    const string Name = "rewardCount", Had = "rewardsHad";

    /// <summary>All days that come from this one share the name.</summary>
    internal static string NameOf(GamePlayer game)
    {
        if (game.GetData(Name) is not string name) game.SetData(Name, name = "rewards_" + Path.GetRandomFileName());
        return name;
    }

    /// <summary>Together with the rewards themselves.</summary>
    /// <param name="key">Of their entry in the journal.</param>
    internal static void Note(GamePlayer game, string key)
    {
        NameOf(game);   // saved with it
        game.SetData(Had, $"{game.GetData(Had)} {key}".TrimStart());
    }

    /// <summary>Together with the end of that entry: from now on other days may get them too.</summary>
    internal static void Share(GamePlayer game, string key, IEnumerable<RewardObject> rewards)
    {
        RewardObject[] kept = [.. rewards.Where(reward => reward.RewardType != REWARD_TYPES.GEM)];
        if (kept.Length > 0) GameUtility.GetGameData()?.SetGlobalVariable($"{NameOf(game)}/{key}", Json.Write(RewardObject.WriteContents(kept)));
    }

    /// <summary>
    /// Gives the day that has just been opened what it lacks, also in its slot: otherwise it would seem to have been played on, and be kept
    /// a second time.
    /// </summary>
    internal static void CatchUp(int slot)
    {
        var (game, files) = (GameUtility.GetGamePlayer(), GameStateManager.Needed);
        bool isOlder = game.GetData(Name) is null;   // than the names
        if (isOlder)
        {
            if (slot == SaveFolder.Autosave) return;   // gets one with its next present
            if (SaveGame.Saves.Last is { } last && last.Slot == slot) game.SetData(Name, NameOf(last));   // that one has gone on from here
        }
        string name = NameOf(game);
        string[] had = (game.GetData(Had) as string ?? "").Split(' ');
        var missing = files.GameData?.GetGlobalVariables(name + "/").Where(present => !had.Contains(present.Key)).ToArray() ?? [];
        if (missing.Length == 0 && !isOlder) return;
        foreach (var (key, contents) in missing)
        {
            foreach (var reward in RewardObject.ReadContents(new(Json.Read(contents)))) reward.Credit(KRVBaseUtilities.CurrentServerTimeStamp);
            Note(game, key);
        }
        foreach (IDataContainer changed in (IDataContainer[])[PlayerDataContainer.Needed, InventoryDataContainer.Needed, EnergyDataContainer.Needed])
            game[changed.SaveSection!] = changed.ToDict();   // these three are saved
        files.PersistPlayer(new GamePlayer(Json.Read(Json.Write(game.ToDict()))), slot);   // a copy, as the game goes on while the disk is slow
    }
}
