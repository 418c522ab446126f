using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// A row of the options that sets one thing. What the player changes counts at once; the row remembers how it was when the options
/// opened.
/// </summary>
public abstract class SettingBase : Component
{
    /// <summary>Shows its title.</summary>
    public LocalizeText? m_SettingTitle;

    /// <summary>What the keys select, and what is seen meanwhile.</summary>
    public Selectable? m_Button;
    public Graphic? frame;

    protected string prefKey = "";

    public int m_SettingID { get; private set; }
    public Selectable? GetButton => m_Button;

    protected string Stored => GameData.PLAYER_PREFS_VERSION + prefKey;

    private protected void Init(int settingID, string key, string title)
    {
        (m_SettingID, prefKey) = (settingID, key);
        if (m_SettingTitle is not null) m_SettingTitle.Key = title;
    }

    public abstract void SetDefault();

    /// <summary>Back to how it was.</summary>
    public abstract void ResetSettings();

    private protected void Changed() => SettingEffects.Apply(prefKey);

    protected override void Tick()
    {
        bool isSelected = m_Button is not null && EventSystem.Current.Selected == m_Button.Object;
        if (frame is null || frame.Enabled == isSelected) return;
        frame.Enabled = isSelected;
        if (isSelected) Object.GetInParents<ScrollView>()?.Show(Object);
    }
}

/// <summary>One choice out of several. It steps around at both ends.</summary>
public sealed class SettingChoicer : SettingBase, IMove, ISubmit
{
    /// <summary>What is kept for each choice, where that is not its number.</summary>
    static readonly Dictionary<string, int[]> Values = new() { [GameConstants.T_QUALITY_LEVEL] = [5, Middle, 0] };

    /// <summary>Also stands for a quality that nobody knows.</summary>
    const int Middle = 3;

    public Label? m_ChoiceText;

    string[] m_Choices = [];
    int m_OrigChoice, defaultChoice;

    /// <summary>It is not as it was when the options opened.</summary>
    public bool DidSettingChanged => CurrentChoice != m_OrigChoice;

    int CurrentChoice => Math.Clamp(!Preferences.Current.Has(Stored) ? defaultChoice : ChoiceOf(Preferences.Current.GetInt(Stored)), 0, Math.Max(0, m_Choices.Length - 1));

    int ChoiceOf(int value) => Values.GetValueOrDefault(prefKey) is not { } values ? value : Array.IndexOf(values, values.Contains(value) ? value : Middle);

    /// <param name="choices">Keys of texts, or the texts themselves.</param>
    public void Init(SettingChoiceData row, string[] choices)
    {
        Init(row.id, row.prefKey, row.title);
        (m_Choices, defaultChoice) = (choices, row.defaultValue);
        m_OrigChoice = CurrentChoice;
        ShowChoice();
    }

    public void Next() => Step(1);
    public void Prev() => Step(-1);
    public override void SetDefault() => Choose(defaultChoice);
    public override void ResetSettings() => Choose(m_OrigChoice);

    public void OnSubmit(UiEvent? data) => Next();

    public void OnMove(UiEvent? data)
    {
        if (data?.Direction is not (MoveDirection.Left or MoveDirection.Right)) return;
        SoundService.Instance?.PlaySFX(InputService.buttonClick);
        Step(data.Direction == MoveDirection.Right ? 1 : -1);
    }

    protected override void OnActivated()
    {
        Listen(SettingEffects.OnSettingsSaved, ShowChoice);   // other words, or changed by a key
        ShowChoice();   // while its page was closed, it heard of nothing
    }

    void Step(int way)
    {
        if (m_Choices.Length > 0) Choose((CurrentChoice + way + m_Choices.Length) % m_Choices.Length);
    }

    void Choose(int choice)
    {
        if (choice == CurrentChoice) return;
        Preferences.Current.SetInt(Stored, Values.GetValueOrDefault(prefKey)?.ElementAtOrDefault(choice) ?? choice);
        Changed();
    }

    void ShowChoice()
    {
        if (m_ChoiceText is not null && m_Choices.Length > 0) m_ChoiceText.Text = LocalizationService.GetLocalizedText(m_Choices[CurrentChoice]);
    }
}

/// <summary>A value from 0 to 1.</summary>
public sealed class SettingSlider : SettingBase
{
    public Slider? m_SettingSlider;

    /// <summary>Shows it in hundredths.</summary>
    public Label? shown;

    float m_OrigValue, defaultValue;

    public void Init(SettingSliderData row)
    {
        Init(row.id, row.prefKey, row.title);
        defaultValue = row.defaultValue;
        m_OrigValue = Preferences.Current.GetFloat(Stored, defaultValue);
        m_SettingSlider?.SetSilently(m_OrigValue);
        ShowValue(m_OrigValue);
        m_SettingSlider?.Changed.Add(OnValueChanged);
    }

    public override void SetDefault() => SetTo(defaultValue);
    public override void ResetSettings() => SetTo(m_OrigValue);

    void SetTo(float value)
    {
        if (m_SettingSlider is not null) m_SettingSlider.Value = value;
    }

    void OnValueChanged(float value)
    {
        Preferences.Current.SetFloat(Stored, value);
        ShowValue(value);
        Changed();
    }

    void ShowValue(float value)
    {
        if (shown is not null) shown.Text = MathF.Round(value * 100).ToString(CultureInfo.InvariantCulture);
    }
}
