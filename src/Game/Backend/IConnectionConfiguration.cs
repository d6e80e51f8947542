namespace MorvaneWorld.Backend;

/// <summary>What the server's own tables say about the connection. There is none before they were loaded once.</summary>
public interface IConnectionConfiguration
{
    /// <summary>The share of starts, in percent, that measure how long requests take.</summary>
    int Granularity { get; }

    /// <summary>How long the server may leave all pings unanswered before the connection counts as lost; 0 means for ever.</summary>
    int DisconnectTimeoutMs { get; }
}
