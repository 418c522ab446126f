/*
 * Checks players' mods from the archive beside the game to what is read and seen in it. Pack
 * writes a zip into `folder`, and Start begins the game anew on `home`, where settings and
 * unpacked files outlast a run. A second Start within a test therefore shows what is remembered.
 * Whatever is wrong with a mod, the game's own content has to stay in place, and the trouble is
 * told in Problem or on the console.
 */
using System.IO.Compression;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;
using Plotwick;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>Players' mods: a good one, and several that would like to do harm.</summary>
public sealed class ModTests : IDisposable
{
    /// <summary>
    /// Rows below this heading may stop early: "Mine,Farmer/rozera_fence,ENTER_PLACE" simply has no
    /// variable, condition or dates.
    /// </summary>
    const string Sample = "Extras/SampleMod", Columns = "label,scene,timing,played,condition,dates\n";

    readonly DirectoryInfo home = Directory.CreateTempSubdirectory("fallowmere-mods-");
    /// <summary>
    /// The same folder for all tests here, so Dispose must remove it before the next test packs its
    /// own mods.
    /// </summary>
    readonly string folder = Path.Combine(AppContext.BaseDirectory, "Mods");   // beside the game
    GameRun? run;

    public ModTests() => Directory.CreateDirectory(folder);

    public void Dispose()
    {
        // The run ends before its folders go, because Windows does not delete files that are still
        // open.
        run?.Dispose();
        Directory.Delete(folder, recursive: true);
        home.Delete(recursive: true);
    }

    static ModService Mods => ModService.Instance!;
    string Installed => Path.Combine(home.FullName, "Mods");
    /// <summary>
    /// Throws unless exactly one mod has this name, so a mod listed twice is noticed as well.
    /// </summary>
    static ModObject Mod(string name) => Mods.modObjects.Single(mod => mod.ModName == name);

    /// <summary>
    /// Creating fails if the archive is already there, so a name can be packed once until the file
    /// is moved away. Entry names are written just as given, which lets a test put "../out.txt"
    /// into the zip.
    /// </summary>
    void Pack(string name, params (string Path, string Text)[] files)
    {
        using var zip = ZipFile.Open(Path.Combine(folder, name + ".zip"), ZipArchiveMode.Create);
        foreach (var (path, text) in files)
        {
            // Closed at the end of each round, as an archive being created can have one entry open
            // at a time.
            using var entry = new StreamWriter(zip.CreateEntry(path).Open());
            entry.Write(text);
        }
    }

    /// <summary>
    /// Ends the last run before a new one begins on the same `home`. Archives have to be packed
    /// before this call to be found.
    /// </summary>
    void Start()
    {
        run?.Dispose();
        run = new(home.FullName);
        run.OpenTitle();
        run.Play(1);
    }

    [Fact]
    public void A_mod_changes_pictures_words_and_stories_and_moves()
    {
        // Zips what is in the sample folder without the folder itself, so Texts, Images and the
        // rest lie at the top, where they are looked for.
        ZipFile.CreateFromDirectory(Path.Combine(AppContext.BaseDirectory, Sample), Path.Combine(folder, "sock.zip"));
        Start();
        var mod = Assert.Single(Mods.modObjects);
        Assert.Equal(("The other sock", ""), (mod.ModName, mod.Problem));
        Assert.EndsWith("it has got as far as the pond.", mod.Description);   // a value may have colons of its own
        // The description is read but not unpacked with the rest.
        Assert.False(File.Exists(Path.Combine(Installed, "config.txt")));

        Assert.Equal("Put on your socks", LocalizationService.GetLocalizedText("startText"));
        var pear = Resources.Find<Sprite>("things/Pear")!;
        Assert.Equal((448, 358), ((int)pear.Size.X, (int)pear.Size.Y));
        var middle = SkiaSharp.SKBitmap.FromImage(pear.Image).GetPixel(pear.Image.Width / 2, pear.Image.Height * 3 / 5);
        // One point a little below the middle tells whose pear it is: the mod's is more blue than
        // red there.
        Assert.True(middle.Blue > middle.Red, $"{middle}");

        // "sock_found" comes from the column "played" of the mod's table, and marks the scene as
        // seen.
        Assert.Equal("sock_found", EventScenesManager.Instance!.GetEventSceneByPath("Socks/pond")!.hasAlreadyPlayedCondition.HasPlayerVariable);
        Assert.NotNull(EventScenesManager.Instance.GetEventSceneByPath("Farmer/rozera_fence"));   // the game's own go on
        VNDataManager.Instance!.LoadVNScene("Socks/pond", loadScene: true);
        run!.Play(3);
        var puppet = BackgroundManager.Instance!.currentAnimatedBG!.GetInChildren<Puppet>()!;
        Assert.Equal(("swim", true), (puppet.Current(0)?.Name, puppet.Current(0)?.Loop));
        // Goes through the mods again in search of mistakes; the sample, which players may copy
        // from, has to come out without any.
        Mods.LookThrough();
        Assert.Equal("", mod.Problem);
    }

