using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>One build: what people wrote goes in, what the game reads comes out, and the report tells the mistakes.</summary>
public static class ContentBuild
{
    /// <summary>Folders that the game reads as they stand.</summary>
    static readonly string[] Copied = ["fonts", "licences", "scenes", "templates", "machines", "puppets", "clips", "settings"];

    public static Report Run(string content, string result)
    {
        (content, result) = (Path.GetFullPath(content), Path.GetFullPath(result));
        var report = new Report(content);
        var sources = SourcesIn(content);
        BuildKeys.Current = BuildKeys.Load(Path.Combine(content, BuildKeys.FileName));

        using var output = new Output(result);
        new Bundles(sources, report).Write(output);
        new TextDatabases(sources, report).Write(output);
        new MusicRoom(sources).Write(output);
        foreach (var source in sources)
            if (Copied.Contains(source.Name.Split('/')[0])) output.Put(source);
        output.Finish();

        using var game = new HeadlessHost(result);
        new Checks(sources, game.Loop, report).Run();
        return report;
    }

    static Source[] SourcesIn(string content) => [.. Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories).AsParallel()
        .Select(file => Source.OfFile(content, file)).OrderBy(source => source.Name, StringComparer.Ordinal)];

    /// <summary>For translators: brings their files up to date and tells what is left to do.</summary>
    /// <param name="right">Texts whose translations fit the English of today.</param>
    public static Report UpdateTexts(string content, IReadOnlyCollection<string> right)
    {
        var report = new Report(content);
        new Translations(SourcesIn(content)).Write(content, right);
        var sources = SourcesIn(content);
        new Translations(sources).Check(report);
        Murmurs.Check(sources, report);
        return report;
    }
}
