using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>What a heroine says to a gift.</summary>
/// <param name="_forResponseType">What she makes of it; DUPE for the same thing as the last time.</param>
/// <param name="_responseCondition">A line whose condition holds comes before those without one.</param>
public sealed record GiftResponsSet(GiftResponseTypes _forResponseType, string _expression, string _responseText, string _voFile, string _responseCondition)
{
    public const string Folder = "GiftResponses";

    /// <summary>Holds the class of the gift while conditions are tested.</summary>
    public const string VN_GIFT_VAR = "giftID";

    /// <summary>A line each, without a header, with tabs between the columns.</summary>
    public static List<GiftResponsSet> Parse(string text, Action<int, string> report)
    {
        List<GiftResponsSet> responses = [];
        foreach (var (row, cells) in CsvReader.Read(text, '\t', report))
            if (cells is not [var type, var expression, var words, var id, .. var rest])
                report(row, "an answer to a gift has 5 columns between tabs: reaction, expression, text, id, condition");
            else if (!int.TryParse(type, NumberStyles.Integer, CultureInfo.InvariantCulture, out int reaction) || !Enum.IsDefined((GiftResponseTypes)reaction))
                report(row, $"'{type}' is no reaction");
            else if (rest is [{ Length: > 0 } condition, ..] && MyParser.Read(condition, out string? mistake) is null) report(row, $"the condition cannot be read: {mistake}");
            else responses.Add(new((GiftResponseTypes)reaction, expression, words, id, rest.FirstOrDefault("")));
        return responses;
    }

    /// <summary>Of the lines for this reaction; failing those, one for a gift that leaves her cold. Null when she has nothing to say at all.</summary>
    public static GiftResponsSet? Choose(IReadOnlyList<GiftResponsSet> responses, GiftResponseTypes type, GiftResponseTypes behind, Func<string, bool> holds, Random chance)
    {
        foreach (var wanted in new[] { type, behind, GiftResponseTypes.NEUTRAL })
        {
            var special = responses.Where(line => line._forResponseType == wanted && line._responseCondition != "" && holds(line._responseCondition)).ToList();
            var plain = responses.Where(line => line._forResponseType == wanted && line._responseCondition == "").ToList();
            if (special.Count + plain.Count > 0) return chance.Pick(special.Count > 0 ? special : plain);
        }
        return null;
    }
}

/// <summary>What a gift is worth to a heroine.</summary>
public static class GiftRules
{
    const int BestTier = 3;

    /// <summary>By what she makes of it and by the tier of the item, which counts from 0.</summary>
    static readonly Dictionary<GiftResponseTypes, int[]> Increases = new()
    {
        [GiftResponseTypes.LEGENDARY] = [200, 200, 300, 400],   // begins a tier later
        [GiftResponseTypes.VERY_LOVE] = [40, 60, 80, 100],
        [GiftResponseTypes.LOVE] = [15, 17, 20, 25],
        [GiftResponseTypes.VERYLIKE] = [9, 11, 13, 15],
        [GiftResponseTypes.LIKE] = [4, 5, 6, 8],
        [GiftResponseTypes.NEUTRAL] = [1, 2, 3, 4],
        [GiftResponseTypes.SOMBER] = [1, 2, 3, 4],
    };

    /// <param name="isDupe">The same kind of thing again counts half.</param>
    /// <param name="multiplier">What the difficulty makes of all gains; a small one is made good here.</param>
    public static int Gain(GiftResponseTypes type, int tier, bool isDupe, float multiplier)
    {
        int gain = Increases.GetValueOrDefault(type)?[Math.Clamp(tier, 0, BestTier)] ?? 0;
        if (multiplier <= .5f) gain *= 2;
        return isDupe ? gain / 2 : gain;
    }
}
