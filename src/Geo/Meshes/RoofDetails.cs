/*
 * Adds small blocks and gables to roofs, drawing the number, places and sizes of most of them from
 * the caller's dice. A ridged roof gets a chimney and, if it is steep enough, a row of dormers on
 * the opposite slope; a large flat roof gets a grid of skylights and sheds. Everything is appended
 * to the builders passed in, which keep their own current colour, so each method that repaints a
 * builder puts the old colour back before it returns. The ridge must have a length and a rise
 * above zero, because both are divisors.
 */
using static MorvaneWorld.Geo.HouseMesher;

namespace MorvaneWorld.Geo;

/// <summary>The ridge of a roof: its height, its height above the eaves, and its horizontal distance from them.</summary>
internal readonly record struct Ridge(Vector2 Start, Vector2 End, float Height, float Rise, float HalfBreadth);

/// <summary>Adds chimneys, dormers and skylights, which give roofs more detail when seen from above.</summary>
internal static class RoofDetails
{
    /// <summary>
    /// Metres of ridge needed per dormer: a ridge of 16 m has room for two, one of 7 m for none.
    /// </summary>
    private const float DormerSpacing = 7.5f;
    private const float DormerHalfWidth = 1.05f;
    /// <summary>
    /// Height of the front wall up to the foot of its gable.
    /// </summary>
    private const float DormerHeight = 1.5f;

    /// <summary>Texture coordinates without a window, and within a slope.</summary>
    private static readonly Vector2 Plaster = new(0.03f, 10.5f), Slates = new(1, -2);

    public static void Add(MapMeshBuilder walls, MapMeshBuilder roofs, Ridge ridge, ref Dice dice)
    {
        var length = Vector2.Distance(ridge.Start, ridge.End);
        var along = (ridge.End - ridge.Start) / length;
        // The slope that gets the dormers. The chimney goes to the other one by subtracting this,
        // so that they can't meet.
        var side = PlaneGeometry.Left(along) * (dice.Chance(0.5f) ? 1 : -1);
        AddChimney(walls, Vector2.Lerp(ridge.Start, ridge.End, dice.Between(0.15f, 0.85f)) - side * 0.9f, along, ridge.Height);

        // A dormer's peak is 2.45 m above its foot. With a rise over 4 m, the foot lies at least
        // 0.72 * 4 = 2.88 m below the ridge, so the peak stays below the ridge and meets the same
        // slope.
        var most = ridge.Rise > 4 && dice.Chance(0.6f) ? Math.Min((int)(length / DormerSpacing), 3) : 0;
        var count = most > 1 && dice.Chance(0.35f) ? most - 1 : most;
        var low = dice.Between(0.72f, 0.84f);
        // Position within each dormer's equal share of the ridge. With two dormers and 0.5, they
        // stand at 0.25 and 0.75 of its length. The same value for all keeps the spacing even.
        var first = dice.Between(0.3f, 0.7f);
        for (var i = 0; i < count; i++)
            AddDormer(walls, roofs, ridge, Vector2.Lerp(ridge.Start, ridge.End, (i + first) / count), side, ridge.Height - ridge.Rise * low);
    }

    public static void AddChimney(MapMeshBuilder walls, Vector2 at, Vector2 along, float roof)
    {
        var paint = walls.Color;
        walls.Color = HousePaint.Brick;
        // Starts well below the ridge, because the slope has already dropped beside it and a block
        // has no bottom that could close a gap.
        walls.Block(at, along, new(0.75f, 0.5f), roof - 1.8f, roof + 1.3f, taper: 0.85f);
        walls.Color = paint;
    }

