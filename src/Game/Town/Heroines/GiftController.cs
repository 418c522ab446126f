/*
 * Lists the satchel for one heroine and turns a chosen gift into her answer. Show keeps the
 * heroine and fills the cells, whose buttons call GiftGirl. That picks one of two special scenes
 * or a generated one with a single line, and hands it to TopicsController to run on leaving. The
 * gift is booked in Give, which goes along with the scene, so choosing alone takes nothing from
 * the satchel. Answer and the methods below it work from their arguments and don't need the
 * selected heroine.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Town;

/// <summary>The squire's satchel beside a heroine: what he gives her she answers with a short scene.</summary>
public sealed class GiftController : Component
{
    public const string FirstLove = "first_love", OcarinaScene = "ocarina";
    /// <summary>
    /// An item class, as are the keys of the table below.
    /// </summary>
    const int Ocarina = 19;

    /// <summary>By item class, an achievement for each heroine in their order.</summary>
    static readonly Dictionary<int, int[]> Liked = new()
    {
        [2] = [116, 119, 122, 128, 125],
        [5] = [118, 121, 124, 130, 127],
        [8] = [117, 120, 123, 129, 126],
    };

    public RowList? list;

    /// <summary>Seen when he has nothing.</summary>
    public SceneObject? noGiftText;

    /// <summary>
    /// Set by Show and read when a cell is clicked, so Show must come first.
    /// </summary>
    Girls selectedGrill;

    public void Show(Girls girl)
    {
        selectedGrill = girl;
        var gifts = InventoryDataContainer.Instance?.m_Items ?? [];
        noGiftText?.SetActive(gifts.Count == 0);
        list?.Fill(gifts, (GiftCellHandler cell, ItemObject gift) => cell.Init(gift, () => GiftGirl(gift)));
    }

    public void GiftGirl(ItemObject gift)
    {
        // One gift a day: alreadyGiftedToday is set in Give and stops a second one here.
        if (GirlsDataContainer.Instance?.GetGirl(selectedGrill) is not { } girl || gift.GetItem() is not { } item || girl.alreadyGiftedToday) return;
        var liking = GameLoader.Instance.GirlPreferencesData.GetGiftResponse((int)selectedGrill, item.item_class);
        var files = HeroineFiles.Of(selectedGrill);
        // Reckoned as if the gift were new to her; Answer works out its own gain, with repeats
        // considered.
        girl.presentWorth = WorthOf(item, liking, isDupe: false);
        // A very loved gift wins over the ocarina, whose scene is chosen only while its flag for
        // this heroine is not set. In the last case Answer is worked out now, before Give records
        // the gift, so the check for a repeat does not meet the gift itself; when run, the scene
        // is loaded first and Give follows.
        TopicsController.Instance?.Leave(liking == GiftResponseTypes.VERY_LOVE ? () => PlayScene(FirstLove)
            : item.item_class == Ocarina && VNDataManager.Instance?.GetBool("ocarina_" + files.Name) != true ? () => PlayScene(OcarinaScene)
            : Answer(girl, item) + Give);

        void PlayScene(string name) => SceneDownloaderHelper.LoadScene(files.Stories, name, begins: Give);

        void Give()
        {
            girl.alreadyGiftedToday = true;
            girl.SetGift(item);
            InventoryDataContainer.Needed.RemoveItem(gift);
            CountGift(item.item_class);
        }
    }

    void CountGift(int itemClass)
    {
        Achievements.Count(TrackedStats_Achievements.GIFT_GIVEN);
        // The heroine's number is the index: class 2 with number 3 unlocks 128. Each row therefore
        // needs an entry for every heroine who can be given something.
        if (Liked.TryGetValue(itemClass, out var each)) Achievements.Unlock(each[(int)selectedGrill]);
    }

    /// <summary>One line, and what it does to her heart.</summary>
    internal static Action Answer(GirlController girl, Item item)
    {
        var liking = GameLoader.Instance.GirlPreferencesData.GetGiftResponse((int)girl.GirlID, item.item_class);
        bool isDupe = girl.IsDupeGift(item);
        // A repeated gift looks for a DUPE line, with her real liking passed along as the second
        // choice.
        var line = FindLine(girl, item, isDupe ? GiftResponseTypes.DUPE : liking, liking);
        int gain = WorthOf(item, liking, isDupe);
        string name = girl.girlData.CharacterName;
        // Columns are separated by tabs and empty ones count, so a tab added or removed shifts all
        // that follow.
        List<string> rows =
        [
            "getCurrentBG\t\t\t\t\t1\t1\t0.5\tFade",
            $"portrait\t{name}\t{line._expression}\t\t\tShow\tMiddle\t0\t\t\t1",
            $"say\t{name}\t\t{line._responseText}\t\t{line._voFile}",
        ];
        // The invariant culture keeps the number's form independent of the player's language. A
        // gain of 0 adds no row.
        if (gain != 0) rows.Add(ModifyRelationshipCommand.BuildCommand(name, gain.ToString(CultureInfo.InvariantCulture)));
        return () =>
        {
            // The scene must be generated before it is loaded under the shared name VNScene, and
            // neither happens until the returned action runs.
            VNDataManager.Needed.GenerateDynamicScene([.. rows]);
            SceneService.Needed.LoadScene(VNDataManager.VNScene, fadeOut: false);
        };
    }

    static int WorthOf(Item item, GiftResponseTypes liking, bool isDupe) =>
        GiftRules.Gain(liking, item.tier, isDupe, QLDataContainerManager.Instance?.CurrentMultipliers.RelationshipGainMultiplier ?? 1);

    static GiftResponsSet FindLine(GirlController girl, Item item, GiftResponseTypes type, GiftResponseTypes behind)
    {
        string table = HeroineFiles.Of(girl.GirlID).Gifts;
        // A missing table is read as empty text, and a faulty row is reported with its number.
        var lines = GiftResponsSet.Parse(AssetService.Instance?.GetEncryptedFileData(GiftResponsSet.Folder, table) ?? "",
            (row, problem) => RuntimeConsole.Error($"{table}, row {row}: {problem}"));
        // Conditions in the lines can ask for the item class through this variable, so it is set
        // just for the choice and put back to 0 after.
        VNDataManager.Needed.SetData(GiftResponsSet.VN_GIFT_VAR, item.item_class);
        var line = GiftResponsSet.Choose(lines, type, behind, MyParser.Parse, Chance.Rules);
        VNDataManager.Needed.SetData(GiftResponsSet.VN_GIFT_VAR, 0);
        return line ?? new(type, "smile", "...", "", "");   // a thank-you without words
    }
}

/// <summary>A gift that the squire could give.</summary>
public sealed class GiftCellHandler : Component
{
    public Image? giftImage;
    public Label? giftName, giftDesc, quantity, tierText;
    public Button? button;
    public List<SceneObject> stars = [];

    public ItemObject? Gift { get; private set; }

    public void Init(ItemObject gift, Action give)
    {
        Gift = gift;
        // An unknown item leaves picture, texts and button as they were, though Gift is already
        // set.
        if (gift.GetItem() is not { } item) return;
        if (giftImage is not null) giftImage.Sprite = item.Icon;
        Write(giftName, item.Title);
        Write(giftDesc, item.Description);
        Write(quantity, Item.Times(gift.Quantity));
        Write(tierText, item.Grade);
        GachaService.ShowRarity(item, stars);
        button?.Clicked.Set(give);
    }

    static void Write(Label? label, string text)
    {
        if (label is not null) label.Text = text;
    }
}
