/*
 * Draws the battle's screen: report line, counters, skill buttons, health bars, tooltips, flying
 * numbers and fades. Callers push values in; the class itself listens to the state change of
 * CampaignController, which must exist by OnStarted, and to pointer events of the bars and buttons
 * it sets up. The bars in m_HPBars are shared by the intention signs, the status icons and the
 * walk through the signs. Whatever must appear over a unit goes through PlaceOver, which turns a
 * world position into one on the canvas.
 */
using System.Globalization;
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>The screen of the battle: it shows what the rules tell it and decides nothing.</summary>
public sealed class CampaignUIController : Component
{
    /// <summary>
    /// FoldedPart is the alpha of the skill panel while it is folded. TailMargin is how far a
    /// bubble's tail keeps from the sheet's left and right ends.
    /// </summary>
    const float FoldedPart = .55f, TailMargin = 50;

    public CharacterStatCard? m_characterStatCard1, m_characterStatCard2;
    public WaveTransitionController? m_WaveTransitionController;
    public WarningTransitionController? m_WarningTransitionController;
    public SceneObject? m_HUDObject, m_MobileLimitBreakPanel, m_DefaultSpeechBubblePosition, m_ReportPanel, m_MobileTransitionBlockObject;
    public SkillButton? m_MobileLimitBreakButton, m_MobileSkillButtonTemplate;
    public SceneObject? m_MobileSkillButtonsPanel;
    public Button? m_RetreatButton;
    public Label? m_GoldText, m_WaveText, m_ReportText;

    /// <summary>What the skill does that the player looks at.</summary>
    public Label? m_HelpText;

    /// <summary>Templates for each unit and each number.</summary>
    public SceneObject? m_HPBar, m_InfoParticle;
    public SceneObject? hudContainer;
    public CanvasGroup? m_FadeMask;
    public SceneObject? m_TooltipObject;

    [NotAuthored] public List<SkillButton> m_skillButtons = [];

    /// <summary>
    /// Destroyed bars stay in here until UpdateAllStatusIcons drops them.
    /// </summary>
    readonly List<SampleHPBarHandler> m_HPBars = [];
    /// <summary>
    /// The sign that ExplainNextStatus showed last, from which the next call goes on.
    /// </summary>
    IPointerEnter? explained;
    /// <summary>
    /// The last explanation as a closure, not as text, so that running it again reads the button's
    /// state anew.
    /// </summary>
    Action? considered;

    // ---- Words and numbers ----

    /// <param name="text">By default what was reported last.</param>
    public void ShowReport(string text = "")
    {
        if (text != "" && m_ReportText is not null) m_ReportText.Text = text;
        m_ReportPanel?.SetActive(true);
    }

    public void HideReport() => m_ReportPanel?.SetActive(false);

    public void SetGold(int value) => SetNumber(m_GoldText, value);
    public void SetWave(int value, int count) => SetNumber(m_WaveText, value, $"/{count.ToString(CultureInfo.InvariantCulture)}");

    /// <summary>
    /// An unchanged text returns early, so the label pops only when its number really changes.
    /// SetWave(2, 5) writes "2/5".
    /// </summary>
    static void SetNumber(Label? label, int value, string end = "")
    {
        if (label is null) return;
        string text = value.ToString(CultureInfo.InvariantCulture) + end;
        if (label.Text == text) return;
        label.Text = text;
        // Ends a pop that is still running, which would otherwise go on changing the scale set
        // below.
        Tween.Finish(label.Object);
        label.Object.LocalScale = new(1.35f);
        Tween.Scale(label.Object, Vector2.One, .4f);
    }

    public void SetInterfaceActive(bool isActive) => m_HUDObject?.SetActive(isActive);

    // ---- The squire's buttons ----

    /// <summary>While others act the buttons step back.</summary>
    public void CollapseActionPanel(bool active)
    {
        // Here active means unfolded: true fades to full alpha, false to FoldedPart. The fade
        // starts from the present alpha, so one that is interrupted turns back without a jump.
        // Only the look changes; clicks are blocked by SetTransitionBlockActive.
        if (m_MobileSkillButtonsPanel?.Get<CanvasGroup>() is not { } group) return;
        Tween.Stop(group.Object);
        Tween.Value(group.Object, group.Alpha, active ? 1 : FoldedPart, .25f, alpha => group.Alpha = alpha);
    }

    /// <summary>Keeps the pointer off them. What the enemies are about to do is seen while the player chooses.</summary>
    public void SetTransitionBlockActive(bool active)
    {
        if (active) HideTooltip();
        foreach (var bar in m_HPBars) bar.ShowIntention(!active);
        m_MobileTransitionBlockObject?.SetActive(active);
        if (m_RetreatButton is not null) m_RetreatButton.interactable = !active;
    }

