using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>How far the story of one heroine has come.</summary>
[Authored]
public sealed class GirlData
{
    public enum ArcNumber { None = -1, One, Two, Three, Four }

    /// <summary>As scripts and texts name her.</summary>
    public string CharacterName = "";

    /// <summary>Changes by whole numbers only.</summary>
    public float Affection;

    /// <summary>The class of the last gift; -1 for none.</summary>
    public int LastGiftItem = -1;

    /// <summary>Story variables, one an arc; the arc is reached when its variable is true.</summary>
    public List<string> ArcVariables = [];

    /// <summary>The highest arc that her heart has celebrated.</summary>
    public int highestAnimatedArc = -1;

    /// <summary>The last arc whose variable is set, also above one that is not; -1 for none.</summary>
    public int GetHighestArc() => ArcVariables.FindLastIndex(variable => VNDataManager.Instance?.GetBool(variable) == true);

    public int GetHighestAnimatedArc() => highestAnimatedArc;
    public void AnimateNextArc() => highestAnimatedArc++;

    /// <summary>The story variable that counts her arc scenes.</summary>
    public static string GetArcScenesVar(Girls girl) => "Arc_Scenes_" + girl switch
    {
        Girls.PRINCESS => "Beatrice",
        Girls.NURSE => "Giselle",
        Girls.WARRIOR => "Vel",
        Girls.HANDMAIDEN => "Ruzaru",
        _ => "Rozy",
    };
}
