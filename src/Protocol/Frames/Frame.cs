namespace MorvaneWorld.Protocol;

/// <summary>The measures of a frame, the unit in which everything crosses the wire: channel, length, payload.</summary>
public static class Frame
{
    /// <summary>Channel (1 byte) and payload length (4 bytes).</summary>
    public const int HEADER_SIZE = 5;

    /// <summary>The longest payload; with its header it fills a receive buffer of 1 MiB.</summary>
    public const int MAX_PAYLOAD = 1024 * 1024 - HEADER_SIZE;
}
