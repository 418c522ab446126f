/*
 * Takes guests and account holders through coming in, signing out, coming back and uploading, and
 * checks whose games are then on the device. Each test moves the running game with steps inherited
 * from AccountTest, such as ComeAsGuest, PlayWith and ComeBack, and then reads Record and GoldIn.
 * The steps of a test share the game in run, the wire to its server and the folder under home, so
 * their order matters: StartAgain goes on with what the earlier steps have left. Gold given to
 * PlayWith reads 1000 higher through GoldIn, so 300 becomes 1300.
 */
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

/// <summary>Who comes in how, and with which games.</summary>
public sealed class SignInTests : AccountTest
{
    /// <summary>
    /// A restart reaches the title without the question who plays, because the stored key is enough
    /// to open a session.
    /// </summary>
    [Fact]
    public void Who_has_been_here_is_not_asked_again()
    {
        ComeAsGuest();
        string player = Record.playerKey!;
        StartAgain();
        AwaitTitle();
        // Compares the whole sequence: /time has to come before /session, and a registration or a
        // second request for either would fail the test.
        Assert.Equal(["/time", "/session"], run.Wire.Asked.Where(path => path != "/get_squire_asset" && !path.StartsWith("/package/")));   // packages come by themselves
        Assert.Equal(player, Record.playerKey);
        Assert.Equal(200, QLDataContainerManager.Instance!.Gems);

        // Only the files directly in the folder go. The player key must therefore be found
        // elsewhere when the game starts again.
        foreach (string file in Directory.GetFiles(Path.Combine(home, "State/v11"))) File.Delete(file);   // the account outlives the saves
        StartAgain();
        AwaitTitle();
        Assert.Equal(player, Record.playerKey);
    }

    [Theory]
    [InlineData("?")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA=")]
    public void A_guest_whose_keys_are_damaged_keeps_his_games(string key)
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        // Spoils the salt in the record and then deletes the separately stored player key as well.
        // After the restart the player has to come in as a guest once more and still finds slot 7
        // with 300 + 1000 gold.
        Record.salt = key;
        Record.IsDirty = true;
        UtilityBinding.deletePlayerKey();
        StartAgain();
        ComeAsGuest();
        Assert.Equal(1300, GoldIn(7));
    }

    [Fact]
    public void Without_a_server_the_player_can_try_again()
    {
        // The game begun by the base class is replaced by one that cannot reach its server from
        // the first frame on.
        run.Dispose();
        run = Start(isReachable: false);
        run.Host.Until(() => Question == Text("srvrErrorCantConnectText"), 5);
        run.Play(.5);
        Click("No");   // cancel: the start-up asks what to do
        run.Host.Until(() => Question == Text("srvrErrorCantConnectText"), 5);
        run.Play(.5);
        // Mended before the click, because Yes sets off the next attempt at once and that one has
        // to get through.
        run.Wire.IsReachable = true;
        Click("Yes");
        ComeAsGuest();
    }

    /// <summary>
    /// Runs in three stages. A guest with 1300 and 1555 gold adds an address; after he signs out,
    /// another guest plays in the same slots 7 and 1001 and also in 8; then each of the two comes
    /// back and must find his own games alone, although the slot numbers collide.
    /// </summary>
    [Fact]
    public void An_account_keeps_its_game_whoever_plays_meanwhile()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        PlayWith(gold: 555, slot: 1001);
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();

        OpenAccount();
        Press("accountAddEmailText");
        run.Play(.5);
        // Nobody has registered this address yet, and the answer is the same text as for a wrong
        // password. Only AddAddress below registers it, for the guest who is playing.
        SignInByEmail();
        run.Host.Until(() => Question == Text("lgnIncorrectEmailPassText"), 5);
        run.Play(.5);
        Click("Yes");
        AddAddress();
        string ann = Record.playerKey!;

        SignOut();
        // Signing out leaves neither a key nor a slot in sight, so the next guest starts with
        // nothing of the former player's.
        Assert.True(string.IsNullOrEmpty(Record.playerKey));
        Assert.Empty(Record.SavedSlots);

