/*
 * Turns a SoftBody into a triangle mesh in three stages. Fill samples the signed distance on a
 * regular grid, working in parallel over rows of blocks. Cover then places one vertex in each cell
 * with mixed signs and joins the four cells around each crossed grid edge with two triangles,
 * using cellCorner to get from a cell to its vertex. Last, the vertices are pulled onto the skin
 * in parallel, which changes positions only, so the triangle indices stay valid.
 */
namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// Generates the surface of a distance field (surface nets): a vertex in each cell that the surface crosses, and a face for each edge
/// between inside and outside. The vertices are then moved onto the exact surface, which removes artefacts of the grid.
/// </summary>
internal static class SurfaceNet
{
    /// <summary>
    /// Samples per side of a block; up to 512 samples share one selection of parts.
    /// </summary>
    private const int Block = 8;

    public static (Vector3[] Corners, int[] Triangles) Cover(SoftBody softBody, float cell)
    {
        var (min, max) = softBody.Bounds();
        // Two cells of margin here, and at least two beyond the maximum through the + 4 below,
        // keep the surface off the grid's border, where no faces are made. A size of 10.4 gives 14
        // samples, the last 2.6 cells past the maximum.
        min -= new Vector3(cell * 2);
        var size = (max - min) / cell;
        int nx = (int)size.X + 4, ny = (int)size.Y + 4, nz = (int)size.Z + 4;
        var field = new float[nx * ny * nz];
        Fill(softBody, field, min, cell, nx, ny, nz);

        var cellCorner = new int[field.Length];
        var corners = new List<Vector3>(16000);
        Span<float> values = stackalloc float[8];
        for (var z = 0; z < nz - 1; z++)
            for (var y = 0; y < ny - 1; y++)
                for (var x = 0; x < nx - 1; x++)
                {
                    var at = x + nx * (y + ny * z);
                    // Cells without a vertex are marked -1. AddFace never reads such a cell,
                    // because the four cells around a crossed edge all have mixed signs.
                    cellCorner[at] = -1;
                    var inside = 0;
                    for (var i = 0; i < 8; i++)
                    {
                        // Bits 0, 1 and 2 of i select the x, y and z side of the cell. Crossing
                        // relies on the same numbering.
                        values[i] = field[at + (i & 1) + nx * ((i >> 1 & 1) + ny * (i >> 2))];
                        if (values[i] < 0)
                            inside++;
                    }

                    if (inside is 0 or 8)
                        continue;
                    cellCorner[at] = corners.Count;
                    corners.Add(min + (new Vector3(x, y, z) + Crossing(values)) * cell);
                }

        var triangles = new List<int>(corners.Count * 6);
        // Starts at 1 because AddFace steps back to the previous cells, and stops early because
        // the next sample is read along each axis.
        for (var z = 1; z < nz - 1; z++)
            for (var y = 1; y < ny - 1; y++)
                for (var x = 1; x < nx - 1; x++)
                {
                    var at = x + nx * (y + ny * z);
                    var isInside = field[at] < 0;
                    // The two steps follow the edge's axis in cyclic order (x: y, z; y: z, x; z:
                    // x, y), which gives all three directions the same winding.
                    AddFace(triangles, cellCorner, isInside, field[at + 1] < 0, at, nx, nx * ny);
                    AddFace(triangles, cellCorner, isInside, field[at + nx] < 0, at, nx * ny, 1);
                    AddFace(triangles, cellCorner, isInside, field[at + nx * ny] < 0, at, 1, nx);
                }

        var skin = corners.ToArray();
        // Each chunk writes only its own 256 vertices and has its own buffer, so no lock is
        // needed. 600 vertices make three chunks, the last with 88.
        Parallel.For(0, (skin.Length + 255) / 256, chunk =>
        {
            var room = new SoftBody.SoftPart[softBody.Parts.Length];
            for (var i = chunk * 256; i < Math.Min(skin.Length, chunk * 256 + 256); i++)
            {
                // The parts are selected once for both rounds. A vertex moves at most 0.9 cells
                // per round and Outward probes 0.4 further, which stays within the reach of three
                // cells.
                var near = softBody.Near(skin[i], cell * 3, room);
                for (var round = 0; round < 2; round++)
                {
                    var distance = Math.Clamp(softBody.Distance(skin[i], near), -cell, cell);
                    skin[i] -= softBody.Outward(skin[i], cell * 0.4f, near) * distance * 0.9f;
                }
            }
        });
        return (skin, [.. triangles]);
    }