    /// <summary>Rows of skylights and a few sheds on a large flat roof, parallel to its longest side.</summary>
    public static void AddToFlatRoof(MapMeshBuilder walls, Polygon roof, float height, ref Dice dice)
    {
        // The edge exceeds half the diagonal of the larger block, a skylight: the root of 3.2² +
        // 0.9² is about 3.3 m. A block whose middle keeps this distance therefore doesn't
        // overhang, whatever its direction.
        const float smallest = 350, spacing = 9.5f, edge = 3.6f;
        if (MathF.Abs(PlaneGeometry.SignedArea(roof.Outline)) < smallest)
            return;
        var rows = Rows.AlongLongestSide(roof.Outline);
        // In row coordinates the grid is parallel to the axes, so a plain bounding box limits both
        // loops.
        var places = Array.ConvertAll(roof.Outline, rows.ToRows);
        var low = places.Aggregate(Vector2.Min);
        var high = places.Aggregate(Vector2.Max);
        var along = Vector2.Normalize(rows.To - rows.From);
        var paint = walls.Color;
        for (var y = low.Y + spacing / 2; y < high.Y; y += spacing)
        {
            for (var x = low.X + spacing / 2; x < high.X; x += spacing * 1.25f)
            {
                // Drawn before the test for room, so each place of the grid uses up one draw
                // whether or not it is built on. Below 0.15 it stays empty, above 0.95 it gets a
                // shed, otherwise a skylight.
                var chance = dice.Unit();
                var at = rows.FromRows(new(x, y));
                if (chance < 0.15f || !HasRoom(at))
                    continue;
                var isShed = chance > 0.95f;
                walls.Color = isShed ? HousePaint.Brick : HousePaint.Glass;
                walls.Block(at, along, isShed ? new(2.2f, 1.7f) : new(3.2f, 0.9f), height, height + (isShed ? 2.6f : 0.9f), taper: 0.86f);
            }
        }

        walls.Color = paint;

        bool HasRoom(Vector2 at) => PlaneGeometry.Contains(roof, at) && PlaneGeometry.DistanceToLine(at, roof.Outline, closed: true) > edge
            && !Array.Exists(roof.Holes, hole => PlaneGeometry.DistanceToLine(at, hole, closed: true) < edge);
    }

    /// <summary>A dormer window with a gable. Its sides are covered with dark slates.</summary>
    private static void AddDormer(MapMeshBuilder walls, MapMeshBuilder roofs, Ridge ridge, Vector2 onRidge, Vector2 outwards, float foot)
    {
        const float overhang = 0.35f;
        var sideways = PlaneGeometry.Left(outwards) * DormerHalfWidth;
        // The roof is wider than the wall, so its eaves lie lower than the wall's top. At the
        // wall's corners it has dropped by 1.1 / 1.25 = 0.88 m from the peak and passes 0.07 m
        // above them.
        float top = foot + DormerHeight, peak = top + 0.95f, eaves = top - 0.15f;
        // The front wall rises where the slope has the height of the foot; the sides end where the
        // slope has reached the top of the wall.
        var front = WhereRoofIs(foot);
        var behind = WhereRoofIs(top);
        walls.Quad(At(front - sideways, foot), At(front - sideways, top), At(front + sideways, top), At(front + sideways, foot),
            new(0.14f, 9.1f), new(0.86f, 9.92f));
        walls.Triangle(At(front - sideways, top), At(front, peak), At(front + sideways, top), Plaster, Plaster, Plaster);

        var slates = roofs.Color;
        roofs.Color = HousePaint.Shade(slates, 0.6f);
        roofs.Triangle(At(front - sideways, foot), At(behind - sideways, top), At(front - sideways, top), Slates, Slates, Slates);
        roofs.Triangle(At(front + sideways, foot), At(front + sideways, top), At(behind + sideways, top), Slates, Slates, Slates);
        roofs.Color = HousePaint.Shade(slates, 0.88f);
        // From here on the points describe the gable roof, which juts out over the front and the
        // sides. The walls above must be added before these changes.
        front += outwards * overhang;
        sideways *= 1.25f;
        behind = WhereRoofIs(eaves);
        // The dormer's own ridge runs level until it meets the slope, so it reaches farther back
        // than its eaves.
        var end = WhereRoofIs(peak);
        var length = Vector2.Distance(front, end);
        roofs.Quad(At(behind - sideways, eaves), At(end, peak), At(front, peak), At(front - sideways, eaves), new(0, -2), new(length, -0.5f));
        roofs.Quad(At(front + sideways, eaves), At(front, peak), At(end, peak), At(behind + sideways, eaves), new(0, -2), new(length, -0.5f));
        roofs.Color = slates;

        // Inverts the slope: the distance from the ridge grows evenly from 0 at its height to
        // HalfBreadth at the eaves. With a rise and a half breadth of 5 m, a point 4 m below the
        // ridge is 4 m out.
        Vector2 WhereRoofIs(float height) => onRidge + outwards * (ridge.HalfBreadth * (ridge.Height - height) / ridge.Rise);
    }
}
