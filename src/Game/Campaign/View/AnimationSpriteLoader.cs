namespace Fallowmere.Campaign;

/// <summary>The pictures of a figure, one after the other. Its state machine moves <see cref="SpriteIndex"/>.</summary>
public sealed class AnimationSpriteLoader : Component
{
    /// <summary>What shows them: in the field, or on a canvas.</summary>
    public SpriteRenderer? m_SpriteRenderer;
    public Image? m_Image;
    public List<Sprite> m_Sprites = [];

    int m_CurrentSpriteIndex = -1;

    /// <summary>Curves count in floats; the whole part says which picture it is.</summary>
    public float SpriteIndex
    {
        get => m_CurrentSpriteIndex;
        set
        {
            if (m_CurrentSpriteIndex == (int)value) return;
            m_CurrentSpriteIndex = (int)value;
            if (m_Sprites.ElementAtOrDefault(m_CurrentSpriteIndex) is not { } picture) return;
            m_SpriteRenderer?.Sprite = picture;
            m_Image?.Sprite = picture;
        }
    }

    /// <summary>All are decoded, so that no blow waits for its picture.</summary>
    public bool IsReady => m_Sprites.TrueForAll(static sprite => sprite.IsReady);

    public void Prepare()
    {
        foreach (var sprite in m_Sprites) sprite.Prepare();
    }

    protected override void OnCreated() => Prepare();
}
