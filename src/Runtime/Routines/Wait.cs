namespace Fallowmere.Runtime;

/// <summary>What a routine yields: until when it rests. The default is the next frame.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Seconds, RealSeconds, EndOfFrame, Routine, Steps, Until }

    internal readonly Kind What;
    internal readonly double Duration;
    internal readonly object? Target;

    Wait(Kind what, double duration = 0, object? target = null)
    {
        What = what;
        Duration = duration;
        Target = target;
    }

    public static Wait Frame => default;

    /// <summary>After all ticks and the layout of a frame, before it is drawn.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Game time; 0 seconds still rest until the next frame.</summary>
    public static Wait Seconds(double seconds) => new(Kind.Seconds, seconds);

    /// <summary>On the player's watch, also while the game stands still: for popups, fades and whatever waits for the server.</summary>
    public static Wait RealSeconds(double seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>Goes on in the frame in which the other one ends. A routine that is cut off never ends.</summary>
    public static Wait For(Routine routine) => new(Kind.Routine, target: routine);

    /// <summary>Runs these steps as part of the routine itself, from now on.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new(Kind.Steps, target: steps);

    /// <summary>The steps to run in place of a rest, for what advances a routine by hand.</summary>
    public IEnumerator<Wait>? Steps => What == Kind.Steps ? (IEnumerator<Wait>?)Target : null;

    public static Wait Until(Func<bool> condition) => new(Kind.Until, target: condition);
}
