using System.Numerics;

namespace Fallowmere.Campaign;

/// <summary>A unit in the field. The body may run to its target; the object itself stays in its place.</summary>
public sealed class CharacterSpriteController : AnimatedVisual
{
    const float Gap = .35f;
    const int FrontRow = 30;

    public SpriteRenderer characterSpriteRenderer = null!;   // each template names it
    public SpriteRenderer? shadow;

    /// <summary>What runs to the target.</summary>
    public SceneObject? body;

    /// <summary>Half the width of the figure in world units: where others stop.</summary>
    public float girth = 1;
    public List<SceneObject> PlusLevelParticles = [];

    Vector2 goal;

    protected override SceneObject Middle => body ?? Object;
    protected override Color Tint { get => characterSpriteRenderer.Color; set => characterSpriteRenderer.Color = value; }

    /// <summary>Behind the back, where neither the face nor the attacker nor any words are.</summary>
    public Vector2 NumberPosition => Object.Position + new Vector2((girth * Object.WorldScale.X + Gap) * (isLookingRight ? -1 : 1), (SpeechBubbleReference.Position.Y - Object.Position.Y) * .35f);

    /// <summary>How much of the way to the target the body has gone, for the clips.</summary>
    public float Approach { set { if (body is not null) body.LocalPosition = goal * value; } }

    protected override void OnStarted() => StandInRow(0);

    // ---- Movements ----

    public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false)
    {
        base.ChangeState(newState, forceReset);
        bool attacks = newState is CampaignSpriteStates.ATTACK or CampaignSpriteStates.ATTACK2 or CampaignSpriteStates.CHARGEJUMP;
        if (attacks) goal = WayToTarget();
        StandInRow(attacks ? FrontRow : 0);
    }

    Vector2 WayToTarget()
    {
        if (characterController?.CurrentCampaignAction?.Target?.characterSpriteController.Live() is not CharacterSpriteController target || target == this) return default;
        var there = target.Object.Position - new Vector2((girth * Object.WorldScale.X + target.girth * target.Object.WorldScale.X + Gap) * (isLookingRight ? 1 : -1), 0);
        return Object.ToLocal(there);
    }

    /// <summary>Who stands farther down stands in front; who attacks stands before all.</summary>
    void StandInRow(int ahead)
    {
        int order = ahead - (int)MathF.Round(Object.Position.Y * 10);
        if (characterSpriteRenderer.SortingOrder == order) return;
        foreach (var part in Object.GetAllInChildren<WorldDrawable>(includeInactive: true)) part.SortingOrder = order;
    }

    public override void JumpToPosition(Vector2 offset)
    {
        var from = Object.Position;
        StartRoutine(Jump(from, from + offset, place => Object.Position = place));
    }

    public override void ActivatePlusLevelParticle(int level) => PlusLevelParticles.ElementAtOrDefault(level - 1)?.SetActive(true);

    public override void SpawnEffectAnimation(string effectName)
    {
        if (characterController is null || Resources.Find<SceneObject>("CampaignPrefabs/" + effectName) is not { } template) return;
        var effect = template.Copy(body ?? Object, active: true);
        foreach (var part in effect.GetAllInChildren<WorldDrawable>(includeInactive: true)) part.SortingOrder = characterSpriteRenderer.SortingOrder;
        effect.Get<ShieldAnimationController>()?.Init(characterController);
        if (effect.Get<SquireStandAnimationController>() is not { } spirit) return;
        effect.SiblingIndex = 0;   // behind him
        spirit.Init(characterController);
    }

    public override void FadeSprite()
    {
        foreach (var aura in PlusLevelParticles) aura.SetActive(false);
        StartRoutine(FadeOut());
    }

    IEnumerator<Wait> FadeOut()
    {
        while (characterSpriteRenderer.Color.A > 0)
        {
            SetAlpha(characterSpriteRenderer.Color.A - FadeSpeed * Time.Delta);
            yield return Wait.Frame;
        }
    }

    public override void SetAlpha(float alpha)
    {
        alpha = Math.Clamp(alpha, 0, 1);
        characterSpriteRenderer.Color = characterSpriteRenderer.Color.WithAlpha(alpha);
        if (shadow is not null) shadow.Color = shadow.Color.WithAlpha(alpha);
    }
}
