namespace MorvaneWorld.Geo;

/// <summary>Collects the plants of a tile. Each is only added where it has room beside streets, houses and water.</summary>
internal sealed class Plants(GroundGrid ground)
{
    private const float BushRoom = 1.2f;
    private const float ReedRoom = 1.2f;

    /// <summary>A trunk keeps this distance, so that the crown does not touch a wall.</summary>
    private const float TreeRoom = 3;

    public List<Tree> Trees { get; } = [];

    public List<Fixture> Fixtures { get; } = [];

    public void AddTree(Vector2 at, float height, TreeKind kind = TreeKind.Broadleaf, float room = TreeRoom)
    {
        if (ground.RoomAt(at) >= room)
            Trees.Add(new(at, height, kind));
    }

    public void AddBush(Vector2 at, float turn, float size)
    {
        if (!HasRoomForBush(at, size))
            return;
        Fixtures.Add(new(FixtureKind.Bush, at, turn, size));
        ground.Occupy(at);
    }

    /// <summary>Adds bushes that may touch each other.</summary>
    public void AddHedge(IReadOnlyList<Fixture> bushes)
    {
        Fixtures.AddRange(bushes);
        foreach (var bush in bushes)
            ground.Occupy(bush.At);
    }

    public bool HasRoomForBush(Vector2 at, float size) => ground.RoomAt(at) >= BushRoom * size;

    /// <summary>Unlike other plants, reeds may grow in water.</summary>
    public void AddReeds(Vector2 at, float turn, float size)
    {
        if (ground.DryRoomAt(at) >= ReedRoom)
            Fixtures.Add(new(FixtureKind.Reeds, at, turn, size));
    }
}
