/*
 * Plays the tutorial in a headless run by answering whatever the screen shows. FollowUntil is the
 * loop: it lets the run play, notes the phase and hands over to Act, which looks at the scenes
 * afresh and makes at most one press or click. No order of the tutorial is written down here, so a
 * changed order needs no change in this code as long as the game still points the way.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Tutorial;

/// <summary>A player who does what he is shown and reads what he is told.</summary>
public sealed class Pupil(GameRun run, bool usesKeys = false)
{
    /// <summary>
    /// 700 steps of 0.4 seconds allow 280 seconds of play before the run counts as stuck.
    /// </summary>
    const int MostSteps = 700;

    /// <summary>The phases that he has gone through.</summary>
    public List<TUTORIAL_PHASES> Seen { get; } = [];

    static TUTORIAL_PHASES Phase => QLDataContainerManager.Instance!.currentTutorialPhase;

    /// <summary>Called in each new phase, once the player can act.</summary>
    public Action<TUTORIAL_PHASES> OnPhase { get; set; } = _ => { };

    /// <summary>Of those that a story offers; otherwise the first one.</summary>
    public bool TakesLastAnswer { get; set; }

    public void FollowUntil(Func<bool> isDone)
    {
        for (int step = 0; !isDone(); step++)
        {
            Assert.True(step < MostSteps, $"stuck in {Phase} of {string.Join(", ", Seen)} in {SceneService.Instance?.CurrentScene}");
            run.Play(.4);
            // Equal neighbours are folded into one entry, but a phase that comes back later is
            // added again.
            if (Seen.Count == 0 || Seen[^1] != Phase) Seen.Add(Phase);
            Act();
        }
    }

    void Act()
    {
        // While the game takes no input the step passes without a press, though it still counts
        // towards the limit.
        if (TransitionHandler.Instance is { Transitioning: true } || TransitionHandler.Instance?.HasInputBlock() == true || EventSystem.Current.HoldsClicks || Shown("LoadingMessageCanvas") is not null) return;
        var hands = run.Host;
        if (CircleMaskHandler.Instance is { Mask: true })
        {
            OnPhase(Phase);
            Use("Spotlight/Hole");
        }
        else if (run.Loop.Scenes.Find<PointingArrow>() is { target: { } shown })
        {
            OnPhase(Phase);
            // The arrow may point at something inside a control, so the nearest Selectable around
            // it is used.
            Use(shown.GetInParents<Selectable>()!.Object);
        }
        else if (Shown("ConfirmationCanvas") is not null) Use("ConfirmationCanvas/Panel/Buttons/Yes");
        else if (Shown("RestSelectionCanvas") is not null) Use("RestSave");
        else if (TownController.Instance?.townSayDialogue is { m_NextMask.IsActive: true })
        {
            OnPhase(Phase);
            hands.Press(Key.Space);
        }
        else if (Shown("StatsCanvasMobile") is not null || Shown("JournalCanvasMobile") is not null) hands.Press(Key.Escape);
        else if (MenuDialog.GetMenuDialog() is { IsAsking: true } menu) Use(menu.Object.GetAllInChildren<Button>()[TakesLastAnswer ? ^1 : 0].Object);
        else hands.Press(Key.Space);
    }

    SceneObject? Shown(string name) => run.Loop.Scenes.FindShown(name);

    void Use(string control)
    {
        // With keys the name goes unused: Enter alone must reach the control, which fails if the
        // game has not put the focus there.
        if (usesKeys) run.Host.Press(Key.Enter);
        else run.Host.Click(control);
    }

    void Use(SceneObject control)
    {
        if (usesKeys) run.Host.Press(Key.Enter);
        else run.Host.Click(control);
    }
}
