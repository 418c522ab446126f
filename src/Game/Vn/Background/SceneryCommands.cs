using Fallowmere.Extras;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>Plays a clip of the moving background, by name or by its place in the list.</summary>
[KRVExtensionParseCall("bgaction", 2)]
public sealed class BGActionCommand : Command
{
    string clip = "";
    bool isLooping;

    public override void SetConfig(CommandVariableBase row) => (clip, isLooping) = (row.Trimmed(1), row.Text(2) != "" && row.Bool(2));

    public override void OnEnter()
    {
        if (BackgroundManager.Instance?.currentAnimatedBG is { } background) MovingBackground.Play(background, clip, isLooping);
        if (!int.TryParse(clip, out _)) GalleryData.See(clip);
        Continue();
    }
}

/// <summary>The picture trembles.</summary>
[KRVExtensionParseCall("shakeCamera", 3)]
public sealed class ShakeCamera : Command
{
    float duration;
    System.Numerics.Vector2 amount;
    bool waitUntilFinished;

    public override void SetConfig(CommandVariableBase row)
    {
        duration = row.Number(1, .5f);
        var size = row.Vector(2, 2);
        amount = new(size.X, size.Y);
        waitUntilFinished = row.Bool(3);
    }

    public override void OnEnter()
    {
        var shake = Shake(amount, duration);
        if (shake is not null && waitUntilFinished) shake.Then(Continue);
        else Continue();
    }

    /// <param name="amount">In world units.</param>
    public static Tween? Shake(System.Numerics.Vector2 amount, float seconds)
    {
        if (Camera.Main is not { } camera) return null;
        Tween.Finish(camera.Object, nameof(ShakeCamera));   // or its place in the middle of a shake would count as home
        return Tween.Shake(camera.Object, amount, seconds).Named(nameof(ShakeCamera));
    }

    public override void DoOnSkip() => Continue();
    public override void DoOnInstaSkip() => Continue();
}
