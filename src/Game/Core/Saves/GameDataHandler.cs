using KRVBase;

namespace Fallowmere.Core;

/// <summary>Reads the one file that earlier versions kept the global record and the slot summaries in.</summary>
public static class GameDataHandler
{
    /// <summary>An empty record when there is no such file, or none that can be read.</summary>
    public static DictionaryExtended GetData()
    {
        try
        {
            if (SaveFile.OlderRecord.Read(GameData.Check) is { } content) return content.Info;
        }
        catch (InvalidDataException error)
        {
            D.Exception(error);
        }
        return new(new GameData().ToDict());
    }
}
