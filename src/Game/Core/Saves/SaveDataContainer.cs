/*
 * Holds a save's summary as text and converts it both ways: from a running game or a stored table,
 * and back to a table. A summary built from a game takes its date, hour and favourite heroine from
 * the record, while one built from a table copies what is there over the field defaults. The date
 * and time getters parse these texts on demand and throw on a bad month, day or save time, so a
 * table from a file should pass IsSound first.
 */
using System.Globalization;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

/// <summary>What the save screens show of a slot. All texts, numbers in decimal; month and day count from 0.</summary>
public sealed class SaveDataContainer
{
    /// <summary>
    /// An empty hour means that it is not known: Moment then gives the date alone, whereas "0"
    /// would be shown as a real hour.
    /// </summary>
    public string mcName = "", month = "0", day = "0", hour = "", minute = "0", highestGirl = "", timeCreatedEpoch = "0";
    public string difficulty = "1", saveDataVer = "", hasClearData = "0";

    public SaveDataContainer() { }

    public SaveDataContainer(Table summary) => FromDict(summary);

    public SaveDataContainer(string mcName, string month, string day, string highestGirl, string timeCreatedEpoch) =>
        (this.mcName, this.month, this.day, this.highestGirl, this.timeCreatedEpoch) = (mcName, month, day, highestGirl, timeCreatedEpoch);

    /// <summary>
    /// The epoch passed here only fills timeCreatedEpoch, which is not compared. The hour is not
    /// compared either, so two moments of one day match.
    /// </summary>
    public bool IsDayOf(GamePlayer game) => new SaveDataContainer(game, DateTime.UnixEpoch) is var shown && (mcName, month, day) == (shown.mcName, shown.month, shown.day);

    /// <summary>Made from the saved game itself.</summary>
    /// <param name="written">For one that does not tell it, as it is older than that.</param>
    public SaveDataContainer(GamePlayer game, DateTime written)
    {
        static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
        mcName = game.PlayerName ?? "";
        // A negative month or day becomes 0, since IsSound refuses numbers below 0.
        month = Text(Math.Max(0, game.GetDateMonth));
        day = Text(Math.Max(0, game.GetDateDay));
        hour = Text(game.Date.Hour);
        minute = Text(game.Date.Mins);
        // SavedAt is divided down to whole seconds, so 5999 gives "5"; at 0 or below, the time
        // passed in serves instead.
        timeCreatedEpoch = Text(game.SavedAt > 0 ? game.SavedAt / 1000 : new DateTimeOffset(written).ToUnixTimeSeconds());
        highestGirl = Favourite(game).ToString();
        difficulty = Text(game.Difficulty);
        saveDataVer = game.FirstSaveVer ?? "";
        hasClearData = game.NewGamePlusCount > 0 ? "1" : "0";
    }

    static Girls Favourite(GamePlayer game)
    {
        // A lock-in variable holding the text "1" outweighs any affection; if several do, the last
        // in the list wins.
        if (GirlsDataContainer.Instance?.GirlsList.LastOrDefault(girl => game.VNVariableData?.GetValueOrDefault(girl.LockinVariable) is "1") is { } chosen) return chosen.GirlID;
        var (best, highest) = (Girls.FARMER, 0d);
        // Only a strictly higher value replaces the best, so on a tie the first stays, and with
        // nothing above 0 the result is FARMER.
        foreach (var (id, heroine) in game.RelationshipData ?? [])
            if (Enum.TryParse(id, out Girls girl) && heroine is Table && Affection((Table)heroine) > highest) (best, highest) = (girl, Affection((Table)heroine));
        return best;

        // Missing or textual points count as 0.
        static double Affection(Table heroine) => heroine.GetValueOrDefault("affection") is IConvertible and not string and var points ? Convert.ToDouble(points, CultureInfo.InvariantCulture) : 0;
    }

    /// <summary>Nothing of it is missing, and its numbers are numbers. Older ones do not tell the hour.</summary>
    public static bool IsSound(Table? summary)
    {
        // The int limit matches the int.Parse in DateAt: "2147483648" is refused here rather than
        // overflowing there. The save time has its own limit, beyond which FromUnixTimeSeconds
        // throws.
        static bool IsNumber(object? text, long most = int.MaxValue) => long.TryParse(text as string, CultureInfo.InvariantCulture, out long number) && number >= 0 && number <= most;
        // The required keys come from ToDict, so a key added there makes older summaries without
        // it unsound. This test runs first, which lets the indexers below rely on their keys.
        return summary is not null && new SaveDataContainer().ToDict().Keys.Where(key => key is not ("hour" or "minute")).All(key => summary.GetValueOrDefault(key) is string)
            && IsNumber(summary["month"]) && IsNumber(summary["day"]) && IsNumber(summary["difficulty"])
            && IsNumber(summary["timeCreatedEpoch"], DateTimeOffset.MaxValue.ToUnixTimeSeconds());
    }

    /// <summary>Where the game stands, as the player reads it.</summary>
    public string Moment => int.TryParse(hour, CultureInfo.InvariantCulture, out int known) ? DateAt(known).GetMomentString() : DateAt(0).GetDateString();

    MedivalDateTime DateAt(int hour) => new(int.Parse(month, CultureInfo.InvariantCulture), int.Parse(day, CultureInfo.InvariantCulture), hour,
        int.TryParse(minute, CultureInfo.InvariantCulture, out int known) ? known : 0);

    public DateTimeOffset Saved => DateTimeOffset.FromUnixTimeSeconds(long.Parse(timeCreatedEpoch, CultureInfo.InvariantCulture));

    /// <summary>
    /// The keys must match those in FromDict; saveDataVer goes under "firstSaveVer".
    /// </summary>
    public Table ToDict() => new()
    {
        ["mcName"] = mcName,
        ["month"] = month,
        ["day"] = day,
        ["hour"] = hour,
        ["minute"] = minute,
        ["highestGirl"] = highestGirl,
        ["timeCreatedEpoch"] = timeCreatedEpoch,
        ["difficulty"] = difficulty,
        ["firstSaveVer"] = saveDataVer,
        ["hasClearData"] = hasClearData,
    };

    /// <summary>Missing keys keep the present values.</summary>
    public void FromDict(Table table)
    {
        var info = new DictionaryExtended(table);
        mcName = info.Get<string>("mcName") ?? mcName;
        month = info.Get<string>("month") ?? month;
        day = info.Get<string>("day") ?? day;
        hour = info.Get<string>("hour") ?? hour;
        minute = info.Get<string>("minute") ?? minute;
        highestGirl = info.Get<string>("highestGirl") ?? highestGirl;
        timeCreatedEpoch = info.Get<string>("timeCreatedEpoch") ?? timeCreatedEpoch;
        difficulty = info.Get<string>("difficulty") ?? difficulty;
        saveDataVer = info.Get<string>("firstSaveVer") ?? saveDataVer;
        hasClearData = info.Get<string>("hasClearData") ?? hasClearData;
    }
}
