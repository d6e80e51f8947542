namespace MorvaneWorld.Geo;

/// <summary>
/// The ground for a row of adjoining houses along one side of a block. Its ends are in metres from the corner where the side starts.
/// </summary>
internal readonly record struct RowSide(Vector2 Corner, Vector2 Along, float Depth, RowEnd From, RowEnd To)
{
    public float Length => To.Middle - From.Middle;

    /// <summary>The rows of a block, one for each side. Length is negative where a side is too short for houses.</summary>
    /// <param name="front">The line of the house fronts, counter-clockwise.</param>
    public static IEnumerable<RowSide> Of(Vector2[] front, float depth)
    {
        for (var i = 0; i < front.Length; i++)
        {
            var start = front[i];
            var end = front[(i + 1) % front.Length];
            var before = Vector2.Normalize(start - front[(i + front.Length - 1) % front.Length]);
            var after = Vector2.Normalize(front[(i + 2) % front.Length] - end);
            var length = Vector2.Distance(start, end);
            var along = (end - start) / length;
            yield return new(start, along, depth, RowEnd.First(before, along, depth), RowEnd.Last(along, after, depth).MovedBy(length));
        }
    }

    /// <summary>One of several lots. Walls between houses are at right angles to the street; only the ends of the row may slant.</summary>
    public Vector2[] Lot(int index, int count)
    {
        var from = index == 0 ? From : RowEnd.Straight(From.Middle + Length * index / count);
        var to = index == count - 1 ? To : RowEnd.Straight(From.Middle + Length * (index + 1) / count);
        var back = Corner + PlaneGeometry.Left(Along) * Depth;
        return [Corner + Along * from.Front, Corner + Along * to.Front, back + Along * to.Back, back + Along * from.Back];
    }
}

/// <summary>Where a row starts or ends: positions along the street, at the front and at the back of the house.</summary>
internal readonly record struct RowEnd(float Front, float Back)
{
    /// <summary>Cosine of the angle between two streets up to which the last house of one row and the first of the next share a wall.</summary>
    private const float SlightBend = 0.4f;

    /// <summary>How far the end of a row may slant, relative to the depth of the houses. More would give them a sharp corner.</summary>
    private const float MaxSlant = 0.5f;

    public float Middle => (Front + Back) / 2;

    public static RowEnd Straight(float at) => new(at, at);

    /// <summary>The start of a row, relative to its corner. At a sharp corner, it is behind the houses of the previous row.</summary>
    public static RowEnd First(Vector2 before, Vector2 along, float depth)
    {
        var cos = Vector2.Dot(before, along);
        var sin = PlaneGeometry.Cross(before, along);
        if (cos > SlightBend || sin <= 0)
            return new(0, depth * HalfWay(cos, sin));
        var back = depth * (1 - cos) / sin;
        return new(back - depth * Slant(cos, sin), back);
    }

    /// <summary>
    /// The end of a row, relative to its corner. At a sharp corner, the last house faces both streets. The tip of a very sharp one is empty.
    /// </summary>
    public static RowEnd Last(Vector2 along, Vector2 after, float depth)
    {
        var cos = Vector2.Dot(along, after);
        var sin = PlaneGeometry.Cross(along, after);
        if (cos > SlightBend || sin <= 0)
            return new(0, -depth * HalfWay(cos, sin));
        var back = depth * cos / sin;
        return new(back + depth * Slant(cos, sin), back);
    }

    public RowEnd MovedBy(float distance) => new(Front + distance, Back + distance);

    /// <summary>The slant of a wall that halves the angle between two streets, or less where the block bends outwards.</summary>
    private static float HalfWay(float cos, float sin) => cos > SlightBend ? MathF.Max(-MaxSlant, sin / (1 + cos)) : -MaxSlant;

    /// <summary>The slant of a wall that is parallel to the other street, if possible.</summary>
    private static float Slant(float cos, float sin) => Math.Clamp(-cos / sin, -MaxSlant, MaxSlant);
}
