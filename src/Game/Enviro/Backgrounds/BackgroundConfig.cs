using MorvaneWorld.Audio;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <param name="LightRotation">Local Euler angles of the sun.</param>
public sealed record BackgroundMechanicSets(EnviroMechanicType MechanicType, Vector3 LightRotation);

/// <summary>Every background scene has one. It tells the background manager how to dress the scene.</summary>
public sealed class BackgroundConfig : Component
{
    /// <summary>Sets sky, light, clouds and precipitation for an hour and a weather.</summary>
    public required Action<TimeOfDay, WeatherControl.SelWeather> ShowConditions { get; init; }

    public required ShadowProjector Shadow { get; init; }

    /// <summary>The first one also serves the mechanics that have none of their own.</summary>
    public IReadOnlyList<BackgroundMechanicSets> MechanicSpecificSets { get; init; } = [];

    /// <summary>Small things that a graph may hide.</summary>
    public IReadOnlyList<SceneObject> DetailsRoots { get; init; } = [];

    /// <summary>Added to the categories of the hour's soundscape.</summary>
    public TrackCategory TimeCategories { get; init; }

    /// <summary>Added to the categories of the weather's soundscape.</summary>
    public TrackCategory WeatherCategories { get; init; }

    /// <summary>Colour grading by hour; at the others the scene's colours stay as they are.</summary>
    public IReadOnlyDictionary<TimeOfDay, Texture2D> LUTTextures { get; init; } = new Dictionary<TimeOfDay, Texture2D>();

    public BackgroundMechanicSets? GetSetForMechanic(EnviroMechanicType type) =>
        MechanicSpecificSets.FirstOrDefault(set => set.MechanicType == type) ?? MechanicSpecificSets.FirstOrDefault();

    public void SetDetailsActive(bool active)
    {
        foreach (var root in DetailsRoots)
            root.ActiveSelf = active;
    }
}
