namespace Fallowmere.Vn;

/// <summary>
/// Makes a command available to story scripts: a row that begins with the key becomes one. Nothing else is needed to register it.
/// </summary>
/// <param name="parseKey">The word in column 0, exactly so.</param>
/// <param name="columns">The fewest fields that a row must have, the key included.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class KRVExtensionParseCallAttribute(string parseKey, int columns = 1) : Attribute
{
    public string ParseKey => parseKey;
    public int Columns => columns;
}
