/*
 * Fills a popup with two panels, of which OpenPanel shows one at a time: the squire's figures,
 * skills and items, and a row for each heroine. Init first writes the affection that each tracked
 * scene asks for into ProgressTrackers, because the rows hand those tracks to Share, which
 * measures progress against them. The row classes look up the squire, the texts and the story
 * variables themselves and leave out any view that is null. A reset runs from a row's button
 * through ResetGrill and a confirmation to ResetRelationship, which fills the heroines' rows
 * again.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>The squire in the mirror: what he can do and carries, and how he stands with the five.</summary>
public sealed class StatsUIScript : Popup
{
    public SceneObject? statsPanel, relationshipPanel;
    public Label? playerName, charaHP, diziHP, diziStr, goldText, noGiftText;
    public RowList? skills, itemGrid, heroines;
    /// <summary>
    /// Matched to a heroine by trackedGirl, the first match counting. The relationshipReq values
    /// inside are overwritten by GetRelRequirements on Init.
    /// </summary>
    public List<RelationshipProgTrack> ProgressTrackers = [];

    Action? onExitExtraAction;
    /// <summary>
    /// Carries the heroine from the question to ResetRelationship, since the confirmation's
    /// callback takes no argument.
    /// </summary>
    Girls toReset = Girls.NOTGIRL;

    static PlayerDataContainer Squire => PlayerDataContainer.Needed;

    public void Init(Action? exit)
    {
        onExitExtraAction = exit;
        // Has to come before InitRelationship, or the bars would be worked out from requirements
        // not yet filled in.
        foreach (var track in ProgressTrackers) GetRelRequirements(track);
        InitStats();
        InitRelationship();
        OpenPanel(0);
        Open(OnClickClose);
    }

    /// <summary>0 the squire, 1 the heroines.</summary>
    public void OpenPanel(int panel)
    {
        // Any other number leaves both panels as they are.
        if (panel is not (0 or 1)) return;
        statsPanel?.SetActive(panel == 0);
        relationshipPanel?.SetActive(panel == 1);
    }

    public void OnClickClose() => Finish(onExitExtraAction);
    /// <summary>
    /// Goes the same way as the button, so that the exit action reaches Finish from either.
    /// </summary>
    public override void Close() => OnClickClose();

    // ---- The squire ----

    void InitStats()
    {
        Show(playerName, Squire.SquireName);
        Show(charaHP, QLUtilities.GetHP(CampaignCharacter.SQUIRE));
        Show(diziHP, QLUtilities.GetHP(CampaignCharacter.DIZI));
        Show(diziStr, QLUtilities.GetAtk());
        Show(goldText, Squire.Gold);
        skills?.Fill(Enum.GetValues<PlayerStats>(), (StatRow row, PlayerStats stat) => row.Show(stat));
        // Cells rely on this filter, as they use the item of a stack without a null check. Without
        // an inventory the list is empty, and the text for having nothing is shown.
        var items = InventoryDataContainer.Instance?.m_Items.FindAll(stack => stack.Quantity > 0 && stack.GetItem() is not null) ?? [];
        itemGrid?.Fill(items, (StatsUIItemCellScript cell, ItemObject stack) => cell.Init(stack));
        noGiftText?.Object.SetActive(items.Count == 0);
    }

    static void Show(Label? label, object text)
    {
        if (label is not null) label.Text = text.ToString()!;
    }

    // ---- The heroines ----

    /// <summary>What the scenes ask for stands in the tables of the stories.</summary>
    static void GetRelRequirements(RelationshipProgTrack track)
    {
        // The search doesn't stop at a match, so of several stories that fit a scene the last one
        // decides. A scene that none fits keeps the requirement it had.
        foreach (var scene in track.arcTrackers.SelectMany(arc => arc.trackedScenes).SelectMany(step => step.SceneData))
            foreach (var story in EventScenesManager.Instance?.EventScenes ?? [])
                if (story.hasAlreadyPlayedCondition.HasPlayerVariable == scene.arcVariable && story.affectionLevelCondition.IsConditionActive)
                    scene.relationshipReq = story.affectionLevelCondition.GetReqForGirl(track.trackedGirl);
    }

    /// <summary>
    /// A heroine without a track still gets a row, with her bar at 0.
    /// </summary>
    void InitRelationship() => heroines?.Fill(GirlsDataContainer.Instance?.GirlsList ?? [], (RelationshipRow row, GirlController girl) =>
        row.Show(girl, ProgressTrackers.Find(track => track.trackedGirl == girl.GirlID), () => ResetGrill((int)girl.GirlID)));

    /// <summary>Whoever has lived a story to its end may begin it again.</summary>
    public void ResetGrill(int number)
    {
        toReset = (Girls)number;
        PopupService.Needed.ShowConfirmationPopup(ResetRelationship, null, About("reset_Popup1", toReset));
    }

    public void ResetRelationship()
    {
        // The local copy outlasts the clearing of the field, so that the closing message can still
        // name her.
        var girl = toReset;
        toReset = Girls.NOTGIRL;
        if (GirlsDataContainer.Instance?.GetGirl(girl) is not { } heroine) return;
        heroine.ResetRelationship();
        // Progress, heart and reset button are read only when a row is shown, so the rows must be
        // filled anew.
        InitRelationship();
        PopupService.Needed.ShowConfirmationPopup(null, About("reset_Popup2", girl));
    }

    static string About(string text, Girls girl) =>
        LocalizationService.GetLocalizedText(text, new LocalizedName(RelationshipRow.NameOf(GirlsDataContainer.Instance?.GetGirl(girl)?.girlData.CharacterName ?? "")));
}

/// <summary>One of the three skills.</summary>
public sealed class StatRow : Component
{
    /// <summary>
    /// Indexed by the number of the member, so a new or moved member of PlayerStats needs the same
    /// change here.
    /// </summary>
    static readonly string[] Names = ["strengthText", "intelligenceText", "charismaText"];   // as the members of PlayerStats

    public Label? nameText, levelText, expText;
    public Image? bar;

    public void Show(PlayerStats kind)
    {
        var squire = PlayerDataContainer.Needed;
        var stat = squire.GetStat(kind);
        if (nameText is not null) nameText.Text = LocalizationService.GetLocalizedText(Names[(int)kind]);
        if (levelText is not null) levelText.Text = stat.Level.ToString();
        if (expText is not null) expText.Text = squire.GetStatExpProgressString(kind);
        // At the highest level the bar is full and the division is skipped. Otherwise 30 of 120
        // gives 0.25, the cast keeping the fraction.
        if (bar is not null) bar.FillAmount = stat.isMaxLevel ? 1 : stat.CurrentExp / (float)stat.RequiredExp;
    }
}

/// <summary>Something that the squire carries. A better kind has more stars.</summary>
public sealed class StatsUIItemCellScript : Component
{
    public Image? itemImage;
    public Label? itemCountText, itemTier, itemNameText, itemDescriptionText;
    public List<SceneObject> stars = [];

    public void Init(ItemObject stack)
    {
        // Needs a stack whose item exists, which InitStats sees to.
        var item = stack.GetItem()!;
        if (itemImage is not null) itemImage.Sprite = item.Icon;
        if (itemCountText is not null) itemCountText.Text = Item.Times(stack.Quantity);
        if (itemTier is not null) itemTier.Text = item.Grade;
        if (itemNameText is not null) itemNameText.Text = item.Title;
        if (itemDescriptionText is not null) itemDescriptionText.Text = item.Description;
        GachaService.ShowRarity(item, stars);
    }
}

/// <summary>How far the story with one heroine has come.</summary>
public sealed class RelationshipRow : Component
{
    public Image? portrait, progress;
    public Label? nameText;
    public GirlHeartScript? heart;
    public SceneObject? lockIn;
    public Button? reset;

    /// <summary>The key of what her friends call her.</summary>
    public static string NameOf(string who) => who.ToLowerInvariant() + "Text";

    public void Show(GirlController girl, RelationshipProgTrack? track, Action askReset)
    {
        string who = girl.girlData.CharacterName;
        int arc = girl.girlData.GetHighestAnimatedArc();
        bool isKnown = girl.IsKnown;   // until then she is a shadow with a question mark
        if (portrait is not null)
        {
            portrait.Sprite = AssetService.Instance?.LoadObjectFromBundle<Sprite>("portraits", who);
            portrait.Color = isKnown ? Color.White : new Color(.25f, .2f, .3f);
        }
        if (nameText is not null) nameText.Text = isKnown ? LocalizationService.GetLocalizedText(NameOf(who)) : "?";
        heart?.Init(arc);
        // With four one-scene steps asking for 10, 20, 30 and 40 in the first arc, the first scene
        // played and an affection of 15, Share counts 1 + (15 - 10) / (20 - 10) = 1.5 steps, and
        // 1.5 / 4 fills 0.375 of the bar. Without a VNDataManager each scene counts as not played.
        if (progress is not null) progress.FillAmount = !isKnown ? 0 : track?.Share(arc, girl.Affection, name => VNDataManager.Instance?.GetBool(name) == true) ?? 0;
        lockIn?.SetActive(VNDataManager.Instance?.GetBool(girl.LockinVariable) == true);
        reset?.Object.SetActive(girl.Cleared);
        reset?.Clicked.Set(askReset);
    }
}
