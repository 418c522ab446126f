namespace Fallowmere.Shell;

/// <summary>
/// Copies one authored row for each item. It lies on the scroll view ("Common/ScrollList" has one) or on whatever holds the rows:
/// <code>list.Fill(letters, (LetterRow row, Letter letter) => row.Show(letter));</code>
/// Rows are used again, here and when the list is filled anew: let them set what they show, not add to it
/// (<c>button.Clicked.Set(...)</c>).
/// </summary>
[NeedsRect]
public sealed class RowList : Component
{
    /// <summary>The row to copy; by default the first one there. It may also be a template of its own.</summary>
    public SceneObject? template;

    /// <summary>For hundreds of items: only rows in sight exist, all as high as the template.</summary>
    public bool pooled;

    /// <summary>Of a pooled list. More than one make a grid of rows as wide as the template; a single one is as wide as the list.</summary>
    public int columns = 1;

    readonly List<SceneObject> rows = [];
    readonly List<int> shown = [];   // which item each row shows
    Action<SceneObject, int> show = (_, _) => { };
    int count;
    float spacing;

    /// <summary>In the order of their items, except in a pooled list.</summary>
    public IReadOnlyList<SceneObject> Rows => rows;

    ScrollView? View => Get<ScrollView>();
    SceneObject Content => View?.content ?? Object;
    Rect? Window => (View?.viewport ?? Content.Parent)?.Rect;
    SceneObject Template => template ??= Content.Children.Count > 0 ? Content.Children[0] : throw new InvalidOperationException($"'{Object.Path}' has no row to copy");
    float Step => Template.EnsureRect().Height + spacing;

    protected override void OnActivated()
    {
        if (pooled) Listen(View?.Moved, _ => ShowWindow());
    }

    /// <summary>Shows these from now on. Call it again after a change.</summary>
    public void Fill<TRow, TItem>(IReadOnlyList<TItem> items, Action<TRow, TItem> show) where TRow : class
    {
        if (Template.Parent == Content) Template.SetActive(false);   // else it is a file's, and everybody's
        count = items.Count;
        this.show = (row, item) => show(row.GetInChildren<TRow>(includeInactive: true)
            ?? throw new InvalidOperationException($"'{row.Path}' has no {typeof(TRow).Name}"), items[item]);
        if (pooled) FillWindow();
        else
        {
            Resize(count);
            for (int item = 0; item < count; item++) this.show(rows[item], item);
        }
    }

    /// <summary>Of a pooled list: scrolls to an item, with as much before it as after it.</summary>
    /// <returns>Its row.</returns>
    public SceneObject? Show(int item)
    {
        if (View is not { } view || Window is not { } window) return null;
        GameLoop.Current.Layout.Rebuild(Object);   // it may have been opened just now
        view.Offset = new(0, item / columns * Step + (Step - spacing - window.Height) / 2);
        ShowWindow();
        return rows.ElementAtOrDefault(shown.IndexOf(item));
    }

    void Resize(int needed)
    {
        while (rows.Count < needed)
        {
            rows.Add(Template.Copy(Content, active: true));
            shown.Add(rows.Count - 1);
        }
        for (int row = needed; row < rows.Count; row++) rows[row].Destroy();
        rows.RemoveRange(needed, rows.Count - needed);
        shown.RemoveRange(needed, shown.Count - needed);
    }

    // ---- Rows that leave at one end come in again at the other ----

    void FillWindow()
    {
        if (Content.Get<LineGroup>() is { } group)
        {
            spacing = group.Spacing;
            group.Enabled = false;
        }
        if (Content.Get<SizeFitter>() is { } fitter) fitter.Enabled = false;
        Content.EnsureRect().Height = Math.Max(0, (count + columns - 1) / columns * Step - spacing);
        for (int row = 0; row < shown.Count; row++) shown[row] = -1;
        ShowWindow();
    }

    void ShowWindow()
    {
        if (View is not { } view || Window is not { } window) return;
        int visible = Math.Min(((int)MathF.Ceiling(window.Height / Step) + 3) * columns, count);   // and one on either side for the keys to go on to
        if (visible != rows.Count)
        {
            Resize(visible);
            for (int row = 0; row < visible; row++) shown[row] = -1;
        }
        int from = Math.Clamp(((int)(view.Offset.Y / Step) - 1) * columns, 0, count - visible);
        for (int item = from; item < from + visible; item++)
        {
            int row = item % visible;   // so an item keeps its row while it is in sight
            if (shown[row] == item) continue;
            shown[row] = item;
            Place(rows[row].EnsureRect(), item);
            show(rows[row], item);
        }
    }

    void Place(Rect row, int item)
    {
        var size = Template.EnsureRect().Size;
        row.Pivot = new(.5f, 1);
        row.AnchorMin = new(columns == 1 ? 0 : .5f, 1);
        row.AnchorMax = new(columns == 1 ? 1 : .5f, 1);
        row.SizeDelta = columns == 1 ? size with { X = 0 } : size;
        row.Position = new((item % columns - (columns - 1) / 2f) * (size.X + spacing), -(item / columns) * Step);
    }
}
