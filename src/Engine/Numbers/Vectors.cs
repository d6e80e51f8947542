using System.Numerics;

namespace MorvaneWorld.Engine;

public static class Vectors
{
    /// <summary>The part of a vector that points along another.</summary>
    public static Vector3 Along(this Vector3 vector, Vector3 direction)
    {
        var length = direction.LengthSquared();
        return length < 1e-15f ? Vector3.Zero : direction * (Vector3.Dot(vector, direction) / length);
    }

    /// <summary>What is left of a vector on the plane that stands across a direction.</summary>
    public static Vector3 Across(this Vector3 vector, Vector3 normal) => vector - vector.Along(normal);

    /// <summary>Makes both of length 1, and turns the second until it stands across the first.</summary>
    public static void Orthonormalize(ref Vector3 first, ref Vector3 second)
    {
        first = Vector3.Normalize(first);
        second = Vector3.Normalize(second.Across(first));
    }

    public static Vector3 Flat(this Vector3 vector) => vector with { Y = 0f };
}
