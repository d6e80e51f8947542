/*
 * Places one house mesh, a camera position and a global shader vector in a scene, then collects
 * the draw commands. The material of the single command tells whether the renderer chose the
 * lowered or the plain look.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Map;

public sealed class HouseRendererTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The houses stand from 0 to 100 metres in both directions. The camera is as high as it is far from the avatar.</summary>
    [Theory]
    [InlineData("_Avatar", 50, 1, true)]
    [InlineData("_Avatar", -15, 1, true)]
    [InlineData("_Avatar", -200, 1, false)]
    [InlineData("_Sight5", 50, 0.1f, true)]
    [InlineData("_Sight5", 50, 0, false)]
    public void Houses_are_only_lowered_near_what_they_could_hide(string target, float x, float weight, bool isLowered)
    {
        var eye = new SceneObject("Eye").Transform;
        eye.Position = new(x, 100, -50);
        Material lowered = new("wall"), unlowered = new("plain wall");
        // Two vertices are enough, because they span the bounds of the houses; the triangle itself
        // has no area.
        var houses = new Mesh("houses", [new(default, default, default), new(new(100, 15, 100), default, default)], [0, 1, 0]);
        new SceneObject("Houses").Add(new HouseRenderer(unlowered, new(eye)) { Mesh = houses, SharedMaterial = lowered });
        // The fourth component is the weight. At -15 the avatar is just outside the houses and
        // they are still lowered, but a sight of weight 0 has no effect.
        game.Host.RenderScene.Globals.Set(ShaderProperty.Id(target), new(x, 0, 50, weight));

        var drawn = game.Host.RenderScene.Collect(game.Host.Clock).Commands.ToArray();

        Assert.Same(isLowered ? lowered : unlowered, Assert.Single(drawn).Material);
    }
}
