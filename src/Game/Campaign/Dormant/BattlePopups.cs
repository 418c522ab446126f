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

    public void Init(bool isAllyDead, Action? newWave, Action? retreat) => (allyDead, m_NewWaveCallback, m_RetreatCallback) = (isAllyDead, newWave, retreat);

    public void NextWave() => Finish(m_NewWaveCallback);

    public void Retreat() => Finish(allyDead ? m_RetreatCallback : () => Show<CampaignConfirmationScript>("Samples/RetreatCanvas")
        .Init("Are you sure you want to return to the town?", allyDead, m_NewWaveCallback, m_RetreatCallback));

    internal static T Show<T>(string template) where T : Popup =>
        PopupService.Needed.CreateUiLayer(template, aboveEverything: true, fadeTime: .3f, dontDestroyOnLoad: false).Need<T>();
}

/// <summary>Whether the squire means it. If not, he is asked again what comes next.</summary>
public sealed class CampaignConfirmationScript : Popup
{
    public Label confirmationText = null!;   // its template names it

    Action? m_callback1, m_callback2;
    bool allyDead;

    public void Init(string text, bool isAllyDead, Action? newWave, Action? retreat)
    {
        (confirmationText.Text, allyDead, m_callback1, m_callback2) = (text, isAllyDead, retreat, newWave);
        Open(No);
    }

    public void Yes() => Finish(m_callback1);
    public void No() => Finish(() => CampaignWaveCompleteScript.Show<CampaignWaveCompleteScript>("Samples/WaveCompleteCanvas").Init(allyDead, m_callback2, m_callback1));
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
