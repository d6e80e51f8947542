using System.Runtime.InteropServices;

namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>Turns a body's table into one mesh: soft skin, hard parts, hair; painted, and bound to its bones.</summary>
public sealed class BodyShaper
{
    private readonly Body body;
    private readonly Flesh flesh;
    private readonly float cell;
    private readonly List<Vertex> vertices = [];
    private readonly List<BoneWeight> weights = [];
    private readonly List<int> indices = [];

    private BodyShaper(Body body, float coarseness)
    {
        this.body = body;
        // Thin legs need small cells, however far away they are.
        var thinnest = body.Parts.Where(part => part is { Bone: not null, From: > 0 }).Select(part => Math.Min(part.From, part.To)).DefaultIfEmpty(1).Min();
        cell = Math.Clamp(thinnest * 1.5f, body.Cell, body.Cell * coarseness);
        flesh = new(body.Parts.Where(part => part.Kind is PartKind.Flesh or PartKind.Hollow && part.From > 0).Select(part => (part, BoneOf(part)))) { Roughness = body.Roughness };
    }

    /// <param name="coarseness">1 for pictures from near by; 2 has a quarter of the triangles.</param>
    public static Mesh Shape(Body body, float coarseness = 1)
    {
        var shaper = new BodyShaper(body, coarseness);
        shaper.AddSkin();
        if (coarseness < 1.5f)
            shaper.AddHair();
        foreach (var part in body.Parts)
        {
            if (part.Kind == PartKind.Horn)
                shaper.AddHorn(part);
            else if (part.Kind == PartKind.Ball)
                shaper.AddBall(part);
            else if (part.Kind == PartKind.Plate)
                shaper.AddPlate(part);
            else if (part.Kind == PartKind.Turned)
                shaper.AddTurned(part);
        }

        foreach (var membrane in body.Membranes)
            shaper.AddMembrane(membrane);
        foreach (ref var vertex in CollectionsMarshal.AsSpan(shaper.vertices))
            vertex.Position *= body.Size;
        var mesh = new Mesh(body.Name, [.. shaper.vertices], [.. shaper.indices]);
        mesh.SetBones([.. shaper.weights], [.. body.Bones.Select(bone => new MeshBone(bone.Name, bone.Parent, Matrix4x4.CreateTranslation(-bone.Head)))]);
        return mesh;
    }

    private int BoneOf(Part part) => body.IndexOf(part.Bone ?? part.On!);

    private void AddSkin()
    {
        if (flesh.Lumps.Length == 0)
            return;
        var (corners, triangles) = SurfaceNet.Cover(flesh, cell);
        var skin = new Vertex[corners.Length];
        var bound = new BoneWeight[corners.Length];
        Parallel.For(0, (corners.Length + 255) / 256, chunk =>
        {
            var binder = new SkinBinder(body, flesh);
            var room = new Flesh.Lump[flesh.Lumps.Length];
            for (var i = chunk * 256; i < Math.Min(corners.Length, chunk * 256 + 256); i++)
            {
                var near = flesh.Near(corners[i], 0.2f, room);
                var normal = flesh.Outward(corners[i], cell * 0.6f, near);
                bound[i] = binder.Bind(corners[i]);
                skin[i] = new(corners[i], normal, default, Paint(corners[i], normal, near));
            }
        });
        vertices.AddRange(skin);
        weights.AddRange(bound);
        indices.AddRange(triangles);
    }

