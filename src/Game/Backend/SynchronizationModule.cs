using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>
/// Fetches the player's whole state with one request. Modules that start later ask here for the answer to "their" method
/// and treat it like one that they had asked for themselves.
/// </summary>
public sealed class SynchronizationModule(IClientWorker worker, SignalBus signalBus) : IModule, ISynchronizer
{
    private const long NoRequest = -1;

    private IReadOnlyDictionary<Method, IMethodMessageResponse> batch = new Dictionary<Method, IMethodMessageResponse>();

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.SynchronizationModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/SYNCHRONIZATION_MODULE";

    public void InitializeModule()
    {
        signalBus.Subscribe<MethodMessage<GetInitialPlayerDataResponse>>(OnInitialPlayerData);
        worker.SendApiRequest(RandomLong.Get(), new GetInitialPlayerDataRequest());
    }

    public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse =>
        onResponse(batch.TryGetValue(methodId, out var response)
            ? new MethodMessage<T>(NoRequest, (int)methodId, (T)response)
            : null);

    private void OnInitialPlayerData(MethodMessage<GetInitialPlayerDataResponse> answer)
    {
        // Half a player is none: the start-up stays here, and says so.
        if (answer.Data.Fault is { } fault)
        {
            Log.Error(fault);
            return;
        }

        batch = answer.Data.Responses;
        Initialized = true;
    }
}
