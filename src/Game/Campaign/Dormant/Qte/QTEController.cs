using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>A needle runs to and fro on a bar; it has to be stopped in the middle. Each hit makes the deed stronger.</summary>
public sealed class QTEController : QTEWidget
{
    const float Speed = 1.2f, Delay = .25f;

    public SceneObject area = null!, needle = null!;   // its template names all three
    public Label stageText = null!;

    /// <summary>How good the squire is at it, 0 to 10.</summary>
    public float level = 5;

    ActionQTE3Data data = new(0);
    int stage, multiplier;
    float point, direction, wait;

    QTEStage Stage => data.m_QTEStages[stage];

    protected override void Begin()
    {
        data = new(level);
        (stage, multiplier, point, direction, wait) = (0, 1, 0, 1, Delay);
        StartRound();
    }

    void StartRound()
    {
        var place = area.Rect!;   // it lies on a canvas
        place.AnchorMin = place.AnchorMin with { X = Stage.GetAreaBoundingPoint(false) };
        place.AnchorMax = place.AnchorMax with { X = Stage.GetAreaBoundingPoint(true) };
        stageText.Text = $"{LocalizationService.GetLocalizedText("levelAbbrText")} {multiplier.ToString(CultureInfo.InvariantCulture)}";
    }

    protected override void Tick()
    {
        if (wait > 0)
        {
            wait -= Time.RealDelta;
            IsRunning = wait <= 0;
        }
        if (!IsRunning) return;
        point += Speed * direction * Time.RealDelta;
        if (point is < 0 or > 1)
        {
            SoundService.Instance?.PlaySFX(point > 1 ? "SFX_cam_QTE_tick" : "SFX_cam_QTE_tock");
            point = Math.Clamp(point > 1 ? 2 - point : -point, 0, 1);
            direction = -direction;
        }
        var place = needle.Rect!;   // likewise
        place.AnchorMin = place.AnchorMin with { X = point };
        place.AnchorMax = place.AnchorMax with { X = point };
    }

    public override void Tap()
    {
        if (!IsRunning) return;
        bool isHit = Stage.IsPointInArea(point);
        Mark(isHit);
        if (isHit) multiplier++;
        if (isHit && stage + 1 < data.m_QTEStages.Count)
        {
            stage++;
            StartRound();
        }
        else End(new(multiplier, multiplier, Color.Black));
    }
}
