/*
 * Plays through the journal and the extras by clicks and keys, and checks that music, panels and
 * popups come back as they were. Each step goes through Do, which lets a second pass before the
 * next. Music is compared by the clip that is really in the source, so a test has to wait until a
 * change of piece is over.
 */
using Fallowmere.Extras;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>The squire's journal, the title's extras, and what their pictures lead to.</summary>
public sealed class JournalTests : IDisposable
{
    readonly GameRun run = new();

    public JournalTests() => run.OpenTitle();
    public void Dispose() => run.Dispose();

    static string Music => SoundService.Instance!.BGMSource!.Clip!.Name;

    /// <summary>
    /// Without the second in between, a key could reach a screen that is still opening or closing.
    /// </summary>
    void Do(Action what)
    {
        what();
        run.Play(1);
    }

    [Fact]
    public void The_music_goes_on_after_the_film_and_the_credits_and_the_room_hears_once_that_it_is_closed()
    {
        int closed = 0;
        Do(() => PopupService.Instance!.ShowJournalPopup(() => closed++));
        SoundService.Instance!.PlayBGM("BGMSquireTheme");   // still on its way when the film begins
        Do(() => run.Host.Click("Pictures/Prologue"));
        Do(() => run.Host.Press(Key.Escape));
        // The film needs two Escapes. The journal is still open afterwards, as its Credits picture
        // can be clicked.
        Do(() => run.Host.Press(Key.Escape));
        run.Play(1);
        Assert.Equal("BGMSquireTheme", Music);

        Do(() => run.Host.Click("Pictures/Credits"));
        run.Play(2);
        Assert.NotEqual("BGMSquireTheme", Music);
        Do(() => run.Host.Press(Key.Escape));
        run.Play(2);
        // Leaving the credits must not count as closing the journal; `closed` goes up only with
        // the next Escape.
        Assert.Equal(("BGMSquireTheme", 0), (Music, closed));
        Do(() => run.Host.Press(Key.Escape));
        Assert.Equal((1, false), (closed, PopupService.Instance!.CheckIfHasPopup()));
    }

    [Fact]
    public void The_title_shows_panels_in_turn_and_one_screen_at_a_time()
    {
        Do(() => run.Host.Click("Buttons/Extras"));
        var extras = run.Loop.Scenes.Find<ExtrasController>()!;
        Assert.NotNull(run.Loop.Scenes.Find<AchievementsController>());
        Do(() => run.Host.Press(Key.PageDown));
        Assert.NotNull(run.Loop.Scenes.Find<ChaptersController>());
        Do(() => run.Host.Press(Key.PageDown));
        Assert.Equal("Credits", EventSystem.Current.Selected?.Name);
        extras.PlayCredits();
        // Called twice with no time between; the second call must not put another roll over the
        // first.
        extras.PlayCredits();
        run.Play(1);
        Assert.Single(run.Loop.Scenes.FindAll<CreditsPoolData>());
        Do(() => run.Host.Press(Key.Escape));
        Do(() => run.Host.Press(Key.PageDown));
        // The keys reach the film through the selected picture, so Enter works only if the panel
        // has selected it.
        Assert.Equal("Prologue", EventSystem.Current.Selected?.Name);
        Do(() => run.Host.Press(Key.Enter));
        Do(() => run.Host.Press(Key.Escape));
        Do(() => run.Host.Press(Key.Escape));
        run.Play(1);
        Assert.Equal("BGMMainMenu", Music);
        Do(() => run.Host.Press(Key.Escape));
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
    }
}
