namespace Fallowmere.Core;

public enum DIFFICULTIES { EASY, NORMAL }

/// <summary>How much easier a difficulty makes the game.</summary>
[Authored]
public sealed class GameMultipliers
{
    public float TrainingExpMultiplier = 1, RelationshipGainMultiplier = 1, DiziDamageMultiplier = 1, SquireHPMultiplier = 1, DiziHPMultiplier = 1;
}
