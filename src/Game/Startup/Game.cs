/*
 * Runs the module list of the game scene through a ModuleLoader and announces each stage on the
 * signal bus. Construct builds the loader and must run before anything reads ActiveModules;
 * OnCreated then hooks the host's events, and OnStarted begins the StartUp routine. That routine
 * loads the modules, checks the tutorial, waits for synchronization and only then declares the
 * game started. Host events are passed on as signals, while suspending and hiding the map call
 * directly those modules that implement the matching interface.
 */
using System.Collections;
using MorvaneWorld.Analytics;
using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Startup;

/// <summary>
/// Second half of the start-up: starts all other modules. Then notifies them when the program is suspended, resumed or closed, and
/// when the map is hidden.
/// </summary>
public sealed class Game : Component
{
    [Inject] private SignalBus signalBus = null!;
    [Inject] private SynchronizationStatus synchronizationStatus = null!;
    [Inject] private GameSession session = null!;
    [Inject] private Tutorial tutorial = null!;
    private ModuleLoader moduleLoader = null!;

    /// <summary>The modules of both scopes, in starting order.</summary>
    public IReadOnlyList<IModule> ActiveModules => moduleLoader.Modules;

    /// <summary>
    /// Turns true after the tutorial check but before synchronization, so it can be true while
    /// IsInitialized is still false.
    /// </summary>
    public bool ModulesInitialized { get; private set; }

    /// <summary>Whether the start-up is complete.</summary>
    public bool IsInitialized { get; private set; }

    private void Construct([Id(IModule.InitializeOnStart)] List<IModule> modules, AssetStore assets)
    {
        moduleLoader = new ModuleLoader(modules, assets, signalBus);
        signalBus.Subscribe<HideMap>(OnHideMap);
        signalBus.Subscribe<ShowMap>(OnShowMap);
    }

    protected override void OnCreated()
    {
        var host = Host.Current;
        host.Paused += OnPaused;
        host.FocusChanged += OnFocusChanged;
        host.WindowFocusChanged += OnWindowFocusChanged;
        host.MemoryLow += OnMemoryLow;
        // The host outlives this component, because a restart disposes the scopes but keeps the
        // host. Handlers left behind would be called on a game that has ended.
        Own(new ActionDisposable(() =>
        {
            host.Paused -= OnPaused;
            host.FocusChanged -= OnFocusChanged;
            host.WindowFocusChanged -= OnWindowFocusChanged;
            host.MemoryLow -= OnMemoryLow;
        }));
    }

    protected override void OnStarted() => StartRoutine(StartUp());

    protected override void OnQuit()
    {
        signalBus.SafeFire(new LogSignal("Quitting the game"));
        signalBus.SafeFire(new GameplaySessionEndedSignal());
        SuspendModules();
    }

    private IEnumerator StartUp()
    {
        signalBus.SafeFire(new GameLoadingStartedSignal());
        signalBus.Fire(new OnGameStarting());
        // The index counts in the whole list, including modules that are skipped because they are
        // already initialized. With 8 modules, index 2 passes the fraction 0.25, a quarter of the
        // way from the project's jobs to the maximum.
        yield return moduleLoader.Load((module, i) => signalBus.Fire(new OnGameInitializing(
            LoadingJobs.Between(
                LoadingJobs.PROJECT_LOADING_JOBS_COUNT, LoadingJobs.MAX_LOADING_JOBS_COUNT, (double)i / ActiveModules.Count),
            LoadingJobs.MAX_LOADING_JOBS_COUNT,
            module.InitializationText)));
        tutorial.CheckTutorial();
        ModulesInitialized = true;

        signalBus.SafeFire(new OnGameInitializing(
            LoadingJobs.MAX_LOADING_JOBS_COUNT, LoadingJobs.MAX_LOADING_JOBS_COUNT, "UI/LOADER/SYNCHRONIZATION_INFO"));
        // The loading screen hides on OnGameStarted, so it stays up until the status reports
        // synchronized.
        yield return Wait.Until(() => synchronizationStatus.IsSynchronized);
        IsInitialized = true;
        session.Sessions++;
        signalBus.Fire(new OnGameStarted());
        signalBus.SafeFire(new GameLoadingFinishedSignal());
    }

    private void OnPaused(bool isPausing)
    {
        signalBus.SafeFire(new LogSignal("Pausing the game"));
        signalBus.SafeFire(new ApplicationPaused(isPausing));
        if (isPausing)
            SuspendModules();
    }

    private void OnMemoryLow() => signalBus.SafeFire(new LogSignal("Warning! Low memory!"));

    private void OnWindowFocusChanged(bool hasFocus) => signalBus.SafeFire(new WindowFocus(hasFocus));

    private void OnFocusChanged(bool hasFocus)
    {
        // Current is null once loading has finished, so the pattern matches only while a module is
        // starting. If that module can't be interrupted, regaining focus restarts the game instead
        // of continuing.
        if (hasFocus && moduleLoader.Current is { Interruptable: false })
            signalBus.SafeFire(new ResetGame());
        signalBus.SafeFire(new LogSignal(hasFocus ? "Regained focus - resuming the game" : "Lost focus - pausing the game"));
        signalBus.SafeFire(new ApplicationFocus(hasFocus));
    }

    /// <summary>An exception in one module must not prevent the others from saving.</summary>
    private void SuspendModules()
    {
        // Goes through the whole list, started or not, so a pause during loading also reaches
        // modules whose InitializeModule has not run yet.
        foreach (var module in ActiveModules)
        {
            if (module is IApplicationSuspended suspended)
                Guard.Run(suspended.OnApplicationSuspended, $"{module.GetType().Name} being suspended");
        }
    }

    private void OnHideMap()
    {
        foreach (var module in ActiveModules)
            (module as IHiddenWithMap)?.Hide();
    }

    private void OnShowMap()
    {
        foreach (var module in ActiveModules)
            (module as IHiddenWithMap)?.Resume();
    }
}
