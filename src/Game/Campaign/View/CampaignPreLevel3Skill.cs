namespace Fallowmere.Campaign;

/// <summary>
/// Before a limit break a coloured band opens across the screen, a portrait sweeps in, lingers, and sweeps out again.
/// </summary>
public sealed class CampaignPreLevel3Skill : Component
{
    public enum CharacterPortrait { Squire, Knight }
    public enum BGColor { Red, Blue, Yellow, Green }

    const float Sweep = .2f, Linger = 2, Outside = 2000, Arrived = 760, Leaving = 640, Gone = -400, LineSpeed = .75f;

    /// <summary>The portrait, and the mask that is as high as the band.</summary>
    public SceneObject headUI = null!, HeadMaskUI = null!, BGUI = null!;   // its template names them all
    public Image headImage = null!, BGImage = null!, GradientImage = null!, SpeedLineRawImage = null!;

    /// <summary>What he is about to do.</summary>
    public Label? m_NameText;

    /// <summary>By <see cref="CharacterPortrait"/> and <see cref="BGColor"/>.</summary>
    public List<Sprite> headSprites = [];
    public List<Color> bgColors = [], graidentColors = [];

    public void Init(CharacterPortrait portrait, BGColor color, Action? callback)
    {
        headImage.Sprite = headSprites[(int)portrait];
        BGImage.Color = bgColors[(int)color];
        GradientImage.Color = graidentColors[(int)color];
        if (m_NameText is not null && CampaignController.Instance?.CurrentAction is { } action) m_NameText.Text = action.LimitBreakName;
        StartRoutine(PreSkillTask(callback));
    }

    IEnumerator<Wait> PreSkillTask(Action? callback)
    {
        float height = BGUI.Rect!.Height;   // on a canvas all have one
        SetHeight(0);
        SetX(Outside);
        yield return Wait.Seconds(Sweep);
        Shell.SoundService.Instance?.PlaySFX("WhooshSFX");
        Open(0, height);
        Move(Arrived, Sweep);
        yield return Wait.Seconds(Sweep);
        Move(Leaving, Linger);
        yield return Wait.Seconds(Linger);
        Open(height, 0);
        Move(Gone, Sweep);
        yield return Wait.Seconds(Sweep);
        Shell.PopupService.Instance?.CloseSpecificPopup(Object);
        callback?.Invoke();
    }

    void Open(float from, float to) => Tween.Value(BGUI, from, to, Sweep, SetHeight).Eased(Ease.Linear);
    void Move(float to, float seconds) => Tween.Value(headUI, headUI.Rect!.Position.X, to, seconds, SetX).Eased(Ease.Linear);   // as above

    void SetX(float x) => headUI.Rect!.Position = headUI.Rect.Position with { X = x };
    void SetHeight(float height) => BGUI.Rect!.Height = HeadMaskUI.Rect!.Height = height;

    protected override void Tick() => SpeedLineRawImage.TextureOffset += new System.Numerics.Vector2(LineSpeed * Time.Delta, 0);
}