    [Fact]
    public void A_slip_in_the_description_is_told_to_whoever_wrote_it()
    {
        var errors = new List<string>();
        void Listen(MessageKind kind, string text, string stack) => errors.AddRange(kind == MessageKind.Error ? [text] : []);
        // "Auhtor" is misspelt on purpose. The line before it must still give the mod its name.
        Pack("a", ("config.txt", "NAME:Sock\nAuhtor: Pamu"));
        // Listens before Start, since the description is read there, and stops afterwards because
        // the event is static and would keep the handler beyond this test.
        RuntimeConsole.MessagePrinted += Listen;
        Start();
        RuntimeConsole.MessagePrinted -= Listen;
        Assert.Equal("Sock", Assert.Single(Mods.modObjects).ModName);
        Assert.Contains(errors, text => text.EndsWith("Wrong token Auhtor", StringComparison.Ordinal));
    }

    [Fact]
    public void Who_has_the_last_word_is_up_to_the_player_and_remembered()
    {
        // All three change the same text, and each brings a file with its own name, so the test
        // can tell whose words win and whose files were unpacked.
        foreach (string name in new[] { "a", "b", "c" }) Pack(name, ("Texts/x.csv", $"TOKEN,EN\nstartText,{name}\n"), (name + ".txt", name));
        Start();
        Assert.Equal(["a", "b", "c"], Mods.modObjects.Select(mod => mod.ModName));
        Assert.Equal("a", LocalizationService.GetLocalizedText("startText"));

        run!.Host.Click("Buttons/Options");
        run.Play(1);
        // Two pages on lies the panel whose single active button opens the list of mods.
        run.Host.Press(Key.PageDown);
        run.Host.Press(Key.PageDown);
        run.Play(.5);
        run.Host.Click(run.Loop.Scenes.FindAll<SettingAction>().Single(row => row.Object.ActiveInHierarchy).Object.Find("Button")!);
        run.Play(1);
        ModItemHandler Row(string name) => run.Loop.Scenes.FindAll<ModItemHandler>().Single(row => row.modNameText.Text == name);
        run.Host.Click(Row("a").upPrioButton.Object);
        run.Play(.2);
        run.Host.Click(Row("c").toggleBox.Object);
        run.Play(.2);
        // 0 means switched off. Among the others the smallest number has the last word, so b now
        // comes before a, and "up" has made a's number larger.
        Assert.Equal(["c:0", "b:1", "a:2"], Mods.modObjects.Select(mod => $"{mod.ModName}:{mod.InstallPriority}"));
        run.Host.Click("Buttons/Apply");
        run.Play(1);
        run.Host.Click("Buttons/Yes");
        run.Play(1.5);
        // Applying unpacks b and takes away what c had installed at the first start.
        Assert.Equal("b", File.ReadAllText(Path.Combine(Installed, "b.txt")));
        Assert.False(File.Exists(Path.Combine(Installed, "c.txt")));

        // Begins again without touching the list, so order and choice must come from what was
        // saved.
        Start();
        Assert.Equal("b", LocalizationService.GetLocalizedText("startText"));
        Assert.False(Mod("c").ToInstall);
    }

    [Fact]
    public void The_last_word_does_not_hang_on_the_names_of_files()
    {
        // The file names run against the order of the mods: going by files, b.csv and z.csv could
        // settle it the wrong way round.
        Pack("a", ("Texts/z.csv", "TOKEN,EN\nstartText,a\n"));
        Pack("b", ("Texts/b.csv", "TOKEN,EN\nstartText,b\n"));
        Start();
        Assert.Equal("a", LocalizationService.GetLocalizedText("startText"));
    }

