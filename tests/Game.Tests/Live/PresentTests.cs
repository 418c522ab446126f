using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

public sealed class PresentTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public PresentTests()
    {
        run.SignIn();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
    }

    public void Dispose() => run.Dispose();

    static SquirePresentService Letters => SquirePresentService.Instance!;

    [Fact]
    public void The_first_letter_is_opened_in_the_mailbox_and_gives_what_lies_in_it_once()
    {
        Assert.True(Letters.HasUnclaimed);
        PopupService.Instance!.ShowMailboxPopup();
        run.Play(.5);
        run.Host.Click(run.Find("Mailbox/Panel/Letter/Take"));
        run.Play(2);
        Assert.Equal((220, 1050, 2), (QLDataContainerManager.Instance!.Gems, PlayerDataContainer.Instance!.Gold, InventoryDataContainer.Instance!.GetItem(110)?.Quantity));
        Assert.False(run.Find("Mailbox/Panel/Letter/Take").ActiveSelf);

        run.SignIn();   // and the same letters come again
        Assert.False(Letters.GetAllPresentsList()[0].IsClaimable);
    }

    [Fact]
    public void A_lost_answer_leaves_the_letter_to_be_opened_again_without_more_gems()
    {
        for (int attempt = 0; attempt < 2; attempt++)
        {
            run.Wire.LosesAnswers = attempt == 0;
            bool isDone = false;
            Letters.ClaimAllPresents(() => isDone = true);
            run.Play(1);
            LoadingMessageCanvasScript.Instance?.Close();
            run.Host.Until(() => isDone);
            run.Wire.LosesAnswers = false;
            run.SignIn();   // the server lists them as opened
        }
        Assert.Equal((225, 1050), (QLDataContainerManager.Instance!.Gems, PlayerDataContainer.Instance!.Gold));
        Assert.DoesNotContain(Letters.GetAllPresentsList(), letter => letter.IsClaimable);
    }
}
