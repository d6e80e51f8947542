namespace MorvaneWorld.Backend;

/// <summary>As whom the client introduces itself to the server. Read from any thread.</summary>
public interface IPlayerIdentity
{
    string GetDeviceId();

    /// <summary>Nothing for a guest. A secret: it alone proves who plays.</summary>
    string? GetAccountId();
}
