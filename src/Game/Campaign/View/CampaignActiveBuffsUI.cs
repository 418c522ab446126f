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
        var all = GameLoader.Instance.StatusEffectData.statuses;
        if (CampaignController.Instance is { } battle)
        {
            var active = battle.battleCharacters.SelectMany(unit => unit.Statuses.ActiveStatuses).Select(effect => effect.statusID).ToHashSet();
            all = all.FindAll(status => active.Contains(status.id));
        }
        list?.Fill(all, (ConditionRow row, Status status) => row.Show(status));
        Open();
    }
}

public sealed class ConditionRow : Component
{
    public Image? icon;
    public Label? title, about;

    public void Show(Status status)
    {
        icon!.Sprite = Resources.Find<Sprite>("campaignsprites/" + status.image);
        title!.Text = LocalizationService.GetXMLLocalizedText($"STATUS_{status.id}");
        about!.Text = LocalizationService.GetXMLLocalizedText($"STATUS_DESC_{status.id}");
    }
}
