using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;

namespace KRVBase;

/// <summary>All that the game asks of its server goes through here, one question at a time, in the order in which they came.</summary>
public sealed class HttpService : KRVSingletonBase<HttpService>
{
    readonly Queue<HttpTask> tasks = new();
    SceneObject? offlineQuestion;
    bool isRunning;

    /// <summary>Given by the program. Without one there is no server, and that is the answer to every question.</summary>
    public static IHttpTransport? Transport { get; set; }

    /// <summary>For trying out how the game bears it.</summary>
    public bool SimulateNoInternet { get; set; }

    public bool IsReachable => !SimulateNoInternet && Transport is not { IsReachable: false };

    public HttpTask GET(string url, int tag, ServerType server, KRVAction? callback) =>
        Queue(new(RequestType.GET, url, "", "application/json", tag, server, callback));

    public HttpTask POST(string url, string body, int tag, ServerType server, KRVAction? callback) =>
        Queue(new(RequestType.POST, url, body, "application/json", tag, server, callback));

    public HttpTask PUT(string url, string text, string contentType, int tag, ServerType server, KRVAction? callback) =>
        Queue(new(RequestType.PUT, url, text, contentType, tag, server, callback));

    HttpTask Queue(HttpTask task)
    {
        tasks.Enqueue(task);
        StartQueue();
        return task;
    }

    void StartQueue()
    {
        if (isRunning || offlineQuestion.Live() is not null) return;
        if (IsReachable) StartRoutine(Process());
        else if (PopupService.Instance is { } popups)
            offlineQuestion = popups.ShowConfirmationPopup(Retry, Cancel, LocalizationService.GetLocalizedText("srvrErrorCantConnectText"), "",
                LocalizationService.GetLocalizedText("retryText"), LocalizationService.GetLocalizedText("cancelText"), closeOnBGTap: false);
        else FailAll();
    }

    /// <summary>A scene change takes the question away, and then nobody would ever answer.</summary>
    protected override void Tick()
    {
        if (tasks.Count > 0) StartQueue();
    }

    // The question is answered, though it may still be fading.

    void Retry()
    {
        offlineQuestion = null;
        StartQueue();
    }

    void Cancel()
    {
        offlineQuestion = null;
        FailAll();
    }

    IEnumerator<Wait> Process()
    {
        isRunning = true;
        while (tasks.TryPeek(out var task))
        {
            if (Transport is not { } transport) yield return Wait.Frame;
            else yield return Wait.For(StartRoutine(task.Run(transport)));
            task.End(new(StatusCode.UNKNOWN, "Server not available!\nPlease try again"));   // unless it has ended, as it should
            tasks.Dequeue();
        }
        isRunning = false;
    }

    /// <summary>Also what the callbacks ask meanwhile.</summary>
    void FailAll()
    {
        isRunning = true;
        while (tasks.TryDequeue(out var task)) task.ReturnError();
        isRunning = false;
    }
}
