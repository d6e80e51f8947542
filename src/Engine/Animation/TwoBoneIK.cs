namespace MorvaneWorld.Engine.Animation;

/// <summary>Inverse kinematics for an arm or a leg.</summary>
public static class TwoBoneIK
{
    /// <summary>The position of the middle joint relative to the root, for an end at a given distance and direction.</summary>
    public static Vector3 Joint(Vector3 direction, Vector3 bendsTowards, float distance, float upperLength, float lowerLength)
    {
        var along = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);
        return direction * along + bendsTowards * MathF.Sqrt(Math.Max(0, upperLength * upperLength - along * along));
    }

    /// <summary>Turns two bones so that their end comes as near to a point as it can, with the joint on the side of another point.</summary>
    public static void Solve(Transform upper, Transform lower, Transform end, Vector3 target, Vector3 bendGoal)
    {
        var root = upper.Position;
        var upperLength = Vector3.Distance(root, lower.Position);
        var lowerLength = Vector3.Distance(lower.Position, end.Position);
        var way = target - root;
        var side = (bendGoal - root).Across(target - root);
        if (way.LengthSquared() < 1e-10f || side.LengthSquared() < 1e-10f)
            return;
        var distance = Math.Clamp(way.Length(), MathF.Abs(upperLength - lowerLength) + 0.001f, (upperLength + lowerLength) * 0.999f);
        var direction = Vector3.Normalize(way);
        var joint = Joint(direction, Vector3.Normalize(side), distance, upperLength, lowerLength);
        upper.Rotation = Angles.FromTo(lower.Position - root, joint) * upper.Rotation;
        lower.Rotation = Angles.FromTo(end.Position - lower.Position, direction * distance - joint) * lower.Rotation;
    }
}
