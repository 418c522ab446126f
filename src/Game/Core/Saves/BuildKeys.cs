using System.Text.Json;

namespace Fallowmere.Core;

/// <summary>
/// The secrets of one build, from "settings/keys.json". Game, content builder and local server must hold the same
/// ones: with others, saves and data tables cannot be read. Never log them.
/// </summary>
public sealed record BuildKeys(string SecurityKey, string SECURITY_SALT, string ENCRYPT_SALT, string ENCRYPT_IV)
{
    /// <summary>Where the file lies below the content folder and below the streaming assets.</summary>
    public const string FileName = "settings/keys.json";

    static BuildKeys? current;

    /// <summary>Read from the streaming assets at first use, unless set before.</summary>
    public static BuildKeys Current
    {
        get => current ??= Load(Path.Combine(GameLoop.Current.Host.StreamingAssetsFolder, FileName));
        set => current = value;
    }

    /// <summary>The first use of the ciphers takes as long as opening a window: done on another thread meanwhile, it costs nothing.</summary>
    public static void Wake(string content)
    {
        try
        {
            Current = Load(Path.Combine(content, FileName));
            KRVBase.KRVBaseUtilities.DecryptVNScenes(KRVBase.KRVBaseUtilities.EncryptVNScenes(""));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            RuntimeConsole.Error(error.Message);   // the start comes to it too, and can tell the player
        }
    }

    public static BuildKeys Load(string path)
    {
        BuildKeys? keys = JsonSerializer.Deserialize<BuildKeys>(File.ReadAllText(path));
        if (keys is not { SecurityKey.Length: 64, SECURITY_SALT.Length: 75, ENCRYPT_SALT.Length: 44, ENCRYPT_IV.Length: 24 })
            throw new InvalidDataException($"{path} lacks a key, or one has the wrong length");
        return keys;
    }

    // A record prints its fields; these must not reach a log.
    public override string ToString() => nameof(BuildKeys);
}
