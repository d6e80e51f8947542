namespace MorvaneWorld.Startup;

/// <summary>
/// Starts the game in a host, and restarts it on the signal <c>ResetGame</c>. There are three scenes: the first only loads the main
/// scene, which starts the project's modules and signs the player in. The game scene is loaded in addition and starts all other
/// modules. Main scene and game scene each have a scope, which is disposed at a restart.
/// </summary>
public sealed class GameBoot : IDisposable
{
    private const int FirstScene = 0;
    private const int MainScene = 1;
    private const int GameScene = 2;

    private readonly Host host;
    private readonly Func<IEnumerable<Installer>> projectInstallers;
    private readonly Func<IEnumerable<Installer>> gameInstallers;
    private Game? game;

    public GameBoot(Host host, Func<IEnumerable<Installer>> projectInstallers, Func<IEnumerable<Installer>> gameInstallers)
    {
        this.host = host;
        this.projectInstallers = projectInstallers;
        this.gameInstallers = gameInstallers;
        host.Scenes.Register(FirstScene, "scenes/first", () => new SceneObject("Game loader").Add(new GameLoader(MainScene)));
        host.Scenes.Register(MainScene, "scenes/main", () => Build(BuildMainScene));
        host.Scenes.Register(GameScene, "scenes/game", () => Build(BuildGameScene));
        host.Boot = () => host.Scenes.Load(FirstScene);
        host.Restarting += EndGame;
    }

    /// <summary>A scene could not be created, so the game cannot start.</summary>
    public event Action<Exception>? Failed;

    /// <summary>The scope of the main scene. Null before the first scene has loaded it.</summary>
    public Container? ProjectScope { get; private set; }

    /// <summary>The scope of the game scene, a child of the <see cref="ProjectScope"/>.</summary>
    public Container? GameScope { get; private set; }

    public bool IsPlaying => game is { IsInitialized: true };

    public void Dispose()
    {
        host.Restarting -= EndGame;
        EndScopes();
    }

    private void Build(Action scene)
    {
        try
        {
            scene();
        }
        catch (Exception exception) when (Failed is not null)
        {
            Failed(exception);
        }
    }

    private void BuildMainScene()
    {
        ProjectScope = new Container(name: "project");
        Install(ProjectScope, projectInstallers());
        ProjectScope.AddComponent<Project>(new SceneObject("Project"), new ProjectSettings(GameScene));
    }

    private void BuildGameScene()
    {
        GameScope = new Container(ProjectScope, "game");
        Install(GameScope, gameInstallers());
        game = GameScope.Resolve<Game>();
    }

    private static void Install(Container scope, IEnumerable<Installer> installers)
    {
        foreach (var installer in installers)
            scope.Install(installer);
        scope.Complete();
    }

    private void EndGame()
    {
        // The last picture of the map would flash up before the loading screen.
        host.RenderScene.IsCovered = true;
        EndScopes();
    }

    private void EndScopes()
    {
        GameScope?.Dispose();
        ProjectScope?.Dispose();
        game = null;
        GameScope = null;
        ProjectScope = null;
    }
}