    /// <summary>
    /// Two ways to know an update: the same Name in the description, or, without one, the same file
    /// name once the version and a download's " (1)" are left out.
    /// </summary>
    [Theory]
    [InlineData("sock", "Name: Sock", "sock-1.2", "Name: Sock")]
    [InlineData("sock-1.1", "", "sock-1.2 (1)", "")]
    public void An_update_finds_its_choice_and_an_earlier_version_beside_it_keeps_its_own(string before, string config, string after, string configAfter)
    {
        var words = ("Texts/x.csv", "TOKEN,EN\nstartText,Go\n");
        Pack("other", ("Texts/y.csv", "TOKEN,EN\nextrasText,More\n"));
        Pack(before, words, ("config.txt", config));
        Start();
        // Switches the mod off. This choice is what its update has to take over.
        Mods.modObjects.Single(mod => mod.SourcePath.Contains(before)).SetPriority(0);
        Mods.CleanZippedMods();

        // Takes the earlier version out of the folder, so that the new one is alone in claiming
        // its choice.
        File.Move(Path.Combine(folder, before + ".zip"), Path.Combine(home.FullName, "old.zip"));
        Pack(after, words, ("config.txt", configAfter));
        Start();
        // The update has inherited the 0, and "other" keeps the 1.
        Assert.Equal(["0", "1"], Mods.modObjects.Select(mod => $"{mod.InstallPriority}"));

        // Now both versions lie side by side, and each must have a number of its own.
        File.Move(Path.Combine(home.FullName, "old.zip"), Path.Combine(folder, before + ".zip"));
        Start();
        // 5 is beyond the end of the list. With one mod off and one at 1, it has become 2 after
        // the next start.
        Mods.modObjects.Single(mod => mod.SourcePath.Contains(after)).SetPriority(5);
        Mods.CleanZippedMods();
        Start();
        Assert.Equal(["0 " + before, "1 other", "2 " + after], Mods.modObjects.Select(mod => $"{mod.InstallPriority} {Path.GetFileNameWithoutExtension(mod.SourcePath)}"));
    }

    [Fact]
    public void What_was_chosen_when_files_were_remembered_still_holds()
    {
        Pack("a", ("Texts/x.csv", "TOKEN,EN\nstartText,Go\n"));
        var earlier = new Preferences(home.FullName);
        // Here the choice is kept under the full path of the archive, and 0 means switched off.
        earlier.SetInt(Path.Combine(folder, "a.zip"), 0);
        earlier.Save();
        // Starts twice, since the choice must also hold once the first start has read it and saved
        // its own settings.
        for (int start = 0; start < 2; start++)
        {
            Start();
            Assert.False(Mod("a").ToInstall);
        }
    }

    [Theory]
    [InlineData("EN", "The fence is blue.")]
    [InlineData("DE", "Der Zaun ist blau.")]
    [InlineData("DE", "Der Zaun ist blau.", "token,en,de")]
    public void What_people_say_is_in_the_words_of_the_mod_in_English_too(string language, string expected, string columns = "TOKEN,EN,DE")
    {
        // Fence_2 has an empty English cell. An empty cell is no translation, so in English the
        // words of the story stay as they are written.
        Pack("blue", ("Texts/x.csv", columns + "\nFence_1,The fence is blue.,Der Zaun ist blau.\nFence_2,,Nur auf Deutsch.\n"));
        Start();
        SqlText.Choose(language);
        Assert.Equal((expected, language == "DE" ? "Nur auf Deutsch." : "As it is written."), (Say.Translated("The fence is green.", "Fence_1"), Say.Translated("As it is written.", "Fence_2")));
    }

    /// <summary>Who names no language has one text for all.</summary>
    [Theory]
    [InlineData("TOKEN,TEXT")]
    [InlineData("logoText,Ho")]
    public void Words_without_a_language_are_those_of_the_mod_all_the_same(string firstRow)
    {
        // In the second case no row names the columns, as "logoText,Ho" is a text already. The row
        // after it must still count, in each language.
        Pack("plain", ("Texts/x.csv", firstRow + "\nstartText,Go\n"));
        Start();
        foreach (string language in (string[])["EN", "DE"])
        {
            SqlText.Choose(language);
            Assert.Equal("Go", LocalizationService.GetLocalizedText("startText"));
        }
    }

    /// <summary>Each language in a file of its own, and one for everybody else.</summary>
    [Theory]
    [InlineData("TOKEN,TEXT")]
    [InlineData("TOKEN,TEXT,,")]   // a table program fills up the row
    [InlineData("TOKEN,EN")]
    public void A_translation_comes_before_what_stands_for_it(string forAll)
    {
        // Here "Go" stands for every language without a text of its own. Russian has one in
        // another file of the same mod, which must win in whatever order the two files are read.
        Pack("files", ("Texts/all.csv", forAll + "\nstartText,Go\n"), ("Texts/ru.csv", "TOKEN,RU\nstartText,Пуск\n"));
        Pack("later", ("Texts/a.csv", "TOKEN,RU\nstartText,Начать\n"));   // the first one has the last word
        Start();
        Assert.Equal("Go", LocalizationService.GetLocalizedText("startText"));
        SqlText.Choose("RU");
        Assert.Equal("Пуск", LocalizationService.GetLocalizedText("startText"));
    }

    [Fact]
    public void A_remark_beside_the_words_is_not_shown()
    {
        Pack("noted", ("Texts/x.csv", "TOKEN,NOTE,TEXT\nstartText,on the title,Go\n"));
        Start();
        // Neither the remark nor "Go" is taken from a table with an unknown column in the middle;
        // the game's own word stays.
        Assert.Equal("Start", LocalizationService.GetLocalizedText("startText"));
    }

