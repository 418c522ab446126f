using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>
/// The OpenGL picture of a window, ready for drawing with Skia. It is drawn beside the window and copied there: a window does not
/// keep what it showed, and only what has changed is drawn anew.
/// </summary>
sealed unsafe class GlSurface : WindowSurface
{
    const long TextureCacheBytes = 48 << 20;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRContext skia;
    readonly GlFrame frame;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    GlSurface(SDL_Window* window, SDL_GLContextState* context)
    {
        this.window = window;
        this.context = context;
        SDL_GL_SetSwapInterval(1);   // where it is refused, the host paces the frames alone
        // X11 answers made-up addresses for the egl names, and Skia would call them; Wayland needs the look-up.
        var gl = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        skia = GRContext.CreateGl(gl) ?? throw new InvalidOperationException("This graphics driver is too old for the game");
        skia.SetResourceCacheLimit(TextureCacheBytes);
        frame = new GlFrame();
    }

    /// <summary>Null where the driver cannot do what the game needs, as Windows' own one, which stands in until there is a real one.</summary>
    public static GlSurface? Open(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        try
        {
            if (context == null) throw new InvalidOperationException($"No OpenGL: {SDL_GetError()}");
            var surface = new GlSurface(window, context);
            surface.Resize();
            return surface;
        }
        catch (InvalidOperationException error)
        {
            RuntimeConsole.Warning($"The processor draws. {error.Message}");
            if (context != null) SDL_GL_DestroyContext(context);
            return null;
        }
    }

    public override GRContext Driver => skia;

    public override void Resize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        var size = new Vector2(width, height);
        if (size == Size) return;
        Size = size;
        surface?.Dispose();
        target?.Dispose();
        frame.Resize(width, height);
        skia.ResetContext();
        target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(frame.Name, GlFrame.Rgba8));
        surface = SKSurface.Create(skia, target, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"No drawing surface of {width}x{height}");
        Canvas = surface.Canvas;
    }

    public override void Show(ReadOnlySpan<SKRectI> areas)
    {
        skia.Flush();
        frame.CopyToWindow();
        skia.ResetContext(GRGlBackendState.RenderTarget);
        SDL_GL_SwapWindow(window);
    }

    protected override SKImage Snapshot() => surface!.Snapshot();   // there is a surface since the first resize

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        skia.Dispose();
        SDL_GL_DestroyContext(context);
    }
}
