/*
 * Turns what a scene has brought into gold, achievements and a pile of notices for the dialogue
 * box. EndSceneNotices.PayOut runs the steps in a fixed order, and each pushes its EndSceneNotif
 * records on one stack, so the last step is told first: items, then gold or the battle, affection,
 * topics, birthdays and limit breaks. The steps empty their sources as they go (the manager's gold
 * and affection changes, the birthday queue, the topics, the received items), so nothing is told
 * twice. Each notice then plays itself through SayDialog, whose callback runs when its text is
 * done.
 */
using System.Globalization;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>
/// Also picks the portrait of the heroine: she looks sad with None and smiles with the other two.
/// None together with a heroine is what a loss of affection uses.
/// </summary>
public enum HeartEffect { None, Grows, ReachesArc }

/// <summary>Something that the scene has brought, told in the dialogue box.</summary>
/// <param name="Girl">The heroine whom it is about comes on stage; nobody for most.</param>
/// <param name="Item">The picture of an item.</param>
public sealed record EndSceneNotif(string SayText, string Sound = "", Girls Girl = Girls.NOTGIRL, HeartEffect Heart = HeartEffect.None, string Item = "")
{
    const float FadeTime = .3f;

    /// <summary>
    /// The picture is set for every notice, because an empty Item is what hides the gift of the
    /// notice before.
    /// </summary>
    public void SayDialog(QuillaneSayDialogue box, Homeward? place, Action callback)
    {
        SoundService.Instance?.PlaySFX(Sound);
        place?.Show(Item);
        if (SplitCharacterController.Instance is { } stage)
        {
            // Without a heroine this is null, and then everybody leaves the stage and nobody comes
            // on.
            var about = box.FindSpeaker(Girl) as SplitCharacter;
            stage.RemoveAllCharacters(FadeTime, except: about);
            if (about is not null) stage.ShowCharacter(about, Heart == HeartEffect.None ? "sad" : "smile", "", "", FadeTime);
        }
        box.SetNickname("");
        box.SetSpeakingCharacter(Girl);
        if (Heart == HeartEffect.Grows) box.WaifuNamePanel?.DoIncreaseAnimate();
        if (Heart == HeartEffect.ReachesArc) box.WaifuNamePanel?.DoArcUpAnimate(Girl);
        box.ShowUI();
        box.Say(SayText, done: callback);
    }
}

/// <summary>Pays out what the scene has brought and writes the notices of it.</summary>
public sealed class EndSceneNotices(VNManager manager)
{
    const int LimitBreakLevel = 7;
    const string GoldSound = "GoldReceivedSFX", GainSound = "SFX_RelationshipIncrease", ArcSound = "Relationship_LevelUp_SFX";

    /// <summary>By skill: the achievement of its limit break, the story variable that remembers the notice, its text, and what counts its level.</summary>
    static readonly (PlayerStats Stat, int LimitBreak, string Flag, string Text, TrackedStats_Achievements Level)[] Skills =
    [
        (PlayerStats.STRENGTH, 91, "notif_str_levelseven", "unlockLBTaunt", TrackedStats_Achievements.MAX_STR),
        (PlayerStats.INTELIGENCE, 88, "notif_int_levelseven", "unlockLBHeal", TrackedStats_Achievements.MAX_INT),
        (PlayerStats.CHARISMA, 89, "notif_cha_levelseven", "unlockLBCheer", TrackedStats_Achievements.MAX_CHA),
    ];

    /// <summary>The one added last is shown first.</summary>
    readonly Stack<EndSceneNotif> notifStack = new();

    /// <summary>
    /// Hands out the stack itself, not a copy, and walking through it gives the newest notice
    /// first. Moving a step here changes the order in which the player reads.
    /// </summary>
    public IReadOnlyCollection<EndSceneNotif> PayOut()
    {
        AddLimitBreaks();
        AddBirthdays();
        AddTopics();
        AddRelationships();
        var result = CampaignDataContainer.Instance?.campaignResult;
        if (result is not null) CampaignDataContainer.Needed.campaignResult = null;   // it is paid once
        // Read before AddGold sets the sum to zero and before AddPayout adds the campaign's share,
        // so analytics gets the gold of the story alone, next to what the player owns after the
        // payment.
        int gold = manager.totalGoldReceived;
        if (result is null) AddGold();
        else AddPayout(result);
        AnalyticsService.Instance?.EndVNScene(Scene, gold, PlayerDataContainer.Instance?.Gold ?? 0);
        AddItems(result?.items ?? []);
        return notifStack;
    }

