using System.Runtime.InteropServices;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A few boxes of pixels that together cover all that was added.</summary>
sealed class AreaList
{
    const int Most = 6;   // every area is one more walk through the drawing list

    readonly List<SKRectI> areas = [];

    public ReadOnlySpan<SKRectI> All => CollectionsMarshal.AsSpan(areas);

    public void Clear() => areas.Clear();

    /// <summary>Joins what costs no more together than apart, and the nearest ones when there are too many.</summary>
    public void Add(SKRectI area)
    {
        if (area.IsEmpty) return;
        while (areas.Count > 0)
        {
            int nearest = 0;
            long least = long.MaxValue;
            for (int i = 0; i < areas.Count; i++)
            {
                long more = Pixels(SKRectI.Union(area, areas[i])) - Pixels(area) - Pixels(areas[i]);
                if (more < least) (nearest, least) = (i, more);
            }
            if (least > 0 && areas.Count < Most) break;
            area = SKRectI.Union(area, areas[nearest]);
            areas.RemoveAt(nearest);
        }
        areas.Add(area);
    }

    static long Pixels(SKRectI area) => (long)area.Width * area.Height;
}
