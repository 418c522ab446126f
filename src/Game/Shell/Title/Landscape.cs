using System.Numerics;

namespace Fallowmere.Shell;

// What moves in the land behind the title. It follows the clock of the run, so that a landscape in the next scene goes on where
// this one was.

/// <summary>Swings around its place, as barley does in the wind.</summary>
public sealed class Sway : Component
{
    /// <summary>How far to one side.</summary>
    public Vector2 way;

    /// <summary>For there and back.</summary>
    public float seconds = 5;

    /// <summary>Share of the swing at which it begins.</summary>
    public float start;

    Vector2 home;

    protected override void OnCreated() => home = Object.LocalPosition;

    /// <summary>By whole units, which many windows draw without a filter.</summary>
    protected override void Animate() => Object.LocalPosition = home + Vector2.Round(way * (float)Math.Sin(Math.Tau * (Time.Idle / seconds + start)));
}

/// <summary>Passes over its parent to the right, and comes in again at the left.</summary>
public sealed class Drift : Component
{
    const float Step = 2;   // units at once: nobody sees less

    /// <summary>Units a second.</summary>
    public float speed = 6;

    Vector2 home;

    protected override void OnCreated() => home = Object.LocalPosition;

    protected override void Animate()
    {
        if (Object is not { Rect: { } rect, Parent.Rect: { } sky }) return;
        float way = sky.Size.X + rect.Size.X * Math.Abs(Object.LocalScale.X), start = home.X + way / 2;
        Object.LocalPosition = home with { X = (float)Math.Round((start + Time.Idle * speed) % way / Step) * Step - way / 2 };
    }
}

/// <summary>Enlarges what would not fill its canvas. Only windows of unusual shape need it.</summary>
public sealed class FillScreen : Component
{
    const float Margin = 15;   // for what sways

    /// <summary>Its scale stays between these.</summary>
    public float least = 1, most = float.MaxValue;

    /// <summary>So much around its middle is never cut off, in its own units: what a player must reach. It leaves a part of the canvas free rather than that.</summary>
    public Vector2 keeps;

    /// <summary>Shown where it leaves something free.</summary>
    public List<SceneObject> beyond = [];

    protected override void OnActivated() => Fit();
    protected override void LateTick() => Fit();

    void Fit()
    {
        if (Object is not { Rect: { } rect, Parent.Rect: { } screen }) return;
        var missing = screen.Size / (rect.Size - new Vector2(2 * Margin));
        var room = screen.Size / keeps;
        float full = MathF.Max(missing.X, missing.Y), scale = Math.Clamp(full, least, MathF.Min(most, MathF.Min(room.X, room.Y)));
        if (Object.LocalScale.X != scale) Object.LocalScale = new(scale);
        foreach (var part in beyond) part.SetActive(scale < full);
    }
}

/// <summary>People in a land that fills the screen: a high window enlarges the land, but not them, or the last would stand outside. They stay as far above the lower edge as they were drawn.</summary>
public sealed class OwnSize : Component
{
    const float DrawnFor = 1080;

    protected override void OnActivated() => Fit();
    protected override void LateTick() => Fit();

    void Fit()
    {
        if (Object is not { Parent: { Parent.Rect: { } screen } land }) return;
        float scale = 1 / land.LocalScale.X;
        if (Object.LocalScale.X == scale) return;
        Object.LocalScale = new(scale);
        Object.LocalPosition = new(0, Math.Min(0, DrawnFor - screen.Size.Y) / 2 * scale);
    }
}
