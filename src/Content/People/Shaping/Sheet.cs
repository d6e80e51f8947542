namespace MorvaneWorld.Content.People;

/// <summary>A layer on a form between an upper and a lower edge, such as skin, a shirt, a belt or short hair.</summary>
/// <param name="Lift">Distance from the form. Higher layers cover lower ones.</param>
internal sealed record Sheet(Form Form, Paint Paint, Edge Top, Edge Bottom, float Lift)
{
    private const float ShadowWidth = 22;

    public float From { get; init; } = -180;

    public float To { get; init; } = 180;

    /// <summary>Whether its inside is visible, as with a skirt or a collar.</summary>
    public bool Hangs { get; init; }

    /// <summary>Whether it becomes thinner towards its lower edge, like hair.</summary>
    public bool IsSoft { get; init; }

    /// <summary>Whether to use more columns in front and more rows, as for the face.</summary>
    public bool IsDetailed { get; init; }

    /// <summary>Painted shading by position; 1 keeps the colour.</summary>
    public Func<Vector3, float>? Shade { get; init; }

    public bool IsClosed => To - From >= 360;

    public GridPoint[,] Grid(float cell, IReadOnlyList<Sheet> above)
    {
        var angles = Columns(cell);
        var length = Math.Max(HeightsByLength(angles[0], 1).Length, HeightsByLength(angles[angles.Count / 2], 1).Length);
        var rows = Math.Max(length < 30 ? 1 : 2, (int)MathF.Ceiling(length / cell * (IsDetailed ? 2.2f : 1))) + 1;
        var grid = new GridPoint[angles.Count, rows];
        for (var column = 0; column < angles.Count; column++)
        {
            var angle = angles[column];
            var (heights, total) = HeightsByLength(angle, rows);
            for (var row = 0; row < rows; row++)
            {
                var spot = Form.At(angle, heights[row]);
                float down = total * row / (rows - 1), up = total - down, depth = float.MinValue;
                foreach (var other in above)
                    depth = MathF.Max(depth, other.DepthOf(angle, heights[row]));
                var shade = (1 - 0.2f * Smooth.Part(-ShadowWidth, 0, depth)) * (Shade?.Invoke(spot.Position) ?? 1);
                var lift = IsSoft ? Lift * float.Lerp(0.12f, 1,
                    MathF.Sqrt(Smooth.Part(0, 34, Top.At(angle) < Form.Top ? MathF.Min(up, down) : up))) : Lift;
                var uv = Paint.SurfaceKind == SurfaceKind.Hair ? new(angle * 1.6f, down) : new Vector2(ToEdge(angle, down, up, rows),
                    ToSides(angle, heights[row]));
                grid[column, row] = new(spot.Lifted(lift), spot.Normal, spot.Weight, uv, shade, depth > 8);
            }
        }

        return grid;
    }

    /// <summary>A strip with one row of cells has no vertex between its edges, so only its lower edge has a line.</summary>
    private float ToEdge(float angle, float down, float up, int rows) => rows > 2 && Top.At(angle) < Form.Top ? MathF.Min(down, up) : up;

    /// <summary>Returns the distance of a point from the edge; negative outside of the sheet.</summary>
    private float DepthOf(float angle, float y)
    {
        var top = Top.At(angle) < Form.Top ? Top.At(angle) - y : 100;
        return MathF.Min(MathF.Min(top, y - Bottom.At(angle)), ToSides(angle, y));
    }

    private float ToSides(float angle, float y) => IsClosed
        ? 100
        : ((To - From) / 2 - MathF.Abs(MathF.IEEERemainder(angle - (From + To) / 2, 360))) * Rotation.Radians * Form.RadiusAt(y);

    private List<float> Columns(float cell)
    {
        var radius = MathF.Max(Form.RadiusAt(Bottom.At(From)), Form.RadiusAt((Top.At(From) + Bottom.At(From)) / 2));
        // Sheets of similar size use the same step, so that layers stay parallel.
        var step = 360 / Math.Clamp(MathF.Round(radius * MathF.Tau / cell / 4) * 4, cell > 40 ? 8 : 16, 48);
        var angles = new List<float> { From, To };
        foreach (var knot in Top.Heights.Knots.Concat(Bottom.Heights.Knots))
            foreach (var angle in (float[])[knot, -knot, 360 - knot])
                TryAdd(angle, 1);
        for (float angle = 0; angle <= 360; angle += IsDetailed ? step / float.Lerp(3.6f, 1, Smooth.Part(18, 70, angle)) : step)
        {
            TryAdd(angle, IsDetailed ? 0.1f : step / 4);
            TryAdd(-angle, IsDetailed ? 0.1f : step / 4);
        }

        angles.Sort();
        return angles;

        void TryAdd(float angle, float room)
        {
            if (angle > From && angle < To && angles.TrueForAll(known => MathF.Abs(known - angle) > room))
                angles.Add(angle);
        }
    }

    /// <summary>
    /// Returns heights from top to bottom that are evenly spaced along the surface, so that round ends have enough vertices.
    /// </summary>
    private (float[] Heights, float Length) HeightsByLength(float angle, int rows)
    {
        const int samples = 24;
        float top = MathF.Min(Top.At(angle), Form.Top), bottom = Math.Clamp(Bottom.At(angle), Form.Bottom, top);
        Span<float> lengths = stackalloc float[samples + 1];
        var before = Form.Point(angle, top);
        for (var i = 1; i <= samples; i++)
        {
            var point = Form.Point(angle, HeightOf(i));
            lengths[i] = lengths[i - 1] + Vector3.Distance(before, point) + 1e-3f;
            before = point;
        }

        var heights = new float[rows];
        for (int row = 0, i = 0; row < rows && rows > 1; row++)
        {
            var wanted = lengths[samples] * row / (rows - 1);
            while (i < samples - 1 && lengths[i + 1] < wanted)
                i++;
            heights[row] = HeightOf(i + Smooth.Part(lengths[i], lengths[i + 1], wanted));
        }

        return (heights, lengths[samples]);

        float HeightOf(float sample) => float.Lerp(top, bottom, 0.5f - 0.5f * MathF.Cos(sample / samples * MathF.PI));
    }
}
