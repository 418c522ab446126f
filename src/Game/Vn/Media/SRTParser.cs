using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>A text of a film, from and to a second of it.</summary>
public sealed record SubtitleBlock(int Index, double From, double To, string Text)
{
    /// <summary>Between two texts.</summary>
    public static readonly SubtitleBlock Blank = new(0, 0, 0, "");
}

/// <summary>Reads subtitles in the SubRip form: a number, "00:00:01,500 --> 00:00:04,000", lines of text and an empty one.</summary>
public static class SRTParser
{
    public static List<SubtitleBlock> Parse(string text)
    {
        var blocks = new List<SubtitleBlock>();
        string[] lines = text.ReplaceLineEndings("\n").Split('\n');
        for (int line = 0; line < lines.Length; line++)
        {
            if (!int.TryParse(lines[line].Trim(), CultureInfo.InvariantCulture, out int index)) continue;
            (double From, double To)? times = null;
            while (++line < lines.Length && times is null) times = ReadTimes(lines[line]);
            if (times is not { } at) break;
            string words = "";
            for (; line < lines.Length && lines[line] != ""; line++) words += lines[line];
            blocks.Add(new(index, at.From, at.To, words));
        }
        return blocks;
    }

    static (double From, double To)? ReadTimes(string line) =>
        line.Replace(',', '.').Split("-->", StringSplitOptions.RemoveEmptyEntries) is [var from, var to]
        && TimeSpan.TryParse(from.Trim(), CultureInfo.InvariantCulture, out var start) && TimeSpan.TryParse(to.Trim(), CultureInfo.InvariantCulture, out var end)
            ? (start.TotalSeconds, end.TotalSeconds) : null;

    /// <summary>What is read at this second; null after the last text.</summary>
    public static SubtitleBlock? GetForTime(IReadOnlyList<SubtitleBlock> blocks, double time)
    {
        foreach (var block in blocks)
            if (block.To > time) return block.From > time ? SubtitleBlock.Blank : block;
        return null;
    }
}

/// <summary>Shows the texts of a film in the player's language, each fading out under the next.</summary>
public sealed class SubtitleDisplayer : Component
{
    public Label? Text, Text2;
    public float FadeTime = .3f;

    /// <summary>Lets them be read on anything, and is not there for a film without words.</summary>
    public SceneObject? shade;

    List<SubtitleBlock> blocks = [];
    SubtitleBlock shown = SubtitleBlock.Blank;

    public void Load(string film)
    {
        if (Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.SUBTITLE_ENABLED) != 1) return;
        string file = $"clips/{film}Subtitle{LocalizationService.GetLangAbbr()}.txt";
        if (GameLoop.Current.Content.Find(file) is { } path) blocks = SRTParser.Parse(File.ReadAllText(path));
        else RuntimeConsole.Log($"No subs {file} found");
        shade?.SetActive(blocks.Count > 0);
    }

    public void Show(float second)
    {
        var now = SRTParser.GetForTime(blocks, second) ?? SubtitleBlock.Blank;
        if (now == shown || Text is null || Text2 is null) return;
        shown = now;
        (Text, Text2) = (Text2, Text);
        Text.Text = now.Text;
        Fade(Text, 1);
        Fade(Text2, 0);
    }

    void Fade(Label label, float to)
    {
        Tween.Stop(label.Object);
        Tween.Value(label.Object, label.Color.A, to, FadeTime, alpha => label.Color = label.Color with { A = alpha }).Eased(Ease.OutSine).InRealTime();
    }
}
