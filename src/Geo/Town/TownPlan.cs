namespace MorvaneWorld.Geo;

/// <summary>
/// The large-scale layout of the generated town. Each cell is a quarter with displaced corners and curved sides. All values are derived
/// from the cells that share a corner or side, so neighbouring cells get identical borders.
/// </summary>
internal sealed class TownPlan(long seed)
{
    private const int SidePieces = 14;
    private const double CornerPush = 125;
    private const double Kilometre = 1000 / S2LatLng.EarthRadius;

    private readonly ulong world = Dice.Mix((ulong)seed);

    public QuarterStyle StyleOf(S2CellId cell)
    {
        var centre = cell.PointOf(0.5, 0.5);
        var dice = DiceFor(cell.Id, 'q');
        var bustle = Noise(centre, 4.5 * Kilometre, 'b') + 0.35 * Noise(centre, 1.3 * Kilometre, 'c') + dice.Between(-0.1f, 0.1f);
        return QuarterStyle.For((float)bustle, dice.Unit());
    }

    /// <summary>The border of a cell from one corner (0 to 3) to the next.</summary>
    public Border BorderOf(S2CellId cell, int side)
    {
        var start = CrossingAt(cell, side);
        var end = CrossingAt(cell, (side + 1) % 4);
        var beyond = cell.Across(side);
        var isRiver = OnLeftBank(cell) != OnLeftBank(beyond);
        var key = Dice.Mix(cell.Id) + Dice.Mix(beyond.Id);
        var dice = DiceFor(key, 's');

        // The gate is counted from the end with the lower key, so that both cells get the same one.
        var gate = SidePieces / 2 + dice.Below(5) - 2;
        if (start.Key > end.Key)
            gate = SidePieces - gate;

        var usage = OnFarSide(cell) != OnFarSide(beyond) ? RoadUsage.ArterialRoad : RoadUsage.Road;
        var hasBridge = isRiver && (dice.Chance(0.5f) || !start.IsBridged && !end.IsBridged);
        return new(key, isRiver, usage, Bend(start, start.SpokeOf(cell, beyond), end, end.SpokeOf(cell, beyond)), gate, hasBridge,
            cell.Id < beyond.Id);
    }

    /// <summary>The crossing at a corner of a cell, where several quarters meet.</summary>
    public Crossing CrossingAt(S2CellId cell, int corner)
    {
        var ring = CellsAround(cell, corner);
        var place = PlaceOf(ring);
        var spokes = new Spoke[ring.Count];
        for (var i = 0; i < spokes.Length; i++)
        {
            var (own, at) = ring[i];
            var previous = ring[(i + ring.Count - 1) % ring.Count].Cell;
            var far = PlaceOf(CellsAround(own, (at + 1) % 4));
            spokes[i] = new(own, previous, at, far, OnLeftBank(own) != OnLeftBank(previous));
        }

        return new(KeyOf(ring), place, spokes);
    }

    public Dice DiceFor(ulong key, char purpose) => new(world ^ Dice.Mix(key + purpose));

    private bool OnLeftBank(S2CellId cell)
    {
        var centre = cell.PointOf(0.5, 0.5);
        return Noise(centre, 3.2 * Kilometre, 'r') + 0.25 * Noise(centre, 1.1 * Kilometre, 't') > 0;
    }

    /// <summary>Avenues follow the boundary between two regions, so that none has a dead end.</summary>
    private bool OnFarSide(S2CellId cell) => Noise(cell.PointOf(0.5, 0.5), 1.8 * Kilometre, 'a') > 0;

    /// <summary>All cells that share a corner, counter-clockwise, each with its index of that corner.</summary>
    private static List<(S2CellId Cell, int Corner)> CellsAround(S2CellId cell, int corner)
    {
        var place = cell.CornerDirections()[corner];
        var found = new List<(S2CellId, int)>(4) { (cell, corner) };
        var current = cell;
        var at = corner;
        while (true)
        {
            current = current.Across((at + 3) % 4);
            if (current == cell || found.Count == 4)
                return found;
            var corners = current.CornerDirections();
            at = 0;
            for (var k = 1; k < 4; k++)
                if (corners[k].Dot(place) > corners[at].Dot(place))
                    at = k;
            found.Add((current, at));
        }
    }

    private static ulong KeyOf(List<(S2CellId Cell, int Corner)> around)
    {
        var key = 0UL;
        foreach (var (cell, _) in around)
            key += Dice.Mix(cell.Id);
        return key;
    }

