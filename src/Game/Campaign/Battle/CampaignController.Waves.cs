/*
 * Takes a battle from its first unit to the player's choice of an action. LoadCharacters makes the
 * two friends and the first wave, connects their events, then leaves LoadOtherWaves running beside
 * it and hands over to NextWave. The two sides meet in the list of waves: SpawnWave appends a wave
 * only when it is complete and hidden, and NextWave waits until the one it needs is there.
 * NextWave then places, wakes and introduces the enemies, and gives control to the player by
 * changing the state to SELECTING_ACTION.
 */
using System.Globalization;
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Campaign;

// From the first unit to the moment in which the player may choose.
public sealed partial class CampaignController
{
    const float JumpTime = 1 / 3f;
    /// <summary>
    /// The highest of three stats counts, and the limit itself is enough: 3, 7 and 2 unlock the
    /// skill, 6, 6 and 6 do not.
    /// </summary>
    const int LimitBreakLevel = 7;

    /// <summary>What is said when enemies of these rows appear for the first time.</summary>
    static readonly (int[] Mobs, string Dialogue)[] FirstAppearances =
    [
        ([5, 6, 7], "tank_slime_first_appearance"),
        ([8, 9], "wolf_first_appearance"),
        ([10, 11], "healer_wolf_first_appearance"),
        ([12], "healer_wolf++_first_appearance"),
    ];

    /// <summary>
    /// Without story data everything counts as known, so that no first appearance is played.
    /// </summary>
    static bool IsKnown(string variable) => VNDataManager.Instance?.GetBool(variable) ?? true;

    IEnumerator<Wait> LoadCharacters()
    {
        mobSpawner.Battle = this;
        var friends = new List<LoadingMobTask>();
        // Paired by order alone: Choose puts the knight's row first, and alliedPositions must
        // begin with his place too.
        foreach (var (row, place) in Data!.playerUnits.Zip(alliedPositions))   // OnStarted has seen them
        {
            friends.Add(mobSpawner.SpawnAtSlot(place, BattleSide.PLAYER, row));
            yield return Wait.Frame;   // a unit takes its time to make; all at once would be felt
        }
        // Has to end before LoadOtherWaves starts, as the first list added becomes wave 0.
        yield return Wait.For(SpawnWave(Stage.waves[0]));
        // A scene without a BattleField passes; only one that exists and is not ready holds the
        // battle back.
        yield return Wait.Until(() => friends.TrueForAll(static task => task.isDone) && BattleField.Instance is not { IsReady: false });
        foreach (var (task, place) in friends.Zip(alliedPositions)) place.AssignedCharacterController = task.campaignCharacterController;
        // Matches exactly two places, both filled, knight first. A third place or a unit that was
        // not made ends in the exception.
        if (alliedPositions is not [{ AssignedCharacterController: { } knight }, { AssignedCharacterController: { } squire }])
            throw new InvalidOperationException("A battle needs the knight and the squire");
        (this.knight, this.squire) = (knight, squire);
        SetUpFriends(knight, squire);

        if (HasTutorial) tutorialManager!.SetActive(true);   // it has one
        else if (banterSystem is not null) banterSystem.isActive = true;
        StartRoutine(LoadOtherWaves());
        yield return Wait.For(Reveal());
        campaignAchievementManager.UnlockAchievementFirstCampaignAttempt();
        StartRoutine(NextWave());
    }

    IEnumerator<Wait> LoadOtherWaves()
    {
        // One after another, because a wave is added when its units are done: side by side, a
        // small wave could overtake a large one and take its index.
        foreach (var wave in Stage.waves.Skip(1)) yield return Wait.For(SpawnWave(wave));
    }

    /// <summary>
    /// Keeps a null for each place without a unit, so that an index in the finished list is also
    /// the index of the place. Zip stops at the shorter side: with 4 places, a fifth unit is never
    /// made.
    /// </summary>
    IEnumerator<Wait> SpawnWave(EnemyWave wave)
    {
        var tasks = new List<LoadingMobTask?>();
        foreach (var (place, entry) in enemyPositions.Zip(wave.units))
        {
            var task = mobSpawner.SpawnAtSlot(place, BattleSide.ENEMY, entry.mobID, entry.hideHP == 1);
            tasks.Add(task);
            if (task is not null) yield return Wait.Frame;
        }
        yield return Wait.Until(() => tasks.TrueForAll(static task => task is null or { isDone: true }));
        // Hidden until NextWave wakes them, since later waves are made while an earlier one is
        // being fought.
        foreach (var task in tasks) task?.campaignCharacterController?.Object.SetActive(false);
        waves.Add(tasks.ConvertAll(static task => task?.campaignCharacterController));
    }

