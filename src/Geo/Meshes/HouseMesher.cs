/*
 * Adds one house to two builders, one for walls with their gables and one for roof surfaces. Add
 * first brings the outline into counterclockwise order, on which the helpers rely to make their
 * faces point outwards. It then picks the roof: a ridge for four corners, slopes up to a smaller
 * ring for other outlines, a spire, or a flat roof if none of these applies. Random details come
 * from the house's Id, so a house looks the same whenever it is built.
 */
namespace MorvaneWorld.Geo;

/// <summary>
/// Builds separate meshes for walls and roofs. Texture coordinates of walls count windows and storeys, with whole numbers at the corners.
/// On gables they run from −1 to −2 horizontally and from 0 to 1 upwards. On roofs they are metres from the ridge.
/// </summary>
public static class HouseMesher
{
    private const float WindowSpacing = 3.2f;
    private const float StoreyHeight = 3.1f;
    private const float Eaves = 0.55f;
    private const float ParapetHeight = 0.7f;
    private const float ParapetDepth = 0.35f;

    public static void Add(MapMeshBuilder walls, MapMeshBuilder roofs, House house)
    {
        var ring = house.Ground.Outline;
        if (ring.Length < 3)
            return;
        // Reverses a copy, so the house keeps its own outline. From here on, pass this ring and
        // not the one in the house.
        if (PlaneGeometry.SignedArea(ring) < 0)
            ring = [.. ring.Reverse()];

        walls.Lot = roofs.Lot = HouseLot.Of(ring, house.Top).Packed;
        var dice = new Dice(house.Id);

        var isQuad = ring.Length == 4 && house.Ground.Holes.Length == 0;
        // The order of the cases matters. Four corners get a ridge before Slope is tried, and a
        // gabled or hipped house that has a courtyard or for which Slope returns null ends at the
        // flat roof.
        switch (house.Roof)
        {
            case RoofKind.Gabled when isQuad:
                AddWalls(walls, ring, house.Height);
                AddRidge(walls, roofs, ring, house, 0, ref dice);
                return;
            case RoofKind.Hipped when isQuad:
                AddWalls(walls, ring, house.Height);
                AddRidge(walls, roofs, ring, house, 0.8f, ref dice);
                return;
            case RoofKind.Spire:
                AddWalls(walls, ring, house.Height);
                AddSpire(roofs, ring, house.Height);
                return;
            case RoofKind.Gabled or RoofKind.Hipped when house.Ground.Holes.Length == 0 && Slope(ring) is { } top:
                AddWalls(walls, ring, house.Height);
                AddSlopes(roofs, ring, top.Ring, house.Height, top.Depth * 0.8f);
                // The inner ring has as many corners as the outer one, which Slope guarantees, so
                // the random index fits both.
                RoofDetails.AddChimney(walls, top.Ring[dice.Below(ring.Length)], Vector2.Normalize(ring[1] - ring[0]),
                    house.Height + top.Depth * 0.8f);
                return;
            default:
                AddFlat(walls, roofs, house with { Ground = new(ring, house.Ground.Holes) });
                RoofDetails.AddToFlatRoof(walls, house.Ground with { Outline = ring }, house.Height, ref dice);
                return;
        }
    }

    internal static Vector3 At(Vector2 place, float height) => new(place.X, height, place.Y);

    private static void AddWalls(MapMeshBuilder walls, Vector2[] ring, float height)
    {
        // Whole numbers keep windows from being cut at a corner. A wall 10 m long and 7 m high
        // gets 3 windows, from 3.125, and 2 storeys, from 2.26.
        var storeys = MathF.Max(1, MathF.Round(height / StoreyHeight));
        for (var i = 0; i < ring.Length; i++)
        {
            var a = ring[i];
            var b = ring[(i + 1) % ring.Length];
            var length = Vector2.Distance(a, b);
            // Corners in the same place give no wall.
            if (length < 0.01f)
                continue;
            // Walls shorter than half a window spacing stay without windows. At exactly 1.6 m the
            // quotient 0.5 rounds to the even 0, which the maximum raises to 1.
            var windows = length < 1.6f ? 0 : MathF.Max(1, MathF.Round(length / WindowSpacing));
            walls.Quad(At(a, 0), At(a, height), At(b, height), At(b, 0), Vector2.Zero, new(windows, storeys));
        }
    }

