/*
 * Plays campaign battles without a screen, from the first wave to their result, and checks that
 * they end, what they pay, whether the signs over enemies come true and how hard the stages are.
 * The tests share one way of working: Train and Choose set the squire and the stage, Begin starts
 * a battle from a seed, and then either Step is called in a loop or Play asks a choosing function
 * for a skill at each turn. The result is read from the battlefield's data or from what Play
 * returns. Fixed seeds keep the battles the same from run to run.
 */
using System.Numerics;
using Fallowmere.Battles;
using Fallowmere.Campaign;

namespace Fallowmere.Game.Tests.Campaign;

/// <summary>Battles from the first wave to their result.</summary>
public sealed class WholeBattleTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test sees another's battles.
    /// Within one test the battlefield is used again and again: what Train and Choose set holds for
    /// the following calls of Begin.
    /// </summary>
    readonly Battlefield battles = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

    public void Dispose() => battles.Dispose();

    /// <summary>Pictures that forget to tell some moments, or tell both at once, or all again.</summary>
    sealed class ForgetfulVisual(Random chance) : UnitVisual
    {
        /// <summary>
        /// States that were asked for and not yet played, oldest first. Animate takes them out one
        /// at a time, so a moment is told later than the change that caused it.
        /// </summary>
        readonly Queue<int> due = [];

        public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false) => due.Enqueue((int)newState);
        public override void JumpToPosition(Vector2 offset) => ChangeState(CampaignSpriteStates.JUMP);

        /// <summary>
        /// Plays at most one waiting state per call. Next(3) gives 0, 1 or 2, drawn anew for each
        /// event, so an effect may be left out while the end is told twice. The battle has to get
        /// on with either.
        /// </summary>
        protected override void Animate()
        {
            if (!due.TryDequeue(out int state)) return;
            for (int i = chance.Next(3); i > 0; i--) OnEffectEvent.Invoke();
            for (int i = chance.Next(3); i > 0; i--) OnAnimationEndEvent.Invoke(state);
        }
    }

    [Fact]
    public void Every_battle_ends_whatever_the_player_and_the_pictures_do()
    {
        // The pictures draw from this same sequence, so one more draw anywhere changes all that
        // comes after it, in this battle and the later ones.
        var chance = new Random(7);
        for (int battle = 0; battle < 150; battle++)
        {
            int level = chance.Next(11);
            battles.Train(level, chance.Next(11), chance.Next(11));
            // The upper bound is exclusive: the stages are 1 to StageCount - 1, and stage 0 is
            // left out.
            battles.Data.Choose(chance.Next(1, CampaignMapDataParser.StageCount));
            // Battles 0, 5, 10 and so on to 145 get the forgetful pictures, 30 of the 150.
            bool isForgetful = battle % 5 == 0;
            battles.MakeVisual = isForgetful ? () => new ForgetfulVisual(chance) : () => new TimedVisual();
            battles.Begin(battle);
            // Begin has to leave campaignResult null. With the result of the battle before still
            // in it, the loop would not run and the test would prove nothing.
            while (battles.Data.campaignResult is null)
            {
                // Turns a battle that hangs into a failure that names its stage and state, where
                // the loop would otherwise run on for good.
                Assert.True(battles.Duration < 7200, $"battle {battle} in stage {battles.Data.selectedCampaignStageIndex} stands in {battles.Battle.CampaignState}");
                // Gives -1 to 4, so numbers at the edges are tried too, and at moments when no
                // choice is due.
                battles.Battle.SelectAction(chance.Next(-1, 5));   // at every frame
                if (chance.Next(20) == 0) battles.Battle.OnLimitBreakButtonPressedHandler();
                if (chance.Next(500) == 0) Fall(chance, battles.Battle);
                battles.Step(isForgetful ? 1 : .25f);
            }
        }
    }

    /// <summary>Somebody falls for no reason, perhaps in the middle of what he is doing.</summary>
    static void Fall(Random chance, CampaignController battle)
    {
        // With nobody there Next(0) gives 0, and the index below would throw.
        if (battle.battleCharacters.Count == 0) return;
        var unit = battle.battleCharacters[chance.Next(battle.battleCharacters.Count)];
        unit.ReceiveDamage(unit.CharacterData.HP, HitType.Slash);
    }

    [Fact]
    public void A_won_battle_pays_the_stage_and_what_was_picked_up()
    {
        battles.Train(10, 10, 10);
        battles.Data.Choose(4);
        battles.Begin(1);
        var result = battles.Play(Players.Sensible);
        // All waves of the stage have to be counted as cleared, and the fixed pay is the victory
        // gold.
        Assert.Equal((4, true, battles.Data.SelectedCampaignStage!.waves.Count, battles.Data.SelectedCampaignStage.victoryGold),
            (result.stageID, result.isVictory, result.waveCleared, result.fixedGold));
        Assert.Equal(battles.Battle.CurrentRecievedGold, result.goldLooted);
        Assert.Equal(1, Assert.Single(result.items).Quantity);   // a boss has something worth taking home
    }

    [Fact]
    public void A_lost_battle_pays_for_the_trouble_only()
    {
        battles.Train(1, 1, 1);
        battles.Data.Choose(14);
        battles.Begin(1);
        var result = battles.Play(battle =>
        {
            // Given at each choice, so that the 0 looted gold below cannot come from having picked
            // up nothing.
            battle.AddGold(500, false);
            return Players.InTurn(3)(battle);
        });
        Assert.Equal((false, battles.Data.SelectedCampaignStage!.defeatGold, 0), (result.isVictory, result.fixedGold, result.goldLooted));
    }

    [Fact]
    public void Signs_over_enemies_tell_what_then_happens()
    {
        for (int stage = 1; stage < CampaignMapDataParser.StageCount; stage++)
        {
            var (strength, intelligence, charisma) = Training.By(stage);
            battles.Train(strength, intelligence, charisma);
            battles.Data.Choose(stage);
            // One blind player is enough beside the seeing ones: signs have to be true for those
            // who do not heed them too.
            foreach (var (name, choose) in Players.Seeing.Append(Players.Blind[0]))
                for (int seed = 0; seed < 12; seed++)
                {
                    battles.Begin(seed);
                    // New for each battle, as Watch hangs itself on the knight and the events of
                    // the battle it first sees.
                    var signs = new Signs();
                    battles.Play(battle =>
                    {
                        // Comes before the choice: it judges what followed the last one, with
                        // Skill still holding that, and then notes the signs for the next.
                        string? lie = signs.Untrue(battle);
                        Assert.True(lie is null, $"Stage {stage}, {name} player, battle {seed}, turn {battle.TurnsPassed}: {lie}");
                        return signs.Skill = choose(battle);
                    });
                }
        }
    }

    /// <summary>What was told at the last choice, and what has happened since. Who breaks a barrier or fells somebody has changed the plans of the others himself.</summary>
    sealed class Signs
    {
        /// <summary>
        /// The skill after which the damage announced is not held against the damage done.
        /// </summary>
        const int Taunt = 0;

        /// <summary>
        /// The last action each character was given since the last choice; a later one replaces an
        /// earlier one.
        /// </summary>
        readonly Dictionary<CampaignCharacterController, CampaignAction> done = [];
        /// <summary>
        /// What each enemy has cost the knight since the last choice, summed over several hits.
        /// </summary>
        readonly Dictionary<CampaignCharacterController, int> cost = [];
        /// <summary>
        /// Null until the first choice, which is also how Untrue knows that it has yet to
        /// subscribe. The damage is kept as the number it was when announced.
        /// </summary>
        Dictionary<CampaignCharacterController, (Intention Next, int Damage)>? told;
        /// <summary>
        /// How many were in the battle at the last choice. A summoning is true only if there are
        /// more afterwards.
        /// </summary>
        int fighters;
        bool isBarrierBroken;

        public int Skill { get; set; }

        /// <summary>
        /// Gives the first lie, or null. There is no verdict if nobody has acted since the last
        /// choice or if a barrier was broken. The signs are compared first and overwritten after,
        /// or they would be held against themselves.
        /// </summary>
        public string? Untrue(CampaignController battle)
        {
            if (told is null) Watch(battle);
            string? lie = isBarrierBroken || done.Count == 0 ? null : told?.Select(sign => Untrue(sign.Key, sign.Value.Next, sign.Value.Damage, battle)).FirstOrDefault(static lie => lie is not null);
            told = battle.GetCharactersOfSide(BattleSide.ENEMY).ToDictionary(static enemy => enemy, static enemy => (Intention.Of(enemy), Intention.Of(enemy).Damage));
            fighters = battle.battleCharacters.Count;
            isBarrierBroken = false;
            done.Clear();
            cost.Clear();
            return lie;
        }

        string? Untrue(CampaignCharacterController enemy, Intention next, int damage, CampaignController battle)
        {
            // What is missing counts as no action and no damage.
            var (action, now) = (done.GetValueOrDefault(enemy), Intention.Of(enemy));
            // Three cases. An enemy who announced 2 more turns must have done nothing and now
            // announce 1, with the same action if it named a damage; a death among those told
            // excuses another countdown, but not an action. One who is due without a named action
            // may do anything, but something. One who is due with a named action must do just
            // that, at the announced cost.
            bool isTrue = next.Turns > 0
                ? action is null && (now.Turns == next.Turns - 1 && (damage == 0 || now.Action == next.Action) || told!.Keys.Any(static other => !other.IsAlive))   // Untrue has them
                : next.Action is null ? action is not null
                : action == next.Action && (Skill == Taunt || cost.GetValueOrDefault(enemy) == damage) && (action is not SummonAction || battle.battleCharacters.Count > fighters);
            return isTrue ? null : $"{enemy.Name} announced {next} for {damage}, did {action} for {cost.GetValueOrDefault(enemy)}, and announces {now}";
        }

        /// <summary>
        /// Called once per battle, since told is set right after it. A second call would count each
        /// hit twice.
        /// </summary>
        void Watch(CampaignController battle)
        {
            battle.knight!.DamageReceivedEvent += (_, damage, enemy) => cost[enemy!] = cost.GetValueOrDefault(enemy!) + damage;   // only enemies strike him
            battle.OnAssignCurrentAction += action =>
            {
                done[action.Source] = action;
                isBarrierBroken |= action is LootAction && told!.Keys.Any(static enemy => enemy.Statuses.HasStatusEffectObject(StatusEffect.Barrier));   // a choice came before
            };
        }
    }

    /// <summary>What the tables are tuned for. tools/Battles prints it all.</summary>
    [Fact]
    public void From_the_second_stage_on_only_those_win_who_look()
    {
        for (int stage = 1; stage < CampaignMapDataParser.StageCount; stage++)
        {
            var (strength, intelligence, charisma) = Training.By(stage);
            battles.Train(strength, intelligence, charisma);
            battles.Data.Choose(stage);
            Assert.NotNull(battles.Data.SelectedCampaignStage!.Picture);
            // Counts the victories in eight battles with the seeds 0 to 7, so each way of playing
            // meets the same ones.
            int Wins(Func<CampaignController, int> choose) => Enumerable.Range(0, 8).Count(seed =>
            {
                battles.Begin(seed);
                return battles.Play(choose).isVictory;
            });
            Assert.True(Wins(Players.Sensible) >= 6, $"stage {stage} is too hard");
            // Reads as (stage == 1) == (wins > 4): in stage 1 a blind player has to win at least 5
            // of 8, in the later ones at most 4.
            foreach (var (name, choose) in Players.Blind)
                Assert.True(stage == 1 == Wins(choose) > 4, $"stage {stage}: who only uses '{name}' {(stage == 1 ? "loses" : "wins")}");
        }
    }
}
