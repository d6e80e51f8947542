/*
 * Registers the services for scenes that work with loaded data: settings, icons, item lookup and
 * preloaders. It finishes with the stub installer, which adds the storages that ItemManager takes
 * in its constructor, so both sets of bindings belong in the same container.
 */
namespace MorvaneWorld.Data;

/// <summary>Bindings for static data: download, catalogues and server settings.</summary>
/// <param name="formatters">Format the marked parts of descriptions.</param>
public sealed class DataManagerInstaller(params BracketFormatter[] formatters) : Installer
{
    public override void Install(Container container)
    {
        // The array may be empty, and then no formatter is bound here.
        foreach (var formatter in formatters)
            container.BindInstance(formatter);
        container.Bind<GameConfigData>().As<IGameConfigData>();
        container.Bind<CombatConfigData>().As<ICombatConfigData>();
        container.Bind<ConnectionConfiguration>().As<IConnectionConfiguration>();
        container.Bind<ItemIcons>();
        container.Bind<IItemManager, ItemManager>();
        container.Bind<IPreloader, CdnPreloader>();
        container.Bind<NetforgePreloader>();
        container.Bind<ISynchronousPreloader, OnetimeNetforgePreloader>();
        container.BindModule<DataManager>();
        container.Install(new DataManagerStubInstaller());
    }
}
