/*
 * Turns the soft body into coloured skin triangles and a matching outline. The constructor does
 * the groundwork: it covers the body with a surface net, computes colour, bone weights and marks
 * for each point in parallel, stores painted copies as Samples and simplifies the unpainted points
 * into corners and triangles. AddTo and AddOutlineTo then write these into meshes. Both use corner
 * indices without an offset, so each needs a mesh that is still empty.
 */
namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// Generates the skin of the soft parts. Each vertex has the colour of its nearest part, and triangles are split at colour borders.
/// </summary>
internal sealed class SkinShaper
{
    private readonly Body body;
    private readonly SoftBody softBody;
    private readonly float cell;
    private readonly BodyMesh.Corner[] corners;
    private readonly int[] triangles;
    private readonly SkinBinder borderBinder;

    public SkinShaper(Body body, SoftBody softBody, float cell)
    {
        this.body = body;
        this.softBody = softBody;
        this.cell = cell;
        borderBinder = new(body, softBody);
        (var points, triangles) = SurfaceNet.Cover(softBody, cell);
        var samples = new BodyMesh.Corner[points.Length];
        // Rounding up includes the last, partly filled chunk: 600 points make 3 chunks. Each chunk
        // has its own binder and room as scratch space and writes only its own range of samples.
        Parallel.For(0, (points.Length + 255) / 256, chunk =>
        {
            var binder = new SkinBinder(body, softBody);
            var room = new SoftBody.SoftPart[softBody.Parts.Length];
            for (var i = chunk * 256; i < Math.Min(points.Length, chunk * 256 + 256); i++)
            {
                var near = softBody.Near(points[i], 0.2f, room);
                var normal = softBody.Outward(points[i], cell * 0.7f, near);
                samples[i] = new(points[i], normal, ColorAt(points[i], near), binder.Bind(points[i]), MarksAt(points[i], normal, near));
            }
        });
        // Samples are painted, but the corners keep their raw marks, so that Border can mix them
        // before each side of a colour border is painted for its own colour.
        Samples = Array.ConvertAll(samples, sample => Painted(sample, sample.Color));
        (corners, triangles) = SkinSimplifier.Simplify(samples, triangles, cell);
    }

    /// <summary>Sample points on the skin, about one per cell.</summary>
    public BodyMesh.Corner[] Samples { get; }

    public void AddTo(BodyMesh mesh, bool cutsColors)
    {
        foreach (var corner in corners)
            mesh.Add(Painted(corner, corner.Color));
        for (var i = 0; i < triangles.Length; i += 3)
        {
            int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            bool ab = corners[a].Color == corners[b].Color, bc = corners[b].Color == corners[c].Color, ca = corners[c].Color == corners[a].Color;
            // The corner that differs comes first in CutOff, and the other two follow in the
            // triangle's own order to preserve its direction.
            if (!cutsColors || ab && bc)
                mesh.Triangle(a, b, c);
            else if (bc)
                CutOff(mesh, a, b, c);
            else if (ca)
                CutOff(mesh, b, c, a);
            else if (ab)
                CutOff(mesh, c, a, b);
            else
                SplitTriangle(mesh, a, b, c);
        }
    }

    /// <param name="simplifies">Whether to keep only the vertices that matter for the silhouette.</param>
    public void AddOutlineTo(BodyMesh outline, bool simplifies)
    {
        var (points, sides) = simplifies ? SkinSimplifier.Simplify(corners, triangles, cell, isOutline: true) : (corners, triangles);
        foreach (var point in points)
        {
            var noisy = BodyMesh.WithNoise(point);
            outline.AddAsItIs(noisy with { Uv = noisy.Uv with { X = 1 } });
        }

        for (var i = 0; i < sides.Length; i += 3)
            outline.Triangle(sides[i], sides[i + 2], sides[i + 1]);
    }

    /// <summary>Pattern and belly are only applied to the coat, which has the colour of the first bone.</summary>
    private BodyMesh.Corner Painted(BodyMesh.Corner corner, Color color)
    {
        // ColorAt copies a part's colour without mixing, so an exact comparison finds the coat.
        // Roughness does not count.
        var isCoat = new Vector3(color.R, color.G, color.B) == softBody.Parts[0].Color;
        return corner with { Color = color, Marks = isCoat ? corner.Marks : corner.Marks with { Z = 0, W = 0 } };
    }

    /// <summary>
    /// Cuts a triangle into the tip at the odd corner and a quad of two triangles. Both border
    /// points are added once per colour, since a shared vertex would blur the border.
    /// </summary>
    private void CutOff(BodyMesh mesh, int odd, int b, int c)
    {
        BodyMesh.Corner first = Border(odd, b), second = Border(odd, c);
        mesh.Triangle(odd, mesh.Add(Painted(first, corners[odd].Color)), mesh.Add(Painted(second, corners[odd].Color)));
        var start = mesh.Add(Painted(first, corners[b].Color));
        mesh.Triangle(start, b, c);
        mesh.Triangle(start, c, mesh.Add(Painted(second, corners[b].Color)));
    }

