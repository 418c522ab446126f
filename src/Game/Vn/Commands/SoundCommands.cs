/*
 * Three script commands start music, stop it and play a single sound through SoundService; without
 * that service they do nothing and the story goes on.
 */
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

[KRVExtensionParseCall("playBGM", 2)]
public sealed class PlayMusic : StateCommand
{
    string bgmName = "";

    public override void SetConfig(CommandVariableBase row) => bgmName = row.Known(1, "a piece of music", row.Config.Names?.Music);
    protected override void Apply() => SoundService.Instance?.PlayBGM(bgmName, true, true);
}

[KRVExtensionParseCall("stopBGM")]
public sealed class StopMusic : StateCommand
{
    protected override void Apply() => SoundService.Instance?.StopBGM(true);
}

[KRVExtensionParseCall("playAudio", 2)]
public sealed class PlaySound : StateCommand
{
    string soundName = "";

    public override void SetConfig(CommandVariableBase row) => soundName = row.Known(1, "a sound", row.Config.Names?.Sounds);
    /// <summary>
    /// Skips Apply, so sounds passed over in an instant skip are not heard.
    /// </summary>
    public override void DoOnInstaSkip() => Continue();
    protected override void Apply() => SoundService.Instance?.PlaySFX(soundName, true);
}
