using System.Numerics;
using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// The spotlight of the tutorials: the whole screen is dark and out of reach, but for a hole over one object. The hole is a
/// button, so Enter presses it too. A battle has its own.
/// </summary>
[ActivationOrder(StartOrder.Services)]
public sealed class CircleMaskHandler : LastEnabled<CircleMaskHandler>
{
    public Canvas? blackMaskCanvas;
    public Graphic? blackBgObject, maskObject;

    /// <summary>What is said meanwhile stays readable above the mask, if it is up.</summary>
    public Canvas? dialogueCanvas;

    /// <summary>The pointer comes to the hole or leaves it. Whoever sets them clears them.</summary>
    [NotAuthored] public Action? OnMaskEnterCallback, OnMaskExitCallback;

    /// <summary>An ellipse around a rectangle, but not around its very corners.</summary>
    const float Roomy = 1.22f, Margin = 30;

    bool didSetMaskLayerManually;
    SceneObject? target;
    Vector2? scale;

    /// <summary>The hole was clicked. The mask is gone by then, so a listener may show it elsewhere.</summary>
    public readonly GameEvent OnMaskCircleClick = new();

    public bool Mask { get; private set; }

    public int MaskLayer => blackMaskCanvas?.SortingOrder ?? 0;

    protected override void OnActivated()
    {
        base.OnActivated();
        SetMaskVisibility(false);
    }

    /// <summary>At the end of the frame, when the target has its place. A call of <see cref="HideMask"/> before that is for the last target.</summary>
    public void ShowMask(SceneObject target, float scale_x, float scale_y) => StartRoutine(ShowSoon(target, new(scale_x, scale_y)));

    /// <summary>As large as the target wants it.</summary>
    /// <returns>To stop it before the frame is over.</returns>
    public Routine ShowMask(SceneObject target) => StartRoutine(ShowSoon(target, null));

    IEnumerator<Wait> ShowSoon(SceneObject target, Vector2? scale)
    {
        yield return Wait.EndOfFrame;
        if (target.IsDestroyed) yield break;
        (this.target, this.scale) = (target, scale);
        Follow();
        SetMaskVisibility(true);
        TakeKeys();
    }

    /// <summary>The window may change its size, and a cow walks.</summary>
    protected override void LateTick()
    {
        if (Mask) Follow();
    }

    void Follow()
    {
        if (target.Live() is not { } at || maskObject.Live()?.Object is not { Rect: { } rect, Parent: { } sheet } hole) return;
        var middle = PlaceOf(at);
        if (hole.Position != middle) hole.Position = middle;
        var size = scale ?? (at.Rect is { } shape ? (shape.Size * at.WorldScale / sheet.WorldScale * Roomy + new Vector2(Margin)) / rect.Size : Vector2.One);
        if (hole.LocalScale != size) hole.LocalScale = size;
    }

    /// <summary>The middle of the target, as seen by the mask's camera.</summary>
    Vector2 PlaceOf(SceneObject target)
    {
        var middle = MiddleOf(target);
        var from = target.GetInParents<Canvas>()?.Camera ?? Camera.Main;
        return from is null || blackMaskCanvas?.Camera is not { } to || to == from ? middle : to.ScreenToWorld(from.WorldToScreen(middle));
    }

    public static Vector2 MiddleOf(SceneObject target) => target.Rect is { } rect ? target.ToWorld((rect.Min + rect.Max) / 2) : target.Position;

    internal void TakeKeys() => EventSystem.Current.Select(maskObject?.Object);

    /// <summary>Who plays by keys always has something to press, and nothing else.</summary>
    protected override void Tick()
    {
        if (Mask && EventSystem.Current.Selected != maskObject?.Object && InputService.Instance is { Device: not DeviceInUse.Pointer }) TakeKeys();
    }

    public void HideMask() => SetMaskVisibility(false);

    /// <summary>From now on the order stays as it is set.</summary>
    public void SetMaskLayer(int layer)
    {
        didSetMaskLayerManually = true;
        if (blackMaskCanvas is null) return;
        blackMaskCanvas.SortingOrder = layer;
        if (PopupService.Instance is { } popups) blackMaskCanvas.Camera = popups.mainCamera;
    }

    public void SetMaskVisibility(bool show)
    {
        Mask = show;
        blackBgObject?.Object.SetActive(show);
        maskObject?.Object.SetActive(show);
        if (!show || didSetMaskLayerManually || blackMaskCanvas is null) return;
        if (dialogueCanvas.Live() is not { IsActive: true } dialogue || PopupService.Instance is not { } popups) return;
        blackMaskCanvas.SortingOrder = popups.CurrentDepth;
        dialogue.SortingOrder = popups.CurrentDepth + 1;
    }

    // ---- The template names them as listeners of the hole ----

    public void OnMaskClick()
    {
        HideMask();
        OnMaskCircleClick.Invoke();
    }

    public void OnMaskEnter() => OnMaskEnterCallback?.Invoke();
    public void OnMaskExit() => OnMaskExitCallback?.Invoke();
}
