/*
 * Holds the tables that say which field of a table, setting, story or screen names what, and where
 * that name must exist. Rules ties fields to a place, a kind or a form; Kinds works out the names
 * of a kind when asked, and Forms tests values that need only a certain shape. Records, Columns
 * and Asked describe the data files themselves, and Unique the fields whose values may not repeat.
 * ByField and Wanted are derived from these tables when the class is initialised, so they must
 * stay below them: static fields are set in the order they are written.
 */
using System.Globalization;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>Which fields name what. Whatever else a new table, setting or component names is a row here.</summary>
public sealed partial class NamedThings
{
    /// <param name="Fields">"Element.field", or the field alone where it means the same in all elements.</param>
    /// <param name="Where">Where it must be: a folder, texts, a field of other entries, or one of <see cref="Kinds"/>.</param>
    /// <param name="Names">What it is called there, where that is not what stands in the field, or between its commas.</param>
    sealed record Rule(string Fields, string Where, Func<Entry, IEnumerable<string>>? Names = null);

    /// <summary>
    /// Values for the Where of a rule, in its different forms. The ones with a slash are places in
    /// the content folder, while Classes is the path of a field and means the values that entries
    /// hold there. The last part of such a path goes into Wanted by itself, so a rule that points
    /// at a new field needs no second entry there.
    /// </summary>
    const string Words = "texts/localized", TableWords = "texts/xmlloc", TownArt = "art/spritesnv", PlaceArt = "art/sprites2", Classes = "Item.item_class";
    public const string Sounds = "sounds", Music = "music", Pictures = "art", Stories = "story", Items = "Item.id", Medals = "AchievementMobile.id";

    // Kinds that no single file or field lists, as they are told: "nobody is called 'Rozi'".
    public const string Cast = "nobody is called", Expressions = "no face is called", Backgrounds = "no background is called";
    /// <summary>
    /// Each text is the key of a kind as well as the beginning of its message, so a change of
    /// wording changes both together. No two may be alike: Kinds is filled by index, and a second
    /// entry under the same words would silently replace the first. Missing is used with Lacks,
    /// which yields the names of absent fields, as in "here is no 'image'".
    /// </summary>
    const string Screens = "no screen has", Lessons = "no lesson here is called", Variables = "nothing sets", Choices = "no choice has the text id", Heroines = "no heroine has the id",
        Wares = "no item has the id or class", Answers = "the merchant has no answer of the type", Missions = "no mission has the type", Counters = "nothing counts", PictureNames = "no picture of the town is called",
        Tables = "the game has none called", Members = "no component has", Parameters = "no machine has the parameter", Looks = "no part of a puppet can look", Battle = "the battle knows no", Code = "the game never asks for", Missing = "here is no";

    // What a value must be: "'-5' is no number above 0".
    const string Amount = "number above 0", Date = "date such as 2026-01-30", Place = "place";

