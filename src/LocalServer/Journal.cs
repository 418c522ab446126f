using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>What has been booked for a question, and is told again whenever its answer was lost.</summary>
/// <param name="Reward">For the game, which may still have to give its part of it.</param>
/// <param name="Times">It gives each time the same.</param>
sealed record Booking(string Reward, int Times = 1, params (string Name, object? Value)[] Members);

/// <summary>
/// Each reward has a key that the game made up and wrote down before it asked. When the answer is lost, the game asks again by the key.
/// </summary>
static class Journal
{
    /// <summary>Older ones are forgotten: the game asks at its next start at the latest.</summary>
    const int MostEntries = 1000;

    /// <summary>Books under the question's key. Who comes with it again, for whatever, gets the same answer, and nothing changes.</summary>
    public static Table Once(Question question, Func<Booking> book)
    {
        var account = question.Account;
        string key = question.Fields.Text("key");
        if (key == "") throw new Refusal(StatusCode.BAD_PARAMETER, "No key");
        if (account.Journal.GetValueOrDefault(key) is { Count: 0 }) throw new Refusal(StatusCode.BAD_PARAMETER, "The game has given this up");
        if (!account.Journal.ContainsKey(key))
        {
            var (reward, times, members) = book();
            Keep(account, key, [.. Enumerable.Repeat(reward, times)]);
            account.Answers[key] = Json.Write(members.ToDictionary(member => member.Name, member => member.Value));
        }
        var answer = question.Answer(("gems", account.Gems), ("key", key));
        foreach (var (name, value) in Json.Read(account.Answers.GetValueOrDefault(key, "{}"))) answer[name] = value;
        return answer;
    }

    static void Keep(Account account, string key, List<string> rewards)
    {
        if (account.Journal.Count >= MostEntries) Forget(account);
        account.Journal[key] = rewards;
    }

    static void Forget(Account account)
    {
        account.Journal = account.Journal.Skip(MostEntries / 2).ToDictionary();
        account.Answers = account.Answers.Where(answer => account.Journal.ContainsKey(answer.Key)).ToDictionary();
    }

    /// <summary>
    /// The game gives up what is not booked by now. Should that question still be on its way, it must cost nothing when it comes: an empty
    /// entry keeps its place.
    /// </summary>
    public static Table Validate(Question question)
    {
        var keys = question.Fields.Texts("keys").Distinct().ToList();
        var booked = question.Account.Journal.Where(entry => entry.Value.Count > 0).ToDictionary();
        foreach (string key in keys.Where(key => !question.Account.Journal.ContainsKey(key))) Keep(question.Account, key, []);
        return question.Answer(
            ("transations", keys.Where(booked.ContainsKey).SelectMany(key => booked[key].Select(reward =>
                new Table { ["transation_string"] = reward, ["transaction_key"] = key })).ToList()),
            ("invalid_keys", keys.Where(key => !booked.ContainsKey(key)).Index().ToDictionary(entry => $"{entry.Index}", entry => (object?)entry.Item)));
    }
}
