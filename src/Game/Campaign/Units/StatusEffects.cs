using System.Globalization;
using Fallowmere.Core;
using KRVBase;
using Plotwick;

namespace Fallowmere.Campaign;

public enum StatusEffect { Cheered, Protected, Exhuasted, Regeneration, Barrier, Ferocity, Bravado, Invulnerable }

/// <summary>A condition that a unit is in.</summary>
public sealed class StatusEffectObject(Effect effect)
{
    public enum DisplayNumberType { None, Duration, Stacks }

    public int statusID = effect.stat, stacks = effect.stacks, targetID = effect.targetID, sourceID = effect.sourceID;
    public float value1 = effect.value1, value2 = effect.value2, duration = effect.duration;
    public DisplayNumberType displayNumberType = (DisplayNumberType)effect.displayNumberType;

    Status? status;

    public StatusEffect Kind => (StatusEffect)statusID;

    /// <summary>Name, description and picture, or null.</summary>
    public Status? GetStatus => status ??= GameLoader.Instance.StatusEffectData.GetStatusWithID(statusID);

    /// <summary>What it does, with its numbers: "{$value1}" and "{$duration}".</summary>
    public string GetConvertedDescription => StringSubstituter.Substitute(LocalizationService.GetXMLLocalizedText($"STATUS_DESC_{statusID}"),
        name => name switch { "value1" => value1.ToString(CultureInfo.InvariantCulture), "duration" => duration.ToString(CultureInfo.InvariantCulture), _ => null });
}

/// <summary>The conditions of one unit, in the order in which they came.</summary>
public sealed class CharacterActiveStatusEffects
{
    const int StatusType = 3;

    readonly List<StatusEffectObject> m_ActiveStatuses = [];

    public IReadOnlyList<StatusEffectObject> ActiveStatuses => m_ActiveStatuses;

    public event Action<StatusEffect>? EffectApplied, EffectRemoved;

    public StatusEffectObject? FindStatusEffectObject(StatusEffect id) => m_ActiveStatuses.Find(status => status.Kind == id);
    public bool HasStatusEffectObject(StatusEffect id) => FindStatusEffectObject(id) is not null;

    /// <summary>What it does to the same condition that is there already is a rule of each. False for what is no condition.</summary>
    public bool ApplyStatusEffect(Effect effect)
    {
        if (effect.effectType != StatusType)
        {
            RuntimeConsole.Error("This Effect is not a Status");
            return false;
        }
        var id = (StatusEffect)effect.stat;
        if (!Enum.IsDefined(id)) return false;
        var old = FindStatusEffectObject(id);
        switch (id)
        {
            case StatusEffect.Protected when old is not null:
                return true;
            case StatusEffect.Cheered when old?.value1 > effect.value1:
                break;   // the stronger one stays beside it and counts
            case StatusEffect.Ferocity:   // one for each whom it is about
                foreach (var same in m_ActiveStatuses.FindAll(status => status.Kind == id && status.targetID == effect.targetID)) RemoveStatusEffect(same);
                break;
            default:
                if (old is not null) RemoveStatusEffect(old);
                break;
        }
        m_ActiveStatuses.Add(new(effect));
        EffectApplied?.Invoke(id);
        return true;
    }

    public void RemoveStatusEffect(StatusEffectObject? status)
    {
        if (status is not null && m_ActiveStatuses.Remove(status)) EffectRemoved?.Invoke(status.Kind);
    }

    /// <summary>The end of a turn. What has no turns left goes, so a duration of 0 lasts until here.</summary>
    public void DecreaseAllStatusDurations(int amount)
    {
        foreach (var status in m_ActiveStatuses)
            if (status.duration > 0) status.duration -= amount;
        foreach (var spent in m_ActiveStatuses.FindAll(status => status.duration <= 0)) RemoveStatusEffect(spent);
    }
}
