using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Tutorial;

/// <summary>
/// One step of a lesson. It begins with <see cref="InitPhase"/> and looks after itself in <see cref="UpdatePhase"/>. <see cref="DeInitPhase"/>
/// gives everything back and may come at any time, also twice.
/// </summary>
[Authored]
public abstract class TutorialPhase
{
    public TUTORIAL_PHASES phase;

    /// <summary>By default the lesson is over.</summary>
    public TUTORIAL_PHASES next;

    /// <summary>The heroines stay in their places. Otherwise nobody is there whom the squire has not been sent to.</summary>
    public bool needsPeople;

    /// <summary>What the squire owns is out of sight.</summary>
    public bool hidesCounters;

    protected static TutorialManager Manager => TutorialManager.Needed;
    protected static TownSayDialogue? Dialogue => TownController.Instance?.townSayDialogue;

    public virtual void InitPhase() { }
    public virtual void UpdatePhase() { }
    public virtual void DeInitPhase() { }

    /// <summary>Goes on with the next one.</summary>
    public virtual void EndPhase() => Manager.RunTutorialPhase(next);

    /// <summary>Something else has the player's attention: a fade, a walk, words that he must read, or a popup that this one is not about.</summary>
    protected static bool IsBusy(SceneObject? target = null) =>
        TransitionHandler.Instance is { } transition && (transition.Transitioning || transition.IsScreenBlack() || transition.HasInputBlock())
        || IsSomebodyTelling
        || TownMapUIController.Instance is { iconMoving: true }
        || PopupService.Instance is { } popups && (popups.isFading || popups.PopupStack.TryPeek(out var top) && target?.IsBelow(top.popup) != true && !IsPartOfDialogue(target));

    /// <summary>Words that the player must read. Whoever cuts them short keeps the one from going on who waits for their end.</summary>
    protected static bool IsSomebodyTelling => Dialogue?.m_NextMask is { IsActive: true };

    /// <summary>The box lies above all popups and belongs to each.</summary>
    protected static bool IsPartOfDialogue(SceneObject? target) => Dialogue is { } box && target?.IsBelow(box.Object) == true;
}

/// <summary>A story. It begins when the squire enters a place, and its script says what follows.</summary>
[Authored]
public class VNPhase : TutorialPhase
{
    const double Patience = 1;

    public string vnSceneRoot = "", vnSceneToLoad = "";

    /// <summary>Where it leaves him.</summary>
    public SpecificLocations place;
    public bool fadeOut;

    double idleSince;

    public override void InitPhase() => idleSince = 0;

    /// <summary>After a start he may be there already.</summary>
    public override void UpdatePhase()
    {
        if (IsBusy() || NewTownPlacesController.Instance?.OpenPlace is null) idleSince = Time.RealNow;
        else if (Time.RealNow - idleSince > Patience) playEvent();
    }

    public virtual void playEvent()
    {
        idleSince = double.MaxValue;   // once
        PlayerDataContainer.Needed.SetPlayerLocation(place);
        PlaceScene.Play(vnSceneRoot, vnSceneToLoad, fadeOut: fadeOut);
    }
}

/// <summary>Somebody says a few lines.</summary>
[Authored]
public class NarratePhase : TutorialPhase
{
    public string speaker = "";

    /// <summary>Keys of texts.</summary>
    public List<string> linesOfText = [];

    /// <summary>Story variables that remember it.</summary>
    public List<string> sets = [];

    public override void InitPhase()
    {
        if (linesOfText.Count == 0) EndPhase();
        else Narrate(EndPhase);
    }

    protected void Narrate(Action then) => Dialogue?.Narrate(linesOfText, () =>
    {
        if (Manager.ActivePhase == this) then();
    }, speaker: speaker);

    public override void EndPhase()
    {
        foreach (string variable in sets) VNDataManager.Needed.SetData(variable, true);
        base.EndPhase();
    }
}