        ComeAsGuest();
        string guest = Record.playerKey!;
        Assert.NotEqual(ann, guest);
        PlayWith(gold: 22, slot: 7);
        PlayWith(gold: 33, slot: 8);
        PlayWith(gold: 11, slot: 1001);
        // The address is given in capitals and still has to lead to the same account, so its case
        // must not count.
        GoOverToAccount(Address.ToUpperInvariant());
        Assert.Equal((ann, 1555, 1300), (Record.playerKey, GoldIn(1001), GoldIn(7)));
        Assert.Equal(LOGIN_TYPES.EMAIL, Record.LoginType);
        // Sorted, so that the amounts count and not the order of the slots. The guest's 1033 from
        // slot 8 must not appear among them.
        Assert.Equal([1300, 1555], Record.SavedSlots.Select(GoldIn).Order());

        SignOut();
        ComeAsGuest();
        // Coming as a guest again brings back the earlier guest and does not make a new one: 11,
        // 22 and 33 read as 1011, 1022 and 1033, under the same key as before.
        Assert.Equal([1011, 1022, 1033], Record.SavedSlots.Select(GoldIn).Order());
        Assert.Equal((guest, LOGIN_TYPES.GUEST), (Record.playerKey, Record.LoginType));   // with his gems, and what they have bought
    }

    [Fact]
    public void Who_leaves_in_a_story_hears_the_same_whether_for_the_title_or_signing_out()
    {
        ComeAsGuest();
        OpenAccount();
        AddAddress();
        PlayWith(gold: 300, slot: 7);
        TransitionHandler.Instance!.SetSceneToWhite();
        new SceneObject("Menu").Add<GameMenuUI>().OnClickReturnToMainMenu();
        run.Play(.5);
        Assert.Equal(Text("unsavedProgLostText"), Detail);
        // No keeps the player in his unsaved story, so the second way out, through the options and
        // the account page, meets the same state and has to give the same warning.
        Click("No");
        PopupService.Instance!.ShowOptionsPopup();
        OpenAccountPage();
        Press("logoutText");
        run.Play(.5);
        Assert.Equal(Text("unsavedProgLostText"), Detail);
    }

    /// <summary>
    /// Looked up anew at each use, so it can be read only while a confirmation is open.
    /// </summary>
    string Detail => run.Loop.Scenes.Find<ConfirmationCanvasScript>()!.subTextComponent!.Text;

    [Fact]
    public void Who_has_signed_out_is_not_let_in_by_a_copy_of_the_settings()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 1001);
        GetAddress();
        SignOut();
        // Empties the settings after signing out. Whatever the game falls back on then must not
        // bring the former player's key with it, so the question who plays has to appear.
        File.WriteAllText(Path.Combine(home, "preferences.json"), "");
        StartAgain();
        AwaitQuestionWhoPlays();
    }

    /// <summary>Ann is let in no longer, and Ben plays meanwhile.</summary>
    [Fact]
    public void Who_has_never_stored_a_game_finds_those_that_he_left_here()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        GetAddress();
        LoseAccess();
        const string Ben = "ben@farm.example";
        // Registers Ben directly at the server, so this device has not heard of him before he
        // signs in.
        ServerService.Register(0, LoginDataModel.EmailRegister(Ben, Password));
        ComeBack(Ben);
        // Ann's slot 7 still lies on the device, but it must not show up among Ben's games.
        Assert.Empty(Record.SavedSlots);
        SignOut();

        ComeBack();
        Assert.Equal(1300, GoldIn(7));
    }

    [Fact]
    public void Who_signs_out_while_the_power_fails_finds_all_his_games()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        PlayWith(gold: 555, slot: 1001);
        GetAddress();
        // Carries out the clearing of the folder by itself, so that the rest of signing out never
        // happens. The restart still has to ask who plays, and signing in has to bring both slots
        // back.
        Assert.True(StateFolder.Try(StateFolder.Clear));   // and nothing after it

        StartAgain();
        AwaitQuestionWhoPlays();
        ComeBack();
        Assert.Equal((1555, 1300), (GoldIn(1001), GoldIn(7)));
    }

    [Fact]
    public void Whose_keys_come_back_after_he_has_signed_out_finds_all_his_games()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        GetAddress();
        // Has to be taken before signing out, which forgets it.
        var keys = UtilityBinding.getPlayerKey()!;
        SignOut();
        UtilityBinding.storePlayerKey(keys);   // as from the copy of damaged settings
        StartAgain();
        // The title comes without a question, so the restored key alone lets the player in; his
        // games and the kind of his login have to return with it.
        AwaitTitle();
        Assert.Equal((1300, LOGIN_TYPES.EMAIL), (GoldIn(7), Record.LoginType));
    }

    /// <summary>Files lie where the empty folder is to go that he has left.</summary>
    [Fact]
    public void Who_cannot_come_in_is_not_taken_in_later_without_his_games()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        GetAddress();
        SignOut();
        string nobody = Path.Combine(home, "State/Backup/nobody");
        // A folder cannot be created where a file of the same name lies, so the sign-in below
        // fails while games are being exchanged, after address and password have been accepted.
        File.WriteAllText(nobody, "");
        Click("Ways/Email");
        SignInByEmail();
        run.Host.Until(() => Question == Text("cloudSaveMissingText"), 5);
        // With the obstacle gone, a key left behind by the failed attempt would now let the player
        // in without his games. The restart must ask who plays instead, and only a complete
        // sign-in brings slot 7 back.
        File.Delete(nobody);

        StartAgain();
        AwaitQuestionWhoPlays();
        ComeBack();
        Assert.Equal(1300, GoldIn(7));
    }

    [Fact]
    public void Another_device_finds_the_game_by_address_and_password()
    {
        ComeAsGuest();
        PlayWith(gold: 777, slot: 1001);
        Record.SetFirstTelling("Nurse/hiccups", new() { ["Hour"] = 15 });
        GetAddress();
        // Null means that no answer has come yet, which keeps a failed upload (false) apart from
        // one still under way.
        bool? isStored = null;
        KRV_CloudSaveService.Instance!.BackupFilesToCloud(done => isStored = done);
        run.Host.Until(() => isStored is not null, 5);
        Assert.True(isStored);
        // Must wait for the finished upload, since from here on the cloud is the only place that
        // has the game.
        ForgetDevice();
        AwaitQuestionWhoPlays();
        Click("Ways/Email");
        SignInByEmail(password: "two geese");
        run.Host.Until(() => Question == Text("lgnIncorrectEmailPassText"), 5);
        run.Play(.5);
        Click("Yes");
        AwaitQuestionWhoPlays();
        ComeBack();
        // The first telling has to travel along with the slot, so the upload covers the record as
        // well as the saved games.
        Assert.Equal((1777, 15), (GoldIn(1001), Record.GetFirstTelling("Nurse/hiccups")?["Hour"]));
    }

    /// <summary>A guest takes his games along; those of an address wait for their owner.</summary>
    [Theory]
    [InlineData(LOGIN_TYPES.GUEST, 1300)]
    [InlineData(LOGIN_TYPES.EMAIL, -1)]
    public void Who_is_no_longer_let_in_makes_an_account_unless_he_has_one(LOGIN_TYPES formerly, int gold)
    {
        ComeAsGuest();
        // The address is registered directly at the server and so belongs to a player other than
        // the guest. Setting LoginType then makes the record say that its player had signed in by
        // address, and signing in later gives a different key.
        if (formerly == LOGIN_TYPES.EMAIL) ServerService.Register(0, LoginDataModel.EmailRegister(Address, Password));
        Record.LoginType = formerly;
        PlayWith(gold: 300, slot: 1001);
        string former = Record.playerKey!;
        LoseAccess();
        // Click throws when a control cannot be clicked, which shows here that the way in as a
        // guest is closed.
        Assert.Throws<InvalidOperationException>(() => run.Host.Click("Ways/Guest"));
        Click("Ways/Email");
        if (formerly == LOGIN_TYPES.GUEST)
        {
            MakeAccount();
            Click("Buttons/Done");
        }
        else
        {
            // Whoever has come in by address before is offered no registration, only the sign-in.
            Assert.False(run.Find("MobileEmailLoginCanvas/Panel/Buttons/Register").ActiveSelf);
            SignInByEmail();
        }
        AwaitTitle();
        Assert.NotEqual(former, Record.playerKey);
        // The guest's game passes to his new account, 300 + 1000 = 1300. The game of an address
        // stays hidden from the other player, and GoldIn gives -1 for a slot without a game.
        Assert.Equal(gold, GoldIn(1001));
    }

    [Fact]
    public void Who_plays_elsewhere_at_the_moment_can_try_again_and_may_find_the_game_of_another()
    {
        ComeAsGuest();
        StartAgain();
        // Set between the restart and the waiting, so that the coming request for a session gets
        // this answer.
        run.Wire.Answers["/session"] = """{"code":2000,"message":"In use"}""";
        run.Host.Until(() => Question == Text("lgnErrorEmailAnotherUserText"), 5);
        run.Play(.5);
        // Replaces the answer before Yes asks again. This one carries the keys of another player,
        // and its login_method 3 has to end up as LOGIN_TYPES.EMAIL in the record.
        run.Wire.Answers["/session"] = """{"code":1002,"message":"Another's","usr":{"player_key":"bens","refresh_token":"bens token","encrypt_key":"AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA=","iv_key":"AAAAAAAAAAAAAAAAAAAAAA=="},"third_pt":{"save_link":"","login_method":3}}""";
        Click("Yes");
        run.Host.Until(() => Question == Text("loginSaveOverwriteText"), 5);
        run.Play(.5);
        Click("Yes");
        Assert.Equal(("bens", LOGIN_TYPES.EMAIL), (Record.playerKey, Record.LoginType));
    }

    [Fact]
    public void An_error_inside_the_server_locks_nobody_out()
    {
        run.Dispose();
        // Starts the game with a settings/choices.json that holds no list. The error this causes
        // in the server reaches the player as the ordinary question about the connection, and No
        // leads on to the title.
        run = new GameRun(home, ("settings/choices.json", "no list"));
        run.Open("startScene");
        AwaitQuestionWhoPlays();
        Click("Ways/Guest");
        run.Host.Until(() => Question == Text("srvrErrorCantConnectText"), 5);
        run.Play(.5);
        Click("No");
        AwaitTitle();
    }

    [Fact]
    public void An_upload_that_breaks_off_is_followed_by_one_that_works()
    {
        ComeAsGuest();
        // Cuts only the PUT requests, so everything else that belongs to an upload still gets its
        // answer.
        run.Wire.IsCut = request => request.Method == "PUT";
        bool? isStored = null;
        KRV_CloudSaveService.Instance!.BackupFilesToCloud(done => isStored = done);
        // Allows 60 seconds of play where the upload below gets 5, because false is reported only
        // once the game has given up.
        run.Host.Until(() => isStored is not null, 60);
        Assert.False(isStored);
        run.Wire.IsCut = _ => false;
        // Without this reset the next wait would end at once on the old false.
        isStored = null;
        KRV_CloudSaveService.Instance.BackupFilesToCloud(done => isStored = done);
        run.Host.Until(() => isStored is not null, 5);
        Assert.True(isStored);
    }

    /// <summary>The game was closed too early to hear that all had gone well.</summary>
    [Fact]
    public void An_upload_without_an_answer_is_not_taken_for_that_of_another_device()
    {
        ComeAsGuest();
        PlayWith(gold: 300, slot: 7);
        KRV_CloudSaveService.Instance!.BackupFilesToCloud();
        // This is an assignment, not a comparison: each check sets LosesAnswers to whether the
        // final request has gone out, and the same value ends the waiting. Answers are thus lost
        // from the moment the server has been told that the upload is done.
        run.Host.Until(() => run.Wire.LosesAnswers = run.Wire.Asked.Contains("/cloud_save_upload_done"), 5);
        StartAgain();
        AwaitTitle();
        (bool IsKnown, CloudSave? Newer)? found = null;
        KRV_CloudSaveService.Instance!.StartRoutine(KRV_CloudSaveService.FindNewer((known, newer) => found = (known, newer)));
        run.Host.Until(() => found is not null, 5);
        // True says that the server could be asked, and null that it holds nothing newer. The
        // device has to recognise its own upload although it never heard of its success.
        Assert.Equal((true, null), found);
    }

    /// <summary>
    /// TempState may be half written, so the old record in v11 wins over it. NextState counts as
    /// complete and takes the place of v11, whether or not an old one is still there.
    /// </summary>
    [Theory]
    [InlineData("TempState", true, "old")]   // not complete yet
    [InlineData("NextState", true, "new")]
    [InlineData("NextState", false, "new")]
    public void A_change_of_saves_that_was_cut_off_is_finished_or_forgotten(string folder, bool oldOneIsThere, string found)
    {
        // The two dollar signs make single braces plain text and double ones a hole, so "new"
        // gives {"playerKey":"new"}.
        void Keep(string name, string player) =>
            new SaveFile(Path.Combine(home, "State", name, "gameStategameDataV2"), SaveFormat.Sealed).Write($$"""{"playerKey":"{{player}}"}""");

        Keep(folder, "new");
        if (oldOneIsThere) Keep("v11", "old");
        StateFolder.Finish();
        Assert.Equal(found, SaveFile.Record.Read()!["playerKey"]);
    }

    [Fact]
    public void A_social_network_opens_the_same_account_anywhere_where_the_game_has_one()
    {
        AwaitQuestionWhoPlays();
        Assert.False(run.Find("MobileLoginCanvas/Panel/Ways/Social").ActiveInHierarchy);   // as it is shipped

        // Switched on before startScene is opened again, so that the login page is built with the
        // social way in.
        ServerAddresses.Current = ServerAddresses.Current with { Social = true };
        run.Open("startScene");
        ComeAsGuest();
        string player = Record.playerKey!;
        OpenAccount();
        Press("fbConnect");
        run.Play(.5);
        // An address without a domain is refused with a question, and the canvas is still there
        // for a second try after it is confirmed.
        IdentifyAs("ann@");
        Assert.Equal(Text("regValidEmailText"), Question);
        Click("Yes");
        IdentifyAs(Address);
        run.Host.Until(() => Question == Text("fbConnectSuccess"), 5);
        // Connecting changes the login and the address but keeps the guest's key, so he stays the
        // same player with the same games.
        Assert.Equal((LOGIN_TYPES.FB, Address, player), (Record.LoginType, Record.email, Record.playerKey));

        StartAgain();
        AwaitTitle();
        Assert.Equal((LOGIN_TYPES.FB, player), (Record.LoginType, Record.playerKey));

        ForgetDevice();
        // Set once more because the forgotten device starts without it; the account is then found
        // through the network alone.
        ServerAddresses.Current = ServerAddresses.Current with { Social = true };
        run.Open("startScene");
        AwaitQuestionWhoPlays();
        Click("Ways/Social");
        IdentifyAs(Address);
        AwaitTitle();
        Assert.Equal((LOGIN_TYPES.FB, player), (Record.LoginType, Record.playerKey));
    }

    [Fact]
    public void Who_does_not_want_the_game_of_his_social_account_stays_without_it()
    {
        // The first device binds the address to its guest. After ForgetDevice a new guest names
        // the same address and hears that it is taken; answering No must leave him an unbound
        // guest.
        ConnectNetwork("fbConnectSuccess");
        ForgetDevice();
        ConnectNetwork("fbAlreadyBound");
        run.Play(.5);
        Click("No");
        Assert.Equal((Text("fbAlreadyBoundDiff"), false, LOGIN_TYPES.GUEST), (Question, FBService.IsFBBound, Record.LoginType));
    }

    /// <summary>A guest names his social account, and hears this.</summary>
    void ConnectNetwork(string answer)
    {
        ServerAddresses.Current = ServerAddresses.Current with { Social = true };
        run.Open("startScene");
        ComeAsGuest();
        OpenAccount();
        Press("fbConnect");
        run.Play(.5);
        IdentifyAs(Address);
        run.Host.Until(() => Question == Text(answer), 5);
    }

    /// <summary>
    /// Fills the field directly and confirms, so the canvas must already be open. It does not wait
    /// for the outcome, which is left to the caller.
    /// </summary>
    void IdentifyAs(string address)
    {
        run.Find("SocialNetworkCanvas/Panel/Email").Need<TextEntry>().Text = address;
        Click("SocialNetworkCanvas/Panel/Done");
    }
}
