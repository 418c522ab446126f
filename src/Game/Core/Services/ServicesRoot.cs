namespace Fallowmere.Core;

/// <summary>
/// On the object of the first scene under which the services hang. It keeps them for the whole run. Each service has an object of
/// its own there, since a surplus copy destroys its whole object.
/// </summary>
[ActivationOrder(StartOrder.SceneService)]
public sealed class ServicesRoot : Component
{
    protected override void OnActivated() => Object.KeepAcrossScenes();
}
