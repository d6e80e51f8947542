namespace MorvaneWorld.World;

/// <summary>The graphics of one weather type.</summary>
public sealed record WeatherSet(WeatherControl.SelWeather WeatherType)
{
    /// <summary>Hides grass and other decorations, for example under snow.</summary>
    public bool ShouldDisableDecorations { get; init; }

    /// <summary>Precipitation around the player.</summary>
    public Template? Particle { get; init; }

    /// <summary>Colour grading: a strip of 32 squares.</summary>
    public Texture2D? LUTTexture { get; init; }

    public required Material MapMaterialOverride { get; init; }

    public required Material GrassMaterial { get; init; }

    public float WindStrength { get; init; } = 1;

    public required DistanceFogDistanceSet FogDistanceSet { get; init; }

    /// <summary>One material per cloud layer. An empty list uses those of the default weather.</summary>
    public IReadOnlyList<Material> CloudMaterials { get; init; } = [];

    /// <summary>Fraction of sunlight that passes the clouds, from 0 to 1.</summary>
    public float Sunlight { get; init; } = 1;

    /// <summary>How uniformly grey the sky is.</summary>
    public float Overcast { get; init; }

    /// <summary>Strength of moving cloud shadows on the ground.</summary>
    public float CloudShadows { get; init; } = 0.35f;

    /// <summary>Reflections on streets and roofs.</summary>
    public float Wetness { get; init; }

    public float SnowCover { get; init; }
}
