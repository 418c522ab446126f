using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Extras;

/// <summary>The stories that can be seen again, heroine by heroine: a panel of the title's extras and of the journal.</summary>
public sealed class ChaptersController : Component, IExtrasPanel
{
    static readonly string[] Names = ["rozeraText", "beatriceText", "giselleText", "velText", "ruzaruText", "othersText"];   // as the members of Girls

    public RowList groups = null!, sceneCells = null!;   // the template names all of these
    public ScrollView scroll = null!;

    Girls shown = Girls.FARMER;

    public void Init() => PopulateScenes(shown);

    public void PopulateScenes(Girls girl)
    {
        shown = girl;
        groups.Fill(Enum.GetValues<Girls>(), (GalleryButton button, Girls whose) =>
            button.Init(Names[(int)whose], ProgressTracker.Percent(Scenes(whose), scene => scene.IsUnlocked), whose == girl, () => PopulateScenes(whose)));
        sceneCells.Fill(Scenes(girl), (SceneCellScript cell, SceneDataHolder scene) => cell.Init(scene));
        scroll.VerticalPosition = 1;
    }

    static List<SceneDataHolder> Scenes(Girls girl) => SceneDataContainer.Needed.GetScenesFor(girl);
}

/// <summary>A story in the list. What has not been seen yet tells its title and no more.</summary>
public sealed class SceneCellScript : Component
{
    public Label sceneName = null!;   // the template names both
    public SceneObject lockIcon = null!;

    public void Init(SceneDataHolder scene)
    {
        bool isUnlocked = scene.IsUnlocked;
        sceneName.Text = scene.Title;
        lockIcon.SetActive(!isUnlocked);
        var button = Object.Need<Button>();
        button.interactable = isUnlocked;
        button.Clicked.Set(() => SceneReplay.Begin(scene));
    }
}
