using System.Numerics;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>A unit on its way into the battle.</summary>
public sealed class LoadingMobTask
{
    /// <summary>It stands there, or there is none.</summary>
    public bool isDone;
    public CampaignCharacterController? campaignCharacterController;
}

/// <summary>Makes the units of a battle from their rows.</summary>
public class CampaignSpawner : Component
{
    const double Patience = 10;

    /// <summary>Enemies wait so far beside their places until their wave begins.</summary>
    public static readonly Vector2 Outside = new(25, 0);

    /// <summary>By the names that the tables have for them.</summary>
    public static readonly Dictionary<string, Func<CampaignAction>> Actions = new()
    {
        ["Attack"] = () => new AttackAction(),
        ["Heal"] = () => new HealAction(),
        ["HealAll"] = () => new HealAllAction(),
        ["Taunt"] = () => new TauntAction(),
        ["Cheer"] = () => new CheerAction(),
        ["Loot"] = () => new LootAction(),
        ["Barrier"] = () => new BarrierAction(),
        ["Summon"] = () => new SummonAction(),
    };

    public static readonly Dictionary<string, Func<IMobBehavior>> Behaviours = new()
    {
        ["Normal"] = () => new NormalBehavior(),
        ["PlayerControl"] = () => new PlayerControlBehavior(),
        ["Healer"] = () => new HealerBehaviour(),
        ["Boss1"] = () => new Boss1Behavior(),
        ["Boss2"] = () => new Boss2Behavior(),
        ["Boss3"] = () => new Boss3Behavior(),
    };

    SkillSetData? skillSetData;
    RPGActions? rpgActions;
    int nextSpawnEntityID;

    [NotAuthored] public CampaignController Battle = null!;   // the controller sets it before the first unit

    SkillSetData SkillSets => skillSetData ??= DataTables.Read<SkillSetData>(folder: CampaignMapDataParser.Folder);
    RPGActions ActionTexts => rpgActions ??= DataTables.Read<RPGActions>(folder: CampaignMapDataParser.Folder);

    static SceneObject? PictureOf(Mob row) => AssetService.Instance?.GetRegularAsset<SceneObject>($"CampaignPrefabs/MobSpriteAnimations/{row.sprite}AnimationTest");

    /// <summary>Decodes the pictures of the place, the two friends and the first wave, while the player still thinks about it.</summary>
    public static void Prepare(CampaignStage stage)
    {
        stage.Picture?.Prepare();
        var rows = GameLoader.Instance.CampaignMapDataParser;
        int[] first = [CampaignDataContainer.KnightRow, CampaignDataContainer.SquireRow, .. stage.waves[0].units.Select(unit => unit.mobID)];
        foreach (int id in first.Distinct())
            if (rows.GetMob(id) is { } row) PictureOf(row)?.GetInChildren<AnimationSpriteLoader>(includeInactive: true)?.Prepare();
    }

    /// <summary>Null when no unit has this number.</summary>
    public LoadingMobTask? SpawnAtSlot(FieldPosition place, BattleSide side, int mobID, bool hideHP = false) =>
        GameLoader.Instance.CampaignMapDataParser.GetMob(mobID) is { id: not 0 } row ? SpawnAtSlot(place, side, row, hideHP) : null;

    public LoadingMobTask SpawnAtSlot(FieldPosition place, BattleSide side, Mob row, bool hideHP = false)
    {
        var task = new LoadingMobTask();
        StartRoutine(Spawn(place, side, row, hideHP, task));
        return task;
    }

    IEnumerator<Wait> Spawn(FieldPosition place, BattleSide side, Mob row, bool hideHP, LoadingMobTask task)
    {
        var unit = new SceneObject(row.name, place.Slot).Add<CampaignCharacterController>();
        (unit.EntityID, unit.BattleSide, unit.Battle, unit.hideHP, unit.fieldPosition) = (nextSpawnEntityID++, side, Battle, hideHP, place);
        if (side == BattleSide.ENEMY) unit.Object.LocalPosition = Outside;
        if (Enum.TryParse(row.enemyType, out EnemyType type)) unit.m_enemyType = type;
        if (Enum.TryParse(row.attackType, out HitType hit)) unit.m_hitType = hit;
        unit.characterSpriteController = MakeVisual(unit, row);
        unit.SetUp(new(row));
        if (row.id != CampaignDataContainer.SquireRow) unit.CharacterData.AltName = LocalizationService.GetXMLLocalizedText(unit.CharacterData.AltName);   // he has the player's own
        unit.actions = MakeActions(unit, row.skillSet);
        unit.mobBehavior = Behaviours.TryGetValue(row.behavior, out var behave) ? behave() : new NormalBehavior();

        double patienceEnds = Time.Now + Patience;   // a picture that never comes must not hold the battle
        yield return Wait.Until(() => unit.characterSpriteController is not { IsReady: false } || Time.Now > patienceEnds);
        task.campaignCharacterController = unit;
        task.isDone = true;
    }

    /// <summary>The picture of a unit, below its object. Null leaves it unseen: the battle goes on all the same.</summary>
    protected virtual UnitVisual? MakeVisual(CampaignCharacterController unit, Mob row)
    {
        if (PictureOf(row)?.Copy(unit.Object, active: true).GetInChildren<UnitVisual>() is not { } visual) return null;
        (visual.characterController, visual.voiceData) = (unit, row.voiceData);
        visual.Object.LocalScale = new Vector2(row.spriteScale);
        visual.ActivatePlusLevelParticle(row.plusLevel);
        return visual;
    }

    List<CampaignAction> MakeActions(CampaignCharacterController unit, string skillSet)
    {
        var actions = new List<CampaignAction>();
        foreach (var row in SkillSets.Get(skillSet)?.actions ?? [])
        {
            if (ActionTexts.Get(row.key) is not { } texts || !Actions.TryGetValue(row.key, out var make)) continue;   // the content checks have told
            var action = make();
            action.Source = unit;
            action.Name = LocalizationService.GetXMLLocalizedText("NORMAL_" + texts.name);
            action.LimitBreakName = LocalizationService.GetXMLLocalizedText("LIMIT_" + texts.name);
            action.ActionString = LocalizationService.GetXMLLocalizedText("ACTION_" + texts.name);
            (action.Cooldown, action.CurrentCooldown, action.ChargeIncrease, action.Attribute) = (row.cooldown, row.initialCooldown, row.chargeIncrease, row.attribute);
            (action.CurrentSelectWeight, action.WeightIncrease, action.ResetSelectionWeight) = (row.initialWeight, row.weightIncrease, row.resetWeight);
            actions.Add(action);
        }
        return actions;
    }
}
