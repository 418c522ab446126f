using System.Numerics;

namespace Fallowmere.Runtime;

public enum CanvasMode
{
    /// <summary>In the picture of its camera, below the full-screen fade.</summary>
    Camera,

    /// <summary>Above everything, also above the fade.</summary>
    Overlay,
}

/// <summary>
/// The sheet on which controls lie. It always shows 1920x1080 units: a wider window adds space at the sides, a narrower one
/// above and below. One inside another takes its place from its rectangle and may have a sorting order of its own.
/// </summary>
[NeedsRect]
public sealed class Canvas : Component
{
    /// <summary>Reference units a world unit, at the usual camera size.</summary>
    public const float UnitsPerWorld = 108;

    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    [Authored] int? order;
    [Authored] CanvasMode mode;
    [Authored] Camera? camera;

    /// <summary>Higher ones lie in front. Until it is set, an inner canvas has the order of the outer one.</summary>
    public int SortingOrder
    {
        get => order ?? Outer?.SortingOrder ?? 0;
        set
        {
            if (order == value) return;
            order = value;
            Object.StructureChanged();
        }
    }

    public CanvasMode Mode
    {
        get => Outer?.Mode ?? mode;
        set
        {
            mode = value;
            Changed();
        }
    }

    /// <summary>Whose picture it lies in; by default the main camera's.</summary>
    public Camera? Camera
    {
        get => Outer is { } outer ? outer.Camera : camera.Live() ?? Camera.Main;
        set
        {
            camera = value;
            Changed();
        }
    }

    /// <summary>The canvas around this one, if any.</summary>
    public Canvas? Outer => Object.Parent?.GetInParents<Canvas>();

    /// <summary>The outermost one.</summary>
    public Canvas Root => Outer?.Root ?? this;

    protected internal override void OnActivated()
    {
        GameLoop.Current.Renderer.Add(this);
        Fit();
    }

    protected internal override void OnDeactivated() => GameLoop.Current.Renderer.Remove(this);

    /// <summary>Fills the view that it belongs to.</summary>
    internal void Fit()
    {
        if (Outer is not null) return;
        var surface = GameLoop.Current.Renderer.Surface;
        var view = mode == CanvasMode.Camera && Camera is { } from ? from.RestingView : Camera.Fixed(surface);
        var worldUnit = MathF.Min(view.Size.X / ReferenceSize.X, view.Size.Y / ReferenceSize.Y);
        var rect = Object.EnsureRect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(.5f);
        rect.SizeDelta = view.Size / worldUnit;
        Object.LocalScale = new Vector2(worldUnit) / (Object.Parent?.WorldScale ?? Vector2.One);
        Object.Position = view.Center;
    }

    void Changed()
    {
        if (IsActive) Fit();
        Object.StructureChanged();
    }
}
