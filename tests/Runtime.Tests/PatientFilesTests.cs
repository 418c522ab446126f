/*
 * Checks that files are read, replaced and deleted although another program holds them for a
 * moment or they are read-only. Held keeps a file open on a thread of its own while the test goes
 * on, so the call under test has to wait until it is let go. Each test works in its own temporary
 * folder, which is deleted at the end.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class PatientFilesTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("fallowmere-held-");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// A subfolder in the name must exist already.
    /// </summary>
    string Write(string name, string text)
    {
        string file = Path.Combine(folder.FullName, name);
        File.WriteAllText(file, text);
        return file;
    }

    /// <summary>
    /// Waits out a hold, as a plain read would fail.
    /// </summary>
    static string Read(string file) => PatientFiles.Try(() => File.ReadAllText(file));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_held_for_a_moment_or_read_only_is_read_replaced_and_deleted(bool keepsCopy)
    {
        string target = Write("target", "old"), copy = Write("copy", "older"), finished = Write("finished", "new");
        File.SetAttributes(target, FileAttributes.ReadOnly);
        if (keepsCopy) File.SetAttributes(copy, FileAttributes.ReadOnly);
        Held.ForAMoment(target);
        // Also makes sure that the first hold is over; the second could not open the file
        // otherwise.
        Assert.Equal("old", Read(target));
        Held.ForAMoment(target);
        PatientFiles.Replace(finished, target, keepsCopy ? copy : null);
        // With a copy asked for, the old target takes its place; without one, "older" stays
        // untouched.
        Assert.Equal(("new", keepsCopy ? "old" : "older"), (Read(target), Read(copy)));
        File.SetAttributes(target, FileAttributes.ReadOnly);
        Held.ForAMoment(target);
        PatientFiles.Delete(target);
        Assert.False(File.Exists(target) || File.Exists(finished));
    }

    [Fact]
    public void A_folder_is_deleted_with_what_is_held_for_a_moment_or_read_only()
    {
        string below = folder.CreateSubdirectory("old/saves").FullName;
        File.SetAttributes(Write("old/saves/kept", "old"), FileAttributes.ReadOnly);
        Held.ForAMoment(Write("old/saves/seen", "old"));
        PatientFiles.DeleteFolder(Path.GetDirectoryName(below)!);
        Assert.Empty(folder.GetDirectories());
    }

    /// <summary>So Windows leaves it when the second half of the exchange fails.</summary>
    [Fact]
    public void An_exchange_that_stopped_half_way_is_finished_and_keeps_the_copy()
    {
        string target = Path.Combine(folder.FullName, "target"), copy = Write("copy", "old"), finished = Write("finished", "new");
        // There is no target to set aside, so the copy must not be replaced or lost.
        PatientFiles.Replace(finished, target, copy);
        Assert.Equal(("new", "old"), (Read(target), Read(copy)));
    }

    [Fact]
    public void What_stays_in_the_way_is_told()
    {
        // A folder that is not empty stands where the file should go, and waiting does not help.
        // SystemException covers both IOException and UnauthorizedAccessException; the finished
        // file must survive the failure.
        string finished = Write("finished", "new"), target = folder.CreateSubdirectory("target/full").Parent!.FullName;
        Assert.ThrowsAny<SystemException>(() => PatientFiles.Replace(finished, target));
        Assert.Equal("new", File.ReadAllText(finished));
    }
}
