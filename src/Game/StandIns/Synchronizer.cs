using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>A server that knows nothing of the player but that he has finished the introduction.</summary>
public sealed class LonelySynchronizer : ISynchronizer
{
    private static readonly Dictionary<Method, IMethodMessageResponse> Known = new()
    {
        [Method.GetAllFacts] = new GetAllFactsResponse
        {
            Facts = new Dictionary<int, int> { [Story.FactDatabaseKeys.TUTORIAL_FINISHED] = 1 },
        },
    };

    public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse =>
        onResponse(Known.TryGetValue(methodId, out var answer) ? new MethodMessage<T>(-1, (int)methodId, (T)answer) : null);
}
