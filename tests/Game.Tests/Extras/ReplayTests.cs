using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>Stories seen again, from the running game and from the title.</summary>
public sealed class ReplayTests : IDisposable
{
    const string Seen = "Nurse/hiccups";

    readonly GameRun run = new();

    public ReplayTests()
    {
        run.OpenTitle();
        run.Play(1);
        GameUtility.GetGameData()!.SetGlobalVariable($"[VNSCENE]{Seen}:Start", "1");
    }

    public void Dispose() => run.Dispose();

    static TimeDataContainer Clock => TimeDataContainer.Instance!;
    static string Scene => SceneService.Instance!.CurrentScene;

    /// <summary>All that the running game's slot holds, but for the moment of saving.</summary>
    static string Save()
    {
        SaveGame.Instance!.SaveGameOnMove();
        return Json.Write(SlotSection.All.Where(section => section.Loads > 0).ToDictionary(section => section.Name, section => (object?)GameUtility.GetGamePlayer()[section.Name]));
    }

    /// <summary>The saved games on the disk.</summary>
    static string[] Slots()
    {
        GameStateManager.Instance!.FinishWrites();
        return [.. SaveFile.Slots().Select(slot => $"{slot}")];
    }

    [Fact]
    public void A_list_of_stories_may_be_written_by_hand()
    {
        const string list = "Path,Type,Blocks,Title\r\nNurse\\hiccups.txt,STORY,\"Start;\r\nEnd|Late\", Hiccups\r\n,STORY,Start,No path\nNurse/two,STORY,Start,\nNurse/three,STORY,Start";
        var scene = Assert.Single(SceneDataContainer.Parse(list));
        Assert.Equal((Seen, "Start End Late", "Hiccups"), (scene.scenePath, string.Join(' ', scene.conditionRequirements), scene.blockName));
    }

    void OpenStory(string title)
    {
        run.Play(1);
        var cell = run.Loop.Scenes.FindAll<SceneCellScript>().Single(cell => cell.sceneName.Text == title);
        run.Host.Click(cell.Object);
        run.Host.Until(() => Scene == VNDataManager.VNScene);
        run.Play(2);
    }

    void ReadToTheEnd()
    {
        for (int i = 0; i < 20 && Scene == VNDataManager.VNScene; i++)
        {
            if (VNManager.Instance is { IsInstantSkip: false } story) story.ToggleInstaSkip();
            run.Play(2);
            if (Scene != VNDataManager.VNScene) break;
            run.Host.Press(Key.Down);   // a choice waits
            run.Host.Press(Key.Enter);
        }
        run.Play(2);
    }

    [Fact]
    public void In_the_middle_of_day_twelve_the_game_stands_afterwards_where_it_stood()
    {
        PlayerDataContainer.Instance!.SquireName = "Wat";
        QLDataContainerManager.Instance!.StartNewGame();
        Clock.SetDateTime(new(0, 11, 14, 20));
        VNDataManager.Instance!.SetData(TownController.ReachedTown, true);
        VNDataManager.Instance.SetData(TutorialManager.KnowsTheWay, true);
        PlayerDataContainer.Instance.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);
        PlayerDataContainer.Instance.AddGold(111);
        GirlsDataContainer.Instance!.ModifyAffection(Girls.NURSE, 12);
        SceneService.Instance!.LoadScene("gameSceneV2");
        run.Host.Until(() => Scene == "gameSceneV2");
        run.Play(3);
        string before = Save();
        string[] stories = [.. EventScenesManager.Instance!.DailyScenePool.Select(story => story.Path)];

        PopupService.Instance!.ShowJournalPopup(null);
        run.Play(1);
        run.Host.Click("Pictures/Stories");
        run.Play(1);
        run.Host.Click(run.Loop.Scenes.FindAll<GalleryButton>().Single(button => button.m_Text.Text.StartsWith("Giselle")).Object);
        OpenStory("Hiccups");
        Assert.Equal((0, 0, "Squire"), (Clock.CurrentDateTime.Month, Clock.CurrentDateTime.Day, PlayerDataContainer.Instance.SquireName));
        ReadToTheEnd();

        Assert.Equal("gameSceneV2", Scene);
        Assert.Equal("0/11 14:20", $"{Clock.CurrentDateTime.Month}/{Clock.CurrentDateTime.Day} {Clock.CurrentDateTime.Hour}:{Clock.CurrentDateTime.Mins}");
        Assert.Equal(SpecificLocations.FARM_HOUSE_ROOM, NewTownPlacesController.Instance!.CurrentSpecificLocation);
        Assert.Equal(before, Save());
        Assert.Equal(stories, EventScenesManager.Instance.DailyScenePool.Select(story => story.Path));
    }

    [Fact]
    public void From_the_title_it_leads_back_there_and_no_game_is_written()
    {
        string[] before = Slots();
        run.Host.Click("Buttons/Extras");
        run.Play(1);
        run.Host.Click("Ways/Stories");
        run.Play(1);
        run.Host.Click(run.Loop.Scenes.FindAll<GalleryButton>().Single(button => button.m_Text.Text.StartsWith("Giselle")).Object);
        OpenStory("Hiccups");
        ReadToTheEnd();
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, Scene);
        Assert.Equal(before, Slots());
        run.Host.Click("Buttons/Extras");   // the title is the player's again
    }

    [Fact]
    public void What_has_not_been_seen_stays_closed()
    {
        var scenes = SceneDataContainer.Instance!.GetScenesFor(Girls.NURSE);
        Assert.Equal([Seen], scenes.Where(scene => scene.IsUnlocked).Select(scene => scene.scenePath));
        Assert.All(SceneDataContainer.Instance.All, scene => Assert.DoesNotContain("scenelist_", scene.Title));
        SceneReplay.Begin(scenes.First(scene => !scene.IsUnlocked));
        run.Play(1);
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, Scene);
    }
}
