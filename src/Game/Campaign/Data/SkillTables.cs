namespace Fallowmere.Campaign;

/// <summary>What the kinds of units can do.</summary>
public sealed class SkillSetData
{
    public List<SkillSet> skillsets = [];

    public SkillSet? Get(string key) => skillsets.Find(set => set.key == key);
}

public sealed class SkillSet
{
    public string key = "";

    /// <summary>In the order of the buttons; healers take the first that helps.</summary>
    public List<SkillSetAction> actions = [];
}

public sealed class SkillSetAction
{
    /// <summary>Names the action and its texts.</summary>
    public string key = "";

    /// <summary>In turns: after each use, and at the start of the battle.</summary>
    public int cooldown, initialCooldown;

    /// <summary>What a use adds to the charge for a limit break.</summary>
    public int chargeIncrease;

    /// <summary>How likely a unit is to choose it: at first, how much more with every other choice, and after it was chosen.</summary>
    public int initialWeight, weightIncrease, resetWeight;

    /// <summary>"stack" for an attack that grows; how and whom to summon, such as "0/5,6".</summary>
    public string attribute = "";
}

/// <summary>The texts of the actions.</summary>
public sealed class RPGActions
{
    public List<RPGAction> actions = [];

    public RPGAction? Get(string key) => actions.Find(action => action.key == key);
}

public sealed class RPGAction
{
    public string key = "";

    /// <summary>Ends the keys of its texts: "NORMAL_" and "LIMIT_" for its names, "ACTION_" for the report.</summary>
    public string name = "";
}
