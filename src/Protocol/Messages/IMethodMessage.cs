namespace MorvaneWorld.Protocol;

/// <summary>A request: the body that goes to the server under its method id.</summary>
public interface IMethodMessageRequest
{
    Method GetMethodId();

    /// <summary>A new buffer of exactly the body's size, holding the body.</summary>
    ByteBuffer Serialize();
}

/// <summary>An answer, or something the server tells of its own accord.</summary>
public interface IMethodMessageResponse
{
    Method GetMethodId();
}
