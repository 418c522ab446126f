using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>Place in space: x to the right, y up, angles in degrees against the clock.</summary>
public sealed partial class SceneObject
{
    Vector2 localPosition, localScale = Vector2.One;
    float localRotation;
    Matrix3x2 worldMatrix = Matrix3x2.Identity;
    bool isPlaced;   // worldMatrix and, for rectangles, localPosition are up to date

    /// <summary>The rectangle, for objects on a canvas.</summary>
    public Rect? Rect { get; private set; }

    public Rect EnsureRect()
    {
        if (Rect is not null) return Rect;
        Rect = new Rect(this);
        Rect.ForgetBelow(this);   // who grows with its parent had none until now
        return Rect;
    }

    public Vector2 LocalPosition
    {
        get
        {
            if (Rect is not null) _ = WorldMatrix;
            return localPosition;
        }
        set
        {
            if (Rect is not null) Rect.Position = value - Rect.AnchorPoint;
            else Set(ref localPosition, value);
        }
    }

    public float LocalRotation { get => localRotation; set => Set(ref localRotation, value); }
    public Vector2 LocalScale { get => localScale; set => Set(ref localScale, value); }

    /// <summary>From own space to the world.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (isPlaced) return worldMatrix;
            if (Rect is not null) localPosition = Rect.AnchorPoint + Rect.Position;
            var local = Matrix3x2.CreateScale(localScale);
            if (localRotation != 0) local *= Matrix3x2.CreateRotation(localRotation * MathF.PI / 180);
            local.Translation = localPosition;
            worldMatrix = Parent is null ? local : local * Parent.WorldMatrix;
            isPlaced = true;
            return worldMatrix;
        }
    }

    public Vector2 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public float Rotation
    {
        get => localRotation + (Parent?.Rotation ?? 0);
        set => LocalRotation = value - (Parent?.Rotation ?? 0);
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(WorldMatrix, out var inverse) ? Vector2.Transform(world, inverse) : Vector2.Zero;

    /// <summary>Size of one own unit in the world, along both axes.</summary>
    public Vector2 WorldScale => Parent is null ? localScale : localScale * Parent.WorldScale;

    (Vector2 Position, float Rotation, Vector2 Scale) WorldPlace
    {
        get => (Position, Rotation, WorldScale);
        set
        {
            var above = Parent?.WorldScale ?? Vector2.One;
            LocalScale = new Vector2(above.X == 0 ? 1 : value.Scale.X / above.X, above.Y == 0 ? 1 : value.Scale.Y / above.Y);
            Rotation = value.Rotation;
            Position = value.Position;
        }
    }

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        TransformChanged();
    }

    internal void TransformChanged()
    {
        if (!isPlaced) return;   // then nothing below is placed either
        GameLoop.Current.Objects.PictureVersion++;
        isPlaced = false;
        foreach (var child in children) child.TransformChanged();
    }
}
