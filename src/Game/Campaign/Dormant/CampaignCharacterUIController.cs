using System.Numerics;

namespace Fallowmere.Campaign;

/// <summary>A unit on a canvas, which does what the one in the field does. It jumps to places of the canvas.</summary>
public sealed class CampaignCharacterUIController : AnimatedVisual
{
    static readonly Vector2 Forward = new(520, 0);

    public CanvasGroup canvasGroup = null!;   // its template names both
    public Image characterSpriteImage = null!;

    protected override Color Tint { get => characterSpriteImage.Color; set => characterSpriteImage.Color = value; }

    public void JumpIn() => JumpToPosition(Forward);
    public void JumpBack() => JumpToPosition(Vector2.Zero);

    public override void JumpToPosition(Vector2 position)
    {
        var place = Object.Rect!;   // on a canvas all have one
        StartRoutine(Jump(place.Position, position, to => place.Position = to));
    }

    public override void FadeSprite() => StartRoutine(FadeOut());

    IEnumerator<Wait> FadeOut()
    {
        while (canvasGroup.Alpha > 0)
        {
            canvasGroup.Alpha -= FadeSpeed * Time.Delta;
            yield return Wait.Frame;
        }
    }

    public override void SetAlpha(float alpha) => canvasGroup.Alpha = alpha;
}
