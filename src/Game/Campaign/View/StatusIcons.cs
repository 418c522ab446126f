/*
 * Keeps one icon for each condition that has a picture, matching the icons to the list it is given
 * at every update. The container makes and destroys the icons and passes their pointer events on,
 * so a listener subscribes once, to the container, however often icons come and go. Each icon
 * holds its condition and reads the number from it afresh when told to update.
 */
using System.Globalization;
using System.Numerics;

namespace Fallowmere.Campaign;

/// <summary>The conditions of a unit, in the order in which they came. Who points at one learns what it does.</summary>
public sealed class StatusIconContainer : Component
{
    public SceneObject m_StatusIconContainer = null!;   // its template names both
    public StatusIcon m_StatusIconTemplate = null!;

    readonly Dictionary<StatusEffectObject, StatusIcon> m_StatusIcons = [];

    /// <summary>With the condition and the icon's place in the world.</summary>
    public event Action<StatusEffectObject, Vector2>? PointerEnteredIcon;
    public event Action? PointerExitIcon;

    public void UpdateStatusIcons(IReadOnlyList<StatusEffectObject> statuses)
    {
        // Goes through a copy, because the loop takes entries out of the dictionary itself.
        foreach (var (effect, icon) in m_StatusIcons.ToArray())
        {
            if (statuses.Contains(effect)) continue;
            m_StatusIcons.Remove(effect);
            icon.Object.Destroy();
        }
        foreach (var effect in statuses)
        {
            // A condition whose picture is not found is not recorded, so it has no icon and is
            // looked up again at the next update.
            if (m_StatusIcons.TryGetValue(effect, out var known)) known.UpdateIcon();
            else if (effect.GetStatus is { image: not "" } status && Resources.Find<Sprite>("campaignsprites/" + status.image) is { } picture) Add(effect, picture);
        }
    }

    void Add(StatusEffectObject effect, Sprite picture)
    {
        var icon = m_StatusIconTemplate.Object.Copy(m_StatusIconContainer, active: true).Need<StatusIcon>();
        icon.OnPointerEntered += (status, place) => PointerEnteredIcon?.Invoke(status, place);
        // Also runs when the icon is removed, pointed at or not, so listeners must bear an exit
        // without an entry.
        icon.OnPointerExited += () => PointerExitIcon?.Invoke();
        icon.Init(picture, effect);
        m_StatusIcons[effect] = icon;
    }
}

public sealed class StatusIcon : Component, IPointerEnter, IPointerExit
{
    public Image m_iconImage = null!;   // its template names both
    public Label m_StackText = null!;

    StatusEffectObject? statusEffect;

    public event Action<StatusEffectObject, Vector2>? OnPointerEntered;
    public event Action? OnPointerExited;

    public void Init(Sprite iconSprite, StatusEffectObject statusEffect)
    {
        (m_iconImage.Sprite, this.statusEffect) = (iconSprite, statusEffect);
        UpdateIcon();
    }

    /// <summary>A number that has run out stays until its condition goes.</summary>
    public void UpdateIcon()
    {
        // Null, for a condition that shows no number or before Init, hides the label below.
        float? number = statusEffect?.displayNumberType switch
        {
            StatusEffectObject.DisplayNumberType.Stacks => statusEffect.stacks,
            StatusEffectObject.DisplayNumberType.Duration => statusEffect.duration,
            _ => null,
        };
        // At most two decimals, and none for whole numbers: 3 gives "3", 2.5 gives "2.5". When 1
        // falls to 0 the text is left alone and still reads "1".
        if (number > 0) m_StackText.Text = number.Value.ToString("0.##", CultureInfo.InvariantCulture);
        m_StackText.Object.SetActive(number is not null);
    }

    public void OnPointerEnter(UiEvent? data)
    {
        if (statusEffect is not null) OnPointerEntered?.Invoke(statusEffect, Object.Position);
    }

    public void OnPointerExit(UiEvent? data) => OnPointerExited?.Invoke();

    /// <summary>What explains it goes with it.</summary>
    protected override void OnRemoved() => OnPointerExited?.Invoke();
}
