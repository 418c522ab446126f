/*
 * Turns a portrait row into a change on stage: somebody appears, changes looks, moves, comes to
 * the front or leaves. SetConfig has to come first, as it reads and checks the columns that
 * CacheAssets, Run, PlaceAfter and IsPlaceIgnored rely on. OnEnter and DoOnInstaSkip share Run and
 * differ only in the durations that they pass. PlaceAfter and IsPlaceIgnored work from the fields
 * alone, so a scene can be followed without a stage.
 */
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>What a portrait row does with its character.</summary>
public enum DisplayType { None, Show, Hide, MoveToFront }

/// <summary>Shows, changes, moves or hides a person. The story goes on at once, or after the fade of somebody drawn whole, if the row waits.</summary>
[KRVExtensionParseCall("portrait", 11)]
public sealed class ShowSplitCharacterCommand : Command
{
    /// <summary>
    /// In seconds. The move takes its usual time only when column 9 is empty.
    /// </summary>
    const float FadeDuration = .3f, UsualMoveDuration = .6f;

    SplitCharacter? character;
    DisplayType display;
    /// <summary>
    /// An empty position names no place; goal is filled only when the row asks for a move.
    /// </summary>
    string expression = "", body = "", position = "", goal = "";
    float moveDuration;
    bool waitUntilFinished;

    /// <summary>As the script names them.</summary>
    public string Who { get; private set; } = "";

    public override void SetConfig(CommandVariableBase row)
    {
        Who = row.Trimmed(1);
        character = row.Character(1) as SplitCharacter;
        // A failed parse leaves None, so a misspelt row is reported and then only continues.
        if (!Enum.TryParse(row.Text(5), out display)) row.Wrong(5, "'Show', 'Hide' or 'MoveToFront'", DisplayType.None);
        // Split at the first comma only: "Smile, coat" gives expression "smile" and body "coat";
        // "Smile" alone leaves the body empty.
        var look = row.Text(2).Split(',', 2);
        expression = look[0].Trim().ToLowerInvariant();
        body = look.ElementAtOrDefault(1)?.Trim() ?? "";
        // Column 6 is where the person ends up. With a move it becomes the goal and column 8 the
        // start; without one it is the position itself.
        bool willMove = row.Bool(7);
        (position, goal) = willMove ? (Position(8), Position(6)) : (Position(6), "");

        string Position(int column) => row.Trimmed(column) == "Previous" ? "" : row.Known(column, "a position", row.Config.Names?.Positions).Trim();

        if (willMove && goal == "") row.Wrong(6, "a position, since column 7 asks for a move (write 0 there to stand still)", "");
        moveDuration = row.Trimmed(9) == "" ? UsualMoveDuration : row.Number(9, UsualMoveDuration);
        // Somebody not drawn whole does not hold up the story, whatever column 10 says.
        waitUntilFinished = row.Bool(10) && character is { IsDrawnWhole: true };
        // Looks matter only to Show, so the other rows are not checked for them.
        if (display != DisplayType.Show) return;
        // Bodies are compared with letter case, expressions below without it. A missing list skips
        // the check, but an empty one means that no body may be named.
        if (body != "" && Own(row.Config.Names?.Bodies) is { } bodies && !bodies.Contains(body))
            row.Wrong(2, bodies.Length == 0 ? "an expression alone: there is only one body" : "an expression with " + CommandVariableBase.OneOf("a body", body, bodies), 0);
        // The person's own expressions come first; the list of names serves when the person was
        // not found.
        var expressions = character?.GetExpressionsNames().ToArray() ?? Own(row.Config.Names?.Expressions);
        if (expression != "" && expressions is { Length: > 0 } && !expressions.Contains(expression, StringComparer.OrdinalIgnoreCase))
            row.Wrong(2, CommandVariableBase.OneOf("an expression", expression, expressions), 0, log: $"No expression with name {expression} for {character?.Name}");

        // Keeps this person's entries without the prefix: for "mara", "mara/coat" gives "coat". It
        // needs Who, which is therefore set at the top.
        string[]? Own(IReadOnlySet<string>? names) => names is null ? null : [.. names.Where(name => name.StartsWith(Who + "/", StringComparison.Ordinal)).Select(name => name[(Who.Length + 1)..])];
    }

    public override void CacheAssets()
    {
        if (display == DisplayType.Show) character?.Prepare(expression, body);
    }

    public override void OnEnter() => Run(FadeDuration, moveDuration);
    /// <summary>
    /// Zero durations put the person straight at the goal and leave nothing to wait for.
    /// </summary>
    public override void DoOnInstaSkip() => Run(0, 0);

    void Run(float fade, float move)
    {
        if (character is not null && SplitCharacterController.Instance is { } stage)
        {
            if (display == DisplayType.Hide && stage.GetCharacterOnStage(character) is not { IsShown: true }) fade = 0;   // nothing to wait for
            // The script's body may give way to the present clothes only while the background is
            // here and now.
            if (display == DisplayType.Show)
                stage.ShowCharacter(character, expression, BackgroundManager.Instance is { IsHereAndNow: true } ? character.InPresentClothes(body) : body, position, fade);
            // Reads as (Show or Hide) and a goal. It comes after ShowCharacter, which gets the
            // starting position, and before RemoveCharacter.
            if (display is DisplayType.Show or DisplayType.Hide && goal != "")
            {
                if (move > 0) stage.MoveCharacter(character, goal, move);
                else stage.SetSplitCharacterPosition(character, goal);
            }
            if (display == DisplayType.Hide) stage.RemoveCharacter(character, fade);
            if (display == DisplayType.MoveToFront) stage.MoveToFront(character);
        }
        // Waits for the length of the fade only; a longer move goes on while the story continues.
        if (waitUntilFinished && fade > 0 && display != DisplayType.None) RunThen(Fade(fade), Continue);
        else Continue();
    }

    static IEnumerator<Wait> Fade(float seconds)
    {
        yield return Wait.Seconds(seconds);
    }

    /// <summary>Where they stand after it; null when they are gone.</summary>
    /// <param name="place">Where they stood before.</param>
    public string? PlaceAfter(string? place) => display switch
    {
        DisplayType.Hide => null,
        DisplayType.Show when goal != "" => goal,
        DisplayType.Show => place ?? position,
        _ => place,
    };

    /// <summary>The place that it names for somebody who stands elsewhere and stays there.</summary>
    public bool IsPlaceIgnored(string? place) =>
        display == DisplayType.Show && goal == "" && position != "" && place is not (null or "") && !place.Equals(position, StringComparison.OrdinalIgnoreCase);

    public override string GetSummary() => $"{display} {character?.Name} {expression}";

    /// <summary>The row for a generated scene.</summary>
    public static string BuildCommand(string character, string emote, string displayOptions, string position,
        string move = "0", string initialPosition = "", string moveDuration = "0", string waitTillMove = "0") =>
        string.Join('\t', "portrait", character, emote, "", "", displayOptions, position, move, initialPosition, moveDuration, waitTillMove);
}