    void SetUpFriends(CampaignCharacterController knight, CampaignCharacterController squire)
    {
        hasLimitBreakSkill = Math.Max(squire.CharacterData.Str, Math.Max(squire.CharacterData.Int, squire.CharacterData.Cha)) >= LimitBreakLevel;
        if (m_CampaignUIController is { } hud)
        {
            hud.m_characterStatCard1?.SetChargeBarActive(hasLimitBreakSkill);
            hud.m_characterStatCard1?.Init(squire.CharacterData);
            hud.m_characterStatCard2?.Init(knight.CharacterData);
            for (int i = 0; i < squire.actions.Count; i++)
            {
                // Each button needs its own copy. The lambdas would otherwise share i, and after a
                // loop over 3 actions every button would select 3.
                int index = i;
                hud.AddSkillButton(squire.actions[i].Name, () => SelectAction(index));
            }
            hud.m_MobileLimitBreakButton?.m_Button?.Clicked.Add(OnLimitBreakButtonPressedHandler);
        }
        foreach (var friend in new[] { squire, knight })
        {
            friend.fadeOnDeath = false;
            friend.DamageReceivedEvent += OnDamageReceived;
            friend.HealedEvent += OnHealed;
            friend.InitializeBehavior();
            battleCharacters.Add(friend);
            m_CampaignUIController?.InstantiateHealthBar(friend);
        }
        // Comes on top of OnDamageReceived, which the loop above has connected for both friends.
        knight.DamageReceivedEvent += OnKnightHurt;
        knight.CriticalHitEvent += _ => Banter("knight_critical_hit");
        knight.LowHPReachedEvent += _ => Banter("low_hp");
        knight.OnStatusEffectAppliedEvent += status =>
        {
            if (status is StatusEffect.Cheered) Banter("cheer");
            else if (status is StatusEffect.Protected) Banter("taunt");
        };
        squire.CriticalHitEvent += _ => Banter("squire_critical_hit");
        squire.OnChargeChangedEvent += OnChargeChangedHandler;
        UpdateUI();
    }

    void Banter(string id) => banterSystem?.PlayGenericBanter(id);

    /// <summary>The loading screen goes, and the field comes out of the dark.</summary>
    static IEnumerator<Wait> Reveal()
    {
        Popup.Find<RunningSquireLoadingScreen>()?.Close();
        if (TransitionHandler.Instance is not { } transition) yield break;
        // A transition still under way is waited for first, as only then is it certain whether the
        // screen stays black.
        yield return Wait.Until(() => !transition.Transitioning);
        if (transition.IsScreenBlack()) yield return Wait.For(transition.Light());
    }

    // ---- A wave ----

