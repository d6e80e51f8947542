/*
 * Draws three instances at different distances from the camera and adds up the instance counts of
 * the draw commands, because one command can hold several instances.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Map;

public class ScatterRendererTests
{
    /// <summary>
    /// The camera is 250 m south of the tile, so the instances are 250, 330 and 350 m away. All are
    /// within the reach of 420; a vanishing distance of 340 leaves two, and 200 leaves none.
    /// </summary>
    [Theory]
    [InlineData(float.PositiveInfinity, 3)]
    [InlineData(340, 2)]
    [InlineData(200, 0)]
    public void Instances_that_have_shrunk_to_nothing_are_not_drawn(float vanishingDistance, int drawn)
    {
        using var game = new TestGame();
        var eye = new SceneObject("Eye").Transform;
        eye.Position = new(1000, 0, -250);
        var look = new ScatterLook(Shapes.Quad, new("Tree"), Reach: 420) { VanishingDistance = vanishingDistance };
        var tile = new SceneObject("Tile");
        tile.Transform.Position = new(1000, 0, 0);
        tile.Add(new ScatterRenderer([new Scatter(look, [At(0), At(80), At(100)])], eye));

        Assert.Equal(drawn, game.Host.RenderScene.Collect(game.Host.Clock).Commands.ToArray().Sum(command => command.Count));

        static Matrix4x4 At(float north) => Matrix4x4.CreateTranslation(0, 0, north);
    }
}
