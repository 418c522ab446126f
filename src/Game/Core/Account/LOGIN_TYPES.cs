namespace KRVBase;

/// <summary>How the account signs in; NAN is not signed in.</summary>
public enum LOGIN_TYPES { GUEST = 0, EMAIL_REGISTER = 1, FB = 2, EMAIL = 3, NAN = 1000 }

public static class LoginTypes
{
    /// <summary>The account can be opened from other devices too.</summary>
    public static bool IsShared(this LOGIN_TYPES type) => type is LOGIN_TYPES.EMAIL or LOGIN_TYPES.FB;
}
