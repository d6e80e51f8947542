namespace MorvaneWorld.Hud;

/// <summary>
/// Bindings of the waiting and connection screens, in the project scope, because they may be needed before any other UI exists.
/// </summary>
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
