/*
 * Runs a talk in town: Init picks the heroine, greets her through the town's shared dialogue and
 * shows either topics or presents. ShowPanels redraws from isGiftPanel and her two flags for the
 * day, and ToggleActionPanels flips between the sides. A chosen topic goes through Leave, which
 * closes the talk before its scene loads. Init has to run first, since the panels stay untouched
 * while girlController is null.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Town;

/// <summary>
/// A talk with a heroine: she greets the squire, he asks about something or gives her a present. A topic and a present a day, and each is
/// a scene of its own.
/// </summary>
public sealed class TopicsController : Popup
{
    public SceneObject? TopicSelectionPanel, GiftSelectionPanel;
    public RowList? topicList;
    public GiftController? gifts;

    Girls selectedGrill;
    GirlController? girlController;
    /// <summary>
    /// isGiftPanel starts false, so a talk opens on the topics. isLeaving is not reset here once
    /// set.
    /// </summary>
    bool isGiftPanel, isLeaving;
    /// <summary>
    /// Null when Init was told not to take input; the key calls are then skipped.
    /// </summary>
    InputManager? keys;

    public static TopicsController? Instance => Find<TopicsController>();

    static TownSayDialogue? Dialogue => TownController.Instance?.townSayDialogue;

    public void Init(Girls girl, bool initInputManager)
    {
        selectedGrill = girl;
        girlController = GirlsDataContainer.Instance?.GetGirl(girl);
        if (girlController is not null) Greet(girlController);
        keys = initInputManager ? Open(CloseTopics) : null;
        keys?.Reach(Dialogue?.Buttons);
        ShowPanels();
    }

    void Greet(GirlController girl)
    {
        var greeting = Greetings.For(girl);
        // Translated first, then substituted, so that placeholders in the translated text get
        // filled too.
        Dialogue?.Talk(Dialogue.FindSpeaker(selectedGrill), greeting._expression,
            StringSubstituter.Substitute(Plotwick.Say.Translated(greeting._greetingText, greeting._voFile)), greeting._voFile, CloseTopics, girl.BodyAt(girl.CurrentLocation));
    }

    // ---- Topics ----

    /// <summary>Those of the last batch that has come so far, and what he has not asked before that; all of them once her story has been told.</summary>
    public static List<Topic> TopicsOf(TopicGirl girl, bool isCleared, Func<string, bool> isSet)
    {
        // Writes into the shared Topic objects. It must precede the search for the last batch, and
        // TopicButton reads the same flag later.
        foreach (var topic in girl.topicBatch.SelectMany(batch => batch.topics)) topic.isUnlocked = topic.unlockVariable == "" || isSet(topic.unlockVariable);
        // With nothing unlocked FindLastIndex gives -1, raised to 0 so that the first batch still
        // shows, locked.
        int last = Math.Max(0, girl.topicBatch.FindLastIndex(batch => batch.topics.Exists(topic => topic.isUnlocked)));
        // With three batches and unlocked topics only in 0 and 1, last is 1: batch 0 gives its
        // unlocked, unasked topics, batch 1 everything, locked ones included, batch 2 nothing.
        return [.. girl.topicBatch.SelectMany((batch, i) => isCleared || i == last ? batch.topics
            : i < last ? batch.topics.Where(topic => topic.isUnlocked && !isSet(topic.AskedVariable)) : [])];
    }

    void InitButtons()
    {
        // The heroine's enum number is the index into topicGirls, so both orders must match; an
        // index out of range leaves the list unfilled.
        if (VNDataManager.Instance is not { } story || KRVBase.GameLoader.Instance.TopicsData.topicGirls.ElementAtOrDefault((int)selectedGrill) is not { } topics) return;
        topicList?.Fill(TopicsOf(topics, girlController?.Cleared == true, story.GetBool), (TopicButton button, Topic topic) =>
            button.Init(topic, story.GetBool(topic.AskedVariable), () => Play(topic)));
    }

    void Play(Topic topic) => Leave(() => SceneDownloaderHelper.LoadScene(HeroineFiles.Of(selectedGrill).Stories, topic.assetName, begins: () =>
    {
        // Not done at the click but in the callback handed to the loader. An unset variable, or no
        // story data, uses up the talk.
        if (VNDataManager.Instance?.GetBool(topic.limitVariable) != true) GirlsDataContainer.Instance?.SetSpeakTodayFlag(selectedGrill, true);
    }));

    /// <summary>For a scene: all this goes once the screen is dark. The first one counts.</summary>
    public void Leave(Action scene)
    {
        // Further clicks during the fade would otherwise start a second scene.
        if (isLeaving) return;
        isLeaving = true;
        if (TransitionHandler.Instance is { } transition) transition.OnceDark(Go, fadeIn: false);
        else Go();

        void Go()
        {
            CloseTopics();
            scene();
        }
    }

    // ---- Talk or presents ----

    public void ToggleActionPanels()
    {
        if (girlController is not { } girl) return;
        // Tells him why presents are refused and stays on the topics.
        if (!isGiftPanel && girl.alreadyGiftedToday) PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("alreadyGiftedText"));
        else if (!isGiftPanel || !girl.alreadySpokeToday)
        {
            isGiftPanel = !isGiftPanel;
            ShowPanels();
            keys?.SelectFirst();   // what they had chosen is hidden now
        }
    }

    void ShowPanels()
    {
        if (girlController is not { } girl) return;
        // If she has already talked today, neither panel shows at first, but presents can still be
        // reached.
        TopicSelectionPanel?.SetActive(!isGiftPanel && !girl.alreadySpokeToday);
        GiftSelectionPanel?.SetActive(isGiftPanel);
        if (isGiftPanel) gifts?.Show(selectedGrill);
        else if (!girl.alreadySpokeToday) InitButtons();
        // False only on the presents side after today's talk: there is nothing to go back to.
        bool hasOther = !isGiftPanel || !girl.alreadySpokeToday;
        string other = isGiftPanel ? "talkText" : "giftText";
        Dialogue?.SetDialogueAction(selectedGrill, hasOther, LocalizationService.GetLocalizedText(other), ToggleActionPanels);
        // Removed even when nothing replaces it, or the key would still switch to a side that is
        // no longer offered.
        keys?.RemoveFunction(KBKeyTypes.OnBackspacePressed);
        if (hasOther) keys?.AssignFunctions(KBKeyTypes.OnBackspacePressed, ToggleActionPanels, other);
    }

    // ---- Leaving ----

    public void CloseTopics()
    {
        // In these two tutorial steps the talk can't be closed.
        if (QLDataContainerManager.Instance?.currentTutorialPhase is Tutorial.TUTORIAL_PHASES.GIFT_SELECT_GIFT_BUTTON or Tutorial.TUTORIAL_PHASES.GIFT_SELECT_MILK_GIFT) return;
        // The dialogue is cleared only once Finish succeeds, so a refused close leaves it
        // standing.
        if (!Finish()) return;
        Dialogue?.Clear();
        Dialogue?.TownHideUI();
    }

    public override void Close() => CloseTopics();
}

/// <summary>Something to ask a heroine about.</summary>
public sealed class TopicButton : Component
{
    public Button? m_Button;
    public Label? m_Text;
    public SceneObject? lockSign, askedSign;

    public void Init(Topic topic, bool isAsked, Action click)
    {
        // A locked topic shows only the lock, even if it counts as asked.
        askedSign?.SetActive(isAsked && topic.isUnlocked);
        if (m_Text is not null) m_Text.Text = LocalizationService.GetXMLLocalizedText(topic.assetName);
        lockSign?.SetActive(!topic.isUnlocked);
        if (m_Button is null) return;
        m_Button.interactable = topic.isUnlocked;
        m_Button.Clicked.Set(click);
    }
}
