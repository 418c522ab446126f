using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// The account gives each present once, but a day that was kept before knows nothing of it. So the account's record counts what a game has
/// ever been given, and each day of the game what it has had of that: the rest comes when the day is opened. Other games have counts of
/// their own. Gems are no part of this, as they never lie in a game.
/// </summary>
static class KeptDayRewards
{
    /// <summary>In the record of a play-through: the name of the account's count for this game, and what this day has had.</summary>
    const string Count = "rewardCount", Had = "rewardsHad";

    /// <summary>All days that come from this one share the count.</summary>
    internal static string CountOf(GamePlayer game)
    {
        if (game.GetData(Count) is not string name) game.SetData(Count, name = "rewards_" + Path.GetRandomFileName());
        return name;
    }

    /// <summary>Together with the rewards themselves.</summary>
    internal static void Note(GamePlayer game, IEnumerable<RewardObject> rewards) => game.SetData(Had, Add(game.GetData(Had) as string, rewards));

    /// <summary>Together with the end of the entry in the journal: from now on other days may get them too.</summary>
    internal static void Share(GamePlayer game, IEnumerable<RewardObject> rewards)
    {
        string count = CountOf(game);
        if (GameUtility.GetGameData() is { } account) account.SetGlobalVariable(count, Add(account.GetGlobalVariable(count), rewards));
    }

    /// <summary>
    /// Gives the day that has just been opened what it lacks, also in its slot: otherwise it would seem to have been played on, and be kept
    /// a second time.
    /// </summary>
    internal static void CatchUp(int slot)
    {
        var (game, files) = (GameUtility.GetGamePlayer(), GameStateManager.Needed);
        if (game.GetData(Count) is not string count) return;   // older than the counts
        var had = Read(game.GetData(Had) as string).Select(reward => reward with { Quantity = -reward.Quantity });
        RewardObject[] missing = [.. RewardObject.Sum(Read(files.GameData?.GetGlobalVariable(count)).Concat(had)).Where(reward => reward.Quantity > 0)];
        if (missing.Length == 0) return;
        foreach (var reward in missing) reward.Credit(KRVBaseUtilities.CurrentServerTimeStamp);
        Note(game, missing);
        foreach (IDataContainer changed in (IDataContainer[])[PlayerDataContainer.Needed, InventoryDataContainer.Needed, EnergyDataContainer.Needed])
            game[changed.SaveSection!] = changed.ToDict();   // these three are saved
        files.PersistPlayer(new GamePlayer(Json.Read(Json.Write(game.ToDict()))), slot);   // a copy, as the game goes on while the disk is slow
    }

    static string Add(string? sum, IEnumerable<RewardObject> rewards) =>
        Json.Write(RewardObject.WriteContents(RewardObject.Sum(Read(sum).Concat(rewards.Where(reward => reward.RewardType != REWARD_TYPES.GEM)))));

    /// <param name="sum">Null or "0" when there is none yet.</param>
    static IReadOnlyList<RewardObject> Read(string? sum) => sum is null or "0" ? [] : RewardObject.ReadContents(new(Json.Read(sum)));
}
