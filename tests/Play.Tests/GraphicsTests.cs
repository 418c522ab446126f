/*
 * Runs the game with different ways of drawing and checks that each gives a usable screen. Draw
 * opens the same story with the card or the processor and returns the picture for comparison; the
 * other tests only need the first button to appear and the game to close without errors.
 */
using SkiaSharp;

namespace Fallowmere.Play.Tests;

public sealed class GraphicsTests : PlayTest
{
    [Fact]
    public void Card_and_processor_draw_the_same_picture()
    {
        using var byCard = Draw("card");
        using var byProcessor = Draw("processor");
        // Zip stops at the shorter of the two, so a difference in size has to be caught here.
        Assert.Equal(byCard.Info.Size, byProcessor.Info.Size);
        var (first, second) = (byCard.Bytes, byProcessor.Bytes);
        Assert.InRange(first.Max() - first.Min(), 100, 255);   // there is a picture
        // An average forgives small moving spots: one byte in fifty that is off by 100 adds only
        // 2.
        Assert.InRange(first.Zip(second, (a, b) => Math.Abs(a - b)).Average(), 0, 6);   // people breathe, blink and step forward
    }

    [Fact]
    public void A_screen_of_few_colours_shows_the_game_too()
    {
        using var old = new VirtualScreen(1280, 720, colourBits: 16);
        using var game = new GameWindow(old, home, "processor", []);
        game.WaitUntil("where Ways/Guest", place => !place.StartsWith('!'));
        game.Close();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Where_the_driver_is_too_old_the_processor_draws()
    {
        using var game = new GameWindow(screen, home, "card", [], ("MESA_GL_VERSION_OVERRIDE", "1.1"));
        // Mesa now reports OpenGL 1.1 although the card was asked for, and the button must appear
        // all the same.
        game.WaitUntil("where Ways/Guest", place => !place.StartsWith('!'));
        game.Close();
        Assert.Empty(game.Errors);
    }

    SKBitmap Draw(string graphics)
    {
        using var game = new GameWindow(screen, home, graphics, ["--story", "Prologue11/after_training"]);
        game.WaitFor(IsWritten, "True");
        string file = game.Picture("50 by " + graphics);
        game.Close();
        Assert.Empty(game.Errors);
        return SKBitmap.Decode(file);
    }
}
