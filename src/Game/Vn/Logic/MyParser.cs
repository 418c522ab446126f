using System.Globalization;
using System.Text.RegularExpressions;

namespace Fallowmere.Vn;

/// <summary>
/// The condition language of scripts and tables:
/// <code>
/// Expression = Single { ("&amp;&amp;" | "||") Single }          from left to right, both of equal rank
/// Single     = "!" Single | "(" Expression ")" | number
///            | name [ "=" number | ("&lt;" | "&lt;=" | "&gt;" | "&gt;=") Value ]      Value = Single without "!"
/// </code>
/// </summary>
public static partial class MyParser
{
    /// <summary>Nobody writes more; a table of a mod might, and its tree would exhaust the stack.</summary>
    const int MostTokens = 1000;

    [GeneratedRegex(@"\G\s*(?:(?<name>[\p{L}_][\p{L}0-9_-]*)|(?<number>[0-9]+)|(?<sign>&&|\|\||<=|>=|[!()<>=]))")]
    private static partial Regex Token { get; }

    /// <summary>Whether the condition holds now. False for a text that is no condition.</summary>
    public static bool Parse(string source)
    {
        if (Read(source, out _) is not { } expression) return false;
        try
        {
            return expression.GetBool(VNDataManager.ConditionValue);
        }
        catch (FormatException error)
        {
            RuntimeConsole.Error($"Condition '{source}' counts as false: {error.Message}");
            return false;
        }
    }

    public static bool IsName(string text) => Token.Match(text) is { Success: true } token && token.Groups["name"].Length == text.Length;

    /// <summary>The tree of a condition, or null and what is wrong with it.</summary>
    public static Expression? Read(string source, out string? mistake)
    {
        try
        {
            var reader = new Reader(source);
            var expression = reader.Expression();
            reader.Expect("", "the end, or && or ||");
            mistake = null;
            return expression;
        }
        catch (FormatException error)
        {
            mistake = error.Message;
            return null;
        }
    }

    sealed class Reader
    {
        readonly string source;
        int position, tokens;
        Match token = Match.Empty;

        public Reader(string source)
        {
            this.source = source;
            Next();
        }

        string Sign => token.Groups["sign"].Value;

        void Next()
        {
            if (++tokens > MostTokens) throw Wrong("a shorter condition");
            token = Token.Match(source, position);
            if (token.Success) position += token.Length;
            else if (source.AsSpan(position).IsWhiteSpace()) position = source.Length;
            else throw Wrong("a name, a number or an operator");
        }

        public Expression Expression()
        {
            var left = Single();
            while (Sign is "&&" or "||") left = new BinaryExpression(left, Take(), Single());
            return left;
        }

        Expression Single()
        {
            if (Sign != "!") return Value();
            Next();
            return new NegateExpression(Single());
        }

        Expression Value()
        {
            if (Sign == "(")
            {
                Next();
                var inner = Expression();
                Expect(")", "')'");
                Next();
                return inner;
            }
            if (token.Groups["number"].Success) return Number();
            if (!token.Groups["name"].Success) throw Wrong("a name, a number or '('");
            var name = new VariableExpression(token.Groups["name"].Value);
            Next();
            if (Sign == "=") return new BinaryExpression(name, Take(), Number());
            if (Sign is not ("<" or "<=" or ">" or ">=")) return name;
            return new BinaryExpression(name, Take(), Value());
        }

        NumberExpression Number()
        {
            if (!int.TryParse(token.Groups["number"].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out int value))
                throw Wrong("a whole number");
            Next();
            return new(value);
        }

        string Take()
        {
            string sign = Sign;
            Next();
            return sign;
        }

        /// <param name="sign">Empty for the end of the text.</param>
        public void Expect(string sign, string name)
        {
            if (sign == "" ? token.Success : Sign != sign) throw Wrong(name);
        }

        FormatException Wrong(string expected)
        {
            string rest = source[(token.Success ? token.Index : position)..].Trim();
            return new($"expected {expected} {(rest == "" ? "at the end" : $"at '{rest}'")}");
        }
    }
}
