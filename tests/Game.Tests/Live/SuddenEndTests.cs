/*
 * Claims rewards and grants gold while answers get lost and runs are cut off, then counts gold,
 * gems and items to see that nothing is missing or paid double. Both tests share the folder home
 * and the field run: Crash stops the current run and signs in a new one over the same folder,
 * which goes on from what was written there. The first test draws its course from a seed, the
 * second stops after a given number of frames.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>Whatever is claimed at once, however many answers are lost and whenever the machine stops: all of it comes, once.</summary>
public sealed class SuddenEndTests : IDisposable
{
    const int Lives = 5;

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    GameRun run;

    public SuddenEndTests() => run = GameRun.SignedIn(home);

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    void Crash()
    {
        run.StopMachine();
        run = GameRun.SignedIn(home);
    }

    /// <summary>
    /// The services are looked up when a claim is called, so the same array serves the run that
    /// Crash puts in place.
    /// </summary>
    static readonly Action[] Claims =
    [
        () => SquirePresentService.Instance!.ClaimAllPresents(() => { }),
        () => AchievementService.Instance!.ClaimAchievements(AchievementService.Instance.All),
        () => DailyMissionService.Instance!.ClaimMissions(DailyMissionService.Instance.DailyMissions),
    ];

    public static TheoryData<int> Seeds => [.. Enumerable.Range(0, 12)];

    [Theory, MemberData(nameof(Seeds))]
    public void Nothing_is_lost_and_nothing_comes_twice(int seed)
    {
        const int keptDay = 1;
        // The seed fixes the draws, so a failing number can be run again with the same choices.
        var chance = new Random(seed);
        QLDataContainerManager.Instance!.GoOnIn(keptDay);
        QLDataContainerManager.Instance.UpdateSaveDataOnNewDay();
        Achievements.Unlock(77);
        Achievements.Unlock(79);
        // Counting up to the threshold completes the mission; otherwise there would be nothing to
        // claim.
        foreach (var mission in DailyMissionService.Instance!.DailyMissions) Achievements.Count(mission.Counter, mission.MissionThreshold);
        run.Play(.3);
        for (int life = 0; life < Lives; life++)
        {
            run.Wire.LosesAnswers = chance.Next(3) == 0;
            for (int claims = 0; claims < 4; claims++)
            {
                Claims[chance.Next(Claims.Length)]();
                // Half the time the next claim follows without a frame in between, while the one
                // before may still be under way.
                if (chance.Next(2) == 0) run.Host.Frames(chance.Next(1, 60));
                if (chance.Next(3) == 0) LoadingMessageCanvasScript.Instance?.Close();
            }
            run.Host.Frames(chance.Next(1, 90));
            Crash();
        }
        // The first round brings in what is still open after the last crash; the second would show
        // anything that can be paid twice.
        for (int times = 0; times < 2; times++)
        {
            foreach (var claim in Claims) claim();
            run.Play(8);
            PopupService.Instance!.CloseAllPopups();
            run.Play(1);
        }

        var missions = DailyMissionService.Instance!.DailyMissions.SelectMany(mission => mission.RewardList).ToLookup(reward => reward.RewardType, reward => reward.Quantity);
        for (int days = 0; days < 2; days++)   // of the day that was kept before all this the same holds
        {
            Assert.Equal((1000 + 50 + 100 + missions[REWARD_TYPES.GOLD].Sum(), 200 + 25 + 10 + missions[REWARD_TYPES.GEM].Sum(), 2 + missions[REWARD_TYPES.ITEM].Sum()),
                (PlayerDataContainer.Instance!.Gold, PlayerAccount.Gems, InventoryDataContainer.Instance!.m_Items.Sum(stack => stack.Quantity)));
            Assert.Empty(GemTransationService.Instance!.CurrentTransations);
            QLDataContainerManager.Instance!.OpenGame(keptDay, () => { });
        }
    }

    /// <summary>Whenever the machine stops, and although the player goes on with the other game first.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(6)]
    [InlineData(9)]
    [InlineData(60, true)]
    public void What_one_game_was_given_never_reaches_another(int frames, bool isAnswerLost = false)
    {
        const int given = 1, other = 2;
        // The order matters: slot 1 is loaded last, so it is the open game when the gold is given.
        foreach (int slot in new[] { other, given })
        {
            GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
            QLDataContainerManager.Instance!.SaveSlot = slot;
            QLDataContainerManager.Instance.ManualLoad();
            QLDataContainerManager.Instance.UpdateSaveDataOnNewDay();
            run.Play(1);
        }
        run.Wire.LosesAnswers = isAnswerLost;
        if (isAnswerLost) GemExchange.GiveGold(3);
        else GemTransationService.Instance!.Grant([new(REWARD_TYPES.GOLD, Quantity: 30)]);
        run.Host.Frames(frames);
        Crash();
        // Slot 2 is opened first, while the 30 gold may still be waiting, and must stay at 1000.
        // Slot 1 then has 1030, and the last look shows that nothing followed into slot 2.
        foreach (var (slot, gold) in new[] { (other, 1000), (given, 1030), (other, 1000) })
        {
            QLDataContainerManager.Instance!.OpenGame(slot, () => { });
            GemTransationService.Instance!.ValidateTransations();   // as the town does
            run.Play(1);
            Assert.Equal((slot, gold), (slot, PlayerDataContainer.Instance!.Gold));
        }
    }
}
