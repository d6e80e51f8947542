/*
 * Builds one plant mesh out of parts that add coloured vertices and triangles to a shared mesh
 * builder, until Build turns them into a mesh. Branch and Leaf are the basic shapes: Arch and Root
 * chain branches, while Pair, Rosette, Blossom, Tuft and Strand place leaves; Bell and Ball use
 * the builder's lathe and sphere. The parts also share one random generator, so the order of calls
 * matters: an extra Arch, Rosette, Bell or Strand changes the random values of those after it.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Generates a plant from stems, leaves and flowers. Colours are given in pairs: at the root and at the tip.</summary>
internal sealed class PlantBuilder(int seed)
{
    /// <summary>The alpha value of glowing colours. See the shader "Leaves".</summary>
    private const float Glowing = 0.6f;

    /// <summary>
    /// Its colour and transform stay set between calls, so a part sets its own colour before it
    /// adds vertices.
    /// </summary>
    private readonly MeshBuilder builder = new();
    private readonly Random chance = new(seed);

    public Mesh Build(string name) => builder.Build(name);

    /// <summary>Adds a stem that leans outwards. Returns its curve from 0 at the ground to 1 at the tip.</summary>
    public Func<float, Vector3> Arch(float direction, float height, float reach, string color)
    {
        // Adds up to half a radian, so stems with the same requested direction still spread. The
        // returned curve includes this turn.
        direction += chance.NextSingle() * 0.5f;
        var (sin, cos) = MathF.SinCos(direction);
        // The stem rises fast and is level at the tip, while the outward lean grows with the
        // square of t. Halfway, it has 0.6875 of its height but only a quarter of its reach.
        Vector3 Way(float t) => new(sin * (0.03f + reach * t * t), height * (1.5f * t - 0.5f * t * t * t), cos * (0.03f + reach * t * t));
        for (var i = 0; i < 6; i++)
            Branch(Way(i / 6f), Way((i + 1) / 6f), 0.0085f - i * 0.0008f, color);
        return Way;
    }

    /// <summary>
    /// Adds a four-sided tube without end caps that narrows to 80% at its end. The two points must
    /// differ, or the direction is not a number.
    /// </summary>
    public void Branch(Vector3 from, Vector3 to, float radius, string color)
    {
        builder.Color = Color.FromHex(color).WithAlpha(0);
        var along = Vector3.Normalize(to - from);
        // A nearly vertical branch takes the X axis as helper, because its cross product with Y
        // would be close to zero.
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX)) * radius;
        var across = Vector3.Cross(along, side);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            // Here "next" is the sine of the following corner, not a position.
            var (next, nextCos) = MathF.SinCos((i + 1) * MathF.PI / 2);
            Vector3 a = side * cos + across * sin, b = side * nextCos + across * next;
            // The triangles count on from this index, so the four vertices must be added in a row.
            var first = builder.Add(from + a, a);
            builder.Add(to + a * 0.8f, a);
            builder.Add(to + b * 0.8f, b);
            builder.Add(from + b, b);
            builder.Triangle(first, first + 1, first + 2);
            builder.Triangle(first, first + 2, first + 3);
        }
    }

    /// <summary>
    /// The point "toward" only gives the direction; the size comes from "length". The width is a
    /// fraction of the length, measured from the middle to one edge.
    /// </summary>
    public void Leaf(Vector3 root, Vector3 toward, float length, string low, string high, float width = 0.2f, float alpha = 1)
    {
        // The small offset avoids normalizing zero when both points are equal; such a leaf points
        // straight up.
        var along = Vector3.Normalize(toward - root + new Vector3(0, 1e-4f, 0));
        // For a vertical leaf the cross product is zero, and the offset makes the side the X axis.
        var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitY) + new Vector3(1e-4f, 0, 0));
        var normal = Vector3.Normalize(Vector3.Cross(side, along));
        normal = normal.Y < 0 ? -normal : normal;
        // Two halves with a slight fold along the middle.
        var dark = Color.FromHex(low).WithAlpha(alpha);
        var light = Color.FromHex(high).WithAlpha(alpha);
        foreach (var half in (ReadOnlySpan<float>)[-1, 1])
        {
            var tilt = Vector3.Normalize(normal - side * half * 0.5f);
            builder.Color = dark;
            var a = builder.Add(root, tilt);
            builder.Color = Color.Lerp(dark, light, 0.6f);
            // The edge is raised a little above the middle line, which makes the fold. With length
            // 1 and width 0.2 the leaf is 0.4 wide here.
            var b = builder.Add(root + along * length * 0.45f + side * half * length * width + normal * length * 0.05f, tilt);
            var d = builder.Add(root + along * length * 0.5f, tilt);
            builder.Color = light;
            // The tip droops straight down by 12% of the length, whichever way the leaf points.
            var c = builder.Add(root + along * length - Vector3.UnitY * length * 0.12f, tilt);
            builder.Triangle(a, b, d);
            builder.Triangle(b, c, d);
        }
    }

    /// <summary>Adds two opposite leaves on a stem.</summary>
    public void Pair(Vector3 at, Vector3 next, float length, string low, string high, float turn = 0)
    {
        var along = Vector3.Normalize(next - at + new Vector3(0, 1e-4f, 0));
        var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitY) + new Vector3(1e-4f, 0, 0));
        // Turns the pair around the stem, in radians; a quarter turn between neighbouring pairs
        // sets them crosswise.
        side = Vector3.Transform(side, Quaternion.CreateFromAxisAngle(along, turn));
        Leaf(at, at + side + along * 0.5f, length, low, high);
        Leaf(at, at - side + along * 0.5f, length, low, high);
    }

    /// <summary>Adds leaves around the base.</summary>
    public void Rosette(int leaves, float length, float rise, string low, string high, bool isSpiny = false)
    {
        for (var i = 0; i < leaves; i++)
        {
            // The golden angle, about 137.5 degrees, puts each leaf into a gap between earlier
            // ones, whatever their number.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var root = new Vector3(sin, 0, cos) * 0.02f;
            Leaf(root, root + new Vector3(sin, rise + 0.3f * chance.NextSingle(), cos), length * (0.8f + 0.4f * chance.NextSingle()), low,
                high, isSpiny ? 0.11f : 0.2f);
        }
    }

    /// <summary>Adds a flower that hangs down.</summary>
    public void Bell(Vector3 at, float size, string low, string high, bool glows = false)
    {
        // The flower is scaled, tilted by at most 0.15 radians and then moved. Its top is at 1.2
        // times the size, so it ends about 0.15 times the size below the given point.
        builder.Transform =
            Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(
                0.3f * (chance.NextSingle() - 0.5f)) * Matrix4x4.CreateTranslation(at - new Vector3(0, size * 1.35f, 0));
        builder.Color = Color.FromHex(high).WithAlpha(glows ? Glowing : 1);
        builder.Lathe([new(0.78f, 0), new(0.56f, 0.22f), new(0.52f, 0.6f)], 7);
        builder.Color = Color.FromHex(low);
        // Starts with the last point of the rim, so that the two colours meet without a gap.
        builder.Lathe([new(0.52f, 0.6f), new(0.34f, 1), new(0, 1.2f)], 7);
        // Without this reset, parts added later would also be scaled and moved.
        builder.Transform = Matrix4x4.Identity;
    }

    /// <summary>Adds an open flower that faces up.</summary>
    public void Blossom(Vector3 at, int petals, float size, string low, string high)
    {
        for (var i = 0; i < petals; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / petals);
            Leaf(at, at + new Vector3(sin, 0.45f, cos), size, low, high, 0.42f);
        }
    }

    public void Ball(Vector3 at, float radius, string color, bool glows = false)
    {
        builder.Color = Color.FromHex(color).WithAlpha(glows ? Glowing : 1);
        builder.Sphere(at, radius, 9);
    }

    public void Tuft(Vector3 at, int hairs, float length, string low, string high)
    {
        for (var i = 0; i < hairs; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // The square root spreads the hairs evenly instead of crowding them in the middle.
            // With 16 hairs, hair 0 stands upright and hair 4 leans by 0.4.
            var spread = MathF.Sqrt((float)i / hairs) * 0.8f;
            Leaf(at, at + new Vector3(sin * spread, 1, cos * spread), length, low, high, 0.06f);
        }
    }

    public void Root(float direction, float reach, string color, bool glows)
    {
        var (sin, cos) = MathF.SinCos(direction);
        var before = new Vector3(0, 0.07f, 0);
        for (var i = 1; i <= 4; i++)
        {
            // The height goes from 0.07 over about 0.050, 0.052 and 0.029 to 0.009, so the root's
            // centre line stays just above the ground.
            var next = new Vector3(sin * reach * i / 4, 0.07f * MathF.Sin(i * 0.8f) * (1 - i / 5f) + 0.01f, cos * reach * i / 4);
            Branch(before, next, 0.03f - i * 0.006f, color);
            if (glows)
                Ball(Vector3.Lerp(before, next, 0.5f), 0.024f - i * 0.004f, color, true);
            before = next;
        }
    }

    /// <summary>Adds a hanging strand that sways.</summary>
    public void Strand(Vector3 from, float length, string low, string high)
    {
        for (var i = 0; i < 5; i++)
        {
            // Leaves start every fifth of the length but are 0.34 of it long, so they overlap and
            // the last one hangs below the given length.
            var at = from - new Vector3(0, length * i / 5, 0);
            var aside = new Vector3(chance.NextSingle() - 0.5f, 0, chance.NextSingle() - 0.5f) * 0.5f;
            Leaf(at, at - Vector3.UnitY + aside, length * 0.34f, low, high, 0.13f);
        }
    }
}
