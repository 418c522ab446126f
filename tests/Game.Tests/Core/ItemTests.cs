/*
 * Checks how items are looked up in a table, how their grade is named and how the inventory
 * stacks, saves and loads them. Every test gets a SaveFolder and an empty InventoryDataContainer
 * of its own, and Dispose ends the folder. Most inventory tests compare the Stacks text, which
 * shows ids, amounts and order at once.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class ItemTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly InventoryDataContainer inventory = new SceneObject("Inventory").Add<InventoryDataContainer>();

    string Stacks => string.Join(' ', inventory.m_Items.Select(stack => $"{stack.ItemID}x{stack.Quantity}"));

    [Theory]
    [InlineData(1, 1, true, 10)]    // one tier above, but first in the table
    [InlineData(1, 5, true, null)]
    [InlineData(1, 5, false, 12)]
    [InlineData(2, 1, true, 13)]    // the sign of a tier does not count one above
    [InlineData(3, 1, false, null)]
    public void Item_is_found_by_class_and_tier(int itemClass, int tier, bool strict, int? id)
    {
        // For class 1 and tier 1, item 10 wins with tier 2 although 11 fits exactly. Tier 5 has no
        // match, so strict gives null and the loose search item 12. Class 3 is not in the table
        // and gives null even when loose.
        var table = TableReader.Read<ItemData>("""
            <ItemData><items>
              <Item id="10" item_class="1" tier="2" /><Item id="11" item_class="1" tier="1" /><Item id="12" item_class="1" tier="0" />
              <Item id="13" item_class="2" tier="-2" />
            </items></ItemData>
            """);
        Assert.Equal(id, table.GetItemWithClassAndTier(itemClass, tier, strict)?.id);
    }

    [Theory]
    [InlineData(0, "I")]
    [InlineData(3, "IV")]
    [InlineData(-1, "I")]    // special ones count from -1
    [InlineData(-4, "IV")]
    public void An_item_is_of_the_same_grade_on_every_screen(int tier, string grade) => Assert.Equal(grade, new Item { tier = tier }.Grade);

    [Fact]
    public void Same_items_make_one_stack()
    {
        inventory.AddItem(12, 3);
        inventory.AddItem(7, 1);
        // The 2 join the 3 in the first stack, which keeps its place before item 7.
        inventory.AddItem(new ItemObject(12, 2));
        Assert.Equal("12x5 7x1", Stacks);
        Assert.Equal("""{"0":{"itemId":12,"quantity":5},"1":{"itemId":7,"quantity":1}}""", Json.Write(inventory.ToDict()));
    }

    [Fact]
    public void Empty_stacks_go()
    {
        inventory.AddItem(12, 5);
        inventory.RemoveItem(99, 1);
        // Removing by the stack object takes one piece, 5 to 4, not the whole stack.
        inventory.RemoveItem(inventory.GetItem(12)!);
        Assert.Equal("12x4", Stacks);
        inventory.RemoveItem(12, 9);
        Assert.Equal("", Stacks);
    }

    [Fact]
    public void Unknown_items_are_dropped_and_a_damaged_section_changes_nothing()
    {
        new SceneObject("Assets").Add<AssetService>().Object.SetActive(true);
        Item known = KRVBase.GameLoader.Instance.ItemData.items[0];
        static Dictionary<string, object?> Stack(int id) => new ItemObject(id, 2).ToDict();

        inventory.Load(new() { ["0"] = Stack(-5), ["1"] = Stack(known.id) });
        Assert.Equal($"{known.id}x2", Stacks);
        // Position 1 is missing between 0 and 2, and that gap is what throws.
        Assert.Throws<KeyNotFoundException>(() => inventory.Load(new() { ["0"] = Stack(known.id), ["2"] = Stack(known.id) }));
        Assert.Equal($"{known.id}x2", Stacks);
    }

    public void Dispose() => game.Dispose();
}
