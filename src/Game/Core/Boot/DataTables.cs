using Fallowmere.Campaign;
using Fallowmere.Extras;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Core;

/// <summary>A data table: "content/tables/Name.xml" holds one record; those of the battle lie in the folder "Campaign".</summary>
public readonly record struct DataTable(string Name, Type Record, string Folder = DataTables.MainFolder);

public static class DataTables
{
    public const string MainFolder = "Textfiles";

    /// <summary>What is read at every start, in this order.</summary>
    public static readonly DataTable[] OfStart =
    [
        new("CalendarData", typeof(DSCalendarData)),
        new("ItemData", typeof(ItemData)),
        new("StatusEffectData", typeof(StatusEffectData), "Campaign"),
        new("GirlPreferences", typeof(GirlPreferences)),
        new("GalleryData", typeof(GalleryData)),
        new("TopicsData", typeof(TopicsData)),
        new("AchievementDataMobile", typeof(AchievementDataMobile)),
        new("AchievementsTrackerData", typeof(AchievementsTrackerData)),
        new("MobData", typeof(MobData), "Campaign"),
        new("MobVoiceData", typeof(MobVoiceData), "Campaign"),
        new("CreditsData", typeof(VNCreditsData)),
        new("MusicRoomData", typeof(MusicRoomData)),
        new("WeightedItems", typeof(WeightedItems)),
        new("SettingsData", typeof(SettingsData)),
    ];

    /// <param name="name">By default that of the record.</param>
    public static T Read<T>(string? name = null, string folder = MainFolder) => (T)Read(new(name ?? typeof(T).Name, typeof(T), folder));

    /// <summary>Raises, with the table's name and line, when it is missing or wrong.</summary>
    public static object Read(DataTable table)
    {
        string text = AssetService.Instance?.GetEncryptedFileData(table.Folder, table.Name)
            ?? throw new FileNotFoundException($"There is no table {table.Folder}/{table.Name}");
        try
        {
            return TableReader.Read(table.Record, text);
        }
        catch (Exception error) when (error is FormatException or System.Xml.XmlException)
        {
            throw new InvalidDataException($"{table.Folder}/{table.Name}: {error.Message}", error);
        }
    }
}
