/*
 * Registers the shopkeeper's settings, lines, director, module and line providers in the
 * container. The providers are bound as ILinesProvider, the type of which ShopKeeperModule takes a
 * list that it orders by priority.
 */
namespace MorvaneWorld.ShopKeeper;

public sealed class ShopKeeperModuleInstaller(ShopKeeperSettings settings, ShopKeeperLines lines) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(lines);
        container.Bind<ShopDialogDirector>();
        container.BindModule<ShopKeeperModule>().As<IShopKeeper>();
        container.Bind<StoryLinesProvider>().As<ILinesProvider>();
        container.Bind<WeatherLinesProvider>().As<ILinesProvider>();
        container.Bind<WelcomeLinesProvider>().As<ILinesProvider>();
        container.Bind<CuriosLinesProvider>().As<ILinesProvider>();
    }
}
