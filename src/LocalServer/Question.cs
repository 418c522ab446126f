using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

/// <summary>The server says no, and nothing has changed.</summary>
public sealed class Refusal(StatusCode code, string message) : Exception(message)
{
    public StatusCode Code => code;

    /// <summary>Goes along with the error.</summary>
    public IReadOnlyDictionary<string, object?> More { get; init; } = new Dictionary<string, object?>();
}

/// <summary>What a handler works on. All changes of the state are kept together when it returns, and forgotten when it raises.</summary>
/// <param name="Account">Who asks; an empty one for strangers.</param>
/// <param name="Fields">Checked against the table of endpoints.</param>
/// <param name="Now">In Unix seconds.</param>
/// <param name="Proof">Empty without a password.</param>
public sealed record Question(LocalGameServer Server, ServerState State, Account Account, Fields Fields, long Now, PasswordProof Proof);

/// <summary>What a password has become, in Base64. With the salt of its address it can be compared.</summary>
public readonly record struct PasswordProof(string Salt, string Hash);
