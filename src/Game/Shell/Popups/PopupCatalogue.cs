using System.Runtime.CompilerServices;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Shell;

// Every popup of the game has its operation here: one line that names the template and tells its controller what it is about.
public sealed partial class PopupService
{
    SceneObject? m_DebugInfoObject, notifPanel;

    /// <summary>Above everything and with the usual fade, unless said otherwise.</summary>
    SceneObject Open(string path, bool aboveEverything = true, float fadeTime = FadeTime, bool keep = false) =>
        CreateUiLayer(path, aboveEverything, fadeTime, keep);

    T? Open<T>(string path, bool aboveEverything = true, float fadeTime = FadeTime) where T : class =>
        Open(path, aboveEverything, fadeTime).GetInChildren<T>();

    /// <summary>For callers who go on with its controller.</summary>
    T? Open<T>(string path, Action<T> init) where T : class
    {
        var controller = Open<T>(path);
        if (controller is not null) init(controller);
        return controller;
    }

    // ---- Shell ----

    /// <summary>A notice with one button; without a text that is "OK".</summary>
    public SceneObject ShowConfirmationPopup(Action? callback, string question, string subQuestion = "", string buttonText = "", bool closeOnBGTap = true)
    {
        var popup = CreateUiLayer("Popup/ConfirmationCanvas", true, FadeTime, false);
        popup.Need<ConfirmationCanvasScript>().Init(callback, question, subQuestion, buttonText, closeOnBGTap);
        return popup;
    }

    /// <summary>A question with two answers; without texts those are "Yes" and "No". Escape gives the second.</summary>
    [OverloadResolutionPriority(1)]   // null, null is two answers without a consequence
    public SceneObject ShowConfirmationPopup(Action? callback1, Action? callback2, string question, string subQuestion = "",
        string option1Text = "", string option2Text = "", bool closeOnBGTap = true)
    {
        var popup = CreateUiLayer("Popup/ConfirmationCanvas", true, FadeTime, false);
        popup.Need<ConfirmationCanvasScript>().Init(callback1, callback2, question, subQuestion, option1Text, option2Text, closeOnBGTap);
        return popup;
    }

    /// <summary>Its caller goes on with <see cref="LoadingMessageCanvasScript.Instance"/>.</summary>
    public void ShowLoadingMessagePopup(Action? callback, string question, string subQuestion = "", string buttonText = "") =>
        Open<LoadingMessageCanvasScript>("Popup/LoadingMessageCanvas")?.Init(callback, question, subQuestion, buttonText);

    /// <param name="initActionSelection">When it has gone and the title is the player's.</param>
    public void ShowSplashScreenPopup(Action? initActionSelection, Action? initHeroineAnimation)
    {
        if (Open<SplashScreenController>("Popup/SplashScreenCanvas") is not { } splash) return;
        splash.Init(initActionSelection, initHeroineAnimation);
        CallPopupEvent(splash);
    }

    public void ShowLoadingScreen() => Open("Popup/LoadingScreenCanvas", aboveEverything: false, keep: true);

    /// <param name="nameChanged">Once the player has confirmed the name.</param>
    public void ShowEditCharacterNamePopup(Action? nameChanged) =>
        Open<EditCharacterName>("Popup/Mobile/EditCharacterNameCanvasMobile")?.Init(nameChanged);

    /// <summary>Actions beside the thing that they are about.</summary>
    public void ShowInteractionMenuPopup(IReadOnlyList<InteractionData> actions, SceneObject beside) =>
        Open<InteractionMenuController>("Popup/InteractionMenuCanvas")?.Init(actions, beside);

    public void ShowOptionsPopup()
    {
        if (Open<MobileOptionsController>("Popup/Mobile/MobileOptionsCanvas") is { } options) CallPopupEvent(options);
    }

    public void ShowMods() => Open<ModPopupScript>("Popup/ModsCanvas")?.Init();

    public void ShowBugReportCanvas() => Open("Popup/Mobile/BugReportCanvas");

    /// <summary>Not on the stack: it stays as it is until it is told otherwise.</summary>
    public void ShowDebugInfo(bool show)
    {
        m_DebugInfoObject = m_DebugInfoObject.Live() ?? AssetService.Instance?.GetRegularAsset<SceneObject>("Popup/DebugInfo")?.Copy(active: show);
        m_DebugInfoObject?.SetActive(show);
    }

