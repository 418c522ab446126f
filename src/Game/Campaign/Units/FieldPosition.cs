namespace Fallowmere.Campaign;

/// <summary>A place in the field, and who stands there.</summary>
[Authored]
public sealed class FieldPosition
{
    public SceneObject? Slot;
    [NotAuthored] public CampaignCharacterController? AssignedCharacterController;
}
