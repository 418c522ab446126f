/*
 * Starts a headless host and gives tests access to the files in its save folder by the part of
 * their name after "gameState", so that "3.bak" means gameState3.bak.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

/// <summary>The saves of a game of the test's own, without any scene.</summary>
public sealed class SaveFolder : IDisposable
{
    readonly HeadlessHost host = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

    public string this[string name] => LocalPath.GameStatePath + "gameState" + name;

    /// <summary>
    /// Empty until the folder exists, and sorted so that tests can compare whole lists.
    /// </summary>
    public string[] Names => Directory.Exists(LocalPath.GameStatePath)
        ? [.. Directory.GetFiles(LocalPath.GameStatePath).Select(file => Path.GetFileName(file)["gameState".Length..]).Order(StringComparer.Ordinal)]
        : [];

    public void Frames(int count) => host.Frames(count);

    public void Damage(string name)
    {
        // Half the bytes stay, so the file exists but cannot be unpacked.
        byte[] bytes = File.ReadAllBytes(this[name]);
        File.WriteAllBytes(this[name], bytes[..(bytes.Length / 2)]);
    }

    public void Dispose() => host.Dispose();
}
