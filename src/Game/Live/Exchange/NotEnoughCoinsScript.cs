using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>Changes gems into gold, in steps that run on while a button is held. Or only tells that there is too little gold.</summary>
public sealed class NotEnoughCoinsScript : Popup
{
    const double HoldTime = 1, StepTime = .1;

    public SceneObject? buyMoreCoins, noMoreCoins;
    public Label? gemTxt, goldCoinTxt, gemsText;
    public Button? plusButton, minusButton;

    int convMultiplier = 1, shownGems = -1;
    Routine? held;

    public void Init(bool isBuy)
    {
        buyMoreCoins?.SetActive(isBuy);
        noMoreCoins?.SetActive(!isBuy);
        var keys = Open();
        if (!isBuy) return;
        keys?.AssignFunctions(KBKeyTypes.OnLeftArrowKeyPressed, MultiplierMinus, "hintSubtractQuantity");
        keys?.AssignFunctions(KBKeyTypes.OnRightArrowKeyPressed, MultiplierPlus, "hintAddQuantity");
        keys?.AssignFunctions(KBKeyTypes.OnEnterPressed, GiveGold, "buyText");
    }

    static int Affordable => Math.Max(1, PlayerAccount.Gems / Math.Max(1, GameConstants.GEM_TO_GOLD_COST));

    /// <summary>Gems come and go while it is open.</summary>
    protected override void Tick()
    {
        if (shownGems == PlayerAccount.Gems) return;
        shownGems = PlayerAccount.Gems;
        Step(0);
    }

    void Step(int steps)
    {
        convMultiplier = Math.Clamp(convMultiplier + steps, 1, Affordable);
        if (gemTxt is not null) gemTxt.Text = Number(convMultiplier * GameConstants.GEM_TO_GOLD_COST);
        if (goldCoinTxt is not null) goldCoinTxt.Text = Number(convMultiplier * GameConstants.ArcToGoldCoin(ServerService.Arc));
        if (gemsText is not null) gemsText.Text = Number(PlayerAccount.Gems);
        if (minusButton is not null) minusButton.interactable = convMultiplier > 1;
        if (plusButton is not null) plusButton.interactable = convMultiplier < Affordable;
    }

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    // ---- Named by the template as listeners ----

    public void MultiplierPlus() => Step(1);
    public void MultiplierMinus() => Step(-1);

    /// <summary>Who cannot pay for a single step has no use for this screen.</summary>
    public void GiveGold()
    {
        if (PlayerAccount.Gems < GameConstants.GEM_TO_GOLD_COST) Finish(() => GemExchange.GiveGold());
        else GemExchange.GiveGold(convMultiplier);
    }

    public void MultiplierPlusPointerDown() => Hold(1);
    public void MultiplierMinusPointerDown() => Hold(-1);
    public void MultiplierPointerUp() => held?.Stop();

    void Hold(int direction)
    {
        held?.Stop();
        held = StartRoutine(Repeat(direction));
    }

    /// <summary>The first step is the click itself.</summary>
    IEnumerator<Wait> Repeat(int direction)
    {
        yield return Wait.RealSeconds(HoldTime);
        while (true)
        {
            yield return Wait.RealSeconds(StepTime);
            Step(direction);
        }
    }
}
