namespace MorvaneWorld.Backend;

public sealed class NetforgeClientInstaller(ClientSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(UnansweredRequestFiles.Of(Host.Current));
        container.Bind<UnansweredRequests>();
        container.Bind<ServerLocator>();
        container.Bind<ClientWorker>().As<IClientWorker>().As<IStaticGameDataClient>();
        container.BindModule<NetforgeClientModule>().AndInterfaces();

        // Bound after the module, because it must run after the responses of the tick have been delivered.
        container.Bind<HeartbeatLogic>().AndInterfaces().AtOnce();
    }
}

public sealed class SynchronizationInstaller : Installer
{
    public override void Install(Container container) =>
        container.BindModule<SynchronizationModule>().As<ISynchronizer>();
}
