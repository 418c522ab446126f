using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Makes its picture that of a time of day.</summary>
public sealed class DayIcon : Component
{
    public Sprite? morning, afternoon, evening;

    public void Show(DayStatuses time)
    {
        if (Get<Image>() is { } image) image.Sprite = time switch { DayStatuses.MORNING => morning, DayStatuses.AFTERNOON => afternoon, _ => evening };
    }
}
