/*
 * Plays a game over a connection with faults put in to check how story packages are fetched,
 * verified and installed. Most tests call Begin, answer the question on the confirmation canvas,
 * then run the host until hasBegun is set or the canvas returns. The faults are cuts on the wire,
 * a blocked folder, altered files or an altered server list, and each must be in place before the
 * step that meets it. The last two theories leave the story out and call the installer and the row
 * parser directly.
 */
using System.IO.Compression;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>A story whose voices and music are fetched when it begins, over good lines and bad ones.</summary>
public sealed class DownloadTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();
    /// <summary>
    /// Set by the callback of LoadScene. A test that begins the story twice must clear it in
    /// between, or the second check would pass on the first start.
    /// </summary>
    bool hasBegun;

    public DownloadTests() => run.SignIn();

    public void Dispose() => run.Dispose();

    static AudioClip? Voice => VoiceLines.Find("LastHour_1");

    void Begin() => SceneDownloaderHelper.LoadScene("Nurse", "last_hour", () => hasBegun = true);

    /// <summary>
    /// The half second before the click gives the canvas time to appear, the one after it lets the
    /// game act. Some tests check hasBegun right after this call and rely on that second wait.
    /// </summary>
    void Answer(string button)
    {
        run.Play(.5);
        run.Host.Click(run.Find($"ConfirmationCanvas/Panel/Buttons/{button}"));
        run.Play(.5);
    }

    [Fact]
    public void Voices_are_fetched_when_wanted_and_then_heard()
    {
        Assert.Null(Voice);
        Begin();
        Answer("Yes");
        run.Host.Until(() => hasBegun);
        Assert.NotNull(Voice);
        hasBegun = false;
        // No frame runs between this call and the check, so with the voices installed the callback
        // must come before LoadScene returns.
        Begin();
        Assert.True(hasBegun);   // and nobody asks again
    }

    [Fact]
    public void The_question_can_be_answered_after_a_fade_to_black()
    {
        TransitionHandler.Instance!.OnceDark(Begin, fadeIn: false);
        run.Host.Until(() => run.Loop.Scenes.Find<ConfirmationCanvasScript>() is not null);
        Answer("No");
        run.Host.Until(() => hasBegun);
    }

    [Fact]
    public void What_lies_on_this_machine_is_there_before_the_first_story()
    {
        var start = new SceneObject("StartUp").Add<ContentUpdates>();
        start.StartRoutine(start.Run());
        run.Host.Until(() => GameBundlesHandler.AllMissing().Count == 0);
        Begin();
        Assert.True(hasBegun);   // without a question
        Assert.NotNull(Voice);
    }

    [Fact]
    public void From_a_server_elsewhere_all_is_fetched_before_the_title_and_after_four_failures_the_player_is_asked()
    {
        ServerAddresses.Current = new("http://elsewhere", "", "");
        run.Wire.Cuts = int.MaxValue;
        var updates = new SceneObject("StartUp").Add<ContentUpdates>();
        var start = updates.StartRoutine(updates.Run());
        run.Host.Until(() => run.Loop.Scenes.Find<ConfirmationCanvasScript>() is not null, 60);
        // Twelve requests: four failed rounds of three tries each before the player is asked.
        Assert.Equal(4 * 3, run.Wire.Asked.Count(path => path == "/get_squire_asset"));
        // The line must be whole before the answer, because after Yes the same routine has to
        // finish.
        run.Wire.Cuts = 0;
        Answer("Yes");
        run.Host.Until(() => start.IsDone);
        Assert.Empty(GameBundlesHandler.AllMissing());
    }

    [Fact]
    public void Without_voices_the_story_begins_with_its_music_and_the_options_can_fetch_them()
    {
        Begin();
        Answer("No");
        run.Host.Until(() => hasBegun);
        Assert.Null(Voice);
        Assert.NotNull(AssetService.Instance!.LoadAndGetBundle("bgm/bgmpeartree"));

        hasBegun = false;
        Begin();
        Assert.True(hasBegun);   // nobody asks twice
        VoiceLines.AreWanted = true;
        SettingEffects.Apply(GameConstants.STORY_VOICES);   // as the options do
        run.Host.Until(() => Voice is not null);
    }

    [Fact]
    public void What_has_changed_on_the_server_is_fetched_at_the_next_start()
    {
        Begin();
        Answer("Yes");
        run.Host.Until(() => hasBegun);
        string file = Path.Combine(DownloadService.DLCPath, "va/nurse");
        long size = new FileInfo(file).Length;
        // Both the file and the remembered text are spoiled, so the installed package no longer
        // matches the server's list. The length taken before shows whether the real contents came
        // back.
        File.WriteAllText(file, "last year's");
        Preferences.Current.SetText("GameDLC/va/nurse", "last year's");
        var updates = new SceneObject("StartUp").Add<ContentUpdates>();
        var start = updates.StartRoutine(updates.Run());
        run.Host.Until(() => start.IsDone);
        Assert.Equal(size, new FileInfo(file).Length);
        Assert.Empty(GameBundlesHandler.CheckForUpdatedBundles());
    }

    [Fact]
    public void Without_room_on_the_disk_the_story_can_begin_all_the_same()
    {
        // A plain file now has the name of the download folder, so no package can be stored below
        // it.
        File.WriteAllText(Path.Combine(run.Host.PersistentFolder, "DLCs"), "in the way");
        Begin();
        Answer("Yes");
        run.Host.Until(() => run.Loop.Scenes.Find<ConfirmationCanvasScript>() is not null);
        Answer("No");
        Assert.True(hasBegun);
    }

    [Fact]
    public void A_damaged_package_is_fetched_again()
    {
        Begin();
        Answer("Yes");
        run.Host.Until(() => hasBegun);
        // The order matters: the package is closed before its file is overwritten, and the loaded
        // bundles are dropped afterwards so that Voice can't be answered from memory.
        GameLoop.Current.Assets.Close("va/nurse");
        File.WriteAllText(Path.Combine(DownloadService.DLCPath, "va/nurse"), "noise");
        AssetService.Instance!.UnloadAllBundles(true);
        Assert.Null(Voice);
        hasBegun = false;
        Begin();
        Answer("Yes");
        run.Host.Until(() => hasBegun);
        Assert.NotNull(Voice);
    }

    [Fact]
    public void A_package_that_is_damaged_on_the_server_keeps_no_other_back()
    {
        var list = ServerService.Ask("/get_squire_asset_meta?");
        run.Host.Until(() => list.Answer is not null);
        // Copies the nurse entry with a checksum its archive can't match and passes the others on
        // unchanged. The fetch must report failure as a whole, yet leave nurse as the one bundle
        // missing.
        GameBundlesHandler.ParseBundlesFromRespons(list.Answer!.Parts("asset_metas")
            .Select(meta => meta.Text("name") == "nurse" ? new Fields(new(meta.Members) { ["zipChecksum"] = "another" }) : meta));
        var download = DownloadService.Needed.Fetch(GameBundlesHandler.AllMissing());
        run.Host.Until(() => download.IsDone);
        Assert.True(download.HasFailed);
        Assert.Equal(["nurse"], GameBundlesHandler.AllMissing().Select(bundle => bundle.bundleName));
    }

    /// <summary>A person's voices and pictures can have one name: their archives tell them apart.</summary>
    [Fact]
    public void Nobody_is_kept_out_by_packages_of_one_name_or_by_a_bad_entry()
    {
        const string Pictures = """{"bundle_id":"99","bundle_name":"nurse","zipName":"nursepictures.zip","extractPath":"characters","zipChecksum":"A","fileChecksum":"B"}""";
        string list = Path.Combine(run.Host.StreamingAssetsFolder, ServerPackages.Folder, ServerPackages.List), known = File.ReadAllText(list);
        // Puts three entries before the real ones: one whose fileChecksum is null, then the same
        // good entry twice. Neither the bad one nor the duplicate may stop the list from being
        // read, and va/nurse must keep its own checksum.
        using var own = GameRun.Begun("", (ServerPackages.Folder + ServerPackages.List, known.Replace("[{", $"[{Pictures.Replace("\"B\"", "null")},{Pictures},{Pictures},{{")));
        own.SignIn();
        Assert.Equal(new("A", "B"), GameBundlesHandler.OnServer(new(99, "nurse", "nursepictures.zip", "characters")));
        Assert.Contains(GameBundlesHandler.AllMissing(), bundle => bundle.FullBundlePath == "va/nurse" && GameBundlesHandler.OnServer(bundle)!.ZipChecksum != "A");
    }

    [Fact]
    public void A_cut_connection_is_tried_again()
    {
        run.Wire.Cuts = 2;
        Begin();
        Answer("Yes");
        run.Host.Until(() => hasBegun);
        Assert.NotNull(Voice);
        int installed = Directory.GetFiles(DownloadService.DLCPath, "*", SearchOption.AllDirectories).Length;
        // One request for each installed file, plus the two that were cut.
        Assert.Equal(installed + 2, run.Wire.Asked.Count(path => path.StartsWith("/package/")));
    }

    [Fact]
    public void When_nothing_comes_through_the_story_can_begin_all_the_same()
    {
        run.Wire.Cuts = 99;
        Begin();
        Answer("Yes");
        run.Host.Until(() => run.Loop.Scenes.Find<ConfirmationCanvasScript>() is not null);
        Assert.False(hasBegun);
        Answer("No");
        Assert.True(hasBegun);
        Assert.Empty(Directory.EnumerateFiles(run.Host.PersistentFolder, "nurse", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData("bundle", true)]
    [InlineData("../../bundle", false)]
    [InlineData("another", false)]
    public void Only_the_bundle_itself_leaves_an_archive(string entry, bool installed)
    {
        // The folder lies two levels down so that an entry with ../../ would still land inside the
        // persistent folder, where the search at the end would find it.
        string folder = Path.Combine(run.Host.PersistentFolder, "a", "b"), zip = Path.Combine(folder, "x.zip"), target = Path.Combine(folder, "GameDLC", "va", "bundle");
        Directory.CreateDirectory(folder);
        using (var archive = ZipFile.Open(zip, ZipArchiveMode.Create))
        using (var text = new StreamWriter(archive.CreateEntry(entry).Open())) text.Write("abc");
        var known = new ServerBundle(Decompresser.CheckSum(zip)!, "A9993E364706816ABA3E25717850C26C9CD0D89D");   // of "abc"
        // A wrong archive checksum must refuse the install yet leave the archive in place, since
        // the next call reads it again.
        Assert.False(Decompresser.Install(zip, known with { ZipChecksum = "0" }, "bundle", target));
        Runtime.Tests.Held.ForAMoment(zip);
        Assert.Equal(installed, Decompresser.Install(zip, known, "bundle", target));
        Assert.Equal(installed ? [target] : [], Directory.EnumerateFiles(run.Host.PersistentFolder, "bundle", SearchOption.AllDirectories));
    }

    /// <summary>
    /// A row holds a number, a name, an archive and a folder. The cases are a parent path in the
    /// name, one in the folder, a rooted archive path, an id that is no number, a missing column
    /// and list.json as the archive.
    /// </summary>
    [Theory]
    [InlineData("1, ../x, x.zip, va")]
    [InlineData("1, x, x.zip, va/..")]
    [InlineData("1, x, /x.zip, va")]
    [InlineData("one, x, x.zip, va")]
    [InlineData("1, x, x.zip")]
    [InlineData("1, x, list.json, va")]
    public void A_row_that_is_no_plain_name_is_refused(string row) => Assert.Throws<FormatException>(() => GameBundle.ParseData(row));
}
