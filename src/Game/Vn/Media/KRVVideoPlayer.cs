/*
 * Plays a film over the whole screen and reports its first frame and its end through the two
 * callbacks given to Init. Init connects the keys and the film's events, then loads; Tick keeps
 * subtitles and the skip prompt up to date. Clicks and keys meet in Touch, and the film's end, a
 * failure and a skip meet in End.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;

namespace Fallowmere.Vn;

/// <summary>A full-screen film with its subtitles. The first click shows how to skip it, a second one soon after does so.</summary>
public sealed class KRVVideoPlayer : Popup, IPointerClick
{
    const float FadeTime = .5f, PromptStays = 5;

    public Film? player;
    public CanvasGroup? canvasGroup, SkipCanvas;
    public LocalizeText? skipText;

    /// <summary>Dark until there is a film.</summary>
    public Image? BG_Image;
    public SubtitleDisplayer? subtitleDisplayer;

    KRVAction? m_OnVideoFirstFrameReadyCallback, m_OnVideoEndCallback;
    /// <summary>
    /// The real time until which the prompt shows and another touch skips; at 0 neither is so.
    /// </summary>
    double promptUntil;
    bool isFadeInOnPlay;

    public void Init(string videoFileName, bool playOnReady, bool fadeIn, KRVAction? onVideoFirstFrameReadyCallback, KRVAction? onVideoEndCallback)
    {
        (isFadeInOnPlay, m_OnVideoFirstFrameReadyCallback, m_OnVideoEndCallback) = (fadeIn, onVideoFirstFrameReadyCallback, onVideoEndCallback);
        if (Open(Touch) is { } keys)
        {
            keys.AssignFunctions(KBKeyTypes.OnEnterPressed, Touch, "");
            keys.AssignFunctions(KBKeyTypes.OnSpacePressed, Touch, "");
        }
        if (player is not { } film)
        {
            // The end callback still comes, so a story waiting for the film goes on.
            End();
            return;
        }
        film.Volume = SoundService.Instance?.SFXVolume ?? 1;
        // Connected before Load, so that nothing the film reports while loading is missed.
        film.FirstFrameShown += ShowFirstFrame;
        film.Ended += End;
        // A film that fails ends like one seen through; the callback is not told which it was.
        film.Failed += _ => End();
        if (playOnReady) film.Ready += Play;
        film.Load(videoFileName);
        GalleryData.See(videoFileName);
        subtitleDisplayer?.Load(videoFileName);
    }

    public void Play() => player?.Play();

    void ShowFirstFrame()
    {
        if (BG_Image is { } backdrop) backdrop.Color = Color.Clear;   // or it would darken what the film fades from, and to
        if (canvasGroup is { } group && isFadeInOnPlay) Tween.Value(Object, 0, 1, FadeTime, alpha => group.Alpha = alpha).InRealTime();
        m_OnVideoFirstFrameReadyCallback?.Invoke();
    }

    protected override void Tick()
    {
        if (player is { IsPlaying: true } film) subtitleDisplayer?.Show(film.Position);
        if (SkipCanvas is not { } prompt) return;
        float wanted = Time.RealNow < promptUntil ? 1 : 0;
        // The factor is +1 or -1, so a frame of 0.1 seconds moves the prompt by 0.2 and a full
        // fade takes half a second.
        if (prompt.Alpha != wanted) prompt.Alpha = Math.Clamp(prompt.Alpha + (wanted * 2 - 1) * Time.RealDelta / FadeTime, 0, 1);
    }

    public void OnPointerClick(UiEvent? data) => Touch();

    void Touch()
    {
        if (Time.RealNow < promptUntil)
        {
            End();
            return;
        }
        promptUntil = Time.RealNow + PromptStays;
        if (skipText is not null) skipText.Key = InputService.Instance is { Device: DeviceInUse.Pointer } ? "skipVideoText" : "skipVideoControllerText";
    }

    void End()
    {
        player?.Stop();
        Finish(() => m_OnVideoEndCallback?.Invoke(), playSfx: false);
    }
}
