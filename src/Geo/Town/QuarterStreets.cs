namespace MorvaneWorld.Geo;

/// <summary>
/// A corner of a block. The half width is that of the street to the next corner; a gate is a point where a street should start.
/// </summary>
internal readonly record struct BlockPoint(Vector2 At, float HalfWidth, bool IsGate = false);

/// <summary>
/// The streets around a quarter, and the area inside them. A quarter ends at the centre line of a street, or at a quay along the river.
/// </summary>
internal sealed class QuarterStreets
{
    /// <summary>Width of the generated river in metres.</summary>
    public const float RiverWidth = 60;

    private const float QuayDistance = RiverWidth / 2 + 9;
    private const RoadUsage Quay = RoadUsage.Road;

    private readonly TownPlan plan;
    private readonly S2CellId cell;
    private readonly TangentPlane plane;
    private readonly Border[] borders;
    private readonly Vector2[][] lines;

    public QuarterStreets(TownPlan plan, S2CellId cell, TangentPlane plane)
    {
        this.plan = plan;
        this.cell = cell;
        this.plane = plane;
        borders = [.. Enumerable.Range(0, 4).Select(side => plan.BorderOf(cell, side))];
        lines = [.. borders.Select(b => Project(b.Line))];
        Build();
    }

    /// <summary>Whether the river runs along a side or past a corner.</summary>
    public bool IsOnRiver => Enumerable.Range(0, 4).Any(corner => plan.CrossingAt(cell, corner).HasRiver);

    public List<BlockPoint> Ring { get; } = [];

    public List<Road> Roads { get; } = [];

    public List<WaterLine> Rivers { get; } = [];

    /// <summary>Poplars between the quay and the water.</summary>
    public List<Tree> Trees { get; } = [];

    private void Build()
    {
        // If all sides are river, the quay is a closed line. Otherwise start after a street.
        var first = Array.FindIndex(borders, b => !b.IsRiver);
        if (first < 0)
            AddQuay(0, 4);
        else
            for (var step = 0; step < 4;)
            {
                var side = (first + step) % 4;
                var count = 1;
                if (borders[side].IsRiver)
                    while (step + count < 4 && borders[(side + count) % 4].IsRiver)
                        count++;
                if (borders[side].IsRiver)
                    AddQuay(side, count);
                else
                    AddStreet(side);
                step += count;
            }

        CutLoops();
        for (var side = 0; side < 4; side++)
            if (borders[side] is { IsRiver: true, IsOwn: true } river)
            {
                Rivers.Add(new(river.Key, lines[side], RiverWidth));
                if (river.HasBridge)
                    AddBridge(river, lines[side]);
            }
    }

    /// <summary>Where quay and street intersect just before they meet, the small loop behind the intersection is removed.</summary>
    private void CutLoops()
    {
        for (var i = 0; i < Ring.Count; i++)
            for (var k = i + 2; k < Ring.Count - (i == 0 ? 1 : 0); k++)
            {
                var a = Ring[i].At;
                var b = Ring[i + 1].At;
                if (k - i > Ring.Count / 2 || PlaneGeometry.Crossing(a, b, Ring[k].At, Ring[(k + 1) % Ring.Count].At) is not { } along)
                    continue;
                var meeting = new BlockPoint(Vector2.Lerp(a, b, along), Ring[k].HalfWidth);
                Ring.RemoveRange(i + 1, k - i);
                Ring.Insert(i + 1, meeting);
                break;
            }
    }

