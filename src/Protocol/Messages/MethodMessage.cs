namespace MorvaneWorld.Protocol;

/// <summary>The signal by which an answer reaches the game. <see cref="Id"/> is that of the request it answers.</summary>
public sealed class MethodMessage<T>(long id, int methodId, T data) where T : IMethodMessageResponse
{
    public long Id { get; } = id;
    public int MethodId { get; } = methodId;
    public T Data { get; } = data;

    public override string ToString() => $"TypeMessage(Id:{Id}, MethodId:{MethodId}, Data:{Data})";
}

/// <summary>Takes answers under their own types.</summary>
public interface IMethodMessageReceiver
{
    void Receive<T>(MethodMessage<T> message) where T : IMethodMessageResponse;
}
