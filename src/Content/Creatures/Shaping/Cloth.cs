/*
 * Spans a membrane between consecutive bones, with one grid of vertices per gap and side. Add
 * walks the gaps and calls AddPatch twice, because the two sides need opposite normals and so
 * cannot share vertices. AddPatch derives positions, pleats and bone weights from u, across the
 * gap, and v, down the bones, and then joins the grid with triangles.
 */
namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>Generates a membrane: double-sided patches between neighbouring bones, whose outer edge hangs inwards or is torn.</summary>
internal static class Cloth
{
    public static void Add(Body body, Membrane membrane, bool coarse, BodyMesh mesh)
    {
        for (var rib = 0; rib + 1 < membrane.Bones.Length; rib++)
        {
            AddPatch(body, membrane, rib, 1, coarse, mesh);
            AddPatch(body, membrane, rib, -1, coarse, mesh);
        }
    }

    private static void AddPatch(Body body, Membrane membrane, int rib, float side, bool coarse, BodyMesh mesh)
    {
        var (across, down) = coarse ? (4, 2) : (8, 8);
        int a = body.IndexOf(membrane.Bones[rib]), b = body.IndexOf(membrane.Bones[rib + 1]);
        var left = body.Bones[a];
        var right = body.Bones[b];
        var width = right.Head + right.Tail - left.Head - left.Tail;
        // The tiny upward offset keeps the normalization from dividing by zero when bones and gap
        // are parallel.
        var outward = Vector3.Normalize(Vector3.Cross(left.Tail - left.Head + right.Tail - right.Head, width) + new Vector3(0, 1e-5f, 0));
        var first = mesh.Count;
        for (var i = 0; i <= across; i++)
            for (var k = 0; k <= down; k++)
            {
                float u = (float)i / across, v = (float)k / down, middle = 4 * u * (1 - u);
                var rag = membrane.Ragged
                    * (0.32f * (1 - MathF.Abs(MathF.Cos(u * MathF.Tau))) + 0.3f * middle * Noise.At(i / 2 + rib * 8, 5, 9));
                // The cut grows with v, so the edge at the heads stays put. Untorn cloth ends at
                // 0.8 of the bone length in the middle (u = 0.5) and reaches the tails at u = 0
                // and 1.
                v *= 1 - (0.2f * middle * (1 - membrane.Ragged) + rag) * v;
                var (pleat, slope) = MathF.SinCos(u * MathF.Tau);
                var at = Vector3.Lerp(Vector3.Lerp(left.Head, left.Tail, v), Vector3.Lerp(right.Head, right.Tail, v), u);
                // The sine is 0 at both bones, so adjacent patches meet. The width is twice the
                // gap between the bones' midpoints, so a pleat is up to 12% of that gap deep.
                at += outward * pleat * v * width.Length() * 0.06f;
                var normal = Vector3.Normalize(outward - Vector3.Normalize(width) * slope * 0.7f * v) * side;
                // Both weights sum to 255: u = 0.25 gives 39 and 216.
                var share = (byte)(255 * u * u * (3 - 2 * u));
                var weight = new BoneWeight { Bone0 = (ushort)a, Bone1 = (ushort)b, Weight0 = (byte)(255 - share), Weight1 = share };
                // A membrane has no outline mesh. Its edge is drawn as a fold.
                var isRim = k == down || i == 0 && rib == 0 || i == across && rib == membrane.Bones.Length - 2;
                mesh.Add(new(at / body.Size, normal, membrane.Color, weight, new(0, isRim && !coarse ? 0.4f : 0, 0, 0)));
            }

        for (var i = 0; i < across; i++)
            for (var k = 0; k < down; k++)
            {
                var corner = first + i * (down + 1) + k;
                mesh.Triangle(corner, corner + 1, corner + down + 2, outward * side);
                mesh.Triangle(corner, corner + down + 2, corner + down + 1, outward * side);
            }
    }
}
