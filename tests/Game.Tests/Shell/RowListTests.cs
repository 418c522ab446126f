/*
 * Fills a pooled scroll list with plain numbers and checks which rows exist, where they lie and
 * how often they are written. NumberRow keeps its last number and a count of its writes, which
 * shows whether a row was kept or reused. The constructor builds the list from a small template;
 * after the view is moved, a frame must pass before the rows are read.
 */
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

public sealed class NumberRow : Component
{
    public int Number { get; private set; }
    /// <summary>
    /// Goes up even if the same number is written again, so needless writes show.
    /// </summary>
    public int Writes { get; private set; }

    public void Show(int number)
    {
        Number = number;
        Writes++;
    }
}

/// <summary>Rows of 50 with their gap, seen through a window of 300.</summary>
public sealed class RowListTests : IDisposable
{
    /// <summary>
    /// Rows are 42 high and lie 50 apart, so six of them fill the window of 300.
    /// </summary>
    readonly GameRun run = new(("templates/Numbers.xml", """
        <Object name="Numbers">
          <Canvas />
          <Use template="Common/ScrollList" name="List" size="400,300" pooled="true">
            <At path="Window/Rows"> <Object name="Row" active="false" size="100,42"> <NumberRow /> <Image /> <Button /> </Object> </At>
          </Use>
        </Object>
        """));
    readonly RowList list;
    readonly ScrollView view;

    public RowListTests()
    {
        list = run.Loop.Templates.Find("Numbers")!.Copy(active: true).GetInChildren<RowList>()!;
        view = list.Get<ScrollView>()!;
        run.Host.Frames();
    }

    public void Dispose() => run.Dispose();

    IEnumerable<NumberRow> Rows => list.Rows.Select(row => row.Need<NumberRow>());
    /// <summary>
    /// Sorted, because reused rows need not stand in the order of their numbers.
    /// </summary>
    int[] Shown => [.. Rows.Select(row => row.Number).Order()];

    void Fill(int[] numbers) => list.Fill(numbers, (NumberRow row, int number) => row.Show(number));

    [Fact]
    public void Only_what_is_seen_has_rows_wherever_the_list_stands()
    {
        Fill([.. Enumerable.Range(0, 500)]);
        run.Host.Frames();
        // Six rows are seen and nine exist, which leaves three to spare.
        Assert.Equal(Enumerable.Range(0, 9), Shown);

        // A far jump, one step down, two steps up, the last full window (494 + 6 = 500) and back
        // to the top.
        foreach (int top in new[] { 40, 41, 39, 494, 0 })
        {
            view.Offset = new(0, top * 50);
            run.Host.Frames();
            // The spare rows may lie on either side, so just the six in view are required.
            Assert.Empty(Enumerable.Range(top, 6).Except(Shown));
            Assert.All(Rows, row => Assert.Equal(row.Number * -50, row.Object.Rect!.Position.Y));
        }
        Assert.Equal(9, Rows.Count());
    }

    [Fact]
    public void A_step_of_one_row_writes_one_row()
    {
        Fill([.. Enumerable.Range(0, 500)]);
        view.Offset = new(0, 1000);
        run.Host.Frames();
        int Writes() => Rows.Sum(row => row.Writes);
        int before = Writes();
        view.Offset = new(0, 1050);
        run.Host.Frames();
        // The row that left the view is written with the number that came in; the others keep
        // theirs.
        Assert.Equal(before + 1, Writes());
    }

    [Fact]
    public void The_keys_go_through_the_whole_list()
    {
        Fill([.. Enumerable.Range(0, 40)]);
        run.Host.Frames();
        list.Rows[0].Get<Button>()!.Select();
        // More presses than the 40 rows need: the selection must stop at the end and not go round,
        // though rows are reused on the way.
        for (int i = 0; i < 50; i++) run.Host.Press(Key.Down);
        Assert.Equal(39, run.Loop.Events.Selected!.Need<NumberRow>().Number);
        for (int i = 0; i < 50; i++) run.Host.Press(Key.Up);
        Assert.Equal(0, run.Loop.Events.Selected!.Need<NumberRow>().Number);
    }

    [Fact]
    public void A_shorter_list_keeps_no_old_row()
    {
        Fill([.. Enumerable.Range(0, 500)]);
        view.VerticalPosition = 0;
        run.Host.Frames();
        Fill([7, 8]);
        run.Host.Frames();
        Assert.Equal([7, 8], Shown);
        // No frame passes before the check, so the rows must go within Fill itself.
        Fill([]);
        Assert.Empty(Shown);
    }
}
