/*
 * Moves a camera sideways by fractions of a pixel and checks when it counts as resting and which
 * view is kept meanwhile. The steps build on each other, as each call of Follow is compared with
 * what came before.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class RestingCamerasTests
{
    private const int PictureHeight = 1000;

    private readonly RestingCameras resting = new();

    [Fact]
    public void Small_movements_end_a_rest_only_if_they_lead_away()
    {
        Assert.False(Rests(0));
        Assert.False(Rests(0.1f));
        Assert.True(Rests(0.12f));
        var kept = resting.Keep(At(0.12f), 0).View;

        for (var pixels = 0.2f; pixels < 8; pixels += 0.1f)
            Assert.True(Rests(pixels));
        Assert.True(resting.Frames > 50);
        // The camera has crept almost 8 pixels away, yet the picture still uses the view from the
        // start of the rest.
        Assert.Equal(kept, resting.Keep(At(8), 0).View);

        for (var pixels = 8f; pixels < 8.3f; pixels += 0.1f)
            Assert.True(Rests(pixels));
        // Now it is too far from the kept view: a new rest begins with a new view, though Follow
        // never returned false.
        Assert.InRange(resting.Frames, 1, 3);
        Assert.NotEqual(kept, resting.Keep(At(8.3f), 0).View);

        Assert.False(Rests(10));
    }

    private bool Rests(float pixels) => resting.Follow([At(pixels)], PictureHeight);

    /// <summary>A camera that has moved sideways by so many pixels, as it sees things three metres away.</summary>
    private static CameraView At(float pixels)
    {
        // At 3 m, the picture is 2 * 3 * tan 30° = 3.46 m high, so one of its 1000 pixels is about
        // 3.5 mm.
        var place = new Vector3(pixels / PictureHeight * 2 * 3 * MathF.Tan(MathF.PI / 6), 1.5f, 0);
        var camera = new CameraView();
        camera.LookAt(place, place + Vector3.UnitZ);
        camera.SetPerspective(60, 1, 0.1f, 100);
        return camera;
    }
}
