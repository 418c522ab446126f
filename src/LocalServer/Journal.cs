namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>
/// Each reward has a key that the game made up and wrote down before it asked. When the answer is lost, the game asks again by the key.
/// </summary>
static class Journal
{
    /// <summary>Under the question's key. What has been booked before costs nothing and changes nothing.</summary>
    public static void Book(Question question, string reward, int times, Action pay)
    {
        string key = question.Fields.Text("key");
        if (key != "" && question.Account.Journal.ContainsKey(key)) return;
        pay();
        if (key != "") question.Account.Journal[key] = [.. Enumerable.Repeat(reward, times)];
    }

    public static Table Validate(Question question)
    {
        var keys = question.Fields.Texts("keys").Distinct().ToList();
        var booked = question.Account.Journal;
        return question.Answer(
            ("transations", keys.Where(booked.ContainsKey).SelectMany(key => booked[key].Select(reward =>
                new Table { ["transation_string"] = reward, ["transaction_key"] = key })).ToList()),
            ("invalid_keys", keys.Where(key => !booked.ContainsKey(key)).Index().ToDictionary(entry => $"{entry.Index}", entry => (object?)entry.Item)));
    }
}