    /// <summary>
    /// Painted as a miniature is: the colours of the rows run into each other, folds are dark, edges are light, the belly is
    /// paler than the back.
    /// </summary>
    private uint Paint(Vector3 point, Vector3 normal, ReadOnlySpan<Flesh.Lump> near)
    {
        var color = Vector3.Zero;
        float dullness = 0, sum = 0;
        foreach (ref readonly var lump in near)
        {
            var distance = Math.Max(lump.Distance(point), -0.02f) + 0.02f;
            if (lump.IsHollow && distance > 0.03f)
                continue;
            var weight = MathF.Exp(-distance / (lump.IsHollow ? 0.012f : 0.014f));
            color += lump.Color * weight;
            dullness += lump.Dullness * weight;
            sum += weight;
        }

        color /= Math.Max(sum, 1e-12f);
        dullness /= Math.Max(sum, 1e-12f);

        if (body.Pattern is { } pattern)
            color = Vector3.Lerp(color, new(pattern.Color.R, pattern.Color.G, pattern.Color.B), Strength(pattern, point, normal));
        if (body.BellyColor is { } belly)
            color = Vector3.Lerp(color, new(belly.R, belly.G, belly.B), Math.Clamp(-normal.Y * 0.9f - 0.1f, 0, 0.75f));

        float open = 0;
        for (var step = 1; step <= 4; step++)
        {
            var reach = step * step * 0.011f + 0.008f;
            open += Math.Clamp(flesh.Distance(point + normal * reach, near) / reach, 0, 1) * 0.25f;
        }

        // Positive where the skin bulges, negative in folds.
        float bulge = 0, ring = cell * 1.6f;
        var side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var across = Vector3.Cross(normal, side);
        bulge += flesh.Distance(point + side * ring, near) + flesh.Distance(point - side * ring, near);
        bulge += flesh.Distance(point + across * ring, near) + flesh.Distance(point - across * ring, near);
        bulge = Math.Clamp(bulge / ring, -1, 1);
        var light = (0.3f + 0.7f * open) * (1 + bulge * 0.45f);
        color *= light;
        return new Color(color.X, color.Y, color.Z, dullness).ToBytes();
    }

    private static float Strength(SkinPattern pattern, Vector3 point, Vector3 normal)
    {
        var back = Math.Clamp(normal.Y * 0.8f + 0.6f, 0, 1);
        var chance = Noise.Smooth(point * pattern.Frequency);
        return pattern.Strength * back * pattern.Kind switch
        {
            PatternKind.Stripes => Step(0.1f, 0.5f, MathF.Sin(point.Z * pattern.Frequency * 2.2f + chance * 3.5f)),
            PatternKind.Spots => Step(0.62f, 0.7f, chance),
            _ => Step(0.42f, 0.66f, chance * 0.7f + Noise.Smooth(point * pattern.Frequency * 2.7f) * 0.3f),
        };

        static float Step(float from, float to, float value)
        {
            value = Math.Clamp((value - from) / (to - from), 0, 1);
            return value * value * (3 - 2 * value);
        }
    }

    /// <summary>Locks of hair stand on the skin and lie along the part they grow on.</summary>
    private void AddHair()
    {
        var skin = vertices.Count;
        for (var i = 0; i < skin; i++)
        {
            var root = vertices[i];
            float length = 0, nearest = float.MaxValue;
            var flow = Vector3.Zero;
            foreach (ref readonly var lump in flesh.Lumps.AsSpan())
            {
                var distance = lump.Distance(root.Position);
                if (lump.IsHollow || distance >= nearest)
                    continue;
                (nearest, length) = (distance, lump.Hair);
                flow = lump.PerLength2 > 0 ? Vector3.Normalize(lump.Along) : Vector3.Zero;
            }

            var chance = Noise.At(i, 7, 1);
            if (length <= 0 || chance > 0.42f)
                continue;
            length *= 0.55f + 0.9f * Noise.At(i, 3, 5);
            var direction = Vector3.Normalize(root.Normal * 0.45f + flow * 0.8f + new Vector3(0, -0.25f - length * 4, 0) + (new Vector3(Noise.At(i, 1, 2), Noise.At(i, 2, 2), Noise.At(i, 3, 2)) - new Vector3(0.5f)) * 0.5f);
            AddLock(root, weights[i], direction, length);
        }
    }

