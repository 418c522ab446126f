namespace Fallowmere.Town;

/// <summary>The name of a place, seen for a moment when the squire comes in.</summary>
public sealed class ArrivalTitle : Component
{
    const float Stays = 2.2f, Fades = .6f;

    protected override void OnActivated()
    {
        var group = Get<CanvasGroup>() ?? Add<CanvasGroup>();
        Tween.Stop(Object, nameof(ArrivalTitle));
        group.Alpha = 1;
        Tween.Value(Object, 1, 0, Fades, alpha => group.Alpha = alpha).After(Stays).Eased(Ease.Linear).Named(nameof(ArrivalTitle));
    }
}
