/*
 * Checks how packages are opened and how sprites, texts and templates come out of them. Install
 * writes a zip into the package folder of a fresh TestRun, and the test then reaches its entries
 * through the asset store, through Resources or through a template. Several tests compare object
 * identity, since the same picture should be shared whichever way it was asked for. The last test
 * reads the built content instead of packages made here.
 */
using System.IO.Compression;
using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime.Tests;

public sealed class AssetTests
{
    static byte[] Picture()
    {
        using var pixels = new SKBitmap(8, 4);
        pixels.Erase(SKColors.Red);
        return pixels.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>
    /// The declared size of 100 x 50 differs from the 8 x 4 pixels of the picture, so a test can
    /// tell which of the two it was given.
    /// </summary>
    static readonly byte[] Plate = new SpriteFile(new(100, 50), new(2, 3), new(8, 4), new(1, 2, 3, 4), new(.5f, 0), Picture()).ToBytes();
    /// <summary>
    /// Three bytes that are no picture, in a sprite file that is otherwise well formed.
    /// </summary>
    static readonly byte[] Broken = new SpriteFile(new(100, 50), default, new(100, 50), default, default, [1, 2, 3]).ToBytes();

    static void Install(TestRun run, string bundle, params (string Name, byte[] Bytes)[] files)
    {
        // The bundle's name may hold a folder, as "town/items" does, which is why the directory is
        // made first. An existing package is replaced whole, not added to.
        string path = Path.Combine(run.Host.PersistentFolder, AssetStore.PackageFolder, bundle);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        foreach (var (name, bytes) in files)
        {
            // Closed at the end of each round, because an archive being created allows one open
            // entry at a time. The zip's directory is written when the archive itself is closed on
            // return.
            using var entry = zip.CreateEntry(name).Open();
            entry.Write(bytes);
        }
    }

    [Fact]
    public void A_bundle_gives_its_assets_by_name_and_type()
    {
        using var run = new TestRun();
        Install(run, "town/items", ("Plate.sprite", Plate), ("Plate.txt", "hello"u8.ToArray()), ("Broken.sprite", Broken), ("Empty.sprite", []));
        var bundle = run.Loop.Assets.Open("Town/Items")!;   // as a script may name it
        var sprite = bundle.Load<Sprite>("plate")!;
        Assert.Equal((new Vector2(100, 50), new Vector2(2, 3), new Vector4(1, 2, 3, 4)), (sprite.Size, sprite.Offset, sprite.Border));
        // Both Plate entries would do as an object; the sprite is the one given, and it is the
        // instance loaded before.
        Assert.Same(sprite, bundle.LoadAsync<object>("Plate").Asset);
        Assert.Equal("hello", bundle.Load<TextAsset>("Plate")!.Text);
        Assert.Null(bundle.Load<Sprite>("Nothing"));
        Assert.Equal(96, bundle.Load<Sprite>("Broken")!.Image.Width);   // the sign for a missing picture
        // An entry without a single byte gets the same sign instead of throwing.
        Assert.Equal(96, bundle.Load<Sprite>("Empty")!.Image.Width);

        Assert.Equal(8, sprite.Image.Width);
        bundle.Unload(destroyLoaded: true);
        Assert.Equal(8, sprite.Image.Width);   // somebody still draws it
        Assert.Null(run.Loop.Assets.Open("town/gone"));
    }

    [Fact]
    public void Pictures_that_nobody_looks_at_are_given_back_and_come_again()
    {
        using var run = new TestRun();
        Install(run, "items", ("Plate.sprite", Plate));
        var sprite = run.Loop.Assets.Open("items")!.Load<Sprite>("Plate")!;
        var first = sprite.Image;
        // A picture is given back when nobody has read Image since the previous call. The first
        // call finds the read above, the second the one in the assertion after it, and the third
        // finds none.
        Resources.UnloadUnused();
        Assert.Same(first, sprite.Image);   // seen since the last call, and once more now
        Resources.UnloadUnused();
        // Asks the old image itself, since reading sprite.Image would count as another look. A
        // Handle of 0 means that it is disposed.
        Assert.NotEqual(0, first.Handle);
        Resources.UnloadUnused();
        Assert.Equal(0, first.Handle);
        Assert.Equal(8, sprite.Image.Width);
    }

    [Fact]
    public void A_quality_variant_declares_another_size_for_the_same_pixels()
    {
        using var run = new TestRun();
        Install(run, "places.uhd", ("Farm.sprite", Plate));
        // The entry names the bundle that holds the pixels and a factor for the declared size: 100
        // x 50 times .25 gives 25 x 12.5, while the image stays 8 wide.
        Install(run, "places.sd", (AssetBundle.VariantEntry, "places.uhd .25"u8.ToArray()));
        var sprite = run.Loop.Assets.Open("places.sd")!.Load<Sprite>("Farm")!;
        Assert.Equal((new Vector2(25, 12.5f), 8), (sprite.Size, sprite.Image.Width));
    }

    [Fact]
    public void Every_door_leads_to_the_same_picture_and_to_new_packages()
    {
        using var run = new TestRun(("templates/Plate.xml", "<Object><SpriteRenderer sprite='places/Farm' /></Object>"));
        Install(run, "places.uhd", ("Farm.sprite", Plate), ("Hut.template", "<Object name='Hut'><SpriteRenderer sprite='places/Farm' /></Object>"u8.ToArray()));
        Install(run, "places.sd", (AssetBundle.VariantEntry, "places.uhd .25"u8.ToArray()));
        var bundle = run.Loop.Assets.Open("places.sd")!;
        var shown = run.Loop.Templates.Find("Plate")!.Need<SpriteRenderer>().Sprite!;
        Assert.Same(shown, Resources.Find<SceneObject>("places/Hut")!.Need<SpriteRenderer>().Sprite);
        // Only the images are compared here, not the sprites around them.
        Assert.Same(shown.Image, bundle.Load<Sprite>("Farm")!.Image);

        var whole = run.Loop.Assets.Open("places.uhd")!;
        whole.Unload(destroyLoaded: true);
        // Unload drops what was loaded but leaves the bundle open, so Open hands out the same
        // object. Only after Close is the file read anew.
        Assert.Same(whole, run.Loop.Assets.Open("places.uhd"));
        run.Loop.Assets.Close("places.uhd");
        Install(run, "places.uhd", ("Barn.sprite", Plate));
        // The variant was opened before the exchange and still finds Barn, so it has to look up
        // the bundle it points to anew.
        Assert.NotNull(bundle.Load<Sprite>("Barn"));
        Assert.NotNull(Resources.Find<Sprite>("places/Barn"));
    }

    /// <summary>It would be taken for damaged and deleted.</summary>
    [Fact]
    public void A_package_that_is_held_for_a_moment_opens_after_it()
    {
        using var run = new TestRun();
        Install(run, "places", ("Farm.sprite", Plate));
        // The hold begins before Open is called, so Open has to outlast it rather than give up at
        // the first failure.
        Held.ForAMoment(Path.Combine(run.Host.PersistentFolder, AssetStore.PackageFolder, "places"));
        Assert.NotNull(run.Loop.Assets.Open("places"));
    }

    [Fact]
    public void An_unreadable_bundle_is_reported_and_gives_none()
    {
        using var run = new TestRun(("Bundles/bad", "no zip"));
        Assert.Null(run.Loop.Assets.Open("bad"));
        // Single also demands that nothing else was printed.
        Assert.Contains("Bundles/bad", Assert.Single(run.Printed));
    }

    [Fact]
    public void The_built_content_answers_to_names_in_any_letter_case()
    {
        using var host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
        Assert.Equal(new(64, 64, 64, 64), Resources.Find<Sprite>("UI/panellarge")!.Border);
        Assert.NotNull(Resources.Load<TextAsset>("assetbundlevariantsdata"));
        Assert.Null(Resources.Load<Sprite>("ui/NoSuchSprite"));
    }
}
