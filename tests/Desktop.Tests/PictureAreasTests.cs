/*
 * Checks how boxes in space become rectangles in a picture of 200 × 100 pixels: Add places a cube
 * before a camera that looks along -Z, and the tests read the merged areas.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Tests.Desktop;

public sealed class PictureAreasTests
{
    private static readonly SKRectI Whole = new(0, 0, 200, 100);

    private readonly Matrix4x4 view = Matrix4x4.CreateLookAt(Vector3.Zero, -Vector3.UnitZ, Vector3.UnitY)
        * Matrix4x4.CreatePerspectiveFieldOfView(MathF.PI / 2, 2, 0.1f, 100);

    private readonly PictureAreas areas = new();

    public PictureAreasTests() => areas.Reset(Whole.Width, Whole.Height);

    [Fact]
    public void Area_contains_the_object_and_little_else()
    {
        Add(new(5, 0, -10), 1);
        // The near side, 9 m away, reaches from 4 to 6 m to the right and 1 m up and down.
        var area = Assert.Single(areas.All);
        // At 9 m, half the picture is 18 m wide, so 6 m to the right is at 100 + 100 * 6 / 18 =
        // 133. The left edge comes from the far side: 100 + 100 * 4 / 22 = 118.
        Assert.True(area.Contains(new SKRectI(119, 45, 133, 55)), $"{area}");
        Assert.True(new SKRectI(110, 38, 140, 62).Contains(area), $"{area}");
    }

    [Fact]
    public void Overlapping_areas_become_one_also_through_a_third()
    {
        Add(new(-6, 0, -10), 1);
        Add(new(6, 0, -10), 1);
        Assert.Equal(2, areas.All.Count);
        // Its near side is only 4.5 m away and reaches from about 39 to 161, over the gap between
        // the others (77 to 123).
        Add(new(0, 0, -10), 5.5f);
        Assert.Single(areas.All);
    }

    [Fact]
    public void Object_that_reaches_behind_the_camera_takes_the_whole_picture_and_one_beside_it_nothing()
    {
        Add(new(90, 0, -10), 1);
        Assert.Empty(areas.All);
        Add(new(0, 0, 0), 1);
        Assert.Equal(Whole, Assert.Single(areas.All));
    }

    private void Add(Vector3 center, float size) => areas.Add(new(center - new Vector3(size), center + new Vector3(size)), view);
}
