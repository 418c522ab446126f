/*
 * Checks the rules of battle turn by turn, without a screen, by stepping a Battlefield at sixty
 * steps a second. Except for the check of the training table, the tests begin with Meet, which
 * starts a battle against chosen enemies, waits for the first choice and then overwrites their HP
 * and attack. Turn makes one choice and runs the battle on to the next, after which the test
 * compares HP, gold, statuses or the order in acted. The expected numbers follow from the training
 * level given to Meet, so a change to the training table moves many of them.
 */
using Fallowmere.Battles;
using Fallowmere.Campaign;

namespace Fallowmere.Game.Tests.Campaign;

/// <summary>Single turns, with enemies made to measure.</summary>
public sealed class BattleRulesTests : IDisposable
{
    /// <summary>
    /// The first four are skills for SelectAction. Slime is the number of an enemy for Meet and
    /// only happens to equal Cheer.
    /// </summary>
    const int Taunt = 0, Loot = 1, Heal = 2, Cheer = 3, Slime = 3;

    /// <summary>
    /// xUnit makes a new instance for each test case, so neither the battlefield nor the list of
    /// who acted is carried over.
    /// </summary>
    readonly Battlefield battles = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
    readonly List<string> acted = [];

    public void Dispose() => battles.Dispose();

    /// <summary>
    /// These shortcuts look the battle up again at each use. They hold only after Meet has begun
    /// one, and Enemy only for a place that Meet has filled.
    /// </summary>
    CampaignController Battle => battles.Battle;
    CampaignCharacterData Squire => Battle.squire!.CharacterData;
    CampaignCharacterData Knight => Battle.knight!.CharacterData;
    CampaignCharacterController Enemy(int place) => Battle.enemyPositions[place].AssignedCharacterController!;

    /// <summary>At the first choice of a battle against units of these rows, each with so much HP and attack.</summary>
    void Meet(int[] mobs, int hp = 1000, int attack = 0, int level = 4)
    {
        battles.Train(level, level, level);
        battles.Data.Choose(1);
        // Replaces the stage that Choose has just selected, so it must come after it and before
        // Begin. A 0 among the mobs leaves its place empty, and the others keep their index.
        battles.Data.SelectedCampaignStage = new() { waves = [new() { units = [.. mobs.Select(mob => new Unit { mobID = mob })] }], victoryGold = 800 };
        battles.Begin(seed: 1);
        WaitForChoice();
        foreach (var enemy in Battle.GetCharactersOfSide(BattleSide.ENEMY))
            (enemy.CharacterData.MaxHP, enemy.CharacterData.HP, enemy.CharacterData.Atk) = (hp, hp, attack);
        // Listens only from the first choice on, so acted starts with the first Turn. Whoever
        // stands in no enemy place gets -1 from FindIndex, hence "Squire-1" and "Dizi-1", the
        // latter being the knight.
        Battle.OnAssignCurrentAction += action => acted.Add(action.Source.Name + Array.FindIndex([.. Battle.enemyPositions], place => place.AssignedCharacterController == action.Source));
    }

    void WaitForChoice()
    {
        for (int i = 0; Battle.CampaignState != CampaignStates.SELECTING_ACTION; i++)
        {
            // 6000 steps are 100 seconds of battle. A battle that is stuck, or already over, fails
            // here with the name of its state instead of looping for good.
            Assert.True(i < 6000, $"still {Battle.CampaignState}");
            battles.Step(1 / 60f);
        }
    }

    void Turn(int skill, bool isLimitBreak = false)
    {
        // The limit break has to be switched on before the skill is chosen, and a full charge
        // comes before that.
        if (isLimitBreak)
        {
            Squire.SetCharge(100);
            Battle.OnLimitBreakButtonPressedHandler();
        }
        Battle.SelectAction(skill);
        // Shows that the choice was accepted. Without this, a refused skill would leave the state
        // as it was, and WaitForChoice would return at once as if a turn had passed.
        Assert.Equal(CampaignStates.RESOLVING_ACTIONS, Battle.CampaignState);
        WaitForChoice();
    }

    [Theory]
    [InlineData(Heal, "Squire-1 Slime0 Slime2 Dizi-1")]
    [InlineData(Cheer, "Slime0 Slime2 Squire-1 Dizi-1")]
    public void The_squire_acts_first_but_cheers_just_before_the_knight(int skill, string order)
    {
        Meet([Slime, 0, Slime, 0]);
        Turn(skill);
        Assert.Equal(order.Split(' '), acted);
    }

