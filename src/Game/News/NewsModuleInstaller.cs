/*
 * Binds the settings, loader, read state and module of the news; windows reach the module as
 * INewsProvider.
 */
namespace MorvaneWorld.News;

public sealed class NewsModuleInstaller(NewsSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<INewsLoader, GatekeeperNewsLoader>();
        container.Bind<NewsStateProvider>();
        container.BindModule<NewsModule>().As<INewsProvider>();
    }
}
