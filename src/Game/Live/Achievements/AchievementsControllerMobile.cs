using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>All medals beside each other, and one of them from near with what it gives.</summary>
public sealed class AchievementsControllerMobile : Popup
{
    public RowList? medals;

    // ---- The one from near ----

    public Image? m_AchievementImage;
    public Label? m_AcievementName, m_DescriptionText, count;
    public RowList? m_RewardsPanel;
    public Button? m_ClaimButton;

    /// <summary>On the medal when its reward has been taken.</summary>
    public SceneObject? takenMark;

    int currentId;

    static AchievementService Service => AchievementService.Needed;

    public void Init()
    {
        var all = Service.All;
        if (count is not null) count.Text = $"{all.Count(achievement => achievement.Unlocked)} / {all.Count}";
        OpenAchievement(Math.Max(0, all.ToList().FindIndex(achievement => achievement.Claimable)));
        Open();
    }

    /// <param name="position">In the table.</param>
    public void OpenAchievement(int position)
    {
        currentId = position;
        medals?.Fill(Service.All, (AchievementCellScript cell, AchievementMobile medal) => cell.Init(medal, medal == Service.All[position], () => OpenAchievement(Service.All.ToList().IndexOf(medal))));
        var achievement = Service.All[position];
        if (m_AchievementImage is not null) m_AchievementImage.Sprite = achievement.Icon;
        if (m_AcievementName is not null) m_AcievementName.Text = achievement.Unlocked ? achievement.Title : "???";
        if (m_DescriptionText is not null) m_DescriptionText.Text = achievement.Unlocked ? achievement.Description : "???";
        m_RewardsPanel?.Object.SetActive(achievement.Unlocked);
        m_RewardsPanel?.Fill(achievement.RewardList, (RewardCell cell, RewardObject reward) => cell.Init(reward));
        m_ClaimButton?.Object.SetActive(achievement.Claimable);
        takenMark?.SetActive(achievement.Claimed);
    }

    public void ClaimReward() => Service.ClaimAchievements([Service.All[currentId]], () =>
    {
        if (!IsDestroyed) OpenAchievement(currentId);
    });
}

/// <summary>A medal among the others.</summary>
public sealed class AchievementCellScript : Component
{
    public Image? m_IconImage;
    public Button? m_CellButton;

    /// <summary>Around the one that is seen from near, and on those with a reward that waits.</summary>
    public SceneObject? openMark, newMark;

    public void Init(AchievementMobile achievement, bool isOpen, Action open)
    {
        if (m_IconImage is not null) m_IconImage.Sprite = achievement.Icon;
        openMark?.SetActive(isOpen);
        newMark?.SetActive(achievement.Claimable);
        m_CellButton?.Clicked.Set(open);
    }
}
