/*
 * Damages valid messages and passes them to the readers of the catalogue. Bodies supplies the
 * serialized bytes of a filled request and response with the matching reader; one test then cuts
 * them at each length, and the other changes random bytes and measures the memory used.
 */
namespace MorvaneWorld.Tests.Protocol;

/// <summary>Invalid messages must cause only protocol exceptions, and must not allocate memory for content that was not received.</summary>
public class HostileInputTests
{
    public static TheoryData<Method> Methods => [.. MethodCatalogue.All.Select(entry => entry.Method)];

    /// <summary>
    /// Tries each length from 0 up to one byte less than the whole, so a filled message may not
    /// have a tail that can be missing. A body without bytes has nothing to cut and passes.
    /// </summary>
    [Theory, MemberData(nameof(Methods))]
    public void Truncated_message_is_refused(Method method)
    {
        foreach (var (whole, read) in Bodies(method))
        {
            for (var length = 0; length < whole.Length; length++)
            {
                var cut = whole[..length];
                Assert.ThrowsAny<ProtocolException>(() => read(new ByteBuffer(cut)));
            }
        }
    }

    [Theory, MemberData(nameof(Methods))]
    public void Random_bytes_are_read_or_refused(Method method)
    {
        // Seeding with the method makes a failure repeatable.
        var random = new Random((int)method);
        foreach (var (whole, read) in Bodies(method))
        {
            for (var round = 0; round < 300; round++)
            {
                var bytes = (byte[])whole.Clone();
                // Makes one to three changes. Four bytes of 0xFF read as -1 and four of 0x7F as
                // 2,139,062,143; near the end of the body fewer than four are set.
                for (var changes = random.Next(1, 4); changes > 0 && bytes.Length > 0; changes--)
                {
                    // Counts and lengths have four bytes. Half of the changes set all of them, for a huge or negative value.
                    var at = random.Next(bytes.Length);
                    if (random.Next(2) == 0)
                        bytes[at] = (byte)random.Next(256);
                    else
                        bytes.AsSpan(at, Math.Min(4, bytes.Length - at)).Fill((byte)(random.Next(2) == 0 ? 0x7F : 0xFF));
                }

                // The counter belongs to this thread, so tests running in parallel do not disturb
                // it. Exceptions other than ProtocolException are not caught and fail the test. A
                // reader that reserved memory for a huge count before comparing it with the
                // remaining bytes would exceed the limit.
                var before = GC.GetAllocatedBytesForCurrentThread();
                try
                {
                    read(new ByteBuffer(bytes));
                }
                catch (ProtocolException)
                {
                }

                Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 200_000);
            }
        }
    }

    /// <summary>
    /// The lambdas drop the message that the readers return, so that requests and responses share
    /// one delegate type.
    /// </summary>
    private static IEnumerable<(byte[] Whole, Action<ByteBuffer> Read)> Bodies(Method method)
    {
        var entry = MethodCatalogue.Find(method)!;
        if (entry.HasRequest)
            yield return (Wire.Serialize(Sample.Fill(entry.NewRequest())).GetByteArray(), body => entry.ReadRequest(body));
        if (entry.HasResponse)
            yield return (Wire.Serialize(Sample.Fill(entry.NewFailure())).GetByteArray(), body => entry.ReadResponse(body));
    }
}
