using System.Numerics;

namespace Fallowmere.Campaign;

// What the rules call; the real ones are on their way.

/// <summary>"WAVE 2": opens each wave.</summary>
public sealed class WaveTransitionController : Component
{
    [NotAuthored] public Action? m_Callback;
    [NotAuthored] public GameEvent OnTransitionEndEvent = new();

    public void StartTransition(string text1, string text2, Action callback)
    {
        m_Callback = callback;
        OnTransitionEnd();
    }

    public void OnTransitionEnd()
    {
        m_Callback?.Invoke();
        OnTransitionEndEvent.Invoke();
    }
}

/// <summary>Warns of a boss.</summary>
public sealed class WarningTransitionController : Component
{
    /// <summary>Who takes it away holds the wave back.</summary>
    [NotAuthored] public Action? m_Callback;
    [NotAuthored] public GameEvent OnTransitionStartEvent = new(), OnTransitionEndEvent = new();

    public void StartTransition(Action callback)
    {
        m_Callback = callback;
        OnTransitionStart();
        OnTransitionEnd();
    }

    public void OnTransitionStart() => OnTransitionStartEvent.Invoke();

    public void OnTransitionEnd()
    {
        m_Callback?.Invoke();
        OnTransitionEndEvent.Invoke();
    }
}

/// <summary>A portrait sweeps over the screen before a limit break.</summary>
public sealed class CampaignPreLevel3Skill : Component
{
    public enum CharacterPortrait { Squire, Knight }
    public enum BGColor { Red, Blue, Yellow, Green }

    public void Init(CharacterPortrait portrait, BGColor color, Action? callback) => callback?.Invoke();
}

/// <summary>One line in the battle: who says it, what, and the key of its recording.</summary>
public sealed record CampaignSayParams(string TargetSpeaker, string ToSay, string VA);

/// <summary>The speech bubble of the battle. It plays a queue of lines over the heads of those who speak.</summary>
public sealed class CampaignSayDialogue : Component
{
    Queue<CampaignSayParams> sayConfig = [];
    float left;

    public event Action? OnCampaignDialogueStarted, OnCampaignDialogueEnded;

    /// <summary>From the first line until the last one is gone.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>False when there is nothing to say, or when the bubble is busy and must not be broken into.</summary>
    public bool InitAndPlayText(Queue<CampaignSayParams> lines, bool userInput, bool autoPlay, bool forcePlay)
    {
        if (lines.Count == 0 || IsPlaying && !forcePlay) return false;
        (sayConfig, IsPlaying) = (lines, true);
        OnCampaignDialogueStarted?.Invoke();
        PrintTextBubble();
        return true;
    }

    public void PrintTextBubble()
    {
        left = 2;
        if (sayConfig.TryDequeue(out _)) return;
        Close();
        OnCampaignDialogueEnded?.Invoke();
    }

    public void Close() => IsPlaying = false;

    protected override void Tick()
    {
        if (IsPlaying && (left -= Time.Delta) <= 0) PrintTextBubble();
    }
}

/// <summary>The screen of the battle: it shows what the rules tell it and decides nothing.</summary>
public sealed class CampaignUIController : Component
{
    public CharacterStatCard? m_characterStatCard1, m_characterStatCard2;
    public WaveTransitionController? m_WaveTransitionController;
    public WarningTransitionController? m_WarningTransitionController;
    public SceneObject? m_MobileLimitBreakPanel, m_DefaultSpeechBubblePosition;
    public SkillButton? m_MobileLimitBreakButton;

    [NotAuthored] public List<SkillButton> m_skillButtons = [];

    /// <param name="text">By default what was reported last.</param>
    public void ShowReport(string text = "") { }
    public void HideReport() { }
    public void SetGold(int value) { }
    public void SetWave(int value) { }
    public void SetInterfaceActive(bool isActive) { }
    public void CollapseActionPanel(bool active) { }
    public void SetTransitionBlockActive(bool active) { }
    public void AddSkillButton(string displayName, Action onClickCallback) { }

    /// <summary>At the end of the frame.</summary>
    public void SelectButton(SkillButton button) { }
    public void InstantiateHealthBar(CampaignCharacterController character, bool showName = true) { }
    public void UpdateAllStatusIcons() { }
    public void SpawnInfoParticle(CampaignCharacterController character, string infoText, Color textColor, int state, float delay = 0) { }

    public IEnumerator<Wait> FadeTask(Color color, bool isFadeIn)
    {
        yield break;
    }
}

/// <summary>The picture of a unit.</summary>
public sealed class CharacterSpriteController : UnitVisual
{
    public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false) { }
    public override void JumpToPosition(Vector2 offset) { }
}

public sealed class CharacterStatCard : Component
{
    public void Init(CampaignCharacterData characterData) { }
    public void SetChargeBarActive(bool isActive) { }
}

public sealed class GoldPotAnimationController : Component
{
    public void Init() { }
    public void CollectPot(SceneObject target) => Object.Destroy();
}

public sealed class SkillButton : Component
{
    public Button? m_Button;

    public bool IsInteractable { get; set; } = true;
    public bool IsLimitBreak { get; set; }

    public void SetText(string text) { }
    public void SetCooldownText(int amount) { }
}