    /// <summary>Something worth a word in passing. One banner tells all of them, one after the other.</summary>
    public void ShowNotifPanelPopup(string title, string subtitle, string iconSource)
    {
        if (notifPanel.Live() is null)
        {
            notifPanel = AssetService.Instance?.GetRegularAsset<SceneObject>("Popup/NotifPanel")?.Copy(active: true);
            notifPanel?.KeepAcrossScenes();
        }
        notifPanel?.Need<NotifUIController>().Init(title, subtitle, iconSource);
    }

    // ---- Story ----

    /// <summary>The card on which time passes. What it tells when it ends is <see cref="TimeTransitionCanvasScript.OnTimeTweenEnd"/>.</summary>
    public SceneObject? timeTransitionObj { get; private set; }

    /// <param name="time">Seconds of counting.</param>
    public TimeTransitionCanvasScript? ShowTimeTransitionPopup(MedivalDateTime from, MedivalDateTime to,
        float time = 4, float enterFadeTime = 3.5f, float endDelay = 1, bool playShimmer = false)
    {
        var card = Open<TimeTransitionCanvasScript>("Popup/TimeTransitionCanvas");
        timeTransitionObj = card?.Object;
        card?.Init(from, to, time, enterFadeTime, endDelay, playShimmer);
        return card;
    }

    public EpilogueTransitionCanvasScript? ShowEpilogueTransitionPopup(float enterFade = 3.5f, float exitDelay = 3.5f) =>
        Open<EpilogueTransitionCanvasScript>("Popup/EpilogueTransitionCanvas", card => card.Init(enterFade, exitDelay));

    public void ShowVNBacklogPopup() => Open<BacklogUIScript>("Popup/VNBacklogCanvas")?.Init();

    /// <param name="topest">Above everything, also above what is being said.</param>
    public void ShowFocusObjectPopup(string asset, KRVAction? onClick, bool swallowClick, bool topest, bool isItem) =>
        Open<FocusObjectCanvasScript>("Popup/FocusObjectCanvas", aboveEverything: topest)?.LoadItem(asset, onClick, swallowClick, isItem);

    public KRVVideoPlayer? ShowVideoPopup(string file, bool playOnReady, bool fadeIn, KRVAction? onFirstFrame, KRVAction? onEnd) =>
        Open<KRVVideoPlayer>("Popup/VideoCanvas", player => player.Init(file, playOnReady, fadeIn, onFirstFrame, onEnd));

    // ---- Town ----

    /// <param name="skip">When the player has chosen.</param>
    /// <param name="close">When the time has passed.</param>
    /// <param name="largestSkip">In hours; -1 until midnight.</param>
    public SkipTimePopup? ShowSkipTimePopup(Action? skip = null, Action? close = null, int largestSkip = -1) =>
        Open<SkipTimePopup>("Popup/SkipTimeCanvas", popup => popup.Init(skip, close, largestSkip));

    /// <summary>Which of the three ways the player can take, and what follows each beside the usual.</summary>
    public void ShowRestSelectionPopup(bool canSave = true, bool canRest = true, bool canClose = true, Action? saved = null, Action? rested = null, Action? closed = null) =>
        Open<RestSelectionController>("Popup/RestSelectionCanvas")?.Init(canSave, canRest, canClose, saved, rested, closed);

    public void ShowMilkingSteps() => Open<SwitchVuvadTutorial>("Popup/SwitchVuvadCanvas");
    public void ShowFertilityDaypopup(Girls girl) => Open<FertilityCanvasController>("Popup/FertilityPopupCanvas")?.Init(girl);
    public TopicsController? ShowTopicSlectionCanvas(Girls girl, bool initInputManager = true) =>
        Open<TopicsController>("Popup/TopicSelectionCanvas", topics => topics.Init(girl, initInputManager));
    public CalendarUIScript? ShowCalendarPopup(Action? closed = null, Action? cellClicked = null, bool initInputManager = true) =>
        Open<CalendarUIScript>("Popup/CalendarCanvas", calendar => calendar.Init(closed, cellClicked, initInputManager));

    public void ShowCalendarEventDescription(IReadOnlyList<CalendarNote> notes, MedivalDateTime day) =>
        Open<CalendarEventDescScript>("Popup/CalendarEventDescCanvas", fadeTime: 0)?.Init(notes, day);

