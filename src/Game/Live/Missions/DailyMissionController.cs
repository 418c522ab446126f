using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The town's notice board: what there is to do today, and what the squire has ever achieved.</summary>
public sealed class DailyMissionController : Popup
{
    public Toggle? missionsTab;

    /// <summary>A sheet each. Only those in sight exist.</summary>
    public RowList? sheets;
    public Button? claimAllButton;

    /// <summary>On the tabs, where something waits.</summary>
    public SceneObject? missionExclamation, achieveExclamation;

    /// <summary>How long today's missions hang. Not for achievements, which stay.</summary>
    public Label? resetTimerText;

    /// <summary>Stands where no sheet hangs.</summary>
    public SceneObject? goose;

    /// <summary>Why nothing hangs there for today.</summary>
    public SceneObject? emptyText;

    int shownSeconds = -1;

    static DailyMissionService Missions => DailyMissionService.Needed;
    static AchievementService Achievements => AchievementService.Needed;

    bool IsMissions => missionsTab is not { IsOn: false };

    public void Init()
    {
        missionsTab?.Changed.Add(_ => ShowTab());
        ShowTab();
        Open();
        StartRoutine(Renew());
    }

    IEnumerator<Wait> Renew()
    {
        yield return Wait.For(Missions.RefreshWhenDue());
        RefreshCells();
    }

    // ---- Sheets ----

    void ShowTab()
    {
        if (sheets?.Get<ScrollView>() is { } view) view.Offset = default;
        RefreshCells();
    }

    /// <summary>What can be taken comes first, what has been taken last.</summary>
    IReadOnlyList<IBoardNotice> Notices => [.. (!IsMissions ? Achievements.All : Missions.AreMissing ? [] : Missions.DailyMissions.Cast<IBoardNotice>()).OrderBy(notice => notice.Claimable ? 0 : notice.Claimed ? 2 : 1)];

    void RefreshCells()
    {
        var notices = Notices;
        sheets?.Fill(notices, (DailyMissionCell cell, IBoardNotice notice) => cell.Setup(notice, () => Claim([notice])));
        goose?.SetActive(notices.Count < 6);
        emptyText?.SetActive(IsMissions && Missions.AreMissing);
        bool hasMission = !Missions.AreMissing && Missions.HasClaimable, hasAchievement = Achievements.HasClaimable;
        missionExclamation?.SetActive(hasMission);
        achieveExclamation?.SetActive(hasAchievement);
        if (claimAllButton is not null) claimAllButton.interactable = IsMissions ? hasMission : hasAchievement;
        resetTimerText?.Object.SetActive(IsMissions);
    }

    protected override void Tick()
    {
        if (resetTimerText is null || shownSeconds == DailyMissionService.TimeToRefresh) return;
        if (DailyMissionService.TimeToRefresh == 0 && shownSeconds > 0) StartRoutine(Renew());   // while he was looking
        shownSeconds = DailyMissionService.TimeToRefresh;
        resetTimerText.Text = $"{LocalizationService.GetLocalizedText("rewardsResetText")} {TimeSpan.FromSeconds(shownSeconds):c}";
    }

    // ---- Taking ----

    public void ClaimAll() => Claim(Notices);

    void Claim(IReadOnlyList<IBoardNotice> notices)
    {
        if (IsMissions) Missions.ClaimMissions([.. notices.OfType<DailyMissionObject>()], RefreshIfOpen);
        else Achievements.ClaimAchievements([.. notices.OfType<AchievementMobile>()], RefreshIfOpen);
    }

    void RefreshIfOpen()
    {
        if (!IsDestroyed) RefreshCells();
    }
}

/// <summary>A sheet on the board.</summary>
public sealed class DailyMissionCell : Component
{
    public Label? titleText, descriptionText, progressText;
    public Image? mainIcon, progressFill;
    public Button? claimButton;

    /// <summary>The whole of it: keys go from one to the next, and take what can be taken.</summary>
    public Button? sheet;

    /// <summary>How far it is, until it can be taken.</summary>
    public SceneObject? progressPanel;

    /// <summary>Over what has been taken.</summary>
    public SceneObject? disablePanel;
    public RowList? rewards;

    public void Setup(IBoardNotice notice, Action claim)
    {
        if (titleText is not null) titleText.Text = notice.Title;
        if (descriptionText is not null) descriptionText.Text = notice.Description;
        if (mainIcon is not null) mainIcon.Sprite = notice.Icon;
        SetProgressBar(notice.Progress, notice.Threshold);
        claimButton?.Object.SetActive(notice.Claimable);
        claimButton?.Clicked.Set(claim);
        sheet?.Clicked.Set(() =>
        {
            if (notice.Claimable) claim();
        });
        progressPanel?.SetActive(!notice.Claimable && !notice.Claimed);
        disablePanel?.SetActive(notice.Claimed);
        rewards?.Fill(notice.RewardList, (RewardCell cell, RewardObject reward) => cell.Init(reward));
    }

    void SetProgressBar(int value, int most)
    {
        if (progressFill is not null) progressFill.FillAmount = most == 0 ? 1 : Math.Clamp(value / (float)most, 0, 1);
        if (progressText is not null) progressText.Text = $"{Math.Clamp(value, 0, most)}/{most}";
    }
}
