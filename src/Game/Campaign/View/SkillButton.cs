using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>Something that the squire can do. In the mode of the limit breaks a rainbow runs through it.</summary>
public sealed class SkillButton : Component, IPointerEnter, ISelect
{
    const float RainbowSpeed = .25f;

    public Button? m_Button;
    public Label? m_NameText, m_CooldownText;
    public Image? m_Icon, m_RainbowImage;

    bool isInteractable = true, isLimitBreak;

    /// <summary>The player looks at it: by the pointer or by the keys.</summary>
    public event Action? Considered;

    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            isInteractable = value;
            if (m_Button is not null) m_Button.interactable = value;
            UpdateVisual();
        }
    }

    public bool IsLimitBreak
    {
        get => isLimitBreak;
        set
        {
            isLimitBreak = value;
            UpdateVisual();
        }
    }

    public void SetText(string text)
    {
        if (m_NameText is not null) m_NameText.Text = text;
    }

    /// <param name="amount">Turns until it can be used again.</param>
    public void SetCooldownText(int amount)
    {
        if (m_CooldownText is null) return;
        m_CooldownText.Object.SetActive(amount > 0);
        if (amount > 0) m_CooldownText.Text = $"{amount.ToString(CultureInfo.InvariantCulture)} {LocalizationService.GetLocalizedText("turnsText")}";
    }

    void UpdateVisual()
    {
        m_RainbowImage?.Object.SetActive(isInteractable && isLimitBreak);
        if (m_Icon is not null) m_Icon.Color = isInteractable ? Color.White : new(.5f, .5f, .5f, .7f);
    }

    protected override void Tick()
    {
        if (m_RainbowImage is { IsActive: true } rainbow) rainbow.TextureOffset = new((float)(Time.Now * RainbowSpeed % 1), 0);
    }

    public void OnPointerEnter(UiEvent? data) => Considered?.Invoke();
    public void OnSelect(UiEvent? data) => Considered?.Invoke();
}
