using System.Globalization;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

/// <summary>
/// The squire's energy, the section "energyData". Kept as seconds banked at the last change and the server's time of it, so that it
/// grows by the server's clock and changing the computer's clock gains nothing.
/// </summary>
public sealed class EnergyDataContainer : DataContainerBase<EnergyDataContainer>
{
    public const int MAX_ENERGY = 6, RECOVER_TIME = 4 * 60 * 60, MAX_ENERGY_TICKS = MAX_ENERGY * RECOVER_TIME;

    /// <summary>Seconds. Gifts may lift it above a full meter.</summary>
    public int ServerEnergy { get; set; } = MAX_ENERGY_TICKS;

    /// <summary>-1 before the first change.</summary>
    public long ServerPrevChangeTime { get; set; } = -1;

    public long TimeSinceMilked { get; set; }
    public long TimeSinceLastQuestRefresh { get; set; }

    /// <summary>Never less than nothing, also when the clock stands before the last change.</summary>
    public int RegeneratedEnergy =>
        (int)Math.Clamp(KRVBaseUtilities.CurrentServerTimeStamp - ServerPrevChangeTime, 0, Math.Max(MAX_ENERGY_TICKS - ServerEnergy, 0));

    public int CurrentEnergyTicks => ServerEnergy + RegeneratedEnergy;
    public int CurrentEnergy => CurrentEnergyTicks / RECOVER_TIME;
    public int SecondsFromRecovery => Math.Max(MAX_ENERGY_TICKS - CurrentEnergyTicks, 0);

    /// <summary>Seconds; 0 when full, and at the very moment of a new unit.</summary>
    public int TimeTillNextRegen => SecondsFromRecovery % RECOVER_TIME;
    public TimeSpan SpanToRefill => TimeSpan.FromSeconds(TimeTillNextRegen);

    public bool CanStartNewDay => CurrentEnergy > 0;

    /// <summary>A full meter for the first day. What gifts have put on top of it stays.</summary>
    public void InitializeEnergy() => (ServerEnergy, ServerPrevChangeTime) = (Math.Max(ServerEnergy, MAX_ENERGY_TICKS), -1);

    // ---- Changes, in whole units ----

    /// <param name="callback">Gets whether it has been done. Not when the server cannot tell its time.</param>
    public void AddEnergy(int amount, KRVAction? callback = null) => StartRoutine(Change(amount, callback));

    /// <param name="callback">Gets whether there was enough.</param>
    public void ExpendEnergy(int amount, KRVAction? callback = null) => StartRoutine(Change(-amount, callback));

    // A routine each, so that two changes at once keep their own amounts and callbacks.
    IEnumerator<Wait> Change(int amount, KRVAction? callback)
    {
        var call = ServerService.Needed.GetTime(0, null);
        yield return Wait.For(call.Behind("loadingText"));
        bool done = false;
        if (call.Answer is { } answer)
        {
            done = ForceUpdateEnergy(answer.Time, amount);
            if (amount > 0) SaveGame.Instance?.SaveGameOnMove();   // what is spent is saved with what it was spent on
        }
        callback?.Invoke(done);
    }

    /// <summary>At a time that the server has just told. One second always stays, so exactly one unit cannot be spent.</summary>
    public bool ForceUpdateEnergy(long serverTime, int amount)
    {
        KRVBaseUtilities.ServerTimeDiff = (int)(KRVBaseUtilities.CurrentTimeStamp - serverTime);
        ServerEnergy = CurrentEnergyTicks;
        ServerPrevChangeTime = serverTime;
        long changed = ServerEnergy + (long)amount * RECOVER_TIME;
        if (changed < 1) return false;
        ServerEnergy = (int)Math.Min(changed, int.MaxValue);
        return true;
    }

    // ---- Saves ----

    public override string? SaveSection => "energyData";

    public override void OverrideInstance() => Instance = this;

    public override void Load(Table? section)
    {
        if (section is null) return;
        ServerEnergy = (int)Number("serverEnergy", ServerEnergy);
        ServerPrevChangeTime = Moment("sPrevChangeTime", ServerPrevChangeTime);
        TimeSinceMilked = Moment("milkTime", TimeSinceMilked);
        TimeSinceLastQuestRefresh = Moment("questTime", TimeSinceLastQuestRefresh);

        // Whose clock was ahead for a while does not wait until it gets there again.
        long Moment(string key, long present) => Math.Min(Number(key, present), KRVBaseUtilities.CurrentServerTimeStamp);

        long Number(string key, long present) => section.TryGetValue(key, out object? value)
            && long.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out long number) ? number : present;
    }

    public override Table ToDict() => new()
    {
        ["sPrevChangeTime"] = ServerPrevChangeTime,
        ["milkTime"] = TimeSinceMilked,
        ["serverEnergy"] = ServerEnergy,
        ["questTime"] = TimeSinceLastQuestRefresh,
    };
}
