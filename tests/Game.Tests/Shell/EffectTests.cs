/*
 * Measures fading, camera scaling and sprite resizing by running a HeadlessHost for a set number
 * of frames and comparing the numbers. Sixty frames make one second, so the tests count time in
 * frames.
 */
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

public sealed class EffectTests : IDisposable
{
    readonly HeadlessHost host = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_fade_lasts_as_long_as_asked_and_ends_once()
    {
        var picture = new SceneObject("Picture");
        picture.Add<CanvasGroup>().Alpha = .5f;
        var fade = picture.Add<TweenFade>();
        host.Frames(60);
        int ends = 0;
        // Anything other than a single true adds 100, so ends is 1 only after exactly one proper
        // end.
        fade.finishAction += result => ends += result is [true] ? 1 : 100;
        bool isBlack = false;
        IEnumerator<Wait> Show()
        {
            yield return Wait.For(fade.FadeInRoutine(2));
            isBlack = true;
        }
        fade.StartRoutine(Show());
        Assert.Equal(0, fade.alpha);
        host.Frames(60);
        Assert.Equal(.5, fade.alpha, .02);
        Assert.False(isBlack);
        // Half of the two seconds has passed with alpha near .5; 62 more frames carry the fade
        // just beyond its end.
        host.Frames(62);
        Assert.Equal((1f, 1, true), (fade.alpha, ends, isBlack));
    }

    /// <summary>
    /// A view of half height 5 at 16:9 is 17.7778 wide. At 800 x 600 the same width needs a half
    /// height of 17.7778 / (4/3) / 2 = 6.6667. The camera moves by the 1.6667 gained: with anchor
    /// -1 it goes up, and the lower edge stays at 1.6667 - 6.6667 = -5.
    /// </summary>
    [Theory]
    [InlineData(-1, 1.666667)]
    [InlineData(0, 0)]
    [InlineData(1, -1.666667)]
    public void A_narrow_window_shows_more_height_and_the_same_width(float anchor, double height)
    {
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        host.Loop.Renderer.Surface = new(800, 600);
        camera.Add<OrthographicCameraScaler>().anchorY = anchor;
        host.Frames(2);
        Assert.Equal(6.666667, camera.Size, 1e-4);
        Assert.Equal(height, camera.Object.Position.Y, 1e-4);
    }

    [Fact]
    public void A_sprite_can_fill_the_width_of_the_view()
    {
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        host.Loop.Renderer.Surface = new(1920, 1080);
        var picture = new SceneObject("Sky").Add<SpriteRenderer>();
        picture.Sprite = Resources.Find<Sprite>("ui/Plate");
        picture.Add<SpriteResizer>().cameraTarget = camera;
        host.Frames(3);
        // The width of the view at 16:9 and a height of 10 is 10 * 1920 / 1080 = 17.7778.
        Assert.Equal(17.7778, picture.WorldSize.X, 1e-3);
    }
}
