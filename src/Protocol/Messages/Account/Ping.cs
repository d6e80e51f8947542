namespace MorvaneWorld.Protocol;

/// <summary>Asks nothing but whether the server is still there.</summary>
public sealed class PingRequest() : MethodMessageRequestBase(Method.Ping);

public sealed class PingResponse(bool result = false) : BooleanResponse(Method.Ping, result);
