/*
 * Starts a host over the StreamingAssets folder beside the test program and has every XML file
 * below templates and scenes checked for mistakes.
 */
[assembly: CollectionBehavior(DisableTestParallelization = true)]   // one game a process

namespace Fallowmere.Game.Tests;

public sealed class ContentTests
{
    [Fact]
    public void Every_scene_and_template_loads_without_a_mistake()
    {
        _ = typeof(Fallowmere.Core.GameConstants).Assembly;   // its components are found once it is loaded
        using var host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
        var mistakes = new List<ContentError>();
        // Mistakes are gathered as they are reported, so one failing run lists them together.
        host.Loop.Templates.Report = mistakes.Add;
        foreach (var file in host.Loop.Content.Below("templates").Concat(host.Loop.Content.Below("scenes")))
            if (file.EndsWith(".xml")) host.Loop.Templates.Check(file);
        Assert.Empty(mistakes);
    }
}