    /// <summary>A roof on four corners with the ridge parallel to the longer sides. A hip shortens the ridge.</summary>
    private static void AddRidge(MapMeshBuilder walls, MapMeshBuilder roofs, Vector2[] ring, House house, float hip, ref Dice dice)
    {
        var height = house.Height;

        // Rotate the corners so that the first side is a long one.
        var isTurned = Vector2.Distance(ring[0], ring[1]) + Vector2.Distance(ring[2], ring[3])
            < Vector2.Distance(ring[1], ring[2]) + Vector2.Distance(ring[3], ring[0]);
        // Moving on by one corner keeps the order counterclockwise. Afterwards a–b and c–d are the
        // long sides, and the ridge runs from the middle of d–a to the middle of b–c.
        var (a, b, c, d) = isTurned ? (ring[1], ring[2], ring[3], ring[0]) : (ring[0], ring[1], ring[2], ring[3]);
        var breadth = (Vector2.Distance(b, c) + Vector2.Distance(d, a)) / 2;
        // A house 8 m deep gets a rise of 3.36 to 4.48 m. The limit keeps deep houses from getting
        // towering roofs.
        var rise = MathF.Min(breadth * dice.Between(0.42f, 0.56f), 6.5f);
        var start = (a + d) / 2;
        var end = (b + c) / 2;
        // At most 40% is taken from each end, so a fifth of the ridge remains even on a short
        // house.
        var inset = MathF.Min(hip * breadth / 2, Vector2.Distance(start, end) * 0.4f);
        var along = Vector2.Normalize(end - start);
        var top = height + rise;
        var low = height;

        // The gables need the height of the walls and the unchanged ridge, so they are added
        // before low, top, start and end are adjusted for the roof.
        if (hip == 0)
        {
            // Gables are part of the wall. The roof overhangs on all sides, along its own slope.
            walls.Triangle(At(d, low), At(start, top), At(a, low), new(-1, 0), new(-1.5f, 1), new(-2, 0));
            walls.Triangle(At(b, low), At(end, top), At(c, low), new(-1, 0), new(-1.5f, 1), new(-2, 0));
            start -= along * Eaves;
            end += along * Eaves;
        }
        else
        {
            start += along * inset;
            end -= along * inset;
        }

        // The overhang continues the slope below the top of the wall. With a rise of 4 m and a
        // breadth of 8 m, the eaves are 4 × 0.55 / 4 = 0.55 m lower.
        var drop = rise * Eaves / (breadth / 2);
        var corners = (A: Out(a, d, -along), B: Out(b, c, along), C: Out(c, b, along), D: Out(d, a, -along));
        low = height - drop;
        // Lifts the ridge slightly above the tips of the gables, so that they do not poke through
        // the roof.
        top += 0.05f;
        // Length of the slope from wall to ridge, without the overhang: a rise of 3 m and a
        // breadth of 8 m give 5 m.
        var slope = MathF.Sqrt(rise * rise + breadth * breadth / 4);
        var length = Vector2.Distance(corners.A, corners.B);
        roofs.Quad(At(corners.A, low), At(start, top), At(end, top), At(corners.B, low), new(0, -slope), new(length, 0));
        roofs.Quad(At(corners.C, low), At(end, top), At(start, top), At(corners.D, low), new(0, -slope), new(length, 0));
        if (hip > 0)
        {
            roofs.Triangle(At(corners.B, low), At(end, top), At(corners.C, low), new(0, -slope), new(breadth / 2, 0), new(breadth, -slope));
            roofs.Triangle(At(corners.D, low), At(start, top), At(corners.A, low), new(0, -slope), new(breadth / 2, 0), new(breadth, -slope));
        }

        if (!house.IsStone && breadth > 4.5f)
            RoofDetails.Add(walls, roofs, new(start, end, top, rise, breadth / 2), ref dice);

        // Moves a corner away from its opposite across the house, and by the same distance past
        // the end of the house.
        static Vector2 Out(Vector2 corner, Vector2 across, Vector2 along) =>
            corner + (Vector2.Normalize(corner - across) + along) * Eaves;
    }

