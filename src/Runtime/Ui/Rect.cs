using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>
/// The rectangle of an object on a canvas. Anchors are shares of the parent's rectangle (0,0 = bottom left); between equal
/// anchors the size is fixed, between different ones it grows with the parent. The object's own origin lies at the pivot.
/// </summary>
public sealed class Rect
{
    readonly SceneObject owner;
    Vector2 anchorMin = new(.5f), anchorMax = new(.5f), pivot = new(.5f), position, sizeDelta = new(100), size;
    bool isSized;   // size is up to date, and so is that of the parent if it grows with it

    internal Rect(SceneObject owner) => this.owner = owner;

    internal SceneObject Owner => owner;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>Where the pivot lies, measured from the anchors.</summary>
    public Vector2 Position { get => position; set => Set(ref position, value, resized: false); }

    /// <summary>What the size has above the distance of the anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    public Vector2 Size
    {
        get
        {
            if (isSized) return size;
            size = sizeDelta + (anchorMin == anchorMax ? Vector2.Zero : ParentSize * (anchorMax - anchorMin));
            isSized = true;
            return size;
        }
        set => SizeDelta = value - (anchorMin == anchorMax ? Vector2.Zero : ParentSize * (anchorMax - anchorMin));
    }

    public float Width { get => Size.X; set => Size = Size with { X = value }; }
    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>Lower left and upper right corner in own coordinates.</summary>
    public Vector2 Min => -pivot * Size;
    public Vector2 Max => (Vector2.One - pivot) * Size;

    /// <summary>Fills the parent but for the given distances.</summary>
    public void Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-left - right, -top - bottom);
        Position = new Vector2(left, bottom) + pivot * SizeDelta;
    }

    public bool Contains(Vector2 world)
    {
        var point = owner.ToLocal(world);
        Vector2 min = Min, max = Max;
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y;
    }

    /// <summary>The point of the parent's space from which <see cref="Position"/> counts.</summary>
    internal Vector2 AnchorPoint
    {
        get
        {
            if (owner.Parent?.Rect is not { } parent) return Vector2.Zero;
            return parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    internal void TakeFrom(Rect other) =>
        (anchorMin, anchorMax, pivot, position, sizeDelta) = (other.anchorMin, other.anchorMax, other.pivot, other.position, other.sizeDelta);

    Vector2 ParentSize => owner.Parent?.Rect?.Size ?? Vector2.Zero;

    void Set(ref Vector2 field, Vector2 value, bool resized = true)
    {
        if (field == value) return;
        field = value;
        owner.TransformChanged();
        if (!resized) return;   // moving alone changes no layout
        Forget();
        GameLoop.Current.Objects.PictureVersion++;
        GameLoop.Current.Layout.Mark(owner);
    }

    /// <summary>The size may be another one, and that of all that grows with it.</summary>
    internal void Forget()
    {
        if (!isSized) return;
        isSized = false;
        foreach (var component in owner.components)
            if (component is Graphic graphic) graphic.Resized();
        ForgetBelow(owner);
    }

    internal static void ForgetBelow(SceneObject parent)
    {
        foreach (var child in parent.children)
            if (child.Rect is { } rect && rect.anchorMin != rect.anchorMax) rect.Forget();
    }
}
