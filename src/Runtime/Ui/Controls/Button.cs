namespace Fallowmere.Runtime;

public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>Read anew at every click, so it can be swapped out.</summary>
    public GameEvent Clicked = new();

    public virtual void OnPointerClick(UiEvent? data)
    {
        if (data is null || data.Button == PointerButton.Left) Press();
    }

    public virtual void OnSubmit(UiEvent? data) => Press();

    /// <summary>As if it had been clicked, also when it is switched off.</summary>
    public void Click() => Use(Clicked.Invoke);

    void Press()
    {
        if (IsInteractable) Click();
    }
}
