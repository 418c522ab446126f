using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>A panel of the title's extras on its own, opened from the journal.</summary>
public sealed class PanelPopup : Popup
{
    public void Init()
    {
        Object.GetInChildren<IExtrasPanel>()?.Init();
        Open();
    }
}
