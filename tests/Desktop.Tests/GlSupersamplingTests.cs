/*
 * Checks that the collected picture keeps the window's shape and stops at its size: width 844
 * gives 1460 by 821, while 1000 already gives the full 1920 by 1080.
 */
using MorvaneWorld.Desktop.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Tests.Desktop;

public class GlSupersamplingTests
{
    [Theory]
    [InlineData(844, 1460, 821)] // the fewest pixels
    [InlineData(1000, 1920, 1080)] // almost as large as the window
    [InlineData(1920, 1920, 1080)]
    public void The_collected_picture_is_larger_than_its_parts_but_fits_the_window(int width, int expectedWidth, int expectedHeight) =>
        Assert.Equal(new SKSizeI(expectedWidth, expectedHeight), GlSupersampling.SizeFor(width, new(1920, 1080)));
}
