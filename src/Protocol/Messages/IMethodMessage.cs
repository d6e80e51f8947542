namespace MorvaneWorld.Protocol;

/// <summary>A request. Its body is sent to the server together with the method id.</summary>
public interface IMethodMessageRequest
{
    Method GetMethodId();

    /// <summary>Serializes the body into a new buffer of exactly its size.</summary>
    ByteBuffer Serialize();
}

/// <summary>A response, or a notification by the server.</summary>
public interface IMethodMessageResponse
{
    Method GetMethodId();
}
