namespace Fallowmere.Runtime;

/// <summary>
/// One list of how to forget: every changeable static adds its reset here, and a restart in place and the end of a run go
/// through it. So one run, or one test, leaves nothing behind for the next.
/// </summary>
public static class RunState
{
    static readonly List<Action> Resets = [];

    public static void OnReset(Action reset)
    {
        lock (Resets) Resets.Add(reset);
    }

    public static void Reset()
    {
        Action[] all;
        lock (Resets) all = [.. Resets];
        foreach (var reset in all) reset();
    }
}
