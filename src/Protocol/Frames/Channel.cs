namespace MorvaneWorld.Protocol;

/// <summary>What a frame is about. Each channel has a header of its own at the start of the payload.</summary>
public enum Channel : byte
{
    /// <summary>Requests of the game and their answers: <see cref="ApiMessage"/>.</summary>
    API = 1,

    /// <summary>Nothing is sent here.</summary>
    LOGGING = 2,

    /// <summary>The handshake: <see cref="AuthenticationRequest"/>, <see cref="AuthenticationAnswer"/>.</summary>
    AUTHENTICATION = 3,

    /// <summary>The catalogue or its address: <see cref="StaticGameDataRequest"/>, <see cref="StaticGameDataAnswer"/>.</summary>
    STATIC_GAME_DATA = 4,
}
