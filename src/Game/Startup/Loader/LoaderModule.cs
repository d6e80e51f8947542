namespace MorvaneWorld.Startup;

/// <summary>
/// Controls the loading screen. It exists before the first module starts, because the first modules may already need it.
/// </summary>
public sealed class LoaderModule : IModule
{
    private readonly Loader loader;

    public LoaderModule(Loader loader, SignalBus signalBus, MainThread mainThread)
    {
        this.loader = loader;
        signalBus.Subscribe<OnGameInitializing>(OnStep);
        signalBus.Subscribe<OnGameInitializingDownload>(OnDownload);
        signalBus.Subscribe<OnGameStarted>(loader.Hide);
        signalBus.Subscribe<LoaderInfo>(signal => loader.SetText(signal.Message));
        // These signals are fired by the connection's thread.
        signalBus.Subscribe<EnvironmentSwitchedSignal>(signal =>
            mainThread.Enqueue(() => loader.SetEnvironmentIndicator(signal.CurrentEnvironment)));
        signalBus.Subscribe<ConnectionInfoChanged>(signal => mainThread.Enqueue(() => loader.SetSupportID(signal.MorvaneId)));
        signalBus.Subscribe<ShowMaintenanceBlockerSignal>(signal => mainThread.Enqueue(() => loader.SetSupportID(signal.MorvaneId)));
        loader.Show();
    }

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.LoaderModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/LOADER_MODULE";

    public void InitializeModule()
    {
        // Played this late because the audio module starts next, which applies the player's volume settings.
        loader.PlaySoundOnce();
        Initialized = true;
    }

    private void OnStep(OnGameInitializing signal)
    {
        // Some short steps have no text.
        if (signal.DisplayInfo.Length > 0)
            loader.SetText(signal.DisplayInfo);
        loader.SetProgress(signal.JobNumber, signal.JobsCount);
        loader.HideDownload();
    }

    private void OnDownload(OnGameInitializingDownload signal)
    {
        if (signal.Size > 0)
            loader.ShowDownload(signal.Size, signal.Time);
    }
}
