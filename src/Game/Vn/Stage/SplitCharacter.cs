using Fallowmere.Core;
using Fallowmere.Town;
using Plotwick;

namespace Fallowmere.Vn;

public enum SplitCharacterStatuses { SHOW, HIDDEN }
public enum EyeDirections { CENTER, RIGHT, LEFT }

/// <summary>
/// A person drawn in layers, with a face that changes by named expressions. Somebody of whom there are only whole pictures has no
/// expressions file: then each picture is an expression.
/// </summary>
public sealed class SplitCharacter : Character
{
    /// <summary>In the bundle of the person's sprites.</summary>
    public const string ExpressionsFile = "expressions";

    /// <summary>What people wear at the harvest fair.</summary>
    public const string Fair = "fair";

    const string Gesture = "gesture", Turning = "Turn";
    static readonly string[] Eyes = ["LEye", "REye"];

    /// <summary>Whole pictures or clothes, by which rows and screens may ask for them; the first is the usual one.</summary>
    public List<string> bodies = [];

    /// <summary>The name of the place on the stage; empty when on none.</summary>
    [NotAuthored] public string CurrentPosition = "";

    List<ExpressionSet>? expressions;
    CharacterPicture? picture;
    SplitCharacterMouthMoveHandler? mouth;
    readonly HashSet<string> emotes = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Parts with a sprite of their own until the next expression, such as an eye that winks.</summary>
    readonly Dictionary<string, string> ownParts = new(StringComparer.OrdinalIgnoreCase);
    EyeDirections eyeDirection;
    bool isDimmed;

    public SplitCharacterStatuses splitCharacterStatus { get; set; } = SplitCharacterStatuses.HIDDEN;
    public bool IsShown => splitCharacterStatus == SplitCharacterStatuses.SHOW;

    public CharacterPicture Picture => picture ??= Object.GetInChildren<CharacterPicture>(includeInactive: true)
        ?? throw new InvalidOperationException($"'{Object.Path}' has no picture");
    public List<ExpressionSet> Expressions => expressions ??= LoadExpressions();

    /// <summary>There are only whole pictures of this person.</summary>
    public bool IsDrawnWhole => ExpressionsText is null;

    TextAsset? ExpressionsText => Resources.Find<TextAsset>($"{Picture.bundle}/{ExpressionsFile}");
    public ExpressionSet? CurrentExpressionSet { get; private set; }
    public string CurrentExpression => CurrentExpressionSet?.ExpressionName ?? "";

    /// <summary>Signs that lie on the face until the next expression.</summary>
    public IReadOnlyCollection<string> EmoteStrings => emotes;

    protected override void OnActivated()
    {
        if (CurrentExpressionSet is null) SetDefaultExpression();
    }

    // ---- The face ----

    public IEnumerable<string> GetExpressionsNames() => Expressions.Select(set => set.ExpressionName);
    public int GetExpressionIndex(string name) => Expressions.FindIndex(set => set.ExpressionName.Equals(name.Trim(), StringComparison.OrdinalIgnoreCase));

    /// <summary>An unknown name gives the first expression.</summary>
    /// <param name="seconds">In which another picture of the whole person fades over; faces change at once.</param>
    public void SetExpressionConfig(string name, float seconds = 0)
    {
        int index = GetExpressionIndex(name);
        if (Expressions.ElementAtOrDefault(index)?.GetConfig(CharacterPicture.Body) is { Length: > 0 } picture) Picture.CrossFadeBody(picture, seconds);
        SetExpressionConfig(index);
    }

    public void SetExpressionConfig(int index) => SetExpressionConfig(Expressions.ElementAtOrDefault(index) ?? Expressions.FirstOrDefault());
    public void SetDefaultExpression() => SetExpressionConfig(0);

    public void SetExpressionConfig(ExpressionSet? set)
    {
        CurrentExpressionSet = set;
        emotes.Clear();
        ownParts.Clear();
        Refresh();
    }

