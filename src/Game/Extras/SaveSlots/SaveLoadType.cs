namespace Fallowmere.Extras;

/// <summary>What the slot screen does with the slot that the player picks.</summary>
public enum SaveLoadType { New, Save, Load, NewGamePlus }
