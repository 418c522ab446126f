using System.Numerics;

namespace Fallowmere.Shell;

/// <summary>The menu's button grows a little under the pointer, about its middle.</summary>
public sealed class TownMenuButtonUX : Component, IPointerEnter, IPointerExit
{
    const float Growth = 20, Seconds = .5f;
    const string ScaleTween = "ScaleDown";

    Vector2 resting;

    protected override void OnActivated() => resting = Object.Rect!.Size;   // a button lies on a canvas

    protected override void OnDeactivated()
    {
        Tween.Stop(Object, ScaleTween);
        Object.Rect!.Size = resting;   // as above
    }

    public void OnPointerEnter(UiEvent? data) => Resize(resting + new Vector2(Growth), Ease.OutBack);
    public void OnPointerExit(UiEvent? data) => Resize(resting, Ease.OutQuart);

    void Resize(Vector2 size, Func<float, float> curve)
    {
        var place = Object.Rect!;   // as above
        Tween.Stop(Object, ScaleTween);
        Tween.Value(Object, place.Size, size, Seconds, now => place.Size = now).Eased(curve).Named(ScaleTween).InRealTime();
    }
}
