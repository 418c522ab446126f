using Fallowmere.Core;
using Fallowmere.Vn;
using KRVBase;
using Plotwick;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>A story played in its real scene with all services, for a reader with pointer, keys or gamepad.</summary>
public sealed class ReadingStage : IDisposable
{
    /// <summary>Named for the scene that a new game would open, which must not begin by itself.</summary>
    const string First = """
        <Scene>
          <Use template="Services" />
          <Object name="Camera" tag="MainCamera"><Camera /><TransitionHandler /></Object>
        </Scene>
        """;

    readonly GameRun run = new(("scenes/first.xml", First), ("scenes/gameSceneV2.xml", """<Scene><Object name="Camera" tag="MainCamera"><Camera /><TransitionHandler /></Object></Scene>"""));

    public ReadingStage(params string[] rows) : this(() => { }, rows) { }

    /// <param name="prepare">Before the story begins, with all services there.</param>
    public ReadingStage(Action prepare, params string[] rows)
    {
        run.Open("first");
        GameLoader.Instance.LoadDataInstances();
        SqlText.Init();
        SqlText.LoadLanguageSetting();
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
