using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>How the player wants to come in. There is no way past it but out of the game.</summary>
public sealed class MobileLoginCanvasScript : Popup
{
    public Button? guestButton, socialButton;

    Action? guest;
    Action<LoginDataModel>? account;

    /// <param name="guest">Null where an account is needed.</param>
    public void Init(Action? guest, Action<LoginDataModel> account)
    {
        (this.guest, this.account) = (guest, account);
        socialButton?.Object.SetActive(FBService.IsOffered);
        guestButton?.Object.SetActive(guest is not null);
        Open(Leave, "exitText");
    }

    static void Leave() => GameLoop.Current.Host.Quit();

    // ---- Named by the template as listeners ----

    public void OnGuestLogin() => Finish(guest);
    public void OnEmailLogin() => PopupService.Needed.ShowMobileEmailLoginCanvas(login => Finish(() => account?.Invoke(login)));

    public void OnFBLoginPress() => FBService.Needed.InitAndLogin(social =>
    {
        if (social is not null) Finish(() => account?.Invoke(LoginDataModel.FB_Login(social)));
        else PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("fbConnectError"));
    });
}

/// <summary>A form that asks for an address and a password.</summary>
public abstract class EmailForm : Popup
{
    public TextEntry? email, password;

    protected string Email => email?.Text.Trim() ?? "";
    protected string Password => password?.Text ?? "";

    protected void OpenForm()
    {
        password?.Submitted.Add(_ => Submit());
        Open();
        if (InputService.Instance is not { Device: DeviceInUse.Gamepad }) (Email == "" ? email : password)?.Select();
    }

    protected abstract void Submit();

    /// <summary>Tells what is missing.</summary>
    protected bool IsFilledIn()
    {
        string? problem = !KRVBaseUtilities.IsEmailValid(Email) ? "regValidEmailText" : Password == "" ? "regValidPassText" : null;
        if (problem is not null) Tell(problem);
        return problem is null;
    }

    protected static void Tell(string text, Action? then = null) => PopupService.Needed.ShowConfirmationPopup(then, LocalizationService.GetLocalizedText(text));
}

/// <summary>Signs in with an address that has an account, or leads to the form that makes one.</summary>
public sealed class MobileEmailLoginCanvasScript : EmailForm
{
    public Button? doneButton, registerButton;

    Action<LoginDataModel>? loginSuccess;
    string newAddress = "";

    public void Init(Action<LoginDataModel> loginSuccess)
    {
        this.loginSuccess = loginSuccess;
        registerButton?.Object.SetActive(GameUtility.GetGameData()?.LoginType != LOGIN_TYPES.EMAIL);   // who has an account gets no second one
        OpenForm();
    }

    protected override void Submit() => OnClickDone();

    // ---- Named by the template as listeners ----

    public void OnClickDone()
    {
        if (!IsFilledIn()) return;
        var login = LoginDataModel.EmailLogin(Email, Password) with { IsNewAccount = Email == newAddress };
        Finish(() => loginSuccess?.Invoke(login));
    }

    public void OnClickRegister() => PopupService.Instance?.ShowMobileRegisterCanvas(Email, login =>
    {
        newAddress = login.UserEmail;

        // Nobody likes to write it twice.
        if (email is not null) email.Text = login.UserEmail;
        if (password is not null) password.Text = login.UserPass;
        StartRoutine(SelectDone());
    });

    /// <summary>Once the keys have come back, which selects the button that led away.</summary>
    IEnumerator<Wait> SelectDone()
    {
        yield return Wait.Frame;
        doneButton?.Select();
    }
}

/// <summary>Makes an account for an address. Signing in with it comes afterwards.</summary>
public sealed class MobileRegisterCanvasScript : EmailForm
{
    Action<LoginDataModel>? registered;

    public void Init(string address, Action<LoginDataModel> registered)
    {
        this.registered = registered;
        if (email is not null) email.Text = address;
        OpenForm();
    }

    protected override void Submit() => OnClickRegister();

    public void OnClickRegister()
    {
        if (IsFilledIn()) StartRoutine(Register(LoginDataModel.EmailRegister(Email, Password)));
    }

    IEnumerator<Wait> Register(LoginDataModel login)
    {
        var call = ServerService.Register(0, login);
        yield return Wait.For(call.Behind("loadingText", StatusCode.EMAIL_ON_ANOTHER_DEVICE, StatusCode.BAD_PARAMETER));
        if (call.Answer is not null) Tell("regSuccessText", () => Finish(() => registered?.Invoke(login)));
        else if (call.Status == StatusCode.EMAIL_ON_ANOTHER_DEVICE) Tell("regErrorAnotherUserText");
        else if (call.Status == StatusCode.BAD_PARAMETER) Tell("regErrorText!");
    }
}
