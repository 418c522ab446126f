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
    const string Name = "rewardsName", Had = "rewardsHad";

    const int NameLength = 4;

    /// <summary>All days that come from this one share the name.</summary>
    internal static string GiveName(GamePlayer game)
    {
        if (game.GetData(Name) is not string name) game.SetData(Name, name = RandomLetters()[..NameLength]);
        return name;
    }

    /// <summary>Eleven letters and digits, as servers know the keys of the journal. They begin with the name of the game that gets the rewards.</summary>
    internal static string NewKey(GamePlayer game) => GiveName(game) + RandomLetters()[NameLength..];

    internal static string OwnerOf(string key) => key[..Math.Min(NameLength, key.Length)];

    static string RandomLetters() => Path.GetRandomFileName().Replace(".", "", StringComparison.Ordinal);

    /// <summary>Begins the names of the account's variables for them.</summary>
    static string PresentsOf(string name) => $"rewards_{name}/";

    /// <summary>To the running game, if it is the one with that name. Once, however often it is called for a key of the journal.</summary>
    /// <returns>False when it is another one, or has had them.</returns>
    internal static bool Give(string name, string key, IEnumerable<RewardObject> rewards, long time)
    {
        var game = GameUtility.GetGamePlayer();
        if (game.GetData(Name) is string own && own != name || (game.GetData(Had) as string ?? "").Split(' ').Contains(key)) return false;
        foreach (var reward in rewards) reward.Credit(time);
        game.SetData(Had, $"{game.GetData(Had)} {key}".TrimStart());
        return true;
    }

    /// <summary>Together with the end of that entry: from now on all days of the game get them when they are opened.</summary>
    internal static void Share(string name, string key, IEnumerable<RewardObject> rewards)
    {
        RewardObject[] kept = [.. rewards.Where(reward => reward.RewardType != REWARD_TYPES.GEM)];
        if (kept.Length > 0) GameUtility.GetGameData()?.SetGlobalVariable(PresentsOf(name) + key, Json.Write(RewardObject.WriteContents(kept)));
    }

    /// <summary>
    /// Gives the day that has just been opened what it lacks, also in its slot: otherwise it would seem to have been played on, and be kept
    /// a second time.
    /// </summary>
    internal static void CatchUp(int slot)
    {
        var game = GameUtility.GetGamePlayer();
        bool isChanged = game.GetData(Name) is null;
        if (isChanged && SaveGame.Saves.Last is { } last && last.Slot == game.Slot && last.PlayerName == game.PlayerName && last.IsLaterThan(game))
            game.SetData(Name, last.GetData(Name));   // the same game, which has got one since
        string name = GiveName(game);
        foreach (var (key, contents) in GameUtility.GetGameData()?.GetGlobalVariables(PresentsOf(name)).ToArray() ?? [])
            isChanged |= Give(name, key, RewardObject.ReadContents(new(Json.Read(contents))), KRVBaseUtilities.CurrentServerTimeStamp);
        if (!isChanged) return;
        foreach (IDataContainer changed in (IDataContainer[])[PlayerDataContainer.Needed, InventoryDataContainer.Needed, EnergyDataContainer.Needed])
            game[changed.SaveSection!] = changed.ToDict();   // these three are saved
        if (slot != SaveFolder.Autosave) SavesInUse.TryWrite(Json.Write(game.ToDict()), slot);   // if that fails, it gets them again the next time
    }
}
