namespace MorvaneWorld.Protocol;

/// <summary>The peer sent invalid data. This is the only exception type thrown for external input.</summary>
public class ProtocolException(string message) : Exception(message);