    /// <summary>
    /// Attack is 75 at level 4 and 150 at level 8. The second enemy loses HP only in the row with
    /// the cheer.
    /// </summary>
    [Theory]
    [InlineData(4, Heal, 75, 0)]
    [InlineData(8, Heal, 150, 0)]
    [InlineData(4, Cheer, 75, 75)]
    public void The_knight_strikes_one_enemy_and_when_cheered_all(int level, int skill, int first, int second)
    {
        Meet([Slime, Slime, 0, 0], level: level);
        Turn(skill);
        Assert.Equal((1000 - first, 1000 - second), (Enemy(0).CharacterData.HP, Enemy(1).CharacterData.HP));
    }

    [Fact]
    public void After_a_limit_break_cheer_the_knight_strikes_all_ten_times()
    {
        Meet([Slime, Slime, 0, 0], level: 8);
        var blows = new List<int>();
        int deaths = 0;
        foreach (int place in new[] { 0, 1 })
        {
            Enemy(place).DamageReceivedEvent += (_, damage, _) => blows.Add(damage);
            Enemy(place).OnDeathEvent += _ => deaths++;
        }
        Enemy(1).CharacterData.HP = 100;   // falls in the middle of it
        Turn(Cheer, isLimitBreak: true);
        // Each blow is 30, a fifth of the 150 at level 8. The enemy with 100 HP falls at the
        // fourth, the other takes all ten: 14 blows, and 1000 - 300 = 700 HP left.
        Assert.Equal(Enumerable.Repeat(30, 14), blows);
        Assert.Equal((1, 1, 700, 0), (deaths, Battle.goldpots.Count, Enemy(0).CharacterData.HP, Squire.Charge));
    }

    [Fact]
    public void A_taunt_takes_the_blows_down_to_the_last_HP()
    {
        Meet([Slime, Slime, Slime, Slime], attack: 15);
        Squire.HP = 40;
        int full = Knight.HP;
        Turn(Taunt);
        Assert.Equal((1, full - 15), (Squire.HP, Knight.HP));   // 25, 10, 1, then he steps back
        // The squire's heal at level 4 is 13, so 1 becomes 14. That he keeps it shows that the
        // taunt is over and the blows of this turn go elsewhere.
        Turn(Heal);
        Assert.Equal(14, Squire.HP);
    }

    [Fact]
    public void After_the_limit_break_blows_heal_whoever_taunts()
    {
        Meet([Slime, Slime, 0, 0], attack: 15, level: 7);
        Squire.HP = 5;
        Turn(Taunt, isLimitBreak: true);
        // Two blows of 15 are added instead of taken: 5 + 30 = 35. The knight is still at full HP,
        // as both went to the squire.
        Assert.Equal((35, Knight.MaxHP), (Squire.HP, Knight.HP));
        Assert.Empty(Battle.squire!.Statuses.ActiveStatuses);
    }

    [Fact]
    public void Loot_breaks_barriers_and_takes_their_holders_turn()
    {
        Meet([23, Slime, 0, 0], attack: 10);   // a cook, who raises one when he can
        // Two turns give the cook time to raise the barrier, which then covers the slime beside
        // him as well.
        Turn(Heal);
        Turn(Heal);
        Assert.True(Enemy(1).Statuses.HasStatusEffectObject(StatusEffect.Barrier));
        int before = Enemy(0).CharacterData.HP;
        Enemy(0).ReceiveDamage(7, HitType.Slash);
        // The barrier halves the blow and drops the fraction: 7 costs 3.
        Assert.Equal(before - 3, Enemy(0).CharacterData.HP);

        acted.Clear();
        Turn(Loot);
        // Neither enemy is in the list, so both have lost this turn along with their barrier.
        Assert.Equal(["Squire-1", "Dizi-1"], acted);
        Assert.False(Enemy(1).Statuses.HasStatusEffectObject(StatusEffect.Barrier));
        Assert.Equal(1, Enemy(0).actions.OfType<BarrierAction>().Single().CurrentCooldown);
    }

    [Theory]
    [InlineData(10, 3, false)]
    [InlineData(7, 2, false)]
    [InlineData(3, 1, false)]
    [InlineData(10, 5, true)]
    [InlineData(0, 0, false)]
    public void Loot_brings_a_part_of_the_pots(int pots, int taken, bool isLimitBreak)
    {
        Meet([Slime, 0, 0, 0], level: 7);
        // Select makes a new pot for each entry; repeating one pot would add the same object many
        // times. The slime survives the turn, so no pot of its own disturbs the count.
        Battle.goldpots.AddRange(Enumerable.Repeat(0, pots).Select(_ => new GoldPot(100, null)));
        Turn(Loot, isLimitBreak);
        Assert.Equal((pots - taken, taken * (isLimitBreak ? 200 : 100)), (Battle.goldpots.Count, Battle.CurrentRecievedGold));
    }