    /// <summary>
    /// For notices about no heroine, which therefore leave the stage empty.
    /// </summary>
    void Add(string text, string sound = "", string item = "") => notifStack.Push(new(text, sound, Item: item));

    static string Scene => VNDataManager.Instance?.SceneToLoad ?? "";

    static string Text(string key, params object[] values) => LocalizationService.GetLocalizedText(key, values);

    static LocalizedName NameOf(Girls girl)
    {
        // Without a loaded heroine the name is empty rather than an error.
        string name = GirlsDataContainer.Instance?.GetGirl(girl)?.girlData.CharacterName ?? "";
        return new(name == "Rozera" ? "Rozy" : name);
    }

    // ---- Skills, birthdays, topics ----

    void AddLimitBreaks()
    {
        if (PlayerDataContainer.Instance is not { } player) return;
        int LevelOf(PlayerStats stat) => player.GetStat(stat).Level;
        // Pushed before the notices of the single skills, so it is read after them. It has a flag
        // of its own and comes once all three skills are at level 7.
        if (Skills.All(skill => LevelOf(skill.Stat) >= LimitBreakLevel)) AddLimitBreak(90, "notif_all_seven", "unlockLBLoot");
        foreach (var skill in Skills)
        {
            if (LevelOf(skill.Stat) >= LimitBreakLevel) AddLimitBreak(skill.LimitBreak, skill.Flag, skill.Text);
            // The level is reported at every scene's end, also below 7; only the notice above it
            // is tied to the limit.
            Achievements.Reach(skill.Level, LevelOf(skill.Stat));
        }
    }

    void AddLimitBreak(int achievement, string flag, string text)
    {
        // The flag in the story data keeps this to one time per story. Without story data nothing
        // is unlocked either, since there would be no place to remember it.
        if (VNDataManager.Instance is not { } story || story.GetBool(flag)) return;
        Achievements.Unlock(achievement);
        Add(Text(text));
        story.SetData(flag, true);
    }

    void AddBirthdays()
    {
        // The queue is static and filled by UnlockBirthdayCommand; taking the names out is what
        // keeps the next scene from telling them again.
        while (UnlockBirthdayCommand.GirlsToPrompt.TryDequeue(out var girl))
            Add(Text("unlockBirthdayText", NameOf(girl)));
    }

    void AddTopics()
    {
        if (VNDataManager.Instance?.unlockedTopics is not { } topics) return;
        foreach (var unlocked in topics) Add(Text("newTopicsUnlockText", NameOf((Girls)unlocked.grillID)), GainSound);
        topics.Clear();
    }

    // ---- Affection ----

    void AddRelationships()
    {
        // All changes are gathered first, because whether everybody gained the same can only be
        // judged on the whole list.
        List<VNGirlRelationshipContainer> changes = [];
        while (manager.GetAndPopRelationshipChangedGirl() is { } change) changes.Add(change);
        // An evening with all of them is one thing, and is told as one.
        bool isEverybody = changes.Count == (int)Girls.NOTGIRL && changes[0].value > 0 && changes.All(change => change.value == changes[0].value);
        // Stands in for the single notices of growth, which the loop then leaves out. New arcs are
        // still told one by one.
        if (isEverybody) Add(Text("relAllIncreasedText", changes[0].value), GainSound);
        foreach (var (girl, value) in changes)
        {
            var name = NameOf(girl);
            // Value is the change without the bonus, so the bonus is worked out again here and
            // goes along as a number of its own.
            AnalyticsService.Instance?.RelationshipChange(Scene, girl, value, GirlsDataContainer.GetGirlBonusRelationship(girl, value),
                (int)(GirlsDataContainer.Instance?.GetGirl(girl)?.Affection ?? 0));
            // Pushed before the notice of growth, so the player first reads that affection grew
            // and then that a new arc is reached.
            if (HasNewArc(girl)) notifStack.Push(new(Text("feltCloserText", name), ArcSound, girl, HeartEffect.ReachesArc));
            // The sign is turned because the text itself speaks of a loss: -3 is written as 3.
            if (value < 0) notifStack.Push(new(Text("relDecreasedText", name, -value), "", girl));
            if (value <= 0 || isEverybody) continue;
            string text = Text("relIncreasedText", name, value);
            if (GirlsDataContainer.GetGirlBonusRelationship(girl, value) is > 0 and var bonus) text += "\n" + Text("addStatIncreaseText", bonus);
            notifStack.Push(new(text, GainSound, girl, HeartEffect.Grows));
        }
    }

