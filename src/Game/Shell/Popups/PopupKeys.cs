namespace Fallowmere.Shell;

public static class PopupKeys
{
    /// <summary>Gives a popup the keys, with Escape for its way out. The popup service takes them back when it closes.</summary>
    /// <returns>For more keys; null when the template has no manager.</returns>
    public static InputManager? TakeKeys(this Component controller, Action close)
    {
        if (controller.Object.GetInChildren<InputManager>() is not { } manager)
        {
            RuntimeConsole.Error($"CANT FIND INPUT MANAGER ON CHILDREN of '{controller.Object.Path}'");
            return null;
        }
        manager.Init(null, true);
        manager.AssignFunctions(KBKeyTypes.OnEscapePressed, close, "closeText");
        manager.SelectFirst();
        return manager;
    }
}
