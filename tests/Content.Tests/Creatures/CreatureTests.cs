/*
 * Checks the creature models against the catalogue and the movements against the skeletons, for
 * each name in CreatureLibrary. The movement tests pose a Rig, which fills an array of bone turns
 * and returns the root position, and PlaceOf turns both into the place of a joint. Further tests
 * compare the events in attack clips with the methods that receive them, and check that BodyReader
 * names the faulty line of a table.
 */
using System.Text.Json;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Creatures.Moving;
using MorvaneWorld.Content.Creatures.Shaping;
using MorvaneWorld.Content.People;

namespace MorvaneWorld.Tests.Content.Creatures;

public class CreatureTests
{
    public static TheoryData<string> Names => [.. CreatureLibrary.Names];

    [Fact]
    public void Every_monster_and_wearable_item_has_a_model()
    {
        // Each step adds the slugs that lack a model, so a failure lists them together. Swords are
        // looked up in Appearances, because they are not creatures with a name of their own in the
        // library.
        var missing = Slugs("monsters.json", "monsters").Where(slug => !CreatureLibrary.Names.Contains(slug))
            .Concat(Slugs("equipment.json", "swords").Where(slug => !CreatureLibrary.Appearances.Contains(slug)))
            .Concat(Slugs("equipment.json", "armors").Except(Armors.Slugs))
            .Concat(Slugs("equipment.json", "customization_heads").Except(PlayerHeads.Slugs));
        Assert.Empty(missing);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Body_mesh_is_closed_and_bound_to_its_bones(string name)
    {
        var body = CreatureLibrary.Find(name);
        var mesh = BodyShaper.Shape(body, coarse: true).Skin;
        Assert.InRange(mesh.Indices.Length / 3, 2000, 5000);
        // The lowest point must be near the ground at height 0: at most 6 cm below it, and at most
        // 40 cm above it.
        Assert.InRange(mesh.Bounds.Min.Y, -0.06f, 0.4f);
        // The four bone weights of a vertex are shares of 255. A smaller or larger sum would scale
        // the vertex as well as move it.
        Assert.All(mesh.Weights, weight => Assert.Equal(255, weight.Weight0 + weight.Weight1 + weight.Weight2 + weight.Weight3));
        Assert.True(mesh.Bones.Length <= 341, "More bones than the graphics card takes.");
        Assert.All(mesh.Vertices, vertex => Assert.Equal(1, vertex.Normal.Length(), 0.01f));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Feet_stay_in_place_during_hit_reactions(string name)
    {
        var body = CreatureLibrary.Find(name);
        var set = MovementLibrary.Find(body.Skeleton);
        var rig = new Rig(body, set);
        var turns = new Quaternion[rig.BoneCount];
        var root = rig.Pose(set.Find("wounded_down")!, 0.13f, turns);
        // A skeleton without limbs has no feet to hold in place, so it need not go down either.
        Assert.True(set.Limbs.Count == 0 || root.Y < body.Bones[0].Head.Y, "The body goes down.");
        var standing = new Quaternion[rig.BoneCount];
        // The pose at time 0 is the reference for the feet. It has a root of its own, since the
        // root moves during the reaction.
        var rest = rig.Pose(set.Find("wounded_down")!, 0, standing);
        foreach (var limb in set.Limbs.Where(limb => body.IndexOf(limb.Foot) >= 0))
        {
            var foot = body.IndexOf(limb.Foot);
            // The tolerance grows with the creature: a body of size 2 may shift its feet by 0.06.
            Assert.Equal(0, Vector3.Distance(PlaceOf(body, foot, standing, rest), PlaceOf(body, foot, turns, root)), 0.03f * body.Size);
        }
    }

    /// <summary>Clips store 30 poses per second. A leg that turns the long way round between two of them sticks out for a frame.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void Legs_move_smoothly_between_stored_poses(string name)
    {
        var body = CreatureLibrary.Find(name);
        var set = MovementLibrary.Find(body.Skeleton);
        var rig = new Rig(body, set);
        // IndexOf gives a negative number for a bone that this body lacks, and such joints are
        // left out.
        int[] joints = [.. set.Limbs.SelectMany(limb => new[] { body.IndexOf(limb.Lower), body.IndexOf(limb.Foot) }).Where(joint => joint >= 0)];
        Quaternion[] next = new Quaternion[rig.BoneCount], exact = new Quaternion[rig.BoneCount];
        foreach (var movement in set.Movements.Where(movement => !movement.IsPartial))
        {
            var turns = new Quaternion[rig.BoneCount];
            rig.Pose(movement, 0, turns);
            // At the start of each round turns holds the pose 1/30 s before time. The first round
            // compares the poses at 0 and 1/30 s, and the exact pose at 1/60 s lies halfway.
            for (var time = 1 / 30f; time < movement.Length; time += 1 / 30f)
            {
                rig.Pose(movement, time, next);
                var root = rig.Pose(movement, time - 1 / 60f, exact);
                // Blending halfway between two stored poses gives what a player sees between them.
                // Both places below are computed with the same root, so the error comes from the
                // turns alone.
                Quaternion[] between = [.. turns.Zip(next, (from, to) => Quaternion.Slerp(from, to, 0.5f))];
                foreach (var joint in joints)
                {
                    var error = Vector3.Distance(PlaceOf(body, joint, between, root), PlaceOf(body, joint, exact, root));
                    Assert.True(error < 0.25f, $"{body.Bones[joint].Name} is {error:0.00} m off in \"{movement.Name}\" at {time:0.00} s.");
                }

                // The values are copied because next is filled again in the following round.
                // Without this step each pose would be compared with the one at time 0.
                next.CopyTo(turns, 0);
            }
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Attack_clips_contain_hit_events(string name)
    {
        var clips = new CreatureClips(CreatureLibrary.Find(name));
        foreach (var attack in (string[])["attack", "heavy_attack"])
        {
            // Other events are sounds and effects, also those that only this monster has.
            var events = string.Join(
                ' ', clips[attack].Events.Select(e => e.Method).Where(method => typeof(EnemyAnimationEvents).GetMethod(method) is not null));
            // The events must come in this order. "OnAttack EndAttack" is the shortest valid list,
            // and "OnAttack OnAttack StartSlowMo EndSlowMo OnAttack EndAttack" is valid too. Slow
            // motion that starts must also end, and EndAttack comes once, at the end.
            Assert.Matches("^(OnAttack ){1,2}(StartSlowMo (PlaySSFX AdvancedMoveTrackingTarget )?EndSlowMo )?(OnAttack )?EndAttack$", events);
        }
    }

    [Theory]
    [InlineData("bone hips - 0 0 0", "missing")]
    [InlineData("colour skin FFFFFF", "colour")]
    [InlineData("color skin FFFFFF\nbone arm* hips 0 0 0 0 1 0 1 1 skin", "hips")]
    [InlineData("color skin FFFFFF\nbone hips - 0 0 0 0 1 0 1 1 skin shiny", "shiny")]
    public void Error_in_a_table_reports_its_line(string table, string hint)
    {
        // The message must hold the name of the table, a line and a hint at the cause. In the
        // third case the hint is the bone hips, which arm* refers to although no row describes it.
        var fault = Assert.Throws<FormatException>(() => BodyReader.Read("troll", table));
        Assert.Contains("troll, line", fault.Message, StringComparison.Ordinal);
        Assert.Contains(hint, fault.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// Adds up the way from the root to the head of the bone. The offset from its parent is taken
    /// from the resting body and turned by the parent and all bones above it. For a chain of hips,
    /// thigh and shin, the shin lies at the thigh plus their offset turned by hips * thigh. The
    /// turn of the bone itself has no influence on its own head.
    /// </summary>
    private static Vector3 PlaceOf(Body body, int bone, Quaternion[] turns, Vector3 root)
    {
        var bones = body.Bones;
        if (bones[bone].Parent < 0)
            return root;
        var turn = Quaternion.Identity;
        for (var at = bones[bone].Parent; at >= 0; at = bones[at].Parent)
            turn = turns[at] * turn;
        return PlaceOf(body, bones[bone].Parent, turns, root) + Vector3.Transform(bones[bone].Head - bones[bones[bone].Parent].Head, turn);
    }

    private static IEnumerable<string> Slugs(string file, params string[] tables)
    {
        using var document = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "data", "catalogue", file)));
        // The list is filled before the method returns. A lazy query would read the document after
        // it has been disposed of.
        return [.. tables.SelectMany(table =>
            document.RootElement.GetProperty(table).EnumerateArray().Select(row => row.GetProperty("slug").GetString()!))];
    }
}
