namespace Fallowmere.Live;

/// <summary>What a sheet on the notice board is about: a mission or an achievement.</summary>
public interface IBoardNotice
{
    string Title { get; }
    string Description { get; }
    Sprite? Icon { get; }

    int Progress { get; }
    int Threshold { get; }
    IReadOnlyList<RewardObject> RewardList { get; }

    /// <summary>Done, and its reward still waits.</summary>
    bool Claimable { get; }
    bool Claimed { get; }
}
