namespace KRVBase;

/// <summary>Carries a request to a game server. The answer comes in a later frame.</summary>
public interface IHttpTransport
{
    void Send(string path, Dictionary<string, object?> parameters, Action<HttpResponse> answer);
}
