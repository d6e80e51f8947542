/*
 * Builds up the houses, areas and trees of a quarter, one block per call of Build, or of
 * BuildHeart for the open place. Each call shrinks the block's outline by the street widths, fills
 * what is left and appends to the three public lists. Ids and dice carry over from call to call,
 * so the result depends on the order of the blocks, and one draw more or less changes everything
 * built afterwards. Houses are placed before the trees of their gardens, which are tested against
 * them.
 */
namespace MorvaneWorld.Geo;

/// <summary>Fills a block between streets: lots along its sides, houses on them, and vegetation behind.</summary>
internal sealed class BlockBuilder(QuarterStyle style, Dice dice, ulong firstId)
{
    private const float MinHouseSize = 24;
    private const float MinRowLength = 5;

    /// <summary>
    /// Shared by houses and areas, and raised only when one is added.
    /// </summary>
    private ulong nextId = firstId;
    /// <summary>
    /// Candidates of the current block, held back until its houses are known and emptied at the end
    /// of AddHouses.
    /// </summary>
    private readonly List<Tree> gardenTrees = [];
    /// <summary>
    /// Index in Houses where the current block begins. Tests for overlap and open ground start
    /// there, so Build sets it before adding houses.
    /// </summary>
    private int firstOfBlock;

    public List<House> Houses { get; } = [];

    public List<MapArea> Areas { get; } = [];

    public List<Tree> Trees { get; } = [];

    public void Build(List<BlockPoint> block)
    {
        var outline = BlockCutter.Outline(block);
        firstOfBlock = Houses.Count;
        AddHouses(block, outline);
        // Side i takes the width of block[i], so the outline must keep the order of the block. The
        // kind of ground is drawn only if some ground is left.
        if (style.Grounds.Length > 0 && Shrinking.Shrink(outline, i => block[i].HalfWidth + 0.5f) is { } ground)
            AddPlanted(style.Grounds[dice.Below(style.Grounds.Length)], new(ground));
    }

    /// <summary>Builds the open place in the middle of the quarter.</summary>
    public void BuildHeart(List<BlockPoint> block, AreaKind kind)
    {
        var outline = BlockCutter.Outline(block);
        if (Shrinking.Shrink(outline, i => block[i].HalfWidth) is not { } ground)
            return;
        var middle = PlaneGeometry.Centroid(ground);
        switch (kind)
        {
            case AreaKind.Water:
                AddPond(ground, middle);
                break;
            case AreaKind.Square:
                AddArea(kind, ground);
                AddChurch(ground, middle);
                break;
            default:
                AddPlanted(kind, new(ground));
                break;
        }
    }

    private void AddHouses(List<BlockPoint> block, Vector2[] outline)
    {
        if (style.Building == Building.None || Shrinking.Shrink(outline, i => block[i].HalfWidth + style.Pavement) is not { } front)
            return;

        front = WithoutStubs(front);
        if (front.Length < 3)
            return;
        var wanted = dice.Between(style.LotDepth);
        // Keeps 3 percent below the depth that the ring allows. A wanted depth of 20 becomes 19.4
        // where there is room, and 11.64 where only 12 fits.
        var depth = MathF.Min(wanted, Shrinking.Depth(front, wanted) * 0.97f);
        if (depth < 4)
            return;

        if (style.Building == Building.Rows)
            AddRows(front, depth);
        else
            AddGardens(front, depth);

        // Filtered last, when all houses are known.
        Trees.AddRange(gardenTrees.Where(t => PlaneGeometry.Contains(front, t.At) && IsOpen(t.At)));
        gardenTrees.Clear();
        // The dice is drawn for rows only. The yard starts 2 metres behind the lots and has to
        // exceed 250 square metres.
        if (style.Building == Building.Rows && dice.Chance(0.6f) && Shrinking.Shrink(front, depth + 2) is { } yard
            && PlaneGeometry.SignedArea(yard) > 250)
            AddPlanted(AreaKind.Meadow, new(yard));
    }

    private void AddRows(Vector2[] front, float depth)
    {
        foreach (var row in RowSide.Of(front, depth))
        {
            if (row.Length < MinRowLength)
                continue;
            // One lot width is drawn for the whole row and then rounded to fill it: 50 metres at a
            // width of 8 give 6 lots of about 8.3.
            var count = Math.Max(1, (int)MathF.Round(row.Length / dice.Between(style.LotWidth)));
            for (var k = 0; k < count; k++)
                if (dice.Chance(style.Built))
                    AddInRow(front, row.Lot(k, count), isCorner: k == 0 || k == count - 1);
        }
    }

