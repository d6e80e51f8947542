using System.Security.Cryptography;

namespace MorvaneWorld.Protocol;

/// <summary>
/// What a server tells a game that wants to join: which world it is, where new players begin, and on which streets. Anybody can send a copy of it,
/// so it is only a hint. The server proves it with the private key, when it encrypts the connections that send something secret.
/// </summary>
/// <param name="Key">The public key of the world.</param>
/// <param name="Streets">Null from a server that is too old to tell.</param>
public sealed record WorldInfo(byte[] Key, double Latitude, double Longitude, WorldStreets? Streets)
{
    private const int IdBytes = 16;

    /// <summary>The id of the world with this public key, usable as a file name.</summary>
    public static string IdOf(byte[] key) => Convert.ToHexStringLower(SHA256.HashData(key).AsSpan(0, IdBytes));
}
