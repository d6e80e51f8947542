namespace MorvaneWorld.Protocol;

/// <summary>The signal that delivers a response to the game. <see cref="Id"/> is that of the request.</summary>
public sealed class MethodMessage<T>(long id, int methodId, T data) where T : IMethodMessageResponse
{
    public long Id { get; } = id;
    public int MethodId { get; } = methodId;
    public T Data { get; } = data;

    public override string ToString() => $"TypeMessage(Id:{Id}, MethodId:{MethodId}, Data:{Data})";
}

/// <summary>Receives responses by their own types.</summary>
public interface IMethodMessageReceiver
{
    void Receive<T>(MethodMessage<T> message) where T : IMethodMessageResponse;
}
