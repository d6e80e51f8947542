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
        if (buffer.RemainingToRead() < headerSize)
            return false;
        buffer.MarkRead();
        if (fromClient && !buffer.Take(Frame.Marker.Length).SequenceEqual(Frame.Marker))
            throw new ProtocolException("The frame has no valid marker");
        var channel = (Channel)buffer.ReadByte();
        var length = buffer.ReadInt();
        if (length is < 0 or > Frame.MAX_PAYLOAD)
            throw new ProtocolException($"Invalid frame of {length} bytes on channel {channel}");
        if (buffer.RemainingToRead() < length)
        {
            buffer.RevertRead();
            MakeRoomFor(headerSize + length);
            return false;
        }

        frame = new Frame(channel, buffer.Take(length).ToArray());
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
