namespace Fallowmere.Runtime;

public enum MessageKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 }

/// <summary>Where the runtime and the game print. Messages may come from any thread; who listens must allow for that.</summary>
public static class RuntimeConsole
{
    static readonly Lock Gate = new();

    /// <summary>Kind, text and stack trace (may be empty) of every message.</summary>
    public static event Action<MessageKind, string, string>? MessagePrinted;

    public static void Log(string text) => Print(MessageKind.Log, text);
    public static void Warning(string text) => Print(MessageKind.Warning, text);
    public static void Error(string text) => Print(MessageKind.Error, text);

    public static void Exception(Exception error, string where) =>
        Print(MessageKind.Exception, $"{where}: {error.GetType().Name}: {error.Message}", error.StackTrace ?? "");

    static void Print(MessageKind kind, string text, string stack = "")
    {
        try
        {
            lock (Gate)
            {
                var output = kind is MessageKind.Log ? Console.Out : Console.Error;
                output.WriteLine(kind is MessageKind.Log ? text : $"{kind}: {text}");
                if (stack != "") output.WriteLine(stack);
            }
        }
        catch (IOException) { }   // the terminal has been closed
        MessagePrinted?.Invoke(kind, text, stack);
    }
}
