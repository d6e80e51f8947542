/*
 * Binds the loading screen's configuration, the screen copied from a template, and the module that
 * controls it.
 */
namespace MorvaneWorld.Startup;

public sealed class LoaderInstaller(LoaderConfig config, Template screen) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(config);
        container.Bind<Loader>().As<IDownloadDisplay>().FromCopyOf(screen);
        container.BindModule<LoaderModule>().AtOnce();
    }
}
