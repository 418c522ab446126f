/*
 * Gives small scripts to ScriptCheck and compares the rows and messages of the mistakes it
 * reports. Scripts are written in a short notation that Text turns into real rows and columns, and
 * Check adds a fixed set of known names, so that messages about people, medals and long lines do
 * not depend on the game's content. Tests with two scenes call ScriptCheck directly, as they look
 * at what one scene does to another. Others hold the writers' manual against the real commands, or
 * limit the time that large scripts may take.
 */
using System.Diagnostics;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>What the content build tells a writer.</summary>
public sealed class ScriptCheckTests
{
    // Rows are separated by ";" and columns by "|".
    [Theory]
    [InlineData("createBlock|A;sai|||Hi||;endScene", 2, "no command 'sai' (did you mean 'say'?)")]
    [InlineData("createBlock|A;say|||Hi;endScene", 2, "'say' needs 6 columns separated by tabs, but there are 4")]
    [InlineData("createBlock|Start;call|Markte;createBlock|Market;endScene", 2, "there is no block 'Markte' (did you mean 'Market'?)")]
    [InlineData("say|||Hi||;createBlock|A;endScene", 1, "this stands before the first 'createBlock'")]
    [InlineData("createBlock|A;say|||Hi||", 2, "the block 'A' ends here and nothing follows")]
    [InlineData("createBlock|A;if|x||B;createBlock|B;endScene", 2, "an 'else' must follow")]
    [InlineData("createBlock|A;if|x & y||B;else|||B;createBlock|B;endScene", 2, "column 1 is 'x & y', but should be a condition")]
    [InlineData("createBlock|A;endScene;say|||Hi||", 3, "is never reached: row 2 leaves the block 'A'")]
    [InlineData("createBlock|A;call|B;createBlock|B;call|A", 1, "no way leads from the block 'A' to the end of the scene")]
    [InlineData("createBlock|A;choice|B||Go;question|||Where?||", 3, "a 'question' at the very end is never shown")]
    [InlineData("createBlock|A;bgchange|endscenetimechange||||1|1|0.5|Fade;choice|A||Go;endScene", 3, "cannot be seen")]
    [InlineData("// nothing here", 1, "the scene has no 'createBlock' row")]
    [InlineData("createBlock|A;say|||{bold}Hi||;endScene", 2, "column 3: there is no tag '{bold}'")]
    [InlineData("createBlock|A;achievement|78;endScene", 2, "column 1 is '78', but should be the number of an achievement")]
    [InlineData("createBlock|A;say A|||Hi||;endScene", 2, "no command 'say A': columns are separated by the tab key")]
    [InlineData("createBlock|A;say,,,Hi,,;endScene", 2, "no command 'say,,,Hi,,': columns are separated by the tab key")]
    [InlineData("createBlock|A;endScene;createBlock|A;endScene", 3, "the block 'A' has begun in row 1 already")]
    [InlineData("createBlock|A;endScene;createBlock|B;endScene", 3, "no row leads to the block 'B'")]
    [InlineData("createBlock|A;say|||Hi||1;say|||Ho||1;endScene", 3, "column 5 is '1', but should be another text id")]
    [InlineData("createBlock|A;say|||Hi||;choice|B||Go;createBlock|B;endScene", 3, "there is no 'question' above this 'choice'")]
    [InlineData("createBlock|A;question|||Where?||;choice|B||;createBlock|B;endScene", 3, "column 3 is '', but should be the words of the option")]
    [InlineData("createBlock|A;question|||Where?||;choice|B|x &|Go;choice|B||Stay;createBlock|B;endScene", 3, "column 2 is 'x &', but should be a condition")]
    [InlineData("createBlock|A;question|||Where?||;choice|B|x|Go;choice|B|!x|Stay;createBlock|B;endScene", 3, "and all options beside it have a condition")]
    [InlineData("createBlock|A;elseIf|x||B;else|||B;createBlock|B;endScene", 2, "there is no 'if' above this 'elseIf'")]
    [InlineData("createBlock|A;else|||B;createBlock|B;endScene", 2, "there is no 'if' above this 'else'")]
    [InlineData("createBlock|A;endIf;endScene", 2, "there is no 'if' above this 'endIf'")]
    [InlineData("createBlock|A;if|x||B;endIf;say|||Hi||;createBlock|B;endScene", 4, "the block 'A' ends here and nothing follows")]
    [InlineData("createBlock|A;if|x||B;else|||C;createBlock|B;setVariable|y||;call|A;createBlock|C;endScene", 1, "the block 'A' can lead back to itself without a 'say'")]
    [InlineData("createBlock|A;say|||Two {b}fat {i}geese{/i}.||;endScene", 2, "column 3: '{b}' is not closed")]
    [InlineData("createBlock|A;say|||Two {b fat geese.||;endScene", 2, "column 3: '{' is not closed")]
    [InlineData("createBlock|A;say|||Two fat{/b} geese.||;endScene", 2, "column 3: '{/b}' closes nothing")]
    [InlineData("createBlock|A;say|||Two {color=crimson}fat{/color} geese.||;endScene", 2, "column 3: there is no tag '{color=crimson}'")]
    [InlineData("createBlock|A;say|||Two long geese.||;endScene", 2, "column 3 is longer than the box")]
    [InlineData("createBlock|A;giveItem|1|-1;endScene", 2, "column 2 is '-1', but should be 1 or more")]
    [InlineData("createBlock|A;runTutorial||99;endScene", 2, "column 2 is '99', but should be the number of a part of the tutorial, up to ")]
    [InlineData("createBlock|A;portrait|Vel|smile,gestures|||Show|Left|0|||1;endScene", 2, "column 2 is 'smile,gestures', but should be an expression with a body (did you mean 'gesture'?)")]
    [InlineData("createBlock|A;portrait|Smith|Standing|||Show|Left|0|||1;portrait|Vel|Standing|||Show|Right|0|||1;endScene", 3, "column 2 is 'Standing', but should be an expression: smile")]
    [InlineData("createBlock|A;portrait|Dizi|smile,body|||Show|Left|0|||1;endScene", 2, "column 2 is 'smile,body', but should be an expression alone")]
    [InlineData("createBlock|A;portrait|Vel|smile|||Show|Left|0|||1;call|B;createBlock|B;portrait|Vel|smile|||Show|Right|0|||1;endScene", 5, "column 6 changes nothing, as Vel stands at 'Left' already")]
    public void Mistakes_are_told_with_row_and_cure(string script, int row, string message)
    {
        // Rows count from 1, and remarks count too. Columns in a message count from the one after
        // the command, so in "achievement|78" the 78 is column 1; the number of columns a command
        // needs includes the command itself, so "say|||Hi" has 4.
        var found = Check(script);
        // Other mistakes may be found beside the expected one, and a message may go on after the
        // given words, as with a list of the names that would fit.
        Assert.Contains(found, mistake => mistake.Row == row && mistake.Message.StartsWith(message));
    }

