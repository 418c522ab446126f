using Fallowmere.Campaign;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Tutorial;

/// <summary>
/// The first battle, which teaches and cannot be lost. It is a battle like any other; beside it runs a list of steps that speak, point at one
/// skill after the other, and hold the fight while somebody talks. What is said stands in "CampaignStageDialogue0", by the names of the steps.
/// </summary>
public sealed class CampaignTutorialManager : LastEnabled<CampaignTutorialManager>
{
    const int Taunt = 0, Loot = 1, Heal = 2, Cheer = 3, BossPlace = 2;

    /// <summary>In the order of play: what a step does, and what it waits for.</summary>
    static readonly (string Name, Func<BattleLesson, IEnumerator<Wait>> Play)[] Steps =
    [
        ("phase11", lesson => lesson.Say()),
        ("phase12", lesson => lesson.Teach(Taunt)),
        ("phase13", lesson => lesson.HoldAfter(lesson.Battle.enemyPositions[0].AssignedCharacterController)),
        ("phase14", lesson => lesson.Say()),
        ("phase15", lesson => lesson.GoOnUntil(lesson.Battle.OnTurnEndEvent)),
        ("phase16", lesson => lesson.Say()),
        ("phase17", lesson => lesson.Teach(Loot, rests: Taunt)),
        ("phase18", lesson => lesson.HoldAfter(lesson.Battle.knight)),
        ("phase21", lesson => lesson.Say()),
        ("phase22", lesson => lesson.GoOnUntil(lesson.Battle.OnWaveStartEvent)),
        ("phase23", lesson => lesson.Say()),
        ("phase24", lesson => lesson.Teach(Heal)),
        ("phase31", lesson => lesson.GoOnUntil(lesson.Battle.OnTurnEndEvent)),
        ("phase31_2", lesson => lesson.Say()),
        ("phase31_3", lesson => lesson.LeaveToPlayer(but: Cheer)),   // that one comes next, and must be ready
        ("phase31_4", lesson => lesson.GoOnUntil(lesson.Battle.OnWaveStartEvent)),
        ("phase32", lesson => lesson.Say()),
        ("phase33", lesson => lesson.Teach(Cheer)),
        ("phase34", lesson => lesson.HoldAfter(lesson.Battle.knight)),
        ("phase35", lesson => lesson.Say()),
        ("phase36", lesson => lesson.HoldWarning()),
        ("phase36_2", lesson => lesson.SeeWarningOut()),
        ("phase41", lesson => lesson.Say()),
        ("phase41_2", lesson => lesson.GoOnUntil(lesson.Battle.OnWaveStartEvent)),
        ("phase42", lesson => lesson.Say()),
        ("phase43", lesson => lesson.Strike(BossPlace, lesson.Battle.knight, leaves: 1)),
        ("phase44", lesson => lesson.Say()),
        ("phase51", lesson => lesson.TeachLastCheer(Cheer)),
        ("phase52", lesson => lesson.HoldAfter(lesson.Battle.knight)),   // for good
        ("phase53", lesson => lesson.Say()),
        ("phase54", lesson => lesson.Strike(BossPlace, lesson.Battle.squire, leaves: 0)),
        ("phase55", lesson => lesson.Say()),
    ];

    /// <summary>The step under way.</summary>
    public string CurrentPhase { get; private set; } = "";

    protected override void OnStarted() => CampaignController.Needed.OnCampaignStateChangedEvent.Add(StartTutorialSequence);

    /// <summary>As soon as the player could choose.</summary>
    void StartTutorialSequence()
    {
        if (CampaignController.Needed is not { CampaignState: CampaignStates.SELECTING_ACTION } battle) return;
        battle.OnCampaignStateChangedEvent.Remove(StartTutorialSequence);
        StartRoutine(Run(new(battle)));
    }

    IEnumerator<Wait> Run(BattleLesson lesson)
    {
        foreach (var (name, play) in Steps)
        {
            CurrentPhase = lesson.Step = name;
            yield return Wait.For(play(lesson));
        }
        yield return Wait.For(lesson.Battle.m_CampaignUIController?.FadeTask(Color.Black, isFadeIn: true) ?? Nothing());
        if (GameStateManager.Instance?.GamePlayer is GamePlayer player) player.CampaignClearedStages = 0;   // developers come without one
        lesson.Battle.ExitCampaign();
    }

    static IEnumerator<Wait> Nothing()
    {
        yield break;
    }
}
