namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>Applies a movement to a body of any size. Rotates the bones, then bends the legs so that the feet stay on the ground.</summary>
public sealed class Rig
{
    private readonly Bone[] bones;
    private readonly Leg[] legs;
    private readonly (string Side, int[] Bones)[] arms;
    private readonly float girth;
    private readonly Vector3[] stance;
    private readonly Vector3 stanceShift;
    private readonly Dictionary<string, Vector3> stanceSteps;
    private readonly float legLength;
    private readonly Quaternion[] world;
    private readonly Vector3[] places;

    private sealed class Leg(int upper, int lower, int foot, string name)
    {
        public int Upper => upper;
        public int Lower => lower;
        public int Foot => foot;
        public string Name => name;
        public float UpperLength, LowerLength;
        /// <summary>The direction of the foot and the axis that the knee turns about, in the rest pose.</summary>
        public Vector3 Line, Axis;
        /// <summary>Rotations from the bones' rest directions to the identity.</summary>
        public Quaternion UpperRest, LowerRest;
    }

    public Rig(Body body, MovementSet set)
    {
        bones = [.. body.Bones];
        world = new Quaternion[bones.Length];
        places = new Vector3[bones.Length];
        legLength = bones.Length > 0 ? Math.Max(bones[0].Head.Y, 0.1f) : 1;
        var pose = MovementReader.ReadPose(body.Stance);
        stance = [.. bones.Select(bone => pose.Turns.GetValueOrDefault(bone.Name))];
        stanceShift = pose.Shift;
        stanceSteps = pose.Steps;
        legs = [.. set.Limbs.Select(limb => MakeLeg(body, limb)).OfType<Leg>()];
        arms = [.. ((string[])[".r", ".l"]).Select(side => (side, Reach.ArmBones.Select(name => body.IndexOf(name + side)).ToArray()))];
        girth = body.Girth;
    }

    public int BoneCount => bones.Length;

    public string NameOf(int bone) => bones[bone].Name;

    /// <summary>Returns a bone's position relative to its parent.</summary>
    public Vector3 RestPosition(int bone) => bones[bone].Parent < 0 ? bones[bone].Head : bones[bone].Head - bones[bones[bone].Parent].Head;

    /// <summary>Calculates the rotation of every bone relative to its parent, and returns the root bone's position.</summary>
    public Vector3 Pose(Movement movement, float time, Span<Quaternion> turns)
    {
        var phase = movement.Length > 0 ? time / movement.Length : 0;
        for (var i = 0; i < bones.Length; i++)
        {
            var name = bones[i].Name;
            var own = Between(movement, time, pose => pose.Turns.GetValueOrDefault(name));
            foreach (var wave in movement.Waves)
                if (wave.Bone == name)
                    own += wave.Turn * MathF.Sin((phase * wave.Rounds - wave.Lag) * MathF.Tau);
            turns[i] = Rotation.Euler(stance[i]) * Rotation.Euler(own);
        }

        foreach (var (side, arm) in arms)
            if (movement.Keys.Count > 0 && movement.Keys[0].Reaches.ContainsKey(side))
                ReachAt(movement, time, side).Apply(bones, arm, turns);

        var planted = Math.Clamp(Between(movement, time, pose => new Vector3(pose.Planted)).X, 0, 1);
        if (movement.Keys.Count == 0)
            planted = 1;
        // The default pose lowers the body only while the feet are on the ground. Otherwise a falling body would sink into the ground.
        var shift = (Between(movement, time, pose => pose.Shift) + stanceShift * planted) * legLength;
        if (movement.Gait is { } gait)
            shift.Y -= legLength * gait.Stride * gait.Stride * 0.06f * (1 + MathF.Cos(phase * 2 * MathF.Tau));

        Follow(turns, shift);
        if (planted > 0 && !movement.IsPartial)
            foreach (var leg in legs)
                Bend(leg, movement, time, phase, planted, turns);
        return bones.Length > 0 ? bones[0].Head + shift : shift;
    }

    private Leg? MakeLeg(Body body, Limb limb)
    {
        int upper = body.IndexOf(limb.Upper), lower = body.IndexOf(limb.Lower), foot = body.IndexOf(limb.Foot);
        if (upper < 0 || lower < 0 || foot < 0)
            return null;
        Vector3 hip = bones[upper].Head, knee = bones[lower].Head, ankle = bones[foot].Head;
        var line = Vector3.Normalize(ankle - hip);
        var bend = knee - hip - line * Vector3.Dot(knee - hip, line);
        bend = bend.LengthSquared() > 1e-6f ? Vector3.Normalize(bend) : Vector3.UnitZ;
        var axis = Vector3.Cross(bend, line);
        return new(upper, lower, foot, limb.Foot)
        {
            UpperLength = (knee - hip).Length(),
            LowerLength = (ankle - knee).Length(),
            Line = line,
            Axis = axis,
            UpperRest = Quaternion.Conjugate(Along(knee - hip, axis)),
            LowerRest = Quaternion.Conjugate(Along(ankle - knee, axis)),
        };
    }

    private Reach ReachAt(Movement movement, float time, string side)
    {
        var wrist = Between(movement, time, pose => pose.Reaches[side].Wrist);
        wrist.Z += girth * Smooth.Part(1.45f, 1.2f, wrist.Y) * Smooth.Part(0.34f, 0.2f, MathF.Abs(wrist.X)) * Smooth.Part(0.05f, 0.15f, wrist.Z);
        return new(wrist, Between(movement, time, pose => pose.Reaches[side].Fingers), Between(movement, time, pose => pose.Reaches[side].Palm));
    }

