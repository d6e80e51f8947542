using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Loads the static data. Fires <see cref="StaticDataLoaded"/> or <see cref="StaticDataFailed"/> when done.</summary>
public interface IPreloader
{
    /// <summary>Can be called again after a failure.</summary>
    void Preload();
}

public sealed record StaticDataLoaded(Rows Database);

/// <summary>Fired when all attempts to load the static data have failed.</summary>
public sealed record StaticDataFailed(string Reason);
