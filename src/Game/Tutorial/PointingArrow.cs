/*
 * Sets sprig beside target anew in each late tick, from the target's current rectangle;
 * HelperPhase copies the arrow, gives it the target and destroys it.
 */
using System.Numerics;
using Fallowmere.Shell;

namespace Fallowmere.Tutorial;

/// <summary>Nods towards the left side of a thing, wherever that goes. Where the screen ends there, it comes from the right.</summary>
public sealed class PointingArrow : Component
{
    const float Nod = .09f, Gap = .08f, Nods = 5, Length = .7f;

    public SceneObject? sprig;

    [NotAuthored] public SceneObject? target;

    protected override void OnActivated()
    {
        if (Get<Canvas>() is { } canvas) canvas.Camera = PopupService.Needed.mainCamera;
    }

    protected override void LateTick()
    {
        if (target.Live() is not { Rect: { } rect } at || sprig is null) return;
        // Swings between .08 (sine at -1) and .26 (sine at 1), so the gap never closes.
        float middle = (rect.Min.Y + rect.Max.Y) / 2, way = Gap + Nod * (1 + MathF.Sin((float)Time.RealNow * Nods));
        var (left, right) = (at.ToWorld(new Vector2(rect.Min.X, middle)), at.ToWorld(new Vector2(rect.Max.X, middle)));
        // Without a canvas or camera this compares with null, which is false: the arrow stays
        // left.
        bool isAtEdge = left.X - Length < Get<Canvas>()?.Camera?.ScreenToWorld(default).X;
        sprig.Position = isAtEdge ? right + new Vector2(way, 0) : left - new Vector2(way, 0);
        // Sets the sign outright; negating X would flip it every frame.
        sprig.LocalScale = sprig.LocalScale with { X = MathF.CopySign(sprig.LocalScale.X, isAtEdge ? -1 : 1) };
    }
}
