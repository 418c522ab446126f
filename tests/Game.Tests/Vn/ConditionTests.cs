/*
 * Tests how the conditions in stories are read and judged. MyParser.Read turns a text into a tree,
 * or gives null and says what it expected; GetBool then judges the tree with a function that looks
 * up variables. Parse does both against the running story and gives false where either fails.
 */
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

public sealed class ConditionTests
{
    static readonly Dictionary<string, string> Variables = new()
    {
        ["one"] = "1", ["two"] = "2", ["ten"] = "10", ["minus"] = "-1", ["arc_beatrice_1-3"] = "1",
    };

    /// <summary>
    /// An unknown variable counts as 0, which makes "unset" false and "!unset" true.
    /// </summary>
    static string ValueOf(string name) => Variables.GetValueOrDefault(name, "0");

    /// <summary>
    /// A value alone is true above 0, so -1 is false. A group gives 1 or 0: "two &gt;= (one
    /// &amp;&amp; two)" compares 2 with 1.
    /// </summary>
    [Theory]
    [InlineData("one", true)]
    [InlineData("unset", false)]
    [InlineData("!unset", true)]
    [InlineData("unset = 0", true)]
    [InlineData("minus", false)]
    [InlineData("ten > 9", true)]   // as numbers, not as texts
    [InlineData("ten > two", true)]
    [InlineData("ten <= 9", false)]
    [InlineData("two >= (one && two)", true)]   // a group counts 1 or 0
    [InlineData("two < (one && two)", false)]
    [InlineData("(arc_beatrice_1-3)", true)]
    [InlineData("!one = 2", true)]   // !(one = 2)
    [InlineData("!(one || unset)&&two", false)]
    [InlineData("7", true)]
    public void A_condition_has_its_truth(string text, bool truth) =>
        Assert.Equal(truth, MyParser.Read(text, out _)!.GetBool(ValueOf));

    /// <summary>
    /// A comparison takes what follows as its right side, so a&lt;b&lt;=2 nests to the right,
    /// unlike &amp;&amp; and ||.
    /// </summary>
    [Theory]
    [InlineData("a || b && c", "((a || b) && c)")]   // equal rank, from the left
    [InlineData("a && !b || c > 3", "((a && !b) || (c > 3))")]
    [InlineData("a<b<=2", "(a < (b <= 2))")]
    public void Parts_group_from_the_left(string text, string tree) => Assert.Equal(tree, MyParser.Read(text, out _)!.ToString());

    /// <summary>
    /// After a comparison neither a negation nor a negative number may stand, and "=" takes no
    /// name. The last number is too large for 32 bits.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("(a && b")]
    [InlineData("a &&")]
    [InlineData("a & b")]
    [InlineData("a = b")]
    [InlineData("3 > a")]
    [InlineData("a > !b")]
    [InlineData("a > -1")]
    [InlineData("a b")]
    [InlineData("a = 99999999999")]
    public void What_is_no_condition_is_explained_and_false(string text)
    {
        Assert.Null(MyParser.Read(text, out var mistake));
        Assert.StartsWith("expected", mistake);
        Assert.False(MyParser.Parse(text));
    }

    /// <summary>
    /// .NET cannot catch a stack overflow, so such a text would end the whole test process.
    /// </summary>
    [Theory]
    [InlineData("(", "")]
    [InlineData("!", "a")]
    [InlineData("a && ", "a")]
    [InlineData("a < ", "a")]
    public void What_would_exhaust_the_stack_is_refused(string again, string end) =>
        Assert.Null(MyParser.Read(string.Concat(Enumerable.Repeat(again, 200_000)) + end, out _));

    [Fact]
    public void A_variable_that_is_no_number_makes_the_condition_false()
    {
        using var game = new StoryState();
        game.Story.SetData("name", "Arthur");
        // The failure itself gives false; it is not turned into true by the "!".
        Assert.False(MyParser.Parse("!name"));
    }
}
