using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Seen once a story variable is set.</summary>
[Authored]
public sealed class VarialbeSplitObj
{
    public string vnVariable = "";
    public SceneObject? SpriteObj, ButtonObj;

    public void Init()
    {
        bool isSet = VNDataManager.Instance?.GetBool(vnVariable) == true;
        SpriteObj?.SetActive(isSet);
        ButtonObj?.SetActive(isSet);
    }
}

/// <summary>A scene that one story variable brings to a place. It must itself set the other one, or it comes again.</summary>
[Authored]
public sealed class VariableEventsHandler
{
    public string variableToCheck = "", eventVariable = "", vnSceneRoot = "", vnScene = "";

    /// <summary>Hours of the day, both included; 8.5 is half past eight.</summary>
    public float startTime, endTime = 24;

    public bool CanPlay => VNDataManager.Instance is { } story && story.GetBool(variableToCheck) && !story.GetBool(eventVariable);

    public bool WithinEventTime(MedivalDateTime time) => time.ConvTimeToInt() is var minutes && minutes >= startTime * 60 && minutes <= endTime * 60;

    public void PlayEvent(Action? onReturn) => PlaceScene.Play(vnSceneRoot, vnScene, onReturn);
}

/// <summary>The first scene of a place, by day. It must itself set the variable.</summary>
public sealed class IntroLocationHandler : Component
{
    public string vnSceneRoot = "", vnScene = "", vnVar = "";

    public bool HasEvent(MedivalDateTime time) => time.DayStatus != DayStatuses.EVENING && VNDataManager.Instance?.GetBool(vnVar) == false;

    public void PlayEvent(Action? onReturn) => PlaceScene.Play(vnSceneRoot, vnScene, onReturn);
}

static class PlaceScene
{
    public static void Play(string folder, string scene, Action? onReturn = null, bool fadeOut = false) => SceneDownloaderHelper.LoadScene(folder, scene, () =>
    {
        VNDataManager.Needed.LoadVNScene(folder, scene, loadScene: false);
        SceneService.Needed.LoadScene(VNDataManager.VNScene, returnToSceneAction: onReturn, fadeOut: fadeOut);
    });
}
