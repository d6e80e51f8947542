/*
 * Checks how a screen 1125 units wide is fitted into windows of different shapes: its height in
 * units, its place in the window, and the conversion from window pixels to units.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Window;

namespace MorvaneWorld.Tests.Desktop;

public class ScreenFitTests
{
    /// <summary>
    /// In a narrow window the height follows its shape: 1125 * 1200 / 450 = 3000. At 1280 × 800 it
    /// is just enough for three screens side by side: 3 * 1125 * 800 / 1280 = 2109.4, rounded up.
    /// </summary>
    [Theory]
    [InlineData(450, 974, 2436)]
    [InlineData(1920, 1080, 2436)]
    [InlineData(3440, 1080, 2436)]
    [InlineData(1280, 720, 2000)]
    [InlineData(1366, 768, 2000)]
    [InlineData(1280, 800, 2110)]
    [InlineData(1100, 800, 2000)]
    [InlineData(450, 1200, 3000)]
    [InlineData(300, 650, 2438)]
    [InlineData(1, 1, 2000)]
    public void Screen_is_in_the_middle_and_as_high_as_the_window(int width, int height, int screenHeight)
    {
        var fit = ScreenFit.Of(width, height);
        Assert.Equal(new Vector2(1125, screenHeight), fit.Size);
        Assert.Equal(height, fit.View.Height);
        Assert.Equal(0, fit.View.Left - (width - fit.View.Right), 1.0);
        // The picture is as wide as the window.
        Assert.Equal(width, 1125 * fit.Scale * fit.Widening, 2f);

        Assert.Equal(Vector2.Zero, fit.ToScreen(fit.View.Left, fit.View.Bottom));
        // Here a single pixel spans many units, so rounding to whole pixels would exceed the
        // tolerance below.
        if (width < 100)
            return;
        var opposite = fit.ToScreen(fit.View.Right, fit.View.Top);
        Assert.Equal(1125, opposite.X, 4f);
        Assert.Equal(screenHeight, opposite.Y, 4f);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1280, 800)]
    [InlineData(1440, 900)]
    [InlineData(1920, 1200)]
    public void Three_screens_fit_side_by_side_from_16_to_10(int width, int height) =>
        Assert.InRange(ScreenFit.Of(width, height).Widening, 3, float.MaxValue);

    /// <summary>
    /// With two pixels per unit, this window is like one of 1280 × 720, which gets 2000 above.
    /// </summary>
    [Fact]
    public void Scaled_display_does_not_count_as_a_high_window() => Assert.Equal(2000, ScreenFit.Of(2560, 1440, displayScale: 2).Size.Y);
}
