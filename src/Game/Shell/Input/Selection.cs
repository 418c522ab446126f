namespace Fallowmere.Shell;

/// <summary>Shows a picture exactly while a button is selected.</summary>
public sealed class HighlightButton : Component
{
    public Button? button;
    public Image? highlightImage;

    protected override void Tick()
    {
        if (highlightImage is not null && button is not null) highlightImage.Enabled = EventSystem.Current.Selected == button.Object;
    }
}

/// <summary>The same for a toggle that is on, or a control that keys have selected.</summary>
public sealed class SelectableImageDriver : Component
{
    public Toggle? toggle;
    public Selectable? button;
    public Image? objToDrive;

    protected override void Tick()
    {
        if (objToDrive is null) return;
        if (toggle is not null) objToDrive.Enabled = toggle.IsOn;
        else if (button is not null && Get<SelectionHandler>() is { } handler) objToDrive.Enabled = handler.isSelected;
    }
}

/// <summary>Its button can be clicked and hovered, but never keeps the selection.</summary>
public sealed class Deselecter : Component
{
    protected override void Tick()
    {
        if (Get<SelectionHandler>() is not { } handler) return;
        if (handler.naviButton?.inpManager is { } manager && manager.currentButton == Object) manager.currentButton = null;
        if (handler.isSelected) EventSystem.Current.Select(null);
    }
}
