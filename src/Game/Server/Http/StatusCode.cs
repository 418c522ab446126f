namespace KRVBase;

/// <summary>How the game server answers. Below 0 the client itself tells that no answer came.</summary>
public enum StatusCode
{
    NO_NETWORK = -2, UNKNOWN = -1, SUCCESS = 0,
    BAD_PARAMETER = 10, MISSING_CHECKSUM = 13, CHECKSUM_MISSMATCH = 15, WRONG_BODY = 16, MISSING_PLAYER_KEY = 21, INVALID_SESSION_TOKEN = 28,
    LOGIN_FAIL = 102, SESSION_EXPIRED = 109, WRONG_REFRESH_TOKEN = 110,
    NOT_ENOUGH_GEMS = 800, NO_ENERGY_ADS = 806, INBOX_MSG_ALREADY_CLAIMED = 904,
    INVALID_FB_TOKEN = 1000, THIRD_PARTY_DIFFERENT_ID = 1002, UPDATED_SAVE_FOUND = 1004, EMAIL_ON_ANOTHER_DEVICE = 2000,
    UNKNOW_ERROR = 9999,

    /// <summary>The server's disk is full or cannot be written, so it has done nothing. Where it is part of the game, that is the player's.</summary>
    DISK_FAILURE = 9998,
}
