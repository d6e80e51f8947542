using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Ui;

/// <summary>Marks in the interface, and what is said when its time has come. For the game's scope.</summary>
public sealed class NotificationsInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<NotificationModule>().As<IModule>(IModule.InitializeOnStart);
        container.Bind<SystemNotificationsModule>().AndInterfaces().As<IModule>(IModule.InitializeOnStart);
    }
}