    /// <summary>
    /// Several rules may stand for one field, and each asks its own question: Item.id 12 wants the
    /// texts ITEM_12 and ITEM_DESC_12, and by another rule its image and price. Where a rule does
    /// not concern a value, its function gives an empty name or no name. Others cut the name out of
    /// a longer value: Show.sprite "0.5:smile 1:calm" gives smile and calm, as the part up to the
    /// colon is dropped, and a moment without a colon stays whole because IndexOf gives -1 there.
    /// Bodies "a,b" beside who "Ann" become characters/ann/a and characters/ann/b.
    /// </summary>
    static readonly Rule[] Rules =
    [
        // Screens
        new("sound eveningSound buttonHoverSound buttonClickSound buttonHover buttonClick", Sounds),
        new("placeAudio EnemyWave.bgm", Music),
        new("helperText linesOfText cellName reason NewTownPlaceController.description VuvadTutorialObject.description FocusDialogue.text girlData.CharacterName", Words),
        new("LocalizeText.key", Words, label => [IsKey(label.Value) ? label.Value : ""]),
        new("SplitCharacter.nameText", Words, person => [person.Value == "Squire" ? "" : person.Value]),   // he has the player's own
        new("speaker charaName AssignedCharacterObj.name", Cast),
        new("AssignedCharacterObj.name", "art/ui", person => ["Ribbon" + person.Value]),
        new("mainTarget targetObject", Screens),
        new("next instead", Lessons),
        new("vnScene vnSceneToLoad", Stories, story => [$"{story.Beside("vnSceneRoot")}/{story.Value}"]),
        new("morningSpriteName afternoonSpriteName eveningSpriteName", PlaceArt),
        new("m_MorningSpriteName m_AfternoonSpriteName m_EveningSpriteName m_NormalSpriteName m_HighlightedSpriteName m_PressedSpriteName m_DisabledSpriteName", PlaceArt),
        new("normalSpriteName highlightSpriteName disableSpriteName", PictureNames),
        new("mapBGName", "art/backgrounds"),
        new("FocusDialogue.focusObj GalleryItem.thumbnailName", Pictures),
        new("AssetBundleVariantSpriteLoader.imageName", Pictures, picture => [$"{picture.Beside("bundle")}/{picture.Value}"]),
        new("SplitCharacter.bodies", Pictures, person => person.Beside("who") is { Length: > 0 } who ? person.Value.Split(',').Select(body => $"characters/{who.ToLowerInvariant()}/{body}") : []),
        new("LBrow RBrow LEye REye Mouth Bangs", Pictures, face => [face.Value == "" ? "" : $"{Path.GetDirectoryName(face.File)!["art/".Length..].Replace('\\', '/')}/{face.Value}"]),
        new("GirlController.costume", "SplitCharacter.bodies"),
        new("Label.style", "Style.name"),
        new("Style.families", "Font.name"),
        new("Font.regular Font.bold Font.italic Font.boldItalic", "fonts", file => [Path.GetFileNameWithoutExtension(file.Value)]),
        new("KRVBackground.path", Backgrounds),
        new("eventScenesConfigs", "tables/SceneConditions"),
        new("shopID", "tables"),
        new("clickItemID", "FarmableItems.thing"),
        new("FarmableItems.thing", "FarmableItemsHandler.clickItemID", spot => [spot.Value == VuvadBehaviour.ClickId ? "" : spot.Value]),
        new("isPlayedKey", "FarmableItemDataContainer.interactableKeys"),
        new("interactableKeys", "InteractableObjectsHandler.isPlayedKey"),
        new("prefToCheck", "InteractableObjectsHandler.prefToSet"),
        new("Puppet.playAtStart", "Animation.name"),
        new("ClipPlayer.playAtStart", "Clip.name"),
        new("firstMeetVar knownVar canSubGrillVar _clearVariable _lockinVariable ArcVariables arcVariable vnVar eventVariable variableToCheck vnVariableLock VarialbeSplitObj.vnVariable", Variables),
        new("VN_VarsToKeep VN_VarsToRemove Dialogue.condition", Variables),

        // Movement
        new("Mark.call", Members),
        new("Curve.of", Members, curve => [curve.Value.Split(' ')[^1] is var moved && moved.StartsWith("Object.", StringComparison.Ordinal) ? "" : moved]),
        new("State.set To.when", Parameters, state => state.Value.Split(' ').Select(FirstWord)),
        new("Show.sprite", Looks, slot => slot.Value.Split(' ').Select(moment => moment[(moment.IndexOf(':') + 1)..])),
        new("Mark.text", "templates/Particles/Campaign", mark => [mark.Beside("call").EndsWith(".SpawnAnimationParticle", StringComparison.Ordinal) ? mark.Value.Split(',')[0] : ""]),
        new("Mark.text", Sounds, mark => [mark.Beside("call").EndsWith(".PlaySFX", StringComparison.Ordinal) ? mark.Value : ""]),
        new("Mark.text", "VoiceKey.key", mark => [mark.Beside("call").EndsWith(".PlayVoice", StringComparison.Ordinal) ? mark.Value : ""]),
        new("FileName.Value", Sounds),
        new("Event.name", Sounds, mark => [mark.Value.Split('_') is ["sfx", var sound, ..] ? sound : ""]),

        // Wares, the market and presents
        new("Item.id", TableWords, item => [$"ITEM_{item.Value}", $"ITEM_DESC_{item.Value}"]),
        new("Item.image", "art/" + AssetBundleConstants.ITEMS),
        new("Girl.id TopicGirl.id", Heroines),
        new("ShopItem.classId Gift.classID WeightedItem.itemClass FarmableItems.class", Classes),
        new("ShopData.shopName", Words),
        new("ShopData.shopBG", "art/market", stall => ["Stall" + stall.Value, "Counter" + stall.Value]),
        new("Shop.item", Wares, line => [!IsAnswer(line) && int.TryParse(line.Value, out _) ? line.Value : ""]),
        new("Shop.item", Answers, line => [IsAnswer(line) && int.TryParse(line.Value, out _) ? line.Value : ""]),
        new("RewardsItem.id items.id ItemReward.itemID", Items),
        new("rewards.id", Items, reward => [IsCurrency(reward.Value) ? "" : reward.Value]),
        new("DailyRewards.id", Classes, reward => [IsCurrency(reward.Value) ? "" : reward.Value]),
        new("local.subject local.text global.subject global.text news.text", Words),
        new("news.image", "art/news"),
        new("contents.gems contents.gold contents.energy Item.itemPrice items.quantity rewards.quantity DailyRewards.quantity DailyMission.threshold gems.Value gold.Value energy.Value RewardsItem.Value", Amount),
        new("global.date", Date),
        new("choices.member", Choices),
        new("choices.member", Amount, choice => [choice.Beside(choice.Value)]),

        // What is won, met and asked
        new("AchievementMobile.image", TownArt),
        new("AchievementMobile.image", TableWords, medal => [$"ACHIEVEMENT_{medal.Value}", $"ACHIEVEMENT_DESC_{medal.Value}"]),
        new("AchievementProgress.id", Medals),
        new("DailyMission.icon", TownArt),
        new("DailyMission.type", Missions),
        new("DailyMission.type2", Counters),
        new("DailyMission.id", TableWords, mission => [$"DAILYMISSION_TITLE_{mission.Value}", $"DAILYMISSION_DESC_{mission.Value}"]),
        new("Topic.assetName SongItem.assetName DSEvent.vnVariable DSUnlockedEvent.date", TableWords, Whole),
        new("SongBatch.categoryName", TableWords, album => ["album_" + album.Value]),
        new("DSEvent.eventIcon DSUnlockedEvent.eventIcon", TownArt, day => [CalendarNote.IconOf(day.Value)]),
        new("GalleryItem.variantOf", "GalleryItem.assetName"),
        new("GallerySubGroup.groupName", Words),
        new("FarmableItems.place", Place),
        new("FarmableItems.skill", Code),
        new("FarmableItems.found", TableWords, spot => [spot.Value == "" ? "" : "FARMABLE_REC_" + spot.Beside("class")]),
        new("FarmableItems.empty", TableWords, spot => [spot.Value is "" or FarmableItem.Silence ? "" : "FARMABLE_NREC_" + spot.Beside("class")]),
        new("Greetings.expression GiftResponses.expression Shop.expression characterExpression", Expressions),
        new("story.above", Words, line => [line.Beside("command") != "say" || line.Value.Contains('$') ? "" : line.Value]),

        // Options and credits
        new("SettingChoice.title SettingChoice.Value SettingSlider.Value SettingHeader.Value SettingSubHeader.Value", Words),
        new("prefKey", Code),
        new("VNCreditsMainHeader.name VNCreditsSubHeader.name VNCreditsRole.name VNCreditsText.Value", Words, row => [row.Value.StartsWith("credits_", StringComparison.Ordinal) || IsKey(row.Value) && row.Value.EndsWith("Text", StringComparison.Ordinal) ? row.Value : ""]),

        // Battles
        new("Mob.sprite", "templates/CampaignPrefabs/MobSpriteAnimations", mob => [mob.Value + "AnimationTest"]),
        new("Mob.skillSet", "SkillSet.key"),
        new("Mob.voice", "MobVoiceGroup.groupName"),
        new("Mob.behavior Mob.attackType Mob.enemyType", Battle),
        new("Mob.name", TableWords, mob => [mob.Beside("id") == "1" ? "" : mob.Value]),   // the squire has the player's own
        new("SkillSetAction.key", "RPGAction.key"),
        new("SkillSetAction.attribute", "Mob.id", skill => skill.Beside("key") == "Summon" ? new SummonAction { Attribute = skill.Value }.MobIDs.Select(id => $"{id}") : []),
        new("RPGAction.key", Battle),
        new("RPGAction.name", TableWords, action => ["NORMAL_" + action.Value, "ACTION_" + action.Value]),
        new("Status.image", "art/campaignsprites"),
        new("Status.id", TableWords, status => ["STATUS_" + status.Value, "STATUS_DESC_" + status.Value]),
        new("CampaignStage.place", "art/battlefields"),
        new("CampaignStage.name CampaignStage.description", TableWords, Whole),
        new("Unit.mobID", "Mob.id", unit => [unit.Value == "0" ? "" : unit.Value]),
        new("Dialogue.speaker", "Mob.name"),
        new("BanterGroup.banterID DialogueSet.triggerPointID CampaignMapTalkGroup.id", Code, moment => [Regex.Replace(moment.Value, @"^start\d$", "start")]),   // of a wave

        // What could be left out, and would be missed
        new("Item.id", Missing, Lacks("item_class image itemPrice")),
        new("AchievementMobile.id", Missing, Lacks("image")),
        new("DailyMission.id", Missing, Lacks("threshold icon")),
        new("DailyMission.type", Missing, mission => mission.Value is "1" or "3" ? Lacks("type2")(mission) : []),   // a heroine, a place
        new("rewards.id DailyRewards.id", Missing, Lacks("quantity")),
        new("local.id", Missing, Lacks("subject text")),
        new("global.id", Missing, Lacks("subject text date")),
        new("news.id", Missing, Lacks("text")),
        new("Mob.id", Missing, Lacks("name sprite skillSet behavior voice attackType")),
        new("CampaignStage.name", Missing, Lacks("place")),
        new("Dialogue.line", Missing, Lacks("speaker")),
    ];

