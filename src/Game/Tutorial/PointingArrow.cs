using System.Numerics;
using Fallowmere.Shell;

namespace Fallowmere.Tutorial;

/// <summary>Nods towards the left side of a thing, wherever that goes.</summary>
public sealed class PointingArrow : Component
{
    const float Nod = .09f, Gap = .08f, Nods = 5;

    public SceneObject? sprig;

    [NotAuthored] public SceneObject? target;

    protected override void OnActivated()
    {
        if (Get<Canvas>() is { } canvas) canvas.Camera = PopupService.Needed.mainCamera;
    }

    protected override void LateTick()
    {
        if (target.Live() is not { Rect: { } rect } at || sprig is null) return;
        var edge = at.ToWorld(new Vector2(rect.Min.X, (rect.Min.Y + rect.Max.Y) / 2));
        sprig.Position = edge - new Vector2(Gap + Nod * (1 + MathF.Sin((float)Time.RealNow * Nods)), 0);
    }
}
