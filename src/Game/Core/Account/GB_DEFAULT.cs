/*
 * Builds a new block of request fields at each call, so the time in it is that of the call and
 * adding to the result does not change this object. The account and server fields join only once
 * they are set.
 */
using KRVBase;

namespace Fallowmere.Core;

/// <summary>The facts about this client that open every request to the server.</summary>
public sealed class GB_DEFAULT
{
    const byte DeviceType = 2, Language = 0;

    /// <summary>Null before sign-in. Neither must reach a log.</summary>
    public string? player_key, session_token;

    public string? server_identifier;

    public Dictionary<string, object?> toDictionary()
    {
        var block = new Dictionary<string, object?>
        {
            ["device_type"] = DeviceType,
            ["language"] = Language,
            ["device_token"] = GameLoop.Current.Host.DeviceId,
            ["client_time"] = KRVBaseUtilities.CurrentTimeStamp,
            ["publisher_id"] = null,
            ["account_type"] = null,
            ["client_version"] = GameData.GAME_VERSION,
        };
        // The key alone decides: a token without a key is left out, and a key without a token puts
        // in session_token as null.
        if (player_key is not null)
        {
            block["player_key"] = player_key;
            block["session_token"] = session_token;
        }
        if (server_identifier is not null) block["server_identifier"] = server_identifier;
        return block;
    }
}
