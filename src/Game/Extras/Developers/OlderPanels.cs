/*
 * Four older windows, each a popup that fills itself from the running game's data and opens on
 * start. The journal and the training window can be redrawn while open: the journal refills its
 * rows after hearts grow, and the training window recomputes its labels and button whenever a
 * toggle changes or another skill is loaded. The battle results are written once, from the last
 * campaign result or from example figures.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Extras;

/// <summary>An older journal: the five with their hearts, and how close each is.</summary>
public sealed class JournalUIScript : Popup
{
    public RowList? girls;

    Action? backAction;

    protected override void OnStarted() => Init(null);

    public void Init(Action? back)
    {
        // Kept for CloseJournal, which hands it to Finish; null, as on start, means that nothing
        // follows the closing.
        backAction = back;
        Show();
        Open(CloseJournal);
    }

    void Show() => girls?.Fill(GirlsDataContainer.Needed.GirlsList, (RelationshipUI row, GirlController girl) => row.UpdateUI(girl));

    /// <summary>All their stories come further by an arc, to see the hearts grow.</summary>
    public void GrowHearts()
    {
        foreach (var girl in GirlsDataContainer.Needed.GirlsList)
        {
            // Steps through -1, 0, 1, 2, 3 and then starts over: 2 becomes 3, and 3 becomes -1.
            // The affection below has no such turn here and is raised by 15 at each press.
            girl.girlData.highestAnimatedArc = girl.girlData.highestAnimatedArc >= 3 ? -1 : girl.girlData.highestAnimatedArc + 1;
            girl.ModifyAffection(15);
        }
        Show();
    }

    public void CloseJournal() => Finish(backAction);
    public override void Close() => CloseJournal();
}

public sealed class RelationshipUI : Component
{
    const float Closest = 100;

    public Label? grillName;
    public Image? portrait, relationshipSlider;
    public GirlHeartScript? heart;

    public void UpdateUI(GirlController girl)
    {
        string who = girl.girlData.CharacterName;
        grillName!.Text = LocalizationService.GetLocalizedText(who.ToLowerInvariant() + "Text");
        portrait!.Sprite = Resources.Find<Sprite>("portraits/" + who);
        // The constant is a float, so a whole number keeps its fraction: an affection of 45 fills
        // 0.45 of the bar.
        relationshipSlider!.FillAmount = girl.Affection / Closest;
        heart!.Init(girl.girlData.GetHighestAnimatedArc());
    }
}

/// <summary>An older training window: it offers hours instead of efforts, and only tells when they would be over.</summary>
public sealed class TrainingWindowHandler : Popup
{
    /// <summary>By skill.</summary>
    static readonly string[] Names = ["strengthText", "intelligenceText", "charismaText"];

    public Label? TitleText, CurrTimeTxt, NextTimeTxt;
    public List<TimeSelectToggle> timeToggles = [];
    public Button? trainButton;

    public PlayerStats StatToTrain { get; private set; }

    static MedivalDateTime Now => TimeDataContainer.Needed.CurrentDateTime;

    protected override void OnStarted()
    {
        // The listeners come before the first load, and ShowChoice ignores the value passed to it
        // because it searches all toggles itself.
        foreach (var choice in timeToggles) choice.Toggle.Changed.Add(_ => ShowChoice());
        LoadTrainingWindow(PlayerStats.STRENGTH);
        Open();
    }

    public void LoadTrainingWindow(int stat) => LoadTrainingWindow((PlayerStats)stat);

    public void LoadTrainingWindow(PlayerStats stat)
    {
        StatToTrain = stat;
        TitleText!.Text = $"{LocalizationService.GetLocalizedText(Names[(int)stat])} {LocalizationService.GetLocalizedText("trainingText")}".ToUpperInvariant();
        foreach (var choice in timeToggles)
        {
            // A length that CheckIfNewDay reports as reaching another day is locked, and its
            // toggle is switched off so that ShowChoice cannot pick it.
            choice.Toggle.interactable = !Now.CheckIfNewDay(choice.trainTime);
            if (!choice.Toggle.interactable) choice.Toggle.IsOn = false;
        }
        ShowChoice();
    }

    void ShowChoice()
    {
        // The first toggle that is on wins. With none, the button is locked and the end time stays
        // blank.
        var chosen = timeToggles.Find(choice => choice.Toggle.IsOn);
        trainButton!.interactable = chosen is not null;
        CurrTimeTxt!.Text = Now.GetTimeString();
        NextTimeTxt!.Text = chosen is null ? "" : (Now + chosen.trainTime).GetTimeString();
    }

    /// <summary>Nothing is trained here.</summary>
    public void Train() => Finish(() => PopupService.Needed.ShowTrainingWindow(StatToTrain));
}

/// <summary>Minutes on a toggle.</summary>
public sealed class TimeSelectToggle : Component
{
    public int trainTime;

    public Toggle Toggle => Object.Need<Toggle>();
}

/// <summary>Who gets what of a battle's gold. The story tells it nowadays.</summary>
public sealed class ResultsUIScript : Popup
{
    public Label? shares;

    protected override void OnStarted()
    {
        // The example makes the first line read 4800 gold, 4000 fixed and 800 looted.
        var result = CampaignDataContainer.Instance?.campaignResult ?? new() { fixedGold = 4000, goldLooted = 800 };   // an example, where nobody has fought
        shares!.Text = $"""
            {result.fixedGold + result.goldLooted} gold
            The king {result.KingShare}
            Taxes {result.TaxShare}
            Welfare {result.WelfareShare}
            Sir Dizi {result.KnightShare}
            The squire {result.SquireShare}
            """;
        Open();
    }
}