    private void AddLock(in Vertex root, BoneWeight bound, Vector3 direction, float length)
    {
        var side = Vector3.Cross(direction, root.Normal);
        if (side.LengthSquared() < 1e-6f)
            return;
        side = Vector3.Normalize(side) * MathF.Min(length * 0.22f, cell * 0.9f);
        var rise = root.Normal * cell * 0.25f;
        var start = root.Position - root.Normal * cell * 0.3f;
        var color = Color.FromBytes(root.Color);
        uint dark = (color * 0.7f).ToBytes(), light = (color * 1.15f).ToBytes();
        var first = vertices.Count;
        vertices.Add(new(start - side, Vector3.Normalize(root.Normal - side * 0.5f), default, dark));
        vertices.Add(new(start + side, Vector3.Normalize(root.Normal + side * 0.5f), default, dark));
        vertices.Add(new(start + rise * 3, root.Normal, default, color.ToBytes()));
        vertices.Add(new(root.Position + direction * length, root.Normal, default, light));
        for (var i = 0; i < 4; i++)
            weights.Add(bound);
        AddOutward(first, first + 2, first + 3, root.Normal);
        AddOutward(first + 2, first + 1, first + 3, root.Normal);
        AddOutward(first + 1, first, first + 3, -root.Normal);
    }

    private void AddOutward(int a, int b, int c, Vector3 outward)
    {
        var normal = Vector3.Cross(vertices[b].Position - vertices[a].Position, vertices[c].Position - vertices[a].Position);
        if (Vector3.Dot(normal, outward) < 0)
            (b, c) = (c, b);
        indices.AddRange([a, b, c]);
    }