    /// <summary>As below "C:\Program Files": here a file lies where the folder would be.</summary>
    [Fact]
    public void Where_nobody_may_write_beside_the_game_mods_lie_with_the_players_own_files()
    {
        Pack("a", ("Texts/x.csv", "TOKEN,EN\nstartText,Go\n"));
        string archive = Path.Combine(home.FullName, "a.zip");
        // Packed while the folder still exists, then kept aside until the game has named another
        // place for mods.
        File.Move(Path.Combine(folder, "a.zip"), archive);
        Directory.Delete(folder);
        // A file with the folder's name keeps the game from creating the folder, on every system
        // and whatever rights the tests run with.
        File.WriteAllText(folder, "");
        try
        {
            Start();
            PopupService.Instance!.ShowMods();
            run!.Play(.5);
            Assert.Empty(run.Loop.Scenes.FindAll<ModItemHandler>());
            run.Host.Click("Buttons/Folder");
            // The button opens the place as an address. The test follows it, so the folder shown
            // to the player is proven to be the one that is searched.
            File.Move(archive, Path.Combine(new Uri(Assert.Single(run.Host.OpenedUrls)).LocalPath, "a.zip"));
            Start();
            Assert.Equal(("a", "Go"), (Assert.Single(Mods.modObjects).ModName, LocalizationService.GetLocalizedText("startText")));
        }
        finally
        {
            // Dispose deletes a folder and would fail on a file, so the folder is put back even if
            // the test fails.
            File.Delete(folder);
            Directory.CreateDirectory(folder);
        }
    }

    /// <summary>As on a full disk: a folder lies where the game is to be written.</summary>
    [Fact]
    public void Mods_wait_for_the_next_start_while_the_game_cannot_be_saved()
    {
        Pack("a", ("Texts/x.csv", "TOKEN,EN\nstartText,Go\n"));
        Start();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        // A save is first written under this name. With a folder there the file cannot be created,
        // so every attempt to save fails.
        Directory.CreateDirectory($"{LocalPath.GameStatePath}gameState{GameConstants.GAME_AUTOSAVE_SAVE_SLOT}.new");
        SaveGame.Instance!.SaveGameOnMove();
        run!.Play(1);
        run.Host.Click("ConfirmationCanvas/Panel/Buttons/Yes");   // he has been warned
        run.Play(.5);
        PopupService.Instance!.ShowMods();
        run.Play(.5);
        run.Host.Click("Buttons/Apply");
        run.Play(.5);
        run.Host.Click("Buttons/Yes");
        run.Play(1.5);
        run.Host.Click("Place/OK");
        run.Play(2);
        // The mods cannot be applied without saving first, so the player is told that they wait.
        // The screen must not stay black after the attempt.
        Assert.Contains(LocalizationService.GetLocalizedText("modsWaitText"), run.Loop.Scenes.FindAll<ConfirmationCanvasScript>().Select(question => question.textComponent!.Text));
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
    }

    /// <summary>
    /// Ways out by parent folders, also behind a permitted folder, by backslashes, by a full path
    /// and by a drive. Backslash and drive are refused on every system, though they are ordinary
    /// letters in names outside Windows.
    /// </summary>
    [Theory]
    [InlineData("../out.txt")]
    [InlineData("Images/../../out.txt")]
    [InlineData("..\\out.txt")]
    [InlineData("/tmp/fallowmere-out.txt")]
    [InlineData("C:out.txt")]
    public void Nothing_leaves_the_folder(string name)
    {
        Pack("hostile", ("Texts/x.csv", "TOKEN,EN\nstartText,Got you\n"), (name, "out"));
        Pack("good", ("Texts/y.csv", "TOKEN,EN\nextrasText,More\n"));
        Start();
        Assert.Contains("leads out", Mod("hostile").Problem);
        // One such entry costs the mod everything, even its harmless text, so "Start" stays. The
        // mod beside it is not affected.
        Assert.Equal(("Start", "More"), (LocalizationService.GetLocalizedText("startText"), LocalizationService.GetLocalizedText("extrasText")));
        Assert.Empty(Directory.EnumerateFiles(home.FullName, "out.txt", SearchOption.AllDirectories));
        // Looks at the places these names aim at as well, as they lie outside `home`.
        Assert.False(File.Exists("/tmp/fallowmere-out.txt") || File.Exists(Path.Combine(home.Parent!.FullName, "out.txt")));
    }