    /// <summary>With Windows line ends and the quotation marks that table programs add.</summary>
    [Fact]
    public void A_table_program_may_save_it() =>
        Assert.Empty(Check("createBlock|A\r;say|||\"A \"\"{b}goose{/b}\"\", he said\"||\r;nextDay\r;endScene\r"));

    [Fact]
    public void All_mistakes_are_told_at_once()
    {
        // Row 2 has an unknown command, row 3 too few columns and row 4 a block that does not
        // exist. The lists must be equal, so each row is told once, in order, and an early mistake
        // neither hides the later ones nor adds any.
        Assert.Equal([2, 3, 4], Check("createBlock|A;sai|||Hi||;say;call|B").Select(mistake => mistake.Row));
    }

    [Theory]
    [InlineData("say|||Hi!||1;endScene", "say|||Hi!||1;endScene", null)]   // the same words may share their translations
    [InlineData("say|||Hi!||1;endScene", "say|||Ho!||1;endScene", "the text id '1' belongs to other words in one")]
    [InlineData("question|||Eh?||;choice|Yes||Yes||2;createBlock|Yes;endScene", "question|||Eh?||;choice|Yes||Yes||2;createBlock|Yes;endScene", "an option of one leads to a block 'Yes' too")]
    [InlineData("question|||Eh?||;choice|Yes||Yes;createBlock|Yes;endScene", "question|||Eh?||;choice|Yes||Yes;createBlock|Yes;endScene", null)]   // nothing is remembered
    public void Two_scenes_do_not_disturb_each_other(string one, string two, string? message)
    {
        // Both scenes get a block A of their own, which is no clash. What collides is what
        // outlives a scene: a text id with different words, or a remembered option that leads to a
        // block of the same name.
        var found = ScriptCheck.Check([("one", Text("createBlock|A;" + one)), ("two", Text("createBlock|A;" + two))]).ToList();
        // The mistake is told for the later scene, the one that repeats what the earlier has
        // already used.
        Assert.All(found, mistake => Assert.Equal("two", mistake.Scene));
        Assert.Equal(message is null ? 0 : 1, found.Count);
        if (message is not null) Assert.StartsWith(message, found[0].Mistake.Message);
    }

    [Theory]
    [InlineData("loadScene|Farm/one", "", "one:2")]   // itself
    [InlineData("loadScene|farm/TWO", "if|x||B;else|||B;createBlock|B;loadScene|Farm/one", "one:2,two:5")]
    [InlineData("loadScene|Farm/two", "say|||Hi!||;loadScene|Farm/one", "")]
    public void Scenes_that_say_nothing_do_not_lead_to_each_other_for_ever(string one, string two, string rows)
    {
        (string Name, string Text)[] scenes = [("story/Farm/one.tsv", Text("createBlock|A;" + one)), ("story/Farm/two.tsv", Text("createBlock|A;" + (two == "" ? "endScene" : two)))];
        // Each mistake becomes scene:row, so "one:2,two:5" means that both loadScene rows of a
        // silent circle are told. The names match whatever their case, and a single line said in
        // either scene breaks the circle.
        Assert.Equal(rows, string.Join(',', ScriptCheck.Check(scenes).Select(found => $"{Path.GetFileNameWithoutExtension(found.Scene)}:{found.Mistake.Row}")));
        // The same question asked for one scene alone, with a function that fetches the text of
        // another scene by its key and gives null for this one. It must find a mistake exactly
        // when the check of both scenes does.
        Assert.Equal(rows != "", ScriptCheck.Check("Farm/one", scenes[0].Text, key => key == "Farm/one" ? null : scenes[1].Text).Count > 0);
    }

