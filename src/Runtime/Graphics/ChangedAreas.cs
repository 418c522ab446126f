using System.Runtime.InteropServices;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// Finds where a picture differs from the last one: it remembers how each thing of the drawing list looked, and joins the places
/// where those that have changed were and are now.
/// </summary>
sealed class ChangedAreas
{
    record struct Trace(Drawable? Drawable, Stratum Stratum, SKMatrix Place, float Alpha, int Look, SKRectI Area, SKRectI Clip);

    const int Unknown = -1;   // no look of its own tells whether it has changed
    const int Rim = 2;   // pixels that smooth edges may touch beyond their box

    /// <summary>Movements of fewer pixels wait until they have added up: slow ones need fewer pictures, and nobody sees it.</summary>
    public float LeastMove { get; set; } = .3f;

    List<Trace> traces = [], former = [];
    readonly AreaList areas = new(), backdropAreas = new();

    /// <summary>Each is a picture of its own; they may overlap.</summary>
    public ReadOnlySpan<SKRectI> Areas => areas.All;

    /// <summary>Those in which the backdrop has changed.</summary>
    public ReadOnlySpan<SKRectI> BackdropAreas => backdropAreas.All;

    /// <summary>Whether an entry of the list reaches into the area.</summary>
    public bool Meets(int entry, SKRectI area) => traces[entry].Area.IntersectsWith(area);

    /// <summary>
    /// The list has been made anew. What is new in it, has gone or has changed its place in the order counts as changed; for all the
    /// others it is known how they looked.
    /// </summary>
    void Match(ReadOnlySpan<DrawEntry> entries)
    {
        (former, traces) = (traces, former);
        CollectionsMarshal.SetCount(traces, entries.Length);
        var known = CollectionsMarshal.AsSpan(traces);
        var before = CollectionsMarshal.AsSpan(former);
        int last = -1;
        for (int i = 0; i < entries.Length; i++)
        {
            var drawable = entries[i].Drawable;
            int at = drawable.tracedAt;
            drawable.tracedAt = i;
            known[i] = new Trace(drawable, entries[i].Stratum, default, 0, Unknown, SKRectI.Empty, SKRectI.Empty);
            if (at < 0 || at >= before.Length || before[at].Drawable != drawable || at < last || before[at].Stratum != entries[i].Stratum) continue;
            known[i] = before[at];
            before[at].Drawable = null;
            last = at;
        }
        foreach (ref var gone in before)
            if (gone.Drawable is not null) areas.Add(gone.Area);
        former.Clear();
    }

    /// <param name="all">The picture as a whole is new, whatever the things in it say.</param>
    /// <param name="isNewList">It has been made anew since the last time.</param>
    /// <param name="backdrop">So many entries belong to it.</param>
    public void Find(ReadOnlySpan<DrawEntry> entries, ReadOnlySpan<System.Numerics.Matrix3x2> views, SKRectI picture, bool all, bool isNewList, int backdrop)
    {
        areas.Clear();
        backdropAreas.Clear();
        if (isNewList) Match(entries);
        var known = CollectionsMarshal.AsSpan(traces);
        CanvasGroup? group = null;
        Mask? mask = null;
        var clip = picture;
        float alpha = 1;
        for (int i = 0; i < entries.Length; i++)
        {
            ref readonly var entry = ref entries[i];
            if (entry.Mask != mask)
            {
                mask = entry.Mask;
                clip = mask?.AreaIn(views[(int)entry.Stratum], picture) ?? picture;
            }
            if (entry.Group != group)
            {
                group = entry.Group;
                alpha = group?.TotalAlpha ?? 1;
            }
            ref var trace = ref known[i];
            var place = Renderer.PixelMatrix(entry.Drawable.Object, views[(int)entry.Stratum]);
            bool isSame = trace.Look == entry.Drawable.Look && trace.Alpha == alpha && trace.Clip == clip;
            if (isSame && trace.Place == place) continue;
            var reach = entry.Drawable.Reach;
            if (isSame && reach is { } still && Move(still, trace.Place, place) < LeastMove) continue;
            var area = alpha <= 0 ? SKRectI.Empty : reach is null ? clip : SKRectI.Intersect(AreaOf(reach.Value, place, picture), clip);
            var part = entry.Drawable.TakeChangedPart();
            if (part is not null && reach is not null && trace.Alpha == alpha && trace.Clip == clip && trace.Place == place) Add(SKRectI.Intersect(AreaOf(part.Value, place, picture), clip), i < backdrop);
            else
            {
                Add(trace.Area, i < backdrop);
                Add(area, i < backdrop);
            }
            trace = new(entry.Drawable, entry.Stratum, place, alpha, reach is null ? Unknown : entry.Drawable.Look, area, clip);
        }
        if (!all) return;
        areas.Clear();
        areas.Add(picture);
    }

    void Add(SKRectI area, bool isBackdrop)
    {
        areas.Add(area);
        if (isBackdrop) backdropAreas.Add(area);
    }

    /// <summary>The most that a corner moves, in pixels along one side.</summary>
    static float Move(SKRect box, in SKMatrix from, in SKMatrix to)
    {
        float x = MathF.Max(MathF.Abs(box.Left), MathF.Abs(box.Right)), y = MathF.Max(MathF.Abs(box.Top), MathF.Abs(box.Bottom));
        return MathF.Max(
            MathF.Abs(to.TransX - from.TransX) + MathF.Abs(to.ScaleX - from.ScaleX) * x + MathF.Abs(to.SkewX - from.SkewX) * y,
            MathF.Abs(to.TransY - from.TransY) + MathF.Abs(to.SkewY - from.SkewY) * x + MathF.Abs(to.ScaleY - from.ScaleY) * y);
    }

    internal static SKRectI AreaOf(SKRect reach, SKMatrix place, SKRectI picture)
    {
        var box = place.MapRect(reach);
        if (!(box.Width < 1e6f && box.Height < 1e6f)) return picture;   // also when it is no number
        var area = new SKRectI((int)MathF.Floor(box.Left) - Rim, (int)MathF.Floor(box.Top) - Rim, (int)MathF.Ceiling(box.Right) + Rim, (int)MathF.Ceiling(box.Bottom) + Rim);
        return area.IntersectsWith(picture) ? SKRectI.Intersect(area, picture) : SKRectI.Empty;
    }
}