    /// <summary>
    /// For names that may have a comma in them. A rule without a function looks up what stands
    /// between the commas, so "Rain, again" would be sought as two names; with this one it stays a
    /// single key.
    /// </summary>
    static IEnumerable<string> Whole(Entry entry) => [entry.Value];

    /// <summary>
    /// Makes the function of a rule from a list of fields, and yields those that are empty beside
    /// the entry. An absent field and an empty one are the same here, as Beside gives an empty text
    /// for both. An item with an id and a class, but neither image nor price, yields image and
    /// itemPrice. In XML, Beside also looks at the elements around, so a value given further out
    /// counts as present. The rule has to hang on a field that the record does have, since only an
    /// existing entry sets it off.
    /// </summary>
    static Func<Entry, IEnumerable<string>> Lacks(string fields) => entry => fields.Split(' ').Where(field => entry.Beside(field) == "");

    /// <summary>Of two entries of a table with the same one, the game would find only the first.</summary>
    static readonly HashSet<string> Unique = new(StringComparer.OrdinalIgnoreCase)
    {
        "Item.id", "WeightedItem.itemClass", "ShopItem.classId", "AchievementMobile.id", "AchievementProgress.id", "DailyMission.id", "choices.member", "local.id", "global.id", "news.id", "Topic.assetName",
        "GalleryItem.assetName", "Mob.id", "SkillSet.key", "RPGAction.key", "Status.id", "MobVoiceGroup.groupName", "BanterGroup.banterID", "DialogueSet.triggerPointID", "SettingChoice.prefKey", "SettingSlider.prefKey",
    };