    private void AddHorn(Part part)
    {
        const int Rings = 7, Sides = 7;
        var bound = BoneWeight.Single(BoneOf(part));
        var middle = (part.Head + part.Tail) / 2 + part.Bend;
        Vector3 Way(float t) => Vector3.Lerp(Vector3.Lerp(part.Head, middle, t), Vector3.Lerp(middle, part.Tail, t), t);
        Vector3 At(float t) => part.IsLaidOn ? flesh.Onto(Way(t), cell) : Way(t);
        var first = vertices.Count;
        for (var ring = 0; ring <= Rings; ring++)
        {
            var t = (float)ring / Rings;
            var along = Vector3.Normalize(At(Math.Min(t + 0.05f, 1)) - At(Math.Max(t - 0.05f, 0)));
            var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitZ));
            var up = Vector3.Cross(side, along);
            var radius = part.From + (part.To - part.From) * t;
            // Growth rings, darker at the root and light at the tip.
            var color = part.Color * (0.55f + 0.6f * t + (ring % 2 == 0 ? 0 : -0.06f));
            for (var i = 0; i < Sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
                var outward = side * cos + up * sin;
                vertices.Add(new(At(t) + outward * part.Squash * radius, outward, default, (color with { A = part.Dullness }).ToBytes()));
                weights.Add(bound);
            }
        }

        CloseTube(first, Rings, Sides);
    }

    private void CloseTube(int first, int rings, int sides)
    {
        for (var ring = 0; ring < rings; ring++)
            for (var i = 0; i < sides; i++)
            {
                int a = first + ring * sides + i, b = first + ring * sides + (i + 1) % sides;
                AddOutward(a, b, a + sides, vertices[a].Normal + vertices[b].Normal);
                AddOutward(b, b + sides, a + sides, vertices[a].Normal + vertices[b].Normal);
            }
    }

    /// <summary>Patches between neighbouring bones, seen from both sides; their outer rim hangs inwards or in rags.</summary>
    private void AddMembrane(Membrane membrane)
    {
        const int Across = 6, Down = 8;
        var grid = new int[(Across + 1) * (Down + 1)];
        for (var rib = 0; rib + 1 < membrane.Bones.Length; rib++)
        {
            int a = body.IndexOf(membrane.Bones[rib]), b = body.IndexOf(membrane.Bones[rib + 1]);
            var (left, right) = (body.Bones[a], body.Bones[b]);
            var outward = Vector3.Normalize(Vector3.Cross(left.Tail - left.Head + right.Tail - right.Head, right.Head + right.Tail - left.Head - left.Tail) + new Vector3(0, 1e-5f, 0));
            foreach (var side in (ReadOnlySpan<float>)[1, -1])
            {
                for (var i = 0; i <= Across; i++)
                    for (var k = 0; k <= Down; k++)
                    {
                        float u = (float)i / Across, v = (float)k / Down, middle = 4 * u * (1 - u);
                        var rag = membrane.Ragged * (Noise.At(i + rib * Across, 5, 9) * 0.35f + (i % 2) * 0.2f);
                        v *= 1 - (0.16f * middle * (1 - membrane.Ragged) + rag) * v;
                        var at = Vector3.Lerp(Vector3.Lerp(left.Head, left.Tail, v), Vector3.Lerp(right.Head, right.Tail, v), u) / body.Size;
                        var fold = MathF.Sin((u + rib) * 9) * 0.3f;
                        var normal = Vector3.Normalize(outward + Vector3.Normalize(right.Tail - left.Tail + new Vector3(1e-5f)) * fold) * side;
                        var shade = 0.72f + 0.4f * v - 0.2f * middle + 0.12f * (Noise.At(i + rib * 31, k, 3) - 0.5f);
                        grid[i * (Down + 1) + k] = vertices.Count;
                        vertices.Add(new(at, normal, new(u, v), (membrane.Color * shade).ToBytes()));
                        var share = (byte)(255 * u * u * (3 - 2 * u));
                        weights.Add(new() { Bone0 = (ushort)a, Bone1 = (ushort)b, Weight0 = (byte)(255 - share), Weight1 = share });
                    }

                for (var i = 0; i < Across; i++)
                    for (var k = 0; k < Down; k++)
                    {
                        var corner = i * (Down + 1) + k;
                        AddOutward(grid[corner], grid[corner + 1], grid[corner + Down + 2], outward * side);
                        AddOutward(grid[corner], grid[corner + Down + 2], grid[corner + Down + 1], outward * side);
                    }
            }
        }
    }

    private void AddBall(Part part)
    {
        var builder = new MeshBuilder { Color = part.Color with { A = part.Dullness }, Transform = Matrix4x4.CreateScale(part.Squash) * Matrix4x4.CreateTranslation(part.Head) };
        builder.Sphere(Vector3.Zero, part.From, 12);
        Append(builder, BoneOf(part));
    }

    /// <summary>A slab with bevelled rims; its squash gives its shape across.</summary>
    private void AddPlate(Part part)
    {
        var along = part.Tail - part.Head;
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        if (along.LengthSquared() > 1e-8f)
        {
            y = Vector3.Normalize(along);
            x = Vector3.Normalize(Vector3.Cross(y, MathF.Abs(y.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX));
            z = Vector3.Cross(x, y);
        }

        var builder = new MeshBuilder
        {
            Color = part.Color with { A = part.Dullness },
            Transform = new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, part.Head.X, part.Head.Y, part.Head.Z, 1),
        };
        float length = along.Length(), bevel = Math.Min(Math.Min(part.From, part.To) * 0.25f, length * 0.3f);
        if (part.IsRound)
        {
            builder.Transform = Matrix4x4.CreateScale(part.Squash) * builder.Transform;
            // Rings of their own at the rims keep them crisp.
            builder.Lathe([new(0, 0), new(part.From - bevel, 0), new(part.From - bevel, 0), new(part.From, bevel), new(part.From, bevel),
                new(part.To, length - bevel), new(part.To, length - bevel), new(Math.Max(part.To - bevel, 0), length), new(Math.Max(part.To - bevel, 0), length), new(0, length)], 18);
        }
        else
            builder.Slab([(0, part.From - bevel), (bevel, part.From), (length - bevel, part.To), (length, Math.Max(part.To - bevel, 0.0005f))], part.Squash.X, part.Squash.Z);
        Append(builder, BoneOf(part));
    }

    private void AddTurned(Part part)
    {
        var builder = new MeshBuilder { Color = part.Color with { A = part.Dullness }, Transform = Matrix4x4.CreateScale(part.Squash) * Matrix4x4.CreateTranslation(part.Head) };
        builder.Lathe(part.Profile, 24);
        Append(builder, BoneOf(part));
    }

    private void Append(MeshBuilder builder, int bone)
    {
        var mesh = builder.Build("");
        var first = vertices.Count;
        vertices.AddRange(mesh.Vertices);
        for (var i = 0; i < mesh.Vertices.Length; i++)
            weights.Add(BoneWeight.Single(bone));
        foreach (var index in mesh.Indices)
            indices.Add(first + index);
    }
}
