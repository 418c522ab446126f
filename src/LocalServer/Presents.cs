/*
 * Turns the entries of "settings/presents.json" into letters for one account and pays out their
 * contents. Announce, Look and AddTo only list what has come; Open and OpenAll lead to one private
 * Open, which claims inside Journal.Once. Both ways ask Comes for the moment of arrival and Key
 * for the mark in account.Presents, so the list and the claim agree on what is there and what is
 * taken.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>
/// Letters with presents, from "settings/presents.json". Local ones come to each player some days after he has begun; global ones to all on a
/// date.
/// </summary>
static class Presents
{
    /// <summary>
    /// These numbers also arrive as presentType and stand in the marks that accounts keep, so
    /// changing them would make opened letters look unopened.
    /// </summary>
    const int Local = 0, Global = 1;

    public static void Announce(Question question, Account account, Table answer)
    {
        answer["presents"] = new Table { ["local_presents"] = List(question, account, Local), ["global_presents"] = List(question, account, Global) };
    }

    public static Table Look(Question question) => AddTo(question.Answer(), question);

    /// <summary>For who has been playing since yesterday: some may have come.</summary>
    public static Table AddTo(Table answer, Question question)
    {
        (answer["presents"], answer["global_presents"]) = (List(question, question.Account, Local), List(question, question.Account, Global));
        return answer;
    }

    static IEnumerable<Fields> All(Question question, int type) => new Fields(question.Server.ReadContent("settings/presents.json")).Parts(type == Local ? "local" : "global");

    /// <summary>
    /// Leaves out only what has not come yet; claimed and late letters stay in the list.
    /// </summary>
    static List<Table> List(Question question, Account account, int type) =>
        [.. All(question, type).Where(present => Comes(account, type, present) <= question.Now).Select(present => Describe(account, type, present))];

    static Table Describe(Account account, int type, Fields present) => new()
    {
        ["id"] = present.Int("id"),
        ["message_subject"] = present.Text("subject"),
        ["message"] = present.Text("text"),
        ["present_contents"] = Uri.EscapeDataString(Json.Write(present.Members.GetValueOrDefault("contents"))),
        ["created_at"] = Squire.Date(Comes(account, type, present)),
        ["expiry_time"] = present.Int("days"),
        ["claimed"] = account.Presents.Contains(Key(type, present.Int("id"))) ? "1" : "0",   // perhaps on another device
    };

    /// <summary>
    /// A local letter with "after" 3 comes 259200 seconds after Created; a global date without an
    /// offset is read as UTC.
    /// </summary>
    static long Comes(Account account, int type, Fields present) => type == Local ? account.Created + present.Int("after") * 86400L
        : DateTimeOffset.Parse(present.Text("date"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToUnixTimeSeconds();

    static string Key(int type, int id) => FormattableString.Invariant($"{type}-{id}");

    public static Table Open(Question question) => Open(question, [(question.Fields.Int("presentType"), question.Fields.Int("presentID"))]);

    public static Table OpenAll(Question question)
    {
        IEnumerable<(int, int)> Listed(string name, int type) => question.Fields.Texts(name).Select(id => (type, int.Parse(id, CultureInfo.InvariantCulture)));
        return Open(question, [.. Listed("local_presents", Local), .. Listed("global_presents", Global)]);
    }

    /// <summary>What has been withdrawn, opened before or came too late holds nothing, and keeps the others from nobody.</summary>
    static Table Open(Question question, IReadOnlyList<(int Type, int Id)> wanted) => Journal.Once(question, () =>
    {
        var account = question.Account;
        var sums = new Dictionary<string, int> { ["gems"] = 0, ["gold"] = 0, ["energy"] = 0 };
        var items = new List<Table>();
        foreach (var (type, id) in wanted.Distinct())
        {
            var present = All(question, type).FirstOrDefault(present => present.Int("id") == id && Comes(account, type, present) <= question.Now);
            // Presents.Add comes last because it also marks the letter: earlier in the chain, a
            // late or empty one would be marked as claimed. It returns false for one opened
            // before.
            if (present?.Part("contents") is not { } contents || IsLate(present, Comes(account, type, present), question.Now) || !account.Presents.Add(Key(type, id))) continue;
            foreach (string currency in sums.Keys) sums[currency] += contents.Int(currency);
            items.AddRange(contents.Parts("items").Select(item => item.Members));
        }
        // Only the gems are credited to the account here; gold, energy and items just go out in
        // the answer.
        account.Gems += sums["gems"];
        var found = new Table { ["items"] = items };
        foreach (var (currency, sum) in sums) found[currency] = sum;
        return new("PRESENT/" + Json.Write(found), 1, ("presents", found));
    });

    /// <summary>
    /// With 7 days a letter still opens exactly 604800 seconds after it came, and not a second
    /// later; 0 days means no end.
    /// </summary>
    static bool IsLate(Fields present, long came, long now) => present.Int("days") is > 0 and var days && now > came + days * 86400L;
}