    [Fact]
    public void Damage_links_and_floods_are_left_out_and_say_why()
    {
        File.WriteAllText(Path.Combine(folder, "damaged.zip"), "no archive");
        using (var zip = ZipFile.Open(Path.Combine(folder, "link.zip"), ZipArchiveMode.Create))
        {
            var entry = zip.CreateEntry("Images/all");
            // Marks the entry as a symbolic link, whose content, written below, is its target. The
            // constant is too large for an int, hence unchecked.
            entry.ExternalAttributes = unchecked((int)0xA1FF0000);
            using var target = new StreamWriter(entry.Open());
            target.Write("/");
        }
        using (var zip = ZipFile.Open(Path.Combine(folder, "flood.zip"), ZipArchiveMode.Create))
        using (var entry = zip.CreateEntry("Images/huge.png", CompressionLevel.Fastest).Open())
            for (int i = 0; i < 70; i++) entry.Write(new byte[1 << 20]);
        if (!OperatingSystem.IsWindows()) File.CreateSymbolicLink(Path.Combine(folder, "loose.txt"), "/etc/hostname");   // there not everybody may
        Pack("good", ("Texts/y.csv", "TOKEN,EN\nextrasText,More\n"));
        Start();
        Assert.All(new[] { "damaged", "link", "flood" }, name => Assert.NotEqual("", Mod(name).Problem));
        Assert.Equal("More", LocalizationService.GetLocalizedText("extrasText"));
        // Nothing but the good mod's table may have been unpacked, neither parts of the others nor
        // the loose link.
        Assert.Equal(["y.csv"], Directory.EnumerateFiles(Installed, "*", SearchOption.AllDirectories).Select(Path.GetFileName));
    }

    /// <summary>Whoever opens a pipe waits until somebody writes into it.</summary>
    [Theory]
    [InlineData("odd.zip", false)]
    [InlineData("Texts/odd.csv", false)]
    [InlineData("odd.zip", true)]
    public void A_pipe_among_the_mods_is_no_mod_and_holds_nobody_up(string place, bool isLinked)
    {
        if (OperatingSystem.IsWindows()) return;   // pipes lie in no folder there
        Pack("good", ("Texts/y.csv", "TOKEN,EN\nextrasText,More\n"));
        File.Move(Path.Combine(folder, "good.zip"), Path.Combine(home.FullName, "good"));
        // A link to an ordinary archive is still a mod. Links as such must not be refused, only
        // what is no ordinary file at their end.
        File.CreateSymbolicLink(Path.Combine(folder, "good.zip"), Path.Combine(home.FullName, "good"));
        // The pipe lies either among the mods or outside with a link to it, so the kind of file
        // has to be asked of the link's target too.
        string wanted = Path.Combine(folder, place), pipe = isLinked ? Path.Combine(home.FullName, "pipe") : wanted;
        Directory.CreateDirectory(Path.GetDirectoryName(wanted)!);   // lies below the folder
        System.Diagnostics.Process.Start("mkfifo", [pipe]).WaitForExit();
        if (isLinked) File.CreateSymbolicLink(wanted, pipe);

        int readers = 0;
        bool isOver = false;
        var writer = new Thread(() =>
        {
            // Opening a pipe for writing returns when somebody opens it for reading, so `readers`
            // counts how often the game opened it.
            for (; !Volatile.Read(ref isOver); readers++)
                using (File.Open(pipe, FileMode.Open, FileAccess.Write, FileShare.ReadWrite)) { }   // waits for a reader
        }) { IsBackground = true };
        writer.Start();
        Start();
        // Read before the writer is released, because the release below would count as a reader
        // itself.
        int met = readers;
        // Set before the pipe is opened, so that the writer, once let through, finds the end of
        // its loop instead of waiting again. Opened for both reading and writing, the pipe does
        // not block this side.
        Volatile.Write(ref isOver, true);
        using (File.Open(pipe, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite)) writer.Join();
        Assert.Equal((0, "More"), (met, LocalizationService.GetLocalizedText("extrasText")));
        Assert.Equal("good", Assert.Single(Mods.modObjects).ModName);
    }

    [Fact]
    public void A_story_without_an_end_is_none_and_words_without_sense_stop_nobody()
    {
        // The blocks A and B call each other and never reach an end. The texts ask for values 7
        // and 9, which nobody hands over, and the last one has a brace that is not closed.
        Pack("circle", ("VNScenes/Farmer/rozera_fence.tsv", "createBlock\tA\ncall\tB\ncreateBlock\tB\ncall\tA"), ("Texts/x.csv", "TOKEN,EN\ntravelToText,Off to {7}\nclockText,{9}\ngiftDayText,Day {\n"));
        var errors = new List<string>();
        void Listen(MessageKind kind, string text, string stack) => errors.AddRange(kind == MessageKind.Error ? [text] : []);
        RuntimeConsole.MessagePrinted += Listen;
        Start();
        RuntimeConsole.MessagePrinted -= Listen;
        Assert.Single(errors, text => text.StartsWith("Texts/x.csv:2:", StringComparison.Ordinal));
        Assert.Single(errors, text => text.StartsWith("Texts/x.csv:3:", StringComparison.Ordinal));
        Assert.Equal("09:30 AM", MedivalDateTime.GetTimeString(9, 30, useMilitary: false));   // the town's clock goes on
        // The mod's circle does not contain "rozera", so finding the name proves that the game's
        // own story was taken.
        Assert.Contains("rozera", AssetService.Instance!.GetEncryptedFileData("vnscenes/Farmer", "rozera_fence")!, StringComparison.OrdinalIgnoreCase);   // the game's own
        // A text that cannot be filled in is shown as it stands and does not throw.
        Assert.Equal("Off to {7}", LocalizationService.GetLocalizedText("travelToText", "the moon"));
    }

