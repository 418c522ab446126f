/*
 * Checks what the renderer draws, in which order and how often. Tests build cameras, canvases and
 * coloured blocks, then ask either for the order of the renderer's entries or for the colour of
 * one pixel after a frame. The reference picture is 1920x1080 and the camera sees 10 units of
 * height, so a unit is 108 reference pixels; most expected places follow from that. The last test
 * compares a picture that is redrawn only where it changed with one drawn as a whole, after each
 * of a row of changes.
 */
using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime.Tests;

public sealed class RendererTests : IDisposable
{
    readonly TestRun run = new();
    /// <summary>
    /// Field initialisers run in the order they are written, so the test run exists before this
    /// object is made.
    /// </summary>
    readonly Camera camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();

    public void Dispose() => run.Dispose();

    /// <summary>Fills its rectangle, or a square unit where it has none.</summary>
    sealed class Block : WorldDrawable
    {
        protected override void Draw(DrawContext context)
        {
            // Objects outside a canvas have no rectangle. Skia's y points down while the scene's
            // points up, so the top edge is -max.Y.
            var (min, max) = Object.Rect is { } rect ? (rect.Min, rect.Max) : (new Vector2(-.5f), new Vector2(.5f));
            context.Canvas.DrawRect(min.X, -max.Y, max.X - min.X, max.Y - min.Y, context.Paint(Color));
        }
    }

    /// <summary>
    /// The object is named after its colour, which is what Order lists. Without an order of its own
    /// the block sorts with the canvas it is on, or at 0 outside of one.
    /// </summary>
    static Block Draw(string color, SceneObject? parent = null, int? order = null)
    {
        var block = new SceneObject(color, parent).Add<Block>();
        block.Color = Color.Parse(color);
        if (order is { } number) block.SortingOrder = number;
        return block;
    }

