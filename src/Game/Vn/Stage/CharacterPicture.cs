using Fallowmere.Core;
using SkiaSharp;

namespace Fallowmere.Vn;

/// <summary>A layer of a person, from the back to the front.</summary>
[Authored]
public sealed class CharacterPart
{
    /// <summary>Expressions name it, in any letter case.</summary>
    public string name = "";

    /// <summary>Shown until an expression says otherwise.</summary>
    public string sprite = "";

    /// <summary>A sign such as a blush, which comes and goes apart from the expressions.</summary>
    public bool isEmote;
}

/// <summary>
/// Draws all layers of a person as one picture: while it fades nothing shines through, and tint and light lie upon all of it
/// alike. A layer may show another sprite for a moment, such as closed lids, and comes back to its own by itself.
/// </summary>
public sealed class CharacterPicture : Graphic
{
    /// <summary>A longer frame is the hitch of a load: a fade would jump. On a slow machine every frame is long, so not for ever.</summary>
    const float LongFrame = .1f;
    const int MostLongFrames = 10;

    /// <summary>The part that holds all but the face, or the whole person.</summary>
    public const string Body = "body";

    /// <summary>The bundle with the sprites.</summary>
    public string bundle = "";
    public List<CharacterPart> parts = [];

    readonly SKPaint sheet = new();
    Layer[]? layers;
    Color light = Color.White;
    Sprite? formerBody;
    float opacity = 1, goal = 1, pace, bodyShare = 1, bodyPace;
    int longFrames;

    public CharacterPicture() => pointerTarget = false;

    /// <summary>What falls on the person from the place; multiplies the colour.</summary>
    public Color Light
    {
        get => light;
        set
        {
            if (light == value) return;
            light = value;
            Changed();
        }
    }

    public float Opacity => opacity;

    Layer[] Layers => layers ??= parts.ConvertAll(part => new Layer(part) { Sprite = part.isEmote ? null : Load(part.sprite) }).ToArray();

    /// <summary>From the present opacity. A new order ends the former one; 0 seconds are at once.</summary>
    public void FadeTo(float opacity, float seconds)
    {
        goal = opacity;
        pace = seconds > 0 ? 1 / seconds : 0;
        if (pace > 0) return;
        this.opacity = goal;
        Changed();
    }

    // ---- Layers ----

    public CharacterPart? Find(string part) => Array.Find(Layers, layer => layer.Is(part))?.Part;

    /// <returns>False when there is no such layer.</returns>
    public bool Show(string part, string sprite)
    {
        if (Array.Find(Layers, layer => layer.Is(part)) is not { } layer) return false;
        Show(layer, sprite);
        return true;
    }

    /// <summary>Every layer as the look-up says: null hides it, an empty name leaves the sprite that it has.</summary>
    public void ShowAll(Func<CharacterPart, string?> spriteOf)
    {
        foreach (var layer in Layers)
        {
            if (spriteOf(layer.Part) is { } sprite) Show(layer, sprite);
            else layer.Sprite = null;
        }
        Changed();
    }

    /// <summary>Another sprite in front of the own one, until it is called with null.</summary>
    public void ShowForNow(string part, Sprite? sprite)
    {
        foreach (var layer in Layers)
        {
            if (!layer.Is(part) || layer.ForNow == sprite) continue;
            var former = layer.ForNow ?? layer.Sprite;
            layer.ForNow = sprite;
            ChangedAt(former);
            ChangedAt(sprite ?? layer.Sprite);
        }
    }

    public string SpriteOf(string part) => Array.Find(Layers, layer => layer.Is(part))?.Sprite?.Name ?? "";

    /// <summary>What a layer shows at this moment.</summary>
    public Sprite? ShownNow(string part) => Array.Find(Layers, layer => layer.Is(part)) is { } layer ? layer.ForNow ?? layer.Sprite : null;

    /// <summary>The body changes while the face is there already.</summary>
    public void CrossFadeBody(string sprite, float seconds)
    {
        if (Array.Find(Layers, layer => layer.Is(Body)) is not { } layer) return;
        var former = layer.Sprite;
        Show(layer, sprite);
        if (seconds <= 0 || former is null || former == layer.Sprite) return;
        (formerBody, bodyShare, bodyPace) = (former, 0, 1 / seconds);
    }

    public Sprite? Load(string sprite) => sprite == "" ? null : Resources.Find<Sprite>($"{bundle}/{sprite}");

    void Show(Layer layer, string sprite)
    {
        if (sprite == "") sprite = layer.Sprite?.Name ?? layer.Part.sprite;
        if (layer.Sprite?.Name == sprite) return;
        if (Load(sprite) is { } found) layer.Sprite = found;
        else D.Warn($"No sprite {sprite} found");
        layer.Sprite?.Prepare();
        Changed();
    }

    // ---- Frames ----

    protected override void Animate()
    {
        if (opacity == goal && formerBody is null) return;
        if (Time.Delta < LongFrame) longFrames = 0;
        else if (++longFrames <= MostLongFrames) return;
        if (opacity != goal)
        {
            float step = pace * Time.Delta;
            opacity += Math.Clamp(goal - opacity, -step, step);
            Changed();
        }
        if (formerBody is null) return;
        bodyShare += bodyPace * Time.Delta;
        if (bodyShare >= 1) formerBody = null;
        Changed();
    }

    protected override void DecodeAhead()
    {
        foreach (var layer in Layers) layer.Sprite?.Prepare();
    }

    /// <summary>Who has left the stage still breathes, but costs no drawing.</summary>
    protected override SKRect? Reach
    {
        get
        {
            var reach = SKRect.Empty;
            if (opacity <= 0) return reach;
            foreach (var layer in Layers) reach = Around(Around(reach, layer.Sprite), layer.ForNow);
            return Around(reach, formerBody);
        }
    }

    SKRect Around(SKRect reach, Sprite? sprite) =>
        sprite is null ? reach : reach.IsEmpty ? DrawContext.Drawn(sprite, Box) : SKRect.Union(reach, DrawContext.Drawn(sprite, Box));

    /// <summary>Only where the pixels of a sprite lie on the sheet.</summary>
    void ChangedAt(Sprite? sprite)
    {
        if (sprite is not null) Changed(DrawContext.Drawn(sprite, Box));
    }

    protected override void Draw(DrawContext context)
    {
        float alpha = context.Alpha * opacity;
        if (alpha <= 0) return;
        var canvas = context.Canvas;
        var box = Box;
        context.Alpha = 1;
        int outside = canvas.Save();
        if (alpha < 1)
        {
            sheet.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
            canvas.SaveLayer(box, sheet);
        }
        var tint = ShownColor * light;
        foreach (var layer in Layers)
        {
            if ((layer.ForNow ?? layer.Sprite) is not { } shown || layer.Sprite is null) continue;
            if (formerBody is not null && layer.Is(Body))
            {
                context.DrawSprite(formerBody, box, tint);
                context.DrawSprite(shown, box, tint with { A = tint.A * bodyShare });
            }
            else context.DrawSprite(shown, box, tint);
        }
        canvas.RestoreToCount(outside);
    }

    protected override void OnRemoved() => sheet.Dispose();

    sealed class Layer(CharacterPart part)
    {
        public CharacterPart Part => part;
        public Sprite? Sprite { get; set; }
        public Sprite? ForNow { get; set; }
        public bool Is(string name) => part.name.Equals(name, StringComparison.OrdinalIgnoreCase);
    }
}
