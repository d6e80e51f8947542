/*
 * Checks three visual components on small scenes: a rotation that follows another object, a
 * scrolling texture and a shadow projector. Each test builds its objects, lets frames pass where
 * the component works over time, and reads the resulting transform, material or callback.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Tests.Game.Enviro;

public sealed class SceneVisualsTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The expected angle is the initial 20 plus the source's turn of 40 times the weight: 20, 40
    /// and 60. In the last row only X is constrained, so the follower keeps its own turn of 30
    /// about Y.
    /// </summary>
    [Theory]
    [InlineData(0, 20, 0)]
    [InlineData(0.5f, 40, 0)]
    [InlineData(1, 60, 0)]
    [InlineData(1, 60, 30, ConstraintRotation.Constraint.X)]
    public void Bone_follows_another_by_its_weight_and_keeps_their_offset(
        float weight, float expected, float ownTurn, ConstraintRotation.Constraint constraint = default)
    {
        var source = new SceneObject("Source").Transform;
        var follower = new SceneObject("Follower").Transform;
        // Has to be set before the constraint is added, which takes the initial rotation from it.
        // The later assignment of 0 about X is therefore overridden, even with weight 0.
        follower.LocalEulerAngles = new(20, 0, 0);
        follower.Object.Add(new ConstraintRotation(source, weight, constraint));

        source.LocalEulerAngles = new(40, 0, 0);
        follower.LocalEulerAngles = new(0, ownTurn, 0);
        game.Frame();

        // A quaternion and its negative describe the same rotation, so the dot product may be 1 or
        // -1.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(Rotation.Euler(expected, ownTurn, 0), follower.LocalRotation)), 0.00001f);
    }

    [Fact]
    public void Texture_scrolls_by_a_tenth_of_its_speed_in_a_second()
    {
        var sky = new SceneObject("Sky").Add(new MeshRenderer());
        sky.Object.Add(new ScrollingTexture(sky));
        game.Frames(60);
        // The first two components stay at 1 and only the last two scroll. The tolerance is worth
        // about two frames of movement.
        Assert.Equal(0, Vector4.Distance(new(1, 1, 0.01f, 0.005f), sky.Material.GetVector("_MainTexArea")), 0.0005f);
    }

    [Fact]
    public void Shadow_is_that_of_the_chosen_part_until_it_is_reset()
    {
        (Transform? Actor, float Size) cast = default;
        var projector = new SceneObject("Projector").Add(new ShadowProjector((actor, size) => cast = (actor, size)));
        var rider = new SceneObject("Rider");
        var horse = new SceneObject("Horse", rider).Transform;
        rider.Add(new CustomShadowProjectorTarget(horse));
        rider.Transform.Position = new(0, 0, 3);

        // The rider is passed, but its custom target redirects the shadow to the horse. Without a
        // sun the projector is moved back along Z by the distance: 3 - 5 = -2.
        projector.SetShadowProjectorTarget(rider.Transform, sun: null, shadowSize: 2.5f, distance: 5);
        Assert.Equal((horse, 2.5f), cast);
        Assert.Equal(new Vector3(0, 0, -2), projector.Transform.Position);

        projector.ResetShadows();
        Assert.Null(cast.Actor);
    }
}
