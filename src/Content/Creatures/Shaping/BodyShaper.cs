namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>
/// Generates meshes from a body's definition: one for skin, fur, hard parts and cloth, one for the outline, and one for the eyes.
/// </summary>
public static class BodyShaper
{
    /// <summary>Number of the skin's triangles on the map, before it is simplified.</summary>
    private const int CoarseTriangles = 5000;

    /// <param name="coarse">For the map and for shadows: less fur and no small parts.</param>
    public static ShapedBody Shape(Body body, bool coarse = false)
    {
        BodyMesh mesh = new(), outline = new(), eyes = new();
        var (softBody, cell) = coarse ? CoarseSoftBody(body) : (SoftBodyOf(body, body.Cell), body.Cell);
        if (softBody.Parts.Length > 0)
        {
            var skin = new SkinShaper(body, softBody, cell);
            skin.AddTo(mesh, cutsColors: !coarse);
            skin.AddOutlineTo(outline, simplifies: !coarse);
            Fur.Grow(skin.Samples, softBody, cell, mesh, outline);
        }

        var hardParts = new HardParts(body, softBody, coarse, mesh, outline);
        foreach (var part in body.Parts)
        {
            if (part.Kind == PartKind.Eye)
                AddEye(body, part, eyes);
            else
                hardParts.Add(part);
        }

        foreach (var membrane in body.Membranes)
            Cloth.Add(body, membrane, coarse, mesh);
        return new(mesh.Build(body), outline.Build(body, withMarks: false), eyes.Count > 0 ? eyes.Build(body) : null);
    }

    internal static int BoneOf(this Body body, Part part) => body.IndexOf(part.Bone ?? part.On!);

    /// <summary>Parts that are too thin for the grid are thickened. Otherwise they would have gaps.</summary>
    private static SoftBody SoftBodyOf(Body body, float cell)
    {
        var least = cell * 0.66f;
        var rows = body.Parts
            .Where(part => part.Kind is PartKind.Soft or PartKind.Hollow && part.From > 0)
            .Where(part => cell <= body.Cell || part.Bone is not null || part.From > cell * 0.45f)
            .Select(part => part.Kind == PartKind.Hollow ? part : part with
            {
                From = Math.Max(part.From, least),
                To = Math.Max(part.To, least),
            });
        return new(rows.Select(part => (part, body.BoneOf(part)))) { Roughness = body.Roughness };
    }

    private static (SoftBody SoftBody, float Cell) CoarseSoftBody(Body body)
    {
        var cell = body.Cell * 2.5f;
        var softBody = SoftBodyOf(body, cell);
        if (softBody.Parts.Length == 0)
            return (softBody, cell);
        cell *= MathF.Sqrt(SurfaceNet.Cover(softBody, cell).Triangles.Length / 3f / CoarseTriangles);
        return (SoftBodyOf(body, cell), cell);
    }

    /// <summary>
    /// Adds a quad large enough for the halo. The shader draws the eye on it. Uv is in eye radii, with x pointing away from the nose.
    /// </summary>
    private static void AddEye(Body body, Part part, BodyMesh eyes)
    {
        const float Reach = 5.5f;
        var side = part.Head.X < 0 ? -1 : 1;
        var (sin, cos) = MathF.SinCos(part.Head.X == 0 ? 0 : 0.3f);
        Vector3 normal = new(sin * side, 0, cos), outward = new(cos * side, 0, -sin);
        var marks = new Vector4(part.From * body.Size, MathF.Tan(part.Frown * MathF.PI / 180), part.IsRound ? 1 : 0, part.IsBright ? 1 : 0);
        var first = eyes.Count;
        foreach (var uv in (ReadOnlySpan<Vector2>)[new(-Reach, -Reach), new(-Reach, Reach), new(Reach, Reach), new(Reach, -Reach)])
        {
            var at = part.Head + (outward * uv.X + Vector3.UnitY * uv.Y) * part.From;
            eyes.AddAsItIs(new(at, normal, part.Color, BoneWeight.Single(body.BoneOf(part)), marks, uv));
        }

        eyes.Triangle(first, first + 1, first + 2);
        eyes.Triangle(first, first + 2, first + 3);
    }
}
