/*
 * Checks where layout groups and size fitters put their children. Each test writes a small panel
 * as a template file, copies it into the scene and runs a frame, at the end of which the layout is
 * done. Places then turns the children into text measured from the panel's upper left corner, and
 * that text is compared with numbers worked out by hand. Later changes to the tree have to show
 * after one more frame, or at once after Rebuild.
 */
using System.Numerics;

namespace Fallowmere.Runtime.Tests;

public sealed class LayoutTests
{
    /// <summary>
    /// The usual child, 40 wide and 20 high. With expandWidth and no controlled width, two of them
    /// share 300 as cells of 150 but keep their size, so centred they start at (150 - 40) / 2 = 55
    /// and 150 + 55 = 205.
    /// </summary>
    const string Box = "<Object size='40,20' />";

    /// <summary>A panel of 300x200 with a group; its children as "left,top,width,height" from the upper left corner.</summary>
    [Theory]
    [InlineData("<VerticalGroup spacing='10' />", Box + Box, "0,0,40,20 0,30,40,20")]
    [InlineData("<VerticalGroup spacing='10' alignment='Center' />", Box + Box, "130,75,40,20 130,105,40,20")]
    [InlineData("<VerticalGroup padding='5,6,7,8' alignment='BottomRight' />", Box, "253,172,40,20")]
    [InlineData("<VerticalGroup reverse='true' />", "<Object size='1,5' /><Object size='2,9' />", "0,9,1,5 0,0,2,9")]
    [InlineData("<HorizontalGroup spacing='10' />", Box + "<Object active='false' />" + Box, "0,0,40,20 50,0,40,20")]
    [InlineData("<HorizontalGroup />", Box + "<Object size='9,9' position='3,4'><LayoutElement ignoreLayout='true' /></Object>" + Box, "0,0,40,20 148.5,91.5,9,9 40,0,40,20")]
    [InlineData("<HorizontalGroup controlWidth='true' controlHeight='true' expandWidth='true' expandHeight='true' />", Box + Box, "0,0,150,200 150,0,150,200")]
    [InlineData("<HorizontalGroup controlWidth='true' />", "<Object size='1,20'><LayoutElement preferredWidth='100' /></Object><Object size='1,20'><LayoutElement minWidth='50' flexibleWidth='1' /></Object>", "0,0,100,20 100,0,200,20")]
    [InlineData("<HorizontalGroup controlWidth='true' />", "<Object size='1,20'><LayoutElement minWidth='100' preferredWidth='300' /></Object><Object size='1,20'><LayoutElement minWidth='100' preferredWidth='300' /></Object>", "0,0,150,20 150,0,150,20")]
    [InlineData("<HorizontalGroup expandWidth='true' alignment='Center' />", Box + Box, "55,90,40,20 205,90,40,20")]
    [InlineData("<GridGroup cellSize='100,30' spacing='10,5' />", Box + Box + Box, "0,0,100,30 110,0,100,30 0,35,100,30")]
    [InlineData("<GridGroup cellSize='100,30' constraint='Columns' constraintCount='1' alignment='Top' />", Box + Box, "100,0,100,30 100,30,100,30")]
    [InlineData("<GridGroup cellSize='50,30' constraint='Rows' constraintCount='2' line='Vertical' />", Box + Box + Box, "0,0,50,30 0,30,50,30 50,0,50,30")]
    [InlineData("<VerticalGroup />", "<Object size='1,1'><HorizontalGroup padding='5' /><SizeFitter horizontal='Preferred' vertical='Preferred' />" + Box + Box + "</Object>" + Box, "0,0,90,30 0,30,40,20")]
    [InlineData("<SizeFitter vertical='Preferred' /><VerticalGroup />", Box + Box + Box, "0,0,40,20 0,20,40,20 0,40,40,20")]
    public void Children_are_put_in_order(string group, string children, string expected)
    {
        // Some expected numbers, traced: padding 7 on the right and 8 below gives 300 - 7 - 40 =
        // 253 and 200 - 8 - 20 = 172. Two children with minimum 100 and preferred 300 have 300 to
        // share; 100 is left above the minimums, so each gets 150. The 9x9 child that ignores the
        // layout keeps its own position from the middle: 150 + 3 - 4.5 = 148.5 and 100 - 4 - 4.5 =
        // 91.5.
        using var run = new TestRun(("templates/Panel.xml", $"<Object size='300,200'>{group}{children}</Object>"));
        var panel = run.Loop.Templates.Find("Panel")!.Copy();
        run.Host.Frames();
        // Asked first, so that markup which cannot be read shows as its own error and not as a
        // wrong place.
        Assert.Empty(run.Errors);
        Assert.Equal(expected, Places(panel));
    }

