namespace MorvaneWorld.Story;

/// <summary>Loads the facts from the initial synchronization with the server.</summary>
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
            // The server can omit the section for a player without facts.
            Replace(answer?.Data.Facts ?? new Dictionary<int, int>());
            Initialized = true;
        });
    }
}
