using System.Text.Json;

namespace Fallowmere.Server;

/// <summary>Where the game finds the world outside, from "settings/server.json".</summary>
/// <param name="Game">Empty: the server inside the program answers.</param>
/// <param name="News">Ends with a slash. Empty: that of the game server.</param>
/// <param name="Store">The page with newer versions of the game; may be empty.</param>
/// <param name="Social">Players may sign in through a social network.</param>
public sealed record ServerAddresses(string Game, string News, string Store, bool Social = false)
{
    /// <summary>Of the server inside the program.</summary>
    public const string Inside = "inside://server";

    static ServerAddresses? current;

    static ServerAddresses() => RunState.OnReset(() => current = null);

    /// <summary>Read at first use, unless set before.</summary>
    public static ServerAddresses Current
    {
        get => current ??= Load(Path.Combine(GameLoop.Current.Host.StreamingAssetsFolder, "settings/server.json"));
        set => current = value;
    }

    public bool IsInside => Game == "";

    /// <summary>The server inside the program keeps its files beside the player's saves: in this folder, and there by their kind.</summary>
    public const string InsideFolder = "LocalServer", Saves = "saves", Reports = "reports";

    /// <summary>Where on this computer files of this kind lie. Null while the server is elsewhere.</summary>
    public string? FolderHere(string kind) => IsInside ? Path.Combine(GameLoop.Current.Host.PersistentFolder, InsideFolder, kind) : null;

    /// <summary>Every path of an endpoint follows it.</summary>
    public string Base => IsInside ? Inside : Game.TrimEnd('/');

    public static ServerAddresses Load(string file) =>
        JsonSerializer.Deserialize<ServerAddresses>(File.ReadAllText(file)) ?? throw new InvalidDataException($"{file} is empty");
}
