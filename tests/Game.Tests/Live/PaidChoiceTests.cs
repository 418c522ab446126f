/*
 * Follows a story choice with a price in gems through three cases: seen again, too dear, and
 * bought. Each test begins its own GameRun with a price list in settings/choices.json, hands
 * Script to VNDataManager and opens the story scene, then clicks the choices and checks gems,
 * labels and saved state. Script is set before the scene opens, because the scene plays what it
 * finds there.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Live;

public sealed class PaidChoiceTests
{
    /// <summary>
    /// Columns are parted by tabs. The last one of a choice holds its key, and "dear" is priced by
    /// the entry of that name in choices.json; the second choice has no key and is free.
    /// </summary>
    static readonly string Script = string.Join('\n', "createBlock\tStart", "question\t\t\tWhat now?\t\t", "choice\tDear\t\tA better pear.\t\tdear", "choice\tFree\t\tA pear.\t\t",
        "createBlock\tDear", "say\t\t\tSweet.\t\t", "endScene", "createBlock\tFree", "say\t\t\tSour.\t\t", "endScene");

    [Fact]
    public void Who_sees_a_story_again_pays_nothing()
    {
        using var run = GameRun.Begun(files: [("settings/choices.json", """{ "dear": 30 }"""), ("scenes/gameSceneV2.xml", GameRun.EmptyScene)]);
        run.SignIn();
        // This makes it a story seen again. The test that buys leaves it out and gets the price
        // shown.
        VNDataManager.Instance!.SetSceneData(new("Farmer/pears", "", ["Start"], "Start"));
        VNDataManager.Instance.DynamicSceneRaw = Script;
        run.Open(VNDataManager.VNScene);
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(1);
        var dear = run.Loop.Scenes.FindAll<MenuDialogChoice>()[0];
        Assert.Equal((false, false), (dear.choiceCostText!.Object.ActiveSelf, run.Find("Choices/Panel/Gems").ActiveSelf));
        run.Host.Click(dear.Object);
        run.Play(1);
        // The story goes on at once with the 200 gems untouched, and the choice is not unlocked
        // either, since nothing was bought.
        Assert.Equal(("Sweet.", 200), (SayDialog.GetSayDialog()!.GetWriter().targetTextObject!.Text, QLDataContainerManager.Instance!.Gems));
        Assert.False(GameUtility.GetGameData()!.IsChoiceUnlocked("dear"));
    }

    /// <summary>Who closes the window right after it finds the story from its beginning, and has everything once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_comes_in_the_middle_of_a_story_is_kept_and_the_story_is_not(bool isLeftForTitle)
    {
        using var run = GameRun.Begun(files: [("settings/choices.json", """{ "dear": 300 }"""), ("scenes/gameSceneV2.xml", GameRun.EmptyScene)]);
        run.SignIn();
        var game = QLDataContainerManager.Instance!;
        game.StartNewGame(1, () => VNDataManager.Instance!.SetData(TownController.ReachedTown, true));
        run.Play(1);
        // Sets told just before the question, as a mark of how far the story got: true while it
        // runs, false once a save from before it is loaded.
        VNDataManager.Instance!.DynamicSceneRaw = Script.Replace("question", "setVariable\ttold\t\t1\nquestion", StringComparison.Ordinal);
        run.Open(VNDataManager.VNScene);
        TransitionHandler.Instance!.FadeInScene(false);
        run.Play(1);
        // At 300 the choice costs more than the 200 gems of the account, so the offer appears
        // instead of a question.
        run.Host.Click(run.Loop.Scenes.FindAll<MenuDialogChoice>()[0].Object);
        run.Play(.5);
        run.Host.Click("NotEnoughGemsCanvas/Panel/Buttons/Offer");
        run.Play(2);
        if (isLeftForTitle) GameMenuUI.Instance!.ReturnToMain();
        run.Play(2);
        // Arrives after the player may already have left for the title, so it must reach the save
        // in both cases.
        GemTransationService.Instance!.Grant([new(REWARD_TYPES.GOLD, Quantity: 30)]);   // an answer that was long in coming
        run.Play(1);
        // 200 gems and one from the offer.
        Assert.Equal((201, true), (game.Gems, VNDataManager.Instance.GetBool("told")));

        // In the second round the 30 gold must not come again: 1030 both times. The story is
        // forgotten, as told was never written to the autosave.
        for (int times = 0; times < 2; times++)
        {
            game.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, () => game.SetUpGame());
            run.Play(1);
            GemTransationService.Instance.ValidateTransations();   // as the town does
            run.SignIn();
            run.Play(1);
            Assert.Equal((201, 1030, false), (game.Gems, PlayerDataContainer.Instance!.Gold, VNDataManager.Instance.GetBool("told")));
        }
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
        // Both helpers read the screen anew at each call, so the same call serves before and after
        // the purchase.
        string Gems() => run.Find("Choices/Panel/Gems/Text").Need<Label>().Text;
        Sprite? Plate(int option) => options[option].Object.Need<Image>().Sprite;
        Assert.Equal("200", Gems());
        Assert.NotEqual(Plate(1), Plate(0));

        // The first click only asks and the Yes pays: 200 less 30 is 170. The price disappears and
        // the plate becomes that of a free choice, but the story waits for the second click.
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

        // Emptied so that the price found below can only have come with the new sign-in, as must
        // the unlocked choice.
        GameData.ChoicePrices = new Dictionary<string, int>();
        run.SignIn();
        Assert.True(GameUtility.GetGameData()!.IsChoiceUnlocked("dear"));
        Assert.Equal(30, GameData.ChoicePrices["dear"]);
    }
}
