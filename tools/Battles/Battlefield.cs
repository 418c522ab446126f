using System.Numerics;
using Fallowmere.Campaign;
using Fallowmere.Core;

namespace Fallowmere.Battles;

/// <summary>Plays battles by the real rules and tables, without a screen: whole ones in a few milliseconds.</summary>
public sealed class Battlefield : IDisposable
{
    const int EnemyPlaces = 4;

    /// <summary>After so many turns a player who gets nowhere gives up.</summary>
    const int MostTurns = 50;
    const double Patience = 7200;

    readonly HeadlessHost host;
    SceneObject? field;

    /// <param name="content">The built content.</param>
    public Battlefield(string content)
    {
        host = new HeadlessHost(content);
        var services = new SceneObject("Services");
        services.Add<AssetService>();
        Squire = new SceneObject("Player", services).Add<PlayerDataContainer>();
        Data = new SceneObject("Campaign", services).Add<CampaignDataContainer>();
    }

    public PlayerDataContainer Squire { get; }
    public CampaignDataContainer Data { get; }
    public CampaignController Battle { get; private set; } = null!;   // Begin sets it

    /// <summary>Seconds since the battle has begun.</summary>
    public double Duration => Time.Now - began;
    double began;

    /// <summary>In place of the usual units' pictures.</summary>
    public Func<UnitVisual> MakeVisual { get; set; } = () => new TimedVisual();

    public void Train(int strength, int intelligence, int charisma)
    {
        foreach (var (stat, level) in new[] { (PlayerStats.STRENGTH, strength), (PlayerStats.INTELIGENCE, intelligence), (PlayerStats.CHARISMA, charisma) })
            Squire.GetStat(stat).SetValue(level, GameConstants.DEF_STAT_MAX_LVL);
    }

    /// <summary>A battle in the stage that <see cref="Data"/> holds.</summary>
    public void Begin(int seed)
    {
        field?.DestroyNow();
        Chance.Seed(seed);
        Data.campaignResult = null;
        field = new SceneObject("Battle");
        field.SetActive(false);
        var spawner = new Spawner { makeVisual = MakeVisual };
        field.Add(spawner);
        Battle = new CampaignController
        {
            mobSpawner = spawner,
            alliedPositions = Places(2),
            enemyPositions = Places(EnemyPlaces),
        };
        field.Add(Battle);
        began = Time.Now;
        field.SetActive(true);
    }

    List<FieldPosition> Places(int count) => [.. Enumerable.Range(0, count).Select(i => new FieldPosition { Slot = new SceneObject($"Place{i}", field) })];

    /// <summary>Lets so much time pass.</summary>
    public void Step(float seconds) => host.Frames(1, seconds);

    /// <summary>Seconds that the player has watched after each of his choices.</summary>
    public List<double> Waits { get; } = [];

    /// <summary>To the end.</summary>
    /// <param name="choose">The number of a skill; -1 stands for nothing.</param>
    public CampaignResult Play(Func<CampaignController, int> choose, float step = .1f)
    {
        for (double chosen = 0; Data.campaignResult is null; Step(step))
        {
            if (Duration > Patience) throw new TimeoutException($"The battle in stage {Data.selectedCampaignStageIndex} does not end");
            if (Battle.CampaignState != CampaignStates.SELECTING_ACTION) continue;
            if (chosen > 0) Waits.Add(Time.Now - chosen);
            if (Battle.TurnsPassed < MostTurns) Battle.SelectAction(choose(Battle));
            else Battle.GiveUp();
            chosen = Time.Now;
        }
        return Data.campaignResult;
    }

    public void Dispose() => host.Dispose();

    sealed class Spawner : CampaignSpawner
    {
        [NotAuthored] public required Func<UnitVisual> makeVisual;

        protected override UnitVisual MakeVisual(CampaignCharacterController unit, Mob row) => (UnitVisual)new SceneObject("Sprite", unit.Object).Add(makeVisual());
    }
}

/// <summary>Takes the time that a picture would take, and tells the moments.</summary>
public class TimedVisual : UnitVisual
{
    CampaignSpriteStates state = CampaignSpriteStates.IDLE;
    float time;

    public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false)
    {
        if (newState == state && !forceReset) return;
        (state, time) = (newState, 0);
    }

    public override void JumpToPosition(Vector2 offset)
    {
        Object.Position += offset;
        ChangeState(CampaignSpriteStates.JUMP);
    }

    protected override void Animate()
    {
        if (state is CampaignSpriteStates.IDLE or CampaignSpriteStates.CHARGE or CampaignSpriteStates.ENDURE or CampaignSpriteStates.CHARGEJUMP) return;
        // As long as the clips of the units' state machines.
        var (effect, end) = state switch
        {
            CampaignSpriteStates.ATTACK or CampaignSpriteStates.ATTACK2 => (.56f, .57f),
            CampaignSpriteStates.HURT or CampaignSpriteStates.JUMP or CampaignSpriteStates.JUMP_IN or CampaignSpriteStates.JUMP_OUT or CampaignSpriteStates.TAUNT2 => (.3f, .42f),
            _ => (.6f, 1.2f),
        };
        float before = time;
        time += Time.Delta;
        if (before < effect && time >= effect) OnEffectEvent.Invoke();
        if (time < end) return;
        var ended = state;
        state = CampaignSpriteStates.IDLE;
        OnAnimationEndEvent.Invoke((int)ended);
    }
}