    [Theory]
    [InlineData("{color=crimson}red{/color}")]
    [InlineData("red{/b}")]
    [InlineData("{b}red")]
    public void A_story_with_a_faulty_tag_is_told_all_the_same(string words)
    {
        // Sets arc_rozy_1-1 because the game's own story does; leaving it out would be a mistake
        // of its own and hide the one about the tag.
        Pack("red", ("VNScenes/Farmer/rozera_fence.tsv", $"createBlock\tA\nsay\tRozera\t\tIt is {words}.\t\t\nsetVariable\tarc_rozy_1-1\t\t1\nendScene"));
        Start();
        Assert.Contains(words, AssetService.Instance!.GetEncryptedFileData("vnscenes/Farmer", "rozera_fence")!);
        Mods.LookThrough();
        // Columns are counted from 0 at the command, so in "say, Rozera, empty, words" the words
        // are column 3.
        Assert.StartsWith("VNScenes/Farmer/rozera_fence.tsv:2: column 3: ", Mod("red").Problem);
    }

    [Theory]
    [InlineData("mine/Texts/x.csv", "TOKEN,EN", "nothing lies in one of the folders Images, ")]   // the folder itself was zipped
    [InlineData("Texts/x.csv", "startText,Go", "Texts/x.csv:1: the first row must name the columns")]
    [InlineData("Texts/x.csv", "TOKEN,EN\nstartText,St\uFFFDrt", "Texts/x.csv:2: this is not UTF-8")]
    [InlineData("Texts/x.csv", "TOKEN,EN\nstartText,{0:D999999999}", "Texts/x.csv:2: 'startText' has a place for a value that it never gets")]
    [InlineData("SceneConditions/x.csv", "Mine,Farmer/rozera_fence,ENTER_PLACE", "SceneConditions/x.csv:1: the first row must name the columns")]
    [InlineData("Images/things/Pear.png", "a drawing of a pear", "Images/things/Pear.png: this is no PNG")]
    public void What_would_do_nothing_is_told(string file, string text, string told)
    {
        var log = new List<string>();
        void Listen(MessageKind kind, string line, string stack) => log.Add(line);
        Pack("slip", (file, text));
        RuntimeConsole.MessagePrinted += Listen;
        Start();
        // Asked for twice: the broken picture must give way to the game's own both times, yet be
        // told of once.
        for (int look = 0; look < 2; look++) Assert.NotNull(Resources.Find<Sprite>("things/Pear"));   // the game's own
        RuntimeConsole.MessagePrinted -= Listen;
        Assert.Single(log, line => line.Contains(told, StringComparison.Ordinal));
    }

