namespace MorvaneWorld.Protocol;

/// <summary>A read or write exceeded the size of a <see cref="ByteBuffer"/>.</summary>
public sealed class ByteBufferOverflowException(string message) : ProtocolException(message);
