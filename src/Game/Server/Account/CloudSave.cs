using System.Text.Json;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>A game as the server keeps it: the account-wide record and the autosave, if there is one yet.</summary>
public sealed record CloudSave(Table Record, Table? Game)
{
    /// <summary>The running game, with all that is still to be written.</summary>
    public static CloudSave Current()
    {
        var state = GameStateManager.Needed;
        state.FinishWrites();
        return new(state.GameData?.ToDict() ?? [], state.FindPlayer(GameConstants.GAME_AUTOSAVE_SAVE_SLOT)?.ToDict());
    }

    /// <summary>Each part sealed like a save file, with a bar between.</summary>
    /// <returns>To be called anywhere: the content has been taken already.</returns>
    public Func<string> Pack()
    {
        string record = Json.Write(Record), game = Json.Write(Game);
        return () => SaveFormat.Sealed.Pack(record) + "|" + SaveFormat.Sealed.Pack(game);
    }

    /// <summary>Null when it is not whole.</summary>
    public static CloudSave? Read(string text)
    {
        try
        {
            return text.Split('|') is [var record, var game] ? new(Json.Read(SaveFormat.Sealed.Unpack(record)), ReadGame(SaveFormat.Sealed.Unpack(game))) : null;
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or JsonException)
        {
            return null;
        }
    }

    static Table? ReadGame(string json) => json == "null" ? null : Json.Read(json);
}
