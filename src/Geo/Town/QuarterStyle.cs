namespace MorvaneWorld.Geo;

/// <summary>How houses are placed on their lots.</summary>
internal enum Building
{
    None,

    /// <summary>Adjoining houses along the street, with a yard behind.</summary>
    Rows,

    /// <summary>Detached houses in gardens.</summary>
    Detached,
}

/// <summary>Settings for a type of quarter. Lengths are in metres, areas in square metres.</summary>
internal sealed record QuarterStyle(string Name)
{
    public float BlockArea { get; init; } = 6000;

    /// <summary>How much its lanes deviate from a straight line, relative to their length.</summary>
    public float Crookedness { get; init; }

    /// <summary>Maximum deviation of new streets from a right angle, in radians.</summary>
    public float Skew { get; init; }

    public RoadUsage Lanes { get; init; } = RoadUsage.LocalRoad;

    public float Pavement { get; init; } = 2;

    public Building Building { get; init; }

    /// <summary>Fraction of the lots with a house.</summary>
    public float Built { get; init; } = 1;

    public (float, float) LotWidth { get; init; } = (8, 12);

    public (float, float) LotDepth { get; init; } = (10, 13);

    public (float, float) Height { get; init; } = (8, 12);

    public RoofKind[] Roofs { get; init; } = [RoofKind.Gabled];

    /// <summary>What replaces the houses of the central block, if anything.</summary>
    public AreaKind? Heart { get; init; }

    /// <summary>The kinds of ground between and behind the houses.</summary>
    public AreaKind[] Grounds { get; init; } = [];

    private static readonly QuarterStyle OldTown = new("old town")
    {
        BlockArea = 5200,
        Crookedness = 0.08f,
        Skew = 0.22f,
        Pavement = 3.2f,
        Building = Building.Rows,
        Built = 0.88f,
        LotWidth = (9, 15),
        LotDepth = (9, 12),
        Height = (4.8f, 8.6f),
        Roofs = [RoofKind.Gabled],
        Heart = AreaKind.Square,
    };

    private static readonly QuarterStyle Terraces = new("terraces")
    {
        BlockArea = 11_000,
        Crookedness = 0.015f,
        Skew = 0.05f,
        Pavement = 4,
        Building = Building.Rows,
        Built = 0.9f,
        LotWidth = (14, 24),
        LotDepth = (11, 14),
        Height = (7, 11.5f),
        Roofs = [RoofKind.Gabled, RoofKind.Hipped, RoofKind.Gabled],
        Heart = AreaKind.Park,
    };

    private static readonly QuarterStyle Gardens = new("garden suburb")
    {
        BlockArea = 11_000,
        Crookedness = 0.07f,
        Skew = 0.12f,
        Building = Building.Detached,
        Built = 0.9f,
        Pavement = 1.5f,
        LotWidth = (20, 29),
        LotDepth = (26, 31),
        Height = (4, 6.5f),
        Roofs = [RoofKind.Gabled, RoofKind.Hipped, RoofKind.Gabled],
        Heart = AreaKind.Meadow,
    };

    private static readonly QuarterStyle Estate = new("estate")
    {
        BlockArea = 19_000,
        Crookedness = 0.03f,
        Skew = 0.12f,
        Building = Building.Detached,
        Built = 0.85f,
        Pavement = 4,
        LotWidth = (44, 62),
        LotDepth = (28, 34),
        Height = (9, 14),
        Roofs = [RoofKind.Hipped, RoofKind.Hipped, RoofKind.Flat],
        Heart = AreaKind.Park,
        Grounds = [AreaKind.Meadow],
    };

    private static readonly QuarterStyle Village = new("village")
    {
        BlockArea = 26_000,
        Crookedness = 0.1f,
        Skew = 0.35f,
        Building = Building.Detached,
        Built = 0.55f,
        Pavement = 2,
        LotWidth = (20, 32),
        LotDepth = (26, 34),
        Height = (3.5f, 5.5f),
        Roofs = [RoofKind.Gabled],
        Grounds = [AreaKind.Meadow, AreaKind.Field, AreaKind.Wood, AreaKind.Meadow],
    };

    private static readonly QuarterStyle Fields = new("fields")
    {
        BlockArea = 48_000,
        Crookedness = 0.1f,
        Skew = 0.3f,
        Lanes = RoadUsage.Footpath,
        Building = Building.Detached,
        Built = 0.08f,
        LotWidth = (28, 36),
        LotDepth = (30, 36),
        Height = (4, 6),
        Roofs = [RoofKind.Gabled],
        Grounds = [AreaKind.Field, AreaKind.Field, AreaKind.Meadow, AreaKind.Wood],
    };

    private static readonly QuarterStyle Park = new("park")
    {
        BlockArea = 30_000,
        Crookedness = 0.16f,
        Skew = 0.5f,
        Lanes = RoadUsage.Footpath,
        Heart = AreaKind.Water,
        Grounds = [AreaKind.Park, AreaKind.Park, AreaKind.Wood],
    };

    private static readonly QuarterStyle Wood = new("wood")
    {
        BlockArea = 60_000,
        Crookedness = 0.16f,
        Skew = 0.5f,
        Lanes = RoadUsage.Footpath,
        Grounds = [AreaKind.Wood],
    };

    /// <summary>Selects a style by density (about −1 to 1) and a random number (0 to 1) for exceptions.</summary>
    public static QuarterStyle For(float bustle, float chance) => bustle switch
    {
        > 0.22f => chance < 0.06f ? Park : OldTown,
        > -0.1f => chance < 0.1f ? Park : chance < 0.16f ? OldTown : Terraces,
        > -0.4f => chance < 0.08f ? Park : chance < 0.2f ? Estate : chance < 0.3f ? Terraces : Gardens,
        > -0.6f => chance < 0.2f ? Wood : Village,
        _ => chance < 0.4f ? Wood : Fields,
    };
}
