namespace MorvaneWorld.Geo;

/// <summary>
/// The plants of a tile: its own trees, and generated woods, orchards, hedges, reeds and groups of trees. They follow from the tile's areas,
/// so they are the same on real and generated ground. They only change the picture, so the server needs none.
/// </summary>
public sealed class Countryside
{
    private readonly Plants plants;

    /// <param name="tile">The tile to plant.</param>
    /// <param name="neighbours">See <see cref="Neighbours.Of"/>.</param>
    public Countryside(MapTile tile, IReadOnlyList<MapTile> neighbours)
    {
        var ground = new GroundGrid(tile, neighbours);
        plants = new Plants(ground);
        foreach (var tree in tile.Trees)
            plants.AddTree(tree.At, tree.Height, tree.Kind, room: 0.5f);
        var dice = new Dice(tile.Cell.Id);
        new Woods(ground, plants, dice).Plant();
        new Lawns(ground, plants, dice).Plant(tile);
        new Borders(ground, plants, dice).Plant(tile);
    }

    public IReadOnlyList<Tree> Trees => plants.Trees;

    public IReadOnlyList<Fixture> Fixtures => plants.Fixtures;

    /// <summary>The middles of a square grid over the ground.</summary>
    internal static IEnumerable<Vector2> Squares(GroundGrid ground, float spacing)
    {
        var (low, high) = ground.Box;
        var first = new Vector2(MathF.Floor(low.X / spacing), MathF.Floor(low.Y / spacing)) * spacing;
        for (var y = first.Y + spacing / 2; y < high.Y; y += spacing)
        {
            for (var x = first.X + spacing / 2; x < high.X; x += spacing)
                yield return new(x, y);
        }
    }

    /// <summary>A smooth random value from 0 to 1 that changes over about this many metres.</summary>
    internal static float Wave(Vector2 point, float length, ulong seed)
    {
        var scaled = point / length;
        var square = new Vector2(MathF.Floor(scaled.X), MathF.Floor(scaled.Y));
        var within = scaled - square;
        within = within * within * (new Vector2(3) - 2 * within);
        return float.Lerp(
            float.Lerp(ValueAt(0, 0), ValueAt(1, 0), within.X),
            float.Lerp(ValueAt(0, 1), ValueAt(1, 1), within.X),
            within.Y);

        float ValueAt(int east, int north) =>
            new Dice(seed ^ Dice.Mix((ulong)(long)(square.X + east)) ^ (Dice.Mix((ulong)(long)(square.Y + north)) << 1)).Unit();
    }
}
