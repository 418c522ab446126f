/*
 * Damages a known good script at random and plays it through the real story scene, to show that no
 * script leaves the player stuck. Damage changes the text, Play loads it and runs rounds of
 * frames, and Press acts once a round like an impatient player. A counter raised by each executed
 * command measures progress. All scripts share one GameRun, so each has to leave the game fit for
 * the next.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>The scene of the writers' manual with random damage, played by somebody who presses whatever there is.</summary>
public sealed class StoryFuzzTests : IDisposable
{
    const int Scripts = 40;
    /// <summary>
    /// A round is a quarter of a second: one act of the player and then five steps.
    /// </summary>
    const float Step = 1 / 20f, Round = 5 * Step;

    /// <summary>Seconds in which something must happen, and after which a story that goes round and round is left alone.</summary>
    const float Patience = 40, Longest = 200;

    static readonly Key[] Keys = [Key.LeftControl, Key.A, Key.H, Key.Up, Key.Down, Key.Enter];
    /// <summary>
    /// Values that are empty, out of range, not numbers, in the wrong place or cut off in the
    /// middle.
    /// </summary>
    static readonly string[] Junk =
        ["", "0", "1", "-1", "99999999999", "1e30", "NaN", "abc", "Show", "Hide", "Rozera", "{x}", "{wc}", "{m=StartScene}", "{w=9999}", "a && (b", "End"];

    readonly GameRun run = new(("scenes/gameSceneV2.xml", GameRun.EmptyScene), ("scenes/mainMenuMobileScene.xml", GameRun.EmptyScene));
    int commands;

    public StoryFuzzTests()
    {
        run.OpenTitle();
        BlockSignals.OnCommandExecute.Add((_, _, _) => commands++);
    }

    public void Dispose() => run.Dispose();

    [Fact]
    public void However_damaged_a_script_is_the_story_goes_on_or_ends()
    {
        for (int seed = 0; seed < Scripts; seed++)
        {
            // The seed fixes both the damage and the key presses, so a script that fails can be
            // repeated by its number.
            var random = new Random(seed);
            string script = Damage(ScriptCheckTests.ManualScene, random);
            if (!Play(script, random)) Assert.Fail($"Nothing happens any more at {VNManager.Instance?.CurrentVNScene?.CurrentBlock?.ActiveCommand} in script {seed}:\n{script}");
        }
    }

    static string Damage(string script, Random random)
    {
        var rows = script.Split('\n').Select(row => row.Split('\t').ToList()).ToList();
        string[] keys = [.. ScriptKeys.All.Names];
        // One to four changes, each on top of those before it.
        for (int i = random.Next(1, 5); i > 0; i--)
        {
            int at = random.Next(rows.Count);
            var row = rows[at];
            int column = random.Next(row.Count);
            switch (random.Next(6))
            {
                case 0: rows.RemoveAt(at); break;
                // The copy must be a list of its own, or later damage to one row would also alter
                // the other.
                case 1: rows.Insert(random.Next(rows.Count), [.. row]); break;
                case 2: row.Insert(column, random.GetItems(Junk, 1)[0]); break;
                // A real command with eleven columns of junk gets past the lookup of names and
                // into the reading of its values.
                case 3: rows.Insert(at, [.. random.GetItems(keys, 1), .. random.GetItems(Junk, 11)]); break;
                // Takes the same column of another row, which gives likely values in the wrong
                // command; a shorter row gives an empty one.
                case 4: row[column] = rows[random.Next(rows.Count)].ElementAtOrDefault(column) ?? ""; break;
                default: row[column] = random.GetItems(Junk, 1)[0]; break;
            }
        }
        return string.Join('\n', rows.Select(row => string.Join('\t', row)));
    }

    bool Play(string script, Random random)
    {
        VNDataManager.Instance!.DynamicSceneRaw = script;
        VNDataManager.Instance.LoadVNScene("Farmer", "none", loadScene: true);
        // The scene needs a moment to change, or the loop below could end before the story has
        // begun.
        run.Host.Frames(2, Step);
        float quiet = 0;
        for (float played = 0; played < Longest && SceneService.Instance!.CurrentScene == VNDataManager.VNScene; played += Round)
        {
            int before = commands;
            Press(random);
            run.Host.Frames((int)(Round / Step), Step);
            // A single command in the round starts the count again. Without one, about 160 rounds
            // make up the 40 seconds of patience. A story still busy after 200 seconds counts as
            // alive.
            quiet = commands > before ? 0 : quiet + Round;
            if (quiet > Patience) return false;
        }
        // A broken script may leave a message open, which would stand in the way of the next one.
        PopupService.Instance!.CloseAllPopups();
        return true;
    }

    void Press(Random random)
    {
        // Does nothing while input is blocked, as a player could not do anything either.
        if (InputService.Instance!.blockObject.Live() is not null || EventSystem.Current.HoldsClicks) return;
        var options = run.Loop.Scenes.FindAll<MenuDialogChoice>();
        // Open choices come first. Otherwise one round in forty turns skipping on, but never off,
        // and one press in six is a random key instead of Space.
        if (options.Count > 0) run.Host.Click(options[random.Next(options.Count)].Object);
        else if (random.Next(40) == 0 && VNManager.Instance is { VN_Status: VN_STATUSES.RUNNING, IsInstantSkip: false } manager) manager.ToggleInstaSkip();
        else run.Host.Press(random.Next(6) == 0 ? Keys[random.Next(Keys.Length)] : Key.Space);
    }
}