    /// <param name="cost">In energy. Who has none to spare is told how to get some.</param>
    public SceneObject ShowTimeTravelConfirmationPopup(MedivalDateTime to, string date, int cost, string question = "travelToText")
    {
        string price = LocalizationService.GetLocalizedText("travelCostText", cost);
        if (QLDataContainerManager.Needed.SaveSlot is var slot and not SaveFolder.Autosave) price += "\n" + LocalizationService.GetLocalizedText("travelSavedText", slot);
        var energy = EnergyDataContainer.Needed;
        return ShowConfirmationPopup(() =>
        {
            if (energy.CurrentEnergy < cost) ShowBuyEnergyPopup();
            else energy.ExpendEnergy(cost, spent =>
            {
                if (spent is not [true]) return;
                CloseAllPopups();
                TownController.Instance?.ProcessSkipToDay(to);
            });
        }, null, LocalizationService.GetLocalizedText(question, date), price);
    }

    public TrainingWindow2Handler? ShowTrainingWindow(PlayerStats stat) =>
        Open<TrainingWindow2Handler>("Popup/TrainingCanvas", window => window.LoadTrainingWindow(stat));

    public void ShowJournalPopup(Action? onBack) => Open<JournalControllerMobile>("Popup/Mobile/JournalCanvasMobile")?.Init(onBack);

    // ---- Battles ----

    public void ShowCampaignMap(Action? exit) => Open<CampaignMap>("Popup/CampaignMapCanvas", aboveEverything: false)?.Init(exit);

    public void ShowCampaignBuffsPopup() => Open("Popup/CampaignBuffsCanvas");
    public void ShowCampaignPreLevel3Skill(CampaignPreLevel3Skill.CharacterPortrait portrait, CampaignPreLevel3Skill.BGColor color, Action? then) =>
        Open<CampaignPreLevel3Skill>("Popup/CampaignPreLevel3SkillCanvas")?.Init(portrait, color, then);
    public void ShowResultPopup() => Open("Popup/ResultsCanvas");

    // ---- Economy and gifts ----

    /// <param name="shopID">The name of its table.</param>
    public void ShowShopPopup(string shopID) => Open<ShopController>("Popup/ShopCanvas")?.Init(shopID);
    public void ShowSellItemPopup(ShopController shop, ItemObject item) => Open<SellConfirmationController>("Popup/SellItemCanvas")?.Init(shop, item);

    /// <param name="isBuy">To buy gold for gems; otherwise it only tells that there is too little.</param>
    public void ShowNotEnoughCoins(bool isBuy) => Open<NotEnoughCoinsScript>("Popup/Mobile/NotEnoughCoinsCanvas")?.Init(isBuy);

    public void ShowNotEnoughGems() => Open<NotEnoughGemsScript>("Popup/Mobile/NotEnoughGemsCanvas")?.Init();
    public void ShowBuyEnergyPopup() => Open<BuyEnergyPopupWithAdScript>("Popup/Mobile/BuyEnergyPopup")?.Init();

    /// <summary>What the player has just got.</summary>
    public void ShowRewards(IReadOnlyList<RewardObject> rewards, Action? seen = null)
    {
        if (rewards is [var one]) ShowAdRewardPopup(one, seen);
        else ShowItemCollectedPopup("", rewards, seen);
    }

    public void ShowAdRewardPopup(RewardObject reward, Action? callback) => Open<AdRewardPopupScript>("Popup/Mobile/AdRewardPopup")?.Init(reward, callback);

    /// <param name="message">Empty for the usual title.</param>
    public void ShowItemCollectedPopup(string message, IReadOnlyList<RewardObject> rewards, Action? callback) =>
        Open<ItemCollectedPopup>("Popup/ItemCollectedPopup")?.Init(message, rewards, callback);

    public void ShowAchievementsPopupMobile() => Open<AchievementsControllerMobile>("Popup/Mobile/AchievementsCanvasMobile")?.Init();
    /// <param name="fromMenu">Only to look at it.</param>
    public void ShowDailyLoginRewards(bool fromMenu) => Open<DailyLoginController>("Popup/Mobile/DailyLoginCanvasMobile")?.Init(fromMenu);

    public void ShowDoubleRewardsPopup(RewardObject reward, Action? closed, Action? taken) =>
        Open<DoubleDailyLoginRewardPopup>("Popup/Mobile/DoubleDailyLoginRewardAds")?.Init(reward, taken, closed);

    public void ShowDailyMissionPopup() => Open<DailyMissionController>("Popup/Mobile/DailyMissionCanvasMobile")?.Init();
    public void ShowGachaShopPopup() => Open<GachaShopController>("Popup/Mobile/GachaShopMobile")?.Init();
    public void ShowGachaConfirmationPopup(Action? callback, int drawCount, int oneRollCost) =>
        Open<GachaShopConfirmation>("Popup/Mobile/GachaConfirmationCanvasMobile")?.Init(callback, drawCount, oneRollCost);
    public void ShowGachaResult(GachaShopController chest, IReadOnlyList<Item> items) => Open<GachaShopResults>("Popup/Mobile/GachaResultsCanvasMobile")?.Init(chest, items);
    public void ShowGachaRates() => Open<GachaRatesController>("Popup/Mobile/GachaRatesCanvasMobile")?.Init();
    public void ShowMailboxPopup() => Open<MobileMailboxScript>("Popup/Mobile/Mailbox")?.Init();

