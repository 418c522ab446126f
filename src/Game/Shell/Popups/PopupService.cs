using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>An open popup, and the seconds in which it fades.</summary>
public sealed record PopupClass(SceneObject popup, float fadeTime);

/// <summary>
/// Opens and closes all popups; the last one opened closes first. A popup is a template with a canvas, its controller on the
/// root and an <see cref="InputManager"/>; each has its Show operation in the catalogue.
/// </summary>
public sealed partial class PopupService : KRVSingletonBase<PopupService>
{
    const float FadeTime = .3f, FadeDelay = .01f;
    const string FadeTween = "PopupFade";

    int m_currentLayer, m_currentAboveEverythingDepth = 2001, leaving;
    Camera? _mainCamera;

    /// <summary>A screen has opened that may change what others show: told by those Show operations that say so.</summary>
    public readonly GameEvent<Component> OnPopupSpawn = new();

    public Stack<PopupClass> PopupStack { get; } = new();

    /// <summary>Sorting order of the last popup above everything. It only grows.</summary>
    public int CurrentDepth => m_currentAboveEverythingDepth;

    /// <summary>A popup is on its way out: clicks do not count.</summary>
    public bool isFading => leaving > 0;

    /// <summary>Popups lie in its picture: by default that of the scene's popup camera, or else of its main one.</summary>
    public Camera? mainCamera
    {
        get => _mainCamera.Live() ?? (_mainCamera = Camera.Popup);
        set => _mainCamera = value;
    }

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        if (!IsDestroyed) Listen(GameLoop.Current.Scenes.Unloaded, ForgetDestroyed);
    }

    /// <summary>Also those that opened while the scene was going dark.</summary>
    void ForgetDestroyed(Scene scene)
    {
        var open = PopupStack.Where(entry => entry.popup.Live() is not null).Reverse().ToArray();
        PopupStack.Clear();
        foreach (var entry in open) PopupStack.Push(entry);
    }

    public bool CheckIfHasPopup() => PopupStack.Count > 0;

    internal T? Find<T>() where T : Popup
    {
        foreach (var entry in PopupStack)
            if (entry.popup.Live()?.GetInChildren<T>() is { } found) return found;
        return null;
    }

    public void CallPopupEvent(Component controller) => OnPopupSpawn.Invoke(controller);

    // ---- Opening ----

    /// <param name="path">Of the template. An unknown one raises before anything has changed.</param>
    public SceneObject CreateUiLayer(string path, bool aboveEverything, float fadeTime, bool dontDestroyOnLoad)
    {
        var template = AssetService.Instance?.GetRegularAsset<SceneObject>(path) ?? throw new ArgumentException($"No popup '{path}'", nameof(path));
        var popup = template.Copy(active: true);
        if (dontDestroyOnLoad) popup.KeepAcrossScenes();
        var group = popup.Get<CanvasGroup>() ?? popup.Add<CanvasGroup>();
        group.Alpha = 0;
        Tween.Value(popup, 0, 1, fadeTime, alpha => group.Alpha = alpha).Eased(Ease.OutQuart).After(FadeDelay).Named(FadeTween).InRealTime();
        m_currentLayer += 2;
        if (aboveEverything) m_currentAboveEverythingDepth += 2;
        if (popup.GetInChildren<Canvas>() is { } canvas)
        {
            canvas.SortingOrder = aboveEverything ? m_currentAboveEverythingDepth : Math.Max(canvas.SortingOrder, m_currentLayer);
            if (canvas.Mode == CanvasMode.Camera) canvas.Camera = mainCamera;
        }
        PopupStack.Push(new(popup, fadeTime));
        if (popup.GetInChildren<InputManager>() is not null) EventSystem.Current.HoldClicks();   // others ask nothing
        return popup;
    }

    // ---- Closing ----

    public void CloseTopestPopup(bool playSfx, bool fade)
    {
        if (playSfx) PlayExitSound();
        if (PopupStack.TryPop(out var top)) Close(top, fade);
    }

    /// <summary>For <see cref="Popup.Finish"/>: with a fade, wherever it lies.</summary>
    internal bool Close(Popup controller, bool playSfx)
    {
        if (TakeOut(controller.Object) is not { } entry) return false;
        if (playSfx) PlayExitSound();
        Close(entry, fade: true);
        return true;
    }

    /// <summary>At once and without a sound, wherever it lies.</summary>
    public void CloseSpecificPopup(SceneObject popup)
    {
        if (TakeOut(popup) is null) return;
        GiveBackKeys(popup);
        popup.Destroy();
    }

    public void CloseAllPopups()
    {
        while (PopupStack.TryPop(out var top)) Close(top, fade: false);
    }

    PopupClass? TakeOut(SceneObject popup)
    {
        var above = new Stack<PopupClass>();
        PopupClass? found = null;
        while (found is null && PopupStack.TryPop(out var entry))
            if (popup.IsBelow(entry.popup)) found = entry;
            else above.Push(entry);
        while (above.TryPop(out var entry)) PopupStack.Push(entry);
        return found;
    }

    void Close(PopupClass entry, bool fade)
    {
        GiveBackKeys(entry.popup);
        if (fade && entry.popup.Live() is not null)
        {
            FadeOut(entry);
            return;
        }
        m_currentLayer--;
        entry.popup.Destroy();
    }

    static void PlayExitSound() => SoundService.Instance?.PlaySFX(InputService.buttonExit, playConcurrently: false);

    static void GiveBackKeys(SceneObject popup) => popup.Live()?.GetInChildren<InputManager>()?.DeInit(true);

    void FadeOut(PopupClass entry)
    {
        var popup = entry.popup;
        var group = popup.Need<CanvasGroup>();   // each popup got one when it opened
        TransitionHandler.Instance?.CreateInputBlock();
        leaving++;
        popup.Add(new LeavingPopup { gone = () =>
        {
            leaving--;
            m_currentLayer--;
            TransitionHandler.Instance?.DestroyInputBlock(false);
        } });
        Tween.Stop(popup, FadeTween);
        Tween.Value(popup, group.Alpha, 0, entry.fadeTime, alpha => group.Alpha = alpha).Eased(Ease.OutQuart).InRealTime().Then(popup.DestroyNow);
    }

    /// <summary>On a popup that fades out. However that ends, perhaps with its scene, the player's hands are free again.</summary>
    sealed class LeavingPopup : Component
    {
        [NotAuthored] public Action gone = () => { };

        protected override void OnRemoved() => gone();
    }
}
