namespace MorvaneWorld.Notifications;

/// <summary>Game scope: unread and claim marks, and scheduled notifications.</summary>
public sealed class NotificationsInstaller : Installer
{
    public override void Install(Container container)
    {
        container.BindModule<NotificationModule>().As<ITickable>();
        container.BindModule<SystemNotificationsModule>().AndInterfaces();
    }
}
