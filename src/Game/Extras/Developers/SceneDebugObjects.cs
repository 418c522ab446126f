/*
 * Text for the debug overlay, one controller for each kind of scene: title, town, story and
 * battle. Each property marked DebugProperty builds its string anew from the live services
 * whenever it is read, and nothing here is stored or changed. DebugTexts holds the parts that
 * several controllers share, such as the squire's figures and the layout of lists. Since an
 * overlay may be read before a service exists, the properties test for a missing instance and
 * return a message or a default instead.
 */
using System.Text;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRV_Debug;

namespace Fallowmere.Extras;

/// <summary>What a developer wants to know in each scene, while the debug overlay shows. They only look.</summary>
static class DebugTexts
{
    /// <summary>
    /// The null test comes first because Stat uses PlayerDataContainer.Needed. Each Stat ends its
    /// own line, so the three follow each other without a separator.
    /// </summary>
    public static string Player => PlayerDataContainer.Instance is not { } squire ? "No player data found (Wat)"
        : $"Name: {squire.SquireName}\n{Stat("Str", PlayerStats.STRENGTH)}{Stat("Int", PlayerStats.INTELIGENCE)}{Stat("Cha", PlayerStats.CHARISMA)}\nGold: {squire.Gold}G\n";

    /// <summary>
    /// Without a container this shows 0, which looks the same as a difficulty whose number is 0.
    /// </summary>
    public static string Difficulty => $"Difficulty: {(int)(QLDataContainerManager.Instance?.CurrentDifficulty ?? 0)}\n";

    /// <summary>
    /// Has no line break at its end; the town adds one, the story scene does not.
    /// </summary>
    public static string Location => PlayerDataContainer.Instance is not { } squire ? ""
        : $"Specific Location: {squire.LastPlayerSpecificLocation}\nTown Location: {squire.LastPlayerTownLocation}";

    /// <summary>
    /// Adds a break after each item but none after the title, so callers put one into the title. An
    /// empty list gives the title alone.
    /// </summary>
    public static string Lines<T>(string title, IEnumerable<T> items, Func<T, string> line) =>
        items.Aggregate(new StringBuilder(title), (text, item) => text.Append(line(item)).Append('\n')).ToString();

    public static string Arc(GirlController girl) => $"Arc {girl.girlData.GetHighestArc()}={girl.Affection}";

    /// <summary>
    /// The pattern "is var" matches whatever it gets and serves to name the value, so the stat is
    /// fetched once and used four times. It is no test for null.
    /// </summary>
    static string Stat(string name, PlayerStats stat) =>
        PlayerDataContainer.Needed.GetStat(stat) is var it ? $"{name}: {it.Level}/{it.MaxLevel} ({it.CurrentExp}/{it.RequiredExp})\n" : "";
}

public sealed class MainMenuDebugController : DebugObject
{
    [DebugProperty] public string Poi => "";
}

public sealed class TownDebugController : DebugObject
{
    [DebugProperty] public string PlayerStats => DebugTexts.Player;
    [DebugProperty] public string DifficultyDebug => DebugTexts.Difficulty;
    [DebugProperty] public string CurrentLocation => DebugTexts.Location + "\n";

    /// <summary>
    /// A girl whose WillShow is false appears as NOT MET, without her arc or place. The story
    /// scene's list makes no such difference and shows an arc for all of them.
    /// </summary>
    [DebugProperty] public string CurrentRelationships => GirlsDataContainer.Instance is not { } girls ? "No girls data container found"
        : DebugTexts.Lines("Girl Data\n", girls.GirlsList, girl =>
            $"{girl.girlData.CharacterName}: {(girl.WillShow ? $"{DebugTexts.Arc(girl)} {girl.CurrentLocation}" : "NOT MET")}");

    [DebugProperty] public string CurrentEvents => EventScenesManager.Instance is not { } stories ? "Not event scenes manager found (wat)"
        : DebugTexts.Lines($"Current Daily Events Found: {stories.DailyScenePool.Count}\n", stories.DailyScenePool, Describe);

    static string Describe(EventScene scene)
    {
        // Only active conditions are printed. With neither, the result is a tab and the path; with
        // one or both, a second line indented by two tabs follows, the place before the time, each
        // with a space in front.
        bool hasPlace = scene.locationCondition.IsConditionActive, hasDay = scene.eventDayCondition.IsConditionActive;
        return $"\t{scene.Path}{(hasPlace || hasDay ? "\n\t\t" : "")}{(hasPlace ? $" {scene.locationCondition.TargetLocation}" : "")}{(hasDay ? " " + scene.eventDayCondition.ToStringTime() : "")}";
    }
}

public sealed class VNDebugController : DebugObject
{
    [DebugProperty] public string PlayerStats => DebugTexts.Player;
    [DebugProperty] public string CurrentSceneName => VNDataManager.Instance is { } story ? "Current VN Scene: " + story.SceneToLoad : "VN Data Manager is null";
    [DebugProperty] public string CurrentLocation => DebugTexts.Location;

