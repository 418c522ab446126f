using Fallowmere.Shell;

namespace Fallowmere.Core;

/// <summary>
/// Fades the whole screen to black and back, keeps the player's hands off meanwhile, and tells when it is black or clear. Each
/// scene has its own on its camera and starts black; subscriptions end with the scene.
/// </summary>
[ActivationOrder(StartOrder.Transition)]
public sealed class TransitionHandler : LastEnabled<TransitionHandler>
{
    public const float DefaultFadeTime = .2f;

    /// <summary>A longer frame is the hitch of a load: the ramp would jump. On a slow machine every frame is long, so not for ever.</summary>
    const float LongFrame = .1f;
    const int MostLongFrames = 10;

    public ScreenPass? TransitionMaterial;

    /// <summary>Seconds in full black between fading out and in.</summary>
    public float inBlackTime = .5f;

    Routine? fade;
    float currentTransitionTime;
    int inputBlockQueue;
    bool holdsInput, isDarkening, willFadeIn;

    public readonly GameEvent OnFadeOutStart = new(), OnFadeOutDone = new(), OnFadeInStart = new(), OnFadeInDone = new();

    static TransitionHandler() => RunState.OnReset(() => HoldsKeys = null);

    /// <summary>Asked when the last input block goes: true leaves the keys off, for a dialogue box that waits for its own.</summary>
    public static Func<bool>? HoldsKeys { get; set; }

    public bool Transitioning { get; private set; }

    /// <summary>For what the player wants to do now: from the moment it begins to get dark, and until the screen is clear and his hands are free again.</summary>
    public bool IsInTheWay => isDarkening || Transitioning && holdsInput;

    /// <summary>On the way from black to clear.</summary>
    public bool IsFadingIn { get; private set; }

    /// <summary>Black, and nothing under way fades it in.</summary>
    public bool StaysBlack => IsScreenBlack() && !willFadeIn;

    ScreenPass Material => TransitionMaterial ??= Get<ScreenPass>() ?? Add<ScreenPass>();

    protected override void OnActivated()
    {
        base.OnActivated();
        SetSceneToBlack(false);
    }

    protected override void OnDeactivated() => SetSceneToWhite();

    // ---- What happens in the dark ----

    /// <summary>For a routine that goes on once the screen is black: <c>yield return Wait.For(transition.Dark())</c></summary>
    /// <param name="fadeIn">By itself, after the pause in black.</param>
    public IEnumerator<Wait> Dark(bool fadeIn = true, float specifiedFadeOutTime = 0, float specifiedFadeInTime = 0)
    {
        bool isDark = false;
        OnceDark(() => isDark = true, fadeIn, specifiedFadeOutTime, specifiedFadeInTime);
        while (!isDark) yield return Wait.Frame;
    }

    /// <summary>The way back: <c>yield return Wait.For(transition.Light())</c> goes on once the screen is clear.</summary>
    public IEnumerator<Wait> Light()
    {
        FadeInScene(false);
        while (Transitioning || Material.Fade > 0) yield return Wait.Frame;
    }

    /// <summary>Fades out, unless that is under way, and does this once when the screen is black.</summary>
    public void OnceDark(Action action, bool fadeIn = true, float specifiedFadeOutTime = 0, float specifiedFadeInTime = 0)
    {
        OnFadeOutDone.Add(Heard);
        if (isDarkening) willFadeIn = fadeIn;   // who asks last decides
        else FadeOutScene(fadeIn, specifiedFadeOutTime, specifiedFadeInTime);

        void Heard()
        {
            OnFadeOutDone.Remove(Heard);
            action();
        }
    }

    /// <summary>Does this when the screen is clear: at once, or after the fades under way.</summary>
    public void OnceClear(Action action) => StartRoutine(WaitForClear(action));

    IEnumerator<Wait> WaitForClear(Action action)
    {
        while (Transitioning || Material.Fade > 0) yield return Wait.Frame;
        action();
    }

    // ---- Fades ----

    /// <param name="specifiedFadeOutTime">0 takes the default, as does the other one.</param>
    public void FadeOutScene(bool fadeIn, float specifiedFadeOutTime = 0, float specifiedFadeInTime = 0)
    {
        RuntimeConsole.Warning($"Fading out scene {specifiedFadeOutTime} fade in time {specifiedFadeInTime}");
        StartTransition(fadeIn, specifiedFadeOutTime, specifiedFadeInTime);
    }

    public void StartTransition(float specifiedFadeOutTime, float specifiedFadeInTime) => StartTransition(true, specifiedFadeOutTime, specifiedFadeInTime);

