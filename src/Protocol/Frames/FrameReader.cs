using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Splits the byte stream of a connection into frames. The caller receives into <see cref="FreeSpace"/>, reports the number of bytes by
/// <see cref="Received"/>, and calls <see cref="TryDeserialize"/> until it returns false.
/// </summary>
public sealed class FrameReader(bool fromClient)
{
    private const int UsualSize = 16 * 1024;

    private readonly int headerSize = (fromClient ? Frame.Marker.Length : 0) + Frame.HEADER_SIZE;
    private ByteBuffer buffer = new(UsualSize);
    private int leftToSkip;

    /// <summary>
    /// A longer payload is cut to this size, and the rest is skipped, so that a peer can make nobody store it. The maximum of the protocol by
    /// default.
    /// </summary>
    public int MaxPayload { get; set; } = Frame.MAX_PAYLOAD;

    /// <summary>The buffer for the next bytes. Never empty.</summary>
    public Memory<byte> FreeSpace
    {
        get
        {
            if (buffer.RemainingToRead() == 0 || buffer.Free.IsEmpty)
                buffer.Compact();
            return buffer.Free;
        }
    }

    public void Received(int count) => buffer.Advance(count);

    /// <summary>
    /// Reads the next complete frame, if there is one. Throws if the peer violates the protocol; close the connection then.
    /// </summary>
    public bool TryDeserialize([NotNullWhen(true)] out Frame? frame)
    {
        frame = null;
        var skipped = Math.Min(leftToSkip, buffer.RemainingToRead());
        buffer.Take(skipped);
        leftToSkip -= skipped;
        if (buffer.RemainingToRead() < headerSize)
            return false;
        buffer.MarkRead();
        if (fromClient && !buffer.Take(Frame.Marker.Length).SequenceEqual(Frame.Marker))
            throw new ProtocolException("The frame has no valid marker");
        var channel = (Channel)buffer.ReadByte();
        var length = buffer.ReadInt();
        if (length is < 0 or > Frame.MAX_PAYLOAD)
            throw new ProtocolException($"Invalid frame of {length} bytes on channel {channel}");
        var kept = Math.Min(length, MaxPayload);
        if (buffer.RemainingToRead() < kept)
        {
            buffer.RevertRead();
            MakeRoomFor(headerSize + kept);
            return false;
        }

        frame = new Frame(channel, buffer.Take(kept).ToArray());
        leftToSkip = length - kept;
        return true;
    }

    /// <summary>Large frames are rare, so the buffer grows for one and returns to its usual size afterwards.</summary>
    private void MakeRoomFor(int frameSize)
    {
        var size = Math.Max(frameSize, UsualSize);
        if (size == buffer.Capacity)
            buffer.Compact();
        else
        {
            var larger = new ByteBuffer(Math.Max(size, buffer.RemainingToRead()));
            larger.Write(buffer);
            buffer = larger;
        }
    }
}
