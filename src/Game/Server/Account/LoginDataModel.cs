using KRVBase;

namespace Fallowmere.Server;

/// <summary>How the player wants to come in.</summary>
/// <param name="IsNewAccount">He has just made it: whoever was a guest until now goes on with his games there.</param>
public sealed record LoginDataModel(LOGIN_TYPES LoginType, string RefreshToken = "", string UserEmail = "", string UserPass = "", FBVars? Social = null, bool IsNewAccount = false)
{
    public static LoginDataModel Guest() => new(LOGIN_TYPES.GUEST);
    public static LoginDataModel EmailLogin(string email, string password) => new(LOGIN_TYPES.EMAIL, UserEmail: email, UserPass: password);
    public static LoginDataModel EmailRegister(string email, string password) => new(LOGIN_TYPES.EMAIL_REGISTER, UserEmail: email, UserPass: password);

    public static LoginDataModel FB_Login(FBVars social) => new(LOGIN_TYPES.FB, UserEmail: social.Email, Social: social);

    /// <summary>There is no push service that could have given one.</summary>
    public const string DeviceToken = "Not Phone";

    /// <summary>As the fields of a question.</summary>
    public List<(string Name, object? Value)> AppendLoginPayload()
    {
        var fields = new List<(string, object?)> { ("login_type", (int)LoginType), ("guid", GameLoop.Current.Host.DeviceId) };
        if (RefreshToken != "") fields.Add(("refresh_token", RefreshToken));
        if (LoginType is LOGIN_TYPES.EMAIL or LOGIN_TYPES.EMAIL_REGISTER) fields.AddRange([("user_email", UserEmail), ("user_pass", UserPass)]);
        if (Social is not null) fields.AddRange([("fb_tok", Social.AccessToken), ("fb_id", Social.UserId), ("fb_email", Social.Email)]);
        fields.Add(("device_token", DeviceToken));
        return fields;
    }

    public override string ToString() => $"{LoginType}";   // a record would print its fields
}
