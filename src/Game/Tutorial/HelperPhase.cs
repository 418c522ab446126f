using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Tutorial;

/// <summary>Something else that the player could use meanwhile: it is switched off, or somebody says why it must wait.</summary>
[Authored]
public sealed class HelperTarget
{
    /// <summary>Its path in the scene.</summary>
    public string targetObject = "", helperText = "";
    public bool DisableMe;
}

/// <summary>
/// A light falls on one thing, somebody says a sentence about it, and the lesson goes on when the player has used it. It is looked for in
/// every frame: the light waits until the thing is there and nothing else is in the way, and comes back when the player returns.
/// </summary>
[Authored]
public class HelperPhase : TutorialPhase
{
    /// <summary>Seconds in which a place or a popup opens.</summary>
    const double Patience = 1;

    /// <summary>What is said lies between the two.</summary>
    const int AbovePopups = 2, AboveDialogue = 4;

    /// <summary>Its path in the scene; popups lie there by their names.</summary>
    public string mainTarget = "";

    /// <summary>What is said, and by whom.</summary>
    public string helperText = "", speaker = "";

    /// <summary>Without it everything else can be used too, but for the others.</summary>
    public bool ShowCircleMask = true;

    /// <summary>The thing does nothing of its own.</summary>
    public bool replaces;

    /// <summary>The story that follows begins at once.</summary>
    public bool plays;

    /// <summary>Where the lesson goes on when the thing is not there: a popup that has been closed, a place that he has left.</summary>
    public TUTORIAL_PHASES instead;

    public List<HelperTarget> others = [];

    readonly List<Selectable> taken = [];
    SceneObject? lit, arrow;
    Routine? showing;
    double missingSince;

    protected static CircleMaskHandler? Spotlight => CircleMaskHandler.Instance;

    /// <summary>The popup that the lesson is about, when it is not open. False when there is nothing to open.</summary>
    protected virtual bool Open() => false;

    protected virtual SceneObject? FindTarget() => mainTarget == "" ? null : GameLoop.Current.Scenes.FindShown(mainTarget);

    public override void InitPhase() => missingSince = Time.RealNow;

    public override void UpdatePhase()
    {
        var target = FindTarget();
        if (IsBusy(target))
        {
            DeInitHelper();
            missingSince = Time.RealNow;
            return;
        }
        if (target is null)
        {
            DeInitHelper();
            if (!Open() && Time.RealNow - missingSince > Patience) Manager.RunTutorialPhase(instead);
            return;
        }
        missingSince = Time.RealNow;
        if (lit == target) return;
        DeInitHelper();
        lit = target;
        InitHelper(target);
    }

    public override void DeInitPhase() => DeInitHelper();

    protected virtual void InitHelper(SceneObject target)
    {
        target.GetInParents<ScrollView>()?.Show(target);
        if (target.GetInParents<Selectable>() is { } control)
            Take(control, new(this) { Click = replaces ? () => { } : null, Then = OnClickTarget, Interactable = true });
        foreach (var other in others)
            if (GameLoop.Current.Scenes.FindShown(other.targetObject)?.Get<Selectable>() is { } waits)
                Take(waits, new(this) { Interactable = other.DisableMe ? false : null, Click = () => SpawnHelper(other.helperText, waits.Object) });
        SpawnHelper(helperText, target);
        if (ShowCircleMask && Spotlight is { } light)
        {
            light.OnMaskCircleClick.Add(UseTarget);
            light.SetMaskLayer(PopupService.Needed.CurrentDepth + AbovePopups);
            showing = light.ShowMask(target);
        }
        else PointAt(target);
    }

    /// <summary>With an arrow beside it, where everything stays in the light. Keys begin there.</summary>
    void PointAt(SceneObject target)
    {
        if (!PopupService.Needed.CheckIfHasPopup() && NewTownPlacesController.Instance is { OpenPlace: null }) GameMenuBridge.SwitchMenuInput();
        if (InputService.Instance is { Device: not DeviceInUse.Pointer }) target.GetInParents<Selectable>()?.Select();
        arrow = Resources.Load<SceneObject>("Town/Pointer")?.Copy(active: true);
        if (arrow is null) return;
        arrow.Need<Canvas>().SortingOrder = PopupService.Needed.CurrentDepth + AboveDialogue;
        arrow.Need<PointingArrow>().target = target;
    }

    protected void Take(Selectable control, ControlOverride layer)
    {
        control.Override(layer);
        taken.Add(control);
    }

    /// <summary>At the edge of the screen from which it does not cover the thing.</summary>
    void SpawnHelper(string text, SceneObject about)
    {
        bool isLow = CircleMaskHandler.MiddleOf(about).Y < 0 && !IsPartOfDialogue(about);
        if (text != "") Dialogue?.Explain(text, isLow ? HelperSide.TOP : HelperSide.BOTTOM, speaker);
    }

    /// <summary>The light has been clicked: so is what lies in it. But who reads on by keys first gets the whole line, as in a story.</summary>
    void UseTarget()
    {
        if (lit.Live() is not { } target) return;
        if (EventSystem.Current.HasSubmitted && Dialogue?.GetWriter() is { IsTyping: true } line)
        {
            line.OnNextLineEvent();
            showing = Spotlight?.ShowMask(target);
        }
        else if (target.GetInParents<Selectable>() is { } control) EventSystem.Send(control.Object, UiEventType.PointerClick);
    }

    void DeInitHelper()
    {
        if (lit is null) return;
        lit = null;
        foreach (var control in taken) control.Release(this);
        taken.Clear();
        arrow?.Destroy();
        arrow = null;
        if (!IsSomebodyTelling)
        {
            Dialogue?.Clear();
            Dialogue?.TownHideUI();
        }
        if (!ShowCircleMask) return;
        Spotlight?.OnMaskCircleClick.Remove(UseTarget);
        showing?.Stop();
        Spotlight?.HideMask();
    }

    void OnClickTarget()
    {
        if (Manager.ActivePhase == this) OnTargetClick();
    }

    /// <summary>The player has used it.</summary>
    protected virtual void OnTargetClick()
    {
        EndPhase();
        if (plays) Manager.PlayEvent();
    }
}

/// <summary>Sends the squire somewhere on the map, and is over when he arrives.</summary>
[Authored]
public sealed class LocationPhase : HelperPhase
{
    public TownLocations targetLocation = TownLocations.FARM_HOUSE;

    /// <summary>A story waits there, and the map marks it.</summary>
    public bool toMap = true;

    /// <summary>From wherever he is first the way out.</summary>
    protected override SceneObject? FindTarget() =>
        NewTownPlacesController.Instance?.OpenPlace is { } place ? place.backButton?.Object : TownController.Instance?.FindNode(targetLocation)?.Object.Find("Hit");

    public override void InitPhase()
    {
        base.InitPhase();
        PlayerTownController.Needed.OnEndPlayerMove.Add(Arrive);
    }

    public override void DeInitPhase()
    {
        base.DeInitPhase();
        PlayerTownController.Instance?.OnEndPlayerMove.Remove(Arrive);
    }

    void Arrive(TownLocations node)
    {
        if (node == targetLocation) EndPhase();
    }

    /// <summary>A click only begins the walk. Who stands there already goes in.</summary>
    protected override void OnTargetClick()
    {
        if (NewTownPlacesController.Instance is { OpenPlace: null } && PlayerTownController.Instance?.CurrentPlayerLocation == targetLocation) EndPhase();
    }
}
