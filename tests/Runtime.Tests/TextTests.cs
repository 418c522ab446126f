/*
 * Lays out and draws labels with the fonts in the repository's content folder, then checks line
 * breaks, tags, sizes and single pixels. Make puts a label on an overlay canvas, and Draw renders
 * that canvas into a bitmap. Pixel positions in the tests follow from this setup: the surface is
 * 1920 by 1080 and a label sits in its middle, so one of the default size 1800 by 1000 starts at x
 * = 60 and y = 40.
 */
using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime.Tests;

/// <summary>Labels with the fonts of the game.</summary>
public sealed class TextTests : IDisposable
{
    readonly HeadlessHost host = new(Path.Combine(Repository.Root, "content"));
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(1920, 1080));
    readonly Canvas canvas;

    public TextTests()
    {
        canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Mode = CanvasMode.Overlay;
    }

    public void Dispose()
    {
        host.Dispose();
        surface.Dispose();
    }

    Label Make(string text, float width = 1800, float height = 1000, float fontSize = 40)
    {
        var label = new SceneObject("Text", canvas.Object).Add<Label>();
        label.Rect.Size = new Vector2(width, height);
        label.FontSize = fontSize;
        label.Color = Color.White;
        label.Align = Alignment.TopLeft;
        label.Text = text;
        return label;
    }

    /// <summary>
    /// The bitmap has its own pixels, which later drawing does not change; the caller disposes it.
    /// </summary>
    SKBitmap Draw()
    {
        host.Loop.Renderer.Draw(surface.Canvas);
        using var image = surface.Snapshot();
        return SKBitmap.FromImage(image);
    }

    /// <summary>
    /// A bar marks each place where a line may end. The test takes the bars out, asks Before at
    /// every index, and puts a bar where the answer is yes: in "A good" that is index 2. So "well-"
    /// may part from "known", but "-5" and "10–12" stay whole.
    /// </summary>
    [Theory]
    [InlineData("A |good |day, |is |it |not ? |Yes !")]
    [InlineData("1,250.50 |gold |(or |so ) |for |a |well-|known |sword |at |-5 |degrees")]
    [InlineData("Wait—|what? |10–12 |men |and/or |women")]
    [InlineData("Съешь |ещё |этих |«булок», |да |выпей |чаю!")]
    [InlineData("Вел — |это |кто-|то. |И |подписано —")]
    [InlineData("100\u00a0000 |Gulden, |„ja“ |sagte |er.")]
    [InlineData("他|说：|“好|吧……”|走|了。")]
    [InlineData("她|花|了|1,250|枚|金|币，|Rozera|很|高|兴！")]
    [InlineData("「歡|迎」——|請|進|（小|心）！")]
    public void A_line_ends_only_where_its_language_allows(string marked)
    {
        string text = marked.Replace("|", ""), found = "";
        for (int i = 0; i < text.Length; i++) found += (LineBreaks.Before(text, i) ? "|" : "") + text[i];
        Assert.Equal(marked, found);
    }

    /// <summary>
    /// Six characters with room for five would break as 5 + 1, so the first line gives one up: 4 +
    /// 2. A closing 。 is no company for 币, but a further 了 is, and then the first line keeps its 5.
    /// </summary>
    [Theory]
    [InlineData("花了很多金币", 5, 4)]      // 花了很多 + 金币, not 花了很多金 + 币
    [InlineData("花了很多金币。", 5, 4)]
    [InlineData("花了很多金币了", 5, 5)]
    [InlineData("花了很多金币", 6, 6)]
    public void The_last_character_of_a_text_does_not_stand_alone(string text, int room, int widest)
    {
        // One character's width serves as the unit; the 1 added to the room below is slack for
        // rounding.
        float letter = Make("花").Measure(1000).X;
        Assert.Equal(widest * letter, Make(text).Measure(room * letter + 1).X, 1f);
    }

    [Theory]
    [InlineData("<b>bold <i>both</i></b> plain", "bold both plain")]
    [InlineData("<color=red>a<color=#00FF0080>b</color></color><size=20>c</size>", "abc")]
    [InlineData("<COLOR=\"orange\">a</COLOR>", "a")]
    [InlineData("I <3 you, a < b > c", "I <3 you, a < b > c")]
    [InlineData("<color=nocolour>x</b> <size=x> <b=1> <color>", "<color=nocolour>x</b> <size=x> <b=1> <color>")]
    [InlineData("never <b>closed", "never closed")]
    [InlineData("", "")]
    public void Tags_are_taken_out_and_all_else_is_text(string source, string shown)
    {
        var label = Make(source);
        // Only lengths are compared: the first text shows 15 of its 29 characters. Unknown colours
        // and closing tags that close nothing stay text, while a tag left open is still taken out.
        // Without RichText the count must be made anew, tags included.
        Assert.Equal(shown.Length, label.CharacterCount);
        label.RichText = false;
        Assert.Equal(source.Length, label.CharacterCount);
    }

    [Fact]
    public void Inner_tags_win_and_give_back_to_the_outer_ones()
    {
        Make("<color=red><size=100>l<color=blue>l</color>l</size></color>l", fontSize: 100);
        using var pixels = Draw();
        var colors = new List<SKColor>();
        // Row 110 runs through the stems of the letters. The test for 0 or 255 leaves out blended
        // edges, the sum leaves out black, and the comparison with the last colour leaves one
        // entry for each run.
        for (int x = 0; x < pixels.Width; x++)
            if (pixels.GetPixel(x, 110) is { } color && color.Red + color.Blue > 0 && color is { Red: 0 or 255, Green: 0 or 255, Blue: 0 or 255 } && (colors.Count == 0 || colors[^1] != color)) colors.Add(color);
        Assert.Equal([SKColors.Red, SKColors.Blue, SKColors.Red, SKColors.White], colors);
    }

    [Theory]
    [InlineData("short", 400, 60, 40, 40)]
    [InlineData("A rather long line that needs less room than it asks for", 400, 60, 10, 39)]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 300, 300, 10, 39)]   // never torn while it can be smaller
    [InlineData("No size at all would make such a long text fit into so little room as this", 60, 20, 10, 10)]
    public void Best_fit_finds_a_size_and_keeps_the_designed_one(string text, float width, float height, float least, float most)
    {
        var label = Make(text, width, height);
        label.BestFit = true;
        Assert.InRange(label.FittedSize, least, most);
        Assert.Equal(40, label.FontSize);
        // With room again the size returns to 40, because the fit goes by FontSize, which
        // shrinking has not touched.
        label.Rect.Size = new Vector2(2000, 100);
        Assert.Equal(40, label.FittedSize);
    }

    [Fact]
    public void A_text_fits_into_the_size_measured_for_it()
    {
        foreach (var text in (string[])["The squire’s fine horse", "Съешь ещё булок", "花了1,250枚金币"])
        {
            var label = Make(text);
            // Measured at 40, the size that Make gives by default. The exact width must hold one
            // line with no loss by rounding, and .8 of it must force a second.
            var size = host.Loop.Fonts.Style("body").Measure(text, 40);
            label.Rect.Size = size;
            Assert.Equal(1, label.LineCount);
            label.Rect.Width = size.X * .8f;
            Assert.Equal(2, label.LineCount);
            Assert.True(label.Measure(Axis.Vertical).Preferred > size.Y * 1.9f);
        }
    }

    [Fact]
    public void Typing_moves_nothing_and_costs_next_to_nothing()
    {
        string text = string.Concat(Enumerable.Repeat("A line that is typed, letter by letter. Ещё строка. ", 12));
        // Entry i shows i letters and keeps the rest in place as transparent text. The strings are
        // made beforehand, so that making them does not count as garbage of the label.
        string[] rewritten = [.. Enumerable.Range(0, text.Length).Select(i => $"{text[..i]}<color=#FFFFFF00>{text[i..]}</color>")];
        var label = Make(text);
        using var whole = Draw();
        var ways = new Action<int>[] { i => label.VisibleCharacters = i, i => label.Text = rewritten[i] };
        foreach (var type in ways)
        {
            void Type(int from, int to)
            {
                for (int i = from; i < to; i++)
                {
                    type(i);
                    host.Loop.Renderer.Draw(surface.Canvas);
                }
            }
            Type(0, 20);   // buffers grow
            Assert.InRange(Garbage.Of(() => Type(20, text.Length)) / text.Length, 0, 300);

            type(30);
            using var part = Draw();
            // Walks left from the edge to the last column with ink in the rows of the first line.
            int column = part.Width - 1;
            while (!Enumerable.Range(40, 50).Any(y => part.GetPixel(column, y) != SKColors.Black)) column--;
            Assert.InRange(column, 300, 700);   // 30 letters of the first line
            // Up to here letters must stand exactly as in the whole text. Stopping 20 columns
            // short leaves out the edge of the last letter.
            for (int x = 0; x < column - 20; x++)
                for (int y = 40; y < 90; y++) Assert.Equal(whole.GetPixel(x, y), part.GetPixel(x, y));
            // The second way changes only the text, so the first one's limit must be lifted.
            label.VisibleCharacters = int.MaxValue;
        }
    }

    [Fact]
    public void A_long_text_ends_in_dots_if_asked()
    {
        var label = Make("A list entry that is longer than its row is wide", 300, 50);
        label.Wrap = false;
        label.Overflow = Overflow.Ellipsis;
        using var pixels = Draw();
        int right = 960 + 150;   // the label stands in the middle
        // The label is 300 wide and ends at 1110: column 1111 must stay black, while the last 40
        // columns inside it must hold some ink.
        Assert.DoesNotContain(Enumerable.Range(0, 1080), y => pixels.GetPixel(right + 1, y) != SKColors.Black);
        Assert.Contains(Enumerable.Range(right - 40, 40), x => Enumerable.Range(510, 60).Any(y => pixels.GetPixel(x, y) != SKColors.Black));
    }

    [Fact]
    public void A_broken_font_is_reported_and_replaced()
    {
        // The three families fail in three ways: A's file is no font, B's file does not exist, and
        // C has no entry. Each is told, and the text still gets a width.
        using var run = new TestRun(("fonts/broken.ttf", "no font"), ("fonts/fonts.xml",
            """<Fonts><Font name="A" regular="broken.ttf" /><Font name="B" regular="gone.ttf" /><Style name="body" families="A, B, C" /></Fonts>"""));
        Assert.True(run.Loop.Fonts.Style("body").Measure("text").X > 0);
        Assert.Contains(run.Printed, message => message.Contains("Broken font") && message.Contains("broken.ttf"));
        Assert.Contains(run.Printed, message => message.Contains("gone.ttf"));
        Assert.Contains(run.Printed, message => message.Contains("unknown font 'C'"));
    }
}
