using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>What the town writes to the squire when all has been told. Folded, it leads back to the title.</summary>
public sealed class ClosingLetter : Component
{
    protected override void OnStarted() => Get<InputManager>()?.Open(Fold);

    public void Fold() => SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
}