    /// <summary>
    /// Gives each corner a triangle in its own colour, and the one left in the middle the colour of
    /// a.
    /// </summary>
    private void SplitTriangle(BodyMesh mesh, int a, int b, int c)
    {
        BodyMesh.Corner ab = Border(a, b), bc = Border(b, c), ca = Border(c, a);
        foreach (var (corner, next, before) in (ReadOnlySpan<(int, BodyMesh.Corner, BodyMesh.Corner)>)[(a, ab, ca), (b, bc, ab), (c, ca, bc)])
            mesh.Triangle(corner, mesh.Add(Painted(next, corners[corner].Color)), mesh.Add(Painted(before, corners[corner].Color)));
        var color = corners[a].Color;
        mesh.Triangle(mesh.Add(Painted(ab, color)), mesh.Add(Painted(bc, color)), mesh.Add(Painted(ca, color)));
    }

    /// <summary>Returns the point of a colour change on an edge. The result is the same for both adjacent triangles.</summary>
    private BodyMesh.Corner Border(int a, int b)
    {
        // The smaller index comes first for either triangle, so both search from the same end and
        // leave no crack.
        var from = corners[Math.Min(a, b)];
        var to = corners[Math.Max(a, b)];
        // Bisects with steps of 0.25, 0.125 and 0.0625. The result lies between 0.0625 and 0.9375
        // and thus never on a corner.
        var share = 0.5f;
        for (var step = 0.25f; step > 0.05f; step /= 2)
            share += ColorAt(Vector3.Lerp(from.Position, to.Position, share), softBody.Parts) == from.Color ? step : -step;
        var at = Vector3.Lerp(from.Position, to.Position, share);
        var normal = Vector3.Lerp(from.Normal, to.Normal, share);
        // Opposite normals can cancel out, and a vector of length 0 cannot be normalized.
        normal = normal.LengthSquared() > 1e-6f ? Vector3.Normalize(normal) : from.Normal;
        return new(at, normal, from.Color, borderBinder.Bind(at), Vector4.Lerp(from.Marks, to.Marks, share));
    }

    private static Color ColorAt(Vector3 point, ReadOnlySpan<SoftBody.SoftPart> parts)
    {
        var nearest = float.MaxValue;
        var color = Color.White;
        foreach (ref readonly var part in parts)
        {
            // The surface of a cavity is deep inside the surrounding parts.
            var distance = part.Distance(point);
            // Near its surface, a cavity gets a lead of one metre over soft parts: with a blend of
            // 0.035 the limit is 0.0125, and a distance of 0.005 counts as -0.995. Farther away,
            // it has no say in the colour.
            if (part.IsHollow)
                distance = distance < part.Blend * 0.3f + 0.002f ? -1 + distance : float.MaxValue;
            if (distance < nearest)
            {
                nearest = distance;
                color = new(part.Color.X, part.Color.Y, part.Color.Z, part.Roughness);
            }
        }

        return color;
    }

    /// <summary>
    /// Computes how enclosed the point is (X), how sharp a fold it lies in (Y), the pattern (Z) and
    /// the belly (W).
    /// </summary>
    private Vector4 MarksAt(Vector3 point, Vector3 normal, ReadOnlySpan<SoftBody.SoftPart> near)
    {
        float open = 0;
        for (var step = 1; step <= 4; step++)
        {
            // Probes at 0.018, 0.042, 0.082 and 0.138 along the normal. Above flat skin the
            // distance about equals the reach, so the factor of 1.15 leaves some slack before a
            // slight hollow counts as enclosed.
            var reach = step * step * 0.008f + 0.01f;
            open += Math.Clamp(softBody.Distance(point + normal * reach, near) / reach * 1.15f, 0, 1) * 0.25f;
        }

        // In a fold, the surface is above the tangent plane on both sides.
        var side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var across = Vector3.Cross(normal, side);
        float fold = 0, ring = body.Cell * 1.3f, here = softBody.Distance(point, near);
        // The sum is positive if the distance falls towards both opposite sides, where the skin
        // rises. Ridges give negative values and stay at 0. The factor of 0.707 gives the
        // diagonals the same length.
        foreach (var way in (ReadOnlySpan<Vector3>)[side, across, (side + across) * 0.707f, (side - across) * 0.707f])
            fold = Math.Max(fold, (2 * here - softBody.Distance(point + way * ring, near) - softBody.Distance(point - way * ring, near)) / ring);
        // Folds are dropped when the cells are larger than the body's own. The belly value exceeds
        // 0.5 where normal.Y is below -0.45 and reaches 0.775 straight down.
        return new(1 - open, cell > body.Cell ? 0 : fold, PatternAt(point, normal), 0.5f - (normal.Y + 0.45f) * 0.5f);
    }

    /// <summary>Returns the pattern's value. It is visible above 0.5.</summary>
    private float PatternAt(Vector3 point, Vector3 normal)
    {
        if (body.Pattern is not { } pattern)
            return 0;
        var noise = Noise.Smooth(point * pattern.Frequency);
        // The share of normal.Y favours the back: facing straight down, stripes reach at most 0.46
        // and stay hidden, whereas facing up they vary around 0.56. Spots on a flank need noise
        // above 0.7.
        return pattern.Kind switch
        {
            PatternKind.Stripes => 0.36f + 0.3f * MathF.Sin((point.Z + point.Y * 0.8f) * pattern.Frequency * 6 + noise * 4) + 0.2f * normal.Y,
            PatternKind.Spots => noise - 0.2f + 0.06f * normal.Y,
            _ => 0.14f + 0.36f * noise + 0.12f * Noise.Smooth(point * pattern.Frequency * 3) + 0.36f * normal.Y,
        };
    }
}
