/*
 * Reads state tables from XML and keeps each by name until the run state is reset. Find looks in
 * the cache, fetches the document and hands it to Read, which builds the states with ReadClip,
 * ReadWay and Assignments and then checks where the ways lead. Those helpers throw on bad text;
 * Read turns such errors into reports and goes on with a fallback, so one mistake costs a clip or
 * a way and not the whole machine.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>
/// A table of states, written as text:
/// <code>
/// &lt;Machine parameters="NextState=1 CurrentState Reset"&gt;
///   &lt;State name="IDLE" length="1.2" end="loop" set="CurrentState=1 Reset=0"&gt;
///     &lt;To state="ATTACK" when="NextState=2" /&gt;
///     &lt;Curve of="Body Object.Y" keys="0:0 .6:4 1.2:0" /&gt;
///   &lt;/State&gt;
///   &lt;State name="ATTACK" length=".5" end="return"&gt; &lt;Mark at=".3" call="BattleSprite.OnEffect" text="hit" /&gt; &lt;/State&gt;
/// &lt;/Machine&gt;
/// </code>
/// Ways out are tried in their order; without conditions a way opens when the clip is over. &lt;Any&gt; holds ways out of every
/// state. A trigger is a parameter that the state it leads to sets back.
/// </summary>
public sealed partial class Machine
{
    /// <summary>
    /// Holds null for names without a file, so that these are not looked up again before a reset.
    /// </summary>
    static readonly Dictionary<string, Machine?> Known = new(StringComparer.OrdinalIgnoreCase);

    static Machine()
    {
        RunState.OnReset(Known.Clear);
        ValueReader.Register(Find);
    }

    public sealed record State(MotionClip Clip, Way[] Ways, (string Parameter, int Value)[] Sets);

    /// <param name="AtEnd">Open only when the clip is over.</param>
    public sealed record Way(string To, Condition[] Conditions, bool AtEnd);

    public readonly record struct Condition(string Parameter, string Relation, int Value)
    {
        /// <summary>
        /// The argument is the parameter's present value, the property the one written in the file:
        /// for "Hits&lt;3", 2 holds and 3 does not. The last arm is "&gt;", the only other relation
        /// that ConditionForm lets through.
        /// </summary>
        public bool Holds(int value) => Relation switch { "=" => value == Value, "!=" => value != Value, "<" => value < Value, _ => value > Value };
    }

    public required string Name { get; init; }
    /// <summary>
    /// Start values, shared by all who get this machine from Find: whoever writes here changes them
    /// for the rest.
    /// </summary>
    public required Dictionary<string, int> Parameters { get; init; }
    public required State[] States { get; init; }
    public required Way[] Any { get; init; }

    /// <summary>
    /// Case matters, the first of two states with the same name wins, and -1 means none.
    /// </summary>
    public int IndexOf(string state) => Array.FindIndex(States, s => s.Clip.Name == state);

    /// <summary>content/machines/NAME.xml, or null. Mistakes are reported with file and line.</summary>
    public static Machine? Find(string name)
    {
        if (Known.TryGetValue(name, out var known)) return known;
        string file = $"machines/{name}.xml";
        if (GameLoop.Current.Templates.Document(file) is not { } document) return Known[name] = null;
        // Read knows only line numbers, so the file is filled in here.
        return Known[name] = Read(document, name, error => GameLoop.Current.Templates.Report(error with { File = file }));
    }

    static Machine Read(XElement document, string name, Action<ContentError> report)
    {
        // Only errors that ValueReader.IsMistake accepts become reports; others pass through. The
        // reading has to be finished inside the call, so the helpers return filled arrays: a lazy
        // query would throw later, outside the catch.
        T Try<T>(XElement at, T otherwise, Func<T> read)
        {
            try
            {
                return read();
            }
            catch (Exception error) when (ValueReader.IsMistake(error))
            {
                report(new ContentError("", ((IXmlLineInfo)at).LineNumber, error.Message));
                return otherwise;
            }
        }
        // A way that cannot be read comes back as null and is dropped by OfType; the others keep
        // their order.
        Way[] Ways(XElement? parent) => [.. (parent?.Elements("To") ?? []).Select(to => Try(to, null, () => ReadWay(to))).OfType<Way>()];

        // A clip that cannot be read becomes "?" with length 0, while the state keeps its place
        // and its ways. Ways that lead to its written name are then reported below as well.
        var states = document.Elements("State").Select(state => new State(
            Try(state, new MotionClip("?", 0, ClipEnd.Hold, [], []), () => ReadClip(state)), Ways(state),
            Try(state, [], () => Assignments(state.Attribute("set")?.Value)))).ToArray();
        if (states.Length == 0) report(new ContentError("", 1, "a machine needs at least one State"));
        var machine = new Machine
        {
            Name = name,
            Parameters = Try(document, [], () => Assignments(document.Attribute("parameters")?.Value).ToDictionary()),
            States = states,
            Any = Ways(document.Element("Any")),
        };
        // Runs after all states are read, since a way may lead to a later one. A way to an unknown
        // state is reported but stays in its list, and IndexOf gives -1 for it.
        foreach (var to in document.Descendants("To"))
            if (machine.IndexOf(to.Attribute("state")?.Value ?? "") < 0)
                report(new ContentError("", ((IXmlLineInfo)to).LineNumber, $"no state '{to.Attribute("state")?.Value}'"));
        return machine;
    }

    /// <summary>
    /// Throws at the first mistake instead of reporting it, so the caller has to catch.
    /// </summary>
    internal static MotionClip ReadClip(XElement element)
    {
        string Text(XElement at, string name) => at.Attribute(name)?.Value ?? throw new FormatException($"{at.Name.LocalName} needs '{name}'");
        var curves = element.Elements("Curve").Select(curve =>
        {
            // "Body Object.Y" gives path Body, component Object and property Y; "Object.Y" alone
            // leaves the path empty.
            var parts = Text(curve, "of").Split(' ');
            var member = parts[^1].Split('.');
            if (parts.Length > 2 || member.Length != 2) throw new FormatException("'of' is written as \"path Component.Property\"");
            return new ClipCurve(parts.Length == 2 ? parts[0] : "", member[0], member[1], Curve.Parse(Text(curve, "keys")));
        }).ToArray();
        var marks = element.Elements("Mark").Select(mark =>
        {
            var call = Text(mark, "call").Split('.');
            if (call.Length != 2) throw new FormatException("'call' is written as \"Component.Method\"");
            return new ClipMark(ValueReader.Number(Text(mark, "at")), call[0], call[1], mark.Attribute("text")?.Value);
        }).ToArray();
        // Without a length the clip lasts to its latest key or mark: a curve to 1.2 and a mark at
        // 1.5 give 1.5. DefaultIfEmpty is needed because Max throws on an empty sequence of
        // floats.
        float length = element.Attribute("length") is { } given ? ValueReader.Number(given.Value)
            : curves.Select(curve => curve.Curve.Length).Concat(marks.Select(mark => mark.Time)).DefaultIfEmpty(0).Max();
        var end = (ClipEnd)ValueReader.Read(element.Attribute("end")?.Value ?? "loop", typeof(ClipEnd))!;   // enums are never null
        return new MotionClip(Text(element, "name"), length, end, curves, marks) { IsSlow = element.Attribute("pace")?.Value == "slow" };
    }

    static Way ReadWay(XElement to)
    {
        var conditions = (to.Attribute("when")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word =>
        {
            var match = ConditionForm().Match(word);
            if (!match.Success) throw new FormatException($"'{word}' is no condition: expected Name, Name=1, Name!=1, Name<1 or Name>1");
            // A bare name such as "Reset" has no second group and is kept as "Reset!=0".
            return match.Groups[2].Success
                ? new Condition(match.Groups[1].Value, match.Groups[2].Value, int.Parse(match.Groups[3].Value, CultureInfo.InvariantCulture))
                : new Condition(match.Groups[1].Value, "!=", 0);
        }).ToArray();
        // A missing state gives "" here and is left to the check at the end of Read.
        return new Way(to.Attribute("state")?.Value ?? "", conditions, conditions.Length == 0 || to.Attribute("after")?.Value == "end");
    }

    /// <summary>
    /// "CurrentState=1 Reset" gives (CurrentState, 1) and (Reset, 0). Repeated names stay in the
    /// array; for the machine's parameters, ToDictionary throws on them.
    /// </summary>
    static (string, int)[] Assignments(string? text) => [.. (text ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word =>
        word.Split('=') switch
        {
            [var name] => (name, 0),
            [var name, var value] when int.TryParse(value, CultureInfo.InvariantCulture, out int number) => (name, number),
            _ => throw new FormatException($"'{word}': expected Name or Name=number"),
        })];

    /// <summary>
    /// The groups are name, relation and whole number, the last two only together. "A&lt;=1" does
    /// not match.
    /// </summary>
    [GeneratedRegex(@"^(\w+)(?:(!=|=|<|>)(-?\d+))?$")]
    private static partial Regex ConditionForm();
}
