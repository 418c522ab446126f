using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Live;

/// <summary>Shows on the label beside it how much gold the squire has.</summary>
public sealed class GoldText : Component
{
    int shown = -1;

    protected override void Tick()
    {
        if (PlayerDataContainer.Instance is not { Gold: var gold } || gold == shown || Get<Label>() is not { } label) return;
        shown = gold;
        label.Text = gold.ToString(CultureInfo.InvariantCulture);
    }
}
