/*
 * Plays the opening of the chest as a coroutine and then leaves the drawn items with the buttons.
 * Init stores the resting positions once and calls Show, which fills the cells and starts the
 * animation. RollAgain goes to the shop controller, which finds this popup still open and calls
 * Show on it again, so Show has to work on a popup already used. Skip only sets a flag that the
 * coroutine's pauses look at, so a skipped run passes through the same steps without waiting.
 * While blockObj is active a click skips; afterwards it closes.
 */
using System.Globalization;
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The chest comes down, thinks about it, and opens. A click or a key anywhere goes straight to what was in it.</summary>
public sealed class GachaShopResults : Popup
{
    const float Falls = 1, Rattles = 2, Shines = 1, Rises = 1.3f, Stays = 1, Fades = 1;
    const float Alone = 1.5f;   // one thing can be looked at from near
    static readonly Vector2 Height = new(0, 124);

    /// <summary>From where it falls, and to where.</summary>
    public SceneObject? chestObj, screenCenter;
    public Image? chest;
    public Sprite? chestClose, chestOpen;

    /// <summary>Light behind the open chest, and dust where it lands.</summary>
    public SceneObject? rays, dust;

    /// <summary>Lies over everything while the chest moves.</summary>
    public Button? blockObj;
    public RowList? items;
    public SceneObject? buttons;

    /// <summary>Once more costs gold here, even while the chest has a draw for nothing.</summary>
    public SceneObject? freeDrawNote;
    public Label? rollCountText, rollAgainCostText;

    GachaShopController gachaController = null!;   // Init sets it
    /// <summary>
    /// Read in Init only, before a tween has moved anything; each later run starts from these and
    /// not from where the last one ended.
    /// </summary>
    Vector2 chestObjOrigPos, itemsPosition;
    Routine? animation;
    bool hasSSR, isSkipped;
    int rollCount;

    public void Init(GachaShopController gachaController, IReadOnlyList<Item> rolledItems)
    {
        this.gachaController = gachaController;
        chestObjOrigPos = chestObj?.LocalPosition ?? default;
        itemsPosition = items?.Object.LocalPosition ?? default;
        Open(SkipOrClose);
        Show(rolledItems);
    }

    public void Show(IReadOnlyList<Item> rolledItems)
    {
        (rollCount, hasSSR) = (rolledItems.Count, rolledItems.Any(item => item.IsSpecial));
        if (rollCountText is not null) rollCountText.Text = Item.Times(rollCount);
        if (rollAgainCostText is not null) rollAgainCostText.Text = (GachaService.RollCost * rollCount).ToString(CultureInfo.InvariantCulture);
        freeDrawNote?.SetActive(QLDataContainerManager.Needed.Server_SquireData is { TimeToDailyGacha: 0 } or { GachaAdCount: > 0 });
        if (items is not null) items.Object.LocalScale = new(rollCount == 1 ? Alone : 1);
        items?.Fill(rolledItems, (GachaShopCell cell, Item item) => cell.Init(item));
        // A run still going would otherwise move the same objects and switch the buttons along
        // with the new one.
        animation?.Stop();
        animation = StartRoutine(StartAnim());
    }

    // ---- The opening ----

