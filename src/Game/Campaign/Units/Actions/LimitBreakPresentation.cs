/*
 * Gives limit breaks their show in steps that an action waits for in the order CutIn, Film,
 * ComeBack; a popup ends its step by setting a flag through a callback, and a step ends early
 * where its popup service or interface is missing, so the action still goes on.
 */
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>How a limit break announces itself: a portrait sweeps over the screen, then all goes white, perhaps with a film.</summary>
public static class LimitBreakPresentation
{
    public static IEnumerator<Wait> CutIn(CampaignPreLevel3Skill.CharacterPortrait portrait, CampaignPreLevel3Skill.BGColor color)
    {
        if (PopupService.Instance is not { } popups) yield break;
        bool isOver = false;
        popups.ShowCampaignPreLevel3Skill(portrait, color, () => isOver = true);
        yield return Wait.Until(() => isOver);
    }

    /// <summary>Ends in white; <see cref="ComeBack"/> ends that.</summary>
    public static IEnumerator<Wait> Film(CampaignController battle, string clip)
    {
        if (battle.m_CampaignUIController is not { } hud) yield break;
        yield return Wait.For(hud.FadeTask(Color.White, isFadeIn: true));
        // The white comes before this check, so ComeBack is needed with or without a film. A
        // missing preference reads as 1 and skips the film; a stored 0 lets it play.
        if (Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.SKIP_VIDEO, 1) != 0 || PopupService.Instance is not { } popups) yield break;
        bool isOver = false;
        popups.ShowVideoPopup(clip, true, false, _ => hud.SetInterfaceActive(false), _ => isOver = true);
        yield return Wait.Until(() => isOver);
        hud.SetInterfaceActive(true);
    }

    public static IEnumerator<Wait> ComeBack(CampaignController battle)
    {
        if (battle.m_CampaignUIController is { } hud) yield return Wait.For(hud.FadeTask(Color.White, isFadeIn: false));
    }
}
