using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <param name="LightRotation">Local Euler angles of the sun.</param>
public sealed record BackgroundMechanicSets(EnviroMechanicType MechanicType, Vector3 LightRotation);

/// <summary>Settings of a background scene, for the background manager. Every background scene has one.</summary>
public sealed class BackgroundConfig : Component
{
    /// <summary>Applies sky, light, clouds and precipitation for a time of day and weather. The colour tints all light.</summary>
    public required Action<TimeOfDay, WeatherControl.SelWeather, Color> PrepareBackground { get; init; }

    /// <summary>Colours sky and ground like the sun that a graph has specified.</summary>
    public Action<Color>? ShowSun { get; init; }

    public required ShadowProjector Shadow { get; init; }

    /// <summary>The first entry is also the default for mechanics without their own.</summary>
    public IReadOnlyList<BackgroundMechanicSets> MechanicSpecificSets { get; init; } = [];

    /// <summary>Decorative objects that a graph can hide.</summary>
    public IReadOnlyList<SceneObject> DetailsRoots { get; init; } = [];

    /// <summary>Added to the audio categories of the time of day.</summary>
    public TrackCategory TimeCategories { get; init; }

    /// <summary>Added to the audio categories of the weather.</summary>
    public TrackCategory WeatherCategories { get; init; }

    /// <summary>The echoes of the place.</summary>
    public RoomPlan? Room { get; init; }

    /// <summary>Colour grading by time of day. The colours do not change at other times.</summary>
    public IReadOnlyDictionary<TimeOfDay, Texture2D> LUTTextures { get; init; } = new Dictionary<TimeOfDay, Texture2D>();

    public BackgroundMechanicSets? GetSetForMechanic(EnviroMechanicType type) =>
        MechanicSpecificSets.FirstOrDefault(set => set.MechanicType == type) ?? MechanicSpecificSets.FirstOrDefault();

    public void SetDetailsActive(bool active)
    {
        foreach (var root in DetailsRoots)
            root.ActiveSelf = active;
    }
}
