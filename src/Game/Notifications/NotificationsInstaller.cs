using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Notifications;

/// <summary>Marks in the interface, and what is said when its time has come. For the game's scope.</summary>
public sealed class NotificationsInstaller : Installer
{
    public override void Install(Container container)
    {
        container.BindModule<NotificationModule>().As<ITickable>();
        container.BindModule<SystemNotificationsModule>().AndInterfaces();
    }
}
