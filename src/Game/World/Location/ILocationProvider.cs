namespace MorvaneWorld.World;

/// <summary>Knows where on earth the player is.</summary>
public interface ILocationProvider
{
    /// <summary>Raised by every <see cref="Update"/>, whether the player moved or not.</summary>
    event Action<LocationData>? LocationUpdated;

    /// <summary>The compass: degrees from north through east.</summary>
    event Action<float>? HeadingUpdated;

    bool IsStopped { get; }

    void Start();

    void Stop();

    /// <summary>Calls back once, as soon as there is a first reading.</summary>
    void GetInitialReading(Action<LocationData> onReading);

    /// <summary>Once a frame.</summary>
    void Update();
}
