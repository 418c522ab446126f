/*
 * Checks that a reward claimed once reaches the kept days of the game it was claimed in, and
 * reaches them only once. The constructor signs in and starts a game in slot Kept; a test then
 * claims through Take, changes slots through Open or KeepIn, and compares snapshots from Have. The
 * services are reached through static instances, so the tests lean on the GameRun that the
 * constructor prepares and Dispose ends.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>What the account gives, it gives once; the days of a game that were kept before must not go without.</summary>
public sealed class KeptDayRewardTests : IDisposable
{
    const int Kept = 1, Other = 2;

    readonly GameRun run = GameRun.Begun("", ("scenes/vnScene.xml", GameRun.EmptyScene), ("scenes/gameSceneV2.xml", GameRun.EmptyScene));

    public KeptDayRewardTests()
    {
        run.SignIn();
        Game.StartNewGame(Kept);
        run.Play(1);
    }

    public void Dispose() => run.Dispose();

    static QLDataContainerManager Game => QLDataContainerManager.Instance!;

    /// <summary>
    /// The stacks are sorted so that their order in the satchel does not count, and the tuple
    /// compares by value. Two pieces of item 110 read "110x2".
    /// </summary>
    static (int Gold, int Energy, string Things) Have => (PlayerDataContainer.Instance!.Gold, EnergyDataContainer.Instance!.CurrentEnergy,
        string.Join(' ', InventoryDataContainer.Instance!.m_Items.Select(stack => $"{stack.ItemID}x{stack.Quantity}").Order()));

    /// <summary>
    /// Plays on after the claim so that answers can arrive, and insists on an empty journal: an
    /// entry still pending could pay later and spoil the next comparison.
    /// </summary>
    void Take(Action claim)
    {
        claim();
        run.Play(3);
        PopupService.Instance!.CloseAllPopups();
        run.Play(1);
        Assert.Empty(GemTransationService.Instance!.CurrentTransations);
    }

    void Open(int slot)
    {
        Game.OpenGame(slot, () => Game.SetUpGame());
        run.Play(1);
    }

    void KeepIn(int slot)
    {
        // The slot changes before the new day is saved, so the save lands there and the former
        // slot keeps its older day.
        Game.GoOnIn(slot);
        Game.UpdateSaveDataOnNewDay();
        run.Play(1);
    }

    /// <summary>
    /// The lambdas look up their services only when they run, because xUnit collects this list
    /// before the constructor has signed in.
    /// </summary>
    public static TheoryData<string, Action> Gifts => new()
    {
        { "letters", () => SquirePresentService.Instance!.ClaimAllPresents(() => { }) },
        { "daily gift", () => DailyRewardService.Instance!.GetDailyLogin(1) },
        { "free draw", () =>
        {
            // No market is open here, so the controller sits on a bare object, and its question
            // has to be answered before anything is drawn.
            new SceneObject("Chest").Add<GachaShopController>().RollDailyFree();
            GameLoop.Current.Scenes.Find<ConfirmationCanvasScript>()!.OnButton1Click();
        } },
        { "energy for gems", GemExchange.GiveEnergy },
        { "gold for gems", () => GemExchange.GiveGold(3) },
        { "achievement", () =>
        {
            Achievements.Unlock(77);
            AchievementService.Instance!.ClaimAchievements(AchievementService.Instance.All);
        } },
        { "missions", () =>
        {
            // Counts up to each mission's own threshold, so that the claim finds them fulfilled.
            foreach (var mission in DailyMissionService.Instance!.DailyMissions) Achievements.Count(mission.Counter, mission.MissionThreshold);
            DailyMissionService.Instance.ClaimMissions(DailyMissionService.Instance.DailyMissions);
        } },
    };

    [Theory, MemberData(nameof(Gifts))]
    public void Who_goes_back_to_a_kept_day_has_what_the_account_gave_him_since(string gift, Action claim)
    {
        var before = Have;
        Take(claim);
        var given = Have;
        // A claim that gave nothing would pass the comparisons below without proving anything.
        Assert.True(before != given, gift);
        PlayerDataContainer.Instance!.RemoveGold(100);   // on a day that he gives up
        SaveGame.Instance!.SaveGameOnMove();
        // A reward paid again on each opening would show from the second round on.
        for (int times = 0; times < 3; times++)
        {
            Open(Kept);
            Assert.Equal(given, Have);
        }
    }

    [Fact]
    public void Each_day_of_a_game_gets_everything_once_and_other_games_nothing()
    {
        KeepIn(Other);
        Take(() => SquirePresentService.Instance!.ClaimAllPresents(() => { }));
        Open(Kept);
        Take(() => GemExchange.GiveGold(2));
        // 1000 at the start, 50 from the letters and 20 from GiveGold(2) make 1070. The letters
        // were claimed in Other and the gold in Kept, so each slot has to catch up on what it
        // missed.
        foreach (int slot in new[] { Other, Kept, Other })
        {
            Open(slot);
            Assert.Equal(1070, Have.Gold);
        }
        Assert.Equal([Kept, Other], GameUtility.GetGameData()!.SavedSlots.Where(slot => slot < 100).Order());   // who only looks leaves no more days behind
        Game.StartNewGame(3);
        run.Play(1);
        // The new game has 1000 and these 10, while Kept must stay at 1070.
        Take(() => GemExchange.GiveGold());
        Open(Kept);
        Assert.Equal(1070, Have.Gold);
        Open(3);
        Assert.Equal(1010, Have.Gold);
    }

    [Fact]
    public void A_day_that_was_kept_before_the_first_present_has_it_too()
    {
        Game.StartNewGame();
        VNDataManager.Instance!.SetData(TownController.ReachedTown, true);
        SaveGame.Instance!.SaveGameOnMove();
        run.Play(1);
        SaveGame.Saves.GiveSlot();   // he has looked into the book of saves
        // Read before the claim, so the kept day is older than the gift.
        int kept = Game.SaveSlot;
        Take(() => GemExchange.GiveGold(3));
        var given = Have;
        Open(kept);
        Assert.Equal(given, Have);
    }

    /// <summary>As files from elsewhere have none.</summary>
    [Fact]
    public void A_day_without_a_name_for_its_presents_has_those_of_its_game()
    {
        foreach (int slot in new[] { Kept, SaveFolder.Autosave })
        {
            var game = GamePlayerHandler.FindPlayer(slot)!;
            // Emptied in both saves, so that neither can name its presents and the two must be
            // matched as one game.
            game["otherData"]!.Clear();
            SaveFile.Slot(slot).Write(Json.Write(game.ToDict()));
        }
        Open(SaveFolder.Autosave);
        Take(() => GemExchange.GiveGold(3));
        var given = Have;
        Open(Kept);
        Assert.Equal(given, Have);
    }
}
