namespace Fallowmere.Runtime;

public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>Read anew at every click, so it can be swapped out. Code may raise it at any time.</summary>
    public GameEvent Clicked = new();

    public virtual void OnPointerClick(UiEvent? data)
    {
        if (data is null || data.Button == PointerButton.Left) Press();
    }

    public virtual void OnSubmit(UiEvent? data) => Press();

    void Press()
    {
        if (IsInteractable) Clicked.Invoke();
    }
}
