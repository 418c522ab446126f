using System.Globalization;
using System.Text.Json;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>A game as the server keeps it: the account-wide record and the autosave, if there is one yet.</summary>
public sealed record CloudSave(Table Record, Table? Game)
{
    /// <summary>When it was stored, by the server's clock in Unix seconds; 0 when nobody knows.</summary>
    public long Time => TimeOf(Record.GetValueOrDefault("server_time") as string);

    public static long TimeOf(string? text) => long.TryParse(text, CultureInfo.InvariantCulture, out long time) ? time : 0;

    /// <summary>The running game, with all that is still to be written.</summary>
    public static CloudSave Current()
    {
        var state = GameStateManager.Needed;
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
        catch (Exception error) when (error is FormatException or InvalidDataException or JsonException or InvalidCastException)
        {
            return null;
        }
    }

    static Table? ReadGame(string json)
    {
        if (json == "null") return null;
        var game = Json.Read(json);
        new GamePlayer().FromDict(new(game));   // raises for what is none
        return game;
    }
}