    /// <summary>The members of each record in JSON; XML tables are held against the code's own records.</summary>
    static readonly Dictionary<string, string> Records = new()
    {
        ["DailyMission"] = "id type type2 threshold icon rewards", ["rewards"] = "id quantity",
        ["DailyReward"] = "DailyRewards", ["DailyRewards"] = "arc id quantity",
        ["presents"] = "local global", ["local"] = "id after days subject text contents", ["global"] = "id date days subject text contents",
        ["contents"] = "gems gold energy items", ["items"] = "id quantity",
        ["news"] = "news id image link text",
        ["server"] = "Game News Store Social",
    };

    /// <summary>The columns of other tables, as far as they name something.</summary>
    static readonly (string Place, string Table, string Columns)[] Columns =
    [
        ("tables/Greetings/", "Greetings", "arc expression"), ("tables/GiftResponses/", "GiftResponses", "reaction expression"), ("tables/Shop/", "Shop", "item expression"),
        ("tables/FarmableItems.", "FarmableItems", "remark name class quantity place thing weekdays skill weight off empty variable found"),
        ("story/", "story", "command who above words face textId"),
    ];

    /// <summary>Where the names of the tables stand that are read: of some in a field, of all others in the code.</summary>
    static readonly (string Files, string Where)[] Asked = [("tables/SceneConditions/", "EventScenesManager.eventScenesConfigs"), ("tables/Market", "ShopActivity.shopID"), ("tables/", Tables), ("settings/", Tables)];

