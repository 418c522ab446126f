using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>How a speaker appears in a box.</summary>
[Authored]
public sealed class AssignedCharacterObj
{
    /// <summary>Of the object that scripts name, and of the ribbon's picture.</summary>
    public string name = "";
    public Girls girlID = Girls.NOTGIRL;

    /// <summary>Of the blips while words appear.</summary>
    public float pitch = 1;
}

/// <summary>All of them, on the box itself.</summary>
public sealed class SpeakerLooks : Component
{
    public List<AssignedCharacterObj> speakers = [];

    public AssignedCharacterObj? Find(string? name) => speakers.Find(look => look.name == name);
    public AssignedCharacterObj? Find(Girls girl) => girl == Girls.NOTGIRL ? null : speakers.Find(look => look.girlID == girl);
}
