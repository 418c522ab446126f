namespace Fallowmere.Shell;

/// <summary>One cell of the in-game menu, as the scene lists them.</summary>
[Authored]
public sealed class CollapsibleCellData
{
    public string cellName = "";
    public Sprite? cellLogo;
    public GameEvent buttonCallback = new();
    public bool isQuest, isMailbox, isDailyLogin, HideOnEndScene;

    /// <summary>Changes nothing in a story, so it can also be used during a choice.</summary>
    public bool looks;
}
