using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Story;

public sealed class FactDatabaseModuleInstaller : Installer
{
    public override void Install(Container container) =>
        container.Bind<ServerFactDatabaseModule>().As<IFactDatabaseModule>().As<IModule>(IModule.InitializeOnStart);
}