    private void AddStreet(int side)
    {
        var border = borders[side];
        var line = lines[side];
        var start = Landing(side, false);
        var end = Landing(side, true);
        var onLand = Between(line, start, end);
        var half = RoadWidth.Of(border.Usage) / 2;
        for (var i = 0; i < onLand.Length - 1; i++)
            Ring.Add(new(onLand[i], half, onLand[i] == line[border.Gate]));
        if (end < line.Length - 1 && !borders[(side + 1) % 4].IsRiver)
            AddCornerQuay(side, onLand[^1]);

        if (!border.IsOwn)
            return;
        Roads.Add(new(border.Key, border.Usage, onLand));
        if (start > 0 && plan.CrossingAt(cell, side).IsBridged)
            Roads.Add(new(border.Key + 1, border.Usage, Between(line, 0, start), IsBridge: true));
        if (end < line.Length - 1 && plan.CrossingAt(cell, (side + 1) % 4).IsBridged)
            Roads.Add(new(border.Key + 2, border.Usage, Between(line, end, line.Length - 1), IsBridge: true));
    }

    /// <summary>Adds the quay along one or more river sides, between the streets at both ends.</summary>
    private void AddQuay(int side, int count)
    {
        var isClosed = count == 4;
        var middle = new List<Vector2>();
        var gates = new List<Vector2>();
        for (var k = 0; k < count; k++)
        {
            var border = borders[(side + k) % 4];
            var line = lines[(side + k) % 4];
            middle.AddRange(line.AsSpan(k == 0 ? 0 : 1, line.Length - (k == 0 ? 0 : 1)));
            if (border.HasBridge)
                gates.Add(line[border.Gate]);
        }

        if (isClosed)
            middle.RemoveAt(middle.Count - 1);

        if (isClosed)
        {
            AddQuayAlong([.. middle], gates, (ulong)side, null);
            return;
        }

        // Both ends join the streets where those reach the bank, at the same point for the quarter across the street.
        var before = (side + 3) % 4;
        var after = (side + count) % 4;
        var ends = (PointAt(lines[before], Landing(before, true)), PointAt(lines[after], Landing(after, false)));
        AddQuayAlong([.. middle], gates, (ulong)side, ends);
    }

    /// <summary>The river only passes this corner, so the quay connects the two streets that end there.</summary>
    private void AddCornerQuay(int side, Vector2 from)
    {
        var next = (side + 1) % 4;
        var to = PointAt(lines[next], Landing(next, false));

        // In order around the corner: the street that leaves it, this quarter, the other street, and both rivers.
        var spokes = plan.CrossingAt(cell, next).Spokes;
        var own = Array.FindIndex(spokes, s => s.Left == cell);
        var rivers = Enumerable.Range(2, spokes.Length - 2).Select(k => spokes[(own + k) % spokes.Length]).Where(s => s.IsRiver)
            .Select(s => Project(plan.BorderOf(s.Left, s.Side).Line)).ToArray();
        if (rivers.Length == 2)
            AddQuayAlong([.. rivers[0].Reverse(), .. rivers[1].Skip(1)], [], 8 + (ulong)side, (from, to));
    }

    /// <summary>Adds a quay parallel to the centre line of a river that has this quarter on its left.</summary>
    private void AddQuayAlong(Vector2[] water, List<Vector2> gates, ulong number, (Vector2 From, Vector2 To)? ends)
    {
        var isClosed = ends == null;
        var bank = PlaneGeometry.Offset(water, QuayDistance, isClosed);

        // In a tight bend, points of the bank would lie in the water.
        var points = Enumerable.Range(0, bank.Length).Where(i => PlaneGeometry.DistanceToLine(bank[i], water, isClosed) > QuayDistance - 1)
            .Select(i => (At: bank[i], IsGate: gates.Contains(water[i]))).ToList();
        if (ends is { } meet && points.Count > 1)
        {
            Vector2[] dry = [.. points.Select(p => p.At)];
            var first = NearestPiece(dry, meet.From);
            var last = NearestPiece(dry, meet.To);
            points = points.GetRange(first + 1, Math.Max(0, last - first));

            // Leave out points close to the end, where the quay would form a hook.
            const float clear = 12;
            points.RemoveAll(p => !p.IsGate && (Vector2.Distance(p.At, meet.From) < clear || Vector2.Distance(p.At, meet.To) < clear));
        }

        Vector2[] road = ends is { } e ? [e.From, .. points.Select(p => p.At), e.To] : [.. points.Select(p => p.At), points[0].At];
        for (var i = 0; i < road.Length - 1; i++)
            Ring.Add(new(road[i], RoadWidth.Of(Quay) / 2, points.Exists(p => p.IsGate && p.At == road[i])));
        Roads.Add(new(cell.Id + number, Quay, road));
        PlantAlong(PlaneGeometry.Offset(road, -RoadWidth.Of(Quay) / 2 - 2.5f), gates);
    }

