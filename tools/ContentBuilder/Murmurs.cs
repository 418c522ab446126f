namespace Fallowmere.ContentBuilder;

/// <summary>
/// Voices hum the melody of the words, so reworded lines want new ones. Beside the voices, tools/audio/render notes down for each scene
/// its name, its file and a digest of the rows that it has murmured.
/// </summary>
static class Murmurs
{
    const string Notes = "voices/murmured.tsv";
    const int Letters = 16;

    public static void Check(IReadOnlyList<Source> sources, Report report)
    {
        foreach (var (line, note) in sources.FirstOrDefault(source => source.Name == Notes)?.Rows ?? [])
        {
            if (note is not [var scene, var file, var murmured]) continue;
            if (sources.FirstOrDefault(source => source.Name == file) is not { } script)
                report.Warn(Notes, line, sources.FirstOrDefault(other => Says(other, scene)) is { } renamed
                    ? $"'{file}' is '{renamed.Name}' now: write that here" : $"'{file}' is gone: delete this line, and the voices {scene}_*.ogg");
            else if (DigestOf(script, scene) != murmured) report.Warn(file, 1, $"has other words than its voices murmur: tools/audio/render {scene}");
        }
    }

    /// <summary>A story keeps the text ids of its lines, and with them its voices, whatever its file is called.</summary>
    static bool Says(Source script, string scene) =>
        script.Suffix == ".tsv" && script.Rows.Any(row => row.Cells is ["say", { Length: > 0 }, _, _, _, var id, ..] && id.StartsWith(scene + "_", StringComparison.Ordinal));

    /// <summary>Rows with a speaker: of a story, or of the merchant's table. A table program fills them up with empty columns.</summary>
    static string DigestOf(Source script, string scene) =>
        Source.DigestOf(script.Rows.Select(row => row.Cells).Where(row => row is ["say", { Length: > 0 }, ..] || script.Suffix == ".txt" && row[^1].StartsWith(scene + "_", StringComparison.Ordinal))
            .Select(row => string.Join(script.Separator, row).TrimEnd(script.Separator)))[..Letters];
}
