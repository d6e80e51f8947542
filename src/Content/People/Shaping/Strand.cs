namespace MorvaneWorld.Content.People;

/// <summary>A flat tube on a form: a strand of hair, a lapel, a feather or, if not tapered, a strap.</summary>
/// <param name="Path">Triples of angle, height and lift.</param>
internal sealed record Strand(Form Form, Paint Paint, float Width, float Thickness, float[] Path)
{
    private static readonly Spline LockWidth = new([0, 0.35f, 0.7f, 1], [0.5f, 1, 0.78f, 0.04f]);
    private static readonly float[] FineSection = [-1, -0.6f, 0, 0.6f, 1];
    private static readonly float[] CoarseSection = [-1, 0, 1];

    public bool IsTapered { get; init; } = true;

    public GridPoint[,] Grid(float cell, bool isCoarse)
    {
        var places = Path.Chunk(3).ToArray();
        Vector3[] points = [.. places.Select(place => Form.Point(place[0], place[1]))];
        Vector3[] lifts = [.. places.Select(place => new Vector3(place[2]))];
        var length = points.Zip(points.Skip(1), Vector3.Distance).Sum();
        var rows = Math.Max(isCoarse ? 3 : 6, (int)(length / cell)) + 1;
        var section = isCoarse || !IsTapered ? CoarseSection : FineSection;
        var grid = new GridPoint[section.Length + 2, rows];
        var isHair = Paint.SurfaceKind == SurfaceKind.Hair;
        for (var row = 0; row < rows; row++)
        {
            var t = (float)row / (rows - 1);
            var middle = Form.Project(Spline.Through(points, t));
            var along = Spline.Through(points, t + 0.01f) - Spline.Through(points, t - 0.01f);
            var sideways = Vector3.Normalize(Vector3.Cross(middle.Normal, along));
            var lift = Spline.Through(lifts, t).X;
            var size = IsTapered ? LockWidth.At(t) : 1;
            // The root is placed below the surface, so that its open end is not visible.
            var height = IsTapered && row == 0 ? 0 : Thickness * size;
            var shade = isHair ? float.Lerp(0.86f, 1.04f, MathF.Min(1, t * 2.5f)) : 1;
            for (var i = 0; i < section.Length; i++)
            {
                var u = section[i];
                var across = section[i] * size * Width / 2;
                var beside = middle.Position + sideways * across;
                var spot = Form.Project(beside);
                // Follows the form's curvature up to a limit, because there is no surface beyond a narrow end.
                var sag = Math.Clamp(Vector3.Dot(spot.Position - beside, middle.Normal), -MathF.Abs(across) * 0.5f, MathF.Abs(across) * 0.3f);
                var normal = Vector3.Normalize(middle.Normal + spot.Normal + sideways * u * (IsTapered ? 1.1f : 0.5f));
                var uv = isHair ? new(across + Path[0] * 3 + Path[^3], t * length) : new Vector2((1 - MathF.Abs(u)) * size * Width / 2, 100);
                var position = beside + middle.Normal * (sag + lift + height * (1 - u * u));
                grid[i, row] = new(position, normal, spot.Weight, uv, shade * (isHair ? 1 - 0.3f * u * u * u * u : 1));
            }

            grid[section.Length, row] = grid[0, row] with { Position = middle.Lifted(lift - 6 * size), Normal = -middle.Normal, Shade = 0.6f };
            grid[section.Length + 1, row] = grid[0, row];
        }

        return grid;
    }
}
