/*
 * Checks when the news page pops up, what counts as having read it, and which answers and links
 * are accepted. Listen starts the NewsPageManager as a new start of the game would and returns the
 * page. What was read is remembered in Preferences, and the picture lies in the persistent folder
 * of the run.
 */
using Fallowmere.Live;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>What the town crier tells, and that he tells it once.</summary>
public sealed class NewsTests : IDisposable
{
    readonly GameRun run = GameRun.Begun("""<Object name="News"> <NewsPageManager /> </Object>""");

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Returns null when there is nothing to tell, which is how the tests see that news is over.
    /// </summary>
    NewsPage? Listen()
    {
        run.Loop.Scenes.Find<NewsPageManager>()!.Init();
        run.Play(1);
        return Popup.Find<NewsPage>();
    }

    [Fact]
    public void News_are_told_until_they_have_been_heard()
    {
        // Closing by CloseAllPopups does not count as reading, so the page must come back; only
        // Escape on the page does.
        for (int start = 0; start < 2; start++)
        {
            Assert.True(Listen()!.imageComp!.Sprite!.Size.X > 1000);
            PopupService.Instance!.CloseAllPopups();   // the game ends before he has read it
        }
        Listen();
        run.Host.Press(Key.Escape);
        run.Play(1);
        // The read id is stored and the pending one removed; either left wrong would bring the
        // page back.
        Assert.Equal((1, false), (Preferences.Current.GetInt("NEWS_LATEST_POPED_ID"), Preferences.Current.Has("NEWS_TO_POPUP_ID")));
        Assert.Null(Listen());
    }

    [Fact]
    public void A_picture_that_was_lost_or_spoilt_is_fetched_again()
    {
        Listen();
        PopupService.Instance!.CloseAllPopups();
        string kept = Assert.Single(Directory.GetFiles(Path.Combine(run.Host.PersistentFolder, "NewsSystem", "Images")));
        // The file still exists, so its mere presence must not be taken for a usable picture.
        File.WriteAllText(kept, "not a picture");
        Assert.NotNull(Listen());
    }

    /// <summary>
    /// Judged by the scheme: https opens, file and javascript do not.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/?a=1&b=$(rm)", 1)]
    [InlineData("file:///etc/passwd", 0)]
    [InlineData("javascript:alert(1)", 0)]
    public void Only_pages_of_the_web_are_opened(string link, int opened)
    {
        PopupService.Instance!.ShowNewsPage(new(7, link, "", "Words of another server"), Resources.Load<Sprite>("news/Stalls")!);
        run.Play(1);
        run.Host.Click("Buttons/More");
        Assert.Equal(opened, run.Host.OpenedUrls.Count);
        Assert.Equal("Words of another server", Popup.Find<NewsPage>()!.text!.Text);
    }

    /// <summary>
    /// An unusable answer must yield null rather than throw; null becomes 0 here.
    /// </summary>
    [Theory]
    [InlineData("[]", 0)]
    [InlineData("", 0)]
    [InlineData("<html>", 0)]
    [InlineData("""[{"id":"x"}]""", 0)]
    [InlineData("""[{"id":8,"image":"https://a/b.png","link":"https://a"}]""", 8)]
    public void Answers_without_news_are_none(string answer, int id) => Assert.Equal(id, NewsPageManager.Read(answer)?.Id ?? 0);
}
