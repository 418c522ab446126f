/*
 * Loops a step sound from the start and, by real time, changes the runner's sprite and shifts the
 * meadow on each tick; a missing clip, image or sprite list stops only its own part.
 */
using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>The squire runs in place while the meadow passes under him.</summary>
public sealed class RunningSquireLoadingScreen : Popup
{
    public Image? squireImage, grassImage;
    public List<Sprite> squireSprites = [];

    /// <summary>Seconds of one run cycle.</summary>
    public float aniamtionDuration = .35f;

    /// <summary>Widths of the meadow a second.</summary>
    public float grassSpeed = .7f;

    float animationTime;

    protected override void OnStarted()
    {
        if (AssetService.Instance?.GetRegularAsset<AudioClip>(AssetBundleConstants.SOUND_ASSETS, "MapWalkSFX") is not { } steps) return;
        var source = Add<AudioSource>();
        source.Clip = steps;
        SoundService.Instance?.ConfigureAudioSource(source, isLooping: true, volume: SoundService.Instance.SFXVolume);
        source.Play();
    }

    /// <summary>
    /// Skips the exit sound that the inherited close plays, but still fades out.
    /// </summary>
    public override void Close() => Finish(playSfx: false);

    protected override void Tick()
    {
        if (squireImage is not null && squireSprites.Count > 0)
        {
            animationTime += Time.RealDelta;
            if (animationTime > aniamtionDuration) animationTime = 0;
            // With 8 sprites, .175 of .35 seconds gives index 4; exactly .35 passes the reset
            // above and would give 8, so Min holds it at 7.
            squireImage.Sprite = squireSprites[Math.Min((int)(animationTime / aniamtionDuration * squireSprites.Count), squireSprites.Count - 1)];
        }
        if (grassImage is not null) grassImage.TextureOffset = new((grassImage.TextureOffset.X + grassSpeed * Time.RealDelta) % 1, 0);
    }
}
