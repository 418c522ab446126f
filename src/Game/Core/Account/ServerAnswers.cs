namespace Fallowmere.Core;

// The names are the keys of the server's JSON.

/// <summary>An error told by the server, or by the client itself with a code below 0.</summary>
public sealed record ErrorResponse(int code, string message);

/// <summary>The answer to a sign-in. Never to be logged.</summary>
public sealed record SessionResponse(string player_key, string session_token, string dlc_token, string refresh_token)
{
    public override string ToString() => nameof(SessionResponse);   // a record would print its fields
}
