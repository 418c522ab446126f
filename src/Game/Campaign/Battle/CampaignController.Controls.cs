/*
 * Decides when the squire's buttons and keys work, what they offer, and whether they stand for
 * limit breaks. SetControlsActive opens or closes them and sets up the keys, while UpdateUI only
 * refreshes what the buttons show. Switching the mode needs both, as labels and the escape key
 * change together. The charge rules the mode: once it is below its maximum, the mode ends.
 */
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

// The squire's buttons, by mouse and by keys.
public sealed partial class CampaignController
{
    /// <summary>
    /// fullCharge remembers that the sound for this charge has been played; isControlsActive also
    /// guards SelectAction.
    /// </summary>
    bool isControlsActive, fullCharge;

    /// <summary>The buttons show the limit breaks.</summary>
    [NotAuthored] public bool limitBreakMode;

    /// <summary>The squire is strong enough for one of them.</summary>
    [NotAuthored] public bool hasLimitBreakSkill;

    bool IsCharged => squire is { CharacterData: { } stats } && stats.Charge >= stats.MaxCharge;

    /// <param name="offersLimitBreak">Or the way back from it. Only for who is charged.</param>
    public void SetControlsActive(bool active, bool offersLimitBreak = true)
    {
        isControlsActive = active;
        var hud = m_CampaignUIController;
        hud?.CollapseActionPanel(active);
        hud?.SetTransitionBlockActive(!active);
        if (active) hud?.ShowReport(LocalizationService.GetLocalizedText("selectActionText"));
        else hud?.HideReport();
        hud?.m_MobileLimitBreakPanel?.SetActive(active && offersLimitBreak && hasLimitBreakSkill && IsCharged);
        if (inputManager is null) return;
        // Runs at every call, also when the controls are already active, so that the keys are set
        // up afresh for the present mode.
        inputManager.DeInit(true);
        if (!active || hud is null) return;
        inputManager.Init(null, clearSelected: false);
        inputManager.RemoveFunction(KBKeyTypes.OnEscapePressed);   // its hint says something else now
        inputManager.AssignFunctions(KBKeyTypes.OnEscapePressed, GoBack, limitBreakMode ? "cancelText" : Data is { isTutorial: true } ? "" : "retreatText");
        inputManager.AssignFunctions(KBKeyTypes.OnHKeyPressed, hud.ExplainNextStatus, "hintSignsText");
        // Before the first choice the index is -1, which finds no button.
        if (hud.m_skillButtons.ElementAtOrDefault(selectedActionIndex) is { } last) hud.SelectButton(last);
        inputManager.SelectFirst();   // unless that one is selected by then
    }

    void GoBack()
    {
        if (limitBreakMode) OnLimitBreakButtonPressedHandler();
        else AskForRetreat();
    }

    public void UpdateUI()
    {
        if (m_CampaignUIController is not { } hud || squire is null) return;
        if (hud.m_MobileLimitBreakButton is { } toggle)
        {
            toggle.SetText(LocalizationService.GetLocalizedText(limitBreakMode ? "cancelText" : "limitBreakText"));
            toggle.IsLimitBreak = !limitBreakMode;
        }
        // Zip pairs by position and stops at the shorter list, so the order of actions must match
        // that of the buttons. SelectAction relies on the same index.
        foreach (var (action, button) in squire.actions.Zip(hud.m_skillButtons))
        {
            bool isReady = action.IsReady(limitBreakMode);
            button.IsInteractable = isReady;
            button.IsLimitBreak = isReady && limitBreakMode;
            // An action without a limit break name keeps its ordinary one.
            button.SetText(isReady && limitBreakMode && action.LimitBreakName != "" ? action.LimitBreakName : action.Name);
            button.SetCooldownText(action.CurrentCooldown);
        }
        hud.ExplainAgain();
        hud.UpdateAllStatusIcons();
    }

    public void OnLimitBreakButtonPressedHandler()
    {
        // Going in takes the skill and a full charge; going back is possible throughout the
        // selection.
        if (CampaignState != CampaignStates.SELECTING_ACTION || squire is null || !limitBreakMode && !(hasLimitBreakSkill && IsCharged)) return;
        limitBreakMode = !limitBreakMode;
        squire.characterSpriteController?.ChangeState(limitBreakMode ? CampaignSpriteStates.CHARGE : CampaignSpriteStates.IDLE);
        OnAnyButtonPressedEvent.Invoke();
        UpdateUI();
        if (isControlsActive) SetControlsActive(true);   // the way back is another one now
    }

    /// <summary>
    /// With a maximum of 100, a change to 90 ends the mode and readies the sound. Reaching 100
    /// plays it, and further changes at 100 stay silent until the charge has dropped again.
    /// </summary>
    void OnChargeChangedHandler()
    {
        if (!IsCharged) limitBreakMode = fullCharge = false;
        else if (!fullCharge && hasLimitBreakSkill)
        {
            SoundService.Instance?.PlaySFX("LimitBreakNotifSFX-Test4");
            fullCharge = true;
        }
    }
}