    /// <param name="names">Layers that are emotes.</param>
    public void SetEmotes(IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            if (Picture.Find(name) is not { isEmote: true }) RuntimeConsole.Warning($"No part {name} found for {Name}");
            else emotes.Add(name);
        }
        Refresh();
    }

    /// <param name="config">Pairs of a part and its sprite.</param>
    public void SetSpritePartsConfig(IEnumerable<string[]> config)
    {
        foreach (string[] pair in config)
            if (Picture.Show(pair[0], pair[1])) ownParts[pair[0]] = pair[1];
            else RuntimeConsole.Warning($"No part {pair[0]} found for {Name}");
    }

    /// <summary>As the player sees it, also when the person faces the other way.</summary>
    public void SetEyeDirection(EyeDirections direction)
    {
        eyeDirection = direction;
        RefreshEyeDirection();
    }

    public void RefreshEyeDirection()
    {
        // The pictures are named for a person who faces right.
        bool isMirrored = Object.LocalScale.X < 0;
        string suffix = eyeDirection == EyeDirections.CENTER ? "" : eyeDirection == EyeDirections.LEFT != isMirrored ? "R" : "L";
        foreach (string eye in Eyes)
            if ((ownParts.GetValueOrDefault(eye) ?? CurrentExpressionSet?.GetConfig(eye)) is { Length: > 0 } sprite)
                Picture.Show(eye, suffix != "" && Picture.Load(sprite + suffix) is not null ? sprite + suffix : sprite);
    }

    void Refresh()
    {
        Picture.ShowAll(SpriteOf);
        RefreshEyeDirection();
    }

    string? SpriteOf(CharacterPart part)
    {
        if (ownParts.TryGetValue(part.name, out string? own)) return own;
        if (part.isEmote) return emotes.Contains(part.name) ? part.sprite : null;
        return CurrentExpressionSet is null ? "" : CurrentExpressionSet.GetConfig(part.name);
    }

    /// <summary>Has the pictures of an expression decoded before it is seen.</summary>
    public void Prepare(string expression, string body)
    {
        Picture.Load(body)?.Prepare();
        if ((Expressions.ElementAtOrDefault(GetExpressionIndex(expression)) ?? Expressions.FirstOrDefault()) is not { } set) return;
        foreach (string sprite in set.Config.Values) Picture.Load(sprite)?.Prepare();
    }

    List<ExpressionSet> LoadExpressions() =>
        ExpressionsText is { } file ? ExpressionSet.Parse(file.Text)
        : bodies.ConvertAll(body => new ExpressionSet(body, new Dictionary<string, string> { [CharacterPicture.Body] = body }));

    // ---- Body ----

    /// <summary>What everybody wears now, but for who has something else on in one place.</summary>
    public static string UsualClothes => CalendarEventDescScript.IsFairEvening ? Fair : CharacterPicture.Body;

    /// <summary>What a row means by this body where the squire has just seen her, or on an evening on which everybody is dressed up.</summary>
    public string InPresentClothes(string body)
    {
        if (body is not ("" or CharacterPicture.Body or Gesture)) return body;
        string clothes = GirlsDataContainer.Instance?.GirlsList.Find(girl => girl.girlData.CharacterName == Name)?.BodyAt(PlayerDataContainer.Needed.LastPlayerSpecificLocation) ?? UsualClothes;
        return clothes != CharacterPicture.Body && bodies.Contains(clothes) ? clothes : body;
    }

    public void SetBody(int index)
    {
        if (index >= 0 && index < bodies.Count) SetBody(bodies[index]);
    }

    public void SetBody(string sprite) => CrossFadeBody(sprite, 0);

    /// <summary>An unknown one leaves the body as it is.</summary>
    public void CrossFadeBody(string sprite, float seconds)
    {
        if (bodies.Contains(sprite)) Picture.CrossFadeBody(sprite, seconds);
    }

    // ---- On the stage ----

    public void FadeIn(float seconds) => Picture.FadeTo(1, seconds);
    public void FadeOut(float seconds) => Picture.FadeTo(0, seconds);
    public void CollectiveSetAlpha(float alpha) => Picture.FadeTo(alpha, 0);

    /// <summary>Who does not speak stands a little in the shade.</summary>
    public void SetDimmed(bool dimmed)
    {
        if (isDimmed == dimmed) return;
        isDimmed = dimmed;
        Tween.Stop(Object, nameof(SetDimmed));
        var stage = Stage.First;
        Tween.Value(Object, Picture.Color, ShadeOf(stage), stage?.fadeDuration ?? 0, color => Picture.Color = color)
            .Eased(stage?.fadeEaseType ?? Ease.Default).Named(nameof(SetDimmed));
    }

    public void ForceDim(bool dimmed)
    {
        isDimmed = dimmed;
        Tween.Stop(Object, nameof(SetDimmed));
        Picture.Color = ShadeOf(Stage.First);
    }

    Color ShadeOf(Stage? stage) => isDimmed && stage is not null ? stage.dimColor : Color.White;

    /// <summary>Back to exactly where the person belongs, after a hop or a tremble.</summary>
    public void RefreshCharacterPosition()
    {
        if (CurrentPosition == "") return;   // has left meanwhile
        if (Stage.First?.GetPosition(CurrentPosition) is { } position) Stand(position);
        else RuntimeConsole.Error("No position: " + CurrentPosition);
    }

    /// <summary>At the place, facing as the place does.</summary>
    /// <param name="turnTime">Seconds in which a person who faced the other way turns, like a figure of a paper theatre.</param>
    public void Stand(SceneObject position, float turnTime = 0)
    {
        Object.Position = position.Position;
        float facing = position.LocalScale.X < 0 ? -1 : 1;
        Tween.Stop(Object, Turning);
        if (Object.LocalScale.X == facing) return;
        if (turnTime > 0) Tween.Value(Object, Object.LocalScale.X, facing, turnTime, Turn).Eased(Ease.InOutSine).Named(Turning).Then(RefreshEyeDirection);
        else
        {
            Turn(facing);
            RefreshEyeDirection();
        }
    }

    void Turn(float width) => Object.LocalScale = new(width, 1);

    // ---- Speaking ----

    /// <summary>Moves the mouth: on while the words appear.</summary>
    /// <param name="loudness">Of the voice at this moment, where there is one.</param>
    public void SetSpeaking(bool speaking, float? loudness = null) => (mouth ??= Get<SplitCharacterMouthMoveHandler>())?.SetSpeaking(speaking, loudness);
}
