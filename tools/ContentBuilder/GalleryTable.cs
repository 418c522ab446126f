/*
 * Draws the gallery's small pictures and holds its table against what places, clips, stories and
 * town templates show. Both methods start from the one table picked out of the content at
 * construction, and without it both come to nothing. Thumbnails takes the wanted names from the
 * table's raw text and hands each drawing over as a function; Check reads the table into records
 * and compares both ways, from shown things to the table and back.
 */
using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>The gallery's small pictures, and whether it has all that stories show.</summary>
public sealed class GalleryTable(IReadOnlyList<Source> content)
{
    /// <summary>Of a place's picture; small things stay as they are.</summary>
    const float ThumbnailScale = .125f;
    const string Table = "tables/GalleryData.xml", Places = "sprites2";

    readonly Source? table = content.FirstOrDefault(source => source.Name == Table);

    /// <summary>Named as in the table. What is wrong with that one is told by its check.</summary>
    public IEnumerable<Source> Thumbnails()
    {
        // Searched as plain text and not read into records, so a table with other mistakes in it
        // still gives its names, and a missing one gives none.
        var wanted = Regex.Matches(table?.Text ?? "", "thumbnailName=\"(.*?)\"").Select(found => found.Groups[1].Value).ToHashSet();
        foreach (var source in content.Where(source => source is { Suffix: ".svg" } && source.Name.StartsWith("art/", StringComparison.Ordinal)))
        {
            string name = Path.ChangeExtension(source.Name["art/".Length..], null);
            if (!wanted.Contains(name)) continue;
            var options = new ArtOptions(Scale: name.StartsWith(Places, StringComparison.Ordinal) ? ThumbnailScale : 1, Trim: false);
            // This is the key of the cache, so the painter's version and the options belong in it:
            // without them a changed scale would bring back the old picture.
            string digest = Source.DigestOf(Painter.Version, source.Digest, options.ToString());
            yield return new(name + SpriteFile.Suffix, digest, () => Cache.Get(digest, () => Painter.Draw(new MemoryStream(source.Read()), options))) { Origin = source.Name };
        }
    }

    /// <param name="places">What stands for a place of the town.</param>
    public void Check(IEnumerable<KRVBackground> places, Report report)
    {
        if (table is null) return;   // a game without a gallery
        var items = TableReader.Read<GalleryData>(table.Text).galleryBatches.SelectMany(batch => batch.gallerySubGroups).SelectMany(group => group.galleryItems).ToList();
        var known = items.Select(item => item.assetName).ToHashSet();
        var behind = content.Where(source => source.Suffix == ".svg" && source.Folder == $"art/{Places}").Select(source => source.BareName).ToHashSet();
        var drawn = content.Where(source => source.Suffix == ".svg").Select(source => Path.ChangeExtension(source.Name, null)).ToHashSet(StringComparer.OrdinalIgnoreCase);
        // Demand fills this in the loops below, so the search for items that nothing shows has to
        // come after all of them.
        var shown = new HashSet<string>();
        foreach (string name in places.SelectMany(place => BackgroundManager.PicturesOf(place.path, behind))) Demand(Table, 1, name, $"{Places}/{name}", 0);
        foreach (var source in content.Where(source => source.Folder == "clips" && source.Suffix == ".json")) Demand(Table, 1, source.BareName, "...", 3);
        foreach (var story in content.Where(source => source.Suffix == ".tsv" && source.Name.StartsWith("story/", StringComparison.Ordinal)))
            foreach (var (row, cells) in story.Rows)
                if (cells is [var command, var thing, ..])
                    if (command == "bgchange")
                        foreach (string name in BackgroundManager.PicturesOf(thing, behind)) Demand(story.Name, row, name, $"{Places}/{name}", 0);
                    else if (command == "addFocusObject") Demand(story.Name, row, Path.GetFileName(thing), thing, 2);
        foreach (var template in content.Where(source => source.Name.StartsWith("templates/Town/", StringComparison.Ordinal)))
            foreach (Match thing in Regex.Matches(template.Text, "focusObj=\"(.+?)\"")) Demand(template.Name, 1, Path.GetFileName(thing.Groups[1].Value), thing.Groups[1].Value, 2);
        foreach (var item in items.Where(item => !shown.Contains(item.assetName))) report.Error(Table, RowOf(item.assetName), $"nothing shows '{item.assetName}', and its group is never complete");

        void Demand(string file, int row, string name, string picture, int type)
        {
            // Add stands first, so a name counts as shown even when the table knows it, and is
            // told only at the first spot that shows it. Thus addFocusObject with items/ring asks
            // for the name ring, and complains only if art/items/ring.svg exists. Type 3 is for
            // clips, whose picture is only dots here, so no drawing is looked for.
            if (shown.Add(name) && !known.Contains(name) && (type == 3 || drawn.Contains("art/" + picture)))   // else the name is wrong, which is told
                report.Error(file, row, $"the gallery lacks '{name}': add <GalleryItem assetName=\"{name}\" thumbnailName=\"{picture}\" itemType=\"{type}\" /> to {Table}");
        }
    }

    /// <summary>
    /// Rows count from 1; where none has the name between double quotes, FindIndex gives -1 and
    /// this 0.
    /// </summary>
    int RowOf(string name) => Array.FindIndex(table!.Text.Split('\n'), row => row.Contains($"\"{name}\"")) + 1;   // only asked for its rows
}
