using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>How a part of the world lies on the drawing surface, whose pixels count from the upper left corner.</summary>
/// <param name="Center">The point of the world in the middle of the surface.</param>
/// <param name="Scale">Pixels a world unit.</param>
/// <param name="Surface">Size in pixels.</param>
public readonly record struct View(Vector2 Center, float Scale, Vector2 Surface)
{
    /// <summary>Size in world units.</summary>
    public Vector2 Size => Surface / Scale;

    public Vector2 ToPixels(Vector2 world) => new Vector2(world.X - Center.X, Center.Y - world.Y) * Scale + Surface / 2;

    public Vector2 ToWorld(Vector2 pixels)
    {
        var fromCenter = (pixels - Surface / 2) / Scale;
        return new Vector2(Center.X + fromCenter.X, Center.Y - fromCenter.Y);
    }

    /// <summary>From the world to pixels.</summary>
    internal Matrix3x2 Matrix => new(Scale, 0, 0, -Scale, Surface.X / 2 - Center.X * Scale, Surface.Y / 2 + Center.Y * Scale);
}