    private void AddGardens(Vector2[] front, float depth)
    {
        var back = PlaneGeometry.Offset(front, depth, closed: true);
        for (var i = 0; i < front.Length; i++)
        {
            var next = (i + 1) % front.Length;
            var a = front[i];
            var b = front[next];
            var c = back[next];
            var d = back[i];
            var length = Vector2.Distance(a, b);
            var along = (b - a) / length;
            // Skips sides whose back edge has shrunk below 12 percent of the front or has flipped.
            // A front of 30 metres needs at least 3.6 at the back.
            if (length < 4 || Vector2.Dot(c - d, along) < length * 0.12f)
                continue;

            var count = Math.Max(1, (int)MathF.Round(length / dice.Between(style.LotWidth)));
            for (var k = 0; k < count; k++)
            {
                var from = (float)k / count;
                var to = (k + 1f) / count;
                // Points 0 and 1 lie on the street, 2 and 3 behind them in counter-clockwise
                // order. AddInRow and AddDetached rely on this.
                Vector2[] lot = [Vector2.Lerp(a, b, from), Vector2.Lerp(a, b, to), Vector2.Lerp(d, c, to), Vector2.Lerp(d, c, from)];
                if (dice.Chance(style.Built))
                    AddDetached(front, lot, along);
            }
        }
    }

    private void AddInRow(Vector2[] front, Vector2[] lot, bool isCorner)
    {
        // Lots between the ends of a row lose up to a fifth of their depth. Only the back points
        // move, so the fronts stay in line; the given array is changed.
        if (!isCorner)
        {
            var depth = dice.Between(0.8f, 1);
            lot[2] = Vector2.Lerp(lot[1], lot[2], depth);
            lot[3] = Vector2.Lerp(lot[0], lot[3], depth);
        }

        AddHouse(front, lot);
    }

    private void AddDetached(Vector2[] front, Vector2[] lot, Vector2 along)
    {
        var inwards = PlaneGeometry.Left(along);
        // The narrower end counts, so that the house also suits a wedge-shaped lot. With 20 metres
        // at the street and 14 behind, the house is 7 to 9.5 wide.
        var lotWidth = MathF.Min(Vector2.Distance(lot[0], lot[1]), Vector2.Distance(lot[2], lot[3]));
        var lotDepth = Vector2.Dot(lot[3] - lot[0], inwards);
        var width = lotWidth * dice.Between(0.5f, 0.68f);
        var depth = lotDepth * dice.Between(0.33f, 0.42f);
        if (width < 5 || depth < 5)
            return;
        // The corner of the house nearest the street, to the left of its front wall's run. On a
        // lot 20 metres deep it lies 4 to 6 metres from the middle towards the street.
        var start = PlaneGeometry.Middle(lot) - along * width / 2 - inwards * (lotDepth * dice.Between(0.2f, 0.3f));
        var built = Houses.Count;
        AddHouse(front, [start, start + along * width, start + along * width + inwards * depth, start + inwards * depth]);
        // AddHouse may refuse without notice, so the count tells whether a house stands there. The
        // tree goes 3.5 metres behind its back wall.
        if (Houses.Count > built && style.Grounds.Length == 0 && dice.Chance(0.7f))
            gardenTrees.Add(new(start + along * (width * dice.Unit()) + inwards * (depth + 3.5f), dice.Between(4, 8), TreeKind.Broadleaf));
    }

    private void AddHouse(Vector2[] front, Vector2[] ground)
    {
        // The signed area also turns away clockwise grounds, as theirs is negative.
        if (PlaneGeometry.SignedArea(ground) < MinHouseSize || !IsConvex(ground))
            return;
        var middle = PlaneGeometry.Middle(ground);
        // Each corner is tested 2 percent closer to the middle, so a house with its wall exactly
        // on the front line is not lost to rounding.
        foreach (var corner in ground)
            if (!PlaneGeometry.Contains(front, Vector2.Lerp(corner, middle, 0.02f)))
                return;
        for (var i = firstOfBlock; i < Houses.Count; i++)
            if (PlaneGeometry.Overlap(Houses[i].Ground.Outline, ground))
                return;

        // Height and roof are drawn only for accepted houses, so a change in the tests above also
        // shifts the later draws.
        Houses.Add(new(nextId++, new(ground), dice.Between(style.Height), style.Roofs[dice.Below(style.Roofs.Length)]));
    }

    private void AddChurch(Vector2[] ground, Vector2 middle)
    {
        // The nave points east and shrinks until there is room to walk around the church.
        foreach (var size in new[] { 1f, 0.8f, 0.65f, 0.5f })
        {
            // Box takes half extents. At full size the nave runs from 13 metres west to 21 east of
            // the middle and the steeple from 21 to 13 west, so they touch. All measures scale
            // together, which keeps them touching. If even half size does not fit, the square has
            // no church.
            var length = 17 * size;
            var breadth = 6.5f * size;
            var tower = 4 * size;
            var nave = Box(middle + new Vector2(tower, 0), length, breadth);
            var steeple = Box(middle - new Vector2(length, 0), tower, tower);
            if (nave.Concat(steeple).Any(p => !PlaneGeometry.Contains(ground, p) || PlaneGeometry.DistanceToLine(p, ground, closed: true) < 5))
                continue;
            Houses.Add(new(nextId++, new(nave), 13 * size, RoofKind.Gabled) { IsStone = true });
            Houses.Add(new(nextId++, new(steeple), 27 * size, RoofKind.Spire));
            return;
        }

        static Vector2[] Box(Vector2 middle, float x, float y) =>
            [middle + new Vector2(-x, -y), middle + new Vector2(x, -y), middle + new Vector2(x, y), middle + new Vector2(-x, y)];
    }

