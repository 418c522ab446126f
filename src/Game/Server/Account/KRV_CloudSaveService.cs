using System.Text;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>Keeps a copy of the player's game on the server.</summary>
public sealed class KRV_CloudSaveService : KRVSingletonBase<KRV_CloudSaveService>
{
    bool isUploading;

    /// <summary>One upload after the other, each with its own answer.</summary>
    public Routine BackupFilesToCloud(Action<bool>? done = null) => StartRoutine(Upload(done));

    /// <summary>For players who could fetch it elsewhere, and without a word: there will be another day.</summary>
    public void StoreQuietly()
    {
        if (GameUtility.GetGameData()?.LoginType.IsShared() == true && PlayerAccount.IsSignedIn && HttpService.Instance is { IsReachable: true }) BackupFilesToCloud();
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
            record.server_time = answer.Text("time");   // goes along, so that this save is never taken for an older one
            record.IsDirty = true;
            var pack = CloudSave.Current().Pack();
            byte[] text = [];
            var packing = GameLoop.Current.Host.InBackground(() => text = Encoding.UTF8.GetBytes(pack()));
            while (!packing.IsCompleted) yield return Wait.Frame;

            HttpReply? reply = null;
            yield return Wait.For(Transfer(new("PUT", answer.Text("link"), text, "text/plain"), heard => reply = heard));
            if (reply is not { IsError: false }) yield break;
            var end = ServerService.Ask("/cloud_save_upload_done?");
            yield return end.UntilDone;
            isStored = end.Answer is not null;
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
