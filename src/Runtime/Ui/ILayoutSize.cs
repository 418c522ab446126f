namespace Fallowmere.Runtime;

/// <summary>A component that knows how large its object wants to be. Layout groups and fitters ask; widths come first.</summary>
public interface ILayoutSize
{
    float PreferredWidth { get; }

    /// <summary>At the width that the object gets.</summary>
    float PreferredHeight(float width);
}
