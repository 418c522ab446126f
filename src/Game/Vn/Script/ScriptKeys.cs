using System.Reflection;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>The words that a script row can begin with, and the commands that they make.</summary>
public sealed class ScriptKeys
{
    /// <summary>Rows that build the blocks themselves, beside those that only make a command, with their fewest fields.</summary>
    public static readonly IReadOnlyDictionary<string, int> Structure = new Dictionary<string, int>
    {
        ["createBlock"] = 2, ["call"] = 2, ["question"] = 6, ["portrait"] = 11, ["if"] = 4, ["elseIf"] = 4, ["else"] = 4,
        ["choice"] = 4, ["endScene"] = 1,
    };

    static ScriptKeys? all;

    static ScriptKeys() => RunState.OnReset(() => all = null);

    readonly Dictionary<string, Entry> entries = [];

    /// <param name="commands">Those that carry a <see cref="KRVExtensionParseCallAttribute"/> are taken; two with one key are an error.</param>
    public ScriptKeys(params IEnumerable<Type> commands)
    {
        foreach (var type in commands)
            if (type.GetCustomAttribute<KRVExtensionParseCallAttribute>(inherit: false) is { } mark)
                entries.Add(mark.ParseKey, new(type, mark.Columns));
    }

    /// <summary>Every command of the game. Tests may put their own in the place of some.</summary>
    public static ScriptKeys All
    {
        get => all ??= new(typeof(ScriptKeys).Assembly.GetTypes());
        set => all = value;
    }

    /// <summary>The same with these commands instead of those that have their keys.</summary>
    public ScriptKeys With(params IEnumerable<Type> commands)
    {
        var changed = new ScriptKeys(commands);
        foreach (var (key, entry) in entries) changed.entries.TryAdd(key, entry);
        return changed;
    }

    public IEnumerable<string> Names => entries.Keys.Union(Structure.Keys);

    /// <summary>The rows that end a scene, for messages.</summary>
    public string Ends => string.Join(" or ", entries.Where(entry => entry.Value.Create().LeavesScene).Select(entry => $"'{entry.Key}'"));

    public Entry? Find(string key) => entries.GetValueOrDefault(key);

    public sealed record Entry(Type Command, int Columns)
    {
        public Command Create() => (Command)Activator.CreateInstance(Command)!;   // a class, so never null
    }
}
