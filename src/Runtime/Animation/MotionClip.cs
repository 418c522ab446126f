namespace Fallowmere.Runtime;

public enum ClipEnd
{
    /// <summary>Begins again.</summary>
    Loop,
    /// <summary>Stays in its last position.</summary>
    Hold,
    /// <summary>Is over: a machine goes back to its first state, a player stops.</summary>
    Return,
}

/// <summary>A stretch of motion: curves on float properties and moments at which methods are called.</summary>
public sealed record MotionClip(string Name, float Length, ClipEnd End, ClipCurve[] Curves, ClipMark[] Marks)
{
    /// <summary>Moves only now and then, together with all else that is slow: for those who stand about.</summary>
    public bool IsSlow { get; init; }
}

/// <summary>Path of the object from the one that plays (empty for itself), component, property.</summary>
public sealed record ClipCurve(string Path, string Component, string Property, Curve Curve);

/// <summary>Calls a method of a component on the playing object, with a text when one is given.</summary>
public sealed record ClipMark(float Time, string Component, string Method, string? Text);
