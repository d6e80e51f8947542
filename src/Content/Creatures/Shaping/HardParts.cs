/*
 * Turns one hard part at a time into triangles and appends them to the shared mesh and outline.
 * Add picks a shape method by kind, lets it fill a fresh MeshBuilder and copies the result with a
 * single bone weight. The colour's alpha carries the roughness, or Steel for blades. Horn and
 * Blade compute final positions themselves, while plates, balls and turned parts are built in
 * local coordinates and placed by the builder's transform. The outline is derived last, from the
 * triangles just added.
 */
namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>Generates the parts that are not blended into the soft body. Each belongs to one bone and has its own outline.</summary>
internal sealed class HardParts(Body body, SoftBody softBody, bool coarse, BodyMesh mesh, BodyMesh outline)
{
    /// <summary>The alpha value by which the shader recognises polished steel.</summary>
    private const float Steel = 0.2f;

    /// <summary>Cross-section of a blade: position from edge to edge, thickness, and brightness of the facet that starts there.</summary>
    private static readonly (float Across, float Thick, float Light)[] Facets =
        [(-1, 0, 1.2f), (-0.66f, 0.6f, 0.9f), (-0.16f, 1, 0.42f), (0, 0.7f, 0.66f), (0.16f, 1, 0.58f), (0.66f, 0.6f, 1), (1, 0, 0)];

    public void Add(Part part)
    {
        var size = Math.Max(part.From * 2, (part.Tail - part.Head).Length());
        // A body without soft parts keeps its small parts, as it may consist of little else. With
        // a cell of 0.01, the limit is 0.036.
        if (coarse && softBody.Parts.Length > 0 && part.Profile.Length == 0 && size < body.Cell * 3.6f)
            return;
        var builder = new MeshBuilder { Color = part.Color with { A = part.Roughness } };
        switch (part.Kind)
        {
            case PartKind.Horn: Horn(builder, part); break;
            case PartKind.Plate: Plate(builder, part); break;
            case PartKind.Blade: Blade(builder, part); break;
            case PartKind.Ball: Placed(builder, part).Sphere(Vector3.Zero, part.From, coarse ? 6 : 12); break;
            case PartKind.Turned: Placed(builder, part).Lathe(part.Profile, coarse ? 8 : 20); break;
            default: return;
        }

        var piece = builder.Build("");
        var first = mesh.Count;
        var firstIndex = mesh.IndexCount;
        var weight = BoneWeight.Single(body.BoneOf(part));
        foreach (var vertex in piece.Vertices)
            mesh.Add(new(vertex.Position, vertex.Normal, Color.FromBytes(vertex.Color), weight, new(part.IsBright ? -0.7f : 0, 0, 0, 0)));
        // The piece's indices start at 0, so they are moved behind the vertices that were already
        // in the mesh.
        for (var i = 0; i < piece.Indices.Length; i += 3)
            mesh.Triangle(first + piece.Indices[i], first + piece.Indices[i + 1], first + piece.Indices[i + 2]);
        // The size limit applies to horns as well as balls, because the whole pattern is evaluated
        // before the &&.
        var width = part.Kind is PartKind.Horn or PartKind.Ball && part.From < 0.012f ? 0.5f : 0.9f;
        if (part.Roughness > 0)
            outline.AddOutlineOf(mesh, firstIndex, _ => width);
    }

    private static MeshBuilder Placed(MeshBuilder builder, Part part)
    {
        // Scaling comes first, about the part's own origin, so that the squash does not move the
        // head.
        builder.Transform = Matrix4x4.CreateScale(part.Squash) * Matrix4x4.CreateTranslation(part.Head);
        return builder;
    }

