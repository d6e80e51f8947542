/*
 * Scatters locks over the skin samples and models each as a closed body of five vertices and six
 * triangles. Grow picks roots in a repeatable shuffled order, asks HairAt for the hair length and
 * direction of the nearest part, and passes accepted roots to AddLock. AddLock writes to the mesh
 * first and then derives the outline from the triangles it has just added.
 */
namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// Generates fur from a few wide strands that lie along the body part. They are shaded like the skin below, so that they appear as one
/// surface.
/// </summary>
internal static class Fur
{
    private const float MinLength = 0.035f;

    public static void Grow(BodyMesh.Corner[] skin, SoftBody softBody, float cell, BodyMesh mesh, BodyMesh outline)
    {
        var roots = new List<Vector3>();
        foreach (var i in Enumerable.Range(0, skin.Length).OrderBy(i => Noise.At(i, 7, 1)))
        {
            var root = skin[i];
            var (hair, flow) = HairAt(softBody, root.Position);
            // Spacing follows the hair: with a cell of 0.01 and hair of 0.1 it is 0.042, and below
            // a hair length of about 0.052 the cell decides.
            var apart = Math.Max(cell * 2.2f, hair * 0.42f);
            if (hair < MinLength || root.Marks.X > 0.45f || roots.Exists(other => Vector3.DistanceSquared(other, root.Position) < apart * apart))
                continue;
            roots.Add(root.Position);
            var length = (hair * 1.2f + 0.03f) * (0.75f + 0.5f * Noise.At(i, 3, 5));
            var combed = flow * 0.8f + new Vector3(0, -0.2f - hair * 3, 0)
                + new Vector3(Noise.At(i, 1, 2) - 0.5f, 0, Noise.At(i, 3, 2) - 0.5f) * 0.3f;
            // Removes the share that points into the skin. With the lift of 0.5 below, the
            // direction then leans outwards and cannot have length 0.
            combed -= root.Normal * Math.Min(Vector3.Dot(combed, root.Normal), 0);
            AddLock(root, Vector3.Normalize(combed + root.Normal * 0.5f), length, apart * 0.62f, mesh, outline);
        }
    }

    private static (float Length, Vector3 Flow) HairAt(SoftBody softBody, Vector3 point)
    {
        var nearest = float.MaxValue;
        var length = 0f;
        var flow = Vector3.Zero;
        foreach (ref readonly var part in softBody.Parts.AsSpan())
        {
            var distance = part.Distance(point);
            if (part.IsHollow || distance >= nearest)
                continue;
            nearest = distance;
            length = part.Hair;
            flow = part.PerLength2 > 0 ? Vector3.Normalize(part.Along) : Vector3.Zero;
        }

        // Fur always points towards the tail, regardless of the direction of the body part.
        return (length, flow.Z > 0.3f ? -flow : flow);
    }

    private static void AddLock(BodyMesh.Corner root, Vector3 direction, float length, float width, BodyMesh mesh, BodyMesh outline)
    {
        var side = Vector3.Cross(direction, root.Normal);
        // A lock along the normal has no usable side vector.
        if (side.LengthSquared() < 1e-4f)
            return;
        side = Vector3.Normalize(side);
        var up = Vector3.Cross(side, direction);
        // The foot is set back and sunk below the root, so that the lock emerges from the skin.
        Vector3 start = root.Position - direction * length * 0.25f - root.Normal * width * 0.3f,
            middle = root.Position + direction * length * 0.3f;
        var firstIndex = mesh.IndexCount;
        int At(Vector3 point, Vector3 lean) =>
            mesh.Add(root with { Position = point, Normal = Vector3.Normalize(root.Normal + lean), Marks = root.Marks with { Y = 0, W = 0 } });

        int foot = At(start, default), tip = At(root.Position + direction * length + root.Normal * length * 0.08f, default);
        int[] ring = [At(middle - side * width, side * -0.35f), At(middle + up * width * 0.55f, default),
            At(middle + side * width, side * 0.35f)];
        // The center lies inside the ring, so that outward points away from the lock for each of
        // the three sides, including the underside.
        var center = middle + up * width * 0.18f;
        for (var i = 0; i < 3; i++)
        {
            int a = ring[i], b = ring[(i + 1) % 3];
            var outward = (mesh[a].Position + mesh[b].Position) / 2 - center;
            mesh.Triangle(foot, a, b, outward);
            mesh.Triangle(tip, a, b, outward);
        }

        // The outline has no width at the buried foot.
        outline.AddOutlineOf(mesh, firstIndex, point => point == start ? 0 : 0.6f);
    }
}
