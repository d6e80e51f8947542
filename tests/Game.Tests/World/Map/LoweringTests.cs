/*
 * Checks in which frames houses and trees are drawn as moving, which StandsStill reports for each
 * draw command. Houses and scattered objects share one Lowering, which follows the eye and the
 * global vectors of the avatar and the sights. The test changes one of these at a time and expects
 * the nearby objects to move for one frame and then stand still again.
 */
using System.Numerics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Map;

public class LoweringTests
{
    private static readonly Material House = new("Wall");
    private static readonly Material Tree = new("Tree");
    private static readonly Material Lantern = new("Fixture");

    [Fact]
    public void Shadows_of_houses_and_trees_are_kept_unless_these_are_being_lowered()
    {
        using var game = new TestGame();
        var globals = game.Host.RenderScene.Globals;
        var eye = new SceneObject("Eye").Transform;
        eye.Position = new(0, 20, -60);
        var lowering = new Lowering(eye);
        var box = new Mesh("10 metres", [new(default, default, default), new(new(10, 10, 10), default, default)], [0, 1, 0]);
        AddHouses(0);
        AddHouses(500);
        // The second tree stands 500 m away and the lantern is not marked as lowered. Neither may
        // appear among the moving materials, and the same goes for the second group of houses.
        new SceneObject("Tile").Add(new ScatterRenderer(
            [
                new Scatter(new(box, Tree, Reach: 1000) { IsLowered = true }, [Matrix4x4.Identity]),
                new Scatter(new(box, Tree, Reach: 1000) { IsLowered = true }, [Matrix4x4.CreateTranslation(0, 0, 500)]),
                new Scatter(new(box, Lantern, Reach: 1000), [Matrix4x4.Identity]),
            ],
            eye,
            lowering));
        globals.SetVector("_Avatar", new(0, 0, 0, 1));
        // The result is ignored, since the first frame only establishes the state that later
        // frames are compared with.
        Moving();

        Assert.Empty(Moving());
        eye.Position += Vector3.UnitX;
        // One house and one tree are expected, both from the group at the origin. A second entry
        // of either would mean that the distant ones had moved too.
        Assert.Equal([House, Tree], Moving());
        Assert.Empty(Moving());
        // Something appears that the player can click.
        globals.SetVector("_Sight3", new(5, 1, 5, 0.1f));
        Assert.Equal([House, Tree], Moving());
        Assert.Empty(Moving());

        void AddHouses(float north)
        {
            var houses = new SceneObject("Houses");
            houses.Transform.Position = new(0, 0, north);
            houses.Add(new HouseRenderer(House, lowering) { Mesh = box, SharedMaterial = House });
        }

        // The materials of what does not stand still in the next frame.
        Material[] Moving()
        {
            game.Frame();
            var drawn = game.Host.RenderScene.Collect(game.Host.Clock).Commands.ToArray();
            return [.. drawn.Where(command => !command.StandsStill).Select(command => command.Material)];
        }
    }
}
