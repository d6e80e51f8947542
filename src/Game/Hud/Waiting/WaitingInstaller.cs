using MorvaneWorld.Backend;

namespace MorvaneWorld.Hud;

/// <summary>For the project's scope: the game may have to wait before there is anything else to see.</summary>
public sealed class WaitingInstaller(ConnectionIcons icons, Template waiting, Template timeout, Template maintenance) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<PendingIndicatorPanel>().FromCopyOf(waiting).AtOnce();
        container.Bind<TimeoutBlocker>().FromCopyOf(timeout).AtOnce();
        container.Bind<MaintenanceBlocker>().FromCopyOf(maintenance).AtOnce();
        container.Bind<IConnectionScreens, ConnectionScreens>().With(icons);
    }
}
