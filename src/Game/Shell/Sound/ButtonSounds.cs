namespace Fallowmere.Shell;

/// <summary>Sounds of a control that has no <see cref="SelectionHandler"/>.</summary>
public sealed class ButtonSoundScript : Component, IPointerEnter, IPointerClick
{
    /// <summary>Names of effects; empty is silent.</summary>
    public string buttonHoverSound = "", buttonClickSound = "";

    Selectable? control;

    protected override void OnCreated() => control = Get<Selectable>();

    public void OnPointerEnter(UiEvent? data)
    {
        if (!EventSystem.Current.IsTyping) EventSystem.Current.Select(null);
        Play(buttonHoverSound, true);
    }

    public void OnPointerClick(UiEvent? data) => Play(buttonClickSound, false);

    void Play(string sound, bool playConcurrently)
    {
        if (sound != "" && control is { IsInteractable: true }) SoundService.Instance?.PlaySFX(sound, playConcurrently);
    }
}

public enum ButtonSoundType { Exit, Custom, None }

/// <summary>On a control that does not sound like all others. Where a name is empty, the usual effect stays.</summary>
public sealed class CustomButtonSoundScript : Component
{
    public ButtonSoundType buttonSoundType;
    public string buttonClick = "", buttonHover = "";

    internal string Click => buttonSoundType switch
    {
        ButtonSoundType.Exit => InputService.buttonExit,
        ButtonSoundType.Custom when buttonClick != "" => buttonClick,
        ButtonSoundType.None => "",
        _ => InputService.buttonClick,
    };

    internal string Hover => buttonSoundType switch
    {
        ButtonSoundType.Custom when buttonHover != "" => buttonHover,
        ButtonSoundType.None => "",
        _ => InputService.buttonHover,
    };
}