    /// <summary>
    /// Each row is one mistake and the beginning of what the list says about it. Where a name is
    /// close to a known one, that one is offered. In the condition with four parts only
    /// found_the_sock is named, so the check has to look at the parts one by one and accept the
    /// other three.
    /// </summary>
    [Theory]
    [InlineData("VNScenes/Socks/pond.tsv", "createBlock\tA\nsay\tRozerra\t\tHi!\t\t\nendScene", "VNScenes/Socks/pond.tsv:2: column 1 is 'Rozerra', but should be a speaker (did you mean 'Rozera'?)")]
    [InlineData("VNScenes/Socks/pond.tsv", "createBlock\tA\ncall\tB\ncreateBlock\tB\ncall\tA", "VNScenes/Socks/pond.tsv:1: no way leads from the block 'A' to the end")]
    [InlineData("Images/things/Pear.png", "a drawing of a pear", "Images/things/Pear.png: this is no PNG, or larger than 4096 pixels a side")]
    [InlineData("Music/BGMPond.ogg", "la la", "Music/BGMPond.ogg: mods cannot bring 'Music', only Images, ")]
    [InlineData("VNScenes/Socks/pond.txt", "createBlock\tA", "VNScenes/Socks/pond.txt: nobody asks for it, only for VNScenes/FOLDER/SCENE.tsv")]
    [InlineData("VNScenes/Socks/pond.tsv", "createBlock\tA\nsay\tRozera\t\tHi!\t\t\nendScene", "VNScenes/Socks/pond.tsv:1: nothing begins this story")]
    [InlineData("VNScenes/Socks/pond.tsv", "createBlock\tA\nplayBGM\tBGMStoryClam\nsay\tRozera\t\tHi!\t\t\nendScene", "VNScenes/Socks/pond.tsv:2: column 1 is 'BGMStoryClam', but should be a piece of music (did you mean 'BGMStoryCalm'?)")]
    [InlineData("VNScenes/Farmer/rozera_fence.tsv", "createBlock\tA\nsay\tRozera\t\tNo fence today.\t\t\nendScene", "VNScenes/Farmer/rozera_fence.tsv: never sets 'arc_rozy_1-1', as the game's own story does")]
    [InlineData("VNScenes/Farmer/rozera_fence.tsv", "createBlock\tA\nsay\tRozera\t\tDo say it.\t\tRozeraFence_1\nendScene", "VNScenes/Farmer/rozera_fence.tsv:2: the translations of 'RozeraFence_1' still say \"Don’t say it.\"")]
    [InlineData("SceneConditions/Mine.csv", Columns + "Mine,Farmer/rozera_fence,ENTERPLACE,arc_rozy_1-1", "SceneConditions/Mine.csv:2: 'ENTERPLACE' is no moment at which a scene begins (did you mean 'ENTER_PLACE'?)")]
    [InlineData("SceneConditions/Mine.csv", Columns + "Mine,Farmer/rozera_fence,ENTER_PLACE,,,1/1", "SceneConditions/Mine.csv:2: 'Mine' would come again and again: write a variable that the story sets into the column 'played'")]
    [InlineData("SceneConditions/Mine.csv", Columns + "Mine,Farmer/rozera_fence,ENTER_PLACE,arc_rozy_1-1,found_the_sock", "SceneConditions/Mine.csv:2: 'Mine' can never begin: nothing that can happen before sets 'found_the_sock'")]
    [InlineData("SceneConditions/Mine.csv", Columns + "Mine,Farmer/rozera_fence,ENTER_PLACE,arc_rozy_1-1,first_barrier && ngPlusTut && Arc_Scenes_Rozy > 2 && found_the_sock", "SceneConditions/Mine.csv:2: 'Mine' can never begin: nothing that can happen before sets 'found_the_sock'")]
    [InlineData("Texts/y.csv", "TOKEN,EN\nstartTxt,Go\n", "Texts/y.csv:2: neither the game nor a story has the text 'startTxt' (did you mean 'startText'?)")]
    [InlineData("Texts/y.csv", "TOKEN,EN,GER\nstartText,Go,Los\n", "Texts/y.csv:1: there is no language 'GER', only EN, ZH, CN, RU, DE")]
    [InlineData("Texts/y.csv", "TOKEN,EN\nstartText,Go, squire\n", "Texts/y.csv:2: 'startText' goes on after its last column: a text with commas stands in quotes")]
    [InlineData("Campaign/BanterData.xml", "<BanterData>\n<BanterGruop /></BanterData>", "Campaign/BanterData.xml:2: ")]
    [InlineData("Campaign/BanterData.xml", "<BanterData><BanterGroup banterID='slmie'><StarterDialogues><Dialogue speaker='Dizi' line='No.' /></StarterDialogues></BanterGroup></BanterData>", "Campaign/BanterData.xml: there is no moment 'slmie' (did you mean 'slime'?)")]
    [InlineData("AnimatedConfigs/Pond.txt", """{ "OBJ": { } }""", "AnimatedConfigs/Pond.txt: an object has no \"Components\"")]
    public void The_list_tells_whose_mistake_it_is(string file, string text, string told)
    {
        // Shows what a faultless mod needs: the story has an end and sets a variable, and a table
        // row begins it and names that variable under "played". Without the row it would be told
        // that nothing begins the story, without the variable that the scene comes again and
        // again.
        Pack("good", ("Texts/x.csv", "TOKEN,EN\nstartText,Go\n"), ("VNScenes/Socks/lake.tsv", "createBlock\tA\nsay\tRozera\t\tHi!\t\t\nsetVariable\tlake\t\t1\nendScene"),
            ("SceneConditions/Lake.csv", Columns + "At the lake,Socks/lake,ENTER_PLACE,lake,,1/1-2/30"));
        Pack("slip", ("Texts/x.csv", "TOKEN,EN\nstartText,Go\n"), (file, text));
        Start();
        // Opens the list a second time, because looking again must give the same result and not
        // add to the first.
        for (int look = 0; look < 2; look++)
        {
            PopupService.Instance!.ShowMods();
            run!.Play(.5);
            Assert.Equal("", Mod("good").Problem);
            Assert.StartsWith(told, Mod("slip").Problem);
            PopupService.Instance.CloseAllPopups();
            run.Play(.5);
        }
    }

