/*
 * Checks the gallery: which pictures are open, how they are shown large and how progress is
 * counted. GalleryData.See marks a picture as seen; padlocks, percentages and the list called
 * Shown follow from it. Tests that need the screens go through the title and PopupService, the
 * others ask ProgressTracker or GalleryFullScreenScript directly.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Extras;

public sealed class GalleryTests
{
    /// <summary>
    /// Searches all batches and throws if no picture has this name, so a renamed one shows at once.
    /// </summary>
    static GalleryItem Item(string name) => GameUtility.GetGalleryData()!.galleryBatches.SelectMany(batch => batch.gallerySubGroups)
        .SelectMany(group => group.galleryItems).First(item => item.assetName == name);

    [Fact]
    public void What_was_seen_is_opened_from_the_title_and_from_the_journal_and_nothing_else()
    {
        using var run = new GameRun();
        run.OpenTitle();
        int Padlocks() => run.Loop.Scenes.FindAll<GalleryImage>().Count(cell => cell.m_Padlock.ActiveInHierarchy);
        // One cell is drawn for each picture in Shown, so this is the number of padlocks before
        // anything is seen.
        int all = GameUtility.GetGalleryData()!.galleryBatches[0].gallerySubGroups[0].Shown.Count();

        GalleryData.See("MereEvening");
        run.Host.Click("Buttons/Gallery");
        run.Play(1);
        Assert.Equal(all - 1, Padlocks());
        // One picture seen out of `all`, cut to whole percents: with 30 pictures it would be 3%.
        Assert.Equal($"Story - {100 / all}%", run.Loop.Scenes.Find<GalleryButton>()!.m_Text.Text);
        run.Host.Press(Key.PageDown);
        run.Play(1);
        Assert.StartsWith("In the town", run.Loop.Scenes.Find<GalleryButton>()!.m_Text.Text);
        run.Host.Press(Key.PageUp);
        run.Play(1);

        run.Host.Click("Rows/Picture");
        Assert.NotNull(run.Loop.Scenes.Find<GalleryFullScreenScript>()!.room.Find("MereEvening"));   // which moves
        run.Play(1);
        run.Host.Press(Key.Escape);
        run.Play(1);
        Assert.Null(run.Loop.Scenes.Find<GalleryFullScreenScript>());
        run.Host.Press(Key.Escape);
        run.Play(1);

        // The journal's way in must show the same padlocks as the title's.
        PopupService.Needed.ShowGalleryCGCanvas();
        run.Play(1);
        Assert.Equal(all - 1, Padlocks());
    }

    [Fact]
    public void A_place_of_the_town_moves_without_what_belongs_to_the_game()
    {
        using var run = new GameRun();
        run.OpenTitle();
        PopupService.Needed.ShowGalleryPicture(Item("FarmEvening"));
        run.Play(1);
        var room = run.Loop.Scenes.Find<GalleryFullScreenScript>()!.room;
        Assert.Equal("FarmEvening", room.Find("Picture")!.Get<Image>()!.Sprite!.Name);
        Assert.NotNull(room.GetInChildren<ParticleSystem>());   // fireflies
        // Asks for hidden ones too, because a puppet merely switched off would still belong to the
        // game.
        Assert.Null(room.GetInChildren<Puppet>(includeInactive: true));   // the cow is in the picture
        Assert.Null(room.GetInChildren<IPointerClick>(includeInactive: true));
    }

    /// <summary>
    /// Parts of a percent are cut off, so 2 of 3 tell 66, and an empty group tells 0 instead of
    /// dividing by zero. 53 of 100 is expected to tell 52, and 59 to tell 58: dividing in whole
    /// numbers would give 53 and 59, so a change of the arithmetic shows here.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 33)]
    [InlineData(2, 3, 66)]
    [InlineData(53, 100, 52)]
    [InlineData(59, 100, 58)]
    [InlineData(7, 7, 100)]
    [InlineData(0, 0, 0)]
    public void Progress_is_told_in_whole_percents(int seen, int all, int percent)
    {
        using var run = GameRun.Begun(files: []);
        var group = GameUtility.GetGalleryData()!.Batch(1).gallerySubGroups[0];
        // Puts made-up pictures into the group, so that its size is known.
        group.galleryItems = [.. Enumerable.Range(0, all).Select(i => new GalleryItem { assetName = "picture" + i })];
        for (int i = 0; i < seen; i++) GalleryData.See("picture" + i);
        // There is no sub-group 99; asking for it gives 0 and no exception.
        Assert.Equal((percent, 0), (ProgressTracker.GetGalleryUnlockedProgressBySubGroup(1, 0), ProgressTracker.GetGalleryUnlockedProgressBySubGroup(1, 99)));
    }

    [Fact]
    public void A_finished_page_stays_finished_when_a_picture_gets_another_hour()
    {
        using var run = GameRun.Begun(files: []);
        var endings = GameUtility.GetGalleryData()!.Batch(GalleryBatch.Endings).gallerySubGroups[0];
        Assert.Equal(6, endings.Shown.Count());   // a padlock for each
        foreach (string name in (string[])["Rozera", "Beatrice", "Giselle", "Vel", "Ruzaru", "Quiet"]) GalleryData.See(name + "EndingEvening");
        Assert.Equal((100, 6), (ProgressTracker.GetGalleryUnlockedProgressBySubGroup(GalleryBatch.Endings, endings.id), endings.Shown.Count()));
        // The night picture joins the list only once it is seen. Counted before, it would have
        // turned 6 of 6 into 6 of 7 and taken the finished page back.
        GalleryData.See("RozeraEndingNight");
        Assert.Equal((100, 7), (ProgressTracker.GetGalleryUnlockedProgressBySubGroup(GalleryBatch.Endings, endings.id), endings.Shown.Count()));
    }

    /// <summary>
    /// The whole number at the end is replaced by 1, so "Dance12" leads to "Dance1" and not to
    /// "Dance11". Without a number the name is its own template and there is no movement.
    /// </summary>
    [Theory]
    [InlineData("Dance5", "Dance1", "Dance5")]
    [InlineData("Dance12", "Dance1", "Dance12")]
    [InlineData("Dance", "Dance", "")]
    public void Numbered_pictures_are_movements_of_the_first(string name, string template, string movement) =>
        Assert.Equal((template, movement), GalleryFullScreenScript.NumberedName(name));
}
