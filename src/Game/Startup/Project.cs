using System.Collections;
using System.Globalization;
using MorvaneWorld.Account;

namespace MorvaneWorld.Startup;

/// <param name="GameSceneNumber">Index of the scene that is loaded after the sign-in.</param>
public sealed record ProjectSettings(int GameSceneNumber);

/// <summary>First half of the start-up: starts the project's modules, signs the player in, and loads the game scene.</summary>
public sealed class Project(ProjectSettings settings) : Component
{
    [Inject] private IPersistentDataController dataController = null!;
    [Inject] private SignalBus signalBus = null!;
    private ModuleLoader moduleLoader = null!;

    private void Construct([Id(IModule.InitializeOnStart)] List<IModule> modules, AssetStore assets)
    {
        moduleLoader = new ModuleLoader(modules, assets, signalBus);
        // Subscribed first, because any module may require a restart.
        signalBus.Subscribe<ResetGame>(OnResetGame);
    }

    protected override void OnStarted() => StartRoutine(StartUp());

    private IEnumerator StartUp()
    {
        if (!dataController.HasKey(SettingsProperty.FIRST_TIME_APP_STARTUP_DATE))
        {
            var now = Host.Current.Clock.UtcNow.UtcDateTime;
            dataController.SaveKey(SettingsProperty.FIRST_TIME_APP_STARTUP_DATE, now.ToString("o", CultureInfo.InvariantCulture));
        }

        yield return moduleLoader.Load((module, i) => ReportProgress(
            LoadingJobs.Between(0, LoadingJobs.LOADING_SCENE_START_JOB_NUMBER, (double)i / moduleLoader.Modules.Count),
            module.InitializationText));
        signalBus.Subscribe<LoginResultSignal>(OnLoginResult);
        signalBus.Fire(new TryLoginSilentlySignal());
    }

    /// <summary>If the silent sign-in fails, the player must choose. The start-up continues after a successful sign-in.</summary>
    private void OnLoginResult(LoginResultSignal result)
    {
        if (result.IsSuccess)
        {
            signalBus.Unsubscribe<LoginResultSignal>(OnLoginResult);
            StartRoutine(LoadGameScene());
        }
        else if (result.IsSilent)
        {
            signalBus.Fire(new RequestUserSignInSignal());
        }
    }

    private IEnumerator LoadGameScene()
    {
        var load = Host.Current.Scenes.Load(settings.GameSceneNumber, additive: true);
        while (!load.IsDone)
        {
            ReportProgress(
                LoadingJobs.Between(
                    LoadingJobs.LOADING_SCENE_START_JOB_NUMBER, LoadingJobs.PROJECT_LOADING_JOBS_COUNT, load.Progress),
                "UI/SCENES/MAIN");
            yield return null;
        }

        if (load.Scene is { } scene)
            Host.Current.Scenes.SetActive(scene);
    }

    private void ReportProgress(int jobNumber, string term) =>
        signalBus.Fire(new OnGameInitializing(jobNumber, LoadingJobs.MAX_LOADING_JOBS_COUNT, term));

    private void OnResetGame() => Host.Current.RequestRestart();
}
