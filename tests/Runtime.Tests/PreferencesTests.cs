/*
 * Checks that preferences come back from their JSON file as they were set, and that a held or
 * damaged file costs as little as possible. Values are kept in memory until Save, so the tests
 * save with one Preferences and read with a new one on the same folder. From the second save on,
 * the previous state is kept as a copy, which is used when the file itself cannot be read.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("fallowmere-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Hides System.IO.File inside this class, hence the full name in the tests.
    /// </summary>
    string File => Path.Combine(folder, "preferences.json");

    [Fact]
    public void Values_survive_exactly()
    {
        float[] floats = [.1f, 1, 1 / 3f, float.MaxValue, float.Epsilon, -0f, float.PositiveInfinity, float.NaN];
        string[] texts = ["", " a \r\n\t", "\"quoted\" \\ <b>", "Ёж 夜色 🐄", "\u0001"];
        var written = new Preferences(folder);
        for (int i = 0; i < floats.Length; i++) written.SetFloat("f" + i, floats[i]);
        for (int i = 0; i < texts.Length; i++) written.SetText("t" + i, texts[i]);
        written.SetInt("i", int.MinValue);
        written.Save();

        var read = new Preferences(folder);
        // Compares bits, since -0 equals 0 as a number. The default of 5 is not among the values,
        // so a lost key shows.
        for (int i = 0; i < floats.Length; i++) Assert.Equal(BitConverter.SingleToInt32Bits(floats[i]), BitConverter.SingleToInt32Bits(read.GetFloat("f" + i, 5)));
        for (int i = 0; i < texts.Length; i++) Assert.Equal(texts[i], read.GetText("t" + i, "none"));
        Assert.Equal(int.MinValue, read.GetInt("i"));
    }

    [Fact]
    public void A_missing_key_gives_the_default()
    {
        var preferences = new Preferences(folder);
        Assert.Equal((7, .5f, "x"), (preferences.GetInt("k", 7), preferences.GetFloat("k", .5f), preferences.GetText("k", "x")));
        preferences.SetInt("k", 3);
        Assert.True(preferences.Has("k"));
        // A key has one value of one kind: the text pushes out the number, and asking for an int
        // gives the default again.
        preferences.SetText("k", "now a text");
        Assert.Equal(7, preferences.GetInt("k", 7));
        preferences.Delete("k");
        Assert.False(preferences.Has("k"));
    }

    [Fact]
    public void Nothing_is_written_when_nothing_changed()
    {
        var preferences = new Preferences(folder);
        preferences.SetInt("k", 3);
        preferences.Save();
        // With the file gone, any writing by the second Save would show. Setting the value it
        // already has must not count as a change.
        System.IO.File.Delete(File);
        preferences.SetInt("k", 3);
        preferences.Save();
        Assert.False(System.IO.File.Exists(File));
    }

    [Fact]
    public void A_file_that_another_program_holds_for_long_is_not_damaged()
    {
        var written = new Preferences(folder);
        // Two saves, so that the file says 2 and its copy 1. Reading 2 shows that the reader
        // waited for the file and did not fall back on the copy.
        foreach (int value in (int[])[1, 2])
        {
            written.SetInt("k", value);
            written.Save();
        }
        Held.ForAMoment(File, 900);
        Assert.Equal(2, new Preferences(folder).GetInt("k"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{ \"Ints\": { \"k\": ")]
    [InlineData("null")]
    [InlineData("{}")]
    public void A_damaged_file_is_kept_and_its_copy_used(string damaged)
    {
        var preferences = new Preferences(folder);
        preferences.SetInt("k", 1);
        preferences.Save();
        preferences.SetInt("k", 2);
        preferences.Save();
        // The file said 2 and the copy says 1, so 1 is what can be saved. Even valid JSON such as
        // "null" or "{}" counts as damaged, and its text is set aside unchanged.
        System.IO.File.WriteAllText(File, damaged);

        var again = new Preferences(folder);
        Assert.Equal(1, again.GetInt("k"));
        Assert.Equal(damaged, System.IO.File.ReadAllText(File + ".damaged"));
        // After the rescue, saving has to work as usual.
        again.SetInt("k", 4);
        again.Save();
        Assert.Equal(4, new Preferences(folder).GetInt("k"));
    }
}
