using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>Plays a story again as it was first told. Afterwards the game, if there is one, stands exactly where it stood.</summary>
public static class SceneReplay
{
    public static void Begin(SceneDataHolder scene)
    {
        if (!scene.IsUnlocked || scene.scenePath.Split('/') is not [var folder, var name] || VNDataManager.Needed.HasTargetSceneData) return;
        SceneDownloaderHelper.LoadScene(folder, name, instead: () => Play(scene));
    }

    /// <summary>The town saves itself when it is left, so nothing changes before it is gone.</summary>
    static void Play(SceneDataHolder scene)
    {
        string from = SceneService.Needed.CurrentScene;
        SaveGame.SaveTown();
        VNDataManager.Needed.LoadVNScene(scene.scenePath, loadScene: false);
        SceneService.Needed.LoadScene(VNDataManager.VNScene, afterLoadAction: () =>
        {
            VNDataManager.Needed.SetSceneData(scene, returnTo: from);
            FirstTelling.Restore(GameUtility.GetGameData()?.GetFirstTelling(scene.ToldAs) ?? FirstTelling.Guess(scene.scenePath));
            PlayerDataContainer.Needed.SquireName = LocalizationService.GetLocalizedText("squireText");
        });
    }
}
