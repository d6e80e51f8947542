namespace MorvaneWorld.Enviro;

/// <summary>The biome ids of a place on the map use the same numbers.</summary>
public enum BackgroundCategory
{
    Default = 0,
    Forest = 1,
    Grass = 2,
    Neutral = 3,
    Urban = 4,
    Water = 5,
}

/// <param name="Weight">Where a place has several biomes, the heaviest background wins; on a tie the earlier one.</param>
public sealed record BiomeBackground(BackgroundCategory Category, int Weight, string SceneName);

public sealed record BackgroundManagerSettings(BiomeBackground DefaultBackground, IReadOnlyList<BiomeBackground> BiomeBackgrounds)
{
    public BiomeBackground ForBiomes(IEnumerable<int> biomeIds) => BiomeBackgrounds
        .Where(background => biomeIds.Contains((int)background.Category))
        .Prepend(DefaultBackground)
        .MaxBy(background => background.Weight)!;
}