    IEnumerator<Wait> NextWave()
    {
        ChangeState(CampaignStates.TRANSISTIONING);
        var wave = Stage.waves[CurrentWaveIndex];
        m_CampaignUIController?.SetWave(CurrentWaveIndex + 1, Stage.waves.Count);
        // The wave's own music goes before the boss's, and that before the usual.
        SoundService.Instance?.PlayBGM(wave.bgm != "" ? wave.bgm : wave.HasBoss ? "BGMBattleBoss" : "BGMBattleNormal");

        // Wave 2 needs three lists. If loading is slower than the player, the battle waits here.
        yield return Wait.Until(() => waves.Count > CurrentWaveIndex);

        // The boss comes when the warning is over, unless a tutorial takes the callback and gives it back later.
        if (wave.HasBoss && m_CampaignUIController?.m_WarningTransitionController is { } warning)
        {
            bool isOver = false;
            warning.StartTransition(() => isOver = true);
            yield return Wait.Until(() => isOver);
        }
        var enemies = waves[CurrentWaveIndex];
        // A null clears its place of the unit before. Places beyond the end of the list keep what
        // they had.
        for (int i = 0; i < enemies.Count; i++) enemyPositions[i].AssignedCharacterController = enemies[i];   // all, as some look for their friends
        foreach (var enemy in enemies)
        {
            enemy?.Object.SetActive(true);
            if (enemy is not null) InitializeMob(enemy);
        }
        UpdateUI();   // some come with a condition
        if (m_CampaignUIController?.m_WaveTransitionController is { } banner)
        {
            bool isOver = false;
            string number = (CurrentWaveIndex + 1).ToString(CultureInfo.InvariantCulture);
            if (CurrentWaveIndex == 0) banner.StartTransition(LocalizationService.GetLocalizedText("battleText"), LocalizationService.GetLocalizedText("battleStartText"), () => isOver = true);
            else banner.StartTransition(LocalizationService.GetLocalizedText("waveText"), number, () => isOver = true);
            yield return Wait.Until(() => isOver);
        }
        yield return Wait.For(JumpInEnemies(enemies));
        // Speech is started before the event but waited for after it, so listeners hear of the
        // wave while the dialogue may still be playing.
        bool hasToListen = Greet(enemies);
        OnWaveStartEvent.Invoke(enemies);
        if (hasToListen) yield return Wait.Until(() => banterSystem is not { IsDialogPlaying: true });
        foreach (var enemy in enemies)
            if (enemy is not null) campaignAchievementManager.UnlockAchievementMeetDuskmaw(enemy.CharacterData.MobID);
        ChangeState(CampaignStates.SELECTING_ACTION);
    }

    /// <summary>Takes a new enemy into the battle.</summary>
    public void InitializeMob(CampaignCharacterController unit)
    {
        // Handlers are connected after InitializeBehavior, unlike those of the friends: what it
        // raises itself does not reach them.
        battleCharacters.Add(unit);
        m_CampaignUIController?.InstantiateHealthBar(unit);
        unit.InitializeBehavior();
        unit.DamageReceivedEvent += OnDamageReceived;
        unit.HealedEvent += OnHealed;
        unit.OnDeathEvent += OnEnemyKilled;
    }

    static IEnumerator<Wait> JumpInEnemies(List<CampaignCharacterController?> enemies)
    {
        // Moves after each frame and caps the share at 1, so units land exactly on their place:
        // with frames of 0.2 the shares are 0.6, then 1 instead of 1.2.
        for (float time = 0; time < JumpTime;)
        {
            yield return Wait.Frame;
            time += Time.Delta;
            foreach (var enemy in enemies)
                if (enemy is not null) enemy.Object.LocalPosition = Vector2.Lerp(CampaignSpawner.Outside, Vector2.Zero, Math.Min(1, time / JumpTime));
        }
    }

    /// <summary>The story first, then a remark in passing.</summary>
    /// <returns>The player is to hear it out.</returns>
    bool Greet(List<CampaignCharacterController?> enemies)
    {
        if (banterSystem is not { } banter) return false;
        // Wave index 0 asks for "start", index 1 for "start2". The first dialogue that plays ends
        // the search.
        if (banter.PlayStageStoryDialogue(CurrentWaveIndex == 0 ? "start" : $"start{CurrentWaveIndex + 1}")) return true;
        if (Stage.waves[CurrentWaveIndex].HasBoss && banter.PlayStageStoryDialogue("boss_encounter")) return true;
        foreach (var enemy in enemies)
        {
            if (enemy is null) continue;
            // With no match, Find returns a default tuple whose Dialogue is null; nothing is
            // thrown. Mob 9 gives "wolf_first_appearance".
            string? first = Array.Find(FirstAppearances, known => known.Mobs.Contains(enemy.CharacterData.MobID)).Dialogue;
            if (first is not null && !IsKnown(first) && banter.PlaySpecialDialogue(first)) return true;
        }
        if (enemies is not [{ } leader, ..]) return false;   // whoever stands there is the one talked about
        string kind = leader.m_enemyType?.ToString().ToLowerInvariant() ?? "";
        // Each remark is tried only if the one before was not played: the leader's kind, then
        // "level_start" in the first wave alone, then "wave_start". None of them holds up the
        // battle.
        if (!banter.PlayGenericBanter(kind) && (CurrentWaveIndex > 0 || !banter.PlayGenericBanter("level_start"))) banter.PlayGenericBanter("wave_start");
        return false;
    }
}
