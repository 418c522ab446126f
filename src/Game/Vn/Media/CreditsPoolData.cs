using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Vn;

/// <summary>
/// The credits, rolling up over the evening as long as their two pieces of music last. They are made of the table "CreditsData" and the row
/// templates of the popup. Any key or a click leaves early; the callback is told once, in the dark, whether they were seen to the end.
/// </summary>
public sealed class CreditsPoolData : Popup
{
    const float FadeTime = 1, LastPiece = 60, FirstGlance = 1.5f;   // without music they last as long as a piece of it

    /// <summary>Scrolls; its layout puts the rows below each other.</summary>
    public SceneObject mainParent = null!;   // the template names all of these

    /// <summary>All that is seen, and what makes it dark.</summary>
    public SceneObject stage = null!;
    public Image dark = null!;

    /// <summary>Rows: a section, a block, a line, a part with who has it, names in three columns, pictures beside each other.</summary>
    public SceneObject header = null!, subHeader = null!, line = null!, role = null!, names = null!, pictures = null!;

    /// <summary>Played one after the other.</summary>
    public string clip = "BGMTownEvening", clip2 = "BGMMainMenu";

    KRVAction? m_OnEnd;
    string musicBefore = "";
    bool fromExtras, endFadeActive;
    double seenSince = double.MaxValue;

    public void Init(KRVAction? onEnd, bool isFromExtras)
    {
        (m_OnEnd, fromExtras) = (onEnd, isFromExtras);
        if (fromExtras) musicBefore = SoundService.Instance?.WantedMusic ?? "";
        stage.SetActive(false);
        Open(Close, "skipText");
        StartRoutine(Run());
    }

    IEnumerator<Wait> Run()
    {
        yield return Wait.For(Darken(0, 1));
        if (endFadeActive) yield break;
        stage.SetActive(true);
        foreach (var section in GameLoader.Instance.CreditsData.VNCreditsMainHeader) Add(section);
        SoundService.Instance?.PlayBGM(clip);
        float first = Length(clip), whole = first + Length(clip2);
        yield return Wait.EndOfFrame;   // the rows have found their places
        StartRoutine(Darken(1, 0));
        seenSince = Time.RealNow + FirstGlance;
        float way = mainParent.Rect!.Height + stage.Rect!.Height;   // things on a canvas have one
        for (float time = 0; time < whole && !endFadeActive; time += Time.RealDelta)
        {
            mainParent.Rect.Position = new(0, way * time / whole - stage.Rect.Height);
            if (time > first) SoundService.Instance?.PlayBGM(clip2);
            yield return Wait.Frame;
        }
        End(true);
    }

    static float Length(string music) =>
        AssetService.Instance?.GetRegularAsset<AudioClip>("bgm/" + music.ToLowerInvariant(), music)?.Length is { } seconds and > 0 ? seconds : LastPiece;

    IEnumerator<Wait> Darken(float from, float to)
    {
        bool isOver = false;
        Tween.Value(dark.Object, from, to, FadeTime, alpha => dark.Color = dark.Color with { A = alpha }).InRealTime().Then(() => isOver = true);
        while (!isOver) yield return Wait.Frame;
    }

    // ---- Rows ----

    void Add(VNCreditsMainHeader section)
    {
        Add(header, section.name);
        foreach (var block in section.VNCreditsSubHeader)
        {
            Add(subHeader, block.name);
            foreach (string[] row in RowsOf(block)) Add(block.format == "3" ? names : line, row);
            foreach (var part in block.VNCreditsRole) Align(Add(role, part.name, string.Join(", ", part.VNCreditsText.Select(person => LocalizationService.GetLocalizedText(person.Value)))), part.alignment);
            foreach (var row in block.VNCreditsRow) AddPictures(row);
        }
    }

    /// <summary>Names go into three columns in turn.</summary>
    static IEnumerable<string[]> RowsOf(VNCreditsSubHeader block) => block.VNCreditsText.Select(text => text.Value).Chunk(block.format == "3" ? 3 : 1);

    IReadOnlyList<Label> Add(SceneObject template, params string[] words)
    {
        if (words[0] == "") return [];
        var labels = template.Copy(mainParent, active: true).GetAllInChildren<Label>();
        for (int i = 0; i < labels.Count; i++) labels[i].Text = i < words.Length ? LocalizationService.GetLocalizedText(words[i]) : "";
        return labels;
    }

    /// <summary>Where a part ends and who has it begins. On the left, as the template has it, there is most room for people.</summary>
    static void Align(IReadOnlyList<Label> row, string alignment)
    {
        float middle = alignment switch { "center" => .5f, "right" => .58f, _ => 0 };
        if (middle == 0 || row is not [var part, var people]) return;
        part.Object.Rect!.AnchorMax = new(middle, 1);   // labels have one
        people.Object.Rect!.AnchorMin = new(middle, 0);
    }

    void AddPictures(VNCreditsRow row) => pictures.Copy(mainParent, active: true).Need<RowList>().Fill(row.VNCreditsText, (Image picture, VNCreditsText text) =>
        picture.Sprite = Resources.Find<Sprite>($"{AssetBundleConstants.SPRITENV_ASSETS}/{text.Value}"));

    // ---- Ending ----

    /// <summary>The press that has led here is not meant for them.</summary>
    protected override void Tick()
    {
        var hands = GameLoop.Current.Input;
        if (Time.RealNow > seenSince && (hands.Pointer.AnyPressed || hands.Keys.AnyPressed || hands.Pad?.Buttons.AnyPressed == true)) Close();
    }

    public override void Close() => End(false);

    void End(bool didCompleteCreditsView)
    {
        if (endFadeActive) return;
        endFadeActive = true;
        StartRoutine(CloseCredits(didCompleteCreditsView));
    }

    IEnumerator<Wait> CloseCredits(bool didCompleteCreditsView)
    {
        SoundService.Instance?.StopBGM(true);
        yield return Wait.For(Darken(dark.Color.A, 1));
        if (musicBefore != "") SoundService.Instance?.PlayBGM(musicBefore);
        if (!fromExtras) TransitionHandler.Instance?.SetSceneToBlack(false);   // the people of the story are still standing there
        Finish(() => m_OnEnd?.Invoke(didCompleteCreditsView), playSfx: false);
    }
}
