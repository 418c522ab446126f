using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Vn;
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
    /// <summary>Begins the type of entries that the server knows nothing of. What is owed follows.</summary>
    const string Own = "OWN/";

    /// <summary>
    /// What the game gives for a reward whose answer was lost, by its type. First comes what the server noted after the type's "/", then
    /// what the game noted itself when it asked; where only one of them has noted something, it comes twice. Types that are not here were
    /// credited by the server alone.
    /// </summary>
    public static readonly Dictionary<string, Func<string, string, IReadOnlyList<RewardObject>>> Replays = new()
    {
        ["GOLD"] = (arc, _) => [new(REWARD_TYPES.GOLD, Quantity: GameConstants.ArcToGoldCoin(int.Parse(arc, CultureInfo.InvariantCulture)))],
        ["ENERGY"] = (_, _) => [new(REWARD_TYPES.ENERGY, Quantity: EnergyDataContainer.MAX_ENERGY)],
        ["ENERGY_AD"] = (_, _) => [new(REWARD_TYPES.ENERGY)],
        ["DAILY_LOGIN"] = (day, _) => DailyRewardService.Needed.GetRewards().ElementAtOrDefault(int.Parse(day[(day.IndexOf('-', StringComparison.Ordinal) + 1)..], CultureInfo.InvariantCulture)) is { } gift ? [gift] : [],
        ["DAILY_GACHA"] = (_, _) => GachaService.Draw(1),
        ["DAILY_MISSION_DONE"] = (ids, _) => Each(ids, id => DailyMissionService.Needed.MarkClaimed(id)),
        ["ACHIEVEMENT"] = (ids, _) => Each(ids, id => AchievementService.Needed.MarkClaimed(id)),
        ["PRESENT"] = (contents, letters) => SquirePresentService.Needed.Open(letters.Split(','), new(Json.Read(contents))),
        ["OWN"] = (contents, _) => RewardObject.ReadContents(new(Json.Read(contents))),
    };

    static IReadOnlyList<RewardObject> Each(string ids, Func<int, IReadOnlyList<RewardObject>> claim) =>
        [.. ids.Split(',', StringSplitOptions.RemoveEmptyEntries).SelectMany(id => claim(int.Parse(id, CultureInfo.InvariantCulture)))];

    /// <summary>In the order in which they were made.</summary>
    public List<GemTransation> CurrentTransations { get; } = [];

    /// <summary>
    /// Rewards that are being asked for or given, and questions about old ones. Until they are settled nobody may ask what is owed: the
    /// server might not have heard of them yet, and they would be given up.
    /// </summary>
    readonly List<Routine> underWay = [];

    bool IsBusy => underWay.Exists(work => work is { IsDone: false, IsStopped: false });

    Routine Begin(IEnumerator<Wait> work)
    {
        underWay.RemoveAll(work => work.IsDone || work.IsStopped);
        var begun = StartRoutine(work);
        underWay.Add(begun);
        return begun;
    }

    static GameStateManager? Files => GameStateManager.Instance;

    // ---- Entries ----

    /// <returns>Its key, for the request.</returns>
    public string AddTransation(string type)
    {
        string key = KeptDayRewards.NewKey(GameUtility.GetGamePlayer());
        CurrentTransations.Add(new(type, key));
        Files?.PersistGameData();
        return key;
    }

    public void RemoveTransation(string key, bool save = true)
    {
        if (CurrentTransations.RemoveAll(entry => entry.TransactionKey == key) > 0 && save) Files?.PersistGameData();
    }

    /// <summary>The keys that the server knows.</summary>
    public string[] ToTransationArray() => [.. CurrentTransations.Where(entry => !entry.TransactionType.StartsWith(Own, StringComparison.Ordinal)).Select(entry => entry.TransactionKey)];

    public Table ToDict() => CurrentTransations.ToDictionary(entry => entry.TransactionKey, entry => (object?)entry.TransactionType);

    public void FromDict(Table section)
    {
        CurrentTransations.Clear();
        foreach (var (key, type) in section) CurrentTransations.Add(new(Convert.ToString(type, CultureInfo.InvariantCulture) ?? "", key));
    }

    // ---- Asking for a reward ----

    /// <summary>
    /// Has the server book rewards, gives the player what this machine keeps of them, and shows all. The request carries the key of the
    /// entry besides what is given.
    /// </summary>
    /// <param name="type">Behind a "/" may follow what the game has to remember in case the answer is lost.</param>
    /// <param name="read">From the answer. Without any, nothing is shown.</param>
    /// <param name="onDone">In any case. The rewards may still be on the screen.</param>
    /// <param name="waitText">Key of what is said meanwhile.</param>
    /// <param name="show">Instead of the usual popup.</param>
    public Routine Book(string type, string path, (string, object?)[] parameters, Func<Fields, IReadOnlyList<RewardObject>> read,
        Action? onDone = null, string waitText = "contactServerText", Action<IReadOnlyList<RewardObject>>? show = null) =>
        Begin(Ask(type, path, parameters, read, onDone, waitText, show ?? (rewards => PopupService.Needed.ShowRewards(rewards))));

    IEnumerator<Wait> Ask(string type, string path, (string, object?)[] parameters, Func<Fields, IReadOnlyList<RewardObject>> read, Action? onDone, string waitText,
        Action<IReadOnlyList<RewardObject>> show)
    {
        string key = AddTransation(type);
        TransitionHandler.Instance?.CreateInputBlock();   // a second click would buy again
        yield return Wait.Until(() => Files is not { IsRecordPending: true });
        TransitionHandler.Instance?.DestroyInputBlock(false);
        var call = ServerService.Ask(path, [.. parameters, ("key", key)]);
        yield return Wait.For(call.Behind(waitText));
        if (call.Answer is { } answer)
        {
            PlayerAccount.Take(answer);
            yield return Wait.For(Give(key, read(answer), answer.Time, show));
        }
        else if (call.Status > 0) RemoveTransation(key);   // the server has refused, so there is nothing to come
        onDone?.Invoke();
    }

    /// <summary>
    /// Before anything is given, the account's record holds what it will be, together with the marks of what has been taken for it. From
    /// there on the server is not needed.
    /// </summary>
    IEnumerator<Wait> Give(string key, IReadOnlyList<RewardObject> rewards, long time, Action<IReadOnlyList<RewardObject>> show)
    {
        int entry = CurrentTransations.FindIndex(entry => entry.TransactionKey == key);
        if (entry >= 0) CurrentTransations[entry] = new(Own + Json.Write(RewardObject.WriteContents(rewards)), key);
        Files?.PersistGameData();
        yield return Wait.Until(() => Files is not { IsRecordPending: true });
        Pay(key, rewards, time);
        if (rewards.Count > 0) show(rewards);
    }

    /// <summary>Gives what the player has earned by several things at once. For gems the server is asked.</summary>
    /// <param name="isOpen">Looked at once nothing is owed any longer: an answer that was lost may have paid some already, or another device.</param>
    /// <param name="mark">Remembers in the account's record that one has been paid.</param>
    /// <param name="id">Is remembered in case the answer is lost.</param>
    /// <param name="ask">Fields of the question, for those that it is about.</param>
    /// <param name="isRemembered">The server also remembers those without gems, for the player's other devices.</param>
    public void Claim<T>(IReadOnlyList<T> earned, Func<T, bool> isOpen, Func<T, IReadOnlyList<RewardObject>> rewardsOf, Action<T> mark,
        Func<T, string> id, string type, string path, Func<List<T>, (string, object?)[]> ask, Action? onDone, bool isRemembered = false) => ValidateTransations(() =>
    {
        List<T> open = [.. earned.Where(isOpen)], booked = open.FindAll(thing => isRemembered || rewardsOf(thing).Any(reward => reward.RewardType == REWARD_TYPES.GEM));
        if (booked.Count > 0) Book($"{type}/{string.Join(',', booked.Select(id))}", path, ask(booked), _ => Take(), onDone);
        else
        {
            if (open.Count > 0) Grant(Take());
            onDone?.Invoke();
        }

        IReadOnlyList<RewardObject> Take()
        {
            open.RemoveAll(thing => !isOpen(thing));
            open.ForEach(mark);
            return RewardObject.Sum(open.SelectMany(rewardsOf));
        }
    });

    /// <summary>
    /// Gives rewards in which the server has no part. Whoever remembers that they have been taken does so in the account's record just
    /// before the call: both are written together.
    /// </summary>
    public void Grant(IReadOnlyList<RewardObject> rewards) => Begin(Give(AddTransation(Own), rewards, KRVBaseUtilities.CurrentServerTimeStamp, all => PopupService.Needed.ShowRewards(all)));

    /// <summary>
    /// However often it is called for a key, the game gets it once; also when the machine stopped just after it. When another game is open
    /// now, its own one finds it later. What comes during a story, or on the title for which it was left, stays owed until the town opens:
    /// saved before, the story would count as told.
    /// </summary>
    void Pay(string key, IReadOnlyList<RewardObject> rewards, long time)
    {
        if (VNManager.Instance is not null || SceneService.Instance?.CurrentScene == GameConstants.SCENE_MAIN_MENU) return;
        if (!CurrentTransations.Exists(entry => entry.TransactionKey == key)) return;   // or long since paid
        string owner = KeptDayRewards.OwnerOf(key);
        if (KeptDayRewards.Give(owner, key, rewards, time)) SaveGame.Instance?.SaveGameOnMove();
        StartRoutine(RemoveWhenSaved(key, owner, rewards));
    }

    IEnumerator<Wait> RemoveWhenSaved(string key, string owner, IReadOnlyList<RewardObject> rewards)
    {
        yield return Wait.Until(() => Files is not { IsAutosavePending: true });
        KeptDayRewards.Share(owner, key, rewards);
        RemoveTransation(key);
    }

    // ---- Rewards whose answer was lost ----

    /// <summary>Pays what is owed, if anything, and then goes on. Without a connection it stays owed.</summary>
    public void ValidateTransations(Action? onDone = null)
    {
        if (IsBusy) StartRoutine(ValidateLater(onDone));
        else ValidateNow(onDone);
    }

    IEnumerator<Wait> ValidateLater(Action? onDone)
    {
        yield return Wait.Until(() => !IsBusy);
        ValidateNow(onDone);
    }

    void ValidateNow(Action? onDone)
    {
        foreach (var entry in CurrentTransations.Where(entry => entry.TransactionType.StartsWith(Own, StringComparison.Ordinal)))
            if (Replay(entry.TransactionType, entry) is { } rewards) Pay(entry.TransactionKey, rewards, KRVBaseUtilities.CurrentServerTimeStamp);
        if (ToTransationArray().Length == 0) onDone?.Invoke();
        else Begin(Validate(onDone));
    }

    IEnumerator<Wait> Validate(Action? onDone)
    {
        string[] keys = ToTransationArray();
        var call = ServerService.Ask("/validate_squire_transations?", ("keys", keys));
        yield return Wait.For(call.Behind("validateTransText"));
        if (call.Answer is { } answer)
        {
            PlayerAccount.Take(answer);
            ProcessTransations(keys, answer.Members, answer.Time);
        }
        onDone?.Invoke();
    }

    void ProcessTransations(string[] asked, Table answer, long time)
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
            foreach (string key in asked) RemoveTransation(key);
            RuntimeConsole.Warning("Transaction that does not exist in server found getting verified.");
            return;
        }
        foreach (var booked in records)
        {
            RuntimeConsole.Log($"Transation found {booked.Key}");
            if (CurrentTransations.Find(entry => entry.TransactionKey == booked.Key) is not { } entry) continue;
            IReadOnlyList<RewardObject>?[] owed = [.. booked.Select(record => Replay(record, entry))];
            if (!owed.Contains(null)) Pay(booked.Key, [.. owed.SelectMany(rewards => rewards ?? [])], time);
        }
    }

    /// <summary>Null when it cannot be read: it stays owed, perhaps for a later version.</summary>
    static IReadOnlyList<RewardObject>? Replay(string record, GemTransation entry)
    {
        string[] parts = record.Split('/', 2);
        string noted = entry.TransactionType.Split('/', 2).ElementAtOrDefault(1) ?? "";
        try
        {
            return Replays.GetValueOrDefault(parts[0])?.Invoke(parts.ElementAtOrDefault(1) ?? noted, noted) ?? [];
        }
        catch (Exception error) when (error is FormatException or System.Text.Json.JsonException)
        {
            RuntimeConsole.Error($"This reward cannot be read: {record}");
            return null;
        }
    }
}