    /// <summary>
    /// Functions and not finished lists, because most need the entries and sources of one
    /// NamedThings, which do not exist yet when this is set up. Known takes a kind as well as a
    /// field, so one kind can build on another: Wares joins ids and classes, and Tables begins with
    /// the texts of the code. Names that the code puts together from parts have to be listed here,
    /// as Campaign0, Campaign1 and so on up to one below StageCount. Heroines likewise ends before
    /// NOTGIRL. Enum values are listed as numbers where the tables hold numbers.
    /// </summary>
    static readonly Dictionary<string, Func<NamedThings, IEnumerable<string>>> Kinds = new()
    {
        [Cast] = things => things.Game.Templates.Find("Vn/Cast")?.Children.Select(speaker => speaker.Name) ?? [],
        [Lessons] = things => things.Known("phase").Append("ZERO"),
        [Battle] = _ => [.. CampaignSpawner.Behaviours.Keys, .. CampaignSpawner.Actions.Keys, .. Enum.GetNames<HitType>(), .. Enum.GetNames<EnemyType>()],
        [Members] = _ => new[] { typeof(Component).Assembly, typeof(GameConstants).Assembly }.SelectMany(code => code.GetTypes()).Where(type => type.IsSubclassOf(typeof(Component)))
            .SelectMany(type => type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic), (type, member) => $"{type.Name}.{member.Name}"),
        [Parameters] = things => things.Known("Machine.parameters").SelectMany(all => all.Split(' ')).Select(FirstWord),
        [Looks] = things => things.Known("Slot.sprites").SelectMany(all => all.Split(' ')).Select(FirstWord),
        [Code] = _ => TextsIn(typeof(GameConstants).Assembly).Concat(Enum.GetNames<EnemyType>().Select(kind => kind.ToLowerInvariant()))
            .Concat(typeof(GameConstants).GetFields().Select(setting => setting.GetValue(null)).OfType<string>()),
        [Tables] = things => things.Known(Code).Concat(BattleTables.Records.Select(record => record.Name)).Concat(Records.Keys).Concat(["choices", "keys"])
            .Concat(Enumerable.Range(0, (int)Girls.NOTGIRL).Select(girl => HeroineFiles.Of((Girls)girl)).SelectMany(files => new[] { files.Greetings, files.GreetingsAgain, files.Gifts }))
            .Concat(Enumerable.Range(0, CampaignMapDataParser.StageCount).SelectMany(stage => new[] { $"Campaign{stage}", $"CampaignStageDialogue{stage}" })),
        [Missions] = _ => Enum.GetValues<DailyMissionTypes>().Select(type => $"{(int)type}"),
        [Counters] = _ => Enum.GetValues<TrackedStats_DailyMission>().Select(count => $"{(int)count}"),
        [Answers] = _ => Enum.GetValues<SERENA_RESPONSE_TYPES>().Select(type => $"{(int)type}"),
        [Heroines] = _ => Enumerable.Range(0, (int)Girls.NOTGIRL).Select(girl => $"{girl}"),
        [Expressions] = things => things.Below("art", ".json").Where(source => source.BareName == SplitCharacter.ExpressionsFile)
            .SelectMany(source => ExpressionSet.Parse(source.Text)).Select(set => set.ExpressionName),
        [Backgrounds] = things => BackgroundManager.NamesOf(things.Below("art/sprites2", ".svg").Concat(things.Below("art/spine", ".svg")).Select(source => source.BareName)),
        [Variables] = things => things.Below("story", ".tsv").SelectMany(source => EventSceneCheck.Sets(source.Text)).Select(set => set.Name)
            .Concat(EventSceneCheck.SetByTheGame).Concat(SpecialVariables.Names).Concat(things.SetElsewhere),
        [Wares] = things => things.Known(Items).Concat(things.Known(Classes)),
        [PictureNames] = things => things.Known(TownArt).Concat(things.Known(PlaceArt)),
        [Choices] = things => things.entries.Values.Where(entry => entry.Path == "story.textId" && entry.Beside("command") == "choice").Select(entry => entry.Value).Append(""),   // also while there is none
    };

    /// <summary>The variables of talks in battle and of lessons.</summary>
    public IEnumerable<string> SetElsewhere => Known("DialogueSet.variable").Concat(Known("sets"));

    /// <summary>
    /// Tests for values that are in no list; the key ends the message. Numbers and dates are read
    /// with the invariant culture, so the result does not hang on the machine's language. Amount
    /// takes 1.5 but neither 0 nor an empty text, and Date refuses 2026-1-30 for its form and
    /// 2026-02-30 because there is no such day. For the choices, a rule first fetches the amount
    /// through the member's name: of "line_7": 3, the entry holds line_7 and Beside("line_7") gives
    /// the 3 tested here.
    /// </summary>
    static readonly Dictionary<string, Predicate<string>> Forms = new()
    {
        [Amount] = text => double.TryParse(text, CultureInfo.InvariantCulture, out double number) && number > 0,
        [Place] = text => QLStringConvUtils.StringToSpecificLocation(text) != SpecificLocations.NONE,
        [Date] = text => DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out _),
    };

    /// <summary>
    /// Splits the field list of each rule, so that one rule is found under each of its fields and
    /// one field can have several rules. A key is either "Element.field" or the field alone, just
    /// as the rule writes it, so whoever looks for all rules of an entry has to ask for both. A
    /// field without rules gives an empty sequence and no exception. It must stand below Rules,
    /// which would still be null otherwise.
    /// </summary>
    static readonly ILookup<string, Rule> ByField = Rules.SelectMany(rule => rule.Fields.Split(' '), (rule, field) => (rule, field)).ToLookup(row => row.field, row => row.rule, StringComparer.OrdinalIgnoreCase);   // as the game reads its tables

    /// <summary>The fields that any of these tables knows. Most others hold nothing that is asked for.</summary>
    static readonly HashSet<string> Wanted = new(
    [
        .. ByField.Select(field => field.Key).Concat(Rules.Select(rule => rule.Where)).Concat(Asked.Select(table => table.Where)).Concat(Unique).Select(path => path.Split('.')[^1]),
        Entry.Member, "phase", "textId", "sets", "variable", "parameters", "sprites",
    ], StringComparer.OrdinalIgnoreCase);

    /// <summary>All that stands there between quotation marks. So the code must spell out the names that tables use, and not put them together.</summary>
    static IEnumerable<string> TextsIn(Assembly code)
    {
        // Reads the assembly from its file, so it needs one that was loaded from disk and has a
        // Location. As this is an iterator, the file is opened at the first step and stays open
        // until the caller has gone through the texts or stops early.
        using var file = new PEReader(File.OpenRead(code.Location));
        // This reader looks into the memory that the PEReader holds, so it may not be used after
        // that is disposed.
        var names = file.GetMetadataReader();
        // Walks the heap of user strings, where the literals lie that the code loads. Offset 0 is
        // the heap's empty first entry, so the walk starts at 1, and GetNextHandle gives a nil
        // handle at the end. A constant is found here only if some code loads it, which is why the
        // Code kind adds the fields of GameConstants. Of a text put together from parts, only the
        // fixed parts are found.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = names.GetNextHandle(text)) yield return names.GetUserString(text);
    }

    /// <summary>
    /// The leading letters, digits and underscores, so a condition or an assignment is cut down to
    /// its name: "speed&gt;0.5" gives speed. The pattern also matches nothing at all, so an empty
    /// text, or one that begins with another sign, gives an empty name and no failure.
    /// </summary>
    static string FirstWord(string text) => Regex.Match(text, @"^\w*").Value;

    /// <summary>
    /// The item column means two things. In files that end in Responses.txt a number is a type of
    /// answer, in the others the id of a ware. The two rules for Shop.item ask this in opposite
    /// ways, so a 3 is looked up in just one of the lists, and a value that is no whole number in
    /// neither.
    /// </summary>
    static bool IsAnswer(Entry line) => line.File.EndsWith("Responses.txt", StringComparison.Ordinal);

    /// <summary>
    /// These three are given as plain amounts and are no wares, so the rules for rewards leave them
    /// out of the search among items and classes. Their quantity is still checked. The letter case
    /// counts: "Gold" would be sought as an item.
    /// </summary>
    static bool IsCurrency(string reward) => reward is "gold" or "gems" or "energy";

    /// <summary>Screens for developers have their words in English; these begin with a capital letter or have several.</summary>
    static bool IsKey(string text) => text != "" && char.IsAsciiLetterLower(text[0]) && !text.Contains(' ');
}
