/*
 * Checks that the bands made from painted rectangles cover the painted pixels and leave out large
 * empty parts. The size is set with Reset before rectangles are added, and the bands are read at
 * the end.
 */
using MorvaneWorld.Engine.Ui;
using SkiaSharp;

namespace MorvaneWorld.Tests.Engine.Ui;

public class FilledBandsTests
{
    [Theory]
    [InlineData(50)]
    [InlineData(200)]
    public void Bands_cover_each_painted_pixel_once_and_skip_the_gap(int width)
    {
        SKRect[] painted = [new(2.5f, 0, 30, 13.2f), new(40, 9, 50, 20), new(10, 80.7f, 20, 99)];
        var filled = new FilledBands();
        filled.Reset(new(width, 99));
        Array.ForEach(painted, filled.Add);
        var bands = filled.Bands.ToArray();

        // Pixels that are touched even partly need a copy: row 13 is painted down to 13.2 and must
        // be covered at its centre, 13.5. Unpainted pixels near the rectangles may be copied once,
        // but none in rows 20 to 79. Two copies would blend a half transparent pixel twice.
        for (var y = 0; y < 99; y++)
        {
            for (var x = 0; x < 50; x++)
            {
                var copies = bands.Count(band => band.Contains(x + 0.5f, y + 0.5f));
                var isPainted = painted.Any(rect => rect.IntersectsWith(SKRect.Create(x, y, 1, 1)));
                Assert.InRange(copies, isPainted ? 1 : 0, y is >= 20 and < 80 ? 0 : 1);
            }
        }
    }

    [Fact]
    public void Wide_picture_skips_the_middle_between_two_corners()
    {
        var filled = new FilledBands();
        filled.Reset(new(1600, 900));
        filled.Add(new(0, 0, 200, 50));
        filled.Add(new(1400, 0, 1600, 50));
        // The two corners make 20,000 pixels; one band across the whole width would have 80,000.
        Assert.Equal(2 * 200 * 50, filled.Bands.ToArray().Sum(band => band.Width * band.Height));
    }
}
