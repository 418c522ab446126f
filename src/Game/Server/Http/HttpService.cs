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
        if (IsReachable) StartQueue();
        return task;
    }

    void StartQueue()
    {
        if (!isRunning) StartRoutine(Process());
    }

    // ---- Without a network ----

    /// <summary>
    /// Not in the call itself: who asks may open a message of his own to wait behind, and the question must lie above it. Later ones
    /// must not bury it either, and a scene change takes it away.
    /// </summary>
    protected override void Tick()
    {
        if (tasks.Count == 0 || isRunning || PopupService.Instance is not { } popups || !GameLoader.Instance.resourcesLoaded) return;   // until then there are no words
        if (offlineQuestion.Live() is { } open)
        {
            if (popups.PopupStack.TryPeek(out var top) && top.popup == open) return;
            popups.CloseSpecificPopup(open);
        }
        if (IsReachable) StartQueue();
        else offlineQuestion = popups.ShowConfirmationPopup(Retry, FailAll, LocalizationService.GetLocalizedText("srvrErrorCantConnectText"), "",
            LocalizationService.GetLocalizedText("retryText"), LocalizationService.GetLocalizedText("cancelText"), closeOnBGTap: false);
    }

    /// <summary>The question comes back when it is too early.</summary>
    void Retry() => offlineQuestion = null;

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
        if (isRunning) return;   // the server is there again, and they are being asked
        isRunning = true;
        while (tasks.TryDequeue(out var task)) task.ReturnError();
        isRunning = false;
    }
}
