namespace Fallowmere.Shell;

/// <summary>The way to a screen. It is not there before the screen is: no button leads nowhere.</summary>
public sealed class NeedsPopup : Component
{
    public string path = "";

    protected override void OnCreated() => Object.SetActive(GameLoop.Current.Templates.Has(path));
}
