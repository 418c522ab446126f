using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Who hears the keys, and the overlay that keeps the pointer away from everything.</summary>
public sealed class InputService : KRVSingletonBase<InputService>
{
    /// <summary>Template of the overlay that swallows the pointer; the transitions copy it below this object.</summary>
    public SceneObject? raycastBlock;

    /// <summary>The overlay while it is up.</summary>
    [NotAuthored] public SceneObject? blockObject;

    /// <summary>While false, no key reaches any screen.</summary>
    [NotAuthored] public bool isKBNavActive = true;
}
