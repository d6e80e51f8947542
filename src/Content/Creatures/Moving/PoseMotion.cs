/*
 * Plays a movement from a table of sampled poses instead of evaluating its keyframes for each
 * creature. The first Apply triggers Bake, which fills the table through Rig.Pose, and the Lazy
 * keeps it for later calls. Apply then blends the two samples around the requested time and writes
 * them to the animator's bones.
 */
namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>A movement that was precalculated for one body at 30 poses per second. Shared by all creatures with that body.</summary>
public sealed class PoseMotion : IMotion
{
    private const int Rate = 30;

    private readonly Rig rig;
    private readonly Movement movement;
    private readonly Lazy<Baked> baked;

    /// <summary>
    /// Turns holds Count rows of Bones.Length rotations, indexed by position in Bones, not by bone
    /// index.
    /// </summary>
    private sealed record Baked(int[] Bones, Quaternion[] Turns, Vector3[] Places, int Count);

    public PoseMotion(Rig rig, Movement movement)
    {
        this.rig = rig;
        this.movement = movement;
        baked = new(Bake);
    }

    public void Apply(Animator animator, float time, float weight)
    {
        var (bones, turns, places, count) = baked.Value;
        var at = movement.Length > 0 ? Math.Clamp(time / movement.Length, 0, 1) * (count - 1) : 0;
        // Keeps frame + 1 valid at the end: with 31 samples, at = 30 gives frame 29 and fraction
        // 1.
        var frame = Math.Min((int)at, count - 2);
        at -= frame;
        for (var k = 0; k < bones.Length; k++)
        {
            if (animator.Part(rig.NameOf(bones[k])) is not { } bone)
                continue;
            var turn = Quaternion.Slerp(turns[frame * bones.Length + k], turns[(frame + 1) * bones.Length + k], at);
            bone.LocalRotation = weight >= 1 ? turn : Quaternion.Slerp(bone.LocalRotation, turn, weight);
            if (bones[k] != 0 || movement.IsPartial)
                continue;
            var place = Vector3.Lerp(places[frame], places[frame + 1], at);
            bone.LocalPosition = weight >= 1 ? place : Vector3.Lerp(bone.LocalPosition, place, weight);
        }
    }

    private Baked Bake()
    {
        int[] moved = movement.IsPartial
            ? [.. Enumerable.Range(0, rig.BoneCount).Where(bone => movement.Affects(rig.NameOf(bone)))]
            : [.. Enumerable.Range(0, rig.BoneCount)];
        // At least two samples, so that even a movement of length 0 has a pair to blend.
        var count = Math.Max(2, (int)MathF.Ceiling(movement.Length * Rate) + 1);
        var turns = new Quaternion[count * moved.Length];
        var places = new Vector3[count];
        var pose = new Quaternion[rig.BoneCount];
        // Pose writes to arrays that the rig reuses, and other motions may share this rig.
        lock (rig)
            for (var i = 0; i < count; i++)
            {
                places[i] = rig.Pose(movement, movement.Length * i / (count - 1), pose);
                for (var k = 0; k < moved.Length; k++)
                    turns[i * moved.Length + k] = pose[moved[k]];
            }

        return new(moved, turns, places, count);
    }
}
