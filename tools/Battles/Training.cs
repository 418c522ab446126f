namespace Fallowmere.Battles;

/// <summary>What a squire can do when he comes to a stage: about one more each week, and some training on most days.</summary>
public static class Training
{
    public static (int Strength, int Intelligence, int Charisma) By(int stage) => stage switch
    {
        < 2 => (1, 1, 1), 2 => (2, 1, 1), 3 => (2, 2, 2), 4 => (3, 2, 2), 5 => (3, 3, 3), 6 => (4, 3, 4), 7 => (4, 4, 4), 8 => (5, 4, 5),
        9 => (5, 5, 5), 10 => (6, 5, 5), 11 => (6, 6, 6), 12 => (7, 6, 6), 13 => (7, 6, 7), 14 => (7, 7, 7), _ => (8, 8, 8),
    };
}
