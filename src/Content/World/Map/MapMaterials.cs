using MorvaneWorld.Content.Creatures;

namespace MorvaneWorld.Content.World;

/// <summary>
/// Materials of the map. Those of the ground are not displayed: they write into the mask that the visible ground uses. Red contains
/// streets, green vegetation, blue water, and alpha its type.
/// </summary>
internal static class MapMaterials
{
    // Vegetation is drawn first, then water, then streets, so that bridges are above rivers.
    public static readonly Material Meadow = Mask("Meadow", 0, new(0, 1, 0, 0.5f));
    public static readonly Material Field = Mask("Field", 1, new(0, 1, 0, 0.86f));
    public static readonly Material Wetland = Mask("Wetland", 2, new(0, 1, 0, 0.125f));
    public static readonly Material Park = Mask("Park", 3, new(0, 1, 0, 0.25f));
    public static readonly Material Wood = Mask("Wood", 4, new(0, 1, 0, 1));
    public static readonly Material Water = Mask("Water", 5, new(0, 0, 1, 0));
    public static readonly Material Sand = Mask("Sand", 6, new(0, 1, 0, 0));
    public static readonly Material Square = Mask("Square", 7, new(1, 0, 0, 0.5f));
    public static readonly Material SmallRoad = Mask("Small road", 8, new(1, 0, 0, 1));
    public static readonly Material BigRoad = Mask("Big road", 9, new(1, 0, 0, 0));

    /// <summary>Used for all houses in the mask.</summary>
    public static readonly Material HouseMask = Mask("House", 0, new(1, 0, 0, 1));

    /// <summary>Blurs the masks, where the processor draws.</summary>
    public static readonly Material Nearby = new("MapNearby") { Name = "Nearby" };

    /// <summary>
    /// Plants and houses are drawn first, so that the avatar's silhouette can be drawn over them alone. Plants come before houses, so that
    /// the ring of the player's reach is visible on trees, but not on roofs.
    /// </summary>
    public const int HouseQueue = 1800;
    public const int PlantQueue = HouseQueue - 10;

    /// <summary>
    /// The ground covers silhouettes, so it comes after them. It comes before small things, because where the processor draws, it is painted
    /// while they are prepared.
    /// </summary>
    private const int LandQueue = CreatureTemplate.BodyQueue + 60;

    public static readonly Material Wall = new("Wall") { RenderQueue = HouseQueue };
    public static readonly Material Roof = new("Roof") { DoubleSided = true, RenderQueue = HouseQueue };
    public static readonly Material Land = new("MapGround") { Name = "Land", Blending = Blending.Cutout, RenderQueue = LandQueue };
    public static readonly Material River = new("MapWater") { Name = "River", RenderQueue = 2110 };
    public static readonly Material Grass = new("MapGrass") { Name = "Grass", DoubleSided = true, RenderQueue = 2120 };

    public static readonly Material Way =
        new("Unlit", Palette.Ember) { Name = "Way", Blending = Blending.Alpha, DoubleSided = true, RenderQueue = 2560 };

    /// <summary>The ring below the player's figure.</summary>
    public static readonly Material Stand = OfPlayer(Way);

    /// <summary>Materials of senses mode.</summary>
    public static readonly Material SensesHouse = new("SensesHouse") { DoubleSided = true };
    public static readonly Material Senses = new("MapSenses") { Name = "Senses", RenderQueue = 2100 };

    public static Material WithoutLowering(Material house)
    {
        var copy = house.Clone();
        copy.EnableKeyword("UNLOWERED");
        return copy;
    }

    private static Material OfPlayer(Material material)
    {
        var copy = material.Clone();
        copy.MapPart = MapPart.Figure;
        return copy;
    }

    private static Material Mask(string name, int order, Color color) =>
        new("Unlit", color) { Name = name, DepthTest = false, DepthWrite = false, DoubleSided = true, RenderQueue = 1000 + order };
}
