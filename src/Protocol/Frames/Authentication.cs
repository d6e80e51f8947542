namespace MorvaneWorld.Protocol;

public enum AuthenticationMethod
{
    AUTHENTICATE = 1,
    DISCONNECT = 2,
    REMOVE = 3,
}

/// <summary>Results of the handshake. Only with <see cref="SUCCESS"/> can the connection be used.</summary>
public enum AuthenticationResult : byte
{
    SUCCESS = 0,

    /// <summary>The account is unknown or invalid.</summary>
    ERROR_LOGIN_FAILED = 1,

    /// <summary>The client's version is older than the server's.</summary>
    ERROR_VERSION_MISMATCH = 2,

    /// <summary>The client's version is newer than the server's.</summary>
    ERROR_VERSION_NEWER = 3,
}

/// <summary>The first frame of a connection, with the player's ids and the protocol version. Another method deletes the player.</summary>
public sealed class AuthenticationRequest : WireRecord
{
    public AuthenticationMethod MethodId { get; set; } = AuthenticationMethod.AUTHENTICATE;
    public uint ApiVersion { get; set; }
    public ulong ClientVersion { get; set; }
    public string DeviceId { get; set; } = "";

    /// <summary>Empty for a guest. This is a secret that gives full access to the player.</summary>
    public string AccountId { get; set; } = "";

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        if (MethodId != AuthenticationMethod.AUTHENTICATE)
            return;
        ApiVersion = wire.UInt(ApiVersion);
        ClientVersion = wire.ULong(ClientVersion);
        DeviceId = wire.Ascii(DeviceId);
        AccountId = wire.Ascii(AccountId);
    }

    /// <summary>Leaves out the ids, which must not be logged.</summary>
    public override string ToString() => $"{nameof(AuthenticationRequest)}(MethodId: {MethodId}, ApiVersion: {ApiVersion})";
}

public sealed class AuthenticationMessage : WireRecord
{
    public AuthenticationMethod MethodId { get; set; }
    public AuthenticationResult Result { get; set; }

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Result = wire.ByteEnum(Result);
    }
}
