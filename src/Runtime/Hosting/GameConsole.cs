/*
 * Answers questions about the running game that arrive as lines on standard input. A background
 * thread does nothing but queue the lines; the handler of the host's FrameEnded empties the queue,
 * so the game is looked at between frames rather than from the reading thread. The first word of a
 * line picks an entry in the table of questions, the rest becomes its argument, and the result or
 * the message of a failure is logged as one line.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>
/// Tells developers, and tests that play in the real window, about the running game. Each line of the standard input is a question;
/// its answer is a line that begins with "= ", or with "! " and the reason why there is none. It only looks: hands stay outside.
/// </summary>
public sealed class GameConsole
{
    readonly DesktopHost host;
    /// <summary>
    /// All that the reading thread and the frame handler share, hence a concurrent queue.
    /// </summary>
    readonly ConcurrentQueue<string> asked = [];
    /// <summary>
    /// The argument reaches an answer trimmed, and as "" when the line was a single word.
    /// </summary>
    readonly Dictionary<string, (string Help, Func<string, string> Answer)> questions;

    public GameConsole(DesktopHost host)
    {
        this.host = host;
        questions = new()
        {
            ["where"] = ("CONTROL: the pixel at which it can be clicked; name the words on it, or its name, or the end of its path", Where),
            ["read"] = ("OBJECT: the texts on it", Read),
            ["value"] = ("COMPONENT.FIELD.FIELD: what it holds; of a method with one argument, the argument follows", Value),
            ["buttons"] = ("what can be clicked now", Buttons),
            ["crowded"] = ("the texts that leave their place, or are much smaller than drawn for", Crowded),
            ["chosen"] = ("the control that the keys have chosen", _ => EventSystem.Current.Selected?.Path ?? "nothing"),
            ["frame"] = ("how many have been played", _ => $"{Time.Frame}"),
            ["picture"] = ("FILE: saves what the window shows", Picture),
            ["help"] = ("these questions", _ => string.Join("; ", questions!.Select(question => $"{question.Key} {question.Value.Help}"))),
        };
        // A background thread, because it may sit in ReadLine for ever and would otherwise keep
        // the process alive after the game has ended.
        new Thread(Listen) { IsBackground = true, Name = "console" }.Start();
        host.FrameEnded += AnswerAll;
    }

    GameLoop Loop => host.Loop;

    /// <summary>
    /// Ends when the input is closed and ReadLine gives null; lines already queued are still
    /// answered.
    /// </summary>
    void Listen()
    {
        while (Console.In.ReadLine() is { } line) asked.Enqueue(line);
    }

    void AnswerAll()
    {
        while (asked.TryDequeue(out string? line)) RuntimeConsole.Log(Answer(line.Trim()));
    }

    string Answer(string line)
    {
        // Only the first space divides: "read Main Menu" asks "read" with the argument "Main
        // Menu".
        int space = line.IndexOf(' ');
        string name = space < 0 ? line : line[..space];
        if (!questions.TryGetValue(name, out var question)) return $"! No question '{name}'. Ask for help";
        try
        {
            // Line breaks in a text become spaces, since whoever asked expects one line for one
            // question.
            return "= " + question.Answer(space < 0 ? "" : line[(space + 1)..].Trim()).ReplaceLineEndings(" ");
        }
        catch (Exception error)
        {
            // Reflection wraps what an invoked method or property throws, so the inner error holds
            // the real reason. Catching here also lets the remaining questions be answered.
            return "! " + (error.InnerException ?? error).Message.ReplaceLineEndings(" ");
        }
    }

    string Where(string control)
    {
        // Words win over names, and a label must match as a whole, case included: "Play" does not
        // find "Play again". Without a match the argument is taken as a name or the end of a path.
        var worded = Loop.Scenes.FindAll<Selectable>().Find(other => Words(other.Object).Contains(control));
        var pixel = worded is null ? ControlSearch.Reach(Loop, control) : ControlSearch.Reach(Loop, worded.Object);
        return string.Create(CultureInfo.InvariantCulture, $"{pixel.X:0} {pixel.Y:0}");
    }

    string Buttons(string _) =>
        string.Join("; ", ControlSearch.Reachable(Loop).Select(control => $"{control.Path} ({string.Join(", ", Words(control))})"));

    static IEnumerable<string> Words(SceneObject at) => at.GetAllInChildren<Label>().Select(label => label.Text).Where(text => text != "");

    string Read(string name)
    {
        // Several objects may share the name; the texts of all are joined. One that is found but
        // bears no text gives an empty answer, not an error.
        var found = new List<SceneObject>();
        foreach (var root in Loop.Scenes.Roots) ControlSearch.Search(root, "/" + name, found);
        if (found.Count == 0) throw new InvalidOperationException($"Nothing named '{name}' is shown");
        return string.Join(" | ", found.SelectMany(Words));
    }

    string Crowded(string _) => string.Join("; ", Loop.Scenes.FindAll<Label>().Where(label => label.IsCrowded()).Select(label => $"{label.Object.Path} ({label.Text})"));

    string Value(string path)
    {
        // For "Bag.CountOf.3", Bag picks the component by its class name, CountOf is found as a
        // method at i = 1, and ++i takes 3 as its argument, so the walk ends there.
        string[] names = path.Split('.');
        object? at = Loop.Scenes.FindAll<Component>().Find(component => component.GetType().Name == names[0])
            ?? throw new InvalidOperationException($"No {names[0]} in the game now");
        // A null on the way ends the walk early, and the answer is then empty.
        for (int i = 1; i < names.Length && at is not null; i++)
        {
            // Members are tried before the keys of a dictionary: "Count" on a table gives its
            // size, while a name that is no member is looked up as a key.
            var member = at.GetType().GetMember(names[i], BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static).FirstOrDefault();
            at = member switch
            {
                FieldInfo field => field.GetValue(at),
                PropertyInfo property => property.GetValue(at),
                MethodInfo method when i + 1 < names.Length =>
                    method.Invoke(at, [Convert.ChangeType(names[++i], method.GetParameters()[0].ParameterType, CultureInfo.InvariantCulture)]),
                _ when at is IDictionary table => table[names[i]],
                _ => throw new InvalidOperationException($"{at.GetType().Name} has no '{names[i]}'"),
            };
        }
        return Convert.ToString(at, CultureInfo.InvariantCulture) ?? "";
    }

    string Picture(string file)
    {
        host.SavePicture(file);
        return file;
    }
}
