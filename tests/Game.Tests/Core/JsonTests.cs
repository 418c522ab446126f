/*
 * Checks that Json.Write and Json.Read undo each other, and pins the exact text that is written.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public class JsonTests
{
    /// <summary>
    /// Beyond ASCII each UTF-16 unit gets its own escape, so the castle takes two. The sign &lt;
    /// and U+007F are escaped as well, while &gt;, &amp; and ' stay.
    /// </summary>
    [Theory]
    [InlineData("plain ~", "plain ~")]
    [InlineData("\" \\ / \b\t\n\f\r", @"\"" \\ / \b\t\n\f\r")]
    [InlineData("<'&>\u0001\u007f", @"\u003C'&>\u0001\u007F")]
    [InlineData("é城🏰", @"\u00E9\u57CE\uD83C\uDFF0")]
    public void Texts_are_pure_ascii_and_come_back(string text, string written)
    {
        string json = Json.Write(new Dictionary<string, string> { [text] = text });
        Assert.Equal($"{{\"{written}\":\"{written}\"}}", json);
        Assert.Equal(text, Json.Read(json)[text]);
    }

    /// <summary>
    /// A high surrogate without its partner is read back as U+FFFD instead of making the file
    /// unreadable.
    /// </summary>
    [Fact]
    public void Half_a_character_does_not_spoil_the_file() =>
        Assert.Equal("Ann\uFFFD", Json.Read(Json.Write(new Dictionary<string, string> { ["name"] = "Ann\uD83C" }))["name"]);

    [Fact]
    public void Values_keep_their_order_and_type()
    {
        // A whole double keeps its ".0" and so comes back as a double, not an int.
        var table = new Dictionary<string, object?>
        {
            ["int"] = int.MinValue, ["long"] = 1L << 40, ["whole"] = 3.0, ["fraction"] = 0.1, ["small"] = 1e-9,
            ["yes"] = true, ["no"] = false, ["none"] = null,
            ["list"] = new List<object?> { 1, "two", new List<object?>() },
            ["table"] = new Dictionary<string, object?> { ["b"] = 1, ["a"] = new Dictionary<string, object?>() },
        };
        string json = Json.Write(table);
        Assert.Equal("""{"int":-2147483648,"long":1099511627776,"whole":3.0,"fraction":0.1,"small":1E-09,"yes":true,"no":false,"none":null,"list":[1,"two",[]],"table":{"b":1,"a":{}}}""", json);
        Assert.Equal(table, Json.Read(json));
    }
}
