/*
 * Runs script rows that change or move a person on stage: emotes, eye direction, single parts of
 * the face, a bounce or a shake. SetConfig reads the row into fields and reports bad values;
 * OnEnter later hands those fields to the stage through Run and continues at once, so the story
 * does not wait for a bounce or a shake to end. Without a usable person or a stage, the row only
 * continues.
 */
using System.Numerics;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>Something that happens to a person on stage while the story goes on.</summary>
public abstract class CharacterEffectCommand : Command
{
    /// <summary>
    /// Null when column 1 yields no SplitCharacter; OnEnter then leaves Run out.
    /// </summary>
    protected SplitCharacter? Character { get; private set; }

    /// <summary>
    /// Overrides have to call this, or Character stays null and their row has no effect.
    /// </summary>
    public override void SetConfig(CommandVariableBase row) => Character = row.Character(1) as SplitCharacter;

    public override void OnEnter()
    {
        if (Character is not null && SplitCharacterController.Instance is { } stage) Run(stage, Character);
        // Outside the condition, so that a missing person or stage does not hold up the story.
        Continue();
    }

    protected abstract void Run(SplitCharacterController stage, SplitCharacter character);
}

[KRVExtensionParseCall("emote", 3)]
public sealed class ChangeEmoteCommand : CharacterEffectCommand
{
    string[] emotes = [];

    public override void SetConfig(CommandVariableBase row)
    {
        base.SetConfig(row);
        // Spaces go first, so "blush, sweat" gives "blush" and "sweat". An empty column gives an
        // empty array, which Run still passes on.
        emotes = row.Text(2).Replace(" ", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        // Only reports: the emotes stay as read. Without a list of names nothing is checked.
        if (row.Config.Names?.Emotes is { } known && !emotes.All(known.Contains)) row.Wrong(2, "signs: " + string.Join(", ", known), 0);
    }

    protected override void Run(SplitCharacterController stage, SplitCharacter character) => stage.GetCharacterOnStage(character)?.SetEmotes(emotes);
}

[KRVExtensionParseCall("eyeDirection", 3)]
public sealed class ChangeEyeDirectionCommand : CharacterEffectCommand
{
    EyeDirections direction;

    public override void SetConfig(CommandVariableBase row)
    {
        base.SetConfig(row);
        // Letter case counts, so "left" is reported, while an empty column means the centre.
        direction = row.Trimmed(2) switch
        {
            "Left" => EyeDirections.LEFT,
            "Right" => EyeDirections.RIGHT,
            "Centre" or "Center" or "" => EyeDirections.CENTER,
            _ => row.Wrong(2, "'Left', 'Right' or 'Centre'", EyeDirections.CENTER),
        };
    }

    protected override void Run(SplitCharacterController stage, SplitCharacter character) => stage.GetCharacterOnStage(character)?.SetEyeDirection(direction);
}

/// <summary>Single parts of the face, until the next expression: "LEye=eye-L21" is a wink.</summary>
[KRVExtensionParseCall("bodyPart", 3)]
public sealed class ChangeBodyPartCommand : CharacterEffectCommand
{
    string[][] config = [];

    public override void SetConfig(CommandVariableBase row)
    {
        base.SetConfig(row);
        config = [.. row.Text(2).Split(',').Select(pair => pair.Split('=', StringSplitOptions.TrimEntries))];
        // One pair without exactly one '=' discards the whole list. An empty column is reported
        // too, because splitting it still gives one empty piece.
        if (!Array.TrueForAll(config, pair => pair.Length == 2)) config = row.Wrong<string[][]>(2, "parts with their pictures, such as LEye=eye-L21,Mouth=mouth-smile", []);
    }

    protected override void Run(SplitCharacterController stage, SplitCharacter character) => stage.GetCharacterOnStage(character)?.SetSpritePartsConfig(config);
}

[KRVExtensionParseCall("bounce", 4)]
public sealed class BounceCharacterCommand : CharacterEffectCommand
{
    int count;
    float strength;

    public override void SetConfig(CommandVariableBase row)
    {
        base.SetConfig(row);
        (count, strength) = (row.Integer(2, 1), row.Number(3));
    }

    /// <summary>
    /// Skipping continues without Run, so no bounce begins.
    /// </summary>
    public override void DoOnSkip() => Continue();
    public override void DoOnInstaSkip() => Continue();
    protected override void Run(SplitCharacterController stage, SplitCharacter character) => stage.Bounce(character, count, strength);
}

[KRVExtensionParseCall("shake", 4)]
public sealed class ShakeCharacterCommand : CharacterEffectCommand
{
    float duration;
    Vector3 amount;

    public override void SetConfig(CommandVariableBase row)
    {
        base.SetConfig(row);
        (duration, amount) = (row.Number(2), row.Vector(3));
    }

    public override void DoOnSkip() => Continue();
    public override void DoOnInstaSkip() => Continue();
    /// <summary>
    /// The column is read as three numbers, but only X and Y shake the person.
    /// </summary>
    protected override void Run(SplitCharacterController stage, SplitCharacter character) => stage.Shake(character, new(amount.X, amount.Y), duration);
}
