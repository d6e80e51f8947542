using MorvaneWorld.Core;

namespace MorvaneWorld.Platform;

/// <summary>Every time that the game goes by. For the project's scope.</summary>
public sealed class SyncedTimeInstaller(SyncedTimeSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<ITimeServers, TimeServers>();
        container.BindModule<SyncedTime>().As<ISyncedTimeSource>().As<ITickable>();
        container.Bind<GameScreenTimeProvider>().AndInterfaces();
        container.Bind<SessionTimeProvider>().AndInterfaces().AtOnce();
    }
}
