using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>The squire's journal and what its pictures lead to.</summary>
public sealed class JournalTests : IDisposable
{
    readonly GameRun run = new();

    public JournalTests() => run.OpenTitle();
    public void Dispose() => run.Dispose();

    static string Music => SoundService.Instance!.BGMSource!.Clip!.Name;

    void Do(Action what)
    {
        what();
        run.Play(1);
    }

    [Fact]
    public void The_music_goes_on_after_the_film_and_the_credits_and_the_room_hears_once_that_it_is_closed()
    {
        int closed = 0;
        SoundService.Instance!.PlayBGM("BGMSquireTheme");
        run.Play(2);
        Do(() => PopupService.Instance!.ShowJournalPopup(() => closed++));
        Do(() => run.Host.Click("Pictures/Prologue"));
        Do(() => run.Host.Press(Key.Escape));
        Do(() => run.Host.Press(Key.Escape));
        run.Play(1);
        Assert.Equal("BGMSquireTheme", Music);

        Do(() => run.Host.Click("Pictures/Credits"));
        run.Play(1);
        Assert.NotEqual("BGMSquireTheme", Music);
        Do(() => run.Host.Press(Key.Escape));
        run.Play(1);
        Assert.Equal(("BGMSquireTheme", 0), (Music, closed));
        Do(() => run.Host.Press(Key.Escape));
        Assert.Equal((1, false), (closed, PopupService.Instance!.CheckIfHasPopup()));
    }
}
