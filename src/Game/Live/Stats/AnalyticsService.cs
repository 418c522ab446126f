/*
 * Turns what happens in play into log lines, one JSON object for each event. A public method names
 * its event and lists the values as pairs; TrackData puts the event's name in front, adds
 * difficulty, device mark and build, and writes the line. The two day events carry the date,
 * VNChoice carries no time, and the others append DateTime. The service keeps no state of its own,
 * so callers pass in totals as they stand after the change.
 */
using System.Security.Cryptography;
using System.Text;
using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Live;

/// <summary>
/// Notes down how the game is played: a line of JSON an event in the game's own log, which a problem report takes along. Nothing is
/// sent anywhere.
/// </summary>
public sealed class AnalyticsService : KRVSingletonBase<AnalyticsService>
{
    /// <summary>
    /// Written to the log as a number: SHOP 1, LOOT 2, VN 3. Reordering would give older lines
    /// another meaning.
    /// </summary>
    public enum ObtainedFrom { SHOP = 1, LOOT, VN }

    /// <summary>
    /// Empty text while there is no time container, so an event can be noted even then.
    /// </summary>
    static string Date => TimeDataContainer.Instance?.CurrentDateTime.GetAnalyticsDateTime(includeTime: false) ?? "";
    /// <summary>
    /// A finished pair, ready to stand last in an event's list. Inside this class the name hides
    /// System.DateTime.
    /// </summary>
    static (string, object) DateTime => ("datetime", TimeDataContainer.Instance?.CurrentDateTime.GetAnalyticsDateTime() ?? "");

    // ---- Days ----

    public void TrackStartDay(int str, int intel, int cha, int gold, bool isFromLoad) => TrackData("StartDay",
        ("date", Date), ("stat_str", str), ("stat_int", intel), ("stat_cha", cha), ("gold", gold), ("from_load", Flag(isFromLoad)));

    public void TrackEndDay(int str, int intel, int cha, int gold, bool isSave) => TrackData("EndDay",
        ("date", Date), ("stat_str", str), ("stat_int", intel), ("stat_cha", cha), ("gold", gold), ("is_save", Flag(isSave)));

    // ---- Stories ----

    public void StartVNScene(string sceneId) => TrackData("StartVNScene", ("scene", ProcessVNSceneName(sceneId)), DateTime);

    public void EndVNScene(string sceneId, int goldObtained, int goldAfter) => TrackData("EndVNScene",
        ("scene", ProcessVNSceneName(sceneId)), ("goldchange", goldObtained), ("goldAfter", goldAfter), DateTime);

    /// <summary>
    /// The girl is written by her enum name, so renaming a member changes what the log says.
    /// </summary>
    public void RelationshipChange(string sceneId, Girls girl, int value, int bonus, int girlTotal) => TrackData("RelationshipChange",
        ("scene", ProcessVNSceneName(sceneId)), ("girl", $"{girl}"), ("value", value), ("bonus", bonus), ("girlTotal", girlTotal), DateTime);

    /// <summary>
    /// Carries no scene, so only its place among the other lines ties a choice to one.
    /// </summary>
    public void VNChoice(string choiceIdx) => TrackData("VNChoice", ("choiceIdx", choiceIdx));

    // ---- Things, training, battles ----

    public void ShopOperation(int itemid, int quantity, int goldAfter, bool isBuy) => TrackData("ShopOperation",
        ("itemid", itemid), ("quantity", quantity), ("goldAfter", goldAfter), ("isBuy", Flag(isBuy)), DateTime);

    public void ItemObtained(int itemid, ObtainedFrom obtainedfrom) => TrackData("ItemObtained",
        ("itemid", itemid), ("obtainedFrom", (int)obtainedfrom), DateTime);

    public void TrainingProgress(string trainStat, string trainTier, int goldAfter, int statAfter, int expAfter) => TrackData("TrainingProgress",
        ("trainStat", trainStat), ("trainTier", trainTier), ("goldAfter", goldAfter), ("statAfter", statAfter), ("expAfter", expAfter), DateTime);

    /// <summary>
    /// Here goldAcquired and totalGoldAfter are separate values, the gain and the total; mixing
    /// them up would still compile, as both are int.
    /// </summary>
    public void CampaignEnd(int campaignLevel, int str, int intel, int cha, int goldAcquired, int totalGoldAfter, int waveFinished, bool isCleared) => TrackData("CampaignEnd",
        ("campaignLevel", campaignLevel), ("str", str), ("int", intel), ("cha", cha), ("goldAcquired", goldAcquired), ("totalGoldAfter", totalGoldAfter),
        ("waveFinished", waveFinished), ("isCleared", Flag(isCleared)), DateTime);

    /// <summary>
    /// Makes flags 1 or 0 in the JSON instead of true or false.
    /// </summary>
    static int Flag(bool value) => value ? 1 : 0;

    /// <summary>The first scene is asked for without a name.</summary>
    static string ProcessVNSceneName(string scene) => scene is "/" or "" ? "Prologue11/tutorial1-1" : scene;

    /// <summary>Always the same for a device, and not the id itself: with that, whoever reads the log could sign in.</summary>
    static string Device => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(GameLoop.Current.Host.DeviceId)))[..16];

    /// <summary>
    /// Names must differ within an event: ToDictionary raises on a repeated key, so no caller may
    /// use "event", "difficulty", "uuid" or "build" for a value of its own.
    /// </summary>
    void TrackData(string eventName, params (string, object)[] data)
    {
        (string, object)[] all = [("event", eventName), .. data, ("difficulty", $"{QLDataContainerManager.Instance?.CurrentDifficulty}"), ("uuid", Device), ("build", GameData.VersionStamp)];
        D.Log(Json.Write(all.ToDictionary(parameter => parameter.Item1, parameter => parameter.Item2)), saveToFile: true);
    }
}