    /// <summary>Index of the segment of a line that is nearest to a point.</summary>
    private static int NearestPiece(Vector2[] line, Vector2 point)
    {
        var best = 0;
        var nearest = float.MaxValue;
        for (var i = 1; i < line.Length; i++)
            if (Vector2.Distance(point, PlaneGeometry.NearestOnSegment(point, line[i - 1], line[i])) is var distance && distance < nearest)
            {
                best = i - 1;
                nearest = distance;
            }

        return best;
    }

    private void PlantAlong(Vector2[] bank, List<Vector2> bridges)
    {
        const float spacing = 14;
        foreach (var (count, (at, _)) in PlaneGeometry.PointsAlong(spacing, bank, spacing * 2).Index())
        {
            var isAtEnd = Vector2.Distance(at, bank[0]) < spacing * 3 || Vector2.Distance(at, bank[^1]) < spacing * 3;
            if (!isAtEnd && !bridges.Exists(b => Vector2.Distance(at, b) < RiverWidth / 2 + 9) && !IsOnStreet(at))
                Trees.Add(new(at, 9 + count * 7 % 4, TreeKind.Poplar));
        }
    }

    private bool IsOnStreet(Vector2 spot)
    {
        for (var side = 0; side < 4; side++)
            if (!borders[side].IsRiver && PlaneGeometry.DistanceToLine(spot, lines[side]) < 7)
                return true;
        return Roads.Exists(r => PlaneGeometry.DistanceToLine(spot, r.Line) < r.Width / 2 + 1);
    }

    private void AddBridge(Border river, Vector2[] line)
    {
        var across = PlaneGeometry.Offset(line.AsSpan(river.Gate - 1, 3), QuayDistance)[1] - line[river.Gate];
        Roads.Add(new(river.Key + 1, Quay, [line[river.Gate] + across, line[river.Gate] - across], IsBridge: true));
    }

    /// <summary>
    /// The position (in points) along a street's line where it reaches the bank at one of its ends: 0 or the last point, unless the river
    /// runs through that corner.
    /// </summary>
    private float Landing(int side, bool atEnd)
    {
        var line = lines[side];
        var crossing = plan.CrossingAt(cell, atEnd ? (side + 1) % 4 : side);
        if (!crossing.HasRiver)
            return atEnd ? line.Length - 1 : 0;

        var rivers = crossing.Spokes.Where(s => s.IsRiver).Select(s => Project(plan.BorderOf(s.Left, s.Side).Line)).ToArray();
        var step = atEnd ? -0.125f : 0.125f;
        var position = atEnd ? line.Length - 1f : 0;
        while (position + step >= 0 && position + step <= line.Length - 1
               && rivers.Any(r => PlaneGeometry.DistanceToLine(PointAt(line, position), r) < QuayDistance))
            position += step;
        return position;
    }

    private static Vector2 PointAt(Vector2[] line, float position)
    {
        var before = (int)position;
        return before >= line.Length - 1 ? line[^1] : Vector2.Lerp(line[before], line[before + 1], position - before);
    }

    private static Vector2[] Between(Vector2[] line, float start, float end)
    {
        var part = new List<Vector2> { PointAt(line, start) };
        for (var i = (int)start + 1; i < end; i++)
            part.Add(line[i]);
        part.Add(PointAt(line, end));
        return [.. part];
    }

    private Vector2[] Project(Direction[] line) => Array.ConvertAll(line, d =>
    {
        var (east, north) = plane.FromDirection(d);
        return new Vector2((float)east, (float)north);
    });
}
