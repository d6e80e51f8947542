/*
 * Splits a closed ring of points recursively, collecting the dividing streets in Streets and the
 * undivided remains in Blocks. For each ring, Cut proposes a straight line, Anchor fits its ends
 * to the ring, Swing bends it, and Divide accepts both halves or refuses the attempt without
 * recording a street. Rings keep their interior on the left, which the area checks rely on. Random
 * draws advance one shared dice, so adding or reordering them changes the town that a seed gives.
 */
namespace MorvaneWorld.Geo;

/// <summary>Divides a quarter into blocks by adding streets: first from gate to gate, then across the longer side of each part.</summary>
internal sealed class BlockCutter(QuarterStyle style, Dice dice, ulong firstId)
{
    /// <summary>
    /// In metres, both between a street's end and a corner, and between a street's bends and the
    /// ring.
    /// </summary>
    private const float CornerClearance = 9;

    public List<Road> Streets { get; } = [];

    public List<List<BlockPoint>> Blocks { get; } = [];

    /// <summary>
    /// The ring is stored as it is, not copied, if it stays undivided. Divisions happen at depths 0
    /// to 9, so there are at most 1023 streets, which bounds the ids used from firstId on.
    /// </summary>
    public void Cut(List<BlockPoint> ring, int depth = 0)
    {
        var area = PlaneGeometry.SignedArea(Outline(ring));
        var gates = ring.Where(p => p.IsGate).Select(p => p.At).ToArray();
        // The random factor varies block sizes: for a BlockArea of 5200 the limit lies between
        // 4160 and 8320. A ring that still has a gate is divided below that too, down to 2340, so
        // that the gate can get its street.
        var isSmall = area < style.BlockArea * dice.Between(0.8f, 1.6f);
        if (depth > 9 || area < style.BlockArea * 0.45f || isSmall && gates.Length == 0)
        {
            Blocks.Add(ring);
            return;
        }

        // Later attempts can succeed because lines and bends are drawn anew. Gates get the first
        // three; after eight failures the ring stays whole.
        for (var attempt = 0; attempt < 8; attempt++)
        {
            var line = gates.Length > 0 && attempt < 3 ? FromGate(ring, gates, attempt) : AcrossLength(ring);
            if (line is not { } cut || !Divide(ring, cut, depth, out var left, out var right))
                continue;
            Cut(left, depth + 1);
            Cut(right, depth + 1);
            return;
        }

        Blocks.Add(ring);
    }

    public static Vector2[] Outline(List<BlockPoint> ring) => [.. ring.Select(p => p.At)];

    /// <summary>Connects a gate to the one on the opposite side, or continues parallel to the sides if there is none.</summary>
    private (Vector2 From, Vector2 To)? FromGate(List<BlockPoint> ring, Vector2[] gates, int attempt)
    {
        var from = gates[attempt % gates.Length];
        var outline = Outline(ring);
        var heading = AlongSides(outline, Vector2.Normalize(PlaneGeometry.Centroid(outline) - from));
        // A dot product of 0.93 accepts gates within about 21 degrees of the heading; the first in
        // ring order wins.
        foreach (var gate in gates)
            if (gate != from && Vector2.Dot(Vector2.Normalize(gate - from), heading) > 0.93f)
                return (from, gate);
        // Starting one metre inside puts the gate's own sides behind the start. The turned line
        // may miss the gate slightly, but Anchor snaps its end back.
        return Through(ring, from + heading, Turn(heading, dice.Between(-style.Skew, style.Skew) * 0.5f));
    }

    private (Vector2 From, Vector2 To)? AcrossLength(List<BlockPoint> ring)
    {
        var outline = Outline(ring);
        var middle = PlaneGeometry.Centroid(outline);
        var length = LongAxis(outline, middle);
        var reach = outline.Max(p => MathF.Abs(Vector2.Dot(p - middle, length)));
        // The cut crosses the long axis near the middle, shifted by up to 22% of the reach, so the
        // halves differ in size.
        var start = middle + length * reach * dice.Between(-0.22f, 0.22f);
        return Through(ring, start, Turn(AlongSides(outline, PlaneGeometry.Left(length)), dice.Between(-style.Skew, style.Skew)));
    }

