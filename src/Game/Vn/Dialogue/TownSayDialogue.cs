using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using KRVBase;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// The box in which people speak outside the stories. Beside the words it can offer a button to leave, one to do something, and
/// answers to choose from. While its mask is up, a click anywhere and the keys only read on.
/// <code>
/// box.Narrate(["rainText", "goHomeText"], then: Leave);   // nobody speaks
///
/// box.SetActive(true);
/// box.SetSpeakingCharacter(Girls.NURSE);
/// box.SetNextMaskActive(true);
/// box.TownShowUI();
/// box.Say("Mind the step!", done: box.TownHideUI);
/// </code>
/// </summary>
public sealed class TownSayDialogue : QuillaneSayDialogue
{
    const float NarrationSpeed = 60;

    /// <summary>Of the box; the low one has room for two lines and covers less of what they are about.</summary>
    const float Height = 256, LowHeight = 196;

    public Button? m_LeaveButton, m_ActionButton;

    /// <summary>Takes clicks anywhere while it is enabled.</summary>
    public Image? m_NextMask;

    public SceneObject? m_ChoicesPanel, m_ChoicesContainer, m_ChoiceButton;
    public InputManager? m_InputManager;

    /// <summary>The box, and the places that it can take. The last one leaves room below it, for what the keys of a popup do.</summary>
    public SceneObject? storyTextPanel, textTopRect, textBotRect, textTalkRect;

    long shownSince;

    /// <summary>How often somebody began to speak or had done.</summary>
    int turns;

    public List<SceneObject> ChoiceButtons { get; } = [];

    /// <summary>Whom the action is about.</summary>
    public Girls selectedGirl { get; private set; } = Girls.NOTGIRL;

    /// <summary>Those on the box, for the keys of the popup beside which somebody speaks.</summary>
    public SceneObject? Buttons => m_LeaveButton?.Object.Parent;

    /// <summary>Somebody speaks, along the lower edge of the screen.</summary>
    public bool IsBelow => Object.ActiveInHierarchy && storyTextPanel is { Rect.Pivot.Y: 0 };

    bool HasMask => m_NextMask is { IsActive: true };

    protected override void OnActivated()
    {
        base.OnActivated();
        if (m_ActionButton is not null) SetCaption(m_ActionButton.Object, LocalizationService.GetLocalizedText("giftText"));
        TransitionHandler.HoldsKeys = () => HasMask;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        TransitionHandler.HoldsKeys = null;
        ClearChoices();
        SetLeaveButton(false);
        SetDialogueAction(Girls.NOTGIRL, false, "");
        m_LeaveButton?.Clicked.Clear();
        m_ActionButton?.Clicked.Clear();
    }

    /// <summary>No line survives a change of the screen.</summary>
    protected override void OnFadeOutStart()
    {
        base.OnFadeOutStart();
        if (m_NextMask is not null) m_NextMask.Enabled = false;
    }

    protected override void Tick()
    {
        base.Tick();
        if (InputService.Instance?.InputActions is not { } actions || shownSince == Time.Frame) return;   // the press that opened it
        if (HasMask && (actions.spaceButtonAction.WasPressed || actions.enterButtonAction.WasPressed)) GetWriter().OnNextLineEvent();
    }

    // ---- Narration ----

    /// <summary>Says one line after the other, each until the player goes on, and hides the box. Waits for a fade under way.</summary>
    /// <param name="lines">Keys of texts, or the words themselves.</param>
    /// <param name="then">When the box has gone.</param>
    /// <param name="speaker">As scripts name him; by default nobody.</param>
    public void Narrate(IReadOnlyList<string> lines, Action? then = null, HelperSide side = HelperSide.BOTTOM, string speaker = "") => OnceClear(() =>
    {
        Appear(side, speaker, waits: true);
        SayLine(0);

        void SayLine(int line)
        {
            if (line < lines.Count) Say(LocalizationService.GetLocalizedText(lines[line]), speed: NarrationSpeed, done: () => SayLine(line + 1));
            else
            {
                TownHideUI();
                then?.Invoke();
            }
        }
    });

    /// <summary>Says one line that stays while the player acts, until <see cref="TownHideUI"/> or the next line. Waits for a fade under way.</summary>
    /// <param name="text">Its key, or the words themselves.</param>
    public void Explain(string text, HelperSide side = HelperSide.BOTTOM, string speaker = "")
    {
        int asked = ++turns;
        OnceClear(() =>
        {
            if (asked != turns) return;   // it has come too late
            Appear(side, speaker, waits: false);
            Say(LocalizationService.GetLocalizedText(text), waitForInput: false, speed: NarrationSpeed);
        });
    }

    const float AppearsIn = .3f;

