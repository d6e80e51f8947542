namespace MorvaneWorld.Poi;

/// <summary>Something that summoned monsters keep away from.</summary>
public interface ISpawnLocatorEntity
{
    float Radius { get; }

    Vector3 Position { get; }
}

public sealed record SpawnLocatorEntity(float Radius, Vector3 Position) : ISpawnLocatorEntity;
