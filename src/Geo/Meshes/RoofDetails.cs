using System.Numerics;
using static MorvaneWorld.Geo.HouseMesher;

namespace MorvaneWorld.Geo;

/// <summary>The ridge of a roof: its height, its height above the eaves, and its horizontal distance from them.</summary>
internal readonly record struct Ridge(Vector2 Start, Vector2 End, float Height, float Rise, float HalfBreadth);

/// <summary>Adds chimneys, dormers and skylights, which give roofs more detail when seen from above.</summary>
internal static class RoofDetails
{
    private const float DormerSpacing = 7.5f;
    private const float DormerHalfWidth = 1.1f;
    private const float DormerHeight = 1.9f;

    public static void Add(MapMeshBuilder walls, MapMeshBuilder roofs, Ridge ridge, ref Dice dice)
    {
        var length = Vector2.Distance(ridge.Start, ridge.End);
        var along = (ridge.End - ridge.Start) / length;
        var side = PlaneGeometry.Left(along) * (dice.Chance(0.5f) ? 1 : -1);
        AddChimney(walls, Vector2.Lerp(ridge.Start, ridge.End, dice.Between(0.15f, 0.85f)) - side * 0.9f, along, ridge.Height);

        var count = ridge.Rise > 4 && dice.Chance(0.6f) ? Math.Min((int)(length / DormerSpacing), 3) : 0;
        for (var i = 0; i < count; i++)
            AddDormer(walls, roofs, ridge, Vector2.Lerp(ridge.Start, ridge.End, (i + 0.5f) / count), side);
    }

    public static void AddChimney(MapMeshBuilder walls, Vector2 at, Vector2 along, float roof)
    {
        var paint = walls.Color;
        walls.Color = HousePaint.Brick;
        walls.Block(at, along, new(0.75f, 0.5f), roof - 1.8f, roof + 1.3f, taper: 0.85f);
        walls.Color = paint;
    }

    /// <summary>Rows of skylights and a few sheds on a large flat roof, parallel to its longest side.</summary>
    public static void AddToFlatRoof(MapMeshBuilder walls, Polygon roof, float height, ref Dice dice)
    {
        const float smallest = 350, spacing = 9.5f, edge = 3.6f;
        if (MathF.Abs(PlaneGeometry.SignedArea(roof.Outline)) < smallest)
            return;
        var rows = Rows.AlongLongestSide(roof.Outline);
        var places = Array.ConvertAll(roof.Outline, rows.ToRows);
        var low = places.Aggregate(Vector2.Min);
        var high = places.Aggregate(Vector2.Max);
        var along = Vector2.Normalize(rows.To - rows.From);
        var paint = walls.Color;
        for (var y = low.Y + spacing / 2; y < high.Y; y += spacing)
        {
            for (var x = low.X + spacing / 2; x < high.X; x += spacing * 1.25f)
            {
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

    /// <summary>A dormer window with its own small roof.</summary>
    private static void AddDormer(MapMeshBuilder walls, MapMeshBuilder roofs, Ridge ridge, Vector2 onRidge, Vector2 outwards)
    {
        var sideways = PlaneGeometry.Left(outwards) * DormerHalfWidth;
        var foot = ridge.Height - ridge.Rise * 0.78f;
        var top = foot + DormerHeight;
        var back = foot + DormerHeight + 0.5f;
        var front = WhereRoofIs(foot);
        var rear = WhereRoofIs(back);
        walls.Quad(At(front - sideways, foot), At(front - sideways, top), At(front + sideways, top), At(front + sideways, foot),
            new(0.14f, 9.1f), new(0.86f, 9.92f));
        walls.Triangle(At(front - sideways, foot), At(rear - sideways, back), At(front - sideways, top), default, default, default);
        walls.Triangle(At(front + sideways, foot), At(front + sideways, top), At(rear + sideways, back), default, default, default);
        front += outwards * 0.35f;
        sideways *= 1.25f;
        roofs.Quad(At(front - sideways, top), At(rear - sideways, back), At(rear + sideways, back), At(front + sideways, top), new(0, -4),
            new(2.7f, -1));

        Vector2 WhereRoofIs(float height) => onRidge + outwards * (ridge.HalfBreadth * (ridge.Height - height) / ridge.Rise);
    }
}
