namespace MorvaneWorld.Protocol;

/// <summary>More bytes were asked of a <see cref="ByteBuffer"/> than it holds or has room for: what arrived, or what is to be sent, is not a valid message.</summary>
public sealed class ByteBufferOverflowException(string message) : Exception(message);
