/*
 * Builds the load for a benchmark in two ways: as scene files on disk, and as live objects set up
 * by the named actions in All. Write fills a folder with XML scenes, while Story and Busy place
 * sprites, panels and labels through the small helpers below them. Pictures are drawn in memory by
 * Picture, so the stages need no image files. Sway and Typing then go on changing scale and
 * visible text from the clock, long after the action that added them has returned.
 */
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Fallowmere.Bench;

/// <summary>Scenes like those of the game, drawn from shapes made up on the spot.</summary>
static class Stages
{
    public const int SceneObjects = 300;

    const string Line = "The squire wipes the mud from his boots, looks up at the <b>castle gate</b> and wonders whether "
        + "anybody up there has noticed that the goose is <color=orange>still following him</color>. It has.";

    public static readonly (string Name, Action Build)[] All = [("story", Story), ("busy", Busy)];

    public static void Write(string content)
    {
        var objects = new StringBuilder();
        // Nine columns stand 210 apart, and the whole-number division starts a new row at every
        // ninth object: object 299 is in column 2 of row 33, at (-420, 490).
        for (int i = 0; i < SceneObjects; i++)
            objects.Append($"""<Object name="Row{i}" size="200,40" position="{i % 9 * 210 - 840},{i / 9 * 30 - 500}"><Label text="Row {i}" fontSize="24" /></Object>""");
        string scenes = Path.Combine(content, "scenes");
        Directory.CreateDirectory(scenes);
        // The first two scenes have the same content and differ in file name alone; the last keeps
        // the bare canvas.
        foreach (var (name, inside) in new[] { ("first", objects.ToString()), ("second", objects.ToString()), ("empty", "") })
            File.WriteAllText(Path.Combine(scenes, name + ".xml"), $"<Scene><Object name='Canvas'><Canvas />{inside}</Object></Scene>");
    }

    static void Story()
    {
        Place(new SceneObject("Background"), Picture(1920, 1080, 0));
        for (int i = 0; i < 3; i++)
        {
            var person = new SceneObject("Person") { LocalPosition = new Vector2(i * 5 - 5, -.5f) };
            person.Add<Sway>().size = .01f;
            // Numbers 1 to 21 give each layer a sheet of its own, so the three persons share no
            // picture. Only the person sways; its layers have no Sway themselves.
            for (int layer = 0; layer < 7; layer++)
                Place(new SceneObject("Layer", person) { LocalPosition = new Vector2(0, layer - 3) }, Picture(620, 300, 1 + i * 7 + layer));
        }
        var box = Panel(NewCanvas(1), new Vector2(0, -380), new Vector2(1500, 260));
        // Typing looks for a Label on its own object, so it has to sit on the label's object and
        // not on the box.
        Text(box, Line, new Vector2(1400, 220), 40).Object.Add<Typing>();
        var popup = Panel(NewCanvas(5), new Vector2(0, 120), new Vector2(700, 300));
        Text(popup, "Feed the goose?", new Vector2(600, 200), 56);
    }

    static void Busy()
    {
        Place(new SceneObject("Background"), Picture(1920, 1080, 0));
        // The array holds ten finished pictures for 200 sprites to share; a bare query would draw
        // them again each time it was walked.
        var pictures = Enumerable.Range(1, 10).Select(i => Picture(96, 96, i)).ToArray();
        for (int i = 0; i < 200; i++)
        {
            // Twenty columns by ten rows, with whole-number division for the row: sprite 45 is in
            // column 5 of row 2, at (-3.75, -2.5).
            var sprite = new SceneObject("Sprite") { LocalPosition = new Vector2(i % 20 * .85f - 8, i / 20 - 4.5f) };
            Place(sprite, pictures[i % pictures.Length]);
            sprite.Add<Sway>().size = .2f;
        }
        var canvas = NewCanvas(1);
        for (int i = 0; i < 100; i++)
        {
            var label = Text(canvas, $"Hit {i}", new Vector2(180, 50), 32);
            label.Object.LocalPosition = new Vector2(i % 10 * 190 - 855, i / 10 * 105 - 470);
            label.Object.Add<Sway>().size = .1f;
        }
    }

    static SceneObject NewCanvas(int order)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.SortingOrder = order;
        return canvas.Object;
    }

    static void Place(SceneObject at, Sprite sprite) => at.Add<SpriteRenderer>().Sprite = sprite;

    static SceneObject Panel(SceneObject canvas, Vector2 position, Vector2 size)
    {
        var panel = new SceneObject("Panel", canvas) { LocalPosition = position };
        Place(panel, Picture((int)size.X, (int)size.Y, 40));
        return panel;
    }

    static Label Text(SceneObject parent, string text, Vector2 size, float fontSize)
    {
        var label = new SceneObject("Label", parent).Add<Label>();
        label.Rect.Size = size;
        label.FontSize = fontSize;
        label.Text = text;
        return label;
    }

    /// <summary>An ellipse with soft edges in a colour of its own; number 0 fills the whole sheet.</summary>
    static Sprite Picture(int width, int height, int number)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, number == 0 ? SKAlphaType.Opaque : SKAlphaType.Premul));
        // Steps of 47 degrees keep neighbouring numbers apart in colour: 1 gives hue 47, 8 gives
        // 376 % 360 = 16. Number 0 has the same full colour at both ends of the gradient, which
        // makes a flat sheet and suits the opaque format.
        var inner = SKColor.FromHsl(number * 47 % 360, 60, 60);
        using var shader = SKShader.CreateRadialGradient(new SKPoint(width / 2f, height / 2f), width / 2f, [inner, inner.WithAlpha((byte)(number == 0 ? 255 : 120))], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        // Skia shrinks corner radii that do not fit, so a 96 by 96 picture becomes a circle, while
        // larger ones keep corners of 60.
        if (number == 0) surface.Canvas.DrawPaint(paint);
        else surface.Canvas.DrawRoundRect(0, 0, width, height, 60, 60, paint);
        // The snapshot stays valid after the surface has been disposed on return.
        return new Sprite($"picture{number}", surface.Snapshot(), new Vector2(width, height));
    }
}

/// <summary>Never stands still, so every frame has to be drawn.</summary>
public sealed class Sway : Component
{
    public float size;

    /// <summary>
    /// The scale swings between 1 - size and 1 + size in about two seconds. X shifts the phase, so
    /// neighbouring columns do not move in step.
    /// </summary>
    protected override void Tick() => Object.LocalScale = new Vector2(1 + size * MathF.Sin((float)Time.Now * 3 + Object.LocalPosition.X));
}

/// <summary>Writes its label at the speed of the story, again and again.</summary>
public sealed class Typing : Component
{
    Label? label;

    protected override void OnStarted() => label = Get<Label>();
    /// <summary>
    /// Sixty characters a second. The 60 added to the length let the count run on for one second
    /// past the end, so 140 characters take 200 steps; they also keep the divisor above zero for an
    /// empty label.
    /// </summary>
    protected override void Tick() => label!.VisibleCharacters = (int)(Time.Now * 60) % (label.CharacterCount + 60);   // stands beside a label
}
