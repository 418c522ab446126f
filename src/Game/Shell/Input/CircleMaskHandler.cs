using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>The spotlight of the tutorials: the whole screen is dark and out of reach, but for a hole over one object.</summary>
[ActivationOrder(StartOrder.Services)]
public sealed class CircleMaskHandler : Component
{
    static CircleMaskHandler? instance;

    public Canvas? blackMaskCanvas;
    public Graphic? blackBgObject, maskObject;

    /// <summary>While the pointer is over the hole; whoever sets them clears them.</summary>
    [NotAuthored] public Action? OnMaskEnterCallback, OnMaskExitCallback;

    bool didSetMaskLayerManually;

    public delegate void OnMaskClickHandler();

    /// <summary>The hole was clicked. The mask is gone by then, so a listener may show it elsewhere.</summary>
    public event OnMaskClickHandler? OnMaskCircleClick;

    /// <summary>The last one that came up; a battle has its own.</summary>
    public static CircleMaskHandler? Instance => instance.Live();

    public bool Mask { get; set; }

    public int MaskLayer => blackMaskCanvas?.SortingOrder ?? 0;

    protected override void OnActivated()
    {
        instance = this;
        SetMaskVisibility(Mask);
    }

    /// <summary>At the end of the frame, when the target has its place.</summary>
    public void ShowMask(SceneObject target, float scale_x, float scale_y) => StartRoutine(ShowSoon(target, new(scale_x, scale_y)));

    IEnumerator<Wait> ShowSoon(SceneObject target, System.Numerics.Vector2 scale)
    {
        yield return Wait.EndOfFrame;
        if (maskObject.Live()?.Object is not { } hole || target.IsDestroyed) yield break;
        hole.Position = target.Position;
        hole.LocalScale = scale;
        SetMaskVisibility(true);
    }

    public void HideMask() => SetMaskVisibility(false);

    /// <summary>From now on the order stays as it is set.</summary>
    public void SetMaskLayer(int layer)
    {
        didSetMaskLayerManually = true;
        if (blackMaskCanvas is not null) blackMaskCanvas.SortingOrder = layer;
    }

    public void SetMaskVisibility(bool show)
    {
        Mask = show;
        blackBgObject?.Object.SetActive(show);
        maskObject?.Object.SetActive(show);
        if (show && !didSetMaskLayerManually && blackMaskCanvas is not null && PopupService.Instance is { } popups)
            blackMaskCanvas.SortingOrder = Math.Max(MaskLayer, popups.CurrentDepth);
    }

    // ---- Named by the template as listeners of the hole ----

    public void OnMaskClick()
    {
        HideMask();
        OnMaskCircleClick?.Invoke();
    }

    public void OnMaskEnter() => OnMaskEnterCallback?.Invoke();
    public void OnMaskExit() => OnMaskExitCallback?.Invoke();
}
