namespace MorvaneWorld.Protocol;

/// <summary>
/// Base of all requests. All constructor parameters have default values, because the server creates an empty request and then reads it.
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

/// <summary>Base of all responses. A new response is a failed one until its fields are set.</summary>
public abstract class MethodMessageResponseBase(Method method) : WireRecord, IMethodMessageResponse
{
    public Method GetMethodId() => method;
}
