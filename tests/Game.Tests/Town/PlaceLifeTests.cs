/*
 * Opens sample canvases over the samples scene and checks how places choose their people, pictures
 * and stories. The tests share one GameRun, which plays the frames, finds objects and clicks.
 * Whatever a canvas reads when it opens, such as the date or the stories seen, is set before
 * CreateUiLayer, and half a second is played before anything is checked.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Town;

/// <summary>What a place can do with its people and things, seen where all of it is used.</summary>
public sealed class PlaceLifeTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose() => run.Dispose();

    void Show(string sample)
    {
        run.Open(SamplesController.SceneName);
        run.Play(1);
        PopupService.Instance!.CreateUiLayer(sample, aboveEverything: true, fadeTime: 0, dontDestroyOnLoad: false);
        run.Play(.5);
    }

    [Fact]
    public void People_keep_their_spots_and_their_habits()
    {
        Show("Samples/PeopleCanvas");
        var spots = run.Loop.Scenes.FindAll<TownGrillSlot>(includeInactive: true).ToList();
        // Lists who has which spot in the order of the spots, so the comparison also notices when
        // two people change places.
        string Taken() => string.Join(' ', spots.Select(spot => spot.AssignedGrill));
        Assert.Equal("FARMER PRINCESS NURSE NOTGIRL WARRIOR", Taken());   // of equals the first
        // With 50 more affection the handmaiden gets the fourth spot, and the nurse loses hers in
        // the third.
        GirlsDataContainer.Instance!.ModifyAffection(Girls.HANDMAIDEN, 50);
        run.Host.Click("Usual");
        Assert.Equal("FARMER PRINCESS NOTGIRL HANDMAIDEN WARRIOR", Taken());

        // Twelve clicks must give at least two different casts. Each click leaves no spot empty
        // and the warrior standing.
        var seen = new HashSet<string>();
        for (int i = 0; i < 12; i++)
        {
            run.Host.Click("Chance");
            seen.Add(Taken());
            Assert.DoesNotContain(spots, spot => spot.AssignedGrill == Girls.NOTGIRL);
            Assert.Equal(GrillStates.STANDING, spots.Find(spot => spot.AssignedGrill == Girls.WARRIOR)!.forState);
        }
        Assert.InRange(seen.Count, 2, 12);
    }

    [Fact]
    public void Some_things_answer_only_in_the_light_of_another_that_stays_lit()
    {
        Show("Samples/OlderPlaceCanvas");
        bool Honks()
        {
            run.Host.Click("Goose/Surprise");
            run.Play(.5);
            return run.Find("OlderPlaceCanvas/Panel/Goose/Surprise/Word").ActiveSelf;
        }
        // The goose is silent before the lamp is lit. The second click on the lamp must not put it
        // out again, or the last check would fail.
        Assert.False(Honks());
        run.Host.Click("Panel/Lamp");
        run.Host.Click("Panel/Lamp");
        Assert.True(Honks());
    }

    [Theory]
    [InlineData(0, "Month1", "FarmMorning")]
    [InlineData(2, "Month3", "MarketMorning")]
    [InlineData(5, "Month4", "ArchivesMorning")]   // no month after the fourth has pictures of its own
    public void The_year_changes_pictures_and_buttons(int month, string sheet, string view)
    {
        run.Open(SamplesController.SceneName);
        run.Play(1);
        // Months count from 0, so 2 shows Month3, while 5 falls back to Month4.
        TimeDataContainer.Instance!.SetDateTime(new(month, 3, 9, 0));
        PopupService.Instance!.CreateUiLayer("Samples/OlderPlaceCanvas", aboveEverything: true, fadeTime: 0, dontDestroyOnLoad: false);
        run.Play(.5);
        Assert.Equal((sheet, view), (run.Find("OlderPlaceCanvas/Panel/Year/Sheet").Need<Image>().Sprite!.Name, run.Find("OlderPlaceCanvas/Panel/Year/View").Need<Image>().Sprite!.Name));
    }

    [Theory]
    [InlineData(9, false, false, "You have never been here")]
    [InlineData(20, false, false, "Nothing")]
    [InlineData(20, true, false, "That story has brought another")]
    [InlineData(9, true, true, "Nothing")]
    public void A_first_visit_by_day_brings_a_story_and_that_one_the_next(int hour, bool isFirstSeen, bool isNextSeen, string told)
    {
        run.Open(SamplesController.SceneName);
        run.Play(1);
        TimeDataContainer.Instance!.SetDateTime(hour, 0);
        // The first story needs daylight: at 20 nothing is told. Once it is seen, the next comes
        // even at 20, and with both seen nothing is left.
        VNDataManager.Instance!.SetData("arc_rozy_1-1", isFirstSeen);
        VNDataManager.Instance.SetData("arc_beatrice_1-1", isNextSeen);
        PopupService.Instance!.CreateUiLayer("Samples/PlaceStoriesCanvas", aboveEverything: true, fadeTime: 0, dontDestroyOnLoad: false);
        run.Play(.5);
        Assert.StartsWith(told, run.Find("PlaceStoriesCanvas/Panel/Words").Need<Label>().Text);
    }
}