    public void FadeInScene(bool waitForBlack, float specifiedFadeInTime = 0)
    {
        RuntimeConsole.Log($"Fading in scene {specifiedFadeInTime}");
        willFadeIn = true;
        Begin(FadeIn(waitForBlack, specifiedFadeInTime));
        if (!isDarkening) return;
        isDarkening = false;
        OnFadeOutDone.Invoke();   // it will not get darker, and somebody waits
    }

    /// <summary>Goes on from the present darkness.</summary>
    void StartTransition(bool fadeIn, float outTime, float inTime)
    {
        float duration = outTime > 0 ? outTime - .05f : DefaultFadeTime;
        willFadeIn = fadeIn;
        Begin(FadeOut(duration, inTime), Material.Fade * duration);
    }

    /// <summary>In place of the fade under way: two at once would pull the screen to and fro for ever.</summary>
    void Begin(IEnumerator<Wait> steps, float time = 0)
    {
        fade?.Stop();
        IsFadingIn = false;
        currentTransitionTime = time;
        fade = StartRoutine(steps);
    }

    IEnumerator<Wait> FadeOut(float duration, float inTime)
    {
        OnFadeOutStart.Invoke();
        isDarkening = true;
        for (int i = 0; i < MostLongFrames && Time.RealDelta > LongFrame; i++) yield return Wait.Frame;
        Transitioning = true;
        HoldInput();
        do
        {
            Material.Fade = Progress(duration);
            yield return Wait.Frame;
            currentTransitionTime += Time.RealDelta;
        } while (Material.Fade < 1);
        isDarkening = false;
        OnFadeOutDone.Invoke();
        currentTransitionTime = 0;
        yield return Wait.RealSeconds(inBlackTime);
        if (willFadeIn) yield return Wait.For(FadeIn(false, inTime));
        else Transitioning = false;
    }

    IEnumerator<Wait> FadeIn(bool waitForBlack, float specifiedTime)
    {
        IsFadingIn = true;
        OnFadeInStart.Invoke();
        for (int i = 0; i < MostLongFrames && Time.RealDelta > LongFrame; i++) yield return Wait.Frame;
        if (waitForBlack) yield return Wait.RealSeconds(inBlackTime);
        Transitioning = true;
        HoldInput();
        float duration = specifiedTime > 0 ? specifiedTime : DefaultFadeTime;
        do
        {
            Material.Fade = 1 - Progress(duration);
            if (Material.Fade <= 0) ReleaseInput();
            yield return Wait.Frame;
            currentTransitionTime += Time.RealDelta;
        } while (Material.Fade > 0);
        Transitioning = IsFadingIn = willFadeIn = false;
        OnFadeInDone.Invoke();
    }

    void HoldInput()
    {
        bool isInherited = inputBlockQueue == 0 && InputService.Instance?.blockObject.Live() is not null;   // from the scene before
        if (!holdsInput && !isInherited) CreateInputBlock();
        holdsInput = true;
    }

    void ReleaseInput()
    {
        if (holdsInput) DestroyInputBlock(false);
        holdsInput = false;
    }

    float Progress(float duration) => duration <= 0 ? 1 : Math.Clamp(currentTransitionTime / duration, 0, 1);

    // ---- At once ----

    public void SetSceneToBlack(bool block)
    {
        if (block) CreateInputBlock();
        (Material.Cutoff, Material.Fade) = (1, 1);
    }

    /// <summary>An input block stays.</summary>
    public void SetSceneToWhite() => (Material.Cutoff, Material.Fade) = (1, 0);

    /// <summary>Without a fade: what kept the player's hands off went with the scene before.</summary>
    internal void ShowScene()
    {
        SetSceneToWhite();
        if (inputBlockQueue == 0) DestroyInputBlock(false);
    }

    public bool IsScreenBlack() => Material is { Cutoff: 1, Fade: 1 };

    // ---- The player's hands ----

    public bool HasInputBlock() => inputBlockQueue > 0;

    /// <summary>Takes one hold. The pointer meets an overlay, and no screen hears keys, until all holds are released.</summary>
    public void CreateInputBlock()
    {
        if (InputService.Instance is not { } input) return;
        if (input.blockObject.Live() is null) input.blockObject = input.raycastBlock?.Copy(input.Object, active: true) ?? new SceneObject("InputBlock", input.Object);
        inputBlockQueue++;
        input.isKBNavActive = false;
    }

    /// <summary>Releases one hold, or all of them.</summary>
    public void DestroyInputBlock(bool forceDestroy)
    {
        if (InputService.Instance is not { } input) return;
        if (!forceDestroy)
        {
            if (input.blockObject.Live() is null) return;
            if (inputBlockQueue > 1)
            {
                inputBlockQueue--;
                return;
            }
        }
        input.blockObject?.Destroy();
        input.blockObject = null;
        inputBlockQueue = 0;
        holdsInput = false;
        input.isKBNavActive = forceDestroy || HoldsKeys?.Invoke() != true;
    }
}
