/*
 * Runs the asset manager's initialization as a start-up module and becomes initialized when the
 * manager raises its event.
 */
namespace MorvaneWorld.Platform;

/// <summary>Starts first, because other modules load assets.</summary>
public sealed class AddressablesModule(IAddressablesManager addressablesManager) : IModule
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.AddressableModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/ADDRESSABLES_MODULE";

    public void InitializeModule()
    {
        // Subscribed before the call below, because AddressablesManager raises the event inside
        // Initialize.
        addressablesManager.Initialized += () => Initialized = true;
        addressablesManager.Initialize();
    }
}
