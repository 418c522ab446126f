/*
 * Turns the intention worked out for an enemy into a picture, a number and a sentence. Show does
 * all of this once and keeps the sentence, so the pointer events only pass it on and a changed
 * plan appears only after another Show. Show also switches the object on; hiding it is left to the
 * caller.
 */
using System.Globalization;
using System.Numerics;
using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>Over an enemy while the player chooses: what it is about to do, and how much that will hurt.</summary>
public sealed class IntentionSign : Component, IPointerEnter, IPointerExit
{
    static readonly Color Light = new(1, .957f, .847f), Heavy = new(1, .62f, .5f);

    public Image m_Icon = null!;   // its template names both
    public Label m_Text = null!;

    string explanation = "";

    /// <summary>With its words and its place in the world.</summary>
    public event Action<string, Vector2>? OnPointerEntered;
    public event Action? OnPointerExited;

    public void Show(CampaignCharacterController enemy)
    {
        var next = Intention.Of(enemy);
        int damage = next.Damage;
        // The order matters: an enemy that still has turns to wait gets the clock even if its
        // action is an attack. With 2 turns left and 5 damage the sign shows 2, and the damage
        // goes only into the words.
        var (picture, number, key) = next switch
        {
            { Turns: > 0 } => ("ui/IconClock", next.Turns, damage > 0 ? "nextWaitText" : "nextRestText"),
            { Action: AttackAction } => ("ui/IconSword", damage, "nextAttackText"),
            { Action: HealAction } => ("campaignsprites/SkillHeal", 0, "nextHealText"),
            { Action: BarrierAction } => ("ui/IconShield", 0, "nextBarrierText"),
            { Action: SummonAction } => ("ui/IconTalk", 0, "nextSummonText"),
            _ => ("ui/IconQuestion", 0, "nextUnknownText"),
        };
        m_Icon.Sprite = Resources.Find<Sprite>(picture);
        m_Text.Text = number > 0 ? number.ToString(CultureInfo.InvariantCulture) : "";
        // Without a target the right side is null, the comparison is false and the colour stays
        // Light.
        m_Text.Color = next.Turns == 0 && damage >= enemy.GetTarget()?.CharacterData.MaxHP * CampaignCharacterController.CriticalPart ? Heavy : Light;
        explanation = LocalizationService.GetLocalizedText(key, damage, next.Turns);
        Object.SetActive(true);
    }

    public void OnPointerEnter(UiEvent? data) => OnPointerEntered?.Invoke(explanation, Object.Position);
    public void OnPointerExit(UiEvent? data) => OnPointerExited?.Invoke();
}
