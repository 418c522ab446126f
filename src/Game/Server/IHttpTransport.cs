namespace KRVBase;

/// <summary>Carries requests to a game server. The answers come in a later frame.</summary>
public interface IHttpTransport
{
    void Send(string path, Dictionary<string, object?> parameters, Action<HttpResponse> answer);

    /// <summary>Lays a text down at a link that the server has given.</summary>
    void Put(string link, string text, Action<HttpResponse> answer);
}
