namespace MorvaneWorld.Protocol;

/// <summary>
/// The unit in which everything crosses the wire: channel (1 byte), payload length (4 bytes), payload. The client puts
/// a <see cref="Marker"/> before each of its frames.
/// </summary>
public sealed class Frame(Channel channel, byte[] payload)
{
    /// <summary>Channel and payload length.</summary>
    public const int HEADER_SIZE = 5;

    /// <summary>The longest payload; with its header it fills a receive buffer of 1 MiB.</summary>
    public const int MAX_PAYLOAD = 1024 * 1024 - HEADER_SIZE;

    /// <summary>By this the server knows the game.</summary>
    public static ReadOnlySpan<byte> Marker => [0x4D, 0x56, 0x4E, 0x57];

    public Channel Channel { get; } = channel;

    /// <summary>Begins with the channel's header.</summary>
    public ByteBuffer Payload { get; } = new(payload);

    /// <summary>The bytes of a frame from the client: a channel's header and what follows it.</summary>
    public static byte[] ToServer(Channel channel, WireRecord header, ReadOnlySpan<byte> body = default) => Pack(Marker, channel, header, body);

    /// <summary>The bytes of a frame from the server.</summary>
    public static byte[] ToClient(Channel channel, WireRecord header, ReadOnlySpan<byte> body = default) => Pack([], channel, header, body);

    private static byte[] Pack(ReadOnlySpan<byte> marker, Channel channel, WireRecord header, ReadOnlySpan<byte> body)
    {
        var head = Wire.Serialize(header);
        var length = head.RemainingToRead() + body.Length;
        if (length > MAX_PAYLOAD)
            throw new ProtocolException($"A payload of {length} bytes is longer than the other side takes");
        var frame = new byte[marker.Length + HEADER_SIZE + length];
        var into = new ByteBuffer(frame);
        into.Clear();
        into.Write(marker);
        into.WriteByte((byte)channel);
        into.WriteInt(length);
        into.Write(head);
        into.Write(body);
        return frame;
    }
}
