using Fallowmere.Shell;

namespace Fallowmere.Core;

/// <summary>
/// The one way to change scenes: fades out, loads, fades in, and runs the actions that wait for a scene. What is asked for while
/// another scene is still on its way replaces it.
/// </summary>
[ActivationOrder(StartOrder.SceneService)]
public sealed class SceneService : KRVSingletonBase<SceneService>
{
    const float LoadedButNotShown = .9f;

    string _currentScene = "", _nextScene = "";
    bool willFadeIn, _closeLoadingScreenAtDone;
    int latestRequest;

    readonly Dictionary<string, Stack<Action>> actionStack = [];

    /// <summary>What the request under way has queued, to be taken back if another replaces it.</summary>
    readonly List<(string Scene, Action Action)> queuedByRequest = [];

    /// <summary>After the actions that waited for the scene.</summary>
    public readonly GameEvent<Scene> OnSceneLoaded = new();

    /// <summary>At the request, before any fade: what is to be loaded, and what is there.</summary>
    public readonly GameEvent<string, string> OnSceneLoading = new();
    public readonly GameEvent<Scene> OnSceneUnloaded = new();

    /// <summary>The scene loaded last.</summary>
    public string CurrentScene => _currentScene;

    static SceneLoader Scenes => GameLoop.Current.Scenes;

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        if (IsDestroyed) return;
        Object.KeepAcrossScenes();
        _currentScene = Scenes.Active.Name;   // the first one was there before the services
        Listen(Scenes.Loaded, OnPlatformSceneLoaded);
        Listen(Scenes.Unloaded, OnPlatformSceneUnloaded);
    }

    // ---- Asking for a scene ----

    /// <param name="sceneName">An unknown one raises here, before the screen goes dark.</param>
    /// <param name="afterLoadAction">Runs once the scene is there.</param>
    /// <param name="returnToSceneAction">Runs when the player comes back to the present scene.</param>
    /// <param name="isSkipFadeIn">Without a fade-in: show the scene at once. Otherwise it stays black until something fades it in.</param>
    public void LoadScene(string sceneName, Action? afterLoadAction = null, Action? returnToSceneAction = null, bool fadeOut = true,
        bool fadeIn = true, float specifiedFadeOutTime = 0, float specifiedFadeInTime = 0, bool isSkipFadeIn = false)
    {
        Begin(sceneName, afterLoadAction, returnToSceneAction, fadeIn, specifiedFadeInTime);
        if (!fadeIn && isSkipFadeIn) Queue(sceneName, () => TransitionHandler.Instance?.ShowScene());
        OnSceneLoading.Invoke(sceneName, Scenes.Active.Name);
        LoadInTheDark(() => Scenes.Load(_nextScene), fadeOut, specifiedFadeOutTime);
        PopupService.Instance?.PopupStack.Clear();
    }

    /// <summary>The same behind the loading screen.</summary>
    public void LoadSceneAsync(string sceneName, Action? afterLoadAction = null, Action? returnToSceneAction = null, bool fadeOut = true,
        bool fadeIn = true, float specifiedFadeOutTime = 0, float specifiedFadeInTime = 0, bool closeLoadingScreenAtDone = true)
    {
        Begin(sceneName, afterLoadAction, returnToSceneAction, fadeIn, specifiedFadeInTime);
        _closeLoadingScreenAtDone = closeLoadingScreenAtDone;
        OnSceneLoading.Invoke(sceneName, Scenes.Active.Name);
        PopupService.Instance?.PopupStack.Clear();
        LoadInTheDark(() => StartRoutine(LoadAsync()), fadeOut, specifiedFadeOutTime);
    }

    /// <summary>Runs when the scene has loaded the next time; the action added last runs first.</summary>
    public void AddReturnAction(string sceneName, Action action)
    {
        if (!actionStack.TryGetValue(sceneName, out var waiting)) actionStack[sceneName] = waiting = new();
        waiting.Push(action);
    }

    void Begin(string sceneName, Action? afterLoad, Action? returnToScene, bool fadeIn, float fadeInTime)
    {
        if (!GameLoop.Current.Templates.HasScene(sceneName)) throw new ArgumentException($"No scene '{sceneName}'", nameof(sceneName));
        TakeBackQueued();
        if (Popup.Find<RunningSquireLoadingScreen>() is { } former) PopupService.Needed.CloseSpecificPopup(former.Object);   // nobody else would: what it waited for is not shown
        _nextScene = sceneName;
        willFadeIn = fadeIn;
        if (afterLoad is not null) Queue(sceneName, afterLoad);
        if (returnToScene is not null) Queue(_currentScene, returnToScene);
        if (fadeIn) Queue(sceneName, () => TransitionHandler.Instance?.FadeInScene(false, fadeInTime));
    }

    void Queue(string scene, Action action)
    {
        AddReturnAction(scene, action);
        queuedByRequest.Add((scene, action));
    }

    void TakeBackQueued()
    {
        foreach (var (scene, action) in queuedByRequest)
            if (actionStack.TryGetValue(scene, out var waiting))
                actionStack[scene] = new(waiting.Where(other => !ReferenceEquals(other, action)).Reverse());
        queuedByRequest.Clear();
    }

    // ---- Waiting for black ----

    void LoadInTheDark(Action load, bool fadeOut, float fadeOutTime)
    {
        int request = ++latestRequest;
        if (fadeOut) Scenes.Prepare(_nextScene);   // its pictures are decoded while the light goes out
        if (!fadeOut || TransitionHandler.Instance is not { } transition) load();
        else if (transition.IsFadingIn) StartRoutine(AfterFadeIn());   // others wait for its end, too
        else transition.OnceDark(LoadIfLatest, willFadeIn, fadeOutTime);

        IEnumerator<Wait> AfterFadeIn()
        {
            while (transition.Live() is { IsFadingIn: true }) yield return Wait.Frame;
            if (request == latestRequest && TransitionHandler.Instance is { } present) present.OnceDark(LoadIfLatest, willFadeIn);
        }

        void LoadIfLatest()
        {
            if (request == latestRequest) load();   // another one may have replaced it in the meantime
        }
    }

    IEnumerator<Wait> LoadAsync()
    {
        PopupService.Instance?.ShowLoadingScreen();
        var load = Scenes.LoadAsync(_nextScene);
        while (load.Progress < LoadedButNotShown) yield return Wait.Frame;
        load.AllowActivation = true;
        if (_closeLoadingScreenAtDone) Popup.Find<RunningSquireLoadingScreen>()?.Close();
    }

    // ---- Arriving ----

    void OnPlatformSceneLoaded(Scene scene)
    {
        _currentScene = scene.Name;
        _nextScene = "";
        queuedByRequest.Clear();
        try
        {
            RunThroughSceneActionStack(scene.Name);
            OnSceneLoaded.Invoke(scene);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"after loading '{scene.Name}'");
        }
    }

    public void RunThroughSceneActionStack(string sceneName)
    {
        if (!actionStack.Remove(sceneName, out var waiting)) return;   // what an action queues is for the next arrival
        try
        {
            while (waiting.TryPop(out var action)) action();
        }
        finally
        {
            foreach (var left in waiting.Reverse()) AddReturnAction(sceneName, left);   // behind one that failed
        }
    }

    void OnPlatformSceneUnloaded(Scene scene)
    {
        AssetService.Instance?.UnloadUnusedAssetsFromResource(true, true);
        OnSceneUnloaded.Invoke(scene);
    }
}
