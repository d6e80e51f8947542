/*
 * Checks what a player can see of each monster in a fight: where the face is on the screen, and
 * whether an attack announces itself before it hits. The first tests only calculate with the
 * values from Framing. The wind-up test runs a built monster in a TestGame and takes its moments
 * from the events of the attack clips, so it follows when a clip is retimed.
 */
using MorvaneWorld.Content.Creatures;

namespace MorvaneWorld.Tests.Content.Creatures;

public sealed class MonsterLookTests
{
    public static TheoryData<string> Monsters => [.. CreatureLibrary.Names.Where(name => name != "horse")];

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Face_is_visible_between_the_hud_bars_and_the_sword(string name)
    {
        var face = Framing.Of(name).Face;
        // Half the height that the camera sees at the distance of the face. Divided by it, 0 is
        // the middle of the screen and 1 the upper edge. With a field of view of 60 degrees and a
        // face 3 m away it is 1.73 m, so a face 0.87 m above the eyes is at 0.5.
        var halfHeight = face.Z * MathF.Tan(Framing.FieldOfView / 2 * Rotation.Radians);
        Assert.InRange((face.Y - Framing.EyeHeight) / halfHeight, -0.25f, 0.62f);
        Assert.InRange(face.X / halfHeight, -0.15f, 0.15f);
        Assert.True(face.Z > 2, "The blade would pass through it.");
    }

    [Fact]
    public void Hill_is_more_than_twice_as_high_as_the_hound() => Assert.True(Framing.Of("grandfather_hill").Top > 2 * Framing.Of("ditch_hound").Top);

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Wind_up_changes_outline_and_silhouette_until_the_hit(string name)
    {
        using var game = new TestGame();
        var monster = CreatureTemplate.Build(name);
        var animator = monster.Require<Animator>();
        var look = monster.Require<MonsterLook>();
        var bones = monster.GetComponentInChildren<SkinnedMeshRenderer>()!.Bones;
        var clips = CreatureTemplate.PlanOf(CreatureLibrary.Find(name)).Clips;
        foreach (var attack in (string[])["attack", "heavy_attack"])
        {
            // One second lets the monster settle into its stance, so that the positions stored
            // below are those before the attack.
            Run(1);
            Assert.Equal(0, look.WindUp);
            var standing = Array.ConvertAll(bones, bone => bone.Position);
            animator.SetTrigger(attack);
            // Stops 0.12 s before the first hit. By then the outline must be at its full strength.
            Run(clips[attack].Events.First(call => call.Method == "OnAttack").Time - 0.12f);
            Assert.Equal(1, look.WindUp);
            // Movement towards the camera is hard to see, so Z is set to 0 and only the shift
            // sideways and upwards counts. The joint that moves most decides.
            var moved = bones.Select((bone, i) => ((bone.Position - standing[i]) with { Z = 0 }).Length()).Max();
            Assert.True(moved > 0.3f, $"{attack}: seen from the front, no joint moves more than {moved} m.");
            // Running for the whole length of the clip, although part of it has passed, brings the
            // monster back to its stance before the next attack.
            Run(clips[attack].Length);
        }

        animator.SetTrigger("death");
        Run(1.5f);
        Assert.Equal(1, look.EyesClosed);

        // The conversion drops a started frame: 0.99 s becomes 59 frames.
        void Run(float seconds) => game.Frames((int)(seconds * 60));
    }

    [Theory]
    [MemberData(nameof(Monsters))]
    public void High_quality_mesh_is_small_enough_for_software_rendering(string name)
    {
        var shaped = CreatureLibrary.Shaped(name);
        // The limits are for the full mesh, which is requested here by leaving out the coarse
        // option.
        Assert.InRange(shaped.Skin.Indices.Length / 3, 5000, 20000);
        Assert.All(shaped.Skin.Vertices.Concat(shaped.Outline.Vertices), vertex => Assert.Equal(1, vertex.Normal.Length(), 0.01f));
    }
}
