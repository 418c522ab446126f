namespace Fallowmere.Runtime;

/// <summary>
/// Two sources, so that what is only seen or heard never changes what happens: with the same seed a battle goes the same way,
/// however often somebody has blinked.
/// </summary>
public static class Chance
{
    /// <summary>What happens: battles, draws, gifts, prices.</summary>
    public static Random Rules { get; private set; } = new();

    /// <summary>How it looks and sounds: blinking, shaking, typing.</summary>
    public static Random Looks { get; private set; } = new();

    /// <summary>From here on the same chances come again.</summary>
    public static void Seed(int seed) => (Rules, Looks) = (new(seed), new(seed));

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
