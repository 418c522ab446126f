using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Makes its picture that of a time of day, with the moon as soon as the sky is dark.</summary>
public sealed class DayIcon : Component
{
    public Sprite? morning, afternoon, evening, night;

    public void Show(MedivalDateTime time)
    {
        if (Get<Image>() is { } image) image.Sprite = time.IsNight ? night : time.DayStatus switch { DayStatuses.MORNING => morning, DayStatuses.AFTERNOON => afternoon, _ => evening };
    }
}
