using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Town;

/// <summary>At the bed: sleep and save, sleep only, or stay up.</summary>
public sealed class RestSelectionController : Popup
{
    public Button? m_restSaveButton, m_restButton, m_closeButton;

    Action? m_RestSaveExtraAction, m_RestExtraAction, m_CloseExtraAction;

    public void Init(bool canSave, bool canRest, bool canClose, Action? saved, Action? rested, Action? closed)
    {
        (m_RestSaveExtraAction, m_RestExtraAction, m_CloseExtraAction) = (saved, rested, closed);
        if (m_restSaveButton is not null) m_restSaveButton.interactable = canSave;
        if (m_restButton is not null) m_restButton.interactable = canRest;
        if (m_closeButton is not null) m_closeButton.interactable = canClose;
        Open();
    }

    // ---- Named by the template as listeners ----

    /// <summary>Costs a unit of energy. Who has none is told how to get some.</summary>
    public void RestAndSave()
    {
        if (EnergyDataContainer.Instance is not { CanStartNewDay: true } energy) Finish(() =>
        {
            m_CloseExtraAction?.Invoke();
            PopupService.Needed.ShowBuyEnergyPopup();
        });
        else if (SaveGame.Saves.IsFull) Finish(() => PopupService.Needed.ShowLoadGamePopup(Extras.SaveLoadType.Save, () =>   // the player says what gives way
        {
            energy.ForceUpdateEnergy(KRVBaseUtilities.CurrentServerTimeStamp, -1);
            m_RestSaveExtraAction?.Invoke();
        }, m_CloseExtraAction));
        else energy.ExpendEnergy(1, done =>
        {
            if (done is [true]) Sleep(true, m_RestSaveExtraAction);
        });
    }

    public void Rest() => PopupService.Needed.ShowConfirmationPopup(() => Sleep(false, m_RestExtraAction), null,
        LocalizationService.GetLocalizedText(PlayerDataContainer.Instance is { IsOversleep: true } ? "sleepLateText" : "sleepText"));

    public override void Close() => Finish(m_CloseExtraAction);

    void Sleep(bool saves, Action? then) => Finish(() =>
    {
        TownController.Needed.ProcessEndDay(saves);
        then?.Invoke();
    });
}
