namespace Fallowmere.Town;

/// <summary>What the calendar marks: events of the story, and days with a date of their own.</summary>
public sealed class DSCalendarData
{
    public List<DSEvent> DSEvents = [];
    public List<DSUnlockedEvent> DSUnlockedEvents = [];
}

public sealed class DSEvent
{
    public string vnVariable = "", eventIcon = "", Value = "";
}

public sealed class DSUnlockedEvent
{
    public string date = "", eventIcon = "", variableUnlock = "", variableChange = "", Value = "";
}
