namespace Fallowmere.Campaign;

/// <summary>
/// One movement of a unit, with the two moments at which the rules go on. It listens from the start, since in a slow frame both moments
/// may have passed at once; and it gives up after a while, since no missing mark in an animation may end a battle.
/// </summary>
public sealed class Movement
{
    const double Patience = 6;

    readonly UnitVisual? visual;
    readonly CampaignSpriteStates state;
    readonly GameEvent effects;
    readonly IntValueEvent ends;
    readonly double patienceEnds = Time.Now + Patience;
    bool hasEffect, hasEnded;

    /// <param name="begin">Asks the picture for the movement.</param>
    public Movement(UnitVisual? visual, CampaignSpriteStates state, Action<UnitVisual> begin)
    {
        this.visual = visual = visual.Live();
        this.state = state;
        effects = visual?.OnEffectEvent ?? new();
        ends = visual?.OnAnimationEndEvent ?? new();
        if (visual is null)
        {
            hasEffect = hasEnded = true;
            return;
        }
        effects.Add(HearEffect);
        ends.Add(HearEnd);
        begin(visual);
    }

    public Wait Effect => Wait.Until(() => hasEffect || HasEnded);
    public Wait End => Wait.Until(() => HasEnded);

    bool HasEnded
    {
        get
        {
            // Who has taken the event away for a while will put it back and raise it.
            if (!hasEnded && (visual!.IsDestroyed || Time.Now > patienceEnds && visual.OnAnimationEndEvent == ends))   // only without one it has ended from the start
            {
                RuntimeConsole.Warning($"{visual.Object.Path} has not told the end of {state}");
                Finish();
            }
            return hasEnded;
        }
    }

    void HearEffect() => hasEffect = true;

    void HearEnd(int ended)
    {
        if ((CampaignSpriteStates)ended == state || (CampaignSpriteStates)ended is CampaignSpriteStates.HURT or CampaignSpriteStates.KO) Finish();   // a blow breaks it off
    }

    void Finish()
    {
        hasEnded = true;
        effects.Remove(HearEffect);
        ends.Remove(HearEnd);
    }
}
