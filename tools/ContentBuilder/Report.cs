using System.Collections.Concurrent;

namespace Fallowmere.ContentBuilder;

/// <summary>Mistakes of writers and artists, told all at once in the form that the build and editors understand.</summary>
public sealed class Report(string content)
{
    readonly ConcurrentDictionary<ContentError, byte> errors = [];

    public bool HasErrors => !errors.IsEmpty;

    public IEnumerable<ContentError> Errors => errors.Keys.OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line);

    /// <param name="file">Below the content folder.</param>
    public void Error(string file, int line, string message) => Error(new ContentError(file, line, message));

    public void Error(ContentError error) => errors[error] = 0;

    public void Print()
    {
        foreach (var error in Errors)
            Console.Error.WriteLine($"{Path.Combine(content, error.File)}({Math.Max(error.Line, 1)}): error : {error.Message.ReplaceLineEndings(" ")}");
    }
}
