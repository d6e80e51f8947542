/*
 * Binds the server-backed fact store as the container's implementation of IFactDatabaseModule.
 */
namespace MorvaneWorld.Story;

public sealed class FactDatabaseModuleInstaller : Installer
{
    public override void Install(Container container) =>
        container.BindModule<ServerFactDatabaseModule>().As<IFactDatabaseModule>();
}
