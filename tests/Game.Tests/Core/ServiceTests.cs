/*
 * Checks how services and data containers find each other, outlive their scenes and are replaced,
 * with small classes made for the purpose and scenes that hold them. Start opens one of these
 * scenes in a game of its own, and the tests then change scenes and compare the objects behind the
 * static Instance properties. Those are shared by the whole process, so each test disposes its run
 * at the end.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class Lamp : KRVSingletonBase<Lamp>;

public sealed class Purse : DataContainerBase<Purse>
{
    /// <summary>
    /// The restart test tells a new purse from the old one by this starting value.
    /// </summary>
    public int gold = 50;
    public IDataContainerManager? Manager => _manager;

    public override void OverrideInstance() => Instance = this;
}

public sealed class Household : DataContainerManagerBase<Household>
{
    public int Containers => dataContainers.Count;

    public override void OverrideInstance() => Instance = this;
}

public sealed class Chest : DataContainerBase<Chest>
{
    /// <summary>
    /// Filled from the attribute in the scene, so that one class can claim a different section in
    /// each case.
    /// </summary>
    [Authored] string section = "";

    public override string? SaveSection => section;
    public override void OverrideInstance() => Instance = this;
    public override Dictionary<string, object?> ToDict() => [];
}

public sealed class ServiceTests
{
    const string Home = """
        <Scene>
          <Object name="House"><Household /><Object name="Purse"><Purse /></Object></Object>
          <Object name="Lamp"><Lamp /></Object>
        </Scene>
        """;

    /// <summary>
    /// The same content stands under "home" and "mainMenuScene", so that any difference between the
    /// two comes from the name of the scene.
    /// </summary>
    static GameRun Start(string first)
    {
        var run = new GameRun(("scenes/home.xml", Home), ("scenes/mainMenuScene.xml", Home), ("scenes/empty.xml", "<Scene />"));
        run.Open(first);
        return run;
    }

    [Fact]
    public void A_second_service_destroys_itself_and_the_next_takes_over_when_the_first_has_gone()
    {
        using var run = Start("home");
        var first = Lamp.Instance!;
        var second = new SceneObject("Second").Add<Lamp>();
        Assert.True(second.IsDestroyed);

        // Enabling runs again for a service that is already the instance, and it must not take
        // itself for a second one.
        first.Enabled = false;
        first.Enabled = true;
        Assert.Same(first, Lamp.Instance);   // its own return is no duplicate

        run.Open("empty");
        Assert.Null(Lamp.Instance);
        var next = new SceneObject("Next").Add<Lamp>();
        Assert.Same(next, Lamp.Instance);
    }

    [Fact]
    public void Containers_register_before_their_manager_and_meet_it()
    {
        using var run = Start("home");
        Assert.Equal(1, Household.Instance!.Containers);
        Assert.Same(Household.Instance, Purse.Instance!.Manager);
    }

    [Theory]
    [InlineData("home", true)]
    [InlineData("mainMenuScene", false)]
    public void Containers_outlive_their_scene_except_where_the_game_begins_anew(string next, bool stay)
    {
        // Opening the next scene brings a second purse and household. After "home" the old pair
        // stays and the new one goes, after "mainMenuScene" it is the other way round. Either way
        // one purse is left, tied to the household that is the instance.
        using var run = Start("home");
        var (purse, house) = (Purse.Instance!, Household.Instance!);
        run.Open("empty");
        Assert.Same(purse, Purse.Instance);
        run.Open(next);
        Assert.Equal(stay, purse == Purse.Instance);
        Assert.Equal(stay, house == Household.Instance);
        Assert.Single(run.Loop.Scenes.FindAll<Purse>());
        Assert.Same(Household.Instance, Purse.Instance!.Manager);
    }

    [Fact]
    public void A_restart_brings_new_containers()
    {
        using var run = Start("home");
        // Changed from 50 to 7, so that finding 50 again proves the purse is a new one.
        Purse.Instance!.gold = 7;
        run.Loop.Scenes.Restart("home");
        run.Host.Frames();
        Assert.Equal(50, Purse.Instance!.gold);
    }

    [Theory]
    [InlineData("energydata")]   // no section of that name
    [InlineData("otherData")]   // no container's
    [InlineData("mcData")]   // the squire's
    public void A_section_that_no_save_would_hold_is_refused(string section)
    {
        var told = new List<string>();
        void Listen(MessageKind kind, string text, string stack) => told.Add(text);
        // Listens before the game is built, so as not to miss a message, and stops before the
        // check, since the event is static and would go on calling this listener after a failure.
        RuntimeConsole.MessagePrinted += Listen;
        using var run = new GameRun(("scenes/chest.xml", $"""
            <Scene><Object name="Game"><QLDataContainerManager /><PlayerDataContainer /><Chest section="{section}" /></Object></Scene>
            """));
        run.Open("chest");
        RuntimeConsole.MessagePrinted -= Listen;
        Assert.Contains(told, text => text.Contains($"'{section}'"));
    }
}