    private static void AddSpire(MapMeshBuilder roofs, Vector2[] ring, float height)
    {
        // The first corner stands for the size of the whole ring: at 3 m from the middle, the tip
        // is 10.2 m above the walls. The base is widened by a tenth to overhang them.
        var middle = PlaneGeometry.Middle(ring);
        var size = Vector2.Distance(ring[0], middle);
        var tip = At(middle, height + size * 3.4f);
        for (var i = 0; i < ring.Length; i++)
        {
            var a = ring[i];
            var b = ring[(i + 1) % ring.Length];
            a += (a - middle) * 0.1f;
            b += (b - middle) * 0.1f;
            roofs.Triangle(At(b, height), At(a, height), tip, new(0, -size * 3), new(size, -size * 3), new(size / 2, 0));
        }
    }

    /// <summary>How far the eaves of a house with any number of corners can move inwards before a corner vanishes.</summary>
    private static (Vector2[] Ring, float Depth)? Slope(Vector2[] ring)
    {
        if (ring.Length > 16)
            return null;
        // A fifth of the possible depth is left as a margin. The result is null if 1 m or less
        // remains or if the smaller ring has lost a corner, because AddSlopes connects corners by
        // their index.
        var depth = Shrinking.Depth(ring, 4.5f) * 0.8f;
        return depth > 1 && Shrinking.Shrink(ring, depth) is { } top && top.Length == ring.Length ? (top, depth) : null;
    }

    private static void AddSlopes(MapMeshBuilder roofs, Vector2[] ring, Vector2[] top, float height, float rise)
    {
        for (var i = 0; i < ring.Length; i++)
        {
            var next = (i + 1) % ring.Length;
            // The factor 1.6 gives the length of the slope, as the rise is 0.8 of the depth. For a
            // depth of 2 m the rise is 1.6 m and the slope 2.56 m. Change both factors together.
            roofs.Quad(At(ring[i], height), At(top[i], height + rise), At(top[next], height + rise), At(ring[next], height),
                new(0, -rise * 1.6f), new(Vector2.Distance(ring[i], ring[next]), 0));
        }

        // Closes the opening inside the smaller ring with a level surface.
        AreaMesher.Add(roofs, new(top), height + rise);
    }

    private static void AddFlat(MapMeshBuilder walls, MapMeshBuilder roofs, House house)
    {
        // A large flat roof is lower than its parapet. If the outline is too complex for a parapet, the roof is level with the walls.
        var rim = house.Ground.Outline.Length <= 24 && Shrinking.Shrink(house.Ground.Outline, ParapetDepth) is { } inner
            && inner.Length == house.Ground.Outline.Length ? inner : null;
        var top = house.Height + (rim == null ? 0 : ParapetHeight);
        AddWalls(walls, house.Ground.Outline, top);
        // Walls of a courtyard must face into it, so holes run clockwise, opposite to the outline.
        // They end at the roof and have no parapet.
        foreach (var hole in house.Ground.Holes)
            AddWalls(walls, PlaneGeometry.SignedArea(hole) > 0 ? [.. hole.Reverse()] : hole, house.Height);
        AreaMesher.Add(roofs, house.Ground with { Outline = rim ?? house.Ground.Outline }, house.Height);
        if (rim == null)
            return;

        var ring = house.Ground.Outline;
        for (var i = 0; i < ring.Length; i++)
        {
            var next = (i + 1) % ring.Length;
            var a = ring[i];
            var b = ring[next];
            var c = rim[next];
            var d = rim[i];
            // The upper side of the parapet, between outline and rim. The next quad is its inner
            // face, down to the roof. Both need rim and outline to match corner by corner.
            roofs.Quad(At(b, top), At(a, top), At(d, top), At(c, top), Vector2.Zero, new(ParapetDepth, ParapetDepth));
            roofs.Quad(At(c, top), At(d, top), At(d, house.Height), At(c, house.Height), Vector2.Zero, new(ParapetDepth, ParapetHeight));
        }
    }
}
