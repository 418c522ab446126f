/*
 * Opens accounts by refresh token, by address and password, or by a social token, and answers with
 * what the game needs to go on. Register hands out the keys of an account; LogIn and Session then
 * take its token and end in Welcome. Check turns a request into stored Credentials, whose
 * PlayerKey leads to the account, and Bind sets that link. Prove must have run before the handler,
 * because registering and checking a password use only question.Proof. Changes go into
 * question.State and are dropped when a Refusal is thrown.
 */
using System.Security.Cryptography;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Who comes as a guest gets an account at once; an address with a password opens the same account anywhere.</summary>
static class SignIn
{
    /// <summary>
    /// The rounds are not stored beside the hash, so another number here would make the saved
    /// passwords fail.
    /// </summary>
    const int Rounds = 600_000, LongestPassword = 200;

    public static Table Register(Question question)
    {
        var fields = question.Fields;
        switch ((LOGIN_TYPES)fields.Int("login_type"))
        {
            case LOGIN_TYPES.GUEST:
                return Keys(question, Create(question, LOGIN_TYPES.GUEST));
            case LOGIN_TYPES.EMAIL_REGISTER:
                // Only the address is stored here, without a player; the first sign-in with it
                // creates or binds the account.
                CreateCredentials(question);
                return [];
            case LOGIN_TYPES.EMAIL or LOGIN_TYPES.FB:
                var credentials = Check(question);
                var account = question.State.Accounts.GetValueOrDefault(credentials.PlayerKey);
                // The credentials are good but lead to no account: a new one is made as a guest,
                // and Bind then replaces its login type.
                if (account is null) Bind(question, credentials, account = Create(question, LOGIN_TYPES.GUEST));
                var answer = Keys(question, account);
                if (CloudSaves.GiveDownloadLink(question.Server, account) is { } link) answer["link"] = link;
                return answer;
            default:
                throw new Refusal(StatusCode.BAD_PARAMETER, "No such way to sign in");
        }
    }

    public static Table LogIn(Question question)
    {
        var account = FindOrCreate(question);
        if (((LOGIN_TYPES)question.Fields.Int("login_type")).IsShared())
        {
            var credentials = Check(question);
            // Only an account that still exists stands in the way. Credentials that lead nowhere,
            // or already here, are bound to the asking player.
            if (credentials.PlayerKey != account.PlayerKey && question.State.Accounts.GetValueOrDefault(credentials.PlayerKey) is { } other)
                throw new Refusal(StatusCode.THIRD_PARTY_DIFFERENT_ID, "This belongs to another player") { More = Introduce(question, other) };
            Bind(question, credentials, account);
        }
        // An equal time passes, and without a link the sign-in goes on despite the newer save. The
        // refusal also undoes a Bind made just above.
        if (account.SaveTime > question.Fields.Long("save_time") && CloudSaves.GiveDownloadLink(question.Server, account) is { } link)
            throw new Refusal(StatusCode.UPDATED_SAVE_FOUND, "There is a newer save") { More = new Table { ["link"] = link } };
        return Welcome(question, account);
    }

    public static Table Session(Question question) => Welcome(question, FindOrCreate(question));

    /// <summary>A player whom the server has forgotten is taken in again, with his token.</summary>
    static Account FindOrCreate(Question question)
    {
        var account = question.Account;
        string token = question.Fields.Text("refresh_token");
        if (!question.State.Accounts.ContainsKey(account.PlayerKey))
        {
            // A forgotten player without a token has nothing to be taken in with; otherwise his
            // token becomes the account's, and the comparison below holds.
            if (token == "") throw new Refusal(StatusCode.WRONG_REFRESH_TOKEN, "Sign in again");
            account.RefreshToken = token;
            question.State.Accounts[account.PlayerKey] = account;
        }
        return account.RefreshToken == token ? account : throw new Refusal(StatusCode.WRONG_REFRESH_TOKEN, "Sign in again");
    }

    /// <summary>
    /// The account is entered in the state at once, but its Created stays unset until Welcome first
    /// greets it.
    /// </summary>
    static Account Create(Question question, LOGIN_TYPES type)
    {
        string key = LocalGameServer.Random();
        return question.State.Accounts[key] = new() { PlayerKey = key, RefreshToken = LocalGameServer.Random(), LoginType = (int)type };
    }

    static Credentials Check(Question question) => question.Fields.Int("login_type") == (int)LOGIN_TYPES.FB ? CheckToken(question) : CheckPassword(question);

    // ---- A social network, as the game's own server plays it ----

    /// <summary>Believes any address: for developers only.</summary>
    public static Table Identify(Question question)
    {
        string id = "s-" + question.Fields.Text("fb_email").ToLowerInvariant();
        // The first call makes the token and later ones return the same, so one address, in
        // capitals or not, keeps one identity.
        if (!question.State.Socials.TryGetValue(id, out var known)) question.State.Socials[id] = known = new() { Hash = LocalGameServer.Random() };
        return new() { ["fb_id"] = id, ["fb_tok"] = known.Hash };
    }

    /// <summary>Nothing to say is good news.</summary>
    public static Table Validate(Question question)
    {
        CheckToken(question);
        return [];
    }

