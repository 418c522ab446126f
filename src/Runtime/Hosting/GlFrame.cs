/*
 * Keeps an off-screen framebuffer, with a texture for colour and a renderbuffer for depth and
 * stencil, and copies it to the window. The constructor looks up the driver's functions and ties
 * the objects together, so an OpenGL context must be current by then. Resize gives them memory and
 * has to run before anything is drawn or copied. GlSurface lets Skia draw into Name, flushes, then
 * calls CopyToWindow; as both methods change OpenGL's bindings, it resets Skia's idea of them
 * afterwards.
 */
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>A frame of OpenGL's own beside the window, copied there without a shader: on software GL that is by far the quickest way.</summary>
sealed unsafe class GlFrame
{
    public const uint Rgba8 = 0x8058;   // GL_RGBA8

    const uint Framebuffer = 0x8D40, Source = 0x8CA8, Destination = 0x8CA9, Renderbuffer = 0x8D41,
        Colour = 0x8CE0, DepthStencil = 0x821A, Depth24Stencil8 = 0x88F0, ColourBit = 0x4000, Nearest = 0x2600, Complete = 0x8CD5,
        Texture = 0xDE1, Rgba = 0x1908, Bgra = 0x80E1, Reversed = 0x8367, Bytes = 0x1401, MinFilter = 0x2801;

    /// <summary>
    /// Nothing checks these signatures against the driver: a wrong parameter type or order compiles
    /// and garbles the call.
    /// </summary>
    readonly delegate* unmanaged<uint, uint, void> bindFrame, bindBuffer;
    readonly delegate* unmanaged<uint, uint, int, int, void> store;
    readonly delegate* unmanaged<uint, uint, void> bindTexture;
    readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> storeTexture;
    readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> copy;
    readonly delegate* unmanaged<uint, uint> check;
    readonly uint colour, stencil;
    /// <summary>
    /// Set by Resize and read by CopyToWindow, so that the copy covers exactly what was stored.
    /// </summary>
    int width, height;

    public GlFrame()
    {
        // Every look-up comes before the first object is made. A missing function throws here, and
        // GlSurface.Open then falls back to drawing by the processor.
        bindFrame = (delegate* unmanaged<uint, uint, void>)Find("glBindFramebuffer"u8);
        bindBuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindRenderbuffer"u8);
        store = (delegate* unmanaged<uint, uint, int, int, void>)Find("glRenderbufferStorage"u8);
        copy = (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer"u8);
        check = (delegate* unmanaged<uint, uint>)Find("glCheckFramebufferStatus"u8);
        var make = (delegate* unmanaged<int, uint*, void>)Find("glGenFramebuffers"u8);
        var makeBuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers"u8);
        var attach = (delegate* unmanaged<uint, uint, uint, uint, void>)Find("glFramebufferRenderbuffer"u8);

        bindTexture = (delegate* unmanaged<uint, uint, void>)Find("glBindTexture"u8);
        storeTexture = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage2D"u8);
        var attachTexture = (delegate* unmanaged<uint, uint, uint, uint, int, void>)Find("glFramebufferTexture2D"u8);
        var set = (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri"u8);
        var makeTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures"u8);

        uint name;
        make(1, &name);
        Name = name;
        var buffers = stackalloc uint[2];
        makeBuffers(1, buffers + 1);
        // Textures and renderbuffers are numbered apart, so both slots may hold the same number
        // without a clash.
        makeTextures(1, buffers);
        (colour, stencil) = (buffers[0], buffers[1]);
        bindFrame(Framebuffer, Name);
        // A new texture expects smaller mipmap levels by default; only level 0 is ever stored, so
        // it gets a filter that needs no others.
        bindTexture(Texture, colour);
        set(Texture, MinFilter, (int)Nearest);
        attachTexture(Framebuffer, Colour, Texture, colour, 0);
        bindBuffer(Renderbuffer, stencil);
        // One buffer serves as depth and stencil; its 8 stencil bits are those GlSurface promises
        // to Skia.
        attach(Framebuffer, DepthStencil, Renderbuffer, stencil);
    }

    /// <summary>As OpenGL knows it.</summary>
    public uint Name { get; }

    /// <summary>
    /// Expects at least 1 by 1, which GlSurface ensures. New storage replaces the old under the
    /// same names, so the attachments stay valid but the picture is lost.
    /// </summary>
    public void Resize(int width, int height)
    {
        (this.width, this.height) = (width, height);
        bindTexture(Texture, colour);
        storeTexture(Texture, 0, (int)Rgba, width, height, 0, Bgra, Reversed, null);   // as windows are stored, or the copy would need a shader
        bindBuffer(Renderbuffer, stencil);
        store(Renderbuffer, Depth24Stencil8, width, height);
        bindFrame(Framebuffer, Name);
        // The null pointer uploads no pixels; format and type only describe the layout. The second
        // check judges this other layout.
        if (check(Framebuffer) != Complete) storeTexture(Texture, 0, (int)Rgba, width, height, 0, Rgba, Bytes, null);   // OpenGL ES knows no other order
        if (check(Framebuffer) != Complete) throw new InvalidOperationException($"No drawing surface of {width}x{height}");
    }

    /// <summary>The frame has its first line at the top, the window its last.</summary>
    public void CopyToWindow()
    {
        bindFrame(Source, Name);
        bindFrame(Destination, 0);
        // Swapped source rows turn the picture over: at height 720, frame row 0 lands in window
        // row 719, which OpenGL counts from the bottom. Equal sizes mean that nothing is scaled.
        copy(0, height, width, 0, 0, 0, width, height, ColourBit, Nearest);
    }

    static nint Find(ReadOnlySpan<byte> function)
    {
        // C expects a closing zero, which the compiler puts behind u8 literals though the span's
        // length leaves it out; pass only such literals.
        fixed (byte* name = function)
            return SDL_GL_GetProcAddress(name) is var found && found != 0 ? found : throw new InvalidOperationException("This graphics driver is too old for the game");
    }
}
