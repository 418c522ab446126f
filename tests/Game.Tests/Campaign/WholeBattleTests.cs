using System.Numerics;
using Fallowmere.Battles;
using Fallowmere.Campaign;

namespace Fallowmere.Game.Tests.Campaign;

/// <summary>Battles from the first wave to their result.</summary>
public sealed class WholeBattleTests : IDisposable
{
    readonly Battlefield battles = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

    public void Dispose() => battles.Dispose();

    /// <summary>Pictures that forget to tell some moments, or tell both at once, or all again.</summary>
    sealed class ForgetfulVisual(Random chance) : UnitVisual
    {
        readonly Queue<int> due = [];

        public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false) => due.Enqueue((int)newState);
        public override void JumpToPosition(Vector2 offset) => ChangeState(CampaignSpriteStates.JUMP);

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
        var chance = new Random(7);
        for (int battle = 0; battle < 150; battle++)
        {
            int level = chance.Next(11);
            battles.Train(level, chance.Next(11), chance.Next(11));
            battles.Data.Choose(chance.Next(1, CampaignMapDataParser.StageCount));
            bool isForgetful = battle % 5 == 0;
            battles.MakeVisual = isForgetful ? () => new ForgetfulVisual(chance) : () => new TimedVisual();
            battles.Begin(battle);
            while (battles.Data.campaignResult is null)
            {
                Assert.True(battles.Duration < 7200, $"battle {battle} in stage {battles.Data.selectedCampaignStageIndex} stands in {battles.Battle.CampaignState}");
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
        Assert.Equal((4, true, battles.Data.SelectedCampaignStage!.waves.Count, battles.Data.SelectedCampaignStage.victoryGold),
            (result.stageID, result.isVictory, result.waveCleared, result.fixedGold));
        Assert.Equal(battles.Battle.CurrentRecievedGold, result.goldLooted);
    }

    [Fact]
    public void A_lost_battle_pays_for_the_trouble_only()
    {
        battles.Train(1, 1, 1);
        battles.Data.Choose(14);
        battles.Begin(1);
        var result = battles.Play(battle =>
        {
            battle.AddGold(500, false);
            return Players.InTurn(3)(battle);
        });
        Assert.Equal((false, battles.Data.SelectedCampaignStage!.defeatGold, 0), (result.isVictory, result.fixedGold, result.goldLooted));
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
            int Wins(Func<CampaignController, int> choose) => Enumerable.Range(0, 8).Count(seed =>
            {
                battles.Begin(seed);
                return battles.Play(choose).isVictory;
            });
            Assert.True(Wins(Players.Sensible) >= 6, $"stage {stage} is too hard");
            foreach (var (name, choose) in Players.Blind)
                Assert.True(stage == 1 == Wins(choose) > 4, $"stage {stage}: {name}");
        }
    }
}
