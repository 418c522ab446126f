namespace Fallowmere.Core;

/// <summary>
/// Puts something out of a bundle on the object beside it, once it is seen, in the quality that the player has chosen. Every quality
/// looks equally large: what a lower one declares too small is made up for.
/// </summary>
public abstract class AssetBundleVariantBase : Component
{
    public string bundle = "", imageName = "";

    /// <summary>A name that the squire's animation preferences may hold, and what is shown then.</summary>
    public string checkCondition = "", overrideImageName = "";

    protected bool isSpawned;

    protected override void OnActivated() => Load();

    /// <summary>In another quality from now on. What is not seen follows when it is.</summary>
    public static void RefreshAll()
    {
        AssetService.Instance?.UnloadAllBundles(force: true);
        foreach (var picture in GameLoop.Current.Scenes.FindAll<AssetBundleVariantBase>(includeInactive: true))
            if (picture.IsActive) picture.Refresh();
            else picture.isSpawned = false;
    }

    public virtual void Refresh()
    {
        isSpawned = false;
        Load();
    }

    /// <summary>Takes it off again.</summary>
    public virtual void RemoveSprite() { }

    protected abstract void Load();

    /// <summary>Null when it is there already.</summary>
    protected string? NextName()
    {
        bool isOther = checkCondition != "" && PlayerDataContainer.Instance?.animPrefsList.ContainsKey(checkCondition) == true;
        string name = isOther ? overrideImageName : imageName;
        return isSpawned && !isOther || bundle == "" || name == "" ? null : name;
    }

    protected Sprite? Find(string name) => name == "" ? null : AssetService.Instance?.GetRegularAsset<Sprite>(bundle, name)?.Scaled(AssetService.Instance.VariantScale(bundle));
}

/// <summary>For a picture in the world, or an image on a canvas.</summary>
public sealed class AssetBundleVariantSpriteLoader : AssetBundleVariantBase
{
    public void LoadSprite(string bundle, string imageName)
    {
        (this.bundle, this.imageName) = (bundle, imageName);
        Refresh();
    }

    protected override void Load()
    {
        if (NextName() is { } name) isSpawned = Show(Find(name));
    }

    public override void RemoveSprite() => Show(null);

    bool Show(Sprite? sprite)
    {
        if (Get<SpriteRenderer>() is { } renderer) renderer.Sprite = sprite;
        else if (Get<Image>() is { } image) image.Sprite = sprite;
        else return false;
        return true;
    }
}

/// <summary>For the states of a button; one without a picture keeps what the button shows otherwise.</summary>
public sealed class AssetBundleVariantButtonLoader : AssetBundleVariantBase
{
    public string pressed = "", highlight = "", disabled = "";

    public void LoadButtonSprites(string bundle, string normal, string pressed, string highlighted, string disabled)
    {
        (this.bundle, imageName, this.pressed, highlight, this.disabled) = (bundle, normal, pressed, highlighted, disabled);
        Refresh();
    }

    protected override void Load()
    {
        if (isSpawned || Get<Button>() is not { } button) return;
        button.highlightedSprite = button.selectedSprite = Find(highlight);
        button.pressedSprite = Find(pressed);
        button.disabledSprite = Find(disabled);
        if (Get<Image>() is { } face && Find(imageName) is { } normal) face.Sprite = normal;
        isSpawned = true;
    }
}

/// <summary>For a puppet whose bones and movements lie in the bundle, as text NAME.skel.</summary>
public sealed class AssetBundleVariantSkeletonLoader : AssetBundleVariantBase
{
    public List<SkeletonAnimationMixData> mixData = [];

    string currentSkeleton = "";

    public override void Refresh()
    {
        currentSkeleton = "";
        base.Refresh();
    }

    protected override void Load()
    {
        if (NextName() is not { } name || name == currentSkeleton || Get<Puppet>() is not { } puppet) return;
        if (AssetService.Instance?.GetRegularAsset<TextAsset>(bundle, name + ".skel") is not { } skeleton) return;
        puppet.data = ManualSkeletonLoader.CreateSkeletonDataAsset(name, skeleton.Text, mixData);
        Get<AnimationSequence>()?.PlayLastAnim();
        (currentSkeleton, isSpawned) = (name, true);
    }

    public override void RemoveSprite()
    {
        if (Get<Puppet>() is { } puppet) puppet.data = null;
    }
}
