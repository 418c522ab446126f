using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>
/// A value on its way. Lives with its object: goes on while that is only inactive, ends with it without completing.
/// <code>Tween.Alpha(group, 1, .3f).Eased(Ease.OutQuart).Named("UtilityFade").Then(Open);</code>
/// </summary>
public sealed class Tween
{
    readonly Action<float> step;
    readonly float duration;
    Func<float, float> ease = Ease.Default;
    Action? onStart, onUpdate, onComplete;
    float elapsed, delay;
    bool hasBegun, repeats, pingPongs, isRealTime;

    Tween(SceneObject target, float seconds, Action<float> step)
    {
        Target = target;
        duration = seconds;
        this.step = step;
        GameLoop.Current.Tweens.Add(this);
    }

    public SceneObject Target { get; }
    public string Name { get; private set; } = "";
    public bool IsOver { get; private set; }

    // ---- What moves ----

    /// <summary>Calls the step with the eased progress, normally 0 to 1.</summary>
    public static Tween Run(SceneObject target, float seconds, Action<float> step) => new(target, seconds, step);

    public static Tween Value(SceneObject target, float from, float to, float seconds, Action<float> set) =>
        Run(target, seconds, t => set(from + (to - from) * t));

    public static Tween Value(SceneObject target, Vector2 from, Vector2 to, float seconds, Action<Vector2> set) =>
        Run(target, seconds, t => set(Vector2.Lerp(from, to, t)));

    public static Tween Value(SceneObject target, Color from, Color to, float seconds, Action<Color> set) =>
        Run(target, seconds, t => set(Color.Lerp(from, to, t)));

    public static Tween Move(SceneObject target, Vector2 to, float seconds)
    {
        var from = target.Position;
        return Run(target, seconds, t => target.Position = from + (to - from) * t);
    }

    public static Tween Scale(SceneObject target, Vector2 to, float seconds)
    {
        var from = target.LocalScale;
        return Run(target, seconds, t => target.LocalScale = from + (to - from) * t);
    }

    /// <summary>Through the points at one speed over the whole length.</summary>
    public static Tween Along(SceneObject target, IReadOnlyList<Vector2> points, float seconds, bool local = false)
    {
        var path = new Polyline(points);
        return Run(target, seconds, t =>
        {
            if (local) target.LocalPosition = path.At(t);
            else target.Position = path.At(t);
        });
    }

    /// <summary>Trembles around the present place, less and less, and ends exactly there.</summary>
    public static Tween Shake(SceneObject target, Vector2 amount, float seconds, float degrees = 0)
    {
        Vector2 home = target.LocalPosition;
        float angle = target.LocalRotation;
        return Run(target, seconds, t =>
        {
            float left = t >= 1 ? 0 : 1 - t;
            float Swing() => (Chance.Looks.NextSingle() * 2 - 1) * left;
            target.LocalPosition = home + new Vector2(amount.X * Swing(), amount.Y * Swing());
            if (degrees != 0) target.LocalRotation = angle + degrees * Swing();
        }).Eased(Ease.Linear);
    }

    // ---- How ----

    public Tween Eased(Func<float, float> curve) { ease = curve; return this; }
    public Tween After(float seconds) { delay = seconds; return this; }

    /// <summary>Goes by the player's watch, also while the game stands still.</summary>
    public Tween InRealTime() { isRealTime = true; return this; }

    /// <summary>A name by which it can be stopped.</summary>
    public Tween Named(string name) { Name = name; return this; }
    public Tween OnStart(Action action) { onStart += action; return this; }
    public Tween OnUpdate(Action action) { onUpdate += action; return this; }
    public Tween Then(Action action) { onComplete += action; return this; }
    public Tween Looping(bool pingPong = false) { repeats = true; pingPongs = pingPong; return this; }

    // ---- Its end ----

    /// <summary>Leaves the target where it is. Never completes.</summary>
    public void Stop() => IsOver = true;

    /// <summary>Jumps to the end at once and completes.</summary>
    public void Finish()
    {
        if (IsOver) return;
        repeats = false;
        elapsed = float.PositiveInfinity;
        Advance(0);
    }

    /// <summary>Stops the tweens of an object, or only those of a name.</summary>
    public static void Stop(SceneObject target, string? name = null) => GameLoop.Current.Tweens.ForEach(target, name, tween => tween.Stop());

    public static void Finish(SceneObject target, string? name = null) => GameLoop.Current.Tweens.ForEach(target, name, tween => tween.Finish());

    /// <summary>Not yet reached by any step.</summary>
    internal bool IsNew { get; private set; } = true;

    internal void Step() => Advance(isRealTime ? Time.RealDelta : Time.Delta);

    internal void Advance(float seconds)
    {
        IsNew = false;
        if (IsOver) return;
        if (Target.IsDestroyed)
        {
            IsOver = true;
            return;
        }
        elapsed += seconds;
        float time = elapsed - delay;
        if (time < 0) return;
        try
        {
            if (!hasBegun)
            {
                hasBegun = true;
                onStart?.Invoke();
                if (IsOver) return;
            }
            float progress = duration <= 0 ? 1 : time / duration;
            if (repeats && duration > 0)
            {
                progress %= pingPongs ? 2 : 1;
                if (progress > 1) progress = 2 - progress;
            }
            bool ends = !repeats && progress >= 1;
            step(ends ? ease(1) : ease(progress));
            onUpdate?.Invoke();
            if (!ends || IsOver) return;
            IsOver = true;
            onComplete?.Invoke();
        }
        catch (Exception error)
        {
            IsOver = true;
            RuntimeConsole.Exception(error, $"tween '{Name}' of '{Target.Path}'");
        }
    }
}
