using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Tutorial;

// The first milk, and whom it is for.

/// <summary>Milks the cow. The server's clock says when she can be milked again.</summary>
[Authored]
public sealed class GiftClickVuvad : HelperPhase
{
    VuvadBehaviour? cow;
    bool hasSeenSteps;

    protected override void InitHelper(SceneObject target)
    {
        cow = target.GetInParents<VuvadBehaviour>();
        cow?.PauseVuvad();
        if (!hasSeenSteps && SwitchVuvadTutorial.IsForPlayer) PopupService.Needed.ShowMilkingSteps();   // the light comes after them
        else base.InitHelper(target);
        hasSeenSteps = true;
    }

    public override void DeInitPhase()
    {
        base.DeInitPhase();
        cow.Live()?.ResumeVuvad();
    }

    protected override void OnTargetClick()
    {
        Achievements.Count(TrackedStats_DailyMission.DAILY_VUVAD_MILK);
        Achievements.Count(TrackedStats_Achievements.MILKED_VUVAD);
        cow?.CallVuvadMilkAnim(null);
        Manager.StartRoutine(Milk());
    }

    IEnumerator<Wait> Milk()
    {
        var call = ServerService.Ask("/time?");
        yield return Wait.For(LoadingMessageCanvasScript.Behind("milkVuvadText", call.UntilDone, () => call.Answer is null ? "milkFailText" : null));
        if (call.Answer is not { } answer || Manager.ActivePhase != this) yield break;
        if (EnergyDataContainer.Instance is { } energy) energy.TimeSinceMilked = answer.Time;
        PopupService.Needed.ShowConfirmationPopup(EndPhase, LocalizationService.GetLocalizedText("milkedDryText"), closeOnBGTap: false);
    }
}

/// <summary>The milk is his, once it is said: who leaves before hears it again.</summary>
[Authored]
public sealed class GiftVuvadFeedback : NarratePhase
{
    public override void InitPhase()
    {
        base.InitPhase();
        SoundService.Instance?.PlaySFX("SFX_RelationshipIncrease");
    }

    public override void EndPhase()
    {
        if (ItemObject.GetItemWithClassAndTier(VuvadBehaviour.MilkClass, 0, strict: true) is { } milk)
        {
            FarmableItemDataContainer.Needed.SetAvailable(SpecificLocations.FARM_HOUSE_EXTERIOR, VuvadBehaviour.ClickId, milk.id, value: false, setDisableVariable: false);
            AnalyticsService.Instance?.ItemObtained(milk.id, AnalyticsService.ObtainedFrom.LOOT);
            InventoryDataContainer.Needed.AddItem(milk.id, 1);
        }
        base.EndPhase();
    }
}

/// <summary>A talk with Rozera, of which only the way to the presents is open.</summary>
[Authored]
public sealed class GiftHighlightGiftButton : HelperPhase
{
    /// <summary>Who has given her something this morning could not give her the milk, and would never get out of this talk.</summary>
    public override void InitPhase()
    {
        base.InitPhase();
        if (GirlsDataContainer.Needed.GetGirl(Girls.FARMER) is { } rozera) rozera.alreadyGiftedToday = false;
    }

    protected override bool Open() => PopupService.Needed.ShowTopicSlectionCanvas(Girls.FARMER) is not null;

    protected override SceneObject? FindTarget() => TopicsController.Instance is null ? null : Dialogue?.m_ActionButton?.Object;

    protected override void InitHelper(SceneObject target)
    {
        base.InitHelper(target);
        foreach (var topic in TopicsController.Instance?.TopicSelectionPanel?.GetAllInChildren<Selectable>() ?? []) Take(topic, new(this) { Interactable = false });
    }

    /// <summary>A key opens them too.</summary>
    public override void UpdatePhase()
    {
        if (TopicsController.Instance?.GiftSelectionPanel is { ActiveInHierarchy: true }) EndPhase();
        else base.UpdatePhase();
    }

    protected override void OnTargetClick() { }
}

/// <summary>Gives her the milk.</summary>
[Authored]
public sealed class GiftSelectMilkButton : HelperPhase
{
    const int Milk = 92;

    /// <summary>She would take anything; but this is what he has been milking for.</summary>
    protected override SceneObject? FindTarget()
    {
        var cells = TopicsController.Instance?.GiftSelectionPanel?.GetAllInChildren<GiftCellHandler>() ?? [];
        return (cells.Find(cell => cell.Gift?.GetItem()?.id == Milk) ?? cells.FirstOrDefault())?.button?.Object;
    }

    protected override void OnTargetClick()
    {
        InventoryDataContainer.Needed.RemoveItem(new ItemObject(Milk, 1));
        if (GirlsDataContainer.Needed.GetGirl(Girls.FARMER) is { } rozera) rozera.alreadyGiftedToday = true;
        base.OnTargetClick();
    }
}
