namespace Fallowmere.Runtime;

/// <summary>
/// Sprites, particles, puppets: sorted among the canvases by a number. Below a canvas and without a number of its own it is
/// drawn at its place in the tree, like everything else there.
/// </summary>
public abstract class WorldDrawable : Drawable
{
    [Authored] int? order;

    /// <summary>Higher ones lie in front.</summary>
    public int SortingOrder
    {
        get => order ?? Object.GetInParents<Canvas>()?.SortingOrder ?? 0;
        set
        {
            if (order == value) return;
            order = value;
            Object.StructureChanged();
        }
    }

    internal int? OwnOrder => order;

    /// <summary>The length of a reference unit in own space, as <see cref="DrawContext.Unit"/> has it while drawing.</summary>
    protected float Unit => Object.GetInParents<Canvas>() is null ? 1 / Canvas.UnitsPerWorld : 1;
}
