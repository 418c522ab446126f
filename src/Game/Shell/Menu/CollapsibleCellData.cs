namespace Fallowmere.Shell;

/// <summary>One cell of the in-game menu, as the scene lists them.</summary>
[Authored]
public sealed class CollapsibleCellData
{
    public string cellName = "";

    /// <summary>The popup that it opens. The cell is not there before that is.</summary>
    public string needs = "";

    public Sprite? cellLogo;
    public GameEvent buttonCallback = new();
    public bool isQuest, isMailbox, HideOnEndScene;
}
