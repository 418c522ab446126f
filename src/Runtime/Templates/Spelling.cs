/*
 * Suggests the known name with the fewest single-letter edits, ignoring case, for use at the end
 * of an error message.
 */
namespace Fallowmere.Runtime;

/// <summary>Finds what somebody probably meant.</summary>
public static class Spelling
{
    /// <summary>" (did you mean 'X'?)", or nothing when no name is near.</summary>
    public static string Closest(string name, IEnumerable<string> known)
    {
        // A third of the length, but at least 2: "Speed" allows 2 edits, a name of 12 letters 4.
        // The distance is never below the difference in length, so the filter loses no near name.
        int near = Math.Max(2, name.Length / 3);
        var (best, distance) = known.Where(candidate => candidate != "" && Math.Abs(candidate.Length - name.Length) <= near)   // the others need not be compared
            .Select(candidate => (candidate, Distance(name, candidate))).DefaultIfEmpty(("", int.MaxValue)).MinBy(pair => pair.Item2);
        return distance <= near ? $" (did you mean '{best}'?)" : "";
    }

    static int Distance(string a, string b)
    {
        // One row of the edit table is enough: row[j] holds the edits from the first i letters of
        // a to the first j of b.
        var row = new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++) row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                // The right side is read before anything is assigned, so diagonal receives the old
                // row[j] for the next column.
                int cost = char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1;
                (diagonal, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, diagonal + cost));
            }
        }
        return row[^1];
    }
}