    private void AddPond(Vector2[] ground, Vector2 middle)
    {
        // Leaves a bank of 6 metres, so the middle has to be at least 16 from the nearest side;
        // otherwise the place becomes a park.
        var room = PlaneGeometry.DistanceToLine(middle, ground, closed: true) - 6;
        if (room < 10 || !PlaneGeometry.Contains(ground, middle))
        {
            AddPlanted(AreaKind.Park, new(ground));
            return;
        }

        const int points = 24;
        var wave = dice.Between(0, MathF.Tau);
        var second = dice.Between(0, MathF.Tau);
        var shore = new Vector2[points];
        for (var i = 0; i < points; i++)
        {
            var angle = i * MathF.Tau / points;
            var (sin, cos) = MathF.SinCos(angle);
            // The two waves keep the reach between 0.52 and 1 times the room, so the bank is never
            // used up. Whole multiples of the angle make the shore close smoothly.
            var reach = room * (0.76f + 0.14f * MathF.Sin(2 * angle + wave) + 0.1f * MathF.Sin(3 * angle + second));
            shore[i] = middle + new Vector2(cos, sin) * reach;
        }

        AddArea(AreaKind.Water, shore);
        // The park surrounds the water: the shore becomes its hole, reversed to run clockwise.
        AddPlanted(AreaKind.Park, new(ground, [[.. shore.Reverse()]]));
    }

    private void AddArea(AreaKind kind, Vector2[] outline) => Areas.Add(new(nextId++, kind, [new(outline)]));

    private void AddPlanted(AreaKind kind, Polygon ground)
    {
        Areas.Add(new(nextId++, kind, [ground]));
        KeepHouses(kind, ground);
    }

    /// <summary>
    /// Draws as many random numbers as earlier versions needed for the trees on this ground. The houses of the following blocks depend on
    /// it, and players know where they are.
    /// </summary>
    private void KeepHouses(AreaKind kind, Polygon ground)
    {
        // The spacings, the widening and the grid match those of Planting.Scatter. A park with a
        // box of 190 by 95 metres has 10 by 5 cells and takes 1 + 50 * 4 = 201 draws.
        const int mostTrees = 1200, drawsForTree = 4;
        var spacing = kind switch
        {
            AreaKind.Wood => 13f,
            AreaKind.Park => 19,
            AreaKind.Meadow => 38,
            _ => 0,
        };
        if (spacing == 0)
            return;
        dice.Next();
        var (low, high) = ground.Box();
        spacing = MathF.Max(spacing, MathF.Sqrt(MathF.Abs(PlaneGeometry.SignedArea(ground.Outline)) / mostTrees));
        for (var x = low.X + spacing / 2; x < high.X; x += spacing)
        {
            for (var y = low.Y + spacing / 2; y < high.Y; y += spacing)
            {
                for (var draw = 0; draw < drawsForTree; draw++)
                    dice.Next();
            }
        }
    }

    private bool IsOpen(Vector2 spot)
    {
        // Both tests are needed, since a spot deep inside a large house can be more than 2 metres
        // from its walls.
        for (var i = firstOfBlock; i < Houses.Count; i++)
            if (PlaneGeometry.Contains(Houses[i].Ground.Outline, spot)
                || PlaneGeometry.DistanceToLine(spot, Houses[i].Ground.Outline, closed: true) < 2)
            {
                return false;
            }
        return true;
    }

    /// <summary>Removes nearly straight corners and sides that are too short for a house, so that walls are straight.</summary>
    private static Vector2[] WithoutStubs(Vector2[] ring)
    {
        var kept = new List<Vector2>(ring);
        // After a removal the next corner moves to index i, so i stays. The last three corners are
        // kept in any case.
        for (var i = 0; i < kept.Count && kept.Count > 3;)
        {
            var before = kept[(i + kept.Count - 1) % kept.Count];
            var at = kept[i];
            var after = kept[(i + 1) % kept.Count];
            var deviation = Vector2.Distance(at, PlaneGeometry.NearestOnSegment(at, before, after));
            // The second case removes only corners that bend inwards. Between (0, 0) and (13, 0),
            // the corner (10, 1) deviates by 1 and has a side of 3.2 after it, so it goes.
            if (deviation < 0.25f || Vector2.Distance(at, after) < 4 && deviation < 1.5f && PlaneGeometry.Cross(at - before, after - at) < 0)
                kept.RemoveAt(i);
            else
                i++;
        }

        return [.. kept];
    }

    private static bool IsConvex(Vector2[] ring)
    {
        // Every turn has to be strictly to the left, so straight corners, repeated points and
        // clockwise rings fail as well.
        for (var i = 0; i < ring.Length; i++)
            if (PlaneGeometry.Cross(ring[(i + 1) % ring.Length] - ring[i], ring[(i + 2) % ring.Length] - ring[(i + 1) % ring.Length]) <= 0)
                return false;
        return true;
    }
}
