/*
 * Plays one short story and follows the picture window through it: the first addFocusObject row
 * opens it below the text box, the second changes its picture, and removeFocusObject takes it away
 * again. Story time moves only through the stage's host.
 */
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

public sealed class FocusObjectTests
{
    [Fact]
    public void A_thing_seen_from_near_lies_below_the_box_until_it_is_put_away()
    {
        using var stage = new ReadingStage("addFocusObject\tgoose/Standing", "say\t\t\tA goose.\t\t", "addFocusObject\tinventoryitems/Letter", "say\t\t\tA letter.\t\t",
            "removeFocusObject", "say\t\t\tNothing.\t\t", "endScene");
        var window = FocusObjectCanvasScript.Instance!;
        Assert.Equal("Standing", window.imageHolder!.Sprite?.Name);
        Assert.True(window.Object.Need<Canvas>().SortingOrder < stage.Box.Object.Need<Canvas>().SortingOrder);
        stage.Seconds(1);
        stage.Host.ClickAt(new(960, 300));   // on the picture: the story goes on all the same
        stage.Seconds(1);
        Assert.Equal("A letter.", stage.Line);
        Assert.Equal("Letter", FocusObjectCanvasScript.Instance!.imageHolder!.Sprite?.Name);
        // The second picture must not stack a second window: the popup service still holds exactly
        // one, so one removeFocusObject row is enough to empty it.
        Assert.Single(PopupService.Instance!.PopupStack);
        stage.Host.Press(Key.Space);
        stage.Seconds(1);
        Assert.Equal("Nothing.", stage.Line);
        Assert.Null(FocusObjectCanvasScript.Instance);
        Assert.False(PopupService.Instance.CheckIfHasPopup());
    }
}
