namespace MorvaneWorld.Backend;

/// <summary>Connection settings from the static data. They have default values until the data have been loaded.</summary>
public interface IConnectionConfiguration
{
    /// <summary>The percentage of starts that measure request times.</summary>
    int Granularity { get; }

    /// <summary>Time without an answered ping after which the connection counts as lost; 0 to disable this.</summary>
    int DisconnectTimeoutMs { get; }
}
