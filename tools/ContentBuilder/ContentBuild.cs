using System.Text.Json;
using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>One build: what people wrote goes in, what the game reads comes out, and the report tells the mistakes.</summary>
public static class ContentBuild
{
    public static Report Run(string content, string result)
    {
        (content, result) = (Path.GetFullPath(content), Path.GetFullPath(result));
        var report = new Report(content);
        var sources = SourcesIn(content, report);
        try
        {
            BuildKeys.Current = BuildKeys.Load(Path.Combine(content, BuildKeys.FileName));
        }
        catch (Exception mistake) when (mistake is InvalidDataException or JsonException)
        {
            report.Error(BuildKeys.FileName, 1, mistake.Message);
            return report;   // all else is enciphered with them
        }

        using var output = new Output(result);
        new Bundles(sources, report).Write(output);
        new TextDatabases(sources, report).Write(output);
        new MusicRoom(sources).Write(output);
        foreach (var source in sources)
            if (ContentKind.Of(source) is { IsCopied: true }) output.Put(source);
        output.Finish();

        using var game = new HeadlessHost(result);
        new Checks(sources, game.Loop, report).Run();
        return report;
    }

    /// <summary>What lies at a wrong place is told and left out.</summary>
    static Source[] SourcesIn(string content, Report report)
    {
        var files = Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories).AsParallel().Where(file => !ContentKind.IsLeftover(Path.GetRelativePath(content, file)))
            .Select(file => Source.OfFile(content, file)).ToLookup(file => ContentKind.Of(file) is not null);
        foreach (var stray in files[false]) report.Error(stray.Name, 1, ContentKind.WhereInstead(stray));
        return [.. files[true].OrderBy(file => file.Name, StringComparer.Ordinal)];
    }

    /// <summary>For translators: brings their files up to date and tells what is left to do.</summary>
    /// <param name="right">Texts whose translations fit the English of today.</param>
    public static Report UpdateTexts(string content, IReadOnlyCollection<string> right)
    {
        var report = new Report(content);
        var before = SourcesIn(content, new(content));
        Checks.Letters(before, report);
        new TextDatabases(before, report).Check();
        if (report.HasErrors) return report;   // what is misread would be written so, and translations lost
        new Translations(before).Write(content, right);
        var sources = SourcesIn(content, report);
        new Translations(sources).Check(report);
        Murmurs.Check(sources, report);
        return report;
    }
}
