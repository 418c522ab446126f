using Fallowmere.Core;
using Fallowmere.Vn;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>The account that the game belongs to.</summary>
public static class PlayerAccount
{
    public static int Gems => QLDataContainerManager.Instance?.Gems ?? 0;

    /// <summary>What an answer tells of the account besides the matter itself: the gems, what the server keeps of the player, the achievements that it has paid, and new letters.</summary>
    public static void Take(Fields answer)
    {
        if (QLDataContainerManager.Instance is not { } game) return;
        if (answer.Has("squire_data")) game.Server_SquireData.FromResponse(answer.Members, "squire_data");
        if (answer.Has("gems")) game.Server_SquireData.Gems = answer.Int("gems");
        foreach (var paid in answer.Parts("achievement_data"))
            if (paid.Text("transation_string").Split('/') is [_, var id, ..])
            {
                Record.SetAchievementUnlocked(id);
                Record.SetAchievementClaimed(id);
            }
        if (answer.List("presents").Any() || answer.List("global_presents").Any()) SquirePresentService.Instance?.ParseFromResponse(answer, own: "presents");
    }

    static GameData Record => GameStateManager.Needed.GameData ?? throw new InvalidOperationException("The account-wide record has not been read");

    /// <summary>The server knows who asks.</summary>
    public static bool IsSignedIn => GameStateManager.Instance?.m_GB_DEFAULT.session_token is not null;

    // ---- Whose game it is ----

    /// <summary>The game goes on as it is, under these keys.</summary>
    /// <param name="keys">As the server gives them at registration.</param>
    public static void Adopt(Fields keys)
    {
        Record.playerKey = GameStateManager.Needed.m_GB_DEFAULT.player_key = keys.Text("player_key");
        Record.RefreshToken = keys.Text("refresh_token");
        (Record.salt, Record.iv) = (keys.Text("encrypt_key"), keys.Text("iv_key"));
        Record.IsDirty = true;
        UtilityBinding.storePlayerKey(keys.Members);
    }

    /// <summary>To whom an address belongs that is not this player's: what opens his account, and where his game lies, if it does.</summary>
    public static (Fields Keys, string Link) Other(HttpTask refused)
    {
        var body = new Fields(Json.Read(refused.Response?.ResponseData ?? "{}"));
        Fields keys = body.Part("usr") ?? body, social = body.Part("third_pt") ?? new([]);
        if (!keys.Has("login_method") && social.Has("login_method")) keys.Members["login_method"] = social.Members["login_method"];
        return (keys, social.Text("save_link"));
    }

    /// <summary>The saves of another account are to take the place of these, which wait for their owner.</summary>
    public static void Exchange(Fields keys, CloudSave? save) => StateFolder.HandOver(new()
    {
        ["playerKey"] = keys.Text("player_key"), ["rTok"] = keys.Text("refresh_token"), ["salt"] = keys.Text("encrypt_key"), ["iv"] = keys.Text("iv_key"),
        ["loginType"] = keys.Int("login_method", (int)LOGIN_TYPES.EMAIL),
    }, save);

    // ---- Signing in ----

    /// <summary>Takes over what the server tells at a sign-in. Raises before anything has changed when something is missing.</summary>
    public static void Begin(Fields answer)
    {
        foreach (string name in (string[])["player_key", "session_token", "refresh_token", "squire_data", "game_constants"])
            if (!answer.Has(name)) throw new InvalidDataException($"The answer to the sign-in has no '{name}'");
        var client = GameStateManager.Needed.m_GB_DEFAULT;
        (Record.playerKey, Record.RefreshToken) = (answer.Text("player_key"), answer.Text("refresh_token"));
        (client.player_key, client.session_token) = (Record.playerKey, answer.Text("session_token"));
        if (answer.Has("login_method")) Record.LoginType = (LOGIN_TYPES)answer.Int("login_method");
        Record.email = answer.Text("email");

        Take(answer);
        GameData.isMenuExclamationActive = GameData.isQuestExclamationActive;
        GameConstants.UpdateValuesFromServer((Table)answer.Members["game_constants"]!);   // there, as seen above
        GameBundlesHandler.ParseBundlesFromRespons(answer.Parts("asset_metas"));
        ChoicesListService.ParseChoiceDataFromResponse(answer.Parts("choice_data"));
        ChoicesListService.ParseBoughtChoicesFromResponse(answer.Parts("bought_choices"));
        if (answer.Part("presents") is { } letters) SquirePresentService.Instance?.ParseFromResponse(letters);
        Record.IsDirty = true;
    }
}
