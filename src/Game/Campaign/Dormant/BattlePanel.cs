/*
 * Shows the two friends' health and charge, lets a miss text drift and pale, and lays timing games
 * over a battle. The overlay waits until the battle asks for an action, then hands squire and
 * knight to their panels, which read the unit's data anew each tick. It sets up keys of its own
 * and does so again after a turn ends. A timing game reports through QTEEnd, and the result
 * becomes charge for the squire or a copy of the miss text.
 */
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>Health and charge of a friend in a few square inches.</summary>
public sealed class CampaignAllyHPBarHandler : Component
{
    public HealthBar HPBar = null!;   // its template names both
    public Image chargeBar = null!;

    int amount;

    [NotAuthored] public CampaignCharacterController? assignedCharacter;

    /// <summary>
    /// Has to be set before Amount, whose setter clamps to it. The tuple in Tick assigns from left
    /// to right and so keeps that order; turned round, a first charge of 30 would be cut to 0.
    /// </summary>
    public int MaxAmount { get; set; }

    /// <summary>Of whatever is being gathered.</summary>
    public int Amount { get => amount; set => amount = Math.Clamp(value, 0, MaxAmount); }

    protected override void Tick()
    {
        // Join assigns the unit only once the battle asks for an action; until then there is
        // nothing to show.
        if (assignedCharacter.Live() is not { CharacterData: var data }) return;
        HPBar.Show(data, isUnknown: false);
        (MaxAmount, Amount) = (data.MaxCharge, data.Charge);
        // The cast keeps this from being a division of whole numbers: 30 of 120 fills .25 of the
        // bar, not 0.
        chargeBar.FillAmount = (float)Amount / MaxAmount;
    }
}

/// <summary>Tells of a missed moment: it drifts to a point, pales, and is gone.</summary>
public sealed class MissIndicatorScript : Component
{
    public SceneObject endPoint = null!;   // its template names both
    public Label missText = null!;
    public float lerpTime = 5;

    float currLerpTime;
    System.Numerics.Vector2 startPoint;

    protected override void OnStarted() => startPoint = missText.Object.Position;

    protected override void Tick()
    {
        currLerpTime += Time.Delta;
        // Capped at 1, so that the last step ends exactly on the end point and fully clear. With a
        // lerpTime of 5, two seconds give .4 of the way and an alpha of .6.
        float part = Math.Min(currLerpTime / lerpTime, 1);
        missText.Object.Position = System.Numerics.Vector2.Lerp(startPoint, endPoint.Position, part);
        missText.Color = missText.Color with { A = 1 - part };
        if (part >= 1) Object.Destroy();
    }
}

/// <summary>Lies over a battle, where the squire may earn his charge by good timing.</summary>
public sealed class CampaignCharacterActionUISample : Component
{
    const int ChargePerHit = 25;

    public CampaignAllyHPBarHandler squirePanel = null!, knightPanel = null!;   // its template names all
    public SceneObject miss = null!;

    InputManager? inpManager;

    static CampaignController Battle => CampaignController.Needed;

    protected override void OnStarted()
    {
        inpManager = Object.GetInChildren<InputManager>();
        if (inpManager is null) RuntimeConsole.Error("CANT FIND INPUT MANAGER ON CHILDREN");
        else StartRoutine(Join(inpManager));
    }

    IEnumerator<Wait> Join(InputManager keys)
    {
        yield return Wait.Until(static () => Battle.CampaignState == CampaignStates.SELECTING_ACTION);
        (squirePanel.assignedCharacter, knightPanel.assignedCharacter) = (Battle.squire, Battle.knight);
        keys.Init(null, clearSelected: false);
        keys.AssignFunctions(KBKeyTypes.OnSpacePressed, SelectButton, "hintSelect");
        keys.AssignFunctions(KBKeyTypes.OnEnterPressed, SelectButton, "hintSelect");
        keys.Reach(Battle.inputManager?.Object);
        Listen(Battle.OnTurnEndEvent, TurnOnActionSelect_TurnEnd);
    }

    void SelectButton()
    {
        if (Battle.CampaignState == CampaignStates.SELECTING_ACTION && EventSystem.Current.Selected?.Get<Button>() is { IsInteractable: true } button) button.Click();
    }

    /// <summary>The battle has taken the keys for its own buttons.</summary>
    void TurnOnActionSelect_TurnEnd()
    {
        // Once a friend has fallen or no enemy is left, the keys stay with the battle.
        if (Battle is { squire.IsAlive: true, knight.IsAlive: true } && !Battle.CheckIfAllInSideIsDead(BattleSide.ENEMY)) inpManager!.Init(null, clearSelected: false);   // Join has found it
    }

    public void Instance_StartQTE() => Begin("Samples/QTERingCanvas");
    public void Instance_StartQTE2() => Begin("Samples/QTERunnersCanvas");
    public void ShowQTE() => Begin("Samples/QTEBarCanvas");

    void Begin(string widget) => PopupService.Needed.CreateUiLayer(widget, aboveEverything: true, fadeTime: .3f, dontDestroyOnLoad: false).Need<QTEWidget>().QTEEnd = result =>
    {
        // Only the count matters here, not the multiplier: two successes add 50.
        if (result.successCount > 0) Battle.squire?.AddCharge(result.successCount * ChargePerHit);
        else miss.Copy(miss.Parent, active: true);
    };
}
