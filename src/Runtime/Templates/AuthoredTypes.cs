/*
 * Maps the short names written in files to component and record types, by one scan of the loaded
 * assemblies at first use.
 */
using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>The component and record types that files can name.</summary>
static class AuthoredTypes
{
    /// <summary>
    /// Assemblies loaded after the scan are not seen. A lookup keeps several types of one name
    /// together, which is why Component and Record filter by kind, and it gives an empty group for
    /// an unknown name instead of throwing.
    /// </summary>
    static readonly Lazy<ILookup<string, Type>> All = new(() =>
        AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == typeof(Component).Assembly
                || assembly.GetReferencedAssemblies().Any(name => name.Name == typeof(Component).Assembly.GetName().Name))
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsAbstract && !type.ContainsGenericParameters
                && (type.IsSubclassOf(typeof(Component)) || type.GetCustomAttribute<AuthoredAttribute>(inherit: false) is not null))
            .ToLookup(type => type.Name));

    /// <summary>Looks for them, which takes a while.</summary>
    public static void Find() => _ = All.Value;

    public static Type? Component(string name) => All.Value[name].FirstOrDefault(type => type.IsSubclassOf(typeof(Component)));

    /// <summary>A record that may stand where the given type is wanted.</summary>
    public static Type? Record(string name, Type wanted) => All.Value[name].FirstOrDefault(type => type.IsAssignableTo(wanted));

    /// <summary>
    /// Looks at base types for the mark too, whereas a type must bear it itself to be named in a
    /// file.
    /// </summary>
    public static bool IsRecord(Type type) =>
        !type.IsSubclassOf(typeof(Component)) && type.GetCustomAttribute<AuthoredAttribute>(inherit: true) is not null;

    public static string Closest(string name) => Spelling.Closest(name, All.Value.Select(group => group.Key));
}
