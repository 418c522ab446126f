/*
 * Opens a popup with a row for each item in the current pool, and turns each weight into a share
 * of the total; the row cells then write icon, name, percentage and stars.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>All that the chest can give now, and how often it does: the rarest first.</summary>
public sealed class GachaRatesController : Popup
{
    public RowList? rates;

    public void Init()
    {
        var pool = GachaService.Pool;
        int all = pool.Sum(entry => entry.Weight);
        // The cast keeps the division from being one of integers: weight 5 of 200 gives 0.025,
        // which the cell writes as 2.5%.
        rates?.Fill([.. pool.OrderBy(entry => entry.Weight)], (GachaRatesCell row, (Item Item, int Weight) entry) => row.Init(entry.Item, entry.Weight / (float)all));
        Open();
    }
}

public sealed class GachaRatesCell : Component
{
    public Image? itemIcon;
    public Label? itemName, rateText;
    public List<SceneObject> stars = [];

    /// <param name="share">Of all draws.</param>
    public void Init(Item item, float share)
    {
        if (itemIcon is not null) itemIcon.Sprite = item.Icon;
        if (itemName is not null) itemName.Text = item.Title;
        if (rateText is not null) rateText.Text = (share * 100).ToString("G7", CultureInfo.InvariantCulture) + "%";
        GachaService.ShowRarity(item, stars);
    }
}
