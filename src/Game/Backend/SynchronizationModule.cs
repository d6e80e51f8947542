namespace MorvaneWorld.Backend;

/// <summary>
/// Fetches the player's complete state with one request. Modules that start later get their part of the response from here and handle it
/// like a response of their own.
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
        // An incomplete response is unusable, so the start-up stops here and reports the problem.
        if (answer.Data.Fault is { } fault)
        {
            Log.Error(fault);
            return;
        }

        batch = answer.Data.Responses;
        Initialized = true;
    }
}
