namespace MorvaneWorld.World;

/// <summary>Instances of one object that are near each other, and are culled together.</summary>
public sealed class Scatter(ScatterLook look, Matrix4x4[] places)
{
    private const float PatchSize = 110;

    public ScatterLook Look { get; } = look;

    public Matrix4x4[] Places { get; } = places;

    public Bounds Bounds { get; } = places.Aggregate(Bounds.Empty, (all, place) =>
        all.Join((look.AtNight ?? look).Mesh.Bounds.Join(look.Mesh.Bounds).Transform(place)));

    /// <summary>
    /// Returns the height of the highest instance within a margin of a point, relative to the tile's anchor, or 0 if there is none.
    /// </summary>
    public float TopAt(Vector3 point, float margin)
    {
        var top = 0f;
        if (!IsWithin(Bounds))
            return top;
        foreach (var place in Places)
        {
            var copy = Look.Mesh.Bounds.Transform(place);
            if (copy.Max.Y > top && IsWithin(copy))
                top = copy.Max.Y;
        }

        return top;

        bool IsWithin(Bounds box) =>
            point.X > box.Min.X - margin && point.X < box.Max.X + margin && point.Z > box.Min.Z - margin && point.Z < box.Max.Z + margin;
    }

    public static IEnumerable<Scatter> InPatches(IEnumerable<(ScatterLook Look, Matrix4x4 Place)> things) =>
        things.GroupBy(thing => (thing.Look, MathF.Floor(thing.Place.M41 / PatchSize), MathF.Floor(thing.Place.M43 / PatchSize)),
            thing => thing.Place)
            .Select(patch => new Scatter(patch.Key.Look, [.. patch]));
}
