/*
 * Puts the music and its drawings into the output under the names the music room uses, and checks
 * that scores, sounds, drawings and the room's table agree. Pieces joins each sound with the score
 * of the same bare name, and both Write and Check take their titles from it. Write does not look
 * at the table; only Check does.
 */
using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Extras;

namespace Fallowmere.ContentBuilder;

/// <summary>The music as plain files under its titles, for the music room and for whoever wants to take it along, with a drawing beside each piece.</summary>
public sealed class MusicRoom(IReadOnlyList<Source> content)
{
    public const string Drawings = "art/musicroom/";
    const string Table = "tables/MusicRoomData.xml", Songs = GameConstants.MUSIC_STORAGE_PATH + "/OGG/", Sketches = GameConstants.MUSIC_STORAGE_PATH + "/Sketches/";

    /// <summary>A piece is called as its score says, or as its file where there is none.</summary>
    IEnumerable<(Source? Score, Source Sound, string Title)> Pieces() =>
        from sound in content
        where sound is { Folder: "music", Suffix: ".ogg" }
        let score = content.FirstOrDefault(source => source is { Folder: "music", Suffix: ".abc" } && source.BareName == sound.BareName)
        select (score, sound, score is null ? sound.BareName : Regex.Match(score.Text, "^T:(.+?)\\s*$", RegexOptions.Multiline).Groups[1].Value);

    public void Write(Output output)
    {
        // The title becomes the file name, so of several pieces with one title only the first is
        // written. A dance.ogg whose score says T:Winter Dance becomes Winter Dance.ogg.
        foreach (var (_, sound, title) in Pieces().DistinctBy(piece => piece.Title)) output.Put(Songs + title + ".ogg", sound.Digest, path => File.WriteAllBytes(path, sound.Read()));
        // The album's folder stays in the name: art/musicroom/Spring/lute.svg becomes
        // Spring/lute.png below the sketches.
        foreach (var drawing in content.Where(source => source.Suffix == ".svg" && source.Name.StartsWith(Drawings, StringComparison.Ordinal)))
            output.Put(Sketches + Path.ChangeExtension(drawing.Name[Drawings.Length..], ".png"), drawing.Digest, path => File.WriteAllBytes(path, Painter.DrawPng(new MemoryStream(drawing.Read()))));
    }

    public void Check(Report report)
    {
        if (content.FirstOrDefault(source => source.Name == Table) is not { } table) return;
        var pieces = Pieces().ToList();
        // The first piece keeps the title; each later one is told, at its score if it has one,
        // since the title stands there.
        foreach (var same in pieces.GroupBy(piece => piece.Title))
            foreach (var (score, sound, title) in same.Skip(1)) report.Error((score ?? sound).Name, 1, $"the title '{title}' belongs to {same.First().Sound.Name} already");
        var songs = TableReader.Read<MusicRoomData>(table.Text).songBatches.SelectMany(album => album.songItems, (album, song) => (Album: album, Song: song)).ToList();
        // Only a piece with a score must be in the table; a sound without one may stay out of it.
        foreach (var (score, _, title) in pieces.Where(piece => piece.Score is not null && !songs.Exists(entry => entry.Song.assetName == piece.Title)))
            report.Error(score!.Name, 1, $"the music room lacks it: add <SongItem assetName=\"{title}\" songArtName=\"...\" /> to {Table}");
        foreach (var (album, song) in songs)
        {
            // Counts from 1, and is 0 when no line has the name between double quotes.
            int row = Array.FindIndex(table.Text.Split('\n'), line => line.Contains($"\"{song.assetName}\"")) + 1;
            if (!pieces.Exists(piece => piece.Title == song.assetName)) report.Error(table.Name, row, $"no music is called '{song.assetName}'{Spelling.Closest(song.assetName, pieces.Select(piece => piece.Title))}");
            string drawing = $"{Drawings}{album.categoryName}/{song.songArtName}.svg";
            if (!content.Any(source => source.Name == drawing)) report.Error(table.Name, row, $"there is no drawing {drawing}");
        }
    }
}
