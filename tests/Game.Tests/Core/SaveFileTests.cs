/*
 * Checks that a save survives rewriting, damage, a lock by another program and the killing of its
 * process. A write leaves the content before in a .bak file, a finished write that has not yet
 * taken its place lies in a .new file, and Read chooses between them. The tests bring about each
 * state by moving, cutting or holding the files in a SaveFolder and then read through SaveFile
 * again.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class SaveFileTests : IDisposable
{
    readonly SaveFolder folder = new();

    static string Gold(int amount) => $"{{\"gold\":{amount}}}";

    [Fact]
    public void Second_write_leaves_the_content_before_as_a_copy()
    {
        SaveFile.Slot(3).Write(Gold(1));
        Assert.Equal(["3"], folder.Names);
        SaveFile.Slot(3).Write(Gold(2));
        Assert.Equal(["3", "3.bak"], folder.Names);
        Assert.Equal(2, SaveFile.Slot(3).Read()!["gold"]);
        // With the main file gone, Read has to fall back on the copy, which is one write behind.
        File.Delete(folder["3"]);
        Assert.Equal(1, SaveFile.Slot(3).Read()!["gold"]);
    }

    [Fact]
    public void Slot_file_is_json_in_gzip_in_base64_under_the_save_cipher()
    {
        SaveFile.Slot(1001).Write(Gold(7));
        // The layers come off in the reverse order of writing: cipher, base64, gzip, then JSON.
        byte[] packed = Convert.FromBase64String(EncryptionExtensions.Decrypt(File.ReadAllText(folder["1001"])));
        using var json = new StreamReader(new GZipStream(new MemoryStream(packed), CompressionMode.Decompress));
        Assert.Equal(Gold(7), json.ReadToEnd());
    }

    [Fact]
    public void Summary_file_is_json_in_base64()
    {
        SaveFile.Summaries.Write(Gold(7));
        Assert.Equal(Convert.ToBase64String(Encoding.ASCII.GetBytes(Gold(7))), File.ReadAllText(folder["Saves"]));
    }

    [Fact]
    public void Damaged_file_is_kept_and_its_copy_read()
    {
        SaveFile.Slot(3).Write(Gold(1));
        SaveFile.Slot(3).Write(Gold(2));
        folder.Damage("3");
        byte[] damaged = File.ReadAllBytes(folder["3"]);
        Assert.Equal(1, SaveFile.Slot(3).Read()!["gold"]);
        // The second read shows that the first one, on meeting the damage, has not used up the
        // good copy.
        Assert.Equal(1, SaveFile.Slot(3).Read()!["gold"]);

        // Two more writes replace both the main file and its copy, so the damaged bytes survive
        // only if they were set aside under a name of their own, and just once in spite of two
        // reads.
        SaveFile.Slot(3).Write(Gold(3));
        SaveFile.Slot(3).Write(Gold(4));
        string kept = Assert.Single(folder.Names, name => name.Contains("damaged"));
        Assert.Equal(damaged, File.ReadAllBytes(folder[kept]));
    }

    /// <summary>Its copy would cost the player what he has played since.</summary>
    [Fact]
    public void A_file_that_another_program_holds_is_not_damaged()
    {
        SaveFile.Slot(3).Write(Gold(1));
        SaveFile.Slot(3).Write(Gold(2));
        // FileShare.None makes the file impossible to open, though its content is whole. Read must
        // raise here, since falling back would return 1 and not the newer 2.
        using (File.Open(folder["3"], FileMode.Open, FileAccess.Read, FileShare.None)) Assert.Throws<HeldSaveException>(() => SaveFile.Slot(3).Read());
        Assert.Equal(2, SaveFile.Slot(3).Read()!["gold"]);
        Assert.Equal(["3", "3.bak"], folder.Names);
    }

    /// <summary>As when another program held the old one until the game ended.</summary>
    [Fact]
    public void What_was_finished_but_could_not_take_its_place_is_found()
    {
        SaveFile.Slot(3).Write(Gold(1));
        File.Copy(folder["3"], folder["older"]);
        // Sets the first save clearly before the second, as two writes in quick succession might
        // get the same time. After the moves, the main file holds 1 with the older time and the
        // .new file holds 2.
        File.SetLastWriteTimeUtc(folder["older"], File.GetLastWriteTimeUtc(folder["3"]).AddSeconds(-1));
        SaveFile.Slot(3).Write(Gold(2));
        File.Move(folder["3"], folder["3.new"]);
        File.Move(folder["older"], folder["3"]);
        Assert.Equal(2, SaveFile.Slot(3).Read()!["gold"]);
        Assert.Equal(2, SaveFile.Slot(3).Read()!["gold"]);
    }

    [Fact]
    public void Only_damaged_files_raise_and_no_file_is_none()
    {
        Assert.Null(SaveFile.Slot(3).Read());
        SaveFile.Slot(3).Write(Gold(1));
        folder.Damage("3");
        Assert.Throws<InvalidDataException>(() => SaveFile.Slot(3).Read());
        Assert.Throws<InvalidDataException>(() => SaveFile.Slot(3).Read());   // and goes on doing so
    }

    /// <summary>
    /// Processes that do nothing but save are killed again and again. Whatever they had finished must be there, whole.
    /// </summary>
    [Fact]
    public void Killed_process_loses_nothing()
    {
        // The upper bound is exclusive, so slots 3 to 7 run side by side. Each has its own Random,
        // which must not be shared between threads.
        Parallel.For(3, 8, slot => KillWhileSaving(folder[$"{slot}"], new Random(slot)));
        Assert.DoesNotContain(folder.Names, name => name.Contains("damaged"));
    }

    static void KillWhileSaving(string path, Random random)
    {
        int saved = 0;
        for (int kills = 0; kills < 5; kills++)
        {
            using Process writer = SavingProcess.Start(path);
            // The first line of a new process is the number it found on disk, without a full stop.
            int finished = int.Parse(writer.StandardOutput.ReadLine()!);
            Assert.Equal(saved, finished);
            // Counted in writes and not in time alone: a busy computer would hardly get to any.
            for (int writes = random.Next(1, 6); writes > 0; writes--) finished = int.Parse(writer.StandardOutput.ReadLine()![..^1]);
            Thread.Sleep(random.Next(10));
            writer.Kill();
            // Lines already in the pipe outlive the kill and still count as finished. The full
            // stop proves a line complete: a "12." cut off after "1" would otherwise be read as 1.
            while (writer.StandardOutput.ReadLine() is { } line)
                if (line.EndsWith('.')) finished = int.Parse(line[..^1]);
            writer.WaitForExit();

            int found = SavingProcess.Saved(path);
            // The kill may fall between a write and its report. After a last line "7." the file
            // may hold 7 or 8, but nothing older.
            Assert.InRange(found, finished, finished + 1);
            saved = found;
        }
    }

    public void Dispose() => folder.Dispose();
}
