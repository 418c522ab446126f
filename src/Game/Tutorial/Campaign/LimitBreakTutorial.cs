using Fallowmere.Campaign;
using Fallowmere.Vn;

namespace Fallowmere.Tutorial;

/// <summary>
/// Two talks in an ordinary battle: when the squire's charge is full for the first time, with a light on its button, and after he has used it.
/// Their words stand in "CampaignSpecialDialogues" under the names of the variables that remember them.
/// </summary>
public sealed class LimitBreakTutorial : Component
{
    public const string First = "campaign_limit_break_tutorial_1", Second = "campaign_limit_break_tutorial_2";

    public void StartTutorial1() => StartRoutine(ShowButton(new(CampaignController.Needed)));
    public void StartTutorial2() => StartRoutine(TalkAboutIt(new(CampaignController.Needed)));

    /// <summary>Who leaves before he has pressed it hears all of it again.</summary>
    static IEnumerator<Wait> ShowButton(BattleLesson lesson)
    {
        yield return Wait.For(lesson.Say(WordsOf(First)));
        lesson.Battle.SetControlsActive(true);   // shows the button
        if (lesson.Battle.m_CampaignUIController?.m_MobileLimitBreakButton is { } button) yield return Wait.For(lesson.Point(button, null));
        VNDataManager.Needed.SetData(First, true);
        bool canUseIt = lesson.Battle.squire!.actions.Exists(action => action.IsReady(isLimitBreak: true));   // without him there is no battle
        lesson.Battle.SetControlsActive(true, offersLimitBreak: !canUseIt);   // he has seen the button: now he uses it
    }

    static IEnumerator<Wait> TalkAboutIt(BattleLesson lesson)
    {
        yield return Wait.For(lesson.Say(WordsOf(Second)));
        VNDataManager.Needed.SetData(Second, true);
        lesson.Battle.SetControlsActive(true);
    }

    static DialogueSet? WordsOf(string name) => CampaignDataContainer.Instance?.specialDialogues?.GetDialogueSet(name);
}
