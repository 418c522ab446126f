using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>The account in the options: to whom the game belongs, and its copy on the server.</summary>
public sealed class SettingsLogin : Component
{
    /// <summary>The account is another one now, or has got an address: for whoever shows it.</summary>
    [NotAuthored] public Action bound = () => { };

    static GameData? Record => GameUtility.GetGameData();

    static string Text(string key) => LocalizationService.GetLocalizedText(key);

    /// <summary>What the player can do here now.</summary>
    public IEnumerable<(string Title, string ButtonText, Action Press)> Rows => !IsBound
        ? [("accountGuestText", "accountAddEmailText", OnEmailLoginPress), .. FBService.IsOffered ? [("fbConnectQuestion", "fbConnect", OnFBLoginPress)] : NoRows]
        : [(Record!.email, "logoutText", Logout), ("cloudStoreNoteText", "cloudStoreText", UploadSave), ("cloudFetchNoteText", "cloudFetchText", DownloadSave)];

    static readonly (string, string, Action)[] NoRows = [];

    /// <summary>It can be opened from other devices too.</summary>
    public static bool IsBound => Record?.LoginType.IsShared() == true;

    // ---- An address for a guest ----

    void OnEmailLoginPress() => PopupService.Needed.ShowMobileEmailLoginCanvas(login => StartRoutine(Bind(login)));

    public void OnFBLoginPress() => FBService.Needed.InitAndLogin(social =>
    {
        if (social is null) Tell("fbConnectError");
        else StartRoutine(Bind(LoginDataModel.FB_Login(social)));
    });

    IEnumerator<Wait> Bind(LoginDataModel login)
    {
        bool isSocial = login.Social is not null;
        var call = ServerService.Login(login with { RefreshToken = Record?.RefreshToken ?? "" });
        yield return Wait.For(call.Behind("loadingText", StatusCode.LOGIN_FAIL, StatusCode.INVALID_FB_TOKEN, StatusCode.THIRD_PARTY_DIFFERENT_ID, StatusCode.UPDATED_SAVE_FOUND));
        switch (call.Status)
        {
            case StatusCode.SUCCESS when Record is { } record:
                (record.LoginType, record.email) = (login.LoginType, login.UserEmail);
                Tell(isSocial ? "fbConnectSuccess" : "emailBindSuccessText", bound);
                break;
            case StatusCode.INVALID_FB_TOKEN:
                Forget("fbConnectUnable");
                break;
            case StatusCode.LOGIN_FAIL:
                Tell("lgnIncorrectEmailPassText");
                break;
            case StatusCode.THIRD_PARTY_DIFFERENT_ID:
                var (keys, link) = PlayerAccount.Other(call);
                Ask(isSocial ? "fbAlreadyBound" : "loginSaveOverwriteText", () => ChangePlayer(keys, link), link == "" ? "fbNoData" : "",
                    no: isSocial ? () => Forget("fbAlreadyBoundDiff") : null);
                break;
            case StatusCode.UPDATED_SAVE_FOUND:
                StartRoutine(Fetch(new Fields(Json.Read(call.Response!.ResponseData)).Text("link"), GoOnWith));
                break;
            default:
                if (isSocial) FBService.Needed.ResetVars();   // what went wrong has been told
                break;
        }
    }

    /// <summary>It has not come to a connection with the network.</summary>
    static void Forget(string why)
    {
        FBService.Needed.ResetVars();
        Tell(why);
    }

    /// <summary>The address belongs to somebody else's game, and the player wants that one.</summary>
    void ChangePlayer(Fields keys, string link)
    {
        SaveGame.SaveTown();   // he finds it again
        if (link == "") StartAgain(() => PlayerAccount.Exchange(keys, null));
        else StartRoutine(Fetch(link, save => StartAgain(() => PlayerAccount.Exchange(keys, save))));
    }

    // ---- The copy on the server ----

    void Logout() => Ask("logoutQuestionText", () => StartRoutine(Store(() => StartAgain(StateFolder.Clear))));

    public void UploadSave() => StartRoutine(Store(() =>
    {
        string? folder = ServerAddresses.Current.FolderHere(ServerAddresses.Saves);
        PopupService.Needed.ShowConfirmationPopup(null, Text(folder is null ? "cldUploadSuccess" : "cldUploadHereText"), folder ?? "");
    }));

