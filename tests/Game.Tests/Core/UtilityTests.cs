/*
 * Checks the helpers that the rest of the game leans on: reading tables, Roman numerals,
 * addresses, server time, moving through a grid, fades and typed records. Most are static methods
 * of KRVBaseUtilities, called with plain values. The SaveFolder stands ready for every test, and
 * the fade uses it to let frames pass.
 */
using Fallowmere.Core;
using KRVBase;
using static KRVBase.KRVBaseUtilities;

namespace Fallowmere.Game.Tests.Core;

public sealed class UtilityTests : IDisposable
{
    readonly SaveFolder game = new();

    /// <summary>
    /// Expected rows are written as line number and cells. With tabs, quotes go only if they
    /// enclose the whole cell, and a cell ends with its line; with commas a quoted cell may run
    /// over lines, so the next row has number 3. Rows of nothing but separators are skipped yet
    /// counted, hence "4 b|". With '#' quotes mean nothing. In the last case semicolons in the
    /// first row outweigh the comma asked for.
    /// </summary>
    [Theory]
    [InlineData('\t', "say\t\"Yes, sir.\"\t\"A \"\"fat\"\" goose\"", "1 say|Yes, sir.|A \"fat\" goose")]
    [InlineData('\t', "say\t\"Hm,\" she says\tso \"fat\"", "1 say|\"Hm,\" she says|so \"fat\"")]
    [InlineData('\t', "say\t\"To you. Bring\t1\nsay\twarm socks.\"\t2", "1 say|\"To you. Bring|1 2 say|warm socks.\"|2")]   // a letter that is read out
    [InlineData('\t', "a\r\n\r\n\t\t\r\nb\t", "1 a 4 b|")]
    [InlineData('#', "\"a#b\"#c", "1 \"a|b\"|c")]
    [InlineData(',', "a,\"b, c\r\nd\"\r\n\"\",e", "1 a|b, c\nd 3 |e")]
    [InlineData(',', "key;text\n\"a\";b, c", "1 key|text 2 a|b, c")]
    public void Rows_are_read_as_table_programs_write_them(char separator, string text, string rows) =>
        Assert.Equal(rows, string.Join(' ', CsvReader.Read(text, separator).Select(row => $"{row.Line} {string.Join('|', row.Cells)}")));

    /// <summary>
    /// Zero has no numeral and gives an empty text; 3999 is the largest number allowed.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(4, "IV")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    public void Numbers_become_roman(int number, string numeral) => Assert.Equal(numeral, ToRoman(number));

    [Theory]
    [InlineData(-1)]
    [InlineData(4000)]
    public void Roman_numbers_end(int number) => Assert.Throws<ArgumentOutOfRangeException>(() => ToRoman(number));

    [Theory]
    [InlineData("ann@example.org", true)]
    [InlineData("ann@", false)]
    [InlineData("", false)]
    public void Addresses_are_checked(string text, bool isValid) => Assert.Equal(isValid, IsEmailValid(text));

    /// <summary>
    /// The cut is made before the first digit and nowhere else, so "12@3" stays whole.
    /// </summary>
    [Fact]
    public void Numbers_are_split_off() => Assert.Equal(["chapter", "12@3"], SplitNumbers("chapter12@3"));

    [Fact]
    public void Server_time_follows_its_difference()
    {
        ServerTimeDiff = 30;
        // A positive difference means that the server's clock is behind.
        Assert.Equal(CurrentTimeStamp - 30, CurrentServerTimeStamp);
    }

    /// <summary>
    /// Neighbours are listed as up, down, left, right. Five items in two rows and three columns
    /// leave one cell empty: Horizontal fills 0 1 2 / 3 4, Vertical fills 0 2 4 / 1 3.
    /// </summary>
    [Theory]
    [InlineData(NavOrientation.Horizontal, 4, "1 - 3 -")]
    [InlineData(NavOrientation.Horizontal, 2, "- - 1 -")]   // below is the empty cell
    [InlineData(NavOrientation.Vertical, 4, "- - 2 -")]
    [InlineData(NavOrientation.Vertical, 0, "- 1 - 2")]
    public void Grid_leads_to_the_cells_beside(NavOrientation orientation, int item, string neighbours)
    {
        List<SceneObject> items = [.. Enumerable.Range(0, 5).Select(i => new SceneObject($"{i}"))];
        foreach (SceneObject each in items) each.Add<Selectable>();
        SetupGridNav(items, 2, 3, orientation);

        var control = items[item].Get<Selectable>()!;
        Assert.Equal(neighbours, string.Join(' ', new[] { control.up, control.down, control.left, control.right }.Select(found => found?.Name ?? "-")));
        ReplaceSpecificNav(MoveDirection.Left, control, control);
        Assert.Same(control, control.left);
    }

    [Fact]
    public void New_fade_replaces_the_old_one()
    {
        var group = new SceneObject("Group").Add<CanvasGroup>();
        string done = "";
        CanvasFadeIn(group, 0, 1, Ease.Linear, onComplete: () => done += "old");
        // Starting a second fade on the same group drops the first together with its callback, so
        // "old" is not heard even after its time.
        CanvasFadeIn(group, 7, 0.1f, Ease.Linear, onComplete: () => done += "new");
        game.Frames(120);
        Assert.Equal(("new", 1), (done, group.Alpha));
    }

    /// <summary>
    /// A boxed long cannot be unboxed as int; the message must begin with the key, so that the
    /// faulty entry can be found.
    /// </summary>
    [Fact]
    public void Wrong_type_in_a_record_is_named() =>
        Assert.StartsWith("steps: trying", Assert.Throws<InvalidCastException>(() => new DictionaryExtended(new() { ["steps"] = 1L }).Get<int>("steps")).Message);

    public void Dispose() => game.Dispose();
}
