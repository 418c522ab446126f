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
            if (SaveFile.Record.Read() is { } info) return new(info);
        }
        catch (InvalidDataException error)
        {
            D.Exception(error);
            if (hasCopy) return new(new GameData().ToDict());
        }
        return GameDataHandler.GetData();
    }

    public static DictionaryExtended GetDataSaves()
    {
        try
        {
            if (SaveFile.Summaries.Read() is { } info) return new(info);
        }
        catch (InvalidDataException error)
        {
            D.Exception(error);
        }
        return GameDataHandler.GetData();
    }
}
