/*
 * Polls the squire's energy on each tick and rewrites a label only when its number has changed.
 * The units and the countdown are compared separately, as the seconds change far more often.
 */
using System.Globalization;

namespace Fallowmere.Live;

/// <summary>The meter: "3 / 6", and beside it how long the next unit takes.</summary>
public sealed class EnergyPanelUIScript : Component
{
    public Label? energyText, refillText;

    /// <summary>
    /// No countdown is ever -1, so the first tick with energy data fills the refill label.
    /// </summary>
    int shownEnergy = -1, shownSeconds = -1;

    protected override void Tick()
    {
        if (EnergyDataContainer.Instance is not { } energy) return;
        if (energy.CurrentEnergy != shownEnergy)
        {
            shownEnergy = energy.CurrentEnergy;
            if (energyText is not null) energyText.Text = string.Create(CultureInfo.InvariantCulture, $"{shownEnergy} / {EnergyDataContainer.MAX_ENERGY}");
        }
        if (energy.TimeTillNextRegen == shownSeconds || refillText is null) return;
        shownSeconds = energy.TimeTillNextRegen;
        refillText.Object.SetActive(shownSeconds > 0);
        refillText.Text = energy.SpanToRefill.ToString("c", CultureInfo.InvariantCulture);
    }
}
