namespace Fallowmere.Campaign;

public sealed class IntValueEvent : GameEvent<int>;

/// <summary>The action that is done; a loot also tells whether it broke a barrier.</summary>
public sealed class ActionCompleteEvent : GameEvent<object?[]>;

/// <summary>The enemies of the wave by their places, null where nobody stands.</summary>
public sealed class WaveStartEvent : GameEvent<IReadOnlyList<CampaignCharacterController?>>;
