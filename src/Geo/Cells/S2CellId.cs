namespace MorvaneWorld.Geo;

/// <summary>
/// A cell of the S2 subdivision of the earth: six cube faces, each divided into quarters up to 30 times. The id consists of the face, two
/// bits per level along a Hilbert curve, and a final 1.
/// </summary>
public readonly record struct S2CellId(ulong Id) : IComparable<S2CellId>
{
    public const int MaxLevel = 30;

    private const int LeavesAcross = 1 << MaxLevel;

    public int Level => MaxLevel - BitOperations.TrailingZeroCount(Id) / 2;

    public bool IsValid => Id >> 61 < 6 && (LowestBit & 0x1555555555555555) != 0;

    public S2LatLng Centre => PointOf(0.5, 0.5).ToLatLng();

    // The Hilbert curve: for each of its four orientations, the quarter (column bit, row bit) at each of the four steps, followed by the
    // orientation inside that quarter.
    private static ReadOnlySpan<byte> QuarterAt => [0, 1, 3, 2, 0, 2, 3, 1, 3, 2, 0, 1, 3, 1, 0, 2];
    private static ReadOnlySpan<byte> StepOf => [0, 1, 3, 2, 0, 3, 1, 2, 2, 3, 1, 0, 2, 1, 3, 0];
    private static ReadOnlySpan<byte> TurnAt => [1, 0, 0, 3];

    private ulong LowestBit => Id & (~Id + 1);

    private int Face => (int)(Id >> 61);

    /// <summary>The smallest cell (level 30, about a centimetre) that contains the place.</summary>
    public static S2CellId FromLatLng(S2LatLng place) => FromDirection(Direction.Of(place));

    public S2CellId ParentForLevel(int level)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)level, (uint)Level, nameof(level));
        var bit = 1UL << 2 * (MaxLevel - level);
        return new(Id & (~bit + 1) | bit);
    }

    public bool Contains(S2CellId other) => other.Id >= Id - (LowestBit - 1) && other.Id <= Id + (LowestBit - 1);

    public bool Contains(S2LatLng place) => Contains(FromLatLng(place));

    /// <summary>The four corners, counter-clockwise seen from above.</summary>
    public S2LatLng[] Corners() => [.. CornerDirections().Select(d => d.ToLatLng())];

    /// <summary>
    /// Adds all cells of a level that touch this cell's parent at that level, including diagonal neighbours: 8, or 7 at a corner of the
    /// cube. The order is always the same: row by row on the face of the cube.
    /// </summary>
    public void GetAllNeighbors(int level, List<S2CellId> output)
    {
        var cell = ParentForLevel(level);
        for (var row = -1; row <= 1; row++)
            for (var column = -1; column <= 1; column++)
                if ((row, column) != (0, 0) && cell.Beside(column, row) is { } neighbor)
                    output.Add(neighbor);
    }

    /// <summary>
    /// The cells of a level whose rows and columns lie between those of the given places. Empty if the places are on different faces of the
    /// cube.
    /// </summary>
    internal static S2CellId[] Between(ReadOnlySpan<S2LatLng> places, int level)
    {
        var size = 1 << MaxLevel - level;
        var face = -1;
        var lowColumn = int.MaxValue;
        var lowRow = int.MaxValue;
        var highColumn = 0;
        var highRow = 0;
        foreach (var place in places)
        {
            var direction = Direction.Of(place);
            if (face < 0)
                face = CubeFace.Of(direction);
            else if (face != CubeFace.Of(direction))
                return [];
            var (u, v) = CubeFace.Project(face, direction);
            var column = LeafAt(CubeFace.Stretch(u)) / size;
            var row = LeafAt(CubeFace.Stretch(v)) / size;
            lowColumn = Math.Min(lowColumn, column);
            lowRow = Math.Min(lowRow, row);
            highColumn = Math.Max(highColumn, column);
            highRow = Math.Max(highRow, row);
        }

        var columns = highColumn - lowColumn + 1;
        var cells = new S2CellId[columns * (highRow - lowRow + 1)];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = FromLeaf(face, (lowColumn + i % columns) * size, (lowRow + i / columns) * size).ParentForLevel(level);
        return cells;
    }

    /// <summary>The cells of a level within a radius (metres) around a place, nearest first.</summary>
    public static List<S2CellId> Around(S2LatLng place, int level, double radius)
    {
        var middle = Direction.Of(place);
        var first = FromLatLng(place).ParentForLevel(level);
        var found = new List<(double Distance, S2CellId Cell)> { (0, first) };
        var seen = new HashSet<S2CellId> { first };
        var neighbors = new List<S2CellId>();
        for (var next = 0; next < found.Count; next++)
        {
            neighbors.Clear();
            found[next].Cell.GetAllNeighbors(level, neighbors);
            foreach (var cell in neighbors)
                if (seen.Add(cell) && cell.DistanceTo(middle) is var distance && distance <= radius)
                    found.Add((distance, cell));
        }

        return [.. found.OrderBy(f => f.Distance).ThenBy(f => f.Cell.Id).Select(f => f.Cell)];
    }

    public int CompareTo(S2CellId other) => Id.CompareTo(other.Id);

    public override string ToString() => FormattableString.Invariant($"{Id} (level {Level})");

    internal static S2CellId FromDirection(Direction d)
    {
        var face = CubeFace.Of(d);
        var (u, v) = CubeFace.Project(face, d);
        return FromLeaf(face, LeafAt(CubeFace.Stretch(u)), LeafAt(CubeFace.Stretch(v)));
    }

    internal Direction[] CornerDirections() => [PointOf(0, 0), PointOf(1, 0), PointOf(1, 1), PointOf(0, 1)];

    /// <summary>A point of the cell by relative coordinates from 0 to 1.</summary>
    internal Direction PointOf(double s, double t)
    {
        var (column, row, size) = Square();
        return CubeFace.Unproject(
            Face,
            CubeFace.Unstretch((column + s * size) / LeavesAcross),
            CubeFace.Unstretch((row + t * size) / LeavesAcross)).Normalized();
    }

    /// <summary>
    /// The neighbouring cell of the same level at an offset of −1 to 1 columns and rows. It may be on another face with another
    /// orientation. Null beyond a corner of the cube.
    /// </summary>
    internal S2CellId? Beside(int columns, int rows)
    {
        var (column, row, size) = Square();
        var i = column + columns * size;
        var j = row + rows * size;
        var outside = i is < 0 or >= LeavesAcross;
        var above = j is < 0 or >= LeavesAcross;
        if (outside && above)
            return null;
        if (!outside && !above)
            return FromLeaf(Face, i, j).ParentForLevel(Level);

        // Half a leaf cell beyond the edge lies on the neighbouring face and is converted to its coordinates.
        const double justOutside = 1 + 1.0 / LeavesAcross;
        var u = i < 0 ? -justOutside : i >= LeavesAcross ? justOutside : CubeFace.Unstretch((i + size * 0.5) / LeavesAcross);
        var v = j < 0 ? -justOutside : j >= LeavesAcross ? justOutside : CubeFace.Unstretch((j + size * 0.5) / LeavesAcross);
        return FromDirection(CubeFace.Unproject(Face, u, v)).ParentForLevel(Level);
    }

    /// <summary>The cell beyond one of the four sides. Side k connects corner k and the next one.</summary>
    internal S2CellId Across(int side) => side switch
    {
        0 => Beside(0, -1)!.Value,
        1 => Beside(1, 0)!.Value,
        2 => Beside(0, 1)!.Value,
        _ => Beside(-1, 0)!.Value,
    };

    private static int LeafAt(double s) => (int)Math.Clamp(Math.Floor(s * LeavesAcross), 0, LeavesAcross - 1);

    private static S2CellId FromLeaf(int face, int column, int row)
    {
        var turn = face & 1;
        var position = (ulong)face;
        for (var bit = MaxLevel - 1; bit >= 0; bit--)
        {
            var step = StepOf[turn << 2 | (column >> bit & 1) << 1 | row >> bit & 1];
            position = position << 2 | step;
            turn ^= TurnAt[step];
        }

        return new(position << 1 | 1);
    }

    /// <summary>The cell's lowest leaf on its face, and its width in leaves.</summary>
    private (int Column, int Row, int Size) Square()
    {
        var turn = Face & 1;
        var column = 0;
        var row = 0;
        var level = Level;
        for (var depth = 1; depth <= level; depth++)
        {
            var step = (int)(Id >> 2 * (MaxLevel - depth) + 1) & 3;
            var quarter = QuarterAt[turn << 2 | step];
            column = column << 1 | quarter >> 1;
            row = row << 1 | quarter & 1;
            turn ^= TurnAt[step];
        }

        return (column << MaxLevel - level, row << MaxLevel - level, 1 << MaxLevel - level);
    }

    private double DistanceTo(Direction place)
    {
        if (Contains(FromDirection(place)))
            return 0;
        var corners = CornerDirections();
        var nearest = double.MaxValue;
        for (var k = 0; k < 4; k++)
            nearest = Math.Min(nearest, DistanceToSide(place, corners[k], corners[(k + 1) % 4]));
        return nearest * S2LatLng.EarthRadius;
    }

    private static double DistanceToSide(Direction place, Direction a, Direction b)
    {
        var side = b - a;
        var along = Math.Clamp((place - a).Dot(side) / side.Dot(side), 0, 1);
        return place.AngleTo(a + side * along);
    }
}
