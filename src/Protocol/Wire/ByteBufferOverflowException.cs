namespace MorvaneWorld.Protocol;

/// <summary>More bytes were asked of a <see cref="ByteBuffer"/> than it holds or has room for.</summary>
public sealed class ByteBufferOverflowException(string message) : ProtocolException(message);
