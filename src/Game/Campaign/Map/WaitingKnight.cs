using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>Sir Dizi at the edge of the forest. While he speaks at his map he is not seen twice.</summary>
public sealed class WaitingKnight : Component
{
    protected override void Tick()
    {
        if (Get<Image>() is { } figure) figure.Enabled = Popup.Find<CampaignMap>() is null;
    }
}