    [DebugProperty] public string CurrentRelationships => GirlsDataContainer.Instance is not { } girls ? "No girls data container found"
        : DebugTexts.Lines("Relationship Data\n", girls.GirlsList, girl => $"{girl.girlData.CharacterName}: {DebugTexts.Arc(girl)}");

    [DebugProperty] public string CurrentBGName => BackgroundManager.Instance is { } backgrounds ? "Background: " + backgrounds.CurrentBGName : "No background manager found";

    /// <summary>
    /// The fallback text covers a missing source as well as a source without a clip, since the
    /// chain of null tests ends the same way for both.
    /// </summary>
    [DebugProperty] public string CurrentSoundStuff => SoundService.Instance is not { } sounds ? "No Sound service found"
        : $"BGM: {sounds.BGMSource?.Clip?.Name ?? "Clip is null / not found"}\nVoice: {sounds.VoiceSource?.Clip?.Name ?? Silent}\nBacklog Voice: {sounds.BacklogVoiceSource?.Clip?.Name ?? Silent}\n";

    /// <summary>
    /// A hidden character shows HIDDEN and no emotes. A shown one has its expression, then a dash
    /// and the emotes if there are any, as in "smile-blush, sweat".
    /// </summary>
    [DebugProperty] public string CurrentCharacters => SplitCharacterController.Instance is not { } stage ? "No split characters found\n"
        : DebugTexts.Lines($"Current split characters used: {stage.Characters.Count}\n", stage.Characters, one =>
            $"\t{one.NameText}: {(one.IsShown ? one.CurrentExpression : "HIDDEN")}{(one.IsShown && one.EmoteStrings.Count > 0 ? "-" + string.Join(", ", one.EmoteStrings) : "")}");

    [DebugProperty] public string CurrentCommandIndex
    {
        get
        {
            // Two separate answers: no manager at all, or a manager whose current scene is not
            // live.
            if (VNManager.Instance is not { } story) return "VN Manager is null";
            if (story.CurrentVNScene.Live() is not { } script) return "No playing blocks found";
            // Copied into a list, so the count in the title and the lines below it come from one
            // look at the blocks.
            var running = script.Blocks.Where(block => block.IsExecuting()).ToList();
            // Commands are counted from 1 here: an index of 0 is shown as 1. A running block
            // without an active command leaves both its type and its number blank, because null
            // plus one stays null.
            return DebugTexts.Lines($"Current Running Blocks: {running.Count} (Block Name: Commmand :Index)\n", running, block =>
                $"\t{block.BlockName}: {block.ActiveCommand?.GetType().Name} Index {block.ActiveCommand?.CommandIndex + 1}");
        }
    }

    /// <summary>
    /// Tells a missing store from an empty one; the first test also covers a missing manager, whose
    /// VNData reads as null.
    /// </summary>
    [DebugProperty] public string CurrentVariables => VNDataManager.Instance?.VNData is not { } data ? "Cannot get VN vars (Wat)"
        : data.Count == 0 ? "No variables saved"
        : DebugTexts.Lines("Variables:\n", data.ConvertToDict(), variable => $"\t{variable.Key}: {variable.Value}");

    const string Silent = "Voice clip is null / not found";
}

public sealed class CampaignDebugController : DebugObject
{
    const string NoBattle = "Campaign Controller is null (Wat)";

    [DebugProperty] public string PlayerStats => DebugTexts.Player;
    [DebugProperty] public string DifficultyDebug => DebugTexts.Difficulty;

    /// <summary>
    /// The pattern fails only if there is no controller; "var stage" would accept a null stage,
    /// which the text below then could not read. The wave is counted from 1, so index 0 of three
    /// waves reads "1 of 3".
    /// </summary>
    [DebugProperty] public string CampaignStatus => CampaignController.Instance is not { Stage: var stage } battle ? NoBattle
        : $"Campaign State: {battle.CampaignState}\nStage: {stage.name} ({battle.CurrentWaveIndex + 1} of {stage.waves.Count})\nDescription: {stage.description}\nVictory Gold {stage.victoryGold}\nDefeat Gold {stage.defeatGold}\n";

    [DebugProperty] public string CampaiagnCharacterStats => CampaignController.Instance is not { battleCharacters: var units } ? NoBattle
        : DebugTexts.Lines($"Current Campaign Characters: {units.Count} (HP/MaxHp (Atk-Spd)-(Str-Int-Cha))\n", units, unit =>
        {
            var data = unit.CharacterData;
            // Stays empty until the unit has an action, so its entry then takes one line and not
            // two.
            string action = unit.CurrentCampaignAction is { } last ? $"\n\t\tLast Action: {last}" : "";
            return $"\t{data.AltName}: {data.GetHPStatus} ({data.Atk}) - ({data.Str}-{data.Int}-{data.Cha}){action}";
        });
}
