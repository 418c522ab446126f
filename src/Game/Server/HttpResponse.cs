namespace KRVBase;

/// <summary>What the game server has answered: 0 and a JSON text, or what went wrong.</summary>
public sealed record HttpResponse(int Status, string Message, string ResponseData = "")
{
    public static readonly HttpResponse NoServer = new(-2, "No server");

    public bool IsSuccess => Status == 0;

    /// <summary>Without the text, which may hold the keys of an account.</summary>
    public override string ToString() => $"{Status} {Message}";
}
