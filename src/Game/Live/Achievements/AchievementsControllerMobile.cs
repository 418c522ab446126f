using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The medals, and what they give.</summary>
public sealed class AchievementsControllerMobile : Popup
{
    public AchievementsController board = null!;   // the template names it
    public RowList? m_RewardsPanel;
    public Button? m_ClaimButton;

    /// <summary>On the medal when its reward has been taken.</summary>
    public SceneObject? takenMark;

    public void Init()
    {
        board.Opened += Show;
        board.Init();
        if (Open() is { } keys) keys.navProfile = new(board.First, board.First, board.First, board.First);   // where one looks already
    }

    void Show(AchievementMobile achievement)
    {
        m_RewardsPanel?.Object.SetActive(achievement.Unlocked);
        m_RewardsPanel?.Fill(achievement.RewardList, (RewardCell cell, RewardObject reward) => cell.Init(reward));
        m_ClaimButton?.Object.SetActive(achievement.Claimable);
        takenMark?.SetActive(achievement.Claimed);
    }

    public void ClaimReward() => AchievementService.Needed.ClaimAchievements([board.Current], () =>
    {
        if (!IsDestroyed) board.OpenAchievement(board.Current);
    });
}
