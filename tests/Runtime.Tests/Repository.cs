namespace Fallowmere.Runtime.Tests;

/// <summary>The repository that the tests were built in, for tests with the game's own fonts and sounds.</summary>
static class Repository
{
    public static readonly string Root = Find(AppContext.BaseDirectory);

    static string Find(string folder) => File.Exists(Path.Combine(folder, "Fallowmere.slnx")) ? folder
        : Find(Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("No repository above the tests"));
}