    /// <summary>The desired direction, aligned with sides that are nearly parallel, so that blocks have four corners if possible.</summary>
    private static Vector2 AlongSides(ReadOnlySpan<Vector2> outline, Vector2 wanted)
    {
        // The small weight lets the sides decide, longer ones more, while the wanted direction
        // remains the result if no side is within about 41 degrees.
        var sum = wanted * 0.01f;
        for (var i = 0; i < outline.Length; i++)
        {
            var side = outline[(i + 1) % outline.Length] - outline[i];
            var along = Vector2.Dot(side, wanted);
            if (MathF.Abs(along) > 0.75f * side.Length())
                sum += along > 0 ? side : -side;
        }

        return Vector2.Normalize(sum);
    }

    /// <summary>The segment of a straight line through a point that lies inside the ring.</summary>
    private static (Vector2 From, Vector2 To)? Through(List<BlockPoint> ring, Vector2 start, Vector2 heading)
    {
        // Distances along the heading to the nearest crossing on either side of the start. One
        // stays infinite if the line meets no side there, and the result is null.
        var behind = float.NegativeInfinity;
        var ahead = float.PositiveInfinity;
        for (var i = 0; i < ring.Count; i++)
        {
            var a = ring[i].At;
            var b = ring[(i + 1) % ring.Count].At;
            var turn = PlaneGeometry.Cross(heading, b - a);
            if (turn == 0)
                continue;
            var along = PlaneGeometry.Cross(a - start, b - a) / turn;
            // The position on the side runs from 0 to 1. Excluding 1 leaves a shared corner to the
            // next side, so it isn't counted twice.
            if (PlaneGeometry.Cross(a - start, heading) / turn is < 0 or >= 1)
                continue;
            if (along > 0)
                ahead = MathF.Min(ahead, along);
            else
                behind = MathF.Max(behind, along);
        }

        return float.IsFinite(behind) && float.IsFinite(ahead) ? (start + heading * behind, start + heading * ahead) : null;
    }

    private bool Divide(List<BlockPoint> ring, (Vector2 From, Vector2 To) cut, int depth, out List<BlockPoint> left, out List<BlockPoint> right)
    {
        left = [];
        right = [];
        // Ends on the same side are refused: Part would walk around the whole ring for both
        // halves.
        if (Anchor(ring, cut.From) is not { } from || Anchor(ring, cut.To) is not { } to || from.Side == to.Side)
            return false;

        var street = Swing(from.At, to.At);
        var outline = Outline(ring);
        // The first and last points lie on the ring itself, so only the bends between them are
        // checked.
        for (var i = 1; i < street.Length - 1; i++)
            if (!PlaneGeometry.Contains(outline, street[i]) || PlaneGeometry.DistanceToLine(street[i], outline, closed: true) < CornerClearance)
                return false;

        // Only the undivided quarter, at depth 0, gets a wider main street, and only with local
        // lanes and blocks under 20,000 square metres.
        var usage = depth < 2 && style.Lanes == RoadUsage.LocalRoad && style.BlockArea < 20_000 && depth == 0 ? RoadUsage.Road : style.Lanes;
        var half = RoadWidth.Of(usage) / 2;
        left = Part(from, to, street);
        // Reversing the street puts the other half on its left. In a square cut from side 0 to
        // side 2, the parts are start, end, 3, 0 and end, start, 1, 2.
        right = Part(to, from, [.. street.Reverse()]);
        var smallest = style.BlockArea * 0.16f;
        if (PlaneGeometry.SignedArea(Outline(left)) < smallest || PlaneGeometry.SignedArea(Outline(right)) < smallest)
            return false;

        Streets.Add(new(firstId + (ulong)Streets.Count, usage, street) { IsUnpaved = usage == RoadUsage.Footpath });
        return true;

        // The part to the left of the street: back along the street, then around the ring to its start.
        List<BlockPoint> Part((Vector2 At, int Side) start, (Vector2 At, int Side) end, Vector2[] line)
        {
            var part = new List<BlockPoint>();
            for (var i = 0; i < line.Length - 1; i++)
                part.Add(new(line[i], half));
            part.Add(new(end.At, ring[end.Side].HalfWidth));
            for (var k = (end.Side + 1) % ring.Count; ; k = (k + 1) % ring.Count)
            {
                // A street ending at a gate already supplies that point. Skipping the old one
                // avoids a side of no length and uses up the gate.
                if (Vector2.Distance(ring[k].At, end.At) > 0.5f && Vector2.Distance(ring[k].At, start.At) > 0.5f)
                    part.Add(ring[k]);
                if (k == start.Side)
                    return part;
            }
        }
    }

