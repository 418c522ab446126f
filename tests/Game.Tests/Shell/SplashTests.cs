/*
 * Opens the title from a scene that holds nothing but the services, and follows the emblem, the
 * film and the title's music in that order.
 */
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

public sealed class SplashTests
{
    [Fact]
    public void A_title_without_a_start_up_begins_with_emblem_and_film()
    {
        using var run = new GameRun(("scenes/first.xml", """<Scene> <Use template="Services" /> </Scene>"""));
        run.Open("first");
        run.Open(GameConstants.SCENE_MAIN_MENU);
        var popups = PopupService.Instance!;
        // After three seconds the emblem must be alone and the music not yet begun.
        run.Host.Frames(3 * 60);
        Assert.Equal("SplashScreenCanvas", Assert.Single(popups.PopupStack).popup.Name);
        Assert.Null(SoundService.Instance!.BGMSource);

        run.Host.Until(() => popups.PopupStack.Count == 2, 4);
        // The film is marked as seen while it is still running, so skipping it makes no
        // difference.
        Assert.True(Preferences.Current.Has(GameRun.FilmWasSeen));
        run.Host.Frames(30);
        run.Host.Press(Key.Escape);   // tells how to skip
        run.Host.Press(Key.Escape);
        run.Host.Until(() => !popups.CheckIfHasPopup(), 4);
        run.Host.Frames(2);
        Assert.True(SoundService.Instance.BGMSource is { IsPlaying: true });
        run.Host.Press(Key.Escape);   // the title has the keys now
        Assert.True(popups.CheckIfHasPopup());
    }
}
