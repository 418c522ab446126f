/*
 * Checks the values the story reads from the game by name, and the conversions from script text to
 * heroines, days and places. The large theory builds a fresh StoryState per row, lets With turn a
 * short state text into dates, affection and flags, and reads one variable back through
 * Story.GetData. The other tests call SpecialVariables and QLStringConvUtils directly and need no
 * game. The expected strings are what script conditions compare with, so yes and no are "1" and
 * "0".
 */
using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

public sealed class SpecialVariableTests
{
    /// <summary>
    /// Rows sit in pairs around a limit: hour 13 is still a fertility day and 14 is not, day 24
    /// opens the fair week and 23 does not. In a state, day=1/24 is month 1 and day 24, a bare word
    /// sets a flag, and NAME=number sets affection. Fractions are cut rather than rounded, so 79.9
    /// reads as 79 and stays below the limit of the next row.
    /// </summary>
    [Theory]
    // Dates count from 0.
    [InlineData("day=0/17 pamu-1", "IsRozyBirthday", "1")]
    [InlineData("day=0/17 pamu-1", "IsPamuDay", "0")]   // a birthday goes first
    [InlineData("day=0/5 pamu-1", "IsPamuDay", "1")]
    [InlineData("day=0/5", "IsPamuDay", "0")]
    [InlineData("day=1/11 pamu-1", "IsPamuDay", "1")]
    [InlineData("day=0/11 pamu-1", "IsPamuDay", "0")]
    [InlineData("day=3/29", "DiziCheckup4", "1")]
    [InlineData("day=3/29", "HDasDiziCheckup", "0")]
    [InlineData("day=1/29", "HDasDiziCheckup", "1")]
    [InlineData("day=1/29 dizi_month2_specialscene", "HDasDiziCheckup", "0")]
    [InlineData("day=2/13 hour=13", "Is_FertilityDay", "1")]
    [InlineData("day=2/13 hour=14", "Is_FertilityDay", "0")]
    [InlineData("day=2/13 hour=9 fertility_vel", "Is_FertilityDay", "0")]
    [InlineData("day=1/24", "IsFairWeek", "1")]
    [InlineData("day=1/23", "IsFairWeek", "0")]
    [InlineData("day=1/29", "IsFairWeek", "0")]   // nobody says "on Saturday" any more
    [InlineData("hour=5", "isNight", "1")]
    [InlineData("hour=17", "isAfternoon", "1")]
    // Affection
    [InlineData("FARMER=79.9", "rozyRelationship", "79")]
    [InlineData("FARMER=79.9", "Can_FertilityDay_Rozy", "0")]
    [InlineData("PRINCESS=150 HANDMAIDEN=51", "ifTwoGirlsAlmostEqual", "1")]
    [InlineData("PRINCESS=150 WARRIOR=149", "ifTwoGirlsAlmostEqual", "0")]   // the last one decides
    // Lock-in
    [InlineData("vel_lockin", "vel_lockin_check", "1")]
    [InlineData("vel_lockin rozy_lockin", "vel_lockin_check", "0")]
    [InlineData("vel_lockin rozy_lockin", "No_LockIn", "0")]
    [InlineData("giselle_clear", "PlayerAlreadyClearedGame", "1")]
    // Rivals: Rozy leads while nobody is above 0; of equals, the last one
    [InlineData("rival_PRINCESS rival_WARRIOR", "Is_SubGrill_Vel", "1")]
    [InlineData("rival_FARMER", "Is_SubGrill_Rozy", "0")]
    [InlineData("FARMER=9 rival_NURSE will_play_jealousy_rozy_scene1", "can_play_jealousy_rozy_scene1", "1")]
    [InlineData("FARMER=9 rival_NURSE will_play_jealousy_rozy_scene1 jealousy_vel_scene1", "can_play_jealousy_rozy_scene1", "0")]
    [InlineData("FARMER=9 will_play_jealousy_rozy_scene1", "can_play_jealousy_rozy_scene1", "0")]
    [InlineData("FARMER=9 rival_NURSE will_play_jealousy_rozy_scene2 jealousy_rozy_scene1", "can_play_jealousy_rozy_scene2", "1")]
    [InlineData("HANDMAIDEN=9 rival_PRINCESS will_play_jealousy_ruzaru_scene1-a", "can_play_jealousy_ruzaru_scene1-a", "0")]
    [InlineData("HANDMAIDEN=9 rival_PRINCESS will_play_jealousy_ruzaru_scene1-b", "can_play_jealousy_ruzaru_scene1-b", "1")]
    // Written values show only while testing
    [InlineData("IsVelBirthday", "IsVelBirthday", "0")]
    [InlineData("IsVelBirthday IsDebug", "IsVelBirthday", "1")]
    public void A_variable_tells_the_state(string state, string name, string value)
    {
        using var game = new StoryState();
        Assert.Equal(value, game.With(state).Story.GetData(name));
    }

    /// <summary>
    /// Pins the size of the list, so a name added or lost by accident shows up here; change the
    /// number together with the list.
    /// </summary>
    [Fact]
    public void There_are_58() => Assert.Equal(58, SpecialVariables.Names.Count());

    /// <summary>
    /// Spaces around a name are dropped. The short name needs its capital, while the enum name is
    /// taken in any case. Digits must not pass as enum values, which a plain Enum.TryParse would
    /// allow.
    /// </summary>
    [Theory]
    [InlineData(" Vel ", Girls.WARRIOR)]
    [InlineData("vel", Girls.NOTGIRL)]
    [InlineData("warrior", Girls.WARRIOR)]
    [InlineData("3", Girls.NOTGIRL)]
    public void Heroines_have_their_names(string text, Girls girl) => Assert.Equal(girl, QLStringConvUtils.StringToGirl(text));

    [Fact]
    public void Days_have_the_names_of_the_calendar()
    {
        // The enum's own spelling counts, so "wedsnesday" is found in lower case, while
        // "Wednesday" throws instead of giving a default day.
        Assert.Equal([Days.TUEDAY, Days.WEDSNESDAY], new[] { "Tuesday", "wedsnesday" }.Select(QLStringConvUtils.StringToDay));
        Assert.Throws<ArgumentException>(() => QLStringConvUtils.StringToDay("Wednesday"));
    }

    /// <summary>
    /// The two lookups differ on purpose of the expected values: "castle" is nowhere for the first
    /// and the gate for the second, and "Plaza" is known only to the first. Swapping one call for
    /// the other changes where a script leads.
    /// </summary>
    [Theory]
    [InlineData("Plaza", SpecificLocations.PLAZA, SpecificLocations.NONE)]
    [InlineData("infirmary", SpecificLocations.CLINIC, SpecificLocations.CLINIC)]
    [InlineData("castle", SpecificLocations.NONE, SpecificLocations.CASTLE_GATE)]
    [InlineData("castle_hall", SpecificLocations.CASTLE_HALL, SpecificLocations.CASTLE_HALL)]
    public void Places_have_their_names(string text, SpecificLocations place, SpecificLocations inTables) =>
        Assert.Equal((place, inTables), (QLStringConvUtils.StringToSpecificLocation(text), QLStringConvUtils.StringToLocation(text)));
}
