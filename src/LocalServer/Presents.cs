using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>
/// Letters with presents, from "settings/presents.json". Local ones come to each player some days after he has begun; global ones to all on a
/// date.
/// </summary>
static class Presents
{
    const int Local = 0, Global = 1;

    public static void Announce(Question question, Account account, Table answer)
    {
        if (account.Created == 0) account.Created = question.Now;
        answer["presents"] = new Table { ["local_presents"] = List(question, account, Local), ["global_presents"] = List(question, account, Global) };
    }

    static IEnumerable<Fields> All(Question question, int type) => new Fields(question.Server.ReadContent("settings/presents.json")).Parts(type == Local ? "local" : "global");

    static List<Table> List(Question question, Account account, int type) =>
        [.. All(question, type).Where(present => Comes(account, type, present) <= question.Now).Select(present => new Table
        {
            ["id"] = present.Int("id"),
            ["message_subject"] = present.Text("subject"),
            ["message"] = present.Text("text"),
            ["present_contents"] = Uri.EscapeDataString(Json.Write(present.Members.GetValueOrDefault("contents"))),
            ["created_at"] = Squire.Date(Comes(account, type, present)),
            ["expiry_time"] = present.Int("days"),
            ["claimed"] = account.Presents.Contains(Key(type, present.Int("id"))) ? "1" : "0",
        })];

    static long Comes(Account account, int type, Fields present) => type == Local ? account.Created + present.Int("after") * 86400L
        : DateTimeOffset.Parse(present.Text("date"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToUnixTimeSeconds();

    static string Key(int type, int id) => FormattableString.Invariant($"{type}-{id}");

    public static Table Open(Question question) => Open(question, [(question.Fields.Int("presentType"), question.Fields.Int("presentID"))]);

    public static Table OpenAll(Question question)
    {
        IEnumerable<(int, int)> Listed(string name, int type) => question.Fields.Texts(name).Select(id => (type, int.Parse(id, CultureInfo.InvariantCulture)));
        return Open(question, [.. Listed("local_presents", Local), .. Listed("global_presents", Global)]);
    }

    /// <summary>Gems are given once. The rest is the game's to give, and it may ask again when an answer was lost.</summary>
    static Table Open(Question question, IReadOnlyList<(int Type, int Id)> wanted)
    {
        var account = question.Account;
        int gold = 0, energy = 0, gems = 0;
        var items = new List<Table>();
        foreach (var (type, id) in wanted.Distinct())
        {
            var present = All(question, type).FirstOrDefault(present => present.Int("id") == id && Comes(account, type, present) <= question.Now);
            if (present?.Part("contents") is not { } contents) throw new Refusal(StatusCode.BAD_PARAMETER, "No such present");
            bool isNew = !account.Presents.Contains(Key(type, id));
            if (isNew && present.Int("days") is > 0 and var days && question.Now > Comes(account, type, present) + days * 86400L)
                throw new Refusal(StatusCode.BAD_PARAMETER, "It came too late");
            if (isNew) account.Gems += contents.Int("gems");
            account.Presents.Add(Key(type, id));
            gems += contents.Int("gems");
            gold += contents.Int("gold");
            energy += contents.Int("energy");
            items.AddRange(contents.Parts("items").Select(item => item.Members));
        }
        return question.Answer(("gems", account.Gems), ("presents", new Table { ["gold"] = gold, ["energy"] = energy, ["gems"] = gems, ["items"] = items }));
    }
}
