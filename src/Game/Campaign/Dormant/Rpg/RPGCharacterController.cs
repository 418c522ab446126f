/*
 * Holds a fighter's side, values and deeds, and the picture that acts them out. An action's data
 * becomes a deed with its targets already picked. While the deed plays, the clip's marks call
 * SpawnHitParticle, which deals out the pending damage, and End, which brings the fighter to rest
 * and tells the deed. A struck target joins the attacker's deed, so the deed also waits for the
 * target's own animation.
 */
namespace Fallowmere.Campaign;

/// <summary>A fighter of the prototype.</summary>
public sealed class RPGCharacterController : Component
{
    public Sides Side = Sides.RIGHT;
    public RPGCharacterData rpgCharacterData = new();
    public List<RPGActionData> AvailableActions = [];
    public BattleCharacterUIController uiController = null!;   // the scene names it

    [NotAuthored] public float PendingDamage;
    [NotAuthored] public RPGCharacterAction? CharacterAction;

    /// <summary>
    /// Read from the picture's state, not from HP; DamageTarget sets both together.
    /// </summary>
    public bool IsKO => uiController.spriteState == RPGSpriteStates.KO;

    static RPGController Battle => RPGController.Instance!;   // it calls them

    public RPGCharacterAction SelectAction(int index) => ConvertActionDataToAction(AvailableActions[index]);
    public RPGCharacterAction RandomizeAction() => ConvertActionDataToAction(Chance.Rules.Pick(AvailableActions));

    RPGCharacterAction ConvertActionDataToAction(RPGActionData data)
    {
        var possible = data.ActionTargetType switch
        {
            Action_Target.SELF => [this],
            Action_Target.ALLY => Battle.GetAllies(this),
            _ => Battle.GetEnemies(this),
        };
        // One is drawn by chance from those still standing. An empty list stays empty, as when
        // SINGLE and ALLY meet and no ally is left.
        if (data.ActionTargetNumber == Action_Target_Numbers.SINGLE && possible.Count > 1) possible = [Chance.Rules.Pick(possible)];
        return new(this, data, possible);
    }

    /// <summary>What does not get through the defence is met with a raised shield.</summary>
    public void DamageTarget(float damage, RPGCharacterController target)
    {
        if (target.IsKO) return;
        // 12 damage against a defence of 5 takes 7; against 12 or more it takes nothing, and the
        // target shows DEFEND.
        float hurt = damage - target.rpgCharacterData.Defense;
        // Runs on the attacker, so this is the attacker's deed. The target joins before its
        // animation starts, or the deed could end without it.
        CharacterAction?.Join(target);
        if (hurt > 0)
        {
            target.rpgCharacterData.HP -= hurt;
            if (Resources.Find<SceneObject>("Particles/Campaign/Spark")?.Copy(active: true) is { } spark) spark.Position = target.uiController.Object.Position;
        }
        target.uiController.ChangeSpriteToState(target.rpgCharacterData.HP <= 0 ? RPGSpriteStates.KO : hurt > 0 ? RPGSpriteStates.HURT : RPGSpriteStates.DEFEND);
    }

    public void ProcessEndTurn()
    {
        // Called for everybody after the last deed of a round, so buffs are updated by rounds, not
        // by deeds.
        foreach (var buff in rpgCharacterData.buffs) buff.BuffUpdate();
        rpgCharacterData.buffs.RemoveAll(static buff => buff.buffDuration <= 0);
    }
}

/// <summary>His picture. Its state machine moves it, and tells when a blow lands and when he rests.</summary>
public sealed class BattleCharacterUIController : Component
{
    public RPGCharacterController character = null!;   // the scene names all three
    public SpriteRenderer mainSprite = null!;
    public StateMachine animatorPlayer = null!;

    /// <summary>By <see cref="RPGSpriteStates"/>.</summary>
    public List<Sprite> unitSprites = [];

    [NotAuthored] public RPGSpriteStates spriteState;

    public void ChangeSpriteToState(RPGSpriteStates state)
    {
        spriteState = state;
        // The state's number picks the sprite and also drives the state machine, so the list has
        // to follow the enum's order.
        mainSprite.Sprite = unitSprites[(int)state];
        animatorPlayer.Set("State", (int)state);
    }

    // ---- The clips' marks ----

    public void SpawnHitParticle()
    {
        foreach (var target in character.CharacterAction?.target ?? [])
        {
            float damage = target.PendingDamage;
            // Cleared before it is dealt, so a second mark in the same clip does not strike again.
            target.PendingDamage = 0;
            if (damage > 0) character.DamageTarget(damage, target);
        }
    }

    public void End()
    {
        // The fallen stay down. KillCharacter has to come before the deed's End, which may start
        // the next deed at once from the queue.
        if (spriteState != RPGSpriteStates.KO) ChangeSpriteToState(RPGSpriteStates.IDLE);
        else RPGController.Instance?.KillCharacter(character);
        character.CharacterAction?.End();
    }
}
