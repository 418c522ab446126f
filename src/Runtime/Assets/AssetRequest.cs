namespace Fallowmere.Runtime;

/// <summary>An asset on its way. It is done when it can be shown without waiting: a picture when it is decoded.</summary>
public sealed class AssetRequest
{
    internal AssetRequest(object? asset)
    {
        Asset = asset;
        (asset as Sprite)?.Prepare();
    }

    /// <summary>Null when there is none.</summary>
    public object? Asset { get; }

    public bool IsDone => Asset is not Sprite sprite || sprite.IsReady;
}
