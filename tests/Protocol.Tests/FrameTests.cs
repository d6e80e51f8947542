/*
 * Checks frames in both directions: exact bytes for writing, and FrameReader for reading. A frame
 * is a channel byte, a four-byte length and the payload, and frames to the server have the marker
 * in front. The reading tests build a stream with Frame.ToServer or Frame.ToClient and pass it to
 * the helper Read, which hands it over in pieces and collects the finished frames.
 */
namespace MorvaneWorld.Tests.Protocol;

public class FrameTests
{
    private static readonly byte[] Marker = Frame.Marker.ToArray();

    /// <summary>
    /// After the marker come channel 3, the length 4 and the method 3. A removal consists of the
    /// method alone, without the versions and texts of a handshake.
    /// </summary>
    [Fact]
    public void Removal_request_has_the_expected_bytes() => Assert.Equal(
        [.. Marker, 3, 0, 0, 0, 4, 0, 0, 0, 3],
        Frame.ToServer(Channel.AUTHENTICATION, new AuthenticationRequest { MethodId = AuthenticationMethod.REMOVE }));

    /// <summary>
    /// The method is not set here and goes out as 1. The API version takes four bytes and the
    /// client version eight, and the device id follows as its length 3 and three bytes.
    /// </summary>
    [Fact]
    public void Handshake_has_the_expected_bytes()
    {
        var request = new AuthenticationRequest { ApiVersion = 37, ClientVersion = 0x0102030405060708, DeviceId = "abc" };
        Assert.Equal(
            [0, 0, 0, 1, 0, 0, 0, 37, 1, 2, 3, 4, 5, 6, 7, 8, 0, 0, 0, 3, 97, 98, 99, 0, 0, 0, 0],
            Wire.Serialize(request).GetByteArray());
    }

    /// <summary>
    /// The length 28 covers 26 bytes of header and the body of two. Received is written as a count
    /// of 1 and an eight-byte 5; the id 258 also takes eight bytes, ending in 1, 2.
    /// </summary>
    [Fact]
    public void Request_has_the_expected_bytes()
    {
        var header = new ApiMessage { Type = ApiMessageType.REQUEST, Received = [5], Id = 258, MethodId = (int)Method.Ping };
        Assert.Equal(
            [.. Marker, 1, 0, 0, 0, 28, 1, 1, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 5, 0, 0, 0, 0, 0, 0, 1, 2, 0, 0, 0, 141, 9, 9],
            Frame.ToServer(Channel.API, header, [9, 9]));
    }

    /// <summary>
    /// Frames to the client start directly with the channel. The length 10 is four bytes of type,
    /// four of text length and two of text.
    /// </summary>
    [Fact]
    public void Address_response_has_the_expected_bytes() => Assert.Equal(
        [4, 0, 0, 0, 10, 0, 0, 0, 2, 0, 0, 0, 2, 97, 98],
        Frame.ToClient(Channel.STATIC_GAME_DATA, StaticGameDataMessage.Address("ab")));

    /// <summary>
    /// AuthenticationMessage puts 5 bytes before each body, so even the empty body gives a payload
    /// of 5. One-byte pieces use a smaller large body, since each byte costs a call of Received.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(true, 7)]
    [InlineData(false, 4096)]
    [InlineData(true, 1_000_000)]
    public void Frames_are_read_from_a_stream_in_pieces_of_any_size(bool fromClient, int cut)
    {
        byte[][] bodies = [[], [1], new byte[cut == 1 ? 20_000 : 200_000], [2, 3]];
        var stream = bodies.SelectMany(body => fromClient
            ? Frame.ToServer(Channel.API, new AuthenticationMessage(), body)
            : Frame.ToClient(Channel.API, new AuthenticationMessage(), body)).ToArray();

        Assert.Equal(bodies.Select(body => body.Length + 5), Read(new FrameReader(fromClient), stream, cut).Select(frame => frame.Payload.Capacity));
    }

    /// <summary>
    /// The first payload of 50,005 bytes is delivered as its first 1000. The rest must still be
    /// skipped, or the reader would look for the next header inside it; the second frame has 5 + 2
    /// = 7 bytes. The free space shows that the buffer has not grown to the size of the long
    /// payload.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1_000_000)]
    public void Payload_over_the_limit_is_cut_and_the_next_frame_follows(int cut)
    {
        var reader = new FrameReader(fromClient: true) { MaxPayload = 1000 };
        byte[] stream =
        [
            .. Frame.ToServer(Channel.API, new AuthenticationMessage(), new byte[50_000]),
            .. Frame.ToServer(Channel.API, new AuthenticationMessage(), [2, 3]),
        ];

        Assert.Equal([1000, 7], Read(reader, stream, cut).Select(frame => frame.Payload.Capacity));
        Assert.InRange(reader.FreeSpace.Length, 1, 20_000);
    }

    /// <summary>
    /// Only the header is sent, so the length must be refused before any payload arrives.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(Frame.MAX_PAYLOAD + 1)]
    [InlineData(int.MaxValue)]
    public void Invalid_length_is_refused_with_the_header(int length)
    {
        var header = new ByteBuffer(Frame.HEADER_SIZE);
        header.WriteByte((byte)Channel.API);
        header.WriteInt(length);
        Assert.Throws<ProtocolException>(() => Read(new FrameReader(false), header.GetByteArray(), 5));
    }

    /// <summary>
    /// The message takes 5 bytes, so a body of MAX_PAYLOAD - 5 fills the limit exactly. One byte
    /// more is refused when the frame is written.
    /// </summary>
    [Fact]
    public void Frame_of_maximum_length_is_read()
    {
        var frame = Frame.ToClient(Channel.API, new AuthenticationMessage(), new byte[Frame.MAX_PAYLOAD - 5]);
        Assert.Equal(Frame.MAX_PAYLOAD, Assert.Single(Read(new FrameReader(false), frame, 64 * 1024)).Payload.Capacity);
        Assert.Throws<ProtocolException>(() => Frame.ToClient(Channel.API, new AuthenticationMessage(), new byte[Frame.MAX_PAYLOAD - 4]));
    }

    [Fact]
    public void Frame_without_the_marker_is_refused() =>
        Assert.Throws<ProtocolException>(() => Read(new FrameReader(true), "GET / HTTP/1.1\r\n"u8.ToArray(), 16));

    /// <summary>
    /// Follows the order the reader needs: copy into FreeSpace, report the count with Received,
    /// then take frames until there are none. Free space is fetched again for each piece, and a
    /// piece is never larger than it. One piece may finish several frames or none. The loop relies
    /// on FreeSpace not being empty after the frames are taken.
    /// </summary>
    internal static List<Frame> Read(FrameReader reader, ReadOnlySpan<byte> stream, int cut)
    {
        var frames = new List<Frame>();
        while (!stream.IsEmpty)
        {
            var room = reader.FreeSpace.Span;
            var count = Math.Min(cut, Math.Min(room.Length, stream.Length));
            stream[..count].CopyTo(room);
            stream = stream[count..];
            reader.Received(count);
            while (reader.TryDeserialize(out var frame))
                frames.Add(frame);
        }

        return frames;
    }
}
