namespace MorvaneWorld.Protocol;

/// <summary>Checks that the server is reachable.</summary>
public sealed class PingRequest() : MethodMessageRequestBase(Method.Ping);

public sealed class PingResponse(bool result = false) : BooleanResponse(Method.Ping, result);