    IEnumerator<Wait> Store(Action then)
    {
        CloudSave? newer = null;
        bool isKnown = false;
        yield return Wait.For(LoadingMessageCanvasScript.Behind("loadingText", Wait.For(KRV_CloudSaveService.FindNewer((known, found) => (isKnown, newer) = (known, found))),
            () => isKnown ? null : "cldUploadFail"));
        if (newer is not null) KRV_CloudSaveService.AskToReplace(newer, () => StartRoutine(Upload(then)));
        else if (isKnown) yield return Wait.For(Upload(then));
    }

    static IEnumerator<Wait> Upload(Action then)
    {
        bool isStored = false;
        yield return Wait.For(LoadingMessageCanvasScript.Behind("cldUploading", Wait.For(KRV_CloudSaveService.Needed.BackupFilesToCloud(done => isStored = done)),
            () => isStored ? null : "cldUploadFail"));
        if (isStored) then();
    }

    public void DownloadSave() => Ask("cloudFetchQuestionText", () => StartRoutine(FetchNewest()));

    IEnumerator<Wait> FetchNewest()
    {
        var call = ServerService.Ask("/get_save_download_link?");
        yield return Wait.For(call.Behind("loadingText", StatusCode.BAD_PARAMETER));
        if (call.Answer is { } answer) yield return Wait.For(Fetch(answer.Text("link"), GoOnWith));
        else if (call.Status == StatusCode.BAD_PARAMETER) Tell("fbNoData");
    }

    static void GoOnWith(CloudSave save)
    {
        SaveGame.SaveTown();
        string loss = SaveGame.WhatGivesWay(0, 0, out bool isLost);
        if (isLost) PopupService.Needed.ShowConfirmationPopup(Take, null, loss);
        else Take();

        void Take() => StartAgain(() => StateFolder.Update(save));
    }

    static IEnumerator<Wait> Fetch(string link, Action<CloudSave> then)
    {
        CloudSave? save = null;
        yield return Wait.For(LoadingMessageCanvasScript.Behind("loadingText", Wait.For(KRV_CloudSaveService.GetGameAndSaveState(link, got => save = got)),
            () => save is null ? "fbDownloadConnectError" : null));
        if (save is not null) then(save);
    }

    // ---- Helpers ----

    /// <summary>The game begins anew, and finds other files. When those cannot be put together, it goes on where it is.</summary>
    /// <param name="problem">Key of what the player is told then.</param>
    internal static void StartAgain(Action change, string problem = "savesStayText") => TransitionHandler.Needed.OnceDark(() =>
    {
        if (StateFolder.Try(change))
        {
            GameLoop.Current.Scenes.Restart(MobileStartupController.Scene);
            return;
        }
        TransitionHandler.Needed.FadeInScene(false);
        Tell(problem);
    }, fadeIn: false);

    static void Tell(string text, Action? then = null) => PopupService.Needed.ShowConfirmationPopup(then, Text(text));

    /// <summary>Whether to leave this game. On the title none runs.</summary>
    static void Ask(string question, Action yes, string detail = "", Action? no = null) => PopupService.Needed.ShowConfirmationPopup(yes, no, Text(question),
        string.Join(" ", new[] { detail == "" ? "" : Text(detail), MobileOptionsController.IsOnTitle ? "" : SaveGame.SaveAndTell() }.Where(text => text != "")));
}

/// <summary>A row of the options with something to do, and nothing to set.</summary>
public sealed class SettingAction : SettingBase
{
    /// <param name="title">Key of a text, or a text that is the same in all languages.</param>
    public void Init(string title, string buttonText, Action press)
    {
        if (m_SettingTitle?.Get<Label>() is { } label) label.Text = title;   // stays where there is no such key
        Init(0, "", title);
        if (m_Button is not Button button) return;
        button.Object.GetInChildren<LocalizeText>(includeInactive: true)!.Key = buttonText;   // as all buttons have
        button.Clicked.Set(press);
    }

    public override void SetDefault() { }
    public override void ResetSettings() { }
}