    /// <summary>The last arc counts once its scenes have been seen.</summary>
    static bool HasNewArc(Girls girl)
    {
        // True when an arc is reached that has not been animated yet. For arc four the scene
        // counter must also be 3 or more; a counter that is missing or no number gives false.
        if (GirlsDataContainer.Instance?.GetGirl(girl)?.girlData is not { } data) return false;
        int highest = data.GetHighestArc();
        return data.GetHighestAnimatedArc() < highest && (highest != (int)GirlData.ArcNumber.Four
            || int.TryParse(VNDataManager.Instance?.GetData(GirlData.GetArcScenesVar(girl)), CultureInfo.InvariantCulture, out int scenes) && scenes > 2);
    }

    // ---- Gold and items ----

    void AddPayout(CampaignResult result)
    {
        // Takes a share of one: .25 becomes 25%.
        static string Percent(float share) => LocalizationService.WriteFraction(share * 100, "0.##") + "%";
        bool isFirst = result.stageID == 0;   // that one teaches: it has no number, and is no defeat
        if (!isFirst) SoundService.Instance?.PlaySFX(result.isVictory ? "VictorySFX" : "LoseSFX");
        // The squire's share is paid twice over, which the notice below tells as the share and the
        // same again. It joins the gold of the story, so story gold of 10 and a share of 50 make
        // one payment of 110.
        manager.totalGoldReceived += 2 * result.SquireShare;
        AddGold();
        if (PlayerDataContainer.Instance is { } player)
            AnalyticsService.Instance?.CampaignEnd(result.stageID, player.GetStat(PlayerStats.STRENGTH).Level, player.GetStat(PlayerStats.INTELIGENCE).Level,
                player.GetStat(PlayerStats.CHARISMA).Level, result.SquireShare, player.Gold, result.waveCleared, result.isVictory);
        // From here on the pushes run backwards to the reading: the stage's result comes first,
        // then the loot and total, the dues, these shares, and last the gold obtained.
        Add(Text("dizisCutText", Percent(CampaignResult.KNIGHT_CUT), result.KnightShare) + "\n"
            + Text("squiresCutText", Percent(CampaignResult.SQUIRE_CUT), result.SquireShare) + "\n" + Text("sameAgainText", result.SquireShare));
        string half = Percent(CampaignResult.KING_DUE);
        // The wording changes only above half of the whole: of 60 fixed and 40 looted, a king's
        // share of 51 changes it and 50 does not.
        if (result.KingShare > (result.fixedGold + result.goldLooted) / 2) half = Text("kingsCrumbsText", half);
        Add(Text("kingsDuesText", half, result.KingShare) + "\n"
            + Text("incomeTaxText", Percent(CampaignResult.INCOME_TAX), result.TaxShare) + "\n"
            + Text("welfareSystemText", Percent(CampaignResult.WELLFARE), result.WelfareShare));
        // The text about halved loot needs both a defeat and some loot; a defeat with none uses
        // the plain line.
        Add($"{Text(result.isVictory ? "misClearRewardText" : "welfSystemBonusText")} {result.fixedGold}\n"
            + Text(result.isVictory || result.goldLooted == 0 ? "goldLootText" : "goldHalfText", result.goldLooted) + "\n" + Text("totalGoldText", result.fixedGold + result.goldLooted));
        if (isFirst) return;
        Add(result.isVictory ? Text("stageClearedText", result.stageID) : Text("stageLostText", result.stageID, result.waveCleared));
    }

    void AddGold()
    {
        // The sum is taken and set to zero before anything is paid, so a second call finds
        // nothing.
        int gold = manager.totalGoldReceived;
        manager.totalGoldReceived = 0;
        if (gold == 0 || PlayerDataContainer.Instance is not { } player) return;
        if (gold < 0)
        {
            // A debt takes no more than the player has: -50 with 30 in the purse pays 30, and the
            // notice says 30.
            int paid = Math.Min(player.Gold, -gold);
            player.RemoveGold(paid);
            Add(Text("goldPaidText", paid), GoldSound);
            return;
        }
        player.AddGold(gold);
        Add(Text("goldObtainedText", gold), GoldSound, "GoldPurse");
    }

    /// <summary>
    /// Only tells of the items. Those of the story were put into the inventory by GiveItemCommand
    /// when it ran.
    /// </summary>
    void AddItems(IEnumerable<ItemObject> loot)
    {
        var received = VNDataManager.Instance?.ItemsRecieved;
        foreach (var item in loot.Concat(received ?? []))
        {
            var known = Item.Of(item.ItemID);
            Add(Text("obtainedText", known.Counted(item.Quantity)), GainSound, known.image);
        }
        // Cleared after the loop, since Concat reads the list while the loop runs.
        received?.Clear();
    }
}
