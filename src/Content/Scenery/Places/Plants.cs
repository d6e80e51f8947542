/*
 * Builds the vegetation of a location from randomly varied parts. Foliage is made of flat,
 * camera-facing fans in the builder's Land mesh, thin plants and toadstools go into Details, and
 * wood consists of tubes. Tree and DeadTree first call Trunk, whose returned function gives points
 * on the stem from which clumps and boughs then grow. The builder remembers the placement set by
 * At: Trunk leaves it at the plant's foot, so code that already works with positions in the
 * location resets it with At(default).
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Extension methods that place plants.</summary>
internal static class Plants
{
    private static readonly Color Bark = Color.FromHex("6E523C");
    private static readonly Color DeadWood = Color.FromHex("4A4048");

    /// <summary>Three fans of leaves. Each is smaller, higher, closer and lighter than the one behind it.</summary>
    public static void Clump(this PlaceBuilder place, Vector3 at, float radius, Color color, float light = 1)
    {
        // Leaves get larger with distance from the origin, so far clumps need fewer points. With
        // radius 1 at 10 m, a leaf is 0.22 m and the three fans get 23, 19 and 13 points.
        var leaf = 0.09f + at.Length() * 0.013f;
        foreach (var (size, tone, rise) in (ReadOnlySpan<(float, float, float)>)[(1, 0, 0), (0.84f, 0.38f, 0.15f), (0.56f, 0.82f, 0.32f)])
        {
            var points = Math.Clamp((int)(radius * size * 5.2f / leaf), 7, 34);
            var middle = new Vector2(place.Range(-0.6f, 0.6f) * rise, rise) * radius;
            var phase = place.Range(0, 6);
            var tint = Color.Lerp(color, new(color.R * 1.25f, color.G * 1.12f, color.B * 0.8f), tone);
            int Corner(float step, float reach, float droop)
            {
                var angle = step * MathF.Tau / points;
                // The sines have 3 and 5 whole waves per turn, so the lobed outline meets itself
                // again after a full turn.
                var lobes = radius * size * (1 + 0.12f * MathF.Sin(angle * 3 + phase) + 0.08f * MathF.Sin(angle * 5 - phase));
                var (sin, cos) = MathF.SinCos(angle);
                var offset = new Vector2(sin * lobes, cos * lobes * 0.6f)
                    + new Vector2(sin, cos - droop) * reach * Math.Min(leaf, radius * 0.4f);
                return place.Land.Corner(at, middle + offset, tint, tone * light, 0.02f + reach * 0.012f, rise * 0.5f);
            }

            // The hub must be added first and nothing else before CloseFan, which joins all
            // vertices after the hub in their order. The rim alternates between a notch pulled
            // inwards and a drooping leaf tip pushed outwards.
            var hub = place.Land.Corner(at, middle, tint, tone * light, 0.02f, rise * 0.5f);
            for (var i = 0; i < points; i++)
            {
                Corner(i, -0.2f, 0);
                Corner(i + 0.5f + place.Range(-0.15f, 0.15f), place.Range(0.35f, 0.85f), 0.7f);
            }

            place.Land.CloseFan(hub);
        }
    }

    /// <param name="lean">Horizontal offset of the crown along x, in metres.</param>
    public static void Tree(this PlaceBuilder place, Vector3 at, float height, Color leaves, float lean = 0, float crown = 1)
    {
        const int LowerClumps = 5;
        var trunk = place.Trunk(at, height * 0.66f, height * 0.036f, lean, reachesIntoCrown: true);
        for (var i = 0; i < 10; i++)
        {
            var level = i / 9f;
            // Turning by 137.5° each time keeps clumps from lining up. With a crown of 1, their
            // distance shrinks from 0.27 to 0.07 of the height, before the random factor, while
            // they rise from 0.59 to 0.95 of it; this rounds off the top.
            var aside = Angles.Direction(i * 137.5f + at.X * 40) * height * crown * (0.27f - 0.2f * level * level) * place.Range(0.7f, 1.1f);
            var clump = trunk(1) + aside + Vector3.UnitY * height * (level * 0.36f - 0.07f);
            // A branch towards the viewer or away would look like a stump.
            var isAcross = MathF.Abs(Vector3.Dot(aside, Vector3.Normalize(at))) < aside.Length() * 0.75f;
            // The limit of 0.75 leaves branches that are more than about 41° off the line of
            // sight. Higher ones start further up the trunk, from 0.58 to 0.94 of it, and are
            // thinner.
            if (isAcross && i < LowerClumps)
                place.Limb(trunk(0.58f + i * 0.09f), clump, height * (0.016f - i * 0.0013f));
            place.Clump(clump, height * crown * place.Range(0.13f, 0.17f), leaves * place.Range(0.88f, 1.08f), 0.65f + 0.35f * level);
        }

        // The shaded inside of the crown, and leaves in front of the trunk's end.
        place.WithOwnDice((int)(at.X * 100), () =>
        {
            // Points away from the origin, where a tree must not stand because its direction is
            // normalised. Adding it puts the three dark clumps behind the trunk; subtracting it
            // puts the last one in front.
            var away = Vector3.Normalize(at) * height;
            for (var i = 0; i < 3; i++)
                place.Clump(trunk(1.12f + i * 0.14f) + Vector3.UnitX * (i - 1) * height * crown * 0.1f + away * 0.06f,
                    height * crown * 0.2f, leaves * 0.85f, 0.42f);
            place.Clump(trunk(1.08f) - away * 0.07f, height * crown * 0.14f, leaves * 0.95f, 0.7f);
        });
    }

    /// <param name="reachesIntoCrown">Whether the trunk tapers to a point above its height, instead of ending there.</param>
    /// <returns>The trunk's middle at a height relative to its own.</returns>
    public static Func<float, Vector3> Trunk(this PlaceBuilder place, Vector3 at, float height, float radius, float lean = 0, Color? bark = null,
        bool reachesIntoCrown = false)
    {
        var sway = place.Range(-1, 1) * radius;
        var color = bark ?? Bark * place.Range(0.85f, 1.1f);
        // The lean is quadratic below the top and linear from there on. Both give 1 at level 1, so
        // a trunk that continues into the crown has no kink sideways by a jump.
        Vector3 Middle(float level) =>
            new(lean * (level < 1 ? level * level : 0.3f + 0.7f * level) + sway * MathF.Sin(level * 6), height * level, 0);
        Vector4 Ring(float level, float width) => new(Middle(level), radius * width);
        // The point at level 1.35 is at 0.89 of a tree's height, since Tree makes its trunk 0.66
        // as high as the whole; the clumps around it reach higher.
        Vector4[] end = reachesIntoCrown ? [Ring(0.95f, 0.58f), Ring(1.15f, 0.38f), Ring(1.35f, 0.05f)] : [Ring(1, 0.5f)];
        place.At(at).Tube(color, 8, [Ring(0, 1.5f), Ring(0.05f, 1.15f), Ring(0.16f, 1), Ring(0.4f, 0.9f), Ring(0.7f, 0.76f), .. end]);
        if (at.Length() < 13)
            for (var root = 0; root < 5; root++)
            {
                // Each root turns by less than 40° within its own 72°, so two never coincide. It
                // ends 3 cm below the ground, and its coordinates are relative to the placement
                // set above.
                var way = Angles.Direction(root * 72 + place.Range(0, 40)) * radius;
                place.Tube(color, 5, new(way * 0.5f + Vector3.UnitY * radius * 2.2f, radius * 0.4f),
                    new(way * 1.2f + Vector3.UnitY * radius * 0.5f, radius * 0.4f),
                    new(way * 2.8f - Vector3.UnitY * 0.03f, radius * 0.1f));
            }

        // The foot is added here because callers need positions in the location, while Middle is
        // relative to the placement.
        return level => at + Middle(level);
    }

    /// <summary>Adds a branch that tapers and curves upwards.</summary>
    /// <param name="from">The middle of what it grows from, so that its end is hidden inside.</param>
    public static void Limb(this PlaceBuilder place, Vector3 from, Vector3 to, float radius)
    {
        // The factor t * (1 - t) is 0 at both ends and 0.25 halfway. The branch thus meets both
        // points exactly and hangs 0.15 of its length below the straight line in the middle.
        var sag = Vector3.UnitY * (to - from).Length() * 0.6f;
        Vector4 Ring(float t, float width) => new(Vector3.Lerp(from, to, t) - sag * t * (1 - t), radius * width);
        place.At(default).Tube(Bark * 0.9f, 6, Ring(0, 1), Ring(0.2f, 0.95f), Ring(0.45f, 0.75f), Ring(0.72f, 0.5f), Ring(1, 0.12f));
    }

    /// <summary>
    /// Four boughs start at the top of a short trunk or slightly below, on alternating sides, the
    /// lower ones spreading wider. Within 14 m each becomes 15 tubes, further away 7.
    /// </summary>
    public static void DeadTree(this PlaceBuilder place, Vector3 at, float height, float lean)
    {
        var top = place.Trunk(at, height * 0.45f, height * 0.045f, lean * 0.4f, DeadWood)(1);
        // The top already includes the foot's position, which would be added twice if Trunk's
        // placement were still in force.
        place.At(default);
        for (var i = 0; i < 4; i++)
            Grow(top - Vector3.UnitY * height * 0.04f * i, Vector3.Normalize(new(lean * 0.4f + (i % 2 - 0.5f) * (0.6f + i * 0.6f), 1,
                place.Range(-0.5f, 0.5f))), height * 0.26f, height * 0.02f, at.Length() < 14 ? 3 : 2);

        // Adds a bent bough, then two thinner ones growing from it, until no forks are left and it
        // ends in a point.
        void Grow(Vector3 from, Vector3 way, float length, float radius, int forks)
        {
            Vector3 Jitter() => new(place.Range(-1, 1), place.Range(-0.6f, 0.7f), place.Range(-0.7f, 0.7f));
            var to = from + way * length;
            var knee = from + (way * 0.5f + Jitter() * 0.14f) * length;
            place.Tube(DeadWood, 4, new(from, radius), new(knee, radius * 0.8f), new(to, forks == 0 ? 0.002f : radius * 0.62f));
            if (forks == 0)
                return;
            // Continues with the radius at which this bough ends. The other fork starts at the
            // knee when forks is odd; its factor of 0.5 is less than the 0.8 there, so its end is
            // hidden inside.
            Grow(to, Vector3.Normalize(way + Jitter() * 0.7f), length * 0.75f, radius * 0.62f, forks - 1);
            Grow(forks % 2 == 0 ? to : knee, Vector3.Normalize(way + Jitter() * 1.2f), length * 0.62f, radius * 0.5f, forks - 1);
        }
    }

    public static void Bush(this PlaceBuilder place, Vector3 at, float size, Color leaves)
    {
        // The middle clump is the highest and lightest; the three around it, 120° apart, widen the
        // bush near the ground.
        place.Clump(at + new Vector3(0, size * 0.55f, 0), size * 0.7f, leaves, 0.9f);
        foreach (var turn in (ReadOnlySpan<float>)[80, 200, 320])
            place.Clump(at + Angles.Direction(turn) * size * 0.6f + Vector3.UnitY * size * 0.22f, size * 0.55f, leaves * 0.92f, 0.7f);
    }

    /// <summary>Wide blades of grass that lean outwards. They are bright within the lit area.</summary>
    public static void Tuft(this PlaceBuilder place, Vector3 at, float height, Color color, int blades = 7, float spread = 1)
    {
        // This is 1 up to half the size of an ellipse of 1.8 by 2.6 m and falls to 0 at one and a
        // half times its size, for example 2.7 m to the side of its centre.
        var pool = Math.Clamp(1.5f - new Vector2(at.X / 1.8f, (at.Z - PlaceLook.Pool.Z) / 2.6f).Length(), 0, 1);
        // Outside the pool, brightness rises with distance and stays at 0.55 from about 9 m on.
        var own = Math.Max(pool, Math.Min(at.Length() * 0.06f, 0.55f)) * place.Range(0.7f, 1.1f);
        for (var i = 0; i < blades; i++)
        {
            // Goes from −0.86 to 0.86 for 7 blades. The outer ones are shorter and lean outwards.
            var side = (i + 0.5f) / blades * 2 - 1;
            float tall = height * place.Range(0.6f, 1.1f) * (1 - 0.3f * side * side), half = 0.012f + Math.Min(height, 0.35f) * 0.05f;
            float foot = side * height * 0.3f * spread, lean = (side * 0.55f + place.Range(-0.2f, 0.2f)) * tall * spread;
            // Bend and sway grow with the square of the height, so the foot stays in place. The
            // last argument spreads the blades over three depths, 4 mm apart, where they overlap.
            int Corner(float x, float up) => place.Details.Corner(at, new(foot + x + lean * up * up, tall * up), color * (0.72f + 0.45f * up),
                own * (0.55f + 0.5f * up + 0.15f * (i % 2)), up * up * tall * 0.07f, i % 3 * 0.004f);
            int a = Corner(-half, 0), b = Corner(half, 0), c = Corner(-half * 0.8f, 0.55f), d = Corner(half * 0.8f, 0.55f);
            place.Details.Triangle(a, c, b);
            place.Details.Triangle(b, c, d);
            // Others hardly stand out against the ground.
            if (height > 0.6f)
                place.Details.Tip(c, Corner(0, 1), d);
            else
                place.Details.Triangle(c, Corner(0, 1), d);
        }
    }

    public static void Flowers(this PlaceBuilder place, Vector3 at, Color stalks, Color petals)
    {
        // The blades end at about the height of the petals, which Blob draws nearer to the camera
        // than any blade.
        place.Tuft(at, 0.24f, stalks, 4);
        for (var i = 0; i < 3; i++)
            place.Blob(at, new((i - 1) * 0.075f, place.Range(0.15f, 0.27f)), new(0.03f, 0.024f), petals);
    }

    public static void Reeds(this PlaceBuilder place, Vector3 at, float height, Color color)
    {
        place.Tuft(at, height, color, 9, 0.5f);
        for (var i = 0; i < 2; i++)
        {
            var head = new Vector2(place.Range(-0.16f, 0.16f), place.Range(0.95f, 1.2f)) * height;
            int Corner(Vector2 offset, float sway) => place.Details.Corner(at, offset, color * 0.8f, 0.3f, sway);
            // The stalk reaches 1.16 times as high as the head's middle. Cutting off 0.14 leaves
            // 0.86 * 1.16, or about 1, so a blunted stalk ends behind the head.
            place.Details.Tip(Corner(new(-0.014f, 0), 0), Corner(head * 1.16f, head.Y * 0.07f), Corner(new(0.014f, 0), 0), cut: 0.14f);
            place.Blob(at, head, new(0.022f, 0.1f), Color.FromHex("6A4228"));
        }
    }

    public static void Fern(this PlaceBuilder place, Vector3 at, float size, Color color)
    {
        for (var frond = 0; frond < 7; frond++)
        {
            var side = (frond - 3) / 3.2f + place.Range(-0.1f, 0.1f);
            // The middle frond stands upright, and outer ones arch over: at t = 1, side 0 gives a
            // height of 1.05 and side 0.94 only 0.39, times the size.
            Vector2 Rib(float t) => new Vector2(side * t * (0.5f + 0.6f * t), t * (1.05f - side * side * t * 0.75f)) * size;
            for (var t = 0.15f; t < 1; t += 0.14f)
            {
                var along = Rib(t + 0.16f) - Rib(t);
                var across = Vector2.Normalize(new(along.Y, -along.X)) * size * 0.2f * (1.12f - t);
                int Corner(Vector2 offset) =>
                    place.Details.Corner(at, offset, color, 0.18f + 0.3f * t + frond % 2 * 0.15f, t * t * 0.025f, frond % 2 * 0.01f);
                // Each piece spans 0.17 of the rib but the loop advances by 0.14, so the pieces
                // overlap without gaps.
                int foot = Corner(Rib(t)), next = Corner(Rib(t + 0.17f));
                place.Details.Triangle(foot, Corner(Rib(t) + across + along * 0.9f), next);
                place.Details.Triangle(foot, next, Corner(Rib(t) - across + along * 0.9f));
            }
        }
    }

    public static void Toadstool(this PlaceBuilder place, Vector3 at, float size)
    {
        place.At(at, 0, size, place.Range(-14, 14))
            .Add(Color.FromHex("F0E4C8"), solid => solid.Lathe([new(0.2f, 0), new(0.13f, 0.7f)], 5), into: place.Details);
        // Uses the placement set for the stem, whose top at 0.7 is hidden in the cap that begins
        // at about 0.6.
        place.Add(Color.FromHex("F05A38"), solid =>
            solid.Lathe([new(0, 0.62f), new(0.55f, 0.6f), new(0.4f, 0.88f), new(0, 1)], 8), into: place.Details);
    }

    private static void Blob(this PlaceBuilder place, Vector3 at, Vector2 middle, Vector2 radii, Color color)
    {
        // Being 2 cm nearer than its centre, the blob covers the stalks and blades behind it.
        int Corner(Vector2 offset) => place.Details.Corner(at, middle + offset * radii, color, 0.8f, middle.Y * 0.07f, 0.02f);
        var hub = Corner(default);
        for (var i = 0; i < 6; i++)
            Corner(new(MathF.Sin(i * MathF.Tau / 6 + 0.5f), MathF.Cos(i * MathF.Tau / 6 + 0.5f)));
        place.Details.CloseFan(hub);
    }
}
