namespace MorvaneWorld.Geo;

/// <summary>
/// Determines the parts of a frame (convex, counter-clockwise) that are sea. Water lies to the right of every coastline. A coastline that
/// ends inside the frame is extended straight to its edge.
/// </summary>
internal sealed class CoastCutter(Vector2[] frame)
{
    /// <summary>A section of coastline with the water to its left, and the positions where it enters and leaves the frame.</summary>
    private sealed record Piece(List<Vector2> Points, float Start, float End);

    private readonly List<Piece> pieces = [];
    private readonly List<Vector2[]> islands = [];
    private readonly List<Vector2[]> lagoons = [];

    public void Add(Vector2[] coast)
    {
        var isClosed = coast.Length > 3 && coast[0] == coast[^1];
        Vector2[] line = [.. coast.Reverse()];
        if (isClosed && line.All(IsInside))
        {
            var ring = line[..^1];
            (PlaneGeometry.SignedArea(ring) > 0 ? lagoons : islands).Add(ring);
            return;
        }

        // A closed coastline that leaves the frame starts outside of it, so that no section is split at the start of the list.
        if (isClosed)
        {
            var outside = Array.FindIndex(line, p => !IsInside(p));
            line = [.. line[outside..^1], .. line[..(outside + 1)]];
        }

        var current = IsInside(line[0]) ? new List<Vector2> { line[0] } : null;
        var start = current == null ? 0 : Extend(current, line[0] - line[1], atStart: true);
        for (var i = 1; i < line.Length; i++)
        {
            var from = line[i - 1];
            var to = line[i];
            foreach (var (along, border, goesIn) in CrossingsOf(from, to))
            {
                var point = Vector2.Lerp(from, to, along);
                if (goesIn && current == null)
                {
                    current = [point];
                    start = border;
                }
                else if (!goesIn && current != null)
                {
                    current.Add(point);
                    pieces.Add(new(current, start, border));
                    current = null;
                }
            }

            current?.Add(to);
        }

        if (current is { Count: > 1 })
        {
            var end = Extend(current, line[^1] - line[^2], atStart: false);
            pieces.Add(new(current, start, end));
        }
    }

    public List<Polygon> Sea()
    {
        var outlines = new List<Vector2[]>();
        var left = new List<Piece>(pieces);
        while (left.Count > 0)
        {
            var first = left[0];
            var outline = new List<Vector2>();
            for (var piece = first; ;)
            {
                left.Remove(piece);
                outline.AddRange(piece.Points);

                // Follow the frame counter-clockwise to the next coastline.
                var next = left.Append(first).MinBy(p => Ahead(piece.End, p.Start))!;
                AddCorners(outline, piece.End, next.Start);
                if (next == first)
                    break;
                piece = next;
            }

            if (outline.Count >= 3)
                outlines.Add([.. outline]);
        }

        if (pieces.Count == 0 && islands.Count > 0)
            outlines.Add(frame);
        outlines.AddRange(lagoons);
        return [.. outlines.Select(o => new Polygon(o, [.. islands.Where(i => PlaneGeometry.Contains(o, i[0]))]))];
    }

    private float Ahead(float from, float to) => to >= from ? to - from : to - from + frame.Length;

    /// <summary>Positions on the frame are the index of the side plus the fraction along it.</summary>
    private void AddCorners(List<Vector2> outline, float from, float to)
    {
        var end = to >= from ? to : to + frame.Length;
        for (var corner = (int)from + 1; corner <= end; corner++)
            outline.Add(frame[corner % frame.Length]);
    }

    private float Extend(List<Vector2> line, Vector2 heading, bool atStart)
    {
        var from = atStart ? line[0] : line[^1];
        if (heading == Vector2.Zero)
            heading = Vector2.UnitX;
        var far = from + Vector2.Normalize(heading) * 10_000;
        var exits = CrossingsOf(from, far);
        var (along, border, _) = exits.Count > 0 ? exits[^1] : (0, 0, false);
        line.Insert(atStart ? 0 : line.Count, Vector2.Lerp(from, far, along));
        return border;
    }

    private List<(float Along, float Border, bool GoesIn)> CrossingsOf(Vector2 from, Vector2 to)
    {
        var crossings = new List<(float, float, bool)>(2);
        for (var side = 0; side < frame.Length; side++)
        {
            var a = frame[side];
            var b = frame[(side + 1) % frame.Length];
            var start = PlaneGeometry.Cross(b - a, from - a);
            var end = PlaneGeometry.Cross(b - a, to - a);
            if (start >= 0 == end >= 0)
                continue;
            var along = start / (start - end);
            var share = Vector2.Dot(Vector2.Lerp(from, to, along) - a, b - a) / (b - a).LengthSquared();
            if (share is >= 0 and < 1)
                crossings.Add((along, side + share, end >= 0));
        }

        crossings.Sort((x, y) => x.Item1.CompareTo(y.Item1));
        return crossings;
    }

    private bool IsInside(Vector2 point) => Clipping.IsInside(point, frame);
}
