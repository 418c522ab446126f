namespace Fallowmere.Runtime;

/// <summary>Game time as the host hands it out, in seconds.</summary>
public static class Time
{
    /// <summary>Since the start of the run, at the game's own speed.</summary>
    public static double Now { get; private set; }

    /// <summary>
    /// The same in steps, for all that moves slowly: it then moves in the same frames, and in the others nothing large is drawn.
    /// </summary>
    public static double Slow => Math.Floor(Now * SlowSteps) / SlowSteps;

    /// <summary>In steps twice as long, for what is large and hardly moves: barley in the wind, people who stand.</summary>
    public static double Idle => Math.Floor(Now * IdleSteps) / IdleSteps;

    /// <summary>A frame in which <see cref="Slow"/> has moved on.</summary>
    public static bool IsSlowFrame { get; private set; }

    const double SlowSteps = 10, IdleSteps = 5;   // a second

    /// <summary>Length of this frame at the game's own speed. Long frames stay long.</summary>
    public static float Delta { get; private set; }

    /// <summary>Length of this frame on the player's watch.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Since the start of the run, on the player's watch.</summary>
    public static double RealNow { get; private set; }

    public static long Frame { get; private set; }

    /// <summary>1 is normal speed, 0 stands still.</summary>
    public static float Scale { get; set; } = 1;

    internal static void Advance(float seconds)
    {
        RealDelta = seconds;
        RealNow += seconds;
        Delta = seconds * Scale;
        double slow = Slow;
        Now += Delta;
        IsSlowFrame = Slow != slow;
        Frame++;
    }

    internal static void Reset()
    {
        Now = RealNow = 0;
        Delta = RealDelta = 0;
        Frame = 0;
        Scale = 1;
    }
}
