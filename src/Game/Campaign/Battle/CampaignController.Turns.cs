/*
 * Runs a turn from the player's choice to its end. SelectAction fills characterTurnSequence and
 * changes the state, which starts ResolveActions; that takes one unit after another from the front
 * and waits for its action. When nobody is left, it goes back to the selection or hands over to
 * EndWave or Lose. Damage, cheering and wishes for banter are gathered on the way: EndTurnUpdate
 * evaluates the first two, BeginSelection the last.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Campaign;

// A turn: the player chooses, then all act one after the other.
public sealed partial class CampaignController
{
    /// <summary>
    /// Seconds before the first action, and after each one.
    /// </summary>
    const double FirstDelay = .5, Delay = 1;
    const float IdleTime = 30;
    static readonly Color DamageColor = new(1, .27f, .2f), HealColor = new(.4f, .9f, .35f);

    static readonly int[] Bandits = [13, 14, 15, 23, 24, 25, 27, 28, 29];

    /// <summary>What is talked about at the next choice, the most important first.</summary>
    static readonly string[] SpecialBanter = ["bandit_first_attack", "slime_boss_summon", "wolf_boss_summon", "bandit_boss_summon", "first_barrier"];

    static readonly Dictionary<int, string> SummonBanter = new()
    {
        [17] = "slime_boss_summon", [18] = "slime_boss_summon", [19] = "wolf_boss_summon", [20] = "wolf_boss_summon",
        [21] = "bandit_boss_summon", [22] = "bandit_boss_summon",
    };

    /// <summary>
    /// Set when a unit with this MobID dies. The ids 18, 20 and 22 share the summon lines above but
    /// set nothing here.
    /// </summary>
    static readonly Dictionary<int, string> BossesDefeated = new() { [17] = "SlimeBossDefeated", [19] = "WolfBossDefeated", [21] = "BanditBossDefeated" };

    /// <summary>Who still acts in this turn, in order.</summary>
    [NotAuthored] public List<CampaignCharacterController> characterTurnSequence = [];

    /// <summary>
    /// Kept after the turn, because BeginSelection looks at it to see whether a limit break was
    /// just used and the second lesson is due.
    /// </summary>
    [NotAuthored] public CampaignAction? selectedAction;

    /// <summary>Of the button pressed last; -1 before the first.</summary>
    [NotAuthored] public int selectedActionIndex = -1;

    readonly List<CampaignAction> pendingActions = [];
    /// <summary>
    /// A set, so a line asked for by several events in one turn is still one wish.
    /// </summary>
    readonly HashSet<string> requestedBanter = [];
    /// <summary>
    /// Lets WhyLost name a skill that the squire has not tried.
    /// </summary>
    readonly HashSet<Type> usedSkills = [];
    /// <summary>
    /// The sum for each enemy hit in this turn; the number of entries is therefore the number of
    /// enemies damaged.
    /// </summary>
    readonly Dictionary<CampaignCharacterController, int> damageRecievedThisTurnDict = [];
    bool cheerUsed, isGoldMentioned, hasGivenUp;

    /// <summary>How many are over, in all waves.</summary>
    public int TurnsPassed { get; private set; }
    float idleTime;

    /// <summary>Only those are left who wait for the end of the turn.</summary>
    public bool HaveAllActed => characterTurnSequence.Count == 0 && CurrentAction is null;

    /// <summary>
    /// END is final: later calls change nothing and raise no event. Entering RESOLVING_ACTIONS
    /// starts the routine, so characterTurnSequence must be filled before.
    /// </summary>
    public void ChangeState(CampaignStates state)
    {
        if (CampaignState == CampaignStates.END) return;
        CampaignState = state;
        if (state == CampaignStates.SELECTING_ACTION) BeginSelection();
        else SetControlsActive(false);
        if (state == CampaignStates.RESOLVING_ACTIONS) StartRoutine(ResolveActions());
        OnCampaignStateChangedEvent.Invoke();
    }

    // ---- The player's choice ----

    void BeginSelection()
    {
        idleTime = 0;
        SetControlsActive(true);
        if (HasTutorial) EventSystem.Current.HoldClicks();   // the lesson speaks in a moment, and whoever presses on and on would act unread
        // At most one branch speaks: the lessons go before special banter, and that before the
        // reminder of gold left lying.
        if (limitBreakTutorial is not null && !HasTutorial && hasLimitBreakSkill && IsCharged && !IsKnown(LimitBreakTutorial.First)) limitBreakTutorial.StartTutorial1();
        else if (limitBreakTutorial is not null && selectedAction is { limitBreakMode: true } && IsKnown(LimitBreakTutorial.First) && !IsKnown(LimitBreakTutorial.Second)) limitBreakTutorial.StartTutorial2();
        else if (Array.Find(SpecialBanter, requestedBanter.Contains) is { } banter && banterSystem?.PlaySpecialDialogue(banter) == true)
            StartRoutine(HearOut(banterSystem));
        else if (!isGoldMentioned && goldpots.Count > 0 && CurrentWaveIndex == Stage.waves.Count - 1 && GetCharactersOfSide(BattleSide.ENEMY).Count == 1)
            isGoldMentioned = banterSystem?.PlayGenericBanter("gold_left") ?? false;   // while there is still time for it
        // EndTurnUpdate has read this by now. Wishes that were not spoken are dropped as well, and
        // have to be made again by a new event.
        cheerUsed = false;
        requestedBanter.Clear();
    }

    /// <summary>The controls come back when all is said.</summary>
    IEnumerator<Wait> HearOut(BanterSystem banter)
    {
        SetControlsActive(false);
        yield return Wait.Until(() => !banter.IsDialogPlaying);
        // The battle may have left the selection during the talk, and only there may the controls
        // be open.
        if (CampaignState == CampaignStates.SELECTING_ACTION) SetControlsActive(true);
    }

    /// <summary>
    /// With two enemies, healing gives the order squire, enemy, enemy, knight; cheering gives
    /// enemy, enemy, squire, knight. Presses at the wrong time, or on an action that is not ready,
    /// are ignored.
    /// </summary>
    public void SelectAction(int index)
    {
        if (CampaignState != CampaignStates.SELECTING_ACTION || !isControlsActive || squire?.actions.ElementAtOrDefault(index) is not { } action) return;
        if (!action.IsReady(limitBreakMode)) return;
        selectedAction = action;
        selectedActionIndex = index;
        usedSkills.Add(action.GetType());
        // The action keeps the mode of this moment, since a drop in charge resets the controller's
        // own flag.
        action.limitBreakMode = limitBreakMode;
        if (limitBreakMode) campaignAchievementManager.UnlockAchievementUseLimitBreak(index);

        // He cheers just before the knight strikes.
        if (action is not CheerAction) characterTurnSequence.Add(squire);
        characterTurnSequence.AddRange(GetCharactersOfSide(BattleSide.ENEMY));
        if (action is CheerAction) characterTurnSequence.Add(squire);
        characterTurnSequence.Add(knight!);   // there is a squire, so there is a knight
        OnAnyButtonPressedEvent.Invoke();
        ChangeState(CampaignStates.RESOLVING_ACTIONS);
    }

    protected override void Tick()
    {
        if (CampaignState != CampaignStates.SELECTING_ACTION || banterSystem is { IsDialogPlaying: true }) return;
        // Time during a dialogue does not count. After 30 seconds the count starts over, so a
        // player who goes on waiting gives the remark another chance.
        idleTime += Time.Delta;
        if (idleTime < IdleTime) return;
        idleTime = 0;
        Banter("idle");
    }

    // ---- All others ----

    IEnumerator<Wait> ResolveActions()
    {
        yield return Wait.Seconds(FirstDelay);
        while (true)
        {
            m_CampaignUIController?.HideReport();
            // Losing goes before winning: if the knight falls together with the last enemy, the
            // battle is lost.
            bool isLost = squire is not { IsAlive: true } || knight is not { IsAlive: true };
            bool isOver = isLost || CheckIfAllInSideIsDead(BattleSide.ENEMY);
            // Those who have not acted yet lose their move once the outcome is clear.
            if (isOver) characterTurnSequence.Clear();
            if (characterTurnSequence.Count == 0)
            {
                // Whoever stepped forward goes back first, and may bring down the last enemy on the way.
                if (pendingActions.Count > 0 && !isLost)
                {
                    yield return Wait.Until(() => pendingActions.Count == 0);
                    // Back to the top, because what was pending may have killed someone and so
                    // changed the outcome.
                    continue;
                }
                if (isOver)
                {
                    StartRoutine(isLost ? Lose(WhyLost) : EndWave());
                    yield break;
                }
                // Cooldowns and statuses are brought up to date before the controls open. A
                // finished wave does not pass here, as EndWave makes this call itself.
                EndTurnUpdate();
                ChangeState(CampaignStates.SELECTING_ACTION);
                OnTurnEndEvent.Invoke();
                yield break;
            }
            var unit = characterTurnSequence[0];
            characterTurnSequence.RemoveAt(0);
            // A unit without an action is passed over, and without the pause.
            if (unit.GetAction() is not { } action) continue;
            CurrentAction = action;
            yield return Wait.For(Resolve(action));
            yield return Wait.Seconds(Delay);
            // Held until the pause is over, so HaveAllActed does not become true while the last
            // action is still being shown.
            CurrentAction = null;
        }
    }

    IEnumerator<Wait> Resolve(CampaignAction action)
    {
        object?[]? outcome = null;
        void End(object?[] parameters) => outcome = parameters;
        var complete = action.OnActionCompleteEvent;   // a tutorial may swap it in the next line, and raise this one when it is ready
        // Added before Do, as an action may complete within that very call.
        complete.Add(End);
        OnAssignCurrentAction?.Invoke(action);
        if (action is HealAction && action.Source == squire) Banter("healing");
        cheerUsed |= action is CheerAction;
        action.Do();
        yield return Wait.Until(() => outcome is not null);
        complete.Remove(End);

        // A loot action reports two values here, and true as the second means that a barrier
        // broke.
        if (action is LootAction && outcome is [_, true]) campaignAchievementManager.UnlockAchievementBarrierBreak();
        if (action is SummonAction && SummonBanter.TryGetValue(action.Source.CharacterData.MobID, out string? summon) && !IsKnown(summon)) requestedBanter.Add(summon);
        if (action is BarrierAction && !IsKnown("first_barrier")) requestedBanter.Add("first_barrier");
    }

    /// <summary>Something that goes on while others act. The turn does not end before it.</summary>
    public void AddPendingAction(CampaignAction action, IEnumerator<Wait> steps)
    {
        // Listed before its routine starts, so that ResolveActions cannot end the turn in between.
        pendingActions.Add(action);
        StartRoutine(Finish());

        IEnumerator<Wait> Finish()
        {
            yield return Wait.For(StartRoutine(steps));   // a routine of its own: an error ends only that one
            pendingActions.Remove(action);
        }
    }

    void EndTurnUpdate()
    {
        TurnsPassed++;
        foreach (var unit in battleCharacters)
        {
            // Healing comes before the durations go down, so regeneration still works in its last
            // turn. The dead are not healed, but their statuses and cooldowns run on.
            if (unit.IsAlive && unit.Statuses.FindStatusEffectObject(StatusEffect.Regeneration) is { } regeneration) unit.Heal((int)regeneration.value1);
            unit.Statuses.DecreaseAllStatusDurations(1);
            foreach (var action in unit.actions)
                if (action.CurrentCooldown > 0) action.CurrentCooldown--;
            unit.mobBehavior?.EndTurnUpdate();
        }
        // Max would throw on an empty table. It takes the highest sum of a single enemy: hits of
        // 120 and 90 on one make 210 and reach the 200 needed, but spread over two enemies they do
        // not.
        if (damageRecievedThisTurnDict.Count > 0) campaignAchievementManager.TryUnlockAchievementDamageTurn(damageRecievedThisTurnDict.Values.Max());
        if (cheerUsed) campaignAchievementManager.UnlockAchievementCheeredOnOneEnemy(damageRecievedThisTurnDict.Count);
        damageRecievedThisTurnDict.Clear();
        UpdateUI();
    }

    // ---- What happens to the units ----

    void OnDamageReceived(CampaignCharacterController unit, int damage, CampaignCharacterController? source)
    {
        m_CampaignUIController?.SpawnInfoParticle(unit, damage.ToString(CultureInfo.InvariantCulture), DamageColor, state: 2, delay: .1f);
        if (unit.BattleSide == BattleSide.ENEMY) damageRecievedThisTurnDict[unit] = damageRecievedThisTurnDict.GetValueOrDefault(unit) + damage;
    }

    void OnKnightHurt(CampaignCharacterController unit, int damage, CampaignCharacterController? source)
    {
        // Only notes the wish; the line is spoken at the next choice. Damage without a source
        // counts for nothing here.
        if (source is not null && Bandits.Contains(source.CharacterData.MobID) && !IsKnown("bandit_first_attack")) requestedBanter.Add("bandit_first_attack");
    }

    void OnHealed(CampaignCharacterController unit, int amount, int before)
    {
        m_CampaignUIController?.SpawnInfoParticle(unit, amount.ToString(CultureInfo.InvariantCulture), HealColor, state: 3);
        if (unit != knight) return;
        // Health before the healing equal to the maximum means that the knight had no need of it.
        campaignAchievementManager.TryUnlockAchievementHealTurn(amount, before == unit.CharacterData.MaxHP);
        Banter("healed");
    }

    void OnEnemyKilled(CampaignCharacterController unit)
    {
        // Taken off at once, so that a unit yields its gold and its kill only once.
        unit.OnDeathEvent -= OnEnemyKilled;
        if (BossesDefeated.TryGetValue(unit.CharacterData.MobID, out string? variable)) VNDataManager.Instance?.SetData(variable, true);
        SpawnGoldPot(unit);
        campaignAchievementManager.UnlockAchievement69Kills();
    }

    // ---- Gold ----

    void SpawnGoldPot(CampaignCharacterController unit)
    {
        int gold = unit.CharacterData.Gold;
        // Next(2, 4) gives 2 or 3. With 5000 gold there are 3 pots of 1666 each, as the division
        // rounds down. Without gold there are no pots, and the loop that divides by their number
        // does not run.
        int pots = gold switch { <= 0 => 0, <= 2000 => 1, <= 4000 => Chance.Rules.Next(2, 4), <= 6000 => 3, _ => 4 };
        for (int i = 0; i < pots; i++)
        {
            var pot = goldPotTemplate?.Copy(active: true);
            if (pot is not null) pot.Position = unit.Object.Position;
            var animation = pot?.Get<GoldPotAnimationController>();
            animation?.Init();
            // Added even if there is no template to show, so the gold does not depend on the
            // picture.
            goldpots.Add(new(gold / pots, animation));
        }
    }

    public void AddGold(int amount, bool targetHasBarrier)
    {
        // Added up as long, so the sum stops at int.MaxValue instead of turning negative.
        CurrentRecievedGold = (int)Math.Min((long)CurrentRecievedGold + amount, int.MaxValue);
        campaignAchievementManager.TryUnlockAchievementLootTurn(amount, targetHasBarrier);
        m_CampaignUIController?.SetGold(CurrentRecievedGold);
    }

    /// <summary>
    /// Lose calls this before Settle reads the sum, so the half that a defeat would leave is half
    /// of nothing.
    /// </summary>
    void ResetGold()
    {
        CurrentRecievedGold = 0;
        m_CampaignUIController?.SetGold(0);
    }

    public void OnLoot() => Banter("loot");
}
