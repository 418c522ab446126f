using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Town;

public enum VUVAD_STATUSES { NORMAL, PAUSED }

/// <summary>
/// The farm's cow. She wanders about before the house and can be milked each morning; who comes back late enough by his own watch finds
/// milk again. Her figure is below this object, so that she can come back after a day on which she was away.
/// </summary>
public sealed class VuvadBehaviour : Component
{
    public const string ClickId = "Vuvad";
    public const int MilkClass = 26;

    const string Walking = "VUVAD-02WALK", Milking = "VUVAD-04MOOMILK", Move = "VuvadMove";
    const int Track = 100;

    public SceneObject? figure;
    public Puppet? puppet;

    /// <summary>To either side, and how fast.</summary>
    public float range = 190, unitsPerSecond = 46;

    Routine? walk;
    float? home;

    public VUVAD_STATUSES vuvad_Status { get; private set; }

    protected override void OnActivated()
    {
        Listen(TownController.Needed.OnProcessNewDay, _ => Appear());
        Appear();
    }

    protected override void OnDeactivated() => vuvad_Status = VUVAD_STATUSES.NORMAL;

    void Appear()
    {
        bool isAway = TimeDataContainer.Instance is { CurrentDateTime: { Month: 0, Day: 0 } } || VNDataManager.Instance?.GetBool("arc_rozy_4-2") == true;
        figure?.SetActive(!isAway);
        if (!isAway) StartWalking();
    }

    // ---- Wandering ----

    void StartWalking()
    {
        walk?.Stop();
        if (vuvad_Status == VUVAD_STATUSES.NORMAL) walk = StartRoutine(StartAnim());
    }

    IEnumerator<Wait> StartAnim()
    {
        if (figure?.Rect is not { } place || puppet is null) yield break;
        home ??= place.Position.X;
        while (true)
        {
            yield return Wait.Seconds(Chance.Looks.Next(2, 7));
            float start = place.Position.X, target = home.Value + (Chance.Looks.NextSingle() * 2 - 1) * range, way = target - start;
            if (MathF.Abs(way) < range / 4) continue;
            float size = puppet.Object.LocalScale.Y;
            puppet.Object.LocalScale = new(way > 0 ? -size : size, size);   // she is drawn looking left
            puppet.Play(Track, Walking, loop: true);
            float seconds = MathF.Abs(way) / unitsPerSecond;
            Tween.Value(figure, start, target, seconds, x => place.Position = place.Position with { X = x }).Eased(Ease.Linear).Named(Move);
            yield return Wait.Seconds(seconds);
            puppet.Clear(Track);
        }
    }

    public void PauseVuvad()
    {
        vuvad_Status = VUVAD_STATUSES.PAUSED;
        walk?.Stop();
        if (figure is not null) Tween.Stop(figure, Move);
        puppet?.Clear(Track);
    }

    public void ResumeVuvad()
    {
        if (vuvad_Status == VUVAD_STATUSES.NORMAL) return;
        vuvad_Status = VUVAD_STATUSES.NORMAL;
        StartWalking();
    }

    // ---- Milk ----

    /// <summary>New every day of the game, and after some hours of the player's own.</summary>
    internal static bool HasMilk => FarmableItemDataContainer.Instance?.GetFarmableItemByClickableID(ClickId) is { itemAvailable: true }
        || QLDataContainerManager.Instance is { HasVuvadMilk: true };

    public void OnClick()
    {
        if (TutorialManager.IsTutorial || vuvad_Status == VUVAD_STATUSES.PAUSED || TopicsController.Instance is not null) return;
        bool isRozerasDay = TimeDataContainer.Instance is { CurrentDateTime: { Month: 0, Day: <= 1 } };   // she still shows him how
        if (HasMilk && !isRozerasDay)
        {
            StartRoutine(Milk());
            return;
        }
        SoundService.Instance?.PlaySFX("CowMooSFX", playConcurrently: false);
        if (!isRozerasDay) TownController.Needed.Narrate("vuvadMilkedText");
    }

    /// <summary>The server tells the time: the player's watch may be fast.</summary>
    IEnumerator<Wait> Milk()
    {
        PauseVuvad();
        var call = ServerService.Needed.GetTime(0, null);
        yield return Wait.For(LoadingMessageCanvasScript.Behind("milkVuvadText", call.UntilDone,
            () => call.Answer is null ? "milkFailText" : HasMilk ? null : "vuvadMilkedText"));
        if (call.Answer is not null && HasMilk) CallVuvadMilkAnim(() => GetMilk(ResumeVuvad));
        else ResumeVuvad();
    }

    /// <summary>She enjoys it. Nothing is given yet.</summary>
    public void CallVuvadMilkAnim(Action? then)
    {
        const float Enough = 1.6f;   // the rest of it may go on below the words
        puppet?.Play(Track, Milking, loop: false);
        StartRoutine(Then());

        IEnumerator<Wait> Then()
        {
            yield return Wait.Seconds(Enough);
            while (GameMenuUI.Instance is { cells.isOpen: true } || PopupService.Instance?.CheckIfHasPopup() == true) yield return Wait.Frame;   // the words would lie over it
            then?.Invoke();
        }
    }

    /// <summary>One milking, whichever of the two clocks allowed it.</summary>
    static void GetMilk(Action then)
    {
        if (ItemObject.GetItemWithClassAndTier(MilkClass, GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0, strict: false) is not { } item) return;
        FarmableItemDataContainer.Needed.SetAvailable(SpecificLocations.FARM_HOUSE_EXTERIOR, ClickId, item.id, value: false, setDisableVariable: true);
        if (EnergyDataContainer.Instance is { } energy) energy.TimeSinceMilked = KRVBaseUtilities.CurrentServerTimeStamp;
        FarmableItemsHandler.Give(item, then);
        SaveGame.Instance?.SaveGameOnMove();
    }
}

/// <summary>Above the cow, while she has none: the time until there is milk by the player's own clock. A night in the game is sooner.</summary>
public sealed class VuvadTimerUI : Component
{
    public SceneObject? timerPanel;
    public Label? timerText;

    int shown = int.MinValue;

    protected override void Tick()
    {
        int seconds = QLDataContainerManager.Instance?.timeTillMilk ?? 0;
        if (seconds == shown) return;
        shown = seconds;
        timerPanel?.SetActive(!VuvadBehaviour.HasMilk);
        if (timerText is not null) timerText.Text = TimeSpan.FromSeconds(Math.Max(0, seconds)).ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);
    }
}
