namespace Fallowmere.Runtime;

/// <summary>Fades everything below it, and can keep keys or the pointer away from it. Groups inside groups add up.</summary>
public sealed class CanvasGroup : Component
{
    float alpha = 1;

    /// <summary>Controls below can be used.</summary>
    public bool interactable = true;

    /// <summary>What lies below is met by the pointer; otherwise the pointer goes through.</summary>
    public bool blocksPointer = true;

    /// <summary>Groups above this one do not count here.</summary>
    public bool ignoreParent;

    [Authored]
    public float Alpha
    {
        get => alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (alpha == value) return;
            alpha = value;
            GameLoop.Current.Objects.PictureVersion++;
        }
    }

    /// <summary>With all groups above.</summary>
    public float TotalAlpha => (Enabled ? alpha : 1) * (Above?.TotalAlpha ?? 1);
    public bool IsInteractable => (interactable || !Enabled) && (Above?.IsInteractable ?? true);
    public bool MeetsPointer => (blocksPointer || !Enabled) && (Above?.MeetsPointer ?? true);

    CanvasGroup? Above => ignoreParent && Enabled ? null : Object.Parent?.GetInParents<CanvasGroup>();
}
