using System.Globalization;
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>
/// The knight asks whether they march; then his map comes up, and the squire chooses a stage. Each is won before the next one opens; when
/// all are, every one can be fought again.
/// </summary>
public sealed class CampaignMap : Popup
{
    const float SlideTime = 1, TypingSpeed = 60, Below = 2100;

    /// <summary>Button k stands for stage k + 1.</summary>
    public List<Button> m_NodeButtons = [];
    public SplitCharacter currentCharacter = null!;   // the template names all from here
    public TownSayDialogue dialogue = null!;
    public SceneObject m_Map = null!;
    public CanvasGroup m_CanpaignMapCanvasGroup = null!;

    /// <summary>Keeps the pointer off the map.</summary>
    public SceneObject? m_BlockingMaskImage;

    public Sprite? m_NodeClearedNormalSprite, m_NodeClearedHighlightedSprite, m_NodeUnclearedNormalSprite, m_NodeUnclearedHighlightedSprite, m_NodeLockedNormalSprite;

    /// <summary>Stands on the next stage.</summary>
    public SceneObject? marker;

    CampaignMapTalkData? talkData;
    Action? m_OnExitCallback;
    int clearedStages;
    Vector2 positionIn;

    bool AllWon => clearedStages >= m_NodeButtons.Count;

    public void Init(Action? exit)
    {
        m_OnExitCallback = exit;
        talkData = GameLoader.Instance.CampaignMapDataParser.LoadMapTalk();
        clearedStages = Math.Max(0, (GameStateManager.Instance?.GamePlayer as GamePlayer)?.CampaignClearedStages ?? 0);
        for (int i = 0; i < m_NodeButtons.Count; i++) SetUp(m_NodeButtons[i], i + 1);
        marker?.SetActive(!AllWon);
        if (!AllWon && marker?.Rect is { } place) place.Position = m_NodeButtons[clearedStages].Object.Rect!.Position;   // buttons lie on a canvas
        positionIn = m_Map.Rect!.Position;   // likewise
        m_CanpaignMapCanvasGroup.Alpha = 0;
        m_Map.SetActive(false);
        Open(OnReturnHome);
        Say("greeting", "rakeHoulsText", "smile", Ask);
    }

    void SetUp(Button node, int stage)
    {
        bool isNext = stage == clearedStages + 1, isWon = stage <= clearedStages;
        node.interactable = isNext || isWon && AllWon;
        node.Clicked.Add(() => SelectStage(stage));
        var (normal, highlighted) = isNext ? (m_NodeUnclearedNormalSprite, m_NodeUnclearedHighlightedSprite)
            : isWon ? (m_NodeClearedNormalSprite, m_NodeClearedHighlightedSprite) : (m_NodeLockedNormalSprite, null);
        node.Get<Image>()!.Sprite = normal;   // a button's picture
        node.SpriteStates = new(highlighted, highlighted, highlighted, null);
        if (node.Object.GetInChildren<Label>(includeInactive: true) is not { } label) return;
        label.Text = stage.ToString(CultureInfo.InvariantCulture);
        label.Object.SetActive(isNext || isWon);
    }

    // ---- The knight ----

    /// <summary>One of his lines for this moment; where the table has none, the usual one.</summary>
    void Say(string group, string usual, string expression, Action then)
    {
        string text = LocalizationService.GetLocalizedText(usual), recording = "";
        if (talkData?.GetGroup(group)?.campaignMapTalks is { Count: > 0 } lines)
        {
            var line = Chance.Looks.Pick(lines);
            (recording, expression) = (line.vaFile, line.characterExpression);
            text = new CampaignSayParams("", line.text, line.vaFile).ToSay;
        }
        currentCharacter.Object.SetActive(true);
        currentCharacter.SetExpressionConfig(expression);
        dialogue.SetActive(true);
        dialogue.SetLeaveButton(false);
        dialogue.SetNextMaskActive(true);
        dialogue.TownShowUI();
        dialogue.offStageSide = 0;   // he stands at the left of the screen
        dialogue.SetCharacter(currentCharacter);
        dialogue.Say(text, voiceFileName: recording, speed: TypingSpeed, done: then);
    }

