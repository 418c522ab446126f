/*
 * Builds small content folders and checks what comes out, and which mistakes are told with which
 * file and line. Each test writes its files below a temporary folder and calls ContentBuild.Run,
 * which makes the result folder, or ContentBuild.UpdateTexts, which tends the translations and
 * warns of texts and voices. Results are read back as the game does it, through a HeadlessHost, or
 * from the SQLite database. Both folders last as long as the test, so a second call meets what the
 * first one left. Many tests lean on that: they build without errors first, then spoil one thing
 * and build again.
 */
using Fallowmere.ContentBuilder;
using Fallowmere.Core;
using KRVBase;
using Microsoft.Data.Sqlite;

namespace Fallowmere.Game.Tests;

public sealed class ContentBuildTests : IDisposable
{
    /// <summary>
    /// The columns of the text tables. A row may stop early: the tests write rows with a token and
    /// English alone.
    /// </summary>
    const string Head = "TOKEN,EN,ZH,CN,RU,DE\n";
    /// <summary>
    /// 40 by 20, with a rectangle of 4 by 6 at (10, 5). The sizes and offsets that the tests expect
    /// are worked out from these numbers.
    /// </summary>
    const string Drawing = "<svg xmlns='http://www.w3.org/2000/svg' width='40' height='20'><rect x='10' y='5' width='4' height='6' fill='red'/></svg>";

    readonly DirectoryInfo home = Directory.CreateTempSubdirectory("fallowmere-build-");
    /// <summary>
    /// Taken before the constructor's body and before any build, so that Dispose can put it back.
    /// </summary>
    readonly BuildKeys keys = BuildKeys.Current;

    string Content => Path.Combine(home.FullName, "content");
    string Result => Path.Combine(home.FullName, "result");

