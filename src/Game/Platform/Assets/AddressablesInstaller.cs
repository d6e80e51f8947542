using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;

namespace MorvaneWorld.Platform;

/// <param name="table">Every address there is.</param>
public sealed class AddressablesInstaller(AssetTable table) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(new AssetStore(table));
        container.Bind<IAddressablesManager, AddressablesManager>();
        container.Bind<AddressablesModule>().As<IModule>(IModule.InitializeOnStart);
        container.Bind<UnifiedLinkFactory>();
        container.Bind<SpriteLinkFactory>();
        container.Bind<AtlasedSpriteLinkFactory>();
        container.Bind<MultiLinkFactory>();
        container.Bind<CacheableAddressablesLinkFactory>();
    }
}
