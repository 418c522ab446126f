/*
 * Runs a battle in rounds and shows it. The player's choice reaches SetPlayerAction, which adds a
 * random deed for each other standing fighter and sorts them by speed. ResolveActions starts the
 * first in the queue, and its AnimationEnd leads to GoOn, which takes the next, opens a new round
 * or ends the battle. KillCharacter changes the queue or the state in between. The panels below
 * read BattleState, LatestAction and health in each tick.
 */
using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>An older kind of battle: all choose, and the fastest acts first. It has a scene of its own.</summary>
public sealed class RPGController : LastEnabled<RPGController>
{
    public RPGCharacterController playerController = null!;   // the scene names it

    List<RPGCharacterController> battleCharacters = [];
    List<RPGCharacterAction> turnQueue = [];

    public BattleStates BattleState { get; private set; }
    public RPGCharacterAction? LatestAction { get; private set; }

    /// <summary>
    /// Gathered once; fighters who fall stay in the list and are left out by IsKO.
    /// </summary>
    protected override void OnStarted() => battleCharacters = GameLoop.Current.Scenes.FindAll<RPGCharacterController>();

    public List<RPGCharacterController> GetEnemies(RPGCharacterController requester) => battleCharacters.FindAll(one => one.Side != requester.Side && !one.IsKO);
    public List<RPGCharacterController> GetAllies(RPGCharacterController requester) => battleCharacters.FindAll(one => one.Side == requester.Side && one != requester && !one.IsKO);

    public void SetPlayerAction(RPGCharacterAction action)
    {
        // A second click in the same round is ignored.
        if (BattleState != BattleStates.ACTION_SELECTION) return;
        BattleState = BattleStates.WAIT_OTHER_ACTIONS;
        // Sorted once, so a change of speed during the round does not alter its order. Equal
        // speeds keep the order of battleCharacters.
        turnQueue = [.. battleCharacters.Where(one => !one.IsKO).Select(one => one == playerController ? action : one.RandomizeAction())
            .OrderByDescending(chosen => chosen.source.rpgCharacterData.Speed)];
        ResolveActions();
    }

    void ResolveActions()
    {
        BattleState = BattleStates.RESOLUTION;
        LatestAction = turnQueue[0];
        turnQueue.RemoveAt(0);
        // Heard before Do starts the animations whose end it waits for.
        LatestAction.AnimationEnd += GoOn;
        LatestAction.Do();
    }

    void GoOn()
    {
        // KillCharacter has already set this if the player fell, and then the queue is left alone.
        if (BattleState == BattleStates.END) return;
        // Checked after each deed, so the rest of the queue is dropped when the last enemy falls.
        if (GetEnemies(playerController).Count == 0) BattleState = BattleStates.END;
        else if (turnQueue.Count > 0) ResolveActions();
        else
        {
            BattleState = BattleStates.ACTION_SELECTION;
            LatestAction = null;
            foreach (var one in battleCharacters) one.ProcessEndTurn();
        }
    }

    public void KillCharacter(RPGCharacterController character)
    {
        // The player's fall ends the battle even if allies stand; anybody else only loses the deed
        // still waiting in the queue.
        if (character == playerController) BattleState = BattleStates.END;
        else turnQueue.RemoveAll(action => action.source == character);
    }
}

/// <summary>The player's buttons while he chooses, and what happens while he does not.</summary>
public sealed class PlayerActionSelectionUI : Component
{
    public RPGController rpgController = null!;   // the scene names all
    public SceneObject playerActionsPanel = null!, actionStatusPanel = null!;
    public Label actionText = null!;

    protected override void OnStarted()
    {
        var player = rpgController.playerController;
        foreach (var (button, index) in playerActionsPanel.GetAllInChildren<Button>(includeInactive: true).Select((button, index) => (button, index)))
        {
            // Buttons beyond the player's actions are hidden; with three actions, those at 0 to 2
            // remain.
            button.Object.SetActive(index < player.AvailableActions.Count);
            if (index >= player.AvailableActions.Count) continue;
            button.Object.GetInChildren<Label>()!.Text = player.AvailableActions[index].Name;   // as all buttons have
            // The deed is made at the click, so its targets come from those standing then, not at
            // the start.
            button.Clicked.Add(() => rpgController.SetPlayerAction(player.SelectAction(index)));
        }
    }

    protected override void Tick()
    {
        playerActionsPanel.SetActive(rpgController.BattleState == BattleStates.ACTION_SELECTION);
        // The end goes before the last deed. Between rounds LatestAction is null, so the text is
        // empty and its panel hides.
        string told = rpgController.BattleState == BattleStates.END ? "It is over." : rpgController.LatestAction?.fullActionString ?? "";
        actionStatusPanel.SetActive(told != "");
        if (actionText.Text != told) actionText.Text = told;
    }
}

/// <summary>Name and health below a fighter.</summary>
public sealed class SampleUnitStatusUI : Component
{
    public RPGCharacterController assignedChara = null!;   // the scene names all three
    public Label charaText = null!;
    public Image hpPanel = null!;

    static readonly System.Numerics.Vector2 Below = new(0, -.5f);

    protected override void OnStarted()
    {
        charaText.Text = assignedChara.rpgCharacterData.Name;
        // Placed once; it does not follow the fighter.
        Object.Position = assignedChara.Object.Position + Below;
    }

    /// <summary>
    /// DamageTarget can take HP below zero: 3 less 7 is -4, shown as an empty bar.
    /// </summary>
    protected override void Tick() => hpPanel.FillAmount = Math.Max(0, assignedChara.rpgCharacterData.HP / assignedChara.rpgCharacterData.MaxHP);
}
