using System.Text.Json;

namespace Fallowmere.Vn;

/// <summary>With which mouths a face talks. DEFAULT: as <see cref="SplitCharacterController.IsDefaultAngryMouth"/> says.</summary>
public enum TalkingMouthModes { DEFAULT, NORMAL, ANGRY }

/// <summary>A face: which sprite each layer shows. Layers that it does not name are hidden.</summary>
public sealed record ExpressionSet(string ExpressionName, IReadOnlyDictionary<string, string> Config, TalkingMouthModes TalkingMouthMode = default)
{
    const string TalkMode = "TalkMode";

    /// <summary>The sprite of a layer; empty where the layer keeps what it has, null where it is hidden.</summary>
    public string? GetConfig(string part) => Config.GetValueOrDefault(part);

    /// <summary>{"smile": {"Mouth": "mouth-smile", ...}, ...}, in the order of the text.</summary>
    public static List<ExpressionSet> Parse(string json)
    {
        var sets = new List<ExpressionSet>();
        using var text = JsonDocument.Parse(json);
        foreach (var expression in text.RootElement.EnumerateObject())
        {
            var config = expression.Value.EnumerateObject().ToDictionary(part => part.Name,
                part => part.Value.ValueKind == JsonValueKind.String ? part.Value.GetString()! : "", StringComparer.OrdinalIgnoreCase);   // a string is never null
            config.Remove(TalkMode, out string? mode);
            sets.Add(new(expression.Name, config, Enum.TryParse(mode, ignoreCase: true, out TalkingMouthModes known) ? known : default));
        }
        return sets;
    }
}