    /// <summary>
    /// Buttons must be added in the order of the squire's actions, because the button's index is
    /// also the index of the action from which its name, icon and help text are taken.
    /// </summary>
    public void AddSkillButton(string displayName, Action onClickCallback)
    {
        if (m_MobileSkillButtonTemplate is not { } template || template.Object.Parent is null) return;
        template.Object.SetActive(false);
        int index = m_skillButtons.Count;
        var button = template.Object.Copy(m_MobileSkillButtonsPanel, active: true).Need<SkillButton>();
        button.Object.SiblingIndex = index;
        button.m_Button?.Clicked.Add(onClickCallback);
        button.SetText(displayName);
        m_skillButtons.Add(button);

        // The type's name without "Action" is the key for everything else: a type called
        // JumpAction would give the picture "SkillJump" and the text "skillJumpText".
        string skill = CampaignController.Instance?.squire?.actions.ElementAtOrDefault(index)?.GetType().Name.Replace("Action", "") ?? "";
        button.Object.Name = skill;
        if (button.m_Icon is not null) button.m_Icon.Sprite = Resources.Find<Sprite>("campaignsprites/Skill" + skill);
        button.Considered += () => Explain(skill, button);
    }

    void Explain(string skill, SkillButton button)
    {
        // While a skill button stands for a limit break its key gets "Limit", as in
        // "skillJumpLimitText". The separate limit break button is left out of this, as its own
        // key is already "skillLimitBreakText".
        considered = () => m_HelpText?.Text = LocalizationService.GetLocalizedText($"skill{skill}{(button.IsLimitBreak && button != m_MobileLimitBreakButton ? "Limit" : "")}Text");
        considered();
    }

    /// <summary>The buttons mean something else now.</summary>
    public void ExplainAgain() => considered?.Invoke();

    /// <summary>At the end of the frame.</summary>
    public void SelectButton(SkillButton button)
    {
        StartRoutine(Select());

        IEnumerator<Wait> Select()
        {
            yield return Wait.EndOfFrame;
            // The button is looked at only after the wait, since by then it may have been
            // destroyed or made unusable.
            if (button.Live()?.m_Button is { IsInteractable: true } control) control.Select();
        }
    }

    public void Retreat() => CampaignController.Needed.AskForRetreat();

    // ---- Over the units ----

    public void InstantiateHealthBar(CampaignCharacterController character, bool showName = true)
    {
        if (m_HPBar?.Copy(hudContainer, active: true).Get<SampleHPBarHandler>() is not { } bar) return;
        string name = character.CharacterData.AltName;
        // The squire's AltName is shown as it is; for the others it is a key to be translated.
        bar.Init(character, character == CampaignController.Instance?.squire ? name : LocalizationService.GetXMLLocalizedText(name), showName, character.hideHP);
        if (bar.statusIconContainer is { } icons)
        {
            icons.PointerEnteredIcon += ShowStatusTooltip;
            icons.PointerExitIcon += HideTooltip;
        }
        if (bar.intentionSign is { } intention)
        {
            intention.OnPointerEntered += ShowTooltip;
            intention.OnPointerExited += HideTooltip;
        }
        m_HPBars.Add(bar);
    }

    public void UpdateAllStatusIcons()
    {
        // Must come before the loop, so that no destroyed bar is asked to update its icons.
        m_HPBars.RemoveAll(static bar => bar.IsDestroyed);
        foreach (var bar in m_HPBars) bar.UpdateStatusIcons();
    }

    public void ShowStatusTooltip(StatusEffectObject status, Vector2 position)
    {
        // In these texts $n is a line break, $u the name of the effect's source and $t that of its
        // target. An ID that belongs to no character gives an empty name, and without a title the
        // description stands alone.
        string title = Named(LocalizationService.GetXMLLocalizedText($"STATUS_{status.statusID}")), description = Named(status.GetConvertedDescription);
        ShowTooltip(title == "" ? description : $"<b>{title}</b>\n{description}", position);

        string Named(string text) => text.Replace("$n", "\n").Replace("$u", NameOf(status.sourceID)).Replace("$t", NameOf(status.targetID));
    }

    void ShowTooltip(string text, Vector2 position)
    {
        if (m_TooltipObject is not { } tooltip || tooltip.GetInChildren<Label>(includeInactive: true) is not { } label) return;
        label.Text = text;
        tooltip.SetActive(true);
        PlaceOver(tooltip, position + new Vector2(0, .25f));
    }

    /// <summary>For those who play without a pointer: the signs of all units, one after the other.</summary>
    public void ExplainNextStatus()
    {
        // The list is built anew at each call, because bars and icons come and go between two
        // calls.
        var icons = m_HPBars.Where(static bar => !bar.IsDestroyed).SelectMany(static bar => bar.Object.GetAllInChildren<Component>().OfType<IPointerEnter>()).ToList();
        HideTooltip();
        // With three signs and the last one explained, next is 3, so it starts over at the first.
        // A sign that is gone has index -1, which makes next 0 and also leads to the first. If the
        // explained sign is the only one, nothing is picked and the tooltip stays hidden until the
        // next call.
        explained = explained is not null && icons.IndexOf(explained) + 1 is > 0 and var next && next < icons.Count ? icons[next] : icons.FirstOrDefault(icon => icon != explained);
        explained?.OnPointerEnter(null);
    }

