/*
 * Checks how AssetService finds bundles and assets, and how loaders and an options row follow the
 * chosen picture quality. Each test runs a game whose scene holds the asset and sound services;
 * the constructor opens it, and only then does Assets have an instance to give. Install writes a
 * package as a zip file into the GameDLC folder of that run, where the service looks for it. The
 * quality is kept in the preference v11TextureQualityLevel, which several tests set before they
 * load anything.
 */
using System.IO.Compression;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Core;

public sealed class AssetServiceTests : IDisposable
{
    readonly GameRun run = new(("scenes/assets.xml", """
        <Scene><Object name="Assets"><AssetService /></Object><Object name="Sound"><SoundService /></Object></Scene>
        """));

    public AssetServiceTests() => run.Open("assets");

    static AssetService Assets => AssetService.Instance!;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Makes a package with one text asset. Create mode throws when the file is already there, so a
    /// second asset has to be added in update mode and a replacement needs the old file deleted
    /// first. The writer is disposed before the zip, which completes the entry before the archive
    /// is closed.
    /// </summary>
    void Install(string bundle, string asset, string text)
    {
        string file = Path.Combine(run.Host.PersistentFolder, "GameDLC", bundle);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);   // lies below the folder
        using var zip = ZipFile.Open(file, ZipArchiveMode.Create);
        using var writer = new StreamWriter(zip.CreateEntry(asset + ".txt").Open());
        writer.Write(text);
    }

    [Theory]
    [InlineData("campaignsprites", null, "campaignsprites.fhd")]
    [InlineData("campaignsprites", 0, "campaignsprites.sd")]
    [InlineData("campaignsprites", 5, "campaignsprites.uhd")]
    [InlineData("sounds", 0, "sounds")]
    [InlineData("bgm/spinecg", 0, "bgm/spinecg")]
    [InlineData("spine/cg_rozy", 0, "spine/cg_rozy.sd")]
    public void Pictures_open_in_the_chosen_quality(string bundle, int? quality, string opened)
    {
        // With null the preference stays unset, and the .fhd variant is expected. Bundles such as
        // sounds and bgm/spinecg keep their plain name even when a level is set.
        if (quality is { } level) Preferences.Current.SetInt("v11TextureQualityLevel", level);
        Assert.Equal(opened, Assets.PostProcessBundleVariantName(bundle));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(5)]
    public void A_picture_is_as_large_in_every_quality(int quality)
    {
        Preferences.Current.SetInt("v11TextureQualityLevel", quality);
        var slime = new SceneObject("Slime").Add<SpriteRenderer>();
        var loader = slime.Object.Add<AssetBundleVariantSpriteLoader>();
        // The second pass loads the same picture over itself, which must not change its size
        // either.
        for (int i = 0; i < 2; i++) loader.LoadSprite("campaignsprites", "AmberSlime-Idle");
        // The measure is the sprite found through Resources, so a variant with more or fewer
        // pixels must still report the same size.
        Assert.Equal(Resources.Find<Sprite>("campaignsprites/AmberSlime-Idle")!.Size, slime.Sprite!.Size);
        loader.RemoveSprite();
        Assert.Null(slime.Sprite);

        var button = new SceneObject("Button").Add<Button>();
        button.Object.Add<AssetBundleVariantButtonLoader>().LoadButtonSprites("campaignsprites", "", "StageNext", "StageNextHover", "");
        // The last name was given empty, and no disabled sprite comes of it.
        Assert.Equal(("StageNext", "StageNextHover", null), (button.pressedSprite?.Name, button.selectedSprite?.Name, button.disabledSprite?.Name));
    }

    /// <summary>
    /// The row has three entries for more than three levels: 3 and 4 both show as middle. Next goes
    /// from 5 to 3, from 3 or 4 to 0, and from 0 round to 5. With nothing stored, defaultValue 2
    /// picks the third entry, low.
    /// </summary>
    [Theory]
    [InlineData(5, "high", 3)]
    [InlineData(3, "middle", 0)]
    [InlineData(4, "middle", 0)]
    [InlineData(0, "low", 5)]
    [InlineData(null, "low", 5)]
    public void A_row_of_the_options_can_offer_the_qualities(int? quality, string shown, int next)
    {
        if (quality is { } level) Preferences.Current.SetInt("v11TextureQualityLevel", level);
        var slime = new SceneObject("Slime").Add<SpriteRenderer>();
        slime.Object.Add<AssetBundleVariantSpriteLoader>().LoadSprite("campaignsprites", "AmberSlime-Idle");
        // Kept to be compared after the step; the loader must already show a picture for the
        // change to be seen.
        var before = slime.Sprite;
        var row = new SceneObject("Row").Add<SettingChoicer>();
        row.m_ChoiceText = row.Object.Add<Label>();
        row.Init(new() { prefKey = "TextureQualityLevel", defaultValue = 2 }, ["high", "middle", "low"]);
        Assert.Equal((shown, false), (row.m_ChoiceText.Text, row.DidSettingChanged));
        row.Next();
        Assert.Equal(next, Preferences.Current.GetInt("v11TextureQualityLevel"));
        Assert.NotSame(before, slime.Sprite);   // what is seen changes at once
    }

    [Fact]
    public void A_puppet_comes_out_of_a_bundle_and_may_have_another_one_for_a_condition()
    {
        // The condition is set from the start but has no effect until the loader names it in
        // checkCondition.
        run.Loop.Scenes.Active.Roots[0].Add<PlayerDataContainer>().animPrefsList["night"] = true;
        Install("spine/cow", "Awake.skel", """<Puppet><Bone name="hip" /><Animation name="chew" length="1" /></Puppet>""");
        // Adds a second puppet to the package just made. Both usings end here, so the file is
        // complete before the loader reads it.
        using (var zip = ZipFile.Open(Path.Combine(run.Host.PersistentFolder, "GameDLC", "spine/cow"), ZipArchiveMode.Update))
        using (var writer = new StreamWriter(zip.CreateEntry("Asleep.skel.txt").Open())) writer.Write("""<Puppet><Bone name="ear" /></Puppet>""");
        var cow = new SceneObject("Cow").Add<Puppet>();
        var loader = cow.Object.Add<AssetBundleVariantSkeletonLoader>();
        (loader.bundle, loader.imageName, loader.overrideImageName) = ("spine/cow", "Awake", "Asleep");
        loader.Refresh();
        // Only Awake has an animation called chew, so a result shows that the override was not
        // taken.
        Assert.NotNull(cow.Play(0, "chew", loop: true));
        loader.checkCondition = "night";
        loader.Refresh();
        // With the condition true, the override Asleep is loaded, and its bone is called ear.
        Assert.Equal("ear", cow.data!.Bones[0].Name);
    }

    [Fact]
    public void Installed_packages_come_first_and_stand_ins_last()
    {
        Install("sounds", "Letter", "new");
        Install("demoresources", "Anything", "stand-in");
        // The bundle was installed in small letters and is asked for in capitals, so case does not
        // matter.
        Assert.Equal("new", Assets.GetRegularAsset<TextAsset>("SOUNDS", "Letter")!.Text);
        // The sounds package lacks this asset, so it comes from demoresources. When that lacks it
        // too, or the bundle is unknown, the answer is null and not an exception.
        Assert.Equal("stand-in", Assets.GetRegularAsset<TextAsset>("sounds", "Anything")!.Text);
        Assert.Null(Assets.GetRegularAsset<TextAsset>("sounds", "Nothing"));
        Assert.Null(Assets.GetRegularAsset<TextAsset>("no-such-bundle", "Nothing"));
    }

    [Fact]
    public void A_package_that_comes_anew_is_used_at_once()
    {
        Install("letters", "Letter", "old");
        Assert.Equal("old", Assets.GetRegularAsset<TextAsset>("letters", "Letter")!.Text);
        // The first lookup has opened the package; it is closed before its file is deleted and
        // replaced.
        run.Loop.Assets.Close("letters");
        File.Delete(Path.Combine(run.Host.PersistentFolder, "GameDLC", "letters"));
        Install("letters", "Answer", "new");
        Assert.Equal("new", Assets.GetRegularAsset<TextAsset>("letters", "Answer")?.Text);
    }

    [Fact]
    public void No_name_leads_out_of_the_folder()
    {
        // The package lands beside GameDLC and does exist, so the null below comes from its name
        // and not from a missing file.
        Install("../secret", "Letter", "private");
        Assert.Null(Assets.LoadAndGetBundle("../secret"));
    }

    [Fact]
    public void What_was_cached_stays_until_everything_is_unloaded()
    {
        Install("letters", "Letter", "dear squire");
        var letter = Assets.GetRegularAsset<TextAsset>("letters", "Letter", cache: true);
        Assets.UnloadBundle("letters", force: false);
        // Unloading one bundle without force leaves the cached object, so the very same one comes
        // back. After everything is unloaded by force, the lookup must no longer return it.
        Assert.Same(letter, Assets.GetRegularAsset<TextAsset>("letters", "Letter"));
        Assets.UnloadAllBundles(force: true);
        Assert.NotSame(letter, Assets.GetRegularAsset<TextAsset>("letters", "Letter"));
    }

    /// <summary>
    /// The folder and everything from the first underscore fall away. A name with neither comes
    /// back whole, with its ending.
    /// </summary>
    [Theory]
    [InlineData("voice/INTRO_ROZY_001.ogg", "INTRO")]
    [InlineData("Moo.ogg", "Moo.ogg")]
    public void A_voice_clip_names_its_bundle(string path, string bundle) => Assert.Equal(bundle, AssetBundleConstants.GetVABundleName(path));
}
