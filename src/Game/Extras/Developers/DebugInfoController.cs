/*
 * Drives a debug overlay that stays across scenes: a panel of live facts and a set of buttons that
 * change the running game. Tick refreshes the text from Describe while the panel is open, and
 * ShowTools decides again after each scene load which tools are visible. Buttons that open another
 * screen go through Show, which minimizes the panel first. Questions to the server go through Ask
 * and AskServer, which share one loading message for waiting, success and failure. Small local
 * changes are confirmed by a label that Confirm shows for copyTimer seconds.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRV_Debug;
using KRVBase;

namespace Fallowmere.Extras;

/// <summary>
/// Lies over every scene and tells what the scene's <see cref="DebugObject"/> knows, beside tools that change the running game. Those that
/// could spoil a story are for debug builds alone.
/// </summary>
public sealed class DebugInfoController : Component
{
    const int ShownOfDevice = 4;   // who knows all of it could sign in with it

    public Label? debugText;

    /// <summary>Each shows for a while that something has been done.</summary>
    public Label? copiedText, addedText, volumeModText;
    public TextEntry? variableToAdd, sceneToLoad, volumeText, numberText, notifText;
    public SceneObject? DebugPanel, MaximizeButtonPanel;

    /// <summary>Only in debug builds, and the last only in a story.</summary>
    public SceneObject? AddVariableObject, LoadSceneObject, LoadCampaignObject, ModifyVolumeObject;
    public AudioMixer? debugMixer;
    public float copyTimer = 3;

    bool isMinimized;
    /// <summary>
    /// Starts at the length of a 60 FPS frame, so the first figures are plausible and Describe
    /// never divides by zero at the start.
    /// </summary>
    float frameTime = 1 / 60f;

    static PopupService Popups => PopupService.Needed;
    static ServerService Server => ServerService.Needed;

    protected override void OnStarted() => Object.KeepAcrossScenes();

    protected override void OnActivated()
    {
        isMinimized = false;
        RefreshPanels();
        // The object outlives the scene, so activation alone would not notice a change. The direct
        // call below covers the scene that is already there.
        Listen(SceneService.Instance?.OnSceneLoaded, _ => ShowTools());
        ShowTools();
    }

    void ShowTools()
    {
        bool isDebug = GameData.isBuildType(BUILD_TYPE_ENUM.DEBUG);
        foreach (var tool in new[] { AddVariableObject, LoadSceneObject, LoadCampaignObject }) tool?.SetActive(isDebug);
        // Needs the story scene as well as a debug build, so it has to be evaluated anew whenever
        // the scene changes.
        ModifyVolumeObject?.SetActive(isDebug && SceneService.Instance?.CurrentScene == VNDataManager.VNScene);
    }

    public void MinimizePanel() => Minimize(true);
    public void MaximizePanel() => Minimize(false);

    void Minimize(bool minimized)
    {
        isMinimized = minimized;
        RefreshPanels();
    }

    void RefreshPanels()
    {
        // The panel and the button that brings it back are always set to opposite states, so one
        // of them stays reachable.
        DebugPanel?.SetActive(!isMinimized);
        MaximizeButtonPanel?.SetActive(isMinimized);
    }

    // ---- What it tells ----

    protected override void Tick()
    {
        // A running average: each frame moves it a tenth of the way to the newest length. After a
        // steady 60 FPS, one frame of 0.1 s gives 0.0167 + 0.0083 = 0.025 s, so the display falls
        // to about 40 and not to 10. It runs while minimized too, so the figure is current when
        // the panel opens.
        frameTime += (Time.RealDelta - frameTime) * .1f;
        if (Time.IsSlowFrame && !isMinimized && debugText is not null) debugText.Text = Describe();
    }

    string Describe()
    {
        // The blank last line of the literal ends this text with a line break, so the first
        // property of the scene starts on a line of its own.
        string common = $"""
            Build Type: {(GameData.isBuildType(BUILD_TYPE_ENUM.DEBUG) ? "Debug" : "Normal")}
            Save: {QLDataContainerManager.Instance?.GameSaveVer}
            GameScene: {GameLoop.Current.Scenes.Active.Name}
            Device: {GameLoop.Current.Host.DeviceId[..ShownOfDevice]}...
            FPS: {Math.Ceiling(1 / frameTime)}

            """;
        // Without a DebugObject in the scene, only the common part is shown.
        return common + string.Concat(DebugObject.Instance?.GetStringDebugProperties().Select(text => text + "\n") ?? []);
    }

    void Confirm(Label? done) => StartRoutine(ShowFor(done, copyTimer));

    static IEnumerator<Wait> ShowFor(Label? done, float seconds)
    {
        done?.Object.SetActive(true);
        yield return Wait.RealSeconds(seconds);
        done?.Object.SetActive(false);
    }

    public void CopyToClipboard()
    {
        GameLoop.Current.Host.ClipboardText = debugText?.Text ?? "";
        Confirm(copiedText);
    }

    // ---- The story ----

    /// <summary>"met=" and "met" alone say yes.</summary>
    public void AddVariableClick()
    {
        // "met = 5" sets met to "5", since both sides are trimmed. "=5" has no name and does
        // nothing, and anything after a second "=" is dropped.
        string[] parts = (variableToAdd?.Text ?? "").Split('=');
        if (parts[0].Trim() is not { Length: > 0 } name) return;
        string value = parts.ElementAtOrDefault(1)?.Trim() ?? "";
        VNDataManager.Needed.SetData(name, value == "" ? "1" : value);
        // A name was found above, so the entry can't be null here.
        variableToAdd!.Text = "";
        Confirm(addedText);
    }

    public void LoadSceneClick()
    {
        // Wants exactly one slash: "folder/scene" goes on, while "scene" and "a/b/c" are ignored
        // without a message.
        if ((sceneToLoad?.Text.Trim() ?? "").Split('/') is not [var folder, var scene]) return;
        PlayerDataContainer.Needed.SquireName = "From Debug";
        SceneDownloaderHelper.LoadScene(folder, scene, () => VNDataManager.Needed.LoadVNScene(folder, scene, loadScene: true, isDebug: true));
    }

    public void LoadCampaginClick() => Show(() => Popups.ShowCampaignMap(null));
    public void LoadSampleVideo() => Show(() => Popups.ShowVideoPopup("prologue", playOnReady: true, fadeIn: false, null, null));
    public void OpenSamples() => Show(() => SceneService.Needed.LoadScene(SamplesController.SceneName));

    void Show(Action screen)
    {
        MinimizePanel();
        screen();
    }

    // ---- Voices through a mixer of their own ----

    public void ModifyDecibels()
    {
        // Reads with the invariant culture, so "-6.5" means the same on every device. A missing
        // entry or empty text fails here and leaves the mixer as it was.
        if (!float.TryParse(volumeText?.Text, CultureInfo.InvariantCulture, out float decibels))
        {
            RuntimeConsole.Error("Cant parse volume text: " + volumeText?.Text);
            return;
        }
        Route(debugMixer, decibels);
    }

    public void ClearMixer() => Route(null, 0);

    /// <summary>
    /// A null mixer takes both voice sources off the debug mixer. The level is written to
    /// debugMixer and not to the argument, so clearing also sets it back to 0. A source that
    /// doesn't exist is skipped.
    /// </summary>
    void Route(AudioMixer? mixer, float decibels)
    {
        if (SoundService.Needed.VoiceSource is { } voice) voice.Mixer = mixer;
        if (SoundService.Needed.BacklogVoiceSource is { } old) old.Mixer = mixer;
        if (debugMixer is not null) debugMixer.Decibels = decibels;
        Confirm(volumeModText);
    }

    // ---- What the player has ----

    static bool Read(TextEntry? entry, out int number) => int.TryParse(entry?.Text, CultureInfo.InvariantCulture, out number);

    public void MobileAddGold()
    {
        if (!Read(numberText, out int gold)) return;
        // A positive number is added; zero or less goes to RemoveGold with its sign, limited to
        // what the player owns. With 100 gold, -250 becomes -100.
        if (gold > 0) PlayerDataContainer.Needed.AddGold(gold);
        else PlayerDataContainer.Needed.RemoveGold(Math.Max(gold, -PlayerDataContainer.Needed.Gold));
        SaveGame.Needed.SaveGameOnMove();
    }

    public void MobileAddGem()
    {
        // Unlike gold, gems can only be added: zero, negative and unreadable input does nothing.
        // The text shown afterwards takes its number from the server's answer, not from the entry.
        if (Read(numberText, out int gems) && gems > 0)
            Ask("addGemsToServerText", Server.DebugAddGems(0, gems, null), answer => LocalizationService.GetLocalizedText("addedGemsText", answer.Int("gems")));
    }

    /// <summary>
    /// An answer without has_login set gives null, which AskServer reports as a failure even though
    /// the server replied.
    /// </summary>
    public void MobileResetDailyLogin() =>
        Ask("contactServerText", ServerService.Ask("/debug_squire_reset_login?"), answer => answer.Flag("has_login") ? "The daily gift is open again" : null);

    public void DebugResetAds() => Ask("contactServerText", ServerService.Ask("/debug_reset_ads?"), _ => "The free gifts of the day are there again");

    /// <summary>
    /// When ShowAds returns false, the notice says so at once; otherwise the callback reports later
    /// whether the ad was watched to its end.
    /// </summary>
    public void TestAds() => Show(() =>
    {
        if (!AdsService.Needed.ShowAds(AdsType.CAMPAIGN2X, answer => Popups.ShowNotifPanelPopup("Debug", $"Seen to the end: {answer[0]}", "")))
            Popups.ShowNotifPanelPopup("Debug", "Nothing to show yet", "");
    });

    /// <param name="done">What to say; null when the answer is no success after all.</param>
    void Ask(string waiting, HttpTask question, Func<Fields, string?> done) => StartRoutine(AskServer(waiting, question, done));

    IEnumerator<Wait> AskServer(string waiting, HttpTask question, Func<Fields, string?> done)
    {
        MinimizePanel();   // it lies above the answer
        Popups.ShowLoadingMessagePopup(null, LocalizationService.GetLocalizedText(waiting));
        // Fetched right after the popup has been asked for and kept over the wait, so the result
        // goes to this message. It may be null, hence the checks below.
        var message = LoadingMessageCanvasScript.Instance;
        yield return question.UntilDone;
        string? told = null;
        // No answer leaves told null, so a failed request and a refusal from done end alike, with
        // the error sound and the general text.
        if (question.Answer is { } answer)
        {
            // Comes before done, so the account takes in the answer whatever done makes of it.
            PlayerAccount.Take(answer);
            told = done(answer);
        }
        if (told is null) SoundService.Instance?.PlaySFX("SFXError");
        message?.ChangeLoadingText(told ?? LocalizationService.GetLocalizedText("wentWrongText"), "");
        // Reached on success and failure alike, so the message doesn't stay in its loading state.
        message?.SetLoaded(true);
    }

    public void RecoverEnergy() => EnergyDataContainer.Needed.AddEnergy(EnergyDataContainer.MAX_ENERGY, _ => RuntimeConsole.Log("Debug Add energy"));
    public void RemoveEnergy() => EnergyDataContainer.Needed.ExpendEnergy(1, _ => RuntimeConsole.Log("Debug Expend energy"));

    public void UnlockAllAchievements()
    {
        foreach (var achievement in GameLoader.Instance.AchievementData.achievements) AchievementService.Needed.UnlockAchievement(achievement.GetID);
    }

    public void SendNotif()
    {
        if (Read(notifText, out int seconds) && seconds > 0) StartRoutine(NotifyLater(seconds));
    }

    static IEnumerator<Wait> NotifyLater(int seconds)
    {
        yield return Wait.RealSeconds(seconds);
        Popups.ShowNotifPanelPopup("Debug", "From Debug", "");
    }
}

/// <summary>On the button that opens the overlay. Only debug builds have one.</summary>
public sealed class ShowDebugInfo : Component
{
    /// <summary>
    /// In other builds the button switches its own object off as soon as it starts.
    /// </summary>
    protected override void OnStarted() => Object.SetActive(GameData.isBuildType(BUILD_TYPE_ENUM.DEBUG));

    public void OnDebugClick() => PopupService.Needed.ShowDebugInfo(true);
}
