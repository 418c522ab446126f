namespace Fallowmere.Vn;

/// <summary>The credits roll: sections of blocks, whose format says what they hold.</summary>
public sealed class VNCreditsData
{
    public List<VNCreditsMainHeader> VNCreditsMainHeader = [];
}

public sealed class VNCreditsMainHeader
{
    public string name = "";
    public List<VNCreditsSubHeader> VNCreditsSubHeader = [];
}

/// <summary>Format 1: lines of text. 2: roles. 3: names in three columns. 4: rows of pictures.</summary>
public sealed class VNCreditsSubHeader
{
    public string name = "", format = "";
    public List<VNCreditsRole> VNCreditsRole = [];
    public List<VNCreditsRow> VNCreditsRow = [];
    public List<VNCreditsText> VNCreditsText = [];
}

public sealed class VNCreditsRole
{
    public string name = "", alignment = "";
    public List<VNCreditsText> VNCreditsText = [];
}

public sealed class VNCreditsRow
{
    public List<VNCreditsText> VNCreditsText = [];
}

public sealed class VNCreditsText
{
    public string Value = "";
}
