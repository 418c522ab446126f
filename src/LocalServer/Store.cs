using System.Text.Json;
using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.LocalServer;

/// <summary>
/// Keeps the server's state on the disk. A change is there as a whole before anybody hears of it, or not at all, also when the machine
/// stops in the middle.
/// </summary>
sealed class Store(string folder)
{
    static readonly KeyPair Keys = KeyPair.Login;

    /// <summary>What lacks a value is damaged, and not to be found out in the middle of a question.</summary>
    static readonly JsonSerializerOptions Strict = new() { RespectNullableAnnotations = true };

    // Sealed, since it holds what opens the accounts.
    readonly SaveFile file = new(Path.Combine(folder, "state"),
        new(json => Keys.Cipher.Encrypt(json), text => Keys.Cipher.Decrypt(Convert.FromBase64String(text))));
    readonly Lock gate = new();
    ServerState? state;

    /// <summary>The state after the last change, as text.</summary>
    string settled = "";
    bool isKept = true;

    /// <param name="mustLast">Or nothing has happened. Otherwise a full disk keeps nobody out, and the next change is written with this one.</param>
    public T Change<T>(Func<ServerState, T> work, bool mustLast)
    {
        lock (gate)
        {
            try
            {
                var result = work(state ??= Read());
                string json = JsonSerializer.Serialize(state);
                if (json != settled || !isKept) Keep(json, mustLast && json != settled);
                settled = json;
                return result;
            }
            catch
            {
                state = settled == "" ? null : JsonSerializer.Deserialize<ServerState>(settled);
                throw;
            }
        }
    }

    void Keep(string json, bool mustLast)
    {
        try
        {
            file.Write(json);
            isKept = true;
        }
        catch (Exception error) when (!mustLast && error is IOException or UnauthorizedAccessException)
        {
            isKept = false;
            RuntimeConsole.Error($"The server cannot keep its state: {error.Message}");
        }
    }

    /// <summary>Of a damaged file a copy is kept, and the players begin here anew: their progress lies in their own saves.</summary>
    ServerState Read()
    {
        try
        {
            var found = file.Read(json => JsonSerializer.Deserialize<ServerState>(json, Strict)!);   // "null" is never written
            settled = found is null ? "" : JsonSerializer.Serialize(found);
            return found ?? new();
        }
        catch (InvalidDataException error)
        {
            RuntimeConsole.Error(error.Message);
            return new();
        }
    }
}
