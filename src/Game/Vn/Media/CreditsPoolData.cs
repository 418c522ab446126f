using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Vn;

/// <summary>
/// The credits, rolling up over the evening. They are made of the table "CreditsData" and the line templates of the popup. Escape or a
/// second click leaves early; the callback is told whether they were seen to the end.
/// </summary>
public sealed class CreditsPoolData : Popup, IPointerClick
{
    const string Music = "BGMMainMenu";
    const float Pause = 1.5f;

    /// <summary>Scrolls; its layout puts the lines below each other.</summary>
    public SceneObject? mainParent;

    /// <summary>A section, a block, a line, and two of them side by side.</summary>
    public SceneObject? header, subHeader, line, role;

    public float unitsPerSecond = 90;

    KRVAction? m_OnEnd;
    string musicBefore = "";

    public void Init(KRVAction? onEnd, bool fromExtras)
    {
        m_OnEnd = onEnd;
        Open();
        if (fromExtras) musicBefore = SoundService.Instance?.BGMSource?.Clip?.Name ?? "";
        SoundService.Instance?.PlayBGM(Music);
        foreach (var section in GameLoader.Instance.CreditsData.VNCreditsMainHeader)
        {
            Add(header, section.name);
            foreach (var block in section.VNCreditsSubHeader) Add(block);
        }
        StartRoutine(Roll());
    }

    void Add(VNCreditsSubHeader block)
    {
        Add(subHeader, block.name);
        foreach (var text in block.VNCreditsText) Add(line, text.Value);
        foreach (var part in block.VNCreditsRole) Add(role, part.name, string.Join(", ", part.VNCreditsText.Select(person => person.Value)));
    }

    void Add(SceneObject? template, params string[] words)
    {
        if (words[0] == "" || template?.Copy(mainParent, active: true) is not { } row) return;
        var labels = row.GetAllInChildren<Label>();
        for (int i = 0; i < words.Length && i < labels.Count; i++) labels[i].Text = LocalizationService.GetLocalizedText(words[i]);
    }

    IEnumerator<Wait> Roll()
    {
        yield return Wait.EndOfFrame;   // the lines have found their places
        if (mainParent?.Rect is not { } roll || Object.Rect is not { } screen) yield break;
        float way = roll.Height + screen.Height;
        for (float at = 0; at < way; at += unitsPerSecond * Time.RealDelta)
        {
            roll.Position = new(0, at - screen.Height);
            yield return Wait.Frame;
        }
        yield return Wait.RealSeconds(Pause);
        End(true);
    }

    public void OnPointerClick(UiEvent? data) => Close();
    public override void Close() => End(false);

    void End(bool didCompleteCreditsView) => Finish(() =>
    {
        if (musicBefore != "") SoundService.Instance?.PlayBGM(musicBefore);
        m_OnEnd?.Invoke(didCompleteCreditsView);
    }, playSfx: !didCompleteCreditsView);
}
