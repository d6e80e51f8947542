using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Backend;

/// <summary>The credentials that the client sends in the handshake. Thread-safe.</summary>
public interface IPlayerIdentity
{
    string GetDeviceId();

    /// <summary>Null for a guest. This is a secret that gives full access to the player.</summary>
    string? GetAccountId();
}

public static class PlayerIdentityExtensions
{
    /// <summary>Marks files that belong to this player. A hash, because the ids are secrets.</summary>
    public static string GetHashedId(this IPlayerIdentity player) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(player.GetAccountId() ?? player.GetDeviceId())))[..16];
}
