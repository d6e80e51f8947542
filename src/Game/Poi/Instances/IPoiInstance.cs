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

/// <summary>The data of one point of interest. It exists whether or not it has a view.</summary>
public interface IPoiInstance : ISpawnLocatorEntity
{
    POIState State { get; set; }

    /// <summary>Lifetime in seconds from <see cref="SpawnTime"/>; 0 for herbs, which never expire.</summary>
    int Ttl { get; set; }

    /// <summary>The catalogue id of the monster or herb.</summary>
    int Type { get; set; }

    /// <summary>The Unix second after which it may show.</summary>
    long SpawnTime { get; set; }

    /// <summary>The server's instance id.</summary>
    long Id { get; set; }

    /// <summary>The server place it stands at, or a made-up id for monsters that stand at no server place.</summary>
    string PlaceId { get; set; }

    new Vector3 Position { get; set; }

    /// <summary>Only monsters run out of time.</summary>
    bool IsExpired(long time);

    /// <summary>Whether it should have a view now.</summary>
    /// <param name="time">Unix seconds of the synchronised clock.</param>
    bool ShouldBeInstantiated(Vector3 playerPosition, long time);

    /// <summary>Removes the view, if there is one. The instance stays known.</summary>
    void Despawn();

    /// <summary>Runs the view's per-frame step.</summary>
    void Update();
}
