using Fallowmere.Core;

namespace Fallowmere.Lives;

/// <summary>What was new on each day: the stories, and their lines that nobody has said before.</summary>
public sealed class Diary
{
    readonly List<Day> days = [];

    public sealed record Day(int Month, int Date)
    {
        public List<(string Story, int Lines, int Hour)> Stories { get; } = [];
        public int Lines => Stories.Sum(story => story.Lines);
        public override string ToString() => $"{Month + 1}/{Date + 1}";
    }

    public IReadOnlyList<Day> Days => days;

    /// <summary>Also a day on which nothing will happen stands in it.</summary>
    public Day On(MedivalDateTime time)
    {
        if (days.FindLast(day => (day.Month, day.Date) == (time.Month, time.Day)) is { } known) return known;
        days.Add(new(time.Month, time.Day));
        return days[^1];
    }

    public void Write(MedivalDateTime time, string story, int lines)
    {
        var stories = On(time).Stories;
        if (stories.Count > 0 && stories[^1].Story == story) stories[^1] = (story, stories[^1].Lines + lines, stories[^1].Hour);
        else stories.Add((story, lines, time.Hour));
    }
}
