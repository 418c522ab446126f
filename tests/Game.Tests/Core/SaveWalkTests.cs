using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

using Table = Dictionary<string, object?>;

/// <summary>
/// Somebody who plays, sleeps, keeps days, begins and opens games, fetches and signs in, in any order. Whatever he does, nothing vanishes
/// that was not announced, and no day that he has kept changes unless he writes over it.
/// </summary>
public sealed class SaveWalkTests : IDisposable
{
    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT, Steps = 45;

    /// <summary>Each moment of play has a number. It lies in a story variable, so that it is found wherever a save gets to.</summary>
    const string Moment = "second_morning";

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    readonly List<string> told = [];

    /// <summary>What was played before each moment.</summary>
    readonly Dictionary<int, int> comesFrom = [];
    HashSet<int> keptByPlayer = [];
    CloudSave? stored;
    GameRun run;
    int starts;

    public SaveWalkTests() => run = Start();

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    static QLDataContainerManager Game => QLDataContainerManager.Instance!;

    GameRun Start()
    {
        var next = new GameRun(home, ("scenes/vnScene.xml", GameRun.EmptyScene), ("scenes/gameSceneV2.xml", GameRun.EmptyScene), ("scenes/mainMenuMobileScene.xml", GameRun.EmptyScene));
        next.OpenTitle();
        next.Host.Frames(1, seconds: 3600 * ++starts);   // each run begins at the same hour, and two moments are never one
        return next;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void Nothing_vanishes_unannounced(int seed)
    {
        var dice = new Random(seed);
        Begin(3);
        for (int step = 0; step < Steps; step++)
        {
            int slot = dice.Next(1, 6);
            var saved = GameUtility.GetGameData()!.SavedSlots.Order().ToList();
            ((Action)(dice.Next(16) switch
            {
                < 4 => Play,
                < 6 => () => Sleep(keeps: false),
                < 8 => () => Sleep(keeps: true),
                8 => () => Begin(slot),
                < 12 => () => Open(saved[dice.Next(saved.Count)]),
                12 => Restart,
                13 => () => Fetch(isPlayedElsewhere: dice.Next(2) == 0),
                14 => () => SignInAgain(isPlayedElsewhere: dice.Next(2) == 0),
                _ => PlayWithoutAccount,
            }))();
            if (dice.Next(6) == 0) stored = Copy(CloudSave.Current());
        }
    }

    // ---- What he does ----

    void Play() => Do("plays", () => GoOn(hours: 1), goesOn: true);

    void Sleep(bool keeps) => Do(keeps ? "sleeps and saves" : "sleeps", () =>
    {
        GoOn(hours: 24, saves: !keeps);
        if (!keeps) return;
        SaveGame.Saves.GiveSlot();
        Game.UpdateSaveDataOnNewDay();
        run.Host.Frames(2);
        keptByPlayer.Add(Game.SaveSlot);
    }, goesOn: true, written: keeps ? Game.SaveSlot : 0);

    void Begin(int slot)
    {
        SaveGame.Saves.GiveSlot();
        SaveGame.WhatGivesWay(0, slot, out bool isLost);
        Do($"begins in {slot}", () =>
        {
            Game.StartNewGame(slot);
            run.Host.Frames(90);
            VNDataManager.Instance!.SetData(TownController.ReachedTown, true);
            comesFrom[comesFrom.Count + 1] = 0;
            VNDataManager.Instance.SetData(Moment, $"{comesFrom.Count}");
            Game.UpdateSaveDataOnNewDay();
            run.Host.Frames(2);
            keptByPlayer.Add(slot);
        }, isLost, written: slot);
    }

    void Open(int slot)
    {
        bool isLost = false;
        if (slot != Autosave)
        {
            SaveGame.Saves.GiveSlot();
            SaveGame.WhatGivesWay(slot, 0, out isLost);
        }
        int shown = Games()[slot];
        Do($"opens {slot}", () =>
        {
            Game.OpenGame(slot, () => Game.SetUpGame());
            run.Host.Frames(90);
        }, isLost);
        Assert.True(Games()[Autosave] == shown && (slot == Autosave || Game.SaveSlot == slot), string.Join("\n", told));
    }

    void Restart()
    {
        Do("starts again", () =>
        {
            run.Dispose();
            run = Start();
        });
        Open(Autosave);
    }

    void Fetch(bool isPlayedElsewhere)
    {
        if (Stored(isPlayedElsewhere) is not { } save) return;
        SaveGame.WhatGivesWay(0, 0, out bool isLost);
        int fetched = NumberOf(new(save.Game));
        Do("fetches", () => Exchange(() => StateFolder.Update(save)), isLost);
        Assert.True(Games()[Autosave] == fetched, string.Join("\n", told));
        Open(Autosave);
    }

    void SignInAgain(bool isPlayedElsewhere)
    {
        var save = Stored(isPlayedElsewhere);
        Do("signs in again", () => Exchange(() => StateFolder.HandOver(Keys(), save)));
        Open(Autosave);
    }

    /// <summary>Signs out, plays as somebody without an account, and comes back with what he has played.</summary>
    void PlayWithoutAccount()
    {
        var (own, kept, games) = (Keys(), keptByPlayer, Games());
        keptByPlayer = [];
        told.Add("signs out");
        Exchange(StateFolder.Clear);
        Begin(3);
        Play();
        var played = Games().Values;
        told.Add("signs in");
        Exchange(() => StateFolder.HandOver(own, null));
        keptByPlayer = kept;
        Check(games, isLost: false, goesOn: false, written: 0);
        Assert.All(played, moment => Assert.Contains(moment, Games().Values));
        Open(Autosave);
    }

    // ---- How ----

    void GoOn(int hours, bool saves = true)
    {
        int last = int.Parse((string)VNDataManager.Instance!.GetData(Moment)!);
        comesFrom[comesFrom.Count + 1] = last;
        VNDataManager.Instance.SetData(Moment, $"{comesFrom.Count}");
        var now = TimeDataContainer.Instance!.CurrentDateTime;
        int hour = now.Hour + hours;
        TimeDataContainer.Instance.SetDateTime(new(0, now.Day + hour / 24, hours == 24 ? 6 : hour % 24, 0));
        if (saves) SaveGame.Instance!.SaveGameOnMove();
        run.Host.Frames(2);
    }

    /// <summary>What the server has of the player, perhaps from another device.</summary>
    CloudSave? Stored(bool isPlayedElsewhere)
    {
        if (stored is null) return null;
        var save = Copy(stored);
        if (!isPlayedElsewhere) return save;
        var game = new GamePlayer(save.Game);
        comesFrom[comesFrom.Count + 1] = NumberOf(game);
        game.VNVariableData![Moment] = $"{comesFrom.Count}";
        game.SavedAt++;
        return save with { Game = game.ToDict() };
    }

    static CloudSave Copy(CloudSave save) => CloudSave.Read(save.Pack()())!;

    /// <summary>What opens the account that plays now.</summary>
    static Table Keys()
    {
        var record = GameUtility.GetGameData()!;
        return new() { ["playerKey"] = record.playerKey, ["rTok"] = record.RefreshToken, ["salt"] = record.salt, ["iv"] = record.iv, ["loginType"] = (int)LOGIN_TYPES.EMAIL };
    }

    /// <summary>Between two runs, as far as files are concerned.</summary>
    static void Exchange(Action change)
    {
        Assert.True(StateFolder.Try(change));
        StateFolder.Finish();
        GameStateManager.Needed.GameData = null;
        GameLoader.Instance.LoadGameData();
    }

    static int NumberOf(GamePlayer game) => int.Parse(game.VNVariableData?.GetValueOrDefault(Moment) as string ?? "0");

    /// <summary>The moment that lies in each slot.</summary>
    static Dictionary<int, int> Games()
    {
        GameStateManager.Needed.FinishWrites();
        return SaveFile.Slots().ToDictionary(file => file.Slot, file => NumberOf(GamePlayerHandler.FindPlayer(file.Slot)!));
    }

    // ---- What must hold ----

    /// <param name="isLost">He has been told that he gives up what only the autosave holds.</param>
    /// <param name="goesOn">It is the same game still, at a later moment.</param>
    /// <param name="written">The slot that he writes on purpose.</param>
    void Do(string what, Action action, bool isLost = false, bool goesOn = false, int written = 0)
    {
        var before = Games();
        told.Add($"{what}{(isLost ? " and gives up" : "")}");
        action();
        Check(before, isLost, goesOn, written);
    }

    void Check(Dictionary<int, int> before, bool isLost, bool goesOn, int written)
    {
        var after = Games();
        told[^1] += ": " + string.Join(" ", after.Select(game => $"{game.Key}={game.Value}{(keptByPlayer.Contains(game.Key) ? "!" : "")}"));
        foreach (var (slot, moment) in before)
        {
            bool isThere = slot == Autosave ? isLost || goesOn || after.ContainsValue(moment) || before.GetValueOrDefault(written) == moment
                : slot == written || after.GetValueOrDefault(slot) is var now && (now == moment || !keptByPlayer.Contains(slot) && ComesFrom(now, moment));
            Assert.True(isThere, $"Moment {moment} of slot {slot} is gone:\n{string.Join("\n", told)}");
        }
    }

    bool ComesFrom(int moment, int earlier) => moment == earlier || moment > 0 && ComesFrom(comesFrom[moment], earlier);
}
