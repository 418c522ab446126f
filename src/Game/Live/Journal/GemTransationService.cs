using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

/// <summary>A reward that the server has been asked to book, and that this machine may still have to credit.</summary>
public sealed record GemTransation(string TransactionType, string TransactionKey);

/// <summary>
/// The journal of rewards that have two halves: the server takes gems or counts an offer, the game credits gold or energy. An entry is
/// on the disk before the server is asked, and goes only once the reward is on the disk too. So whenever the game ends or an answer is
/// lost, <see cref="ValidateTransations"/> pays what is owed, once.
/// </summary>
public sealed class GemTransationService : KRVSingletonBase<GemTransationService>, ISaveSection
{
    /// <summary>In the record of the play-through, beside what was paid: the keys of those entries that the journal still holds.</summary>
    const string Paid = "paidRewards";

    /// <summary>
    /// What the game credits for a reward whose answer was lost, by its type. Gets what the server noted after the type's "/", and its
    /// time. Types that are not here were credited by the server alone.
    /// </summary>
    public static readonly Dictionary<string, Action<string, long>> Replays = new()
    {
        ["GOLD"] = (arc, _) => PlayerDataContainer.Instance?.AddGold(GameConstants.ArcToGoldCoin(int.Parse(arc, CultureInfo.InvariantCulture))),
        ["ENERGY"] = (_, time) => EnergyDataContainer.Instance?.ForceUpdateEnergy(time, EnergyDataContainer.MAX_ENERGY),
        ["ENERGY_AD"] = (_, time) => EnergyDataContainer.Instance?.ForceUpdateEnergy(time, 1),
    };

    /// <summary>In the order in which they were made.</summary>
    public List<GemTransation> CurrentTransations { get; } = [];

    static GameStateManager? Files => GameStateManager.Instance;

    // ---- Entries ----

    /// <returns>Its key, for the request.</returns>
    public string AddTransation(string type)
    {
        string key = Path.GetRandomFileName().Replace(".", "", StringComparison.Ordinal);
        CurrentTransations.Add(new(type, key));
        Files?.PersistGameData();
        return key;
    }

    public void RemoveTransation(string key, bool save = true)
    {
        if (CurrentTransations.RemoveAll(entry => entry.TransactionKey == key) > 0 && save) Files?.PersistGameData();
    }

    public void ClearTransations()
    {
        CurrentTransations.Clear();
        Files?.PersistGameData();
    }

    public string[] ToTransationArray() => [.. CurrentTransations.Select(entry => entry.TransactionKey)];

    public Table ToDict() => CurrentTransations.ToDictionary(entry => entry.TransactionKey, entry => (object?)entry.TransactionType);

    public void FromDict(Table section)
    {
        CurrentTransations.Clear();
        foreach (var (key, type) in section) CurrentTransations.Add(new(Convert.ToString(type, CultureInfo.InvariantCulture) ?? "", key));
    }

    // ---- Asking for a reward ----

    /// <summary>
    /// Has the server book a reward, and credits it here. The request carries the key of the entry besides what is given.
    /// </summary>
    /// <param name="credit">The half that this machine keeps. Runs once, now or at a later start.</param>
    public IEnumerator<Wait> Book(string type, string path, (string, object?)[] parameters, Action<Fields> credit)
    {
        string key = AddTransation(type);
        yield return Wait.Until(() => Files is not { IsRecordPending: true });
        var call = ServerService.Ask(path, [.. parameters, ("key", key)]);
        yield return Wait.For(call.Behind("contactServerText"));
        if (call.Answer is { } answer)
        {
            PlayerAccount.Take(answer);
            Pay(key, () => credit(answer));
        }
        else if (call.Status > 0) RemoveTransation(key);   // the server has refused, so there is nothing to come
    }

    /// <summary>However often it is called for a key, the reward is credited once; also when the game ended just after it.</summary>
    void Pay(string key, Action credit)
    {
        var game = GameUtility.GetGamePlayer();
        string[] paid = (game.GetData(Paid) as string ?? "").Split(' ');
        if (!paid.Contains(key))
        {
            credit();
            game.SetData(Paid, string.Join(' ', paid.Where(old => CurrentTransations.Exists(entry => entry.TransactionKey == old)).Append(key)));
            SaveGame.Instance?.SaveGameOnMove();
        }
        StartRoutine(RemoveWhenSaved(key));
    }

    IEnumerator<Wait> RemoveWhenSaved(string key)
    {
        yield return Wait.Until(() => Files?.IsPending(GameConstants.GAME_AUTOSAVE_SAVE_SLOT) != true);
        RemoveTransation(key);
    }

    // ---- Rewards whose answer was lost ----

    /// <summary>Pays what is owed, if anything, and then goes on. Without a connection it stays owed.</summary>
    public void ValidateTransations(Action? onDone = null)
    {
        if (CurrentTransations.Count == 0) onDone?.Invoke();
        else StartRoutine(Validate(onDone));
    }

    IEnumerator<Wait> Validate(Action? onDone)
    {
        var call = ServerService.Ask("/validate_squire_transations?", ("keys", ToTransationArray()));
        yield return Wait.For(call.Behind("validateTransText"));
        if (call.Answer is { } answer)
        {
            PlayerAccount.Take(answer);
            ProcessTransations(answer.Members, answer.Time);
        }
        onDone?.Invoke();
    }

    void ProcessTransations(Table answer, long time)
    {
        if (answer.GetValueOrDefault("invalid_keys") is Table invalid)
            foreach (var value in invalid.Values)
            {
                RuntimeConsole.Warning($"Invalid transaction key: {value}");
                RemoveTransation($"{value}");
            }
        var records = (answer.GetValueOrDefault("transations") as IEnumerable<object?> ?? []).OfType<Table>()
            .ToLookup(record => $"{record.GetValueOrDefault("transaction_key")}", record => $"{record.GetValueOrDefault("transation_string")}");
        if (records.Count == 0)
        {
            ClearTransations();
            RuntimeConsole.Warning("Transaction that does not exist in server found getting verified.");
            return;
        }
        foreach (var reward in records)
        {
            RuntimeConsole.Log($"Transation found {reward.Key}");
            if (CurrentTransations.Exists(entry => entry.TransactionKey == reward.Key)) Pay(reward.Key, () => Replay(reward, time));
        }
    }

    static void Replay(IEnumerable<string> records, long time)
    {
        foreach (string record in records)
        {
            string[] parts = record.Split('/', 2);
            try
            {
                if (Replays.TryGetValue(parts[0], out var credit)) credit(parts.ElementAtOrDefault(1) ?? "", time);
            }
            catch (FormatException)
            {
                RuntimeConsole.Error($"This reward cannot be read: {record}");
            }
        }
    }
}
