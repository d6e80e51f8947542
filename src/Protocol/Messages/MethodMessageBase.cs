namespace MorvaneWorld.Protocol;

/// <summary>
/// Base of all requests. They take their fields in the constructor, each with a default value, because the server
/// makes an empty one and reads into it.
/// </summary>
public abstract class MethodMessageRequestBase(Method method) : WireRecord, IMethodMessageRequest
{
    public Method GetMethodId() => method;

    public ByteBuffer Serialize() => Wire.Serialize(this);

    /// <summary>Most requests have no fields.</summary>
    public override void Describe(Wire wire)
    {
    }
}

/// <summary>Base of all answers. Fresh from the constructor, an answer is the failed one.</summary>
public abstract class MethodMessageResponseBase(Method method) : WireRecord, IMethodMessageResponse
{
    public Method GetMethodId() => method;
}