    void Ask()
    {
        dialogue.SetNextMaskActive(false);
        dialogue.AddNewChoice(LocalizationService.GetLocalizedText("letsGoText"), OnYesClick);
        dialogue.AddNewChoice(LocalizationService.GetLocalizedText("holdSecText"), OnNoClick);
        dialogue.SetChoicesPanelActive(true);
        EventSystem.Current.HoldClicks();   // the last ones have read on
        dialogue.m_InputManager?.AssignFunctions(KBKeyTypes.OnEscapePressed, OnNoClick, "");
    }

    void OnYesClick()
    {
        dialogue.ClearChoices();
        Say("yes_response", "headOffText", "laugh", () => StartRoutine(Unfold()));
    }

    void OnNoClick()
    {
        dialogue.ClearChoices();
        Say("no_response", "waitAllDayText", "neutral", OnReturnHome);
    }

    void SendAway()
    {
        dialogue.SetNextMaskActive(false);
        dialogue.TownHideUI();
        currentCharacter.Object.SetActive(false);
    }

    /// <summary>While he speaks the keys only read on, but Escape always leads out.</summary>
    protected override void Tick()
    {
        currentCharacter.SetSpeaking(dialogue.GetWriter().IsTyping);
        if (InputService.Instance is { isKBNavActive: false, InputActions.escapeButtonAction.WasPressed: true } && currentCharacter.Object.ActiveSelf) OnReturnHome();
    }

    // ---- The map ----

    IEnumerator<Wait> Unfold()
    {
        SendAway();
        SoundService.Instance?.PlaySFX("PageTurnSFX");
        yield return Wait.For(Slide(isIn: true));
        SetControlActive(true);
        yield return Wait.EndOfFrame;
        if (!AllWon && InputService.Instance is { Device: not DeviceInUse.Pointer }) m_NodeButtons[clearedStages].Select();
    }

    IEnumerator<Wait> Slide(bool isIn)
    {
        var place = m_Map.Rect!;   // as above
        Vector2 outside = positionIn - new Vector2(0, Below);
        m_Map.SetActive(true);
        for (float time = 0; time < SlideTime;)
        {
            time = Math.Min(time + Time.Delta, SlideTime);
            float part = time / SlideTime, eased = part < .5f ? 2 * part * part : 1 - 2 * (1 - part) * (1 - part);
            place.Position = Vector2.Lerp(outside, positionIn, isIn ? eased : 1 - eased);
            m_CanpaignMapCanvasGroup.Alpha = isIn ? part : 1 - part;
            yield return Wait.Frame;
        }
    }

    void SetControlActive(bool active)
    {
        m_BlockingMaskImage?.SetActive(!active);
        if (active) Open(OnReturnHome);   // the answers had the keys
    }

    /// <summary>Asks before it begins.</summary>
    public void SelectStage(int stage)
    {
        if (VNDataManager.Instance?.GetBool("campafter") != true) stage = 0;   // the first battle teaches, whatever was chosen
        var table = GameLoader.Instance.CampaignMapDataParser.LoadCampaignStage(stage);
        CampaignSpawner.Prepare(table);
        string about = $"<b>{LocalizationService.GetXMLLocalizedText(table.name)}</b>\n{LocalizationService.GetXMLLocalizedText(table.description)}\n{CampaignController.WayText}";
        PopupService.Needed.ShowConfirmationPopup(() => Begin(stage), null, LocalizationService.GetLocalizedText("campStartText"), about);
    }

    public static void Begin(int stage)
    {
        CampaignDataContainer.Instance?.Choose(stage);
        if (CampaignDataContainer.Instance?.SelectedCampaignStage is { } table) CampaignSpawner.Prepare(table);
        SceneService.Needed.LoadSceneAsync(CampaignDataContainer.BattleScene, fadeIn: false, closeLoadingScreenAtDone: false);   // the battle shows itself when all stand in their places
    }

    /// <summary>The way home, with a parting word.</summary>
    public void OnExitCampaign()
    {
        SetControlActive(false);
        StartRoutine(Leave());

        IEnumerator<Wait> Leave()
        {
            yield return Wait.For(Slide(isIn: false));
            Say("return_response", "waitAllDayText", "neutral", OnReturnHome);
        }
    }

    /// <summary>At once.</summary>
    public void OnReturnHome()
    {
        SendAway();
        Finish(m_OnExitCallback, playSfx: false);
    }
}
