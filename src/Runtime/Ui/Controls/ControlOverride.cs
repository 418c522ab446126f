namespace Fallowmere.Runtime;

/// <summary>
/// What somebody else makes of a control for a while. It lies above the control's own <see cref="Button.Clicked"/> and
/// <see cref="Selectable.interactable"/>, which others may go on changing; when its owner releases the control, what stands there counts again.
/// <code>
/// bed.Override(new(this) { Click = Explain });   // in place of its own click
/// ...
/// bed.Release(this);
/// </code>
/// </summary>
/// <param name="Owner">Has one at a time. Of several owners the last one counts.</param>
public sealed record ControlOverride(object Owner)
{
    /// <summary>In place of what a click does.</summary>
    public Action? Click { get; init; }

    /// <summary>After a click, whatever that has done.</summary>
    public Action? Then { get; init; }

    /// <summary>Null leaves it to the control.</summary>
    public bool? Interactable { get; init; }
}
