using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Campaign;

// How a wave ends, and the battle.
public sealed partial class CampaignController
{
    const int HourOfReturn = 16, HoursAway = 2;
    const float SlowFade = 3;

    IEnumerator<Wait> EndWave()
    {
        EndTurnUpdate();
        OnTurnEndEvent.Invoke();
        if (CurrentWaveIndex < Stage.waves.Count - 1)
        {
            Banter("wave_cleared");
            CurrentWaveIndex++;
            StartRoutine(NextWave());
            yield break;
        }
        yield return Wait.For(Leave(isVictory: true, "level_cleared"));
    }

    IEnumerator<Wait> Lose(string lastWord)
    {
        ResetGold();   // who is carried home carries nothing
        OnTurnEndEvent.Invoke();
        return Leave(isVictory: false, "level_failed", lastWord);
    }

    /// <summary>The knight names the first thing that the squire has left out. Who has done everything needs more training, and has heard so.</summary>
    string WhyLost =>
        !usedSkills.Contains(typeof(LootAction)) && GetCharactersOfSide(BattleSide.ENEMY).Exists(foe => foe.Statuses.HasStatusEffectObject(StatusEffect.Barrier)) ? "lost_without_loot"
        : !usedSkills.Contains(typeof(TauntAction)) ? "lost_without_taunt"
        : !usedSkills.Contains(typeof(HealAction)) ? "lost_without_heal"
        : !usedSkills.Contains(typeof(CheerAction)) ? "lost_without_cheer"
        : "";

    /// <summary>Nobody is locked into a battle.</summary>
    public void AskForRetreat()
    {
        if (CampaignState != CampaignStates.SELECTING_ACTION || HasTutorial || PopupService.Instance is not { } popups) return;
        popups.ShowConfirmationPopup(GiveUp, null, LocalizationService.GetLocalizedText("retreatQuestionText"), WayText);
    }

    /// <summary>Tells beforehand how late it will be.</summary>
    internal static string WayText => LocalizationService.GetLocalizedText("campWayText", MedivalDateTime.GetTimeString(MinuteOfReturn / 60, MinuteOfReturn % 60, useMilitary: false));

    /// <summary>Of the day. In battle the clock stands, and who sets out late is home late.</summary>
    static int MinuteOfReturn => Math.Max(HourOfReturn * 60, (TimeDataContainer.Instance?.CurrentDateTime.ConvTimeToInt() ?? 0) + HoursAway * 60);

    /// <summary>A defeat like any other, but for the story that it makes.</summary>
    public void GiveUp()
    {
        if (CampaignState != CampaignStates.SELECTING_ACTION) return;
        hasGivenUp = true;
        StartRoutine(Lose("retreat"));
    }

    IEnumerator<Wait> Leave(bool isVictory, params string[] lastWords)
    {
        if (CampaignState == CampaignStates.END) yield break;
        ChangeState(CampaignStates.END);
        Settle(isVictory);
        yield return Wait.Until(() => m_CampaignUIController?.m_WaveTransitionController is not { IsActive: true });   // it covers who speaks
        if (banterSystem is { } talk)
        {
            yield return Wait.Until(() => !talk.IsDialogPlaying);   // the last word is about the battle
            foreach (string word in lastWords)
            {
                if (!isVictory || !talk.PlayStageStoryDialogue("end")) talk.PlayGenericBanter(word);
                yield return Wait.Until(() => !talk.IsDialogPlaying);
            }
        }
        GoHome();
    }

    /// <summary>The tutorial calls it at the end of the first battle, which is neither won nor lost.</summary>
    public void ExitCampaign(bool isVictory = false)
    {
        Settle(isVictory);
        GoHome();
    }

    /// <summary>Rules alone tell no story.</summary>
    static void GoHome()
    {
        if (VNDataManager.Instance is not null && Data?.campaignResult is { } result) Tell(result, willSlowFade: true);
    }

    /// <summary>What came of it. Whoever leaves from here on, at the last words or in the story after them, has fought it.</summary>
    void Settle(bool isVictory)
    {
        if (Data is not { } data) return;
        int stage = data.selectedCampaignStageIndex;
        var result = data.campaignResult = new()
        {
            stageID = stage,
            waveCleared = CurrentWaveIndex + 1,
            isVictory = isVictory,
            isRetreat = hasGivenUp,
            fixedGold = isVictory ? Stage.victoryGold : Stage.defeatGold,
            goldLooted = isVictory ? CurrentRecievedGold : CurrentRecievedGold / 2,
            items = isVictory ? [.. Stage.items.Select(item => new ItemObject(item.itemID, item.quantity))] : [],
        };
        InventoryDataContainer.Instance?.AddItems(result.items);
        if (isVictory)
        {
            if (GameStateManager.Instance?.GamePlayer is GamePlayer player) player.CampaignClearedStages = Math.Max(player.CampaignClearedStages, stage);
            campaignAchievementManager.UnlockAchievementStageClear(stage);
        }
        else if (!data.isTutorial)
        {
            campaignAchievementManager.UnlockAchievementFirstCampaignLose();
            campaignAchievementManager.UnlockAchievementAccumulatedLoses();
        }
        Achievements.Count(TrackedStats_DailyMission.DAILY_CAMPAIGN_DONE);
        campaignAchievementManager.CountLoot(result.goldLooted);
        if (VNDataManager.Instance is null) return;
        if (data.isTutorial) result.story = GameStories.AfterFirstBattle;
        else EventScenesManager.Instance?.GetPossibleEndCampaignScenes();
        TimeDataContainer.Needed.SetTimeAfterCampaign(MinuteOfReturn / 60, MinuteOfReturn % 60);   // however it ends, a battle takes the better part of a day
        Keep();
    }

    /// <summary>A battle can be tried without a game.</summary>
    static void Keep()
    {
        if (GameStateManager.Instance?.GamePlayer is not null) SaveGame.Instance?.SaveGameOnMove();
    }

    /// <summary>The story that follows a battle, which pays the gold out at its end. Whoever has left it begins it again.</summary>
    public static void Tell(CampaignResult result, bool willSlowFade = false)
    {
        if (result.story == "" && EventScenesManager.Instance is { HasPossibleScenes: true } stories)
        {
            if (stories.AllGenericCampaignScenes) stories.PlayRandomScenes(fade: true, willSlowFade);
            else stories.PlayTopMostEvent(didFade: false, willSlowFade);
            Keep();   // with the name of the story that begins now
            return;
        }
        if (result.story != "" && VNManager.HasStory(result.story)) SceneDownloaderHelper.LoadScene(result.story, instead: () =>
        {
            VNDataManager.Needed.LoadVNScene(result.story, loadScene: false);
            Begin();
        });
        else
        {
            VNDataManager.Needed.GenerateDynamicScene();
            Begin();
        }

        void Begin() => SceneService.Needed.LoadScene(VNDataManager.VNScene, specifiedFadeOutTime: willSlowFade ? SlowFade : 0);
    }
}