    [Fact]
    public void What_changes_is_laid_out_again_in_the_same_frame()
    {
        using var run = new TestRun(("templates/Panel.xml", $"""
            <Object size='300,200'><Object name='List' size='100,1' pivot='0,1'>
              <VerticalGroup spacing='5' /><SizeFitter vertical='Preferred' />{Box}{Box}<Object name='Last' size='40,20' />
            </Object></Object>
            """));
        var list = run.Loop.Templates.Find("Panel")!.Copy().Find("List")!;
        run.Host.Frames();
        // Three children of 20 and two gaps of 5.
        Assert.Equal(70, list.Rect!.Height);

        // An inactive child takes neither room nor spacing: 20 + 5 + 20 = 45, and the last one
        // moves up to 25.
        list.Children[0].SetActive(false);
        run.Host.Frames();
        Assert.Equal((45, "0,0,40,20 0,25,40,20"), (list.Rect.Height, Places(list, from: 1)));

        // A child's own size counts too: 20 + 5 + 50 = 75.
        list.Find("Last")!.Rect!.Height = 50;
        run.Host.Frames();
        Assert.Equal(75, list.Rect.Height);

        // The destroyed child must be left out before any frame has run, which leaves only the one
        // of 50.
        list.Children[1].Destroy();
        run.Loop.Layout.Rebuild(list);   // at once, not at the end of the frame
        Assert.Equal(50, list.Rect.Height);

        list.Find("Last")!.SetParent(null);
        run.Host.Frames();
        Assert.Equal(0, list.Rect.Height);
    }

    [Fact]
    public void A_group_inside_a_stretched_panel_follows_its_size()
    {
        using var run = new TestRun(("templates/Panel.xml", $"""
            <Object size='300,200'><Object name='Inner' anchor='stretch'><HorizontalGroup alignment='Right' />{Box}</Object></Object>
            """));
        var panel = run.Loop.Templates.Find("Panel")!.Copy();
        run.Host.Frames();
        // The inner object stretches with the panel to 500x100, so the box ends at the right edge,
        // 500 - 40 = 460, and halfway down, (100 - 20) / 2 = 40.
        panel.Rect!.Size = new Vector2(500, 100);
        run.Host.Frames();
        Assert.Equal("460,40,40,20", Places(panel.Find("Inner")!));
    }

    /// <summary>
    /// Skips before it filters, so from counts inactive children as well. Rotation and scale are
    /// not looked at.
    /// </summary>
    static string Places(SceneObject panel, int from = 0) => string.Join(' ', panel.Children.Skip(from).Where(child => child.ActiveSelf).Select(child =>
    {
        // Rect corners are relative to each object's own position and y points up, so the upper
        // left corner is the least x with the greatest y.
        var corner = child.LocalPosition + new Vector2(child.Rect!.Min.X, child.Rect.Max.Y) - new Vector2(panel.Rect!.Min.X, panel.Rect.Max.Y);
        // Subtracting from 0 turns y downwards without printing "-0", as a plain minus would for a
        // zero. The invariant culture keeps the point in 148.5.
        return FormattableString.Invariant($"{corner.X:0.##},{0 - corner.Y:0.##},{child.Rect.Width:0.##},{child.Rect.Height:0.##}");
    }));
}
