/*
 * Checks which background a story shows, how one replaces another, and what comes with it: small
 * life, sounds, light on the people and the passing of time. A test builds a stage, either bare,
 * to call SwapBackground itself, or with tab-separated rows that the story runs. It then lets time
 * pass with Seconds, Frames or Host.Until and reads the result from the BackgroundManager and the
 * TransitionHandler. The hour has to be set before the swap, since the picture is chosen at that
 * moment.
 */
using System.IO.Compression;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

public sealed class BackgroundTests
{
    /// <summary>
    /// Null stands for a holder without a sprite, which is what black and unknown places give.
    /// </summary>
    static string? Shown(StoryStage stage) => stage.Background.BGHolder!.Sprite?.Name;

    /// <summary>
    /// A bare name is completed by the hour: Plaza becomes PlazaMorning at 9 and PlazaEvening at
    /// 20. A name that already carries its time keeps it, so PlazaEvening stays so at 9.
    /// </summary>
    [Theory]
    [InlineData("Plaza", 9, "PlazaMorning")]
    [InlineData("Plaza", 20, "PlazaEvening")]
    [InlineData("PlazaEvening", 9, "PlazaEvening")]
    [InlineData("Black", 9, null)]
    [InlineData("Atlantis", 9, null)]
    [InlineData("A CG of Harrowglen", 9, null)]
    public void A_name_gives_the_picture_of_the_hour(string name, int hour, string? picture)
    {
        using var stage = new StoryStage();
        stage.Clock.SetDateTime(hour, 0);
        stage.Background.SwapBackground(name);
        Assert.Equal(picture, Shown(stage));
        // Without a sprite the holder's colour is what is seen, so it must be black; with one it
        // must be white, or the picture would be tinted.
        Assert.Equal(picture is null ? Color.Black : Color.White, stage.Background.BGHolder!.Color);
    }

    [Fact]
    public void A_picture_can_come_in_a_package_of_its_own()
    {
        // The paths come in the order of the rows and in lower case. Lake_1 leads to va/lake,
        // without its number, and the second WinterLake adds nothing.
        Assert.Equal(["spine/winterlake", "characters/rozera", "va/lake", "bgm/lakeside"],
            GameBundlesHandler.GetDownloadManifest("bgchange\tWinterLake\t\nportrait\tRozera\tsmile\nsay\tRozera\t\t\t\tLake_1\nplayBGM\tLakeside\nbgchange\tWinterLake"));

        using var stage = new StoryStage();
        string package = Path.Combine(DownloadService.DLCPath, "spine/winterlake");
        Directory.CreateDirectory(Path.GetDirectoryName(package)!);   // lies below the folder
        // The bytes of a shipped sprite are packed again under a new name, so the package holds a
        // picture that the game can read without a file made for this test.
        using (var shipped = ZipFile.OpenRead(Path.Combine(stage.Host.StreamingAssetsFolder, "Bundles/cow")))
        using (var zip = ZipFile.Open(package, ZipArchiveMode.Create))
        using (var from = shipped.Entries[0].Open())
        using (var to = zip.CreateEntry("WinterLake.sprite").Open()) from.CopyTo(to);
        // By now the using statements have closed the archive. A zip file gets its directory when
        // it is disposed, so an earlier swap would meet an unfinished package.
        stage.Background.SwapBackground("WinterLake");
        Assert.Equal("WinterLake", Shown(stage));
    }

    /// <summary>
    /// Night has a moving picture of its own: 20 still gives the evening one, 22 the night one.
    /// </summary>
    [Theory]
    [InlineData(20, "RozeraEndingEvening")]
    [InlineData(22, "RozeraEndingNight")]
    public void A_moving_picture_is_that_of_the_hour_too(int hour, string moving)
    {
        using var stage = new StoryStage();
        stage.Clock.SetDateTime(hour, 0);
        stage.Background.SwapBackground("RozeraEnding");
        Assert.Equal(moving, stage.Background.currentAnimatedBG?.Name);
    }

