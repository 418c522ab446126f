/*
 * Sends a row of runners along a bar and counts those caught between two posts. Begin sets the
 * posts and copies one runner for each entry of _IndicatorData; Tick moves them, and Tap tries to
 * catch one. Both hand a runner to Judge, which hides it, so that it no longer counts as moving
 * and is judged just once. When all are judged, End reports the result.
 */
namespace Fallowmere.Campaign;

/// <summary>Runners set out one after the other; each has to be caught between the two posts.</summary>
public sealed class QTEPanelController2 : QTEWidget
{
    public SceneObject runner = null!, zone = null!;   // its template names both

    /// <summary>The posts, as shares of the way.</summary>
    public float StartingPoint = .5f, EndingPoint = .7f, DefaultMultiplier = 1;
    public List<IndicatorData> _IndicatorData = [];

    readonly List<Indicator> indicators = [];
    int successes, failures;

    sealed class Indicator
    {
        public required SceneObject IndicatorObject;
        public required IndicatorData Data;
        public float CurrTime, Point;
        public bool IsMoving => CurrTime > Data.AppearanceTime && IndicatorObject.ActiveSelf;
    }

    protected override void Begin()
    {
        (successes, failures) = (0, 0);
        var posts = zone.Rect!;   // it lies on a canvas
        posts.AnchorMin = posts.AnchorMin with { X = StartingPoint };
        posts.AnchorMax = posts.AnchorMax with { X = EndingPoint };
        foreach (var data in _IndicatorData)
        {
            var one = runner.Copy(runner.Parent, active: true);
            one.Need<Image>().Color = data.qteColor;
            indicators.Add(new() { IndicatorObject = one, Data = data });
        }
        IsRunning = true;
    }

    protected override void Tick()
    {
        if (!IsRunning) return;
        // The length of the way in world units turns Speed into a share of it: on a way of 30, a
        // speed of 15 covers half in a second.
        float way = runner.Parent!.Rect!.Width / Canvas.UnitsPerWorld;   // it runs on a canvas
        foreach (var indicator in indicators)
        {
            indicator.CurrTime += Time.RealDelta;
            if (!indicator.IsMoving) continue;
            indicator.Point += indicator.Data.Speed * Time.RealDelta / way;
            var place = indicator.IndicatorObject.Rect!;   // likewise
            place.AnchorMin = place.AnchorMin with { X = indicator.Point };
            place.AnchorMax = place.AnchorMax with { X = indicator.Point };
            if (indicator.Point >= 1) Judge(indicator, isCaught: false);
        }
    }

    public override void Tap()
    {
        // Takes the first moving runner in the order of the list, not the one nearest to the
        // posts. A tap while none is moving costs nothing; one outside the posts loses that
        // runner.
        if (IsRunning && indicators.Find(one => one.IsMoving) is { } first) Judge(first, first.Point > StartingPoint && first.Point < EndingPoint);
    }

    void Judge(Indicator indicator, bool isCaught)
    {
        indicator.IndicatorObject.SetActive(false);
        if (isCaught) successes++;
        else failures++;
        // Goes by the number of catches, not by which runner was caught: after two, the second
        // entry's multiplier and colour hold.
        var best = successes > 0 ? _IndicatorData[successes - 1] : null;
        Mark(isCaught, isCaught ? FormattableString.Invariant($"x{best!.Multiplier}") : null);   // one has just been caught
        if (successes + failures == indicators.Count) End(new(successes, best?.Multiplier ?? DefaultMultiplier, best?.qteColor ?? Color.Black));
    }
}
