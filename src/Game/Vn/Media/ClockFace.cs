using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Vn;

/// <summary>Shows a time of the game's calendar, with the sun or the moon, and counts from one to another.</summary>
public sealed class ClockFace : Component
{
    const int MinutesAnHour = 60, HoursADay = 24, DaysAMonth = 30;

    public Label? dateText, timeText;
    public DayIcon? icon;

    /// <summary>Takes the colour of the hour: of those given, the first is midnight's and the others follow evenly.</summary>
    public Graphic? sky;
    public List<Color> skyColors = [];

    int shown = -1;

    public void AlterText(MedivalDateTime time)
    {
        shown = time.ToMins();
        if (timeText is not null) timeText.Text = time.GetTimeString(useMilitary: false);
        if (dateText is not null) dateText.Text = time.GetShortDateString();
        if (sky is not null && skyColors.Count > 0)
        {
            float at = time.ConvTimeToInt() / (float)(MinutesAnHour * HoursADay) * skyColors.Count;
            sky.Color = Color.Lerp(skyColors[(int)at], skyColors[((int)at + 1) % skyColors.Count], at % 1);
        }
        icon?.Show(time);
    }

    /// <summary>Fast at first, then slower until the last minutes can be read.</summary>
    public Tween Count(MedivalDateTime from, MedivalDateTime to, float seconds)
    {
        float start = from.ToMins(), way = to.ToMins() - start;
        return Tween.Run(Object, seconds, share => ShowMinutes((int)MathF.Round(start + way * share))).Eased(Ease.OutCirc);
    }

    void ShowMinutes(int minutes)
    {
        if (minutes == shown) return;
        int hours = minutes / MinutesAnHour, days = hours / HoursADay;
        AlterText(new(days / DaysAMonth, days % DaysAMonth, hours % HoursADay, minutes % MinutesAnHour));
    }
}
