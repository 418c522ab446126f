using System.Text;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>Keeps a copy of the player's game on the server.</summary>
public sealed class KRV_CloudSaveService : KRVSingletonBase<KRV_CloudSaveService>
{
    /// <summary>In the preferences: the time of the last upload, however it ended. The game may close before it hears that all has gone well.</summary>
    const string LastUpload = "LastUpload";

    bool isUploading, isDeclined;

    /// <summary>One upload after the other, each with its own answer.</summary>
    public Routine BackupFilesToCloud(Action<bool>? done = null) => StartRoutine(Upload(done));

    /// <summary>For players who could fetch it elsewhere, and without a word: there will be another day. Unless another device has been there.</summary>
    public void StoreQuietly()
    {
        if (!isDeclined && GameUtility.GetGameData()?.LoginType.IsShared() == true && PlayerAccount.IsSignedIn && HttpService.Instance is { IsReachable: true }) StartRoutine(StoreIfNewest());
    }

    IEnumerator<Wait> StoreIfNewest()
    {
        CloudSave? newer = null;
        bool isKnown = false;
        yield return Wait.For(FindNewer((known, found) => (isKnown, newer) = (known, found)));
        if (!isKnown) yield break;
        if (newer is null)
        {
            BackupFilesToCloud();
            yield break;
        }
        yield return Wait.Until(IsTownOpen);
        AskToReplace(newer, () => BackupFilesToCloud(), () => isDeclined = true);   // once is enough for one evening
    }

    /// <summary>The player has the town to himself: no story, popup or narration would take his next press for an answer.</summary>
    static bool IsTownOpen() => SceneService.Instance?.CurrentScene == QLDataContainerManager.TownScene && TransitionHandler.Instance is { Transitioning: false } screen && !screen.IsScreenBlack()
        && PopupService.Instance?.CheckIfHasPopup() == false && InputService.Instance is { isKBNavActive: true } && !TutorialManager.IsTutorial;

    /// <summary>The player has gone on elsewhere, and this device does not know of it.</summary>
    public static void AskToReplace(CloudSave newer, Action yes, Action? no = null)
    {
        var game = new GamePlayer(newer.Game);
        PopupService.Needed.ShowConfirmationPopup(yes, no, LocalizationService.GetLocalizedText("cloudNewerQuestionText", game.PlayerName ?? "", game.Date.GetDateString()),
            LocalizationService.GetLocalizedText("cloudNewerNoteText"), closeOnBGTap: false);
    }

    /// <summary>Looks whether another device has stored a game since this one has last stored or fetched.</summary>
    /// <param name="done">Told whether the server could say, and the newer game if there is one.</param>
    public static IEnumerator<Wait> FindNewer(Action<bool, CloudSave?> done)
    {
        var place = ServerService.Ask("/get_save_download_link?");
        yield return place.UntilDone;
        if (place.Answer is not { } answer)
        {
            done(place.Status == StatusCode.BAD_PARAMETER, null);   // none is kept there
            yield break;
        }
        HttpReply? reply = null;
        yield return Wait.For(Transfer(new("GET", answer.Text("link")), heard => reply = heard));
        var stored = reply is { IsError: false } ? CloudSave.Read(Encoding.UTF8.GetString(reply.Body)) : null;
        bool isOwn = stored?.Time == CloudSave.TimeOf(Preferences.Current.GetText(LastUpload));
        done(reply is { IsError: false }, stored?.Game is not null && !isOwn && stored.Time > CloudSave.TimeOf(GameUtility.GetGameData()?.server_time) ? stored : null);
    }

    IEnumerator<Wait> Upload(Action<bool>? done)
    {
        while (isUploading) yield return Wait.Frame;
        isUploading = true;
        bool isStored = false;
        try
        {
            var place = ServerService.Ask("/get_save_upload_link?");
            yield return place.UntilDone;
            if (place.Answer is not { } answer || GameUtility.GetGameData() is not { } record) yield break;
            var save = CloudSave.Current();
            string time = answer.Text("time");
            save.Record["server_time"] = time;   // goes along, so that this save is never taken for an older one
            var pack = save.Pack();
            byte[] text = [];
            var packing = GameLoop.Current.Host.InBackground(() => text = Encoding.UTF8.GetBytes(pack()));
            while (!packing.IsCompleted) yield return Wait.Frame;

            Preferences.Current.SetText(LastUpload, time);
            Preferences.Current.Save();
            HttpReply? reply = null;
            yield return Wait.For(Transfer(new("PUT", answer.Text("link"), text, "text/plain"), heard => reply = heard));
            if (reply is not { IsError: false }) yield break;
            var end = ServerService.Ask("/cloud_save_upload_done?");
            yield return end.UntilDone;
            if (end.Answer is null) yield break;
            isStored = true;
            record.server_time = time;   // only now: one that broke off must not hide what another device has stored
            record.IsDirty = true;
        }
        finally
        {
            isUploading = false;
            done?.Invoke(isStored);
        }
    }

    /// <summary>Changes nothing yet: who has asked decides what becomes of it.</summary>
    /// <param name="done">With null when it could not be had.</param>
    public static IEnumerator<Wait> GetGameAndSaveState(string link, Action<CloudSave?> done)
    {
        HttpReply? reply = null;
        yield return Wait.For(Transfer(new("GET", link), heard => reply = heard));
        done(reply is { IsError: false } ? CloudSave.Read(Encoding.UTF8.GetString(reply.Body)) : null);
    }

    /// <summary>Beside the queue, and given up when nothing moves.</summary>
    internal static IEnumerator<Wait> Transfer(HttpRequest request, Action<HttpReply> done)
    {
        if (HttpService.Transport is not { } transport)
        {
            done(HttpReply.None);
            yield break;
        }
        using var exchange = transport.Send(request);
        yield return Wait.For(exchange.Await(request.Patience));
        done(exchange.Reply ?? HttpReply.None);
    }
}
