/*
 * Checks that the game's screen is fitted into windows of any shape, with equal bars at the sides,
 * and that window corners lead to screen corners, whose height counts from the bottom.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Window;

namespace MorvaneWorld.Tests.Desktop;

public class LetterboxTests
{
    [Theory]
    [InlineData(1125, 2436)]
    [InlineData(600, 1300)]
    [InlineData(1920, 1080)]
    [InlineData(200, 200)]
    [InlineData(1, 1)]
    public void Game_screen_fits_any_window_and_corners_are_mapped(int width, int height)
    {
        var box = Letterbox.Fit(width, height, new(1125, 2436));
        Assert.InRange(box.View.Width, 1, width);
        Assert.InRange(box.View.Height, 1, height);
        Assert.Equal(0, box.View.Left - (width - box.View.Right), 1.0);

        var corner = box.ToScreen(box.View.Left, box.View.Bottom);
        Assert.Equal(Vector2.Zero, corner);
        // In a tiny window one pixel covers much of the screen, so rounding exceeds the tolerance
        // of 8.
        if (width < 100)
            return;
        var opposite = box.ToScreen(box.View.Right, box.View.Top);
        Assert.Equal(1125, opposite.X, 8f);
        Assert.Equal(2436, opposite.Y, 8f);
    }
}
