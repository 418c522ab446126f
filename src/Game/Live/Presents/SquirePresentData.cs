using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

/// <summary>A letter with what lies in it. Local ones are for this player, global ones for everybody; each kind has ids of its own.</summary>
public sealed class SquirePresentData
{
    public enum PRESENT_TYPES { LOCAL, GLOBAL }

    public int ID { get; }
    public PRESENT_TYPES Present_Type { get; }

    /// <summary>Keys of texts, or the words themselves.</summary>
    public string PresentTitle { get; }
    public string PresentText { get; }

    /// <summary>What lies in it. Many letters only have something to say.</summary>
    public IReadOnlyList<RewardObject> Contents { get; }

    /// <summary>In UTC; null for never.</summary>
    public DateTime? PresentExpireDateTime { get; }

    /// <summary>What is in it has been taken.</summary>
    public bool Recieved { get; set; }
    public bool Read { get; set; }

    // For the save. The contents are JSON, escaped as the server wrote them; the last number is days.
    readonly string presentRaw;
    readonly DateTime presentDate;
    readonly int expirytime;

    /// <summary>Its key in the save: "12-L".</summary>
    public string DictID => KeyOf(ID, Present_Type);

    public bool HasReward => Contents.Count > 0;

    public TimeSpan? TimeLeft => PresentExpireDateTime - DateTimeOffset.FromUnixTimeSeconds(KRVBaseUtilities.CurrentServerTimeStamp).UtcDateTime;

    public bool IsExpired => TimeLeft < TimeSpan.Zero;
    public bool IsClaimable => !Recieved && !IsExpired && HasReward;

    static string KeyOf(int id, PRESENT_TYPES type) => FormattableString.Invariant($"{id}-{$"{type}"[0]}");

    SquirePresentData(Fields record, PRESENT_TYPES type, string contents, DateTime created, int days)
    {
        (ID, Present_Type) = (int.Parse(record.Text("id"), CultureInfo.InvariantCulture), type);
        (PresentTitle, PresentText) = (record.Text("message_subject"), record.Text("message"));
        (presentRaw, presentDate, expirytime) = (contents, created, days);
        string json = Uri.UnescapeDataString(contents);
        Contents = json is "" or "null" ? [] : RewardObject.ReadContents(new(Json.Read(json)));
        PresentExpireDateTime = days > 0 ? created.AddDays(days) : null;
    }

    public static SquirePresentData? ParseFromResponse(Fields record, PRESENT_TYPES type) => Parse(() => new(record, type, record.Text("present_contents"),
        DateTime.Parse(record.Text("created_at"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal), record.Int("expiry_time"))
    {
        Recieved = record.Flag("claimed"),
        Read = record.Flag("claimed"),
    });

    /// <summary>Null, with a word in the log, for a record that cannot be read.</summary>
    static SquirePresentData? Parse(Func<SquirePresentData> make)
    {
        try
        {
            return make();
        }
        catch (Exception error) when (error is FormatException or ArgumentException or OverflowException or System.Text.Json.JsonException)
        {
            RuntimeConsole.Error($"Error Parsing present from response: {error.Message}");
            return null;
        }
    }

    public Table ToDict() => new()
    {
        ["id"] = ID, ["present_type"] = (int)Present_Type, ["message_subject"] = PresentTitle, ["message"] = PresentText, ["presentRaw"] = presentRaw,
        ["present_date"] = presentDate.Ticks, ["expiryTime"] = expirytime, ["recieved"] = $"{Recieved}", ["read"] = $"{Read}",
    };

    public static SquirePresentData? FromDict(Table saved)
    {
        var info = new Fields(saved);
        return Parse(() => new(info, (PRESENT_TYPES)info.Int("present_type"), info.Text("presentRaw"),
            new(long.Parse(info.Text("present_date"), CultureInfo.InvariantCulture), DateTimeKind.Utc), info.Int("expiryTime"))
        {
            Recieved = info.Flag("recieved"),
            Read = info.Flag("read"),
        });
    }
}
