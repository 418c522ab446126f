/*
 * Plays the story scripts of the built bundle twice and compares what was said, with picture,
 * music and surroundings. A listener that Start registers writes each line and menu into the
 * shared list heard; Read clears that list, drives one story to its end and returns the list as
 * text. Tell sets the hour, place and sounds and starts a story in the running game, while
 * SeeAgain starts it through SceneReplay and prepares nothing. A story has to be told before it is
 * seen again, since the telling gives the text to compare with.
 */
using System.IO.Compression;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;
using Plotwick;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>Stories are told in one life, and seen again: each line, and what is seen and heard with it, must be the same.</summary>
public sealed class SeenAgainTests : IDisposable
{
    const string Town = "gameSceneV2";

    /// <summary>
    /// Kept apart from the run, because a second run starts in the same folder and must find what
    /// the first one left. It is deleted only after the run has let go of it.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    readonly List<string> heard = [];
    GameRun run;

    public SeenAgainTests() => run = Start();

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    GameRun Start()
    {
        var next = new GameRun(home, ($"scenes/{Town}.xml", GameRun.EmptyScene), ("scenes/mainMenuMobileScene.xml", GameRun.EmptyScene));
        next.OpenTitle();
        BlockSignals.OnCommandExecute.Add((_, command, _) =>
        {
            if (command is Say or Menu)
                heard.Add($"{command.Row}: {command.GetSummary()} ({BackgroundManager.Instance!.BGHolder!.Sprite?.Name}, {SoundService.Instance!.WantedMusic}, {SoundService.Instance.WantedSurroundings})");
        });
        return next;
    }

    static GameData Record => GameUtility.GetGameData()!;
    static VNDataManager Story => VNDataManager.Instance!;

    /// <summary>With the same answers whenever the same has been said. Who has read it leaves.</summary>
    string Read()
    {
        heard.Clear();
        PlayUntil(() => VNManager.Instance is not null);
        PlayUntil(() =>
        {
            if (MenuDialog.GetMenuDialog() is { IsAsking: true, list: { } options })
            {
                SceneObject[] shown = [.. options.Rows.Where(option => option.ActiveInHierarchy)];
                // The answer depends on nothing but how much has been heard: after 7 entries, 3
                // options give index 7 % 3 = 1. Two equal readings therefore take the same
                // branches, and a difference early on may lead to others later.
                shown[heard.Count % shown.Length].Need<Button>().Click();
            }
            else if (VNManager.Instance is { IsInstantSkip: false, VN_Status: not VN_STATUSES.ENDIING } story) story.ToggleInstaSkip();
            return VNManager.Instance is not { VN_Status: not VN_STATUSES.ENDIING };
        });
        // Leaves the story's scene, so that the wait at the start of the next reading is not met
        // by the manager of this one.
        run.Open(Town);
        return string.Join('\n', heard);
    }

    /// <summary>In long frames, as there are hundreds of stories.</summary>
    void PlayUntil(Func<bool> condition)
    {
        for (int frames = 0; !condition(); frames++)
        {
            // 500 frames of .1 seconds are about 50 seconds of game time, counted anew for each
            // wait.
            if (frames > 500) throw new TimeoutException("It goes no further than\n" + string.Join('\n', heard));
            run.Host.Frames(1, .1f);
        }
    }

    string Tell(string path, int hour, SpecificLocations place)
    {
        TimeDataContainer.Instance!.Load(new() { ["Month"] = 1, ["Day"] = 5, ["Hour"] = hour });
        PlayerDataContainer.Instance!.SetPlayerLocation(place);
        // Known sounds are set before the story starts, as they are part of each line until the
        // story changes them.
        SoundService.Instance!.PlayBGM("BGMSquireTheme");
        SoundService.Instance.PlaySurroundings("PlazaEvening");
        Story.LoadVNScene(path, loadScene: true);
        return Read();
    }

    string SeeAgain(string path)
    {
        SceneReplay.Begin(SceneDataContainer.Instance!.All.Single(scene => scene.scenePath == path));
        return Read();
    }

    [Fact]
    public void Each_story_is_as_it_was_told_later_in_this_life_in_the_next_one_and_after_a_fresh_start()
    {
        PlayerDataContainer.Instance!.SquireName = LocalizationService.GetLocalizedText("squireText");
        QLDataContainerManager.Instance!.StartNewGame();
        foreach (string choice in GameData.ChoicePrices.Keys) Record.SetChoiceUnlocked(choice);
        var told = new Dictionary<string, string> { [GameStories.Prologue] = Read() };
        var rows = EventScenesManager.Instance!.EventScenes.ToLookup(row => row.Path);
        // False sorts before true, so the jealousy stories come last. The sort is stable and keeps
        // the others in the order of their names.
        foreach (string path in Scripts().Except(told.Keys).OrderBy(path => rows[path].Any(row => row.hasAlreadyPlayedCondition.HasPlayerVariable.StartsWith("jealousy"))))   // others set off these
        {
            var row = rows[path].FirstOrDefault();
            // One hour after the story may start, kept within 6 to 23: a start at 23 gives 24 and
            // so 23. A script without a row is told at 20, on the plaza.
            told[path] = Tell(path, Math.Clamp(row?.eventDayCondition.StartHour + 1 ?? 20, 6, 23), row is { locationCondition: { IsConditionActive: true, TargetLocation: var place } } ? place : SpecificLocations.PLAZA);
        }

        List<string> wrong = [];
        // Every third story is seen again in each of three situations, so each is compared once:
        // in the same life, after a new game, and after a new start from the disk. Failures are
        // gathered, so that one run names them all.
        void Compare(int part) => wrong.AddRange(told.Keys.Where((_, i) => i % 3 == part).Where(path => SeeAgain(path) != told[path]));
        Compare(0);
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance.ManualLoad();
        Compare(1);
        run.Dispose();
        run = Start();
        Compare(2);
        Assert.Empty(wrong);
    }

    static IEnumerable<string> Scripts()
    {
        const string Folder = "generated/VNScenes/";
        using var bundle = ZipFile.OpenRead(Path.Combine(AppContext.BaseDirectory, "StreamingAssets/Bundles/resources"));
        // The names are copied into a finished list here, because the archive is closed on return.
        return [.. bundle.Entries.Select(entry => entry.FullName).Where(name => name.StartsWith(Folder)).Select(name => Path.ChangeExtension(name[Folder.Length..], null)).Order()];
    }

    /// <summary>Her second talk is not the first one, whatever has been noted since.</summary>
    [Fact]
    public void What_was_told_before_anybody_noted_how_begins_as_in_a_new_life()
    {
        const string Topic = "Nurse/giselle_topic1";
        // Only the start of the story is on record, and the story's own data already says that she
        // was asked. Telling it now gives the later talk, with the thumb; the replay has to give
        // the one with the whistle and the infirmary's morning sounds.
        Record.SetGlobalVariable($"[VNSCENE]{Topic}:Start", "1");
        Story.SetData("asked_giselle_topic1", true);
        Assert.Contains("thumb", Tell(Topic, 20, SpecificLocations.PLAZA));
        Assert.Matches("(?s)whistle.*InfirmaryMorning", SeeAgain(Topic));
    }
}
