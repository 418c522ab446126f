/*
 * Checks the small widgets that hang on a button, a toggle or a tooltip by letting frames pass in
 * a HeadlessHost and reading what they show. Each test adds its widgets to the one control that
 * the constructor has put on a canvas, with the idle sprite as its picture.
 */
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

public sealed class ButtonWidgetTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before the sprites are looked
    /// up.
    /// </summary>
    readonly HeadlessHost host = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
    readonly SceneObject control;
    readonly Sprite idle = Resources.Find<Sprite>("ui/ButtonIdle")!, lit = Resources.Find<Sprite>("ui/ButtonHover")!, off = Resources.Find<Sprite>("ui/ButtonDisabled")!;

    public ButtonWidgetTests()
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        control = new SceneObject("Control", canvas);
        control.Add(new Image { Sprite = idle });
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Pictures_and_text_follow_their_button()
    {
        var button = control.Add<Button>();
        var follower = new SceneObject("Follower", control).Add<Image>();
        follower.pointerTarget = false;
        var label = new SceneObject("Text", control).Add<Label>();
        label.pointerTarget = false;
        control.Add(new ImageInherit { defaultSprite = idle, changeToSprite = lit, disabledSprite = off, imageUnderlings = [follower] });
        control.Add(new ButtonText { m_TargetText = label, m_DisabledColor = Color.Black });
        void Shows(Sprite sprite, Color color)
        {
            // The followers are compared after a frame has passed, so a change of the button may
            // take until then to reach them.
            host.Frames();
            Assert.Equal((sprite, color), (follower.Sprite, label.Color));
        }
        Shows(idle, Color.White);
        host.PointAt("Control");
        Shows(lit, Color.White);
        button.interactable = false;
        Shows(off, Color.Black);
        button.interactable = true;
        // The pointer has not moved since PointAt, so the button must come back lit and not idle.
        Shows(lit, Color.White);
    }

    [Fact]
    public void A_toggle_stays_lit_while_it_is_on()
    {
        var toggle = control.Add(new Toggle { IsOn = true, highlightedSprite = lit }) as Toggle;
        control.Add<ToggleSpriteChanger>();
        var image = control.Need<Image>();
        Assert.Equal(lit, image.Sprite);
        host.Click("Control");
        // Switching off has to bring back the idle sprite, which the image had before the changer
        // put the lit one in its place.
        Assert.Equal((false, idle), (toggle!.IsOn, image.Sprite));
    }

    [Theory]
    [InlineData("", "Guard")]
    [InlineData("Halves the next blow", "Guard\n\nHalves the next blow")]
    public void A_tooltip_shows_name_and_description(string description, string expected)
    {
        var tooltip = control.Add(new Tooltip { m_TooltipText = new SceneObject("Text", control).Add<Label>() }) as Tooltip;
        // A first text is set so that the second Init has something to replace. An empty
        // description must leave no blank lines behind the name.
        tooltip!.Init("Other", "text");
        tooltip.Init("Guard", description);
        Assert.Equal(expected, tooltip.m_TooltipText!.Text);
    }
}
