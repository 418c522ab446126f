using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>How hard the squire trains. Names of pictures hold these.</summary>
public enum TrainingTypes { NONE, LIGHT, MEDIUM, LARGE }

/// <summary>What training of one kind takes and gives.</summary>
[Authored]
public sealed class StatusTime
{
    public TrainingTypes trainingType = TrainingTypes.LIGHT;

    /// <summary>Experience.</summary>
    public int StatValue = 2;

    /// <summary>Minutes.</summary>
    public int trainTime = 60;

    /// <summary>Gold.</summary>
    public int trainCost;

    /// <summary>From which level of the skill on.</summary>
    public int level;

    /// <summary>With what the difficulty adds; the tutorial counts on exact numbers.</summary>
    public int ModifiedStatValue => QLDataContainerManager.Instance is { currentTutorialPhase: Tutorial.TUTORIAL_PHASES.ZERO } game
        ? (int)(StatValue * game.CurrentMultipliers.TrainingExpMultiplier) : StatValue;

    /// <summary>The remembered kind, or the hardest below it that the squire is up to.</summary>
    public static StatusTime Allowed(IReadOnlyList<StatusTime> tiers, TrainingTypes remembered, int level) =>
        tiers.LastOrDefault(tier => tier.trainingType <= remembered && tier.level <= level) ?? tiers[0];
}

/// <summary>The way to the next level: what there is, and behind it what one more training would make of it.</summary>
[Authored]
public sealed class EXPBar
{
    public Label? ExpText;
    public Image? CurrentExpBar, ProjectedExpBar;

    const string Filling = "ExpBar";

    public static float FillOf(PlayerStat stat) => stat.RequiredExp == 0 ? 1 : Math.Min(1, stat.CurrentExp / (float)stat.RequiredExp);

    /// <param name="gain">0 leaves it out.</param>
    public void UpdateBar(PlayerStat stat, PlayerStat? projected = null, int gain = 0)
    {
        if (ExpText is not null) ExpText.Text = stat.isMaxLevel ? "MAX" : $"{stat.CurrentExp}/{stat.RequiredExp}{(gain > 0 ? $" +{gain}" : "")}";
        if (CurrentExpBar is { } bar)
        {
            Tween.Stop(bar.Object, Filling);
            bar.FillAmount = FillOf(stat);
        }
        if (ProjectedExpBar is not null) ProjectedExpBar.FillAmount = projected is null ? 0 : projected.Level > stat.Level ? 1 : FillOf(projected);
    }

    /// <summary>Runs to the new state, once around for each level that was reached.</summary>
    public void Animate(PlayerStat from, PlayerStat to, float seconds)
    {
        if (CurrentExpBar is not { } bar) return;
        float start = FillOf(from), end = to.Level - from.Level + FillOf(to);
        if (to.isMaxLevel && to.Level > from.Level) end--;   // the last round ends full
        Tween.Value(bar.Object, start, end, seconds, Fill).Named(Filling).Then(() => bar.FillAmount = FillOf(to));

        void Fill(float value)
        {
            bar.FillAmount = value > 1 ? value % 1 : value;
            if (value > 1 && ProjectedExpBar is not null) ProjectedExpBar.FillAmount = 0;
        }
    }
}
