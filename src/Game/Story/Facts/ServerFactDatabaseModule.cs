using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Story;

/// <summary>Takes the facts out of what the server sent for the start-up.</summary>
public sealed class ServerFactDatabaseModule(SignalBus signalBus, ISynchronizer synchronizer)
    : FactDatabaseModule(signalBus), IModule
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.FactDatabase;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/FACT_DATABASE_MODULE";

    public void InitializeModule()
    {
        Initialized = false;
        synchronizer.Synchronize<GetAllFactsResponse>(Method.GetAllFacts, answer =>
        {
            // A server that knows no facts of this player yet may leave them out.
            Replace(answer?.Data.Facts ?? new Dictionary<int, int>());
            Initialized = true;
        });
    }
}
