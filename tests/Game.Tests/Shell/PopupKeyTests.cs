/*
 * Tests every popup template for use without a mouse. The paths come from the content folder, so a
 * new popup is covered without a change here. Each is copied into a fresh host, given one press of
 * Down, and searched from the selected control through its neighbours.
 */
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>No popup may need a mouse: from nothing selected, the arrows lead to each of its controls.</summary>
public sealed class PopupKeyTests
{
    static readonly string Content = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");

    /// <summary>
    /// Turns a file such as templates/Popup/Mobile/BugReportCanvas.xml into the template path
    /// Popup/Mobile/BugReportCanvas.
    /// </summary>
    public static TheoryData<string> Popups => [.. new ContentFiles(Content).Below("templates/Popup").Select(file => Path.ChangeExtension(file["templates/".Length..], null))];

    [Theory, MemberData(nameof(Popups))]
    public void Arrows_reach_every_control(string path)
    {
        using var host = new HeadlessHost(Content);
        new SceneObject("InputService").Add<InputService>();
        var popup = host.Loop.Templates.Find(path)!.Copy(active: true);
        host.Frames();
        var controls = Usable(popup);
        if (controls.Count == 0) return;
        var manager = popup.GetInChildren<InputManager>();
        Assert.True(manager is not null, "it has no InputManager");
        manager.Init(null, true);
        host.Frames();
        host.Press(Key.Down);
        var reached = new List<Selectable>();
        Walk(EventSystem.Current.Selected?.Get<Selectable>(), reached);
        // The controls are gathered again, as their state may have changed since Init. If Down
        // selected nothing, the walk is empty and every usable control is listed as missed.
        Assert.Equal([], Usable(popup).Except(reached).Select(control => control.Object.Path));
    }

    static List<Selectable> Usable(SceneObject popup) =>
        popup.GetAllInChildren<Selectable>().FindAll(control => control.IsInteractable && control.navigation != NavigationMode.None);

    /// <summary>
    /// Searches depth first without pressing keys. The list is both the result and the record of
    /// visits, which ends the recursion when two controls lead to each other.
    /// </summary>
    static void Walk(Selectable? from, List<Selectable> reached)
    {
        if (from is null || reached.Contains(from)) return;
        reached.Add(from);
        foreach (var direction in Enum.GetValues<MoveDirection>()) Walk(from.FindNeighbour(direction), reached);
    }

    [Fact]
    public void A_gamepad_goes_on_from_a_text_field()
    {
        using var host = new HeadlessHost(Content);
        new SceneObject("InputService").Add<InputService>();
        var popup = host.Loop.Templates.Find("Popup/Mobile/BugReportCanvas")!.Copy(active: true);
        host.Frames(2);
        popup.GetInChildren<TextEntry>()!.Select();
        host.Frames(2);
        Assert.True(EventSystem.Current.IsTyping);
        // The arrow key must leave the field in use, while the same direction on a gamepad has to
        // lead out of it.
        host.Press(Key.Down);
        Assert.True(EventSystem.Current.IsTyping);
        for (int i = 0; i < 3; i++) host.Press(PadButton.Down);
        Assert.Null(EventSystem.Current.Selected?.Get<TextEntry>());
        Assert.False(EventSystem.Current.IsTyping);
    }
}
