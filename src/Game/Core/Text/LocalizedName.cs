namespace Fallowmere.Core;

/// <summary>
/// A name that stands within a sentence. The sentence may ask for a case: "{0:ins}" shows the text "Giselle:ins", and where a
/// language has none, the name as it is.
/// </summary>
/// <param name="Key">Of the name itself.</param>
public readonly record struct LocalizedName(string Key) : IFormattable
{
    public override string ToString() => ToString(null, null);

    public string ToString(string? format, IFormatProvider? formatProvider)
    {
        string declined = $"{Key}:{format}";
        return LocalizationService.GetLocalizedText(declined) is var text && text != declined ? text : LocalizationService.GetLocalizedText(Key);
    }
}
