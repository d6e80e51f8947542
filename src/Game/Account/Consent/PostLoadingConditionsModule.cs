namespace MorvaneWorld.Account;

/// <summary>
/// The last module to start. By then the server has sent the date of the terms, so the player may have to accept them again.
/// </summary>
public sealed class PostLoadingConditionsModule(IGameConfigData gameConfig, SignalBus signalBus) : IModule
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.PostLoadingConditionsModule;

    public bool Interruptable => true;

    public string InitializationText => "";

    public void InitializeModule()
    {
        signalBus.Subscribe<PostUpdatePrivacyPolicyAcquiredSignal>(() => Initialized = true);
        signalBus.Fire(new PrivacyPolicyUpdatedSignal(gameConfig.TermsOfServiceLastUpdate));
    }

    public void Hide()
    {
    }

    public void Resume()
    {
    }
}
