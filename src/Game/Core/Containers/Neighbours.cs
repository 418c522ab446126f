namespace Fallowmere.Core;

// What the manager of the containers asks of services that live elsewhere, each found by what it can do.

/// <summary>The day of the town, in the town's scene.</summary>
public interface ITownDay
{
    /// <summary>The day begins with a loaded game: its clock stays.</summary>
    bool fromLoad { set; }

    void ProcessNewDay();
}
