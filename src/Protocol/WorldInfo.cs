using System.Security.Cryptography;

namespace MorvaneWorld.Protocol;

/// <summary>
/// What a server tells a game that wants to join: which world it is, and where new players begin. Anybody can send a copy of it, so it is only
/// a hint. The server proves it with the private key, when it encrypts the connections that send something secret.
/// </summary>
/// <param name="Key">The public key of the world.</param>
public sealed record WorldInfo(byte[] Key, double Latitude, double Longitude)
{
    private const int IdBytes = 16;

    /// <summary>The id of the world with this public key, usable as a file name.</summary>
    public static string IdOf(byte[] key) => Convert.ToHexStringLower(SHA256.HashData(key).AsSpan(0, IdBytes));
}
