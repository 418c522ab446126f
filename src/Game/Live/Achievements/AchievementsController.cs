using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>All medals beside each other, and one of them from near.</summary>
public sealed class AchievementsController : Component, IExtrasPanel
{
    public RowList? medals;

    // ---- The one from near ----

    public Image? m_AchievementImage;
    public Label? m_AcievementName, m_DescriptionText, count;

    /// <summary>Seen with a locked one: its name is a surprise here, and a task on the notice board.</summary>
    public SceneObject? lockedHint;

    /// <summary>Another one is seen from near. Whoever listens shows what it gives.</summary>
    public event Action<AchievementMobile>? Opened;

    public AchievementMobile Current { get; private set; } = null!;   // from Init on

    /// <summary>The medal with which it opened.</summary>
    public Selectable? First { get; private set; }

    static IReadOnlyList<AchievementMobile> All => AchievementService.Needed.All;

    public void Init()
    {
        if (count is not null) count.Text = $"{All.Count(achievement => achievement.Unlocked)} / {All.Count}";
        int first = Opened is null ? 0 : Math.Max(0, All.ToList().FindIndex(achievement => achievement.Claimable));
        OpenAchievement(All[first]);
        First = medals?.Show(first)?.Get<Selectable>();
    }

    public void OpenAchievement(AchievementMobile achievement)
    {
        Current = achievement;
        medals?.Fill(All, (AchievementCellScript cell, AchievementMobile medal) => cell.Init(medal, medal == Current, Opened is not null, () => OpenAchievement(medal)));
        if (m_AchievementImage is not null) m_AchievementImage.Sprite = achievement.Icon;
        if (m_AcievementName is not null) m_AcievementName.Text = achievement.Unlocked ? achievement.Title : "???";
        if (m_DescriptionText is not null) m_DescriptionText.Text = achievement.Unlocked ? achievement.Description : "???";
        lockedHint?.SetActive(!achievement.Unlocked);
        Opened?.Invoke(achievement);
    }
}

/// <summary>A medal among the others.</summary>
public sealed class AchievementCellScript : Component, ISelect
{
    public Image? m_IconImage;
    public Button? m_CellButton;

    /// <summary>Around the one that is seen from near, and on those with a reward that waits.</summary>
    public SceneObject? openMark, newMark;

    Action? open;

    /// <param name="hasNews">Whether a reward that waits is shown.</param>
    public void Init(AchievementMobile achievement, bool isOpen, bool hasNews, Action open)
    {
        this.open = isOpen ? null : open;
        if (m_IconImage is not null) m_IconImage.Sprite = achievement.Icon;
        openMark?.SetActive(isOpen);
        newMark?.SetActive(hasNews && achievement.Claimable);
        m_CellButton?.Clicked.Set(open);
    }

    /// <summary>With the keys one looks at all that one passes.</summary>
    public void OnSelect(UiEvent? data)
    {
        if (data is not { IsPointer: true }) open?.Invoke();
    }
}
