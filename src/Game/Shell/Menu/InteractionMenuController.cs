using System.Numerics;

namespace Fallowmere.Shell;

/// <summary>Something that can be done with what the player has clicked.</summary>
public sealed record InteractionData(string name, bool interactable, Action? action);

/// <summary>A popup with a few actions, beside the thing that they are about. Choosing one closes it.</summary>
public sealed class InteractionMenuController : Popup
{
    public RowList? list;

    /// <summary>As large as its buttons.</summary>
    public SceneObject? m_MenuPanelObject;

    SceneObject? subject;

    public void Init(IReadOnlyList<InteractionData> actions, SceneObject beside)
    {
        subject = beside;
        list?.Fill(actions, (InteractionButton row, InteractionData action) => row.Init(action, this));
        Open();
    }

    internal void Choose(InteractionData action) => Finish(action.action);

    /// <summary>Right of the thing, but always whole on the screen.</summary>
    protected override void LateTick()
    {
        if (subject.Live() is not { } thing || m_MenuPanelObject is not { Rect: { } panel } || Object.Rect is not { } screen) return;
        var edge = thing.Rect is { } rect ? thing.ToWorld(new(rect.Max.X, (rect.Min.Y + rect.Max.Y) / 2)) : thing.Position;
        var (from, to) = (thing.GetInParents<Canvas>()?.Camera ?? Camera.Main, Get<Canvas>()?.Camera);
        if (from is not null && to is not null && from != to) edge = to.ScreenToWorld(from.WorldToScreen(edge));
        var place = Object.ToLocal(edge) + new Vector2(panel.Width / 2, 0);
        var room = Vector2.Max(Vector2.Zero, (screen.Size - panel.Size) / 2);
        m_MenuPanelObject.LocalPosition = Vector2.Clamp(place, -room, room);
    }
}

/// <summary>One action of an <see cref="InteractionMenuController"/>.</summary>
public sealed class InteractionButton : Component
{
    public Button? button;
    public Label? text;

    internal void Init(InteractionData data, InteractionMenuController menu)
    {
        if (text is not null) text.Text = data.name;
        if (button is null) return;
        button.interactable = data.interactable;
        button.Clicked.Set(() => menu.Choose(data));
    }
}
