using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>
/// The picture of a window in memory, for machines without a graphics card: there OpenGL is played by the processor, which starts slowly
/// and keeps all pictures twice.
/// </summary>
sealed unsafe class MemorySurface(SDL_Window* window) : WindowSurface
{
    /// <summary>"card" or "processor": what draws, whatever the machine has.</summary>
    const string Variable = "FALLOWMERE_GRAPHICS";

    const SDL_PixelFormat Format = SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888;

    /// <summary>What is drawn on, and what the window shows: another one only where the screen has other colours.</summary>
    SDL_Surface* memory, shown;
    Stripes? stripes;

    /// <summary>Only X11 takes pictures from memory without detours.</summary>
    public static bool IsBest => Environment.GetEnvironmentVariable(Variable) switch
    {
        "card" => false,
        "processor" => true,
        _ => SDL_GetCurrentVideoDriver() == "x11" && !Directory.Exists("/dev/dri") && !File.Exists("/dev/nvidiactl") && !File.Exists("/dev/dxg"),
    };

    SKImageInfo Info => new(memory->w, memory->h, SKColorType.Bgra8888, SKAlphaType.Opaque);

    public override void Resize()
    {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);   // or it would bring OpenGL after all
        stripes?.Dispose();
        ForgetOwn();
        shown = SDL_GetWindowSurface(window);
        memory = shown == null || shown->format == Format ? shown : SDL_CreateSurface(shown->w, shown->h, Format);
        if (memory == null) throw new InvalidOperationException($"No drawing surface: {SDL_GetError()}");
        Size = new(memory->w, memory->h);
        stripes = new(Info, memory->pixels, memory->pitch);
        Canvas = stripes.Begin();
    }

    public override void Show(ReadOnlySpan<SKRectI> areas)
    {
        stripes!.CarryOut(areas);   // made with the first size
        var parts = stackalloc SDL_Rect[areas.Length];
        for (int i = 0; i < areas.Length; i++)
        {
            parts[i] = new() { x = areas[i].Left, y = areas[i].Top, w = areas[i].Width, h = areas[i].Height };
            var place = parts[i];   // is cut to what there is
            if (memory != shown) SDL_BlitSurface(memory, &place, shown, &place);
        }
        SDL_UpdateWindowSurfaceRects(window, parts, areas.Length);
        Canvas = stripes.Begin();
    }

    protected override SKImage Snapshot()
    {
        using var pixels = new SKPixmap(Info, memory->pixels, memory->pitch);
        return SKImage.FromPixelCopy(pixels);
    }

    void ForgetOwn()
    {
        if (memory != shown) SDL_DestroySurface(memory);   // the window has the other one
    }

    public override void Dispose()
    {
        stripes?.Dispose();
        ForgetOwn();
    }
}
