/*
 * Turns the glyphs and lines of a TextLayout into text blobs and draws them. Refresh walks the
 * lines and cuts them wherever the font run, the tint or the visible part ends; Place then fills
 * the next slot, keeping its blob if the glyph range is the same. Draw only positions and paints
 * what Refresh left, so Refresh must come first. Forget has to precede a Refresh after a change of
 * glyphs, lines or size, because the range alone does not show it. The builder and the two scratch
 * arrays are shared by all painters.
 */
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// A laid-out text as ready pieces, each of one font, one colour and one line. While a line is being typed only the last
/// piece is made anew.
/// </summary>
sealed class TextPainter : IDisposable
{
    struct Piece
    {
        public int First, End, Line;
        public float X;
        public Color? Color;
        public SKTextBlob? Blob;
        public SKPoint At;
    }

    static readonly SKTextBlobBuilder Builder = new();
    static ushort[] ids = new ushort[64];
    static SKPoint[] points = new SKPoint[64];

    Piece[] pieces = new Piece[2];
    int used;
    bool isStale = true;

    /// <summary>The glyphs themselves have changed, or their lines or size.</summary>
    public void Forget() => isStale = true;

    /// <summary>Brings the pieces into line with the colours and with how much of the text is to be seen.</summary>
    public void Refresh(TextLayout layout, float size, ReadOnlySpan<Tint> tints, int visible)
    {
        // Both indexes only move forward, which relies on runs, tints and glyph characters being
        // in rising order.
        int before = used, run = 0, tint = 0;
        used = 0;
        var glyphs = layout.Glyphs;
        var runs = layout.Runs;
        for (int l = 0; l < layout.Lines.Length; l++)
        {
            var line = layout.Lines[l];
            for (int at = line.First; at < line.End && glyphs[at].Char < visible;)
            {
                while (runs[run].End <= at) run++;
                while (tint + 1 < tints.Length && tints[tint + 1].Start <= glyphs[at].Char) tint++;
                // With tints starting at 0 and 5 and 8 characters visible, one piece ends before
                // character 5 and the next before 8.
                int limit = tint + 1 < tints.Length ? Math.Min(visible, tints[tint + 1].Start) : visible;
                int end = at, last = Math.Min(line.End, runs[run].End);
                while (end < last && glyphs[end].Char < limit) end++;
                // A null colour passes this test and takes the label's colour in Draw; only a
                // fully transparent tint gets no piece.
                if (tints[tint].Color is not { A: 0 })
                    Place(glyphs, runs[run], at, end, l, glyphs[at].X - glyphs[line.First].X, tints[tint].Color, size);
                at = end;
            }
            // The ellipsis waits until typing has reached the first character that was left out.
            if (!layout.IsCut || l + 1 < layout.Lines.Length || visible < glyphs[line.End].Char) continue;
            int dots = layout.EllipsisStart;
            Place(glyphs, runs[^1], dots, dots + 1, l, line.Width - glyphs[dots].Advance, tints[tint].Color, size);
        }
        // Slots beyond the new count are freed here, since Dispose only goes as far as the used
        // ones.
        for (int i = used; i < before; i++) Drop(ref pieces[i]);
        isStale = false;
    }

    /// <param name="left">Of the box that the lines are aligned in, by this share of what they leave free.</param>
    public void Draw(DrawContext context, TextLayout layout, float size, float left, float top, float width, float share, Color color, in TextEffects effects)
    {
        for (int i = 0; i < used; i++) pieces[i].At = Origin(pieces[i], layout.Lines[pieces[i].Line]);
        // Effects of all pieces come before any letters, so no outline covers a neighbouring
        // piece.
        for (int i = 0; i < used && effects.AreSeen; i++)
        {
            ref var piece = ref pieces[i];
            var (x, y) = (piece.At.X, piece.At.Y);
            if (effects.ShadowColor.A > 0)
                context.Canvas.DrawText(piece.Blob, x + effects.ShadowOffset.X, y - effects.ShadowOffset.Y, context.Paint(effects.ShadowColor.Fade(color.A)));
            if (effects.OutlineWidth > 0)
            {
                var pen = context.Paint(effects.OutlineColor.Fade(color.A));
                pen.Style = SKPaintStyle.Stroke;
                pen.StrokeJoin = SKStrokeJoin.Round;
                pen.StrokeWidth = effects.OutlineWidth * 2;   // half of it lies below the letters
                context.Canvas.DrawText(piece.Blob, x, y, pen);
            }
        }
        for (int i = 0; i < used; i++)
            context.Canvas.DrawText(pieces[i].Blob, pieces[i].At.X, pieces[i].At.Y, context.Paint(pieces[i].Color?.Fade(color.A) ?? color));

        SKPoint Origin(in Piece piece, in TextLine line) =>
            new(left + (width - line.Width * size) * share + piece.X * size, top + line.Baseline * size);
    }

    void Place(ReadOnlySpan<Glyph> glyphs, GlyphRun run, int first, int end, int line, float x, Color? color, float size)
    {
        if (used == pieces.Length) Array.Resize(ref pieces, used * 2);
        ref var piece = ref pieces[used++];
        // Set before the early return, so a new colour costs no new blob.
        piece.Color = color;
        // When typing extends pieces 0 to 5 and 5 to 9 by a glyph, only the second is rebuilt, as
        // 5 to 10.
        if (!isStale && piece.Blob is not null && piece.First == first && piece.End == end) return;
        Drop(ref piece);
        (piece.First, piece.End, piece.Line, piece.X) = (first, end, line, x);
        int count = end - first;
        if (ids.Length < count) (ids, points) = (new ushort[count * 2], new SKPoint[count * 2]);
        for (int i = 0; i < count; i++)
        {
            ref readonly var glyph = ref glyphs[first + i];
            ids[i] = glyph.Id;
            // Relative to the piece's first glyph; Draw adds the piece's own X. The layout's
            // measures are shares of the font size, hence the factor.
            points[i] = new SKPoint((glyph.X - glyphs[first].X + glyph.OffsetX) * size, glyph.OffsetY * size);
        }
        Builder.AddPositionedRun(ids.AsSpan(0, count), run.Font.At(size * run.Scale), points.AsSpan(0, count));
        piece.Blob = Builder.Build();
    }

    static void Drop(ref Piece piece)
    {
        // Clearing the reference keeps Place from reusing a disposed blob.
        piece.Blob?.Dispose();
        piece.Blob = null;
    }

    public void Dispose()
    {
        for (int i = 0; i < used; i++) Drop(ref pieces[i]);
        used = 0;
        isStale = true;
    }
}

/// <summary>What is drawn below the letters. A width or alpha of 0 draws nothing.</summary>
readonly record struct TextEffects(Color OutlineColor, float OutlineWidth, Color ShadowColor, System.Numerics.Vector2 ShadowOffset)
{
    public bool AreSeen => OutlineWidth > 0 || ShadowColor.A > 0;
}
