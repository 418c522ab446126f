namespace Fallowmere.Core;

// What the manager of the containers asks of services that live elsewhere, each found by what it can do.

/// <summary>The energy of the squire, and the cow's.</summary>
public interface IEnergy
{
    /// <summary>Server time of the last milking, in Unix seconds.</summary>
    long TimeSinceMilked { get; }

    void InitializeEnergy();
}

/// <summary>The day of the town, in the town's scene.</summary>
public interface ITownDay
{
    /// <summary>The day begins with a loaded game: its clock stays.</summary>
    bool fromLoad { set; }

    void ProcessNewDay();
}

/// <summary>Is told what happens in the game.</summary>
public interface IGameObserver
{
    void TrackStartDay(int strength, int intelligence, int charisma, int gold, bool fromLoad);
}
