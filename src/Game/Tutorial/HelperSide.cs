namespace Fallowmere.Tutorial;

/// <summary>Where on the screen somebody explains.</summary>
public enum HelperSide { BOTTOM, TOP }
