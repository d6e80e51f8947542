/*
 * Feeds randomly damaged server responses through FrameReader and FrameDecoder, as a client would
 * receive them. Only a ProtocolException is accepted as a reaction to bad bytes, and any other
 * exception escapes the loop and fails the test.
 */
namespace MorvaneWorld.Tests.Game.Backend;

public class HostileServerTests
{
    /// <summary>Number of frames. The environment variable allows longer runs.</summary>
    private static readonly int Frames = int.TryParse(Environment.GetEnvironmentVariable("FUZZED_FRAMES"), out var frames) ? frames : 20_000;

    [Fact]
    public void Random_frames_cause_only_log_entries()
    {
        using var quiet = Log.Listen(_ => { });
        // The fixed seed makes a failure repeatable with the same number of frames.
        var random = new Random(7);
        var answers = MethodCatalogue.All.Where(method => method.HasResponse).Select(method => Frame.ToClient(
            Channel.API,
            new ApiMessage { Type = ApiMessageType.RESPONSE, MethodId = (int)method.Method },
            Wire.Serialize(method.NewFailure()).Unread)).ToArray();
        var reader = new FrameReader(fromClient: false);
        var decoded = 0;
        var broken = 0;
        for (var i = 0; i < Frames; i++)
        {
            // Reconnect regularly, because a corrupted length consumes all following frames.
            if (i % 10 == 0)
                reader = new FrameReader(fromClient: false);
            // Cloned because the templates are reused, and damage would otherwise add up over the
            // iterations.
            var bytes = (byte[])answers[random.Next(answers.Length)].Clone();
            // Changes zero to three bytes, so about a quarter of the frames keep their content.
            for (var changes = random.Next(4); changes > 0; changes--)
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            try
            {
                // Cuts the end off at random: a frame of 40 bytes keeps 20 to 40. The remainder of
                // a cut frame is then taken from the next one.
                bytes = bytes[..random.Next(bytes.Length / 2, bytes.Length + 1)];
                while (bytes.Length > 0)
                {
                    // The reader may have less room than the frame needs, so the bytes are handed
                    // over in pieces and decoded in between to make room.
                    var count = Math.Min(bytes.Length, reader.FreeSpace.Length);
                    bytes.AsSpan(0, count).CopyTo(reader.FreeSpace.Span);
                    reader.Received(count);
                    bytes = bytes[count..];
                    while (reader.TryDeserialize(out var frame))
                        decoded += FrameDecoder.Decode(frame) is null ? 0 : 1;
                }
            }
            catch (ProtocolException)
            {
                // The connection is dropped, and the next one starts again.
                reader = new FrameReader(fromClient: false);
                broken++;
            }
        }

        // Guards against a run that proves nothing: some frames must have been decoded and some
        // rejected.
        Assert.True(decoded > 0 && broken > 0);
    }
}
