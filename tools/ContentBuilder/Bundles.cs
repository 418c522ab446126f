/*
 * Sorts the content into named bundles and writes each as a zip, either into the game's folder or
 * as an archive for the server. Write first gathers the assets in memory, in a dictionary from
 * bundle to assets, and only then puts out files. Its steps depend on their order: drawings must
 * have asked for their options before unmet lines can be told, lists made from the content join
 * the bundles before writing, and packages leave the dictionary before the rest is written. An
 * asset that cannot be read is reported and packed empty, so the others still get through.
 */
using System.IO.Compression;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.ContentBuilder;

/// <summary>Packs what the game loads by name.</summary>
public sealed class Bundles(IReadOnlyList<Source> content, Report report)
{
    /// <summary>Quality variants: suffix of the bundle's name and the share of its size that a picture declares.</summary>
    static readonly (string Suffix, string Scale)[] Variants = [(".sd", ".25"), (".fhd", ".5")];
    const string WholeSize = ".uhd";

    /// <summary>
    /// The keys are in lower case, since Add is the way in.
    /// </summary>
    readonly Dictionary<string, List<Source>> bundles = [];
    readonly HashSet<string> withVariants = [];
    /// <summary>
    /// Folders without an art.xml share the object of the folder above, so the lines met by their
    /// drawings are counted in one place.
    /// </summary>
    readonly Dictionary<string, ArtFolder> artFolders = [];

    public void Write(Output output)
    {
        foreach (var source in content) ContentKind.Of(source)?.Bundle?.Invoke(this, source);
        // Has to follow the loop above: a line counts as met only once a drawing has asked for its
        // options, and before that each would be reported.
        foreach (var file in content.Where(source => source.Name.EndsWith("/art.xml", StringComparison.Ordinal)))
            foreach (var (line, name) in ArtFolderOf(file.Folder).Unmet) report.Error(file.Name, line, $"no drawing here is called '{name}'");
        foreach (var small in new GalleryTable(content).Thumbnails()) Add(AssetBundleConstants.THUMBS, small);
        foreach (var list in new SceneLists(content, report).Write()) AddText(DataTables.MainFolder, list);
        Add(Resources.BundleName, Source.OfText("AssetBundleVariantsData.txt", string.Concat(withVariants.Order().Select(name => name + "|1\n"))));
        // One row for each voiced scene, the bundle's name and then the folder below voices.
        // Sorting first makes the choice repeatable: if one scene has voices in two folders, the
        // row that sorts first stays.
        Add(Resources.BundleName, Source.OfText(GameBundle.VoicedScenes + ".txt", string.Concat(content.Where(source => source is { Suffix: ".ogg" } && source.Name.StartsWith("voices/", StringComparison.Ordinal))
            .Select(voice => $"{AssetBundleConstants.GetVABundleName(voice.BareName)}|{voice.Folder["voices/".Length..]}\n".ToLowerInvariant()).Order().DistinctBy(row => row.Split('|')[0]))));
        // A bundle is written as a file under its own name, so it cannot also be the folder of
        // another. For 'a/b/c' this looks for 'a/b' and then 'a'. Removing from a dictionary while
        // going through its keys is allowed, adding is not.
        foreach (string inner in bundles.Keys)
            for (int end = inner.LastIndexOf('/'); end > 0; end = inner.LastIndexOf('/', end - 1))
                if (bundles.Remove(inner[..end], out var assets))
                    report.Error(assets[0].Origin, 1, $"'{inner[..end]}' holds other bundles, such as '{inner}', so it cannot be one itself");
        // Takes the packaged bundles out of the dictionary, so it must be done before the loop
        // below starts to read it from several threads.
        WritePackages(output);
        Parallel.ForEach(bundles, bundle =>
        {
            if (!withVariants.Contains(bundle.Key))
            {
                Write(output, bundle.Key, bundle.Value);
                return;
            }
            // A bundle 'town' becomes town.uhd with the assets, while town.sd and town.fhd hold
            // one line each, 'town.uhd .25' and 'town.uhd .5'. The pictures are thus stored once.
            string whole = bundle.Key + WholeSize;
            Write(output, whole, bundle.Value);
            foreach (var (suffix, scale) in Variants)
                Write(output, bundle.Key + suffix, [Source.OfText(AssetBundle.VariantEntry, $"{Path.GetFileName(whole)} {scale}")]);
        });
    }

