namespace MorvaneWorld.Geo;

/// <summary>Parallel rows, such as furrows. The first one runs between two points.</summary>
public readonly record struct Rows(Vector2 From, Vector2 To)
{
    /// <summary>Direction of the rows in radians from the east, from 0 to half a turn.</summary>
    public float Angle => (MathF.Atan2(To.Y - From.Y, To.X - From.X) + MathF.Tau) % MathF.PI;

    private Vector2 Direction => Vector2.Normalize(To - From);

    /// <summary>Rows along the longest side of a ring.</summary>
    public static Rows AlongLongestSide(ReadOnlySpan<Vector2> ring)
    {
        var rows = new Rows(Vector2.Zero, Vector2.UnitX);
        var longest = 0f;
        for (var i = 0; i < ring.Length; i++)
        {
            var next = ring[(i + 1) % ring.Length];
            var length = Vector2.DistanceSquared(ring[i], next);
            if (length <= longest)
                continue;
            longest = length;
            rows = new(ring[i], next);
        }

        return rows;
    }

    /// <summary>Metres along the rows (X) and across them (Y).</summary>
    public Vector2 ToRows(Vector2 point) => new(Vector2.Dot(point - From, Direction), PlaneGeometry.Cross(Direction, point - From));

    public Vector2 FromRows(Vector2 place) => From + Direction * place.X + PlaneGeometry.Left(Direction) * place.Y;
}
