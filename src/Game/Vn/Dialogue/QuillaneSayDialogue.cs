using Fallowmere.Core;
using Fallowmere.Town;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// The game's box: the name stands on a ribbon in the speaker's colour, on the side on which the speaker stands. A full-screen
/// fade empties it.
/// </summary>
public class QuillaneSayDialogue : SayDialog
{
    /// <summary>Half of it, in world units.</summary>
    const float MiddleWidth = 1.5f;

    public SpeakerLooks? looks;
    public Image? ribbon;

    /// <summary>From the side of the box.</summary>
    public float ribbonMargin = 56;
    public Label? nameText;

    /// <summary>Where the name of somebody stands who is on no stage: 0 at the left, .5 in the middle, 1 at the right.</summary>
    public float offStageSide = Middle;

    /// <summary>Knows the hearts of the heroines.</summary>
    public WaifuNamePanelScript? WaifuNamePanel;

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(TransitionHandler.Instance?.OnFadeOutStart, OnFadeOutStart);
    }

    protected virtual void OnFadeOutStart() => Clear();

    // ---- The name ----

    public override void SetCharacter(Character? speaker)
    {
        base.SetCharacter(speaker);
        var look = looks?.Find(speaker?.Name);
        if (GetWriter().Get<WriterAudio>() is { } sound) (sound.Speaker, sound.Pitch) = (look?.name ?? "", look?.pitch ?? 1);
        if (look is { girlID: not Girls.NOTGIRL and var girl }) WaifuNamePanel?.InitializeHeart(girl);
        if (ribbon is null) return;
        ribbon.Sprite = Resources.Find<Sprite>("ui/Ribbon" + (look?.name ?? KRVCommandConverter.DefaultSpeaker));
        PlaceRibbon(SplitCharacterController.Instance?.GetCharacterOnStage(speaker) is { IsShown: true } onStage ? SideOf(onStage) : FreeSide());
    }

    /// <summary>A heroine, or the narrator.</summary>
    public void SetSpeakingCharacter(Girls girl) => SetCharacter(FindSpeaker(girl));

    /// <summary>Null for the narrator.</summary>
    public Character? FindSpeaker(Girls girl) => FindSpeaker(looks?.Find(girl)?.name);

    /// <param name="name">As scripts name them.</param>
    public static Character? FindSpeaker(string? name) =>
        string.IsNullOrEmpty(name) ? null : GameLoop.Current.Scenes.FindAll<Character>(includeInactive: true).Find(character => character.Name == name);

    public override void SetCharacterName(string name)
    {
        base.SetCharacterName(name);
        if (nameText is not null) nameText.Text = name;
        ribbon?.Object.SetActive(!string.IsNullOrWhiteSpace(name));
        WaifuNamePanel?.setHeartActive(false);
    }

    const float Left = 0, Middle = .5f, BetweenTwo = .73f, Right = 1;

    static float SideOf(SplitCharacter person) => person.Object.Position.X switch
    {
        >= MiddleWidth => Right,
        > -MiddleWidth => Middle,
        _ => Left,
    };

    /// <summary>For a voice from elsewhere: under nobody else.</summary>
    float FreeSide()
    {
        var people = SplitCharacterController.Instance?.Characters ?? [];
        foreach (float side in (ReadOnlySpan<float>)[offStageSide, Middle, Left, Right])
            if (!people.Any(person => person.IsShown && SideOf(person) == side)) return side;
        return BetweenTwo;
    }

    /// <summary>To the left, in the middle or to the right, as the speaker stands.</summary>
    void PlaceRibbon(float side)
    {
        var rect = ribbon!.Rect;   // its only caller has looked
        rect.AnchorMin = rect.AnchorMax = rect.AnchorMin with { X = side };
        rect.Pivot = rect.Pivot with { X = side is Left or Right ? side : Middle };   // at the edges a long name grows inwards, elsewhere to both sides
        rect.Position = rect.Position with { X = ribbonMargin * (1 - 2 * side) };
    }
}
