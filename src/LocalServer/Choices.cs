using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Choices of the story that cost gems: "settings/choices.json" names each by the id of its text, with its price.</summary>
static class Choices
{
    static Table Prices(Question question) => question.Server.ReadContent("settings/choices.json");

    public static void Announce(Question question, Account account, Table answer)
    {
        answer["choice_data"] = Prices(question).Select(price => new Table { ["choice_id"] = price.Key, ["cost"] = price.Value }).ToList();
        answer["bought_choices"] = Bought(account);
    }

    static List<Table> Bought(Account account) => [.. account.Choices.Select(id => new Table { ["choice_key"] = id })];

    public static Table GetBought(Question question) => new() { [Endpoints.BareList] = question.Account.Choices };

    /// <summary>All as texts, each in a list of its own.</summary>
    public static Table GetPrices(Question question) => Prices(question).ToDictionary(price => price.Key, price => (object?)new[] { $"{price.Value}" });

    /// <summary>A second time it costs nothing, since the first answer may have been lost.</summary>
    public static Table Buy(Question question)
    {
        string id = question.Fields.Text("choice_id");
        if (Prices(question).GetValueOrDefault(id) is not int price) throw new Refusal(StatusCode.BAD_PARAMETER, "No such choice");
        if (!question.Account.Choices.Contains(id))
        {
            Gems.Spend(question.Account, price);
            question.Account.Choices.Add(id);
        }
        return new() { ["choice_id"] = id, ["gems"] = question.Account.Gems };
    }
}
