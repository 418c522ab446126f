/*
 * Draws health and charge by asking the campaign data for them every frame, so nobody has to
 * announce a change. HealthBar has no tick of its own: the bar at a unit and the card at the
 * screen's edge call its Show from LateTick and Tick, and its paler bar shrinks only while they
 * do. Both owners stay idle until Init hands them their character. The bar at a unit also destroys
 * its own object once that unit is dead or destroyed.
 */
using System.Globalization;
using System.Numerics;

namespace Fallowmere.Campaign;

/// <summary>A bar that follows what it shows, with a paler one behind it that tells what the last blow has cost.</summary>
public sealed class HealthBar : Component
{
    const float Delay = .35f, Speed = .8f;

    public Image? hpBar, lostBar;
    public Label? hpText;

    /// <summary>
    /// Seconds until the paler bar may shrink; each change of the numbers starts the wait anew, so
    /// quick blows add up to one visible loss.
    /// </summary>
    float wait;
    (int HP, int MaxHP) shown = (-1, 0);

    /// <summary>
    /// Meant to be called once a frame, since each call may spend one Time.Delta. isUnknown hides
    /// only the figures, not the length of the bar, and is read only when HP or MaxHP has changed.
    /// </summary>
    public void Show(CampaignCharacterData data, bool isUnknown)
    {
        float part = (float)data.HP / data.MaxHP;
        if (shown != (data.HP, data.MaxHP))
        {
            wait = Delay;
            shown = (data.HP, data.MaxHP);
            if (hpText is not null) hpText.Text = isUnknown ? "???" : data.GetHPStatus;
            if (hpBar is not null) hpBar.FillAmount = part;
        }
        if (lostBar is null || lostBar.FillAmount == part) return;
        // Healing lifts the paler bar at once; a loss lets it linger. From 80 to 60 of 100 the
        // front bar jumps to .6, the paler one stays at .8 for .35 seconds, then needs .25 more at
        // .8 a second. Max stops it from sinking below the front bar.
        if (lostBar.FillAmount < part) lostBar.FillAmount = part;
        else if ((wait -= Time.Delta) <= 0) lostBar.FillAmount = MathF.Max(part, lostBar.FillAmount - Speed * Time.Delta);
    }
}

/// <summary>Name, health and conditions of a unit, below its feet, and over its head what it is about to do. It goes when the unit falls.</summary>
public sealed class SampleHPBarHandler : Component
{
    static readonly Vector2 AboveUnit = new(0, 1.5f), AboveHead = new(0, .18f);

    public SceneObject? nameContainer;
    public Label? nameText;
    public HealthBar? bar;
    public StatusIconContainer? statusIconContainer;
    public IntentionSign? intentionSign;

    [NotAuthored] public CampaignCharacterController? assignedCharacter;

    bool setHPUnknown;

    public void Init(CampaignCharacterController character, string name, bool showName, bool setHPUnknown = false)
    {
        (assignedCharacter, this.setHPUnknown) = (character, setHPUnknown);
        if (nameText is not null) nameText.Text = name;
        nameContainer?.SetActive(showName);
        // Fills and places the bar at once rather than at the next late tick. For a unit already
        // dead this destroys the object.
        LateTick();
    }

    public void UpdateStatusIcons()
    {
        if (assignedCharacter is not null) statusIconContainer?.UpdateStatusIcons(assignedCharacter.Statuses.ActiveStatuses);
    }

    public void ShowIntention(bool isActive)
    {
        // Only a living enemy gets a sign; in every other case a call with true hides it, just as
        // false does.
        if (isActive && assignedCharacter.Live() is { IsAlive: true, BattleSide: BattleSide.ENEMY } enemy) intentionSign?.Show(enemy);
        else intentionSign?.Object.SetActive(false);
    }

    protected override void LateTick()
    {
        if (assignedCharacter is null) return;
        if (assignedCharacter.IsDestroyed || !assignedCharacter.IsAlive)
        {
            Object.Destroy();
            return;
        }
        bar?.Show(assignedCharacter.CharacterData, setHPUnknown);
        var visual = assignedCharacter.characterSpriteController as CharacterSpriteController;
        // The offset belongs to the fallback alone, because ?? binds more loosely than +: a
        // visual's own bar position is taken as it is.
        Object.Position = visual?.HPBarPosition ?? assignedCharacter.Object.Position + AboveUnit;
        if (visual is not null && intentionSign is { IsActive: true } sign) sign.Object.Position = visual.SpeechBubbleReference.Position + AboveHead;
    }
}

/// <summary>The squire or the knight at the edge of the screen.</summary>
public sealed class CharacterStatCard : Component
{
    const float RainbowSpeed = 2;

    public Label? characterNameText, chargeBarText;
    public HealthBar? bar;

    /// <summary>Of the limit break; only the squire has one.</summary>
    public CanvasGroup? chargeBarPanel;
    public Image? chargeBar;
    public Sprite? defaultSprite, rainbowSprite;

    CampaignCharacterData? assignedCharacter;
    float offset;
    /// <summary>
    /// Starts at a value that no charge should have, so that even a charge of 0 is drawn the first
    /// time.
    /// </summary>
    int shownCharge = -1;

    public void Init(CampaignCharacterData characterData)
    {
        assignedCharacter = characterData;
        if (characterNameText is not null) characterNameText.Text = characterData.AltName;
    }

    public void SetChargeBarActive(bool isActive)
    {
        if (chargeBarPanel is not null) chargeBarPanel.Alpha = isActive ? 1 : 0;
    }

    protected override void Tick()
    {
        if (assignedCharacter is not { } data) return;
        bar?.Show(data, isUnknown: false);
        // While the panel is hidden shownCharge stays old, so the first tick after it appears
        // catches up.
        if (chargeBar is null || chargeBarPanel is not { Alpha: > 0 }) return;
        bool isFull = data.Charge >= data.MaxCharge;
        if (shownCharge != data.Charge)
        {
            shownCharge = data.Charge;
            float part = (float)data.Charge / data.MaxCharge;
            chargeBar.FillAmount = part;
            chargeBar.Sprite = isFull ? rainbowSprite : defaultSprite;
            // The cast cuts the fraction off: 2 of 3 reads 66%, and a bar just short of full does
            // not read 100%.
            if (chargeBarText is not null) chargeBarText.Text = ((int)(part * 100)).ToString(CultureInfo.InvariantCulture) + "%";
        }
        // The remainder keeps the offset below 1, one full pass taking half a second; it returns
        // to 0 when the charge is no longer full.
        offset = isFull ? (offset + RainbowSpeed * Time.Delta) % 1 : 0;
        chargeBar.TextureOffset = new(offset, 0);
    }
}