    static Credentials CheckToken(Question question) =>
        question.State.Socials.GetValueOrDefault(question.Fields.Text("fb_id")) is { } known && known.Hash == question.Fields.Text("fb_tok")
            ? known : throw new Refusal(StatusCode.INVALID_FB_TOKEN, "Sign in to the network again");

    // ---- Addresses and passwords ----

    static string Address(Fields fields) => fields.Text("user_email").ToLowerInvariant();

    static void CreateCredentials(Question question)
    {
        string address = Address(question.Fields), password = question.Fields.Text("user_pass");
        // The length has the same bounds as in Prove, so past this line the proof is filled.
        if (!KRVBaseUtilities.IsEmailValid(address) || password.Length is 0 or > LongestPassword) throw new Refusal(StatusCode.BAD_PARAMETER, "No address or no password");
        if (question.State.Emails.ContainsKey(address)) throw new Refusal(StatusCode.EMAIL_ON_ANOTHER_DEVICE, "The address is taken");
        question.State.Emails[address] = new() { Salt = question.Proof.Salt, Hash = question.Proof.Hash };
    }

    /// <summary>An unknown address takes as long as a wrong password, and is told no other way.</summary>
    static Credentials CheckPassword(Question question) =>
        question.State.Emails.GetValueOrDefault(Address(question.Fields)) is { } credentials && credentials.Salt == question.Proof.Salt
            && CryptographicOperations.FixedTimeEquals(Convert.FromBase64String(question.Proof.Hash), Convert.FromBase64String(credentials.Hash))
            ? credentials : throw new Refusal(StatusCode.LOGIN_FAIL, "Wrong address or password");

    /// <summary>Slow on purpose: who steals the file shall not guess quickly. So it is done before the question takes its turn.</summary>
    /// <param name="saltOf">By an address, if it is known.</param>
    public static PasswordProof Prove(Fields fields, Func<string, string?> saltOf)
    {
        // The default proof has null for both texts. CheckPassword then stops at the salt, before
        // it would decode a null hash.
        if (fields.Text("user_pass") is not { Length: > 0 and <= LongestPassword } password) return default;
        // An unknown address gets a random salt, so the slow derivation runs for it too.
        string salt = saltOf(Address(fields)) ?? Convert.ToBase64String(RandomNumberGenerator.GetBytes(16));
        return new(salt, Convert.ToBase64String(Rfc2898DeriveBytes.Pbkdf2(password, Convert.FromBase64String(salt), Rounds, HashAlgorithmName.SHA256, 32)));
    }

    /// <summary>
    /// Needs the stored Credentials object, as Check returns it, since the new PlayerKey is written
    /// into it.
    /// </summary>
    static void Bind(Question question, Credentials credentials, Account account)
    {
        credentials.PlayerKey = account.PlayerKey;
        bool isSocial = question.Fields.Int("login_type") == (int)LOGIN_TYPES.FB;
        (account.LoginType, account.Email) = isSocial ? ((int)LOGIN_TYPES.FB, question.Fields.Text("fb_email")) : ((int)LOGIN_TYPES.EMAIL, Address(question.Fields));
    }

    // ---- Answers ----

    static Table Keys(Question question, Account account)
    {
        var keys = question.Server.KeysOf(account.PlayerKey);
        return new()
        {
            ["player_key"] = account.PlayerKey, ["refresh_token"] = account.RefreshToken, ["encrypt_key"] = keys.Key, ["iv_key"] = keys.Seal,
        };
    }

    /// <summary>What the game needs to go over to the account that the password has opened.</summary>
    static Table Introduce(Question question, Account other)
    {
        // Carries the other account's tokens and keys, so LogIn calls it only after Check has
        // accepted the credentials.
        var keys = Keys(question, other);
        keys["login_method"] = other.LoginType;
        return new()
        {
            ["usr"] = keys,
            ["third_pt"] = new Table { ["save_link"] = CloudSaves.GiveDownloadLink(question.Server, other) ?? "", ["login_method"] = other.LoginType },
        };
    }

    /// <summary>All that the game takes over when it begins. A subject adds its own members.</summary>
    static Table Welcome(Question question, Account account)
    {
        // A Created of 0 marks an account not welcomed yet. The times must be set before Answer
        // reads them: with LastMissions at now, reset_missions stays 0 for the first 21 hours.
        if (account.Created == 0) account.Created = account.FirstCreated = account.LastMissions = question.Now;
        var answer = question.Answer(
            ("player_key", account.PlayerKey),
            ("session_token", question.Server.SessionOf(account.PlayerKey)),
            ("refresh_token", account.RefreshToken),
            ("login_method", account.LoginType),
            ("email", account.Email),
            ("game_constants", Rules.Constants),
            ("server_time", new Table { ["date"] = Squire.Date(question.Now) }),
            ("achievement_data", Achievements.Tell(account.Achievements)));
        // These run last, on the finished answer, so a member they set replaces one of the same
        // name.
        foreach (var add in Handlers.OnSignIn) add(question, account, answer);
        return answer;
    }
}