    /// <summary>
    /// The gold is split into equal whole shares and the rest is lost: 5000 makes three pots of
    /// 1666, together 4998, and 6001 makes four of 1500.
    /// </summary>
    [Theory]
    [InlineData(1500, 1, 1500)]
    [InlineData(5000, 3, 4998)]
    [InlineData(6001, 4, 6000)]
    [InlineData(0, 0, 0)]
    public void The_fallen_leave_their_gold_in_pots(int gold, int pots, int sum)
    {
        // The second slime keeps the battle going after the first has fallen; with nobody left,
        // Turn would wait in vain for another choice.
        Meet([Slime, Slime, 0, 0]);
        (Enemy(0).CharacterData.Gold, Enemy(0).CharacterData.HP) = (gold, 1);
        Turn(Heal);
        Assert.Equal((pots, sum), (Battle.goldpots.Count, Battle.goldpots.Sum(pot => pot.gold)));
    }

    [Fact]
    public void The_limit_break_heals_twice_as_much_and_three_turns_more()
    {
        Meet([Slime, 0, 0, 0], level: 8);
        (Squire.HP, Knight.HP) = (1, 1);
        Turn(Heal, isLimitBreak: true);
        // Twice the usual heals of level 8, 29 and 45, and the first 15 of the regeneration, which
        // already comes in the same turn.
        Assert.Equal((1 + 58 + 15, 1 + 90 + 15), (Squire.HP, Knight.HP));
        Turn(Loot);
        Turn(Loot);
        // Regeneration gives 15 three times in all, the first with the heal itself. This third
        // turn must add nothing, or the knight would have 151 instead of 136.
        Turn(Loot);
        Assert.Equal((1 + 58 + 45, 1 + 90 + 45), (Math.Min(Squire.HP + 2, 104), Knight.HP));   // he has no more than 102
    }

    /// <summary>From a hundred HP unless said otherwise.</summary>
    [Theory]
    [InlineData(100, 30, 10, "low")]
    [InlineData(100, 25, 5, "")]
    [InlineData(100, 30, 5, "")]
    [InlineData(62, 62, 13, "critical")]
    [InlineData(62, 62, 12, "")]
    [InlineData(100, 30, 30, "death")]
    public void A_blow_is_followed_by_the_gravest_that_it_brought_about(int max, int hp, int damage, string told)
    {
        Meet([Slime, 0, 0, 0]);
        var heard = new List<string>();
        var unit = Enemy(0);
        unit.LowHPReachedEvent += _ => heard.Add("low");
        unit.CriticalHitEvent += _ => heard.Add("critical");
        unit.OnDeathEvent += _ => heard.Add("death");
        (unit.CharacterData.MaxHP, unit.CharacterData.HP) = (max, hp);
        unit.ReceiveDamage(damage, HitType.Slash);
        // Two seconds, so that an event which comes late, or one too many, is heard as well.
        for (int i = 0; i < 120; i++) battles.Step(1 / 60f);
        Assert.Equal(told, string.Join(' ', heard));
    }

    [Fact]
    public void A_fierce_enemy_doubles_each_blow_until_somebody_else_takes_one()
    {
        Meet([9, 0, 0, 0], attack: 3);   // a grey wolf
        int[] Lost(params int[] skills) => [.. skills.Select(skill =>
        {
            Knight.HP = Knight.MaxHP;
            Turn(skill);
            return Knight.MaxHP - Knight.HP;
        })];
        // The blow of 3 doubles while the knight takes it. In the turn of the taunt he loses
        // nothing, and the count starts again at 3. His HP is refilled before each turn, so each
        // number is the loss of one turn.
        Assert.Equal([3, 6, 12, 0, 3], Lost(Loot, Loot, Loot, Taunt, Loot));
    }

    [Fact]
    public void The_pack_leader_is_safe_until_her_pack_has_come_three_times()
    {
        Meet([8, 0, 0, 19], level: 8);
        var leader = Enemy(3);
        int calls = 0;
        Battle.OnAssignCurrentAction += action => calls += action is SummonAction ? 1 : 0;
        // The pack is brought down to 1 HP each time, so the cheered knight, who strikes all,
        // clears the places for the next call. The limit of 12 ends the loop even if the leader
        // never becomes vulnerable.
        for (int turn = 0; turn < 12 && leader.Statuses.HasStatusEffectObject(StatusEffect.Invulnerable); turn++)
        {
            Assert.Equal(1000, leader.CharacterData.HP);
            foreach (var enemy in Battle.GetCharactersOfSide(BattleSide.ENEMY, leader)) enemy.CharacterData.HP = 1;
            Turn(Cheer);
        }
        Assert.Equal(3, calls);
        Turn(Cheer);
        Assert.Equal(850, leader.CharacterData.HP);
    }

