/*
 * Computes story variables from the calendar, the heroines' affection and the flags that
 * VNDataManager holds, and gives them as text. Build stores one function under each name when the
 * class is first used; Value finds the function and runs it, so nothing is cached and two reads
 * can differ. The tables Heroines and Jealousies yield whole families of names. Without a running
 * game the helpers at the end answer with zero, false or a fixed first morning.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Vn;

/// <summary>
/// Story variables that nobody sets: each tells the present state of the game, computed when it is read. Months and days count
/// from 0.
/// </summary>
public static class SpecialVariables
{
    /// <param name="Dances">The condition under which she dances with the squire on sowing day; empty for always.</param>
    sealed record Heroine(string Name, Girls Girl, (int Month, int Day) Birthday, string Dances)
    {
        /// <summary>
        /// For variable names that begin with the heroine: "Rozy" gives "rozyRelationship", while
        /// "IsRozyBirthday" keeps the capital. Names are looked up with exact case, so the two must
        /// not be mixed.
        /// </summary>
        public string Low => Name.ToLowerInvariant();
    }

    static readonly Heroine[] Heroines =
    [
        new("Rozy", Girls.FARMER, (0, 17), "rozyRelationship >= 80"),
        new("Beatrice", Girls.PRINCESS, (2, 20), "arc_beatrice_1-3"),
        new("Giselle", Girls.NURSE, (2, 10), "arc_giselle_1-3"),
        new("Vel", Girls.WARRIOR, (3, 7), "arc_vel_2-1"),
        new("Ruzaru", Girls.HANDMAIDEN, (1, 3), ""),
    ];

    /// <summary>A heroine's jealousy scenes. Ruzaru has two of each, by whether Beatrice is the rival.</summary>
    static readonly (string Scene, Girls Girl, Func<Girls, bool> Rival)[] Jealousies =
    [
        ("rozy_scene{0}", Girls.FARMER, _ => true),
        ("beatrice_scene{0}", Girls.PRINCESS, _ => true),
        ("giselle_scene{0}", Girls.NURSE, _ => true),
        ("vel_scene{0}", Girls.WARRIOR, _ => true),
        ("ruzaru_scene{0}-a", Girls.HANDMAIDEN, rival => rival != Girls.PRINCESS),
        ("ruzaru_scene{0}-b", Girls.HANDMAIDEN, rival => rival == Girls.PRINCESS),
    ];

    /// <summary>
    /// Must stay below Heroines and Jealousies: static fields are filled in the order of the text,
    /// and Build would find both tables null.
    /// </summary>
    static readonly Dictionary<string, Func<string>> All = Build();

    public static IEnumerable<string> Names => All.Keys;
    public static bool Has(string name) => All.ContainsKey(name);

    /// <summary>What must have happened before a heroine dances on sowing day; empty for nothing.</summary>
    public static string WhatSowingDayNeeds(Girls girl) => Array.Find(Heroines, heroine => heroine.Girl == girl)?.Dances ?? "";

    /// <summary>"0" for an unknown name.</summary>
    public static string Value(string name) => All.TryGetValue(name, out var value) ? value() : "0";

    static Dictionary<string, Func<string>> Build()
    {
        var all = new Dictionary<string, Func<string>>
        {
            ["strValue"] = () => Text(PlayerDataContainer.Instance?.StrValue),
            ["intValue"] = () => Text(PlayerDataContainer.Instance?.IntValue),
            ["chaValue"] = () => Text(PlayerDataContainer.Instance?.ChaValue),
            ["statsAverage"] = () => Text(PlayerDataContainer.Instance?.AvarageStat),
        };
        // Add raises for a name that is already there, and as this happens while the class is
        // being set up, a duplicate makes the whole class unusable. "1" and "0" are numbers to
        // VariableExpression, so a flag can stand alone in a condition.
        void Flag(string name, Func<bool> holds) => all.Add(name, () => holds() ? "1" : "0");

        Flag("isMorning", () => Now.DayStatus == DayStatuses.MORNING);
        Flag("isAfternoon", () => Now.DayStatus == DayStatuses.AFTERNOON);
        Flag("isNight", () => Now.DayStatus == DayStatuses.EVENING);
        Flag("ifTwoGirlsAlmostEqual", LastIsNearTheFirst);
        Flag("IsAlpha", () => GameData.isBuildType(BUILD_TYPE_ENUM.ALPHA));
        Flag("IsBeta", () => GameData.isBuildType(BUILD_TYPE_ENUM.BETA));

        // The five days before the fair, without the fair itself: if that were on day 20, days 15
        // to 19.
        Flag("IsFairWeek", () => Now.Month == Fair.Month && Now.Day < Fair.Day && Now.Day > Fair.Day - 6);   // in which one says "on Saturday"
        Flag("Is_Lastday", () => IsDate(3, 29));
        // From 5:00 to 13:59, and only until the fertility flag of one heroine is set.
        Flag("Is_FertilityDay", () => IsDate(2, 13) && Now.Hour is >= 5 and <= 13 && !Heroines.Any(heroine => Is("fertility_" + heroine.Low)));
        // Of the birthdays in the table only Rozy's, month 0 day 17, falls on one of these days,
        // and it takes precedence.
        Flag("IsPamuDay", IsPamuDay);
        for (int month = 0; month < 4; month++)
        {
            // The functions run long after the loop, which has a single variable for all rounds;
            // without this copy all four would ask for month 4.
            int checkup = month;
            Flag($"DiziCheckup{month + 1}", () => IsDiziCheckup(checkup));
        }
        // Leaves out the last month: on its day 29 DiziCheckup4 can hold while this does not.
        Flag("HDasDiziCheckup", () => Now.Month < 3 && IsDiziCheckup(Now.Month));

        foreach (var heroine in Heroines)
        {
            // The cast cuts the fraction off, so an affection of 79.9 reads as 79 and misses a
            // threshold of 80.
            all.Add(heroine.Low + "Relationship", () => Text((int)Affection(heroine.Girl)));
            Flag($"Is{heroine.Name}Birthday", () => IsDate(heroine.Birthday.Month, heroine.Birthday.Day));
            // The empty text is dealt with before the parser, which would take it for no condition
            // and answer false.
            Flag("Can_FertilityDay_" + heroine.Name, () => heroine.Dances == "" || MyParser.Parse(heroine.Dances));
            // Holds when her own lock-in is set and nobody else's is; with two set, it fails for
            // both.
            Flag(heroine.Low + "_lockin_check", () => Heroines.All(other => Is(other.Low + "_lockin") == (other == heroine)));
            Flag("Is_SubGrill_" + heroine.Name, () => GetTopSubGrill() == heroine.Girl);
        }
        Flag("No_LockIn", () => !Heroines.Any(heroine => Is(heroine.Low + "_lockin")));
        Flag("PlayerAlreadyClearedGame", () => Heroines.Any(heroine => Is(heroine.Low + "_clear")) || GameStateManager.Instance?.GamePlayer is GamePlayer { NewGamePlusCount: > 0 });

        foreach (var jealousy in Jealousies)
        {
            // Scene "rozy_scene{0}" gives "jealousy_rozy_scene1" and "jealousy_rozy_scene2". The
            // first may play while no other row's first scene is set, so one heroine's story shuts
            // out the rest, and Ruzaru's "-a" shuts out her "-b". Its own flag is not looked at.
            string first = "jealousy_" + string.Format(jealousy.Scene, 1), second = "jealousy_" + string.Format(jealousy.Scene, 2);
            Flag("can_play_" + first, () => MayBeJealous(jealousy, first) && !Jealousies.Any(other =>
                other != jealousy && Is("jealousy_" + string.Format(other.Scene, 1))));
            // Needs the first scene of the same row, and the same conditions on leader and rival
            // must hold again now.
            Flag("can_play_" + second, () => MayBeJealous(jealousy, second) && Is(first));
        }
        return all;
    }

    // ---- The leading heroine and her rival ----

    /// <summary>Among those who may be one, whom the player likes best after the leading heroine; the later one of equals.</summary>
    public static Girls GetTopSubGrill()
    {
        // Starting from 0 with ">=" lets a girl with no affection yet be the rival, but not one
        // below 0. NOTGIRL remains if nobody qualifies.
        var (best, rival) = (0f, Girls.NOTGIRL);
        var leading = GirlsDataContainer.Instance?.GetHighestGrill();
        foreach (var girl in GirlsDataContainer.Instance?.GirlsList ?? [])
            if (girl.GirlID != leading && girl.Affection >= best && girl.CanSubGrill) (best, rival) = (girl.Affection, girl.GirlID);
        return rival;
    }

    /// <summary>
    /// Three things must agree: the flag "will_play_" for this scene, the row's heroine in the
    /// lead, and a rival whom the row accepts.
    /// </summary>
    static bool MayBeJealous((string Scene, Girls Girl, Func<Girls, bool> Rival) jealousy, string scene) =>
        Is("will_play_" + scene)
        && GirlsDataContainer.Instance?.GetHighestGrill() == jealousy.Girl
        && GetTopSubGrill() is not Girls.NOTGIRL and var rival && jealousy.Rival(rival);

    /// <summary>The last of the others decides.</summary>
    static bool LastIsNearTheFirst()
    {
        if (GirlsDataContainer.Instance is not { } girls) return false;
        var first = girls.GetHighestGrill();
        var last = girls.GirlsList.LastOrDefault(girl => girl.GirlID != first);
        // Last means the order of the list, not the least liked. With 450 for the leader, 360 is
        // near (90 apart) and 350 is not. A leader without others gives false.
        return last is not null && Affection(first) - last.Affection < 100;
    }

    // ---- Dates ----

    static bool IsPamuDay() =>
        (Now.Month is 0 or 2 && Now.Day is 5 or 17 or 29 || Now.Month is 1 or 3 && Now.Day is 11 or 23)
        && Is("pamu-1") && !Heroines.Any(heroine => IsDate(heroine.Birthday.Month, heroine.Birthday.Day));

    /// <summary>
    /// The flag's name counts months from 1: month 0 asks for "dizi_month1_specialscene". Once that
    /// is set, the checkup is over.
    /// </summary>
    static bool IsDiziCheckup(int month) => IsDate(month, 29) && !Is($"dizi_month{month + 1}_specialscene");

    static bool IsDate(int month, int day) => Now.Month == month && Now.Day == day;

    // ---- The state ----

    static MedivalDateTime Fair => CalendarEventDescScript.Fair;
    /// <summary>
    /// Without a clock it is month 0, day 0, 6:00, so date flags can be read before a game runs.
    /// </summary>
    static MedivalDateTime Now => TimeDataContainer.Instance?.StoryTime ?? new(0, 0, 6, 0);
    static float Affection(Girls girl) => GirlsDataContainer.Instance?.GetGirl(girl)?.Affection ?? 0;
    static bool Is(string variable) => VNDataManager.Instance?.GetBool(variable) == true;
    static string Text(int? number) => (number ?? 0).ToString(CultureInfo.InvariantCulture);
}