    // These ask or tell one thing: the common question does it.

    public void ShowCampaignNotificationPopup(string message, string buttonText, KRVAction? callback) =>
        ShowConfirmationPopup(() => callback?.Invoke(), message, buttonText: buttonText);

    public void ShowGachaTextConfirmationPopup(string text, Action confirm) => ShowConfirmationPopup(confirm, null, text);

    public void ShowWatchAdForGemsPopup(Action? callback1, Action? callback2, int gems, string title, string message, string option1Text, string option2Text) =>
        ShowConfirmationPopup(callback1, callback2, title, $"{message}\n{LocalizationService.GetLocalizedText("gemText")} {Item.Times(gems)}".Trim(), option1Text, option2Text);

    // ---- Account and content ----

    /// <param name="guest">Null where only an account will do.</param>
    public void ShowMobileLoginCanvas(Action? guest, Action<LoginDataModel> email) =>
        Open<MobileLoginCanvasScript>("Popup/Mobile/MobileLoginCanvas")?.Init(guest, email);

    /// <param name="answer">The address; null when the player has thought better of it.</param>
    public void ShowSocialNetwork(Action<string?> answer) => Open<SocialNetworkCanvasScript>("Popup/Mobile/SocialNetworkCanvas")?.Init(answer);

    /// <param name="address">Already known.</param>
    public void ShowMobileRegisterCanvas(string address, Action<LoginDataModel> registered) =>
        Open<MobileRegisterCanvasScript>("Popup/Mobile/MobileRegisterCanvas")?.Init(address, registered);

    public void ShowMobileEmailLoginCanvas(Action<LoginDataModel> loggedIn) =>
        Open<MobileEmailLoginCanvasScript>("Popup/Mobile/MobileEmailLoginCanvas")?.Init(loggedIn);

    /// <summary>How a download comes along.</summary>
    /// <param name="status">Key of the text that tells what is fetched.</param>
    public DLCUI? ShowDLCUIPopup(Download download, string status) => Open<DLCUI>("Popup/Mobile/DLCUICanvas", panel => panel.Init(download, status));

    public void ShowNewsPage(NewsData news, Sprite picture) => Open<NewsPage>("Popup/NewsPageCanvas")?.Init(news, picture);

    // ---- Extras ----

    /// <param name="save">When a slot has been taken for the running game, or for its new game plus.</param>
    public void ShowLoadGamePopup(SaveLoadType type, Action? save, Action? close) => Open<LoadGame>("Popup/LoadGameCanvas")?.Init(type, save, close);

    public void ShowGalleryPopup() => Open<GalleryController>("Popup/GalleryCanvas")?.Init();
    public void ShowGalleryPicture(GalleryItem item) => Open<GalleryFullScreenScript>("Popup/GalleryFullScreen")?.Init(item);
    public void ShowExtrasPopup() => Open<ExtrasController>("Popup/ExtrasCanvas")?.Init();
    public void ShowStatsPopup(Action? exit) => Open<StatsUIScript>("Popup/Mobile/StatsCanvasMobile")?.Init(exit);
    public void ShowCredits(KRVAction? onEnd, bool fromExtras) => Open<CreditsPoolData>("Popup/CreditsCanvas2", fadeTime: 0)?.Init(onEnd, fromExtras);
    public void ShowGalleryBGCanvas() => Open<GalleryBGController>("Popup/Mobile/GalleryBGMobile")?.Init();
    public void ShowGalleryCGCanvas() => Open<GalleryCGController>("Popup/Mobile/GalleryCGMobile")?.Init();
    public void ShowGalleryISCanvas() => Open<GalleryISController>("Popup/Mobile/GalleryISMobile")?.Init();
    public void ShowGalleryEPCanvas() => Open<GalleryEPController>("Popup/Mobile/GalleryEPMobile")?.Init();
    public void ShowMobileChaptersCanvas() => Open<PanelPopup>("Popup/Mobile/ChaptersCanvasMobile")?.Init();
    public void ShowMusicRoom() => Open<PanelPopup>("Popup/Mobile/MusicCanvasMobile")?.Init();
}
