namespace MorvaneWorld.Backend;

/// <summary>Connection settings from the server's static data. Absent until those were loaded once.</summary>
public interface IConnectionConfiguration
{
    /// <summary>The share of starts, in percent, that measure how long requests take.</summary>
    int Granularity { get; }

    /// <summary>How long the server may leave all pings unanswered before the connection counts as lost; 0 means for ever.</summary>
    int DisconnectTimeoutMs { get; }
}
