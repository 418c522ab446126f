namespace Fallowmere.Core;

/// <summary>The data tables of the game: "content/tables/ItemData.xml" holds one <c>ItemData</c>, and so with all others.</summary>
public static class DataTables
{
    /// <summary>Raises, with the table's name and line, when it is missing or wrong.</summary>
    /// <param name="folder">"Textfiles" for those that lie in no folder of their own.</param>
    /// <param name="name">By default that of the record.</param>
    public static T Read<T>(string folder = "Textfiles", string? name = null)
    {
        name ??= typeof(T).Name;
        string text = AssetService.Instance?.GetEncryptedFileData(folder, name) ?? throw new FileNotFoundException($"There is no table {folder}/{name}");
        try
        {
            return TableReader.Read<T>(text);
        }
        catch (Exception error) when (error is FormatException or System.Xml.XmlException)
        {
            throw new InvalidDataException($"{folder}/{name}: {error.Message}", error);
        }
    }
}
