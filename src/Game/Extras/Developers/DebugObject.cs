using System.Reflection;

namespace KRV_Debug;

/// <summary>A text that the debug overlay shows.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class DebugPropertyAttribute : Attribute;

/// <summary>Tells about one scene. A kind only declares its texts; the overlay shows them in that order.</summary>
public abstract class DebugObject : Component
{
    PropertyInfo[] debugProperties = [];

    /// <summary>Of the scene that is there.</summary>
    public static DebugObject? Instance { get; private set; }

    protected override void OnActivated() => (Instance, debugProperties) = (this, GetDebugProperties());

    protected override void OnDeactivated()
    {
        if (Instance == this) Instance = null;
    }

    public IEnumerable<string> GetStringDebugProperties() => debugProperties.Select(property => $"{property.GetValue(this)}");

    PropertyInfo[] GetDebugProperties() =>
        [.. GetType().GetProperties().Where(property => property.IsDefined(typeof(DebugPropertyAttribute))).OrderBy(property => property.MetadataToken)];
}