    private void Horn(MeshBuilder builder, Part part)
    {
        var isBent = part.Bend != default || part.IsOnSkin;
        var (rings, sides) = coarse ? (isBent ? 2 : 1, 4) : (isBent ? 6 : 2, part.From < 0.012f ? 5 : 8);
        var middle = (part.Head + part.Tail) / 2 + part.Bend;
        // A quadratic curve with the shifted middle as its control point. It passes through half
        // of the bend: 0.04 moves the centre of the horn by 0.02.
        Vector3 Way(float t) => Vector3.Lerp(Vector3.Lerp(part.Head, middle, t), Vector3.Lerp(middle, part.Tail, t), t);
        Vector3 At(float t) => part.IsOnSkin ? softBody.Onto(Way(t), body.Cell) : Way(t);
        var side = Vector3.Cross(part.Tail - part.Head, new(0.02f, 0.6f, 0.8f));
        // An additional ring with a radius of 0 closes each end.
        for (var ring = -1; ring <= rings + 1; ring++)
        {
            var t = Math.Clamp((float)ring / rings, 0, 1);
            var along = Vector3.Normalize(At(Math.Min(t + 0.05f, 1)) - At(Math.Max(t - 0.05f, 0)));
            // Carrying the side over from the previous ring and removing its share along the horn
            // keeps the rings from twisting against each other.
            side = Vector3.Normalize(side - along * Vector3.Dot(side, along));
            var end = ring < 0 ? -1 : ring > rings ? 1 : 0;
            // The radius changes slowly at first: halfway along, it has covered 40% of the way
            // from From to To.
            var radius = float.Lerp(part.From, part.To, t * (0.6f + 0.4f * t));
            for (var i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                var outward = end != 0 ? along * end : side * cos + Vector3.Cross(along, side) * sin;
                // In a closing ring all points coincide, 0.6 radii beyond the end before the
                // squash, which gives the horn a short cap.
                builder.Add(At(t) + outward * part.Squash * radius * (end != 0 ? 0.6f : 1), outward);
                if (ring < 0 || coarse && end != 0)
                    continue;
                // Ring -1 takes up the first indices, so a and b lie in the previous ring and a +
                // sides is the vertex just added. With 5 sides, ring 1 and i = 4 give 9, 5 and 14.
                int a = ring * sides + i, b = ring * sides + (i + 1) % sides;
                // Next to a closing ring, one triangle of each pair would have no area and is
                // skipped.
                if (ring > 0)
                    builder.Triangle(a, b, a + sides);
                if (end == 0)
                    builder.Triangle(b, b + sides, a + sides);
            }
        }
    }

    /// <summary>A slab with bevelled edges. Its squash defines its cross-section.</summary>
    private void Plate(MeshBuilder builder, Part part)
    {
        var along = part.Tail - part.Head;
        var y = Vector3.Normalize(along);
        // The helper axis is switched near z, where the cross product would vanish.
        var x = Vector3.Normalize(Vector3.Cross(y, MathF.Abs(y.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX));
        var z = Vector3.Cross(x, y);
        builder.Transform = new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, part.Head.X, part.Head.Y, part.Head.Z, 1);
        // The limit of 0.3 of the length keeps the bevels from overlapping: radii of 0.1 and 0.08
        // and a length of 0.05 give 0.015, and thus heights of 0, 0.015, 0.035 and 0.05.
        float length = along.Length(), bevel = Math.Min(Math.Min(part.From, part.To) * 0.25f, length * 0.3f);
        if (!part.IsRound)
        {
            builder.Slab([(0, part.From - bevel), (bevel, part.From), (length - bevel, part.To), (length, part.To - bevel)], part.Squash.X,
                part.Squash.Z);
            return;
        }

        // The squash acts on the plate's own axes, before it is turned and moved.
        builder.Transform = Matrix4x4.CreateScale(part.Squash) * builder.Transform;
        // Duplicated points keep the edges sharp.
        builder.Lathe([new(0, 0), new(part.From, 0), new(part.From, 0), new(part.To, length), new(part.To, length), new(0, length)],
            coarse ? 7 : 16);
    }

    /// <summary>The bend moves the tip sideways; the squash along z increases the thickness.</summary>
    private static void Blade(MeshBuilder builder, Part part)
    {
        // The profile needs at least one ring. The bend reaches its full size at the height of the
        // last one.
        var length = part.Profile[^1].Y;
        foreach (var face in (ReadOnlySpan<float>)[-1, 1])
            for (var facet = 0; facet + 1 < Facets.Length; facet++)
                for (var level = 0; level + 1 < part.Profile.Length; level++)
                {
                    builder.Color = (part.Color * Facets[facet].Light) with { A = Steel };
                    // Each quad has its own four vertices, so that the brightness changes abruptly
                    // between facets.
                    var first = builder.VertexCount;
                    foreach (var (f, l) in (ReadOnlySpan<(int, int)>)[(facet, level), (facet, level + 1), (facet + 1, level + 1),
                        (facet + 1, level)])
                    {
                        var half = part.Profile[l].X;
                        var height = part.Profile[l].Y;
                        // Reversing x together with z turns the second face by 180 degrees around
                        // the blade's axis, which keeps the same triangle order valid for both.
                        var across = new Vector3(Facets[f].Across * half * -face, height, face * Facets[f].Thick * half * 0.2f * part.Squash.Z);
                        // Halfway up, the blade has moved by a quarter of the bend.
                        builder.Add(part.Head + across + part.Bend * MathF.Pow(height / length, 2), new(0, 0, face));
                    }

                    builder.Triangle(first, first + 1, first + 2);
                    builder.Triangle(first, first + 2, first + 3);
                }
    }
}
