using SkiaSharp.Resources;
using SkiaSharp.Skottie;

namespace Fallowmere.Runtime;

/// <summary>
/// Shows a drawn clip (content/clips/NAME.json, in the Lottie format, its letters as outlines) as large as fits into the
/// rectangle, whose rest shows what is drawn around the clip's frame. Its sound is NAME.ogg beside it, if there is one. It keeps to the
/// player's watch, as the sound does.
/// </summary>
public sealed class Film : Graphic
{
    /// <summary>Plays this one from the start, when set.</summary>
    public string playAtStart = "";

    Animation? picture;
    AudioSource? sound;
    string? failure;
    float volume = 1;
    bool isNew, isShown;

    /// <summary>The clip that <see cref="Load"/> was asked for can be played.</summary>
    public event Action? Ready;

    public event Action? FirstFrameShown;

    /// <summary>Came to its end by itself; <see cref="Stop"/> says nothing.</summary>
    public event Action? Ended;

    /// <summary>Tells what is wrong with the clip.</summary>
    public event Action<string>? Failed;

    public bool IsPlaying { get; private set; }

    /// <summary>In seconds.</summary>
    public float Position { get; private set; }

    public float Length => (float)(picture?.Duration.TotalSeconds ?? 0);

    /// <summary>Of the sound, from 0 to 1.</summary>
    [Authored]
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            if (sound is not null) sound.Volume = volume;
        }
    }

    /// <summary>In place of the one before. Its events come from the next step on, so listeners may follow this call.</summary>
    public void Load(string name)
    {
        Unload();
        isNew = true;
        var content = GameLoop.Current.Content;
        string file = $"clips/{name}.json";
        if (content.Find(file) is not { } path) failure = $"no {file}";
        else if ((picture = Read(path)) is null) failure = $"{file} is no Lottie clip";
        else if (content.Find($"clips/{name}.ogg") is { } heard)
        {
            sound ??= new SceneObject("Sound", Object).Add<AudioSource>();
            sound.Volume = volume;
            sound.Clip = new AudioClip(heard);
        }
    }

    /// <summary>With the pictures in it, which are unpacked now, so that none comes late.</summary>
    static Animation? Read(string path)
    {
        using var pictures = new DataUriResourceProvider(preDecode: true);
        using var builder = Animation.CreateBuilder().SetResourceProvider(pictures);
        return builder.Build(path);
    }

    /// <summary>From the start, or on from a pause.</summary>
    public void Play()
    {
        if (picture is null || IsPlaying) return;
        IsPlaying = true;
        sound?.Play();
    }

    public void Pause()
    {
        IsPlaying = false;
        sound?.Pause();
    }

    /// <summary>The next <see cref="Play"/> begins from the start. Until then the last picture stays.</summary>
    public void Stop()
    {
        IsPlaying = isShown = false;
        sound?.Stop();
    }

    protected internal override void OnActivated()
    {
        if (playAtStart == "") return;
        if (picture is null) Load(playAtStart);
        Play();
    }

    protected internal override void Animate()
    {
        if (isNew)
        {
            isNew = false;
            if (failure is not null)
            {
                RuntimeConsole.Error($"film of '{Object.Path}': {failure}");
                Failed?.Invoke(failure);
            }
            else Ready?.Invoke();
        }
        if (!IsPlaying) return;
        Changed();
        if (!isShown)
        {
            isShown = true;
            Position = 0;
            FirstFrameShown?.Invoke();
            return;
        }
        Position = MathF.Min(Position + Time.RealDelta, Length);
        if (Position < Length) return;
        Stop();
        Ended?.Invoke();
    }

    protected internal override void Draw(DrawContext context)
    {
        if (picture is null) return;
        picture.SeekFrameTime(Position);
        // A clip has no alpha to fade by, so a layer fades it.
        if (ShownColor.A * context.Alpha < 1) context.Canvas.SaveLayer(context.Paint(ShownColor));
        context.Canvas.ClipRect(Box);
        picture.Render(context.Canvas, Box, AnimationRenderFlags.DisableTopLevelClipping);
    }

    protected internal override void OnDeactivated() => Stop();
    protected internal override void OnRemoved() => Unload();

    void Unload()
    {
        Stop();
        picture?.Dispose();
        picture = null;
        failure = null;
        Position = 0;
        if (sound is not null) sound.Clip = null;
    }
}
