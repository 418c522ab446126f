using Fallowmere.Server;

namespace KRVBase;

/// <summary>What has come of a request.</summary>
public sealed class HttpResponse(StatusCode status, string message = "")
{
    public StatusCode Status { get; set; } = status;
    public string Message { get; set; } = message;

    /// <summary>The server's clock in Unix seconds; 0 when it has not told it.</summary>
    public long Time { get; init; }

    /// <summary>The answer's own text. It may hold the keys of an account.</summary>
    public string ResponseData { get; set; } = "";

    /// <summary>The part for the caller, under his keys.</summary>
    public string? call_data { get; init; }

    public bool IsSuccess => Status == StatusCode.SUCCESS;

    /// <summary>The text for the caller; "ERROR" when it has been changed on its way.</summary>
    /// <param name="isLoginResponse">Registration is answered before the player has keys of his own.</param>
    public string GetDecodedResponse(bool isLoginResponse)
    {
        if (Time != 0) KRVBaseUtilities.ServerTimeDiff = (int)(KRVBaseUtilities.CurrentTimeStamp - Time);
        var keys = isLoginResponse ? KeyPair.Login : HttpTask.PlayerKeys;
        return keys?.Cipher.Decrypt(Convert.FromBase64String(call_data ?? "")) ?? "ERROR";
    }

    public override string ToString() => $"{(int)Status} {Status}: {Message}";
}
