/*
 * Plays battles in the running game, with its scenes, popups, keys and sounds, where the rules
 * depend on what the screen does. GameRun holds the game; the tests open a scene or a part of one,
 * then drive it with Host.Until, which repeats a condition until it is true, often pressing a key
 * on the way. Fight and FightCharged bring a battle to its first choice, one with chosen enemies
 * and the other with a full charge. Services and data are reached through shared instances, so a
 * game is loaded first and the data is prepared before the scene that reads it opens.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;
using static Fallowmere.Campaign.CampaignSpriteStates;

namespace Fallowmere.Game.Tests.Campaign;

/// <summary>What is seen of the battles, as far as the rules lean on it.</summary>
public sealed class BattleScreenTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose() => run.Dispose();

    /// <summary>
    /// The lists of states to try for each kind of unit, and two that say what to expect.
    /// WithEffect and WithoutEnd are independent: CHEER1 is in both and tells only its effect, HURT
    /// is in neither and tells only its end. A new state has to be entered in them according to
    /// what its animation tells.
    /// </summary>
    static readonly CampaignSpriteStates[] Enemy = [ATTACK, HURT, KO, ABILITY, JUMP], Knight = [ATTACK, ATTACK2, HURT, KO, JUMP, CHARGE, CHARGEJUMP],
        Squire = [HURT, KO, ENDURE, CHARGE, LOOT, CHEER1, CHEER2, CHEER3, HEAL, TAUNT1, TAUNT2, JUMP, JUMP_IN, JUMP_OUT, LIMITBREAK_JUMP, LIMITBREAK_HEAL1, LIMITBREAK_HEAL2,
            LIMITBREAK_LOOT1, LIMITBREAK_LOOT2, LIMITBREAK_LOOT3],
        WithEffect = [ATTACK, ATTACK2, ABILITY, LOOT, CHEER1, CHEER2, CHEER3, HEAL, TAUNT1, LIMITBREAK_HEAL2, LIMITBREAK_LOOT2, LIMITBREAK_LOOT3],
        WithoutEnd = [ENDURE, CHARGE, CHARGEJUMP, CHEER1, CHEER2, CHEER3, LIMITBREAK_HEAL2, LIMITBREAK_LOOT2];   // last until something else is asked for

    /// <summary>Each mark that is missing would hold the battle for seconds.</summary>
    [Fact]
    public void Every_unit_tells_the_moments_for_which_the_rules_wait()
    {
        // Numbers without a mob give null, which OfType drops; units that share a sprite are tried
        // once.
        var units = Enumerable.Range(1, 40).Select(GameLoader.Instance.CampaignMapDataParser.GetMob).OfType<Mob>().Select(mob => mob.sprite).Distinct();
        foreach (string unit in units)
        {
            var visual = run.Loop.Templates.Find($"CampaignPrefabs/MobSpriteAnimations/{unit}AnimationTest")!.Copy(active: true).Need<CharacterSpriteController>();
            run.Host.Frames();
            foreach (var state in unit switch { "Squire" => Squire, "Knight" => Knight, _ => Enemy })
            {
                var told = new List<string>();
                // New events for each state, so that the listeners of the state before no longer
                // count. They must be in place before ChangeState.
                visual.OnEffectEvent = new();
                visual.OnAnimationEndEvent = new();
                visual.OnEffectEvent.Add(() => told.Add("effect"));
                visual.OnAnimationEndEvent.Add(ended => told.Add($"end of {(CampaignSpriteStates)ended}"));
                visual.ChangeState(state);
                run.Play(2.2);
                // ATTACK expects "effect end of ATTACK", in that order, since the marks are joined
                // as they come. CHARGE expects nothing, and TrimEnd then removes the space after
                // the colon on both sides. The unit's name is there to be read in a failure.
                string expected = $"{unit}: {(WithEffect.Contains(state) ? "effect " : "")}{(WithoutEnd.Contains(state) ? "" : $"end of {state}")}".TrimEnd();
                Assert.Equal(expected, $"{unit}: {string.Join(' ', told.Distinct())}".TrimEnd());
            }
            visual.Object.Destroy();
        }
    }

    [Theory]
    [InlineData(0, "1")]
    [InlineData(4, "5")]
    [InlineData(15, "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15")]
    public void Only_the_next_stage_can_be_fought_until_all_are_won(int cleared, string open)
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        ((GamePlayer)GameUtility.GetGamePlayer()).CampaignClearedStages = cleared;
        PopupService.Instance!.ShowCampaignMap(null);
        run.Host.Click(Await("Choice"));   // "Let’s go!"
        Await("Home");
        // The number after "Stage" is parsed so that the order is by value; as text, 10 would come
        // before 2.
        Assert.Equal(open, string.Join(' ', run.Host.Reachable().Select(control => control.Name).Where(name => name.StartsWith("Stage", StringComparison.Ordinal)).Select(name => int.Parse(name[5..])).Order()));

        SceneObject Await(string name)
        {
            SceneObject? found = null;
            run.Host.Until(() =>
            {
                // Pressed on every pass, before looking, so that talk in the way of the control is
                // read to its end.
                run.Host.Press(Key.Space);   // reads on
                return (found = run.Host.Reachable().Find(control => control.Name == name)) is not null;
            });
            return found!;   // Until has waited for it
        }
    }

    [Fact]
    public void A_condition_tells_its_numbers()
    {
        var told = GameLoader.Instance.StatusEffectData.statuses.ConvertAll(status => new StatusEffectObject(new() { stat = status.id, value1 = 15 }).GetConvertedDescription);
        // Picks the text by the number of the effect, which works only while the statuses are
        // listed in the order of the enum.
        Assert.Contains("15", told[(int)StatusEffect.Regeneration]);
        // A brace left over would be a placeholder that got no number.
        Assert.DoesNotContain(told, words => words.Contains('{'));
    }

    /// <summary>The real screen, with a player who taps at every frame.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(1, false)]
    public void Words_never_hold_a_battle(float rate, bool hasLines)
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        foreach (var stat in Enum.GetValues<PlayerStats>()) PlayerDataContainer.Instance!.GetStat(stat).Level = 10;
        var data = CampaignDataContainer.Instance!;
        data.Choose(7);   // has wolves, and one that heals: both are talked about
        // The lines of the stage are emptied before the scene opens, those of the banter after it,
        // because the banter system is reached through the controller of the open scene.
        if (!hasLines)
            foreach (var set in data.campaignStageDialogue!.dialogueSets.Concat(data.specialDialogues!.dialogueSets)) set.dialogues.Clear();
        run.Open(CampaignDataContainer.BattleScene);
        foreach (var group in CampaignController.Instance!.banterSystem!.banterData.banterGroups)
        {
            group.rate = rate;
            if (!hasLines) group.starterDialogues.Clear();
        }
        run.Host.Until(() =>
        {
            run.Host.Press(Key.Space);
            // Asks for the cheer at every pass, whether or not a choice is open, so turns follow
            // each other as fast as the battle lets them. The controller may be gone once the
            // scene changes, hence the question mark.
            CampaignController.Instance?.SelectAction(3);
            return SceneService.Instance!.CurrentScene == VNDataManager.VNScene;
        }, seconds: 600);
        Assert.True(data.campaignResult!.isVictory);
    }

    [Fact]
    public void An_easier_game_has_a_stronger_knight_in_every_battle_alike()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.CurrentDifficulty = DIFFICULTIES.EASY;
        // The second round would show more than 37 if the bonus were written into the data and
        // then added once more.
        for (int battle = 0; battle < 2; battle++)
        {
            CampaignDataContainer.Instance!.Choose(1);
            Assert.Equal(37, CampaignDataContainer.Instance.playerUnits[0].attack);
        }
    }

    [Fact]
    public void On_every_march_the_squire_is_seen_running_until_all_stand_in_their_places()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        for (int march = 0; march < 2; march++)   // from a screen, and out of another battle
        {
            CampaignMap.Begin(3);
            run.Host.Until(() => Popup.Find<RunningSquireLoadingScreen>() is not null, 2);
            run.Host.Until(() => Popup.Find<RunningSquireLoadingScreen>() is null, 5);
            Assert.Equal(2, CampaignController.Instance!.battleCharacters.Count);
            // Read comes second, so Space is pressed only while the choice has not come; it
            // returns false so that it never ends the wait itself.
            run.Host.Until(() => CampaignController.Instance.CampaignState == CampaignStates.SELECTING_ACTION || Read(), 60);
            Assert.Null(run.Loop.Scenes.Find("LoadingScreenCanvas"));
        }

        bool Read()
        {
            run.Host.Press(Key.Space);
            return false;
        }
    }

    /// <summary>
    /// The march is broken off while its loading screen is up, once towards the menu and once
    /// towards the battle scene. Two seconds later no canvas of it may be left.
    /// </summary>
    [Theory]
    [InlineData("mainMenuMobileScene")]
    [InlineData(CampaignDataContainer.BattleScene)]
    public void The_running_squire_does_not_outlast_a_march_that_is_given_up(string next)
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        CampaignMap.Begin(3);
        run.Host.Until(() => Popup.Find<RunningSquireLoadingScreen>() is not null, 2);
        run.Host.Frames(2);
        SceneService.Instance!.LoadScene(next);
        run.Play(2);
        Assert.Null(run.Loop.Scenes.Find("LoadingScreenCanvas"));
    }

    CampaignController Fight(params int[] mobs)
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        var data = CampaignDataContainer.Instance!;
        data.Choose(1);
        data.SelectedCampaignStage = new() { waves = [new() { units = [.. mobs.Select(mob => new Unit { mobID = mob })] }] };
        // Without the talk of the stage, the only words at the start are those of the banter.
        // Choose sets this field, so it is cleared afterwards.
        data.campaignStageDialogue = null;
        run.Open(CampaignDataContainer.BattleScene);
        var battle = CampaignController.Instance!;
        // Has to be done before the first choice, as the greeting of the wave falls into that
        // time.
        foreach (var group in battle.banterSystem!.banterData.banterGroups) group.rate = 1;
        // No key is pressed here, unlike in AwaitChoice, so a greeting is still running when the
        // battle is handed over.
        run.Host.Until(() => battle.CampaignState == CampaignStates.SELECTING_ACTION, seconds: 60);
        return battle;
    }

    /// <summary>
    /// The same enemy stands in the first place in one row and in the second in the other; only the
    /// first place brings a greeting.
    /// </summary>
    [Theory]
    [InlineData(3, 0, true)]
    [InlineData(0, 3, false)]
    public void A_wave_is_greeted_by_whoever_stands_in_front(int first, int second, bool isGreeted) =>
        Assert.Equal(isGreeted, Fight(first, second, 0, 0).banterSystem!.IsDialogPlaying);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_cuts_only_words_that_wait_for_it(bool autoPlay)
    {
        // An enemy in the second place is not greeted, so the words said below are the only ones.
        var battle = Fight(0, 3, 0, 0);
        battle.SayDialogue(new([new("Dizi", "Hm.", "")]), autoPlay, forcePlay: true);
        run.Play(.5);
        run.Host.Press(Key.Space);
        // Words that play by themselves go on after the tap, the others end with it. Two seconds
        // later the first kind must have ended too, without another key.
        Assert.Equal(autoPlay, battle.sayDialogue!.IsPlaying);
        run.Play(2);
        Assert.False(battle.sayDialogue.IsPlaying);
    }

    [Fact]
    public void Giving_up_is_a_defeat()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        var data = CampaignDataContainer.Instance!;
        data.Choose(1);
        run.Open(CampaignDataContainer.BattleScene);
        string lastWords = "", outcome = "";
        bool isStillAsked = false;
        run.Host.Until(() =>
        {
            run.Host.Press(Key.Space);
            // Taken once, at the first pass where the battle is over and somebody speaks, because
            // the next scene takes the controller and its texts away.
            if (lastWords == "" && CampaignController.Instance is { CampaignState: CampaignStates.END, sayDialogue: { IsPlaying: true } talk } battle)
            {
                lastWords = talk.m_textbox.Text;
                outcome = battle.m_CampaignUIController!.m_WaveTransitionController!.m_Text2!.Text;
                isStillAsked = battle.m_CampaignUIController.m_ReportPanel!.ActiveSelf;
            }
            // Says yes as soon as the question is there, and asks for the retreat only while no
            // popup is open, so that questions do not pile up.
            if (run.Host.Reachable().Find(control => control.Path == "ConfirmationCanvas/Panel/Buttons/Yes") is { } yes) run.Host.Click(yes);
            else if (!PopupService.Needed.CheckIfHasPopup()) CampaignController.Instance?.AskForRetreat();
            return SceneService.Instance!.CurrentScene == VNDataManager.VNScene;
        });
        Assert.Equal((false, true), (data.campaignResult!.isVictory, data.campaignResult.isRetreat));
        Assert.True(GameUtility.GetGameData()!.IsAchievementUnlocked("78"));
        var failed = DataTables.Read<BanterData>(folder: CampaignMapDataParser.Folder).banterGroups.Single(group => group.banterID == "level_failed");
        // The lines are compared whole, so the textbox must hold the full text from the start of
        // the speech.
        Assert.Contains(lastWords, failed.starterDialogues.Select(said => said.line));
        Assert.Equal((LocalizationService.GetLocalizedText("defeatText"), false), (outcome, isStillAsked));
    }

    /// <summary>
    /// Plays the same action whenever it is asked for one. Either side may win; what counts is that
    /// the end comes within 120 seconds and that one side is really beaten.
    /// </summary>
    [Fact]
    public void The_older_kind_of_battle_comes_to_its_end()
    {
        run.Open("rpgPrototypeScene");
        var battle = RPGController.Instance!;
        run.Host.Until(() =>
        {
            if (battle.BattleState == BattleStates.ACTION_SELECTION) battle.SetPlayerAction(battle.playerController.SelectAction(1));
            return battle.BattleState == BattleStates.END;
        }, seconds: 120);
        Assert.True(battle.playerController.IsKO || battle.GetEnemies(battle.playerController).Count == 0);
    }

    /// <summary>The squire is ready for a limit break.</summary>
    CampaignController FightCharged()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        foreach (var stat in Enum.GetValues<PlayerStats>()) PlayerDataContainer.Instance!.GetStat(stat).Level = 7;
        CampaignDataContainer.Instance!.Choose(1);
        run.Open(CampaignDataContainer.BattleScene);
        var battle = CampaignController.Instance!;
        AwaitChoice(battle);
        // Given only once the first choice is there, so the callers can switch the limit break on
        // at once.
        battle.squire!.SetCharge(100);
        return battle;
    }

    void AwaitChoice(CampaignController battle) => run.Host.Until(() =>
    {
        run.Host.Press(Key.Space);   // reads on
        return battle.CampaignState == CampaignStates.SELECTING_ACTION;
    }, seconds: 60);

    [Theory]
    [InlineData(0, "taunt")]
    [InlineData(1, "loot")]
    [InlineData(2, "heal")]
    [InlineData(3, "cheer")]
    public void After_a_limit_break_and_its_film_he_stands_as_before(int skill, string film)
    {
        var battle = FightCharged();
        // The setting is turned off so that the film is not skipped.
        Preferences.Current.SetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.SKIP_VIDEO, 0);
        battle.OnLimitBreakButtonPressedHandler();
        battle.SelectAction(skill);
        AwaitChoice(battle);
        // The choice can open before the squire's last movement is over; this second lets him come
        // to rest.
        run.Play(1);
        Assert.Equal(IDLE, ((AnimatedVisual)battle.squire!.characterSpriteController!).m_CurrentState);
        // Having seen the film also unlocks the picture of the same name in the gallery.
        Assert.Contains(GameUtility.GetGalleryData()!.Batch(GalleryBatch.Pictures).gallerySubGroups.SelectMany(group => group.galleryItems), item => item.assetName == film && item.IsUnlocked);
    }

    /// <summary>With his last HP he cannot step forward again, and Enter would do nothing there.</summary>
    [Fact]
    public void Keys_go_on_at_a_skill_that_he_can_use()
    {
        var battle = FightCharged();
        run.Play(.3);
        Assert.Equal("Taunt", EventSystem.Current.Selected!.Name);
        battle.squire!.SetCharge(0);   // or a lesson would take the keys
        // With 2 HP he can still taunt, which leaves him 1. The next choice must then start at
        // Loot, as Taunt is no longer open to him.
        battle.squire.CharacterData!.HP = 2;
        run.Host.Press(Key.Enter);
        AwaitChoice(battle);
        run.Play(.1);
        Assert.Equal((1, "Loot"), (battle.squire.CharacterData.HP, EventSystem.Current.Selected!.Name));
    }

    /// <summary>He thinks better of it.</summary>
    [Fact]
    public void The_way_back_is_called_what_it_is()
    {
        var battle = FightCharged();
        // Read afresh at each call, as the hint changes with the mode. Single also fails if two
        // hints for Escape are registered at once.
        string Escape() => battle.inputManager!.RegisteredEvents.Single(hint => hint.keyType == KBKeyTypes.OnEscapePressed).localizationTag;
        Assert.Equal("retreatText", Escape());
        battle.OnLimitBreakButtonPressedHandler();
        Assert.Equal("cancelText", Escape());
        // The same button switches the limit break off again, and the way back is once more the
        // retreat.
        battle.OnLimitBreakButtonPressedHandler();
        Assert.Equal("retreatText", Escape());
    }

    /// <summary>On the player's watch, however quick the battle is and however many strike at once.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Who_fights_breathes_but_not_at_every_blow(float pace)
    {
        var battle = FightCharged();
        // A fixed seed makes the draws of chance the same in each run.
        Chance.Seed(3);
        Time.Scale = pace;
        var heard = new Dictionary<AudioSource, string>();
        double begin = Time.RealNow;
        run.Host.Until(() =>
        {
            run.Host.Press(Key.Space);
            // The handler switches the mode back and forth, so it is called only while the mode is
            // off; a second call would cancel it. The remainder of TurnsPassed goes through the
            // four skills in turn.
            if (!battle.limitBreakMode && battle.squire!.CharacterData.Charge >= 100) battle.OnLimitBreakButtonPressedHandler();
            battle.SelectAction(battle.TurnsPassed % 4);
            foreach (var sound in SoundService.Instance!.GetAllAudioComponents())
                if (sound.Clip?.Name.StartsWith("VA_", StringComparison.Ordinal) == true) heard.TryAdd(sound, sound.Clip.Name);
            return SceneService.Instance!.CurrentScene == VNDataManager.VNScene;
        }, seconds: 600);
        Assert.Equal(["Dizi", "Squire"], heard.Values.Select(name => name.Split('_')[1]).Distinct().Order());
        // At most one voice in four seconds on average, measured on the real clock and not the
        // scaled one: a battle of 60 real seconds allows 15, at either pace.
        Assert.InRange(heard.Count, 3, (Time.RealNow - begin) / 4);
        Assert.Single(heard.Values, "VA_Dizi_Hohoho");   // he goes on rejoicing
    }

    /// <summary>A tutorial takes what would go on, and the banner ends all the same.</summary>
    [Fact]
    public void A_wave_can_be_held_back_while_its_warning_runs()
    {
        var sheet = new SceneObject("Sheet");
        sheet.Add<Canvas>();
        var warning = run.Loop.Templates.Find("Campaign/WarningBanner")!.Copy(sheet, active: true).Need<WarningTransitionController>();
        var told = new List<string>();
        Action? held = null;
        // The right side is read first, so held receives the callback before the field is emptied.
        // The banner then has nothing to call when it ends.
        warning.OnTransitionStartEvent.Add(() => (held, warning.m_Callback) = (warning.m_Callback, null));
        warning.OnTransitionEndEvent.Add(() => told.Add("over"));
        warning.StartTransition(() => told.Add("wave"));
        run.Play(3);
        held?.Invoke();
        // The banner ends by itself, and the wave comes only when the held callback is run by
        // hand. Had the banner kept it, "wave" would be told twice.
        Assert.Equal(["over", "wave"], told);
        Assert.False(warning.Object.ActiveSelf);
    }
}
