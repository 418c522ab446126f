/*
 * Turns key text into a curve and reads values off it by time. Parse splits and checks the text,
 * the constructor works out one slope per key, and At blends the two keys around a time. The
 * search and the divisions rely on strictly rising times, which Parse enforces.
 */
using System.Globalization;

namespace Fallowmere.Runtime;

/// <summary>
/// A value over time, written as "0:0 .5:1.2 1:0". It passes smoothly through its keys and rests at each top and bottom;
/// "linear 0:0 1:5" goes straight, "steps 0:1 .1:2" jumps.
/// </summary>
public sealed class Curve
{
    enum Way { Smooth, Linear, Steps }

    readonly float[] times, values, slopes;
    readonly Way way;

    /// <summary>In other files it stands as text or as the name of a resource.</summary>
    static Curve() => ValueReader.Register(text => text.Contains(':') ? Parse(text) : Resources.Find<Curve>(text));

    Curve(float[] times, float[] values, Way way)
    {
        (this.times, this.values, this.way) = (times, values, way);
        slopes = new float[times.Length];
        for (int i = 1; i < times.Length - 1; i++)
        {
            float before = values[i] - values[i - 1], after = values[i + 1] - values[i];
            // Slopes stay 0 at both ends and where the values turn or pause. Elsewhere the slope
            // is that of the line between the neighbours: in "0:0 1:1 2:4" the middle key gets (4
            // - 0) / (2 - 0) = 2.
            if (before * after > 0) slopes[i] = (values[i + 1] - values[i - 1]) / (times[i + 1] - times[i - 1]);
        }
    }

    public float Length => times[^1];

    public static Curve Parse(string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var way = words.FirstOrDefault() switch { "linear" => Way.Linear, "steps" => Way.Steps, _ => Way.Smooth };
        if (way != Way.Smooth) words = words[1..];
        if (words.Length == 0) throw new FormatException("a curve needs at least one key, such as 0:1");
        var keys = Array.ConvertAll(words, word => word.Split(':') is [var time, var value]
            ? (Time: float.Parse(time, CultureInfo.InvariantCulture), Value: float.Parse(value, CultureInfo.InvariantCulture))
            : throw new FormatException($"'{word}' is no key: expected time:value"));
        // Equal times are refused too, or At would divide by a span of 0.
        for (int i = 1; i < keys.Length; i++)
            if (keys[i].Time <= keys[i - 1].Time) throw new FormatException($"'{words[i]}' comes before the key in front of it");
        return new Curve(Array.ConvertAll(keys, key => key.Time), Array.ConvertAll(keys, key => key.Value), way);
    }

    public float At(float time)
    {
        if (time <= times[0]) return values[0];
        if (time >= times[^1]) return values[^1];
        // A time exactly on a key belongs to the segment that starts there, so steps jump at the
        // key itself.
        int i = 1;
        while (times[i] <= time) i++;
        float span = times[i] - times[i - 1], t = (time - times[i - 1]) / span, from = values[i - 1], to = values[i];
        return way switch
        {
            Way.Steps => from,
            Way.Linear => from + (to - from) * t,
            _ => from + (to - from) * (3 - 2 * t) * t * t
                + span * t * (1 - t) * ((1 - t) * slopes[i - 1] - t * slopes[i]),
        };
    }
}
