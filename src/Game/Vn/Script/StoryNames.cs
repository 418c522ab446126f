using Plotwick;

namespace Fallowmere.Vn;

/// <summary>What scripts may name, so that the content build and the list of mods can find what is misspelt; a missing list is not checked.</summary>
public sealed record StoryNames
{
    public IReadOnlySet<string>? Speakers { get; init; }
    public IReadOnlySet<string>? Backgrounds { get; init; }

    /// <summary>Speaker "/" expression, or body.</summary>
    public IReadOnlySet<string>? Expressions { get; init; }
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

    /// <summary>The people, where they may stand, and the box for what they say.</summary>
    /// <param name="faces">The list of expressions in a bundle, which may have to be fetched yet. Who has none is drawn whole.</param>
    public static StoryNames Of(TemplateLibrary templates, Func<string, string?> faces)
    {
        var cast = templates.Find("Vn/Cast");
        HashSet<string>? OfEverybody(Func<SplitCharacter, IEnumerable<string>> names) =>
            cast?.GetAllInChildren<SplitCharacter>(includeInactive: true).SelectMany(person => names(person).Select(name => $"{person.Name}/{name}")).ToHashSet();
        return new()
        {
            Speakers = cast?.Children.Select(speaker => speaker.Name).ToHashSet(),
            Expressions = OfEverybody(person => faces(person.Picture.bundle) is { } list ? ExpressionSet.Parse(list).Select(set => set.ExpressionName) : person.bodies),
            Bodies = OfEverybody(person => person.bodies),
            Emotes = cast?.GetAllInChildren<CharacterPicture>(includeInactive: true).SelectMany(person => person.parts)
                .Where(part => part.isEmote).Select(part => part.name).ToHashSet(StringComparer.OrdinalIgnoreCase),
            Positions = templates.Find("Vn/Stage")?.GetInChildren<Stage>(includeInactive: true)?.positions?.Children
                .Select(place => place.Name).ToHashSet(StringComparer.OrdinalIgnoreCase),
            Fits = RoomInBox(templates),
        };
    }

    /// <summary>Asks the label of the dialogue box itself, at the smallest size that it takes.</summary>
    static Func<string, bool>? RoomInBox(TemplateLibrary templates)
    {
        const int SurelyFits = 150;   // letters, of any language
        if (templates.Find("Vn/Box")?.Copy(active: false) is not { } box || box.Find("Text")?.Get<Label>() is not { } label) return null;
        label.FontSize = label.MinSize;
        label.BestFit = false;
        return line =>
        {
            if (line.Length < SurelyFits) return true;
            label.Text = TextTagParser.ToMarkup(line);
            return label.Measure(label.Rect.Width).Y <= label.Rect.Height;
        };
    }
}
