/*
 * Checks that the figures on the map have what the game looks up in them: an asset path,
 * colliders, outline properties and animator states. The monster test also plays the death
 * animation on a Host whose clock is a ManualTime, so the length of the animation does not depend
 * on the speed of the computer.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Tests.Content.Creatures;

public sealed class MapModelTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly Host host;

    public MapModelTests() => host = new Host(time);

    public void Dispose() => host.Dispose();

    [Fact]
    public void Map_monster_can_be_clicked_highlighted_and_killed()
    {
        var table = new AssetTable();
        CreatureAssets.AddTo(table);
        Assert.True(table.Contains("assets/_bundledassets/characters/monsters/s00/Gravegnaw/gravegnaw_lq/gravegnaw_lq.prefab"));

        var monster = MapFigures.Monster("gravegnaw").Copy();
        Assert.NotNull(monster.GetComponentInChildren<CapsuleCollider>());
        var material = monster.GetComponentInChildren<SkinnedMeshRenderer>()!.SharedMaterial;
        // Properties and states are found by name, so each is checked by the exact name.
        Assert.All(["_Outline", "_OutlineColor", "_Amount"], name => Assert.True(material.HasProperty(name), name));

        var animator = monster.Require<Animator>();
        Assert.All(["idle", "engage", "death"], state => Assert.True(animator.HasState(state), state));
        var hips = monster.Find("hips")!.Transform;
        // The height is read before the animation starts, as the measure for the fallen body.
        var standing = hips.Position.Y;
        animator.Play("death");
        // 130 frames of 1/60 s are about 2.2 s. The clock must advance before each frame, or the
        // animation would stand still.
        for (var i = 0; i < 130; i++)
        {
            time.Advance(1 / 60.0);
            host.Frame();
        }

        Assert.True(hips.Position.Y < standing * 0.4f, "It lies on the ground.");
    }

    [Fact]
    public void Every_herb_has_a_model()
    {
        // The height of the mesh must be between 15 cm and 1.2 m, which also catches a model built
        // in the wrong scale.
        Assert.All(Herbs.Names, name => Assert.InRange(Herbs.Mesh(name).Bounds.Size.Y, 0.15f, 1.2f));
        Assert.NotNull(Herbs.Of("herb_frostbell").Copy().GetComponentInChildren<SphereCollider>());
    }
}
