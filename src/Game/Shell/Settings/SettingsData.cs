using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>The rows of the options screen. Their ids give the order over all four kinds.</summary>
public sealed class SettingsData
{
    public List<SettingHeaderData> Headers = [];
    public List<SettingSubHeaderData> Subheaders = [];
    public List<SettingChoiceData> Choicers = [];
    public List<SettingSliderData> Sliders = [];
}

public abstract class SettingRowData
{
    public int id;
    public bool isHiddenOnPlay;
}

[XmlName("SettingHeader")]
public sealed class SettingHeaderData : SettingRowData
{
    [XmlName("Value")] public string title = "";
}

[XmlName("SettingSubHeader")]
public sealed class SettingSubHeaderData : SettingRowData
{
    [XmlName("Value")] public string title = "";
}

[XmlName("SettingChoice")]
public sealed class SettingChoiceData : SettingRowData
{
    public string prefKey = "", title = "";

    /// <summary>Number of the choice that holds until the player picks one.</summary>
    public int defaultValue;

    /// <summary>Text keys, with commas between.</summary>
    [XmlName("Value")] public string choices = "";
}

[XmlName("SettingSlider")]
public sealed class SettingSliderData : SettingRowData
{
    public string prefKey = "";
    public bool isVol;
    public float defaultValue;
    [XmlName("Value")] public string title = "";
}
