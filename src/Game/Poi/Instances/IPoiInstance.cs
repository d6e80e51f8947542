namespace MorvaneWorld.Poi;

/// <summary>Whether an instance has a view on the map.</summary>
public enum POIState
{
    None = 0,
    Instantiating = 1,
    Instantiated = 2,
}

public enum POIType
{
    Monster = 0,
    Herb = 1,
    Nest = 2,
    Quest = 3,
}

/// <summary>The data of a point of interest, independent of its view.</summary>
public interface IPoiInstance : ISpawnLocatorEntity
{
    POIState State { get; set; }

    /// <summary>Lifetime in seconds from <see cref="SpawnTime"/>; 0 for herbs, which never expire.</summary>
    int Ttl { get; set; }

    /// <summary>The catalogue id of the monster or herb.</summary>
    int Type { get; set; }

    /// <summary>Time at which it can appear, in Unix seconds.</summary>
    long SpawnTime { get; set; }

    /// <summary>The server's instance id.</summary>
    long Id { get; set; }

    /// <summary>The id of its server place, or a generated id for monsters without one.</summary>
    string PlaceId { get; set; }

    new Vector3 Position { get; set; }

    /// <summary>Only monsters can expire.</summary>
    bool IsExpired(long time);

    /// <summary>Whether it should currently have a view.</summary>
    /// <param name="time">Unix seconds of the synchronised clock.</param>
    bool ShouldBeInstantiated(Vector3 playerPosition, long time);

    /// <summary>Removes the view, if there is one. The instance is kept.</summary>
    void Despawn();

    /// <summary>Updates the view. Called once per frame.</summary>
    void Update();
}