    internal void AddDrawing(Source source)
    {
        string folder = source.Folder["art/".Length..];
        var art = ArtFolderOf(source.Folder);
        bool isResource = folder.Split('/')[0] == Resources.BundleName;
        string bundle = isResource ? Resources.BundleName : folder;
        if (art.HasVariants && !isResource) withVariants.Add(bundle.ToLowerInvariant());
        // A resource keeps its path below the second folder, so art/x/ui/key.svg is called ui/key;
        // in other bundles the file name is enough, as the folder is already the bundle's name.
        string name = isResource ? string.Join('/', source.Name.Split('/')[2..]) : Path.GetFileName(source.Name);
        var options = art.Options(source.BareName);
        // Whatever changes the picture must be part of this digest, or the cache would hand out
        // the old one. The options are a record, so their text holds all their values.
        string digest = Source.DigestOf(Painter.Version, source.Digest, options.ToString());
        // Painting is passed on as a function, and the cache is asked first, so a picture already
        // made is not painted again.
        Add(bundle, new(Path.ChangeExtension(name, SpriteFile.Suffix), digest,
            () => Cache.Get(digest, () => Painter.Draw(new MemoryStream(source.Read()), options))) { Origin = source.Name });
    }

    ArtFolder ArtFolderOf(string folder)
    {
        if (artFolders.TryGetValue(folder, out var known)) return known;
        var file = content.FirstOrDefault(source => source.Name == folder + "/art.xml");
        // Climbs one folder at a time until an art.xml is found: art/mobs/big asks art/mobs, then
        // art. With no slash left, an ArtFolder without a file gives the plain options.
        return artFolders[folder] = file is null && folder.Contains('/') ? ArtFolderOf(folder[..folder.LastIndexOf('/')]) : new ArtFolder(file, report);
    }

    internal void AddText(string folder, Source source) => Add(Resources.BundleName, Enciphered(source, $"generated/{folder}/{source.BareName}"));

    /// <summary>
    /// Salt and IV are in the digest because the enciphered bytes depend on them as well as on the
    /// text.
    /// </summary>
    static Source Enciphered(Source source, string name) =>
        new(name + ".txt", Source.DigestOf(source.Digest, GameConstants.ENCRYPT_SALT, GameConstants.ENCRYPT_IV),
            () => System.Text.Encoding.UTF8.GetBytes(KRVBaseUtilities.EncryptVNScenes(source.Text))) { Origin = source.Name };

    internal void Add(string bundle, Source asset)
    {
        bundle = bundle.ToLowerInvariant();
        if (!bundles.TryGetValue(bundle, out var assets)) bundles[bundle] = assets = [];
        // The first asset of a name stays and the second is reported. Names that differ only in
        // case count as the same.
        if (assets.Exists(other => other.Name.Equals(asset.Name, StringComparison.OrdinalIgnoreCase)))
            report.Error(asset.Origin, 1, $"bundle '{bundle}' already has a '{asset.Name}'");
        else assets.Add(asset);
    }

    void Write(Output output, string bundle, List<Source> assets)
    {
        string file = $"{AssetBundle.Folder}/{bundle}";
        output.Put(file, DigestOf(assets), path => Write(path, assets, () => output.Distrust(file)));
    }

    static string DigestOf(List<Source> assets)
    {
        // Sorts the caller's list in place, and the bundle is later written in that order. So
        // neither digest nor file depends on the order in which the content was found.
        assets.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        return Source.DigestOf(assets.Select(asset => asset.Name + asset.Digest));
    }

    void Write(string path, List<Source> assets, Action distrust)
    {
        var contents = new byte[assets.Count][];
        // A zip takes one entry at a time, so the slow reading is done in parallel beforehand, and
        // each result goes to the index of its asset.
        Parallel.For(0, assets.Count, i => contents[i] = ReadOrReport(assets[i], distrust));
        using var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        for (int i = 0; i < contents.Length; i++)
        {
            // Pictures and sounds are packed already; what is stored plainly is read fastest.
            using var entry = NewEntry(zip, assets[i].Name).Open();
            entry.Write(contents[i]);
        }
    }

