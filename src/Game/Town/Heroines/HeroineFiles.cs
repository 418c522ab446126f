namespace Fallowmere.Town;

/// <summary>Where writers keep what belongs to a heroine.</summary>
/// <param name="Name">Her tables and variables begin with it.</param>
/// <param name="Stories">The folder of her scenes.</param>
public sealed record HeroineFiles(string Name, string Stories)
{
    static readonly HeroineFiles[] All = [new("rozy", "Farmer"), new("beatrice", "Princess"), new("giselle", "Nurse"), new("vel", "Warrior"), new("ruzaru", "Handmaiden")];

    public static HeroineFiles Of(Girls girl) => All[(int)girl];

    public string Greetings => Name + "Greets";
    public string GreetingsAgain => Name + "GreetsAgain";
    public string Gifts => Name + "Gifts";
}
