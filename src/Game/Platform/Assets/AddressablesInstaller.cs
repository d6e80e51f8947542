/*
 * Registers the asset store with its table, the manager, the module and the factories for the
 * various kinds of links.
 */
namespace MorvaneWorld.Platform;

/// <param name="table">The table with all assets.</param>
public sealed class AddressablesInstaller(AssetTable table) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<AssetStore>().With(table);
        // Links load and release their assets through this interface, so they cannot work without
        // it.
        container.Bind<IAddressablesManager, AddressablesManager>();
        container.BindModule<AddressablesModule>();
        container.Bind<UnifiedLinkFactory>();
        container.Bind<SpriteLinkFactory>();
        container.Bind<AtlasedSpriteLinkFactory>();
        container.Bind<MultiLinkFactory>();
        container.Bind<CacheableAddressablesLinkFactory>();
    }
}
