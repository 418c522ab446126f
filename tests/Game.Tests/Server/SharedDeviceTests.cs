/*
 * Lets three players take eight turns on one device, led by seeded dice, and compares what the
 * game finds with the test's own books. A turn checks the player's saves and opens his autosave,
 * does six to twelve deeds, some of them on a full disk, gives late writes time, perhaps restarts
 * the machine, and hands over to another player. The books are stories, gems and open, the story
 * being played; they must change together with the game, or the next Check fails for no fault of
 * the game. told logs the steps for the failure messages.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

/// <summary>
/// Two accounts and a guest play in turns on one device. Slot 3 can never be written, the disk is full for a while, and the machine stops now
/// and then. Each finds his own games, days, presents and gems again, and nobody else's.
/// </summary>
public sealed class SharedDeviceTests : AccountTest
{
    /// <summary>
    /// Nobody is the gold of a save that has none. -1 / 1000 is 0 and stories begin at 1000, so
    /// Check finds no story for such a save and fails.
    /// </summary>
    const int Turns = 8, Refusing = 3, Present = 92, Nobody = -1;
    const string Guest = "";

    static readonly string[] Players = [Guest, "ann@farm.example", "ben@farm.example"];

    /// <summary>A game is known by its gold: its number in thousands, and each moment of it has another one.</summary>
    sealed class Story
    {
        /// <summary>
        /// Last is the gold after the latest move, Kept the gold at the latest sleep, and Presents
        /// the number of items granted so far.
        /// </summary>
        public int Last, Kept, Presents;
    }

    readonly Dictionary<string, List<Story>> stories = Players.ToDictionary(player => player, _ => new List<Story>());
    readonly Dictionary<string, int> gems = [];
    readonly List<string> told = [];
    string playing = Guest;
    Story? open;
    int begun;

    static QLDataContainerManager Game => QLDataContainerManager.Instance!;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nobody_loses_anything_or_sees_what_is_not_his(int seed)
    {
        var dice = new Random(seed);
        ComeAsGuest();
        foreach (string address in Players.Where(player => player != Guest))
        {
            ServerService.Register(0, LoginDataModel.EmailRegister(address, Password));
            ServerService.Register(0, LoginDataModel.EmailLogin(address, Password));   // they have played elsewhere before
        }
        run.Play(1);
        for (int turn = 0; turn < Turns; turn++)
        {
            told.Add($"{playing} plays");
            // A directory under the name of the file to be written keeps slot 3 from being
            // written. Doing it again each turn does no harm, as CreateDirectory accepts one that
            // exists.
            Directory.CreateDirectory(InTheWayOf($"{Refusing}"));
            Check();
            for (int step = 0; step < 6; step++)
            {
                bool isFull = dice.Next(4) == 0;
                if (isFull) FillDisk(true);
                Do(dice);
                if (dice.Next(2) == 0) Do(dice);
                if (isFull) FillDisk(false);
            }
            run.Play(6);   // what could not be written is tried again
            // Noted after the wait and before the machine may stop, because the Check after a
            // restart already compares with it.
            gems[playing] = Game.Gems;
            if (dice.Next(3) == 0) StopMachine();
            GoOverTo(Players.Where(player => player != playing).ElementAt(dice.Next(2)));
        }
    }

    void Do(Random dice)
    {
        // Without an open game the other deeds have nothing to work on, so one is begun. Otherwise
        // 0 to 6 is drawn, and as 5 and 6 both land in default, plain play is twice as likely as
        // any other deed.
        switch (open is null ? 0 : dice.Next(7))
        {
            case 0:
                Begin(dice.Next(1, 5));
                break;
            case 1:
                Open(stories[playing][dice.Next(stories[playing].Count)]);
                break;
            case 2:
                told.Add("gets a present");
                GemTransationService.Instance!.Grant([new(REWARD_TYPES.ITEM, Present)]);
                open!.Presents++;
                run.Play(1);
                break;
            case 3:
                told.Add("spends gems");
                GemExchange.GiveEnergy();
                run.Play(1);
                break;
            case 4:
                GoOn();
                Game.UpdateSaveDataOnNewDay();
                open!.Kept = open.Last;
                told.Add($"sleeps and saves {open.Kept} in {Game.SaveSlot}");
                break;
            default:
                GoOn();
                told.Add($"plays to {open!.Last}");
                break;
        }
        run.Play(.2);
        PopupService.Instance!.CloseAllPopups();
        run.Play(.5);
    }

    void GoOn()
    {
        // The gold rises before the save, so that the file holds the same number as Last: 2000
        // becomes 2001 in both.
        PlayerDataContainer.Instance!.AddGold(1);
        open!.Last++;
        SaveGame.Instance!.SaveGameOnMove();
    }

    /// <summary>As from the book of saves. Who is asked whether he gives up a game does not.</summary>
    bool Leave(int opened, int promised, Action then)
    {
        bool isLeft = false;
        // isLeft is read as soon as MakeRoom returns, so a callback in a later frame would count
        // as a refusal.
        SaveGame.MakeRoom(opened, promised, () => isLeft = true);
        if (isLeft) then();
        told.Add(isLeft ? "  leaves the other one" : "  stays, as it cannot be written");
        return isLeft;
    }

    void Begin(int slot)
    {
        if (GameUtility.GetGameData()!.ContainsSaveData(slot)) return;
        told.Add($"begins in {slot}");
        Leave(0, slot, () =>
        {
            Game.StartNewGame(slot);
            run.Play(1);
            // begun counts on across the players, so games get 1000, 2000, 3000 and so on, and a
            // thousand belongs to one player. A run has at most 8 * 6 * 2 = 96 deeds of at most
            // one gold each, so no game grows into the next thousand.
            int gold = ++begun * 1000;
            // What the new game starts with is taken away first, so that the gold is exactly the
            // number the story is known by.
            PlayerDataContainer.Instance!.RemoveGold(PlayerDataContainer.Instance.Gold);
            PlayerDataContainer.Instance.AddGold(gold);
            VNDataManager.Instance!.SetData(TownController.ReachedTown, true);
            Game.UpdateSaveDataOnNewDay();
            stories[playing].Add(open = new() { Last = gold, Kept = gold });
        });
    }

    void Open(Story story)
    {
        if (story == open) return;
        // The autosave is passed over, because a game that was left must be found in a numbered
        // slot with its latest move. If none has it, FirstOrDefault gives 0 and the assertion
        // below fails.
        int slot = Record.SavedSlots.FirstOrDefault(slot => slot != GameConstants.GAME_AUTOSAVE_SAVE_SLOT && SaveGame.Saves.Find(slot) is { } game && GoldOf(game) == story.Last);
        Assert.True(slot > 0, $"{Told}\n{story.Last} is nowhere");
        told.Add($"opens {story.Last} in {slot}");
        Leave(slot, 0, () =>
        {
            Game.OpenGame(slot, () => Game.SetUpGame());
            run.Play(1);
            open = story;
            Assert.True(story.Last == PlayerDataContainer.Instance!.Gold, Told);
            AssertPresents();
        });
    }

    void AssertPresents() => Assert.True(open!.Presents == (InventoryDataContainer.Instance!.GetItem(Present)?.Quantity ?? 0), Told);

    static int GoldOf(GamePlayer game) => game.MCData?["GOLD"] as int? ?? Nobody;

    /// <summary>All of his is there, and nothing else.</summary>
    void Check()
    {
        var found = Record.SavedSlots.Select(GoldIn).ToList();
        told.Add($"  finds {string.Join(" ", Record.SavedSlots.Select(slot => $"{slot}={GoldIn(slot)}"))}, {Game.Gems} gems");
        // The two moments may lie in different slots, say 2003 in one and 2001 in another, and
        // both must be there.
        Assert.True(stories[playing].All(story => found.Contains(story.Last) && found.Contains(story.Kept)), Told);
        // Whole division leaves the number of the game, 2003 / 1000 = 2, so an older moment of his
        // own game passes and a game of another player fails.
        Assert.True(found.All(gold => stories[playing].Exists(story => gold / 1000 == story.Last / 1000)), Told);
        // At a player's first check no gems are noted yet; the default is then the present count,
        // and the comparison holds.
        Assert.True(gems.GetValueOrDefault(playing, Game.Gems) == Game.Gems, Told);
        // If there are no saves it stays null, and the next deed begins a game.
        open = null;
        if (found.Count == 0) return;
        Game.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, () => Game.SetUpGame());
        run.Play(1);
        // Single throws unless exactly one story has this gold, so the autosave must hold the
        // latest move of one of his games.
        open = stories[playing].Single(story => story.Last == PlayerDataContainer.Instance!.Gold);
        AssertPresents();
    }

    string Told => string.Join("\n", told);

    /// <summary>No file can be written.</summary>
    void FillDisk(bool isFull)
    {
        told.Add(isFull ? "the disk is full" : "the disk has room");
        // Directory.Delete throws when the directory is missing, so a call with false must follow
        // one with true. Slot 3 is left out of the clearing and stays blocked.
        foreach (string file in Enumerable.Range(1, 30).Append(GameConstants.GAME_AUTOSAVE_SAVE_SLOT).Select(slot => $"{slot}").Append(SaveFile.RecordName).Append(SaveFile.SummariesName))
            if (isFull) Directory.CreateDirectory(InTheWayOf(file));
            else if (file != $"{Refusing}") Directory.Delete(InTheWayOf(file));
    }

    string InTheWayOf(string file) => Path.Combine(home, $"State/v11/gameState{file}.new");

    void StopMachine()
    {
        told.Add("the machine stops");
        run.StopMachine();
        // The new run must take the place of the old one before the title is awaited, since the
        // later steps work on this field.
        run = Start();
        AwaitTitle();
        Check();
    }

    void GoOverTo(string player)
    {
        told.Add($"{(player == Guest ? "the guest" : player)} comes");
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        run.Play(1);
        while (IsShown<ConfirmationCanvasScript>()) Click("ConfirmationCanvas/Panel/Buttons/Yes");
        // playing still names the one who leaves and decides whether there is an account to sign
        // out of. It changes last, and from then on Check and Do use the books of the newcomer.
        if (playing == Guest) GoOverToAccount(player);
        else
        {
            SignOut();
            if (player == Guest) ComeAsGuest();
            else ComeBack(player);
        }
        playing = player;
    }
}
