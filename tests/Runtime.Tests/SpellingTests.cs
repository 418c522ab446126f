namespace Fallowmere.Runtime.Tests;

public sealed class SpellingTests
{
    [Theory]
    [InlineData("Markte", " (did you mean 'Market'?)")]
    [InlineData("Kitchen", "")]
    [InlineData("ox", "")]   // an empty name is near, and no help
    public void Only_a_name_is_what_somebody_meant(string written, string told) => Assert.Equal(told, Spelling.Closest(written, ["", "Market", "Tavern"]));
}