    /// <summary>
    /// Without a camera the canvas is shown by the main one.
    /// </summary>
    static Canvas NewCanvas(int order, CanvasMode mode = CanvasMode.Camera, Camera? camera = null)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Mode = mode;
        canvas.Camera = camera;
        canvas.SortingOrder = order;
        return canvas;
    }

    /// <summary>
    /// Lists from back to front: what comes later is drawn over what came before.
    /// </summary>
    string Order()
    {
        var names = new List<string>();
        foreach (var entry in run.Loop.Renderer.Entries) names.Add(entry.Drawable.Name);
        return string.Join(" ", names);
    }

    /// <summary>
    /// Takes the place as a fraction of the picture, from the upper left corner; both must stay
    /// below 1. Each call runs a frame first, so time goes on between two calls. At 320x180 a pixel
    /// is 6 reference units wide.
    /// </summary>
    SKColor Pixel(float x = .5f, float y = .5f, int width = 320, int height = 180)
    {
        run.Host.Frames();
        using var picture = run.Host.Picture(width, height);
        using var pixels = SKBitmap.FromImage(picture);
        return pixels.GetPixel((int)(x * width), (int)(y * height));
    }

    [Fact]
    public void Strata_come_first_then_sorting_orders_then_the_tree()
    {
        var popups = new SceneObject("Popups") { Tag = Camera.PopupTag }.Add<Camera>();
        Draw("red", NewCanvas(-9, CanvasMode.Overlay).Object);
        Draw("orange", NewCanvas(-5, camera: popups).Object);
        var main = NewCanvas(2);
        Draw("yellow", main.Object);
        Draw("green", main.Object, order: 1);
        Draw("blue");
        var inner = new SceneObject("Inner", main.Object).Add<Canvas>();
        Draw("cyan", inner.Object);
        Draw("purple", main.Object);
        // Orange and red come last in spite of -5 and -9, because the stratum counts before the
        // order. In the main one, blue has 0, green 1 and the canvas 2; cyan sits between yellow
        // and purple as its canvas does in the tree.
        Assert.Equal("blue green yellow cyan purple orange red", Order());

        // A nested canvas takes the order of the outer one until it is given its own.
        Assert.Equal(2, inner.SortingOrder);
        inner.SortingOrder = 7;
        main.SortingOrder = -1;
        Assert.Equal("yellow purple blue green cyan orange red", Order());
        // Without its camera the popup canvas falls back to the main stratum, where its -5 puts it
        // before yellow at -1.
        popups.Object.SetActive(false);   // the main camera serves
        Assert.Equal("orange yellow purple blue green cyan red", Order());
        main.Object.Children[0].Need<Block>().Enabled = false;
        Assert.Equal("orange purple blue green cyan red", Order());
    }

    [Theory]
    [InlineData(1920, 1080, 1920, 1080)]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(1024, 768, 1920, 1440)]
    [InlineData(2560, 1080, 2560, 1080)]
    public void A_canvas_always_shows_the_whole_reference(int width, int height, float expectedWidth, float expectedHeight)
    {
        foreach (var mode in new[] { CanvasMode.Camera, CanvasMode.Overlay })
        {
            var canvas = NewCanvas(0, mode);
            run.Loop.Renderer.Surface = new Vector2(width, height);
            // The scale is the smaller of the two ratios, so the other side gets longer. For
            // 1024x768 that is 1024 / 1920 = .533, and 768 / .533 gives a height of 1440.
            Assert.Equal(expectedWidth, canvas.Object.Rect!.Width, .01f);
            Assert.Equal(expectedHeight, canvas.Object.Rect.Height, .01f);
            // The upper right corner has to land on the last pixel of the top row's end, so the
            // canvas fills the surface with no border.
            var corner = run.Loop.Renderer.ViewOf(Stratum.Main).ToPixels(canvas.Object.ToWorld(canvas.Object.Rect.Max));
            Assert.Equal(width, corner.X, .1f);
            Assert.Equal(0, corner.Y, .1f);
        }
    }

    [Fact]
    public void Places_convert_between_world_and_pixels()
    {
        run.Loop.Renderer.Surface = new Vector2(1920, 1080);
        camera.Object.Position = new Vector2(10, 0);
        // One unit right of the camera is 108 pixels, two units up are 216, and pixels count
        // downwards: (1068, 324).
        Assert.Equal(new Vector2(960 + 108, 540 - 216), camera.WorldToScreen(new Vector2(11, 2)));
        Assert.Equal(new Vector2(11, 2), camera.ScreenToWorld(new Vector2(1068, 324)));
    }

    [Fact]
    public void A_shaped_image_leaves_out_what_is_not_within_its_outline()
    {
        // The snapshot stays valid after the surface it was taken from is disposed.
        static SKImage Filled(SKColor color)
        {
            using var sheet = SKSurface.Create(new SKImageInfo(8, 8));
            sheet.Canvas.Clear(color);
            return sheet.Snapshot();
        }
        var canvas = NewCanvas(0).Object;
        var people = new SceneObject("People", canvas).Add<Image>();
        people.Color = Color.Parse("#00ff00");
        people.Rect.Stretch();
        var table = new SceneObject("Table", canvas).Add<ShapedImage>();
        table.Sprite = new("Room", Filled(SKColors.Red), new(8));
        // The outline is drawn over 4 of the 8 units of width. The table is red there, and in the
        // right half the green behind it shows through.
        table.Shape = new("Outline", Filled(SKColors.White), new(8)) { DrawnSize = new(4, 8) };   // the left half
        table.Rect.Stretch();
        Assert.Equal((new SKColor(255, 0, 0), new SKColor(0, 255, 0)), (Pixel(.25f), Pixel(.75f)));
    }

    [Fact]
    public void Groups_multiply_their_alpha_unless_told_to_ignore_it()
    {
        var outer = new SceneObject("Outer", NewCanvas(0).Object).Add<CanvasGroup>();
        var inner = new SceneObject("Inner", outer.Object).Add<CanvasGroup>();
        Draw("white", inner.Object);
        // White on black shows the alpha as brightness: .5 * .5 * 255 is about 64. Ignoring the
        // parent leaves .5, about 128, and an alpha of 7 counts as 1.
        outer.Alpha = inner.Alpha = .5f;
        Assert.Equal(64, Pixel().Red, 1.0);
        inner.ignoreParent = true;
        Assert.Equal(128, Pixel().Red, 1.0);
        inner.Alpha = 7;
        Assert.Equal(255, Pixel().Red);
        // The same switch decides whether the parent's lock reaches the inner group.
        outer.interactable = false;
        Assert.True(inner.IsInteractable);
        inner.ignoreParent = false;
        Assert.False(inner.IsInteractable);
    }

    [Fact]
    public void The_fade_covers_both_cameras_but_no_overlay()
    {
        var popups = new SceneObject("Popups") { Tag = Camera.PopupTag }.Add<Camera>();
        Draw("white", NewCanvas(0, camera: popups).Object).Object.Rect!.Stretch();
        var above = Draw("red", NewCanvas(0, CanvasMode.Overlay).Object);
        // The pass is on the main camera but darkens the popups as well. At .1 only the white
        // canvas lies below it; in the middle the red overlay stays as it is.
        var fade = camera.Add<ScreenPass>();
        Assert.Equal(SKColors.White, Pixel(.1f));
        fade.Fade = .5f;
        Assert.Equal(128, Pixel(.1f).Green, 1.0);
        fade.Fade = 1;
        Assert.Equal(SKColors.Black, Pixel(.1f));
        Assert.Equal(SKColors.Red, Pixel());
    }

    [Fact]
    public void A_mask_cuts_its_children_and_only_them()
    {
        var canvas = NewCanvas(0).Object;
        Draw("blue", canvas).Object.Rect!.Stretch();
        var mask = new SceneObject("Mask", canvas).Add<Mask>();
        // Half of the width, centred, so the mask reaches from .25 to .75 while its red child is
        // as wide as the canvas. At .2 the child is cut off, at .3 it shows.
        mask.Object.Rect!.Size = new Vector2(960, 1080);
        Draw("red", mask.Object).Object.Rect!.Size = new Vector2(1920, 1080);
        Assert.Equal(SKColors.Blue, Pixel(.2f));
        Assert.Equal(SKColors.Red, Pixel(.3f));
        // The point asked for next is 96 units from the mask's left edge and 54 below its top,
        // inside the square corner but outside the round one.
        mask.Corner = 540;
        Assert.Equal(SKColors.Blue, Pixel(.3f, .05f));
    }

    [Fact]
    public void A_shake_moves_the_picture_with_its_canvases_and_not_the_popups()
    {
        var popups = new SceneObject("Popups") { Tag = Camera.PopupTag }.Add<Camera>();
        Draw("red", NewCanvas(0).Object);
        Draw("blue", NewCanvas(0, camera: popups).Object).Object.Rect!.Position = new Vector2(500, 0);
        // Two units are 216 reference pixels. The canvas stays where it was in the world, so red
        // appears that much further left, while blue belongs to the popup camera and does not
        // move.
        camera.Object.Position += new Vector2(2, 0);
        Assert.Equal(SKColors.Black, Pixel());
        Assert.Equal(SKColors.Red, Pixel(.5f - 216 / 1920f));
        Assert.Equal(SKColors.Blue, Pixel(.5f + 500 / 1920f));
    }

    [Fact]
    public void A_quiet_picture_is_not_drawn_again_and_a_moving_one_allocates_nothing()
    {
        var moving = Draw("white");
        for (int i = 0; i < 100; i++) Draw("red", NewCanvas(i).Object);
        using var surface = SKSurface.Create(new SKImageInfo(64, 36));
        var canvas = surface.Canvas;
        int drawn = 0;
        // Draws only when the renderer asks for it, as a window would, and counts how often that
        // was.
        void Frames(bool moves, int count)
        {
            for (int i = 0; i < count; i++)
            {
                if (moves) moving.Object.LocalRotation++;
                run.Host.Frames();
                if (!run.Loop.Renderer.NeedsDrawing) continue;
                run.Loop.Renderer.Draw(canvas);
                drawn++;
            }
        }
        Frames(moves: true, 10);
        Frames(moves: false, 10);
        // Ten frames with movement give ten drawings, ten quiet ones give none. These frames also
        // warm everything up before allocations are measured.
        Assert.Equal(10, drawn);
        Assert.InRange(Garbage.Of(() => Frames(moves: true, 100)), 0, 1024);
    }

    [Fact]
    public void Particles_live_fly_and_end()
    {
        var system = new SceneObject("Hearts") { LocalScale = new Vector2(2) }.Add<ParticleSystem>();
        (system.burst, system.speed, system.spread, system.size) = (5, new Vector2(1), 0, new Vector2(.5f));
        // Off and on again, so that the system starts with the values just set.
        system.Object.SetActive(false);
        system.Object.SetActive(true);
        run.Host.Frames(30);
        Assert.Equal(SKColors.White, Pixel(y: .4f));   // half a second upwards, twice as large: 1 of 10 units
        Assert.Equal(SKColors.Black, Pixel());
        Assert.True(system.IsAlive);
        // Each Pixel call ran a frame too, so 72 frames or 1.2 seconds have passed by the end of
        // this, longer than the particles live.
        run.Host.Frames(40);
        Assert.False(system.IsAlive);

        system.staysInWorld = system.looping = true;
        system.speed = Vector2.Zero;
        run.Host.Frames(60);
        // Particles that stay in the world do not follow: the old ones are still in the middle,
        // though their object is now 5 units to the right.
        system.Object.Position = new Vector2(5, 0);
        Assert.Equal(SKColors.White, Pixel());
        // Brings the particles from the middle 2 units down towards the given point, which is .5 +
        // 2 / 10 = .7 of the height. The second pull takes them on, out of that pixel.
        system.Pull(new Vector2(0, -3), 2);
        Assert.Equal(SKColors.White, Pixel(y: .7f));
        system.Pull(new Vector2(0, -3), 1.1f);
        Assert.Equal(SKColors.Black, Pixel(y: .7f));
    }

    [Fact]
    public void Blur_softens_one_camera_only()
    {
        var popups = new SceneObject("Popups") { Tag = Camera.PopupTag }.Add<Camera>();
        // Reaches from .25 to .75 of the width, so .76 is just outside and gets colour only from
        // the blur. It is higher than the picture so that the top row should be full red, which
        // the rim check needs.
        Draw("red", NewCanvas(0).Object).Object.Rect!.Size = new Vector2(960, 2000);
        var sharp = Draw("blue", NewCanvas(0, camera: popups).Object);
        (sharp.Object.Rect!.Size, sharp.Object.Rect.Position) = (new Vector2(300), new Vector2(-700, 0));
        camera.Blur = 40;
        Assert.InRange(Pixel(.76f).Red, 30, 225);
        Assert.Equal(SKColors.Red, Pixel());
        // The popup block covers about .06 to .21 of the width. It has its pure colour inside and
        // none at .02, so the main camera's blur does not touch it.
        Assert.Equal(SKColors.Blue, Pixel(.15f, .4f));
        Assert.Equal(SKColors.Black, Pixel(.02f, .4f));
        Assert.InRange(Pixel(.5f, 0).Red, 250, 255);   // no dark rim

        var near = Draw("blue", NewCanvas(5).Object);
        (near.Object.Rect!.Size, near.Object.Rect.Position) = (new Vector2(300), new Vector2(700, 0));
        // Canvases of the main camera from order 5 on are left sharp. The new block covers about
        // .79 to .94; the red edge at .76 is still blurred.
        camera.SharpFrom = 5;
        Assert.Equal(SKColors.Blue, Pixel(.85f, .4f));
        Assert.Equal(SKColors.Black, Pixel(.98f, .4f));
        Assert.InRange(Pixel(.76f, .8f).Red, 30, 225);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_drawn_only_where_it_changed_is_like_the_whole_picture(bool hasBackdrop)
    {
        var group = new SceneObject("Group", NewCanvas(1).Object).Add<CanvasGroup>();
        Image NewImage(SceneObject parent, string color)
        {
            var image = new SceneObject(color, parent).Add<Image>();
            image.Color = Color.Parse(color);
            image.Rect.Size = new Vector2(300, 200);
            return image;
        }
        NewImage(NewCanvas(0).Object, "blue").Rect.Stretch();
        var mask = new SceneObject("Mask", group.Object).Add<Mask>();
        Image low = NewImage(group.Object, "red"), high = NewImage(group.Object, "#00ff0080"), cut = NewImage(mask.Object, "white");
        var label = new SceneObject("Label", group.Object).Add<Label>();
        (label.Text, label.FontSize, label.Wrap, label.Rect.Size) = ("Wider than its box", 90, false, new Vector2(60));
        var quiet = new SceneObject("Quiet").Add<SpriteRenderer>();
        quiet.SortingOrder = 5;
        // One system carries its particles along and one leaves them in the world. Both keep
        // changing the picture during every step.
        foreach (bool free in new[] { false, true })
        {
            var sparks = new SceneObject("Sparks") { LocalPosition = new Vector2(2, 1) }.Add<ParticleSystem>();
            (sparks.rate, sparks.looping, sparks.size, sparks.staysInWorld, sparks.SortingOrder) = (30, true, new Vector2(.3f), free, 6);
        }
        if (hasBackdrop) low.Object.Add<Backdrop>();
        using var picture = new KeptPicture(run.Loop.Renderer);
        // The steps build on each other, so their order matters: the first changes nothing and
        // checks the first drawing, the group stays half transparent from its step on, and one
        // object is moved while the group is invisible, so its new place must be right when the
        // group comes back.
        Action[] changes =
        [
            () => { }, () => low.Object.LocalPosition = new Vector2(-500, 200), () => high.Object.LocalRotation = 30, () => low.Color = Color.White,
            () => label.VisibleCharacters = 9, () => group.Alpha = .5f, () => cut.Object.LocalPosition = new Vector2(80, 0), () => mask.Corner = 50,
            () => label.Object.LocalScale = new Vector2(2), () => camera.Object.Position = new Vector2(1, 0), () => high.Object.SetActive(false),
            () => high.Object.SetActive(true), () => low.Object.SiblingIndex = 9, () => low.Object.SiblingIndex = 0, () => low.Rect.Width = 90,
            () => mask.Object.Rect!.Size = new Vector2(200, 30), () => cut.Rect.Stretch(), () => mask.Object.Rect!.Height = 150,
            () => NewImage(group.Object, "yellow").Object.SiblingIndex = 1, () => high.Object.Destroy(),
            () => group.Alpha = 0, () => low.Object.LocalPosition = default, () => group.Alpha = 1, () => camera.Blur = 9, () => camera.Blur = 0,
        ];
        for (int i = 0; i < changes.Length; i++)
        {
            changes[i]();
            // Several frames pass before the picture is brought up to date once, so the changes of
            // all five have to be gathered.
            run.Host.Frames(5);
            // The step's number is on both sides so that a failure tells which change went wrong.
            Assert.Equal((i, 0), (i, picture.CountWrongPixels()));
        }
    }
}
