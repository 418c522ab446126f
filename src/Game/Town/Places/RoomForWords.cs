namespace Fallowmere.Town;

/// <summary>The plates along the lower edge of a place: where people's words stand there, they give way, or half a word of each would look out beside them.</summary>
public sealed class RoomForWords : Component
{
    const float Fades = .15f;

    protected override void LateTick() =>
        Object.Need<CanvasGroup>().Alpha += (TownController.Instance?.townSayDialogue is { IsBelow: true } ? -1 : 1) * Time.RealDelta / Fades;
}
