using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Settings for streets, water, green areas and houses around the player. Lengths are in metres, times in seconds.</summary>
public sealed record StreetMapSettings
{
    /// <summary>Root of a map. Needs a <see cref="StreetMap"/>.</summary>
    public required Template Prefab { get; init; }

    public float FootpathWidth { get; init; } = 1;

    public float LocalRoadWidth { get; init; } = 3.5f;

    public float StandardRoadWidth { get; init; } = 7;

    public float MajorRoadWidth { get; init; } = 8.5f;

    public float HighwayWidth { get; init; } = 10;

    public float UnspecifiedTypeWidth { get; init; } = 7;

    /// <summary>Maximum height at which houses are drawn unscaled.</summary>
    public float BuildingHeight { get; init; } = 12;

    /// <summary>Interval at which distant tiles are removed.</summary>
    public float UnloadTime { get; init; } = 10;

    /// <summary>Radius around the player in which the map is created.</summary>
    public float MaxDistance { get; init; } = 1250;

    /// <summary>Radius that must be loaded before the game starts.</summary>
    public float FirstDistance { get; init; } = 500;

    public required Material ParkMaterial { get; init; }

    public required Material WoodMaterial { get; init; }

    public required Material MeadowMaterial { get; init; }

    public required Material FieldMaterial { get; init; }

    public required Material SquareMaterial { get; init; }

    public required Material WetlandMaterial { get; init; }

    public required Material SandMaterial { get; init; }

    public required Material WaterMaterial { get; init; }

    public required Material BigRoadMaterial { get; init; }

    public required Material SmallRoadMaterial { get; init; }

    public required Material RoofMaterial { get; init; }

    public required Material BuildingMaterial { get; init; }

    /// <summary>Material of houses in senses mode.</summary>
    public required Material SensesMaterial { get; init; }

    /// <summary>For materials that lower houses, the same without that. See <see cref="HouseRenderer"/>.</summary>
    public IReadOnlyDictionary<Material, Material> Unlowered { get; init; } = new Dictionary<Material, Material>();

    /// <summary>One tree per kind, one metre tall.</summary>
    public required IReadOnlyDictionary<TreeKind, ScatterLook> Trees { get; init; }

    /// <summary>Kinds that are not listed are not drawn.</summary>
    public IReadOnlyDictionary<FixtureKind, ScatterLook> Fixtures { get; init; } = new Dictionary<FixtureKind, ScatterLook>();

    /// <summary>Returns the height at which a house is drawn. Tall buildings are reduced, so that they do not hide the map.</summary>
    public float HeightOf(House house) => house.Height <= BuildingHeight || house.Roof == RoofKind.Spire
        ? MathF.Min(house.Height, BuildingHeight * 3)
        : BuildingHeight + 4 * MathF.Log(1 + (house.Height - BuildingHeight) / 4);

    /// <summary>0 for roads that are not drawn, such as railways and ferries.</summary>
    public float WidthOf(Road road) => road.Usage switch
    {
        RoadUsage.Footpath => FootpathWidth,
        RoadUsage.LocalRoad => LocalRoadWidth,
        RoadUsage.Road => StandardRoadWidth,
        RoadUsage.ArterialRoad => MajorRoadWidth,
        RoadUsage.Highway => HighwayWidth,
        RoadUsage.Unspecified => UnspecifiedTypeWidth,
        _ => 0,
    };

    public Material MaterialOf(StreetPiece piece) => piece.Surface switch
    {
        Surface.Wall => BuildingMaterial,
        Surface.Roof => RoofMaterial,
        Surface.WaterLine => WaterMaterial,
        Surface.Road when piece.Usage is RoadUsage.ArterialRoad or RoadUsage.Highway => BigRoadMaterial,
        Surface.Road => SmallRoadMaterial,
        _ => piece.Ground switch
        {
            AreaKind.Water => WaterMaterial,
            AreaKind.Wood => WoodMaterial,
            AreaKind.Meadow or AreaKind.Orchard or AreaKind.Scrub => MeadowMaterial,
            AreaKind.Field => FieldMaterial,
            AreaKind.Square => SquareMaterial,
            AreaKind.Sand => SandMaterial,
            AreaKind.Wetland => WetlandMaterial,
            _ => ParkMaterial,
        },
    };
}
