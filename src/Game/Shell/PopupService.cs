/*
 * Copies popups from asset templates, fades them in and stacks them. CreateUiLayer gives each
 * canvas its sorting order and pushes the popup with its fade time, which CloseTopestPopup reads
 * back for the fade out. From the start of that fade until its tween ends, isFading is set and
 * input is blocked.
 */
using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>An open popup, and the seconds in which it fades.</summary>
public sealed record PopupClass(SceneObject popup, float fadeTime);

/// <summary>Opens and closes all popups; the last one opened closes first.</summary>
public sealed class PopupService : KRVSingletonBase<PopupService>
{
    const float DefaultFade = .2f;

    int m_currentLayer, m_currentAboveEverythingDepth = 2001;

    public Stack<PopupClass> PopupStack { get; } = new();
    public int CurrentDepth => m_currentAboveEverythingDepth;

    /// <summary>A popup is on its way out: clicks do not count.</summary>
    public bool isFading { get; private set; }

    public bool CheckIfHasPopup() => PopupStack.Count > 0;

    public void ShowLoadingScreen() => CreateUiLayer("Popup/LoadingScreenCanvas", false, DefaultFade, dontDestroyOnLoad: true);

    public SceneObject CreateUiLayer(string path, bool aboveEverything, float fadeTime, bool dontDestroyOnLoad)
    {
        // A missing template throws here, before the layer counters or the stack have changed.
        var template = AssetService.Instance?.GetRegularAsset<SceneObject>(path) ?? throw new ArgumentException($"No popup '{path}'", nameof(path));
        var popup = template.Copy(active: true);
        if (dontDestroyOnLoad) popup.KeepAcrossScenes();
        var group = popup.Get<CanvasGroup>() ?? popup.Add<CanvasGroup>();
        group.Alpha = 0;
        Tween.Value(popup, 0, 1, fadeTime, alpha => group.Alpha = alpha).Eased(Ease.OutQuart).After(.01f);
        m_currentLayer += 2;
        if (aboveEverything) m_currentAboveEverythingDepth += 2;
        // The layer is only a lower bound: a template with order 50 keeps it at layer 2, but gets
        // 52 at layer 52.
        if (popup.GetInChildren<Canvas>() is { } canvas)
            canvas.SortingOrder = aboveEverything ? m_currentAboveEverythingDepth : Math.Max(canvas.SortingOrder, m_currentLayer);
        PopupStack.Push(new(popup, fadeTime));
        return popup;
    }

    public void CloseTopestPopup(bool playSfx, bool fade)
    {
        // Popped before it fades, so PopupStack no longer counts a popup on its way out, and
        // another call meanwhile takes the next one.
        if (!PopupStack.TryPop(out var top)) return;
        if (!fade || top.popup.Get<CanvasGroup>() is not { IsDestroyed: false } group)
        {
            m_currentLayer--;
            top.popup.Destroy();
            return;
        }
        TransitionHandler.Instance?.CreateInputBlock();
        isFading = true;
        // The popup must outlive its fade, so destruction and the release of input wait for the
        // end.
        Tween.Value(top.popup, 1, 0, top.fadeTime, alpha => group.Alpha = alpha).Eased(Ease.OutQuart).Then(() =>
        {
            isFading = false;
            m_currentLayer--;
            TransitionHandler.Instance?.DestroyInputBlock(false);
            top.popup.Destroy();
        });
    }
}
