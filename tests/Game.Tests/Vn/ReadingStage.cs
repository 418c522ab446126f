using Fallowmere.Core;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>A story played in its real scene with all services, for a reader with pointer, keys or gamepad.</summary>
public sealed class ReadingStage : IDisposable
{
    readonly GameRun run = GameRun.Begun(files: ("scenes/gameSceneV2.xml", GameRun.EmptyScene));   // where the story leads must not begin by itself

    public ReadingStage(params string[] rows) : this(() => { }, rows) { }

    /// <param name="prepare">Before the story begins, with all services there.</param>
    public ReadingStage(Action prepare, params string[] rows)
    {
        PlayerDataContainer.Instance!.SquireName = "Robin";
        TimeDataContainer.Instance!.SetDateTime(9, 0);
        prepare();
        VNDataManager.Instance!.DynamicSceneRaw = string.Join('\n', ["createBlock\tStart", .. rows]);
        run.Open(VNDataManager.VNScene);
        TransitionHandler.Instance!.SetSceneToWhite();
        Host.Frames(3);   // the script starts a frame after the scene
    }

    public HeadlessHost Host => run.Host;
    public QuillaneSayDialogue Box => (QuillaneSayDialogue)SayDialog.GetSayDialog()!;
    public Writer Writer => Box.GetWriter();

    /// <summary>What can be read now, without the part that is still to come.</summary>
    public string Line => Writer.targetTextObject is { } label ? label.Text[..Math.Min(label.Text.Length, label.VisibleCharacters)] : "";

    /// <summary>Of the choice on the screen.</summary>
    public List<SceneObject> Options => Host.Loop.Scenes.FindAll<MenuDialogChoice>().ConvertAll(option => option.Object);

    public void Seconds(double seconds) => Host.Frames((int)Math.Ceiling(seconds * 60));
    public void Dispose() => run.Dispose();
}