    /// <summary>Calculates the world transforms of all bones.</summary>
    private void Follow(ReadOnlySpan<Quaternion> turns, Vector3 shift)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            var parent = bones[i].Parent;
            world[i] = parent < 0 ? turns[i] : world[parent] * turns[i];
            places[i] = parent < 0 ? bones[i].Head + shift : places[parent] + Vector3.Transform(RestPosition(i), world[parent]);
        }
    }

    private void Bend(Leg leg, Movement movement, float time, float phase, float planted, Span<Quaternion> turns)
    {
        var step = Between(movement, time, pose => pose.Steps.GetValueOrDefault(leg.Name)) + stanceSteps.GetValueOrDefault(leg.Name);
        float tip = 0;
        if (movement.Gait is { } gait && gait.Starts.TryGetValue(leg.Name, out var ahead))
            step += Stride(gait, phase + ahead, out tip);
        var target = bones[leg.Foot].Head + step * legLength;

        var hip = places[leg.Upper];
        var way = target - hip;
        var reach = Math.Clamp(way.Length(), MathF.Abs(leg.UpperLength - leg.LowerLength) * 1.02f + 0.001f,
            (leg.UpperLength + leg.LowerLength) * 0.998f);
        var direction = Vector3.Normalize(way);
        var parent = bones[leg.Upper].Parent;
        var above = parent < 0 ? Quaternion.Identity : world[parent];
        // The knee's axis turns with the leg. The knee's direction would be undefined as soon as a bone points that way.
        var rest = Vector3.Transform(leg.Line, above);
        var axis = Vector3.Transform(leg.Axis, Angles.FromTo(rest, direction) * above);
        // A body that rolls over takes its legs along: to stay on the ground, they would have to pass through it.
        planted *= Smooth.Part(-0.8f, -0.2f, Vector3.Dot(rest, direction));
        var bent = TwoBoneIK.Joint(direction, Vector3.Cross(direction, axis), reach, leg.UpperLength, leg.LowerLength);

        var upper = Along(bent, axis) * leg.UpperRest;
        var lower = Along(direction * reach - bent, axis) * leg.LowerRest;
        var foot = Rotation.Euler(tip, 0, 0) * turns[leg.Foot];
        turns[leg.Upper] = Quaternion.Slerp(turns[leg.Upper], Quaternion.Conjugate(above) * upper, planted);
        turns[leg.Lower] = Quaternion.Slerp(turns[leg.Lower], Quaternion.Conjugate(upper) * lower, planted);
        turns[leg.Foot] = Quaternion.Slerp(turns[leg.Foot], Quaternion.Conjugate(lower) * foot, planted);
    }

    /// <summary>The rotation of a bone that points along <paramref name="way"/> and turns about the axis of its knee.</summary>
    private static Quaternion Along(Vector3 way, Vector3 axis) => Rotation.Look(way, Vector3.Cross(way, axis));

    /// <summary>Moves the foot back on the ground, then forward in the air, with the heel lifted first and the toe landing last.</summary>
    private static Vector3 Stride(Gait gait, float phase, out float tip)
    {
        phase -= MathF.Floor(phase);
        if (phase < gait.Standing)
        {
            var stood = phase / gait.Standing;
            tip = 22 * Math.Max(0, stood - 0.75f) * 4;
            return new(0, gait.Lift * 0.35f * Math.Max(0, stood - 0.75f) * 4, gait.Stride * (0.5f - stood));
        }

        var carried = (phase - gait.Standing) / (1 - gait.Standing);
        var eased = carried * carried * (3 - 2 * carried);
        tip = float.Lerp(22, -14, eased) * (1 - MathF.Pow(carried, 6));
        return new(0, gait.Lift * (MathF.Sin(carried * MathF.PI) + 0.35f * (1 - eased)), gait.Stride * (eased - 0.5f));
    }

    /// <summary>Interpolates smoothly between the keyframes of a movement.</summary>
    private static Vector3 Between(Movement movement, float time, Func<Pose, Vector3> value)
    {
        var keys = movement.Keys;
        if (keys.Count == 0)
            return default;
        if (keys.Count == 1)
            return value(keys[0]);
        var next = keys.FindIndex(key => key.Time > time);
        if (next < 0)
            next = keys.Count;
        var (t0, v0) = At(next - 2);
        var (t1, v1) = At(next - 1);
        var (t2, v2) = At(next);
        var (t3, v3) = At(next + 1);
        if (t2 - t1 < 1e-5f)
            return v1;
        float t = Math.Clamp((time - t1) / (t2 - t1), 0, 1), length = t2 - t1;
        var leaving = (v2 - v0) / Math.Max(t2 - t0, 1e-5f) * length;
        var arriving = (v3 - v1) / Math.Max(t3 - t1, 1e-5f) * length;
        // At local extremes the slope is 0, so that the movement does not overshoot.
        for (var axis = 0; axis < 3; axis++)
        {
            if ((v1[axis] - v0[axis]) * (v2[axis] - v1[axis]) <= 0)
                leaving[axis] = 0;
            if ((v2[axis] - v1[axis]) * (v3[axis] - v2[axis]) <= 0)
                arriving[axis] = 0;
        }

        float tt = t * t, ttt = tt * t;
        return v1 * (2 * ttt - 3 * tt + 1) + leaving * (ttt - 2 * tt + t) + v2 * (3 * tt - 2 * ttt) + arriving * (ttt - tt);

        (float, Vector3) At(int index)
        {
            if (movement.Loops)
            {
                var round = (int)MathF.Floor((float)index / keys.Count);
                var key = keys[index - round * keys.Count];
                return (key.Time + round * movement.Length, value(key));
            }

            var near = keys[Math.Clamp(index, 0, keys.Count - 1)];
            return (near.Time, value(near));
        }
    }
}
