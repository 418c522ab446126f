namespace Plotwick;

/// <summary>Where the people of a scene stand, and how they are shown there.</summary>
public sealed class Stage : Component
{
    static readonly List<Stage> activeStages = [];

    /// <summary>Holds everybody who is on stage.</summary>
    public SceneObject? portraitCanvas;

    /// <summary>Its children are the places, by name. One that is mirrored has people face left.</summary>
    public SceneObject? positions;

    /// <summary>For rows that name no place, or none that there is.</summary>
    public string defaultPosition = "Middle";

    /// <summary>Of people who are not speaking.</summary>
    public Color dimColor = new(.5f, .5f, .5f);
    public float fadeDuration = .5f;
    public Func<float, float> fadeEaseType = Ease.Default;

    static Stage() => RunState.OnReset(activeStages.Clear);

    public static Stage? First => activeStages.Count > 0 ? activeStages[0] : null;

    protected override void OnActivated() => activeStages.Add(this);
    protected override void OnDeactivated() => activeStages.Remove(this);

    public SceneObject? GetPosition(string name)
    {
        if (name == "" || positions is null) return null;
        foreach (var position in positions.Children)
            if (position.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return position;
        return null;
    }
}
