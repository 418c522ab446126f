namespace Fallowmere.Shell;

/// <summary>A control that keys can reach, as an <see cref="InputManager"/> lists it.</summary>
[Authored]
public sealed class NavigatableButton
{
    public int sectionId, buttonId;
    public SceneObject? buttonObj;

    /// <summary>Effects in place of those that the control has by itself.</summary>
    public string hoverSound = "", clickSound = "";
    public AutoSelectable objSelectUp = new(), objSelectDown = new(), objSelectLeft = new(), objSelectRight = new();

    [NotAuthored] public InputManager? inpManager;

    internal Selectable? Control => buttonObj.Live()?.Get<Selectable>();
    internal Selectable? Usable => UsableControl(buttonObj);

    /// <summary>No way leads on from here.</summary>
    internal bool IsTrap => objSelectUp.IsEmpty && objSelectDown.IsEmpty && objSelectLeft.IsEmpty && objSelectRight.IsEmpty;

    internal static Selectable? UsableControl(SceneObject? from) => from.Live()?.Get<Selectable>() is { IsInteractable: true } control ? control : null;
}

/// <summary>A neighbour: a certain control or none, or, if automatic, the next one in that direction when it cannot be used.</summary>
[Authored]
public sealed class AutoSelectable
{
    public bool isAuto;
    public Selectable? obj;

    internal bool IsEmpty => !isAuto && obj.Live() is null;
}

/// <summary>
/// Which control each direction selects while none is selected. In a template:
/// <code>&lt;InputManager&gt;&lt;navProfile m_SelectDown="#Panel/Yes" m_SelectUp="#Panel/No" /&gt;&lt;/InputManager&gt;</code>
/// </summary>
[Authored]
public sealed class NavStartProfile
{
    public Selectable? m_SelectUp, m_SelectDown, m_SelectLeft, m_SelectRight;

    public NavStartProfile() { }

    public NavStartProfile(Selectable? up, Selectable? down, Selectable? left, Selectable? right) =>
        (m_SelectUp, m_SelectDown, m_SelectLeft, m_SelectRight) = (up, down, left, right);

    internal NavStartProfile Copy() => new(m_SelectUp, m_SelectDown, m_SelectLeft, m_SelectRight);

    internal Selectable? this[MoveDirection direction] => direction switch
    {
        MoveDirection.Up => m_SelectUp,
        MoveDirection.Down => m_SelectDown,
        MoveDirection.Left => m_SelectLeft,
        _ => m_SelectRight,
    };
}

/// <summary>A bound key and the text that tells the player what it does; empty for none.</summary>
public sealed record HintObject(KBKeyTypes keyType, string localizationTag);
