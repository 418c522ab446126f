/*
 * Keeps the counters of gold and gems equal to what the data containers hold, and lets rewards fly
 * to them. Tick asks the containers anew and hands the amounts to Show and the buttons to Offer,
 * which touch the scene only on a change. The particle methods end in Fly, which draws a flight
 * and alters no amount, so a number can change while pieces are still in the air.
 */
using System.Globalization;
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Tutorial;

namespace Fallowmere.Town;

/// <summary>What the squire owns, along the upper edge of the town. Rewards fly into it.</summary>
public sealed class TownOverlayDataPanel : KRVSingletonBase<TownOverlayDataPanel>
{
    const int Pieces = 7;
    const float Bursts = .35f, Flies = .55f, Reach = 110;

    public Label? goldText, gemsText;
    public CanvasGroup? counters;

    /// <summary>The counters, and what flies to them.</summary>
    public SceneObject? goldSuckPos, gemSuckPos, energySuckPos, goldParticle, gemParticle, energyParticle;

    /// <summary>Each a counter that leads to more, and says so by a "+" below it.</summary>
    public Button? energyPlusButton, goldPlusButton, gemBtn;

    /// <summary>Seen while there is a free gem, a few times a day.</summary>
    public SceneObject? gemObj;
    public SceneObject? menuButton;

    /// <summary>On the map, below the button.</summary>
    public SceneObject? menuKey;

    /// <summary>
    /// No amount of zero or more equals -1, so the first Tick writes even a 0.
    /// </summary>
    int gold = -1, gems = -1;

    protected override void Tick()
    {
        Show(goldText, PlayerDataContainer.Instance?.Gold ?? 0, ref gold);
        Show(gemsText, QLDataContainerManager.Instance?.Gems ?? 0, ref gems);
        // Without a NewTownPlacesController the pattern does not match, and no gems are offered.
        bool isFree = !TutorialManager.IsTutorial, offersGems = isFree && NewTownPlacesController.Instance is { CurrentSpecificLocation: SpecificLocations.NONE };
        Offer(energyPlusButton, isFree);
        Offer(goldPlusButton, isFree);
        Offer(gemBtn, offersGems);
        gemObj?.SetActive(offersGems && AdsService.GemAdCount > 0);
        menuButton?.SetActive(isFree);
        menuKey?.SetActive(isFree);
        if (counters is not null) counters.Alpha = TutorialManager.Instance is { ActivePhase.hidesCounters: true } ? 0 : 1;
    }

    static void Offer(Button? counter, bool isOffered)
    {
        // Only a change reaches "More", so its state in the template has to agree with
        // interactable from the start.
        if (counter is null || counter.interactable == isOffered) return;
        counter.interactable = isOffered;
        counter.Object.Find("More")?.SetActive(isOffered);
    }

    static void Show(Label? label, int amount, ref int shown)
    {
        // The amount is remembered only once a label has taken it, so a label that is set later is
        // still filled.
        if (amount == shown || label is null) return;
        shown = amount;
        label.Text = amount.ToString(CultureInfo.InvariantCulture);
    }

    // ---- Rewards ----

    /// <param name="from">In the world.</param>
    public void PlayGoldParticle(Vector2 from, SceneObject? target = null) => Fly(goldParticle, from, target ?? goldSuckPos);
    public void PlayGemParticle(Vector2 from, SceneObject? target = null) => Fly(gemParticle, from, target ?? gemSuckPos);
    public void PlayEnergyParticle(Vector2 from, SceneObject? target = null) => Fly(energyParticle, from, target ?? energySuckPos);

    void Fly(SceneObject? template, Vector2 from, SceneObject? target)
    {
        if (template is null || target is null) return;
        for (int i = 0; i < Pieces; i++)
        {
            var piece = template.Copy(Object, active: true);
            piece.Position = from;
            // Both ends are in the panel's own space. The goal is taken once, so a target that
            // moves meanwhile is not followed.
            Vector2 start = piece.LocalPosition, goal = Object.ToLocal(target.Position);
            var (sin, cos) = MathF.SinCos(Chance.Looks.NextSingle() * MathF.Tau);
            // Between .4 and 1 of Reach, thus 44 to 110 from the start, in a random direction.
            var burst = start + new Vector2(cos, sin) * Reach * (.4f + .6f * Chance.Looks.NextSingle());
            // The end of the burst starts the flight to the goal, whose end destroys the piece, .9
            // seconds after it appeared.
            Tween.Value(piece, start, burst, Bursts, at => piece.LocalPosition = at).InRealTime().Then(() =>
                Tween.Value(piece, burst, goal, Flies, at => piece.LocalPosition = at).Eased(Ease.InCubic).InRealTime().Then(piece.Destroy));
        }
    }

    // ---- Named by the template as listeners ----

    public void AddEnergy() => GemExchange.ShowEnergy();
    public void AddGold() => GemExchange.ShowGold();
    public void AddGems() => AdsService.OfferGems();
}
