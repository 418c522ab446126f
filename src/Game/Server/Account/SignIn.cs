using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>
/// Signs the player in while the game starts. Who has an account comes in by himself; everybody else is asked how. It goes on until it
/// has worked, or the player leaves.
/// </summary>
public sealed class SignIn : Component
{
    /// <summary>Who has no account becomes a guest and is not asked.</summary>
    public bool asGuest;

    /// <summary>In Unix seconds.</summary>
    long serverTime;

    /// <summary>How the player has chosen to come in; null for the way of the last time.</summary>
    LoginDataModel? way;

    /// <summary>The player goes on without the server.</summary>
    bool isAlone;

    /// <summary>The server does not take the old session any longer.</summary>
    bool isExpired;

    /// <summary>The first question, which needs no account.</summary>
    HttpTask? time;
    Action<string, float>? tell;

    /// <summary>An account has just been made for him: the server knows nothing that he would miss.</summary>
    public bool IsNew { get; private set; }

    static GameData Record => GameUtility.GetGameData() ?? throw new InvalidOperationException("The account-wide record has not been read");

    /// <summary>The keys that open it are there too.</summary>
    static bool HasAccount => !string.IsNullOrEmpty(Record.playerKey) && HttpTask.PlayerKeys is not null;

    /// <summary>Without a start scene, and also again: for developers and tests.</summary>
    public static IEnumerator<Wait> AsGuest()
    {
        GameStateManager.Needed.m_GB_DEFAULT.session_token = null;
        return new SignIn { asGuest = true }.Run();
    }

    /// <summary>Every question takes its time, so the first one is asked while the game still reads and draws.</summary>
    public void AskTime() => time = ServerService.Needed.GetTime(0, null);

    /// <param name="tell">The text key of what goes on, and how much of it is done.</param>
    public IEnumerator<Wait> Run(Action<string, float>? tell = null)
    {
        this.tell = tell;
        ShowProgress(0);
        FindLostAccount();
        GameStateManager.Needed.m_GB_DEFAULT.player_key = Record.playerKey;
        while (serverTime == 0 && !isAlone)
        {
            if (time is null) AskTime();
            yield return time!.UntilDone;   // asked one line above
            (serverTime, time) = (time.Response?.Time ?? 0, null);
            ShowProgress(.2f);
            if (serverTime == 0) yield return Wait.For(Retry("srvrErrorCantConnectText"));
        }
        while (!PlayerAccount.IsSignedIn && !isAlone)
        {
            if (isExpired || !HasAccount) yield return Wait.For(Register());
            else yield return Wait.For(LogIn());
        }
    }

    void ShowProgress(float share) => tell?.Invoke("polishingText", share);

    /// <summary>With the games that were put by for him, where there are no others: they would be forgotten when he signs out.</summary>
    static void FindLostAccount()
    {
        if (HasAccount || UtilityBinding.getPlayerKey() is not { } kept) return;
        var keys = new Fields(kept);
        if (Record.SavedSlots.Any() || !StateFolder.Knows(keys.Text("player_key"))) PlayerAccount.Adopt(keys);
        else Exchange(keys, null);
    }

    // ---- A new player on this device ----

    IEnumerator<Wait> Register()
    {
        yield return Wait.For(IsReady());
        way = asGuest ? LoginDataModel.Guest() : null;
        if (way is null) PopupService.Needed.ShowMobileLoginCanvas(isExpired ? null : () => way = LoginDataModel.Guest(), login => way = login);
        yield return Wait.Until(() => way is not null);
        ShowProgress(.4f);
        bool isGuest = way!.LoginType == LOGIN_TYPES.GUEST;   // chosen above
        bool wasNobody = string.IsNullOrEmpty(Record.playerKey), wasGuest = !wasNobody && !Record.LoginType.IsShared();
        if (isGuest && !wasGuest && PatientFiles.Try(StateFolder.LastGuest) is { } last)
        {
            if (!Change(() => StateFolder.HandOver(last, null))) yield return Wait.For(Retry("cloudSaveMissingText", "savesStayText"));
            yield break;
        }
        var call = ServerService.Register(serverTime, way);
        yield return call.UntilDone;
        ShowProgress(.6f);
        if (call.Answer is not { } keys)
        {
            if (call.Status == StatusCode.LOGIN_FAIL) yield return Tell("lgnIncorrectEmailPassText");
            else yield return Wait.For(Retry("srvrErrorCantConnectText"));
            yield break;
        }
        IsNew = wasNobody && isGuest;
        CloudSave? save = null;
        if (keys.Has("link"))
        {
            yield return Wait.For(KRV_CloudSaveService.GetGameAndSaveState(keys.Text("link"), got => save = got));
            if (save is null)
            {
                yield return Wait.For(Retry("cloudSaveMissingText"));
                yield break;
            }
        }
        string key = keys.Text("player_key");
        bool goesOn = wasNobody || wasGuest && (isGuest || way.IsNewAccount);
        bool isAnother = Record.playerKey != key && (!goesOn || StateFolder.Knows(key));
        if ((save is not null || isAnother) && !Exchange(keys, save))
        {
            yield return Wait.For(Retry("cloudSaveMissingText", "savesStayText"));
            yield break;
        }
        PlayerAccount.Adopt(keys);
        Record.LoginType = way.LoginType;
        isExpired = false;
    }

    static bool Exchange(Fields keys, CloudSave? save) => Change(() => PlayerAccount.Exchange(keys, save));

