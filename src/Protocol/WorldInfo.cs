using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Protocol;

/// <summary>
/// What a server tells a game that wants to join: which world it is, and where new players begin. The id of a world is the hash of a public
/// key. Only the server with the private key can sign a game's challenge, so the id does not depend on its address. Like all traffic, the
/// exchange is not protected against somebody between the game and that server.
/// </summary>
/// <param name="Key">The public key, in Base64.</param>
/// <param name="Signature">Of the challenge, in Base64.</param>
public sealed record WorldInfo(string Key, string Signature, double Latitude, double Longitude)
{
    private const int IdBytes = 16;

    public static string NewChallenge() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    public static byte[] NewPrivateKey()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return key.ExportPkcs8PrivateKey();
    }

    public static WorldInfo Sign(byte[] privateKey, string challenge, double latitude, double longitude)
    {
        using var key = ECDsa.Create();
        key.ImportPkcs8PrivateKey(privateKey, out _);
        return new(
            Convert.ToBase64String(key.ExportSubjectPublicKeyInfo()),
            Convert.ToBase64String(key.SignData(Signed(challenge), HashAlgorithmName.SHA256)),
            latitude,
            longitude);
    }

    /// <summary>The id of the world, usable as a file name.</summary>
    /// <exception cref="ProtocolException">The challenge is not signed with the private key of this world.</exception>
    public string IdFor(string challenge)
    {
        try
        {
            using var key = ECDsa.Create();
            var publicKey = Convert.FromBase64String(Key);
            key.ImportSubjectPublicKeyInfo(publicKey, out _);
            if (key.VerifyData(Signed(challenge), Convert.FromBase64String(Signature), HashAlgorithmName.SHA256))
                return Convert.ToHexStringLower(SHA256.HashData(publicKey).AsSpan(0, IdBytes));
        }
        catch (Exception e) when (e is FormatException or CryptographicException or ArgumentNullException)
        {
            // Not a key or not a signature.
        }

        throw new ProtocolException("The server cannot prove which world it is");
    }

    private static byte[] Signed(string challenge) => Encoding.UTF8.GetBytes($"world {challenge}");
}