    /// <summary>Somebody says a line beside the screen of a popup, which gives him a stage. It stays, and a button leads out.</summary>
    public void Talk(Character? speaker, string expression, string text, string voiceFileName, Action leave, string body = "")
    {
        SetActive(true);
        MoveTo(textTalkRect, LowHeight);
        if (speaker is SplitCharacter person && SplitCharacterController.Instance is { } stage) stage.ShowCharacter(person, expression, body, "", AppearsIn).SetDimmed(false);
        SetNickname("");
        SetCharacter(speaker);
        SetNextMaskActive(false);
        TownShowUI();
        contIndicator = false;
        if (text != "") Say(text, waitForInput: false, voiceFileName: voiceFileName);
        SetLeaveButton(true, leave);
    }

    static void OnceClear(Action begin)
    {
        if (TransitionHandler.Instance is { } transition) transition.OnceClear(begin);
        else begin();
    }

    void Appear(HelperSide side, string speaker, bool waits)
    {
        turns++;
        SetLeaveButton(false);
        SetPosition(side);
        if (storyTextPanel?.Rect is { } box) box.Height = waits && PopupService.Instance?.CheckIfHasPopup() != true ? Height : LowHeight;
        SetActive(true);
        SetNickname("");
        SetCharacter(FindSpeaker(speaker));
        TownShowUI();
        contIndicator = waits;
        SetNextMaskActive(waits);
    }

    // ---- Being seen ----

    public void TownShowUI()
    {
        SetActive(true);
        ShowUI();
        shownSince = Time.Frame;
        if (Get<Canvas>() is { } canvas && PopupService.Instance is { } popups)
        {
            canvas.SortingOrder = popups.CurrentDepth + 3;   // above all that is open
            canvas.Camera = popups.mainCamera;
        }
        ShareKeys();
    }

    public void TownHideUI()
    {
        MoveTo(textBotRect, Height);
        turns++;
        SetActive(false);
        if (InputService.Instance is { } input && TransitionHandler.Instance?.HasInputBlock() != true) input.isKBNavActive = true;
    }

    /// <summary>Narration, without a name.</summary>
    public void SetNullCharacter()
    {
        SetNickname("");
        SetCharacter(null);
    }

    public void SetPosition(HelperSide side) => MoveTo(side switch { HelperSide.TOP => textTopRect, HelperSide.BOTTOM => textBotRect, _ => null });

    void MoveTo(SceneObject? place, float? height = null)
    {
        if (storyTextPanel?.Rect is not { } to) return;
        to.Height = height ?? to.Height;
        if (place?.Rect is not { } from) return;
        (to.AnchorMin, to.AnchorMax, to.Pivot, to.Position) = (from.AnchorMin, from.AnchorMax, from.Pivot, from.Position);
    }

    public void SetNextMaskActive(bool value)
    {
        if (m_NextMask is not null) m_NextMask.Enabled = value;
        ShareKeys();
    }

    void ShareKeys()
    {
        if (InputService.Instance is { } input) input.isKBNavActive = !HasMask;
    }

    // ---- Buttons ----

    /// <param name="click">Null keeps what it did before.</param>
    public void SetLeaveButton(bool isActive, Action? click = null)
    {
        m_LeaveButton?.Object.SetActive(isActive);
        if (isActive && click is not null) Replace(m_LeaveButton, click);
    }

    public void SetDialogueAction(Girls chara, bool isActive, string btnText, Action? click = null)
    {
        selectedGirl = chara;
        m_ActionButton?.Object.SetActive(isActive);
        if (!isActive || m_ActionButton is null) return;
        Replace(m_ActionButton, click);
        SetCaption(m_ActionButton.Object, btnText);
    }

    static void Replace(Button? button, Action? click)
    {
        if (click is null) button?.Clicked.Clear();
        else button?.Clicked.Set(click);
    }

    static void SetCaption(SceneObject button, string text)
    {
        if (button.GetInChildren<Label>(includeInactive: true) is { } label) label.Text = text;
    }

    // ---- Answers ----

    public void AddNewChoice(string text, Action click)
    {
        if (m_ChoiceButton?.Copy(m_ChoicesContainer, active: true) is not { } choice) return;
        SetCaption(choice, text);
        choice.Need<Button>().Clicked.Add(click);
        ChoiceButtons.Add(choice);
    }

    public void SetChoicesPanelActive(bool isActive)
    {
        if (m_ChoicesPanel is null || m_ChoicesPanel.ActiveSelf == isActive) return;
        m_ChoicesPanel.SetActive(isActive);
        if (m_InputManager is not { } keys) return;
        if (!isActive)
        {
            keys.DeInit(true);
            return;
        }
        KRVBaseUtilities.SetupListNavUpDown(ChoiceButtons);
        Selectable first = ChoiceButtons[0].Need<Button>(), last = ChoiceButtons[^1].Need<Button>();
        keys.navProfile = new(last, first, first, first);
        keys.Init(ChoiceButtons, true);
    }

    public void ClearChoices()
    {
        SetChoicesPanelActive(false);
        foreach (var choice in ChoiceButtons) choice.Destroy();
        ChoiceButtons.Clear();
    }
}
