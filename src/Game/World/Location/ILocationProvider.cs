namespace MorvaneWorld.World;

/// <summary>Provides the player's geographic position.</summary>
public interface ILocationProvider
{
    /// <summary>Raised by every <see cref="Update"/>, even if the position has not changed.</summary>
    event Action<LocationData>? LocationUpdated;

    /// <summary>Compass heading in degrees from north through east.</summary>
    event Action<float>? HeadingUpdated;

    bool IsStopped { get; }

    void Start();

    void Stop();

    /// <summary>Calls back once, when the first reading is available.</summary>
    void GetInitialReading(Action<LocationData> onReading);

    /// <summary>Called once per frame.</summary>
    void Update();
}
