/*
 * Carries out one fighter's chosen deed and tells when its animations are over. Do reads the
 * commands in ActionCode, which leave damage or buffs with the targets, and then starts the
 * source's animation. Each fighter who moves is counted by Join and discounted by End; the last
 * one to rest raises AnimationEnd.
 */
using System.Globalization;

namespace Fallowmere.Campaign;

/// <summary>One deed in one turn. It is over when everybody who moves in it has come to rest.</summary>
public sealed class RPGCharacterAction(RPGCharacterController source, RPGActionData data, List<RPGCharacterController> target)
{
    int activeAnimations;

    public RPGCharacterController source { get; } = source;
    public List<RPGCharacterController> target { get; } = target;

    /// <summary>
    /// Made with the deed, before Do drops fallen targets; with no target, "$t" becomes empty.
    /// </summary>
    public string fullActionString { get; } = data.ActionString.Replace("$u", source.rpgCharacterData.Name).Replace("$t", target.FirstOrDefault()?.rpgCharacterData.Name ?? "");

    public event Action? AnimationEnd;

    public void Do()
    {
        // Targets were picked when the deed was chosen, and faster fighters may have felled them
        // since.
        target.RemoveAll(static one => one.IsKO);
        // "Damage(Atk) | Modify(Def, 2, 3)" becomes two commands without spaces.
        foreach (string command in data.ActionCode.Split('|')) ParseAction(command.Replace(" ", ""));
        Join(source);
        source.uiController.ChangeSpriteToState(data.SpriteNeeded);
    }

    void ParseAction(string command)
    {
        int from = command.LastIndexOf('('), to = command.LastIndexOf(')');
        if (from < 0 || to < from) return;
        string[] parameters = command[(from + 1)..to].Split(',');
        // Only noted here; health is lost when the source's clip marks the blow.
        if (command[..from] == "Damage")
            foreach (var one in target) one.PendingDamage = parameters[0] == "Atk" ? source.rpgCharacterData.Attack : 0;
        else if (command[..from] == "Modify" && parameters is [var stat, var part, var turns])
            foreach (var one in target) one.rpgCharacterData.buffs.Add(new(Of(stat), float.Parse(part, CultureInfo.InvariantCulture), int.Parse(turns, CultureInfo.InvariantCulture)));
    }

    static RPGStatBuffs Of(string stat) => stat switch { "Atk" => RPGStatBuffs.ATTACK, "Def" => RPGStatBuffs.DEFENSE, _ => RPGStatBuffs.SPEED };

    /// <summary>Somebody moves because of it.</summary>
    public void Join(RPGCharacterController character)
    {
        activeAnimations++;
        character.CharacterAction = this;
    }

    /// <summary>One of them has come to rest.</summary>
    public void End()
    {
        if (--activeAnimations == 0) AnimationEnd?.Invoke();
    }
}
