namespace Fallowmere.Runtime;

public sealed class TweenRunner
{
    readonly List<Tween> running = [];

    internal void Add(Tween tween) => running.Add(tween);

    internal void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Step();
        running.RemoveAll(static tween => tween.IsOver);
    }

    /// <summary>Puts what began since the step at its start, so that no frame shows it elsewhere. 0 seconds end here.</summary>
    internal void StepNew()
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].IsNew) running[i].Advance(0);
    }

    internal void ForEach(SceneObject target, string? name, Action<Tween> action)
    {
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i] is { IsOver: false } tween && tween.Target == target && (name is null || tween.Name == name)) action(tween);
    }
}