    /// <summary>The point on the ring where a street ends: at a gate, or else away from the corners.</summary>
    private static (Vector2 At, int Side)? Anchor(List<BlockPoint> ring, Vector2 wanted)
    {
        var best = float.MaxValue;
        var side = 0;
        for (var i = 0; i < ring.Count; i++)
        {
            // A gate within 14 metres wins at once, even if another side is nearer.
            if (ring[i].IsGate && Vector2.Distance(ring[i].At, wanted) < 14)
                return (ring[i].At, i);
            var near = PlaneGeometry.NearestOnSegment(wanted, ring[i].At, ring[(i + 1) % ring.Count].At);
            if (Vector2.Distance(near, wanted) is var distance && distance < best)
            {
                best = distance;
                side = i;
            }
        }

        var a = ring[side].At;
        var b = ring[(side + 1) % ring.Count].At;
        var length = Vector2.Distance(a, b);
        if (length < 0.1f)
            return null;
        var along = Vector2.Distance(a, PlaneGeometry.NearestOnSegment(wanted, a, b));
        if (IsCorner(ring, side))
            along = MathF.Max(along, CornerClearance);
        // On a 6 metre side this gives −3, so the check below refuses it.
        if (IsCorner(ring, (side + 1) % ring.Count))
            along = MathF.Min(along, length - CornerClearance);
        return along < 0 || along > length ? null : (Vector2.Lerp(a, b, along / length), side);
    }

    private static bool IsCorner(List<BlockPoint> ring, int index)
    {
        var at = ring[index].At;
        var before = Vector2.Normalize(at - ring[(index + ring.Count - 1) % ring.Count].At);
        var after = Vector2.Normalize(ring[(index + 1) % ring.Count].At - at);
        // Bends under about 26 degrees, as in a curved street, don't count as corners.
        return Vector2.Dot(before, after) < 0.9f;
    }

    private Vector2[] Swing(Vector2 from, Vector2 to)
    {
        var length = Vector2.Distance(from, to);
        var sideways = PlaneGeometry.Left(to - from) * style.Crookedness;
        var near = sideways * dice.Between(-1, 1);
        var far = sideways * dice.Between(-1, 1);
        var pieces = style.Crookedness < 0.02f || length < 35 ? 1 : Math.Clamp((int)(length / 22), 2, 12);
        var line = new Vector2[pieces + 1];
        for (var i = 0; i <= pieces; i++)
        {
            var t = (float)i / pieces;
            // The last factor is 0 at both ends and 1 halfway, so the ends stay on the ring. A
            // street of 100 metres gets 4 pieces.
            line[i] = Vector2.Lerp(from, to, t) + (near * (1 - t) + far * t) * (4 * t * (1 - t));
        }

        return line;
    }

    /// <summary>
    /// Finds the principal axis from the midpoints of the sides, weighted by length so that finely
    /// divided curves don't dominate. A 100 by 40 rectangle along X gives xx = 200,000 and yy =
    /// 80,000, hence angle 0.
    /// </summary>
    private static Vector2 LongAxis(ReadOnlySpan<Vector2> outline, Vector2 middle)
    {
        float xx = 0, xy = 0, yy = 0;
        for (var i = 0; i < outline.Length; i++)
        {
            var a = outline[i] - middle;
            var b = outline[(i + 1) % outline.Length] - middle;
            var half = (a + b) / 2;
            var weight = Vector2.Distance(a, b);
            xx += half.X * half.X * weight;
            xy += half.X * half.Y * weight;
            yy += half.Y * half.Y * weight;
        }

        var (sin, cos) = MathF.SinCos(0.5f * MathF.Atan2(2 * xy, xx - yy));
        return new(cos, sin);
    }

    private static Vector2 Turn(Vector2 heading, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new(heading.X * cos - heading.Y * sin, heading.X * sin + heading.Y * cos);
    }
}
