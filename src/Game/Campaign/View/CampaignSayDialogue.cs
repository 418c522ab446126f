using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Campaign;

/// <summary>One line in the battle: who says it, what, and the key of its recording and translations.</summary>
public sealed record CampaignSayParams(string TargetSpeaker, string ToSay, string VA)
{
    /// <summary>In the player's language.</summary>
    public string ToSay { get; } = Say.Translated(ToSay, VA);
}

/// <summary>The speech bubble of the battle. It plays a queue of lines over the heads of those who speak.</summary>
public sealed class CampaignSayDialogue : Component
{
    /// <summary>Seconds that a line stays by itself, by its length.</summary>
    const float Long = 5, Middle = 3.5f, Short = 2;

    /// <summary>Nobody speaks into the face of who stands behind him, nor over what the enemy before him is about to do.</summary>
    const float Aside = 92;

    public SceneObject bubbleObject = null!;   // its template names all three
    public Label m_textbox = null!;

    /// <summary>Invites to read on.</summary>
    public SceneObject textCarat = null!;

    Queue<CampaignSayParams> sayConfig = [];
    SceneObject? speechBubbleTargetTransform;
    bool autoPlay;
    float autoPlayTimer, autoPlayDuration = Middle;
    long shownSince;

    public readonly GameEvent OnCampaignDialogueStarted = new(), OnCampaignDialogueEnded = new();

    /// <summary>From the first line until the last one is gone.</summary>
    public bool IsPlaying { get; private set; }

    /// <param name="autoPlay">The lines come and go by themselves, and no tap cuts them.</param>
    /// <returns>False when there is nothing to say, or when the bubble is busy and must not be broken into.</returns>
    public bool InitAndPlayText(Queue<CampaignSayParams> lines, bool autoPlay, bool forcePlay)
    {
        if (lines.Count == 0 || IsPlaying && !forcePlay) return false;
        (sayConfig, this.autoPlay, IsPlaying) = (lines, autoPlay, true);
        bubbleObject.SetActive(true);
        textCarat.SetActive(!autoPlay);
        OnCampaignDialogueStarted.Invoke();
        PrintTextBubble();
        return true;
    }

    /// <summary>The next line, or the end.</summary>
    public void PrintTextBubble()
    {
        if (!sayConfig.TryDequeue(out var line))
        {
            if (!autoPlay) EventSystem.Current.HoldClicks();   // or who reads on by quick presses would choose a skill unread
            Close();
            OnCampaignDialogueEnded.Invoke();
            return;
        }
        (autoPlayTimer, shownSince) = (0, Time.Frame);
        autoPlayDuration = line.ToSay.Length switch { > 50 => Long, > 15 => Middle, _ => Short };
        speechBubbleTargetTransform = GetSpeechBubblePosition(line.TargetSpeaker);
        m_textbox.Text = StringSubstituter.Substitute(line.ToSay.Replace("{i}", "").Replace("{/i}", ""));
        Follow();
        if (VoiceLines.Find(line.VA) is { } voice) SoundService.Instance?.PlayVoice(voice);
    }

    public void Close()
    {
        IsPlaying = autoPlay = false;
        bubbleObject.SetActive(false);
    }

    static SceneObject? GetSpeechBubblePosition(string speaker)
    {
        var battle = CampaignController.Instance;
        var unit = battle?.battleCharacters.Find(unit => (unit.IsAlive || !unit.fadeOnDeath) && unit.CharacterData.Name == speaker);
        return unit?.characterSpriteController is CharacterSpriteController visual ? visual.SpeechBubbleReference : battle?.m_CampaignUIController?.m_DefaultSpeechBubblePosition;
    }

    protected override void Tick()
    {
        if (!IsPlaying) return;
        if (autoPlay)
        {
            autoPlayTimer += Time.Delta;
            if (autoPlayTimer >= autoPlayDuration) PrintTextBubble();
            return;
        }
        textCarat.SetActive((int)Time.Now % 2 == 0);
        if (shownSince == Time.Frame || PopupService.Instance?.CheckIfHasPopup() == true) return;   // the press that opened it, or one for a popup above
        if (GameLoop.Current.Input.Pointer.WasPressed(PointerButton.Left) || InputService.Instance?.InputActions is { } keys && (keys.spaceButtonAction.WasPressed || keys.enterButtonAction.WasPressed)) PrintTextBubble();
    }

    protected override void LateTick()
    {
        if (IsPlaying) Follow();
    }

    void Follow()
    {
        if (speechBubbleTargetTransform.Live() is { } speaker) CampaignUIController.PlaceOver(bubbleObject, speaker.Position, Aside);
    }
}
