namespace MorvaneWorld.Protocol;

public enum AuthenticationMethod
{
    AUTHENTICATE = 1,
    DISCONNECT = 2,
    REMOVE = 3,
}

/// <summary>How the server answers a handshake. Only <see cref="SUCCESS"/> lets the connection be used.</summary>
public enum AuthenticationResult : byte
{
    SUCCESS = 0,

    /// <summary>The account cannot be used.</summary>
    ERROR_LOGIN_FAILED = 1,

    /// <summary>The client is too old for the server.</summary>
    ERROR_VERSION_MISMATCH = 2,

    /// <summary>The client is newer than the server.</summary>
    ERROR_VERSION_NEWER = 3,
}

/// <summary>The first frame of every connection tells who plays, and on which version. Another one asks to forget the player.</summary>
public sealed class AuthenticationRequest : WireRecord
{
    public AuthenticationMethod MethodId { get; set; } = AuthenticationMethod.AUTHENTICATE;
    public uint ApiVersion { get; set; }
    public ulong ClientVersion { get; set; }
    public string DeviceId { get; set; } = "";

    /// <summary>Empty when nobody signed in. A secret: whoever knows it plays as its owner.</summary>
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

    /// <summary>Without the ids, which belong in no log.</summary>
    public override string ToString() => $"{nameof(AuthenticationRequest)}(MethodId: {MethodId}, ApiVersion: {ApiVersion})";
}

public sealed class AuthenticationAnswer : WireRecord
{
    public AuthenticationMethod MethodId { get; set; }
    public AuthenticationResult Result { get; set; }

    public override void Describe(Wire wire)
    {
        MethodId = wire.IntEnum(MethodId);
        Result = wire.ByteEnum(Result);
    }
}
