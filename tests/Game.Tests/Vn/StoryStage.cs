using Fallowmere.Core;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>The scene of the stories with a script of a few rows, at nine in the morning.</summary>
public sealed class StoryStage : IDisposable
{
    readonly GameRun run;

    public StoryStage(params string[] rows) : this([], rows) { }

    /// <param name="files">Content of the test's own.</param>
    public StoryStage((string Path, string Text)[] files, params string[] rows)
    {
        run = new(files);
        foreach (var service in new Func<SceneObject, Component>[] { at => at.Add<AssetService>(), at => at.Add<TimeDataContainer>(), at => at.Add<VNDataManager>() })
        {
            var at = new SceneObject("Service");
            at.KeepAcrossScenes();
            service(at);
        }
        Clock.OverrideInstance();
        Clock.SetDateTime(9, 0);
        VNDataManager.Instance!.DynamicSceneRaw = string.Join('\n', ["createBlock\tStart", .. rows]);
        run.Open(VNDataManager.VNScene);
        Frames(2);   // the script starts a frame after the scene
    }

    public HeadlessHost Host => run.Host;
    public TimeDataContainer Clock => TimeDataContainer.Instance!;
    public SplitCharacterController People => SplitCharacterController.Instance!;
    public BackgroundManager Background => BackgroundManager.Instance!;
    public SplitCharacter this[string name] => People.GetCharacterOnStage(name) ?? throw new InvalidOperationException($"{name} has not come on stage");

    public SplitCharacter Waiting(string name) => run.Find("Cast/" + name).Need<SplitCharacter>();

    /// <summary>The command that has been reached.</summary>
    public bool IsThrough => VNManager.Instance!.CurrentVNScene!.CurrentBlock is { State: ExecutionState.Idle };

    public void Frames(int count = 1) => run.Host.Frames(count);
    public void Seconds(double seconds) => Frames((int)Math.Ceiling(seconds * 60));
    public void Dispose() => run.Dispose();
}
