/*
 * Turns each side of a ring into a line moved to its left, intersects neighbouring lines to get
 * the new corners, and drops collapsed sides until the rest are long enough. The ring has to be
 * counter-clockwise, since left is then inwards. Depth calls Shrink repeatedly to search for the
 * largest distance that still leaves a ring.
 */
namespace MorvaneWorld.Geo;

/// <summary>Moves the sides of a ring inwards, each by its own distance. Sides that vanish are removed.</summary>
internal static class Shrinking
{
    private readonly record struct Side(Vector2 Start, Vector2 Heading, float Distance)
    {
        public Vector2 Moved => Start + PlaneGeometry.Left(Heading) * Distance;
    }

    /// <summary>Null if nothing is left.</summary>
    public static Vector2[]? Shrink(ReadOnlySpan<Vector2> ring, Func<int, float> distance)
    {
        var sides = new List<Side>(ring.Length);
        for (var i = 0; i < ring.Length; i++)
        {
            var along = ring[(i + 1) % ring.Length] - ring[i];
            // Leaves out sides up to a centimetre long. The distance is looked up now, by the
            // index in the given ring, because indices in the list can differ.
            if (along.LengthSquared() > 1e-4f)
                sides.Add(new(ring[i], Vector2.Normalize(along), distance(i)));
        }

        while (sides.Count >= 3)
        {
            var corners = new Vector2[sides.Count];
            for (var i = 0; i < corners.Length; i++)
                corners[i] = Corner(sides[(i + sides.Count - 1) % sides.Count], sides[i]);

            var worst = -1;
            var least = 0.05f;
            // Measures each new side along its old heading, so a flipped side counts as negative.
            // Only the shortest goes per round, as its removal changes the corners of its
            // neighbours.
            for (var i = 0; i < corners.Length; i++)
                if (Vector2.Dot(corners[(i + 1) % corners.Length] - corners[i], sides[i].Heading) is var length && length < least)
                {
                    worst = i;
                    least = length;
                }

            if (worst >= 0)
            {
                sides.RemoveAt(worst);
                continue;
            }

            foreach (var corner in corners)
                if (!PlaneGeometry.Contains(ring, corner))
                    return null;
            return PlaneGeometry.SignedArea(corners) > 0 ? corners : null;
        }

        return null;
    }

    public static Vector2[]? Shrink(ReadOnlySpan<Vector2> ring, float distance) => Shrink(ring, _ => distance);

    /// <summary>The maximum distance by which the ring can shrink, up to a limit.</summary>
    public static float Depth(ReadOnlySpan<Vector2> ring, float limit)
    {
        if (Shrink(ring, limit) != null)
            return limit;
        var low = 0f;
        var high = limit;
        for (var i = 0; i < 6; i++)
        {
            // Six halvings narrow the range to 1/64 of the limit, or 0.25 for a limit of 16. Low
            // is 0 or a distance at which Shrink succeeded.
            var middle = (low + high) / 2;
            if (Shrink(ring, middle) != null)
                low = middle;
            else
                high = middle;
        }

        return low;
    }

    private static Vector2 Corner(Side before, Side after)
    {
        var turn = PlaneGeometry.Cross(before.Heading, after.Heading);
        // Intersects the moved lines. Below a turn of about 1.7 degrees they meet far away or
        // nowhere, so the corner is then placed by the larger distance instead.
        if (MathF.Abs(turn) > 0.03f)
            return before.Moved + before.Heading * (PlaneGeometry.Cross(after.Moved - before.Moved, after.Heading) / turn);
        var distance = MathF.Max(before.Distance, after.Distance);
        return after.Start + PlaneGeometry.Left(Vector2.Normalize(before.Heading + after.Heading)) * distance;
    }
}
