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

    static readonly byte[] Plate = new SpriteFile(new(100, 50), new(2, 3), new(8, 4), new(1, 2, 3, 4), new(.5f, 0), Picture()).ToBytes();
    static readonly byte[] Broken = new SpriteFile(new(100, 50), default, new(100, 50), default, default, [1, 2, 3]).ToBytes();

    static string Write(string folder, string bundle, params (string Name, byte[] Bytes)[] files)
    {
        string path = Path.Combine(folder, AssetBundle.Folder, bundle);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var zip = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        foreach (var (name, bytes) in files)
        {
            using var entry = zip.CreateEntry(name).Open();
            entry.Write(bytes);
        }
        return path;
    }

    [Fact]
    public void A_bundle_gives_its_assets_by_name_and_type()
    {
        using var run = new TestRun();
        var folder = run.Loop.Content.Root;
        string path = Write(folder, "town/items", ("Plate.sprite", Plate), ("Plate.txt", "hello"u8.ToArray()), ("Broken.sprite", Broken), ("Empty.sprite", []));
        var bundle = AssetBundle.Open(path)!;
        var sprite = bundle.Load<Sprite>("plate")!;
        Assert.Equal((new Vector2(100, 50), new Vector2(2, 3), new Vector4(1, 2, 3, 4)), (sprite.Size, sprite.Offset, sprite.Border));
        Assert.Same(sprite, bundle.LoadAsync<object>("Plate").Asset);
        Assert.Equal("hello", bundle.Load<TextAsset>("Plate")!.Text);
        Assert.Null(bundle.Load<Sprite>("Nothing"));
        Assert.Equal(96, bundle.Load<Sprite>("Broken")!.Image.Width);   // the sign for a missing picture
        Assert.Equal(96, bundle.Load<Sprite>("Empty")!.Image.Width);

        Assert.Equal(8, sprite.Image.Width);
        bundle.Unload(destroyLoaded: true);
        Assert.Equal(8, sprite.Image.Width);   // somebody still draws it
        Assert.Null(AssetBundle.Open(path + ".gone"));
    }

    [Fact]
    public void Pictures_that_nobody_looks_at_are_given_back_and_come_again()
    {
        using var run = new TestRun();
        var sprite = AssetBundle.Open(Write(run.Loop.Content.Root, "items", ("Plate.sprite", Plate)))!.Load<Sprite>("Plate")!;
        var first = sprite.Image;
        Resources.UnloadUnused();
        Assert.Same(first, sprite.Image);   // seen since the last call, and once more now
        Resources.UnloadUnused();
        Assert.NotEqual(0, first.Handle);
        Resources.UnloadUnused();
        Assert.Equal(0, first.Handle);
        Assert.Equal(8, sprite.Image.Width);
    }

    [Fact]
    public void A_quality_variant_declares_another_size_for_the_same_pixels()
    {
        using var run = new TestRun();
        Write(run.Loop.Content.Root, "places.uhd", ("Farm.sprite", Plate));
        string low = Write(run.Loop.Content.Root, "places.sd", (AssetBundle.VariantEntry, "places.uhd .25"u8.ToArray()));
        var sprite = AssetBundle.Open(low)!.Load<Sprite>("Farm")!;
        Assert.Equal((new Vector2(25, 12.5f), 8), (sprite.Size, sprite.Image.Width));
    }

    [Fact]
    public void An_unreadable_bundle_is_reported_and_gives_none()
    {
        using var run = new TestRun(("Bundles/bad", "no zip"));
        Assert.Null(AssetBundle.Open(run.Loop.Content.Find("Bundles/bad")!));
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
