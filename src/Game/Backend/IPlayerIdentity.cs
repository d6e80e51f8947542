namespace MorvaneWorld.Backend;

/// <summary>The credentials that the client sends in the handshake. Thread-safe.</summary>
public interface IPlayerIdentity
{
    string GetDeviceId();

    /// <summary>Null for a guest. This is a secret that gives full access to the player.</summary>
    string? GetAccountId();
}
