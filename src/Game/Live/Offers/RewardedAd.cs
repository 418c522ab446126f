using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>What an offer might be for.</summary>
public enum AdsType { CAMPAIGN2X, DAILY2X, DAILY_GEMS, DAILY_ENERGY, DAILY_GACHA, TEST = 99 }

/// <summary>Something to look at for a reward. It is prepared ahead and shown once.</summary>
public interface IRewardedAd
{
    bool IsLoaded { get; }

    /// <param name="failed">With what went wrong.</param>
    void Load(Action<string> failed);

    /// <param name="earned">Before the other one, and only if it was seen to the end.</param>
    void Show(Action earned, Action closed);
}

/// <summary>In place of an advertisement, of which the game has none: for trying out what lies around it.</summary>
public sealed class EmptyPage : IRewardedAd
{
    public bool IsLoaded { get; private set; }

    public void Load(Action<string> failed) => IsLoaded = true;

    public void Show(Action earned, Action closed)
    {
        IsLoaded = false;
        PopupService.Needed.ShowConfirmationPopup(earned + closed, closed, "This page is empty on purpose.", "", "Read it all", "Leave", closeOnBGTap: false);
    }
}
