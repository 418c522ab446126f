using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

/// <summary>From the first start on, as a player goes about it. Home and server stay from one start to the next.</summary>
public abstract class AccountTest : IDisposable
{
    protected const string Title = "mainMenuMobileScene", Address = "ann@farm.example", Password = "three geese";

    protected readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    protected GameRun run;

    protected AccountTest() => run = Start();

    public void Dispose()
    {
        run.Dispose();
        PatientFiles.DeleteFolder(home);
    }

    protected GameRun Start(bool isReachable = true)
    {
        var next = new GameRun(home, ("scenes/gameSceneV2.xml", GameRun.EmptyScene), ("scenes/vnScene.xml", GameRun.EmptyScene));
        next.Wire.IsReachable = isReachable;
        Preferences.Current.SetInt("NEWS_LATEST_POPED_ID", 1000);   // the news have been heard
        next.Open("startScene");
        return next;
    }

    protected void StartAgain()
    {
        run.Dispose();
        run = Start();
    }

    protected static GameData Record => GameUtility.GetGameData()!;
    protected static bool IsShown<T>() where T : Popup => Popup.Find<T>() is not null;
    protected static string Question => PopupService.Instance?.PopupStack.TryPeek(out var top) == true ? top.popup.Find("Panel/Question")?.Get<Label>()?.Text ?? "" : "";
    protected static string Text(string key) => LocalizationService.GetLocalizedText(key);

    protected void AwaitTitle() => run.Host.Until(() => SceneService.Instance?.CurrentScene == Title && run.Loop.Scenes.Find<SignIn>() is null, 10);

    protected void Click(string control)
    {
        run.Host.Click(control);
        run.Play(.5);
    }

    protected void ComeAsGuest()
    {
        AwaitQuestionWhoPlays();
        Click("Ways/Guest");
        AwaitTitle();
    }

    protected void AwaitQuestionWhoPlays()
    {
        run.Host.Until(IsShown<MobileLoginCanvasScript>, 5);
        run.Play(.5);
    }

    /// <summary>With an address, when asked who plays.</summary>
    protected void ComeBack(string address = Address)
    {
        Click("Ways/Email");
        SignInByEmail(address);
        AwaitTitle();
        run.Play(1);
    }

    /// <summary>The server does not take his token any longer: he is asked who plays.</summary>
    protected void LoseAccess()
    {
        Record.RefreshToken = "damaged";
        Record.IsDirty = true;
        run.Play(.5);
        StartAgain();
        AwaitQuestionWhoPlays();
    }

    protected void FillIn(string form, string address, string password)
    {
        run.Find(form + "/Panel/Email").Need<TextEntry>().Text = address;
        run.Find(form + "/Panel/Password").Need<TextEntry>().Text = password;
    }

    /// <summary>In the form that is open.</summary>
    protected void SignInByEmail(string address = Address, string password = Password)
    {
        FillIn("MobileEmailLoginCanvas", address, password);
        Click("Buttons/Done");
    }

    protected void MakeAccount()
    {
        Click("Buttons/Register");
        FillIn("MobileRegisterCanvas", Address, Password);
        Click("MobileRegisterCanvas/Panel/Buttons/Register");
        run.Host.Until(() => Question == Text("regSuccessText"), 5);
        run.Play(.5);
        Click("Yes");
    }

    /// <summary>From the options, to the player's account.</summary>
    protected void AddAddress()
    {
        Press("accountAddEmailText");
        run.Play(.5);
        MakeAccount();
        Click("Buttons/Done");
        run.Host.Until(() => Question == Text("emailBindSuccessText"), 5);
        run.Play(.5);
        Click("Yes");
    }

    /// <summary>A guest leaves his game for the title and makes an account of his own.</summary>
    protected void GetAddress()
    {
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        OpenAccount();
        AddAddress();
    }

    /// <summary>From a guest's game, to an account that there is already.</summary>
    protected void GoOverToAccount(string address = Address)
    {
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        OpenAccount();
        Press("accountAddEmailText");
        run.Play(.5);
        SignInByEmail(address);
        run.Host.Until(() => Question == Text("loginSaveOverwriteText"), 5);
        run.Play(.5);
        Click("Yes");
        run.Host.Until(() => SceneService.Instance?.CurrentScene == "startScene", 10);
        AwaitTitle();
    }

    /// <summary>As on another machine.</summary>
    protected void ForgetDevice()
    {
        run.Dispose();
        foreach (string file in (string[])["State", "preferences.json", "preferences.json.bak"])
            if (Directory.Exists(Path.Combine(home, file))) Directory.Delete(Path.Combine(home, file), recursive: true);
            else File.Delete(Path.Combine(home, file));
        run = Start();
    }

    protected void OpenAccount()
    {
        run.Play(1);
        Click("Buttons/Options");
        OpenAccountPage();
    }

    /// <summary>Of the options, which are open.</summary>
    protected void OpenAccountPage()
    {
        run.Play(.5);
        run.Host.Click(run.Find("MobileOptionsCanvas/Panel/Tabs").Children[^1]);
        run.Play(.5);
    }

    /// <summary>From the title. The game begins anew and asks who plays.</summary>
    protected void SignOut()
    {
        OpenAccount();
        Press("logoutText");
        run.Play(.5);
        Click("Yes");
        run.Host.Until(IsShown<MobileLoginCanvasScript>, 15);
        run.Play(.5);
    }

    /// <summary>The button of a row there.</summary>
    protected void Press(string text) => run.Host.Click(run.Loop.Scenes.FindAll<SettingAction>().Single(row => row.Object.GetAllInChildren<Label>().Any(label => label.Text == Text(text))).m_Button!.Object);

    /// <summary>A new game that earns some gold.</summary>
    protected void PlayWith(int gold, int slot)
    {
        QLDataContainerManager.Instance!.StartNewGame(slot);
        run.Play(1);
        PlayerDataContainer.Instance!.AddGold(gold);
        VNDataManager.Instance!.SetData(TownController.ReachedTown, true);   // else nothing has been played yet
        QLDataContainerManager.Instance.UpdateSaveDataOnNewDay();
        run.Play(1);
    }

    protected static int GoldIn(int slot) => GamePlayerHandler.FindPlayer(slot)?.MCData?["GOLD"] as int? ?? -1;
}
