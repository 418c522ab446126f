/*
 * Checks the cards that PopupService shows over a jump in time and before an epilogue. The game
 * runs without a window and sixty frames make a second, so the tests pin down when a card ends by
 * counting frames. A time card must also hold the input block of TransitionHandler until it is
 * gone.
 */
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Vn;

public sealed class TitleCardTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose() => run.Dispose();

    [Fact]
    public void Midnight_passes_on_the_time_card()
    {
        var card = PopupService.Instance!.ShowTimeTransitionPopup(new(0, 3, 23, 50), new(0, 4, 0, 20))!;
        bool hasEnded = false;
        card.OnTimeTweenEnd.Add(() => hasEnded = true);
        var seen = new List<string>();
        // These 576 frames end while the card is still up; the 60 frames after them must see its
        // end.
        for (int frame = 0; frame < 9.6 * 60; frame++)
        {
            run.Host.Frames();
            string text = $"{card.face!.dateText!.Text}, {card.face.timeText!.Text}";
            // Only changes are kept, so the entry after 11:59 PM proves that date and time turn
            // over together.
            if (seen.LastOrDefault() != text) seen.Add(text);
        }
        // Month and day count from zero in code and from one on the card: (0, 3) reads "Month 1,
        // Thu 04".
        Assert.Equal("Month 1, Thu 04, 11:50 PM", seen[0]);
        Assert.Equal("Month 1, Fri 05, 12:00 AM", seen[seen.IndexOf("Month 1, Thu 04, 11:59 PM") + 1]);
        Assert.Equal("Month 1, Fri 05, 12:20 AM", seen[^1]);
        Assert.False(hasEnded);
        Assert.True(TransitionHandler.Instance!.HasInputBlock());
        run.Host.Frames(60);
        Assert.True(hasEnded && card.IsDestroyed);
        Assert.False(TransitionHandler.Instance.HasInputBlock());
    }

    [Fact]
    public void Who_is_in_a_hurry_sees_the_new_day_at_once()
    {
        var card = PopupService.Instance!.ShowTimeTransitionPopup(new(0, 3, 21, 0), new(0, 4, 6, 0))!;
        run.Play(.5);
        run.Host.Press(Key.Space);
        run.Play(.3);
        Assert.Equal("06:00 AM", card.face!.timeText!.Text);
        run.Play(1);
        Assert.True(card.IsDestroyed);
        Assert.False(TransitionHandler.Instance!.HasInputBlock());
    }

    [Fact]
    public void The_card_before_an_epilogue_tells_when_it_has_gone()
    {
        bool hasEnded = false;
        PopupService.Instance!.ShowEpilogueTransitionPopup(.5f, .5f)!.OnEpilogueTweenEnd.Add(() => hasEnded = true);
        // The end must fall between frame 120 and frame 150.
        run.Host.Frames(120);
        Assert.False(hasEnded);
        run.Host.Frames(30);
        Assert.True(hasEnded);
    }
}
