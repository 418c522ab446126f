/*
 * Builds templates and scenes from XML that each test writes into a temporary content folder, and
 * checks the objects, the reported mistakes and the change of scenes. Recorders placed in that XML
 * write their calls into one static list, so the constructor empties it before each test. Load
 * only asks for a scene; the change happens in the next frame, which is why Frames follows it.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class TemplateTests
{
    public TemplateTests() => Recorder.Take();

    /// <summary>
    /// caption is a parameter with the default plain. A lone # names the root of this template, in
    /// a copy too, and Rung is bound to Write on Label's Recorder, with rung as the argument.
    /// </summary>
    const string Button = """
        <Object name="Button" size="200,80">
          <Recorder text="{caption|plain}" Rung="#Label Recorder.Write rung" />
          <Object name="Label" anchor="stretch"><Recorder other="#" /></Object>
        </Object>
        """;

    [Fact]
    public void A_scene_is_built_from_files_that_refer_to_each_other()
    {
        using var run = new TestRun(("templates/Common/Button.xml", Button), ("scenes/town.xml", """
            <Scene>
              <Object name="Hud">
                <Use template="common/button" name="Yes" caption="yes" position="5,6"><At path="Label" active="false" /></Use>
                <Recorder other="/Hud/Yes/Label" template="Common/Button">
                  <notes> <Note text="one" about="#Yes" /> <Note text="two" /> </notes>
                </Recorder>
              </Object>
            </Scene>
            """));
        run.Loop.Scenes.Load("town");
        run.Host.Frames();
        Assert.Empty(run.Errors);
        var hud = run.Loop.Scenes.Find("Hud")!.Need<Recorder>();
        var yes = hud.Object.Find("Yes")!;
        Assert.Equal("yes", yes.Need<Recorder>().text);
        Assert.Equal(yes.Find("Label"), hud.other!.Object);
        Assert.Equal(yes.Need<Recorder>(), hud.notes[0].about);
        Assert.Equal(new(5, 6), yes.Rect!.Position);
        Assert.Equal(new(200, 80), yes.Find("Label")!.Rect!.Size);
        Assert.False(yes.Find("Label")!.ActiveInHierarchy);

        // The caption yes belonged to that one Use, so a fresh copy has the default again, and its
        // Label points at the copy, not at the Yes made before.
        var copy = hud.template!.Copy(hud.Object).Need<Recorder>();
        Assert.Equal("plain", copy.text);
        Assert.Equal(copy, copy.Object.Find("Label")!.Need<Recorder>().other);
        Recorder.Take();
        copy.Rung.Invoke();
        Assert.Equal("Label rung", Recorder.Take());
    }

    [Theory]
    [InlineData("<Object><Recoder /></Object>", "no component 'Recoder' (did you mean 'Recorder'?)")]
    [InlineData("<Object><Recorder txt='a' /></Object>", "Recorder has no field 'txt' (did you mean 'text'?)")]
    [InlineData("<Object><Recorder other='#Nobody' /></Object>", "other: nothing at '#Nobody'")]
    [InlineData("<Object><Recorder template='No/Such' /></Object>", "template: nothing at 'No/Such'")]
    [InlineData("<Object><Use template='No/Such' /></Object>", "no template 'No/Such'")]
    [InlineData("<Object><Use template='Bad' /></Object>", "template 'Bad' uses itself without end")]
    [InlineData("<Object size='wide' />", "size: The input string 'wide' was not in a correct format.")]
    [InlineData("<Object colour='red' />", "Object has no attribute 'colour'")]
    [InlineData("<Object><Use template='Good' caption='x' /></Object>", "templates/Good.xml has no parameter 'caption'")]
    [InlineData("<Object><Use template='Good' width='wide' /></Object>", "size: The input string 'wide' was not in a correct format.")]
    public void Mistakes_are_told_with_file_and_line(string text, string message)
    {
        using var run = new TestRun(("templates/Bad.xml", "\n" + text), ("templates/Good.xml", "<Object size='{width|5}' />"));
        Assert.NotNull(run.Loop.Templates.Find("Bad"));
        Assert.Contains(run.Errors, error => error == new ContentError("templates/Bad.xml", 2, message));
    }

    [Fact]
    public void A_scene_change_loses_no_frame_and_no_event()
    {
        using var run = new TestRun(
            ("scenes/a.xml", "<Scene><Object name='A'><Recorder /></Object><Object name='Kept'><Recorder /></Object></Scene>"),
            ("scenes/b.xml", "<Scene><Object name='B'><Recorder /></Object></Scene>"));
        run.Loop.Scenes.Load("a");
        run.Host.Frames();
        run.Loop.Scenes.Find("Kept")!.KeepAcrossScenes();
        // These handlers write into the recorders' list, which puts scene events and object calls
        // in one order.
        run.Loop.Scenes.Unloaded.Add(old => Recorder.Calls.Add("unloaded " + old.Name));
        run.Loop.Scenes.Loaded.Add(scene => Recorder.Calls.Add("loaded " + scene.Name));
        Recorder.Take();
        run.Loop.Scenes.Load("b");
        // An unknown scene fails at once and leaves the waiting change to b as it was.
        Assert.Throws<ArgumentException>(() => run.Loop.Scenes.Load("c"));
        run.Host.Frames();
        // A gets its last tick and late tick before it goes, Kept is neither deactivated nor
        // removed, and B starts only after loaded is told.
        Assert.Equal("A tick, Kept tick, A late, Kept late, A deactivated, A removed, unloaded a, B created, B activated, loaded b, B started",
            Recorder.Take());
    }

    [Fact]
    public void Nobody_leaves_a_good_scene_for_a_broken_one()
    {
        using var run = new TestRun(("scenes/good.xml", "<Scene><Object name='A' /></Scene>"), ("scenes/alias.xml", "<Scene same='broken' />"),
            ("scenes/broken.xml", "<Scene>\n<Object>\n</Scene>"));
        run.Loop.Scenes.Load("good");
        run.Host.Frames();
        // Both calls throw before anything is unloaded, so A is still there a frame later; alias
        // fails through the scene it names.
        Assert.Throws<ArgumentException>(() => run.Loop.Scenes.Load("broken"));
        Assert.Throws<ArgumentException>(() => run.Loop.Scenes.Load("alias"));
        run.Host.Frames();
        Assert.NotNull(run.Loop.Scenes.Find("A"));
        Assert.Equal(("scenes/broken.xml", 3), (run.Errors[0].File, run.Errors[0].Line));
    }
}
