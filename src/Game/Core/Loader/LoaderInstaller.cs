/*
 * Registers the configuration, a Loader taken from a copy of the given template, and LoaderModule
 * as a start-up IModule.
 */
using MorvaneWorld.Engine;

namespace MorvaneWorld.Core;

public sealed class LoaderInstaller(LoaderConfig config, Template screen) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(config);
        container.Bind<Loader>().FromCopyOf(screen);
        container.Bind<LoaderModule>().As<IModule>(IModule.InitializeOnStart).AtOnce();
    }
}
