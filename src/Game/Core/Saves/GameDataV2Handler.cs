using System.Globalization;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>Reads the global record and the slot summaries: the file, its copy, the older record file, defaults.</summary>
public static class GameDataV2Handler
{
    public static DictionaryExtended GetDataGame()
    {
        bool hasCopy = SaveFile.Record.HasCopy;
        try
        {
            if (SaveFile.Record.Read(GameData.Check) is { } content)
            {
                if (content.IsOlder) GameStateManager.Instance?.TellPlayer("olderRecordText");
                else if (content.Mistakes.Any(GameData.IsTable)) GameStateManager.Instance?.TellPlayer("lostRecordText");
                return content.Info;
            }
        }
        catch (InvalidDataException error)
        {
            D.Exception(error);
            GameStateManager.Instance?.TellPlayer("lostRecordText");
            if (hasCopy) return new(new GameData().ToDict());
        }
        return GameDataHandler.GetData();
    }

    /// <summary>Without those that may be out of date, since they can be made again from their slots.</summary>
    public static DictionaryExtended GetDataSaves()
    {
        try
        {
            if (SaveFile.Summaries.Read(info => new GameData().FromDictSaves(info)) is not { } content) return GameDataHandler.GetData();
            return content.IsWhole ? content.Info : WithoutSlots(content.Info);
        }
        catch (InvalidDataException error)
        {
            D.Exception(error);
            return WithoutSlots(GameDataHandler.GetData());
        }
    }

    static DictionaryExtended WithoutSlots(DictionaryExtended info)
    {
        foreach (var (slot, _) in SaveFile.Slots()) info.Get<Dictionary<string, object?>>("saveData")?.Remove(slot.ToString(CultureInfo.InvariantCulture));
        return info;
    }
}