    [Theory]
    [InlineData(17, "1/3", 1)]
    [InlineData(21, "0/13,23,13", 1)]   // Duskmaw is content with one free place
    [InlineData(19, "0/8,8,8", 0)]   // she wants room for all whom she calls
    public void A_boss_calls_when_there_is_room(int boss, string whom, int calls)
    {
        // Place 2 is the only free one. The action is made ready by hand, and GetAction is merely
        // asked for its pick, so no turn is played.
        Meet([Slime, Slime, 0, boss]);
        var action = Enemy(3).actions.OfType<SummonAction>().Single();
        action.Attribute = whom;
        action.CurrentCooldown = 0;
        Assert.Equal(calls == 1, Enemy(3).GetAction() == action);
    }

    [Fact]
    public void Enemies_do_what_their_signs_say()
    {
        Meet([5, 8, 27, 10], attack: 7);   // a slime and a brute that take their time, a wolf that leaps every other turn, a healer
        // Gives the healer somebody to heal.
        Enemy(0).CharacterData.HP -= 100;
        for (int turn = 0; turn < 7; turn++)
        {
            Knight.HP = Knight.MaxHP;
            var foes = Battle.GetCharactersOfSide(BattleSide.ENEMY);
            var next = foes.ConvertAll(Intention.Of);
            var seen = new List<CampaignAction>();
            Battle.OnAssignCurrentAction += seen.Add;
            Turn(Loot);
            // A method group on the same list equals the one that was added, so this does remove
            // it; otherwise the lists of earlier rounds would go on filling.
            Battle.OnAssignCurrentAction -= seen.Add;
            // The signs are read before the turn and compared with what was then done, in the same
            // order. The filter leaves out the squire and the knight.
            Assert.Equal(next.Where(sign => sign.Turns == 0).Select(sign => sign.Action), seen.Where(action => foes.Contains(action.Source)));
            Assert.Equal(next.Where(sign => sign.Turns == 0).Sum(sign => sign.Damage), Knight.MaxHP - Knight.HP);
        }
    }

    [Fact]
    public void A_battle_goes_on_until_somebody_has_won_or_given_up()
    {
        Meet([Slime, 0, 0, 0], hp: 1_000_000);
        for (int turn = 0; turn < 60; turn++) Turn(Heal);
        Battle.AddGold(500, false);
        Battle.GiveUp();
        battles.Step(1);
        var result = battles.Data.campaignResult!;
        // The 500 gold from just before is not in the result: who gives up brings nothing home.
        Assert.Equal((false, true, 0), (result.isVictory, result.isRetreat, result.goldLooted));
    }

    /// <summary>The choice, half a second, and a second after each who has acted.</summary>
    [Fact]
    public void Nobody_acts_before_the_one_before_him_has_been_seen()
    {
        Meet([Slime, 0, 0, 0]);
        double before = Time.Now;
        var pauses = new List<double>();
        Battle.OnAssignCurrentAction += action =>
        {
            // The steps of 1/60 do not meet the pauses exactly, hence the rounding. The clock
            // starts anew whenever an action is complete, so each entry is the gap since the one
            // before.
            pauses.Add(Math.Round(Time.Now - before, 1));
            action.OnActionCompleteEvent.Add(_ => before = Time.Now);
        };
        Turn(Heal);
        Assert.Equal([.5, 1, 1], pauses);
    }

    /// <summary>
    /// Up to level 6 each level adds 20 HP to the knight, 10 to the squire, 12.5 attack and heals
    /// of 4 and 3; from 7 on it adds 40, 20, 25, 8 and 5. Half points are dropped, as in 37 and 87.
    /// The other tests count on the same table: level 8 gives 150 attack.
    /// </summary>
    [Theory]
    [InlineData(0, 50, 2, 25, 5, 1)]
    [InlineData(1, 70, 12, 37, 9, 4)]
    [InlineData(5, 150, 52, 87, 25, 16)]
    [InlineData(6, 170, 62, 100, 29, 19)]
    [InlineData(7, 210, 82, 125, 37, 24)]
    [InlineData(10, 330, 142, 200, 61, 39)]
    public void Training_tells_in_battle(int level, int knightHP, int squireHP, int attack, int knightHeal, int squireHeal)
    {
        battles.Train(level, level, level);
        Assert.Equal((knightHP, squireHP, attack, knightHeal, squireHeal), (QLUtilities.GetHP(CampaignCharacter.DIZI), QLUtilities.GetHP(CampaignCharacter.SQUIRE),
            QLUtilities.GetAtk(), QLUtilities.GetHeal(CampaignCharacter.DIZI), QLUtilities.GetHeal(CampaignCharacter.SQUIRE)));
    }
}
