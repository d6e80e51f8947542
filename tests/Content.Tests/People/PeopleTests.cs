/*
 * Builds figures from every pairing of the listed heads and armours, from the cast and from the
 * sword arm, and checks their geometry, then lets the game run to check faces, gestures and
 * animator states. PersonTemplate.Build returns a figure at once, whereas PersonTemplate.Of and
 * SwordArm.Of return a function that must be called to get one. The timed tests create a figure,
 * change one property and pass frames with Record, so the order of property changes and recordings
 * matters. xUnit makes a new instance of the class for each case, so no case sees figures of
 * another.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.People;

namespace MorvaneWorld.Tests.Content.People;

public sealed class PeopleTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false, 43_400)]
    [InlineData(true, 14_000)]
    public void Every_head_and_armour_is_a_sound_mesh_within_the_triangle_budget(bool coarse, int budget)
    {
        foreach (var (head, armor) in PlayerHeads.Slugs.SelectMany(head => Armors.Slugs.Select(armor => (head, armor))))
            foreach (var gender in Enum.GetValues<Gender>())
            {
                var triangles = CountSoundTriangles(PersonTemplate.Build(head, armor, null, gender, coarse));
                Assert.True(triangles <= budget, $"{head} in {armor}, {gender}: {triangles} triangles.");
            }
    }

    [Fact]
    public void Clothes_on_the_map_keep_their_layers_however_small_the_figure_is()
    {
        foreach (var armor in Armors.Slugs)
        {
            var clothes = PersonTemplate.Build("head_plain_face", armor, null, Gender.Male, coarse: true).Find("Clothes")!;
            var mesh = clothes.Require<SkinnedMeshRenderer>().Mesh!;
            // Simplifying twice must give back the same vertices in the same order, so clothes
            // made up of thin layers cannot lose one at a smaller level of detail.
            Assert.Equal(mesh.Vertices, mesh.Simplified.Simplified.Vertices);
        }
    }

    [Fact]
    public void The_cast_are_sound_meshes_within_the_triangle_budget() =>
        Assert.All(Cast.All, member => Assert.InRange(CountSoundTriangles(PersonTemplate.Of(member)()), 1000, 43_400));

    [Fact]
    public void Every_head_and_armour_colours_the_hand_that_fights()
    {
        // The sets hold distinct colours, so if a head or armour gave two areas the same colour,
        // the count would fall below that of the plain arm.
        var plain = ColorsOf(null, null);
        foreach (var (head, armor) in PlayerHeads.Slugs.SelectMany(head => Armors.Slugs.Select(armor => (head, armor))))
        {
            var colors = ColorsOf(head, armor);
            Assert.Equal(plain.Count, colors.Count);
            Assert.Contains(SwordArm.SkinOf(head).ToBytes(), colors);
        }

        static HashSet<uint> ColorsOf(string? head, string? armor)
        {
            var rig = SwordArm.Of(head is null ? null : new Head { Slug = head }, armor is null ? null : new Armor(() => Gender.Male) { Slug = armor })();
            return [.. rig.GetComponentInChildren<SkinnedMeshRenderer>()!.Mesh!.Vertices.Select(vertex => vertex.Color)];
        }
    }

    [Fact]
    public void A_sheathed_sword_lies_on_the_back_in_every_armour()
    {
        foreach (var armor in Armors.Slugs)
            foreach (var gender in Enum.GetValues<Gender>())
            {
                var person = PersonTemplate.Build("head_plain_face", armor, "sword_plain_answer", gender, coarse: true);
                var scabbard = person.Find("Scabbard")!;
                var front = scabbard.Require<MeshRenderer>().Mesh!.Vertices.Max(vertex => scabbard.Transform.ToWorld(vertex.Position).Z);
                // The smallest Z near the spine is the surface of the back: only vertices within
                // 0.12 of the middle and 0.1 of chest height count. They are used without a
                // transform, which relies on the figure standing at the origin. With the back at
                // -0.15 and the front of the scabbard at -0.16 the gap is 0.01; negative values
                // mean that the scabbard sinks in.
                var chest = person.Find("chest")!.Transform.Position;
                var back = person.Find("Clothes")!.Require<SkinnedMeshRenderer>().Mesh!.Vertices.Select(vertex => vertex.Position)
                    .Where(at => MathF.Abs(at.X) < 0.12f && MathF.Abs(at.Y - chest.Y) < 0.1f).Min(at => at.Z);
                Assert.InRange(back - front, -0.05f, 0.035f);
            }
    }

    [Fact]
    public void A_face_blinks_by_itself_unless_told_not_to()
    {
        var face = FaceOf(PersonTemplate.Of(Cast.Orvik)());
        var lids = Record(300, () => face.Shown.Lids);
        Assert.Contains(1f, lids);
        // More than 240 of 300 samples must be exactly 0, so the lids may be away from that value
        // in at most 59 frames.
        Assert.True(lids.Count(lid => lid == 0) > 240);
        face.BlinksByItself = false;
        Assert.Equal(0, Record(300, () => face.Shown.Lids).Max());
    }

    [Fact]
    public void The_mouth_moves_while_speaking_and_closes_afterwards()
    {
        var face = FaceOf(PersonTemplate.Of(Cast.Hedda)());
        face.IsSpeaking = true;
        Assert.True(Record(60, () => face.Shown.Open).Max() > 0.4f);
        face.IsSpeaking = false;
        // Just the last of the 30 samples counts, which leaves the mouth time to close gradually.
        Assert.Equal(0, Record(30, () => face.Shown.Open)[^1], 0.01f);
    }

    [Fact]
    public void A_mood_outweighs_a_cheerful_face_and_the_eyes_follow_a_target()
    {
        var face = FaceOf(PersonTemplate.Of(Cast.Orvik)());
        var target = new SceneObject("Target");
        target.Transform.Position = new(-1, 1.6f, 2);
        face.Mood = Mood.Sad;
        face.LookTarget = target.Transform;
        game.Frames(60);
        Assert.True(face.Shown.Smile < -0.5f);
        Assert.True(face.Gaze.X < -0.5f);
        // LookTarget is not cleared here, so the face itself has to cope with a destroyed target
        // and bring its gaze back to the middle.
        target.Destroy();
        game.Frames(60);
        Assert.Equal(0, face.Gaze.X, 0.01f);
    }

    [Fact]
    public void Every_gesture_moves_the_body_and_ends()
    {
        foreach (var gesture in Enum.GetValues<Gesture>())
        {
            // The second figure is the reference. Both start before the same frame, so movement
            // they share cancels out and only the gesture sets them apart.
            SceneObject acting = PersonTemplate.Of(Cast.Flautist)(), still = PersonTemplate.Of(Cast.Flautist)();
            game.Frame();
            acting.Require<PersonGestures>().Play(gesture);
            // Adding both distances lets a gesture pass that moves only the hand or only the jaw.
            var apart = Record(240, () => Apart("hand.r") + Apart("jaw"));
            Assert.True(apart.Max() > 0.008f, $"{gesture} moves nothing.");
            Assert.Equal(0, apart[^1], 0.001f);
            Assert.False(acting.Require<PersonGestures>().IsGesturing);

            float Apart(string bone) => Vector3.Distance(acting.Find(bone)!.Transform.Position, still.Find(bone)!.Transform.Position);
        }
    }

    [Theory]
    [InlineData("LocomotionHuman", "Customization")]
    [InlineData("LocomotionHorse", "HaltedOnHorse")]
    public void The_avatar_halts_while_walking_is_prevented(string moving, string halted)
    {
        var animator = PersonTemplate.Build("head_plain_face", "armor_travellers_wool", null, Gender.Male, coarse: true).Require<Animator>();
        animator.Play(moving);
        animator.SetFloat("Speed", 3);
        animator.SetBool("PreventSwitching", true);
        game.Frames(30);
        Assert.Equal(halted, animator.GetState().Name);
        animator.SetBool("PreventSwitching", false);
        animator.SetTrigger("Instant");
        game.Frames(2);
        Assert.Equal(moving, animator.GetState().Name);
    }

    private static PersonFace FaceOf(SceneObject person) => person.GetComponentInChildren<PersonFace>()!;

    private static int CountSoundTriangles(SceneObject person)
    {
        Mesh[] meshes =
            [.. person.GetComponentsInChildren<SkinnedMeshRenderer>().SelectMany(part => part.Passes.Select(pass => pass.Mesh).Append(part.Mesh!))];
        // One non-finite component in the position or normal makes the length non-finite, so a
        // single check covers all six numbers.
        Assert.DoesNotContain(meshes.SelectMany(mesh => mesh.Vertices), vertex => !float.IsFinite((vertex.Position + vertex.Normal).Length()));
        return meshes.Sum(mesh => mesh.Indices.Length / 3);
    }

    /// <summary>
    /// Each sample is taken after its frame. The array is filled before the method returns, so
    /// reading it repeatedly does not advance the game again.
    /// </summary>
    private float[] Record(int frames, Func<float> value) =>
    [
        .. Enumerable.Range(0, frames).Select(_ =>
        {
            game.Frame();
            return value();
        }),
    ];
}
