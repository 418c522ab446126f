using System.Numerics;

namespace Fallowmere.Shell;

/// <summary>Keeps the width that a 16:9 window shows, so a narrower one shows more height.</summary>
public sealed class OrthographicCameraScaler : Component
{
    const float DefaultAspect = 16 / 9f;

    /// <summary>What stays in place when more height is shown: -1 the lower edge, 0 the middle, 1 the upper edge.</summary>
    public float anchorY;

    float defaultHeight;
    Vector2 cameraPosition;

    protected override void OnStarted()
    {
        if (Camera.Main is not { } camera) return;
        (defaultHeight, cameraPosition) = (camera.Size, camera.Object.Position);
    }

    protected override void Tick()
    {
        if (defaultHeight <= 0 || Camera.Main is not { } camera) return;
        float size = defaultHeight * DefaultAspect / camera.Aspect;
        if (camera.Size == size) return;
        camera.Size = size;
        camera.Object.Position = cameraPosition with { Y = anchorY * (defaultHeight - size) };
    }
}

/// <summary>Makes a sprite as wide as the view of a camera.</summary>
public sealed class SpriteResizer : Component
{
    public Camera? cameraTarget;

    protected override void Tick()
    {
        if (Get<SpriteRenderer>() is not { } picture || (cameraTarget.Live() ?? Camera.Main) is not { } camera) return;
        float width = picture.WorldSize.X / MathF.Abs(Object.LocalScale.X);
        if (width > 0) Object.LocalScale = new(2 * camera.Size * camera.Aspect / width);
    }
}

/// <summary>Stays where another object is.</summary>
public sealed class FollowTransform : Component
{
    public SceneObject? targetTransform;

    protected override void LateTick()
    {
        if (targetTransform.Live() is { } target) Object.Position = target.Position;
    }
}

/// <summary>Removes its object once its particles have gone.</summary>
public sealed class ParticleDestroy : Component
{
    protected override void Tick()
    {
        if (Get<ParticleSystem>() is { IsAlive: false }) Object.Destroy();
    }
}
