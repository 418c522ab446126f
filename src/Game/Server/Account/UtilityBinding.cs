using System.Text.Json;
using Fallowmere.Core;

namespace KRVBase;

/// <summary>
/// What opens the player's account, kept beside the saves too. A device whose record is lost or damaged finds its account again.
/// </summary>
public static class UtilityBinding
{
    const string Entry = "tokens+KEY";

    public static void storePlayerKey(Dictionary<string, object?> keys)
    {
        Preferences.Current.SetText(Entry, EncryptionExtensions.Encrypt(Json.Write(keys)));
        Preferences.Current.SaveWithCopy();
    }

    /// <summary>Null when there is none.</summary>
    public static Dictionary<string, object?>? getPlayerKey()
    {
        try
        {
            return Preferences.Current.GetText(Entry) is { Length: > 0 } kept ? Json.Read(EncryptionExtensions.Decrypt(kept)) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static void deletePlayerKey()
    {
        Preferences.Current.Delete(Entry);
        Preferences.Current.SaveWithCopy();
    }
}