    IEnumerator<Wait> StartAnim()
    {
        // Cleared here, since a skip of the run before would cut this one short too.
        isSkipped = false;
        SetUp(isOpen: false);
        if (chestObj is { } chest && screenCenter is { } ground)
        {
            Tween.Value(chest, chestObjOrigPos, ground.LocalPosition, Falls, at => chest.LocalPosition = at).Eased(Ease.OutBounce).Named("ChestFall").InRealTime();
            yield return Wait.For(Pause(Falls * .36f));   // the first time that it touches the ground
            if (!isSkipped) Land();
            // The rest of the fall, so that both pauses add up to Falls.
            yield return Wait.For(Pause(Falls * .64f));
            if (!isSkipped) SoundService.Instance?.PlaySFX("SFXGachaChestRattle");
            Tween.Shake(chest, default, Rattles, degrees: 5).Named("ChestShake").InRealTime();
            yield return Wait.For(Pause(Rattles));
            // After an early skip both tweens have hardly begun; ended by name here, they no
            // longer move the chest once it is open.
            foreach (string movement in new[] { "ChestFall", "ChestShake" }) Tween.Finish(chest, movement);
        }
        SetUp(isOpen: true);
        SoundService.Instance?.PlaySFX(hasSSR ? "SFXGachaChestOpenSSR" : "SFXGachaChestOpen");
        if (items is { Object: var cells })
        {
            var group = cells.Need<CanvasGroup>();
            // Both reveal tweens keep their full length after a skip; only the fade of the chest
            // below drops to zero.
            Tween.Value(cells, 0, 1, Shines, alpha => group.Alpha = alpha).Named("ItemRevealAnimAlpha").InRealTime();
            Tween.Value(cells, itemsPosition - Height, itemsPosition, Rises, at => cells.LocalPosition = at).Eased(Ease.OutCirc).Named("ItemRevealAnimMoveUp").InRealTime();
        }
        yield return Wait.For(Pause(Stays));
        if (chestObj?.Get<CanvasGroup>() is { } whole) Tween.Value(whole.Object, 1, 0, isSkipped ? 0 : Fades, alpha => whole.Alpha = alpha).Named("ChestFade").InRealTime();
        yield return Wait.For(Pause(Fades));
        // From here SkipOrClose closes the popup instead of skipping, as the blocker is its only
        // sign that the opening is over.
        blockObj?.Object.SetActive(false);
        buttons?.SetActive(true);
        Object.GetInChildren<InputManager>()?.SelectFirst();
    }

    IEnumerator<Wait> Pause(float seconds)
    {
        // Looks at the flag each frame, so a skip ends the current pause at the next check and
        // makes later ones end at once.
        for (float left = seconds; left > 0 && !isSkipped; left -= Time.RealDelta) yield return Wait.Frame;
    }

    void SetUp(bool isOpen)
    {
        if (chest is not null) chest.Sprite = isOpen ? chestOpen : chestClose;
        rays?.SetActive(isOpen);
        if (isOpen) return;
        // Stopped before the alphas are reset, or a fade left over from the last run would write
        // over them.
        foreach (var moved in new[] { chestObj, items?.Object }.OfType<SceneObject>()) Tween.Stop(moved);
        if (chestObj?.Get<CanvasGroup>() is { } whole) whole.Alpha = 1;
        if (items?.Get<CanvasGroup>() is { } cells) cells.Alpha = 0;
        blockObj?.Object.SetActive(true);
        buttons?.SetActive(false);
        dust?.SetActive(false);
    }

    void Land()
    {
        SoundService.Instance?.PlaySFX("ThudSFX");
        Tween.Shake(Object.Children[0], new(10, 14), .35f).InRealTime();
        if (dust is null) return;
        dust.SetActive(true);
        var group = dust.Need<CanvasGroup>();
        // Flatter than wide: the dust grows from 0.4 by 0.28 to 1.5 by 1.05 while it fades.
        Tween.Value(dust, .4f, 1.5f, .8f, size => dust.LocalScale = new(size, size * .7f)).InRealTime();
        Tween.Value(dust, .9f, 0, .8f, alpha => group.Alpha = alpha).InRealTime();
    }

    // ---- Named by the template as listeners ----

    public void Skip() => isSkipped = true;

    /// <summary>The same again, for gold.</summary>
    public void RollAgain() => gachaController.Roll(rollCount);

    void SkipOrClose()
    {
        // Without a blockObj this closes at once, even in the middle of the opening.
        if (blockObj is { IsActive: true }) Skip();
        else Close();
    }
}

/// <summary>Something that was in the chest.</summary>
public sealed class GachaShopCell : Component
{
    public Sprite? normalFrame, ssrFrame;
    public Image? frameImage, itemImage;
    public Label? nameText, arcText;
    public List<SceneObject> stars = [];

    public void Init(Item item)
    {
        if (frameImage is not null) frameImage.Sprite = item.IsSpecial ? ssrFrame : normalFrame;
        if (itemImage is not null) itemImage.Sprite = item.Icon;
        if (nameText is not null) nameText.Text = item.Title;
        if (arcText is not null) arcText.Text = item.Grade;
        GachaService.ShowRarity(item, stars);
    }
}
