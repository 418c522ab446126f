using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>Signs the player in, between loading and title.</summary>
public sealed class SignIn : Component, IStartupStep
{
    /// <summary>The server knows who asks.</summary>
    public static bool IsDone => GameStateManager.Instance?.m_GB_DEFAULT.session_token is not null;

    public IEnumerator<Wait> Run() => AsGuest();

    /// <summary>Without asking anything: with the account that the game has, or a new one.</summary>
    public static IEnumerator<Wait> AsGuest()
    {
        var record = GameUtility.GetGameData() ?? throw new InvalidOperationException("The account-wide record has not been read");
        var login = new LoginDataModel(LOGIN_TYPES.GUEST);
        if (string.IsNullOrEmpty(record.playerKey))
        {
            var register = ServerService.Register(0, login);
            yield return register.UntilDone;
            if (register.Answer is not { } keys) yield break;
            PlayerAccount.Adopt(keys);
            record.LoginType = LOGIN_TYPES.GUEST;
        }
        GameStateManager.Instance!.m_GB_DEFAULT.player_key = record.playerKey;   // it holds the record
        var call = ServerService.Login(login with { RefreshToken = record.RefreshToken ?? "" });
        yield return call.UntilDone;
        if (call.Answer is { } answer) PlayerAccount.Begin(answer);
    }
}
