/*
 * Keeps players' saves as files and tracks in the account which one counts. GetUploadLink notes a
 * new random name as PendingSave, the upload through its link writes that file, and Done makes it
 * Save and the old one FormerSave. The former file stays on disk until the next GetUploadLink, so
 * a download link handed out just before Done still finds it.
 */
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Saves that players keep here, and reports of faults. A save counts once the game has said that it is all there.</summary>
static class CloudSaves
{
    static string File(LocalGameServer server, string name) => Path.Combine(server.Folder, ServerAddresses.Saves, name);

    public static string? GiveDownloadLink(LocalGameServer server, Account account) =>
        account.Save != "" ? server.GiveFileLink("save", File(server, account.Save)) : null;

    public static Table GetUploadLink(Question question)
    {
        string name = LocalGameServer.Random();
        var account = question.Account;
        // Only these two go; the file that Save names must stay, since it counts until Done puts
        // another in its place.
        foreach (string old in new[] { account.PendingSave, account.FormerSave })
            if (old != "") PatientFiles.Delete(File(question.Server, old));   // one that broke off has left nothing
        (account.PendingSave, account.PendingSaveTime, account.FormerSave) = (name, question.Now, "");
        // The body comes in a later request, which writes the file and leaves the account alone,
        // so the save counts only after a call of Done.
        string link = question.Server.GiveUploadLink("save", body => Write(File(question.Server, name), body));
        return new() { ["link"] = link, ["time"] = $"{question.Now}" };
    }

    public static Table Done(Question question)
    {
        var account = question.Account;
        if (account.PendingSave == "" || !System.IO.File.Exists(File(question.Server, account.PendingSave))) throw new Refusal(StatusCode.BAD_PARAMETER, "Nothing has come");
        (account.FormerSave, account.Save, account.SaveTime, account.PendingSave) = (account.Save, account.PendingSave, account.PendingSaveTime, "");
        return [];
    }

    public static Table GetDownloadLink(Question question) =>
        new() { ["link"] = GiveDownloadLink(question.Server, question.Account) ?? throw new Refusal(StatusCode.BAD_PARAMETER, "No save is kept") };

    public static Table GetReportLink(Question question) => new()
    {
        ["link"] = question.Server.GiveUploadLink("report", body => Write(Path.Combine(question.Server.Folder, ServerAddresses.Reports, $"{question.Now}-{LocalGameServer.Random()[..8]}.txt"), body)),
    };

    static void Write(string file, byte[] body)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);   // a full path to a file has a folder
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write);
        stream.Write(body);
        // The upload is answered after this, so the game does not hear of success while the bytes
        // are still in the system's cache.
        stream.Flush(flushToDisk: true);
    }
}
