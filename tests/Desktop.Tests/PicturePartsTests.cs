/*
 * Checks how rectangles of a picture are merged when they are added, and how they are converted to
 * pictures of other sizes.
 */
using MorvaneWorld.Desktop.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Tests.Desktop;

public class PicturePartsTests
{
    private readonly PictureParts parts = new();

    /// <summary>
    /// The first pair has 20,000 pixels apart but 12,100 in a common rectangle, so it becomes one.
    /// The pair at the corner would grow from 20,000 to 38,025 and stays two.
    /// </summary>
    [Theory]
    [InlineData("two that overlap much", 1, 0, 0, 100, 100, 10, 10, 100, 100)]
    [InlineData("two that touch at a corner", 2, 0, 0, 100, 100, 95, 95, 100, 100)]
    [InlineData("one within the other", 1, 0, 0, 100, 100, 40, 40, 10, 10)]
    [InlineData("an empty one", 1, 0, 0, 100, 100, 150, 0, 0, 100)]
    public void Parts_are_joined_if_that_saves_pixels(string _, int expected, int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2)
    {
        parts.Clear(new(200, 200));
        SKRectI[] added = [SKRectI.Create(x1, y1, w1, h1), SKRectI.Create(x2, y2, w2, h2)];
        foreach (var part in added)
            parts.Add(part);

        Assert.Equal(expected, parts.Count);
        var joined = parts.PlacesIn(200, 200).ToArray();
        Assert.All(added, part => Assert.True(part.Width == 0 || joined.Any(place => place.Contains(part))));
    }

    /// <summary>
    /// The margin counts in pixels of the picture given to Clear: at twice the size, 5 become 10.
    /// So left is 12 - 10 = 2, and bottom, 4 - 10, is cut off at 0.
    /// </summary>
    [Theory]
    [InlineData(100, 50, 0, 3, 1, 11, 6)]
    [InlineData(400, 200, 0, 12, 4, 44, 24)]
    [InlineData(400, 200, 5, 2, 0, 54, 34)]
    public void The_same_places_are_found_in_other_pictures(int width, int height, int margin, int left, int bottom, int right, int top)
    {
        parts.Clear(new(200, 100));
        parts.Add(new(6, 2, 22, 12));
        Assert.Equal([new SKRectI(left, bottom, right, top)], parts.PlacesIn(width, height, margin));
    }
}
