using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

// The record as its two files hold it.
public sealed partial class GameData
{
    /// <summary>
    /// The services that keep a section of their own here. While one is not there, its section is kept as it was read, so that the next
    /// write loses nothing.
    /// </summary>
    static readonly Dictionary<string, Func<ISaveSection?>> SectionOwners = new()
    {
        ["gem_transactions"] = () => GemTransationService.Instance,
        ["squire_present_data"] = () => SquirePresentService.Instance,
        ["notifsData"] = () => PhoneNotifService.Instance,
    };

    readonly Table keptSections = [];

    /// <summary>Parts that only a newer version knows. It finds them again.</summary>
    Table unknown = [];

    public Table ToDictSaves() => new() { ["saveData"] = saveData, ["saveVersion"] = VersionStamp };

    public Table ToDict()
    {
        var info = new Table();
        foreach (string name in TableNames) info[name] = tables[name];
        info["saveVersion"] = VersionStamp;
        info["lastLoginDate"] = lastLoginDate;
        info["nextLoginRewardIndex"] = nextLoginRewardIndex;
        info["playerKey"] = playerKey;
        info["salt"] = salt;
        info["iv"] = iv;
        info["rTok"] = refresh_token;
        info["fb_tok"] = fb_tok;
        info["fb_id"] = fb_id;
        info["email"] = email;
        info["server_time"] = server_time;
        info["dlcVersionsData"] = DlcVersionsData.ToDict();
        info["gem_transactions"] = Section("gem_transactions");
        info["squire_present_data"] = Section("squire_present_data");
        info["isNewResourcePendingDownload"] = isNewResourcePendingDownload ? "true" : null;
        info["loginType"] = (int)loginType;
        info["notifsData"] = Section("notifsData");
        info["firebaseToken"] = firebaseToken;
        foreach (var (name, part) in unknown) info[name] = part;
        return info;
    }

    public void FromDictSaves(DictionaryExtended info) => saveData = info.Get<Table>("saveData") ?? [];

    /// <summary>A part of the record that the player has filled.</summary>
    public static bool IsTable(string name) => TableNames.Contains(name);

    /// <summary>Raises for what is no such record, and for values that it cannot use.</summary>
    public static void Check(DictionaryExtended info)
    {
        if (SlotSection.AreIn(info)) throw new InvalidDataException("This is a saved game and no record of an account");
        var record = new GameData();
        record.Read(info);
        record.FromDictSaves(info);
    }

    public void FromDictGameData(DictionaryExtended info)
    {
        Read(info);
        foreach (var (name, owner) in SectionOwners)
        {
            try
            {
                owner()?.FromDict(keptSections.GetValueOrDefault(name) as Table ?? []);   // or it would go on with another player's
            }
            catch (Exception error)
            {
                D.Exception(error);   // costs this section alone
            }
        }
        ResolveDifferenceInBuildversion(saveVersion?.Split('_')[0] ?? "");
    }

    void Read(DictionaryExtended info)
    {
        saveVersion = info.Get<string>("saveVersion");
        foreach (string name in TableNames) tables[name] = info.Get<Table>(name) ?? [];
        lastLoginDate = info.Get<int>("lastLoginDate");
        nextLoginRewardIndex = info.Get<int>("nextLoginRewardIndex");
        loginType = (LOGIN_TYPES)info.Get<int>("loginType");
        playerKey = info.Get<string>("playerKey") ?? playerKey;
        salt = info.Get<string>("salt") ?? salt;
        iv = info.Get<string>("iv") ?? iv;
        refresh_token = info.Get<string>("rTok") ?? refresh_token;
        fb_id = info.Get<string>("fb_id") ?? fb_id;
        email = info.Get<string>("email") ?? email;
        fb_tok = info.Get<string>("fb_tok") ?? fb_tok;
        server_time = info.Get<string>("server_time") ?? server_time;
        firebaseToken = info.Get<string>("firebaseToken") ?? firebaseToken;
        foreach (string name in SectionOwners.Keys)
            if (info.Get<Table>(name) is { } section) keptSections[name] = section;
        DlcVersionsData.FromDict(info.Below("dlcVersionsData"));
        unknown = [];
        unknown = info.Except(ToDict().Keys.Append("saveData"));
    }

    /// <summary>Content packages of a version below 2.0.0 are fetched anew.</summary>
    void ResolveDifferenceInBuildversion(string version)
    {
        if (!isVersionHigher("2.0.0", version)) return;
        DlcVersionsData.DeleteAllDLC();
        isNewResourcePendingDownload = true;
        IsDirty = true;
    }

    /// <summary>The services speak for the record in use, and not for a new one.</summary>
    Table Section(string name) => (GameUtility.GetGameData() == this ? SectionOwners[name]()?.ToDict() : null) ?? keptSections.GetValueOrDefault(name) as Table ?? [];
}
