namespace MorvaneWorld.World;

/// <summary>How one kind of weather looks.</summary>
public sealed record WeatherSet(WeatherControl.SelWeather WeatherType)
{
    /// <summary>Grass and the like vanish: under snow.</summary>
    public bool ShouldDisableDecorations { get; init; }

    /// <summary>What falls around the player.</summary>
    public Template? Particle { get; init; }

    /// <summary>The picture's colours: a strip of 32 squares.</summary>
    public Texture2D? LUTTexture { get; init; }

    public required Material MapMaterialOverride { get; init; }

    public required Material GrassMaterial { get; init; }

    public float WindStrength { get; init; } = 1;

    public required DistanceFogDistanceSet FogDistanceSet { get; init; }

    /// <summary>One for each layer; none = those of the default weather.</summary>
    public IReadOnlyList<Material> CloudMaterials { get; init; } = [];

    /// <summary>The part of the sun that comes through, 0 to 1.</summary>
    public float Sunlight { get; init; } = 1;

    /// <summary>How far the sky goes over into one grey.</summary>
    public float Overcast { get; init; }

    /// <summary>Shadows of clouds that drift over the land.</summary>
    public float CloudShadows { get; init; } = 0.35f;

    /// <summary>Shine on streets and roofs.</summary>
    public float Wetness { get; init; }

    public float SnowCover { get; init; }
}
