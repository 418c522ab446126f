using System.Text;
using System.Text.Json;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using SkiaSharp;

namespace KRVBase;

/// <summary>Something that the news service tells.</summary>
/// <param name="Id">Rises with newer ones.</param>
/// <param name="Link">Where the picture leads; may be empty.</param>
/// <param name="Image">Address of the picture.</param>
/// <param name="Text">What stands below it: words, or the key of a text of the game. May be empty.</param>
public sealed record NewsData(int Id, string Link, string Image, string Text);

/// <summary>
/// Looks for news when the title menu opens and has them cried out, each once. What has been found waits in the preferences until the
/// player has closed it. Without news, or without a network, nothing is said.
/// </summary>
public sealed class NewsPageManager : Component
{
    const string Id = "NEWS_TO_POPUP_ID", Link = "NEWS_TO_POPUP_LINK", Image = "NEWS_TO_POPUP_IMAGE", Text = "NEWS_TO_POPUP_TEXT",
        IsReady = "NEWS_TO_POPUP_IMAGE_READY", LatestShown = "NEWS_LATEST_POPED_ID";

    /// <summary>With this game's number, and the language of which there is news.</summary>
    const string NEWS_URL = "get_latest_news?game=1&lang=1";
    const int MostPixels = 4096 * 4096;

    static Preferences Kept => Preferences.Current;
    static Host Host => GameLoop.Current.Host;

    static string BASE_URL => ServerAddresses.Current.News is { Length: > 0 } own ? own : ServerAddresses.Current.Base + "/";

    static string FileOf(int id) => Path.Combine(Host.PersistentFolder, "NewsSystem", "Images", id + ".png");

    public void Init() => StartRoutine(Look());

    IEnumerator<Wait> Look()
    {
        if (Kept.Has(Id) && Kept.GetInt(IsReady) == 1 && Load(Kept.GetInt(Id, 1)) is { } waiting)
        {
            RuntimeConsole.Log("Displaying News");
            Show(waiting);
            yield break;
        }
        RuntimeConsole.Log("Requesting News");
        byte[]? answer = null, picture = null;
        yield return Wait.For(HttpHandler.HttpCall(BASE_URL + NEWS_URL, body => answer = body));
        if (answer is null) yield break;
        if (Read(Encoding.UTF8.GetString(answer)) is not { } news || news.Id <= Kept.GetInt(LatestShown))
        {
            RuntimeConsole.Log("No New News");
            yield break;
        }
        Kept.SetInt(Id, news.Id);
        Kept.SetText(Link, news.Link);
        Kept.SetText(Image, news.Image);
        Kept.SetText(Text, news.Text);
        Kept.SetInt(IsReady, 0);
        Kept.Save();
        RuntimeConsole.Log("New news found readying the image");
        yield return Wait.For(HttpHandler.HttpCall(news.Image, body => picture = body));
        if (picture is null || !Store(news.Id, picture) || Load(news.Id) is not { } ready) yield break;
        Kept.SetInt(IsReady, 1);
        Kept.Save();
        Show(ready);
    }

    /// <summary>Not over a screen that the player has opened meanwhile, nor into a game: then it comes the next time.</summary>
    static void Show(Sprite picture)
    {
        if (PopupService.Instance is not { } popups || popups.CheckIfHasPopup() || TransitionHandler.Instance is { Transitioning: true }) return;
        popups.ShowNewsPage(new(Kept.GetInt(Id, 1), Kept.GetText(Link), Kept.GetText(Image), Kept.GetText(Text)), picture);
    }

    /// <summary>The player has seen it.</summary>
    public static void Forget()
    {
        Kept.SetInt(LatestShown, Kept.GetInt(Id));
        Kept.Delete(Id);
        Kept.Save();
    }

    /// <summary>The service answers with a list of one, or of none.</summary>
    public static NewsData? Read(string answer)
    {
        try
        {
            return new Fields(Json.Read($$"""{"news":{{answer}}}""")).Parts("news").FirstOrDefault() is { } item && item.Int("id") > 0
                ? new(item.Int("id"), item.Text("link"), item.Text("image"), item.Text("text")) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // ---- Pictures ----

    static bool Store(int id, byte[] picture)
    {
        using var codec = SKCodec.Create(new MemoryStream(picture));
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > MostPixels) return false;
        using var pixels = SKBitmap.Decode(codec);
        using var png = pixels?.Encode(SKEncodedImageFormat.Png, 100);
        if (png is null) return false;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(FileOf(id))!);   // a file in a folder
            File.WriteAllBytes(FileOf(id), png.ToArray());
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Warning($"The picture of the news cannot be kept: {error.Message}");
            return false;
        }
    }

    /// <summary>Null when it is missing or cannot be read. Lets go of the file, which Windows would otherwise let nobody write anew.</summary>
    static Sprite? Load(int id) => File.Exists(FileOf(id)) && SKBitmap.Decode(FileOf(id)) is { } picture
        ? new(FileOf(id), SKImage.FromBitmap(picture), new(picture.Width, picture.Height)) : null;
}
