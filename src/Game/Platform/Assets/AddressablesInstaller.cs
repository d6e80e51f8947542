using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>The way to assets, on top of the store that the project brings.</summary>
public sealed class AddressablesInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<IAddressablesManager, AddressablesManager>();
        container.Bind<AddressablesModule>().As<IModule>(IModule.InitializeOnStart);
        container.Bind<UnifiedLinkFactory>();
        container.Bind<SpriteLinkFactory>();
        container.Bind<AtlasedSpriteLinkFactory>();
        container.Bind<MultiLinkFactory>();
    }
}
