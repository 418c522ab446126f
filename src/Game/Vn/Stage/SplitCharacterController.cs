using System.Numerics;
using Fallowmere.Core;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// Puts people on the stage beside it. Rows name the character as it waits in the scene; at the first entrance a copy comes on
/// stage, which all later orders reach and which is kept when the person leaves.
/// </summary>
public sealed class SplitCharacterController : LastEnabled<SplitCharacterController>
{
    const string Moving = "Move";
    const float HopTime = .35f, TurnTime = .16f;

    /// <summary>Who comes in takes a step, in world units.</summary>
    const float EntranceStep = .6f;

    /// <summary>Faces that talk with the angry mouths, unless they say otherwise themselves: any whose name holds one of these.</summary>
    public List<string> DefaultAngryMouthsList = ["angry"];

    Stage? stage;
    Color light = Color.White;

    /// <summary>Everybody who has been on stage, in the order of the first entrances.</summary>
    public List<SplitCharacter> Characters { get; } = [];

    public Stage CurrentStage => stage ??= Object.Need<Stage>();

    public SplitCharacter? GetCharacterOnStage(string name) => Characters.Find(character => character.NameText == name);
    public SplitCharacter? GetCharacterOnStage(Character? character) => character is null ? null : GetCharacterOnStage(character.NameText);

    public bool IsDefaultAngryMouth(string expression) => DefaultAngryMouthsList.Exists(expression.Contains);

    // ---- Coming and going ----

    /// <summary>
    /// Somebody comes on stage, or changes where they stand. The face is new at once, the clothes fade over.
    /// </summary>
    /// <param name="expression">Empty for the usual one.</param>
    /// <param name="body">Empty to leave it.</param>
    /// <param name="position">For those who are not there yet.</param>
    public SplitCharacter ShowCharacter(SplitCharacter character, string expression, string body, string position, float seconds)
    {
        var copy = GetCharacterOnStage(character);
        bool enters = copy is not { IsShown: true };
        copy ??= CreateCharacterObject(character);
        copy.SetExpressionConfig(expression, enters ? 0 : seconds);
        copy.CrossFadeBody(body, enters ? 0 : seconds);
        if (!enters) return copy;
        SetSplitCharacterPosition(character, position);
        copy.SetEyeDirection(EyeDirections.CENTER);
        copy.ForceDim(true);   // until they speak
        copy.Picture.Light = light;
        copy.splitCharacterStatus = SplitCharacterStatuses.SHOW;
        copy.FadeIn(seconds);
        if (seconds > 0) StepIn(copy, seconds);
        return copy;
    }

    /// <summary>From behind, so that whoever looks to the left comes from the right.</summary>
    static void StepIn(SplitCharacter copy, float seconds)
    {
        var home = copy.Object.Position;
        copy.Object.Position = home - new Vector2(copy.Object.LocalScale.X * EntranceStep, 0);
        Tween.Move(copy.Object, home, seconds * 1.5f).Eased(Ease.OutQuad).Named(Moving).Then(copy.RefreshCharacterPosition);   // the window may have changed
    }

    SplitCharacter CreateCharacterObject(SplitCharacter character)
    {
        var copy = character.Object.Copy(CurrentStage.portraitCanvas, active: true).Need<SplitCharacter>();
        copy.CollectiveSetAlpha(0);
        Characters.Add(copy);
        return copy;
    }

    public void RemoveCharacter(SplitCharacter character, float seconds)
    {
        if (GetCharacterOnStage(character) is not { } copy) return;
        copy.FadeOut(seconds);
        copy.splitCharacterStatus = SplitCharacterStatuses.HIDDEN;
        copy.CurrentPosition = "";
    }

    public void RemoveAllCharacters(float seconds, Character? except = null)
    {
        foreach (var character in Characters)
            if (character.NameText != except?.NameText) RemoveCharacter(character, seconds);
    }

    public void MoveToFront(SplitCharacter character)
    {
        if (GetCharacterOnStage(character)?.Object is { Parent: { } parent } copy) copy.SiblingIndex = parent.Children.Count;
    }

    // ---- Places ----

    public void SetSplitCharacterPosition(SplitCharacter character, string position)
    {
        if (GetCharacterOnStage(character) is not { } copy) return;
        Tween.Stop(copy.Object, Moving);
        var place = CurrentStage.GetPosition(position) ?? CurrentStage.GetPosition(CurrentStage.defaultPosition);
        if (place is null || position != "" && !place.Name.Equals(position, StringComparison.OrdinalIgnoreCase))
            RuntimeConsole.Warning($"The stage has no position '{position}'");
        if (place is null) return;
        copy.CurrentPosition = place.Name;
        copy.Stand(place);
    }

    /// <summary>Walks to a place, and turns as one stands there on arrival.</summary>
    public void MoveCharacter(SplitCharacter character, string position, float seconds)
    {
        if (GetCharacterOnStage(character) is not { } copy) return;
        if (CurrentStage.GetPosition(position) is not { } place)
        {
            RuntimeConsole.Warning($"The stage has no position '{position}'");
            return;
        }
        if (copy.CurrentPosition == place.Name)
        {
            RuntimeConsole.Warning("Should not be moving, Something wrong in Script.");
            return;
        }
        Tween.Finish(copy.Object, Moving);
        copy.CurrentPosition = place.Name;
        Tween.Move(copy.Object, place.Position, seconds).Eased(CurrentStage.fadeEaseType).Named(Moving).Then(() => copy.Stand(place, TurnTime));
    }

    // ---- Effects ----

    /// <param name="height">In world units.</param>
    public void Bounce(SplitCharacter character, int count, float height)
    {
        if (GetCharacterOnStage(character) is not { IsShown: true } copy || count < 1) return;
        Tween.Finish(copy.Object, Moving);
        var home = copy.Object.Position;
        Tween.Run(copy.Object, count * HopTime, time => copy.Object.Position = home + new Vector2(0, height * Hop(time * count % 1)))
            .Eased(Ease.Linear).Named(Moving).Then(copy.RefreshCharacterPosition);
    }

    static float Hop(float time) => time < .5f ? Ease.OutQuad(time * 2) : 1 - Ease.OutBack(time * 2 - 1);

    /// <param name="amount">In world units.</param>
    public void Shake(SplitCharacter character, Vector2 amount, float seconds)
    {
        if (GetCharacterOnStage(character) is not { IsShown: true } copy) return;
        Tween.Finish(copy.Object, Moving);
        Tween.Shake(copy.Object, amount * Canvas.UnitsPerWorld, seconds).Named(Moving).Then(copy.RefreshCharacterPosition);
    }

    // ---- Light ----

    /// <summary>The light of the place falls on everybody.</summary>
    public void SetLight(Color color, float seconds)
    {
        Tween.Stop(Object, nameof(SetLight));
        Tween.Value(Object, light, color, seconds, Shine).Eased(Ease.Linear).Named(nameof(SetLight));
        if (seconds <= 0) Shine(color);
    }

    void Shine(Color color)
    {
        light = color;
        foreach (var character in Characters) character.Picture.Light = color;
    }
}
