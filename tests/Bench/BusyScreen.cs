/*
 * Fills a canvas with 200 cards and keeps one bar on it moving, which shows what a small change
 * costs on a full screen. Open builds everything and hands the first card's bar to the component,
 * whose Tick then changes its width.
 */
using System.Numerics;

namespace Fallowmere.Bench;

/// <summary>Two hundred cards of eight things each, as in a long battle or shop; on one of them a bar grows and shrinks.</summary>
public sealed class BusyScreen : Component
{
    const int Rows = 10, Columns = 20;

    Rect? bar;

    public static void Open()
    {
        var sheet = new SceneObject("Busy");
        sheet.Add<Canvas>().SortingOrder = 5;
        for (int card = 0; card < Rows * Columns; card++)
        {
            // Twenty columns run from -893 to 893 and ten rows from -450 to 450, so the sheet is
            // centred.
            var at = Thing(sheet, "ui/Plate", new(card % Columns * 94 - 893, card / Columns * 100 - 450), new(90, 96));
            Thing(at, "ui/ProgressTrack", new(0, -30), new(80, 16));
            for (int icon = 0; icon < 4; icon++) Thing(at, "ui/IconHeart", new(icon * 20 - 30, 5), new(18, 18));
            var name = new SceneObject("Name", at).Add<Label>();
            (name.Text, name.FontSize, name.Rect.Position, name.Rect.Size) = ($"No. {card}", 20, new(0, 30), new(80, 24));
            var fill = Thing(at, "ui/ProgressFill", new(0, -30), new(60, 12));
            if (card == 0) sheet.Add<BusyScreen>().bar = fill.Rect;
        }
    }

    static SceneObject Thing(SceneObject parent, string picture, Vector2 place, Vector2 size)
    {
        var thing = new SceneObject("Thing", parent);
        var image = thing.Add<Image>();
        (image.Sprite, image.Rect.Position, image.Rect.Size) = (Resources.Find<Sprite>(picture), place, size);
        return thing;
    }

    /// <summary>
    /// Swings between 10 and 70, within the 80 of the track, about once in two seconds.
    /// </summary>
    protected override void Tick() => bar!.Width = 40 + 30 * MathF.Sin((float)Time.Now * 3);
}
