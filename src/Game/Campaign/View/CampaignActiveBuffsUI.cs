/*
 * Shows status effects in a popup, one row for each statusID. OnStarted chooses where they come
 * from, fills the list through ConditionRow.Show, and only then opens the popup.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>The conditions that units of the battle have, and what they do. All there are, where nobody fights.</summary>
public sealed class CampaignActiveBuffsUI : Popup
{
    public RowList? list;

    protected override void OnStarted()
    {
        // DistinctBy keeps the first effect it meets for each statusID. If two units are Cheered
        // with 5 and 8, the row shows the number of whichever comes first in battleCharacters.
        var active = CampaignController.Instance is { } battle
            ? battle.battleCharacters.SelectMany(unit => unit.Statuses.ActiveStatuses).DistinctBy(effect => effect.statusID).OrderBy(effect => effect.statusID)
            : GameLoader.Instance.StatusEffectData.statuses.Select(status => new StatusEffectObject(new() { stat = status.id, value1 = 10 }));   // examples
        list?.Fill([.. active], (ConditionRow row, StatusEffectObject effect) => row.Show(effect));
        Open();
    }
}

public sealed class ConditionRow : Component
{
    public Image? icon;
    public Label? title, about;

    public void Show(StatusEffectObject effect)
    {
        icon!.Sprite = Resources.Find<Sprite>("campaignsprites/" + effect.GetStatus?.image);
        title!.Text = LocalizationService.GetXMLLocalizedText($"STATUS_{effect.statusID}");
        about!.Text = effect.GetConvertedDescription;
    }
}
