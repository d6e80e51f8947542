/*
 * Builds a windows manager from a container holding the game's assets and the window kinds a test
 * passes in. The constructor binds everything before it completes the scope, then resolves the
 * icons and copies the manager from it. Show fires a signal on the scope's bus, runs frames and
 * looks the view up below the manager.
 */
using MorvaneWorld.Content;
using MorvaneWorld.Content.Ui;

namespace MorvaneWorld.Tests.Content.Ui;

/// <summary>Windows with their real templates, and with services that the test provides.</summary>
internal sealed class AuthoredWindows : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope = new();
    private readonly WindowsManager manager;

    public AuthoredWindows(IEnumerable<WindowKind> kinds, Action<Container>? bind = null)
    {
        GameTexts.Load();
        var assets = Feature.AllAssets();
        scope.Install(new AddressablesInstaller(assets));
        scope.BindInstance(new GuiSettings());
        scope.Bind<ItemIcons>();
        // Runs before Complete, so that the test's own services are registered when the manager is
        // created from the scope.
        bind?.Invoke(scope);
        foreach (var kind in kinds)
            kind.Bind(scope);
        scope.Complete();
        Icons = scope.Resolve<ItemIcons>();
        manager = new Template(WindowLayer.Manager).Copy(null, scope).Require<WindowsManager>();
        manager.Initialize(scope.ResolveAll<IWindowLoader>());
    }

    public ItemIcons Icons { get; }

    public SignalBus Signals => scope.Signals;

    public int OpenCount => manager.GetOpenedWindowsCount();

    public T Show<T>(IWindowContent content)
        where T : class
    {
        scope.Signals.Fire(new ShowWindow(content));
        game.Frames(20);
        return manager.Object.GetComponentInChildren<T>()!;
    }

    public void Frames(int count) => game.Frames(count);

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }
}
