using System.Diagnostics;
using System.Globalization;
using Fallowmere.ContentBuilder;
using Fallowmere.Core;

// Turns the content folder into what the game reads. Usage: ContentBuilder <content> <output>
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is not [var content, var result])
{
    Console.Error.WriteLine("usage: ContentBuilder <content folder> <output folder>");
    return 2;
}

string[] copied = ["fonts", "scenes", "templates", "machines", "puppets", "clips", "settings"];

var watch = Stopwatch.StartNew();
content = Path.GetFullPath(content);
var report = new Report(content);
Source[] sources = [.. Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories).AsParallel()
    .Select(file => Source.OfFile(content, file)).OrderBy(source => source.Name, StringComparer.Ordinal)];
BuildKeys.Current = BuildKeys.Load(Path.Combine(content, BuildKeys.FileName));

using (var output = new Output(Path.GetFullPath(result)))
{
    new Bundles(sources, report).Write(output);
    new TextDatabases(sources, report).Write(output);
    foreach (var source in sources)
        if (copied.Contains(source.Name.Split('/')[0])) output.Put(source);
    output.Finish();

    using var game = new HeadlessHost(Path.GetFullPath(result));
    new Checks(sources, game.Loop, report).Run();
}
Cache.Prune();
report.Print();
Console.WriteLine($"Content built in {watch.Elapsed.TotalSeconds:0.0} s");
return report.HasErrors ? 1 : 0;
