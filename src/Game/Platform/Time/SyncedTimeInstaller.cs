/*
 * Binds SyncedTime together with the settings and ITimeServers that its constructor takes, and
 * offers it as both ISyncedTimeSource and ITickable.
 */
namespace MorvaneWorld.Platform;

/// <summary>Bindings of all clocks, for the project scope.</summary>
public sealed class SyncedTimeInstaller(SyncedTimeSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<ITimeServers, TimeServers>();
        container.BindModule<SyncedTime>().As<ISyncedTimeSource>().As<ITickable>();
        container.Bind<GameScreenTimeProvider>().AndInterfaces();
        // Its constructor subscribes to the loading signal, so it must exist before loading
        // finishes.
        container.Bind<SessionTimeProvider>().AndInterfaces().AtOnce();
    }
}