    [Fact]
    public void What_is_endless_takes_neither_the_title_nor_the_game_with_it()
    {
        const int Many = 50_000;
        // One quoted cell runs over 50,000 lines. It is refused alone: the next text of the same
        // table still counts.
        Pack("endless", ("Texts/x.csv", $"TOKEN,EN\nstartText,\"{new string('\n', Many)}\"\nextrasText,More\n"));
        Start();
        Assert.Equal(("Start", "More"), (LocalizationService.GetLocalizedText("startText"), LocalizationService.GetLocalizedText("extrasText")));
        // Bones nested 50,000 deep. Reading them by plain recursion could use up the stack, which
        // ends a .NET process without a chance to catch it.
        string bones = string.Concat(Enumerable.Repeat("<Bone name='b'>", Many)) + string.Concat(Enumerable.Repeat("</Bone>", Many));
        // Swaps the report for one that does nothing, as only the result matters here.
        run!.Loop.Templates.Report = _ => { };
        // Between 1 and 200 bones: what is read stops at some depth, but something is left to
        // show.
        Assert.InRange(ManualSkeletonLoader.CreateSkeletonDataAsset("worm", $"<Puppet>{bones}</Puppet>").Bones.Length, 1, 200);
    }

    /// <summary>
    /// Besides broken XML and a rate that is no number, a table with a document type is refused,
    /// although its entity would be well-formed.
    /// </summary>
    [Theory]
    [InlineData("""<BanterData> <BanterGroup banterID="idle" rate="1" type="set" /> </BanterData>""", true)]
    [InlineData("""<BanterData> <BanterGroup banterID="idle" rate="often" /> </BanterData>""", false)]
    [InlineData("""<!DOCTYPE BanterData [<!ENTITY a "ha">]><BanterData> <BanterGroup banterID="&a;" /> </BanterData>""", false)]
    [InlineData("<BanterData>", false)]
    [InlineData("", false)]
    public void A_mod_may_bring_the_remarks_in_battle_and_a_wrong_table_is_none(string table, bool isTaken)
    {
        Pack("talk", ("Campaign/BanterData.xml", table));
        Start();
        // The mod's table has a single group, so a count of 1 tells it from the game's own.
        Assert.Equal(isTaken, new SceneObject("Talk").Add<BanterSystem>().banterData.banterGroups.Count == 1);
    }

    [Fact]
    public void Tables_of_one_name_get_on_and_a_row_without_its_story_is_none()
    {
        // No mod brings the story Socks/lost, so this row must be dropped. The other table has the
        // same file name in a deeper folder and must be read all the same.
        Pack("a", ("SceneConditions/Socks.csv", Columns + "Lost,Socks/lost,ENTER_PLACE,lost,,1/1-2/30"));
        Pack("b", ("SceneConditions/more/Socks.csv", Columns + "Again,Farmer/rozera_fence,ENTER_PLACE,again,,1/1-2/30"));
        Start();
        Assert.Null(EventScenesManager.Instance!.GetEventSceneByPath("Socks/lost"));
        Assert.Equal("again", EventScenesManager.Instance.GetEventSceneByPath("Farmer/rozera_fence")!.hasAlreadyPlayedCondition.HasPlayerVariable);
    }

    /// <summary>
    /// Components and properties that are not listed are left out and the picture is still shown. A
    /// wrong value, a scale that is huge or no number, a missing "Components" or broken JSON means
    /// no picture at all.
    /// </summary>
    [Theory]
    [InlineData("""{ "OBJ": { "Components": { "System.Diagnostics.Process": { "StartInfo": { "value": "sh" } }, "NotifUIController": {} } } }""", true)]   // neither exists for mods
    [InlineData("""{ "OBJ": { "Components": { "Image": { "clicked": { "value": "/ Quit" } } } } }""", true)]
    [InlineData("""{ "OBJ": { "Components": { "Image": { "Color": { "value": "not a colour" } } } } }""", false)]
    [InlineData("""{ "OBJ": { "Scale": "1e30,1,1", "Components": {} } }""", false)]
    [InlineData("""{ "OBJ": { "Scale": "NaN,1,1", "Components": {} } }""", false)]
    [InlineData("""{ "OBJ": { } }""", false)]
    [InlineData("""{ "OBJ": """, false)]
    public void A_moving_picture_has_only_what_is_listed_and_a_wrong_one_is_none(string config, bool isShown)
    {
        Pack("pond", ("AnimatedConfigs/Pond.txt", config));
        Start();
        var shown = ModdedCGUtils.TryGetCustomAnimatedCG("Pond", run!.Find("Title"));
        Assert.Equal(isShown, shown is not null);
        // Of a picture that is shown only Image may be left; without one the empty list passes.
        Assert.All(shown?.Components ?? [], component => Assert.IsType<Image>(component));
        // This way leads back to the very same file, and is still refused: a name with a path in
        // it is no name of a picture.
        Assert.Null(ModdedCGUtils.TryGetCustomAnimatedCG("../AnimatedConfigs/Pond", run.Find("Title")));
    }
}
