using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>Plays a story again at its own hour. Afterwards the game, if there is one, stands exactly where it stood.</summary>
public static class SceneReplay
{
    const int FirstHour = 6, LastHour = 23;

    public static void Begin(SceneDataHolder scene)
    {
        if (!scene.IsUnlocked || scene.scenePath.Split('/') is not [var folder, var name] || VNDataManager.Needed.HasTargetSceneData) return;
        SceneDownloaderHelper.LoadScene(folder, name, instead: () => Play(scene));
    }

    static void Play(SceneDataHolder scene)
    {
        var story = VNDataManager.Needed;
        story.SetSceneData(scene, returnTo: SceneService.Needed.CurrentScene);
        if (SceneService.Needed.CurrentScene == GameConstants.SCENE_MAIN_MENU) story.RecallLastGame();
        if (EventScenesManager.Instance?.GetEventSceneByPath(scene.scenePath) is { eventDayCondition.StartHour: var hour })
            TimeDataContainer.Needed.SetDateTime(new(0, 0, Math.Clamp(hour, FirstHour, LastHour), 0));
        PlayerDataContainer.Needed.SquireName = LocalizationService.GetLocalizedText("squireText");
        story.LoadVNScene(scene.scenePath, loadScene: false);
        SceneService.Needed.LoadScene(VNDataManager.VNScene);
    }
}
