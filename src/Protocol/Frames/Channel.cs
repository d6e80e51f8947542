namespace MorvaneWorld.Protocol;

/// <summary>The content type of a frame. Each channel has its own header at the start of the payload.</summary>
public enum Channel : byte
{
    /// <summary>Requests and responses: <see cref="ApiMessage"/>.</summary>
    API = 1,

    /// <summary>Unused.</summary>
    LOGGING = 2,

    /// <summary>The handshake: <see cref="AuthenticationRequest"/>, <see cref="AuthenticationMessage"/>.</summary>
    AUTHENTICATION = 3,

    /// <summary>The catalogue or its address: <see cref="StaticGameDataRequest"/>, <see cref="StaticGameDataMessage"/>.</summary>
    STATIC_GAME_DATA = 4,
}
