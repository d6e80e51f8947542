using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Brings the static data. In the end comes <see cref="StaticDataLoaded"/> or <see cref="StaticDataFailed"/>.</summary>
public interface IPreloader
{
    /// <summary>May be called again after a failure.</summary>
    void Preload();
}

/// <summary>The static data are here.</summary>
public sealed record StaticDataLoaded(Rows Database);

/// <summary>The static data could not be had, however often it was tried.</summary>
public sealed record StaticDataFailed(string Reason);
