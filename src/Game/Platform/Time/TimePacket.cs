using System.Buffers.Binary;

namespace MorvaneWorld.Platform;

/// <summary>Creates NTP requests and validates responses.</summary>
public static class TimePacket
{
    public const int Size = 48;

    private const int OriginateTime = 24;
    private const int TransmitTime = 40;
    private const int Version = 3;
    private const int ClientMode = 3;
    private const int ServerMode = 4;
    private const int UnsynchronisedServer = 3;
    private const int MaxStratum = 15;

    /// <summary>1970-01-01 in seconds since 1900.</summary>
    private const long UnixEpoch = 2_208_988_800;

    /// <param name="mark">A random number except 0, which the server repeats. It protects against forged responses.</param>
    public static byte[] Ask(ulong mark)
    {
        var packet = new byte[Size];
        packet[0] = Version << 3 | ClientMode;
        BinaryPrimitives.WriteUInt64BigEndian(packet.AsSpan(TransmitTime), mark);
        return packet;
    }

    /// <summary>The server's time. Null if this is not a valid response to <paramref name="mark"/> from a synchronised server.</summary>
    public static DateTimeOffset? Read(ReadOnlySpan<byte> answer, ulong mark)
    {
        if (answer.Length < Size
            || (answer[0] & 7) != ServerMode
            || answer[0] >> 6 == UnsynchronisedServer
            || answer[1] is 0 or > MaxStratum
            || BinaryPrimitives.ReadUInt64BigEndian(answer[OriginateTime..]) != mark)
            return null;

        long seconds = BinaryPrimitives.ReadUInt32BigEndian(answer[TransmitTime..]);
        long fraction = BinaryPrimitives.ReadUInt32BigEndian(answer[(TransmitTime + 4)..]);
        if (seconds == 0 && fraction == 0)
            return null;
        // The counter of seconds wraps in February 2036.
        if (seconds < UnixEpoch)
            seconds += 1L << 32;
        return DateTimeOffset.FromUnixTimeMilliseconds((seconds - UnixEpoch) * 1000 + (fraction * 1000 >> 32));
    }
}
