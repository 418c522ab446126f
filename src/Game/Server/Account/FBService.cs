using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>What a social network tells of its player.</summary>
public sealed record FBVars(string AccessToken = "", string UserId = "", string Email = "");

/// <summary>What the game needs of a social network. Its window may cover the game while it asks.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>Of who is logged in.</summary>
    (string Token, string UserId) AccessToken { get; }

    /// <param name="showGame">False while the network's window lies over the game.</param>
    void Init(Action done, Action<bool> showGame);
    void ActivateApp();
    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action done);

    /// <param name="done">The values, or null when the network refuses.</param>
    void Get(string path, Action<Fields?> done);
}

/// <summary>Signs the player in through a social network, where the game has one: "Social" in settings/server.json.</summary>
public sealed class FBService : KRVSingletonBase<FBService>
{
    static readonly string[] Permissions = ["public_profile", "email"];

    static FBService() => RunState.OnReset(() => Network = null);

    /// <summary>Set before it is asked for, or else the built-in one.</summary>
    public static ISocialNetwork? Network { get; set; }

    /// <summary>Where it is not, nobody sees a button for it.</summary>
    public static bool IsOffered => Network is not null || ServerAddresses.Current.Social;

    public FBVars FB_Vars { get; private set; } = new();

    public static bool IsFBBound => Instance is { FB_Vars.AccessToken.Length: > 0 };

    public void GetVars(string accessToken, string email, string userId) => FB_Vars = new(accessToken, userId, email);
    public void GetVarsFromResponse(Fields values) => FB_Vars = new(values.Text("fb_tok"), values.Text("fb_id"), values.Text("fb_email"));
    public void ResetVars() => FB_Vars = new();

    /// <param name="done">With null when it did not come to that. Who does not share his address cannot sign in.</param>
    public void InitAndLogin(Action<FBVars?> done)
    {
        var network = Network ??= new LocalSocialNetwork();
        if (network.IsInitialized) Begin();
        else network.Init(Begin, PauseApp);

        void Begin()
        {
            if (!network.IsInitialized) done(null);
            else
            {
                network.ActivateApp();
                FBLogin(network, done);
            }
        }
    }

    void FBLogin(ISocialNetwork network, Action<FBVars?> done)
    {
        if (network.IsLoggedIn) GetUserEmail(network, done);
        else network.LogInWithReadPermissions(Permissions, () =>
        {
            if (network.IsLoggedIn) GetUserEmail(network, done);
            else done(null);
        });
    }

    void GetUserEmail(ISocialNetwork network, Action<FBVars?> done) => network.Get("/me?fields=email", answer =>
    {
        if (answer?.Text("email") is not { Length: > 0 } email)
        {
            done(null);
            return;
        }
        FB_Vars = new(network.AccessToken.Token, network.AccessToken.UserId, email);
        done(FB_Vars);
    });

    static void PauseApp(bool isGameShown) => Time.Scale = isGameShown ? 1 : 0;
}

/// <summary>In place of a real network: asks for an address, and the game's own server gives it an identity.</summary>
public sealed class LocalSocialNetwork : ISocialNetwork
{
    string email = "";

    public bool IsInitialized => true;
    public bool IsLoggedIn => AccessToken.Token != "";
    public (string Token, string UserId) AccessToken { get; private set; } = ("", "");

    public void Init(Action done, Action<bool> showGame) => done();
    public void ActivateApp() { }   // nobody counts

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action done) =>
        PopupService.Needed.ShowSocialNetwork(address => HttpService.Needed.StartRoutine(Identify(address, done)));

    IEnumerator<Wait> Identify(string? address, Action done)
    {
        if (address is not null)
        {
            var call = ServerService.Ask("/debug_social_login?", ("fb_email", address));
            yield return Wait.For(call.Behind());
            if (call.Answer is { } answer) (email, AccessToken) = (address, (answer.Text("fb_tok"), answer.Text("fb_id")));
        }
        done();
    }

    public void Get(string path, Action<Fields?> done) => done(new(new() { ["email"] = email }));
}

/// <summary>The window of that network.</summary>
public sealed class SocialNetworkCanvasScript : Popup
{
    public TextEntry? email;

    Action<string?>? answer;

    /// <param name="answer">With null when the player thinks better of it.</param>
    public void Init(Action<string?> answer)
    {
        this.answer = answer;
        email?.Submitted.Add(_ => OnClickDone());
        Open();
        email?.Select();
    }

    public void OnClickDone()
    {
        string address = email?.Text.Trim() ?? "";
        if (KRVBaseUtilities.IsEmailValid(address)) Finish(() => answer?.Invoke(address));
        else PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("regValidEmailText"));
    }

    public override void Close() => Finish(() => answer?.Invoke(null));
}