    [Fact]
    public void Every_place_of_the_town_has_its_pictures()
    {
        using var stage = new StoryStage();
        // The places come from the enum itself, so a new one without pictures for morning,
        // afternoon or evening fails here without a change to the test.
        foreach (var place in Enum.GetValues<SpecificLocations>())
            foreach (int hour in new[] { 9, 14, 20 })
            {
                stage.Clock.SetDateTime(hour, 0);
                stage.Background.SwapBackground(KRVBackgroundManager.Instance!.GetBG(place, stage.Clock.CurrentDateTime.DayStatus));
                Assert.NotNull(Shown(stage));
            }
    }

    /// <summary>
    /// The time in the name goes before the clock: FarmMorning at 20 has its butterfly, while plain
    /// Farm at 20 has fireflies.
    /// </summary>
    [Theory]
    [InlineData("Farm", 9, "Butterfly", "Fireflies")]
    [InlineData("Farm", 20, "Fireflies", "Butterfly")]
    [InlineData("FarmEvening", 9, "Fireflies", "Butterfly")]
    [InlineData("FarmMorning", 20, "Butterfly", "Fireflies")]
    public void A_place_of_the_town_lives_behind_a_story_as_its_picture_does(string name, int hour, string seen, string unseen)
    {
        using var stage = new StoryStage();
        stage.Clock.SetDateTime(hour, 0);
        stage.Background.SwapBackground(name);
        var life = stage.Background.ActiveSplitBackground!;
        // Both creatures are found in either case; the hour decides which of them is active.
        Assert.Equal((true, false), (life.Find(seen)!.ActiveInHierarchy, life.Find(unseen)!.ActiveInHierarchy));
        // Inactive objects are searched too, so a hidden click target would also fail the test.
        Assert.Null(life.GetInChildren<IPointerClick>(includeInactive: true));   // the story is read here
        stage.Background.SwapBackground("Fair");
        Assert.True(life.IsDestroyed);
        Assert.Null(stage.Background.ActiveSplitBackground);
    }

    /// <summary>A talk in town is a story, too.</summary>
    [Theory]
    [InlineData(1, 29, SpecificLocations.PLAZA, "Vel", "FairEvening", "fair")]
    [InlineData(0, 3, SpecificLocations.TAVERN, "Beatrice", "TavernEvening", "hood")]
    [InlineData(0, 3, SpecificLocations.PLAZA, "Vel", "PlazaEvening", "gesture")]
    public void Here_and_now_is_what_the_squire_has_just_seen(int month, int day, SpecificLocations place, string who, string picture, string body)
    {
        // The row getCurrentBG names no place, so hour and location are set in the callback. The
        // portrait asks for a gesture in each case, yet the expected body is that of the fair on
        // 1/29 and the hood in the tavern; the gesture shows on the plaza on 0/3.
        using var stage = new ReadingStage(() =>
        {
            TimeDataContainer.Instance!.SetDateTime(new(month, day, 20, 0));
            PlayerDataContainer.Instance!.SetPlayerLocation(place);
        }, "getCurrentBG\t\t\t\t\t1\t1\t0.5\tFade", $"portrait\t{who}\tsmile,gesture\t\t\tShow\tMiddle\t0\t\t\t1", "say\t\t\tGood evening.\t\t");
        stage.Seconds(1);
        Assert.Equal((picture, body), (BackgroundManager.Instance!.BGHolder!.Sprite?.Name, SplitCharacterController.Instance!.GetCharacterOnStage(who)?.Picture.SpriteOf("body")));
    }

    /// <summary>What animations mark at their moments.</summary>
    [Theory]
    [InlineData("AnimatedCGs", "sfx_CowMooSFX", "CowMooSFX", false)]
    [InlineData("AnimatedCGs", "SFX_KettleSFX_Loop", "KettleSFX", true)]
    [InlineData("AnimatedBGs", "sfx_CowMooSFX", "CowMooSFX", false)]   // a place is heard in the town only
    public void A_picture_that_moves_is_heard_in_a_story(string kind, string mark, string sound, bool goesOn)
    {
        // The mark carries the sound and how it is played: the prefix sfx_ is dropped in either
        // case of letters, and _Loop at the end makes KettleSFX go on. The event lies at 0.1
        // seconds, so the 0.4 seconds played below are sure to pass it.
        using var stage = new StoryStage([("puppets/Bell.xml", $"""<Puppet> <Bone name="a" /> <Animation name="ring" length="3"> <Event at=".1" name="{mark}" /> </Animation> </Puppet>"""),
            ($"templates/{kind}/Belfry.xml", """<Object name="Belfry"> <Puppet data="Bell" playAtStart="ring" /> </Object>""")]);
        // A service that is already there is used; otherwise one is put on a new object, as the
        // marks need something to play them.
        var sounds = SoundService.Instance ?? new SceneObject("Sounds").Add<SoundService>();
        TransitionHandler.Instance!.SetSceneToWhite();
        stage.Background.SwapBackground("Belfry");
        bool IsHeard() => sounds.GetAllAudioComponents().Any(source => source.IsPlaying && source.Clip?.Name == sound);
        stage.Seconds(.4);
        Assert.Equal(kind == "AnimatedCGs", IsHeard());
        if (kind == "AnimatedBGs") return;
        stage.Background.SwapBackground("Plaza");
        stage.Seconds(.1);
        // A sound that plays once may ring out after its picture has gone, so the cow is still
        // heard. A loop would have no end of its own and has to stop with the picture.
        Assert.Equal(!goesOn, IsHeard());
    }

