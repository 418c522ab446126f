namespace KRVBase;

/// <summary>How the account signs in; NAN is not signed in.</summary>
public enum LOGIN_TYPES { GUEST = 0, EMAIL_REGISTER = 1, FB = 2, EMAIL = 3, NAN = 1000 }
