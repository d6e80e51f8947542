using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.World.Cameras;

public sealed class PreparationFramingTests
{
    private const float FieldOfView = 40;

    [Theory]
    [InlineData(4, 12, 4)]
    [InlineData(14, 8, 6)]
    [InlineData(2, 1.5f, 2)]
    public void A_figure_stands_between_heading_and_panel(float width, float height, float depth)
    {
        var figure = Bounds.Around(new(30, height / 2, -8), new(width, height, depth));
        var offset = new Vector3(1, 1.5f, 3.2f) * MathF.Max(height, width * 0.8f);
        var (position, lookAt) = new PreparationFraming(0.55f, 0.8f).Frame(figure, offset, FieldOfView);

        var camera = Matrix4x4.CreateLookAt(position, lookAt, Vector3.UnitY)
            * Matrix4x4.CreatePerspectiveFieldOfView(float.DegreesToRadians(FieldOfView), 16f / 9, 0.1f, 1000);
        Assert.InRange(HeightOnScreen(figure.Center - Vector3.UnitY * height / 2), 0.54f, 0.7f);
        Assert.InRange(HeightOnScreen(figure.Center + Vector3.UnitY * height / 2), 0.65f, 0.83f);

        float HeightOnScreen(Vector3 point)
        {
            var projected = Vector4.Transform(new Vector4(point, 1), camera);
            return projected.Y / projected.W / 2 + 0.5f;
        }
    }
}