    private Direction PlaceOf(List<(S2CellId Cell, int Corner)> around)
    {
        // Calculated from the lowest cell, because the results of the others differ in the last digit.
        var (cell, corner) = around.MinBy(a => a.Cell.Id);
        var dice = DiceFor(KeyOf(around), 'p');
        var push = new Direction(dice.Between(-1, 1), dice.Between(-1, 1), dice.Between(-1, 1));
        return (cell.CornerDirections()[corner] + push * (CornerPush / S2LatLng.EarthRadius)).Normalized();
    }

    private static Direction[] Bend(Crossing start, int startSpoke, Crossing end, int endSpoke)
    {
        var length = start.Place.AngleTo(end.Place);
        var leave = start.Heading(startSpoke) * length;
        var arrive = end.Heading(endSpoke) * -length;
        var line = new Direction[SidePieces + 1];
        for (var i = 0; i <= SidePieces; i++)
        {
            var t = (double)i / SidePieces;
            var t2 = t * t;
            var t3 = t * t * t;
            line[i] = (start.Place * (2 * t3 - 3 * t2 + 1) + leave * (t3 - 2 * t2 + t)
                + end.Place * (3 * t2 - 2 * t3) + arrive * (t3 - t2)).Normalized();
        }

        return line;
    }

    /// <summary>Smooth noise over the whole earth, from −1 to 1, with a wavelength in radians.</summary>
    private double Noise(Direction place, double wavelength, char purpose)
    {
        var scaled = place * (2 / wavelength);
        var x = Math.Floor(scaled.X);
        var y = Math.Floor(scaled.Y);
        var z = Math.Floor(scaled.Z);
        var fx = Ease(scaled.X - x);
        var fy = Ease(scaled.Y - y);
        var fz = Ease(scaled.Z - z);
        var sum = 0.0;
        for (var corner = 0; corner < 8; corner++)
        {
            var dx = corner & 1;
            var dy = corner >> 1 & 1;
            var dz = corner >> 2;
            var weight = (dx == 1 ? fx : 1 - fx) * (dy == 1 ? fy : 1 - fy) * (dz == 1 ? fz : 1 - fz);
            var key = Dice.Mix((ulong)(long)(x + dx)) ^ Dice.Mix((ulong)(long)(y + dy) + 77) ^ Dice.Mix((ulong)(long)(z + dz) + 7777);
            sum += weight * DiceFor(key, purpose).Between(-1, 1);
        }

        return sum;

        static double Ease(double t) => t * t * (3 - 2 * t);
    }
}

/// <summary>One side of a quarter: a street, or the centre line of the river. The gate is the point where a street crosses.</summary>
internal sealed record Border(ulong Key, bool IsRiver, RoadUsage Usage, Direction[] Line, int Gate, bool HasBridge, bool IsOwn);

/// <summary>A line that leaves a crossing between two cells: the side that starts at the given corner of the first cell.</summary>
internal readonly record struct Spoke(S2CellId Left, S2CellId Right, int Side, Direction FarEnd, bool IsRiver);

internal sealed record Crossing(ulong Key, Direction Place, Spoke[] Spokes)
{
    public bool HasRiver => Array.Exists(Spokes, s => s.IsRiver);

    /// <summary>Whether two streets meet on a bridge.</summary>
    public bool IsBridged => Spokes.Length == 4 && Spokes.Count(s => s.IsRiver) == 2 && Spokes[0].IsRiver == Spokes[2].IsRiver;

    public int SpokeOf(S2CellId one, S2CellId other) =>
        Array.FindIndex(Spokes, s => s.Left == one && s.Right == other || s.Left == other && s.Right == one);

    /// <summary>The initial direction of a spoke: opposite to its counterpart, so that lines pass smoothly through the crossing.</summary>
    public Direction Heading(int spoke)
    {
        var far = Spokes[spoke].FarEnd;
        var direct = (far - Place).Normalized();
        if (Counterpart(spoke) is not { } other)
            return direct;

        // A street must also point roughly to its own end, or it could intersect its neighbour. A bend is acceptable.
        var smooth = (far - Spokes[other].FarEnd).Normalized();
        return Spokes[spoke].IsRiver ? smooth : (smooth + direct * 0.6).Normalized();
    }

    private int? Counterpart(int spoke)
    {
        var isRiver = Spokes[spoke].IsRiver;
        var opposite = (spoke + 2) % 4;
        if (Spokes.Length == 4 && Spokes[opposite].IsRiver == isRiver)
            return opposite;
        if (!isRiver)
            return null;
        var other = Array.FindIndex(Spokes, s => s.IsRiver && s != Spokes[spoke]);
        return other < 0 ? null : other;
    }
}
