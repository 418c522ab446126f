using System.Collections;

namespace Fallowmere.Runtime;

public sealed partial class SceneObject
{
    /// <summary>
    /// A living copy of this tree, prototype or not. It takes what files can set, with its present values; references inside
    /// the tree point into the copy. Listeners added by code and private state stay behind. A null <paramref name="active"/>
    /// keeps the flag of the original.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null, bool? active = null, bool keepWorldPlace = false)
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(this, null, twins);
        foreach (var (original, twin) in twins.ToArray())   // records join as they are met
            if (original is Component) CopyFields(original, twin, twins);
        copy.ActiveSelf = active ?? ActiveSelf;
        var place = (Position, Rotation, WorldScale);
        copy.PlaceInto(parent);
        if (keepWorldPlace) copy.WorldPlace = place;
        Activation.Activate([copy]);
        return copy;
    }

    /// <summary>The component of a copy that corresponds to this one's object; for prototypes typed by their component.</summary>
    public static T Copy<T>(T original, SceneObject? parent = null, bool? active = null) where T : Component =>
        original.Object.Copy(parent, active).Need<T>();

    internal void PlaceInto(SceneObject? parent)
    {
        FinishBuilding();
        if (parent is null) GameLoop.Current.Scenes.Active.Add(this);
        else
        {
            Attach(parent);
            if (parent.Rect is not null) EnsureRect();
        }
        TransformChanged();
        StructureChanged();
    }

    internal void FinishBuilding()
    {
        isBuilding = false;
        foreach (var child in children) child.FinishBuilding();
    }

    static SceneObject CopyTree(SceneObject original, SceneObject? parent, Dictionary<object, object> twins)
    {
        var copy = new SceneObject(original.Name, parent, building: true) { Tag = original.Tag, ActiveSelf = original.ActiveSelf };
        twins[original] = copy;
        copy.localPosition = original.localPosition;
        copy.localRotation = original.localRotation;
        copy.localScale = original.localScale;
        if (original.Rect is { } rect) copy.EnsureRect().TakeFrom(rect);
        foreach (var component in original.components)
            twins[component] = copy.Add((Component)Activator.CreateInstance(component.GetType())!);   // a component type is no Nullable
        foreach (var child in original.children) CopyTree(child, copy, twins);
        return copy;
    }

    static void CopyFields(object original, object copy, Dictionary<object, object> twins)
    {
        foreach (var member in AuthoredMember.Of(original.GetType())) member.Set(copy, CopyValue(member.Get(original), twins));
    }

    static object? CopyValue(object? value, Dictionary<object, object> twins)
    {
        switch (value)
        {
            case null or string or ValueType: return value;
            case SceneObject or Component: return twins.GetValueOrDefault(value, value);
            case EventObject calls: return CopyEvent(calls, twins);
            case IList list when FieldSetter.ItemType(value.GetType()) is { } item:
                return FieldSetter.MakeList(value.GetType(), item, list.Cast<object?>().Select(entry => CopyValue(entry, twins)));
        }
        if (!AuthoredTypes.IsRecord(value.GetType())) return value;   // an asset: shared
        if (twins.TryGetValue(value, out var known)) return known;
        var copy = Activator.CreateInstance(value.GetType())!;   // a record type is no Nullable
        twins[value] = copy;
        CopyFields(value, copy, twins);
        return copy;
    }

    static EventObject CopyEvent(EventObject original, Dictionary<object, object> twins)
    {
        var copy = (EventObject)Activator.CreateInstance(original.GetType())!;   // an event type is no Nullable
        foreach (var call in original.authored)
            copy.authored.Add(call with { Target = (Component)twins.GetValueOrDefault(call.Target, call.Target) });
        return copy;
    }
}
