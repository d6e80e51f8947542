namespace MorvaneWorld.Poi;

/// <summary>An object that summoned monsters must not overlap.</summary>
public interface ISpawnLocatorEntity
{
    float Radius { get; }

    Vector3 Position { get; }
}

public sealed record SpawnLocatorEntity(float Radius, Vector3 Position) : ISpawnLocatorEntity;
