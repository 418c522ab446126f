/*
 * Turns the curves and marks of a clip, which name their targets as text, into delegates on live
 * objects. The constructor does the lookups by reflection and reports what it cannot find; after
 * that ClipPlayer calls Pose to write the curves and CollectMarks to gather the calls that are
 * due.
 */
using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>One clip bound to the tree that it moves. Binding happens once; running it allocates nothing.</summary>
sealed class ClipRun
{
    readonly SceneObject target;
    readonly List<(Action<float> Set, Curve Curve)> curves = [];
    readonly List<(float Time, Action Call)> marks = [];

    public ClipRun(MotionClip clip, SceneObject target)
    {
        Clip = clip;
        this.target = target;
        foreach (var curve in clip.Curves)
            if (Bind(curve) is { } set) curves.Add((set, curve.Curve));
        foreach (var mark in clip.Marks)
            if (Bind(mark) is { } call) marks.Add((mark.Time, call));
        // CollectMarks adds in list order, so this makes the calls come in order of time; marks of
        // the same time have no fixed order among themselves.
        marks.Sort((a, b) => a.Time.CompareTo(b.Time));
    }

    public MotionClip Clip { get; }

    public void Pose(float time)
    {
        foreach (var (set, curve) in curves) set(curve.At(time));
    }

    /// <summary>Collects the moments in (from, to], or from the very start on when <paramref name="from"/> is negative.</summary>
    public void CollectMarks(float from, float to, List<Action> due)
    {
        // Open below and closed above: a mark at 0.1 falls into (0, 0.1] and not into (0.1, 0.2],
        // so successive ranges call it once.
        foreach (var (time, call) in marks)
            if (time > from && time <= to) due.Add(call);
    }

    Action<float>? Bind(ClipCurve curve)
    {
        var at = target.Find(curve.Path);
        if (at is null) return Missing($"no object '{curve.Path}'");
        if (curve.Component == "Object") return OfObject(at, curve.Property) ?? Missing($"objects have no '{curve.Property}'");
        var component = Component(at, curve.Component);
        // Only a public property of exactly float with a public setter counts; a missing component
        // ends in the same message.
        var setter = component?.GetType().GetProperty(curve.Property, typeof(float))?.GetSetMethod();
        return setter?.CreateDelegate<Action<float>>(component) ?? Missing($"no float property {curve.Component}.{curve.Property}");
    }

    static Action<float>? OfObject(SceneObject at, string property) => property switch
    {
        "X" => value => at.LocalPosition = at.LocalPosition with { X = value },
        "Y" => value => at.LocalPosition = at.LocalPosition with { Y = value },
        "Rotation" => value => at.LocalRotation = value,
        "Scale" => value => at.LocalScale = new(value),
        "ScaleX" => value => at.LocalScale = at.LocalScale with { X = value },
        "ScaleY" => value => at.LocalScale = at.LocalScale with { Y = value },
        "Active" => value => at.SetActive(value >= .5f),
        _ => null,
    };

    Action? Bind(ClipMark mark)
    {
        var component = Component(target, mark.Component);
        var method = component is null ? null : FieldSetter.FindMethod(component.GetType(), mark.Method);
        if (method is null)
        {
            Missing($"no method {mark.Component}.{mark.Method}");
            return null;
        }
        if (method.GetParameters() is not [var parameter]) return method.CreateDelegate<Action>(component);
        object? argument = ValueReader.Read(mark.Text ?? "", parameter.ParameterType);
        // An exception in the method comes out as itself, not wrapped in a
        // TargetInvocationException.
        return () => method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, [argument], null);
    }

    static Component? Component(SceneObject at, string name)
    {
        // Base types count too, so a clip may name the class that a component derives from; the
        // first match in component order wins.
        foreach (var component in at.Components)
            for (var type = component.GetType(); type is not null; type = type.BaseType)
                if (type.Name == name) return component;
        return null;
    }

    /// <summary>
    /// Returns null so that a binder can report and give up in one expression.
    /// </summary>
    Action<float>? Missing(string what)
    {
        RuntimeConsole.Error($"clip '{Clip.Name}' on '{target.Path}': {what}");
        return null;
    }
}
