/*
 * Goes through the tables the game ships with and looks up each picture, text and item they name.
 * The constructor opens a scene with the asset service, which fills GameLoader, and prepares the
 * texts. Most tests collect names from a table and pass them to AllThere with a lookup that fits.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

/// <summary>What the shipped tables name must be there, or the player meets a gap.</summary>
public sealed class TableContentTests : IDisposable
{
    readonly GameRun run = new(("scenes/tables.xml", """<Scene><Object name="Assets"><AssetService /></Object></Scene>"""));

    public TableContentTests()
    {
        run.Open("tables");
        SqlText.Init();
    }

    static GameLoader Tables => GameLoader.Instance;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Compares the missing names with an empty list, so that a failure prints the names
    /// themselves. A name used by several rows is looked up once.
    /// </summary>
    static void AllThere(IEnumerable<string> names, Func<string, bool> isThere) => Assert.Equal([], names.Distinct().Where(name => !isThere(name)));

    /// <summary>
    /// The lookup returns the key itself when it has no text, so a text equal to its key would
    /// count as missing too.
    /// </summary>
    static bool HasText(string key) => LocalizationService.GetLocalizedText(key) != key;
    static bool HasTableText(string key) => LocalizationService.GetXMLLocalizedText(key) != key;
    static Func<string, bool> PictureIn(string bundle) => name => Resources.Find<Sprite>($"{bundle}/{name}") is not null;

    [Fact]
    public void Every_class_that_is_sold_drawn_or_liked_has_an_item_for_each_tier()
    {
        // Gathers the classes from the weighted items, the three shops and four fixed numbers.
        var classes = Tables.WeightedItems.weightedItems.Select(item => item.itemClass)
            .Concat(new[] { "MarketPantry", "MarketGifts", "MarketGear" }.SelectMany(shop => Tables.GetShopData(shop).shopItems).Select(item => item.classId))
            .Concat([2, 5, 8, 26]).Distinct();
        // Tiers run from 0 to 3. The lookup may find nothing or an item of another level, and both
        // count as missing, since null is unequal to any tier.
        var missing = from itemClass in classes
                      from tier in Enumerable.Range(0, 4)
                      where Tables.ItemData.GetItemWithClassAndTier(itemClass, tier)?.Level != tier
                      select (itemClass, tier);
        Assert.Empty(missing);
        // Pins two items by their ids: 67 belongs to class 19, and 92 is tier 0 of class 26.
        Assert.Equal(19, Tables.ItemData.GetItemWithID(67)!.item_class);
        Assert.Equal((26, 0), (Tables.ItemData.GetItemWithID(92)!.item_class, Tables.ItemData.GetItemWithID(92)!.tier));
    }

    [Fact]
    public void Items_and_achievements_have_their_pictures_and_texts()
    {
        AllThere(Tables.ItemData.items.Select(item => item.image), PictureIn(AssetBundleConstants.ITEMS));
        // The keys are built from the id: item 67 needs both ITEM_67 and ITEM_DESC_67.
        AllThere(Tables.ItemData.items.SelectMany(item => new[] { $"ITEM_{item.id}", $"ITEM_DESC_{item.id}" }), HasTableText);
        // The image of an achievement names its picture and also ends the key of its description,
        // so renaming it touches both.
        AllThere(Tables.AchievementData.achievements.Select(entry => entry.image), PictureIn(AssetBundleConstants.SPRITENV_ASSETS));
        AllThere(Tables.AchievementData.achievements.Select(entry => "ACHIEVEMENT_DESC_" + entry.image), HasTableText);
    }

    [Fact]
    public void The_gallery_and_the_calendar_name_what_is_there()
    {
        AllThere(Tables.GalleryData.galleryBatches.SelectMany(batch => batch.gallerySubGroups).Select(group => group.groupName), HasText);
        AllThere(Tables.CalendarData.DSUnlockedEvents.Select(day => day.date), HasTableText);
    }

    [Fact]
    public void Every_row_of_the_options_has_its_words()
    {
        SettingsData rows = Tables.SettingsData;
        // A header may go without a title, the other rows may not. The choices stand in one string
        // with commas between them, and each part is a text key of its own.
        AllThere(
            [
                .. rows.Headers.Where(row => row.title != "").Select(row => row.title), .. rows.Subheaders.Select(row => row.title),
                .. rows.Sliders.Select(row => row.title), .. rows.Choicers.Select(row => row.title),
                .. rows.Choicers.SelectMany(row => row.choices.Split(',')),
            ], HasText);
        // A comma means at least two choices. The title is passed along so that a failure names
        // the row.
        Assert.All(rows.Choicers, row => Assert.True(row.choices.Contains(','), row.title));
        // Ids must be unique across all four kinds of rows together, not just within one kind.
        var ids = rows.Headers.Select(row => row.id).Concat(rows.Subheaders.Select(row => row.id))
            .Concat(rows.Choicers.Select(row => row.id)).Concat(rows.Sliders.Select(row => row.id)).ToArray();
        Assert.Equal(ids.Length, ids.Distinct().Count());
    }
}
