namespace Fallowmere.Core;

/// <summary>Shows the text of a key on the label beside it, and follows the language. The label shrinks what does not fit.</summary>
public sealed class LocalizeText : Component
{
    const float SmallestSize = 10;

    public bool isUpperCase;

    [Authored] string key = "";

    Label? label;

    public string Key
    {
        get => key;
        set
        {
            key = value;
            if (IsActive) Localize();
        }
    }

    /// <summary>A missing text shows its key instead of what the label had.</summary>
    public bool DebugMode { get; set; }

    protected override void OnActivated()
    {
        Listen(SqlText.OnLanguageChanged, Localize);
        DebugMode = false;
        label ??= Get<Label>();
    }

    protected override void OnStarted() => Localize();

    public void Localize()
    {
        if (key == "")
        {
            D.Warn("Unable to localize text, Key is empty at game object:" + Name);
            return;
        }
        if (!SqlText.isInitialized) return;   // comes with the next change of language
        if (label is null)
        {
            RuntimeConsole.Warning($"Text component is null: '{Object.Path}'");
            return;
        }
        label.BestFit = true;
        label.MinSize = SmallestSize;
        string text = LocalizationService.GetLocalizedText(key);
        if (text != key) label.Text = isUpperCase ? text.ToUpperInvariant() : text;
        else
        {
            if (DebugMode) label.Text = key;
            D.Warn("Key does not exist in localization: " + key);
        }
    }
}
