using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>What passes between the town and a battle. Never saved.</summary>
public sealed class CampaignDataContainer : DataContainerBase<CampaignDataContainer>
{
    /// <summary>Of the last battle, until the story after it has ended.</summary>
    [NotAuthored] public CampaignResult? campaignResult;

    public override void OverrideInstance() => Instance = this;
    public override void Load(Dictionary<string, object?>? section) => campaignResult = null;
    public override Dictionary<string, object?> ToDict() => [];
}