    [Fact]
    public void The_place_changes_while_the_screen_is_black()
    {
        // The short shake, which moves nothing, holds the story between the two changes. Without
        // it the Tavern could not be seen before the fade to the Farm begins.
        using var stage = new StoryStage("bgchange\tTavern\t\t\t\t1\t0\t\t", "shakeCamera\t0.1\t0,0\t1", "bgchange\tFarm\t\t\t\t1\t1\t0.5\tFade");
        TransitionHandler.Instance!.SetSceneToWhite();
        Assert.Equal("TavernMorning", Shown(stage));
        // Until stops as soon as the picture has changed, which is the moment at which the screen
        // has to be black and the row still unfinished.
        stage.Host.Until(() => Shown(stage) == "FarmMorning", seconds: 1);
        Assert.True(TransitionHandler.Instance.IsScreenBlack());
        Assert.False(stage.IsThrough);
        stage.Host.Until(() => stage.IsThrough, seconds: 1);
        Assert.False(TransitionHandler.Instance.IsScreenBlack());
    }

    [Fact]
    public void A_scene_opens_at_its_first_place_before_anybody_speaks()
    {
        // No place comes before this one, so there is nothing to fade out: the picture is there at
        // once under a black screen, and what remains is the fade in.
        using var stage = new StoryStage("bgchange\tFarm\t\t\t\t1\t1\t0.5\tFade");
        Assert.Equal("FarmMorning", Shown(stage));
        Assert.True(TransitionHandler.Instance!.IsScreenBlack());
        stage.Host.Until(() => stage.IsThrough, seconds: 1);
        Assert.False(TransitionHandler.Instance.IsScreenBlack());
    }

    [Fact]
    public void Who_skips_passes_the_same_hours()
    {
        // The fade to the Plaza brings 12:30 onto the clock, hence the afternoon picture. No fade
        // follows 18:00, so StoryTime has it while the clock still shows 12.
        using var stage = new StoryStage("settime\t\t1230", "shakeCamera\t0.1\t0,0\t1", "bgchange\tPlaza\t\t\t\t1\t1\t0.5\tFade", "settime\t\t1800");
        VNManager.Instance!.ToggleSkip();
        stage.Host.Until(() => stage.IsThrough, seconds: 1);
        Assert.Equal("PlazaAfternoon", Shown(stage));
        Assert.Equal((12, 18), (stage.Clock.CurrentDateTime.Hour, stage.Clock.StoryTime.Hour));   // the second one waits for the dark, as for a reader
    }

    [Fact]
    public void One_place_appears_over_the_other()
    {
        // The crossfade takes 0.5 seconds. At 0.2 both places lie under the same parent; at 0.7
        // the old one must be gone and the row finished.
        using var stage = new StoryStage("bgchange\tFarm\t\t\t\t1\t0\t\t", "bgchange\tTavern\t\t\t\t1\t1\t0.5\tCross");
        stage.Seconds(.2);
        Assert.Equal(2, stage.Background.BGHolder!.Object.Parent!.Children.Count);
        Assert.False(stage.IsThrough);
        stage.Seconds(.5);
        Assert.Single(stage.Background.BGHolder.Object.Parent.Children);
        Assert.True(stage.IsThrough);
        Assert.Equal("TavernMorning", Shown(stage));
    }

