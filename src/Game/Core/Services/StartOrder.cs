namespace Fallowmere.Core;

/// <summary>
/// Who is activated first when a scene opens. Containers read their data through services, the manager hands out what the
/// containers have registered, and everything else may rely on all of them.
/// </summary>
public static class StartOrder
{
    public const int
        Root = -600,
        SceneService = -500,   // the other services subscribe to it
        Services = -400,
        Containers = -300,
        ContainerManager = -200,
        Transition = -100,
        Last = 100;
}
