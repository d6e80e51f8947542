using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Cuts the stream of one connection into frames. Whoever has the socket fills <see cref="Room"/>, tells how much
/// <see cref="Received"/>, and takes frames until there is none. Free of sockets, for both sides.
/// </summary>
public sealed class FrameReader(bool fromClient)
{
    private const int UsualSize = 16 * 1024;

    private readonly int headerSize = (fromClient ? Frame.Marker.Length : 0) + Frame.HEADER_SIZE;
    private ByteBuffer buffer = new(UsualSize);

    /// <summary>Where the next bytes go; never empty.</summary>
    public Memory<byte> Room
    {
        get
        {
            if (buffer.RemainingToRead() == 0 || buffer.Free.IsEmpty)
                buffer.Compact();
            return buffer.Free;
        }
    }

    public void Received(int count) => buffer.Advance(count);

    /// <summary>The next complete frame, if there is one. Throws when the peer breaks the protocol; close the connection then.</summary>
    public bool TryRead([NotNullWhen(true)] out Frame? frame)
    {
        frame = null;
        if (buffer.RemainingToRead() < headerSize)
            return false;
        buffer.MarkRead();
        if (fromClient && !buffer.Take(Frame.Marker.Length).SequenceEqual(Frame.Marker))
            throw new ProtocolException("A frame without the game's marker");
        var channel = (Channel)buffer.ReadByte();
        var length = buffer.ReadInt();
        if (length is < 0 or > Frame.MAX_PAYLOAD)
            throw new ProtocolException($"A frame of {length} bytes on channel {channel}");
        if (buffer.RemainingToRead() < length)
        {
            buffer.RevertRead();
            MakeRoomFor(headerSize + length);
            return false;
        }

        frame = new Frame(channel, buffer.Take(length).ToArray());
        return true;
    }

    /// <summary>Long frames are rare: the buffer grows with the first one and takes its usual size again after it.</summary>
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
