using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Cuts the stream of one connection into frames. Whoever has the socket fills <see cref="Room"/>, tells how much
/// <see cref="Received"/>, and takes frames until there is none. Free of sockets, for both sides.
/// </summary>
public sealed class FrameReader(bool fromClient)
{
    private const int UsualSize = 16 * 1024;

    private readonly int _headerSize = (fromClient ? Frame.Marker.Length : 0) + Frame.HEADER_SIZE;
    private ByteBuffer _buffer = new(UsualSize);

    /// <summary>Where the next bytes go; never empty.</summary>
    public Memory<byte> Room
    {
        get
        {
            if (_buffer.RemainingToRead() == 0 || _buffer.Free.IsEmpty) _buffer.Compact();
            return _buffer.Free;
        }
    }

    public void Received(int count) => _buffer.Advance(count);

    /// <summary>The next whole frame, if there is one. Throws when the other side does not speak this protocol; the connection is then of no more use.</summary>
    public bool TryRead([NotNullWhen(true)] out Frame? frame)
    {
        frame = null;
        if (_buffer.RemainingToRead() < _headerSize) return false;
        _buffer.MarkRead();
        if (fromClient && !_buffer.Take(Frame.Marker.Length).SequenceEqual(Frame.Marker)) throw new ProtocolException("A frame without the game's marker");
        var channel = (Channel)_buffer.ReadByte();
        var length = _buffer.ReadInt();
        if (length is < 0 or > Frame.MAX_PAYLOAD) throw new ProtocolException($"A frame of {length} bytes on channel {channel}");
        if (_buffer.RemainingToRead() < length)
        {
            _buffer.RevertRead();
            MakeRoomFor(_headerSize + length);
            return false;
        }

        frame = new Frame(channel, _buffer.Take(length).ToArray());
        return true;
    }

    /// <summary>Long frames are rare: the buffer grows with the first one and takes its usual size again after it.</summary>
    private void MakeRoomFor(int frameSize)
    {
        var size = Math.Max(frameSize, UsualSize);
        if (size == _buffer.Capacity) _buffer.Compact();
        else
        {
            var buffer = new ByteBuffer(Math.Max(size, _buffer.RemainingToRead()));
            buffer.Write(_buffer);
            _buffer = buffer;
        }
    }
}
