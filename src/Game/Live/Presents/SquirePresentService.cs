using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

/// <summary>
/// The squire's letters. The server sends them at each sign-in and with each new day; what has been read and taken is remembered here, in the account's record.
/// Letters stay, also when they are empty.
/// </summary>
public sealed class SquirePresentService : KRVSingletonBase<SquirePresentService>, ISaveSection
{
    readonly List<SquirePresentData> presents = [];

    /// <summary>Those for this player alone come first.</summary>
    public IReadOnlyList<SquirePresentData> GetAllPresentsList() => [.. presents.OrderBy(present => present.Present_Type)];

    public bool HasUnclaimed => presents.Exists(present => present.IsClaimable || !present.Read && !present.IsExpired);

    // ---- From the server and from the save ----

    /// <param name="lists">That of the player's own, and "global_presents"; either may be missing.</param>
    public void ParseFromResponse(Fields lists, string own = "local_presents")
    {
        foreach (var record in lists.Parts(own)) Take(SquirePresentData.ParseFromResponse(record, SquirePresentData.PRESENT_TYPES.LOCAL));
        foreach (var record in lists.Parts("global_presents")) Take(SquirePresentData.ParseFromResponse(record, SquirePresentData.PRESENT_TYPES.GLOBAL));
        GameStateManager.Instance?.PersistGameData();
    }

    /// <summary>A letter that is known keeps what the player has done with it. What an opened one may still owe lies in the journal.</summary>
    void Take(SquirePresentData? present)
    {
        if (present is null) return;
        int known = presents.FindIndex(other => other.DictID == present.DictID);
        if (known < 0)
        {
            presents.Add(present);
            return;
        }
        (present.Read, present.Recieved) = (present.Read || presents[known].Read, present.Recieved || presents[known].Recieved);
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
        Claim([present], onDone, "/get_user_present?", _ => [("presentID", present.ID), ("presentType", (int)present.Present_Type)]);

    public void ClaimAllPresents(Action onDone)
    {
        Claim(presents, onDone, "/get_all_user_presents?", letters =>
            [("local_presents", Ids(letters, SquirePresentData.PRESENT_TYPES.LOCAL)), ("global_presents", Ids(letters, SquirePresentData.PRESENT_TYPES.GLOBAL))]);

        static int[] Ids(List<SquirePresentData> letters, SquirePresentData.PRESENT_TYPES type) =>
            [.. letters.Where(letter => letter.Present_Type == type).Select(letter => letter.ID)];
    }

    /// <summary>An answer that was lost may have opened some of them already: what it owes comes first.</summary>
    static void Claim(IEnumerable<SquirePresentData> letters, Action onDone, string path, Func<List<SquirePresentData>, (string, object?)[]> fields)
    {
        var journal = GemTransationService.Needed;
        journal.ValidateTransations(() =>
        {
            List<SquirePresentData> closed = [.. letters.Where(letter => letter.IsClaimable)];
            if (closed.Count == 0) onDone();
            else journal.Book("PRESENT/" + string.Join(',', closed.Select(letter => letter.DictID)), path, fields(closed), answer =>
            {
                var contents = answer.Part("presents");
                if (contents is null) RuntimeConsole.Error("Null presents");
                IReadOnlyList<RewardObject> found = contents is null ? [] : Needed.Open(closed.Select(letter => letter.DictID), contents);
                if (found.Count == 0) PopupService.Instance?.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText(contents is null ? "wentWrongText" : "emptyLetterText"));   // taken on another device
                return found;
            }, onDone, "openingLettersText");
        });
    }

    /// <summary>The server has opened these letters, now or in an answer that was lost.</summary>
    /// <returns>What lay in them.</returns>
    internal IReadOnlyList<RewardObject> Open(IEnumerable<string> letters, Fields contents)
    {
        foreach (string id in letters)
            if (presents.Find(letter => letter.DictID == id) is { } letter) letter.Recieved = letter.Read = true;
        GameStateManager.Instance?.PersistGameData();
        return RewardObject.ReadContents(contents);
    }
}
