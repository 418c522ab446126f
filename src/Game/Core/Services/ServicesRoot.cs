namespace Fallowmere.Core;

/// <summary>
/// On the object under which the services hang. It keeps them for the whole run; when the game starts again, the newcomers go before any
/// of them has begun. Each service has an object of its own there, since a surplus copy destroys its object.
/// </summary>
[ActivationOrder(StartOrder.Root)]
public sealed class ServicesRoot : KRVSingletonBase<ServicesRoot>
{
    public static void Bring() => GameLoop.Current.Templates.Find("Services")?.Copy(active: true);

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        if (!IsDestroyed) Object.KeepAcrossScenes();
    }
}
