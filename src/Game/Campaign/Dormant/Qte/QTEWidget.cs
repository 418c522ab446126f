using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>A moment to be met by a tap: with Space, the pointer or a pad's button. It closes when it is over.</summary>
public abstract class QTEWidget : Popup
{
    const float Linger = 1;

    protected static readonly Color Hit = new(.45f, .8f, .35f), Miss = new(.85f, .28f, .28f);

    /// <summary>"HIT" or "MISS", where it happened.</summary>
    public SceneObject hitMarker = null!;   // each template names it

    /// <summary>Hears how it went, a second later.</summary>
    [NotAuthored] public Action<QTEResult>? QTEEnd;

    /// <summary>Not before the start, and not after the last tap.</summary>
    protected bool IsRunning { get; set; }

    protected override void OnStarted()
    {
        if (Open() is not { } keys) return;
        keys.AssignFunctions(KBKeyTypes.OnSpacePressed, Tap, "hintSelect");
        keys.AssignFunctions(KBKeyTypes.OnMouseButtonPressed, Tap, "");
        Begin();
    }

    protected abstract void Begin();
    public abstract void Tap();

    protected void Mark(bool isHit, string? text = null)
    {
        var mark = hitMarker.Copy(hitMarker.Parent, active: true);
        mark.Need<InfoParticleController>().Init(text ?? (isHit ? "HIT" : "MISS"), state: isHit ? 3 : 2, isHit ? Hit : Miss);
        SoundService.Instance?.PlaySFX(isHit ? "SFX_cam_QTE_successlv1" : "SFX_cam_QTE_fail");
    }

    protected void End(QTEResult result)
    {
        IsRunning = false;
        StartRoutine(Leave());

        IEnumerator<Wait> Leave()
        {
            yield return Wait.RealSeconds(Linger);
            Finish(() => QTEEnd?.Invoke(result), playSfx: false);
        }
    }
}
