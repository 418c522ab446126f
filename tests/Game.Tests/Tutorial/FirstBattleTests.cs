/*
 * Plays the first battle and the first limit break as a player would, with key presses and clicks
 * on a running game. The constructor loads a new game, each test begins a stage through
 * CampaignMap, and the loops then look at the battle and the lesson again and again to decide what
 * to press. The first battle ends when the scene changes to the story, while the limit break test
 * follows two flags. AwaitChoice and Read carry the latter from one turn to the next.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Tutorial;

public sealed class FirstBattleTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public FirstBattleTests()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
    }

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Looked up afresh at each use, and null until the battle is there, which is why the waits
    /// match it with a pattern.
    /// </summary>
    static CampaignController? Battle => CampaignController.Instance;

    /// <summary>Nobody can lose it, however weak or strong he comes, and whatever he does when he is free to choose.</summary>
    [Theory]
    [InlineData(1, 0, false, 9, "1600")]
    [InlineData(1, 2, true, 14, "1630")]
    [InlineData(10, 1, false, 17, "1930")]   // who sets out late is home late
    public void The_first_battle_teaches_four_skills_and_ends_in_the_story(int level, int skill, bool byKeys, int setsOut, string isBack)
    {
        TimeDataContainer.Instance!.SetDateTime(setsOut, 30);
        // Level 1 sums an empty range and trains nothing; level 10 gives 9 * 400 = 3600 to each
        // stat.
        foreach (var stat in Enum.GetValues<PlayerStats>()) PlayerDataContainer.Instance!.TrainStat(stat, Enumerable.Range(0, level - 1).Sum(_ => 1) * 400);
        CampaignMap.Begin(0);
        run.Play(1);
        var steps = new List<string>();
        var (withRemarks, withoutTaunt) = (new HashSet<string>(), new HashSet<string>());
        var hp = (Knight: 0, Squire: 0);
        // Looks four times per second of play. The loop has no time limit of its own: the
        // assertion on left ends it after 1200 rounds and names the phase that hangs.
        for (double left = 300; SceneService.Instance!.CurrentScene != VNDataManager.VNScene; left -= .25)
        {
            string step = CampaignTutorialManager.Instance?.CurrentPhase ?? "";
            Assert.True(left > 0, $"The lesson stays at {step}, {Battle?.CampaignState}");
            // Noted on a change only, so a phase that comes back later counts again towards the
            // 32.
            if (step != steps.LastOrDefault("")) steps.Add(step);
            if (Battle is { banterSystem.isActive: true }) withRemarks.Add(step);
            if (Battle is { m_CampaignUIController: { } hud } && hud.m_skillButtons[0].m_Button is { IsSwitchedOn: false }) withoutTaunt.Add(step);
            if (step == "phase44") hp.Knight = Battle!.knight!.CharacterData.HP;
            if (step == "phase55") hp.Squire = Battle!.squire!.CharacterData.HP;
            // One input a round, in this order: words are read first, then the lit spot is used,
            // and his own skill is chosen only when neither is in the way.
            if (Battle is { sayDialogue.IsPlaying: true }) run.Host.Press(Key.Space);
            else if (CircleMaskHandler.Instance is { Mask: true })
            {
                if (byKeys) run.Host.Press(Key.Enter);
                else run.Host.Click("Spotlight/Hole");
            }
            else if (step is "phase31_3" or "phase31_4") Battle?.SelectAction(skill);
            run.Play(.25);
        }
        Assert.Equal((32, 1, 0), (steps.Count, hp.Knight, hp.Squire));
        Assert.Equal(["phase51", "phase52"], withRemarks);
        // Superset asks for at least these four; Taunt may be switched off in other phases too.
        Assert.Superset(new HashSet<string> { "phase18", "phase21", "phase22", "phase23" }, withoutTaunt);
        Assert.DoesNotContain("phase31_3", withoutTaunt);
        Assert.Equal("Prologue11/campaign_after", VNDataManager.Instance!.SceneToLoad);
        Assert.Equal((0, isBack), (GameUtility.GetGamePlayer().CampaignClearedStages, TimeDataContainer.Instance.CurrentDateTime.GetTimeString()));
    }

    /// <summary>Two or three presses a second. Only some of them would fall between a turn and the words about it.</summary>
    public static TheoryData<int> Paces => [.. Enumerable.Range(20, 20)];

    [Theory]
    [MemberData(nameof(Paces))]
    public void Who_presses_on_and_on_is_told_of_what_he_sees(int framesBetween)
    {
        CampaignMap.Begin(0);
        var turns = new Dictionary<string, int>();
        run.Host.Until(() =>
        {
            if (Time.Frame % framesBetween == 0) run.Host.Press(Key.Enter);
            // TryAdd keeps the number of turns at which a phase was first seen. A phase that never
            // showed up makes the lookup at the end throw.
            if (Battle is { } battle && CampaignTutorialManager.Instance is { CurrentPhase: var step }) turns.TryAdd(step, battle.TurnsPassed);
            return SceneService.Instance!.CurrentScene == VNDataManager.VNScene;
        }, 400);
        Assert.Equal([0, 1, 2, 5, 6], new[] { "phase12", "phase17", "phase24", "phase33", "phase51" }.Select(step => turns[step]));
    }

    [Fact]
    public void The_first_limit_break_is_shown_and_talked_about_once()
    {
        PlayerDataContainer.Instance!.TrainStat(PlayerStats.STRENGTH, 4000);
        CampaignMap.Begin(15);
        AwaitChoice();
        Battle!.squire!.SetCharge(Battle.squire.CharacterData.MaxCharge);
        Battle.SelectAction(3);
        AwaitChoice();
        Assert.False(VNDataManager.Instance!.GetBool(LimitBreakTutorial.First));
        // Read always returns false, so it never ends the wait; it is called just to press on
        // while the mask is not yet up.
        run.Host.Until(() => CircleMaskHandler.Needed.Mask || Read());
        run.Play(.3);
        run.Host.Click("Spotlight/Hole");
        run.Play(.2);
        Assert.True(Battle.limitBreakMode && VNDataManager.Instance.GetBool(LimitBreakTutorial.First));
        Assert.False(Battle.m_CampaignUIController!.m_MobileLimitBreakPanel!.ActiveSelf);   // now he uses it
        run.Host.Click("Skills/Taunt");
        AwaitChoice();
        run.Host.Until(() => VNDataManager.Instance.GetBool(LimitBreakTutorial.Second) || Read());
        run.Play(.3);
        run.Host.Click("Skills/Cheer");   // and he is free to go on
    }

    void AwaitChoice()
    {
        // Waits first until the battle is busy. Without this, the choice that was just made would
        // still satisfy the second wait, and it would return at once.
        run.Host.Until(() => Battle is { CampaignState: CampaignStates.RESOLVING_ACTIONS or CampaignStates.TRANSISTIONING }, 10);
        run.Host.Until(() => Battle is { CampaignState: CampaignStates.SELECTING_ACTION } || Read(), 60);
    }

    /// <summary>What is said now.</summary>
    bool Read()
    {
        if (Battle is { sayDialogue.IsPlaying: true }) run.Host.Press(Key.Space);
        return false;
    }
}
