/*
 * Checks that a monster of any tested shape stands within the wanted strip of the screen, above a
 * panel or a lower bar. Film asks the framing for a camera, builds that camera's matrices itself
 * and projects feet and head with them. Heights are shares of the screen, 0 at the bottom and 1 at
 * the top.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.World.Cameras;

public sealed class PreparationFramingTests
{
    private const float FieldOfView = 40;

    private static readonly PreparationFraming AbovePanel = new(0.55f, 0.8f);
    private static readonly PreparationFraming AboveBar = new(0.24f, 0.92f) { MinimumDistance = 0.6f };

    [Theory]
    [InlineData(4, 12, 4)]
    [InlineData(14, 8, 6)]
    [InlineData(2, 1.5f, 2)]
    public void A_figure_stands_between_heading_and_panel(float width, float height, float depth)
    {
        var (feet, head) = Film(AbovePanel, width, height, depth);
        Assert.InRange(feet, 0.54f, 0.7f);
        Assert.InRange(head, 0.65f, 0.83f);

        var (nearFeet, nearHead) = Film(AboveBar, width, height, depth);
        Assert.InRange(nearFeet, 0.24f, 0.5f);
        Assert.InRange(nearHead, 0.6f, 0.95f);
        // Above the bar there is more room, and the figure must use it by appearing at least 1.4
        // times as tall.
        Assert.True(nearHead - nearFeet > 1.4f * (head - feet));
    }

    private static (float Feet, float Head) Film(PreparationFraming framing, float width, float height, float depth)
    {
        // Centred at half its height, the figure stands on the ground, and away from the origin.
        var figure = Bounds.Around(new(30, height / 2, -8), new(width, height, depth));
        var offset = new Vector3(1, 1.5f, 3.2f) * MathF.Max(height, width * 0.8f);
        var (position, lookAt) = framing.Frame(figure, offset, FieldOfView);

        var camera = Matrix4x4.CreateLookAt(position, lookAt, Vector3.UnitY)
            * Matrix4x4.CreatePerspectiveFieldOfView(float.DegreesToRadians(FieldOfView), 16f / 9, 0.1f, 1000);
        return (HeightOnScreen(figure.Center - Vector3.UnitY * height / 2), HeightOnScreen(figure.Center + Vector3.UnitY * height / 2));

        float HeightOnScreen(Vector3 point)
        {
            var projected = Vector4.Transform(new Vector4(point, 1), camera);
            // Dividing by W gives -1 to 1, which is then mapped to 0 to 1.
            return projected.Y / projected.W / 2 + 0.5f;
        }
    }
}
