namespace MorvaneWorld.Engine;

public static class Vectors
{
    /// <summary>The component of a vector along a direction.</summary>
    public static Vector3 Along(this Vector3 vector, Vector3 direction)
    {
        var length = direction.LengthSquared();
        return length < 1e-15f ? Vector3.Zero : direction * (Vector3.Dot(vector, direction) / length);
    }

    /// <summary>The projection of a vector onto the plane with this normal.</summary>
    public static Vector3 Across(this Vector3 vector, Vector3 normal) => vector - vector.Along(normal);

    /// <summary>Normalises both vectors and makes the second perpendicular to the first.</summary>
    public static void Orthonormalize(ref Vector3 first, ref Vector3 second)
    {
        first = Vector3.Normalize(first);
        second = Vector3.Normalize(second.Across(first));
    }

    public static Vector3 Flat(this Vector3 vector) => vector with { Y = 0f };
}
