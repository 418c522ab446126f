namespace Fallowmere.Runtime;

/// <summary>
/// The last pass over the pictures of all cameras: covers them with a colour. Overlay canvases are drawn after it and stay
/// visible.
/// </summary>
public sealed class ScreenPass : Component
{
    float fade, cutoff = 1;
    Color color = Color.Black;

    /// <summary>0 leaves the picture as it is, 1 covers it.</summary>
    [Authored]
    public float Fade { get => fade; set => Set(ref fade, value); }

    /// <summary>How much of the colour a full fade lays on.</summary>
    [Authored]
    public float Cutoff { get => cutoff; set => Set(ref cutoff, value); }

    [Authored]
    public Color Color { get => color; set => Set(ref color, value); }

    internal Color Cover => color with { A = color.A * Math.Clamp(fade * cutoff, 0, 1) };

    protected internal override void OnActivated() => GameLoop.Current.Renderer.Add(this);
    protected internal override void OnDeactivated() => GameLoop.Current.Renderer.Remove(this);

    static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        GameLoop.Current.Renderer.CoverChanged();
    }
}
