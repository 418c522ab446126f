/*
 * Keeps the latest console messages in a queue and turns them, with the player's words and saves,
 * into one text report. ReportBug asks the server for an upload link; OnGetUploadLinkDone takes
 * the answer and starts Upload, which puts the report there. A failed step ends in Fail, which
 * stores the messages under Unsent, and RegisterInstance reads that store back. Messages may
 * arrive on other threads, so LogCallback and Captured both lock the queue.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// Remembers what the console has printed, and sends it with the player's description and saves. What could not be sent is kept for
/// the next report, also in another run.
/// </summary>
public sealed class KRVBugReporter : KRVSingletonBase<KRVBugReporter>
{
    public sealed record Logs(string condition, string stackTrace, MessageKind type, string dateTime);
    public sealed record LogInfo(List<Logs> logInfoList);

    const int MaxLogs = 2000;
    const string Unsent = "savelog";

    static readonly JsonSerializerOptions Readable = new() { WriteIndented = true };

    readonly Queue<Logs> logs = [];

    static string Now => GameLoop.Current.Host.Now.ToString("yyyy-MM-ddTHH:mm:sszzz", CultureInfo.InvariantCulture);

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        // Only an empty queue is filled, so registering again doesn't double the stored messages.
        // It happens before the subscription below, which keeps old messages ahead of new ones.
        if (logs.Count == 0)
            foreach (var message in DataSaver.loadData<LogInfo>(Unsent)?.logInfoList ?? []) logs.Enqueue(message);
        RuntimeConsole.MessagePrinted += LogCallback;
    }

    protected override void OnDeactivated() => RuntimeConsole.MessagePrinted -= LogCallback;

    public void ReportBug(string bugDescription, Action? successCallback, Action? failCallback)
    {
        void Fail(string problem)
        {
            RuntimeConsole.Error(problem);
            DataSaver.saveData(Captured, Unsent);
            failCallback?.Invoke();
        }

        void OnGetUploadLinkDone(params object?[] answer)
        {
            // Looks only at the last item of the answer. A missing answer and an absent or empty
            // link all lead to Fail. The report is built here, so it also holds what was printed
            // while waiting for the link.
            if (answer is [.., HttpTask { Answer: { } told }] && told.Text("link") is { Length: > 0 } link)
                StartRoutine(Upload(link, GetReport(bugDescription)));
            else Fail("Get Upload Link error");
        }

        IEnumerator<Wait> Upload(string link, string report)
        {
            var reply = HttpReply.None;
            yield return Wait.For(KRV_CloudSaveService.Transfer(new("PUT", link, Encoding.UTF8.GetBytes(report), "text/plain"), heard => reply = heard));
            if (reply.IsError)
            {
                Fail($"Upload File Error {reply.Status}");
                yield break;
            }
            // Only a successful transfer clears the store; otherwise the next run would load
            // messages that have already been sent.
            DataSaver.deleteData(Unsent);
            string? folder = ServerAddresses.Current.FolderHere(ServerAddresses.Reports);   // then nobody else gets it
            PopupService.Instance?.ShowConfirmationPopup(successCallback, LocalizationService.GetLocalizedText(folder is null ? "bugReportSentText" : "bugReportHereText"), folder ?? "");
            if (folder is not null) GameLoop.Current.Host.OpenFolder(folder);
        }

        if (ServerService.Instance is { } server) server.GetCloudBugReportUploadLink(1, bugDescription, 1, OnGetUploadLinkDone);
        else Fail("Get Upload Link error");
    }

    /// <summary>Description and time, console, account-wide record, autosave: "|" stands between them and nowhere else.</summary>
    string GetReport(string description) =>
        $"{description.Replace('|', ' ')}\n{Now}\n\n|\n{GetDebugInfo().Replace('|', ' ')}\n|{GetSaves()}";

    /// <summary>
    /// An empty queue gives an empty section instead of JSON with an empty list.
    /// </summary>
    string GetDebugInfo() => Captured is { logInfoList.Count: > 0 } captured ? JsonSerializer.Serialize(captured, Readable) : "";

    LogInfo Captured
    {
        get
        {
            // Copies under the lock, so serializing and saving work on a list that LogCallback
            // can't change meanwhile.
            lock (logs) return new([.. logs]);
        }
    }

    static string GetSaves()
    {
        var record = GameUtility.GetGameData()?.ToDict() ?? [];
        // Taken out before packing, so that these entries don't travel with the report.
        foreach (string secret in GameData.Secrets) record.Remove(secret);
        return new CloudSave(record, GameStateManager.Instance?.GamePlayer?.ToDict()).Pack()();
    }

    // Messages come from any thread.
    void LogCallback(MessageKind type, string condition, string stackTrace)
    {
        if (type is MessageKind.Exception) D.Keep(condition, stackTrace);   // caught by the runtime, which knows no log file
        lock (logs)
        {
            // The queue grows by one at a time, so testing for equality is enough: at 2000 the
            // oldest goes, the new one comes, and it is 2000 again.
            if (logs.Count == MaxLogs) logs.Dequeue();
            logs.Enqueue(new(condition, stackTrace, type, Now));
        }
    }
}
