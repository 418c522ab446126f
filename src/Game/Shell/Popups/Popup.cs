namespace Fallowmere.Shell;

/// <summary>
/// The controller of a popup. It opens, takes the keys, answers once and closes itself, wherever it lies:
/// <code>
/// public void Init(string name, Action? leave) { question.Text = name; this.leave = leave; Open(); }   // Escape closes
/// public void Leave() => Finish(leave);
/// </code>
/// It lives by the player's watch: <see cref="Wait.RealSeconds"/>, <see cref="Tween.InRealTime"/>.
/// </summary>
public abstract class Popup : Component
{
    /// <summary>The one of this kind opened last, while it is open.</summary>
    public static T? Find<T>() where T : Popup => PopupService.Instance?.Find<T>();

    /// <summary>Takes the keys, once everything that they can reach is there. They go back when the popup closes.</summary>
    /// <param name="escape">By default <see cref="Close"/>.</param>
    /// <param name="hint">Text key of what Escape does.</param>
    /// <returns>For more keys; null when the template has no manager.</returns>
    protected InputManager? Open(Action? escape = null, string hint = "closeText")
    {
        if (Object.GetInChildren<InputManager>() is not { } keys)
        {
            RuntimeConsole.Error($"CANT FIND INPUT MANAGER ON CHILDREN of '{Object.Path}'");
            return null;
        }
        keys.Open(escape ?? Close, hint);
        return keys;
    }

    /// <summary>Closes, and then answers, so an answer may open the next popup.</summary>
    /// <returns>False when it is closing already: a second press answers nothing.</returns>
    protected bool Finish(Action? answer = null, bool playSfx = true)
    {
        if (PopupService.Instance?.Close(this, playSfx) != true) return false;
        answer?.Invoke();
        return true;
    }

    /// <summary>Without an answer, unless the popup knows better. Close buttons name it in their template.</summary>
    public virtual void Close() => Finish();
}