    /// <summary>Other saves before the title has shown any. False when the old ones had to stay.</summary>
    static bool Change(Action change)
    {
        if (!StateFolder.Try(change) || !StateFolder.Finish()) return false;
        GameStateManager.Needed.GameData = null;   // it belongs to the former folder and must not be written again
        GameLoader.Instance.LoadGameData();
        GameStateManager.Needed.m_GB_DEFAULT.player_key = Record.playerKey;
        return true;
    }

    // ---- A known one ----

    IEnumerator<Wait> LogIn()
    {
        ShowProgress(.8f);
        string token = Record.RefreshToken ?? "";
        var call = way is null && Record.LoginType != LOGIN_TYPES.NAN
            ? ServerService.Session(token, Record.LoginType) : ServerService.Login((way ?? LoginDataModel.Guest()) with { RefreshToken = token });
        yield return call.UntilDone;
        ShowProgress(1);
        yield return Wait.For(IsReady());
        switch (call.Status)
        {
            case StatusCode.SUCCESS when Begin(call):
                break;
            case StatusCode.SESSION_EXPIRED or StatusCode.WRONG_REFRESH_TOKEN:
                isExpired = true;
                break;
            case StatusCode.INVALID_FB_TOKEN:
                way = null;
                Record.LoginType = LOGIN_TYPES.GUEST;   // the account is still his; the network can be asked again from the options
                break;
            case StatusCode.CHECKSUM_MISSMATCH:
                Record.salt = null;   // not the keys of this account
                break;
            case StatusCode.UPDATED_SAVE_FOUND:
                yield return Wait.For(TakeNewerSave(new Fields(Json.Read(call.Response!.ResponseData)).Text("link")));   // the call is over
                break;
            case StatusCode.THIRD_PARTY_DIFFERENT_ID:
                yield return Wait.For(ChangePlayer(PlayerAccount.Other(call)));
                break;
            case StatusCode.EMAIL_ON_ANOTHER_DEVICE:
                yield return Wait.For(Retry("lgnErrorEmailAnotherUserText"));
                break;
            default:
                yield return Wait.For(Retry("srvrErrorCantConnectText"));
                break;
        }
    }

    /// <summary>The address belongs to somebody else's game.</summary>
    IEnumerator<Wait> ChangePlayer((Fields Keys, string Link) other)
    {
        yield return Wait.For(Retry("loginSaveOverwriteText", other.Link == "" ? "fbNoData" : ""));
        if (isAlone) yield break;
        CloudSave? save = null;
        if (other.Link != "") yield return Wait.For(KRV_CloudSaveService.GetGameAndSaveState(other.Link, got => save = got));
        if (other.Link != "" && save is null) yield return Wait.For(Retry("cloudSaveMissingText"));
        else if (Exchange(other.Keys, save)) PlayerAccount.Adopt(other.Keys);
        else yield return Wait.For(Retry("cloudSaveMissingText", "savesStayText"));
    }

    /// <summary>On the title: a banner would go with this scene.</summary>
    public static void Greet()
    {
        if (Record.LoginType.IsShared() && Record.email != "")
            PopupService.Needed.ShowNotifPanelPopup(LocalizationService.GetLocalizedText("loggedInText"), Record.email, "");
    }

    static bool Begin(HttpTask call)
    {
        try
        {
            if (call.Answer is not { } answer) return false;
            PlayerAccount.Begin(answer);
            if (call.Response is { Message: Envelope.Renewed }) GameStateManager.Needed.TellPlayer("accountRenewedText");
            return true;
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "signing in");
            return false;
        }
    }

    /// <summary>Played elsewhere since. The other games of this device stay.</summary>
    IEnumerator<Wait> TakeNewerSave(string link)
    {
        CloudSave? save = null;
        yield return Wait.For(KRV_CloudSaveService.GetGameAndSaveState(link, got => save = got));
        if (save is null)
        {
            yield return Wait.For(Retry("cloudSaveMissingText"));
            yield break;
        }
        string loss = SaveGame.WhatGivesWay(0, 0, out bool isLost);
        if (isLost)
        {
            bool? takes = null;
            PopupService.Needed.ShowConfirmationPopup(() => takes = true, () => takes = false, loss, closeOnBGTap: false);
            yield return Wait.Until(() => takes is not null);
            if (takes == false)
            {
                isAlone = true;   // for today
                yield break;
            }
        }
        if (!Change(() => StateFolder.Update(save))) yield return Wait.For(Retry("cloudSaveMissingText", "savesStayText"));
    }

    // ---- Asking ----

    /// <summary>Popups need their words and a clear screen, and what the server tells needs the tables.</summary>
    static IEnumerator<Wait> IsReady()
    {
        yield return Wait.Until(() => GameLoader.Instance.resourcesLoaded && TransitionHandler.Instance is not { Transitioning: true });
    }

    static Wait Tell(string text)
    {
        var popup = PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText(text));
        return Wait.Until(() => popup.IsDestroyed);
    }

    /// <summary>
    /// Goes on when the player wants to try again. Where the server is part of the game he can do without: a fault in it keeps nobody from
    /// his saves.
    /// </summary>
    IEnumerator<Wait> Retry(string question, string detail = "")
    {
        yield return Wait.For(IsReady());
        bool again = false;
        SoundService.Instance?.PlaySFX("SFXError");
        bool isInside = ServerAddresses.Current.IsInside;
        PopupService.Needed.ShowConfirmationPopup(() => again = true, isInside ? () => again = isAlone = true : () => GameLoop.Current.Host.Quit(),
            LocalizationService.GetLocalizedText(question), detail == "" ? "" : LocalizationService.GetLocalizedText(detail), LocalizationService.GetLocalizedText("yesText"),
            LocalizationService.GetLocalizedText(isInside ? "playAloneText" : "exitText"), closeOnBGTap: false);
        yield return Wait.Until(() => again);
    }
}
