using System.Globalization;
using Fallowmere.Core;
using Plotwick;

namespace Fallowmere.Live;

/// <summary>When the merchant says something. The tables hold the numbers.</summary>
public enum SERENA_RESPONSE_TYPES { GREETING, BUY, BYE, DESCRIPTION, SELL, OFFER }

/// <summary>A line of the merchant.</summary>
/// <param name="TargetId">Of a description or an offer: the item, or its class. They never share a number.</param>
/// <param name="VaFile">The id of the line, for voice and translations.</param>
public sealed record SerenaResponse(SERENA_RESPONSE_TYPES ResponseType, string ResponseExpression, string ResponseText, int TargetId, string VaFile)
{
    public const string Folder = "Shop";

    /// <summary>Answers to what happens; what she says of a ware; what she makes of a thing that the squire wants to sell.</summary>
    const string Responses = "Responses", Descriptions = "Descriptions", Offers = "Offers";

    /// <summary>As the player reads it.</summary>
    public string Text => StringSubstituter.Substitute(Say.Translated(ResponseText, VaFile));

    /// <summary>A header, then a line each: type or target, expression, text, id, with "#" between them.</summary>
    /// <param name="table">Tells what the first column is.</param>
    public static List<SerenaResponse> ParseResponses(string table, string text, Action<int, string> report)
    {
        List<SerenaResponse> responses = [];
        foreach (var (row, cells) in CsvReader.Read(text, '#', report).Where(row => row.Line > 1))
            if (cells is not [var first, var expression, var words, var id]) report(row, "a line of the merchant has 4 columns between '#': type or item, expression, text, id");
            else if (!int.TryParse(first, CultureInfo.InvariantCulture, out int number)) report(row, $"'{first}' is no number");
            else responses.Add(table switch
            {
                Descriptions => new(SERENA_RESPONSE_TYPES.DESCRIPTION, expression, words, number, id),
                Offers => new(SERENA_RESPONSE_TYPES.OFFER, expression, words, number, id),
                _ => new((SERENA_RESPONSE_TYPES)number, expression, words, 0, id),
            });
        return responses;
    }

    public static List<SerenaResponse> LoadAll() => [.. new[] { Responses, Descriptions, Offers }.SelectMany(table =>
        ParseResponses(table, AssetService.Instance?.GetEncryptedFileData(Folder, table) ?? "", (row, problem) => RuntimeConsole.Error($"{table}, row {row}: {problem}")))];
}
