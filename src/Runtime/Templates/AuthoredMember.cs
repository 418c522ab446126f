/*
 * Decides which fields and properties of a type files may fill, and reads and writes them by
 * reflection. Of gathers a type's list at the first request and caches it for later ones; Find
 * picks one member of that list by name. FieldSetter writes through these members, and
 * SceneObject.Copy walks the same lists, so a member left out here is neither filled nor copied.
 */
using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>A field or property that files can set and copies take over.</summary>
sealed class AuthoredMember
{
    static readonly Dictionary<Type, AuthoredMember[]> Known = [];

    readonly FieldInfo? asField;
    readonly PropertyInfo? asProperty;

    AuthoredMember(FieldInfo field) => asField = field;
    AuthoredMember(PropertyInfo property) => asProperty = property;

    public string Name => asField?.Name ?? asProperty!.Name;   // it is one or the other
    public Type Type => asField?.FieldType ?? asProperty!.PropertyType;

    public object? Get(object owner) => asField is not null ? asField.GetValue(owner) : asProperty!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (asField is not null) asField.SetValue(owner, value);
        else asProperty!.SetValue(owner, value);
    }

    /// <summary>Base types first, in the order of their declaration.</summary>
    public static AuthoredMember[] Of(Type type)
    {
        // Gathering happens inside the lock, so two threads cannot fill the cache at once. Callers
        // get the cached array itself and must not change it.
        lock (Known)
            return Known.TryGetValue(type, out var members) ? members : Known[type] = Gather(type);
    }

    /// <summary>By its exact name, or else in any letter case.</summary>
    public static AuthoredMember? Find(Type type, string name)
    {
        var members = Of(type);
        // The exact match goes first so that members differing only in case can both be reached;
        // in the second search the base type's member wins.
        return Array.Find(members, member => member.Name == name)
            ?? Array.Find(members, member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    static AuthoredMember[] Gather(Type type)
    {
        var line = new Stack<Type>();
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType) line.Push(at);
        var members = new List<AuthoredMember>();
        // DeclaredOnly takes one level at a time: private fields of a base type are only found on
        // that type itself.
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var level in line)
        {
            // A mark admits even a private field, a public one needs none, and a readonly one
            // stays out either way.
            foreach (var field in level.GetFields(own))
                if (!field.IsInitOnly && (IsMarked(field) || field.IsPublic && field.GetCustomAttribute<NotAuthoredAttribute>() is null))
                    members.Add(new AuthoredMember(field));
            foreach (var property in level.GetProperties(own))
                if (IsMarked(property)) members.Add(new AuthoredMember(property));
        }
        return [.. members];
    }

    static bool IsMarked(MemberInfo member) => member.GetCustomAttribute<AuthoredAttribute>() is not null;
}