    /// <summary>Somewhere in the world, but never out of the picture.</summary>
    /// <param name="aside">So far towards the middle of the screen; the tail still points at the place.</param>
    public static void PlaceOver(SceneObject sheet, Vector2 world, float aside = 0)
    {
        // The world position has to be set first, as the canvas position read below follows from
        // it. Without a Rect on the sheet and its parent, this is all that happens.
        sheet.Position = world;
        if (sheet is not { Rect: { } rect, Parent.Rect: { } screen }) return;
        var room = (screen.Size - rect.Size) / 2;
        float there = rect.Position.X;
        // On a screen 1920 wide, a sheet of 400 has room.X = 760. At there = 900 with aside 92 it
        // would stand at 808 and is held at 760; the tail then moves to 140, within its reach of
        // 150. The sheet must not be wider than the screen, since Math.Clamp throws when the lower
        // bound exceeds the upper. Upwards it is held back by its whole height; downwards there is
        // no limit.
        rect.Position = new(Math.Clamp(there - aside * Math.Sign(there), -room.X, room.X), Math.Min(rect.Position.Y, screen.Size.Y / 2 - rect.Size.Y));
        float reach = rect.Size.X / 2 - TailMargin;
        if (sheet.Find("Tail")?.Rect is { } tail) tail.Position = tail.Position with { X = Math.Clamp(there - rect.Position.X, -reach, reach) };
    }

    static string NameOf(int entityID) => CampaignController.Instance?.FindCharacter(entityID)?.CharacterData.AltName ?? "";

    public void HideTooltip() => m_TooltipObject.Live()?.SetActive(false);

    /// <param name="state">How it moves: 2 for damage, 3 for what is welcome.</param>
    public void SpawnInfoParticle(CampaignCharacterController character, string infoText, Color textColor, int state, float delay = 0)
    {
        StartRoutine(Spawn());

        IEnumerator<Wait> Spawn()
        {
            yield return Wait.Seconds(delay);
            // Checked after the delay, because the unit's picture may have vanished in the
            // meantime.
            if (character.characterSpriteController.Live() is not CharacterSpriteController visual || m_InfoParticle?.Copy(hudContainer, active: true) is not { } number) yield break;
            // Shifts the number by up to a quarter of a world unit to either side.
            PlaceOver(number, visual.NumberPosition + new Vector2((Chance.Looks.NextSingle() - .5f) * .5f, 0));   // many in a row must not hide each other
            number.Need<InfoParticleController>().Init(infoText, state, textColor);
        }
    }

    // ---- The whole screen ----

    /// <summary>Covers the battle with a colour, or uncovers it, in a second.</summary>
    public IEnumerator<Wait> FadeTask(Color color, bool isFadeIn)
    {
        if (m_FadeMask is not { } mask) yield break;
        if (mask.Get<Image>() is { } sheet) sheet.Color = color;
        mask.Object.SetActive(true);
        float target = isFadeIn ? 1 : 0;
        // Ends only when Alpha is exactly 0 or 1, so it counts on the group keeping its alpha
        // within that range. The fade starts from the present alpha: uncovering from .4 takes .4
        // seconds. After covering, the mask stays active.
        while (mask.Alpha != target)
        {
            mask.Alpha += isFadeIn ? Time.Delta : -Time.Delta;
            if (mask.Alpha != target) yield return Wait.Frame;
        }
        if (!isFadeIn) mask.Object.SetActive(false);
    }

    /// <summary>The last word is the picture's: who has won rejoices, and everybody can read how it ended.</summary>
    void ShowEnd()
    {
        // Called at every change of state, but only END gets past this line.
        if (CampaignController.Instance is not { CampaignState: CampaignStates.END } battle) return;
        // Victory means that no enemy is left alive; any other end is shown as a defeat.
        bool isWon = battle.CheckIfAllInSideIsDead(BattleSide.ENEMY);
        SetTransitionBlockActive(true);
        SoundService.Instance?.PlaySFX(isWon ? "VictorySFX" : "LoseSFX");
        m_WaveTransitionController?.StartTransition(LocalizationService.GetXMLLocalizedText(battle.Stage.name),
            LocalizationService.GetLocalizedText(isWon ? "victoryText" : "defeatText"), () => { });
        if (!isWon) return;
        battle.squire?.characterSpriteController?.ChangeState(CampaignSpriteStates.CHEER2);
        battle.knight?.characterSpriteController?.ChangeState(CampaignSpriteStates.CHEER1);
    }

    protected override void OnStarted()
    {
        Listen(CampaignController.Needed.OnCampaignStateChangedEvent, ShowEnd);
        // Without a data container the button is shown as well.
        m_RetreatButton?.Object.SetActive(CampaignDataContainer.Instance is not { isTutorial: true });   // the first battle is fought to its end
    }

    protected override void OnCreated()
    {
        m_WarningTransitionController?.Object.SetActive(false);
        m_WaveTransitionController?.Object.SetActive(false);
        m_FadeMask?.Object.SetActive(false);
        HideTooltip();
        HideReport();
        // This button is not made by AddSkillButton, so its explanation is hooked up here under a
        // fixed name.
        if (m_MobileLimitBreakButton is { } limit) limit.Considered += () => Explain("LimitBreak", limit);
    }
}
