using System.Collections.Concurrent;

namespace Fallowmere.ContentBuilder;

/// <summary>Mistakes of writers and artists, told all at once in the form that the build and editors understand.</summary>
public sealed class Report(string content)
{
    readonly ConcurrentDictionary<ContentError, byte> errors = [], warnings = [];

    public bool HasErrors => !errors.IsEmpty;

    public IEnumerable<ContentError> Errors => InOrder(errors);

    /// <summary>What still plays, but waits for somebody's hand.</summary>
    public IEnumerable<ContentError> Warnings => InOrder(warnings);

    static IEnumerable<ContentError> InOrder(ConcurrentDictionary<ContentError, byte> found) =>
        found.Keys.OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line);

    /// <param name="file">Below the content folder.</param>
    public void Error(string file, int line, string message) => Error(new ContentError(file, line, message));

    public void Error(ContentError error) => errors[error] = 0;

    public void Warn(string file, int line, string message) => warnings[new ContentError(file, line, message)] = 0;

    public void Print()
    {
        Print("warning", Warnings);
        Print("error", Errors);
    }

    void Print(string kind, IEnumerable<ContentError> found)
    {
        foreach (var error in found)
            Console.Error.WriteLine($"{Path.Combine(content, error.File)}({Math.Max(error.Line, 1)}): {kind} : {error.Message.ReplaceLineEndings(" ")}");
    }
}
