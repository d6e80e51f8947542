namespace MorvaneWorld.Enviro;

/// <summary>Uses the same values as the biome ids of map locations.</summary>
public enum BackgroundCategory
{
    Default = 0,
    Forest = 1,
    Grass = 2,
    Neutral = 3,
    Urban = 4,
    Water = 5,
}

/// <param name="Weight">Of a location's biomes, the background with the highest weight is used, and the first of equals.</param>
public sealed record BiomeBackground(BackgroundCategory Category, int Weight, string SceneName);

public sealed record BackgroundManagerSettings(BiomeBackground DefaultBackground, IReadOnlyList<BiomeBackground> BiomeBackgrounds)
{
    public BiomeBackground ForBiomes(IEnumerable<int> biomeIds) => BiomeBackgrounds
        .Where(background => biomeIds.Contains((int)background.Category))
        .Prepend(DefaultBackground)
        .MaxBy(background => background.Weight)!;
}
