/*
 * Adds single props to a PlaceBuilder. At sets position, turn, size and tilt for the solids that
 * follow, until the next At replaces them; place.Range varies the shapes. Lantern and Shaft also
 * write to place.Lights, whose corners take a position in the place and an offset rather than
 * using that frame. LampPost ends by calling Lantern, which sets a frame of its own, so a caller
 * that adds more parts afterwards has to call At again.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Extension methods that place props and lights.</summary>
internal static class Furniture
{
    private static readonly Color Wood = Color.FromHex("96704C");
    private static readonly Color Iron = Color.FromHex("34323C");
    private static readonly Color Granite = Color.FromHex("A4A4A8");

    /// <summary>Minimum angle in degrees between the line of sight and the sides of a gravestone.</summary>
    private const float EdgeAngle = 14;

    /// <summary>
    /// Three rings of six corners, each ring turned 24° from the one below, are closed by a fan at
    /// the top.
    /// </summary>
    public static void Stone(this PlaceBuilder place, Vector3 at, float size)
    {
        const int Sides = 6;
        var rings = new Vector3[3, Sides];
        // Ring 2 lies at twice 0.34 to 0.46, so at most at 0.92. That is the height of the closing
        // point, which therefore never sinks below the ring.
        for (var ring = 0; ring < 3; ring++)
            for (var i = 0; i < Sides; i++)
                rings[ring, i] = Angles.Direction((i + ring * 0.4f) * 60) * place.Range(0.8f, 1.15f) * (ring == 2 ? 0.55f : 1)
                    + Vector3.UnitY * ring * place.Range(0.34f, 0.46f);
        // Stones smaller than 0.2 go into Details instead of Land.
        place.At(at, place.Range(0, 360), size).Add(Granite * place.Range(0.8f, 1.05f), solid =>
        {
            for (var i = 0; i < Sides; i++)
            {
                var next = (i + 1) % Sides;
                solid.Quad(rings[0, i], rings[0, next], rings[1, next], rings[1, i]);
                solid.Quad(rings[1, i], rings[1, next], rings[2, next], rings[2, i]);
                solid.Triangle(rings[2, i], rings[2, next], new(0, 0.92f, 0));
            }
        }, into: size < 0.2f ? place.Details : place.Land);
    }

    public static void Fence(this PlaceBuilder place, Vector3 from, Vector3 to)
    {
        // Counts the gaps, so there is one post more. A length of 5 gives 3 gaps of 1.67 and 4
        // posts. The ends must be at least 1.4 apart, because the loop divides by this number.
        var posts = (int)((to - from).Length() / 1.4f);
        Vector3 before = default;
        for (var i = 0; i <= posts; i++)
        {
            var at = Vector3.Lerp(from, to, (float)i / posts) + new Vector3(0, place.Range(-0.07f, 0.07f), 0);
            place.At(at, 20, 1, place.Range(-6, 6)).Add(Wood, solid => solid.Slab([(-0.1f, 0.06f), (1.05f, 0.055f), (1.16f, 0.01f)], 1, 1));
            // The first post has no predecessor to connect to. The frame is only a lift from the
            // origin, so both post positions can be used as they are, and the rails follow the
            // posts' random heights.
            if (i > 0)
                foreach (var height in (ReadOnlySpan<float>)[0.42f, 0.84f])
                    place.At(Vector3.UnitY * height).Beam(Wood * 0.95f, before, at, 0.05f);
            before = at;
        }
    }

    public static void Railing(this PlaceBuilder place, Vector3 from, Vector3 to)
    {
        // The loop leaves out both ends, where the granite posts stand. A length of 3 gives 11
        // gaps and 10 bars; below 0.52 only rails and posts remain.
        var bars = (int)((to - from).Length() / 0.26f);
        for (var i = 1; i < bars; i++)
            place.At(Vector3.Lerp(from, to, (float)i / bars), 0, 1, place.Range(-2, 2))
                .Tube(Iron, 3, new(0, 0, 0, 0.02f), new(0, 1.5f, 0, 0.02f), new(0, 1.54f, 0, 0.05f), new(0, 1.76f, 0, 0));
        foreach (var height in (ReadOnlySpan<float>)[0.3f, 1.3f])
            place.At(Vector3.UnitY * height).Beam(Iron, from, to, 0.03f);
        foreach (var end in (ReadOnlySpan<Vector3>)[from, to])
            place.At(end).Add(Granite * 0.9f, solid =>
                solid.Slab([(0, 0.22f), (1.8f, 0.2f), (1.82f, 0.28f), (1.94f, 0.28f), (2.3f, 0.01f)], 1, 1));
    }

    /// <summary>
    /// The remainder of kind by 3 selects the shape: 0 a rounded top, 1 a pointed one, 2 a cross.
    /// </summary>
    public static void Grave(this PlaceBuilder place, Vector3 at, int kind, float size = 1)
    {
        var stone = Granite * place.Range(0.8f, 1.05f);
        // Stones further from the origin along x than along z get a quarter turn, before the
        // random 25° either way.
        var turn = place.Range(-25, 25) + (MathF.Abs(at.X) > MathF.Abs(at.Z) ? 90 : 0);
        // A bright side that is seen from its edge would be a dashed line.
        var fromEdge = MathF.IEEERemainder(turn - MathF.Atan2(at.X, at.Z) / Rotation.Radians, 90);
        // The remainder lies between −45 and 45, the signed angle to the nearest side. At 5 the
        // turn grows by 9, at −5 it shrinks by 9, so that both end 14° away. The line of sight is
        // taken to run through the place's origin.
        if (MathF.Abs(fromEdge) < EdgeAngle)
            turn += MathF.CopySign(EdgeAngle, fromEdge) - fromEdge;
        place.At(at, turn, size, place.Range(-9, 9));
        place.Box(stone * 0.85f, new(0, 0.03f, 0), new(0.7f, 0.2f, 0.32f));
        if (kind % 3 == 2)
        {
            // In one piece, because an edge between post and arms would be a broken line.
            place.Board(stone, 0, 0.13f, new(-0.1f, 0), new(-0.076f, 0.85f), new(-0.36f, 0.82f), new(-0.36f, 1.04f), new(-0.07f, 1),
                new(-0.11f, 1.3f), new(0, 1.3f), new(0.11f, 1.3f), new(0.07f, 1), new(0.36f, 1.04f), new(0.36f, 0.82f), new(0.076f, 0.85f),
                new(0.1f, 0));
            return;
        }

        // Right half of the top, from the shoulder upwards.
        Vector2[] half = kind % 3 == 0
            ? [new(0.28f, 0.66f), new(0.24f, 0.8f), new(0.13f, 0.9f)] : [new(0.3f, 0.74f), new(0.2f, 0.78f), new(0.02f, 1.02f)];
        // The mirrored half runs up the left and the reversed one down the right, which makes one
        // outline that does not cross itself.
        place.Board(stone, 0, 0.14f, [new(-0.26f, 0), .. half.Select(point => point with { X = -point.X }), .. half.Reverse(), new(0.26f, 0)]);
        // At 0.15 the strips are deeper than the stone's 0.14, so they stand out on both faces.
        // The middle one is shorter.
        for (var line = 0; line < 3; line++)
            place.Box(stone * 0.55f, new(0, 0.62f - line * 0.11f, 0), new(0.32f - line % 2 * 0.1f, 0.03f, 0.15f));
    }

    /// <summary>
    /// Height has to exceed 0.52, or the shaft's profile would turn back below its third point.
    /// </summary>
    public static void LampPost(this PlaceBuilder place, Vector3 at, float height = 2.5f)
    {
        place.At(at).Add(Iron, solid =>
            solid.Lathe([new(0.12f, 0), new(0.1f, 0.3f), new(0.05f, 0.42f), new(0.03f, height - 0.1f), new(0.08f, height)], 6));
        place.Lantern(at + Vector3.UnitY * height);
    }

    /// <param name="at">Position of its base.</param>
    public static void Lantern(this PlaceBuilder place, Vector3 at, float size = 1)
    {
        place.At(at, 20, size).Add(Color.FromHex("D8D0A8"), solid => solid.Slab([(0.02f, 0.085f), (0.36f, 0.135f)], 1, 1), glow: 1);
        place.Add(Iron, solid => solid.Slab([(0.36f, 0.18f), (0.48f, 0.05f), (0.6f, 0.005f)], 1, 1));
        place.Box(Iron, default, new(0.21f, 0.04f, 0.21f));
        // The bars slope outwards just over the glass, whose half width grows from 0.085 to 0.135.
        foreach (var corner in (ReadOnlySpan<Vector3>)[new(1, 0, 1), new(1, 0, -1), new(-1, 0, 1), new(-1, 0, -1)])
            place.Beam(Iron, corner * 0.087f, corner * 0.137f + Vector3.UnitY * 0.36f, 0.013f);

        // In place coordinates, which At does not scale, so size has to be applied here and to the
        // rim of the glow.
        var flame = at + Vector3.UnitY * 0.2f * size;
        place.Lamps.Add(flame);
        // The glow is a fan from a bright centre to 14 transparent corners one size away. They are
        // added between the hub and CloseFan, which joins them.
        var hub = place.Lights.Corner(flame, default, Color.White.WithAlpha(0.8f), 0, nearer: 0.4f, glow: 1);
        for (var i = 0; i < 14; i++)
            place.Lights.Corner(flame, new Vector2(MathF.Sin(i * MathF.Tau / 14), MathF.Cos(i * MathF.Tau / 14)) * size, Color.Clear, 0,
                nearer: 0.4f, glow: 1);
        place.Lights.CloseFan(hub);
    }

    /// <summary>Adds a beam of sunlight that falls through the leaves.</summary>
    public static void Shaft(this PlaceBuilder place, Vector3 at, float width)
    {
        // Slants the beam: each unit of height moves a corner 0.3 towards −x, so 2.7 at the top.
        int Corner(float x, float y, float alpha) => place.Lights.Corner(at, new(x - y * 0.3f, y), Color.White.WithAlpha(alpha), 0);
        int left = Corner(-width * 0.7f, 4, 0.2f), right = Corner(width * 0.7f, 4, 0.1f);
        // The visible corners are at height 4, and both ends are transparent, so the beam fades
        // out upwards and downwards. Each pass fills the four-sided area between the middle and
        // one end.
        foreach (var (y, half) in (ReadOnlySpan<(float, float)>)[(0, width), (9, width * 0.35f)])
        {
            var end = Corner(-half, y, 0);
            place.Lights.Triangle(left, right, end);
            place.Lights.Triangle(right, Corner(half, y, 0), end);
        }
    }

    public static void Signpost(this PlaceBuilder place, Vector3 at)
    {
        place.At(at, 0, 1, 4).Add(Wood * 0.8f, solid => solid.Slab([(0, 0.07f), (2.5f, 0.055f), (2.62f, 0.01f)], 1, 1));
        foreach (var (height, turn, tilt) in (ReadOnlySpan<(float, float, float)>)[(2.25f, 190, 5), (1.92f, -15, 7), (1.6f, 160, -12)])
        {
            // The post is tilted by 4°, whose tangent is 0.07, so a board at height 2.25 moves
            // 0.16 sideways to stay on it. The −0.08 puts it in front of the wood.
            place.At(at + new Vector3(height * -0.07f, height, -0.08f), turn, 1, tilt);
            place.Board(Wood * 1.25f, 0, 0.04f, new(-0.2f, -0.1f), new(-0.2f, 0.1f), new(0.55f, 0.11f), new(0.72f, 0), new(0.55f, -0.11f));
            place.Box(Wood * 0.5f, new(0.22f, 0, 0), new(0.46f, 0.035f, 0.05f));
        }
    }

    public static void Barrel(this PlaceBuilder place, Vector3 at)
    {
        place.At(at).Add(Wood, solid => solid.Lathe([new(0.26f, 0), new(0.33f, 0.28f), new(0.33f, 0.55f), new(0.26f, 0.84f),
            new(0.26f, 0.84f), new(0, 0.82f)], 10));
        // The hoops follow the curve of the staves about 0.01 further out; with equal radii the
        // surfaces would coincide.
        place.Add(Iron, solid => solid.Lathe([new(0.31f, 0.16f), new(0.327f, 0.22f)], 10));
        place.Add(Iron, solid => solid.Lathe([new(0.325f, 0.62f), new(0.31f, 0.68f)], 10));
    }

    public static void Haystack(this PlaceBuilder place, Vector3 at, float size)
    {
        place.At(at, 0, size).Add(Color.FromHex("E8BC58"), solid =>
            solid.Lathe([new(0.7f, 0), new(0.8f, 0.4f), new(0.66f, 1), new(0.36f, 1.5f), new(0, 1.75f)], 10));
        // Starts inside the stack, whose top is at 1.75, so no gap shows.
        place.Beam(Wood, new(0, 1.6f, 0), new(0.05f, 2.2f, 0), 0.03f);
    }

    public static void Windmill(this PlaceBuilder place, Vector3 at, float size)
    {
        place.At(at, 15, size).Add(Color.FromHex("D8C8A8"), solid => solid.Lathe([new(1.7f, 0), new(1.05f, 5)], 8));
        place.Add(Color.FromHex("8C4A34"), solid => solid.Lathe([new(1.35f, 4.9f), new(0.9f, 5.8f), new(0, 6.6f)], 8));
        place.Box(Iron, new(0, 2.8f, -1.3f), new(0.4f, 0.6f, 0.2f), glow: 0.8f);
        // Has to be converted while the tower's frame is set, because the first sail replaces it.
        var hub = place.ToPlace(new(0, 5.2f, -1.5f));
        for (var sail = 0; sail < 4; sail++)
        {
            // Each sail has its own frame at the hub. The same turn as the tower's keeps them
            // parallel to its front, and the tilt spreads them by 90°.
            place.At(hub, 15, size, sail * 90 + 28).Beam(Wood * 0.6f, default, new(0, 4, 0), 0.09f);
            place.Box(Wood, new(0.42f, 2.5f, 0), new(0.7f, 2.9f, 0.04f));
        }
    }

    /// <summary>Adds a jetty of planks on posts, from the shore along z.</summary>
    public static void Jetty(this PlaceBuilder place, Vector3 at, float turn)
    {
        place.At(at, turn);
        // Planks of 0.26 every 0.3 leave gaps of 0.04; the last is centred at 5.1.
        for (var plank = 0; plank < 18; plank++)
        {
            place.Box(Wood * place.Range(0.85f, 1.15f), new(place.Range(-0.05f, 0.05f), 0.42f, plank * 0.3f), new(1.2f, 0.06f, 0.26f));
            // Pairs of posts at planks 0, 5, 10 and 15, so every 1.5 units.
            if (plank % 5 == 0)
                foreach (var side in (ReadOnlySpan<float>)[-0.58f, 0.58f])
                    place.Box(Wood * 0.7f, new(side, 0.4f, plank * 0.3f), new(0.12f, place.Range(0.8f, 1.2f), 0.12f));
        }
    }
}
