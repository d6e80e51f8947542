namespace MorvaneWorld.Protocol;

/// <summary>
/// The unit of the protocol: channel (1 byte), payload length (4 bytes), payload. Frames from the client are preceded by
/// <see cref="Marker"/>.
/// </summary>
public sealed class Frame(Channel channel, byte[] payload)
{
    /// <summary>Size of channel and payload length.</summary>
    public const int HEADER_SIZE = 5;

    /// <summary>Maximum payload size. Including its header, such a frame fills a receive buffer of 1 MiB.</summary>
    public const int MAX_PAYLOAD = 1024 * 1024 - HEADER_SIZE;

    /// <summary>Identifies the game's protocol.</summary>
    public static ReadOnlySpan<byte> Marker => [0x4D, 0x56, 0x4E, 0x57];

    public Channel Channel { get; } = channel;

    /// <summary>Starts with the channel's header.</summary>
    public ByteBuffer Payload { get; } = new(payload);

    /// <summary>Serializes a frame from the client: the channel's header and an optional body.</summary>
    public static byte[] ToServer(Channel channel, WireRecord header, ReadOnlySpan<byte> body = default) => Pack(Marker, channel, header, body);

    /// <summary>Serializes a frame from the server.</summary>
    public static byte[] ToClient(Channel channel, WireRecord header, ReadOnlySpan<byte> body = default) => Pack([], channel, header, body);

    private static byte[] Pack(ReadOnlySpan<byte> marker, Channel channel, WireRecord header, ReadOnlySpan<byte> body)
    {
        var head = Wire.Serialize(header);
        var length = head.RemainingToRead() + body.Length;
        if (length > MAX_PAYLOAD)
            throw new ProtocolException($"A payload of {length} bytes exceeds the maximum");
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
