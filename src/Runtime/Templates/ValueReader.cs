using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Fallowmere.Runtime;

/// <summary>
/// Turns the text of an attribute into a value. Asset types add themselves with <see cref="Register{T}"/> in their static
/// constructor, which runs before the first look-up.
/// </summary>
public static class ValueReader
{
    static readonly Dictionary<Type, Func<string, object?>> Readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(int)] = text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(long)] = text => long.Parse(text, CultureInfo.InvariantCulture),
        [typeof(float)] = text => Number(text),
        [typeof(double)] = text => double.Parse(text, CultureInfo.InvariantCulture),
        [typeof(bool)] = text => bool.Parse(text),
        [typeof(Vector2)] = text => Numbers(text) is { Length: 1 or 2 } n ? new Vector2(n[0], n[^1]) : throw new FormatException("expected two numbers"),
        [typeof(Vector3)] = text => Numbers(text) is { Length: 3 } n ? new Vector3(n[0], n[1], n[2]) : throw new FormatException("expected three numbers"),
        [typeof(Vector4)] = text => Numbers(text) is { Length: 1 or 4 } n ? new Vector4(n[0], n[n.Length / 4], n[n.Length / 2], n[^1]) : throw new FormatException("expected one or four numbers"),
        [typeof(Padding)] = text => Numbers(text) is { Length: 1 or 4 } n ? new Padding(n[0], n[n.Length / 4], n[n.Length / 2], n[^1]) : throw new FormatException("expected one number, or left,top,right,bottom"),
        [typeof(Color)] = text => Color.Parse(text),
        [typeof(Func<float, float>)] = text => Ease.Find(text) ?? throw new FormatException("no such easing curve"),
    };

    static readonly Dictionary<Type, object> StandIns = [];

    /// <summary>The reader answers null for what does not exist; that becomes an error with file and line.</summary>
    /// <param name="standIn">Takes the place of what does not exist, so that the player sees that something is missing.</param>
    public static void Register<T>(Func<string, T?> read, T? standIn = null) where T : class
    {
        Readers[typeof(T)] = read;
        if (standIn is not null) StandIns[typeof(T)] = standIn;
    }

    internal static object? StandIn(Type type) => StandIns.GetValueOrDefault(type);

    public static bool CanRead(Type type)
    {
        RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        return type.IsEnum || Readers.ContainsKey(Nullable.GetUnderlyingType(type) ?? type);
    }

    public static object? Read(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (!CanRead(type)) throw new FormatException($"{type.Name} cannot be written as text");
        if (!type.IsEnum) return Readers[type](text);
        return Enum.TryParse(type, text, ignoreCase: true, out object? member) ? member
            : throw new FormatException($"Requested value '{text}' was not found.{Spelling.Closest(text, Enum.GetNames(type))}");
    }

    /// <summary>What readers throw at a text that somebody has written wrongly.</summary>
    internal static bool IsMistake(Exception error) => error is FormatException or ArgumentException or OverflowException;

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    public static float[] Numbers(string text) => Array.ConvertAll(text.Split(','), Number);
}
