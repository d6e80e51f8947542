/*
 * Checks the conversion of bounds in space to the pixels they cover in a picture of 200 × 100, and
 * that areas can be joined.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Tests.Desktop;

public class SeenAreaTests
{
    private static readonly Matrix4x4 Camera = Matrix4x4.CreateLookAtLeftHanded(new(0, 0, -10), Vector3.Zero, Vector3.UnitY)
        * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(MathF.PI / 2, 2, 0.1f, 100);

    /// <summary>Ten metres away, the camera sees 40 × 20 metres. What is nearer appears larger.</summary>
    [Fact]
    public void Bounds_cover_the_pixels_in_which_they_are_seen()
    {
        var flat = SeenArea.Of(new(new(-10, 0, 0), new(0, 5, 0)), Camera);
        // 10 of the 20 metres left of the centre are half of 100 pixels, so left is 50. Rows count
        // upwards: 5 of 10 metres end at 75.
        Assert.Equal(new SKRectI(50, 50, 100, 75), flat.PixelsOf(new(200, 100), margin: 0));
        var near = SeenArea.Of(new(new(-10, 0, -5), new(0, 5, 0)), Camera);
        // The near side, 5 m away, reaches the left and upper edges, where the margin is cut off;
        // at the other two it adds 2 pixels.
        Assert.Equal(new SKRectI(0, 48, 102, 100), near.PixelsOf(new(200, 100), margin: 2));
    }

    /// <summary>As those of a bone that moves nothing.</summary>
    [Fact]
    public void Empty_bounds_add_nothing()
    {
        var area = SeenArea.Of(Bounds.Around(Vector3.Zero, Vector3.One), Camera);
        Assert.Equal(area, SeenArea.Of(Bounds.Empty, Camera).Join(area));
        Assert.Equal(area, area.Join(SeenArea.Of(Bounds.Empty, Camera)));
        // The margin must not turn nothing into a small area.
        Assert.True(SeenArea.Empty.PixelsOf(new(200, 100), margin: 2).Width <= 0);
    }
}
