using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>How streets, water, green and houses are built around the player. Lengths in metres, times in seconds.</summary>
public sealed record StreetMapSettings
{
    /// <summary>Root of a map; carries a <see cref="StreetMap"/>.</summary>
    public required Template Prefab { get; init; }

    public float FootpathWidth { get; init; } = 1;

    public float LocalRoadWidth { get; init; } = 3.5f;

    public float StandardRoadWidth { get; init; } = 7;

    public float MajorRoadWidth { get; init; } = 8.5f;

    public float HighwayWidth { get; init; } = 10;

    public float UnspecifiedTypeWidth { get; init; } = 7;

    /// <summary>Up to here houses are as high as they really are.</summary>
    public float BuildingHeight { get; init; } = 12;

    /// <summary>Time between two looks for what the player has left behind.</summary>
    public float UnloadTime { get; init; } = 10;

    /// <summary>How far around the player the map is built.</summary>
    public float MaxDistance { get; init; } = 1250;

    /// <summary>How much of it the start of the game waits for.</summary>
    public float FirstDistance { get; init; } = 500;

    public required Material ParkMaterial { get; init; }

    public required Material WoodMaterial { get; init; }

    public required Material MeadowMaterial { get; init; }

    public required Material FieldMaterial { get; init; }

    public required Material SquareMaterial { get; init; }

    public required Material SandMaterial { get; init; }

    public required Material WaterMaterial { get; init; }

    public required Material BigRoadMaterial { get; init; }

    public required Material SmallRoadMaterial { get; init; }

    public required Material RoofMaterial { get; init; }

    public required Material BuildingMaterial { get; init; }

    /// <summary>Houses as the senses see them.</summary>
    public required Material SensesMaterial { get; init; }

    /// <summary>One tree a kind, a metre high.</summary>
    public required IReadOnlyDictionary<TreeKind, ScatterLook> Trees { get; init; }

    /// <summary>Kinds that are not listed are left out.</summary>
    public IReadOnlyDictionary<FixtureKind, ScatterLook> Fixtures { get; init; } = new Dictionary<FixtureKind, ScatterLook>();

    /// <summary>The height at which a house is drawn. Beyond the usual one it grows ever less, or towers would hide the map.</summary>
    public float HeightOf(House house) => house.Height <= BuildingHeight || house.Roof == RoofKind.Spire
        ? MathF.Min(house.Height, BuildingHeight * 3)
        : BuildingHeight + 4 * MathF.Log(1 + (house.Height - BuildingHeight) / 4);

    /// <summary>0 for what is not drawn at all: rails, ferries.</summary>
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
            AreaKind.Meadow => MeadowMaterial,
            AreaKind.Field => FieldMaterial,
            AreaKind.Square => SquareMaterial,
            AreaKind.Sand => SandMaterial,
            _ => ParkMaterial,
        },
    };
}