    /// <summary>Without the time, so that the same content is the same file.</summary>
    static ZipArchiveEntry NewEntry(ZipArchive zip, string name, CompressionLevel packed = CompressionLevel.NoCompression)
    {
        var entry = zip.CreateEntry(name, packed);
        // The earliest time that a zip entry can hold.
        entry.LastWriteTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);
        return entry;
    }

    /// <summary>What players fetch later leaves the game for the server's folder, each bundle in an archive of its own.</summary>
    void WritePackages(Output output)
    {
        // Without the list nothing is packaged, and the server gets no list either.
        if (content.FirstOrDefault(source => source.Name == $"resources/{GameBundle.List}.txt") is not { } list) return;
        var packages = new List<(GameBundle Bundle, string Digest)>();
        foreach (var (at, row) in list.Text.Split('\n').Index().Where(line => line.Item.Trim() != ""))
        {
            try
            {
                // A row at fault is reported with its line and skipped. The comparisons come
                // before the bundle is removed, so a repeated row does not take a bundle away from
                // the game.
                var package = GameBundle.ParseData(row);
                foreach (var (other, _) in packages)
                    if (other.FullBundlePath == package.FullBundlePath) throw new FormatException($"'{package.FullBundlePath}' has a row already");
                    else if (other.ZipName == package.ZipName) throw new FormatException($"'{other.FullBundlePath}' has the archive '{package.ZipName}' already: each needs a name of its own");
                    else if (other.bundleID == package.bundleID) throw new FormatException($"'{other.FullBundlePath}' has the id {package.bundleID} already: each needs its own");
                if (!bundles.Remove(package.FullBundlePath, out var assets))
                    throw new FormatException($"there is no bundle '{package.FullBundlePath}'{ClosestTo(package)}");
                packages.Add((package, DigestOf(assets)));
                output.Put(ServerPackages.Folder + package.ZipName, packages[^1].Digest, path =>
                {
                    // The bundle is first written as a file of its own beside the archive, then
                    // packed into it as the single entry and deleted.
                    string bundle = path + ".bundle";
                    Write(bundle, assets, () => output.Distrust(ServerPackages.Folder + package.ZipName));
                    using (var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create))
                    using (var entry = NewEntry(zip, package.bundleName, CompressionLevel.SmallestSize).Open())   // the heads of all short sounds are alike
                    using (var file = File.OpenRead(bundle)) file.CopyTo(entry);
                    File.Delete(bundle);
                });
            }
            catch (FormatException error)
            {
                report.Error(list.Name, at + 1, error.Message);
            }
        }
        // Comes after the loop, as it describes the packages accepted there. Its digest covers
        // their rows and contents, so a change in either changes it.
        output.Put(ServerPackages.Folder + ServerPackages.List, Source.DigestOf(packages.Select(package => package.Bundle + package.Digest)), path =>
            File.WriteAllText(path, Json.Write(new Dictionary<string, object?>
            {
                ["packages"] = packages.ConvertAll(package => ServerPackages.Describe(Path.GetDirectoryName(path)!, package.Bundle)),   // beside the archives
            })));
    }

    /// <summary>Its last column is mistaken more easily than its name.</summary>
    string ClosestTo(GameBundle package) =>
        bundles.Keys.FirstOrDefault(bundle => Path.GetFileName(bundle) == package.bundleName) is { } same ? $" (did you mean '{same}'?)" : Spelling.Closest(package.FullBundlePath, bundles.Keys);

    byte[] ReadOrReport(Source asset, Action distrust)
    {
        try
        {
            return asset.Read();
        }
        catch (Exception error)
        {
            report.Error(asset.Origin, (error as System.Xml.XmlException)?.LineNumber ?? 1, error.Message);
            distrust();
            return [];   // the game shows its sign for a missing picture
        }
    }
}
