using System.Numerics;

namespace Fallowmere.Shell;

/// <summary>A row of a <see cref="PooledScrollRectController{TData,TElement}"/>. Setting its data makes it show them.</summary>
public abstract class PooledElement<TData> : Component
{
    public abstract TData Data { get; set; }
}

/// <summary>
/// A list of any length in a scroll view, with no more rows than can be seen and one on either side for the keys to go on to.
/// Rows that leave at one end come in again at the other. A screen derives its own, since files can only name whole types:
/// <code>sealed class LetterList : PooledScrollRectController&lt;Letter, LetterRow&gt;;</code>
/// It lies beside the scroll view of a "Common/ScrollList" with <c>arranged="false"</c>.
/// </summary>
public abstract class PooledScrollRectController<TData, TElement> : Component where TElement : PooledElement<TData>
{
    /// <summary>The row to copy; it lies hidden in the content.</summary>
    public TElement? Template;
    public float spacing = 8;

    /// <summary>More than one make a grid of rows as wide as the template; a single one is as wide as the list.</summary>
    public int columns = 1;

    readonly List<TElement> rows = [];
    readonly List<int> shown = [];   // which item each row shows
    IReadOnlyList<TData> data = [];
    ScrollView? view;

    public IReadOnlyList<TData> Data => data;

    /// <summary>The rows in use, in no certain order.</summary>
    public IReadOnlyList<TElement> ActiveElements => rows;

    float Step => Template!.Object.Rect!.Height + spacing;   // asked only while there is a list, see View

    ScrollView? View => Template is null ? null : view ??= Get<ScrollView>();

    protected override void OnActivated() => View?.Moved.Add(OnMoved);
    protected override void OnDeactivated() => view?.Moved.Remove(OnMoved);

    /// <summary>Shows these from now on. Call it again after a change in the list.</summary>
    public void Initialize(IReadOnlyList<TData> data)
    {
        this.data = data;
        if (View?.content?.Rect is not { } content) return;
        Template!.Object.SetActive(false);   // there, else there were no view
        content.Height = Math.Max(0, (data.Count + columns - 1) / columns * Step - spacing);
        for (int row = 0; row < shown.Count; row++) shown[row] = -1;
        UpdateContent();
    }

    public void ResetPosition()
    {
        if (View is { } list) list.VerticalPosition = 1;
    }

    /// <summary>The row that shows this item now, or null while it is out of sight.</summary>
    public TElement? Find(int index) => shown.IndexOf(index) is >= 0 and var row ? rows[row] : null;

    /// <summary>Moves no farther than needed for this item to be seen.</summary>
    public void Show(int index)
    {
        if (View is not { } list || Window is not { } window) return;
        float top = index / columns * Step, offset = list.Offset.Y;
        if (top < offset || top + Step - spacing > offset + window.Height)
            list.Offset = list.Offset with { Y = top < offset ? top : top + Step - spacing - window.Height };
        UpdateContent();
    }

    Rect? Window => (View?.viewport ?? View?.content?.Parent)?.Rect;

    void OnMoved(Vector2 position) => UpdateContent();

    void UpdateContent()
    {
        if (View is not { content: { } content } list || Window is not { } window) return;
        int count = Math.Min(((int)MathF.Ceiling(window.Height / Step) + 3) * columns, data.Count);
        Resize(count, content);
        int from = Math.Clamp(((int)(list.Offset.Y / Step) - 1) * columns, 0, data.Count - count);
        for (int item = from; item < from + count; item++)
        {
            int row = item % count;   // so an item keeps its row while it is in sight
            if (shown[row] == item) continue;
            shown[row] = item;
            Place(rows[row].Object.Rect!, item);   // a copy of the template, which has one
            rows[row].Data = data[item];
        }
    }

    void Resize(int count, SceneObject content)
    {
        if (rows.Count == count) return;
        while (rows.Count < count) rows.Add(Template!.Object.Copy(content, active: true).Need<TElement>());
        for (int row = count; row < rows.Count; row++) rows[row].Object.Destroy();
        rows.RemoveRange(count, rows.Count - count);
        shown.Clear();
        shown.AddRange(Enumerable.Repeat(-1, count));
    }

    void Place(Rect row, int item)
    {
        var size = Template!.Object.Rect!.Size;   // asked only while there is a list, see View
        row.Pivot = new(.5f, 1);
        row.AnchorMin = new(columns == 1 ? 0 : .5f, 1);
        row.AnchorMax = new(columns == 1 ? 1 : .5f, 1);
        row.SizeDelta = columns == 1 ? size with { X = 0 } : size;
        row.Position = new((item % columns - (columns - 1) / 2f) * (size.X + spacing), -(item / columns) * Step);
    }
}
