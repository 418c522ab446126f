/*
 * Checks the credits: how long they roll, where their rows stand, how they end and whom they name.
 * The constructor opens the title, shows the credits and lets three seconds pass, so each test
 * begins with the roll on the screen. What the callback is told gathers in `answers`: true when
 * the roll ran to its end, false when somebody left early.
 */
using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Extras;

public sealed class CreditsTests : IDisposable
{
    readonly GameRun run = new();
    /// <summary>
    /// Each call of the callback adds to the list, so a second answer would show as a second entry.
    /// </summary>
    readonly List<object?> answers = [];

    public CreditsTests()
    {
        run.OpenTitle();
        run.Play(1);
        PopupService.Instance!.ShowCredits(answers.AddRange, fromExtras: true);
        run.Play(3);
    }

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Looked up anew each time, because the roll vanishes when it is over; null then ends the loop
    /// below.
    /// </summary>
    CreditsPoolData Roll => run.Loop.Scenes.Find<CreditsPoolData>()!;

    [Fact]
    public void They_last_as_long_as_their_music_and_every_row_comes_by()
    {
        Assert.Equal("BGMTownEvening", SoundService.Instance!.WantedMusic);
        var seen = new HashSet<SceneObject>();
        SceneObject[] rows = [.. Roll.mainParent.Children];
        double seconds = 0;
        for (; Roll is { } roll; seconds += .5)
        {
            // Rows are looked at every half second, so each must be wholly visible at one of these
            // moments to count.
            foreach (var row in rows.Where(row => row.IsFullyVisibleFrom(roll.mainParent.Parent!))) seen.Add(row);
            // Steps of .5 add up without rounding, so the comparison with 85 does hit. The three
            // seconds of the constructor are not in this count.
            if (seconds == 85) Assert.Equal("BGMMainMenu", SoundService.Instance.WantedMusic);
            run.Play(.5);
        }
        Assert.InRange(seconds, 160, 166);
        Assert.InRange(rows.Length, 50, 200);
        Assert.Equal(rows.Length, seen.Count);
        Assert.Equal([true], answers);
    }

    [Fact]
    public void Parts_stand_where_the_table_wants_them()
    {
        // The roll from the constructor has to go first, since the table is changed before a new
        // one is built from it.
        run.Host.Press(Key.Escape);
        run.Play(3);
        var parts = GameLoader.Instance.CreditsData.VNCreditsMainHeader.SelectMany(section => section.VNCreditsSubHeader).First(block => block.VNCreditsRole.Count > 2).VNCreditsRole;
        (parts[1].alignment, parts[2].alignment) = ("center", "right");
        PopupService.Instance!.ShowCredits(_ => { }, fromExtras: true);
        run.Play(3);
        // The second child of a row holds the person. The first part keeps its own alignment and
        // stands at .42, "center" at .5 and "right" at .58.
        float[] people = [.. Roll.mainParent.Children.Where(row => row.Name == "Role").Take(3).Select(row => row.Children[1].Rect!.AnchorMin.X)];
        Assert.Equal([.42f, .5f, .58f], people);
    }

    [Fact]
    public void Whoever_leaves_early_is_heard_once()
    {
        run.Host.Press(Key.Escape);
        // Pressed with no time between, so the second key arrives while the first is still closing
        // the roll.
        run.Host.Press(Key.Space);
        run.Play(3);
        Assert.Equal([false], answers);
        Assert.Equal((false, "BGMMainMenu"), (PopupService.Instance!.CheckIfHasPopup(), SoundService.Instance!.WantedMusic));
    }

    /// <summary>Whoever adds a package finds out here that its makers want to be named.</summary>
    [Fact]
    public void Every_package_is_named_with_its_licence()
    {
        // Climbs from the test's own folder to the one that holds the package list. Without such a
        // file the climb ends at the root with an exception.
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Directory.Packages.props"))) root = Path.GetDirectoryName(root)!;
        string licences = File.ReadAllText(Path.Combine(run.Host.StreamingAssetsFolder, "licences/README.md"));
        string credits = string.Join('\n', KRVBase.GameLoader.Instance.CreditsData.VNCreditsMainHeader.SelectMany(section => section.VNCreditsSubHeader)
            .SelectMany(block => block.VNCreditsRole.Select(part => part.name).Concat(block.VNCreditsText.Select(text => text.Value))));
        // Takes the name out of each Include="…". It may stand in the credits or in the licences,
        // in any case of letters, and is shown as the message if it is missing.
        foreach (Match package in Regex.Matches(File.ReadAllText(Path.Combine(root, "Directory.Packages.props")), "Include=\"([\\w.-]+)\""))
            if (package.Groups[1].Value is var name && !name.Contains("NativeAssets") && !name.Contains("Test"))   // parts of others, and what runs tests
                Assert.True((credits + licences).Contains(name, StringComparison.OrdinalIgnoreCase) || name.StartsWith("xunit"), name);
    }
}
