namespace Fallowmere.Vn;

/// <summary>What scripts may name. The content build tells them, so that it can find what is misspelt; a missing list is not checked.</summary>
public sealed record StoryNames
{
    public IReadOnlySet<string>? Speakers { get; init; }
    public IReadOnlySet<string>? Backgrounds { get; init; }
    public IReadOnlySet<string>? Expressions { get; init; }

    /// <summary>Speaker "/" body.</summary>
    public IReadOnlySet<string>? Bodies { get; init; }
    public IReadOnlySet<string>? Emotes { get; init; }
    public IReadOnlySet<string>? Positions { get; init; }
    public IReadOnlySet<string>? Items { get; init; }

    /// <summary>The numbers of the achievements.</summary>
    public IReadOnlySet<string>? Medals { get; init; }

    /// <summary>Bundle "/" name.</summary>
    public IReadOnlySet<string>? Pictures { get; init; }
    public IReadOnlySet<string>? Music { get; init; }
    public IReadOnlySet<string>? Sounds { get; init; }

    /// <summary>Whether there is room in the box for a line.</summary>
    public Func<string, bool>? Fits { get; init; }
}
