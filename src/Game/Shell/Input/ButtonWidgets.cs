using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Lets several pictures follow the state of one button. A single one needs only the button's own sprites.</summary>
public sealed class ImageInherit : Component
{
    /// <summary>Where the sprites with a name come from; the others are set directly.</summary>
    public string bundle = "", changeToSpriteString = "", defaultSpriteString = "", disabledSpriteString = "";
    public Sprite? changeToSprite, defaultSprite, disabledSprite;
    public List<Image> imageUnderlings = [];

    Selectable? button;

    protected override void OnStarted()
    {
        button = Get<Selectable>();
        changeToSprite = Named(changeToSpriteString) ?? changeToSprite;
        defaultSprite = Named(defaultSpriteString) ?? defaultSprite;
        disabledSprite = Named(disabledSpriteString) ?? disabledSprite;
    }

    Sprite? Named(string name) => name == "" ? null : AssetService.Instance?.GetRegularAsset<Sprite>(bundle, name);

    protected override void Tick() => ChangeImage(button?.State switch
    {
        ControlState.Disabled => disabledSprite,
        null or ControlState.Normal => defaultSprite,
        _ => changeToSprite,
    });

    void ChangeImage(Sprite? image)
    {
        foreach (var underling in imageUnderlings) underling.Sprite = image;
    }
}

/// <summary>The pictures of a button by their names, for buttons that change with the time of day.</summary>
[Authored]
public sealed class ButtonStatesString
{
    public string normalSpriteName = "", highlightSpriteName = "", disableSpriteName = "";

    public Sprite? NormalSprite { get; private set; }
    public Sprite? HighlightSprite { get; private set; }
    public Sprite? DisableSprite { get; private set; }

    public void LoadSprites()
    {
        if (AssetService.Instance is not { } assets) return;
        Sprite? Load(string name) => assets.GetRegularAsset<Sprite>(AssetBundleConstants.SPRITENV_ASSETS, name);
        if (normalSpriteName != "") NormalSprite = Load(normalSpriteName);
        HighlightSprite = Load(highlightSpriteName);
        DisableSprite = Load(disableSpriteName);
    }

    public SpriteStates ToSpriteState() => new(HighlightSprite, HighlightSprite, HighlightSprite, DisableSprite);
}

/// <summary>Dims the text of a button that cannot be used.</summary>
public sealed class ButtonText : Component
{
    public Label? m_TargetText;
    public Color m_DisabledColor = Color.White;
    public Selectable? m_Button;

    Color m_NormalColor;

    protected override void OnStarted()
    {
        m_Button ??= Get<Selectable>();
        if (m_TargetText is not null) m_NormalColor = m_TargetText.Color;
    }

    protected override void Tick()
    {
        if (m_Button is not null && m_TargetText is not null) m_TargetText.Color = m_Button.IsSwitchedOn ? m_NormalColor : m_DisabledColor;
    }
}

/// <summary>A toggle keeps its highlighted picture while it is on.</summary>
public sealed class ToggleSpriteChanger : Component
{
    public Toggle? toggleComp;

    Image? targetGraphic;
    Sprite? normalSprite;

    protected override void OnActivated()
    {
        if ((toggleComp ??= Get<Toggle>()) is not { } toggle || (toggle.targetGraphic ?? toggle.Get<Graphic>()) is not Image image) return;
        if (targetGraphic is null) (targetGraphic, normalSprite) = (image, image.Sprite);
        toggle.Changed.Add(Toggled);
        Toggled(toggle.IsOn);
    }

    protected override void OnDeactivated() => toggleComp?.Changed.Remove(Toggled);

    void Toggled(bool on)
    {
        if (targetGraphic is not null) targetGraphic.Sprite = on ? toggleComp?.highlightedSprite : normalSprite;
    }
}

/// <summary>A name, and below it what there is to say of it.</summary>
public sealed class Tooltip : Component
{
    public Label? m_TooltipText;

    public void Init(string name, string description)
    {
        if (m_TooltipText is not null) m_TooltipText.Text = description == "" ? name : $"{name}\n\n{description}";
    }
}
