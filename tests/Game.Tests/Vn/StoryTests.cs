using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>
/// Every script in "Stories" beside the transcript that it must give. A new case is two new files. In a transcript, "- Text" is an
/// option on the screen and "> Text" is what the player picks. Each story is read twice: as usual, and skipping from choice to choice.
/// </summary>
public sealed class StoryTests
{
    static string Folder => Path.Combine(AppContext.BaseDirectory, "Vn", "Stories");

    public static TheoryData<string> Stories => new(Directory.GetFiles(Folder, "*.tsv").Select(file => Path.GetFileNameWithoutExtension(file)));

    [Theory]
    [MemberData(nameof(Stories))]
    public void A_story_gives_its_transcript(string story)
    {
        string script = File.ReadAllText(Path.Combine(Folder, story + ".tsv"));
        string[] expected = File.ReadAllLines(Path.Combine(Folder, story + ".txt"));
        foreach (bool isSkipping in new[] { false, true })
        {
            using var reading = new StoryReading(script, isSkipping, expected.Where(line => line.StartsWith("> ")));
            Assert.Equal(expected, reading.Transcript());
        }
    }

    [Fact]
    public void A_thousand_rows_are_skipped_within_a_second_of_play()
    {
        using var reading = new StoryReading(LongScript(1000), isSkipping: true);
        Assert.Equal(1001, reading.Transcript(seconds: 1).Count);
    }

    [Fact]
    public void Blocks_that_only_call_each_other_leave_the_screen_alive()
    {
        using var reading = new StoryReading("createBlock\tA\ncall\tB\ncreateBlock\tB\ncall\tA", isSkipping: false);
        reading.Host.Frames(10);
        Assert.Equal(VN_STATUSES.RUNNING, VNManager.Instance!.VN_Status);
    }

    /// <summary>A block for each line.</summary>
    internal static string LongScript(int lines) => string.Join('\n', Enumerable.Range(0, lines).Select(i =>
        $"createBlock\tB{i}\nsay\tNarrator\t\tLine {i}\t\t\n" + (i + 1 < lines ? $"call\tB{i + 1}" : "endScene")));
}