    /// <summary>Returns the average of all points at which the surface crosses an edge of the cell.</summary>
    private static Vector3 Crossing(ReadOnlySpan<float> values)
    {
        var sum = Vector3.Zero;
        var count = 0;
        for (var i = 0; i < 8; i++)
            for (var axis = 0; axis < 3; axis++)
            {
                // Setting a bit that is already set changes nothing, so each of the 12 edges is
                // visited once, from its lower end.
                var other = i | 1 << axis;
                if (other == i || values[i] < 0 == values[other] < 0)
                    continue;
                var place = new Vector3(i & 1, i >> 1 & 1, i >> 2);
                // Linear interpolation of the zero point: values -1 and 3 give -1 / -4 = 0.25. The
                // signs differ here, so the divisor is not zero.
                place[axis] = values[i] / (values[i] - values[other]);
                sum += place;
                count++;
            }

        // The count is at least 1, because the caller skips cells that are entirely inside or
        // outside.
        return sum / count;
    }

    private static void AddFace(List<int> triangles, int[] corners, bool here, bool there, int at, int stepA, int stepB)
    {
        if (here == there)
            return;
        int a = corners[at], b = corners[at - stepA], c = corners[at - stepA - stepB], d = corners[at - stepB];
        // Reverses the winding when the inside is at the far end of the edge, so that triangles
        // face outwards either way.
        if (!here)
            (b, d) = (d, b);
        triangles.AddRange([a, b, c, a, c, d]);
    }

    /// <summary>Most blocks are far from the surface, and are skipped after evaluating their centre.</summary>
    private static void Fill(SoftBody softBody, float[] field, Vector3 min, float cell, int nx, int ny, int nz)
    {
        int bx = (nx + Block - 1) / Block, by = (ny + Block - 1) / Block, bz = (nz + Block - 1) / Block;
        // Slightly more than half the diagonal of a block: 8 × 0.87 = 6.96 cells, against 6.93
        // from the centre to the farthest sample.
        var half = cell * Block * 0.87f;
        // A row is a line of blocks along x with its own y and z range, so threads write separate
        // samples.
        Parallel.For(0, by * bz, row =>
        {
            var near = new SoftBody.SoftPart[softBody.Parts.Length];
            int y0 = row % by * Block, z0 = row / by * Block;
            for (var x0 = 0; x0 < bx * Block; x0 += Block)
            {
                var middle = min + (new Vector3(x0, y0, z0) + new Vector3(Block / 2f)) * cell;
                var count = 0;
                var nearest = 1e3f;
                // Hollow parts are left out because they only remove material and cannot bring the
                // surface closer to an empty block.
                foreach (ref readonly var part in softBody.Parts.AsSpan())
                    if (!part.IsHollow)
                        nearest = Math.Min(nearest, part.Distance(middle));
                // Parts that are farther away than the nearest one plus the block's size and the blend width do not affect this block.
                var limit = Math.Max(nearest, 0) + half * 2;
                // Beyond this distance no parts are selected, and the whole block gets the
                // centre's positive distance, which creates no crossing.
                if (nearest < half * 1.6f + 0.06f)
                    foreach (ref readonly var part in softBody.Parts.AsSpan())
                        if (part.Distance(middle) < limit + part.Blend)
                            near[count++] = part;
                var parts = near.AsSpan(0, count);
                for (var z = z0; z < Math.Min(z0 + Block, nz); z++)
                    for (var y = y0; y < Math.Min(y0 + Block, ny); y++)
                        for (var x = x0; x < Math.Min(x0 + Block, nx); x++)
                            field[x + nx * (y + ny * z)] = count == 0 ? nearest : softBody.Distance(min + new Vector3(x, y, z) * cell, parts);
            }
        });
    }
}
