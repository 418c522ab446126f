/*
 * Plays through buying, selling and drawing in the market by clicks and keys, and checks gold,
 * satchel and spoken lines afterwards. The constructor signs in, loads a new game and sets the
 * story flags that open the market; Enter then fixes place and hour and opens the scene, after
 * which Click, Press, ClickWare and Buy act on it. Some tests skip the scene and ask the shop
 * tables, the draw or the saved form directly. Expected sums start from the 1000 gold of a new
 * game.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>Serena's stalls and the chest beside them, in the real market.</summary>
public sealed class MarketTests : IDisposable
{
    /// <summary>
    /// Item ids as the satchel and the shops know them, not places on a shelf; Buy and ClickWare
    /// take places.
    /// </summary>
    const int Bread = 110, Turnip = 370, Flowers = 120, Goose = 380;

    readonly GameRun run = GameRun.Begun(files: ("scenes/vnScene.xml", GameRun.EmptyScene));

    public MarketTests()
    {
        run.SignIn();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        // Set before the scene is entered: without three_stalls the chest starts a story instead
        // of opening.
        Story.SetData("second_morning", true);
        Story.SetData("three_stalls", true);
    }

    public void Dispose() => run.Dispose();

    static VNDataManager Story => VNDataManager.Instance!;
    static PlayerDataContainer Squire => PlayerDataContainer.Instance!;
    static InventoryDataContainer Satchel => InventoryDataContainer.Instance!;
    static GemTransationService Journal => GemTransationService.Instance!;
    static string Said => TownController.Instance!.townSayDialogue!.GetWriter().Get<Label>()!.Text;
    /// <summary>
    /// An item that is not in the satchel counts as 0, so tests need no separate check for a
    /// missing stack.
    /// </summary>
    static int Held(int item) => Satchel.GetItem(item)?.Quantity ?? 0;

    void Enter(int hour = 10)
    {
        // Place and time are set before the scene opens, since the hour decides what the stalls
        // do: at 10 they sell, at 19 they are covered.
        Squire.SetPlayerLocation(SpecificLocations.MARKET);
        Squire.SetPlayerLocation(TownLocations.PLAZA);
        TimeDataContainer.Instance!.SetDateTime(new(0, 6, hour, 0));
        run.Open("gameSceneV2");
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(1);
    }

    void Click(string control)
    {
        run.Host.Click(control);
        run.Play(1);
    }

    /// <summary>
    /// Plays on after each key, so that the next one meets the state the last one left. Tests that
    /// must look before time passes call run.Host.Press instead.
    /// </summary>
    void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            run.Host.Press(key);
            run.Play(1);
        }
    }

    /// <summary>The first click looks, the second takes.</summary>
    void ClickWare(int place, int times = 2)
    {
        for (int click = 0; click < times; click++)
        {
            // The button is looked up anew for each click, so shelves rebuilt in between do no
            // harm.
            run.Host.Click(run.Find("ShopCanvas/Stall/Shelves").GetAllInChildren<ShopItemButton>().ElementAt(place).Object);
            run.Play(1);
        }
    }

    /// <summary>
    /// Two clicks take the ware and the Yes confirms it, so this also fits wares that are refused
    /// only at the end.
    /// </summary>
    void Buy(int place)
    {
        ClickWare(place);
        Click("ConfirmationCanvas/Panel/Buttons/Yes");
    }

    // ---- The stalls ----

    [Fact]
    public void Slot_gives_back_what_does_not_belong_there_and_what_it_held()
    {
        // AttachItem returns whatever the caller is left holding: null when an empty slot took the
        // item, the item itself when it was refused, the former one when it was replaced. Here
        // boots go in, milk is refused, and others push the boots out.
        ItemObject boots = new(310, 1), others = new(312, 1), milk = new(92, 1);
        var slot = new ItemSlot();
        Assert.Null(slot.AttachItem(boots));
        Assert.Same(milk, slot.AttachItem(milk));
        Assert.Same(boots, slot.AttachItem(others));
        // Attaching null takes nothing out; others must still be in the slot afterwards.
        Assert.Null(slot.AttachItem(null));
        Assert.Same(others, slot.AttachedItemObject);

        // With ItemID only 92 fits, so the boots that a plain slot took come back. With None even
        // they are refused by an empty slot.
        var named = new ItemSlot { m_SpecifyMode = ItemSlot.SpecifyMode.ItemID, m_SpecifiedItemID = 92 };
        Assert.Same(boots, named.AttachItem(boots));
        Assert.Null(named.AttachItem(milk));
        Assert.Same(boots, new ItemSlot { m_SpecifyMode = ItemSlot.SpecifyMode.None }.AttachItem(boots));
    }

    [Fact]
    public void What_is_bought_is_paid_for_and_remarked_upon()
    {
        Enter();
        Click("Life/Gifts");
        Buy(place: 1);
        // The flowers cost 15, which leaves 985 of 1000.
        Assert.Equal((985, 1), (Squire.Gold, Held(Flowers)));
        while (EventSystem.Current.Selected?.Get<ShopItemButton>() is null) Press(Key.Down);
        Press(Key.Enter, Key.Enter);   // the keys do it too
        // One piece bought by mouse and one by keys; the sum is taken over the stacks because the
        // keys may have landed on another ware.
        Assert.Equal(2, Satchel.m_Items.Sum(stack => stack.Quantity));
        Assert.True(SoundService.Instance!.isVoicePlaying());
        // Goes to the host directly, as Press would play on and the voice could have ended by
        // itself before the check.
        run.Host.Press(Key.Escape);
        Assert.False(SoundService.Instance.isVoicePlaying());   // nobody hears her from elsewhere
        run.Play(1);
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
        Assert.False(TownController.Instance!.townSayDialogue!.IsActive);
    }

    [Fact]
    public void The_thing_to_save_up_for_stays_where_it_is()
    {
        Enter();
        Click("Life/Gifts");
        Buy(place: 7);
        Assert.Contains("isn’t for sale", Said);
        // The purchase is carried through as far as it goes, and still neither gold nor satchel
        // may change.
        Assert.Equal((1000, 0), (Squire.Gold, Held(Goose)));
    }

    [Fact]
    public void Two_thousand_gold_make_a_valued_customer()
    {
        // Starts 8 short of 2000, so that a single purchase has to cross the mark.
        GameUtility.GetGamePlayer().SetData("SerenaBoughtItems", 1992);
        Enter();
        Click("Life/Pantry");
        Buy(place: 0);
        Assert.True(GameUtility.GetGameData()!.IsAchievementUnlocked("110"));
        Press(Key.Escape);   // the banner is in nobody's way
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
    }

    [Fact]
    public void Some_things_help_at_once()
    {
        // At its limit from the start, which matters only for the last purchase below.
        Squire.GetStat(PlayerStats.STRENGTH).SetValue(10, 10);
        Enter();
        int energy = EnergyDataContainer.Instance!.CurrentEnergy;
        Click("Life/Pantry");
        Buy(place: 7);
        // The ware costs 20 and works on the spot: energy rises by one and the satchel stays
        // empty.
        Assert.Equal((980, energy + 1, 0), (Squire.Gold, EnergyDataContainer.Instance.CurrentEnergy, Satchel.m_Items.Count));
        ClickWare(7, times: 1);
        Click("ConfirmationCanvas/Panel/Buttons/Yes");   // there is one a day
        Assert.Equal((980, energy + 1), (Squire.Gold, EnergyDataContainer.Instance.CurrentEnergy));
        Click("ConfirmationCanvas/Panel/Buttons/Yes");
        Press(Key.Escape);
        // Enter set the 6th; moving on to the 7th must put a ware with a stock of one back on the
        // shelf.
        TimeDataContainer.Instance!.SetDateTime(new(0, 7, 10, 0));
        Assert.Contains(ShopsManager.Instance!.GetShop("MarketPantry").itemObjects, ware => ware is { Quantity: 1 });
        Click("Life/Gear");
        Buy(place: 6);   // who is as strong as can be keeps his gold
        Assert.Equal(980, Squire.Gold);
    }

    [Fact]
    public void She_takes_things_for_half_as_many_as_one_likes()
    {
        Satchel.AddItem(Turnip, 5);
        Satchel.AddItem(150, 1);   // a book
        Enter();
        Click("Life/Gear");
        Click("Tabs/Sell");
        ClickWare(0, times: 1);
        Assert.Contains("mayor", Said);
        ClickWare(0, times: 1);
        // The amount starts at 1 and goes to 2, 3 and back to 2. Two of five turnips are sold for
        // 2 gold each, which leaves 3 and makes 1004.
        Press(Key.Up, Key.Up, Key.Down, Key.Enter, Key.Enter);
        Assert.Equal((1004, 3), (Squire.Gold, Held(Turnip)));
        Click("Tabs/Sell");
        // Place 1, because the remaining turnips still fill place 0. The book brings 10, hence
        // 1014.
        ClickWare(1);
        Press(Key.Enter, Key.Enter);
        Assert.Equal((1014, 0), (Squire.Gold, Held(150)));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_first_to_come_is_told_a_story(int times, bool opens)
    {
        // Overrides the flag from the constructor: 0 clears it and the chest leads to the story, 1
        // leaves it set and the chest opens.
        Story.SetData("three_stalls", times > 0);
        Enter();
        Click("Life/Chest");
        run.Play(2);
        Assert.Equal(opens, Popup.Find<GachaShopController>() is not null);
        if (!opens) Assert.Equal("Town/three_stalls", Story.SceneToLoad);
    }

    [Fact]
    public void In_the_evening_only_the_goose_is_awake()
    {
        Enter(hour: 19);
        Click("Life/Pantry");
        // She still has a line to say, but no shop may open behind it.
        Assert.Contains("covered", Said);
        Assert.Null(Popup.Find<ShopController>());
    }

    [Fact]
    public void Every_ware_is_spoken_of_and_every_price_halved_makes_no_gold()
    {
        var lines = SerenaResponse.LoadAll();
        foreach (string table in new[] { "MarketPantry", "MarketGifts", "MarketGear" })
            foreach (int itemClass in GameLoader.Instance.GetShopData(table).shopItems.Select(ware => ware.classId))
            {
                Assert.Contains(lines, line => line is { ResponseType: SERENA_RESPONSE_TYPES.DESCRIPTION } && line.TargetId == itemClass);
                // A ware that is used at once never reaches the satchel and so cannot be sold
                // back, which is why it needs no OFFER line.
                Assert.True(ItemObject.GetItemWithClassAndTier(itemClass, 0)!.IsUsedAtOnce || lines.Exists(line => line is { ResponseType: SERENA_RESPONSE_TYPES.OFFER } && line.TargetId == itemClass));
            }
        // Runs over arcs 0 to 3, since both the items' level and the cost of a draw depend on the
        // arc.
        foreach (int arc in Enumerable.Range(0, 4))
        {
            var pool = GameLoader.Instance.WeightedItems.weightedItems.Select(entry => (Item: ItemObject.GetItemWithClassAndTier(entry.itemClass, arc)!, entry.weight)).ToArray();
            Assert.All(pool, entry => Assert.Equal(arc, entry.Item.Level));
            // Compares the average resale value of a draw with its cost, both sides multiplied by
            // the total weight to avoid a division. Weights 1 and 9 with resale values 50 and 5
            // would give 95, so a draw would have to cost more than 9.5.
            Assert.True(pool.Sum(entry => ShopController.SellPrice(entry.Item) * entry.weight) < pool.Sum(entry => entry.weight) * GameConstants.RollCost(arc));
        }
    }

    // ---- The chest ----

    /// <summary>There are few of these, so it asks first.</summary>
    void OpenForNothing(string button)
    {
        Click(button);
        // The click alone must not draw; the result may come only after the Yes.
        Assert.Null(Popup.Find<GachaShopResults>());
        Click("ConfirmationCanvas/Panel/Buttons/Yes");
    }

    /// <summary>
    /// The chance counts from 1 and is used up entry by entry: weight 1 owns only 1, and weight 9
    /// owns 2 to 10. The rows stand on both sides of that border and at the far end.
    /// </summary>
    [Theory]
    [InlineData(1, 10)]
    [InlineData(2, 11)]
    [InlineData(10, 11)]
    public void Each_weight_owns_its_share(int chance, int expected) =>
        Assert.Equal(expected, GachaService.Roll([(new() { item_class = 10 }, 1), (new() { item_class = 11 }, 9)], chance).item_class);

    /// <summary>
    /// The rows sit on the borders of the bands: 1 gives five stars, 2 to 5 four, 6 to 15 three, 16
    /// to 30 two, and anything above one. An item without a weight counts as common.
    /// </summary>
    [Theory]
    [InlineData(1, 5)]
    [InlineData(2, 4)]
    [InlineData(5, 4)]
    [InlineData(6, 3)]
    [InlineData(15, 3)]
    [InlineData(16, 2)]
    [InlineData(30, 2)]
    [InlineData(31, 1)]
    [InlineData(null, 1)]
    public void The_rarer_the_more_stars(int? weight, int stars) => Assert.Equal(stars, GachaService.GetRarity(weight));

    [Fact]
    public void The_first_draw_is_free_and_a_hurried_player_sees_at_once_what_it_was()
    {
        Enter();
        Click("Life/Chest");
        OpenForNothing("Free/One");
        run.Host.Until(() => Popup.Find<GachaShopResults>() is not null);
        run.Play(.5);
        // Sent half a second into the results, so the reveal has to be cut short; the buttons must
        // then be there after another half.
        run.Host.Press(Key.Escape);
        run.Play(.5);
        Assert.True(run.Find("GachaResultsCanvasMobile/Buttons").ActiveSelf);
        var grade = "I II III IV V".Split()[Satchel.m_Items.Single().GetItem()!.Level];
        Assert.Contains(Popup.Find<GachaShopResults>()!.Object.GetAllInChildren<GachaShopCell>(), cell => cell.arcText!.Text == grade);
        // The counter stands one above the number of draws: 2 after this one, and 12 after the ten
        // that follow.
        Assert.Equal((1000, 1, 2), (Squire.Gold, Satchel.m_Items.Sum(stack => stack.Quantity), StatService.Instance!.GetStat(TrackedStats_DailyMission.DAILY_ROLL_GACHA)));

        // Leaves 200, so the ten draws below must bring the gold to exactly 0 and the single one
        // after them must fail.
        Squire.RemoveGold(800);
        Press(Key.Escape);
        Click("Paid/Ten");   // exactly what ten cost
        Assert.Equal((0, 11, 12), (Squire.Gold, Satchel.m_Items.Sum(stack => stack.Quantity), StatService.Instance.GetStat(TrackedStats_DailyMission.DAILY_ROLL_GACHA)));
        Press(Key.Escape, Key.Escape);
        Click("Paid/One");
        Assert.Equal(11, Satchel.m_Items.Sum(stack => stack.Quantity));
    }

    [Fact]
    public void A_free_draw_whose_answer_was_lost_comes_later_and_once()
    {
        Enter();
        Click("Life/Chest");
        // Switched on only now, so that entering and opening the chest still get their answers and
        // just the draw loses its own.
        run.Wire.LosesAnswers = true;
        OpenForNothing("Free/One");
        Assert.Empty(Satchel.m_Items);
        run.Wire.LosesAnswers = false;
        LoadingMessageCanvasScript.Instance?.Close();
        // The first pass must hand over the lost draw, and the second must not hand it over again.
        for (int times = 0; times < 2; times++)
        {
            Journal.ValidateTransations();
            run.Play(1);
        }
        Assert.Equal(1, Satchel.m_Items.Sum(stack => stack.Quantity));
        // More than 72000 seconds to wait shows that the lost draw was counted as the free one of
        // the day.
        Assert.True(QLDataContainerManager.Instance!.Server_SquireData.TimeToDailyGacha > 20 * 3600);
    }

    [Fact]
    public void The_extra_draw_of_the_day_gives_something_too()
    {
        Enter();
        Click("Life/Chest");
        // Called on the controller itself rather than through a button; the question still has to
        // be answered with Yes.
        Popup.Find<GachaShopController>()!.RollDailyAd();
        run.Play(1);
        Click("ConfirmationCanvas/Panel/Buttons/Yes");
        Assert.Equal(1, Satchel.m_Items.Sum(stack => stack.Quantity));
        Assert.Equal(0, QLDataContainerManager.Instance!.Server_SquireData.GachaAdCount);
    }

    [Fact]
    public void Nobody_pays_or_waits_unaware_that_a_draw_is_free()
    {
        Enter();
        Click("Life/Chest");
        // Two draws are free in a row. After the first the note must say that another is free, and
        // only after the second may the timer take the button's place.
        foreach (bool isLast in new[] { false, true })
        {
            OpenForNothing(isLast ? "Panel/Again" : "Free/One");
            run.Host.Until(() => Popup.Find<GachaShopResults>() is not null);
            Assert.Equal(!isLast, Popup.Find<GachaShopResults>()!.freeDrawNote!.ActiveSelf);
            run.Play(.5);
            Press(Key.Escape, Key.Escape);
            Assert.Equal(isLast, Popup.Find<GachaShopController>()!.timerToFreeButton!.Object.ActiveSelf);
        }
    }

    [Fact]
    public void Gems_become_gold_before_the_chest_too()
    {
        Enter();
        Click("Life/Chest");
        // The path follows the layout of the controls, so moving one of them in the chest's window
        // changes the keys needed here.
        Press(Key.Up, Key.Up, Key.Left, Key.Enter);
        Assert.NotNull(Popup.Find<NotEnoughCoinsScript>());
    }

    [Fact]
    public void The_odds_are_those_of_the_draw()
    {
        PopupService.Instance!.ShowGachaRates();
        run.Play(1);
        var shares = run.Find("GachaRatesCanvasMobile").GetAllInChildren<GachaRatesCell>().Select(row => float.Parse(row.rateText!.Text.TrimEnd('%')));
        // Only the weights are sorted, not the rows, so this also checks that the list runs from
        // the rarest to the most common. A weight of 1 in a total of 10 would read 10%.
        var weights = GachaService.Pool.Select(entry => (float)entry.Weight).Order().ToList();
        Assert.Equal(weights.Select(weight => MathF.Round(100 * weight / weights.Sum(), 3)), shares.Select(share => MathF.Round(share, 3)));
    }

    // ---- Saves ----

    [Fact]
    public void Shops_that_were_visited_are_remembered_once()
    {
        // Asked for twice, so that a shop stored anew on each visit would fail at Single below.
        for (int visit = 0; visit < 2; visit++) Assert.Equal(Bread, ShopsManager.Instance!.GetShop("MarketPantry").itemObjects[0].ItemID);
        // Goes through text and back, as a save does. The empty Load then clears the shops, so
        // that what is found afterwards can only come from the section.
        var section = Json.Read(Json.Write(ShopsManager.Instance!.ToDict()));
        ShopsManager.Instance.Load([]);
        Assert.Empty(ShopsManager.Instance.Shops);
        ShopsManager.Instance.Load(section);
        Assert.Equal((Bread, Shop.Unlimited), (ShopsManager.Instance.Shops.Single().itemObjects[0].ItemID, ShopsManager.Instance.Shops[0].itemObjects[0].Quantity));
    }
}