    /// <summary>Each option brings somebody else on stage, so that they can stand there in 2^60 ways.</summary>
    [Fact]
    public void Many_choices_in_a_row_are_read_at_once()
    {
        // Every Q block asks a question whose two answers put the same person left or right and
        // then lead on to the next Q.
        var script = Enumerable.Range(0, 60).Select(i => $"createBlock|Q{i};question|||Where?||;choice|L{i}||Left;choice|R{i}||Right;"
            + string.Concat("LR".Select(side => $"createBlock|{side}{i};portrait|P{i}|smile|||Show|{(side == 'L' ? "Left" : "Right")}|0|||1;call|Q{i + 1};")));
        var watch = Stopwatch.StartNew();
        // Only the way through R0 makes the last row wrong: P0 already stands at the right, so
        // showing him at the left changes nothing. The check has to remember that over 59 more
        // questions without following each way by itself, and must tell it once.
        var found = Assert.Single(Check(string.Concat(script) + "createBlock|Q60;portrait|P0|smile|||Show|Left|0|||1;endScene"));
        Assert.Contains("P0 stands at 'Right'", found.Message);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 2);
    }

    /// <summary>
    /// Covers what is allowed: a remark and an empty row before the first block, an option with a
    /// text id, and a way from A to B and back to A. That circle is no mistake, because the
    /// question stops the reader each time round.
    /// </summary>
    [Fact]
    public void A_right_script_has_no_mistakes() =>
        Assert.Empty(Check("// remark;;createBlock|A;question|||Where?||;choice|B||There||t;createBlock|B;if|x = 1||A;else|||C;createBlock|C;endScene"));

    /// <summary>
    /// Read from beside the test program, so the build has to copy the manual into the Vn folder of
    /// its output.
    /// </summary>
    static string Manual => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Vn", "StoryManual.md"));

    /// <summary>
    /// Takes what stands between the first two code fences and drops the "tsv" mark with its line
    /// end. The scene must therefore stay the first fenced block of the manual, with just that
    /// mark.
    /// </summary>
    internal static string ManualScene => Manual.Split("```")[1]["tsv\n".Length..];

    /// <summary>
    /// The manual holds real tabs and line ends, so its scene goes to ScriptCheck as it is, without
    /// Text and without the names that Check supplies.
    /// </summary>
    [Fact]
    public void The_scene_in_the_writers_manual_is_right() => Assert.Empty(ScriptCheck.Check(ManualScene));

    [Fact]
    public void The_writers_manual_explains_every_command_and_no_other()
    {
        // A command is explained by a table row that begins with its name in backticks; the first
        // cell may hold several names with commas between them. Both lists are compared in sorted
        // order, so a missing command, an unknown one and one explained twice all fail.
        var explained = Manual.Split('\n').Where(line => line.StartsWith("| `"))
            .SelectMany(line => line.Split('|')[1].Split(',').Select(name => name.Trim(' ', '`')));
        Assert.Equal(ScriptKeys.All.Names.Order(), explained.Order());
    }

    [Fact]
    public void A_scene_of_5000_rows_is_read_in_less_than_half_a_second()
    {
        string script = StoryTests.LongScript(1700);
        // A first run without the watch, so that the time for loading and compiling the code is
        // not counted against the limit.
        Check(script);
        var watch = Stopwatch.StartNew();
        Assert.Empty(Check(script));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, .5);
    }

    /// <summary>
    /// The names decide several of the cases above: medal 77 exists and 78 does not, Standing
    /// belongs to Smith but not to Vel, and gesture is the nearest body to "gestures". A line
    /// counts as too long for the box when it contains the word "long", whatever its length, so a
    /// script meant to pass must avoid that word.
    /// </summary>
    static List<ScriptMistake> Check(string script) =>
        ScriptCheck.Check(Text(script), new StoryNames
        {
            Expressions = new HashSet<string> { "Vel/smile", "Smith/Standing" }, Bodies = new HashSet<string> { "Vel/body", "Vel/gesture" }, Medals = new HashSet<string> { "77" }, Fits = line => !line.Contains("long"),
        });

    /// <summary>
    /// The replacement is made everywhere, so the words of a test script cannot contain a semicolon
    /// or an upright bar themselves.
    /// </summary>
    static string Text(string script) => script.Replace(';', '\n').Replace('|', '\t');
}
