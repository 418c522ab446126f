/*
 * Evaluates conditions such as "score >= 80 && !seen" as trees that MyParser builds. GetInt goes
 * down the tree and asks valueOf for the text of each variable it meets; GetBool turns the number
 * that comes back into yes or no. Negations and operators answer 1 or 0, so their results can be
 * operands again.
 */
using System.Globalization;

namespace Fallowmere.Vn;

/// <summary>A condition as a tree. Every part has a whole number; it is true when that is above 0.</summary>
public abstract record Expression
{
    /// <param name="valueOf">The text that a variable holds.</param>
    public abstract int GetInt(Func<string, string> valueOf);

    public bool GetBool(Func<string, string> valueOf) => GetInt(valueOf) > 0;
}

public sealed record NumberExpression(int Value) : Expression
{
    public override int GetInt(Func<string, string> valueOf) => Value;
    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}

public sealed record VariableExpression(string Name) : Expression
{
    public override int GetInt(Func<string, string> valueOf)
    {
        // Signs and outer spaces pass, so " -3 " is -3. Words, an empty text or 3000000000, too
        // large for an int, raise; MyParser.Parse catches that and counts the whole condition as
        // false.
        string text = valueOf(Name);
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value)
            ? value : throw new FormatException($"'{Name}' holds '{text}', which is not a whole number");
    }

    public override string ToString() => Name;
}

public sealed record NegateExpression(Expression Operand) : Expression
{
    public override int GetInt(Func<string, string> valueOf) => Operand.GetBool(valueOf) ? 0 : 1;
    public override string ToString() => $"!{Operand}";
}

/// <summary>Both sides are always evaluated.</summary>
public sealed record BinaryExpression(Expression Left, string Operator, Expression Right) : Expression
{
    static readonly Dictionary<string, Func<int, int, bool>> Operators = new()
    {
        ["&&"] = (left, right) => left > 0 && right > 0,
        ["||"] = (left, right) => left > 0 || right > 0,
        ["="] = (left, right) => left == right,
        ["<"] = (left, right) => left < right,
        ["<="] = (left, right) => left <= right,
        [">"] = (left, right) => left > right,
        [">="] = (left, right) => left >= right,
    };

    /// <summary>
    /// Since both numbers are computed before the operator is looked up, "a || b" raises when b
    /// holds a word, even if a is 1.
    /// </summary>
    public override int GetInt(Func<string, string> valueOf) => Operators[Operator](Left.GetInt(valueOf), Right.GetInt(valueOf)) ? 1 : 0;
    public override string ToString() => $"({Left} {Operator} {Right})";
}
