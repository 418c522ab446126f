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

    public int ID { get; private init; }
    public PRESENT_TYPES Present_Type { get; private init; }

    /// <summary>Keys of texts, or the words themselves.</summary>
    public string PresentTitle { get; private init; } = "";
    public string PresentText { get; private init; } = "";

    /// <summary>What lies in it. Many letters only have something to say.</summary>
    public IReadOnlyList<RewardObject> Contents { get; private init; } = [];

    /// <summary>In UTC; null for never.</summary>
    public DateTime? PresentExpireDateTime { get; private init; }

    /// <summary>What is in it has been taken.</summary>
    public bool Recieved { get; set; }
    public bool Read { get; set; }

    /// <summary>As the server wrote it, for the save.</summary>
    Table source = [];

    /// <summary>Its key in the save: "12-L".</summary>
    public string DictID => KeyOf(ID, Present_Type);

    public bool HasReward => Contents.Count > 0;

    public TimeSpan? TimeLeft => PresentExpireDateTime - DateTimeOffset.FromUnixTimeSeconds(KRVBaseUtilities.CurrentServerTimeStamp).UtcDateTime;

    public bool IsExpired => TimeLeft < TimeSpan.Zero;
    public bool IsClaimable => !Recieved && !IsExpired && HasReward;

    static string KeyOf(int id, PRESENT_TYPES type) => FormattableString.Invariant($"{id}-{$"{type}"[0]}");

    /// <summary>Null, with a word in the log, for a record that cannot be read.</summary>
    public static SquirePresentData? ParseFromResponse(Fields record, PRESENT_TYPES type)
    {
        try
        {
            string contents = Uri.UnescapeDataString(record.Text("present_contents"));
            var created = DateTime.Parse(record.Text("created_at"), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
            return new()
            {
                ID = int.Parse(record.Text("id"), CultureInfo.InvariantCulture),
                Present_Type = type,
                PresentTitle = record.Text("message_subject"),
                PresentText = record.Text("message"),
                Contents = contents is "" or "null" ? [] : RewardObject.ReadContents(new(Json.Read(contents))),
                PresentExpireDateTime = record.Int("expiry_time") is > 0 and var days ? created.AddDays(days) : null,
                Recieved = record.Flag("claimed"),
                source = record.Members,
            };
        }
        catch (Exception error) when (error is FormatException or System.Text.Json.JsonException)
        {
            RuntimeConsole.Error($"Error Parsing present from response: {error.Message}");
            return null;
        }
    }

    public Table ToDict() => new(source) { ["present_type"] = (int)Present_Type, ["recieved"] = Recieved, ["read"] = Read };

    public static SquirePresentData? FromDict(Table saved)
    {
        var info = new Fields(saved);
        if (ParseFromResponse(info, (PRESENT_TYPES)info.Int("present_type")) is not { } present) return null;
        (present.Recieved, present.Read) = (info.Flag("recieved"), info.Flag("read"));
        return present;
    }
}
