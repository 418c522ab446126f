using System.Globalization;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>Asks between two waves whether to go on. Battles go on by themselves, and the retreat has a button of its own.</summary>
public sealed class CampaignWaveCompleteScript : Popup
{
    public Button m_Button1 = null!;   // its template names it

    [NotAuthored] public Action? m_NewWaveCallback, m_RetreatCallback;

    /// <summary>Then there is no next wave.</summary>
    public bool allyDead;

    protected override void OnStarted()
    {
        m_Button1.Object.SetActive(!allyDead);
        Open(Retreat);
    }

    public void NextWave() => Finish(m_NewWaveCallback);

    public void Retreat()
    {
        if (allyDead) Finish(m_RetreatCallback);
        else PopupService.Instance?.ShowConfirmationPopup(() => Finish(m_RetreatCallback), null, "Are you sure you want to return to the town?");
    }
}

/// <summary>Offers to double the squire's part of a battle's gold. The king pays double without being asked.</summary>
public sealed class CampaignEndWatchAdConfirmation : Popup
{
    public Label yesButtonText = null!;   // its template names it
    public int initialAmount, finalAmount;

    /// <summary>With what the player has answered.</summary>
    [NotAuthored] public Action<bool>? callback;

    protected override void OnStarted()
    {
        yesButtonText.Text = string.Create(CultureInfo.InvariantCulture, $"Yes ({initialAmount} ▶ {finalAmount})");
        Open(No);
    }

    public void Yes() => Finish(() => callback?.Invoke(true));
    public void No() => Finish(() => callback?.Invoke(false));
}
