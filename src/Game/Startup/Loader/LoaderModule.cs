using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Startup;

/// <summary>
/// Shows the start-up to the player. The screen stands before the first module starts, since the earliest ones may already
/// have something to say.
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
        // The connection's thread says these.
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
        // Not before now: the audio module starts next and applies the player's switches.
        loader.PlaySoundOnce();
        Initialized = true;
    }

    private void OnStep(OnGameInitializing signal)
    {
        // Some short steps have nothing to say.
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
