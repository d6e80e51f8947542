using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>Every time that the game goes by. For the project's scope.</summary>
public sealed class SyncedTimeInstaller(SyncedTimeSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<ITimeServers, TimeServers>();
        container.Bind<SyncedTime>().As<ISyncedTimeSource>().As<ITickable>().As<IModule>(IModule.InitializeOnStart);
        container.Bind<GameScreenTimeProvider>().AndInterfaces();
        container.Bind<SessionTimeProvider>().AndInterfaces().AtOnce();
    }
}
