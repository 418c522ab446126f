/*
 * Checks that a pooled list keeps rows only for the part in view and reuses them while scrolling.
 * NumberRow and NumberList are the smallest concrete row and list, built from an inline template.
 * The tests fill the list with Initialize, move the view, let a frame pass and then compare the
 * rows in use.
 */
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

public sealed class NumberRow : PooledElement<int>
{
    int number;

    /// <summary>
    /// Counts assignments to Data, even of an unchanged number, so needless rewriting shows up.
    /// </summary>
    public int Writes { get; private set; }

    public override int Data
    {
        get => number;
        set
        {
            number = value;
            Writes++;
        }
    }
}

/// <summary>
/// Closes the generic types, which gives the template a plain name to use as an element.
/// </summary>
public sealed class NumberList : PooledScrollRectController<int, NumberRow>;

/// <summary>Rows of 50 with their gap, seen through a window of 300.</summary>
public sealed class PooledListTests : IDisposable
{
    readonly GameRun run = new(("templates/Numbers.xml", """
        <Object name="Numbers">
          <Canvas />
          <Use template="Common/ScrollList" name="List" size="400,300" arranged="false">
            <NumberList Template="#List/Window/Rows/Row" spacing="8" />
            <At path="Window/Rows"> <Object name="Row" size="100,42"> <NumberRow /> <Image /> <Button /> </Object> </At>
          </Use>
        </Object>
        """));
    readonly NumberList list;
    readonly ScrollView view;

    public PooledListTests()
    {
        list = run.Loop.Templates.Find("Numbers")!.Copy(active: true).GetInChildren<NumberList>()!;
        view = list.Get<ScrollView>()!;
        run.Host.Frames();
    }

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Sorted, because the order in which the pool holds its rows says nothing about their place in
    /// the list.
    /// </summary>
    int[] Shown => [.. list.ActiveElements.Select(row => row.Data).Order()];

    [Fact]
    public void Only_what_is_seen_has_rows_wherever_the_list_stands()
    {
        list.Initialize([.. Enumerable.Range(0, 500)]);
        run.Host.Frames();
        Assert.Equal(Enumerable.Range(0, 9), Shown);

        // One step on, one back, a far jump to the last six numbers and a return. At 40 the offset
        // is 2000, the window shows 40 to 45, and row 40 must stand at -2000.
        foreach (int top in new[] { 40, 41, 39, 494, 0 })
        {
            view.Offset = new(0, top * 50);
            run.Host.Frames();
            Assert.Empty(Enumerable.Range(top, 6).Except(Shown));
            Assert.All(list.ActiveElements, row => Assert.Equal(row.Data * -50, row.Object.Rect!.Position.Y));
        }
        Assert.Equal(9, list.ActiveElements.Count);
    }

    [Fact]
    public void A_step_of_one_row_writes_one_row()
    {
        list.Initialize([.. Enumerable.Range(0, 500)]);
        view.Offset = new(0, 1000);
        run.Host.Frames();
        int Writes() => list.ActiveElements.Sum(row => row.Writes);
        int before = Writes();
        view.Offset = new(0, 1050);
        run.Host.Frames();
        // From 1000 to 1050 row 20 leaves the window, so one freed row takes a new number and the
        // others keep theirs.
        Assert.Equal(before + 1, Writes());
    }

    [Fact]
    public void The_keys_go_through_the_whole_list()
    {
        list.Initialize([.. Enumerable.Range(0, 40)]);
        run.Host.Frames();
        list.Find(0)!.Get<Button>()!.Select();
        // Fifty presses are more than the 39 steps needed, so the selection must also stop at the
        // end: wrapping round would leave it on 10.
        for (int i = 0; i < 50; i++) run.Host.Press(Key.Down);
        Assert.Equal(39, run.Loop.Events.Selected!.Need<NumberRow>().Data);
        for (int i = 0; i < 50; i++) run.Host.Press(Key.Up);
        Assert.Equal(0, run.Loop.Events.Selected!.Need<NumberRow>().Data);
    }

    [Fact]
    public void A_shorter_list_keeps_no_old_row()
    {
        list.Initialize([.. Enumerable.Range(0, 500)]);
        view.VerticalPosition = 0;
        run.Host.Frames();
        list.Initialize([7, 8]);
        run.Host.Frames();
        Assert.Equal([7, 8], Shown);
        // No frame passes before the check, so emptying the list must release its rows at once.
        list.Initialize([]);
        Assert.Empty(Shown);
    }
}
