using System.Diagnostics;
using System.Globalization;
using Fallowmere.ContentBuilder;

// Turns the content folder into what the game reads. Usage: ContentBuilder <content> <output>
// Or brings the files of the translators up to date: ContentBuilder --texts <content> [text id]...
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["--texts", var texts, .. var right])
{
    var left = ContentBuild.UpdateTexts(texts, right);
    left.Print();
    return left.HasErrors ? 1 : 0;
}
if (args is not [var content, var result])
{
    Console.Error.WriteLine("usage: ContentBuilder <content folder> <output folder>");
    return 2;
}
var watch = Stopwatch.StartNew();
var report = ContentBuild.Run(content, result);
Cache.Prune();
report.Print();
Console.WriteLine($"Content built in {watch.Elapsed.TotalSeconds:0.0} s");
return report.HasErrors ? 1 : 0;
