/*
 * Runs one training of a skill from choice to result. LoadTrainingWindow fixes the skill and picks
 * a tier, and UpdateTrainingType makes that tier current, remembers it and shows its outcome on a
 * copy of the stat. Train checks the refusals and starts AnimateTrain, which books gold,
 * experience and time first, and only then shows the pictures until time runs out or Hurry is
 * called. The result window follows, and CloseTrainResultWindow opens the choices again unless a
 * story takes over. The skill's number indexes the Skills table, so both must keep the same order.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Where the squire trains a skill: he chooses how hard, sees himself at it for a few seconds, and what came of it.</summary>
public sealed class TrainingWindow2Handler : Popup
{
    /// <summary>
    /// Shared by the clock, the bar and the waiting in AnimateTrain, so that they run equally long.
    /// </summary>
    const float TrainingSeconds = 5;

    /// <summary>By skill: the beginning of its texts, its name, where the last choice is kept, and what the squire says to it.</summary>
    static readonly (string Short, string Name, string Description, string Remembered, TrackedStats_Achievements Counter, string TrainVA)[] Skills =
    [
        ("STR", "strengthText", "trainStrDescriptionText", "StrTrainType", TrackedStats_Achievements.MAX_STR, "VA_Squire_Hup"),
        ("INT", "intelligenceText", "trainIntDescriptionText", "IntTrainType", TrackedStats_Achievements.MAX_INT, "VA_Squire_Hm"),
        ("CHA", "charismaText", "trainChaDescriptionText", "ChaTrainType", TrackedStats_Achievements.MAX_CHA, "VA_Squire_Ahem"),
    ];

    /// <summary>From the easiest to the hardest, each with its toggle.</summary>
    public List<StatusTime> tiers = [];
    /// <summary>
    /// Paired with tiers by index: button i shows tier i, so there must be at least as many tiers
    /// as buttons. The tiers may not be empty, as StatusTime.Allowed falls back to the first.
    /// </summary>
    public List<TrainingButton> tierButtons = [];

    public LocalizeText? statText, trainingDescription;
    public Label? timeEndText, durationText, playerGoldText, prevStatText, projStatText;
    /// <summary>
    /// The first bar shows the projected gain and runs during training; the second only shows the
    /// state reached.
    /// </summary>
    public EXPBar expBar = new(), resultExpBar = new();
    public Image? trainAnimBG, TrainingResultImage;
    public FrameByFrameAnimation? trainAnimSprite;
    public CanvasGroup? choices;

    /// <summary>Over all while he trains: a click has seen enough.</summary>
    public Button? hurryButton;

    public SceneObject? TrainingResultWindow;
    public Label? resultHeader, resultIncreaseReport, resultSubText;
    public Button? resultButton;

    /// <summary>Once after each training.</summary>
    public readonly GameEvent TrainAnimationEnd = new();

    /// <summary>
    /// The tier that Train will use. UpdateTrainingType replaces it, also when ShowTiers calls it
    /// after a training.
    /// </summary>
    StatusTime trainingSettings = new();
    bool isHurried;

    public static TrainingWindow2Handler? Instance => Find<TrainingWindow2Handler>();

    /// <summary>He is at it, and seen.</summary>
    public bool IsTraining => hurryButton is { IsActive: true };

    /// <summary>
    /// Null when there is no player data; then the tiers show as locked, and Train does nothing.
    /// </summary>
    public PlayerStat? CurrentStat { get; private set; }
    public PlayerStats PlayerStatToTrain { get; private set; }

    static string RememberedKey(PlayerStats stat) => GameData.PLAYER_PREFS_VERSION + Skills[(int)stat].Remembered;

    // ---- Choosing ----

    public void LoadTrainingWindow(PlayerStats stat)
    {
        (PlayerStatToTrain, CurrentStat) = (stat, PlayerDataContainer.Instance?.GetStat(stat));
        var skill = Skills[(int)stat];
        if (statText is not null) statText.Key = skill.Name;
        if (trainingDescription is not null) trainingDescription.Key = skill.Description;
        if (trainAnimBG is not null) trainAnimBG.Sprite = Picture(BackgroundManager.CurrentTimeOfDay == DayStatuses.EVENING ? "BG_EVENING" : "BG");
        TrainingResultWindow?.SetActive(false);
        hurryButton?.Object.SetActive(false);
        ShowFrames(TrainingTypes.NONE);
        // Takes the hardest tier that is neither above the remembered one nor above the squire's
        // level. With LARGE remembered, and tiers that open at levels 0, 5 and 10, a squire of
        // level 6 gets MEDIUM.
        ShowTiers(StatusTime.Allowed(tiers, (TrainingTypes)Preferences.Current.GetInt(RememberedKey(stat)), CurrentStat?.Level ?? 0));
        Open(CloseTraining);
    }

    void ShowTiers(StatusTime chosen)
    {
        for (int i = 0; i < tierButtons.Count; i++)
        {
            var tier = tiers[i];
            // Without a stat the comparison with null is false, so the button is locked.
            tierButtons[i].Show(tier, isOpen: tier.level <= CurrentStat?.Level, isChosen: tier == chosen);
        }
        // The toggle is set silently, so the details are brought up to date by this direct call.
        UpdateTrainingType((int)chosen.trainingType);
    }

    /// <summary>Shows what this kind of training would do.</summary>
    public void UpdateTrainingType(int type)
    {
        // An unknown type changes nothing: the earlier tier stays current and remembered.
        if (CurrentStat is not { } stat || TimeDataContainer.Instance is not { } clock || tiers.Find(tier => (int)tier.trainingType == type) is not { } chosen) return;
        trainingSettings = chosen;
        // This also runs for a tier that Allowed chose, so an easier fallback replaces the
        // remembered kind.
        Preferences.Current.SetInt(RememberedKey(PlayerStatToTrain), type);
        int gain = chosen.ModifiedStatValue;
        // AddExp changes the stat it is called on, so the forecast is made on a copy and the real
        // one stays as it is.
        var projected = Copy(stat);
        projected.AddExp(gain);
        expBar.UpdateBar(stat, projected, gain);
        Write(playerGoldText, $"{PlayerDataContainer.Instance?.Gold}");
        Write(timeEndText, (clock.CurrentDateTime + chosen.trainTime).GetTimeString(useMilitary: false));
        Write(durationText, MedivalDateTime.ConvMinsToTimeString(chosen.trainTime));
        Write(prevStatText, LevelText(stat));
        Write(projStatText, projected.Level > stat.Level ? LevelText(projected) : "");
    }

    // ---- Training ----

    public void Train()
    {
        if (CurrentStat is not { } stat || PlayerDataContainer.Instance is not { } player || TimeDataContainer.Instance is not { } clock) return;
        // The first reason that applies is the one told: highest level, then the day, then gold. A
        // training of 60 minutes is refused when only 30 are left of the day, except in the
        // tutorial.
        string? refusal = stat.isMaxLevel ? $"trainMax{Skills[(int)PlayerStatToTrain].Short}{Chance.Rules.Next(1, 3)}Text"
            : !TutorialManager.IsTutorial && !(clock.CurrentDateTime + trainingSettings.trainTime).IsSameDay(clock.CurrentDateTime) ? "takeEasyText"
            : player.Gold < trainingSettings.trainCost ? "notEnoughGoldText"
            : null;
        if (refusal is null) StartRoutine(AnimateTrain(stat, player, clock));
        else TownController.Needed.Narrate(refusal);
    }

    /// <summary>
    /// Everything that counts is booked before the first yield, so hurrying only shortens what is
    /// seen.
    /// </summary>
    IEnumerator<Wait> AnimateTrain(PlayerStat stat, PlayerDataContainer player, TimeDataContainer clock)
    {
        // TrainStat is expected to change this same stat object, so the old state must be copied
        // first; the bar and the result compare the two.
        var before = Copy(stat);
        // Held here because ShowTiers below may put another tier into trainingSettings before the
        // result is reported.
        var tier = trainingSettings;
        player.RemoveGold(tier.trainCost);
        Write(playerGoldText, $"{player.Gold}");
        // Comes before the clock moves, because EventIndicatorScript reads the stat again when the
        // time is updated.
        player.TrainStat(PlayerStatToTrain, tier.ModifiedStatValue);
        clock.AddTime(tier.trainTime, TrainingSeconds);
        AnalyticsService.Instance?.TrainingProgress($"{PlayerStatToTrain}", $"{tier.trainingType}", player.Gold, stat.Level, stat.CurrentExp);

        SoundService.Instance?.PlaySFX(Skills[(int)PlayerStatToTrain].TrainVA);
        ShowFrames(tier.trainingType);
        expBar.Animate(before, stat, TrainingSeconds);
        // Stays locked under the result window too, until CloseTrainResultWindow releases it.
        if (choices is not null) choices.interactable = false;
        // From here on IsTraining holds, and CloseTraining hurries instead of closing.
        hurryButton?.Object.SetActive(true);
        hurryButton?.Select();
        // A hurried training leaves this true; without the reset the next one would end at once.
        isHurried = false;
        double end = Time.Now + TrainingSeconds;
        yield return Wait.Until(() => isHurried || Time.Now >= end);

        NewTownPlacesController.Instance?.FollowClock();
        hurryButton?.Object.SetActive(false);
        ShowFrames(TrainingTypes.NONE);
        Achievements.Reach(Skills[(int)PlayerStatToTrain].Counter, stat.Level);
        // A new level may have opened tiers, so the buttons are drawn again while the kind just
        // trained stays chosen. The way through UpdateTrainingType to UpdateBar also stops a bar
        // still running after a hurry.
        ShowTiers(StatusTime.Allowed(tiers, tier.trainingType, stat.Level));
        UpdateTrainingResultWindow(before, stat, tier.ModifiedStatValue);
        TrainAnimationEnd.Invoke();
    }

    public void Hurry() => isHurried = true;

    /// <summary>
    /// Only a higher level counts as success; otherwise the experience gained is reported, so the
    /// gain must be that of the tier trained.
    /// </summary>
    void UpdateTrainingResultWindow(PlayerStat before, PlayerStat now, int gain)
    {
        bool isLevelUp = now.Level > before.Level;
        SoundService.Instance?.PlaySFX(isLevelUp ? "SFX_Training_Success" : "SFX_Training_Fail");
        SoundService.Instance?.PlaySFX(isLevelUp ? "VA_Squire_Ha" : "VA_Squire_Phew");
        if (TrainingResultImage is not null) TrainingResultImage.Sprite = Picture(isLevelUp ? "LEVELUP_RESULT" : "NOCHANGE_RESULT");
        Write(resultHeader, Text(isLevelUp ? "congratsText" : "nothingHappenedText"));
        Write(resultIncreaseReport, isLevelUp ? $"{Text(Skills[(int)PlayerStatToTrain].Name)}: {before.Level} → {now.Level}" : $"{Text("gainedText")} {gain} {Text("EXPText")}");
        Write(resultSubText, isLevelUp ? WhatItBrings(before, now) : Text("grindGoodText"));
        resultExpBar.UpdateBar(now);
        TrainingResultWindow?.SetActive(true);
        resultButton?.Select();
        EventSystem.Current.HoldClicks();
    }

    /// <summary>What the new level is worth in battle.</summary>
    string WhatItBrings(PlayerStat before, PlayerStat now)
    {
        // Strength and intelligence are shown for both fighters, and the remaining skill only as
        // Dizi's attack.
        return PlayerStatToTrain switch
        {
            PlayerStats.STRENGTH => OfBoth(QLUtilities.GetHP, "hpText"),
            PlayerStats.INTELIGENCE => OfBoth(QLUtilities.GetHeal, "healingText"),
            _ => Line("diziText", QLUtilities.GetAtk, "attackText"),
        };

        string OfBoth(Func<CampaignCharacter, PlayerStat?, int> worth, string what) =>
            $"{Line("squireText", stat => worth(CampaignCharacter.SQUIRE, stat), what)}\n{Line("diziText", stat => worth(CampaignCharacter.DIZI, stat), what)}";
        // Applies the same formula to the old and the new stat; OfBoth has already fixed whose
        // worth it is.
        string Line(string who, Func<PlayerStat?, int> worth, string what) => $"{Text(who)}: {worth(before)} → {worth(now)} {Text(what)}";
    }

    // ---- Leaving ----

    public void CloseTrainResultWindow()
    {
        // A story that the training has made possible goes first. If one plays, the result window
        // and the locked choices are left as they are.
        if (EventScenesManager.Instance is { } stories)
        {
            stories.GetPossibleTrainginEndEventScenes();
            if (stories.PlayTopMostEvent(didFade: false, willSlowFade: false)) return;
        }
        TrainingResultWindow?.SetActive(false);
        if (choices is not null) choices.interactable = true;
    }

    /// <summary>Escape closes what is on top, and never cuts a training short.</summary>
    public void CloseTraining()
    {
        // The order matters: a running training is hurried, then an open result is closed, and
        // only with neither does the window itself finish.
        if (IsTraining) Hurry();
        else if (TrainingResultWindow is { ActiveSelf: true }) CloseTrainResultWindow();
        else Finish();
    }

    /// <summary>
    /// Callers of Close take the same steps, so one call may only hurry a training or close its
    /// result.
    /// </summary>
    public override void Close() => CloseTraining();

    // ---- Pictures ----

    void ShowFrames(TrainingTypes type)
    {
        const int Frames = 2;
        // Asks for names such as LIGHT_1 and LIGHT_2; pictures that are not found are dropped.
        trainAnimSprite?.PlayAnimationWithFrames(Enumerable.Range(1, Frames).Select(frame => Picture($"{type}_{frame}")).OfType<Sprite>());
    }

    /// <summary>
    /// The skill's enum name comes first, as in STRENGTH_LIGHT_1, so PlayerStatToTrain must be set
    /// before and renaming an enum value changes which picture is asked for.
    /// </summary>
    Sprite? Picture(string name) => AssetService.Instance?.LoadObjectFromBundle<Sprite>(AssetBundleConstants.SPRITENV_ASSETS, $"{PlayerStatToTrain}_{name}");

    static string LevelText(PlayerStat stat) => $"{Text("levelAbbrText")} {stat.Level}";
    static PlayerStat Copy(PlayerStat stat) => new(stat.Level, stat.MaxLevel, stat.CurrentExp);
    static string Text(string key) => LocalizationService.GetLocalizedText(key);

    static void Write(Label? label, string text)
    {
        if (label is not null) label.Text = text;
    }
}

/// <summary>The choice of one kind of training.</summary>
public sealed class TrainingButton : Component
{
    public Label? costText;
    public SceneObject? coin, lockObj;

    /// <summary>With its price, or with the level that opens it.</summary>
    public void Show(StatusTime tier, bool isOpen, bool isChosen)
    {
        if (costText is not null) costText.Text = isOpen ? $"{tier.trainCost}" : $"{LocalizationService.GetLocalizedText("levelAbbrText")} {tier.level}";
        coin?.SetActive(isOpen);
        lockObj?.SetActive(!isOpen);
        if (Get<Toggle>() is not { } toggle) return;
        toggle.interactable = isOpen;
        // Only switches the chosen one on; the toggles of the others are not touched here.
        if (isChosen) toggle.SetSilently(true);
    }
}

/// <summary>Marks the way to a skill that the squire has never trained.</summary>
public sealed class EventIndicatorScript : Component
{
    public PlayerStats trainType;
    public SceneObject? marker;

    protected override void OnActivated()
    {
        Listen(TimeDataContainer.Instance?.OnTimeUpdated, (_, _) => Show());
        Show();
    }

    /// <summary>
    /// Both must hold: a skill at level 2 with 0 experience has been trained and gets no mark.
    /// Without player data the marker is hidden.
    /// </summary>
    void Show() => marker?.SetActive(PlayerDataContainer.Instance?.GetStat(trainType) is { Level: <= 1, CurrentExp: 0 });   // as he began
}
