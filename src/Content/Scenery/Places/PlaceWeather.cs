using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Changes to a location's appearance by weather. Values range from 0 to 1.</summary>
/// <param name="Overcast">How far colours are blended to grey times <see cref="Tint"/>, and the sun is hidden.</param>
public sealed record PlaceWeather(float Overcast, float Gloom, float Fog, float Wind, PlaceWeather.Motes Falling)
{
    /// <param name="Drift">Speed in metres per second, and its variation.</param>
    /// <param name="Stretch">Length of their streaks, as seconds of movement.</param>
    /// <param name="Share">Fraction of all particles.</param>
    public sealed record Motes(Vector4 Drift, float Radius, float Stretch, float Share, float Alpha, float Twinkle = 0);

    private static readonly Motes Dust = new(new(0.07f, 0.04f, 0, 0.25f), 0.013f, 0, 0.13f, 0.9f, Twinkle: 1);
    private static readonly Motes Downpour = new(new(1.6f, -9, 0, 0), 0.0045f, 0.022f, 1, 0.5f);

    private static readonly Dictionary<SelWeather, PlaceWeather> All = new()
    {
        // Overcast, gloom, fog, wind, particles.
        [SelWeather.Default] = new(0, 0, 0, 1, Dust),
        [SelWeather.Clouds] = new(0.45f, 0.08f, 0.05f, 1.5f, Dust),
        [SelWeather.Atmosphere] = new(0.6f, 0, 1, 0.4f, Dust) { Tint = new(0.95f, 1.03f, 1.02f) },
        [SelWeather.RainLight] = new(0.65f, 0.14f, 0.2f, 1.4f, new(new(0.5f, -7, 0, 0), 0.004f, 0.016f, 0.45f, 0.5f)) { Wet = 0.7f },
        [SelWeather.RainHeavy] = new(0.85f, 0.26f, 0.35f, 2.2f, Downpour) { Wet = 1 },
        [SelWeather.Thunderstorm] = new(0.85f, 0.4f, 0.25f, 3, Downpour) { Wet = 1, HasLightning = true, Tint = new(0.9f, 0.94f, 1.3f) },
        [SelWeather.Snow] = new(0.7f, 0, 0.4f, 0.8f, new(new(0.25f, -0.7f, 0, 0.2f), 0.017f, 0, 0.9f, 1)) { Snow = 1 },
    };

    public Vector3 Tint { get; init; } = new(0.86f, 1.01f, 1.16f);
    public float Wet { get; init; }
    public float Snow { get; init; }
    public bool HasLightning { get; init; }

    public static PlaceWeather Of(SelWeather weather) => All.GetValueOrDefault(weather, All[SelWeather.Default]);
}
