namespace MorvaneWorld.Backend;

/// <summary>The credentials that the client sends in the handshake. Thread-safe.</summary>
public interface IPlayerIdentity
{
    string GetDeviceId();

    /// <summary>Nothing for a guest. A secret: it alone proves who plays.</summary>
    string? GetAccountId();
}
