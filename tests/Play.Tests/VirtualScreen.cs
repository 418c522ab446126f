/*
 * Starts an Xvfb server, connects to it through Xlib and feeds it pointer and key events by the
 * XTest extension. A game started with Name as its DISPLAY gets them like those of real devices.
 * Each input ends with XSync, so the server has dealt with it when the method returns. Closing a
 * window goes another way: a message is sent to the window that bears the title.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Fallowmere.Play.Tests;

/// <summary>
/// A screen that nobody sees, with the hands of a player: what they do reaches the game as events of the window system. It has a
/// pointer of its own, so a developer's is left alone.
/// </summary>
public sealed unsafe partial class VirtualScreen : IDisposable
{
    /// <summary>
    /// The server waits this long before each press and each release, so a click takes at least 60
    /// milliseconds.
    /// </summary>
    const uint HoldMilliseconds = 30;
    const nuint NoMask = 0;

    readonly Process server;
    readonly nint display;

    public VirtualScreen(int width, int height, int colourBits = 24)
    {
        // With -terminate it ends with its last client, so also when the tests are broken off.
        server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x{colourBits} -nolisten tcp -terminate") { RedirectStandardOutput = true })!;
        // With -displayfd the server picks a free number and writes it once it is ready, so this
        // line also waits for the start. An answer of 99 gives ":99".
        Name = ":" + server.StandardOutput.ReadLine();
        display = XOpenDisplay(Name);
        if (display == 0) throw new InvalidOperationException($"No virtual screen at '{Name}'");
    }

    /// <summary>For the variable DISPLAY.</summary>
    public string Name { get; }

    public void Click(int x, int y)
    {
        // Screen -1 means the one the pointer is on. The pointer must arrive before button 1, the
        // left one, goes down.
        XTestFakeMotionEvent(display, -1, x, y, 0);
        XTestFakeButtonEvent(display, 1, 1, HoldMilliseconds);
        XTestFakeButtonEvent(display, 1, 0, HoldMilliseconds);
        XSync(display, 0);
    }

    /// <param name="key">As the window system calls it: "space", "Return", "Control_L", "a".</param>
    public void Press(string key)
    {
        byte code = CodeOf(key);
        XTestFakeKeyEvent(display, code, 1, HoldMilliseconds);
        XTestFakeKeyEvent(display, code, 0, HoldMilliseconds);
        XSync(display, 0);
    }

    /// <summary>Letters alone.</summary>
    public void Type(string letters)
    {
        foreach (char letter in letters)
        {
            // "W" and "w" lie on the same key, so Shift makes the difference: Shift down, w down,
            // w up, Shift up.
            if (char.IsUpper(letter)) XTestFakeKeyEvent(display, CodeOf("Shift_L"), 1, 0);
            Press(letter.ToString());
            if (char.IsUpper(letter)) XTestFakeKeyEvent(display, CodeOf("Shift_L"), 0, 0);
        }
    }

    /// <summary>As the button in the window's frame does.</summary>
    public void CloseWindow(string title)
    {
        // Asks the game to close by the WM_DELETE_WINDOW protocol, so it can still do its work at
        // the end, which a killed process cannot.
        var message = new ClientMessage
        {
            Type = 33,   // ClientMessage
            Window = Find(title),
            Kind = XInternAtom(display, "WM_PROTOCOLS", 0),
            Format = 32,
            Data = XInternAtom(display, "WM_DELETE_WINDOW", 0),
        };
        // With an empty mask the event goes to the client that made the window, whatever events it
        // has selected.
        XSendEvent(display, message.Window, 0, NoMask, &message);
        XSync(display, 0);
    }

    /// <summary>
    /// Looks only at direct children of the root. No window manager is started here that would put
    /// frames around them. The title must match exactly.
    /// </summary>
    nuint Find(string title)
    {
        XQueryTree(display, XDefaultRootWindow(display), out _, out _, out nuint* windows, out uint count);
        try
        {
            for (uint i = 0; i < count; i++)
            {
                // Zero means a window without a name, for which there is nothing to free.
                if (XFetchName(display, windows[i], out nint name) == 0) continue;
                bool isIt = Marshal.PtrToStringUTF8(name) == title;
                XFree(name);
                if (isIt) return windows[i];
            }
        }
        finally
        {
            // The list belongs to the caller and is freed on a hit, too, as the return passes
            // through here.
            XFree((nint)windows);
        }
        throw new InvalidOperationException($"No window '{title}'");
    }

    byte CodeOf(string key) => XKeysymToKeycode(display, XStringToKeysym(key));

    public void Dispose()
    {
        // Leaving first lets -terminate end the server. If a game is still connected it stays, and
        // is killed after two seconds.
        XCloseDisplay(display);
        if (!server.WaitForExit(2000)) server.Kill();
        server.Dispose();
    }

    /// <summary>
    /// Xlib copies a whole XEvent, which is 24 longs: 24 × 8 = 192 bytes on a 64-bit system. A
    /// smaller struct would let it read past the end.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct ClientMessage
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nuint Window, Kind;
        public int Format;
        /// <summary>
        /// The first of five longs; the rest stay zero within the 192 bytes.
        /// </summary>
        public nuint Data;
    }

    /// <summary>
    /// The signatures follow the C headers: unsigned long, and with it windows, atoms and key
    /// symbols, is nuint, while Bool and Status are int.
    /// </summary>
    const string X11 = "libX11.so.6", Testing = "libXtst.so.6";

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XOpenDisplay(string name);
    [LibraryImport(X11)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(X11)] private static partial int XSync(nint display, int discard);
    [LibraryImport(X11)] private static partial int XFree(nint data);
    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial nuint XStringToKeysym(string name);
    [LibraryImport(X11)] private static partial byte XKeysymToKeycode(nint display, nuint key);
    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial nuint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(X11)] private static partial nuint XDefaultRootWindow(nint display);
    [LibraryImport(X11)] private static partial int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);
    [LibraryImport(X11)] private static partial int XFetchName(nint display, nuint window, out nint name);
    [LibraryImport(X11)] private static partial int XSendEvent(nint display, nuint window, int propagate, nuint mask, ClientMessage* message);
    [LibraryImport(Testing)] private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);
    [LibraryImport(Testing)] private static partial int XTestFakeButtonEvent(nint display, uint button, int isPressed, nuint delay);
    [LibraryImport(Testing)] private static partial int XTestFakeKeyEvent(nint display, uint code, int isPressed, nuint delay);
}
