/*
 * Prepares a container with the catalogue's data and a player who needs no server, then fills the
 * page once the data is there. Install keeps the container in Services and lets AddTo extend the
 * asset table before InstallPlayer hands that table on. Opened starts Load as a routine, which
 * waits for the DataManager, passes the catalogues to Fill and only then sets isReady.
 * InstallPlayer is static and internal, so other scopes can use the same bindings.
 */
using System.Collections;
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Items;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A page that shows records of the game's catalogue. Filled when they are loaded.</summary>
public abstract class ItemsPage : InterfacePage
{
    private bool isReady;

    public override bool IsReady => isReady;

    protected Container Services { get; private set; } = null!;

    protected override void Install(Container services)
    {
        Services = services;
        var assets = Feature.AllAssets();
        AddTo(assets);
        InstallPlayer(services, assets);
    }

    /// <summary>Binds the catalogue and a player without items, without a server.</summary>
    internal static void InstallPlayer(Container services, AssetTable assets)
    {
        services.BindInstance(Host.Current.MainThread);
        services.Install(new AddressablesInstaller(assets));
        services.Install(DataFeature.Installer);
        services.Bind<IPreloader, FolderPreloader>();
        // One stub serves both interfaces, so requests and synchronization end in the same object.
        services.BindInstance(new StubClient()).As<IClientWorker>().As<ISynchronizer>();
        var time = new FakeDateTimeSource(services.Signals);
        time.InitializeModule();
        services.BindInstance(time).As<ISyncedTimeSource>().As<ITickable>();
        services.BindInstance(new SynchronizationStatus());
        services.Install(new FactDatabaseModuleInstaller());
        services.Install(new PlayerDataInstaller());
        services.Install(new AlchemyInstaller(SlotTemplates.Kinds));
        services.BindInstance(Stub.Of<IBehaviourGraphModule>());
        // Comes last because it binds a stub only where nothing is bound yet, and because it
        // resolves the SynchronizationStatus bound above.
        services.Install(new StubFeatures());
    }

    protected sealed override void Opened() => RoutineRunner.PlayRoutine(Load());

    /// <summary>For addresses that only this page needs.</summary>
    protected virtual void AddTo(AssetTable assets)
    {
    }

    protected abstract void Fill(Catalogues all);

    private IEnumerator Load()
    {
        var manager = Services.Resolve<DataManager>();
        manager.InitializeModule();
        // Yields until the manager reports that it is done; if that never happens, Fill is not
        // called and IsReady stays false.
        while (!manager.Initialized)
            yield return null;
        Fill(Services.Resolve<Catalogues>());
        isReady = true;
    }
}
