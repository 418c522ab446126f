using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>
/// Looks at the world from its object's place. Moving the object shakes or shifts the picture; the canvases stay where the
/// camera stood when it was set up, so they move along in the picture.
/// </summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera", PopupTag = "PopupCamera";

    const float DefaultSize = 5;

    float size = DefaultSize, blur;
    int? sharpFrom;
    Vector2 home;
    float sizeAtHome;

    /// <summary>The one that shows the scene.</summary>
    public static Camera? Main => GameLoop.Current.Renderer.MainCamera;

    /// <summary>The one for popups; where a scene has none, the main one.</summary>
    public static Camera? Popup => GameLoop.Current.Renderer.PopupCamera;

    /// <summary>Half the height of what it sees, in world units.</summary>
    [Authored]
    public float Size
    {
        get => size;
        set
        {
            size = MathF.Max(value, .001f);
            GameLoop.Current.Renderer.Invalidate();
        }
    }

    /// <summary>Softens the whole picture of this camera, in reference units; 0 is sharp.</summary>
    [Authored]
    public float Blur
    {
        get => blur;
        set
        {
            if (blur == value) return;
            blur = value;
            GameLoop.Current.Renderer.Invalidate();
        }
    }

    /// <summary>A blurred picture stays sharp from this sorting order on; null blurs all of it.</summary>
    public int? SharpFrom
    {
        get => sharpFrom;
        set
        {
            if (sharpFrom == value) return;
            sharpFrom = value;
            GameLoop.Current.Renderer.Invalidate();
        }
    }

    /// <summary>Width by height of what it sees: that of the window.</summary>
    public float Aspect => Surface.X / Surface.Y;

    public View View => ViewFrom(Object.Position, size, Surface);

    /// <summary>The view into which canvases fit: without a shake.</summary>
    internal View RestingView
    {
        get
        {
            if (sizeAtHome != size) (home, sizeAtHome) = (Object.Position, size);
            return ViewFrom(home, size, Surface);
        }
    }

    /// <summary>In pixels of the surface, as the pointer counts them.</summary>
    public Vector2 WorldToScreen(Vector2 world) => View.ToPixels(world);
    public Vector2 ScreenToWorld(Vector2 pixels) => View.ToWorld(pixels);

    /// <summary>The view of overlay canvases, and of a scene without a camera.</summary>
    internal static View Fixed(Vector2 surface) => ViewFrom(Vector2.Zero, DefaultSize, surface);

    protected internal override void OnActivated() => GameLoop.Current.Renderer.Add(this);
    protected internal override void OnDeactivated() => GameLoop.Current.Renderer.Remove(this);

    static Vector2 Surface => GameLoop.Current.Renderer.Surface;

    static View ViewFrom(Vector2 center, float size, Vector2 surface) => new(center, surface.Y / (2 * size), surface);
}
