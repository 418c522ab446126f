namespace Fallowmere.Core;

/// <summary>
/// The base of every service: one live instance a type. A second copy destroys its whole object, so each service has an
/// object of its own. When the first has gone with its scene, the next copy takes over.
/// </summary>
[ActivationOrder(StartOrder.Services)]
public abstract class KRVSingletonBase<T> : Shared<T> where T : KRVSingletonBase<T>
{
    protected override void OnActivated() => RegisterInstance();

    /// <summary>
    /// Runs with each activation. An override calls this first; it goes on for a surplus copy too, whose
    /// <see cref="Component.OnDeactivated"/> follows at the end of the frame.
    /// </summary>
    protected virtual void RegisterInstance()
    {
        if (Instance is { } first && first != this) Object.Destroy();
        else Instance = (T)this;
    }
}
