using System.Numerics;
using Fallowmere.Campaign;
using Fallowmere.Core;

namespace Fallowmere.Battles;

/// <summary>Plays battles by the real rules and tables, without a screen: whole ones in a few milliseconds.</summary>
public sealed class Battlefield : IDisposable
{
    const int EnemyPlaces = 4;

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

    /// <summary>To the end. Null when there is none.</summary>
    /// <param name="choose">The number of a skill; -1 stands for nothing.</param>
    public CampaignResult? Play(Func<CampaignController, int> choose, float step = .1f, double limit = 3600)
    {
        while (Data.campaignResult is null && Duration < limit)
        {
            if (Battle.CampaignState == CampaignStates.SELECTING_ACTION) Battle.SelectAction(choose(Battle));
            Step(step);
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
    const float EffectTime = .4f, EndTime = .8f;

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
        float before = time;
        time += Time.Delta;
        if (before < EffectTime && time >= EffectTime) OnEffectEvent.Invoke();
        if (time < EndTime) return;
        var ended = state;
        state = CampaignSpriteStates.IDLE;
        OnAnimationEndEvent.Invoke((int)ended);
    }
}
