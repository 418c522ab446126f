using Fallowmere.Core;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Live;

public sealed class PaidChoiceTests
{
    static readonly string Script = string.Join('\n', "createBlock\tStart", "question\t\t\tWhat now?\t\t", "choice\tDear\t\tA better pear.\t\tdear", "choice\tFree\t\tA pear.\t\t",
        "createBlock\tDear", "say\t\t\tSweet.\t\t", "endScene", "createBlock\tFree", "say\t\t\tSour.\t\t", "endScene");

    [Fact]
    public void Who_sees_a_story_again_pays_nothing()
    {
        using var run = GameRun.Begun(files: [("settings/choices.json", """{ "dear": 30 }"""), ("scenes/gameSceneV2.xml", GameRun.EmptyScene)]);
        run.SignIn();
        VNDataManager.Instance!.SetSceneData(new("Farmer/pears", "", ["Start"], "Start"));
        VNDataManager.Instance.DynamicSceneRaw = Script;
        run.Open(VNDataManager.VNScene);
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(1);
        var dear = run.Loop.Scenes.FindAll<MenuDialogChoice>()[0];
        Assert.Equal((false, false), (dear.choiceCostText!.Object.ActiveSelf, run.Find("Choices/Panel/Gems").ActiveSelf));
        run.Host.Click(dear.Object);
        run.Play(1);
        Assert.Equal(("Sweet.", 200), (SayDialog.GetSayDialog()!.GetWriter().targetTextObject!.Text, QLDataContainerManager.Instance!.Gems));
        Assert.False(GameUtility.GetGameData()!.IsChoiceUnlocked("dear"));
    }

    [Fact]
    public void A_choice_with_a_price_is_bought_with_gems_and_stays_bought()
    {
        using var run = GameRun.Begun(files: [("settings/choices.json", """{ "dear": 30 }"""), ("scenes/gameSceneV2.xml", GameRun.EmptyScene)]);
        run.SignIn();
        VNDataManager.Instance!.DynamicSceneRaw = Script;
        run.Open(VNDataManager.VNScene);
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(1);
        var options = run.Loop.Scenes.FindAll<MenuDialogChoice>();
        Assert.Equal((true, false), (options[0].choiceCostText!.Object.ActiveSelf, options[1].choiceCostText!.Object.ActiveSelf));
        string Gems() => run.Find("Choices/Panel/Gems/Text").Need<Label>().Text;
        Sprite? Plate(int option) => options[option].Object.Need<Image>().Sprite;
        Assert.Equal("200", Gems());
        Assert.NotEqual(Plate(1), Plate(0));

        run.Host.Click(options[0].Object);
        run.Play(.5);
        run.Host.Click(run.Find("ConfirmationCanvas/Panel/Buttons/Yes"));
        run.Play(1.5);
        Assert.Equal((170, false), (QLDataContainerManager.Instance!.Gems, options[0].choiceCostText!.Object.ActiveSelf));
        Assert.Equal("170", Gems());
        Assert.Equal(Plate(1), Plate(0));
        run.Host.Click(options[0].Object);
        run.Play(1);
        Assert.Equal("Sweet.", SayDialog.GetSayDialog()!.GetWriter().targetTextObject!.Text);

        GameData.ChoicePrices = new Dictionary<string, int>();
        run.SignIn();
        Assert.True(GameUtility.GetGameData()!.IsChoiceUnlocked("dear"));
        Assert.Equal(30, GameData.ChoicePrices["dear"]);
    }
}
