using KRVBase;
using Task = System.Threading.Tasks.Task;

namespace Fallowmere.Core;

/// <summary>
/// Writes one save file whenever its content has changed, one write at a time. The content is taken as text in the frame; packing,
/// enciphering and the disk are work for the background. A write that fails is tried again after a while.
/// </summary>
/// <param name="content">Null while there is nothing to save.</param>
sealed class SaveWriter(SaveFile file, Func<Dictionary<string, object?>?> content)
{
    public const double RetrySeconds = 5;

    Task writing = Task.CompletedTask;
    Exception? problem;
    double pausedUntil;

    public SaveDataVariables Variables { get; } = new();

    /// <summary>The last write has failed.</summary>
    public bool IsFailing { get; private set; }

    public bool IsPending => Variables._isDirty || Variables._isWriting;

    public void WriteIfDue()
    {
        Settle();
        if (Variables.ShouldWrite && Time.Now >= pausedUntil) Write();
    }

    /// <summary>Everything that has changed is on the disk when this returns, or has failed and been reported.</summary>
    public void Finish()
    {
        writing.Wait();
        Settle();
        if (!Variables.ShouldWrite) return;
        Write();
        writing.Wait();
        Settle();
    }

    void Write()
    {
        Variables.StartWriting();
        string json;
        try
        {
            if (content() is not { } table) return;
            json = Json.Write(table);
        }
        catch (Exception error)
        {
            problem = error;   // no reason to forget that there is something to save
            return;
        }
        writing = GameLoop.Current.Host.InBackground(() =>
        {
            try
            {
                file.Write(json);
            }
            catch (Exception error)
            {
                problem = error;
            }
        });
    }

    void Settle()
    {
        if (!Variables._isWriting || !writing.IsCompleted) return;
        Variables.EndWritting();
        IsFailing = problem is not null;
        if (problem is null) return;
        RuntimeConsole.Error($"The game could not be saved: {problem.Message}");
        D.Exception(problem);
        problem = null;
        pausedUntil = Time.Now + RetrySeconds;
        Variables.MarkDirty();
    }
}