    /// <summary>
    /// The content gets the keys file that lies beside the tests. xUnit runs this before each test
    /// and each row of a theory, so each of them starts with this one file in its content.
    /// </summary>
    public ContentBuildTests() => Write(BuildKeys.FileName, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "StreamingAssets", BuildKeys.FileName)));

    public void Dispose()
    {
        // The keys are static and outlive the test; left changed, they would reach whatever runs
        // next in this process.
        BuildKeys.Current = keys;
        home.Delete(recursive: true);
    }

    /// <summary>
    /// Makes the folders on the way and replaces a file that is there already. The tests use it
    /// both to lay out content and to spoil it.
    /// </summary>
    void Write(string name, string text)
    {
        string file = Path.Combine(Content, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);   // lies below the content folder
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// A small scene that builds without errors: one block and its end.
    /// </summary>
    const string Scene = "createBlock\tStart\nendScene";

    [Fact]
    public void The_game_finds_what_people_wrote()
    {
        // Fa* is a pattern that takes in Farm. The doubled scale and the pivot come back in the
        // sizes below.
        Write("art/places/art.xml", "<Art scale='2' variants='true'><Sprite name='Fa*' pivot='0,1' /></Art>");
        Write("art/places/Farm.svg", Drawing);
        Write("tables/ItemData.xml", "<ItemData />");
        Write("story/Prologue/one.tsv", Scene);
        // Names the sound that is copied to sounds/birds below; the folder is not part of the
        // name.
        Write("story/Prologue/two.tsv", Scene.Replace("endScene", "playAudio\tTweet\nendScene"));
        Directory.CreateDirectory(Path.Combine(Content, "sounds/birds"));
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Shell", "Song.ogg"), Path.Combine(Content, "sounds/birds/Tweet.ogg"));
        Write("texts/localized.csv", Head + "yes,Yes,,,Да,Ja\n");
        // The CSV way of writing a field with a comma and quotation marks: quoted as a whole, with
        // the marks inside doubled.
        Write("texts/localized/shop.csv", Head + "buy,\"Buy, now \"\"cheap\"\"\"\n");
        Write("templates/bundles/effects/Spark.xml", "<Object name='Spark' />");
        Assert.Empty(ContentBuild.Run(Content, Result).Errors);

        using (var host = new HeadlessHost(Result))
        {
            var farm = Resources.Find<Sprite>("places/Farm")!;
            // The numbers of the drawing times the scale of 2: 40 by 20 becomes 80 by 40, the
            // rectangle starts at (20, 10) instead of (10, 5) and measures 8 by 12 instead of 4 by
            // 6.
            Assert.Equal((new(80, 40), new(20, 10), new(8, 12), new(0, 1)), (farm.Size, farm.Offset, farm.DrawnSize, farm.Pivot));
            // The smaller variant of the same picture is 20 wide, a quarter of the 80 above.
            Assert.Equal(20, host.Loop.Assets.Open("places.sd")!.Load<Sprite>("Farm")!.Size.X);
            Assert.Equal("places|1\n", Resources.Load<TextAsset>("AssetBundleVariantsData")!.Text);
            Assert.Equal("<ItemData />", KRVBaseUtilities.DecryptVNScenes(Resources.Load<TextAsset>("generated/Textfiles/ItemData")!.Text));
            // The story folder is written Prologue and found as prologue.
            Assert.Equal(Scene, KRVBaseUtilities.DecryptVNScenes(Resources.Load<TextAsset>("generated/vnscenes/prologue/one")!.Text));
            Assert.Equal("Spark", Resources.Find<SceneObject>("effects/Spark")!.Name);
        }
        // ZH was left empty and gives the English; DE has its own word.
        Assert.Equal("Yes|Ja", Ask("select ZH || '|' || DE from localized_texts where TOKEN = 'yes'"));
        // The row ended after EN, and RU still has a text: a missing field is filled like an empty
        // one.
        Assert.Equal("Buy, now \"cheap\"", Ask("select RU from localized_texts where TOKEN = 'buy'"));
    }

    /// <summary>
    /// Gives the first column of the first row, or null if there is no row or the value is not
    /// text.
    /// </summary>
    string? Ask(string question)
    {
        // A pooled connection would keep the file open after it is disposed, and on some systems
        // Dispose could then not delete the folder.
        using var database = new SqliteConnection($"Data Source={Path.Combine(Result, "SqlText", GameConstants.SQLITE_DB_FILE_NAME)};Pooling=false");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = question;
        return command.ExecuteScalar() as string;
    }

    [Fact]
    public void A_bundle_may_become_a_folder_of_bundles_and_the_other_way_about()
    {
        // The name things stands for a bundle, then for a folder with the bundle fruit in it, then
        // for a bundle again. All three builds go to the same result, so each has to clear away
        // what the last one left under that name.
        foreach (string drawing in (string[])["art/things/Pear.svg", "art/things/fruit/Pear.svg", "art/things/Pear.svg"])
        {
            Write(drawing, Drawing);
            Assert.Empty(ContentBuild.Run(Content, Result).Errors);
            // Without this the next build would see two drawings, and the bundle would never give
            // way to the folder.
            Directory.Delete(Path.Combine(Content, "art"), recursive: true);
        }
    }

    /// <summary>Some disks keep the old name for the new files.</summary>
    [Fact]
    public void A_folder_may_change_the_case_of_its_name()
    {
        foreach (string folder in (string[])["popup", "Popup"])
        {
            Write($"templates/{folder}/Yard.xml", "<Object />");
            Assert.Empty(ContentBuild.Run(Content, Result).Errors);
            // Searched in all folders, whatever the case of their names: a Yard left under the old
            // name would be a second file.
            Assert.Single(Directory.GetFiles(Path.Combine(Result, "templates"), "*", SearchOption.AllDirectories));
            Directory.Delete(Path.Combine(Content, "templates"), recursive: true);
        }
    }

    [Fact]
    public void All_mistakes_are_told_at_once_until_they_are_mended()
    {
        // The tag breaks off in the second line, which is the line expected below.
        Write("art/ui/Bad.svg", "<svg xmlns='http://www.w3.org/2000/svg'>\n<oops");
        Write("art/ui/art.xml", "<Art>\n<Sprite name='Bad' boarder='3' />\n<Sprite name='Bed' /></Art>");
        Write("art/ui/Photo.png", "a photo");
        // Only the first '40' in the text is the width, and there is no other: the drawing becomes
        // 30000 wide.
        Write("art/ui/Wide.svg", Drawing.Replace("'40'", "'30000'"));
        Write("art/ui/Linked.svg", Drawing.Replace("</svg>", "<image width='9' height='9' href='Photo.png' /></svg>"));
        Write("sounds/Bad.ogg", "no sound");
        Write("fonts/Bad.ttf", "no font");
        Write("clips/Bad.json", "{ }");
        Write("machines/Bad.xml", "<Machine><State name='A' length='1'>\n<To state='B' /></State></Machine>");
        Write("templates/Bad.xml", "<Object>\n<Image sprite='ui/Nothing' />\n<InteractableObjectsHandler sound='Nothing' /></Object>");
        Write("texts/xmlloc.csv", Head + "a,A\nb,,x\na,Again\nc,A hat,,,Шляпа, опять\nd, Hat, 帽子\n");
        Write("texts/other.csv", Head);
        // In Latin-1 the Ä is a single byte, which is not valid UTF-8 before a p. Write would have
        // saved it as UTF-8.
        File.WriteAllBytes(Path.Combine(Content, "texts/vntext.csv"), [.. System.Text.Encoding.Latin1.GetBytes(Head + "a,\u00c4pfel\n")]);
        Write("settings/choices.json", "{ \"gone\": 15 }");
        // Sorted by file in ordinal order, capitals before small letters, and then by line. The
        // comparison below minds the order.
        string[] expected = ["art/ui/Bad.svg:2", "art/ui/Linked.svg:1", "art/ui/Photo.png:1", "art/ui/Wide.svg:1", "art/ui/art.xml:2", "art/ui/art.xml:3", "clips/Bad.json:1", "fonts/Bad.ttf:1", "machines/Bad.xml:2", "settings/choices.json:1", "sounds/Bad.ogg:1",
            "templates/Bad.xml:2", "templates/Bad.xml:3", "texts/other.csv:1", "texts/vntext.csv:2", "texts/xmlloc.csv:3", "texts/xmlloc.csv:4", "texts/xmlloc.csv:5", "texts/xmlloc.csv:6"];
        for (int build = 0; build < 2; build++)   // the second has nothing new to make, and yet must not be silent
            Assert.Equal(expected, ContentBuild.Run(Content, Result).Errors.Select(error => $"{error.File}:{error.Line}"));

        // With the spoilt files gone the errors have to go as well; none may be remembered from
        // the builds before.
        File.Delete(Path.Combine(Content, "settings/choices.json"));
        foreach (var folder in new[] { "art", "clips", "sounds", "fonts", "machines", "templates", "texts" }) Directory.Delete(Path.Combine(Content, folder), recursive: true);
        Assert.Empty(ContentBuild.Run(Content, Result).Errors);
        // What was made from a source has to vanish with the source.
        Assert.False(File.Exists(Path.Combine(Result, "Bundles/ui")));
    }

    /// <summary>
    /// Lays out content in which all names refer to something that exists, builds it, then replaces
    /// one piece of one file and expects an error in that file and row. The line breaks in the
    /// texts below give each checked value a row of its own, so moving one means changing the
    /// numbers here. In rows for JSON files the single quotes stand for double ones.
    /// </summary>
    [Theory]
    [InlineData("tables/ItemData.xml", 3, "'130'", "'131'")]   // has no words
    [InlineData("tables/ItemData.xml", 4, "'12'", "'dear'")]
    [InlineData("tables/ItemData.xml", 4, "'12'", "'0'")]
    [InlineData("tables/ItemData.xml", 5, "Cheese", "Chese")]
    [InlineData("tables/ItemData.xml", 6, "'140'", "'130'")]   // belongs to another one
    [InlineData("tables/MarketPantry.xml", 1, "Pantry", "Pantri", "(did you mean 'Pantry'?)")]   // as it is written there, not as its pictures are called
    [InlineData("tables/MarketPantry.xml", 2, "stallText", "stalText")]
    [InlineData("tables/MarketPantry.xml", 3, "classId='3'", "classId='13'")]
    [InlineData("tables/MarketPantry.xml", 3, "classId='3'", "classID='13'")]   // read in any letter case
    [InlineData("tables/MarketPantry.xml", 3, "classId", "clasId")]
    [InlineData("tables/DailyReward.json", 2, "\"id\": 3", "\"id\": 13")]
    [InlineData("tables/DailyMission.json", 3, "'threshold'", "'treshold'")]
    [InlineData("tables/DailyMission.json", 2, "'type': 0", "'type': 1")]   // which of the heroines?
    [InlineData("tables/DailyMission.json", 4, "Milk", "Silk")]
    [InlineData("tables/AchievementDataMobile.xml", 2, "'130'", "'131'")]
    [InlineData("templates/Yard.xml", 2, "stallText", "stalText")]   // is shown by another template
    [InlineData("templates/Lessons.xml", 3, "next='SECOND'", "next='THRID'")]
    [InlineData("templates/Lessons.xml", 4, "Yard/Door", "Yard/Dor")]
    [InlineData("templates/Lessons.xml", 5, "lessonDoor", "lesonDoor")]
    [InlineData("settings/choices.json", 2, "Farm_1", "Fram_1")]
    [InlineData("settings/choices.json", 2, "5", "0")]
    [InlineData("settings/news.json", 2, "Cheese", "Chese")]
    [InlineData("settings/presents.json", 2, "stallText", "stalText")]
    [InlineData("settings/presents.json", 2, "gold", "golds")]
    [InlineData("settings/presents.json", 2, "5", "-5")]
    [InlineData("settings/presents.json", 3, "'quantity': 1", "'quantity': -1")]
    [InlineData("settings/presents.json", 3, "'id': 2", "'id': 1")]
    [InlineData("settings/presents.json", 4, "2026-01-01", "2026-02-30")]
    [InlineData("settings/presents.json", 4, "2026-01-01", "01.02.2026")]   // January or February?
    public void Wares_stalls_lessons_and_choices_name_what_there_is(string file, int row, string right, string wrong, string told = "")
    {
        Write("art/inventoryitems/Cheese.svg", Drawing);
        Write("art/news/Cheese.svg", Drawing);
        Write("art/spritesnv/Milk.svg", Drawing);
        // The shop is called Pantry, its pictures StallPantry and CounterPantry. The hint for a
        // misspelt shop has to offer the first.
        Write("art/market/StallPantry.svg", Drawing);
        Write("art/market/CounterPantry.svg", Drawing);
        Write("texts/localized.csv", Head + "stallText,Stall\nlessonDoor,Go!\nkingText,Dear squire\n");
        // Wares, missions and achievements find their words by id or picture: item 130 has
        // ITEM_130 and ITEM_DESC_130. Nothing is written for 131, which is why that id fails.
        Write("texts/xmlloc.csv", Head + "ITEM_130,Cheese\nITEM_DESC_130,Old\nITEM_140,Cheese\nITEM_DESC_140,Older\nDAILYMISSION_TITLE_1,Milk\nDAILYMISSION_DESC_1,Ask her\nACHIEVEMENT_Milk,Full\nACHIEVEMENT_DESC_Milk,Milk her\n");
        // The id stands in row 3, the price in row 4 and the picture in row 5; the second ware is
        // row 6.
        Write("tables/ItemData.xml", "<ItemData><Item item_class='3'\n tier='0'\n id='130'\n itemPrice='12'\n image='Cheese' />\n<Item item_class='3' tier='1' id='140' itemPrice='20' image='Cheese' /></ItemData>");
        Write("tables/MarketPantry.xml", "<ShopData shopBG='Pantry'\n shopName='stallText'>\n<ShopItem classId='3' /></ShopData>");
        // Seven equal rewards, all in row 2. A replacement changes all seven, so there may be
        // several errors for that row.
        Write("tables/DailyReward.json", "{ \"DailyRewards\": [\n" + string.Join(", ", Enumerable.Repeat("{\"arc\": 1, \"id\": 3, \"quantity\": 1}", 7)) + "] }");
        // Row 2 has the id and the type, row 3 the threshold, row 4 the icon and the four rewards.
        Write("tables/DailyMission.json", "[{\n\"1\": { \"id\": 1, \"type\": 0,\n\"threshold\": 1,\n\"icon\": \"Milk\", \"rewards\": [" + string.Join(", ", Enumerable.Repeat("{\"id\": \"gold\", \"quantity\": 1}", 4)) + "] } }]");
        Write("tables/AchievementDataMobile.xml", "<AchievementDataMobile><achievements><AchievementMobile id='1' image='Milk'><rewards>\n<item id='130' Value='1' /></rewards></AchievementMobile></achievements></AchievementDataMobile>");
        Write("settings/news.json", "{ \"news\": [\n{ \"id\": 1, \"image\": \"Cheese\", \"text\": \"stallText\" } ] }");
        // The key is a placeholder here and gets its value from whoever uses the template. A
        // misspelt one is therefore told in Yard.xml, where it was written.
        Write("templates/Sign.xml", "<Object name='Sign'><Label text='{words}' />\n<LocalizeText key='{words}' /></Object>");
        Write("templates/Yard.xml", "<Object name='Yard'><Object name='Door' />\n<Use template='Sign' words='stallText' /></Object>");
        // One attribute per row: next is in row 3, the target in row 4 and the text in row 5.
        // Yard/Door is the path to an object in the Yard template.
        Write("templates/Lessons.xml", "<Object><TutorialManager><phases><HelperPhase phase='FIRST'\n plays='true'\n next='SECOND'\n mainTarget='Yard/Door'\n"
            + " helperText='lessonDoor' /><NarratePhase phase='SECOND' /></phases></TutorialManager></Object>");
        // Farm_1 is the id of the choice in the story written below. The setting is wrong as soon
        // as no story has that choice.
        Write("settings/choices.json", "{\n\"Farm_1\": 5\n}");
        Write("settings/presents.json", """
            { "local": [
            { "id": 1, "subject": "stallText", "text": "lessonDoor", "contents": { "gold": 5 } },
            { "id": 2, "subject": "lessonDoor", "text": "lessonDoor", "contents": { "items": [ { "id": 130, "quantity": 1 } ] } } ], "global": [
            { "id": 1, "date": "2026-01-01", "subject": "kingText", "text": "lessonDoor" } ] }
            """);
        Write("story/Farm/one.tsv", "createBlock\tA\nquestion\t\t\tEh?\t\t\nchoice\tB\t\tYes\t\tFarm_1\ncreateBlock\tB\nendScene");
        // Shows that the content is whole, so that an error in the second build comes from the
        // replacement.
        Assert.Empty(ContentBuild.Run(Content, Result).Errors);

        string text = File.ReadAllText(Path.Combine(Content, file));
        // Lets the rows above do without escaped quotation marks. XML files are left alone, as
        // they are written with single quotes here.
        if (file.EndsWith(".json", StringComparison.Ordinal)) (right, wrong) = (right.Replace('\'', '"'), wrong.Replace('\'', '"'));
        Write(file, text.Replace(right, wrong, StringComparison.Ordinal));
        // Asks whether the expected error is among them and not whether it is alone: one wrong
        // name may be told in several places.
        Assert.Contains(ContentBuild.Run(Content, Result).Errors, error => (error.File, error.Line) == (file, row) && error.Message.Contains(told));
    }

    /// <summary>
    /// Like the theory above, but the error has to be the only one. A text with a line break, for
    /// instance, moves all later rows of the scene and tears its own in two, and yet just row 2 may
    /// be told. The same goes for a quotation mark that is never closed.
    /// </summary>
    [Theory]
    [InlineData("story/Farm/one.tsv", 2, "...", "\"Hm,\nwell.\"", "a text has a line break in it")]
    [InlineData("texts/vntext/titles.csv", 2, "\"Milk, warm\"", "\"Milk", "a text that begins with a quotation mark ends with one too")]
    [InlineData("story/Farm/one.tsv", 4, "if\tfed", "if\tfeed", "nothing sets 'feed' (did you mean 'fed'?)")]
    [InlineData("tables/SceneConditions/Days.csv", 2, "FARMER=2", "ROZERA=2", "'ROZERA=2': Rozera is 'FARMER' here")]
    [InlineData("tables/SceneConditions/Days.csv", 2, "1/5-1/8", "1/8-1/5", "'1/8-1/5' ends before it begins")]
    [InlineData("tables/SceneConditions/Days.csv", 2, "1/5-1/8", "1/31", "there is no '1/31'")]
    public void A_mistake_comes_without_what_follows_from_it(string file, int row, string right, string wrong, string told)
    {
        Write("tables/Timetables.csv", "heroine,month,weekdays,from,to,place\nRozera,1,*,0,24,plaza\n");
        // The first scene is marked as played by fed and the second waits for fed, so the two
        // tables and the two stories hang together by that name.
        Write("tables/SceneConditions/Days.csv", "label,scene,timing,played,condition,dates,hours,place,heroine,here,affection\nFirst,Farm/one,ENTER_PLACE,fed,,1/5-1/8,,,,,FARMER=2\nThen,Farm/two,ENTER_PLACE,two,fed,1/9,,,,,\n");
        // Sets fed before asking for it. The replacement spoils the question in row 4 and leaves
        // the setting, so the hint has a near name to offer.
        Write("story/Farm/one.tsv", "createBlock\tA\nsay\t\t\t...\t\t\nsetVariable\tfed\t\t1\nif\tfed\t\tB\nelse\t\t\tB\ncreateBlock\tB\nendScene");
        Write("story/Farm/two.tsv", "createBlock\tA\nsetVariable\ttwo\t\t1\nendScene");
        Write("texts/vntext/titles.csv", Head + "milk,\"Milk, warm\",,,,\n");
        Assert.Empty(ContentBuild.Run(Content, Result).Errors);

        Write(file, File.ReadAllText(Path.Combine(Content, file)).Replace(right, wrong, StringComparison.Ordinal));
        var error = Assert.Single(ContentBuild.Run(Content, Result).Errors);
        Assert.Equal((file, row), (error.File, error.Line));
        // Just the beginning is fixed; a message may go on after it.
        Assert.StartsWith(told, error.Message);
    }

    /// <summary>
    /// A row in the tables of the merchant can be for a class of wares or for a single one; here
    /// item 130 is the one ware of class 3. A missing description is told at the stall that has the
    /// ware, a missing offer at the ware itself.
    /// </summary>
    [Theory]
    [InlineData("3", "130")]   // of the class, or of one thing
    [InlineData("3", "4", "tables/ItemData.xml:1")]
    [InlineData("4", "3", "tables/MarketPantry.xml:2")]
    public void The_merchant_has_a_word_for_each_ware(string described, string offered, params string[] silent)
    {
        Write("art/inventoryitems/Cheese.svg", Drawing);
        Write("texts/xmlloc.csv", Head + "ITEM_130,Cheese\nITEM_DESC_130,Old\n");
        Write("tables/Timetables.csv", "heroine,month,weekdays,from,to,place\n");
        Write("tables/ItemData.xml", "<ItemData><Item item_class=\"3\" id=\"130\" itemPrice=\"12\" image=\"Cheese\" /></ItemData>");
        Write("tables/MarketPantry.xml", "<ShopData>\n<ShopItem classId=\"3\" /></ShopData>");
        // The words for what lies on the stall. With 4 here nothing describes class 3, and the
        // error points to row 2 of the stall.
        Write("tables/Shop/Descriptions.txt", $"item or class#expression#text#id\n{described}#smile#It is older than I am.#Wares_1\n");
        // The words for what is offered. With 4 here item 130 is left without any, and the error
        // points to its row in ItemData.xml.
        Write("tables/Shop/Offers.txt", $"item or class#expression#text#id\n{offered}#smile#Hand it over slowly.#Offers_1\n");
        // Other errors are passed over, as this content is not complete in other ways.
        Assert.Equal(silent, ContentBuild.Run(Content, Result).Errors.Where(error => error.Message.StartsWith("Serena")).Select(error => $"{error.File}:{error.Line}"));
    }

    /// <summary>
    /// The fields of a row are an id, a bundle, an archive and the folder the bundle is in. Two
    /// rows may name king as long as the folder, the id and the archive differ; whatever they share
    /// is told at the later row.
    /// </summary>
    [Theory]
    [InlineData("8, king, kingpictures.zip, characters")]   // pictures of who has voices too
    [InlineData("8, king, king.zip, characters", "'va/king' has the archive 'king.zip' already")]
    [InlineData("7, king, kingpictures.zip, characters", "'va/king' has the id 7 already")]
    [InlineData("8, king, more.zip, va", "'va/king' has a row already")]
    [InlineData("8, kings, more.zip, characters", "there is no bundle 'characters/kings' (did you mean 'characters/king'?)")]
    [InlineData("8, king, more.zip, pictures", "there is no bundle 'pictures/king' (did you mean 'characters/king'?)")]
    [InlineData("8, king, more.zip", "'8, king, more.zip' should have 4 fields")]
    public void Packages_can_be_told_apart(string row, string? told = null)
    {
        Directory.CreateDirectory(Path.Combine(Content, "voices/king"));
        // Voices of king make the bundle va/king and the drawing below makes characters/king, so
        // both rows of the good case name something that exists.
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Shell", "Song.ogg"), Path.Combine(Content, "voices/king/Throne_1.ogg"));
        Write("art/characters/king/body.svg", Drawing);
        Write("resources/BundlesList.txt", $"7, king, king.zip, va\n\n{row}\n");
        var errors = ContentBuild.Run(Content, Result).Errors.ToArray();
        Assert.Equal(told is null ? [] : ["resources/BundlesList.txt:3"], errors.Select(error => $"{error.File}:{error.Line}"));
        if (told is not null) Assert.StartsWith(told, errors[0].Message);
    }

    /// <summary>
    /// sell lacks RU, look lacks RU and DE, buy lacks nothing: two texts, and the languages missing
    /// in either.
    /// </summary>
    [Fact]
    public void What_waits_for_translators_names_their_languages()
    {
        Write("texts/localized/shop.csv", Head + "buy,Buy,買,买,Купить,Kaufen\nsell,Sell,賣,卖,,Verkaufen\nlook,Look,看,看,,\n");
        Assert.Contains(ContentBuild.UpdateTexts(Content, []).Warnings, warning => warning.Message.StartsWith("2 texts to be translated into RU, DE", StringComparison.Ordinal));
    }

    /// <summary>
    /// Row 3 of the story has words but no id and is warned of; row 4 is nothing but dots and needs
    /// none. The greeting takes the id One_1, which the story has already, and that is an error at
    /// the greeting.
    /// </summary>
    [Fact]
    public void Each_line_has_an_id_and_each_voice_a_line()
    {
        Write("story/Farm/one.tsv", "createBlock\tA\nsay\tVel\t\tHalt!\t\tOne_1\nsay\tVel\t\tHalt, I said.\nsay\tVel\t\t...\nendScene");
        Write("tables/Greetings/velGreets.tsv", "arc\texpression\ttext\ttextId\tcondition\n0\tneutral\tHalt.\tOne_1\t\n");
        // One_1 in farm has its line, One_2 has none. The folder fram belongs to no story. Empty
        // files will do, as UpdateTexts tells nothing about their sound.
        foreach (string voice in (string[])["farm/One_1", "farm/One_2", "fram/One_1"]) Write($"voices/{voice}.ogg", "");
        var told = ContentBuild.UpdateTexts(Content, []);
        Assert.Equal(["tables/Greetings/velGreets.tsv:2", "voices/fram/One_1.ogg:1"], told.Errors.Select(error => $"{error.File}:{error.Line}"));
        Assert.Equal(["story/Farm/one.tsv:3", "voices/farm:1"], told.Warnings.Where(warning => warning.Message.Contains("text id")).Select(warning => $"{warning.File}:{warning.Line}"));
    }

    /// <summary>
    /// The background Farm stands for both FarmMorning and FarmEvening, and the gallery has only
    /// the first, so row 2 of the story is told. Row 4 shows Fig, which is not listed either. In
    /// the gallery, row 3 has a misspelt thumbnail and row 4 a Plum that no story shows.
    /// </summary>
    [Fact]
    public void The_gallery_has_what_stories_show_and_nothing_else()
    {
        foreach (string picture in new[] { "sprites2/FarmMorning", "sprites2/FarmEvening", "things/Pear", "things/Fig", "things/Plum" }) Write($"art/{picture}.svg", Drawing);
        Write("tables/GalleryData.xml", """
            <GalleryData><GalleryBatch categoryName='All' id='1'><GallerySubGroup groupName='all' id='0'>
            <GalleryItem assetName="FarmMorning" thumbnailName="sprites2/FarmMorning" />
            <GalleryItem assetName="Pear" thumbnailName="things/Peer" />
            <GalleryItem assetName="Plum" thumbnailName="things/Plum" />
            </GallerySubGroup></GalleryBatch></GalleryData>
            """);
        Write("story/Farm/one.tsv", "createBlock\tStart\nbgchange\tFarm\t\t\t\t1\t1\t0.5\tFade\naddFocusObject\tthings/Pear\naddFocusObject\tthings/Fig\nendScene");
        var errors = ContentBuild.Run(Content, Result).Errors.ToArray();
        Assert.Equal(["story/Farm/one.tsv:2", "story/Farm/one.tsv:4", "tables/GalleryData.xml:3", "tables/GalleryData.xml:4"], errors.Select(error => $"{error.File}:{error.Line}"));
        // The message has the missing entry ready to be copied into the table.
        Assert.Contains("assetName=\"FarmEvening\" thumbnailName=\"sprites2/FarmEvening\"", errors[0].Message);

        using var host = new HeadlessHost(Result);
        // The build makes the thumbnails in spite of the errors. The picture is 40 wide and its
        // thumbnail 5, an eighth.
        Assert.Equal(5, host.Loop.Assets.Open("spine/thumbs")!.Load<Sprite>("sprites2/FarmMorning")!.Size.X);
    }

    /// <summary>
    /// A file in the wrong place, or with the wrong ending, gives one error that names the place it
    /// should have or the nearest name. The rows without a message are what editors, table programs
    /// and systems leave lying about, and notes for people; those are passed over in silence.
    /// </summary>
    [Theory]
    [InlineData("sounds/Bark.wav", "sounds/NAME.ogg")]
    [InlineData("sound/Bark.ogg", "there is no folder 'sound' (did you mean 'sounds'?)")]
    [InlineData("story/Farm/one.txt", "story/FOLDER/SCENE.tsv")]   // so table programs call it
    [InlineData("tables/Days.csv", "nobody reads this table")]   // but in SceneConditions
    [InlineData("tables/Greetings/velGreets.txt", "tables/Greetings/TABLE.tsv")]
    [InlineData("tables/Greetings/velGreet.tsv", "did you mean 'velGreets'?")]
    [InlineData("art/Pear.svg", "art/FOLDER/NAME.svg")]
    [InlineData("art/things/Pear.png", "art/FOLDER/NAME.svg, which may hold any other picture as an <image>")]
    [InlineData("voices/Yard_1.ogg", "voices/FOLDER/ID.ogg")]
    [InlineData("ideas.txt", "only the folders art, clips, ")]
    [InlineData("story/Farm/README.md")]
    [InlineData("story/Farm/.one.tsv.swp")]
    [InlineData("story/Farm/one.tsv~")]
    [InlineData("tables/~$Timetables.xlsx")]
    [InlineData("tables/.~lock.Timetables.csv#")]
    [InlineData("art/things/Thumbs.db")]
    public void A_file_that_nothing_reads_is_told_with_its_place(string file, string? told = null)
    {
        // Empty, so the verdict has to come from the path.
        Write(file, "");
        var errors = ContentBuild.Run(Content, Result).Errors.ToArray();
        Assert.Equal(told is null ? [] : [file], errors.Select(error => error.File));
        if (told is not null) Assert.Contains(told, errors[0].Message);
    }

    /// <summary>With the marks, separators and letters that they put there.</summary>
    [Theory]
    [InlineData("utf-8", ',')]
    [InlineData("utf-16", ';')]
    public void Table_programs_may_save_stories_tables_and_texts(string letters, char comma)
    {
        // Saves a file as a table program might: in the given encoding with its byte order mark,
        // with Windows line ends and with the given separator.
        void Save(string name, string text)
        {
            // Here for the sake of the folders; the next line writes the file again in the right
            // letters.
            Write(name, "");
            // Replaces the commas inside quoted fields too, which is why the label is expected
            // below with the separator in it.
            File.WriteAllText(Path.Combine(Content, name), text.Replace(',', comma).Replace("\n", "\r\n"), System.Text.Encoding.GetEncoding(letters));
        }
        Save("tables/Timetables.csv", "heroine,month,weekdays,from,to,place\nRozera,1,*,0,24,plaza\n");
        Save("tables/SceneConditions/Days.csv", "label,scene,timing,played,condition,dates\n\"First, milk\",Farm/one,ENTER_PLACE,fed,,1/5-1/8\n");
        // Rows are filled up with tabs to the same width, and the text is quoted with its inner
        // marks doubled. The game has to see neither.
        Save("story/Farm/one.tsv", "createBlock\tA\t\t\t\t\t\nsay\t\t\t\"Milk\u00a0\u2013 \"\"warm\"\"\"\t\tOne_1\t\nsetVariable\tfed\t\t1\t\t\t\nendScene\t\t\t\t\t\t\n");
        Save("texts/localized.csv", Head + "buy,\"Buy\",,,,\n");
        Assert.Empty(ContentBuild.Run(Content, Result).Errors);
        Assert.Equal("Buy", Ask("select DE from localized_texts where TOKEN = 'buy'"));
        using (var host = new HeadlessHost(Result))
            Assert.Equal($"First{comma} milk", Assert.Single(SceneDataContainer.Parse(KRVBaseUtilities.DecryptVNScenes(Resources.Load<TextAsset>("generated/Textfiles/SceneList_Others")!.Text))).blockName);
        // Collects the lines of the story into a table for translators, whose path below
        // texts/vntext is that of the story below story.
        ContentBuild.UpdateTexts(Content, []);
        // The new table has plain commas and line ends, whatever the story was saved with. The
        // non-breaking space and the dash come through unchanged.
        Assert.Equal(Head + "One_1,\"Milk\u00a0\u2013 \"\"warm\"\"\",,,,\n", File.ReadAllText(Path.Combine(Content, "texts/vntext/Farm/one.csv")));
    }

    /// <summary>
    /// New words for Vel make the voices old. New words in the line without a speaker do not, as it
    /// has no voice.
    /// </summary>
    [Theory]
    [InlineData("Not bad.", "It rains.")]
    [InlineData("Not bad.", "It pours.")]   // nobody murmurs that
    [InlineData("Not good.", "It rains.", "story/Barracks/yard.tsv:1")]
    public void Voices_are_as_new_as_their_words(string said, string told, params string[] old)
    {
        string scene = $"createBlock\tStart\nsay\tVel\t\t{said}\t\tYard_1\nsay\t\t\t{told}\t\tYard_2\nsay\tSquire\t\tThank you.\t\tYard_3\nendScene";
        // The last field stands for the words at the time of rendering. Whoever changes the words
        // of the first row above needs a new value here, or that row fails.
        Write("voices/murmured.tsv", "Yard\tstory/Barracks/yard.tsv\tE752AA04272B05DA\n");   // as the script that renders them writes it
        // The second form has quotes, more tabs and other line ends, but the same words, and has
        // to give the same verdict.
        foreach (string saved in (string[])[scene, scene.Replace(said, $"\"{said}\"").ReplaceLineEndings("\t\t\r\n")])   // by a table program
        {
            Write("story/Barracks/yard.tsv", saved);
            var warnings = ContentBuild.UpdateTexts(Content, []).Warnings.Where(warning => warning.Message.Contains("voices"));
            Assert.Equal(old, warnings.Select(warning => $"{warning.File}:{warning.Line}"));
        }
    }

    /// <summary>
    /// The list of voices names a story that is not there. If another story has its ids, that one
    /// is offered as the new name, even when its words have changed as well. If none has, the line
    /// is to be deleted.
    /// </summary>
    [Theory]
    [InlineData("Not bad.", "'story/Barracks/court.tsv' now")]
    [InlineData("Not good.", "'story/Barracks/court.tsv' now")]   // reworded at the same time
    [InlineData(null, "delete this line")]
    public void A_story_with_a_new_name_keeps_its_voices(string? said, string told)
    {
        Write("voices/murmured.tsv", "Yard\tstory/Barracks/yard.tsv\tE752AA04272B05DA\n");
        // Its id begins with Yard too but belongs to another story; it must not be taken for the
        // one that was renamed.
        Write("story/Barracks/gate.tsv", "createBlock\tStart\nsay\tVel\t\tHalt!\t\tYardGate_1\nendScene");
        if (said is not null) Write("story/Barracks/court.tsv", $"createBlock\tStart\nsay\tVel\t\t{said}\t\tYard_1\nsay\tSquire\t\tThank you.\t\tYard_3\nendScene");
        Assert.Contains(told, Assert.Single(ContentBuild.UpdateTexts(Content, []).Warnings, warning => warning.File == "voices/murmured.tsv").Message);
    }

    [Fact]
    public void A_translation_is_held_against_the_English_of_today()
    {
        const string Names = "texts/localized/names.csv", Shop = "texts/localized/shop.csv", Told = "texts/vntext/Farm/one.csv", Scene = "story/Farm/one.tsv";
        // Runs the update and gives the places still to be translated. The tokens passed are those
        // whose translations are declared right although the English has changed. Each call writes
        // to the content, so the order of the calls below matters.
        string[] Left(params string[] right) => [.. ContentBuild.UpdateTexts(Content, right).Warnings.Select(warning => $"{warning.File}:{warning.Line}")];
        string Read(string name) => File.ReadAllText(Path.Combine(Content, name));
        void Change(string name, string from, string to) => Write(name, Read(name).Replace(from, to));

        Write(Names, Head + "Vel,Vel,薇爾,薇尔,Вел,Vel\n");
        Write(Shop, Head + "buy,Buy,買,买,Купить,Kaufen\n");
        Write(Scene, "say\tVel\t\tHalt, I said.\t\tOne_1\nsay\tVel\t\t...\t\tOne_2\n");
        // The first call makes the table from the story. The line of dots gets no row, so just
        // One_1 in row 2 is waiting.
        Assert.Equal([Told + ":2"], Left());
        Assert.Equal(Head + "One_1,\"Halt, I said.\",,,,\n", Read(Told));
        Change(Told, ",,,,", ",停,停,Стой,Halt");
        // Needed before the English changes: this call sees the translations beside the words they
        // were made for, and the changes below are measured against that.
        Assert.Empty(Left());

        Change(Shop, "Buy", "Buy now");
        // The English of a story is changed in the story, and the update carries it into the
        // table.
        Change(Scene, "Halt", "Stop");
        Assert.Equal([Shop + ":2", Told + ":2"], Left());
        // Declaring buy right settles it, and One_1 is still waiting.
        Assert.Equal([Told + ":2"], Left("buy"));
        // buy is not named again and stays settled.
        Assert.Empty(Left("One_1"));
        Assert.Contains("Stop, I said.", Read(Told));
    }

    /// <summary>Whoever mends the slip has them back.</summary>
    [Theory]
    [InlineData("story/Farm/one.tsv", "say\tVel\t\tHalt!", "say\tVel\tHalt!")]
    [InlineData("story/Farm/one.tsv", "One_1", "One_7")]
    [InlineData("story/Farm/one.tsv", "Halt!", "Halt\uFFFD")]   // saved in the letters of a country
    [InlineData("texts/vntext/Farm/one.csv", "停", "\uFFFD")]
    [InlineData("texts/vntext/Farm/one.csv", "TOKEN,EN,ZH", "TOKEN,ZH,EN")]
    public void A_slip_costs_no_translation(string file, string right, string wrong)
    {
        // The update runs once while the file is spoilt and once after it is mended, and then the
        // table has to be what it was, letter for letter. A row must survive even while no line
        // has its id, or while its table cannot be read.
        const string Told = "texts/vntext/Farm/one.csv";
        string rows = Head + "One_1,Halt!,停！,停！,Стой!,Halt!\nOne_2,Why?,為什麼？,为什么？,Почему?,Warum?\n";
        Write("story/Farm/one.tsv", "createBlock\tA\nsay\tVel\t\tHalt!\t\tOne_1\nsay\tVel\t\tWhy?\t\tOne_2\nendScene");
        Write(Told, rows);
        string path = Path.Combine(Content, file);
        Write(file, File.ReadAllText(path).Replace(right, wrong));
        ContentBuild.UpdateTexts(Content, []);
        // Undoes the replacement, which works because the wrong piece does not occur in the file
        // by itself.
        Write(file, File.ReadAllText(path).Replace(wrong, right));
        ContentBuild.UpdateTexts(Content, []);
        Assert.Equal(rows, File.ReadAllText(Path.Combine(Content, Told)));
    }

    /// <summary>Some disks take the old file for the new one.</summary>
    [Fact]
    public void A_story_whose_name_changes_its_letter_case_keeps_its_translations()
    {
        const string Rows = "One_1,Halt!,停！,停！,Стой!,Halt!\nOne_2,Why?,為什麼？,为什么？,Почему?,Warum?\n";   // the second line is gone
        // The story is One and its table still one, as after a change of the name's case.
        Write("story/Farm/One.tsv", "createBlock\tA\nsay\tVel\t\tHalt!\t\tOne_1\nendScene");
        Write("texts/vntext/Farm/one.csv", Head + Rows);
        ContentBuild.UpdateTexts(Content, []);
        // There has to be one table and no second under the other spelling, and it keeps both
        // rows.
        Assert.Equal(Head + Rows, File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(Content, "texts/vntext/Farm")))));
    }

    /// <summary>
    /// Row 2 is right, with the Russian name in another case of its declension. Row 3 has another
    /// last character in the Chinese name, row 4 the unwanted word in ZH, row 5 no {0} in the
    /// Russian, row 6 a {9}, and row 7 a brace that is not closed.
    /// </summary>
    [Fact]
    public void Names_agreed_words_and_places_for_values_are_one_in_all_texts()
    {
        Write("texts/localized/names.csv", Head + "Giselle,Giselle,吉賽兒,吉赛尔,Жизель,Giselle\n");
        // The columns are the language, the unwanted word and the one to use. The second row has a
        // bracket that is not closed, and is told itself. The list is for ZH, so the same word in
        // CN is no mistake by it.
        Write("texts/unwanted.tsv", "ZH\t土豆\t馬鈴薯\nZH\t(番茄\t蕃茄\n");
        Write("texts/vntext.csv", Head + "a,Ask Giselle,問吉賽兒,问吉赛尔,Спроси Жизели,Frag Giselle\nb,GISELLE!,吉賽爾！,吉赛尔！,ЖИЗЕЛЬ!,GISELLE!\nc,A giselle and a potato,土豆,土豆,Картошка,Kartoffel\n"
            + "d,{0} gold,{0}枚金幣,{0}枚金币,Золото,{0} Gold\ne,{0}:{1} {9},,,,\nf,{0 gold,,,,\n");
        Assert.Equal(["texts/unwanted.tsv:2", "texts/vntext.csv:3", "texts/vntext.csv:4", "texts/vntext.csv:5", "texts/vntext.csv:6", "texts/vntext.csv:7"], ContentBuild.Run(Content, Result).Errors.Select(error => $"{error.File}:{error.Line}"));
    }

    [Fact]
    public void No_text_has_a_letter_that_no_font_draws()
    {
        Directory.CreateDirectory(Path.Combine(Content, "fonts"));
        // The one font of this content. It draws Latin and Cyrillic letters, as row 2 passes, but
        // not the Chinese one in row 3.
        File.Copy(Path.Combine(AppContext.BaseDirectory, "StreamingAssets", "fonts", "Alegreya-Regular.ttf"), Path.Combine(Content, "fonts", "Latin.ttf"));
        Write("texts/vntext.csv", Head + "a,Goose,Goose,Goose,Гусыня,Gänse\nb,Goose,鵝,Goose,Гусыня,Gans\n");
        var error = Assert.Single(ContentBuild.Run(Content, Result).Errors);
        Assert.Equal(("texts/vntext.csv", 3), (error.File, error.Line));
    }
}