    [Fact]
    public void A_place_that_comes_at_once_ends_a_crossfade()
    {
        // The Cross row has 0 where the others have 1, and the story does not wait for it. The
        // Plaza thus arrives in the middle of the crossfade.
        using var stage = new StoryStage("bgchange\tFarm\t\t\t\t1\t0\t\t", "bgchange\tTavern\t\t\t\t0\t1\t0.5\tCross", "bgchange\tPlaza\t\t\t\t1\t0\t\t");
        Assert.Equal("PlazaMorning", Shown(stage));
        // A crossfade that was merely dropped could leave the new place half transparent.
        Assert.Equal(1, stage.Background.BGHolder!.Object.Need<CanvasGroup>().Alpha);
        // The old holders need not be gone until some frames have passed.
        stage.Frames();
        Assert.Single(stage.Background.BGHolder.Object.Parent!.Children);
    }

    [Fact]
    public void A_moving_background_plays_its_clips_and_goes_with_the_next_one()
    {
        // Mill exists just for this test: a template with a ClipPlayer and two clips of 1 and 10
        // seconds.
        using var stage = new StoryStage(
            [
                ("templates/AnimatedBGs/Mill.xml", """<Object name="Mill" anchor="stretch"> <Image sprite="sprites2/FarmMorning" /> <ClipPlayer clips="Mill" /> </Object>"""),
                ("machines/Mill.xml", """<Clips> <Clip name="Still" length="1" /> <Clip name="Turn" length="10" /> </Clips>"""),
            ],
            "bgchange\tMill\t\t\t\t1\t0\t\t", "bgaction\tStill", "bgaction\tTurn\t1");
        var mill = stage.Background.currentAnimatedBG!;
        // Still and Turn together last 11 seconds, so Turn can be playing after 12 only if it
        // repeats, as the 1 in its row asks.
        stage.Seconds(12);
        Assert.Equal(("Turn", true), (mill.Need<ClipPlayer>().ClipName, mill.Need<ClipPlayer>().IsPlaying));
        // The plain holder is switched off behind a moving background and has to come back with
        // the next still one.
        Assert.False(stage.Background.BGHolder!.Enabled);
        stage.Background.SwapBackground("Farm");
        Assert.True(mill.IsDestroyed && stage.Background.BGHolder.Enabled);
    }

    [Theory]
    [InlineData("Farm", false)]
    [InlineData("EndSceneTimeChange", true)]
    public void Time_moves_on_in_the_dark(string background, bool staysBlack)
    {
        using var stage = new StoryStage("shakeCamera\t0.1\t0,0\t1", $"bgchange\t{background}\t\t\t\t1\t1\t0.5\tFade");
        // The shake is still running, so the new time is set before the fade and waits for the
        // dark to be shown.
        stage.Clock.SetDateTimeHeld(new(0, 0, 18, 30), false);
        stage.Seconds(1);
        Assert.Equal(18, stage.Clock.CurrentDateTime.Hour);
        Assert.False(stage.IsThrough);   // the clock is still being looked at
        stage.Seconds(2);
        Assert.True(stage.IsThrough);
        // Farm fades in again, with its evening picture for 18:30. EndSceneTimeChange leaves the
        // screen black without a picture and raises the flag that tells so.
        Assert.Equal(staysBlack, TransitionHandler.Instance!.IsScreenBlack());
        Assert.Equal(staysBlack, stage.Clock.JustDidEndSceneTimeChange);
        Assert.Equal(staysBlack ? null : "FarmEvening", Shown(stage));
    }

    [Theory]
    [InlineData("PlazaEvening", false)]
    [InlineData("TavernEvening", true)]
    public void The_evening_falls_on_people_too(string place, bool isWarm)
    {
        // Vel stands there before the place changes, so this also shows that people already on the
        // stage are lit anew.
        using var stage = new StoryStage("portrait\tVel\tsmile\t\t\tShow\tLeft\t0\t\t\t1", $"bgchange\t{place}\t\t\t\t1\t0\t\t");
        var light = stage["Vel"].Picture.Light;
        // Green below 1 means that the light is dimmed at all; more red than blue makes it warm,
        // as in the tavern but not on the plaza.
        Assert.Equal((true, isWarm), (light.G < 1, light.R > light.B));
    }
}
