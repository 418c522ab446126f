using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

/// <summary>
/// The squire's letters. The server sends them at each sign-in; what has been read and taken is remembered here, in the account's record.
/// Letters stay, also when they are empty.
/// </summary>
public sealed class SquirePresentService : KRVSingletonBase<SquirePresentService>, ISaveSection
{
    readonly List<SquirePresentData> presents = [];

    /// <summary>Those for this player alone come first.</summary>
    public IReadOnlyList<SquirePresentData> GetAllPresentsList() => [.. presents.OrderBy(present => present.Present_Type)];

    public bool HasUnclaimed => presents.Exists(present => present.IsClaimable || !present.Read && !present.IsExpired);

    // ---- From the server and from the save ----

    /// <param name="lists">"local_presents" and "global_presents"; either may be missing.</param>
    public void ParseFromResponse(Fields lists)
    {
        foreach (var record in lists.Parts("local_presents")) Take(SquirePresentData.ParseFromResponse(record, SquirePresentData.PRESENT_TYPES.LOCAL));
        foreach (var record in lists.Parts("global_presents")) Take(SquirePresentData.ParseFromResponse(record, SquirePresentData.PRESENT_TYPES.GLOBAL));
        GameStateManager.Instance?.PersistGameData();
    }

    /// <summary>
    /// A letter that is known keeps what the player has done with it. The server may believe it opened when the game ended before it got
    /// what lies in it.
    /// </summary>
    void Take(SquirePresentData? present)
    {
        if (present is null) return;
        int known = presents.FindIndex(other => other.DictID == present.DictID);
        if (known < 0)
        {
            presents.Add(present);
            return;
        }
        (present.Read, present.Recieved) = (presents[known].Read, presents[known].Recieved);
        presents[known] = present;
    }

    public Table ToDict() => presents.ToDictionary(present => present.DictID, present => (object?)present.ToDict());

    public void FromDict(Table section)
    {
        presents.Clear();
        foreach (var saved in section.Values.OfType<Table>()) Take(SquirePresentData.FromDict(saved));
    }

    public static void ReadContents(SquirePresentData present)
    {
        if (present.Read) return;
        present.Read = true;
        GameStateManager.Instance?.PersistGameData();
    }

    // ---- Taking what is in them ----

    public void ClaimPresent(SquirePresentData present, Action onDone) =>
        StartRoutine(Claim([present], onDone, "/get_user_present?", ("presentID", present.ID), ("presentType", (int)present.Present_Type)));

    public void ClaimAllPresents(Action onDone)
    {
        var all = presents.FindAll(present => present.IsClaimable);
        int[] Ids(SquirePresentData.PRESENT_TYPES type) => [.. all.Where(present => present.Present_Type == type).Select(present => present.ID)];
        if (all.Count > 0)
            StartRoutine(Claim(all, onDone, "/get_all_user_presents?",
                ("local_presents", Ids(SquirePresentData.PRESENT_TYPES.LOCAL)), ("global_presents", Ids(SquirePresentData.PRESENT_TYPES.GLOBAL))));
    }

    static IEnumerator<Wait> Claim(List<SquirePresentData> claimed, Action onDone, string path, params (string, object?)[] fields)
    {
        var call = ServerService.Ask(path, fields);
        yield return Wait.For(call.Behind("openingLettersText"));
        if (call.Answer is { } answer)
        {
            PlayerAccount.Take(answer);
            if (answer.Part("presents") is { } contents)
            {
                Grant(contents, answer.Time);
                foreach (var present in claimed) present.Recieved = present.Read = true;
                SaveGame.Instance?.SaveGameOnMove();
            }
        }
        onDone();
    }

    /// <summary>The gems are the server's to add.</summary>
    static void Grant(Fields contents, long time)
    {
        List<ItemObject> items = [.. contents.Parts("items").Select(item => new ItemObject(item.Int("id"), item.Int("quantity")))];
        PlayerDataContainer.Instance?.AddGold(contents.Int("gold"));
        if (contents.Int("energy") > 0) EnergyDataContainer.Instance?.ForceUpdateEnergy(time, contents.Int("energy"));
        InventoryDataContainer.Instance?.AddItems(items);
        SoundService.Instance?.PlaySFX("SFXClaimRewards");
        PopupService.Instance?.ShowItemCollectedPopup("", contents.Int("gold"), items, null, contents.Int("gems"), contents.Int("energy"));
    }
}
