using Fallowmere.Campaign;
using Fallowmere.Shell;

namespace Fallowmere.Tutorial;

/// <summary>What a step of a lesson can do to a battle. Each lasts until the player, or the battle, has done his part.</summary>
public sealed class BattleLesson(CampaignController battle)
{
    /// <summary>So often must the boss stand the last blow.</summary>
    const int Sturdy = 4;

    /// <summary>Lets the battle go on that an earlier step has stopped.</summary>
    Action? release;

    public CampaignController Battle => battle;
    public string Step { get; set; } = "";
    public WarningTransitionController Warning => Hud.m_WarningTransitionController!;   // the screen of the battle has one

    CampaignUIController Hud => battle.m_CampaignUIController!;   // nobody is taught without a screen

    // ---- Words ----

    /// <summary>The step's own. From here on nobody makes remarks.</summary>
    public IEnumerator<Wait> Say()
    {
        if (battle.banterSystem is { } banter) banter.isActive = false;
        return Say(CampaignDataContainer.Instance?.campaignStageDialogue?.GetDialogueSet(Step));
    }

    public IEnumerator<Wait> Say(DialogueSet? said)
    {
        bool isOver = false;
        battle.SetControlsActive(false);
        battle.sayDialogue?.OnCampaignDialogueEnded.Once(() => isOver = true);
        if (!battle.SayDialogue(new(said?.dialogues.Select(line => new CampaignSayParams(line.speaker, line.line, line.va)) ?? []), autoPlay: false, forcePlay: true)) yield break;
        yield return Wait.Until(() => isOver);
    }

    // ---- The player's part ----

    /// <summary>A light on one skill, until he has used it.</summary>
    /// <param name="rests">Another one, which stays off until the next lesson about a skill is over.</param>
    public IEnumerator<Wait> Teach(int skill, int? rests = null) => Point(Hud.m_skillButtons[skill], null, rests is { } other ? Hud.m_skillButtons[other].m_Button : null);

    /// <param name="instead">What the button does; null for its own.</param>
    public IEnumerator<Wait> Point(SkillButton skill, Action? instead, Button? rests = null)
    {
        yield return Wait.Until(() => battle.CampaignState == CampaignStates.SELECTING_ACTION);   // a quick player has chosen before he was spoken to
        var button = skill.m_Button!;   // its template names it
        bool isPressed = false;
        battle.OnAnyButtonPressedEvent.Once(() => isPressed = true);
        battle.SetControlsActive(true);
        foreach (var other in Controls) other.Override(new(this) { Interactable = other == button, Click = other == button ? instead : null });
        var light = CircleMaskHandler.Needed;
        light.OnMaskCircleClick.Add(button.Click);
        light.ShowMask(button.Object);
        skill.OnPointerEnter(null);   // so the screen tells what it does
        yield return Wait.Until(() => isPressed);
        light.OnMaskCircleClick.Remove(button.Click);
        light.HideMask();
        foreach (var other in Controls)
            if (other != rests) other.Release(this);
    }

    IEnumerable<Button> Controls => Hud.m_skillButtons.Append(Hud.m_MobileLimitBreakButton).Select(skill => skill?.m_Button).OfType<Button>();

    /// <summary>A turn of his own. The one skill stays off until the next wave.</summary>
    public IEnumerator<Wait> LeaveToPlayer(int but)
    {
        var button = Hud.m_skillButtons[but].m_Button!;
        button.Override(new(this) { Interactable = false });
        battle.OnWaveStartEvent.Once(_ => button.Release(this));
        battle.SetControlsActive(true);
        return GoOnUntil(battle.OnTurnEndEvent);
    }

    /// <summary>The knight is down, and a last cheer is all there is. Nobody else has a turn.</summary>
    public IEnumerator<Wait> TeachLastCheer(int skill)
    {
        var squire = battle.squire!;   // without him there is no battle
        if (battle.banterSystem is { } banter) banter.isActive = true;
        squire.Play(CampaignSpriteStates.CHARGE);
        return Point(Hud.m_skillButtons[skill], () =>
        {
            battle.selectedAction = squire.actions[skill];
            battle.selectedAction.forcedUltimate = true;
            battle.characterTurnSequence.AddRange([squire, battle.knight!]);   // likewise
            battle.OnAnyButtonPressedEvent.Invoke();
            battle.ChangeState(CampaignStates.RESOLVING_ACTIONS);
        });
    }

    // ---- The battle's part ----

    /// <summary>It goes on, if it was stopped, until this happens.</summary>
    public IEnumerator<Wait> GoOnUntil(GameEvent moment)
    {
        bool isThere = false;
        moment.Once(() => isThere = true);
        return GoOnUntil(() => isThere);
    }

    public IEnumerator<Wait> GoOnUntil(WaveStartEvent moment)
    {
        bool isThere = false;
        moment.Once(_ => isThere = true);
        return GoOnUntil(() => isThere);
    }

    IEnumerator<Wait> GoOnUntil(Func<bool> isThere)
    {
        release?.Invoke();
        release = null;
        yield return Wait.Until(isThere);
        yield return Wait.Frame;   // what the battle does at that moment comes first
    }

    /// <summary>Stops it when somebody has done what he does next, or when the turn is over.</summary>
    public IEnumerator<Wait> HoldAfter(CampaignCharacterController? unit)
    {
        bool isDone = false;
        battle.OnAssignCurrentAction += Hold;
        battle.OnTurnEndEvent.Once(End);
        yield return Wait.Until(() => isDone);
        battle.OnAssignCurrentAction -= Hold;
        battle.OnTurnEndEvent.Remove(End);

        void End() => isDone = true;

        void Hold(CampaignAction action)
        {
            if (action.Source != unit) return;
            var kept = action.OnActionCompleteEvent;
            action.OnActionCompleteEvent = new();
            action.OnActionCompleteEvent.Add(_ => isDone = true);
            release = () =>
            {
                action.OnActionCompleteEvent = kept;
                kept.Invoke([action]);
            };
        }
    }

    /// <summary>The boss is announced, and does not come.</summary>
    public IEnumerator<Wait> HoldWarning()
    {
        yield return Wait.For(GoOnUntil(Warning.OnTransitionStartEvent));
        release = Warning.m_Callback;
        Warning.m_Callback = null;
    }

    public IEnumerator<Wait> SeeWarningOut()
    {
        bool isOver = false;
        Warning.OnTransitionEndEvent.Once(() => isOver = true);
        yield return Wait.Until(() => isOver);
    }

    /// <summary>A blow that nobody has planned, and that leaves just so much.</summary>
    public IEnumerator<Wait> Strike(int place, CampaignCharacterController? victim, int leaves)
    {
        if (battle.enemyPositions[place].AssignedCharacterController is not { } boss || victim is null) yield break;
        boss.CharacterData.MaxHP = boss.CharacterData.HP = Math.Max(boss.CharacterData.MaxHP, Sturdy * QLUtilities.GetAtk());   // whatever the knight has trained
        boss.CurrentCampaignAction = boss.actions[0];
        boss.CurrentCampaignAction.Target = victim;
        var blow = boss.Play(CampaignSpriteStates.ATTACK);
        yield return blow.Effect;
        victim.ReceiveDamage(victim.CharacterData.HP - leaves, HitType.HeavyPound);
        yield return blow.End;
        yield return Wait.Until(() => !victim.IsHurt);
        if (leaves > 0) yield return victim.Play(CampaignSpriteStates.KO).End;
    }
}
